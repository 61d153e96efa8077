// What comes of the tasks that clubs set him for a season, by how much he plays: whether those that
// are called easy are easy.
#pragma once

#include <fmt/format.h>

#include <array>
#include <map>
#include <string>
#include <utility>

#include "Deals/DemandCatalogue.h"
#include "Records/Demands.h"

class TasksWatch {
public:
    // As the season's end has judged them.
    void Add(const DemandState& demand) {
        constexpr float kRegular = 0.7f;
        constexpr int kOften = 15;  // below, whatever he hasn't done is taken back
        const int played = demand.tally.matches;
        const bool regular =
            static_cast<float>(played) >= kRegular * static_cast<float>(demand.matchesAhead);
        const size_t part = regular ? 0 : played >= kOften ? 1 : 2;
        for (const DemandTask& task : demand.tasks)
            for (const std::string& name :
                 {DemandCatalogue::ShortTitle(task.kind), std::string("all")})
                tasks[{name, task.difficulty}][part].Add(task);
    }

    void Print() const {
        constexpr const char* kDifficulties[] = {"easy", "medium", "hard"};
        fmt::print(
            "\ntasks: how many, fulfilled and taken back of a hundred, and what they ask for\n"
            "{:<40}{:>24}{:>24}{:>24}\n",
            "", "plays regularly", "now and then", "hardly");
        for (const auto& [task, parts] : tasks) {
            fmt::print("{:<40}", fmt::format("{}, {}", task.first,
                                             kDifficulties[static_cast<size_t>(task.second)]));
            for (const Sum& part : parts)
                fmt::print("{:>24}", part.Told());
            fmt::print("\n");
        }
    }

private:
    struct Sum {
        double set = 0, done = 0, waived = 0, bars = 0;

        void Add(const DemandTask& task) {
            ++set;
            done += task.status == DemandTaskStatus::Done;
            waived += task.status == DemandTaskStatus::Waived;
            bars += static_cast<double>(task.bar);
        }
        std::string Told() const {
            return set < 1 ? "-"
                           : fmt::format("{}: {:.0f} {:.0f} ({:.1f})", set, 100 * done / set,
                                         100 * waived / set, bars / set);
        }
    };
    std::map<std::pair<std::string, DemandDifficulty>, std::array<Sum, 3>> tasks;
};
