#include "UI/Art/ShirtBack.h"

#include <algorithm>

#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/Pen.h"
#include "UI/Kit/UiMotion.h"

constexpr Rgba kBlack{0, 0, 0}, kWhite{1, 1, 1};

ShirtBack::ShirtBack(std::string_view classes)
    : Element(ElementKind::Plain, classes),
      printedName(&NewLabel("shirt-back__name")),
      printedNumber(&NewLabel("shirt-back__number")) {
    IgnorePointer();
    printedName->SetRole("presentation");
    printedNumber->SetRole("presentation");
}

void ShirtBack::Set(const ClubIdentity& look, int number, std::string_view name) {
    const ClubTheme::Colours colours = ClubTheme::Of(look);
    cloth = colours.cloth;
    trim = colours.trim;
    Element::Set(Style::Color, Css(colours.ink));
    printedNumber->SetText(number > 0 ? std::to_string(number) : "");
    printedName->SetText(name);
    // In shares of the shirt's width: a long name is printed smaller.
    const auto letters = static_cast<float>(std::max<size_t>(1, Text::Length(name)));
    printedName->Set(Style::FontSize, Number(std::min(10.5f, 86 / letters)) + "cqw");
    ToggleClass("shirt-back--named", !name.empty());
    Repaint();
}

Element::Still ShirtBack::StillPicture() const {
    return {"shirt back " + Css(cloth) + Css(trim), {100, 105}};
}

void ShirtBack::Paint(Painter& painter, Size) {
    constexpr const char* kOutline =
        "M36 9Q50 5.6 64 9Q75 10.5 82 15.8L97 34.7L86 47.3L76 40Q75 68 76 95.6Q50 100 24 95.6"
        "Q25 68 24 40L14 47.3L3 34.7L18 15.8Q25 10.5 36 9Z";
    const Pen pen(painter);
    pen.Fill(cloth, kOutline);
    pen.Fill(kBlack.WithAlpha(0.15f),
             "M24 40L30 41L29.5 96.4L24 95.6ZM70 41L76 40V95.6L70.5 96.4Z");
    pen.Fill(kWhite.WithAlpha(0.08f), "M33 10.5L53 7.7L49 97.6L31 96.6Z");
    pen.Stroke(kBlack.WithAlpha(0.24f), 1.2f, "M23 14.7Q26 27.3 24 40M77 14.7Q74 27.3 76 40");
    pen.Fill(trim, "M5.6 32L3 34.7L14 47.3L17 43.6ZM94.4 32L97 34.7L86 47.3L83 43.6Z");
    pen.Fill(trim, "M35.6 9.2Q50 4.8 64.4 9.2L63.4 13.9Q50 9.8 36.6 13.9Z");
    pen.Stroke(cloth, 0.9f, "M36.2 11.6Q50 7.4 63.8 11.6");
    painter.LineJoin(Painter::Join::Round);
    pen.Stroke(kWhite.WithAlpha(0.2f), 0.7f, kOutline);
}

Element& HangShirt(Element& parent, std::string_view classes, const ClubIdentity& look,
                   int number) {
    Element& hung = parent.New("hung");
    hung.AddClass(classes);
    hung.New<ShirtBack>().Set(look, number);
    hung.OnClick([&hung] { UiMotion::Swing(hung); });
    UiMotion::Swing(hung);
    return hung;
}
