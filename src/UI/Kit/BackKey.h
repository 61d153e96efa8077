// Whether a press of the back key is for the screen. While the player types, it only ends that.
#pragma once

namespace BackKey {

bool Consume();

}  // namespace BackKey
