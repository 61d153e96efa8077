// Standings and scorers of any division, and the cups of the hero's club. Each view has a file of
// its own.
#pragma once

#include <map>
#include <string>

#include "UI/Screens/Page.h"
#include "UI/Screens/Tables/DivisionChoice.h"

class ScrollView;
struct CupState;

class TablePage : public Page {
public:
    enum class View { Standings, Scorers, Cups };
    explicit TablePage(View view = View::Standings) : view(view) {}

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
    std::string ListName(const Shown& shown) const;
    void FillChoice(ScrollView& body, const Shown& shown);

    void FillStandings(Element& body, const Shown& shown);
    void FillScorers(ScrollView& body, const LeagueState& division);
    void FillCups(Element& body);
    void FillTies(Element& body, const CupState& cup);

    View view;
    DivisionChoice choice;
    std::map<std::string, bool> unfolded;  // the clubs whose rows he has opened or closed
    bool assists = false;
    bool wholeBrackets = false;  // of long cups
};
