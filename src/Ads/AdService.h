// Advertising that the player asks for, in return for something. There is no provider yet.
#pragma once

namespace AdService {

inline void Init() {}

}  // namespace AdService
