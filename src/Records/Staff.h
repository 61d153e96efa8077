// The people who work for the hero, and the coach he plays under.
#pragma once

#include <cstdint>
#include <string>

#include "Data/Confederation.h"
#include "Platform/Record.h"

enum class AgentSpeciality {
    Negotiator,
    Foreign,
    Marketer,
    Closer,
    Scout,
    Cheap,
    SigningMan,
    Guarantor
};
ENUM_NAMES(AgentSpeciality, Negotiator, Foreign, Marketer, Closer, Scout, Cheap, SigningMan,
           Guarantor)

enum class AgentFlaw { None, Quarrels, Costly, Mumbler, OneClub, Puller, Greedy };
ENUM_NAMES(AgentFlaw, None, Quarrels, Costly, Mumbler, OneClub, Puller, Greedy)

// An agent, hired or on the market.
struct AgentState {
    std::string id, name;
    int tier = 1;
    float commission = 0.06f;  // of the hero's earnings
    int64_t hireFee = 0;
    int minReputation = 0, season = 0;
    float appetite = 1, value = 0;
    AgentSpeciality first = AgentSpeciality::Negotiator;
    AgentSpeciality second = AgentSpeciality::Negotiator;
    bool hasSecond = false;
    AgentFlaw flaw = AgentFlaw::None;
    int ageYears = 40, yearsInTrade = 1, clientsLed = 0;

    // What he does for the hero.
    int negotiationBonus = 0, interestSlots = 2;
    float interestOfferBoost = 3.5f, interestNewChanceBonus = 0, interestClubReach = 0;
    float foreignGateCut = 0, signingBonusShare = 0;
    int guaranteeWeeksBonus = 0;
    // A newcomer's true worth shows later: his effects are then scaled by 1 + share * spread.
    float promiseSpread = 0, promiseShare = 0;
    float growthLeft = 0;
    int flawsShown = 0;  // how often his flaw has cost the hero trust
    RECORD(AgentState, id, name, tier, commission, hireFee, minReputation, season, appetite, value,
           first, second, hasSecond, flaw, ageYears, yearsInTrade, clientsLed, negotiationBonus,
           interestSlots, interestOfferBoost, interestNewChanceBonus, interestClubReach,
           foreignGateCut, signingBonusShare, guaranteeWeeksBonus, promiseSpread, promiseShare,
           growthLeft, flawsShown)
};

enum class AgentBriefWhere { Any, Home, Current, Country, Confederation };
ENUM_NAMES(AgentBriefWhere, Any, Home, Current, Country, Confederation)

enum class AgentBriefPriority { None, Wage, Minutes, Stronger, Euro };
ENUM_NAMES(AgentBriefPriority, None, Wage, Minutes, Stronger, Euro)

// What the hero asked his agent to look for.
struct AgentBrief {
    AgentBriefWhere where = AgentBriefWhere::Any;
    std::string countryId;
    Confederation confederation = Confederation::Uefa;
    AgentBriefPriority priority = AgentBriefPriority::None;
    RECORD(AgentBrief, where, countryId, confederation, priority)
};

enum class MarketerSpeciality { Catcher, Contacts, Haggler, Cheap, Longterm, Bonusman };
ENUM_NAMES(MarketerSpeciality, Catcher, Contacts, Haggler, Cheap, Longterm, Bonusman)

enum class MarketerFlaw { None, Sloppy, Costly, BadHaggler, OneBrand, Shortterm };
ENUM_NAMES(MarketerFlaw, None, Sloppy, Costly, BadHaggler, OneBrand, Shortterm)

// A marketer, hired or on the market.
struct MarketerState {
    std::string id, name;
    int tier = 1;
    float commission = 0.05f;  // of the sponsors' money
    int64_t hireFee = 0;
    int minReputation = 0, season = 0;
    float appetite = 1, value = 0;
    MarketerSpeciality first = MarketerSpeciality::Catcher;
    MarketerSpeciality second = MarketerSpeciality::Catcher;
    bool hasSecond = false;
    MarketerFlaw flaw = MarketerFlaw::None;
    int ageYears = 40, yearsInTrade = 1, clientsLed = 0;

    // What she or he does for the hero.
    float sponsorChanceMultiplier = 1;
    int sponsorReputationCut = 0;
    float sponsorFeeMultiplier = 1;
    int sponsorSeasonsBonus = 0;
    float sponsorBonusMultiplier = 1;
    // As with agents.
    float promiseSpread = 0, promiseShare = 0;
    float growthLeft = 0;
    RECORD(MarketerState, id, name, tier, commission, hireFee, minReputation, season, appetite,
           value, first, second, hasSecond, flaw, ageYears, yearsInTrade, clientsLed,
           sponsorChanceMultiplier, sponsorReputationCut, sponsorFeeMultiplier, sponsorSeasonsBonus,
           sponsorBonusMultiplier, promiseSpread, promiseShare, growthLeft)
};

enum class MarketerBriefWhat { Any, Kit, Drink, Tech, Money };
ENUM_NAMES(MarketerBriefWhat, Any, Kit, Drink, Tech, Money)

enum class MarketerBriefClean { Any, CleanOnly, DirtyWanted };
ENUM_NAMES(MarketerBriefClean, Any, CleanOnly, DirtyWanted)

enum class MarketerBriefPriority { None, Wage, Signing, Bonuses, Short, Long };
ENUM_NAMES(MarketerBriefPriority, None, Wage, Signing, Bonuses, Short, Long)

// What the hero asked his marketer to look for.
struct MarketerBrief {
    MarketerBriefWhat what = MarketerBriefWhat::Any;
    MarketerBriefClean clean = MarketerBriefClean::Any;
    MarketerBriefPriority priority = MarketerBriefPriority::None;
    RECORD(MarketerBrief, what, clean, priority)
};

enum class TrainerKind { Coach };
ENUM_NAMES(TrainerKind, Coach)

enum class TrainerTrait {
    None,
    Driver,
    EatsEvenings,
    Youth,
    Modest,
    OwnMan,
    BigName,
    Recovery,
    UpFront,
    NoFee
};
ENUM_NAMES(TrainerTrait, None, Driver, EatsEvenings, Youth, Modest, OwnMan, BigName, Recovery,
           UpFront, NoFee)

// A personal trainer, hired or on the market.
struct TrainerState {
    std::string id, name;
    TrainerKind kind = TrainerKind::Coach;
    int tier = 1;
    TrainerTrait trait = TrainerTrait::None;
    float skill = 1, appetite = 1;
    int64_t hireFee = 0, wagePerWeek = 0;
    int minReputation = 0, season = 0, ageYears = 40;
    float bonus = 0;
    RECORD(TrainerState, id, name, kind, tier, trait, skill, appetite, hireFee, wagePerWeek,
           minReputation, season, ageYears, bonus)
};

// What a coach values in a footballer.
enum class CoachBias { Result, Worker, Builder, Demanding, Easygoing };
ENUM_NAMES(CoachBias, Result, Worker, Builder, Demanding, Easygoing)

// The coach of the hero's club.
struct CoachState {
    std::string name;  // empty when there is none
    CoachBias bias = CoachBias::Result;
    int sinceSeason = 0, sinceWeek = 0;
    RECORD(CoachState, name, bias, sinceSeason, sinceWeek)

    bool Exists() const { return !name.empty(); }
};

// A former coach calls from his new club.
struct CoachCallState {
    std::string clubId, fromClubId, name;
    CoachBias bias = CoachBias::Result;
    int season = 0;
    RECORD(CoachCallState, clubId, fromClubId, name, bias, season)
};
