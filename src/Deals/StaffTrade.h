// What agents and marketers have in common: how they are made and rated, how a newcomer hides his
// true worth until he is hired and grows for years after, and how the hero takes and leaves them.
// `AgentService` and `MarketerService` say what each of the two is good at.
#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/MarketRoll.h"
#include "Deals/PeopleResults.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace StaffTrade {

template <class Person>
struct Trade {
    const char *idPrefix, *nameless;
    float worst, best;  // the value of the weakest and of the strongest
    float (*valueOf)(const Person& person, const BalanceConfig& config);
    // A factor above 1 makes him better in everything that can grow.
    void (*scale)(Person& person, float factor, const BalanceConfig& config);
    Person (*create)(int tier, int season, const StaffMarket& market);

    PeopleRole role;
    std::optional<Person> CareerState::*hired;
    std::vector<Person> CareerState::*offers;
    int CareerState::*changedSeason;
    const char *gone, *isHis, *oncePerSeason;          // why he can't be hired
    const char *welcome, *afterHiring, *afterParting;  // what is told
};

// ---- Abilities ----

inline float Better(float ability, float factor) {
    return ability > 0 ? ability * factor : ability / factor;
}
// What he can or can't do never vanishes.
inline int Better(int ability, float factor) {
    if (ability == 0) return 0;
    const int scaled = RoundToInt(Better(static_cast<float>(ability), factor));
    return scaled != 0 ? scaled : ability > 0 ? 1 : -1;
}
inline float Skill(Random& random, const BalanceConfig& config) {
    return config.agentSkillMin +
           (config.agentSkillMax - config.agentSkillMin) * static_cast<float>(random.NextDouble());
}
// At least 1 for what he is good at.
inline int Points(int tier, int perTier, float skill) {
    return std::max(1, RoundToInt(static_cast<float>(tier * perTier) * skill));
}
template <class Person, class Speciality>
bool Has(const Person& person, Speciality speciality) {
    return person.first == speciality || (person.hasSecond && person.second == speciality);
}
template <class Person>
float CheapValue(const Person& person, float perTier) {
    using Speciality = decltype(person.first);
    const int times = (person.first == Speciality::Cheap) +
                      (person.hasSecond && person.second == Speciality::Cheap);
    return perTier * static_cast<float>(person.tier * times);
}

// ---- His worth ----

template <class Person>
int Rating(const Person& person, const Trade<Person>& trade) {
    const float share = (person.value - trade.worst) / (trade.best - trade.worst);
    return RoundToInt(40 + 50 * std::clamp(share, 0.0f, 1.0f));
}
template <class Person>
void Scale(Person& person, float factor, const Trade<Person>& trade, const BalanceConfig& config) {
    trade.scale(person, factor, config);
    person.value = trade.valueOf(person, config);
}
template <class Person>
bool IsPromise(const Person& person) {
    return person.promiseSpread > 0.001f;
}
// A promise shows between what and what he may turn out.
template <class Person>
std::string RatingText(const Person& person, const Trade<Person>& trade,
                       const BalanceConfig& config) {
    if (!IsPromise(person)) return std::to_string(Rating(person, trade));
    const auto edge = [&](float factor) {
        Person other = person;
        Scale(other, factor, trade, config);
        return Rating(other, trade);
    };
    const auto [low, high] =
        std::minmax({edge(1 - person.promiseSpread), edge(1 + person.promiseSpread)});
    return L::Format("{0}–{1}", {low - 1, high + 1});
}
template <class Person>
void Reveal(Person& person, const Trade<Person>& trade, const BalanceConfig& config) {
    if (!IsPromise(person)) return;
    Scale(person, 1 + person.promiseShare * person.promiseSpread, trade, config);
    person.promiseSpread = 0;
}
// A year with the hero; the line when it shows.
template <class Person>
std::string Grow(std::optional<Person>& person, const Trade<Person>& trade,
                 const BalanceConfig& config) {
    if (!person) return {};
    ++person->ageYears;
    ++person->yearsInTrade;
    if (person->growthLeft <= 0.001f) return {};
    const int before = Rating(*person, trade);
    const float step = std::min(config.staffGrowthStep, person->growthLeft);
    Scale(*person, 1 + step, trade, config);
    person->growthLeft -= step;
    const int after = Rating(*person, trade);
    return after > before ? L::F("{0} за год подрос: {1} → {2}.", person->name, before, after) : "";
}

// ---- The market ----

inline int ReputationForTier(int tier, const BalanceConfig& config) {
    return tier >= 4   ? config.agentTier4Reputation
           : tier == 3 ? config.agentTier3Reputation
           : tier == 2 ? config.agentTier2Reputation
                       : 0;
}
inline int TierForReputation(int reputation, const BalanceConfig& config) {
    int tier = 4;
    while (tier > 1 && reputation < ReputationForTier(tier, config))
        --tier;
    return tier;
}

// Everything but what he is good at and what he costs.
template <class Person>
Person Begin(int tier, int season, const Trade<Person>& trade, const StaffMarket& market) {
    constexpr int kYoungest = 25, kYears = 24, kLateStart = 8, kMostClients = 46;
    Random& random = market.random;
    const BalanceConfig& config = market.config;
    Person person;
    person.id = trade.idPrefix + std::to_string(season) + "_" +
                std::to_string(random.Next(100'000, 999'999));
    person.name = MarketRoll::NameOf(market, trade.nameless);
    person.tier = tier;
    person.season = season;
    person.minReputation = ReputationForTier(tier, config);
    const int years = random.Next(kYears);
    person.yearsInTrade = years + 1;
    person.ageYears = kYoungest + years + random.Next(kLateStart);
    person.clientsLed = random.Next(kMostClients);
    // The newer he is, the less is known of him and the more he will learn.
    const int veteran = std::max(2, config.staffVeteranYears);
    const float newness = std::clamp(
        static_cast<float>(veteran - person.yearsInTrade) / static_cast<float>(veteran - 1), 0.0f,
        1.0f);
    person.promiseSpread = newness * config.staffPromiseSpread;
    person.promiseShare = static_cast<float>(2 * random.NextDouble() - 1);
    person.growthLeft =
        newness * (config.staffGrowthMin + (config.staffGrowthMax - config.staffGrowthMin) *
                                               static_cast<float>(random.NextDouble()));
    return person;
}

// The better ones are often good at two things.
template <class Person, size_t Count, class Apply>
void Specialise(Person& person, const std::array<decltype(Person::first), Count>& all,
                const StaffMarket& market, Apply apply) {
    constexpr double kSecondChance = 0.6;
    const auto draw = [&] {
        return all[static_cast<size_t>(market.random.Next(static_cast<int>(Count)))];
    };
    person.first = draw();
    if (person.tier >= 3 && market.random.Happens(kSecondChance)) {
        person.second = draw();
        person.hasSecond = person.second != person.first;
    }
    apply(person, person.first, Skill(market.random, market.config));
    if (person.hasSecond) apply(person, person.second, Skill(market.random, market.config));
}

// From -1 for few clients to 1 for many.
template <class Person>
float Load(const Person& person, const BalanceConfig& config) {
    const int range = config.staffClientsMany - config.staffClientsFew;
    if (range == 0) return -1;
    const float share =
        static_cast<float>(person.clientsLed - config.staffClientsFew) / static_cast<float>(range);
    return 2 * std::clamp(share, 0.0f, 1.0f) - 1;
}

struct Price {
    float commission, commissionPerValue, cheapShare, greedyShare, feeWeeksPerValue;
};
template <class Person>
void SetPrice(Person& person, const Price& price, const StaffMarket& market) {
    using Speciality = decltype(person.first);
    const BalanceConfig& config = market.config;
    person.appetite =
        config.agentAppetiteMin + (config.agentAppetiteMax - config.agentAppetiteMin) *
                                      static_cast<float>(market.random.NextDouble());
    const float share = person.appetite *
                        (price.commission + person.value * price.commissionPerValue) *
                        (Has(person, Speciality::Cheap) ? price.cheapShare : 1) * price.greedyShare;
    person.commission = std::clamp(share, 0.02f, 0.2f);
    person.hireFee = static_cast<int64_t>(
        std::max(0.0f, person.appetite * person.value * price.feeWeeksPerValue *
                           static_cast<float>(std::max<int64_t>(1, config.startWagePerWeek))));
}

template <class Person>
void RollRoster(CareerState& career, const PlayerState& player, const Trade<Person>& trade,
                int least, int most, const StaffMarket& market) {
    constexpr int kDraws = 12;
    const auto alike = [](const Person& one, const Person& other) {
        return one.tier == other.tier && one.first == other.first && one.flaw == other.flaw &&
               one.hasSecond == other.hasSecond && (!one.hasSecond || one.second == other.second);
    };
    std::vector<Person>& offers = career.*trade.offers;
    const std::vector<Person> before = std::exchange(offers, {});
    const auto known = [&](const Person& person) {
        const auto same = [&](const Person& other) { return alike(person, other); };
        return std::any_of(before.begin(), before.end(), same) ||
               std::any_of(offers.begin(), offers.end(), same);
    };
    const int count = market.random.Next(least, most + 1);
    const int reach = TierForReputation(player.reputation, market.config);
    for (int i = 0; i < count; ++i) {
        Person person;
        for (int draw = 0; draw == 0 || (draw < kDraws && known(person)); ++draw)
            person = trade.create(MarketRoll::TierWithTail(market.random, reach, 1, 4),
                                  career.season, market);
        person.hireFee = MarketRoll::StaffFee(person.hireFee, career, market.config);
        offers.push_back(std::move(person));
    }
    std::stable_sort(offers.begin(), offers.end(),
                     [](const Person& one, const Person& other) { return one.tier > other.tier; });
}

// ---- Hiring and parting: once a season ----

// In single precision, where 6 % of 1,000 are 60 and not a little less.
inline int64_t BreakFee(float commission, int64_t perWeek, int weeks) {
    return std::max<int64_t>(0, static_cast<int64_t>(commission * static_cast<float>(perWeek) *
                                                     static_cast<float>(weeks)));
}

template <class Person>
std::string HireBlocker(const Person& person, const PlayerState& player, const CareerState& career,
                        const Trade<Person>& trade, int64_t breakFee) {
    const auto& offers = career.*trade.offers;
    const std::optional<Person>& hired = career.*trade.hired;
    if (hired && hired->id == person.id) return L::T(trade.isHis);
    if (std::none_of(offers.begin(), offers.end(),
                     [&](const Person& other) { return other.id == person.id; }))
        return L::T(trade.gone);
    if (career.*trade.changedSeason == career.season) return L::T(trade.oncePerSeason);
    if (player.reputation < person.minReputation)
        return Gate::Reputation(person.minReputation, player.reputation);
    const int64_t lacks = person.hireFee + breakFee - player.money;
    return lacks > 0 ? L::F("Не хватает {0}", Money::Format(lacks)) : "";
}

template <class Person>
void Pay(PlayerState& player, CareerState& career, const Trade<Person>& trade, int64_t amount) {
    player.money -= amount;
    PeopleResults::Record(career, trade.role, {.paid = amount});
}

template <class Person>
std::string Hire(const Person& offered, PlayerState& player, CareerState& career,
                 const Trade<Person>& trade, int64_t breakFee, const BalanceConfig& config) {
    if (!HireBlocker(offered, player, career, trade, breakFee).empty()) return {};
    Person person = offered;  // it stands in the offers that change now
    std::optional<Person>& hired = career.*trade.hired;
    const std::string former = hired ? hired->name : std::string();
    Pay(player, career, trade, breakFee);
    std::erase_if(career.*trade.offers, [&](const Person& other) { return other.id == person.id; });
    Reveal(person, trade, config);
    hired = std::move(person);
    Pay(player, career, trade, hired->hireFee);
    career.*trade.changedSeason = career.season;
    std::string line = L::F(trade.welcome, hired->name, Rating(*hired, trade), hired->commission);
    if (hired->hireFee > 0) line += " " + L::F("Гонорар {0}.", Money::Format(hired->hireFee));
    if (breakFee > 0)
        line += " " + L::F("{0} получает неустойку: {1}.", former, Money::Format(breakFee));
    return *trade.afterHiring ? line + " " + L::T(trade.afterHiring) : line;
}

template <class Person>
std::string Fire(PlayerState& player, CareerState& career, const Trade<Person>& trade,
                 int64_t breakFee) {
    std::optional<Person>& hired = career.*trade.hired;
    if (!hired || player.money < breakFee) return {};
    Pay(player, career, trade, breakFee);
    std::string line = L::F("Контракт разорван: {0}.", hired->name);
    if (breakFee > 0) line += " " + L::F("Неустойка: {0}.", Money::Format(breakFee));
    hired.reset();
    career.*trade.changedSeason = career.season;
    return line + " " + L::T(trade.afterParting);
}

// ---- His card ----

template <class Person>
std::string LifeLine(const Person& person) {
    return L::F("{0} · {1} в деле · игроков: {2}", Plural::Age(person.ageYears),
                Plural::Years(person.yearsInTrade), person.clientsLed);
}
template <class Person>
std::string AppetiteNote(const Person& person) {
    if (person.appetite <= 0.85f) return L::T("Берёт недорого");
    return person.appetite >= 1.2f ? L::T("Знает себе цену") : "";
}
template <class Person>
std::string LoadNote(const Person& person, const BalanceConfig& config, const char* many,
                     const char* few) {
    if (person.clientsLed >= config.staffClientsMany) return L::T(many);
    return person.clientsLed <= config.staffClientsFew ? L::T(few) : "";
}

}  // namespace StaffTrade
