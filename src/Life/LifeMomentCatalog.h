// Small situations of everyday life, each with two answers.
#pragma once

#include <span>

// Saves keep its number.
enum class LifeMoment {
    SettleTeam = 1,
    SettleHousingAbroad,
    SettleHousingHome,
    SettleFamily,
    LoanArrival,
    ReturnOldClub,
    FriendKeepsInTouch,
    BenchExtra,
    BenchTalk,
    GoodRunInterview,
    GoodRunTeam,
    BadRunSilence,
    BadRunVideo,
    InjurySupport,
    InjuryRoutine,
    ReturnFirstWeek,
    ReturnFans,
    BigMatchNerves,
    BigMatchTickets,
    FameStreet,
    FameSchool,
    OffseasonTrip,
    OffseasonHome,
};

// What brings a moment about. The first two only come one after another, after a move.
enum class MomentContext {
    Settle,
    Friend,
    Bench,
    GoodRun,
    BadRun,
    LongInjury,
    Return,
    BigMatch,
    Fame,
    Offseason,
};

enum class MomentNeeds { None, Partner, Parents, FriendElsewhere, Friend };

struct LifeMomentOption {
    const char* label;
    float morale = 0, energy = 0, closenessHome = 0, closenessParents = 0;
    int coach = 0, team = 0, fans = 0, reputation = 0;
    float wageWeeks = 0;  // its price
    bool makesFriend = false;
};

struct LifeMomentDef {
    LifeMoment id;
    MomentContext context;
    MomentNeeds needs;
    const char *title, *body;  // {0} is whoever it is about
    LifeMomentOption options[2];
};

namespace LifeMomentCatalog {

std::span<const LifeMomentDef> All();
const LifeMomentDef* Find(int id);  // or none

}  // namespace LifeMomentCatalog
