// What programs complain of over many careers, on all cores: each fault with the first that met it.
#pragma once

#include <algorithm>
#include <cstring>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "OnAllCores.h"
#include "Players/ComplaintBook.h"

// live(seed) tells what one career has brought; returns what the measurement does.
inline int ManyComplaints(int careers, int firstSeed,
                          const std::function<std::vector<Complaint>(int)>& live) {
    struct Told {
        int seed;
        char what[80], detail[170], moment[250];
    };
    const auto copy = [](auto& to, const std::string& text) {
        std::strncpy(to, text.c_str(), sizeof to - 1);
    };
    std::map<std::string, std::vector<Told>> faults;
    const int failed = OnAllCores<Told>(
        careers,
        [&](int job, const auto& tell) {
            for (const Complaint& one : live(firstSeed + job)) {
                Told told{.seed = firstSeed + job};
                copy(told.what, one.what);
                copy(told.detail, one.detail);
                copy(told.moment, one.moment);
                tell(told);
            }
        },
        [&](const Told& told) { faults[told.what].push_back(told); });
    for (const auto& [what, met] : faults) {
        constexpr size_t kShown = 3;
        fmt::print("{:4} careers: {}\n", met.size(), what);
        for (size_t i = 0; i < std::min(kShown, met.size()); ++i)
            fmt::print("       seed {}: {}\n         {}\n", met[i].seed, met[i].detail,
                       met[i].moment);
    }
    fmt::print("{} careers: {} kinds of faults, {} broke off\n", careers, faults.size(), failed);
    return !faults.empty() || failed > 0;
}
