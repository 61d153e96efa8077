// The coach explains his team sheet with what weighed most.
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Hero/SquadService.h"
#include "Hero/TrustService.h"
#include "Platform/Text.h"
#include "Records/Career.h"

namespace SquadRoleNews {

using SquadService::Gap;

Change Detect(const CareerState& career) {
    if (career.lastLeagueRole == SquadRole::None || !career.rival.Exists()) return Change::None;
    const bool started = career.lastLeagueRole == SquadRole::Starter;
    const bool starts = career.squadRole == SquadRole::Starter;
    if (started && !starts) return Change::LostStart;
    return !started && starts && career.starterGuaranteeWeeksLeft < 1 ? Change::WonStart
                                                                      : Change::None;
}

struct Reason {
    float Gap::*part;
    const char* text;
};

// The one that weighs most, in either direction.
template <size_t N>
static std::string MostTelling(const Gap& gap, const Reason (&reasons)[N], const char* otherwise,
                               float sign, const std::string& rival) {
    float most = 0;
    const char* text = otherwise;
    for (const Reason& reason : reasons) {
        if (gap.*reason.part * sign <= most) continue;
        most = gap.*reason.part * sign;
        text = reason.text;
    }
    return L::F(text, rival);
}

static std::string WonReason(const Gap& gap, const std::string& rival) {
    static constexpr Reason kReasons[] = {{&Gap::level, "По OVR ты сильнее, чем {0}."},
                                          {&Gap::form, "Ты в хорошей форме."},
                                          {&Gap::morale, "Ты горишь игрой."},
                                          {&Gap::trust, "Я тебе доверяю."},
                                          {&Gap::perks, "Твои навыки дают то, что мне нужно."},
                                          {&Gap::rivalCondition, "{0} провалился."}};
    return MostTelling(gap, kReasons, "Ты заслужил место.", 1, rival);
}

static std::string LostReason(const Gap& gap, const std::string& rival) {
    static constexpr Reason kReasons[] = {
        {&Gap::level, "{0} сильнее тебя по OVR."},
        {&Gap::form, "Последние матчи у тебя ниже твоего уровня."},
        {&Gap::energy, "Тебе не хватает энергии."},
        {&Gap::morale, "Ты сейчас не в настроении, и это видно."},
        {&Gap::trust, "Мне пока не хватает доверия к тебе."},
        {&Gap::injuryForm, "После травмы ты ещё не набрал форму."},
        {&Gap::rivalCondition, "{0} сейчас в ударе."},
        {&Gap::rivalPractice, "{0} наиграл практику, пока тебя не было."}};
    return MostTelling(gap, kReasons, "Сейчас {0} выглядит убедительнее.", -1, rival);
}

static std::string Advice(const Gap& gap, Change change, const std::string& rival,
                          const BalanceConfig& config) {
    if (change == Change::WonStart)
        return gap.HeldByClass()
                   ? std::string(L::T("Держи уровень, и место за тобой."))
                   : L::F("Но место держится на форме: пара слабых матчей — и {0} его вернёт.",
                          rival);
    if (gap.HeldByClass())
        return L::T("По классу место твоё — вернёшь его, когда восстановишь форму и энергию.");
    return L::F(
        "Чтобы вернуть место, нужно прибавить {0} в оценке — растить OVR и отвечать игрой, когда "
        "выпущу.",
        L::Num(static_cast<double>(config.squadStartMargin - gap.Total()), "0.#"));
}

std::string Line(const PlayerState& player, const CareerState& career, const PositionDef* position,
                 const BalanceConfig& config) {
    const Change change = Detect(career);
    if (change == Change::None) return {};
    Gap gap = SquadService::Explain(player, career, position, config);
    const std::string rival = Text::Surname(career.rival.name);
    const std::string coach =
        career.coach.Exists() ? Text::Surname(career.coach.name) : TrustNames::Coach();
    std::string reason =
        change == Change::WonStart ? WonReason(gap, rival) : LostReason(gap, rival);
    if (change == Change::WonStart && career.rival.IsInjured()) {
        reason = L::F("{0} травмирован — вне игры {1}.", rival,
                      Plural::Weeks(career.rival.injuryWeeksLeft));
        gap.level -= static_cast<float>(career.rival.ovr);  // he will be back
    }
    return L::F("{0}: «{1}»", coach, reason + " " + Advice(gap, change, rival, config));
}

}  // namespace SquadRoleNews
