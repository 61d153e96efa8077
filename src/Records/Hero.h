// The hero himself.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"
#include "Records/Kicks.h"
#include "Records/Life.h"
#include "Records/Signature.h"
#include "Records/Social.h"
#include "Records/Statistics.h"

struct SponsorContract {
    std::string sponsorId;
    int seasonsLeft = 0;
    int endDay = 0, yearStartDay = 0;
    CareerTotals yearBase;  // his totals when the contract year began
    int signedSeason = 0;
    float feeMultiplier = 1, bonusMultiplier = 1;
    int missedSeasons = 0;  // years in which he missed what the brand asks
    int demandSteps = 0;
    bool renewalOffered = false;
    int64_t signedFee = 0;    // a week, as he signed it
    int nextDemandSteps = 0;  // by which the next year asks more or less of him
    RECORD(SponsorContract, sponsorId, seasonsLeft, endDay, yearStartDay, yearBase, signedSeason,
           feeMultiplier, bonusMultiplier, missedSeasons, demandSteps, renewalOffered, signedFee,
           nextDemandSteps)
};

struct ContractSignature {
    int season = 0, week = 0;
    std::string clubId;
    int64_t wagePerWeek = 0;
    int seasons = 0;
    SignatureDrawing drawing;
    RECORD(ContractSignature, season, week, clubId, wagePerWeek, seasons, drawing)
};

struct PlayerState {
    // Compiled once, in SaveData.cpp, like whatever else copies and ends a career.
    ~PlayerState();

    std::string firstName, lastName;
    int portraitId = 0;
    std::string positionId;  // empty until he is created
    int ageYears = 17, shirtNumber = 0;
    std::array<int, 20> attributes{};  // by AttributeType
    int energyLevel = 0;
    std::vector<int> conditioning;  // of a feature that is gone; paid back as experience
    int xp = 0;
    int64_t money = 0;
    float energy = 1, morale = 0.7f;  // 0 to 1
    int reputation = 0, peakReputation = 0;

    int injuryWeeksLeft = 0;
    std::string injuryName;
    int injuryWeeksTotal = 0, adInjuryCuts = 0;
    float formShortage = 0;  // after an injury, 0 to 1
    int formSeasonsLeft = 0;

    // Each kind of competition counts its own cards and bans.
    int seasonYellowCards = 0, suspensionMatches = 0;
    int cupSuspension = 0, continentalSuspension = 0, nationalSuspension = 0;
    int cupYellowCards = 0, continentalYellowCards = 0, nationalYellowCards = 0;
    int domesticSuspension = 0;
    int leagueCupYellowCards = 0, leagueCupSuspension = 0;
    int continentalYellowBan = 0, continentalWipeSeason = 0;
    std::string nationalWipeKey;

    bool retired = false, epilogueShown = false;
    std::string originId, homeClubId;
    int developmentFocus = 0;  // from 1, 0 for none
    std::vector<int> developmentFocusXp;
    std::vector<std::string> unlockedPerkIds, benchedPerkIds;  // all he has, and those switched off

    std::vector<OwnedItem> ownedLifestyle;
    std::vector<LifeSupportState> lifeSupport;
    std::vector<int> homeUpgrades;
    std::vector<MementoState> mementos;
    bool mementosReady = false;
    RelationsState relations;
    StableList<SponsorContract> sponsors;
    std::vector<Deposit> deposits;
    std::vector<InvestmentResult> investmentResults;
    int64_t depositsPlaced = 0, depositsReturned = 0;
    int depositsBurned = 0;
    std::vector<LifeRecord> chronicle;
    std::vector<ContractSignature> signatures;
    std::vector<std::string> everAffordable;  // things he could once pay for: no news any more
    bool lifeNewsSeeded = false;

    CareerTotals totals, seasonTotals;
    StatBook seasonBook, careerBook;
    std::vector<float> recentRatings;  // newest last
    int streak = 0, bestStreak = 0;
    int bestMatchGoals = 0;
    float bestMatchRating = 0;
    std::vector<std::string> unlockedAchievementIds;
    SocialState social;

    Foot preferredFoot = Foot::Right;
    int weakFoot = 0, penaltySkill = 0;  // 0 until first needed
    PenaltyHistory penaltyHistory;
    std::vector<std::string> recentScenes;  // of his last matches, newest last
    std::vector<std::string> recentLines;   // told in them, newest last

    CareerTotals totalsElsewhere;  // this season, in leagues that he has left since
    BestMatch seasonBest;
    RECORD(PlayerState, firstName, lastName, portraitId, positionId, ageYears, shirtNumber,
           attributes, energyLevel, conditioning, xp, money, energy, morale, reputation,
           peakReputation, injuryWeeksLeft, injuryName, injuryWeeksTotal, adInjuryCuts,
           formShortage, formSeasonsLeft, seasonYellowCards, suspensionMatches, cupSuspension,
           continentalSuspension, nationalSuspension, cupYellowCards, continentalYellowCards,
           nationalYellowCards, domesticSuspension, leagueCupYellowCards, leagueCupSuspension,
           continentalYellowBan, continentalWipeSeason, nationalWipeKey, retired, epilogueShown,
           originId, homeClubId, developmentFocus, developmentFocusXp, unlockedPerkIds,
           benchedPerkIds, ownedLifestyle, lifeSupport, homeUpgrades, mementos, mementosReady,
           relations, sponsors, deposits, investmentResults, depositsPlaced, depositsReturned,
           depositsBurned, chronicle, signatures, everAffordable, lifeNewsSeeded, totals,
           seasonTotals, seasonBook, careerBook, recentRatings, streak, bestStreak, bestMatchGoals,
           bestMatchRating, unlockedAchievementIds, social, preferredFoot, weakFoot, penaltySkill,
           penaltyHistory, recentScenes, recentLines, totalsElsewhere, seasonBest)

    std::string FullName() const;
    // What his present league's races, prizes and records count.
    CareerTotals LeagueTotals() const { return seasonTotals.Without(totalsElsewhere); }
    void LeaveLeague() { totalsElsewhere = seasonTotals; }

    static PlayerState CreateRookie(std::string firstName, std::string lastName,
                                    std::string positionId, int shirtNumber);
};
