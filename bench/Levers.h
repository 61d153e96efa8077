// Whatever the player can pull for a price or a promise, and what a season of his looks like to
// him.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Match/MatchEngine.h"
#include "Platform/EnumNames.h"

struct Career;
struct Content;

// Whatever a page promises is more of one of them.
enum Figure {
    // Of his matches, reckoned as forty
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
    Clubs,  // that begin to follow him, and what they are like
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
    std::function<void(Career&)> pull = {}, otherwise = {};  // what he does, and his twin instead
    enum class When { InMatches, EachWeek, AtOffers } when = When::InMatches;
    std::vector<std::string> positions = {};  // that are offered it; none: all
    MatchTempo tempo = MatchTempo::Balanced;
    MatchIntensity intensity = MatchIntensity::Normal;
};

std::vector<Lever> AllLevers(const Content& content);
