#include "UI/Art/FollowerStands.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "Platform/Random.h"
#include "UI/Art/Colours.h"

namespace {

constexpr Size kSize{358, 206};
constexpr float kFanWidth = 9.6f, kRow = 10.5f;

constexpr Rgba kStand = Colours::Hex(0x232D33), kCoat = Colours::Hex(0x45545E);
constexpr std::array kSkins = {Colours::Hex(0x8D6248), Colours::Hex(0xD0A07C),
                               Colours::Hex(0x5D4030)};

// All fans of one look are one shape: that is what a drawing costs.
struct Fans {
    Rgba colour;
    std::vector<Point> places = {};
};

void Shoulders(Painter& painter, const Fans& fans) {
    painter.FillColour(fans.colour);
    painter.Begin();
    for (const Point at : fans.places) {
        painter.MoveTo(at.x - 4, at.y + 5);
        painter.QuadTo(at.x - 4, at.y - 1, at.x, at.y - 1);
        painter.QuadTo(at.x + 4, at.y - 1, at.x + 4, at.y + 5);
        painter.Close();
    }
    painter.Fill();
}

void Heads(Painter& painter, const Fans& fans) {
    constexpr float kHead = 2.5f;
    painter.FillColour(fans.colour);
    painter.Begin();
    for (const Point at : fans.places) {
        painter.MoveTo(at.x + kHead, at.y - 3);
        painter.Arc(at.x, at.y - 3, kHead, 0, 360);
        painter.Close();
    }
    painter.Fill();
}

}  // namespace

FollowerStands::FollowerStands(std::vector<int> followers, const ClubIdentity& look)
    : Element(ElementKind::Plain, "follower-stands"),
      followers(std::move(followers)),
      club(ClubTheme::Of(look)) {
    IgnorePointer();
}

float FollowerStands::HeightOf(int followers, int most) {
    constexpr int kLeast = 100;
    const auto figures = [](int count) { return std::log10(static_cast<float>(count)) - 2; };
    return 0.12f + 0.88f * figures(std::max(kLeast, followers)) / figures(std::max(1000, most));
}

Element::Still FollowerStands::StillPicture() const {
    const auto& [slab, cloth, trim, tape, ink] = club;
    return {fmt::format("stands {} {} {}", fmt::join(followers, ","), Css(slab), Css(ink)), kSize};
}

void FollowerStands::Paint(Painter& painter, Size) {
    if (followers.empty()) return;
    const int most = *std::max_element(followers.begin(), followers.end());
    const float width = kSize.width / static_cast<float>(followers.size()), inner = width - 3;
    const int across = std::max(2, static_cast<int>(inner / kFanWidth));
    const float step = inner / static_cast<float>(across);

    std::vector<Fans> coats = {
        {club.slab}, {club.ink}, {kCoat}, {Colours::Mix(club.ink, club.slab, 0.25f)}};
    std::vector<Fans> heads = {{kSkins[0]}, {kSkins[1]}, {kSkins[2]}};
    Random random(11);
    for (size_t i = 0; i < followers.size(); ++i) {
        const bool newest = i + 1 == followers.size();
        const float left = static_cast<float>(i) * width + 1.5f;
        const float height = HeightOf(followers[i], most) * kSize.height;
        painter.FillColour(newest ? club.slab : kStand);
        painter.Box({left, kSize.height - height, inner, height});
        painter.Fill();
        for (float y = kSize.height - 6; y > kSize.height - height + 7; y -= kRow)
            for (int k = 0; k < across; ++k) {
                const Point at{left + (static_cast<float>(k) + 0.5f) * step, y};
                const int roll = random.Next(100);
                coats[newest      ? (roll < 70 ? 1 : 3)
                      : roll < 50 ? 0
                      : roll < 65 ? 1
                                  : 2]
                    .places.push_back(at);
                heads[static_cast<size_t>(roll % 3)].places.push_back(at);
            }
    }
    for (const Fans& fans : coats)
        Shoulders(painter, fans);
    for (const Fans& fans : heads)
        Heads(painter, fans);
}
