#include "Deals/StaffSpeech.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "Core/L.h"
#include "Life/StaffService.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Season/StandingsService.h"

namespace StaffVoiceService {

constexpr int kLevels = 3;

Employee Employed(const Affairs& affairs, LifestyleCategory category, std::string_view role) {
    const LifestyleItemDef* hired =
        StaffService::Hired(affairs.player, affairs.pool, category, role);
    if (!hired) return {};
    return {StaffService::RoleName(affairs.pool, category, role),
            std::clamp(StaffService::LevelOf(*hired), 1, kLevels)};
}

Employee PersonalCoach(const Affairs& affairs) {
    const auto& coach = affairs.career.personalCoach;
    return coach ? Employee{coach->name, std::clamp(coach->tier, 1, kLevels)} : Employee{};
}

// ---- Figures ----

std::string Percent(float share) {
    return L::Num(std::fabs(static_cast<double>(share)), "P0");
}
std::string Number(float value) {
    return L::Num(static_cast<double>(value), "0.#");
}

std::string RoughTimes(float factor) {
    return L::T(factor < 1.75f  ? "в полтора раза"
                : factor < 2.5f ? "вдвое"
                : factor < 3.5f ? "втрое"
                                : "вчетверо");
}
std::string RoughWeeks(int64_t weeks) {
    return L::T(weeks <= 16   ? "на месяц-другой"
                : weeks <= 40 ? "до конца сезона"
                              : "не на один сезон");
}
std::string RoughShare(float share) {
    return L::T(share < 0.15f  ? "малую часть"
                : share < 0.3f ? "заметную часть"
                : share < 0.5f ? "почти половину"
                               : "больше половины");
}

// ---- An opponent's form ----

using StandingsService::Result;

static std::string Count(int number) {
    static constexpr const char* kCounts[] = {"один", "два", "три", "четыре", "пять"};
    return L::T(kCounts[std::clamp(number, 1, 5) - 1]);
}

static std::string Letter(Result result) {
    return result == Result::Win    ? L::C("форма", "В")
           : result == Result::Draw ? L::C("форма", "Н")
                                    : L::C("форма", "П");
}

std::string FormWords(const std::vector<Result>& form) {
    if (form.empty()) return L::T("Матчей они ещё не играли — судить не по чему.");
    const auto won = std::count(form.begin(), form.end(), Result::Win);
    if (won == std::ssize(form)) return L::T("Последние матчи выиграли все до одного.");
    if (won == 0) return L::T("Из последних матчей не взяли ни одного.");
    return L::F("Из последних матчей выиграли {0}.", Count(static_cast<int>(won)));
}

std::string FormTail(const std::vector<Result>& form) {
    std::string results;
    for (const Result result : form)
        Text::AddPart(results, Letter(result), "-");
    return results.empty() ? "" : L::F(", форма {0}", results);
}

}  // namespace StaffVoiceService
