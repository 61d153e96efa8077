// The team of the season: ten places, and the best for each of them.
#include <algorithm>
#include <array>
#include <set>
#include <string_view>
#include <tuple>
#include <utility>

#include "Honours/SeasonScoreService.h"

namespace SeasonScoreService {

namespace {

constexpr std::array<std::string_view, 10> kFormation = {"LB",  "CB",  "CB", "RB", "MID",
                                                         "MID", "MID", "LW", "ST", "RW"};

enum class Group { None, Defence, Midfield, Attack };

Group GroupOf(std::string_view label) {
    struct Row {
        std::string_view label;
        Group group;
    };
    static constexpr Row kGroups[] = {
        {"CB", Group::Defence},   {"LB", Group::Defence},   {"RB", Group::Defence},
        {"AM", Group::Midfield},  {"CM", Group::Midfield},  {"DM", Group::Midfield},
        {"CAM", Group::Midfield}, {"CDM", Group::Midfield}, {"MID", Group::Midfield},
        {"ST", Group::Attack},    {"CF", Group::Attack},    {"LW", Group::Attack},
        {"RW", Group::Attack},
    };
    for (const Row& row : kGroups)
        if (row.label == label) return row.group;
    return Group::None;
}

// First everybody takes his own place; what is left goes to others of the same line.
bool Fits(std::string_view slot, std::string_view label, bool relaxed) {
    if (relaxed || slot == "MID") return GroupOf(slot) == GroupOf(label);
    return slot == label || (slot == "ST" && label == "CF");
}

// Whom a line is about. The hero is one, whatever clubs he has played for.
using Who = std::pair<std::string_view, std::string_view>;
Who WhoIs(const Line& line) {
    return line.isPlayer ? Who() : Who(line.clubId, line.name);
}

// In order of merit, each once; of the attackers only those who find a place as such.
std::vector<const Line*> Candidates(const std::vector<Line>& race) {
    constexpr int kAttackers = 3;
    std::vector<const Line*> order;
    for (const Line& line : race)
        order.push_back(&line);
    std::stable_sort(order.begin(), order.end(), [](const Line* a, const Line* b) {
        return std::tie(b->score, a->clubId, a->name) < std::tie(a->score, b->clubId, b->name);
    });
    std::set<Who> taken;
    int attackers = 0;
    std::erase_if(order, [&](const Line* line) {
        const Group group = GroupOf(line->positionShort);
        if (group == Group::None || taken.contains(WhoIs(*line))) return true;
        if (group == Group::Attack && attackers++ >= kAttackers) return true;
        taken.insert(WhoIs(*line));
        return false;
    });
    return order;
}

}  // namespace

std::vector<Line> TeamOfSeason(const std::vector<Line>& race) {
    std::array<const Line*, kFormation.size()> team{};
    std::vector<const Line*> waiting = Candidates(race);
    for (const bool relaxed : {false, true}) {
        std::erase_if(waiting, [&](const Line* line) {
            for (size_t i = 0; i < team.size(); ++i) {
                if (team[i] || !Fits(kFormation[i], line->positionShort, relaxed)) continue;
                team[i] = line;
                return true;
            }
            return false;
        });
    }
    std::vector<Line> chosen;
    for (const Line* line : team)
        if (line) chosen.push_back(*line);
    return chosen;
}

const Line* BestDefender(const std::vector<Line>& race) {
    const Line* best = nullptr;
    for (const Line& line : race)
        if (line.defensive && (!best || line.score > best->score)) best = &line;
    return best;
}

}  // namespace SeasonScoreService
