// Erases everything that the player has won on this device, at his wish: careers, album and hall.
#pragma once

class SaveService;

namespace ProgressReset {

// The number of files that could not be deleted.
int ResetAll(SaveService& saves);
// At the start, before anybody looks for a career: one that the page's end cut short goes on.
void FinishInterrupted();

}  // namespace ProgressReset
