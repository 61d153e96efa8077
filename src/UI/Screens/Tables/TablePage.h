// Standings and scorers of any division, the cups of the hero's club, and his country. Each view
// has a file of its own.
#pragma once

#include <map>
#include <string>

#include "UI/Screens/Page.h"
#include "UI/Screens/Tables/DivisionChoice.h"
#include "UI/Screens/Tables/NationalView.h"

class ScrollView;
struct BracketFold;

class TablePage : public Page {
public:
    enum class View { Standings, Scorers, Cups, National };
    explicit TablePage(View view = View::Standings) : view(view) {}
    explicit TablePage(NationalView::Side side) : view(View::National), national(side) {}

    std::string_view Name() const override { return "table"; }
    void Fill(Element& page) override;

private:
    // The division that is shown; it follows the hero until he looks elsewhere.
    struct Shown {
        DivisionTiers tiers;
        const DivisionTier* tier = nullptr;
        const LeagueState* division = nullptr;  // none while no league is played
    };
    Shown FindShown();
    void Show(const DivisionChoice& division);
    std::string Title() const;
    std::string Aside(const Shown& shown) const;
    std::string ListName(const Shown& shown) const;
    void FillChoice(ScrollView& body, const Shown& shown);

    void FillStandings(Element& body, const Shown& shown);
    void FillScorers(ScrollView& body, const LeagueState& division);
    void FillCups(ScrollView& body);
    BracketFold Brackets();

    View view;
    DivisionChoice choice;
    std::map<std::string, bool> unfolded;  // the clubs whose rows he has opened or closed
    bool assists = false;
    bool wholeBrackets = false;  // of long cups
    std::string turnedAt;        // the cup where he has just folded or unfolded them
    NationalView national;
};
