#include "Levers.h"

#include <fmt/format.h>

#include <string_view>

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
#include "Life/HomeService.h"
#include "Life/LifeSupportService.h"
#include "Life/LifestyleService.h"
#include "Life/RelationsService.h"
#include "Match/MatchEngine.h"
#include "Match/PenaltyService.h"
#include "Platform/Hash.h"

namespace {

using Levers = std::vector<Lever>;

// ---- In matches ----

constexpr double kTempo = 10;            // moments: one in four matches
constexpr double kEveryThirdMatch = 13;  // a skill that helps less often is nothing to him

Levers Switches() {
    const auto tempo = [](MatchTempo tempo) {
        return [tempo](MatchEngine& match) { match.SetTempo(tempo); };
    };
    const auto works = [](MatchIntensity how) {
        return [how](MatchEngine& match) { match.SetIntensity(how); };
    };
    const auto comesOff = [](MatchEngine& match) {
        constexpr int kLate = 60;
        if (match.Minute >= kLate) match.AskSubstitution();
    };
    using enum MatchIntensity;
    return {
        {"tempo: attack", "goals against", {BeforeGoal, kTempo}, {}, {}, tempo(MatchTempo::Attack)},
        {"tempo: defend", "moments", {GoalsPrevented, 3}, {}, {}, tempo(MatchTempo::Defend)},
        {"work rate: slow", "moments", {EnergyLeft, 5}, {}, {}, works(Slow)},
        {"work rate: fast", "energy", {Moments, kTempo}, {}, {}, works(Fast)},
        {"coming off", "moments, trust", {EnergyLeft, 5}, {}, {}, comesOff}};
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

Levers Training(const Content& content) {
    constexpr auto kStamina = &PlayerState::energyLevel, kWeakFoot = &PlayerState::weakFoot,
                   kPenalties = &PlayerState::penaltySkill;
    const auto has = [](int PlayerState::*skill, int level) {
        return [=](Career& career) { career.hero.*skill = level; };
    };
    const auto rests = [](Career& career) { career.state.weekFocus = WeekFocus::Rest; };
    Levers levers = {
        {"week of rest", "training", {Energy, 3}, rests},
        {"stamina 1 to 5", "XP", {EnergyLeft, 2}, has(kStamina, 5), has(kStamina, 0)},
        {"stamina 6 to 10", "XP", {EnergyLeft, 2}, has(kStamina, 10), has(kStamina, 5)},
        {"weak foot 3 to 5", "XP", {Rating, 0.02}, has(kWeakFoot, 5), has(kWeakFoot, 3)},
        {"penalties", "XP", {GoalsScored, 0.3}, has(kPenalties, 99)}};
    for (const PerkDef& skill : content.perks) {
        const auto knows = [&skill](Career& career) { career.hero.unlockedPerkIds = {skill.id}; };
        levers.push_back(
            {"skill " + skill.id, fmt::format("{} XP", skill.xpCost), PromiseOf(skill), knows});
        levers.back().positions = skill.positionIds;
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

Levers Things(const Content& content) {
    constexpr double kFelt = 0.5;
    constexpr int kOnlyForHire = 99;  // no age to buy them at
    constexpr std::string_view kPossessions[] = {"home_caravan",  "home_garden", "home_island",
                                                 "car_old_hatch", "car_coupe",   "car_collection"};
    Levers levers;
    for (const LifestyleItemDef& item : content.lifestyle) {
        const bool forHire = item.minAge == kOnlyForHire;
        if (!forHire && !Contains(kPossessions, item.id)) continue;
        const auto owns = [&item](Career& career) {
            LifestyleService::Own(career.hero, item, LifestyleOrigin::Event, {1, 1});
            LifestyleService::SetActive(career.hero, career.content.lifestyle, item);
        };
        const std::string price = item.price > 0 ? fmt::format("${} and ", item.price) : "";
        const std::string costs = fmt::format("{}${} a week", price, item.weeklyUpkeep);
        levers.push_back({item.id, costs, {forHire ? PromiseOf(item) : Mood, kFelt}, owns});
    }
    return levers;
}

// ---- His weeks ----

Levers Services(const Content& content) {
    Levers levers;
    const auto add = [&](const std::string& name, int64_t price, Promise promise, auto pull) {
        levers.push_back({name, fmt::format("${}", price), promise, pull});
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
    for (const LifeSupport kind : {LifeSupport::Meals, LifeSupport::Recovery})
        add(kind == LifeSupport::Meals ? "meals" : "recovery",
            LifeSupportService::Price(kind, content.balance), {Energy, 1}, [kind](Career& career) {
                LifeSupportService::Buy(career.hero, career.state, kind, career.content.balance);
            });
    return levers;
}

Levers Weeks() {
    const auto spends = [](FreeTimeActivity evening) {
        return [evening](Career& career) {
            FreeTimeService::Take(evening, career.hero, career.state, career.content.balance);
        };
    };
    const auto room = [spends](HomeUpgrade room, FreeTimeActivity evening) {
        return [=](Career& career) {
            career.hero.homeUpgrades = {static_cast<int>(room)};
            spends(evening)(career);
        };
    };
    const auto visits = [](Career& career) {
        for (const RelationsLine line : {RelationsLine::Parents, RelationsLine::Home})
            RelationsService::Visit(career.hero, career.state, line, career.content.balance);
    };
    const auto psychologist = [](Career& career) {
        LifeSupportService::Psychology(career.hero, career.state, career.content.balance);
    };
    const auto freeEnergy = [](Career& career) {
        if (GameFlow::OffersAdEnergy(career)) GameFlow::AdRestoreEnergy(career);
    };
    // The page offers it to those who are low.
    const auto freeMood = [](Career& career) {
        if (MatchFormula::LowMorale(career.hero.morale, career.content.balance))
            GameFlow::AdRestoreMorale(career);
    };
    using enum FreeTimeActivity;
    using enum HomeUpgrade;
    return {
        {"quiet evening", "others", {Mood, 1}, spends(Rest)},
        {"call to his parents", "an evening", {Closeness, 3}, spends(Parents)},
        {"evening with the team", "an evening, energy", {TeamTrust, 1}, spends(Team)},
        {"evening with fans", "an evening, energy", {Name, 5}, spends(Public)},
        {"evening in town", "an evening, money", {Mood, 3}, spends(Event)},
        {"psychologist", "an evening, money", {Mood, 3}, psychologist},
        {"visits to his family", "money", {Mood, 1}, visits},
        {"room to recover", "money", {Energy, 0.3}, room(Recovery, Rest), spends(Rest)},
        {"room to play", "money", {Mood, 0.5}, room(Leisure, Rest), spends(Rest)},
        {"room for friends", "money", {TeamTrust, 1}, room(Guest, Guests), spends(Rest)},
        {"family room", "money", {Closeness, 1}, room(FamilyRoom, FamilyVisit), spends(Parents)},
        {"free energy", "nothing", {Energy, 1, 4}, freeEnergy},
        {"free mood", "nothing", {Mood, 1, 5}, freeMood},
        {"free treatment", "nothing", {HealthyWeeks, 1}, GameFlow::AdCutInjury}};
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

Levers Staff() {
    const auto trainer = [](int tier, TrainerTrait trait = TrainerTrait::None) {
        return [=](Career& career) {
            Hire<&CareerState::personalCoach, TrainerService::Create>(career, tier);
            career.state.personalCoach->trait = trait;
        };
    };
    // Clubs are forgotten each week, so that more come.
    using For = AgentBriefPriority;
    const auto agent = [](int tier, For asked = For::None) {
        return [=](Career& career) {
            Hire<&CareerState::agent, AgentService::Create>(career, tier);
            AgentService::Reveal(*career.state.agent, career.content.balance);
            career.state.agentBrief.priority = asked;
            career.state.interest.clear();
        };
    };
    using By = MarketerBriefPriority;
    const auto marketer = [](int tier, By asked = By::None) {
        return [=](Career& career) {
            Hire<&CareerState::marketer, MarketerService::Create>(career, tier);
            MarketerService::Reveal(*career.state.marketer, career.content.balance);
            career.state.marketerBrief.priority = asked;
        };
    };
    constexpr TrainerTrait kSpares = TrainerTrait::Recovery;
    return {
        {"trainer, the weakest", "fee, wage", {Experience, 100}, trainer(1)},
        {"trainer, the best", "fee, wage", {Experience, 100}, trainer(3), trainer(1)},
        {"trainer who spares him", "lessons", {Energy, 1}, trainer(2, kSpares), trainer(2)},
        {"agent, the best", "fee, share", {Clubs, 0.5}, agent(4), agent(1)},
        {"agent asked for wage", "others", {PayingClubs, 0.3}, agent(3, For::Wage), agent(3)},
        {"agent asked for place", "others", {FittingClubs, 0.3}, agent(3, For::Minutes), agent(3)},
        {"agent asked for more", "others", {ClubStrength, 0.5}, agent(3, For::Stronger), agent(3)},
        {"agent asked for Europe", "others", {EuropeanClubs, 0.3}, agent(3, For::Euro), agent(3)},
        {"marketer, the best", "fee, share", {FromBrands, 0.5}, marketer(4), marketer(1)},
        {"brands by pay", "others", {FromBrands, 0.3}, marketer(3, By::Wage), marketer(3)},
        {"brands that pay at once", "others", {Earned, 0.3}, marketer(3, By::Signing), marketer(3)},
        {"brands by bonuses", "others", {Earned, 0.3}, marketer(3, By::Bonuses), marketer(3)},
        {"brands for long", "others", {BrandSeasons, 0.3}, marketer(3, By::Long), marketer(3)},
        {"brands for short", "others", {BrandSeasons, 0.3}, marketer(3), marketer(3, By::Short)}};
}

// ---- Talks ----

// What he asks for lowers the wage that is left to ask for: in the first year each term is worth
// about what it costs.
Levers Terms() {
    enum Way { Less, More };
    const auto asks = [](TalkItem item, Way way = More) {
        return [=](Career& career) {
            constexpr int64_t kMoney = 10;  // of which he asks for half of what may be asked
            for (int i = 0; ContractOffer* offer = GameFlow::OfferAt(career, i); ++i) {
                if (offer->isLoan) continue;
                GameFlow::BeginTalk(career, i);
                const auto range =
                    ContractTalkService::RangeOf(item, *offer, career.content.balance);
                const int64_t wish = way == Less ? range.least : range.most;
                const int64_t half = (ContractTalkService::Opening(item, *offer) + wish) / 2;
                GameFlow::SetTalk(career, i, item, range.most > kMoney ? half : wish);
            }
        };
    };
    constexpr Promise kFair = {Earned, -2, 5}, kLater = {Earned, -4, 5};
    using enum TalkItem;
    return {{"contract: for goals", "wage", kFair, asks(GoalBonus)},
            {"contract: for assists", "wage", kFair, asks(AssistBonus)},
            {"contract: for matches", "wage", kFair, asks(MatchBonus)},
            {"contract: for trophies", "wage", kLater, asks(TrophyBonus)},
            {"contract: for caps", "wage", kFair, asks(CapBonus)},
            {"contract: for awards", "wage", kFair, asks(AwardBonus)},
            {"contract: for his position", "wage", kFair, asks(Clause1)},
            {"contract: for loyalty", "wage", kLater, asks(LoyaltyBonus)},
            {"contract: a wage that rises", "wage", {Earned, -6, 5}, asks(WageRise)},
            {"contract: money at once", "later wages", {Earned, 2, 10}, asks(SigningBonus)},
            {"contract: a longer contract", "wage", kFair, asks(Seasons)},
            {"contract: a shorter contract", "wage", kLater, asks(Seasons, Less)},
            {"contract: a certain place", "wage", kFair, asks(Guarantee)},
            {"contract: a role", "wage", kFair, asks(Role)},
            {"contract: a cheap way out", "wage", kFair, asks(Release, Less)},
            {"contract: stricter tasks", "wage", kFair, asks(Demand)},
            {"contract: milder tasks", "wage", kLater, asks(Demand, Less)},
            {"contract: more after promotion", "wage", kFair, asks(PromotionRaise)},
            {"contract: a cut after relegation", "wage", kFair, asks(RelegationCut)}};
}

}  // namespace

Levers AllLevers(const Content& content) {
    Levers all;
    for (const Levers& levers : {Switches(), Training(content), Things(content), Weeks(),
                                 Services(content), Staff(), Terms()})
        all.insert(all.end(), levers.begin(), levers.end());
    return all;
}
