// What it tells is for developers: not shown to players.
#include "Dev/Panel/DevCommands.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/Attributes.h"
#include "Deals/TransferFeeService.h"
#include "Deals/TransferService.h"
#include "Flow/Career.h"
#include "Flow/Club/Place.h"
#include "Flow/Deals/Market.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Hero/AgingService.h"
#include "Hero/InjuryService.h"
#include "Platform/Lists.h"

namespace DevCommands {

// ---- His level ----

constexpr int kLeast = 1, kMost = 99;

std::string SetAllAttributes(Career& career, int value) {
    value = std::clamp(value, kLeast, kMost);
    career.hero.attributes.fill(value);
    return fmt::format("Все атрибуты выставлены в {}.", value);
}

std::string SetAttribute(Career& career, AttributeType attribute, int value) {
    value = std::clamp(value, kLeast, kMost);
    career.hero.attributes[static_cast<size_t>(attribute)] = value;
    return fmt::format("{}: {}.", AttributeNames::Ru(attribute), value);
}

std::string SetOvr(Career& career, int target) {
    const PositionDef* position = GameFlow::PlayerPosition(career);
    if (!position) return "Позиция не задана — OVR считать нечем.";
    auto attributes = career.hero.attributes;
    int value = kLeast;
    for (int next = kLeast + 1; next <= kMost; ++next) {
        attributes.fill(next);
        if (position->ComputeOvr(attributes) > target) break;
        value = next;
    }
    SetAllAttributes(career, value);
    return fmt::format(
        "Атрибуты {} — это OVR {} (просили {}: OVR считается из атрибутов и точно не ложится).",
        value, GameFlow::HeroOvr(career), target);
}

std::string SetRival(Career& career, int ovr) {
    RivalState& rival = career.state.rival;
    ovr = std::clamp(ovr, kLeast, kMost);
    rival.ovrAdjust += ovr - rival.ovr;
    rival.ovr = ovr;
    return fmt::format("Конкурент за место: OVR {}.", ovr);
}

// ---- What he has ----

static int Percent(float share) {
    return static_cast<int>(std::lround(share * 100));
}

std::string AddXp(Career& career, int amount) {
    career.hero.xp = std::max(0, career.hero.xp + amount);
    return fmt::format("XP: {}.", career.hero.xp);
}
std::string AddMoney(Career& career, int64_t amount) {
    career.hero.money += amount;
    return "Деньги: " + Money::Format(career.hero.money) + ".";
}
std::string SetEnergy(Career& career, float share) {
    career.hero.energy = std::clamp(share, 0.0f, 1.0f);
    return fmt::format("Энергия: {} %.", Percent(career.hero.energy));
}
std::string SetMorale(Career& career, float share) {
    career.hero.morale = std::clamp(share, 0.0f, 1.0f);
    return fmt::format("Настрой: {} %.", Percent(career.hero.morale));
}
std::string SetReputation(Career& career, int value) {
    career.hero.reputation = std::max(0, value);
    return fmt::format("Репутация: {}.", career.hero.reputation);
}

std::string SetTrust(Career& career, int coach, int team, int fans) {
    CareerState& state = career.state;
    state.coachTrust = std::clamp(coach, 0, 100);
    state.teamTrust = std::clamp(team, 0, 100);
    state.fanTrust = std::clamp(fans, 0, 100);
    return fmt::format("Доверие: тренер {}, команда {}, болельщики {}.", state.coachTrust,
                       state.teamTrust, state.fanTrust);
}
std::string SetNationalTrust(Career& career, int value) {
    NationalState& national = career.data.national;
    national.trustSeeded = true;
    national.trust = std::clamp(value, 0, 100);
    return fmt::format("Доверие сборной: {}.", national.trust);
}

std::string UnlockAllPerks(Career& career) {
    std::vector<std::string>& unlocked = career.hero.unlockedPerkIds;
    const size_t before = unlocked.size();
    for (const PerkDef& perk : career.content.perks)
        if (perk.FitsPosition(career.hero.positionId) && !Contains(unlocked, perk.id))
            unlocked.push_back(perk.id);
    return fmt::format("Открыто навыков: {}. Всего {}.", unlocked.size() - before, unlocked.size());
}
std::string LockAllPerks(Career& career) {
    const size_t before = career.hero.unlockedPerkIds.size();
    career.hero.unlockedPerkIds.clear();
    return fmt::format("Навыки закрыты (было {}).", before);
}

// ---- What happens to him ----

std::string AgeOneYear(Career& career) {
    Random random;
    const std::string news = AgingService::AgeOneYear(career.hero, career.content.balance,
                                                      GameFlow::PlayerOrigin(career), random);
    return fmt::format("Игроку {}. {}", Plural::Age(career.hero.ageYears), news);
}

std::string Injure(Career& career, int weeks) {
    PlayerState& hero = career.hero;
    if (weeks < 1) {
        hero.injuryName.clear();
        hero.injuryWeeksLeft = 0;
        return "Травма снята.";
    }
    InjuryService::Apply(hero, "отладочная травма", weeks);
    return fmt::format("Травма на {} нед.", weeks);
}

std::string SetContractSeasons(Career& career, int seasons) {
    career.state.contractSeasonsLeft = std::max(0, seasons);
    return fmt::format("Контракт: {}.", Plural::Seasons(career.state.contractSeasonsLeft));
}

static std::string ClubNearest(const Career& career, float strength) {
    const WorldContext ctx = career.World();
    std::string nearest;
    float least = 0;
    for (const LeagueState& division : career.data.world.divisions)
        for (const std::string& club : division.clubIds) {
            const float away = std::abs(ctx.Strength(club) - strength);
            if (club == career.state.clubId || (!nearest.empty() && away >= least)) continue;
            nearest = club;
            least = away;
        }
    return nearest;
}

std::string OfferFromClub(Career& career, float strength) {
    const std::string club = ClubNearest(career, strength);
    if (club.empty()) return "Клуба такой силы в мире не нашлось.";
    ContractOffer offer = TransferService::BuildClubOffer(GameFlow::MarketOf(career), club);
    offer.transferFee = TransferFeeService::PlainFee(
        GameFlow::CurrentValue(career), career.state.contractSeasonsLeft, career.content.balance);
    career.state.offers.Lay({std::move(offer)}, true);
    return fmt::format("Предложение от «{}» (сила {:.0f}) лежит на столе — принимай обычным путём.",
                       career.World().ClubName(club), career.World().Strength(club));
}

void Apply(Career& career, const std::string& line) {
    GameFlow::RefreshSquadRole(career);
    career.Save();
    career.state.lastReport = {{LineKind::Event, LineTone::Plain, "Отладка: " + line}};
    GameFlow::ShowCareer(career);
}

}  // namespace DevCommands
