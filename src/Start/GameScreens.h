// The content, the screens and the career on them: the game as its player knows it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Data/Content.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Shell/LiveCareer.h"

class GameScreens {
public:
    GameScreens();  // opens the menu
    bool Back() { return live.Back(); }
    void Paused() { live.Paused(); }
    void Unfocused() { live.Unfocused(); }
    void FilesCame() { live.FilesCame(); }

private:
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content;
    CareerScreen screen;
    LiveCareer live;
};
