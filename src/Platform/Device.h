// What the device says of itself.
#pragma once

#include <string>

namespace Device {

std::string Language();  // "pt-BR"

}  // namespace Device
