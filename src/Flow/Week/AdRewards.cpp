#include "Flow/Week/AdRewards.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/MarketerService.h"
#include "Deals/TeamBonusService.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Club/Place.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Money.h"
#include "Flow/TelemetryEvents.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Match/MatchFormula.h"
#include "Match/MatchResult.h"
#include "Platform/Rounding.h"

namespace GameFlow {

namespace {

constexpr float kFull = 0.995f;  // nobody notices more

// Counted by the week's Saturday: a new week begins at nothing.
struct WeeklyCount {
    int &day, &count;

    int Now(int today) const { return day == today ? count : 0; }
    void Add(int today) {
        count = Now(today) + 1;
        day = today;
    }
};
WeeklyCount EnergyCount(CareerState& state) {
    return {state.adEnergyDay, state.adEnergyCount};
}
WeeklyCount MoraleCount(CareerState& state) {
    return {state.adMoraleDay, state.adMoraleCount};
}

int ThisWeek(const Career& career) {
    return GameCalendar::TodayOf(&career.state);
}

int& RerollDay(CareerState& state, PeopleRole role) {
    return role == PeopleRole::Agent   ? state.adAgentRerollDay
           : role == PeopleRole::Coach ? state.adTrainerRerollDay
                                       : state.adMarketerRerollDay;
}

std::string NameOf(PeopleRole role) {
    return role == PeopleRole::Agent ? "agent" : role == PeopleRole::Coach ? "trainer" : "marketer";
}

void Grant(Career& career, const std::string& place) {
    TelemetryEvents::Rewarded(place);
    career.Save();
}

}  // namespace

// ---- Terms ----

static std::string PerWeek(int times) {
    return times == 1 ? std::string(L::T("Бесплатно, раз в неделю"))
                      : L::F("Бесплатно, до {0} раз в неделю", times);
}
std::string AdEnergyTerms(const BalanceConfig& config) {
    return PerWeek(config.adEnergyPerWeek);
}
std::string AdMoraleTerms(const BalanceConfig& config) {
    return PerWeek(config.adMoralePerWeek);
}
std::string AdInjuryTerms(const BalanceConfig& config) {
    return config.adInjuryMaxPerInjury == 1
               ? std::string(L::T("Бесплатно, раз за травму"))
               : L::F("Бесплатно, до {0} раз за травму", config.adInjuryMaxPerInjury);
}

// ---- Energy and mood ----

bool CanAdEnergy(Career& career) {
    const BalanceConfig& config = career.content.balance;
    const PlayerState& hero = career.hero;
    return config.adEnergyGain > 0 && hero.energy < kFull && !InjuryService::IsInjured(hero) &&
           (!IsOffseason(career) || CalendarHasMatch(career)) &&
           EnergyCount(career.state).Now(ThisWeek(career)) < config.adEnergyPerWeek;
}
bool OffersAdEnergy(Career& career) {
    return MatchFormula::LowEnergy(career.hero.energy, career.content.balance) &&
           CanAdEnergy(career);
}
float AdEnergyNow(const Career& career) {
    return std::min(career.content.balance.adEnergyGain, 1 - career.hero.energy);
}
bool AdRestoreEnergy(Career& career) {
    if (!CanAdEnergy(career)) return false;
    EnergyService::Add(career.hero, AdEnergyNow(career));
    EnergyCount(career.state).Add(ThisWeek(career));
    RefreshSquadRole(career);
    Grant(career, "energy");
    return true;
}

bool CanAdMorale(const Career& career) {
    const BalanceConfig& config = career.content.balance;
    return config.adMoraleGain > 0 && career.hero.morale < kFull &&
           MoraleCount(career.state).Now(ThisWeek(career)) < config.adMoralePerWeek;
}
bool AdRestoreMorale(Career& career) {
    if (!CanAdMorale(career)) return false;
    MoraleService::Apply(career.hero, career.content.balance.adMoraleGain, career.content.balance);
    MoraleCount(career.state).Add(ThisWeek(career));
    RefreshSquadRole(career);
    Grant(career, "morale");
    return true;
}

// ---- An injury ----

int AdInjuryCut(const Career& career) {
    const PlayerState& hero = career.hero;
    if (hero.injuryWeeksLeft < 2) return 0;
    const int total = std::max(hero.injuryWeeksTotal, hero.injuryWeeksLeft);
    const int share = RoundToInt(career.content.balance.adInjuryShare * static_cast<float>(total));
    return std::clamp(share, 1, hero.injuryWeeksLeft - 1);
}
bool CanAdCutInjury(const Career& career) {
    return career.hero.adInjuryCuts < career.content.balance.adInjuryMaxPerInjury &&
           AdInjuryCut(career) > 0;
}
bool AdCutInjury(Career& career) {
    if (!CanAdCutInjury(career)) return false;
    career.hero.injuryWeeksLeft -= AdInjuryCut(career);
    ++career.hero.adInjuryCuts;
    Grant(career, "injury");
    return true;
}

// ---- The people who offer themselves ----

bool CanAdReroll(const Career& career, PeopleRole role) {
    if (role == PeopleRole::Coach && career.hero.reputation < TrainerService::FirstReputation)
        return false;
    const int last = RerollDay(career.state, role);
    return last < 0 || ThisWeek(career) - last >= career.content.balance.adStaffRerollWeeks * 7;
}
bool AdRerollMarket(Career& career, PeopleRole role) {
    if (!CanAdReroll(career, role)) return false;
    switch (role) {
        case PeopleRole::Agent:
            RollAgentRoster(career);
            break;
        case PeopleRole::Coach:
            RollTrainerRoster(career);
            break;
        case PeopleRole::Marketer:
            RollMarketerRoster(career);
            break;
    }
    RerollDay(career.state, role) = ThisWeek(career);
    Grant(career, "staff_" + NameOf(role));
    return true;
}

template <class Person>
static bool Reveal(std::vector<Person>& offers, const std::string& id,
                   void (*reveal)(Person&, const BalanceConfig&), const BalanceConfig& config) {
    const auto person =
        std::find_if(offers.begin(), offers.end(), [&](const Person& one) { return one.id == id; });
    if (person == offers.end() || person->promiseSpread <= 0) return false;
    reveal(*person, config);
    return true;
}
bool CanAdReveal(const Career& career) {
    return career.state.adRevealDay != ThisWeek(career);
}
bool AdReveal(Career& career, PeopleRole role, const std::string& id) {
    if (!CanAdReveal(career)) return false;
    const BalanceConfig& config = career.content.balance;
    CareerState& state = career.state;
    const bool revealed = role == PeopleRole::Agent
                              ? Reveal(state.agentOffers, id, AgentService::Reveal, config)
                          : role == PeopleRole::Marketer
                              ? Reveal(state.marketerOffers, id, MarketerService::Reveal, config)
                              : false;  // a trainer has nothing to hide
    if (!revealed) return false;
    state.adRevealDay = ThisWeek(career);
    Grant(career, "reveal_" + NameOf(role));
    return true;
}

// ---- The match bonus ----

bool CanAdDoubleBonus(Career& career, const MatchResult& result) {
    const MatchBonus& bonus = career.Kept<MatchBonus>();
    return bonus.due && !career.state.matchBonusDoubled && TeamBonusService::Won(result) &&
           MatchMoney(career, result) > 0;
}
bool AdDoubleMatchBonus(Career& career, const MatchResult& result) {
    if (!CanAdDoubleBonus(career, result)) return false;
    career.state.matchBonusDoubled = true;
    Grant(career, "match_bonus");
    return true;
}

}  // namespace GameFlow
