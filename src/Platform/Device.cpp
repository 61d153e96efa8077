#include "Platform/Device.h"

#include <cstdlib>

std::string Device::Language() {
    const char* language = std::getenv("LANG");
    return language ? language : "en";
}
