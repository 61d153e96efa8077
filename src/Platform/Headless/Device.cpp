// In a terminal there is nobody to share with.
#include "Platform/Device.h"
#include "Platform/Headless/HeadlessDevice.h"

#include <cstdlib>

std::string Device::Name() {
    return "terminal";
}
std::string Device::Language() {
    const char* language = std::getenv("LANG");
    return language ? language : "en";
}
std::string Device::GameVersion() {
    return {};
}
void Device::SetPageLanguage(const std::string&, bool) {}
std::string Device::Address() {
    return HeadlessDevice::address;
}
std::string Device::ForgetsInAWeek() {
    return {};
}
bool Device::IsInAnotherApp() {
    return false;
}
bool Device::InSafeMode() {
    return false;
}
void Device::StayAwake(bool on) {
    HeadlessDevice::awake = on;
}
bool Device::WantsStillness() {
    return HeadlessDevice::still;
}
bool Device::HasExit() {
    return false;
}
void Device::Leave() {}
void Device::OpenLink(const std::string&) {}
bool Device::Post(const std::string&, const std::string& json) {
    if (HeadlessDevice::online) HeadlessDevice::posted.push_back(json);
    return HeadlessDevice::online;
}
void Device::Copy(const std::string&) {}
bool Device::Share(const std::string&, const std::string&) {
    return false;
}
