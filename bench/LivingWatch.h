// What a hero's life beside football costs and gives him.
#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <string_view>

#include "Flow/Career.h"
#include "Flow/Money.h"
#include "Hero/Closeness.h"
#include "Life/LifestyleService.h"

struct LivingCosts {
    double weeks = 0, income = 0, outgo = 0, money = 0, broke = 0;
    double close = 0, energy = 0, morale = 0, things = 0;
    double seasons = 0, matches = 0, rating = 0, top = 0, ovr = 0, stories = 0, projects = 0;

    void AddWeek(const Career& career) {
        const PlayerState& hero = career.hero;
        const int64_t upkeep =
            LifestyleService::WeeklyOutgo(hero, career.content.lifestyle, career.state);
        ++weeks;
        income += static_cast<double>(GameFlow::WeeklyIncome(career));
        outgo += static_cast<double>(upkeep);
        money += static_cast<double>(hero.money);
        broke += hero.money < std::max(upkeep, career.state.wagePerWeek / 4);
        close += static_cast<double>(std::max(0.0f, RelationsService::Average(hero.relations)));
        energy += static_cast<double>(hero.energy);
        morale += static_cast<double>(hero.morale);
        things += static_cast<double>(hero.ownedLifestyle.size());
    }
    void AddCareer(const Career& career) {
        int best = 0;
        for (const SeasonRecord& season : career.state.history) {
            ++seasons;
            matches += season.matches;
            rating += static_cast<double>(season.AverageRating());
            top += season.leagueId.ends_with("_top");
            best = std::max(best, season.ovr);
        }
        ovr += best;
        for (const LifeStoryState& story : career.state.lifeStoryThreads)
            stories += story.step > 1;
        for (const LifeProjectState& project : career.state.lifeProjects)
            projects += project.step > 2;
    }
    void Print(std::string_view name, double careers) const {
        fmt::print(
            "{:<9} {:>8.0f} {:>7.0f} {:>10.0f} {:>5.1f} % {:>5.2f} {:>6.2f} {:>6.2f} {:>6.1f} "
            "{:>7.1f} {:>8.1f} | {:>7.1f} {:>6.2f} {:>3.0f} {:>3.0f} %\n",
            name, income / weeks, outgo / weeks, money / weeks, 100 * broke / weeks, close / weeks,
            energy / weeks, morale / weeks, things / weeks, stories / careers, projects / careers,
            matches / seasons, rating / seasons, ovr / careers, 100 * top / seasons);
    }
    static void PrintHead() {
        fmt::print(
            "\nthe same heroes, each way: a week's\n{:<9} {:>8} {:>7} {:>10} {:>7} {:>5} "
            "{:>6} {:>6} {:>6} {:>7} {:>8} | {:>7} {:>6} {:>3} {:>5}\n",
            "", "income", "upkeep", "money", "broke", "close", "energy", "morale", "things",
            "stories", "projects", "matches", "rating", "OVR", "top");
    }
};
