#include "UI/Screens/Life/Costs.h"

#include <algorithm>
#include <vector>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Money.h"
#include "Life/LifestyleService.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Life/LifeDesk.h"

using namespace Parts;

static std::string HowLong(int64_t money, int64_t missing) {
    constexpr int64_t kYear = 52;
    const int64_t weeks = std::max<int64_t>(0, money) / missing;
    if (weeks == 0)
        return L::T(
            "На следующую неделю запаса не хватает. Без новых поступлений возможны "
            "продажа имущества или уход тренера.");
    return weeks >= kYear
               ? L::T("При таких тратах денег хватит на год или больше.")
               : L::F("При тех же доходах и расходах запаса хватит на {0}.", Plural::Weeks(weeks));
}

std::string DeficitNote(int64_t money, int64_t weeklyRest) {
    if (weeklyRest >= 0) return {};
    return L::F("Минус {0} в неделю.", Money::Format(-weeklyRest)) + " " +
           HowLong(money, -weeklyRest);
}

void AddCosts(Element& facts, const Career& career, int64_t price, int64_t upkeep) {
    const int64_t rest = GameFlow::WeeklySurplus(career), later = rest - upkeep;
    const int64_t outgo = GameFlow::WeeklyIncome(career) - rest;
    if (upkeep > 0) {
        Fact(facts, L::T("Все расходы в неделю"), Money::Format(outgo + upkeep),
             {.was = Money::Format(outgo)});
        Fact(facts, L::T("Остаток за неделю"), Money::Format(later),
             {.tone = later < 0 ? Tone::Bad : Tone::Plain, .was = Money::Format(rest)});
    }
    Fact(facts, L::T("Деньги после покупки"), Money::Format(career.hero.money - price),
         {.tone = career.hero.money < price ? Tone::Bad : Tone::Plain});
    if (later < 0 && upkeep > 0)
        Label(
            facts, Type::Note,
            L::F("Расходы будут выше регулярного дохода на {0} в неделю.", Money::Format(-later)) +
                " " + HowLong(career.hero.money - price, -later),
            Tone::Bad);
}

// ---- What a thing does for him ----

static std::string ShareText(float share) {
    return L::Num(static_cast<double>(share), share < 0.01f ? "P1" : "P0");
}

std::string EffectsOf(const Career& career, const LifestyleItemDef& item, Effects show) {
    const bool staff = LifestyleKinds::IsStaff(item.category);
    std::vector<std::string> effects;
    const auto add = [&](const char* text, float share) {
        if (share > 0) effects.push_back(L::F(text, ShareText(share)));
    };
    constexpr float kNoticed = 0.0005f;  // what is less reads as nothing
    if (item.weeklyEnergyBonus >= kNoticed)
        effects.push_back(L::F("энергия +{0:P1} в неделю", item.weeklyEnergyBonus));
    if (item.weeklyMoraleBonus >= kNoticed)
        effects.push_back(L::F("настрой +{0:P1} в неделю", item.weeklyMoraleBonus));
    const auto image = RoundToInt64(
        static_cast<double>(LifestyleService::ItemImage(item, career.content.balance)));
    if (image > 0)
        effects.push_back(L::F(show.ofProject ? "репутация +{0}, за проект"
                               : staff        ? "репутация +{0}, пока работает"
                                              : "репутация +{0}, пока твоё",
                               image));
    add("травмы реже на {0}", item.injuryRiskCut);
    add("лечение быстрее на {0}", item.injuryHealBoost);
    add("XP за матч +{0}", item.xpBonus);
    add("скандалы слабее на {0}", item.scandalShield);
    if (show.withUpkeep && item.weeklyUpkeep > 0)
        effects.push_back(
            L::F(staff ? "зарплата −{0}" : "содержание −{0}", Money::PerWeek(item.weeklyUpkeep)));
    return Text::Join(effects, " · ");
}

void Ask(const LifeDesk& desk, std::string title, std::string text, std::string verb,
         std::function<void()> answer, std::string cancel) {
    desk.screen.Open<Confirmation>(Confirmation::Question{.title = std::move(title),
                                                          .text = std::move(text),
                                                          .verb = std::move(verb),
                                                          .answer = std::move(answer),
                                                          .cancel = std::move(cancel)});
}
