// In a terminal there is nobody to share with.
#include "Platform/Device.h"

#include <cstdlib>

std::string Device::Name() {
    return "terminal";
}
std::string Device::Language() {
    const char* language = std::getenv("LANG");
    return language ? language : "en";
}
void Device::SetPageLanguage(const std::string&) {}
bool Device::WantsStillness() {
    return false;
}
void Device::Leave() {}
void Device::OpenLink(const std::string&) {}
void Device::Copy(const std::string&) {}
bool Device::Share(const std::string&, const std::string&) {
    return false;
}
