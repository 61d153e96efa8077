// What must hold in content beyond its form: rules that the game relies on. Each check lists what
// breaks them as "pool: id: what is wrong".
#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "Data/Content.h"

class Problems {
public:
    template <class... Arguments>
    void Add(std::string_view pool, std::string_view id, fmt::format_string<Arguments...> what,
             Arguments&&... arguments) {
        list.push_back(fmt::format("{}: {}: {}", pool, id,
                                   fmt::format(what, std::forward<Arguments>(arguments)...)));
    }
    std::vector<std::string> list;
};

bool IsId(std::string_view id);  // a-z, 0-9 and _

// Ids of one pool: well-formed and each given once.
template <class T>
void CheckIds(std::string_view pool, const std::vector<T>& items, Problems& problems) {
    std::unordered_set<std::string_view> seen;
    for (const T& item : items) {
        if (!IsId(item.id)) problems.Add(pool, item.id, "an id is made of a-z, 0-9 and _");
        if (!seen.insert(item.id).second) problems.Add(pool, item.id, "this id is given twice");
    }
}

void CheckWorld(const Content& content, Problems& problems);
void CheckNames(const Content& content, Problems& problems);
void CheckPlayers(const Content& content, Problems& problems);  // positions, origins, perks
void CheckMoments(const Content& content, Problems& problems);
void CheckScenes(const Content& content, Problems& problems);
void CheckPools(const Content& content, Problems& problems);  // events, interviews, drinks
void CheckTales(const Content& content, Problems& problems);  // stories, moments, projects
void CheckPress(const PressLines& press, Problems& problems);
void CheckAchievements(const Content& content, Problems& problems);
void CheckBrands(const Content& content, Problems& problems);
void CheckBalance(const BalanceConfig& balance, Problems& problems);
