#include "Flow/Week/EndWeek.h"

#include <algorithm>
#include <cmath>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/AgentService.h"
#include "Deals/ContractVoiceService.h"
#include "Deals/PeopleResults.h"
#include "Deals/SponsorEffects.h"
#include "Deals/WageDelayService.h"
#include "Flow/Career.h"
#include "Flow/Deals/ContractFactProbe.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Interest.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Deals/Window.h"
#include "Flow/Hero.h"
#include "Flow/MatchDay/ClubMatch.h"
#include "Flow/MatchDay/Midweek.h"
#include "Flow/MatchDay/Money.h"
#include "Flow/MatchDay/Playoffs.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Status.h"
#include "Flow/National/Tournaments.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Flow/SeasonEnd/Close.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/SeasonEnd/Months.h"
#include "Flow/TelemetryEvents.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/Dates.h"
#include "Flow/Week/Events.h"
#include "Flow/Week/Interrupts.h"
#include "Flow/Week/LifeWeek.h"
#include "Flow/Week/Place.h"
#include "Flow/Week/Rival.h"
#include "Flow/Week/WeekTimer.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/CaptainService.h"
#include "Hero/DevelopmentFocusService.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryFormService.h"
#include "Hero/OriginService.h"
#include "Hero/OriginVoices.h"
#include "Hero/ReputationService.h"
#include "Hero/StaffVoiceService.h"
#include "Hero/TrainerService.h"
#include "Hero/TrustService.h"
#include "Hero/VoiceService.h"
#include "Hero/WeekFocusService.h"
#include "Hero/XpLedger.h"
#include "Life/DepositService.h"
#include "Life/HomeService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeContext.h"
#include "Life/LifeDeedService.h"
#include "Life/LifePlanService.h"
#include "Life/LifestyleService.h"
#include "Life/MoraleService.h"
#include "Life/RelationsService.h"
#include "Press/HeroPast.h"
#include "Press/HeroPostService.h"
#include "Press/PressColumnService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/LeagueService.h"
#include "Season/PreseasonService.h"
#include "Season/TournamentNews.h"
#include "Season/WeekOrderService.h"
#include "World/WorldWindowService.h"

namespace GameFlow {

namespace {

// The week as it was when its end began: most of its stages already see the next one.
struct Week {
    WeekEnd end;
    bool club = false;  // a week of club football
    bool vacation = false;
    bool injured = false;      // he spent it injured
    bool freshInjury = false;  // its first week is still to come
    bool twoMatches = false;
    int today = 0;  // the day after its Saturday
    bool seasonClosed = false;
};

// ---- The world around him ----

void MovePlayers(Career& career, Week& week) {
    WorldWindowService::Advance(career.World(), &career.state, career.hero.lastName,
                                week.today - 1);
}

void PlayNationalTeams(Career& career, Week& week) {
    PlayQualifying(career, week.today);
    career.Tell(LineKind::National, NationsLeagueCatchUp(career, week.today));
    CatchUpNationFinals(career, week.today);
    career.data.national.windowMatchesPlayed = 0;
    career.data.national.pendingMatch = false;
}

void PlayMidweek(Career& career, Week& week) {
    if (week.club) CloseMidweek(career);
}

void BeginPlayoffs(Career& career) {
    if (BeginPlayoffForPlayer(career))
        career.Tell(LineKind::Match,
                    L::F("Сезон в лиге окончен — впереди стыки. {0}", PlayoffLine(career)));
    else
        career.Tell(LineKind::Week, L::T("Сезон в лиге окончен: туров больше нет, сезон у всех "
                                         "закончится в конце мая."));
}

void PlayLeagues(Career& career, Week& week) {
    if (!week.club) return;
    const auto over = [&] {
        const LeagueState* division = PlayerDivision(career);
        return !division || LeagueService::SeasonOver(*division);
    };
    const bool wasOver = over();
    PlayLeagueRound(career, SeasonRounds::PlayWeekend, GameCalendar::FromDay(week.today - 1));
    if (!wasOver && over() && !SeasonService::SeasonOver(career.data.world) &&
        !career.state.playoff.active && !career.state.playoff.resolved)
        BeginPlayoffs(career);
    career.Tell(SeasonService::CloseFinishedStages(career.World(), career.state.clubId));
}

void WatchCoach(Career& career, Week& week) {
    if (week.club) career.Tell(LineKind::Week, CheckCoachSacking(career));
}

// ---- The press ----

void LookAtTables(Career& career, Week&) {
    CaptureNews(career);
}

void FollowHim(Career& career, Week&) {
    GrowAudience(career);
}

void WriteColumns(Career& career, Week& week) {
    PressColumnService::WeekEnd(NewsroomOf(career), week.today - 1, HeroOvr(career));
}

void ConfirmRumours(Career& career, Week&) {
    HeroPast::WeeklyConfirm(NewsroomOf(career));
}

// ---- Money ----

int64_t TakeWeekWage(Career& career) {
    const bool waiting = career.state.deferredWeeks > 0;
    const int64_t wage = WageDelayService::WeekWage(career.state);
    if (waiting && career.state.deferredWeeks == 0)
        career.Tell(LineKind::Week,
                    L::T("Клуб вернул задержанную зарплату — вся сумма пришла разом."),
                    LineTone::Money);
    return wage;
}

// Money has run out: one thing, or somebody who works for him, has to go.
void GiveSomethingUp(Career& career) {
    PlayerState& hero = career.hero;
    const LifestyleService::Sale sale = LifestyleService::SellForUpkeep(LifeOf(career));
    const auto tell = [&](const std::string& text) {
        career.Tell(LineKind::Week, text, LineTone::Bad);
    };
    if (sale.item && sale.dismissed)
        return tell(L::F("На зарплаты не хватило: «{0}» ушёл — платить нечем.",
                         L::T(sale.item->displayName)));
    if (sale.item)
        return tell(L::F("На содержание не хватило: «{0}» пришлось продать за {1}.",
                         L::T(sale.item->displayName), Money::Format(sale.money)));
    const std::string trainer = TrainerService::DismissForWage(hero, career.state);
    if (!trainer.empty()) return tell(L::F("На зарплаты не хватило: {0}", trainer));
    const int64_t left = std::max<int64_t>(0, hero.money);
    hero.money -= left;
    tell(
        L::F("На содержание не хватило: ушло всё, что было на счёте — {0}. Продавать нечего, дела "
             "кормят сами себя.",
             Money::Format(left)));
}

int64_t PayUpkeep(Career& career, int64_t& wageNet) {
    PlayerState& hero = career.hero;
    const int64_t upkeep =
        LifestyleService::WeeklyOutgo(hero, career.content.lifestyle, career.state);
    if (upkeep > hero.money && career.state.deferredWage > 0) {
        const int64_t released = TakeFootball(career, WageDelayService::Release(career.state));
        hero.money += released;
        wageNet += released;
        career.Tell(LineKind::Week,
                    L::T("Клуб нашёл деньги и вернул задержанную зарплату раньше срока."),
                    LineTone::Money);
    }
    if (upkeep < 1) return 0;
    if (hero.money < upkeep) {
        GiveSomethingUp(career);
        return 0;
    }
    hero.money -= upkeep;
    if (const int64_t wage = TrainerService::WeeklyWage(career.state); wage > 0)
        PeopleResults::Record(career.state, PeopleRole::Coach, {.paid = wage});
    return upkeep;
}

void Pay(Career& career, Week& week) {
    PlayerState& hero = career.hero;
    const int64_t brands = TakeEndorsement(career, BrandWeekly(career) + week.end.brandBonus);
    const int64_t bonus = TakeBenchPoints(career) + week.end.matchBonus;
    int64_t wage = TakeFootball(career, TakeWeekWage(career) + bonus);
    hero.money += wage + brands;
    WeekMoney& money = career.Kept<WeekMoney>();
    const int64_t upkeep = PayUpkeep(career, wage);  // it may bring a wage that was held back
    money = {wage, brands, upkeep};
    if (bonus == 0 && week.end.brandBonus == 0)
        career.Tell(LineKind::Account, WeekMoneyLine(money), LineTone::Money);
}

void FollowLifePlan(Career& career, Week&) {
    career.Tell(LineKind::Week,
                LifePlanService::Week(career.hero, career.state, career.content.balance));
}

// ---- The next week begins ----

void MoveOn(Career& career, Week& week) {
    CareerState& state = career.state;
    ReputationService::Weekly(career.hero, FameContextNow(career), career.content.balance);
    if (ContractFactProbe::On)
        ContractFactProbe::Week(ClubLeagueMatchesPlayed(career), HeroMarketScore(career));
    week.twoMatches = week.club && state.midweekPlayed == state.matchWeek;
    ++state.week;
    ++state.weeksLived;
    TelemetryEvents::WeekDone(career);
    if (week.club) ++state.matchWeek;
    WeeklyPolls(career);
    for (const std::string& line : RollDemandSet(career))
        career.Tell(LineKind::Week, line);
}

void PlanWinterWindow(Career& career, Week&) {
    SeasonWindow::OpenInWinter(WorldRun(career), {&career.state, career.hero.lastName},
                               TodaySaturday(career));
}

void CountGuarantee(Career& career) {
    int& weeks = career.state.starterGuaranteeWeeksLeft;
    if (weeks > 0 && --weeks == 0)
        career.Tell(LineKind::Week, L::T("Обещанные недели в основе кончились: место снова надо "
                                         "выигрывать."));
}

void JudgeMidSeason(Career& career) {
    if (career.state.matchWeek != SeasonWeeks(career) / 2) return;
    career.Tell(LineKind::Week, JudgePromise(career, false, DemandVerdict::None));
    RollTrainerRoster(career);
    if (const size_t offers = career.state.trainerOffers.size(); offers > 0)
        career.Tell(LineKind::Week, L::F("Рынок тренеров обновился: себя предлагают {0}.", offers));
}

void BeginSeason(Career& career) {
    CareerState& state = career.state;
    state.week = state.matchWeek = 1;
    state.transferListed = state.loanApproved = false;
    state.interestDeclined.clear();
    career.Tell(LineKind::Week, L::F("Межсезонье закончилось: начинается сезон {0}.",
                                     SeasonService::SeasonLabel(state.season)));
    if (CaptainService::Eligible(state, career.hero, career.content.balance)) {
        state.captainOfferDue = true;
        state.captainOfferSeason = state.season;
    }
}

void CountDown(Career& career, Week& week) {
    CareerState& state = career.state;
    if (week.club) {
        JudgeMidSeason(career);
        CountGuarantee(career);
    }
    if (state.offseasonWeeksLeft == 2) PreseasonService::CloseCamp(state, career.content.balance);
    if (state.offseasonWeeksLeft > 0 && --state.offseasonWeeksLeft == 0) BeginSeason(career);
    career.Tell(LineKind::Week, CaptainWeek(career));
    IntroWeek(career);
    WageDelayWeek(career);
}

// ---- The hero's week ----

void Train(Career& career, Week& week) {
    if (week.injured || week.vacation) return;
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const WeekFocus focus = career.state.weekFocus;
    const int base = WeekFocusService::WeeklyXp(focus, config, 0);
    const int full = WeekFocusService::WeeklyXp(focus, config,
                                                TrainerService::WeeklyXpBonus(career.state, hero));
    const int byTrainer = std::max(0, full - base);
    if (byTrainer > 0)
        PeopleResults::Record(career.state, PeopleRole::Coach, {.trainingXp = byTrainer});
    const auto gain =
        DevelopmentFocusService::ApplyWeek(hero, base, byTrainer, config, PlayerOrigin(career));
    hero.xp += gain.toWallet;
    XpLedger::Note("тренировка", gain.toWallet);
    if (gain.gained < 1) return;
    const int attribute = DevelopmentFocusService::Selected(hero);
    career.Tell(LineKind::Week,
                L::F("Тренировки дали своё: {0} +{1} — теперь {2}.",
                     AttributeNames::Ru(static_cast<AttributeType>(attribute)), gain.gained,
                     hero.attributes[static_cast<size_t>(attribute)]),
                LineTone::Good);
}

void SpendTimeWithFamily(Career& career, Week& week) {
    RelationsService::RelationsWeek time;
    time.nationalBreak = week.end.nationalTrip;
    time.parentsDecay = OriginService::ParentsDecay(PlayerOrigin(career));
    time.twoMatches = week.twoMatches;
    time.coachEvenings = TrainerService::TakesEvenings(career.state);
    time.today = GameCalendar::TodayOf(&career.state);
    RelationsService::Week(career.hero.relations, time, career.content.balance);
}

void HearAdvice(Career& career, Week&) {
    std::vector<Voice> voices;
    RelationsService::WeeklyVoices(career.hero, career.state, PlayerOrigin(career), voices);
    OriginVoices::CoachVoices(career.hero, career.state, PlayerOrigin(career), voices);
    StaffVoiceService::For(VoiceCue::Weekly,
                           {career.hero, career.state, career.content.lifestyle,
                            PlayerOrigin(career), career.content.balance},
                           voices);
    ContractVoiceService::Weekly(career.state, voices);
    if (const auto voice = VoiceService::WeeklyPick(voices, career.state, career.random))
        career.Tell({{.kind = LineKind::Week,
                      .text = VoiceService::Describe(*voice),
                      .ofFamily = voice->ofFamily}});
}

void Rest(Career& career, Week& week) {
    PlayerState& hero = career.hero;
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    const float tired = hero.energy;
    EnergyService::Add(hero, -TrainerService::WeeklyEnergyCost(state));
    if (const float gain = TrainerService::WeeklyMoraleGain(state); gain > 0)
        MoraleService::Apply(hero, gain, config);
    career.Tell(LineKind::Week, TrainerService::YouthOutgrown(state, hero));
    const int days = 7 - state.recoveredDays;
    const WeekFocus focus = week.injured || week.vacation ? WeekFocus::Rest : state.weekFocus;
    const float comfort = LifestyleService::WeeklyEnergyBonus(hero, career.content.lifestyle);
    const OriginDef* origin = PlayerOrigin(career);
    const float recovery = week.end.nationalTrip
                               ? EnergyService::CampRecovery(hero, config, comfort, days, origin)
                               : EnergyService::Recovery(hero, config, comfort, days, origin);
    for (const float gain : {recovery, WeekFocusService::RecoveryBonus(focus, config),
                             HomeService::WeeklyEnergy(hero, state)})
        EnergyService::Add(hero, gain);
    // Or it would seem to come back in the very minute in which the match ends.
    if (hero.energy >= tired + 0.01f)
        career.Tell(LineKind::Week,
                    L::F("Отдых за неделю: энергия {0:P0} → {1:P0}.", tired, hero.energy));
    state.recoveredDays = 0;
    EnergyService::EndWeek(state, config);
    RelationsService::EndWeek(state);
}

void TellDeposit(Career& career, const DepositService::Resolution& deposit) {
    using enum DepositService::Outcome;
    const std::string name =
        deposit.item ? std::string(L::T(deposit.item->displayName)) : std::string(L::T("вклад"));
    const std::string stake = Money::Format(deposit.stake), back = Money::Format(deposit.back);
    if (deposit.outcome == Hit)
        return career.Tell(LineKind::Week,
                           L::F("«{0}» выстрелило: вложено {1}, вернулось {2}.", name, stake, back),
                           LineTone::Money);
    if (deposit.outcome == Meh)
        return career.Tell(LineKind::Week,
                           L::F("«{0}» вышло так себе: из {1} вернулось {2}.", name, stake, back),
                           LineTone::Money);
    career.Tell(LineKind::Week, L::F("«{0}» прогорело. {1} потеряны.", name, stake), LineTone::Bad);
}

void ResolveDeposits(Career& career, Week&) {
    for (const auto& deposit :
         DepositService::Tick(career.hero, career.content.lifestyle, career.random)) {
        const bool burned = deposit.outcome == DepositService::Outcome::Burned;
        LifeChronicle::Add(career.hero,
                           {career.state.season, career.state.week, LifeRecordKind::Deposit,
                            deposit.item ? deposit.item->id : std::string(),
                            burned ? "Прогорело" : "Вернулось", deposit.back, true});
        LifeDeedService::OnDeposit(career.state, deposit.item ? deposit.item->id : std::string(),
                                   deposit.outcome, deposit.back, deposit.stake);
        TellDeposit(career, deposit);
    }
}

// A brand of ill repute weighs on him and on those close to him; who speaks for him takes a part.
float MoraleFromBrands(Career& career) {
    PlayerState& hero = career.hero;
    const float morale = SponsorEffects::WeeklyMorale(hero, career.content.sponsors);
    if (morale >= 0) return morale;
    RelationsService::OnScandal(hero.relations, GameCalendar::TodayOf(&career.state));
    return morale * LifestyleService::ScandalShield(hero, career.content.lifestyle);
}

void SettleMorale(Career& career, Week&) {
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const float brands = MoraleFromBrands(career);  // of those, too, that leave now
    for (const std::string& line : SponsorWeek(career))
        career.Tell(LineKind::Week, line);
    MoraleService::Apply(hero,
                         LifestyleService::WeeklyMoraleBonus(hero, career.content.lifestyle) +
                             brands + TrustService::FanMoraleWeekly(career.state, config) +
                             CaptainService::MoraleWeekly(career.state, config),
                         config);
    MoraleService::PullToRest(
        hero, OriginService::MoraleFloor(hero, career.state, PlayerOrigin(career)), config);
    career.Tell(LineKind::Trust, AgentService::WeeklyFlaw(career.state, career.random, config));
}

void Heal(Career& career, Week& week) {
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    InjuryFormService::TrainingWeek(hero, config);
    if (week.freshInjury || hero.injuryWeeksLeft < 1) return;
    InjuryFormService::TotalWeeks(hero);
    TrustService::AfterInjuryWeek(career.state, hero, config);
    --hero.injuryWeeksLeft;
    const float boost = LifestyleService::InjuryHealBoost(hero, career.content.lifestyle);
    if (hero.injuryWeeksLeft > 0 && boost > 0 && career.random.Happens(boost)) {
        --hero.injuryWeeksLeft;
        career.Tell(LineKind::Week, L::T("Врачи вытащили лишнюю неделю восстановления."),
                    LineTone::Good);
    }
    if (hero.injuryWeeksLeft > 0) return;
    career.Tell(LineKind::Week, L::T("Травма позади — снова в строю."), LineTone::Good);
    HeroPostService::OnRecovered(career.data);
    InjuryFormService::OnRecovered(hero, config);
}

void UseServices(Career& career, Week&) {
    ServeSupport(career);
}

void WatchNationalTeam(Career& career, Week&) {
    career.Tell(LineKind::National, UpdateNationalCoach(career));
    UpdateNationalCallUp(career);
}

// ---- What comes up ----

void EndSeason(Career& career, Week& week) {
    if (career.state.playoff.active || BeginPlayoffForPlayer(career))
        return career.Tell(LineKind::Match, PlayoffLine(career));
    CloseSeason(career);
    week.seasonClosed = true;
    NationalState& national = career.data.national;
    if (national.calledUp && !career.hero.retired && IsNationalWindowNow(career))
        national.pendingMatch = true;
}

void TellAll(Career& career, const std::vector<std::string>& news) {
    for (const std::string& line : news)
        career.Tell(LineKind::Week, line);
}

void RollWindow(Career& career) {
    const int waiting = static_cast<int>(career.state.pendingOffers.size());
    if (WeekOrderService::WindowRollAllowed(waiting)) TellAll(career, RollTransferWindow(career));
}

void TakeStep(Career& career, Week& week, WeekStep step) {
    CareerState& state = career.state;
    switch (step) {
        case WeekStep::Interest:
            for (const std::string& line : TickInterest(career))
                career.Tell({{.kind = LineKind::Week, .text = line, .ofInterest = true}});
            state.thisWeek.seen = {};
            break;
        case WeekStep::AgentTalks:
            TellAll(career, ResolveAgentTalks(career));
            break;
        case WeekStep::SeasonEnd:
            EndSeason(career, week);
            break;
        case WeekStep::NationalPause:
            career.data.national.pendingMatch = true;
            break;
        case WeekStep::InterruptCooldown:
            --state.interruptCooldown;
            break;
        case WeekStep::TransferWindow:
            RollWindow(career);
            break;
        case WeekStep::OffersInterrupt:
            if (WeekOrderService::ApplyOffersInterrupt(state)) MarkInterrupt(career);
            break;
        case WeekStep::Event:
            RollEvent(career);
            break;
        case WeekStep::Sponsor:
            RollSponsorRenewal(career);
            RollSponsor(career);
            break;
        case WeekStep::ClearInterruptMark:
            state.thisWeek.interruptMarked = false;
            break;
    }
}

void ReportTournaments(Career& career, Week& week) {
    TournamentNews::Scan(career.data, career.World(), week.today - 1);
}

void TakeLateSteps(Career& career, Week& week) {
    const NationalState& national = career.data.national;
    for (WeekStep step : WeekOrderService::Plan(
             {SeasonService::SeasonOver(career.data.world), national.calledUp,
              national.pendingMatch || national.pendingTournamentMatch, IsNationalWindowNow(career),
              career.state.interruptCooldown, career.state.thisWeek.interruptMarked}))
        TakeStep(career, week, step);
    career.state.thisWeek.matchGoals = 0;
    career.state.thisWeek.matchOpponentId.clear();
}

void TakeHonours(Career& career, Week& week) {
    UpdateTournamentWeek(career);
    RefreshSquadRole(career);
    FollowLife(career);
    career.Tell(LineKind::Event, CheckAchievements(career), LineTone::Good);
    KeepMementos(career);
    CloseAwardMonths(career, GameCalendar::FromDay(week.today));
}

struct Stage {
    const char* name;  // as the timer calls it
    void (*run)(Career&, Week&);
};
constexpr Stage kStages[] = {
    {"transfers of the world", MovePlayers},
    {"tables", LookAtTables},
    {"national teams", PlayNationalTeams},
    {"midweek", PlayMidweek},
    {"leagues", PlayLeagues},
    {"tournament news", ReportTournaments},
    {"coach", WatchCoach},
    {"followers", FollowHim},
    {"columns", WriteColumns},
    {"money", Pay},
    {"life plan", FollowLifePlan},
    {"reputation", MoveOn},
    {"winter window", PlanWinterWindow},
    {"countdowns", CountDown},
    {"training", Train},
    {"family", SpendTimeWithFamily},
    {"advice", HearAdvice},
    {"energy", Rest},
    {"deposits", ResolveDeposits},
    {"sponsors and morale", SettleMorale},
    {"injury", Heal},
    {"services", UseServices},
    {"call-up", WatchNationalTeam},
    {"late steps", TakeLateSteps},
    {"honours", TakeHonours},
    {"rumours", ConfirmRumours},
};

}  // namespace

void EndWeek(Career& career, const WeekEnd& end) {
    CareerState& state = career.state;
    Week week{end};
    week.club = end.playsClubFootball && !IsOffseason(career) && !IsFifaWeekNow(career);
    week.vacation = IsVacation(career);
    week.freshInjury = std::exchange(state.thisWeek.injuredInMatch, false);
    week.injured = career.hero.injuryWeeksLeft > 0 && !week.freshInjury;
    week.today = GameCalendar::ToDay(SaturdayOfWeek(career)) + 1;
    state.calendarDecisionDay = 0;

    for (const Stage& stage : kStages) {
        WeekTimer::Mark(stage.name);
        stage.run(career, week);
    }
    WeekTimer::Mark("saving");
    career.ShowReport();
    if (CalendarRunning(career))
        career.SaveSoon();
    else
        career.Save();
    WeekTimer::Mark(nullptr);
    if (career.view) career.view->WeekPassed();
    ShowCareer(career);
}

void SkipWeek(Career& career) {
    const bool injured = career.hero.injuryWeeksLeft > 0;
    if (!career.state.pendingOffers.empty()) return;
    if (career.state.playoff.active) return StartPlayoffMatch(career);
    if (!injured && !IsOffseason(career)) return;
    NationalState& national = career.data.national;
    const auto end = [&](LineKind kind, std::string text) {
        career.Tell(kind, std::move(text));
        EndWeek(career, {.playsClubFootball = false});
    };
    if (national.pendingMatch) {
        national.pendingMatch = false;
        return end(LineKind::National, L::T("Из-за травмы ты снялся с матча сборной."));
    }
    if (national.pendingTournamentMatch) {
        career.Tell(LineKind::National, L::T("Из-за травмы ты пропустил матч турнира."));
        MissTournamentMatch(career);
        return EndWeek(career, {.playsClubFootball = false, .nationalTrip = true});
    }
    if (IsOffseason(career))
        return end(LineKind::Week,
                   L::T(injured ? "Неделя межсезонья: восстановление после травмы."
                        : IsVacation(career) ? "Неделя отпуска: ни тренировок, ни матчей."
                                             : "Неделя межсезонья: сборы, зал и отдых."));
    if (IsFifaWeekNow(career))
        return end(LineKind::Week, L::T("Пауза на матчи сборных: восстановление после травмы."));
    career.Tell(LineKind::Week, L::T("Неделя пропущена: восстановление после травмы."));
    career.Tell(LineKind::Week, RivalWeek(career, false));
    EndWeek(career);
}

}  // namespace GameFlow
