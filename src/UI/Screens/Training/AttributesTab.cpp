#include "UI/Screens/Training/AttributesTab.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Hero/DevelopmentFocusService.h"
#include "Hero/EnergyTrackService.h"
#include "Hero/TrainingService.h"
#include "Match/PerkService.h"
#include "Platform/Rounding.h"
#include "UI/Art/AttributeRadarArt.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Training/Focus.h"

using namespace Parts;

namespace {

constexpr int kBest = TrainingService::BestAttribute;
constexpr int kWeakGap = 7;  // how far the weakest group has to lie below the best

using Attributes = std::vector<AttributeType>;

TrainingService::Craft CraftOf(const Career& career) {
    return {career.content.FindPosition(career.hero.positionId), career.content.moments};
}
Attributes TrainedBy(const Career& career) {
    return TrainingService::Attributes(CraftOf(career), career.hero.attributes,
                                       career.content.balance);
}
int ValueOf(const PlayerState& hero, AttributeType attribute) {
    return hero.attributes[static_cast<size_t>(attribute)];
}
int PriceOf(const Career& career, AttributeType attribute) {
    return TrainingService::UpgradeCost(ValueOf(career.hero, attribute), attribute,
                                        career.content.balance, GameFlow::PlayerOrigin(career));
}
int WithinReachOf(const Career& career, const Attributes& attributes) {
    return static_cast<int>(std::count_if(attributes.begin(), attributes.end(), [&](auto one) {
        return ValueOf(career.hero, one) < kBest && career.hero.xp >= PriceOf(career, one);
    }));
}

// ---- Groups, in the order of their best attribute ----

struct Group {
    AttributeCategory category;
    Attributes attributes;
    int average = 0;
};

std::vector<Group> GroupsOf(const Career& career, const Attributes& attributes) {
    std::vector<Group> groups;
    for (const AttributeType attribute : attributes) {
        const AttributeCategory category = AttributeCategories::Of(attribute);
        auto group = std::find_if(groups.begin(), groups.end(),
                                  [&](const Group& one) { return one.category == category; });
        if (group == groups.end()) group = groups.insert(group, {category, {}});
        group->attributes.push_back(attribute);
    }
    for (Group& group : groups) {
        float sum = 0;
        for (const AttributeType attribute : group.attributes)
            sum += static_cast<float>(ValueOf(career.hero, attribute));
        group.average = RoundToInt(sum / static_cast<float>(group.attributes.size()));
    }
    return groups;
}

const Group* WeakZone(const std::vector<Group>& groups) {
    const auto [worst, best] = std::minmax_element(
        groups.begin(), groups.end(),
        [](const Group& one, const Group& other) { return one.average < other.average; });
    return groups.size() > 1 && best->average - worst->average > kWeakGap ? &*worst : nullptr;
}

void AddGroupHead(Element& body, int number, const Group& group, bool weak) {
    Element& head = NumberedHead(body, number, AttributeCategories::Name(group.category));
    if (weak) Label(head, Type::Mini, L::T("СЛАБАЯ ЗОНА"), Tone::Warn);
    RatingTone::SetNumericText(Label(head, Type::Mini, {}, Tone::Quiet),
                               L::F("В СРЕДНЕМ {0}", group.average));
}

// ---- All of them at a glance ----

int Mean(const PlayerState& hero, std::initializer_list<AttributeType> attributes) {
    float sum = 0;
    for (const AttributeType attribute : attributes)
        sum += static_cast<float>(ValueOf(hero, attribute));
    return RoundToInt(sum / static_cast<float>(attributes.size()));
}

void AddRadar(Element& body, const PlayerState& hero, bool grows) {
    using enum AttributeType;
    const std::pair<std::string, int> axes[] = {
        {L::T("Скорость"), Mean(hero, {Pace})},
        {L::T("Удар"), Mean(hero, {Finishing, ShootingPower})},
        {L::T("Пас"), Mean(hero, {Passing, Vision, Crossing})},
        {L::T("Дриблинг"), Mean(hero, {Dribbling, BallControl, Agility})},
        {L::T("Защита"), Mean(hero, {Tackling, Positioning, Interceptions})},
        {L::T("Физика"), Mean(hero, {Strength, Stamina, Jumping})},
    };
    Element& radar = body.New("radar");
    std::vector<int> values;
    for (const auto& [name, value] : axes)
        values.push_back(value);
    radar.New<AttributeRadarArt>(values, grows).AddClass("radar__art");
    for (const auto& [name, value] : axes) {
        Element& cell = radar.New("radar__cell");
        RatingTone::Apply(Label(cell, Type::Name, std::to_string(value)), value);
        Label(cell, Type::Note, name);
    }
}

// ---- Spending it all at once ----

std::string Spent(const PlayerState& before, const PlayerState& after) {
    std::string lines;
    for (int i = 0; i < AttributeCount; ++i) {
        const auto attribute = static_cast<AttributeType>(i);
        const int from = ValueOf(before, attribute), to = ValueOf(after, attribute);
        if (from != to)
            lines += AttributeNames::Ru(attribute) + "  " + std::to_string(from) + " → " +
                     std::to_string(to) + "\n";
    }
    return lines + "\n" + L::F("Будет потрачено: {0} XP", L::Num(before.xp - after.xp, "N0")) +
           "\n" + L::F("Останется: {0} XP", L::Num(after.xp, "N0"));
}

// Who always spends everything never has a skill in his matches.
std::string SkillsToo(const Gym& gym) {
    const PlayerState& hero = gym.career.hero;
    const int free = PerkService::Slots(gym.Ovr(), gym.Balance()) - PerkService::ActiveCount(hero);
    int cheapest = 0;
    for (const PerkDef& skill : gym.career.content.perks) {
        if (PerkService::IsUnlocked(hero, skill) || !skill.FitsPosition(hero.positionId)) continue;
        const int price = PerkService::Cost(hero, skill, gym.Balance());
        if (cheapest == 0 || price < cheapest) cheapest = price;
    }
    if (free < 1 || cheapest == 0) return {};
    return "\n\n" + L::F("На навыки ничего не откладывается. Самый дешёвый стоит {0} XP.",
                         L::Num(cheapest, "N0"));
}

void SpendAll(const Gym& gym) {
    const auto spend = [gym](PlayerState& hero) {
        return TrainingService::AutoSpend(hero, CraftOf(gym.career), gym.Balance(), gym.Origin()) >
               0;
    };
    PlayerState trial = gym.career.hero;
    if (!spend(trial)) return;
    gym.screen.Open<Confirmation>(Confirmation::Question{
        .title = L::T("Распределить XP по позиции"),
        .text = Spent(gym.career.hero, trial) + SkillsToo(gym),
        .verb = L::T("Применить"),
        .answer =
            [gym, spend] {
                const int before = gym.Ovr();
                if (!spend(gym.career.hero)) return;
                const int gain = gym.Ovr() - before;
                gym.Done(gain > 0 ? "OVR +" + std::to_string(gain) : std::string());
            },
    });
}

}  // namespace

// A point that he buys changes it, but not before next week: the rows would slip under his finger.
void AttributesTab::SetOrder(const Career& career) {
    const std::pair now(career.state.weeksLived, career.hero.positionId);
    if (std::exchange(orderedFor, now) != now) attributes = TrainedBy(career);
}

GymHead AttributesTab::Head(const Gym& gym) {
    const Career& career = gym.career;
    SetOrder(career);
    const auto best = std::count_if(attributes.begin(), attributes.end(),
                                    [&](auto one) { return ValueOf(career.hero, one) >= kBest; });
    const bool allDone = best == static_cast<long>(attributes.size()) &&
                         EnergyTrackService::Level(career.hero) == EnergyTrackService::MaxLevel;
    std::string within =
        WithinReach(WithinReachOf(career, attributes) + ExtrasWithinReach(career), allDone);
    if (best > 0) within = L::F("{0} × МАКС", best) + " · " + within;
    const PositionDef* position = gym.Position();
    return {position ? L::T(position->displayName) : L::T("Футболист"), gym.Ovr(), within};
}

void AttributesTab::Fill(Element& page, const Gym& gym) {
    const Career& career = gym.career;
    Element& body = Body(page, "attributes");
    AddFocus(body, gym);
    AddTrainer(body, gym);
    AddRadar(body, career.hero, !std::exchange(seen, true));
    const std::vector<Group> groups = GroupsOf(career, attributes);
    if (gym.Position() && WithinReachOf(career, attributes) > 1)
        Button(Inset(body), L::T("Распределить XP по позиции"), [gym] { SpendAll(gym); },
               {.wide = true});

    const Group* weak = WeakZone(groups);
    int number = 0;
    bool steep = false;
    const auto attack = std::find_if(groups.begin(), groups.end(), [](const Group& group) {
        return group.category == AttributeCategory::Attack;
    });
    const Group* withPenalties = groups.empty()           ? nullptr
                                 : attack != groups.end() ? &*attack
                                                          : &groups.back();
    for (const Group& group : groups) {
        AddGroupHead(body, ++number, group, &group == weak);
        for (const AttributeType attribute : group.attributes) {
            AddRow(body, gym, attribute);
            const int value = ValueOf(career.hero, attribute);
            steep |= value >= gym.Balance().steepCostValue && value < kBest;
        }
        if (&group == withPenalties) AddPenalties(body, gym);
    }
    if (!withPenalties) AddPenalties(body, gym);
    AddEnergy(body, gym, energyOpen);
    AddWeakFoot(body, gym);
    if (steep)
        Label(Inset(body), Type::Note,
              L::F("«ДОРОЖЕ ×2» — с {0} каждое очко стоит примерно вдвое больше XP, а ближе к 100 "
                   "ещё дороже. Выгоднее поднимать разные атрибуты, чем один.",
                   gym.Balance().steepCostValue));
    grown.reset();
}

void AttributesTab::AddRow(Element& body, const Gym& gym, AttributeType attribute) {
    const int value = ValueOf(gym.career.hero, attribute), price = PriceOf(gym.career, attribute),
              steep = gym.Balance().steepCostValue;
    const PositionDef* position = gym.Position();
    const float share = position ? position->OvrContribution(attribute) : 0;
    Drill drill = {
        .id = "attribute-" + std::to_string(static_cast<int>(attribute)),
        .name = AttributeNames::Ru(attribute),
        .value = std::to_string(value),
        .effect = value < kBest ? "OVR +" + L::Num(std::max(share, 0.05f), "0.0") : L::T("потолок"),
        .rating = value,
        .share = static_cast<float>(value) / kBest,
        .goal = DevelopmentFocusService::Selected(gym.career.hero) == static_cast<int>(attribute),
    };
    if (value < kBest) drill.steep = static_cast<float>(steep) / kBest;
    if (value < kBest && value >= steep) drill.tag = L::T("ДОРОЖЕ ×2");
    if (grown && grown->attribute == attribute)
        drill.from = static_cast<float>(grown->from) / kBest;
    const Offer offer = {
        .price = price, .done = value >= kBest, .verb = L::F("+1 за {0} XP", L::Num(price, "N0"))};
    DrillRow(body, gym, drill, offer, [this, gym, attribute] { Buy(gym, attribute); });
}

void AttributesTab::Buy(const Gym& gym, AttributeType attribute) {
    PlayerState& hero = gym.career.hero;
    const int value = ValueOf(hero, attribute), xp = hero.xp, ovr = gym.Ovr();
    if (!TrainingService::TryUpgradeAttribute(hero, attribute, gym.Balance(), gym.Origin())) return;
    grown = {attribute, value};
    std::string told = ToldOf(AttributeNames::Ru(attribute), xp - hero.xp);
    if (gym.Ovr() > ovr) told += " · OVR +" + std::to_string(gym.Ovr() - ovr);
    gym.Done(told);
}

bool CallsToTrain(const Career& career) {
    return EnergyTrackService::CanUpgrade(career.hero, career.content.balance) ||
           WithinReachOf(career, TrainingService::Attributes(CraftOf(career))) > 0;
}
