#include "Flow/MatchDay/AfterMatch.h"

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/PeopleResults.h"
#include "Deals/SquadPromiseService.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Club/Interrupts.h"
#include "Flow/Club/Rival.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Hero.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/National/Status.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Flow/RateHints.h"
#include "Flow/TelemetryEvents.h"
#include "Hero/CareerProgression.h"
#include "Hero/EnergyService.h"
#include "Hero/HeroLevel.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/MatchSummary.h"
#include "Hero/MeetingMemory.h"
#include "Hero/MoraleService.h"
#include "Hero/SceneMemory.h"
#include "Hero/StreakService.h"
#include "Hero/TrustService.h"
#include "Hero/XpLedger.h"
#include "Honours/LateChapterService.h"
#include "Match/MatchResult.h"
#include "Match/MatchTaskService.h"
#include "Match/PenaltyService.h"
#include "Platform/Rounding.h"
#include "Press/HeroPostService.h"
#include "World/PeopleMemory.h"

namespace GameFlow {

namespace {

class Aftermath {
public:
    Aftermath(Career& career, const MatchInPlay& match, const MatchResult& result)
        : career(career),
          match(match),
          result(result),
          config(career.content.balance),
          hero(career.hero),
          state(career.state),
          forCountry(match.ForCountry()),
          preseason(match.Preseason()) {}

    // ---- The lists: a rule about every match is a line in one of them ----

    // While his books are as they were.
    void TalkOfIt() {
        if (forCountry) return HeroPostService::FromNationalMatch(career.data, result);
        preseason ? HearOfFriendly(career, match.opponentId, result)
                  : HearOfClubMatch(career, match, result);
    }

    // Tells nothing yet.
    void ChangeHero() {
        SceneMemory::Remember(hero.recentScenes, result.scenes);
        SceneMemory::RememberLines(hero.recentLines, result.told);
        PenaltyService::ApplyResult(hero, result.penaltyHistory);
        if (preseason) return TakePreseason();
        CareerProgression::ApplyMatchResult(hero, {result, match.competition}, config,
                                            PlayerOrigin(career), PlayerPosition(career));
        CreditTrainer();
        KeepBest();
        forCountry ? CountCap() : CountClubMatch();
    }

    void TellHero() {
        if (!match.friendly && !match.farewell) TellCards();
        forCountry ? TellCountry() : TellClub();
        TakeInjury();
        if (!forCountry && !preseason) SettleClubMatch();
    }

private:
    // ---- Every match ----

    // The trainer is credited with what the hero learned through him.
    void CreditTrainer() {
        const float bonus = TrainerService::MatchXpBonus(state, hero);
        if (result.xp < 1 || bonus <= 0) return;
        const auto xp = static_cast<float>(result.xp);
        PeopleResults::Record(state, PeopleRole::Coach,
                              {.trainingXp = RoundToInt(xp - xp / (1 + bonus))});
    }

    // Of two that were rated alike he remembers the one in which he did more.
    void KeepBest() {
        BestMatch& best = hero.seasonBest;
        const auto worth = [](float rating, int goals, int assists) {
            return std::pair(rating, 2 * goals + assists);
        };
        if (result.minutes < 1 || worth(result.rating, result.playerGoals, result.playerAssists) <=
                                      worth(best.rating, best.goals, best.assists))
            return;
        best = {.teamId = forCountry ? state.countryId : state.clubId,
                .opponentId = match.opponentId,
                .home = match.home,
                .day = state.calendarDay,
                .scored = result.teamScore,
                .conceded = result.opponentScore,
                .goals = result.playerGoals,
                .assists = result.playerAssists,
                .rating = result.rating};
    }

    void TellCards() {
        career.Tell(CareerProgression::ApplyDiscipline(
            hero, result, config, match.competition, ClubDiscipline(career),
            ClubLeagueMatchesPlayed(career), career.World().InEurope(career.state.clubId)));
    }

    void TakeInjury() {
        if (result.injuryWeeks < 1) return;
        InjuryService::Apply(hero, result.injuryName, result.injuryWeeks);
        state.thisWeek.injuredInMatch = true;
        career.Tell(LineKind::Match,
                    L::F("Травма в матче. {0}",
                         InjuryService::Describe(result.injuryName, result.injuryWeeks)),
                    LineTone::Bad);
    }

    // ---- For his country only ----

    void CountCap() {
        NationalState& national = career.data.national;
        ++national.caps;
        national.goals += result.playerGoals;
        if (national.firstCapAge == 0) national.firstCapAge = hero.ageYears;
        if (result.minutes > 0)
            PeopleMemory::OnNationalMatch(state, career.data.world, state.countryId,
                                          hero.positionId);
    }

    void TellCountry() {
        if (career.data.national.caps == 1)
            career.Tell({{.kind = LineKind::National,
                          .text = L::T("Ты сыграл свой первый матч за сборную!"),
                          .milestone = true}});
        TellNationalTrust(career, match, result);
        PayCapBonus(career);
        RecordDemandCap(career);
    }

    // ---- For his club only ----

    // A friendly brings experience and takes strength; it stands in no book.
    void TakePreseason() {
        hero.xp += result.xp;
        XpLedger::Note("товарищеский матч", result.xp);
        EnergyService::AfterMatch(hero, result.energyAfter);
        CreditTrainer();
    }

    void CountClubMatch() {
        if (result.Won() &&
            (result.rating >= 7.5f || result.playerGoals + result.playerAssists > 0))
            RateHints::NotifyPositiveMoment(RateHintReason::BigWin);
        InjuryFormService::AfterMatch(hero, result.rating, result.minutes >= 45, config);
        SquadService::RecordRating(hero, result.rating, config);
        MeetingMemory::Record(state, match.opponentId, result.teamScore, result.opponentScore);
        MeetingMemory::Tally(state, match.opponentId,
                             {result.minutes, result.playerGoals, result.playerAssists,
                              result.teamScore > result.opponentScore});
        state.thisWeek.matchGoals = result.playerGoals;
        state.thisWeek.matchOpponentId = match.opponentId;
        state.thisWeek.seen = {true,
                               false,
                               result.rating,
                               HeroOvr(career),
                               result.playerGoals,
                               result.playerAssists,
                               match.strengthGap};
        state.benchWeeksInRow = 0;
        if (!match.midweek) CountRound();
    }

    void CountRound() {
        const bool started = state.squadRole == SquadRole::Starter;
        SquadPromiseService::CountWeek(
            state, {.available = !state.promise.tiredThisWeek, .started = started});
        LateChapterService::CountRound(state, started);
        Note(career, {.kind = CareerFact::Kind::Round,
                      .available = !state.promise.tiredThisWeek,
                      .started = started});
        state.lastLeagueRole = state.squadRole;
    }

    void TellClub() {
        // The tasks come first: the result has named what they bring.
        const int tasks = MatchTaskService::TrustDelta(result, config);
        const std::string taskLine = MatchTaskService::TrustLine(
            TrustService::Add(state, {.coach = tasks}, config).coach, false);
        if (preseason) return career.Tell(LineKind::Trust, taskLine);
        const MatchSummary summary =
            MatchSummary::Of(result, hero, PlayerPosition(career), match.strengthGap);
        career.Tell(TrustService::AfterMatch(state, summary, config, PlayerOrigin(career)));
        career.Tell(LineKind::Trust, taskLine);
        RecordDemandMatch(career, result);
        FeelAtHome();
        ImpressNationalCoach(career, summary);
    }

    // A hero of some origins lives for the home crowd.
    void FeelAtHome() {
        const OriginDef* origin = PlayerOrigin(career);
        if (!origin || !match.home || match.neutral) return;
        if (origin->homeMatchMorale > 0)
            MoraleService::Apply(hero, origin->homeMatchMorale, config);
        const int trust = origin->homeMatchTrust;
        const std::string gained =
            TrustService::Describe(TrustService::Add(state, {trust, 0, trust}, config));
        if (!gained.empty())
            career.Tell(LineKind::Trust, L::T("Дома трибуна за тебя.") + " " + gained);
    }

    void SettleClubMatch() {
        if (match.competition == MatchCompetition::League) {
            const std::string rival = RivalWeek(career, true);
            if (!match.playoff) career.Tell(LineKind::Week, rival);
        }
        career.Tell(LineKind::Match, StreakService::Note(hero, PlayerPosition(career)));
        RollInterview(career, match, result);
    }

    Career& career;
    const MatchInPlay& match;
    const MatchResult& result;
    const BalanceConfig& config;
    PlayerState& hero;
    CareerState& state;
    const bool forCountry;
    const bool preseason;  // a friendly of his club
};

}  // namespace

void AfterMatch(Career& career, const MatchInPlay& match, const MatchResult& result,
                const std::function<void()>& bookScore) {
    TelemetryEvents::MatchFinished(career, match, result);
    Aftermath aftermath(career, match, result);
    aftermath.TalkOfIt();
    aftermath.ChangeHero();
    bookScore();
    aftermath.TellHero();
}

int TrustForTasks(const Career& career, bool national, int points) {
    const int trust = national ? career.data.national.trust : career.state.coachTrust;
    return TrustService::Damped(trust, points) - trust;
}

}  // namespace GameFlow
