#include "Deals/MarketerBriefService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/LifeDefs.h"
#include "Records/Career.h"

namespace MarketerBriefService {

bool Filters(const CareerState& career) {
    const MarketerBrief& brief = career.marketerBrief;
    return career.marketer &&
           (brief.what != MarketerBriefWhat::Any || brief.clean != MarketerBriefClean::Any);
}

bool Matches(const CareerState& career, const SponsorDef& brand) {
    if (!career.marketer) return true;
    const MarketerBrief& brief = career.marketerBrief;
    const bool rightKind = brief.what == MarketerBriefWhat::Any ||
                           static_cast<int>(brief.what) - 1 == static_cast<int>(brand.category);
    return rightKind && (brief.clean == MarketerBriefClean::Any ||
                         brand.scandalous == (brief.clean == MarketerBriefClean::DirtyWanted));
}

float HoldShare(const CareerState& career, const BalanceConfig& config) {
    if (!career.marketer) return 0;
    const float skill = static_cast<float>(std::clamp(career.marketer->tier, 1, 4) - 1) / 3;
    return config.marketerBriefHoldShare *
           (config.marketerBriefWeakShare + (1 - config.marketerBriefWeakShare) * skill);
}

int64_t Score(MarketerBriefPriority priority, const SponsorDef& brand) {
    switch (priority) {
        case MarketerBriefPriority::Wage:
            return brand.weeklyFee;
        case MarketerBriefPriority::Signing:
            return brand.signingBonus;
        case MarketerBriefPriority::Bonuses:
            return brand.goalBonus + brand.trophyBonus + brand.demandBonus;
        case MarketerBriefPriority::Short:
            return -brand.seasons;
        case MarketerBriefPriority::Long:
            return brand.seasons;
        case MarketerBriefPriority::None:
            break;
    }
    return 0;
}

// ---- Words ----

std::string WhatName(MarketerBriefWhat what) {
    static constexpr const char* kNames[] = {"Любые", "Экипировка", "Напитки и питание",
                                             "Техника и авто", "Банки и деньги"};
    return L::T(kNames[static_cast<size_t>(what)]);
}
std::string CleanName(MarketerBriefClean clean) {
    static constexpr const char* kNames[] = {"Без разницы", "Только чистые", "Только скандальные"};
    return L::T(kNames[static_cast<size_t>(clean)]);
}

struct PriorityText {
    const char *name, *note;
};
static const PriorityText& TextOf(MarketerBriefPriority priority) {
    static constexpr PriorityText kTexts[] = {
        {"Не важно", "Кто напишет, тот напишет."},
        {"Оплата в неделю",
         "Чаще зовут тех, кто больше платит в неделю. Среди них больше скандальных."},
        {"Деньги сразу", "Чаще зовут тех, кто платит крупно при подписи."},
        {"Премии за игру", "Чаще зовут тех, у кого премии за голы, трофеи и условие."},
        {"Короткие сделки", "Чаще зовут на сезон-два: место освободится раньше."},
        {"Длинные сделки", "Чаще зовут надолго: платят дольше, но место занято."},
    };
    return kTexts[static_cast<size_t>(priority)];
}
std::string PriorityName(MarketerBriefPriority priority) {
    return L::T(TextOf(priority).name);
}
std::string PriorityNote(MarketerBriefPriority priority) {
    return L::T(TextOf(priority).note);
}

}  // namespace MarketerBriefService
