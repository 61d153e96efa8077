// Erases every career on this device, at the player's wish.
#pragma once

class SaveService;

namespace ProgressReset {

// The number of files that could not be deleted.
int ResetAll(SaveService& saves);

}  // namespace ProgressReset
