// Trust in words.
#include <iterator>

#include "Core/L.h"
#include "Hero/TrustService.h"
#include "Platform/Text.h"
#include "Records/Career.h"

namespace TrustService {

std::string Describe(Delta change) {
    std::string parts;
    const auto add = [&](const char* text, int by) {
        if (by != 0) Text::AddPart(parts, L::F(text, Text::Signed(by)), ", ");
    };
    add("тренер {0}", change.coach);
    add("команда {0}", change.team);
    add("болельщики {0}", change.fans);
    return parts.empty() ? "" : L::F("Доверие: {0}.", parts);
}

struct Step {
    int from;
    const char *name, *ofCoach;
};
constexpr Step kLevels[] = {{85, "полное доверие", "полное доверие"},
                            {70, "тебе верят", "тебе верит"},
                            {55, "хорошее", "хорошее"},
                            {45, "ровное", "ровное"},
                            {30, "сомневаются", "сомневается"},
                            {15, "плохое", "плохое"},
                            {0, "тебя не хотят видеть", "тебя не хочет видеть"}};

static const Step& StepOf(int trust) {
    for (const Step& level : kLevels)
        if (trust >= level.from) return level;
    return std::end(kLevels)[-1];
}
std::string Level(int trust) {
    return L::T(StepOf(trust).name);
}
std::string CoachLevel(int trust) {
    return L::T(StepOf(trust).ofCoach);
}

Milestone CoachMilestone(int trust) {
    for (int next : {30, 45, 55, 70, 85})
        if (trust < next)
            return {next - trust, L::F("ещё {0} — и {1}", next - trust, CoachLevel(next))};
    return {0, L::T("выше некуда: полное доверие"), true};
}

Milestone TeamMilestone(int trust) {
    if (trust > 74) return {0, L::T("партнёры ищут тебя: на момент за матч больше"), true};
    if (trust < 26)
        return {26 - trust, L::F("играют мимо тебя: ещё {0} — и станет лучше", 26 - trust)};
    return {75 - trust, L::F("ещё {0} — и на момент за матч больше", 75 - trust)};
}

constexpr int kOnHisSide = 70, kAdored = 85;

FansLove LoveOf(int fanTrust) {
    return fanTrust >= kAdored      ? FansLove::Adored
           : fanTrust >= kOnHisSide ? FansLove::OnHisSide
                                    : FansLove::None;
}

Milestone FanMilestone(int trust) {
    if (LoveOf(trust) == FansLove::Adored)
        return {0, L::T("трибуна носит на руках: имя звучит громче всего"), true};
    const bool loved = LoveOf(trust) == FansLove::OnHisSide;
    const int missing = (loved ? kAdored : kOnHisSide) - trust;
    return {missing, L::F(loved ? "ещё {0} — и имя зазвучит ещё громче"
                                : "ещё {0} — и трибуна начнёт давать репутацию",
                          missing)};
}

std::optional<int> RecentShift(const CareerState& career, int now, int lastWeek) {
    const int since = career.week - career.trustSnapshotWeek;  // below 0 in a new season
    if (lastWeek < 0 || career.trustSnapshotWeek < 0 || since < 0 || since > 1) return {};
    return now - lastWeek;
}

}  // namespace TrustService

std::string TrustNames::Coach() {
    return L::C("клуб", "Тренер");
}
std::string TrustNames::Team() {
    return L::T("Команда");
}
std::string TrustNames::Fans() {
    return L::T("Болельщики");
}
std::string TrustNames::FansTrust() {
    return L::T("Доверие болельщиков");
}
