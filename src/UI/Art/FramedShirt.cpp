#include "UI/Art/FramedShirt.h"

#include "Honours/CareerVerdict.h"
#include "UI/Art/ClubCrest.h"
#include "UI/Art/Colours.h"
#include "UI/Art/Metal.h"
#include "UI/Art/ProfileJersey.h"

using Colours::Hex;

constexpr Rgba kGold = Hex(0xFFD84D), kSilver = Hex(0xC7CFD9), kSteel = Hex(0x73828C);

static Rgba MetalOf(CareerRank rank) {
    return rank >= CareerRank::Star ? kGold : rank == CareerRank::NationalName ? kSilver : kSteel;
}

FramedShirt::FramedShirt() : Element(ElementKind::Plain, "framed"), metal(kSteel) {
    IgnorePointer();
    New("framed__outline");
    New("framed__glass");
}

FramedShirt::FramedShirt(const ClubIdentity& club, const CrestFigureLibrary& figures,
                         const std::string& picture, CareerRank rank)
    : Element(ElementKind::Plain, "framed"), metal(MetalOf(rank)) {
    IgnorePointer();
    New<ProfileJersey>("jersey framed__shirt").SetClubIdentity(club);
    if (club.primary.alpha > 0.1f) {
        auto& crest = New<ClubCrest>("crest framed__crest");
        crest.Set(club, figures);
        if (!picture.empty()) crest.SetPicture(picture);
    }
    New("framed__glass");
}

Element::Still FramedShirt::StillPicture() const {
    return {"frame " + Css(metal), {120, 148}};
}

void FramedShirt::Paint(Painter& painter, Size) {
    const Pen pen(painter);
    const Metal frame(pen, metal);
    frame.Facet(Metal::Bright, "M0 0L120 0L112 8L8 8Z");
    frame.Facet(Metal::Plain, "M0 0L8 8L8 140L0 148Z");
    frame.Facet(Metal::Dark, "M120 0L120 148L112 140L112 8Z");
    frame.Facet(Metal::Dim, "M0 148L8 140L112 140L120 148Z");
    painter.FillGradient({40, 8}, {80, 140}, Hex(0x33434D), Hex(0x161F25));
    painter.Box({8, 8, 104, 132});
    painter.Fill();
    pen.Fill(Rgba{0, 0, 0, 0.35f}, "M8 8H112V13H8Z");
    // The plate under the shirt.
    frame.Facet(Metal::Plain, "M34 123H86V134H34Z");
    frame.Facet(Metal::Shine, "M34 123H86L84 125H36Z");
    for (const float screw : {38.0f, 82.0f})
        pen.Disc(frame.tones[Metal::Shadow], {screw, 128.5f}, 1.2f);
    pen.Stroke(frame.tones[Metal::Shadow], 2.4f, "M44 128.5H76");
}
