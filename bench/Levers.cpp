#include "Levers.h"

#include <fmt/format.h>

#include <utility>

#include "Data/BalanceConfig.h"
#include "Data/NameBankDef.h"
#include "Deals/AgentService.h"
#include "Deals/ContractTalkService.h"
#include "Deals/MarketRoll.h"
#include "Deals/MarketerService.h"
#include "Deals/OfferItems.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Names.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Consumables.h"
#include "Flow/Week/EnergyOffer.h"
#include "Life/FreeTimeService.h"
#include "Life/LifeSupportService.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Match/MatchFormula.h"
#include "Match/PenaltyService.h"
#include "Platform/Hash.h"

namespace {

using When = Lever::When;

// ---- In matches ----

constexpr double kTempo = 10;            // moments: one in four matches
constexpr double kEveryThirdMatch = 13;  // a skill that helps less often is nothing to him

std::vector<Lever> Switches() {
    std::vector<Lever> levers = {{"tempo: attack", "goals against", {BeforeGoal, kTempo}},
                                 {"tempo: defend", "moments forward", {GoalsPrevented, 3}},
                                 {"work rate: slow", "moments", {EnergyLeft, 5}},
                                 {"work rate: fast", "energy", {Moments, kTempo}}};
    levers[0].tempo = MatchTempo::Attack;
    levers[1].tempo = MatchTempo::Defend;
    levers[2].intensity = MatchIntensity::Slow;
    levers[3].intensity = MatchIntensity::Fast;
    return levers;
}

// What its card speaks of.
Promise PromiseOf(const PerkDef& skill) {
    if (skill.id == PenaltyPerk::Id) return {GoalsScored, 1};
    switch (skill.effects.front().kind) {
        case PerkEffectKind::ExtraMoment:
        case PerkEffectKind::ClutchMoment:
        case PerkEffectKind::CounterPress:
            return {Moments, kTempo};
        case PerkEffectKind::EnergyGuard:
            return {EnergyLeft, 2};
        case PerkEffectKind::InjuryGuard:
            return {InjuriesSpared, 1};
        case PerkEffectKind::Discipline:
            return {CardsSpared, 1};
        case PerkEffectKind::AssistConversion:
            return {Assists, 0.5};
        case PerkEffectKind::ExtraSuppress:
            return {GoalsPrevented, 0.5};
        default:
            return {Surer, kEveryThirdMatch};
    }
}

std::vector<Lever> Training(const Content& content) {
    const auto stamina = [](int level) {
        return [level](Career& career) { career.hero.energyLevel = level; };
    };
    const auto twoFeet = [](Career& career) { career.hero.weakFoot = 5; };
    const auto rests = [](Career& career) { career.state.weekFocus = WeekFocus::Rest; };
    const auto trains = [](Career& career) { career.state.weekFocus = WeekFocus::Training; };
    std::vector<Lever> levers = {
        {"week of rest", "training", {Energy, 3}, rests, trains, When::EachWeek},
        {"stamina 1 to 5", "XP", {EnergyLeft, 2}, stamina(5), stamina(0), When::EachWeek},
        {"stamina 6 to 10", "XP", {EnergyLeft, 2}, stamina(10), stamina(5), When::EachWeek},
        {"weak foot 3 to 5", "XP", {Rating, 0.03}, twoFeet}};
    for (const PerkDef& skill : content.perks) {
        const auto knows = [&skill](Career& career) { career.hero.unlockedPerkIds = {skill.id}; };
        Lever lever{"skill " + skill.id, fmt::format("{} XP", skill.xpCost), PromiseOf(skill),
                    knows};
        lever.positions = skill.positionIds;
        levers.push_back(std::move(lever));
    }
    return levers;
}

// ---- What he owns, and who helps him ----

Figure PromiseOf(const LifestyleItemDef& helper) {
    if (helper.weeklyReputation > 0) return Name;
    if (helper.weeklyEnergyBonus >= 0.01f) return Energy;
    if (helper.weeklyMoraleBonus > 0) return Mood;
    return helper.injuryRiskCut > 0 ? InjuriesSpared : HealthyWeeks;
}

std::vector<Lever> Things(const Content& content) {
    constexpr double kFelt = 0.5;
    std::vector<Lever> levers;
    const auto add = [&](const LifestyleItemDef& item, Figure promise) {
        const auto owns = [&item](Career& career) {
            LifestyleService::Own(career.hero, item, LifestyleOrigin::Event, {1, 1});
            LifestyleService::SetActive(career.hero, career.content.lifestyle, item);
        };
        const std::string price = item.price > 0 ? fmt::format("${} and ", item.price) : "";
        const std::string costs = fmt::format("{}${} a week", price, item.weeklyUpkeep);
        levers.push_back({item.id, costs, {promise, kFelt}, owns});
        if (promise != InjuriesSpared) levers.back().when = When::EachWeek;
    };
    for (const char* id : {"home_caravan", "home_garden", "home_island", "car_old_hatch",
                           "car_coupe", "car_collection"})
        add(*LifestyleService::Find(content.lifestyle, id), Mood);
    constexpr int kOnlyForHire = 99;  // no age to buy them at
    for (const LifestyleItemDef& item : content.lifestyle)
        if (item.minAge == kOnlyForHire) add(item, PromiseOf(item));
    return levers;
}

// ---- His weeks ----

std::vector<Lever> Services(const Content& content) {
    std::vector<Lever> levers;
    const auto add = [&](const std::string& name, int64_t price, Promise promise, auto pull) {
        levers.push_back({name, fmt::format("${}", price), promise, pull, {}, When::EachWeek});
    };
    for (const ConsumableDef& service : content.consumables) {
        constexpr Promise kPromises[] = {{Mood, 1}, {Experience, 40}, {HealthyWeeks, 1}};
        add(service.id, service.price, kPromises[static_cast<size_t>(service.kind)],
            [&service](Career& career) { GameFlow::BuyConsumable(career, service); });
    }
    for (const EnergyDrinkDef& drink : content.drinks)
        add(drink.id, drink.price, {Energy, 0.3}, [&drink](Career& career) {
            if (MatchFormula::LowEnergy(career.hero.energy, career.content.balance))
                GameFlow::BuyDrink(career, drink);
        });
    for (const auto& [name, kind] :
         {std::pair{"meals", LifeSupport::Meals}, std::pair{"recovery", LifeSupport::Recovery}})
        add(name, LifeSupportService::Price(kind, content.balance), {Energy, 1},
            [kind = kind](Career& career) {
                LifeSupportService::Buy(career.hero, career.state, kind, career.content.balance);
            });
    return levers;
}

std::vector<Lever> Weeks() {
    const auto spends = [](FreeTimeActivity evening) {
        return [evening](Career& career) {
            FreeTimeService::Take(evening, career.hero, career.state, career.content.balance);
        };
    };
    const auto visits = [](Career& career) {
        for (const RelationsLine line : {RelationsLine::Parents, RelationsLine::Home})
            RelationsService::Visit(career.hero, career.state, line, career.content.balance);
    };
    const auto psychologist = [](Career& career) {
        LifeSupportService::Psychology(career.hero, career.state, career.content.balance);
    };
    // The page offers it to those who are low.
    const auto freeMood = [](Career& career) {
        if (MatchFormula::LowMorale(career.hero.morale, career.content.balance))
            GameFlow::AdRestoreMorale(career);
    };
    using enum FreeTimeActivity;
    std::vector<Lever> levers = {
        {"quiet evening", "others", {Mood, 1}, spends(Rest)},
        {"call to his parents", "an evening", {Closeness, 3}, spends(Parents)},
        {"evening with the team", "an evening, energy", {TeamTrust, 1}, spends(Team)},
        {"evening with fans", "an evening, energy", {Name, 5}, spends(Public)},
        {"evening in town", "an evening, money", {Mood, 3}, spends(Event)},
        {"psychologist", "an evening, money", {Mood, 3}, psychologist},
        {"visits to his family", "money", {Mood, 1}, visits},
        {"free energy", "nothing", {Energy, 1, 4}, GameFlow::AdRestoreEnergy},
        {"free mood", "nothing", {Mood, 1, 5}, freeMood},
        {"free treatment", "nothing", {HealthyWeeks, 1}, GameFlow::AdCutInjury}};
    for (Lever& lever : levers)
        lever.when = When::EachWeek;
    return levers;
}

// ---- Who works for him ----

// A person of that tier, another one for each career and season.
template <auto Person, auto Create>
void Hire(Career& career, int tier) {
    CareerState& state = career.state;
    Random people(static_cast<int32_t>(Hash::Fnv1a(state.careerUid)) + state.season);
    state.*Person = Create(tier, state.season,
                           {GameFlow::HomeNameBank(career), people, career.content.balance});
}

std::vector<Lever> Staff() {
    constexpr TrainerTrait kSpares = TrainerTrait::Recovery;
    const auto trainer = [](int tier, TrainerTrait trait = TrainerTrait::None) {
        return [tier, trait](Career& career) {
            Hire<&CareerState::personalCoach, TrainerService::Create>(career, tier);
            career.state.personalCoach->trait = trait;
        };
    };
    const auto agent = [](int tier) {
        return [tier](Career& career) {
            Hire<&CareerState::agent, AgentService::Create>(career, tier);
            AgentService::Reveal(*career.state.agent, career.content.balance);
        };
    };
    // Clubs are forgotten each week, so that more come.
    const auto asks = [agent](AgentBriefPriority priority) {
        return [agent, priority](Career& career) {
            agent(3)(career);
            career.state.agentBrief.priority = priority;
            career.state.interest.clear();
        };
    };
    // He has no deals yet.
    const auto marketer = [](int tier, MarketerBriefPriority asked = MarketerBriefPriority::None) {
        return [tier, asked, begun = false](Career& career) mutable {
            Hire<&CareerState::marketer, MarketerService::Create>(career, tier);
            MarketerService::Reveal(*career.state.marketer, career.content.balance);
            career.state.marketerBrief.priority = asked;
            if (!std::exchange(begun, true)) career.hero.sponsors.clear();
        };
    };
    const auto unasked = asks(AgentBriefPriority::None);
    using For = AgentBriefPriority;
    using By = MarketerBriefPriority;
    std::vector<Lever> levers = {
        {"trainer, the weakest", "fee, wage", {Experience, 100}, trainer(1)},
        {"trainer, the best", "fee, wage", {Experience, 100}, trainer(3), trainer(1)},
        {"trainer who spares him", "lessons", {Energy, 1}, trainer(2, kSpares), trainer(2)},
        {"agent, the best", "fee, share", {Clubs, 0.5}, agent(4), agent(1)},
        {"agent asked for wage", "others", {PayingClubs, 0.3}, asks(For::Wage), unasked},
        {"agent asked for minutes", "others", {FittingClubs, 0.3}, asks(For::Minutes), unasked},
        {"agent asked for more", "others", {ClubStrength, 0.5}, asks(For::Stronger), unasked},
        {"agent asked for Europe", "others", {EuropeanClubs, 0.3}, asks(For::Euro), unasked},
        {"marketer, the best", "fee, share", {FromBrands, 0.5}, marketer(4), marketer(1)},
        {"brands by pay", "others", {FromBrands, 0.3}, marketer(3, By::Wage), marketer(3)},
        {"brands that pay at once", "others", {Earned, 0.3}, marketer(3, By::Signing), marketer(3)},
        {"brands by bonuses", "others", {Earned, 0.3}, marketer(3, By::Bonuses), marketer(3)},
        {"brands for long", "others", {BrandSeasons, 0.3}, marketer(3, By::Long), marketer(3)},
        {"brands for short", "others", {BrandSeasons, 0.3}, marketer(3), marketer(3, By::Short)}};
    for (Lever& lever : levers)
        lever.when = When::EachWeek;
    return levers;
}

// ---- Talks ----

// What he asks for lowers the wage that is left to ask for: in the first year each term is worth
// about what it costs.
std::vector<Lever> Terms() {
    using enum TalkItem;
    enum Way { Less, More };
    struct Term {
        const char* name;
        TalkItem item;
        Way way = More;
        double least = -2, most = 5;
    };
    constexpr Term kTerms[] = {
        {"for goals", GoalBonus},
        {"for assists", AssistBonus},
        {"for matches", MatchBonus},
        {"for trophies", TrophyBonus, More, -4},
        {"for caps", CapBonus},
        {"for awards", AwardBonus},
        {"for what his position does", Clause1},
        {"for loyalty", LoyaltyBonus, More, -4},  // paid later
        {"a wage that rises", WageRise, More, -6},
        {"money at once", SigningBonus, More, 2, 10},  // the years after pay for it
        {"a longer contract", Seasons},
        {"a shorter contract", Seasons, Less, -4},
        {"a certain place", Guarantee},
        {"a role", Role},
        {"a cheap way out", Release, Less},
        {"stricter tasks", Demand},
        {"milder tasks", Demand, Less, -4},
        {"more after promotion", PromotionRaise},
        {"a cut after relegation", RelegationCut},
    };
    std::vector<Lever> levers;
    for (const Term& term : kTerms) {
        const auto asks = [item = term.item, way = term.way](Career& career) {
            constexpr int64_t kMoney = 10;  // of which he asks for half of what may be asked
            for (int i = 0; ContractOffer* offer = GameFlow::OfferAt(career, i); ++i) {
                if (offer->isLoan) continue;
                GameFlow::BeginTalk(career, i);
                const auto range =
                    ContractTalkService::RangeOf(item, *offer, career.content.balance);
                const int64_t opening = ContractTalkService::Opening(item, *offer);
                const int64_t wish = way == Less ? range.least : range.most;
                GameFlow::SetTalk(career, i, item,
                                  range.most > kMoney ? (opening + wish) / 2 : wish);
            }
        };
        const Promise promise = {Earned, term.least, term.most};
        levers.push_back({std::string("contract: ") + term.name, "wage", promise, asks});
        levers.back().when = When::AtOffers;
    }
    return levers;
}

}  // namespace

std::vector<Lever> AllLevers(const Content& content) {
    std::vector<Lever> all;
    const auto add = [&](std::vector<Lever> levers) {
        std::ranges::move(levers, std::back_inserter(all));
    };
    add(Switches());
    add(Training(content));
    add(Things(content));
    add(Weeks());
    add(Services(content));
    add(Staff());
    add(Terms());
    return all;
}
