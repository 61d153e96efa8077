#include "Life/FreeTimeService.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/Gate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Hero/Closeness.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrustService.h"
#include "Life/EffectLine.h"
#include "Life/HomeService.h"
#include "Life/IncomeService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStoryDirector.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace FreeTimeService {

using enum FreeTimeActivity;

namespace {

constexpr size_t kOfferSize = 4;
constexpr float kEventMorale = 0.03f, kGuestsMorale = 0.02f;
constexpr int kGuestsTeamTrust = 1;
constexpr int kYoung = 21;
constexpr int kBenched = 2;  // weeks

constexpr const char* kTitles[] = {
    "Тихий вечер",
    "Позвонить родным",
    "Время с близкими",
    "Вечер с командой",
    "Встреча с болельщиками",
    "Личный проект",
    "Консультация психолога",
    "Выбраться в город",
    "Позвать друзей",
    "Родные в гостях",
};
const char* TitleText(FreeTimeActivity activity) {
    const auto index = static_cast<size_t>(activity);
    return kTitles[index < std::size(kTitles) ? index : static_cast<size_t>(Public)];
}

float Closeness(FreeTimeActivity activity, const BalanceConfig& config) {
    return config.lifeCallCloseness * (activity == FamilyVisit ? 2.0f : 1.0f);
}
float RestMorale(const PlayerState& player, const BalanceConfig& config) {
    return config.lifeRestMorale + HomeService::RestMoraleBonus(player);
}
int TeamTrustGain(const CareerState& career, int wished) {
    return TrustService::Damped(career.teamTrust, wished) - career.teamTrust;
}

// ---- What stands in the way ----

std::string FamilyBlock(FreeTimeActivity activity, const PlayerState& player, int today) {
    const float line = RelationsService::LineValue(player.relations, LineOf(activity));
    if (!RelationsService::Has(line)) return L::T("Пока не с кем провести время");
    if (RelationsService::LineFrozen(player.relations, LineOf(activity), today))
        return L::T("Близким сейчас нужно время");
    return line >= 1 ? L::T("В отношениях всё хорошо") : "";
}

std::string TownBlock(const PlayerState& player, const CareerState& career) {
    std::string lack = Gate::Money(EventCost(career), player.money);
    if (!lack.empty()) return lack;
    return player.morale >= 1 ? L::T("Ты уже отдохнул и в отличном настрое") : "";
}

std::string CompanyBlock(FreeTimeActivity activity, const PlayerState& player,
                         const CareerState& career, const BalanceConfig& config) {
    if (player.energy < config.lifeSocialEnergyCost)
        return L::T("Сначала нужно восстановить энергию");
    if (activity == Public)
        return player.reputation < config.lifePublicMinReputation
                   ? L::F("Встречи доступны с репутацией {0}", config.lifePublicMinReputation)
                   : "";
    if (activity == Guests && !HomeService::Has(player, HomeUpgrade::Guest))
        return L::T("Нужна гостевая зона");
    if (career.clubId.empty()) return L::T("Сначала нужен клуб");
    return activity == Team && TeamTrustGain(career, config.lifeTeamTrust) <= 0
               ? L::T("Команда уже полностью тебе доверяет")
               : "";
}

// ---- What he needs most ----

float Weight(FreeTimeActivity activity, const PlayerState& player, const CareerState& career,
             const BalanceConfig& config) {
    const bool moved = LifeStoryDirector::SettlesIn(career);
    const bool hurt = InjuryFormService::LongInjury(player, config);
    const auto when = [](bool so, float more) { return so ? more : 0.0f; };
    const auto missed = [&] {
        return (1 - RelationsService::LineValue(player.relations, LineOf(activity))) * 10;
    };
    const float alone = when(moved, 4) + when(career.benchWeeksInRow >= kBenched, 3);
    switch (activity) {
        case Parents:
            return missed() + when(moved, 3) + when(player.ageYears < kYoung, 2) + when(hurt, 2);
        case Home:
            return missed() + when(hurt, 3) + when(player.morale < MoraleService::Low, 2);
        case FamilyVisit:
            return missed() + 1 + when(hurt, 2);
        case Team:
            return 4 + alone;
        case Guests:
            return 4.5f + alone;
        case Public:
            return player.reputation >= 100 ? 5 : 3;
        case Event:
            return player.morale < MoraleService::Low ? 4 : 2;
        default:
            return 0;
    }
}

// ---- What it brings ----

std::string GainPercent(float gain) {
    return gain < 0.001f ? "<" + L::Num(0.1, "0.#")
                         : L::Num(static_cast<double>(gain * 100), "0.#");
}

std::string RestEffects(const PlayerState& player, const BalanceConfig& config) {
    const float energy = std::min(1 - player.energy, config.lifeRestEnergy);
    const float morale = std::min(1 - player.morale, RestMorale(player, config));
    std::string effects;
    if (energy > 0) effects = L::F("Энергия +{0}%", GainPercent(energy));
    if (morale > 0) Text::AddPart(effects, L::F("Настрой +{0}%", GainPercent(morale)), " · ");
    return effects.empty() ? L::T("Ты уже отдохнул и в отличном настрое") : effects;
}

void Apply(FreeTimeActivity activity, PlayerState& player, CareerState& career,
           const BalanceConfig& config) {
    const int today = GameCalendar::TodayOf(&career);
    if (WithFamily(activity)) {
        const float closer = Closeness(activity, config);
        const bool home = LineOf(activity) == RelationsLine::Home;
        return RelationsService::Shift(player.relations, today, home ? 0 : closer,
                                       home ? closer : 0);
    }
    if (activity == Rest) {
        EnergyService::Add(player, config.lifeRestEnergy);
        MoraleService::Apply(player, RestMorale(player, config), config);
        return;
    }
    if (activity == Event) {
        const int64_t cost = EventCost(career);
        player.money -= cost;
        MoraleService::Apply(player, kEventMorale, config);
        return LifeChronicle::Add(player, LifeChronicle::Now(career), LifeRecordKind::Personal,
                                  TitleText(Event), -cost);
    }
    EnergyService::Add(player, -config.lifeSocialEnergyCost);
    if (activity == Public) ReputationService::Add(player, config.lifePublicReputation);
    if (activity == Team) TrustService::Add(career, {0, config.lifeTeamTrust, 0}, config);
    if (activity == Guests) {
        TrustService::Add(career, {0, kGuestsTeamTrust, 0}, config);
        MoraleService::Apply(player, kGuestsMorale, config);
    }
}

}  // namespace

std::string Title(FreeTimeActivity activity) {
    return L::T(TitleText(activity));
}

int64_t EventCost(const CareerState& career) {
    return IncomeService::PriceInWages(career, 0.3f, 100);
}

std::vector<FreeTimeActivity> Options(const PlayerState& player, const CareerState& career,
                                      const BalanceConfig& config) {
    const bool parents = RelationsService::Has(player.relations.parents);
    const bool club = !career.clubId.empty();
    const std::pair<FreeTimeActivity, bool> possible[] = {
        {Rest, true},
        {Home, RelationsService::Has(player.relations.home)},
        {Parents, parents},
        {Team, club},
        {Public, player.reputation >= config.lifePublicMinReputation},
        {Event, true},
        {Guests, club && HomeService::Has(player, HomeUpgrade::Guest)},
        {FamilyVisit, parents && HomeService::Has(player, HomeUpgrade::FamilyRoom)},
    };
    std::vector<FreeTimeActivity> options;
    for (const auto& [activity, open] : possible)
        if (open) options.push_back(activity);
    return options;
}

std::vector<FreeTimeActivity> Offer(const PlayerState& player, const CareerState& career,
                                    const BalanceConfig& config) {
    const bool used = Used(career);
    std::vector<std::pair<float, FreeTimeActivity>> wishes;  // the strongest first
    for (FreeTimeActivity activity : Options(player, career, config)) {
        if (activity == Rest || (activity == Public && InjuryService::IsInjured(player))) continue;
        if (!used && !BlockReason(activity, player, career, config).empty()) continue;
        wishes.emplace_back(-Weight(activity, player, career, config), activity);
    }
    std::sort(wishes.begin(), wishes.end());
    std::vector<FreeTimeActivity> offer{Rest};
    for (const auto& [weight, activity] : wishes)
        if (offer.size() < kOfferSize) offer.push_back(activity);
    return offer;
}

std::vector<FreeTimeActivity> OfferAtHome(const PlayerState& player, const CareerState& career,
                                          const BalanceConfig& config) {
    std::vector<FreeTimeActivity> offer = Offer(player, career, config);
    for (const FreeTimeActivity activity : Options(player, career, config))
        if ((activity == Guests || activity == FamilyVisit) && !Contains(offer, activity))
            offer.push_back(activity);
    return offer;
}

std::string BlockReason(FreeTimeActivity activity, const PlayerState& player,
                        const CareerState& career, const BalanceConfig& config) {
    if (activity == Project) return L::T("Выбери этап в личных проектах");
    if (activity == Support) return L::T("Выбери консультацию в разделе помощи");
    if (Used(career)) return L::T("Свободное время на этой неделе уже занято");
    return Obstacle(activity, player, career, config);
}

std::string Obstacle(FreeTimeActivity activity, const PlayerState& player,
                     const CareerState& career, const BalanceConfig& config) {
    switch (activity) {
        case Rest:
            return player.energy >= 1 && player.morale >= 1
                       ? L::T("Ты уже отдохнул и в отличном настрое")
                       : "";
        case FamilyVisit:
            if (!HomeService::Has(player, HomeUpgrade::FamilyRoom))
                return L::T("Нужна комната для близких");
            [[fallthrough]];
        case Parents:
        case Home:
            return FamilyBlock(activity, player, GameCalendar::TodayOf(&career));
        case Event:
            return TownBlock(player, career);
        case Team:
        case Public:
        case Guests:
            return CompanyBlock(activity, player, career, config);
        default:
            return L::T("Занятие недоступно");
    }
}

std::string Effects(FreeTimeActivity activity, const PlayerState& player, const CareerState& career,
                    const BalanceConfig& config) {
    const auto morale = [&](float gain) { return GainPercent(std::min(1 - player.morale, gain)); };
    if (WithFamily(activity)) {
        const float line = RelationsService::LineValue(player.relations, LineOf(activity));
        return L::F("Близость +{0:0.#} · бесплатно",
                    std::min(1 - line, Closeness(activity, config)) * 100);
    }
    switch (activity) {
        case Rest:
            return RestEffects(player, config);
        case Event:
            return L::F("Настрой +{0}% · Стоит {1}", morale(kEventMorale),
                        Money::Format(EventCost(career)));
        case Team:
            return L::F("Доверие команды +{0} · Энергия −{1:P0}",
                        TeamTrustGain(career, config.lifeTeamTrust), config.lifeSocialEnergyCost);
        case Guests: {
            EffectLine effects;
            effects.AddNumber("Доверие команды {0}", TeamTrustGain(career, kGuestsTeamTrust));
            effects.AddShare("Настрой {0}", RoomFor(kGuestsMorale, player.morale));
            effects.AddShare("Энергия {0}", -config.lifeSocialEnergyCost);
            return effects.Text();
        }
        default:
            return L::F("Репутация +{0} · Энергия −{1:P0}", config.lifePublicReputation,
                        config.lifeSocialEnergyCost);
    }
}

bool Take(FreeTimeActivity activity, PlayerState& player, CareerState& career,
          const BalanceConfig& config) {
    if (!BlockReason(activity, player, career, config).empty()) return false;
    std::string result = Title(activity) + ". " + Effects(activity, player, career, config);
    const std::string memory = LifeProjectService::EveningMemory(player, career, activity);
    if (!memory.empty()) result += ". " + memory;
    Apply(activity, player, career, config);
    Spend(career, activity, std::move(result));
    return true;
}

}  // namespace FreeTimeService
