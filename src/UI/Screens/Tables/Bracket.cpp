#include "UI/Screens/Tables/Bracket.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Season/ContinentalCups.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/ClubLook.h"

using namespace Parts;

namespace {

// What he needs to know beside the goals.
std::string TieNote(const CupTie& tie, const WorldContext& world, bool isFinal) {
    if (!tie.played)
        return L::T(!tie.twoLegs   ? "матч впереди"
                    : tie.leg == 0 ? "две встречи впереди"
                                   : "1-й матч сыгран, впереди ответный");
    const std::string winner = world.ClubName(tie.WinnerId());
    const std::string decided = CupService::DecidedSuffix(&tie, {});
    if (!tie.twoLegs) return L::F(isFinal ? "чемпион: {0}" : "дальше: {0}", winner) + decided;
    const Goals sum = CupService::Aggregate(tie);
    const std::string legs =
        L::F("встречи {0}:{1} и {2}:{3}", tie.firstHomeGoals, tie.firstAwayGoals,
             sum.home - tie.firstHomeGoals, sum.away - tie.firstAwayGoals);
    return L::F("{0}{1} · дальше: {2}", legs, decided, winner);
}

// The two sides with their goals; the hero's tie is in colour.
void AddTieOf(Element& parent, const WorldContext& world, const CupTie& tie,
              const std::string& ownId, std::string_view next, bool isFinal) {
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
    Element& note = Label(row, Type::Note, TieNote(tie, world, isFinal));
    note.AddClass("tie__note");
    if (!next.empty())
        Label(row, Type::Note, L::T(next)).AddClass("tie__note tie__note--next is-strong");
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
        case 32:
            return L::T("1/32 ФИНАЛА");
        default:
            return L::F("РАУНД {0}", round + 1);
    }
}

std::string StageByStep(const CupState& cup, int step) {
    if (step < CupService::KnockoutStart) return L::T("КВАЛИФИКАЦИЯ");
    switch (CupService::KnockoutOffset(cup, step)) {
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
    Bracket(const WorldContext& world, const CupState& cup, const std::string& ownId)
        : world(world), cup(cup), ownId(ownId) {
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

    // Whoever wins there meets the hero's club, if that wins too, unless all are drawn again.
    void FindNextRival() {
        const bool drawnAgain =
            cup.inPlayoffRound || cup.inQualifyingRound || !cup.lateEntrants.empty();
        if (drawnAgain || cup.ties.size() < 2) return;
        for (size_t i = 0; i < cup.ties.size(); ++i) {
            const CupTie& tie = cup.ties[i];
            if (!tie.Involves(ownId)) continue;
            const size_t other = i ^ 1;
            if ((!tie.played || tie.WinnerId() == ownId) && other < cup.ties.size())
                nextRival = &cup.ties[other];
            isThrough = tie.played;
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
               (stage.step < 0 || CupService::KnockoutOffset(cup, stage.step) >= 4);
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
    // While his own tie is still to come, that is his next one.
    std::string_view NoteOnNext(const CupTie& tie) const {
        if (&tie != nextRival) return {};
        return isThrough ? "победитель — твой следующий соперник"
                         : "пройдёте дальше — сыграете с победителем";
    }
    void Add(Element& parent, const CupTie& tie) const {
        AddTieOf(parent, world, tie, ownId, NoteOnNext(tie), IsFinal(tie));
    }
    bool IsFinal(const CupTie& tie) const {
        return cup.finished ? &tie == &cup.history.back()
                            : CupService::IsFinal(&cup) && &tie == &cup.ties.front();
    }

    const WorldContext world;
    const CupState& cup;
    const std::string& ownId;
    std::vector<Stage> stages;
    size_t ties = 0;
    const CupTie* nextRival = nullptr;
    bool isThrough = false;
};

}  // namespace

bool CupParts::TookPart(const CupState& cup, const std::string& sideId) {
    const auto plays = [&](const CupTie& tie) { return tie.Involves(sideId); };
    const auto lists = [&](const LeagueState& group) { return Contains(group.clubIds, sideId); };
    return CupService::IsInCup(&cup, sideId) ||
           std::any_of(cup.history.begin(), cup.history.end(), plays) ||
           (cup.leaguePhase && lists(*cup.leaguePhase)) ||
           std::any_of(cup.groups.begin(), cup.groups.end(), lists);
}

Element& CupParts::Band(Element& list, std::string_view name, std::string_view note) {
    Element& band = list.New("cup-band");
    Label(band, Type::Title, name);
    Label(band, Type::Note, note);
    band.New<SeasonTrophyArt>("season-trophy cup-band__mark");
    return band;
}

void CupParts::AddLeaders(Element& list, const WorldContext& world, const LeagueState& group,
                          int number, int through) {
    std::vector<std::string> leaders;
    for (const ClubStanding& row : LeagueService::SortedTable(world, group))
        if (static_cast<int>(leaders.size()) < through)
            leaders.push_back(world.ClubName(row.clubId) + " " + std::to_string(row.points));
    Fact(list, L::F("ГРУППА {0}", number), Text::Join(leaders, " · "), {.words = true});
}

void CupParts::AddBracket(ScrollView& list, const WorldContext& world, const CupState& cup,
                          const std::string& ownId, const BracketFold& fold) {
    constexpr size_t kLong = 16;
    const Bracket bracket(world, cup, ownId);
    const size_t hidden = bracket.Ties() > kLong ? bracket.Hidden() : 0;
    const Element& band = *list.Children().back();  // the cup begins with it
    bracket.Fill(list, hidden == 0 || fold.whole);
    if (hidden == 0) return;
    Button(Inset(list),
           fold.whole ? std::string(L::T("Свернуть сетку"))
                      : L::F("Вся сетка · пар: {0}", bracket.Ties()),
           [turn = fold.turn, id = cup.cupId] { turn(id); }, {.wide = true});
    if (fold.turnedAt == cup.cupId) list.After(0, [&list, &band] { list.ScrollToTop(band); });
}

void CupParts::AddTie(Element& list, const WorldContext& world, const CupTie& tie,
                      const std::string& ownId, bool isFinal) {
    AddTieOf(list, world, tie, ownId, {}, isFinal);
}
