#include "Match/PerkPreviewService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"

namespace PerkPreviewService {

using Kind = PerkEffectKind;

// Of a perk that acts in some actions only; nullptr where that makes no difference.
static const char* SummaryOfActions(const PerkEffect& effect) {
    const bool defends = effect.category == MomentCategory::Defense;
    switch (effect.kind) {
        case Kind::ExtraMoment:
            return defends ? "Добавляет момент борьбы за мяч с выбором действий для твоей позиции."
                           : "Добавляет момент, в котором выбираешь из своих приёмов.";
        case Kind::EnergyGuard:
            return defends ? "Сберегает силы при выполнении своих защитных действий."
                           : "Свои приёмы отнимают меньше сил.";
        default:
            return nullptr;
    }
}

static const char* SummaryOf(Kind kind) {
    switch (kind) {
        case Kind::ExtraMoment:
            return "Добавляет обычный момент для твоей позиции: атака, игра в пас или оборона.";
        case Kind::AssistConversion:
            return "Помогает партнёрам забивать после твоих удачных передач.";
        case Kind::InjuryGuard:
            return "Снижает риск повреждения во время матча.";
        case Kind::EnergyGuard:
            return "Помогает тратить меньше сил во время матча.";
        case Kind::LateGame:
            return "Ослабляет влияние усталости на действия в концовке.";
        case Kind::ClutchMoment:
            return "Команда проигрывает после 60-й — ещё один момент в концовке. С повязкой — и "
                   "при "
                   "ничьей.";
        case Kind::CounterPress:
            return "Потерял мяч в атаке или передаче — момент на отбор, чтобы сразу его вернуть.";
        case Kind::Discipline:
            return "Реже нарушения и жёлтые карточки: нервы держишь при себе.";
        case Kind::ExtraSuppress:
            return "Удачный свой приём может погасить ещё одну атаку соперника.";
        default:
            return "Сильный соперник меньше давит на тебя.";
    }
}

std::string Summary(const PerkDef& perk) {
    const PerkEffect* speaks = HeroEffect(perk);
    if (!speaks) return {};
    if (!IsClass(perk)) {
        const char* ofActions = perk.HasActionScope() ? SummaryOfActions(*speaks) : nullptr;
        return L::F(ofActions ? ofActions : SummaryOf(speaks->kind));
    }
    return perk.HasActionScope()
               ? L::F("Повышает шанс успеха в своих приёмах. Другие действия не усиливает.")
               : L::F("Повышает шанс успеха во всех моментах этого вида.");
}

static std::string_view CategoryName(MomentCategory category) {
    switch (category) {
        case MomentCategory::Attack:
            return L::T("атака");
        case MomentCategory::Playmaking:
            return L::T("созидание");
        case MomentCategory::Defense:
            return L::T("оборона");
        default:
            return L::T("ключевые моменты");
    }
}

static std::string ClassLabel(MomentCategory category) {
    switch (category) {
        case MomentCategory::Attack:
            return L::F("ШАНС В АТАКЕ");
        case MomentCategory::Playmaking:
            return L::F("ШАНС В СОЗИДАНИИ");
        case MomentCategory::Defense:
            return L::F("ШАНС В ОБОРОНЕ");
        default:
            return L::F("ШАНС В КЛЮЧЕВЫХ МОМЕНТАХ");
    }
}

std::string Conditions(const BalanceConfig& config) {
    return L::F(
        "Посчитано для обычного матча твоей лиги: соперник твоего уровня, энергия {0}%, настрой "
        "{1}%.",
        Percent(ReferenceEnergy), Percent(config.moraleFullLevel));
}

std::string EpisodeSplitText(const PositionDef* position, const BalanceConfig& config) {
    const auto [attack, playmaking, defense] = EpisodeSplit(position, config);
    return L::F("атака {0} · созидание {1} · оборона {2}", attack, playmaking, defense);
}

static std::string Frequency(const Reference& hero, MomentCategory category) {
    if (category == MomentCategory::Situational)
        return L::F("Только в концовке: с {0}-й минуты при разнице в мяч.",
                    hero.config.situationalFromMinute);
    const std::string name = Text::UpperFirst(CategoryName(category));
    const int count = EpisodeSplit(hero.position, hero.config)[static_cast<size_t>(category)];
    if (count < 1)
        return L::F(
            "{0} на твоей позиции — реже одного раза за матч. Навык почти не будет работать.",
            name);
    return L::F("{0} — примерно {1} из {2} моментов обычного матча.", name, count,
                std::max(1, hero.config.decisionMomentsPerMatch));
}

static void FillClass(Preview& card, const Reference& hero, const PerkDef& perk) {
    const BalanceConfig& config = hero.config;
    const std::vector<MomentCategory> categories = ClassCategories(perk);
    const bool many = categories.size() > 1;
    card.number = Points(ClassGain(hero, perk));
    if (many) {
        card.what = L::F("ШАНС ВО ВСЕХ МОМЕНТАХ");
        card.when = L::F("Работает во всех видах моментов, поэтому в каждом прибавка меньше.");
    } else {
        card.what = ClassLabel(categories.empty() ? MomentCategory::Attack : categories[0]);
        if (!categories.empty()) card.when = Frequency(hero, categories[0]);
    }
    const float share = PerCategory(perk, Kind::ChanceShare);
    const float ceiling = PerCategory(perk, Kind::Ceiling);
    if (share > 0)
        card.details.push_back(
            L::F("{0} сокращает на {1}% разрыв до самого высокого шанса: чем труднее момент, тем "
                 "заметнее прибавка.",
                 many ? L::T("В каждой из них навык") : L::T("Навык"), Percent(share)));
    if (ceiling > 0)
        card.details.push_back(
            L::F("Самый высокий шанс в таком моменте — {0}% вместо {1}%.",
                 Percent(std::min(ceiling + config.maxSuccessChance, config.perkCeilingCap)),
                 Percent(config.maxSuccessChance)));
    card.details.push_back(Conditions(config));
    card.details.push_back(
        L::F("Навыки одной категории складываются, но вместе дают не больше {0}%.",
             Percent(config.perkShareCap)));
}

static void FillExtraMoment(Preview& card, float value, const BalanceConfig& config) {
    const int count = RoundToInt(value);
    card.number = "+" + std::to_string(count);
    card.what = L::F("МОМЕНТ ЗА МАТЧ");
    card.when = L::F(
        "Решающих моментов за матч станет на {0} больше — вдобавок к тем, что даёт доверие "
        "команды.",
        count);
    card.details = {
        L::F("Лишний момент — это и лишний шанс, и лишний риск: неудачный тоже идёт в оценку."),
        L::F("Лишних моментов бывает не больше {0}, сколько бы таких навыков ни открыл.",
             config.perkExtraMomentCap)};
}

static void FillAssist(Preview& card, float value, const Reference& hero) {
    const float typical = MatchFormula::TypicalAssistConversion(hero.moments, hero.position,
                                                                hero.attributes, hero.config);
    const float now = std::clamp(std::max(0.01f, hero.assistMultiplier) * typical, 0.0f, 1.0f);
    const float then = std::clamp((1 + value) * now, 0.0f, 1.0f);
    card.number = "+" + Share(value);
    card.what = L::F("ГОЛЕВЫЕ ПАСЫ");
    card.when = L::F("До гола доходит примерно {0}% твоих передач вместо {1}%.", Percent(then),
                     Percent(now));
    card.details = {L::F("Шанс самой передачи не меняется — удачный пас чаще ведёт к голу."),
                    L::F("Вместе с другими такими навыками — не больше +{0}%.",
                         Percent(hero.config.perkReliefCap))};
}

static void FillInjury(Preview& card, float value) {
    card.number = "−" + Share(value);
    card.what = L::F("РИСК ТРАВМЫ");
    card.when = L::F("Травмируешься реже — во всех матчах, а не в отдельных моментах.");
    card.details = {
        L::F("Пропущенные из-за травмы недели — это и матчи, и XP, и место в составе.")};
}

static void FillEnergy(Preview& card, float value, const BalanceConfig& config) {
    card.number = "−" + Share(value);
    card.what = L::F("ТРАТА СИЛ");
    card.when = L::F("Матч отнимает примерно на {0} пункта энергии меньше.",
                     Percent(config.matchBaseEnergyDrain * value));
    card.details = {
        L::F("Энергия решает дважды: и шанс в моменте, и то, поставит ли тренер в старт."),
        L::F("Вместе с другими такими навыками — не больше {0}%.", Percent(config.perkReliefCap))};
}

static void FillLateGame(Preview& card, float value, const Reference& hero) {
    card.number = Points(LateGameGain(hero, value));
    card.what = L::F("ШАНС В КОНЦОВКЕ");
    card.when =
        L::F("Работает с {0}-й минуты — примерно треть матча.", hero.config.perkLateGameMinute);
    card.details = {
        L::F("Усталость никуда не девается, но режет твой шанс на {0}% слабее.", Percent(value)),
        L::F("Посчитано для уставшего игрока — энергия {0}%, как к концу обычного "
             "матча. Отдохнувшему этот навык ничего не даёт.",
             Percent(LateEnergy(hero.config)))};
}

static void FillUnderdog(Preview& card, float value, const Reference& hero) {
    card.number = Points(UnderdogGain(hero, value));
    card.what = L::F("ШАНС ПРОТИВ СИЛЬНЫХ");
    card.when = L::F("Полностью — против соперника сильнее твоего клуба на {0} и больше.",
                     RoundToInt(hero.config.perkUnderdogFullGap));
    card.details = {
        L::F("Сильный соперник давит на тебя на {0}% меньше. Чем меньше разница в силе, тем меньше "
             "прибавка; против равного навык не работает.",
             Percent(value)),
        Conditions(hero.config)};
}

void FillTrigger(Preview& card, const PerkEffect& effect, const BalanceConfig& config) {
    card.number = "+1";
    if (effect.kind == Kind::ClutchMoment) {
        card.what = L::F("МОМЕНТ В КОНЦОВКЕ");
        card.when = L::F(
            "Если после {0}-й минуты команда проигрывает — ты берёшь игру на себя. С капитанской "
            "повязкой — и при ничьей.",
            config.perkClutchMinute);
        card.details.push_back(L::F("Не больше одного раза за матч. При победе навык молчит."));
    } else {
        card.what = L::F("МОМЕНТ НА ОТБОР");
        card.when = L::F(
            "Первая потеря мяча в матче — сорванная атака или передача — и сразу шанс его вернуть. "
            "Действие выбираешь из своих приёмов.");
        card.details.push_back(
            L::F("Раз за матч. Вернуть мяч сразу труднее обычного отбора: шанс ниже на {0}%. Рывок "
                 "стоит {1}% энергии.",
                 Percent(1 - config.perkCounterPressChanceScale),
                 Percent(config.perkCounterPressEnergy)));
    }
    card.details.push_back(
        L::F("Лишний момент — и лишний шанс, и лишний риск: неудачный тоже идёт в оценку."));
}

void FillGuard(Preview& card, const PerkEffect& effect, const BalanceConfig& config) {
    if (effect.kind == Kind::Discipline) {
        card.number = "−" + Share(std::min(effect.value, config.perkReliefCap));
        card.what = L::F("НАРУШЕНИЙ И ЖЁЛТЫХ");
        card.when = L::F(
            "Реже фолишь после неудачного момента и реже получаешь жёлтую — меньше "
            "дисквалификаций.");
        card.details.push_back(L::F(
            "Работает весь матч. Удаление за грубость тоже становится реже — до него просто не "
            "доходит."));
    } else {
        card.number = Share(std::min(effect.value, 1.0f));
        card.what = L::F("ЕЩЁ ОДНА СОРВАННАЯ АТАКА");
        card.when = L::F(
            "После твоего удачного отбора с таким шансом срывается ещё одна атака соперника — "
            "команда пропускает меньше.");
        card.details.push_back(L::F(
            "Удачный отбор срывает атаку, а с навыком — может сорвать и следующую. Шанс самого "
            "отбора тот же."));
    }
}

Preview Describe(const Reference& hero, const PerkDef& perk) {
    Preview card;
    const PerkEffect* speaks = HeroEffect(perk);
    if (!speaks || !hero.position) return card;
    if (IsClass(perk)) {
        FillClass(card, hero, perk);
        return card;
    }
    switch (speaks->kind) {
        case Kind::ExtraMoment:
            FillExtraMoment(card, speaks->value, hero.config);
            break;
        case Kind::AssistConversion:
            FillAssist(card, speaks->value, hero);
            break;
        case Kind::InjuryGuard:
            FillInjury(card, speaks->value);
            break;
        case Kind::EnergyGuard:
            FillEnergy(card, speaks->value, hero.config);
            break;
        case Kind::LateGame:
            FillLateGame(card, speaks->value, hero);
            break;
        case Kind::ClutchMoment:
        case Kind::CounterPress:
            FillTrigger(card, *speaks, hero.config);
            break;
        case Kind::Discipline:
        case Kind::ExtraSuppress:
            FillGuard(card, *speaks, hero.config);
            break;
        default:
            FillUnderdog(card, speaks->value, hero);
            break;
    }
    return card;
}

}  // namespace PerkPreviewService
