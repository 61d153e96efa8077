#include "Press/HeroPress.h"

#include <algorithm>
#include <cmath>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Hero/HeroLevel.h"
#include "Hero/InjuryService.h"
#include "Hero/MatchMarkService.h"
#include "Match/MatchResult.h"
#include "Platform/Text.h"
#include "Press/HeroPast.h"
#include "Press/HeroPastItem.h"
#include "Press/LeagueRuns.h"
#include "Press/Newsroom.h"
#include "Season/LeagueService.h"
#include "World/ScorerService.h"

namespace HeroPress {

namespace {

constexpr float kStrong = 7.5f, kPoor = 5.5f;

// What is written of today weighs more than memories.
NewsItem Item(const Newsroom& room, std::string text, PressTone tone, int rank) {
    NewsItem item = PastItem(room, std::move(text), rank, "Пресса", tone);
    item.weight = 1.1f;
    return item;
}

std::string Rated(float rating, const std::string& text) {
    return L::F("Оценка {0}. {1}", L::Num(rating, "F1"), text);
}

}  // namespace

// ---- His last match ----

PressVerdict VerdictOf(float rating, int minutes) {
    if (rating <= 0 || minutes < 1) return PressVerdict::None;
    if (rating >= 8.5f) return PressVerdict::Brilliant;
    if (rating >= kStrong) return PressVerdict::Strong;
    return rating <= kPoor ? PressVerdict::Poor : PressVerdict::None;
}

// Once his club has played without him, only the score tells.
int EndingOf(const PlayerPostFacts& match) {
    return match.outcome ? match.outcome : match.teamScore - match.opponentScore;
}

News MatchNews(const Newsroom& room, const PlayerPostFacts& match) {
    const PressVerdict verdict = VerdictOf(match.rating, match.minutes);
    const bool poor = verdict == PressVerdict::Poor, scored = match.goals > 0;
    const bool carriedOff = match.exit == static_cast<int>(MatchExit::Injured);
    if (verdict == PressVerdict::None || (poor && carriedOff)) return std::nullopt;
    std::string pool = poor                                 ? "press/Poor"
                       : verdict == PressVerdict::Brilliant ? "press/Brilliant"
                                                            : "press/Strong";
    const bool punished = EndingOf(match) >= 0 &&  // who has won is not silent
                          MatchMarkService::WasHisClub(room.data.career, match.opponentId);
    if (scored && !poor) pool = punished ? "past/PunishFormer" : pool + "Goal";
    return Item(room,
                Rated(match.rating,
                      L::F(room.LineInTurn(pool, match.day), room.data.player.lastName,
                           room.world.ClubName(match.opponentId), Plural::Goals(match.goals))),
                poor ? PressTone::Critique : PressTone::Praise, 0);
}

News FriendlyNews(const Newsroom& room, float rating, const std::string& opponentId) {
    const PressVerdict verdict = VerdictOf(rating, 1);
    if (verdict == PressVerdict::None) return std::nullopt;
    const bool poor = verdict == PressVerdict::Poor;
    return Item(
        room,
        Rated(rating,
              L::F(poor ? "Сборы: {0} не убедил тренера в товарищеском матче с клубом «{1}»."
                        : "Сборы: {0} убедил тренера в товарищеском матче с клубом «{1}».",
                   room.data.player.lastName, room.world.ClubName(opponentId))),
        poor ? PressTone::Critique : PressTone::Praise, 0);
}

// ---- The team of the week. It comes out in the week after the round. ----

void OnLeagueMatch(const Newsroom& room, float rating, int minutes, int round) {
    HeroPressState& state = room.data.world.heroPress;
    const CareerState& career = room.data.career;
    if (state.season != career.season) {
        state.season = career.season;
        state.teamOfWeek = 0;
    }
    if (rating < 7.8f || minutes < 1) return;
    ++state.teamOfWeek;
    state.totwWeek = career.weeksLived + 1;
    state.totwRound = round + 1;
}

News TeamOfWeekNews(const Newsroom& room) {
    const HeroPressState& state = room.data.world.heroPress;
    if (state.totwWeek == 0 || state.totwWeek != room.data.career.weeksLived) return std::nullopt;
    const bool again = state.teamOfWeek > 1 && state.season == room.data.career.season;
    return Item(room,
                L::F(room.LineInTurn(again ? "press/TeamAgain" : "press/TeamFirst", state.totwWeek),
                     room.data.player.lastName, state.totwRound, state.teamOfWeek),
                PressTone::Praise, 1);
}

// ---- The pundit ----

// Long enough for his form to be what he shows there, and for the table to mean something.
static bool IsKnownThere(const CareerState& career, const LeagueState& division) {
    constexpr int kRounds = 4, kDays = 28;
    return division.round >= kRounds &&
           GameCalendar::TodayOf(&career) - career.clubArrivalDay >= kDays;
}

ExpertTake TakeOf(const Newsroom& room) {
    constexpr int kEveryWeeks = 3;
    constexpr size_t kRatings = 4;
    constexpr int kTalkedOfDays = 13;
    const CareerState& career = room.data.career;
    const PlayerState& hero = room.data.player;
    const HeroPressState& said = room.data.world.heroPress;
    const bool spoke = said.expertWeek > 0 && career.weeksLived - said.expertWeek < kEveryWeeks;
    if (spoke || career.offseasonWeeksLeft > 0 || career.clubId.empty() ||
        career.benchWeeksInRow > 1 ||  // nobody sees his form
        (career.lastMatchDay > 0 &&
         GameCalendar::TodayOf(&career) - career.lastMatchDay > kTalkedOfDays) ||
        hero.recentRatings.size() < kRatings)
        return ExpertTake::None;
    const float form = SquadService::RecentForm(hero);
    const NationalState& national = room.data.national;
    if (form >= 7.4f && !national.calledUp && !national.retiredFromNational)
        return ExpertTake::NationalCall;
    const LeagueState* division = room.world.DivisionOfClub(career.clubId);
    if (form >= 7.6f && division && IsKnownThere(career, *division) &&
        LeagueService::PlaceOf(room.world, division, career.clubId) >
            static_cast<int>(division->clubIds.size()) / 2)
        return ExpertTake::Outgrown;
    const SocialStorm& storm = hero.social.storm;
    const bool stormy = storm.matchDay != 0 && storm.week == career.weeksLived;
    const bool excused = stormy || InjuryService::IsInjured(hero);
    return form <= 6.2f && !excused ? ExpertTake::Slump : ExpertTake::None;
}

void WeeklyExpert(const Newsroom& room) {
    const ExpertTake take = TakeOf(room);
    if (take == ExpertTake::None) return;
    HeroPressState& state = room.data.world.heroPress;
    state.expertWeek = room.data.career.weeksLived;
    state.expertKind = static_cast<int>(take);
}

News ExpertNews(const Newsroom& room) {
    constexpr const char* kPools[] = {"", "press/ExpertNational", "press/ExpertOutgrown",
                                      "press/ExpertSlump"};
    const HeroPressState& state = room.data.world.heroPress;
    const int kind = std::clamp(state.expertKind, 0, 3);
    const bool heard = kind == static_cast<int>(ExpertTake::NationalCall) &&
                       (room.data.national.calledUp ||  // the list came out after he had spoken
                        InjuryService::IsInjured(room.data.player));
    const CareerState& career = room.data.career;
    // Since then. A first match there, in the midweek, makes nothing of it true.
    const bool hasMoved =
        state.lastMatch.day == 0 || career.clubArrivalDay == GameCalendar::TodayOf(&career);
    if (state.expertWeek == 0 || state.expertWeek != career.weeksLived || kind == 0 || heard ||
        hasMoved)
        return std::nullopt;
    return Item(
        room,
        L::F(room.LineInTurn(kPools[kind], state.expertWeek), room.data.player.lastName,
             room.world.ClubName(career.clubId)),
        kind == static_cast<int>(ExpertTake::Slump) ? PressTone::Critique : PressTone::Praise, 1);
}

// ---- The match that comes ----

namespace {

// Two of the best three, no more than a win apart.
bool IsBigMatch(const WorldContext& world, const LeagueState* division, const std::string& own,
                const std::string& opponent) {
    if (!division || !LeagueService::Started(division)) return false;
    const LeagueService::Table table = LeagueService::SortedTable(world, *division);
    const ClubStanding *first = nullptr, *second = nullptr;
    for (size_t i = 0; i < std::min<size_t>(3, table.size()); ++i) {
        if (table[i].clubId == own) first = &table[i];
        if (table[i].clubId == opponent) second = &table[i];
    }
    return first && second && std::abs(first->points - second->points) <= 3;
}

class Preview {
public:
    Preview(const Newsroom& room, const NextGame& game)
        : room(room),
          game(game),
          hero(room.data.player.lastName),
          own(room.world.ClubName(room.data.career.clubId)),
          opponent(room.world.ClubName(game.opponentId)),
          former(MatchMarkService::WasHisClub(room.data.career, game.opponentId) &&
                 !InjuryService::IsInjured(room.data.player)) {}

    News Write() {
        const LeagueState* division = room.world.DivisionOfClub(room.data.career.clubId);
        const bool ofTheTop =  // nobody plays for points in a cup
            game.league &&
            IsBigMatch(room.world, division, room.data.career.clubId, game.opponentId);
        if (!former && !game.derby && !game.isFinal && !game.continental && !ofTheTop)
            return std::nullopt;
        AddHeadline();
        AddForm();
        AddScorers();
        if (std::string fact = HeroPast::MeetingFact(room, game.opponentId); !fact.empty())
            sentences.push_back(std::move(fact));
        NewsItem item = Item(room, Text::Join(sentences, " "), PressTone::Preview, 1);
        item.where = L::T("Анонс");
        return item;
    }

private:
    void AddHeadline() {
        const char* pool = game.derby         ? "press/PreviewDerby"
                           : game.isFinal     ? "press/PreviewFinal"
                           : former           ? "past/PreviewReturn"
                           : game.continental ? "press/PreviewEuro"
                                              : "press/PreviewTop";
        sentences.push_back(
            L::F(room.ContinentalLine(pool, game.opponentId, room.data.career.weeksLived), own,
                 opponent, hero));
        if (former && (game.derby || game.isFinal))
            sentences.push_back(L::F("{0} играет против бывшего клуба.", hero));
    }

    void AddForm() {
        constexpr int kRun = 3;
        const LeagueState* division = room.world.DivisionOfClub(game.opponentId);
        if (!division || !LeagueService::Started(division)) return;
        const ClubRuns runs = LeagueRuns(*division).Of(game.opponentId);
        if (runs.wins >= kRun)
            sentences.push_back(L::F("{0} выигрывает в чемпионате {1} подряд.", opponent,
                                     Plural::Matches(runs.wins)));
        else if (runs.winless >= kRun)
            sentences.push_back(L::F("{0} без побед в чемпионате уже {1}.", opponent,
                                     Plural::Matches(runs.winless)));
        const int place = LeagueService::PositionOf(room.world, *division, game.opponentId);
        if (place < 1) return;
        const bool sameLeague = division == room.world.DivisionOfClub(room.data.career.clubId);
        sentences.push_back(
            L::F(sameLeague ? "{0} идёт {1}-м в таблице." : "{0} идёт {1}-м в своей лиге.",
                 opponent, place));
    }

    void AddScorers() {
        const ScorerState* best = nullptr;
        for (const ScorerState* player : ScorerService::SquadOf(room.data.world, game.opponentId))
            if (player->goals > (best ? best->goals : 0)) best = player;
        if (best)
            sentences.push_back(L::F(game.league ? "Главная угроза — {0}: {1} в сезоне."
                                                 : "Главная угроза — {0}: {1} в чемпионате.",
                                     best->name, Plural::Goals(best->goals)));
        if (const int goals = room.data.player.seasonTotals.goals; goals > 0)
            sentences.push_back(
                L::F(game.league ? "{0} забил {1} в сезоне." : "{0} забил {1} в чемпионате.", hero,
                     Plural::Goals(goals)));
    }

    const Newsroom& room;
    const NextGame& game;
    const std::string& hero;
    const std::string own, opponent;
    const bool former;
    std::vector<std::string> sentences;
};

}  // namespace

News PreviewNews(const Newsroom& room, const NextGame& game) {
    if (game.opponentId.empty() || room.data.career.clubId.empty()) return std::nullopt;
    return Preview(room, game).Write();
}

}  // namespace HeroPress
