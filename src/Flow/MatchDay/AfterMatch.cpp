// What a club match leaves behind: in its competition, and in the hero.
#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Deals/PeopleResults.h"
#include "Flow/Career.h"
#include "Flow/Deals/ContractFactProbe.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/ClubMatch.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/MatchDay/Money.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/MatchDay/Results.h"
#include "Flow/National/Status.h"
#include "Flow/News/Social.h"
#include "Flow/RateHints.h"
#include "Flow/SeasonEnd/Months.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/EndWeek.h"
#include "Flow/Week/Interrupts.h"
#include "Flow/Week/Rival.h"
#include "Hero/CareerProgression.h"
#include "Hero/DisciplineRules.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/MeetingMemory.h"
#include "Hero/SceneMemory.h"
#include "Hero/SquadPromiseService.h"
#include "Hero/SquadService.h"
#include "Hero/StreakService.h"
#include "Hero/TrainerService.h"
#include "Hero/TrustService.h"
#include "Honours/LateChapterService.h"
#include "Life/MoraleService.h"
#include "Match/MatchResult.h"
#include "Match/MatchTaskService.h"
#include "Match/PenaltyService.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "World/ScorerService.h"

namespace GameFlow {

std::string ScoreLine(const MatchResult& result) {
    const char* outcome = result.outcome == MatchOutcome::Win    ? "Победа"
                          : result.outcome == MatchOutcome::Draw ? "Ничья"
                                                                 : "Поражение";
    return L::F("{0} {1}:{2}, рейтинг {3:F1}, +{4} XP", L::T(outcome), result.teamScore,
                result.opponentScore, result.rating, result.xp);
}

// The trainer is credited with what the hero learned through him.
void CreditTrainer(Career& career, int xp) {
    const float bonus = TrainerService::MatchXpBonus(career.state, career.hero);
    if (xp < 1 || bonus <= 0) return;
    const float own = static_cast<float>(xp) / (1 + bonus);
    PeopleResults::Record(career.state, PeopleRole::Coach,
                          {.trainingXp = RoundToInt(static_cast<float>(xp) - own)});
}

void TellTaskTrust(Career& career, const MatchResult& result) {
    const BalanceConfig& config = career.content.balance;
    const int delta = MatchTaskService::TrustDelta(result, config);
    if (delta != 0) TrustService::Add(career.state, {.coach = delta}, config);
    career.Tell(LineKind::Trust, MatchTaskService::TrustLine(delta, false));
}

void TakeMatchInjury(Career& career, const MatchResult& result) {
    if (result.injuryWeeks < 1) return;
    InjuryService::Apply(career.hero, result.injuryName, result.injuryWeeks);
    career.state.thisWeek.injuredInMatch = true;
    career.Tell(
        LineKind::Match,
        L::F("Травма в матче. {0}", InjuryService::Describe(result.injuryName, result.injuryWeeks)),
        LineTone::Bad);
}

namespace {

class FinishedMatch {
public:
    FinishedMatch(Career& career, const MatchInPlay& match, const MatchResult& result)
        : career(career),
          match(match),
          sheet(SheetOf(career, match)),
          result(result),
          config(career.content.balance),
          hero(career.hero),
          state(career.state),
          started(state.squadRole == SquadRole::Starter),
          leagueMatches(ClubLeagueMatchesPlayed(career) + 1) {}

    void Apply() {
        state.lastMatchDay = GameCalendar::ToDay(StopDate(career));
        BookScore();
        HearOfClubMatch(career, match, sheet, result);  // while his books are as they were
        ChangeHero();
        CountRound();
        TellConsequences();
        RollInterview(career, result);
        Close();
    }

private:
    // ---- In its competition ----

    void ApplyFixture() {
        const int home = match.home ? result.teamScore : result.opponentScore;
        const int away = match.home ? result.opponentScore : result.teamScore;
        LeagueService::ApplyResult(*sheet.table, *sheet.fixture, home, away);
    }

    void CreditGoals(const std::string& clubId, const std::vector<GoalCredit>& goals) {
        for (const GoalCredit& goal : goals)
            ScorerService::CreditNamedGoal(career.data.world, clubId, goal.scorer, goal.assist);
    }

    void BookLeague() {
        const auto before = BeforeLeagueMatch(career, *sheet.fixture);
        ApplyFixture();
        CreditGoals(state.clubId, result.teamGoals);
        CreditGoals(match.opponentId, result.opponentGoals);
        AfterLeagueMatch(career, before, result);
        career.Tell(LineKind::Score,
                    L::F(match.midweek ? "Тур в середине недели: {0}" : "Последний матч: {0}",
                         ScoreLine(result)));
    }

    void BookCup() {
        const std::string stage = CupService::StageName(sheet.cup);
        std::string leg;
        if (sheet.tie) {
            CupService::PlayedMatch played{result.teamScore, result.opponentScore,
                                           result.extraTime};
            if (result.penalties) {
                played.clubPenalties = result.penaltiesFor;
                played.opponentPenalties = result.penaltiesAgainst;
            }
            CupService::ApplyPlayerLeg(sheet.tie, state.clubId, played, career.random);
            leg = CupService::LegSummary(sheet.tie, state.clubId);
        } else {
            ApplyFixture();
        }
        career.Tell(LineKind::Match, WorldContext::CupName(sheet.cup) + ", " + stage + leg + ": " +
                                         ScoreLine(result));
    }

    void BookPlayoff() {
        PlayoffLeg leg{result.teamScore, result.opponentScore};
        if (result.penalties) {
            leg.penaltiesFor = result.penaltiesFor;
            leg.penaltiesAgainst = result.penaltiesAgainst;
        }
        leg.head = ScoreLine(result);
        if (result.extraTime) leg.head += L::T(" (после дополнительного времени)");
        BookPlayoffLeg(career, leg);
    }

    void BookScore() {
        if (match.playoff) return BookPlayoff();
        sheet.cup ? BookCup() : BookLeague();
    }

    // ---- In the hero ----

    void ChangeHero() {
        PenaltyService::ApplyResult(hero, result.penaltyHistory);
        SceneMemory::Remember(hero, result.scenes);
        const bool won = result.outcome == MatchOutcome::Win || result.WonOnPenalties();
        if (won && (result.rating >= 7.5f || result.playerGoals + result.playerAssists > 0))
            RateHints::NotifyPositiveMoment(RateHintReason::BigWin);
        InjuryFormService::AfterMatch(hero, result.rating, result.minutes >= 45, config);
        CareerProgression::ApplyMatchResult(hero, {result, sheet.Competition(), !sheet.cup}, config,
                                            PlayerOrigin(career), PlayerPosition(career));
        CreditTrainer(career, result.xp);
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
    }

    void CountRound() {
        state.benchWeeksInRow = 0;
        if (match.midweek) return;
        SquadPromiseService::CountWeek(state, !state.promise.tiredThisWeek, started, false);
        LateChapterService::CountRound(state, started);
        ContractFactProbe::Round(!state.promise.tiredThisWeek, started);
        state.lastLeagueRole = state.squadRole;
    }

    MatchSummary Summary() const {
        MatchSummary summary;
        summary.rating = result.rating;
        summary.strengthGap = match.strengthGap;
        summary.ovr = HeroOvr(career);
        summary.position = PlayerPosition(career);
        summary.ageYears = hero.ageYears;
        summary.goals = result.playerGoals;
        summary.assists = result.playerAssists;
        summary.attackWon = result.axis.attackWon;
        summary.playmakingWon = result.axis.playmakingWon;
        summary.defenseWon = result.axis.defenseWon;
        summary.won = result.outcome == MatchOutcome::Win;
        summary.lost = result.outcome == MatchOutcome::Loss;
        summary.sentOff = result.SentOff();
        return summary;
    }

    // A hero of some origins lives for the home crowd.
    void FeelAtHome() {
        const OriginDef* origin = PlayerOrigin(career);
        if (!origin || !match.home || match.neutral) return;
        if (origin->homeMatchMorale > 0)
            MoraleService::Apply(hero, origin->homeMatchMorale, config);
        if (const int trust = origin->homeMatchTrust; trust != 0)
            TrustService::Add(state, {trust, 0, trust}, config);
    }

    void TellConsequences() {
        career.Tell(LineKind::Match,
                    CareerProgression::ApplyDiscipline(hero, result, config, sheet.Competition(),
                                                       ClubDiscipline(career), leagueMatches),
                    LineTone::Bad);
        ForgetContinentalCards();
        career.Tell(LineKind::Trust,
                    TrustService::AfterMatch(state, Summary(), config, PlayerOrigin(career)));
        TellTaskTrust(career, result);
        career.Tell(LineKind::Week, RecordDemandMatch(career, match, result));
        FeelAtHome();
        ImpressNationalCoach(career, Summary());
        TakeMatchInjury(career, result);
        if (!sheet.cup) {
            const std::string rival = RivalWeek(career, true);
            if (!match.playoff) career.Tell(LineKind::Week, rival);
        }
        career.Tell(LineKind::Match, StreakService::Note(hero, PlayerPosition(career)));
    }

    // The last four of a continental cup begin without yellow cards.
    void ForgetContinentalCards() {
        if (sheet.tie && sheet.tie->played &&
            sheet.Competition() == MatchCompetition::Continental && !sheet.cup->inPlayoffRound &&
            sheet.cup->clubIds.size() == 8)
            CareerProgression::WipeContinentalYellows(hero);
    }

    // ---- The end of the day ----

    void Close() {
        const int64_t bonus = TakeMatchMoney(career, result);
        const int64_t brands = BrandMatchMoney(career, result.playerGoals);
        if (match.playoff) return EndPlayoffWeek(career, bonus, brands);
        if (!match.midweek) return EndWeek(career, {bonus, brands});
        const bool continental = sheet.cup && sheet.cup->countryId.empty();
        EndMidweek(career, {MidweekId(match), bonus, brands, continental});
    }

    Career& career;
    const MatchInPlay& match;
    const ScoreSheet sheet;
    const MatchResult& result;
    const BalanceConfig& config;
    PlayerState& hero;
    CareerState& state;
    const bool started;
    const int leagueMatches;
};

}  // namespace

void OnMatchFinished(Career& career, const MatchInPlay& match, const MatchResult& result) {
    FinishedMatch(career, match, result).Apply();
}

}  // namespace GameFlow
