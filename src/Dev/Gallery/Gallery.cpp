// Its texts are samples for developers, not shown to players.
#include "Dev/Gallery/Gallery.h"

#include "Core/Localization.h"
#include "Dev/Gallery/Samples.h"
#include "Platform/Toolkit/Controls.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/UiMotion.h"

namespace {

ClubIdentity Look(uint32_t primary, uint32_t secondary) {
    const auto colour = [](uint32_t rgb) {
        const auto channel = [rgb](int shift) {
            return static_cast<float>(rgb >> shift & 0xFF) / 255;
        };
        return Colour{channel(16), channel(8), channel(0)};
    };
    return {CrestShape::Classic, CrestPattern::Halves, colour(primary), colour(secondary), 3};
}

// A yellow, a near-black, a green and a white club: what holds for them holds for all.
struct Theme {
    const char* name;
    ClubIdentity look;
};
const Theme kThemes[] = {{"Жёлтый", Look(0xF2B91D, 0x17181C)},
                         {"Чёрный", Look(0x1C1D24, 0xDFE3E8)},
                         {"Зелёный", Look(0x1F8A3B, 0xF5D33A)},
                         {"Белый", Look(0xF6F6F2, 0x16233F)}};

void Fill(Element& page, const Content& content, const Theme& theme) {
    page.Clear();
    ClubTheme::Apply(page, theme.look);
    const Samples::Stand stand{page, content, theme.look};
    Samples::Components(stand);
    Samples::Art(stand);
    if (Localization::Current() == GameLanguage::English) Samples::SayInEnglish(page);
}

}  // namespace

void Gallery::Show(Element& root, const Content& content) {
    Element& screen = root.New("screen");
    Element& head = screen.New("gallery__head");
    Element& page = screen.New<ScrollView>("gallery");
    static const Theme* worn = kThemes;
    const auto fill = [&page, &content] { Fill(page, content, *worn); };
    for (const Theme& theme : kThemes)
        head.NewButton("button", theme.name).OnClick([fill, &theme] {
            worn = &theme;
            fill();
        });
    Element& language = head.NewButton("button", "Русский / English");
    language.OnClick([fill] {
        const bool english = Localization::Current() == GameLanguage::English;
        Localization::Set(english ? GameLanguage::Russian : GameLanguage::English);
        fill();
    });
    Element& motion = head.NewButton("button", "Движение");
    motion.OnClick([fill, &motion] {
        UiMotion::SetInterfaceEnabled(!UiMotion::InterfaceEnabled());
        motion.SetText(UiMotion::InterfaceEnabled() ? "Движение" : "Покой");
        fill();
    });
    fill();
}
