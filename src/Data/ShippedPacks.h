// The pack of names and crests that comes with the game: fetched, installed among the player's own,
// switched off and on, and removed. Its catalogue is a text of the content, "ShippedPackCatalog";
// a game without one has no such pack, and asks nobody.
#pragma once

#include <functional>
#include <set>
#include <string>

namespace ShippedPacks {

bool Available();
bool Installed();
bool UpdateAvailable();

// ---- While an install runs ----
bool Busy();
bool Finishing();
float Progress();
std::string LastError();  // for the player; empty when all went well
bool BlockedByForeignFile();
// A second one does nothing while the first runs. `done` comes once, whatever happened.
void InstallAsync(bool setAsideForeign, const std::function<void()>& done);
void Remove();
// A phone's backup brings the settings to a new phone, and no pictures: they are fetched again.
void ReinstallWhatIsLost();

std::set<std::string> PlacedNames();  // of its files and folders among the packs
int NameCount();
int CrestCount();
int ShippedCrestCount();
bool NamesOn();
bool CrestsOn();
void SetNamesOn(bool on);
void SetCrestsOn(bool on);

}  // namespace ShippedPacks
