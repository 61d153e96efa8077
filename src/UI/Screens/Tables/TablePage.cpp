#include "UI/Screens/Tables/TablePage.h"

#include <algorithm>
#include <utility>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Data/NamePackService.h"
#include "Flow/Hero.h"
#include "Platform/Lists.h"
#include "Season/LeagueService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Tables/Bracket.h"
#include "UI/Screens/Tables/LeaguePicker.h"

using namespace Parts;

// ---- The division ----

TablePage::Shown TablePage::FindShown() {
    const Career& career = OpenCareer();
    const WorldContext world = career.World();
    if (!choice.country)
        choice =
            DivisionChoice::Of(world, career.state.clubId, GameFlow::HomeCountryOfClub(career));
    Shown shown{DivisionChoice::TiersOf(world, choice.country)};
    if (shown.tiers.empty()) return shown;
    // A new season may have fewer of them.
    const auto last = [](const auto& list) { return static_cast<int>(list.size()) - 1; };
    choice.tier = std::min(choice.tier, last(shown.tiers));
    shown.tier = &shown.tiers[static_cast<size_t>(choice.tier)];
    choice.zone = std::min(choice.zone, last(shown.tier->zones));
    shown.division = shown.tier->zones[static_cast<size_t>(choice.zone)];
    return shown;
}

void TablePage::Show(const DivisionChoice& division) {
    choice = division;
    Refill();
}

static std::string TierName(const WorldContext& world, const DivisionTier& tier) {
    const std::string id = SeasonService::BaseLeagueId(tier.zones.front()->leagueId);
    const LeagueDef* league = world.def->FindLeague(id);
    return league ? NamePackService::Resolve(id, league->displayName) : id;
}

void TablePage::FillChoice(ScrollView& body, const Shown& shown) {
    const WorldContext world = OpenCareer().World();
    Element& choices = body.New("choices");
    Choices ways{
        {WorldContext::CountryName(choice.country) + " · " + L::T("Выбрать чемпионат") + " ▾"},
        {L::T("Моя лига")}};
    const std::string own = "club-" + OpenCareer().state.clubId;
    const bool mine =
        shown.division && Contains(shown.division->clubIds, OpenCareer().state.clubId);
    if (mine && view == View::Standings) ways.emplace_back(L::T("Мой клуб ↓"));
    Chips(choices, ways, mine ? 1 : -1, [this, &body, own](int chosen) {
        if (chosen == 0)
            Screen().Open<LeaguePicker>([this](const DivisionChoice& picked) { Show(picked); });
        else if (chosen == 1)
            Show({});
        else if (const Element* row = body.Find(own))
            body.ScrollTo(*row);
    });
    if (shown.tiers.size() > 1) {
        Choices names;
        for (const DivisionTier& tier : shown.tiers)
            names.emplace_back(TierName(world, tier));
        Chips(choices, names, choice.tier, [this](int tier) { Show({choice.country, tier}); });
    }
    if (shown.tier && shown.tier->zones.size() > 1) {
        Choices zones;
        for (const LeagueState* zone : shown.tier->zones)
            zones.emplace_back(L::F("группа {0} · {1}", zones.size() + 1, zone->clubIds.size()));
        Chips(choices, zones, choice.zone, [this](int zone) {
            Show({choice.country, choice.tier, zone});
        });
    }
}

// ---- The page ----

static std::string SeasonLine(const Career& career, const LeagueState* division) {
    const std::string season = L::F("сезон {0}", SeasonService::SeasonLabel(career.state.season));
    if (!division) return season;
    const int rounds = LeagueService::RoundsPerSeason(*division);
    return season + "\n" + L::F("тур {0} из {1}", std::min(division->round + 1, rounds), rounds);
}

// A list keeps its place by its name: another one begins at its top.
std::string TablePage::ListName(const Shown& shown) const {
    const std::string list = view == View::Standings ? "table" : assists ? "assists" : "goals";
    return list + "-" + (shown.division ? shown.division->leagueId : "");
}

std::string TablePage::Title() const {
    return L::T(view == View::Cups ? "Кубки" : view == View::National ? "Сборная" : "Турнир");
}

std::string TablePage::Aside(const Shown& shown) const {
    const Career& career = OpenCareer();
    if (view == View::National) return SeasonLine(career, nullptr);
    if (view != View::Cups) return SeasonLine(career, shown.division);
    return career.World().ClubName(career.state.clubId) + "\n" + SeasonLine(career, nullptr);
}

BracketFold TablePage::Brackets() {
    return {wholeBrackets, std::exchange(turnedAt, {}), [this](const std::string& cupId) {
                wholeBrackets = !wholeBrackets;
                turnedAt = cupId;
                Refill();
            }};
}

void TablePage::Fill(Element& page) {
    const Shown shown = FindShown();
    Element& head = PageHead(page, Title(), {.back = [this] { Close(); }, .aside = Aside(shown)});
    if (view == View::Standings || view == View::National)
        AddHelp(head, view == View::National ? "club.national" : "club.table");
    Tabs(page, {L::T("Таблица"), L::T("Бомбардиры"), L::T("Кубки"), L::T("Сборная")},
         static_cast<int>(view), [this](int chosen) {
             view = static_cast<View>(chosen);
             Refill();
         });
    if (view == View::National) return national.Fill(page, Desk(*this), Brackets());
    ScrollView& body = Body(page, view == View::Cups ? "cups" : ListName(shown));
    if (view == View::Cups) return FillCups(body);
    FillChoice(body, shown);
    if (!shown.division)
        Empty(body, L::T("Клубный сезон сейчас не идёт"),
              L::T(view == View::Scorers ? "Гонка сейчас недоступна: клубный сезон не идёт."
                                         : "Таблицы появятся с первым туром."));
    else if (view == View::Scorers)
        FillScorers(body, *shown.division);
    else
        FillStandings(body, shown);
}
