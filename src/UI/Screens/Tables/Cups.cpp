// The cups that concern the hero's club this season: the tables of their first stages, then tie by
// tie to the final.
#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/News/NextMatch.h"
#include "Platform/Lists.h"
#include "Season/CalendarFeed.h"
#include "Season/ContinentalCalendar.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/QualificationService.h"
#include "Season/SuperCupService.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Tables/TablePage.h"

using namespace Parts;
using StandingsService::Zone;

namespace {

// ---- Which cups ----

bool Takes(const CupState& cup, const std::string& clubId) {
    const auto plays = [&](const CupTie& tie) { return tie.Involves(clubId); };
    const auto lists = [&](const LeagueState& group) { return Contains(group.clubIds, clubId); };
    return CupService::IsInCup(&cup, clubId) ||
           std::any_of(cup.history.begin(), cup.history.end(), plays) ||
           (cup.leaguePhase && lists(*cup.leaguePhase)) ||
           std::any_of(cup.groups.begin(), cup.groups.end(), lists);
}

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
            if (!cup || (SuperCupService::IsSuperCup(cup) && !Takes(*cup, clubId))) continue;
            cups.insert(next == id ? cups.begin() : cups.end(), cup);
        }
    }
    for (const CupState& cup : world.world->cups)
        if (cup.countryId.empty() && Takes(cup, clubId)) cups.push_back(&cup);
    return cups;
}

// ---- Heads ----

Element& AddCupBand(Element& list, std::string_view name, std::string_view note) {
    Element& band = list.New("cup-band");
    Label(band, Type::Title, name);
    Label(band, Type::Note, note);
    return band;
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
    const LeagueService::Table rows = LeagueService::SortedTable(phase);
    const int clubs = static_cast<int>(rows.size());
    Element& table = Table(list, {"#", "", L::T("Клуб"), "", L::C("таблица", "О")},
                           {.columns = "28px 34px minmax(0, 1fr) auto 40px"});
    for (int i = 0; i < clubs; ++i) {
        const ClubStanding& row = rows[static_cast<size_t>(i)];
        const Zone zone = places.ZoneAt(i);
        if (i > 0 && zone != places.ZoneAt(i - 1))
            AddCut(table, places, places.ZoneAt(i - 1), zone);
        TableRow(table, career.World(), row.clubId,
                 {.place = i + 1,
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
        std::string leaders;
        const LeagueService::Table rows = LeagueService::SortedTable(group);
        for (int i = 0; i < std::min(through, clubs); ++i) {
            const ClubStanding& row = rows[static_cast<size_t>(i)];
            leaders += (i > 0 ? " · " : "") + career.World().ClubName(row.clubId) + " " +
                       std::to_string(row.points);
        }
        Fact(list, L::F("ГРУППА {0}", number), leaders, {.words = true});
    }
}

// ---- Ties ----

// What he needs to know beside the goals.
std::string TieNote(const CupTie& tie, const WorldContext& world) {
    if (!tie.played)
        return L::T(!tie.twoLegs   ? "матч впереди"
                    : tie.leg == 0 ? "две встречи впереди"
                                   : "1-й матч сыгран, впереди ответный");
    const std::string winner = world.ClubName(tie.WinnerId());
    const std::string decided = CupService::DecidedSuffix(&tie, {});
    if (!tie.twoLegs) return L::F("дальше: {0}", winner) + decided;
    const Goals sum = CupService::Aggregate(tie);
    const std::string legs =
        L::F("встречи {0}:{1} и {2}:{3}", tie.firstHomeGoals, tie.firstAwayGoals,
             sum.home - tie.firstHomeGoals, sum.away - tie.firstAwayGoals);
    return L::F("{0}{1} · дальше: {2}", legs, decided, winner);
}

// The two sides with their goals; the hero's tie is in colour.
void AddTie(Element& parent, const WorldContext& world, const CupTie& tie, const std::string& ownId,
            bool nextRival) {
    const bool own = tie.Involves(ownId), begun = tie.played || tie.leg > 0;
    const Goals goals =
        tie.played ? CupService::Aggregate(tie) : Goals{tie.firstHomeGoals, tie.firstAwayGoals};
    Element& row = parent.New("tie");
    Element& sides = own ? Slabs(row) : row;
    for (const bool home : {true, false}) {
        const std::string& clubId = home ? tie.homeId : tie.awayId;
        const std::string figure = begun ? std::to_string(home ? goals.home : goals.away) : "—";
        if (own) {
            ClubSlab(sides, world, clubId, SlabSize::Row, {.end = figure});
            continue;
        }
        const bool out = tie.played && tie.WinnerId() != clubId;
        Element& side = sides.New(out ? "tie__side tie__side--out" : "tie__side");
        ClubLook::Crest(side, world, clubId);
        Label(side, Type::Head, world.ClubName(clubId));
        Label(side, Type::Value, figure);
    }
    Element& note = Label(row, Type::Note, TieNote(tie, world));
    note.AddClass("tie__note");
    if (nextRival)
        Label(row, Type::Note, L::T("победитель — твой следующий соперник"))
            .AddClass("tie__note tie__note--next is-strong");
}

std::string StageByTeams(const CupState& cup, size_t ties, int round) {
    if (round < cup.preliminaryRounds) return L::T("ПРЕДВАРИТЕЛЬНЫЙ РАУНД");
    switch (ties) {
        case 1:
            return L::T("ФИНАЛ");
        case 2:
            return L::T("ПОЛУФИНАЛЫ");
        case 4:
            return L::T("ЧЕТВЕРТЬФИНАЛЫ");
        case 8:
            return L::T("1/8 ФИНАЛА");
        case 16:
            return L::T("1/16 ФИНАЛА");
        default:
            return L::F("РАУНД {0}", round + 1);
    }
}

std::string StageByStep(const CupState& cup, int step) {
    if (step < ContinentalCalendar::KnockoutStart) return L::T("КВАЛИФИКАЦИЯ");
    switch (ContinentalCalendar::KnockoutOffset(cup, step)) {
        case 0:
            return L::T("СТЫКОВЫЕ МАТЧИ");
        case 2:
            return L::T("1/8 ФИНАЛА");
        case 4:
            return L::T("ЧЕТВЕРТЬФИНАЛЫ");
        case 6:
            return L::T("ПОЛУФИНАЛЫ");
        case 8:
            return L::T("ФИНАЛ");
        default:
            return L::T("ПЛЕЙ-ОФФ");
    }
}

// A cup from its first tie to its last.
class Bracket {
public:
    Bracket(const Career& career, const CupState& cup)
        : world(career.World()), cup(cup), ownId(career.state.clubId) {
        for (const CupTie& tie : cup.history)
            AddToStage(tie);
        for (const CupTie& tie : cup.ties)
            AddToStage(tie);
        FindNextRival();
    }

    size_t Ties() const { return ties; }
    size_t Hidden() const {
        size_t hidden = 0;
        for (const Stage& stage : stages)
            for (const CupTie* tie : stage.ties)
                hidden += !IsNear(stage, *tie);
        return hidden;
    }

    void Fill(Element& list, bool whole) const {
        for (const Stage& stage : stages) {
            std::vector<const CupTie*> shown;
            for (const CupTie* tie : stage.ties)
                if (whole || IsNear(stage, *tie)) shown.push_back(tie);
            if (shown.empty()) continue;
            SectionHead(list, Title(stage));
            if (LeadsToTheCup(stage))
                AddPairs(list, stage);
            else
                for (const CupTie* tie : shown)
                    Add(list, *tie);
        }
    }

private:
    struct Stage {
        int round = 0, step = -1;  // a continental cup names its stages by its calendar
        std::vector<const CupTie*> ties;
    };

    void AddToStage(const CupTie& tie) {
        const bool dated = cup.twoLegs && tie.step >= 0 && QualificationService::FindCup(cup.cupId);
        const int step = dated ? tie.step : -1;
        if (stages.empty() || stages.back().step != step ||
            (!dated && stages.back().round != tie.round))
            stages.push_back({tie.round, step, {}});
        stages.back().ties.push_back(&tie);
        ++ties;
    }

    // Whoever wins there meets the hero's club, if that wins too.
    void FindNextRival() {
        if (cup.inPlayoffRound || cup.inQualifyingRound || cup.ties.size() < 2) return;
        for (size_t i = 0; i < cup.ties.size(); ++i) {
            const CupTie& tie = cup.ties[i];
            if (!tie.Involves(ownId)) continue;
            const size_t other = i ^ 1;
            if ((!tie.played || tie.WinnerId() == ownId) && other < cup.ties.size())
                nextRival = &cup.ties[other];
            return;
        }
    }

    std::string Title(const Stage& stage) const {
        return stage.step >= 0 ? StageByStep(cup, stage.step)
                               : StageByTeams(cup, stage.ties.size(), stage.round);
    }
    // What stays when a long bracket is folded: his ties, today's, and the last rounds.
    bool IsNear(const Stage& stage, const CupTie& tie) const {
        const bool current = !cup.ties.empty() && tie.round == cup.ties.front().round;
        return current || tie.Involves(ownId) || stage.ties.size() < 5;
    }

    // From the quarter-finals on, lines show who meets whom.
    bool LeadsToTheCup(const Stage& stage) const {
        return (stage.ties.size() == 4 || stage.ties.size() == 2) &&
               stage.round >= cup.preliminaryRounds &&
               (stage.step < 0 || ContinentalCalendar::KnockoutOffset(cup, stage.step) >= 4);
    }
    void AddPairs(Element& list, const Stage& stage) const {
        Element& bracket = list.New("bracket");
        for (size_t i = 0; i < stage.ties.size(); i += 2) {
            const bool own = stage.ties[i]->Involves(ownId) || stage.ties[i + 1]->Involves(ownId);
            Element& pair = bracket.New(own ? "bracket__pair bracket__pair--own" : "bracket__pair");
            Add(pair, *stage.ties[i]);
            Add(pair, *stage.ties[i + 1]);
        }
        bracket.New<SeasonTrophyArt>("season-trophy bracket__cup");
    }
    void Add(Element& parent, const CupTie& tie) const {
        AddTie(parent, world, tie, ownId, &tie == nextRival);
    }

    const WorldContext world;
    const CupState& cup;
    const std::string& ownId;
    std::vector<Stage> stages;
    size_t ties = 0;
    const CupTie* nextRival = nullptr;
};

constexpr size_t kLongBracket = 16;

}  // namespace

void TablePage::FillTies(Element& body, const CupState& cup) {
    const Bracket bracket(OpenCareer(), cup);
    const size_t hidden = bracket.Ties() > kLongBracket ? bracket.Hidden() : 0;
    bracket.Fill(body, hidden == 0 || wholeBrackets);
    if (hidden == 0) return;
    Button(Inset(body),
           wholeBrackets ? std::string(L::T("Свернуть сетку"))
                         : L::F("Вся сетка · пар: {0}", bracket.Ties()),
           [this] {
               wholeBrackets = !wholeBrackets;
               Refill();
           },
           {.wide = true});
}

void TablePage::FillCups(Element& body) {
    Career& career = OpenCareer();
    const WorldContext world = career.World();
    const std::vector<const CupState*> cups = CupsOfHisClub(career);
    if (cups.empty())
        Empty(body, L::T("Без кубков"), L::T("Кубковых турниров у клуба сейчас нет."));
    for (const CupState* cup : cups) {
        AddCupBand(body, WorldContext::CupName(cup),
                   cup->finished ? L::F("победитель: {0}", world.ClubName(cup->winnerId))
                                 : CupService::StageName(cup))
            .New<SeasonTrophyArt>("season-trophy cup-band__mark");
        if (cup->inLeaguePhase && cup->leaguePhase)
            AddLeaguePhase(body, career, *cup);
        else if (cup->inGroupStage && !cup->groups.empty())
            AddGroups(body, career, *cup);
        else
            FillTies(body, *cup);
    }
}
