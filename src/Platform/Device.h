// The device and its browser: language, version, links and sharing.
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

// Browsers on iPhones and iPads delete a page's files after a week without a visit, unless the page
// was added to the home screen. The name of such a device; empty on others.
std::string ForgetsInAWeek();
// The page is open inside another app, such as a chat. Browsers don't see the files of that page.
bool IsInAnotherApp();

// The game has failed to open twice (web/starts.js). This time his packs can't be read and his
// folder stays closed: one of them may be the reason.
bool InSafeMode();

void StayAwake(bool on);  // the screen goes dark otherwise when nobody touches it

// The device's own setting asks for less motion.
bool WantsStillness();

bool HasExit();  // an app can close itself; a page is left by the browser's buttons
void Leave();    // closes the game, as far as the device lets it
void OpenLink(const std::string& address);
// Sent even if the page is left at once; false if the browser refuses it now.
bool Post(const std::string& address, const std::string& json);
void Copy(const std::string& text);  // to the clipboard
// Shows the device's own sheet for sharing; false when it has none.
bool Share(const std::string& title, const std::string& text);

}  // namespace Device
