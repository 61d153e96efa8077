// The emblem of a newspaper or a brand: two colours, a figure and its initials. Newspapers have
// theirs in a table; a brand's follows from its key and is always the same.
#pragma once

#include <string>

#include "Platform/Toolkit/Element.h"

struct SponsorDef;

class OutletBadge : public Element {
public:
    enum class LayoutKind { TopBar, Diagonal, Frame, SideStripe, BottomBand, CornerTag };
    enum class BrandMark { None, Kit, Drink, Tech, Money };
    struct StyleSpec {
        std::string monogram;
        uint32_t bg, accent, ink;
        LayoutKind layout;
        BrandMark mark = BrandMark::None;
    };
    static std::string BrandKey(const SponsorDef& brand);  // it says what the brand sells
    // By the outlet's country, or by the brand's key.
    static StyleSpec OutletStyle(std::string_view country, std::string_view title);
    static StyleSpec BrandStyle(std::string_view key, std::string_view title);

    OutletBadge(std::string_view countryOrKey, std::string_view title, bool isBrand);

    void Paint(Painter& painter, Size size) override;
    bool Paints() const override { return true; }
    Still StillPicture() const override;

private:
    const StyleSpec spec;
};
