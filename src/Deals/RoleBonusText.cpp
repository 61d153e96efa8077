#include "Deals/RoleBonusText.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/RoleBonusCatalog.h"
#include "Platform/Text.h"
#include "Records/Career.h"

namespace RoleBonusText {

// {0} is what has to be reached.
struct Words {
    const char *title, *condition;
};

static constexpr Words kWords[] = {
    {"", ""},
    {"Победный гол", "Твой гол вывел команду вперёд, и победу она уже не упустила"},
    {"", "Два гола и больше за матч — сверх премии за каждый гол"},
    {"Пенальти", "За каждый забитый пенальти по ходу матча, серия не в счёт"},
    {"Ключевые передачи {0}+", "Не меньше {0} ключевых передач за матч"},
    {"Гол и передача", "Гол и голевая передача в одном матче"},
    {"«Сухой» матч", "Команда не пропустила, а ты провёл на поле не меньше {0} минут"},
    {"Отборы и перехваты {0}+", "Не меньше {0} удачных отборов и перехватов за матч"},
    {"Единоборства {0}+", "Не меньше {0} выигранных единоборств за матч"},
    {"Блоки {0}+", "Не меньше {0} заблокированных ударов за матч"},
    {"Оценка {0:F1}+", "Оценка за матч от {0:F1} — если ты выходил на поле"},
    {"", ""},  // goals and assists are bonuses of their own
    {"", ""},
    {"Победа команды", "Команда победила, а ты был на поле — в любом турнире"},
    {"Очки команды",
     "За каждое очко команды в чемпионате (победа — 3, ничья — 1), если ты в заявке — даже из "
     "запаса"},
    {"Выход в старте", "Вышел в стартовом составе — в любом турнире"},
    {"Весь матч в запасе", "Был в заявке, но весь матч просидел в запасе"},
    {"Сохранение в лиге", "Клуб остался в своём дивизионе — выплата в итоге сезона"},
    {"Путёвка в еврокубки",
     "Клуб получил путёвку в континентальный турнир — выплата в итоге сезона"},
    {"Место не ниже {0}-го", "Клуб закончил сезон не ниже {0}-го места — выплата в итоге сезона"},
    {"Цель сезона: {0}", "Главная премия позиции за сезон: {0} раз — выплата в итоге сезона"},
    {"Прибавка за старты",
     "Матчей чемпионата в старте за время контракта: {0} — и зарплата вырастет на эту сумму в "
     "неделю, один раз"},
    {"Прибавка за сборную",
     "Матчей за сборную за время контракта: {0} — и зарплата вырастет на эту сумму в неделю, один "
     "раз"},
};

static std::string Written(const char* text, const BonusClause& clause) {
    if (!*text) return {};
    if (clause.kind == BonusKind::Rating) return L::F(text, clause.threshold / 10.0);
    return L::F(text, clause.threshold);
}
static const Words& WordsOf(const BonusClause& clause) {
    return kWords[static_cast<size_t>(clause.kind)];
}

std::string Title(const BonusClause& clause, bool inEurope) {
    if (clause.kind == BonusKind::Europe && !inEurope) return L::T("Путёвка в кубок континента");
    if (clause.kind == BonusKind::Brace) return L::C("премия", "Дубль");
    return Written(WordsOf(clause).title, clause);
}

static std::string SeasonTarget(const BonusClause& clause, std::string_view positionId) {
    switch (RoleBonusCatalog::Main(positionId)) {
        case BonusKind::CleanSheet:
            return L::F("«Сухих» матчей за сезон (60+ минут на поле): {0} — выплата в итоге сезона",
                        clause.threshold);
        case BonusKind::Tackles:
            return L::F(
                "Матчей за сезон с {1}+ отборами и перехватами: {0} — выплата в итоге сезона",
                clause.threshold, RoleBonusCatalog::DefaultThreshold(BonusKind::Tackles));
        case BonusKind::Assist:
            return L::F("Голевых передач за сезон во всех турнирах: {0} — выплата в итоге сезона",
                        clause.threshold);
        default:
            return L::F("Голов за сезон во всех турнирах: {0} — выплата в итоге сезона",
                        clause.threshold);
    }
}

std::string Condition(const BonusClause& clause, std::string_view positionId) {
    if (clause.kind == BonusKind::SeasonTarget && !positionId.empty())
        return SeasonTarget(clause, positionId);
    return Written(WordsOf(clause).condition, clause);
}

std::string Progress(const BonusClause& clause, const CareerState& career) {
    const auto raise = [&](bool paid, const char* text, int done) {
        return paid ? std::string(L::T("Прибавка получена")) : L::F(text, done, clause.threshold);
    };
    switch (clause.kind) {
        case BonusKind::SeasonTarget:
            return L::F("За этот сезон: {0} из {1}", career.seasonTargetHits, clause.threshold);
        case BonusKind::StartsRaise:
            return raise(career.startsRaisePaid, "Матчей в старте: {0} из {1}",
                         career.contractStarts);
        case BonusKind::CapsRaise:
            return raise(career.capsRaisePaid, "Матчей за сборную: {0} из {1}",
                         career.contractCaps);
        default:
            return {};
    }
}

template <class Test>
static bool Any(const std::vector<BonusClause>& clauses, Test test) {
    return std::any_of(clauses.begin(), clauses.end(), [&](const BonusClause& clause) {
        return clause.amount > 0 && test(clause.kind);
    });
}

std::string NextSeasonNote(const std::vector<BonusClause>& clauses) {
    return Any(clauses, RoleBonusCatalog::IsSeason)
               ? L::T("Премии по итогам сезона начнутся со следующего.")
               : "";
}

std::string FieldNote(const std::vector<BonusClause>& clauses) {
    const auto any = [&](auto test) { return Any(clauses, test); };
    const bool team = any(RoleBonusCatalog::IsWageFunded);
    const bool cleanSheet = any([](BonusKind kind) { return kind == BonusKind::CleanSheet; });
    const char* text =
        team
            ? (cleanSheet
                   ? "Премии за личную игру засчитываются, только если ты выходил на поле. "
                     "«Сухой» матч — если провёл на поле не меньше {0} минут. Командные — по своим "
                     "условиям."
                   : "Премии за личную игру засчитываются, только если ты выходил на поле. "
                     "Командные — по своим условиям.")
            : (cleanSheet ? "Премии за матч засчитываются, только если ты выходил на поле. "
                            "«Сухой» матч — если провёл на поле не меньше {0} минут."
                          : "Премии за матч засчитываются, только если ты выходил на поле.");
    return L::F(text, RoleBonusCatalog::DefaultThreshold(BonusKind::CleanSheet));
}

void AddTitle(std::vector<std::string>& titles, const BonusClause& clause, int hits) {
    if (hits < 1) return;
    titles.push_back(Title(clause) + (hits > 1 ? " ×" + std::to_string(hits) : ""));
}

std::string HitsLine(const std::vector<std::string>& titles, int64_t money) {
    if (titles.empty() || money < 1) return {};
    return L::F("Премии контракта: {0} — {1} до налога", Text::Join(titles, ", "),
                Money::Format(money));
}

std::string RaiseLine(const BonusClause& clause) {
    return L::F("Прибавка по контракту — «{0}»: зарплата +{1} в неделю.", Title(clause),
                Money::Format(clause.amount));
}

}  // namespace RoleBonusText
