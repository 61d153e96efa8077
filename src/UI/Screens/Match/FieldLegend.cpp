#include "UI/Screens/Match/FieldLegend.h"

#include "Platform/Rounding.h"
#include "UI/Pitch/PitchKits.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"

void FieldLegend::Fill(Element& parent, const LiveMatch& match, const PitchKits& kits) {
    const MatchSetup& setup = match.Setup();
    legend = &parent.New("match-legend t-mini");
    shown = -1;
    for (const bool own : {true, false}) {
        Element& side = legend->New("match-legend__side");
        side.New("match-legend__dot").Set(Style::BackgroundColor, Css(kits.Side(own).shirt));
        side.NewLabel("fit", own ? MatchWords::TeamName(setup) : MatchWords::OpponentName(setup));
        if (own) possession = &legend->NewLabel("match-legend__share");
    }
}

void FieldLegend::Follow(const LiveMatch& match, bool endsChanged) {
    const int own = RoundToInt(match.Known().possession * 100);
    const int left = endsChanged ? 100 - own : own;
    if (left == shown) return;
    shown = left;
    legend->ToggleClass("match-legend--turned", endsChanged);
    possession->SetText(L::Percent(left) + " · " + L::Percent(100 - left));
}
