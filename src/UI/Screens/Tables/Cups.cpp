// The cups that concern the hero's club this season: the tables of their first stages, then tie by
// tie to the final.
#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/News/NextMatch.h"
#include "Hero/CalendarFeed.h"
#include "Platform/Lists.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/SuperCupFormat.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Tables/Bracket.h"
#include "UI/Screens/Tables/TablePage.h"

using namespace Parts;
using StandingsService::Zone;

namespace {

// ---- Which cups ----

// The cup that he plays next comes first, then his country's, then the continent's.
std::vector<const CupState*> CupsOfHisClub(Career& career) {
    const WorldContext world = career.World();
    const std::string& clubId = career.state.clubId;
    const std::string next = GameFlow::NextClubMatch(career).cupId;
    std::vector<const CupState*> cups;
    if (const CountryDef* country = world.CountryOfClub(clubId)) {
        if (const CupState* cup = world.world->FindCup(CupService::NationalCupId(country->id)))
            cups.push_back(cup);
        for (const std::string& id :
             {CupService::LeagueCupId(country->id), SuperCupService::CupId(country->id)}) {
            const CupState* cup = world.world->FindCup(id);
            if (!cup || (SuperCupService::IsSuperCup(cup) && !CupParts::TookPart(*cup, clubId)))
                continue;
            cups.insert(next == id ? cups.begin() : cups.end(), cup);
        }
    }
    for (const CupState& cup : world.world->cups)
        if (cup.countryId.empty() && CupParts::TookPart(cup, clubId)) cups.push_back(&cup);
    return cups;
}

// ---- Tables: league phases and groups ----

struct Places {
    int direct = 0, playoff = 0;

    Zone ZoneAt(int index) const {
        return index < direct             ? Zone::Europe
               : index < direct + playoff ? Zone::EuropeSecond
                                          : Zone::Relegation;
    }
    // Where a place leads.
    std::string Way(Zone zone) const {
        if (zone == Zone::EuropeSecond) return L::T("стыковые матчи");
        if (zone == Zone::Relegation) return L::T("вылет из турнира");
        return playoff > 0 ? CalendarFeed::StageNameOfRound(0, 4, 0, 0)
                           : L::F("плей-офф ({0})", direct);
    }
};

void AddPhaseLegend(Element& list, const Places& places, int clubs) {
    Element& legend = Legend(list);
    const auto add = [&](Zone zone) { LegendItem(legend, ZoneClass(zone), places.Way(zone)); };
    add(Zone::Europe);
    if (places.playoff > 0) add(Zone::EuropeSecond);
    if (places.direct + places.playoff < clubs) add(Zone::Relegation);
}

// Between two zones: what the places above lead to, and those below.
void AddCut(Element& table, const Places& places, Zone above, Zone below) {
    Element& cut = table.New("phase-cut");
    for (const Zone zone : {above, below})
        Label(cut, Type::Mini,
              (zone == above ? "▲ " : "") + places.Way(zone) + (zone == above ? "" : " ▼"))
            .AddClass(ZoneClass(zone));
}

void AddPhaseTable(Element& list, const Career& career, const LeagueState& phase,
                   const Places& places) {
    const LeagueService::Table rows = LeagueService::SortedTable(career.World(), phase);
    const int clubs = static_cast<int>(rows.size());
    Element& table =
        Table(list, {"#", "", L::T("Клуб"), L::C("таблица", "РМ"), "", L::C("таблица", "О")},
              {.columns = "28px 34px minmax(0, 1fr) 34px 80px 40px"});
    for (int i = 0; i < clubs; ++i) {
        const ClubStanding& row = rows[static_cast<size_t>(i)];
        const Zone zone = places.ZoneAt(i);
        if (i > 0 && zone != places.ZoneAt(i - 1))
            AddCut(table, places, places.ZoneAt(i - 1), zone);
        TableRow(table, career.World(), row.clubId,
                 {.place = i + 1,
                  .cells = {GoalDifference(row)},
                  .form = StandingsService::Form(&phase, row.clubId, StandingsService::FormLength),
                  .points = std::to_string(row.points),
                  .zone = zone,
                  .own = row.clubId == career.state.clubId});
    }
    AddPhaseLegend(list, places, clubs);
}

void AddLeaguePhase(Element& list, const Career& career, const CupState& cup) {
    const BalanceConfig& balance = career.content.balance;
    const CupService::PhaseCut cut =
        CupService::LeaguePhaseCut(static_cast<int>(cup.leaguePhase->clubIds.size()),
                                   balance.continentalDirectSlots, balance.continentalPlayoffSlots);
    AddPhaseTable(list, career, *cup.leaguePhase, {cut.direct, cut.playoff});
}

// His own group whole, of the others who leads them.
void AddGroups(Element& list, const Career& career, const CupState& cup) {
    const int through = std::max(1, cup.advancePerGroup);
    int number = 0;
    for (const LeagueState& group : cup.groups) {
        ++number;
        const int clubs = static_cast<int>(group.clubIds.size());
        if (Contains(group.clubIds, career.state.clubId)) {
            SectionHead(list, L::F("ГРУППА {0} · НАША", number));
            AddPhaseTable(list, career, group, {std::min(through, clubs), 0});
            continue;
        }
        CupParts::AddLeaders(list, career.World(), group, number, through);
    }
}

}  // namespace

void TablePage::FillCups(ScrollView& body) {
    Career& career = OpenCareer();
    const WorldContext world = career.World();
    const BracketFold fold = Brackets();
    const std::vector<const CupState*> cups = CupsOfHisClub(career);
    for (const CupState* cup : cups) {
        CupParts::Band(body, WorldContext::CupName(cup),
                       cup->finished ? L::F("победитель: {0}", world.ClubName(cup->winnerId))
                       : cup->started ? CupService::StageName(cup)
                                      : std::string(L::T("жеребьёвка впереди")));
        if (cup->inLeaguePhase && cup->leaguePhase)
            AddLeaguePhase(body, career, *cup);
        else if (cup->inGroupStage && !cup->groups.empty())
            AddGroups(body, career, *cup);
        else
            CupParts::AddBracket(body, world, *cup, career.state.clubId, fold);
    }
    const bool nations = AddNationalTournaments(body, career, fold);
    if (cups.empty() && !nations)
        Empty(body, L::T("Без кубков"), L::T("Кубковых турниров у клуба сейчас нет."));
}
