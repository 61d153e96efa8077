#include "Flow/Money.h"

#include <utility>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/AgentService.h"
#include "Deals/ContractClauseService.h"
#include "Deals/PeopleResults.h"
#include "Deals/RoleBonusService.h"
#include "Deals/RoleBonusText.h"
#include "Deals/SeasonBonusService.h"
#include "Deals/SponsorService.h"
#include "Deals/TeamBonusService.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Hero.h"
#include "Life/DepositService.h"
#include "Life/IncomeService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeDeedService.h"
#include "Life/LifestyleService.h"
#include "Match/MatchResult.h"
#include "Platform/Text.h"
#include "Season/LeagueService.h"

namespace GameFlow {

// ---- Bonuses of a match ----

static TeamBonusService::Match TeamMatch(Career& career, const MatchResult& result) {
    return {result, career.Kept<MatchBonus>().league, career.state.squadRole == SquadRole::Starter};
}

// What is paid for more than his goals and assists.
static int64_t ClauseMoney(Career& career, const MatchResult& result) {
    return RoleBonusService::MatchMoney(result, career.state) +
           TeamBonusService::MatchMoney(TeamMatch(career, result), career.state);
}

int64_t MatchMoney(Career& career, const MatchResult& result) {
    return ClauseMoney(career, result) + ContractClauseService::MatchMoney(result.playerGoals,
                                                                           result.playerAssists,
                                                                           career.state);
}

static void TellBonuses(Career& career, const std::vector<std::string>& titles, int64_t money) {
    career.Tell(LineKind::Match, RoleBonusText::HitsLine(titles, money), LineTone::Money);
}

int64_t TakeMatchMoney(Career& career, const MatchResult& result) {
    const TeamBonusService::Match match = TeamMatch(career, result);
    Note(career, {.kind = CareerFact::Kind::Match,
                  .result = &result,
                  .league = match.league,
                  .started = match.started});
    const int times = std::exchange(career.state.matchBonusDoubled, false) ? 2 : 1;
    const int64_t money = MatchMoney(career, result) * times;
    const int64_t clauses = ClauseMoney(career, result) * times;
    std::vector<std::string> titles = RoleBonusService::HitTitles(result, career.state);
    for (std::string& title : TeamBonusService::HitTitles(match, career.state))
        titles.push_back(std::move(title));
    TellBonuses(career, titles, clauses);
    // The week's account names the sum, which seems wrong beside that of the clauses, or doubled.
    if (money > clauses && (clauses > 0 || times > 1))
        career.Tell(LineKind::Match,
                    L::F("За матч, голы и передачи: {0} до налога", Money::Format(money - clauses)),
                    LineTone::Money);
    career.Tell(LineKind::Match,
                SeasonBonusService::CountMatch(career.state, result, match.league && match.started,
                                               career.hero.positionId),
                LineTone::Money);
    career.Kept<MatchBonus>() = {};
    return money;
}

int64_t TakeBenchMoney(Career& career, bool league) {
    CareerState& state = career.state;
    Note(career, {.kind = CareerFact::Kind::Bench, .league = league});
    std::vector<std::string> titles;
    const int64_t money = TeamBonusService::UnusedSubMoney(state, titles);
    TellBonuses(career, titles, money);
    if (league && TeamBonusService::Has(state, BonusKind::LeaguePoints))
        TeamBonusService::HoldBenchPoints(
            state, LeagueService::PlayerFixture(*PlayerDivision(career), state.clubId));
    return money;
}

int64_t TakeBenchPoints(Career& career) {
    CareerState& state = career.state;
    const Fixture* played = TeamBonusService::TakeBenchPointsFixture(state, PlayerDivision(career));
    if (!played) return 0;
    const Fixture::Side side = played->Of(state.clubId);
    std::vector<std::string> titles;
    const int64_t money =
        TeamBonusService::LeaguePointsMoney(state, side.scored, side.conceded, titles);
    TellBonuses(career, titles, money);
    return money;
}

// ---- Income ----

struct Earnings {
    int64_t sum = 0;
};
static int64_t Earned(Career& career, int64_t net) {
    career.Kept<Earnings>().sum += net;
    return net;
}
int64_t EarnedSoFar(Career& career) {
    return career.Kept<Earnings>().sum;
}

int64_t FootballNet(const Career& career, int64_t gross) {
    return IncomeService::Net(gross, MoneySource::Football, HomeCountryOfClub(career),
                              career.content.balance, career.state);
}

static int64_t TakeFootball(Career& career, int64_t gross) {
    const int64_t commission = AgentService::CommissionTaken(gross, career.state);
    if (commission > 0) {
        career.state.agentPaidTotal += commission;
        PeopleResults::Record(career.state, PeopleRole::Agent, {.paid = commission});
    }
    return Earned(career, FootballNet(career, gross));
}

int64_t PayFootball(Career& career, int64_t gross) {
    if (gross < 1) return 0;
    const int64_t net = TakeFootball(career, gross);
    career.hero.money += net;
    return net;
}

static int64_t TakeEndorsement(Career& career, int64_t gross, const CountryDef* taxedIn) {
    return Earned(career,
                  PeopleResults::Endorsement(gross, taxedIn, career.content.balance, career.state));
}
int64_t TakeEndorsement(Career& career, int64_t gross) {
    return TakeEndorsement(career, gross, HomeCountryOfClub(career));
}
int64_t PayEndorsement(Career& career, int64_t gross, const CountryDef* taxedIn) {
    const int64_t net = TakeEndorsement(career, gross, taxedIn);
    career.hero.money += net;
    return net;
}
int64_t PayEndorsement(Career& career, int64_t gross) {
    return PayEndorsement(career, gross, HomeCountryOfClub(career));
}

void PayCapBonus(Career& career) {
    Note(career, {.kind = CareerFact::Kind::Cap});
    const std::string raise = SeasonBonusService::CountCap(career.state);
    if (career.state.capBonus > 0) {
        const int64_t net = PayFootball(career, career.state.capBonus);
        career.Tell(LineKind::National,
                    L::F("Бонус клуба за матч сборной: {0} на руки.", Money::Format(net)),
                    LineTone::Money);
    }
    career.Tell(LineKind::National, raise, LineTone::Money);
}

// ---- His brands ----

int64_t BrandWeekly(const Career& career) {
    return SponsorService::WeeklyGross(career.hero, career.content.sponsors, PlayerOrigin(career));
}
int64_t BrandMatchMoney(const Career& career, int goals) {
    return SponsorService::GoalMoneyGross(career.hero, career.content.sponsors, goals);
}

// ---- A week ----

int64_t WeeklyIncome(const Career& career) {
    return IncomeService::WeeklyNet(career.state, BrandWeekly(career), HomeCountryOfClub(career),
                                    career.content.balance);
}
int64_t WeeklySurplus(const Career& career) {
    return WeeklyIncome(career) -
           LifestyleService::WeeklyOutgo(career.hero, career.content.lifestyle, career.state);
}
bool CantPayNextWeek(const Career& career) {
    const int64_t rest = WeeklySurplus(career);
    return rest < 0 && career.hero.money + rest < 0;
}

static void TellDeposit(Career& career, const DepositService::Resolution& deposit) {
    using enum DepositService::Outcome;
    const std::string name =
        deposit.item ? std::string(L::T(deposit.item->displayName)) : std::string(L::T("вклад"));
    const std::string stake = Money::Format(deposit.stake), back = Money::Format(deposit.back);
    if (deposit.outcome == Hit)
        return career.Tell(
            LineKind::Week,
            L::F("Дело «{0}» выстрелило: вложено {1}, вернулось {2}.", name, stake, back),
            LineTone::Money);
    if (deposit.outcome == Meh)
        return career.Tell(
            LineKind::Week,
            L::F("Дело «{0}» вышло так себе: из {1} вернулось {2}.", name, stake, back),
            LineTone::Money);
    career.Tell(LineKind::Week, L::F("Дело «{0}» прогорело. {1} потеряны.", name, stake),
                LineTone::Bad);
}

void ResolveDeposits(Career& career) {
    for (const auto& deposit :
         DepositService::Tick(career.hero, career.content.lifestyle, career.random)) {
        const std::string thing = deposit.item ? deposit.item->id : std::string();
        const bool burned = deposit.outcome == DepositService::Outcome::Burned;
        LifeChronicle::Add(career.hero, LifeChronicle::Now(career.state), LifeRecordKind::Deposit,
                           burned ? "Прогорело" : "Вернулось", deposit.back, thing);
        LifeDeedService::OnDeposit(career.state, thing, deposit.outcome, deposit.back,
                                   deposit.stake);
        TellDeposit(career, deposit);
    }
}

std::string WeekMoneyLine(const WeekMoney& money) {
    std::string parts;
    const auto add = [&](const char* text, int64_t amount) {
        if (amount > 0) Text::AddPart(parts, L::F(text, Money::Format(amount)), ", ");
    };
    add("зарплата после налога +{0}", money.wage);
    add("премии после налога +{0}", money.bonuses);
    add("реклама +{0}", money.brands);
    add("расходы −{0}", money.upkeep);
    return parts;
}

void TellMoney(Career& career, const WeekMoney& money) {
    career.Kept<WeekMoney>() = money;
    career.Tell(LineKind::Account, WeekMoneyLine(money), LineTone::Money);
}

}  // namespace GameFlow
