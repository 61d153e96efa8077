#include "Hero/RivalService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace RivalService {

float Score(const RivalState& rival) {
    if (!rival.Exists() || rival.IsInjured()) return 0;
    return static_cast<float>(rival.ovr) + rival.condition + rival.practice + rival.preseason;
}

// ---- His week ----

void ShiftCondition(RivalState& rival, float delta, const BalanceConfig& config) {
    if (!rival.Exists()) return;
    const float range = config.rivalConditionRange;
    rival.condition = std::clamp(rival.condition + delta, -range, range);
}

static void RecordWeek(RivalState& rival, bool started, const BalanceConfig& config) {
    ++rival.weeksAtClub;
    if (rival.IsInjured()) {
        --rival.injuryWeeksLeft;
        return;
    }
    rival.benchedInRow = started ? 0 : rival.benchedInRow + 1;
    rival.startsThisSeason += started;
    ShiftCondition(rival, started ? config.rivalConditionGain : -config.rivalConditionFade, config);
}

static int RollInjury(RivalState& rival, Random& random, const BalanceConfig& config) {
    if (!random.Happens(static_cast<double>(config.rivalInjuryChancePerWeek))) return 0;
    const auto& [least, most] = config.rivalInjuryWeeks;
    return rival.injuryWeeksLeft = random.Next(least, most + 1);
}

WeekNews Week(RivalState& rival, SquadRole heroRole, bool heroAvailable, Random& random,
              const BalanceConfig& config) {
    WeekNews news;
    if (!rival.Exists()) {
        news.replacementDue = rival.vacantWeeksLeft >= 1 && --rival.vacantWeeksLeft == 0;
        return news;
    }
    const bool wasInjured = rival.IsInjured();
    const bool starts = !heroAvailable || heroRole != SquadRole::Starter;
    RecordWeek(rival, starts, config);
    news.recovered = wasInjured && !rival.IsInjured();
    if (starts && !rival.IsInjured()) news.injuredForWeeks = RollInjury(rival, random, config);
    return news;
}

bool Rest(RivalState& rival) {
    return rival.IsInjured() && --rival.injuryWeeksLeft == 0;
}

void PracticeWeek(RivalState& rival, const PlayerState& player, const BalanceConfig& config) {
    if (!rival.Exists()) return;
    if (!InjuryService::IsInjured(player))
        rival.practice = std::max(0.0f, rival.practice - config.rivalPracticeFade);
    else if (InjuryFormService::LongInjury(player, config) && !rival.IsInjured())
        rival.practice =
            std::min(config.rivalPracticeCap, rival.practice + config.rivalPracticeGain);
}

void HoldPositionVacant(RivalState& rival, int weeks) {
    if (!rival.Exists() && weeks > 0) rival.vacantWeeksLeft += weeks;
}

std::string_view DirectedEventId(const WeekNews& news) {
    if (news.injuredForWeeks >= 1) return "rival_injured";
    return news.replacementDue ? "rival_new" : "";
}

bool WantsToLeave(const RivalState& rival, const BalanceConfig& config) {
    return rival.Exists() && rival.benchedInRow >= config.rivalLeavesAfterBenchedRounds;
}

int ReplacementOffset(const CareerState& career, const BalanceConfig& config) {
    const float trust = std::clamp(static_cast<float>(career.coachTrust) / 100, 0.0f, 1.0f);
    return RoundToInt(static_cast<float>(config.rivalReplacementSwing) * (1 - 2 * trust));
}

// ---- Texts ----

int OvrOf(const RivalState& rival, int playerId, int ovr) {
    return playerId > 0 && playerId == rival.playerId ? rival.ovr : ovr;
}

bool IsNewcomer(const RivalState& rival, const BalanceConfig& config) {
    return rival.weeksAtClub <= config.rivalNewcomerWeeks;
}

std::string ConditionNote(const RivalState& rival, const BalanceConfig& config) {
    if (!rival.Exists()) return {};
    if (rival.IsInjured()) return L::T("травмирован");
    if (IsNewcomer(rival, config)) return L::T("недавно в клубе");
    const float notable = 0.6f * config.rivalConditionRange;
    if (rival.condition >= notable) return L::T("в ударе");
    return rival.condition <= -notable ? L::T("спад") : "";
}

}  // namespace RivalService
