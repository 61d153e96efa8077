// Whatever the player can pull for a price or a promise, and what a season of his looks like to
// him.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Platform/EnumNames.h"
#include "Platform/Lists.h"

struct Career;
struct Content;
struct MatchEngine;

// Whatever a page promises is more of one of them.
enum Figure {
    // Of his matches
    Moments,
    BeforeGoal,  // of his moments
    Surer,       // in which a skill makes an answer visibly surer
    GoalsScored,
    Assists,
    Rating,
    GoalsPrevented,
    CardsSpared,
    InjuriesSpared,  // in weeks
    EnergyLeft,      // of a hundred, like the next three
    // Of his weeks
    Energy,  // for his matches
    Mood,
    Closeness,
    HealthyWeeks,
    Experience,
    Name,
    TeamTrust,
    Earned,  // in wages of a week, like the next one
    FromBrands,
    Clubs,  // that follow him, and what they are like
    PayingClubs,
    FittingClubs,
    EuropeanClubs,
    ClubStrength,  // above his own club's, on average
    BrandSeasons,  // that his deals with brands have left
    FigureCount
};
ENUM_NAMES(Figure, Moments, BeforeGoal, Surer, GoalsScored, Assists, Rating, GoalsPrevented,
           CardsSpared, InjuriesSpared, EnergyLeft, Energy, Mood, Closeness, HealthyWeeks,
           Experience, Name, TeamTrust, Earned, FromBrands, Clubs, PayingClubs, FittingClubs,
           EuropeanClubs, ClubStrength, BrandSeasons)
using Season = std::array<double, FigureCount>;

// What a page promises, and how much of it in a season.
struct Promise {
    Figure figure = Moments;
    double least = 0;    // that he notices
    double most = 1000;  // or it would be right for everybody
};

struct Lever {
    std::string name, costs;
    Promise promise;
    // What he does before a match or each week, as the promise is, and what his twin does instead.
    std::function<void(Career&)> pull = {}, otherwise = {};
    std::function<void(MatchEngine&)> onPitch = {};
    std::vector<std::string> positions = {};  // that are offered it; none: all

    bool InMatches() const { return promise.figure < Energy; }
    bool IsOffered(const std::string& position) const {
        return positions.empty() || Contains(positions, position);
    }
};

std::vector<Lever> AllLevers(const Content& content);
