// How the hero's people talk: who fills a role, and figures as roughly as he knows them.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

#include "Deals/StaffAffairs.h"
#include "Hero/VoiceService.h"

enum class LifestyleCategory;

namespace StaffVoiceService {

using Voices = std::vector<Voice>;

struct Employee {
    std::string name;
    int level = 0;  // 1 to 3; 0 when nobody fills the role

    explicit operator bool() const { return level > 0; }
    // One line a level, the lowest first.
    const char* Of(std::initializer_list<const char*> lines) const {
        return lines.begin()[level - 1];
    }
};
Employee Employed(const Affairs& affairs, LifestyleCategory category, std::string_view role);
Employee PersonalCoach(const Affairs& affairs);

// ---- Figures ----
std::string Percent(float share);
std::string Number(float value);
std::string RoughTimes(float factor);  // "вдвое"
std::string RoughWeeks(int64_t weeks);
std::string RoughShare(float share);
std::string FormWords(const std::vector<StandingsService::Result>& form);
std::string FormTail(const std::vector<StandingsService::Result>& form);

}  // namespace StaffVoiceService
