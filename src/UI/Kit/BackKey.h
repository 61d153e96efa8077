// Whether a press of the back key is for the screen. While the player types, it only ends that.
#pragma once

namespace BackKey {

bool Consume();
// For screens that close only with a button of their own: tells the player, and is done with it.
bool Refuse();

}  // namespace BackKey
