#include "UI/Art/CountryFlags.h"

#include <cstdlib>
#include <vector>

#include "Core/L.h"
#include "Data/CrestPackService.h"
#include "Platform/Hash.h"
#include "Platform/Text.h"
#include "UI/Art/Colours.h"
#include "UI/Art/Pictures.h"

static int32_t HashOf(std::string_view id) {
    return static_cast<int32_t>(Hash::Polynomial(id, 17, 31));
}

// ---- Flags ----

static std::string FlagPicture(std::string_view countryId) {
    return countryId.empty() ? "" : Pictures::Url("Flags/" + std::string(countryId));
}

std::string CountryFlags::NationalPicture(std::string_view countryId) {
    const std::string crest = CrestPackService::Resolve(countryId);
    return crest.empty() ? FlagPicture(countryId) : crest;
}

void CountryFlags::Apply(Element& element, std::string_view countryId) {
    element.Set(Style::BackgroundColor, Css(FallbackColor(countryId)));
    element.Set(Style::BackgroundImage, FlagPicture(countryId));
}

Element& CountryFlags::Inline(Element& parent, std::string_view countryId, float height) {
    Element& flag = parent.New("country-flag-inline");
    flag.Set(Style::Width, Px(height * 4 / 3));
    flag.Set(Style::Height, Px(height));
    flag.IgnorePointer();
    Apply(flag, countryId);
    return flag;
}

Element& CountryFlags::Row(Element& parent, std::string_view countryId, std::string_view name,
                           float height) {
    Element& row = parent.New("country-flag-row");
    row.IgnorePointer();
    Inline(row, countryId, height);
    return row.NewLabel("country-flag-row__name", name);
}

Rgba CountryFlags::FallbackColor(std::string_view countryId) {
    if (countryId.empty()) return {0.2f, 0.24f, 0.3f};
    const int hue = std::abs(HashOf(countryId) % 360);
    return Colours::FromHsv(static_cast<float>(hue) / 360, 0.55f, 0.52f);
}

// ---- People ----

int ProfileIcons::HueIndex(std::string_view id) {
    return id.empty() ? 0 : std::abs(HashOf(id) % Hues);
}

std::string ProfileIcons::Initials(std::string_view name) {
    std::vector<std::string> words = Text::Split(Text::Trim(name), ' ');
    std::erase(words, "");
    if (words.empty()) return "—";
    const std::string letters = words.size() > 1
                                    ? Text::First(words[0], 1) + Text::First(words[1], 1)
                                    : Text::First(words[0], 2);
    return L::ToUpperGame(letters);
}
