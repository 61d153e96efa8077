// What the device says of itself, and the ways out of the game.
#pragma once

#include <string>

namespace Device {

std::string Name();         // with its system and memory, as far as it tells: for developers
std::string Language();     // "pt-BR", "ru_RU.UTF-8"; of a page the one that it has opened in
std::string GameVersion();  // "1.0.914"; empty where none is known
// The page's texts are in this language now: letters have other forms in some. It opens in the one
// that the player has chosen.
void SetPageLanguage(const std::string& code, bool isChosen);

// Where a friend can open the same game; empty in an app, and where it is only tried out.
std::string Address();

// An iPhone's or iPad's browser deletes what a page has kept when nobody comes for a week, but for
// one on the home screen: that one has files of its own. The device that does so; empty elsewhere.
std::string ForgetsInAWeek();
// A link that is tapped in a chat opens there, in a window whose files no browser sees.
bool IsInAnotherApp();

void StayAwake(bool on);  // the screen goes dark otherwise when nobody touches it

// The device's own setting asks for less motion.
bool WantsStillness();

bool HasExit();  // an app has a way out of its own; a page is left by the browser's
void Leave();    // closes the game, as far as the device lets it
void OpenLink(const std::string& address);
// On its way also when the page is left at once; false when the browser can't take it now.
bool Post(const std::string& address, const std::string& json);
void Copy(const std::string& text);  // to the clipboard
// Shows the device's own sheet for sharing; false when it has none.
bool Share(const std::string& title, const std::string& text);

}  // namespace Device
