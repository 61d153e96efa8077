// What fans call themselves in the network.
#pragma once

#include <cstdint>
#include <string>

namespace FanNames {

std::string Nick(int32_t seed);  // "curva_fox", "loyalscarf1987"

}  // namespace FanNames
