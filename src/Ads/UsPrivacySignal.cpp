#include "Ads/UsPrivacySignal.h"

#include <cstdlib>
#include <string>
#include <vector>

#include "Ads/AdSdk.h"
#include "Platform/Log.h"
#include "Platform/Text.h"

namespace UsPrivacySignal {

// Where his choices begin in the bits of each section.
struct Section {
    int id;
    std::vector<size_t> offsets;
};
static const Section* Find(int id) {
    static const Section kSections[] = {
        {7, {18, 20, 22}},  // the whole country
        {8, {12, 14}},      // California
        {9, {12, 14}},      // Virginia
        {10, {12, 14}},     // Colorado
        {11, {14, 16}},     // Utah
        {12, {12, 14}},     // Connecticut
    };
    for (const Section& section : kSections)
        if (section.id == id) return &section;
    return nullptr;
}

// Six bits a letter, the highest first.
static std::optional<std::vector<bool>> DecodeBits(std::string_view text) {
    constexpr std::string_view kAlphabet =
        "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
    std::vector<bool> bits;
    for (const char letter : text) {
        const size_t value = kAlphabet.find(letter);
        if (value == kAlphabet.npos) return std::nullopt;
        for (int bit = 5; bit >= 0; --bit)
            bits.push_back(value >> bit & 1);
    }
    return bits;
}

std::optional<bool> OptedOut(int id, std::string_view text) {
    const Section* section = Find(id);
    const auto bits = DecodeBits(text.substr(0, text.find('.')));
    if (!section || !bits) return std::nullopt;
    for (const size_t offset : section->offsets) {
        if (offset + 2 > bits->size()) return std::nullopt;
        if (!(*bits)[offset] && (*bits)[offset + 1]) return true;
    }
    return false;
}

std::optional<bool> Decide(std::string_view sections, std::string_view text) {
    constexpr int kFirst = 6, kLast = 22;  // those of the United States
    if (sections.empty() || text.empty()) return std::nullopt;
    const std::vector<std::string> ids = Text::Split(sections, '_'), parts = Text::Split(text, '~');
    std::optional<bool> agrees;
    for (size_t i = 0; i < ids.size(); ++i) {
        const int id = std::atoi(ids[i].c_str());
        if (id < kFirst || id > kLast) continue;
        const bool present = i + 1 < parts.size();  // the first part is a head
        if (OptedOut(id, present ? parts[i + 1] : std::string()).value_or(true)) return false;
        agrees = true;
    }
    return agrees;
}

void Apply(const AdSdk& sdk) {
    static std::optional<bool> applied;
    const std::string sections = sdk.privacySetting("IABGPP_GppSID");
    const auto agrees = Decide(sections, sdk.privacySetting("IABGPP_HDR_GppString"));
    if (!agrees || applied == agrees) return;
    sdk.tellNetworks(MetaDataKey, *agrees);
    applied = agrees;
    Log::Info(std::string("[Ads] ") + MetaDataKey + " = " + (*agrees ? "True" : "False") +
              " (штаты США, GPP " + sections + ")");
}

}  // namespace UsPrivacySignal
