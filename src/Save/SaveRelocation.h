// Takes over careers from where earlier versions of the game kept them.
#pragma once

#include <string>

namespace SaveRelocation {

// The data folder of the game's earlier name, beside the present one; empty when there is none.
std::string LegacyFolderOf(const std::string& currentFolder);
// Copies the saves and name packs, unless the present folder has a save already. The old folder
// stays as it is. The number of files copied.
int Adopt(const std::string& legacyFolder, const std::string& currentFolder);
int AdoptFromLegacyProduct();

// There was only one save once: it becomes the first slot.
std::string SingleSavePath();
void MoveSingleSave();
void MoveSingleDraft();  // nor could more than one hero be made

}  // namespace SaveRelocation
