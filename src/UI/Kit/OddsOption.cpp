#include "UI/Kit/OddsOption.h"

#include "Core/L.h"
#include "Match/MatchFormula.h"
#include "Platform/Rounding.h"
#include "UI/Kit/RatingTone.h"

static const char* ClassOf(MatchFormula::ChanceTone tone) {
    switch (tone) {
        case MatchFormula::ChanceTone::Open:
            return "option odds odds--open";
        case MatchFormula::ChanceTone::Fair:
            return "option odds odds--fair";
        case MatchFormula::ChanceTone::Sure:
            return "option odds odds--sure";
        default:
            return "option odds odds--hard";
    }
}

Element& OddsOption(Element& options, std::string_view name, std::function<void()> tap,
                    const OddsLook& look) {
    Element& option = options.NewButton(ClassOf(look.tone));
    Element& head = option.New("odds__head");
    head.Set(Style::Value, Number(look.chance));
    head.NewLabel("option__name", name);
    if (!look.way.empty()) {
        Element& way = head.New("odds__way glyph " + std::string(look.way));
        way.Set(Style::Transform, "rotate(" + std::to_string(look.degrees) + "deg)");
    }
    option.NewLabel("spoken", L::F("шанс {0}%", RoundToInt(look.chance * 100)));
    if (!look.hint.empty() || !look.skill.empty()) {
        Element& foot = option.New("option__foot");
        if (!look.hint.empty()) foot.NewLabel("option__hint", look.hint);
        RatingTone::SetNumericText(foot.NewLabel("option__skill"), look.skill);
    }
    option.OnClick(std::move(tap));
    return option;
}
