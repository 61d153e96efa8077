#include "Core/StoreLinks.h"

#include "Core/Telemetry.h"
#include "Platform/Device.h"

bool StoreLinks::ShareCustom(const std::string& text, const std::string& title) {
    if (text.empty()) return false;
    Telemetry::Event("share_custom_opened");
    if (Device::Share(title, text)) return false;
    Device::Copy(text);
    return true;
}
