#include "Core/StoreLinks.h"

#include "Core/L.h"
#include "Core/ServiceAddresses.h"
#include "Core/Telemetry.h"
#include "Platform/Device.h"

namespace StoreLinks {

void OpenRatePage() {
    Telemetry::Event("rate_opened");
    Device::OpenLink(ServiceAddresses::Get().store);
}

void OpenDiscord(std::string_view from) {
    Telemetry::Event("discord_opened", {{"from", std::string(from)}});
    Device::OpenLink(ServiceAddresses::Get().community);
}

std::string Address() {
    const std::string& store = ServiceAddresses::Get().store;
    return store.empty() ? Device::Address() : store;
}

std::string ShareText() {
    return L::F("Играю в Brisola — карьера футболиста от первого контракта в 17 до зала славы. {0}",
                Address());
}

static bool ShareInternal(const std::string& text, const std::string& title) {
    if (Device::Share(title, text)) return false;
    Device::Copy(text);
    return true;
}

bool Share() {
    Telemetry::Event("share_opened");
    return ShareInternal(ShareText(), std::string(L::T("Поделиться игрой")));
}

bool ShareCustom(const std::string& text, const std::string& title) {
    if (text.empty()) return false;
    Telemetry::Event("share_custom_opened");
    return ShareInternal(text, title);
}

}  // namespace StoreLinks
