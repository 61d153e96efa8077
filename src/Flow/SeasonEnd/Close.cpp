#include "Flow/SeasonEnd/Close.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/ContractClauseService.h"
#include "Deals/DemandService.h"
#include "Deals/SponsorService.h"
#include "Flow/Career.h"
#include "Flow/Club/Rival.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/Honours/Months.h"
#include "Flow/LastSeason.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/Names.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Tournaments.h"
#include "Flow/News/News.h"
#include "Flow/SeasonEnd/Closing.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/SeasonEnd/Honours.h"
#include "Flow/SeasonEnd/Remembered.h"
#include "Flow/SeasonEnd/Report.h"
#include "Flow/TelemetryEvents.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/AgingService.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryFormService.h"
#include "Hero/ReputationService.h"
#include "Hero/SquadService.h"
#include "Honours/LateChapterService.h"
#include "Life/EventService.h"
#include "Match/PerkService.h"
#include "Press/HeroPast.h"
#include "Press/HeroPostService.h"
#include "Press/NewsService.h"
#include "Press/PressColumnService.h"
#include "Season/QualificationService.h"
#include "World/ClubFinanceService.h"
#include "World/CoachService.h"
#include "World/PeopleMemory.h"
#include "World/WorldRecordService.h"
#include "World/WorldRivalService.h"

namespace GameFlow {

namespace {

// ---- What it was ----

void TakeStock(Career& career, Closing& season) {
    const CareerState& state = career.state;
    const LeagueState& division = *PlayerDivision(career);
    season.country = career.World().CountryOfClub(state.clubId);
    season.divisionName = career.World().DivisionName(division.leagueId);
    season.inStages = division.stageChampionIds.size() > 1;
    season.lastSaturday = GameCalendar::Saturday(state.season, std::max(1, state.week - 1));
    season.contract.leagueId = LeagueIdOfClub(career, LoanContractService::Employer(state));
    season.contract.loan = LoanBuyoutService::TakePlay(state);
    season.league = career.hero.LeagueTotals();
    season.captain = state.captain;
    season.record = RecordOfToday(career);
    OpenSeasonReport(career, division, season.record);
}

void Honour(Career& career, Closing& season) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    state.reputationLegacy = ReputationService::DecayLegacy(state.reputationLegacy, config);
    if (season.record.champion) state.reputationLegacy += config.reputationTitleBonus;
    season.awards = ResolveAwards(career, *PlayerDivision(career), season.record);
    season.record.worldTitles = CollectWorldTitles(career, season.record);
    SeasonReportBuilder::FillWorldBlock(BlockOf(career, ReportBlock::World),
                                        season.record.worldTitles, career.World());
    SeasonTurn::CapturePlaces(WorldRun(career));
    season.formerClubs = HeroPast::CaptureFormer(NewsroomOf(career));
    NewsService::RememberLastRound(NewsroomOf(career));
    PressColumnService::SeasonEnd(NewsroomOf(career), GameCalendar::ToDay(season.lastSaturday),
                                  HeroOvr(career));
}

// ---- The leagues turn ----

bool CoachGoes(const Career& career, const Closing& season, int expectedPlace) {
    const CareerState& state = career.state;
    if (!state.coach.Exists()) return false;
    CoachService::SeasonFate fate;
    fate.finalPlace = season.record.place;
    fate.expectedPlace = expectedPlace;
    fate.relegated = season.record.relegated;
    fate.heroLeaves = LoanContractService::LeavesInSummer(state);
    fate.coachSince = state.coach.sinceSeason;
    fate.season = state.season;
    return CoachService::SacksAtSeasonEnd(fate, career.content.balance);
}

void TurnLeagues(Career& career, Closing& season) {
    CareerState& state = career.state;
    if (const auto [tie, result] = PlayoffResult(career); !tie.empty())
        BlockOf(career, ReportBlock::Club).Pair(tie, result);
    const int expected = ExpectedPlace(career);
    season.scorers = WorldRecordService::SeasonTops(career.data.world);
    PlayoffService::Outcome played;
    if (state.playoff.resolved) {
        played.promotedId = state.playoff.promotedId;
        played.relegatedId = state.playoff.relegatedId;
        played.boundary = state.playoff.boundary;
        played.decider.homeId = played.decider.awayId = state.clubId;
        played.decider.stage = L::T("стыковые матчи");
    }
    const auto [move, playoffs] =
        SeasonTurn::RollOver(WorldRun(career), state.playoff.resolved ? &played : nullptr);
    HeroPast::SeasonFates(NewsroomOf(career), season.formerClubs);
    season.record.promoted = move == SeasonService::ClubMove::Promoted;
    season.record.relegated = move == SeasonService::ClubMove::Relegated;
    season.coachGoes = CoachGoes(career, season, expected);
    ClearPlayoff(career);
    if (season.record.promoted)
        state.reputationLegacy += career.content.balance.reputationPromotionBonus;
    for (const ReportLine& line : playoffs)
        BlockOf(career, ReportBlock::Club).Line(line.text);
}

// Nothing is told of the next season before it is known whether he plays in it.
void LookAhead(Career& career, Closing& season) {
    bool& last = career.Kept<LastClose>().runs;
    last = AgingService::InLastSeason(career.hero, career.content.balance) ||
           LosesChallenge(career, season.record);
    // Brands pay for a cup that he will play in.
    if (!last && !LoanContractService::LeavesInSummer(career.state) &&
        QualificationService::SlotOf(career.data.world, career.state.clubId))
        TellSeason(career, ReportBlock::OwnSeason,
                   SponsorService::OnContinentalQualification(BrandsOf(career)));
}

// Who goes down isn't always told by the table.
void JudgeTasks(Career& career, Closing& season) {
    JudgeDemands(career,
                 {.leaguePlace = season.record.place,
                  .rankingPlace = season.record.divisionPlace,
                  .relegated = season.record.relegated},
                 BlockOf(career, ReportBlock::Demands));
}

void EnterNewSeason(Career& career, Closing& season) {
    CareerState& state = career.state;
    ++state.season;
    state.week = state.matchWeek = 1;
    state.leagueId = LeagueIdOfClub(career, state.clubId);
    InjuryFormService::OnOffseason(career.hero);
    if (season.coachGoes)
        TellSeason(career, ReportBlock::Next,
                   CoachService::Sack(state, career.hero, NameBankOfClub(career, state.clubId),
                                      career.random, career.World().ClubName(state.clubId),
                                      season.record.season));
    const std::string employer = LoanContractService::Employer(state);
    career.Tell(LineKind::Week,
                ClubFinanceService::SeasonStartForHero(state, career.data.world, employer,
                                                       career.World().ClubName(employer)));
}

// ---- The verdict ----

void Judge(Career& career, Closing& season) {
    const SeasonRecord& record = season.record;
    SeasonReport& report = ReportDraft(career);
    const CareerState& state = career.state;
    const bool leaves = CareerEnds(career) || LoanContractService::OnLoan(state) ||
                        state.contractSeasonsLeft < 2;  // he may sign elsewhere, or has already
    SeasonReportBuilder::FillVerdict(report, record, career.World(),
                                     career.World().DivisionName(state.leagueId), leaves);
    career.Tell(LineKind::SeasonEnd,
                L::F(season.inStages ? "Сезон {0} завершён: {1}-е место в Клаусуре · {2}."
                                     : "Сезон {0} завершён: {1}-е место · {2}.",
                     SeasonService::SeasonLabel(record.season), record.place, season.divisionName) +
                    (report.tone == SeasonReport::VerdictTone::None ? std::string()
                                                                    : " " + report.verdict));
    career.Tell(season.awards.lines);
}

// ---- The hero goes on ----

void TurnContract(Career& career, Closing& season) {
    PaySeasonBonuses(career, season.record);
    season.contract.awardUnits =
        ContractClauseService::AwardUnits(season.record, career.content.balance);
    TurnContractYear(career, season.contract);
    TellSeason(career, ReportBlock::National,
               ResolveNationalTournaments(career, season.record.season));
}

void Remember(Career& career, Closing& season) {
    SeasonRecord& record = season.record;
    AddToHistory(career, record);
    HeroPostService::FromSeason(career.data, record);
    CheckChallenge(career, true);
    TellSeason(career, ReportBlock::OwnSeason, RecordsPassed(career));
    SeasonReport::Block& own = BlockOf(career, ReportBlock::OwnSeason);
    own.Pair(L::T("Уровень"), L::F("OVR {0}", record.ovr));
    own.Pair(L::T("Репутация"), std::to_string(record.reputation));
    SeasonReportBuilder::FillSummer(own, career.data.national.SummerBefore(record.season));
    if (const int yellows = career.hero.seasonYellowCards; yellows > 0)
        own.Pair(L::T("Жёлтые карточки"), std::to_string(yellows));
}

void CloseLateChapter(Career& career, Closing& season) {
    TellSeason(career, ReportBlock::OwnSeason,
               LateChapterService::SeasonEnd(career.hero, career.state, career.data.national,
                                             career.state.history.back(), season.captain));
}

void Age(Career& career, Closing&) {
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const int before = HeroOvr(career);
    TellSeason(career, ReportBlock::OwnSeason,
               AgingService::AgeOneYear(hero, config, PlayerOrigin(career), career.random));
    if (AgingService::MustRetire(hero, config)) {
        BlockOf(career, ReportBlock::Next).entries.clear();  // his new wage, his coach
        TellSeason(career, ReportBlock::Next,
                   L::F("Возраст взял своё: {0} — пора заканчивать.", Plural::Age(hero.ageYears)));
        return EndCareer(career);
    }
    if (const int now = HeroOvr(career); now != before)
        TellSeason(career, ReportBlock::OwnSeason, L::F("OVR был {0}, стал {1}.", before, now));
    if (PerkService::ActiveCount(hero) > PerkService::Slots(HeroOvr(career), config))
        TellSeason(
            career, ReportBlock::Next,
            L::T("Навыков больше, чем мест: лишние перед матчем снимутся. Выбери свой набор."));
    if (AgingService::CanRetire(hero, config))
        TellSeason(career, ReportBlock::Next,
                   L::T("Завершить карьеру теперь можно в «Профиле»: «Карьера», «Конец пути». "
                        "Решать тебе."));
    TellSeason(career, ReportBlock::Next, LastSeasonNote(career));
    if (LateChapterService::Eligible(hero, config) && !LateChapterService::Active(career.state))
        TellSeason(career, ReportBlock::Next,
                   L::T("Можно начать последнюю главу — цель на закат выбирается в «Профиле»."));
}

// ---- The summer ----

void ClearCounters(Career& career, Closing&) {
    PlayerState& hero = career.hero;
    hero.seasonTotals = hero.totalsElsewhere = {};
    hero.seasonBook = {};
    hero.seasonBest = {};
    hero.seasonYellowCards = hero.cupYellowCards = 0;
    hero.leagueCupYellowCards = hero.nationalYellowCards = 0;
    CareerProgression::ExpireContinentalYellows(hero);
    career.state.midweekPlayed = -1;
    career.state.trophies.clear();
    career.state.clubsBefore.clear();
    if (!hero.retired) return;
    career.state.transferListed = career.state.loanApproved = false;
    career.state.interestDeclined.clear();
}

void GrowRival(Career& career, Closing&) {
    RivalState& rival = career.state.rival;
    if (WorldRivalService::StrengthLive(career.data.world, career.state))
        rival.startsThisSeason = 0;  // he grows with the world
    else
        SquadService::GrowRival(rival, career.content.balance, career.random);
}

void ContestRecords(Career& career, Closing& season) {
    const auto& history = career.state.history;
    const auto balls = std::count_if(history.begin(), history.end(),
                                     [](const SeasonRecord& one) { return one.ballonDor; });
    const WorldRecordService::HeroYear hero{career.state, career.hero, season.league.goals,
                                            static_cast<int>(balls)};
    const auto lines = WorldRecordService::CloseSeason(career.World(), season.record.season,
                                                       season.scorers, &hero);
    TellSeason(career, ReportBlock::OwnSeason, lines);
    if (!lines.empty() && !career.hero.retired)
        HeroPostService::Offer(career.data, {.kind = HeroPostKind::Record});
}

void TurnWorld(Career& career, Closing& season) {
    const ReportLines draws = SeasonTurn::Summer(
        WorldRun(career), {&career.state, career.hero.lastName}, season.lastSaturday);
    if (season.country && season.country->HasLeagues()) {
        const std::string& club = season.record.clubId;
        const std::string cup = EuroLineFor(career, club);
        // By now he may have another club, and the week names none.
        if (club == career.state.clubId) career.Tell(LineKind::Week, cup);
        BlockOf(career, ReportBlock::Club).Line(cup);
    }
    if (career.hero.retired) return;  // the rest is about his next season
    TellSeason(career, ReportBlock::Next, draws);
    const WorldRivalService::Hero hero = RivalHero(career);
    const std::string gone = WorldRivalService::AfterSummer(hero);
    if (!gone.empty()) EventService::ForgetRival(career.content.events, career.state);
    if (!CareerEnds(career)) TellSeason(career, ReportBlock::OwnSeason, gone);
    if (season.contract.loan.onLoan && gone.empty())
        TellSeason(career, ReportBlock::Next,
                   PeopleMemory::OnArrive(career.state, career.data.world));
    WorldRivalService::SyncStrength(hero);
}

void OpenMarkets(Career& career, Closing& season) {
    if (career.hero.retired) return;
    TellSeason(career, ReportBlock::Next, GrowStaff(career));
    RollAgentRoster(career);
    RollMarketerRoster(career);
    RollTrainerRoster(career);
    const auto tell = [&](const auto& offers, const char* some, const char* nobody) {
        TellSeason(career, ReportBlock::Next,
                   offers.empty() ? std::string(L::T(nobody)) : L::F(some, offers.size()));
    };
    tell(career.state.agentOffers, "Агенты: в этом году себя предлагают {0}.",
         "Агенты: в этом году предложений нет.");
    tell(career.state.marketerOffers, "Маркетологи: в этом году себя предлагают {0}.",
         "Маркетологи: в этом году предложений нет.");
    tell(career.state.trainerOffers, "Тренеры: кандидатов на рынке — {0}.",
         "Тренеры: предложений нет.");
    career.state.offseasonWeeksLeft =
        GameCalendar::OffseasonWeeks(career.state.season, season.lastSaturday);
    TellSeason(career, ReportBlock::Next,
               L::F("Межсезонье: {0} без туров — отпуск, трансферы и сборы перед новым сезоном.",
                    Plural::Weeks(career.state.offseasonWeeksLeft)));
}

// Whoever has lost his challenge reads on the next page that his career ends.
void ForgetNext(Career& career, Closing&) {
    if (career.Kept<LastClose>().runs) EndChallengeOfSummers(career);
    if (CareerEnds(career) && !career.hero.retired)
        BlockOf(career, ReportBlock::Next).entries.clear();
}

constexpr void (*kStages[])(Career&, Closing&) = {
    // Tables and places are still those of the season that ends.
    TakeStock, Honour, TurnLeagues, LookAhead, JudgeTasks,
    // From here on it is the next one: what has ended is in `Closing`.
    EnterNewSeason, Judge, ListHonours, PayHonours, TurnContract,
    // And now in the history, too.
    Remember, CloseLateChapter, Age, LearnFromHonours, CelebrateHonours, GrowRival, ContestRecords,
    // Summer: whoever needs his figures of the season has read them.
    TurnWorld, ClearCounters, OpenMarkets, ForgetNext};

}  // namespace

void CloseSeason(Career& career) {
    TelemetryEvents::SeasonEnd(career);
    // May is closed, too.
    CloseAwardMonths(career, AddDays(GameCalendar::LastRound(career.state.season), 31));
    Closing season;
    for (const auto stage : kStages)
        stage(career, season);
    EnsureNationalPlan(career);
    FinishSeasonReport(career);
    career.Kept<LastClose>() = {};
}

}  // namespace GameFlow
