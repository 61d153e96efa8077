// The game as the platform runs it: started once, called in every frame, and told when it is
// hidden.
#pragma once

#include <functional>

struct App {
    std::function<void()> start;
    std::function<void(double seconds)> frame;  // since the last one, never more than a short frame
    // It works in the background: its next frame must not be delayed.
    std::function<bool()> atWork = [] { return false; };
    // The page is hidden and may never come back: save now.
    std::function<void()> paused = [] {};
    std::function<void()> resumed = [] {};
    // Copies of files that were not needed for the start are there now.
    std::function<void()> filesCame = [] {};
    // The player looks at something else; the game may still be seen.
    std::function<void()> unfocused = [] {};
    // The back key or gesture; false lets the platform leave the game.
    std::function<bool()> back = [] { return true; };
};

// On a page this returns at once and the browser calls; without a screen it starts the game and
// ends.
int RunApp(App app);
