// The career: the hero's club and contract, where in the calendar he is, and every thread that runs
// on from week to week.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"
#include "Records/Awards.h"
#include "Records/Contracts.h"
#include "Records/Demands.h"
#include "Records/History.h"
#include "Records/Life.h"
#include "Records/People.h"
#include "Records/Players.h"
#include "Records/Report.h"
#include "Records/SeasonReport.h"
#include "Records/Staff.h"

enum class WeekFocus { Training, Home, Rest };
ENUM_NAMES(WeekFocus, Training, Home, Rest)

enum class PriceKind { None, Expensive, Free };
ENUM_NAMES(PriceKind, None, Expensive, Free)

// How a new club welcomes him.
enum class ClubIntroKind {
    None,
    Big,
    Normal,
    Free,
    Rival,
    HomeReturn,
    Return,
    Abroad,
    StepDown,
    Veteran
};
ENUM_NAMES(ClubIntroKind, None, Big, Normal, Free, Rival, HomeReturn, Return, Abroad, StepDown,
           Veteran)

enum class SquadRole { None = -1, Starter, Substitute, Bench };
ENUM_NAMES(SquadRole, None, Starter, Substitute, Bench)

// A match of the playoff that the hero's club is in.
struct PlayoffMatchRecord {
    int matchWeek = 0;
    std::string stage;  // as it is told
    int leg = 0;
    bool twoLegs = false, home = false, neutral = false;
    std::string opponentId;
    int goalsFor = 0, goalsAgainst = 0;
    RECORD(PlayoffMatchRecord, matchWeek, stage, leg, twoLegs, home, neutral, opponentId, goalsFor,
           goalsAgainst)
};

// The promotion or relegation playoff of the hero's club.
struct PlayoffRun {
    bool active = false;
    std::string opponentId;
    bool home = false;
    std::string stage;
    bool decider = false;
    int leg = 0;
    bool seeded = false, twoLegs = false, neutral = false;
    int firstLegFor = 0, firstLegAgainst = 0;
    std::string otherWinnerId;
    bool resolved = false;
    std::string promotedId, relegatedId;
    int boundary = 0;  // between which divisions
    bool rounds = false;
    int round = 0, pairIndex = 0, tie = 0;
    std::vector<std::string> roundWinners, prevWinners;
    std::vector<PlayoffMatchRecord> played;
    RECORD_PART(PlayoffRun,
                "playoffActive, playoffOpponentId, playoffHome, playoffStage, playoffDecider, "
                "playoffLeg, playoffSeeded, playoffTwoLegs, playoffNeutral, playoffFirstLegFor, "
                "playoffFirstLegAgainst, playoffOtherWinnerId, playoffResolved, "
                "playoffPromotedId, playoffRelegatedId, playoffBoundary, playoffRounds, "
                "playoffRound, playoffPairIndex, playoffTie, playoffRoundWinners, "
                "playoffPrevWinners, playoffPlayed",
                active, opponentId, home, stage, decider, leg, seeded, twoLegs, neutral,
                firstLegFor, firstLegAgainst, otherWinnerId, resolved, promotedId, relegatedId,
                boundary, rounds, round, pairIndex, tie, roundWinners, prevWinners, played)
};

// The hero's week as clubs that watch him see it.
struct WeekReport {
    bool played = false, benched = false;
    float rating = 0;
    int ovr = 0, goals = 0, assists = 0;
    float strengthGap = 0;  // how much stronger his opponents were
    RECORD(WeekReport, played, benched, rating, ovr, goals, assists, strengthGap)
};

// What a week has brought before its end is reached.
struct WeekSoFar {
    WeekReport seen;
    bool interruptMarked = false;  // something already broke in on the player
    bool injuredInMatch = false;   // the injury is not a week old yet
    bool rivalPlayed = false;      // his rival had a round, which has healed him, too
    int matchGoals = 0;            // of the last match, for the events that follow it
    std::string matchOpponentId;
    std::vector<ReportLine> lines;  // of its midweek games
    RECORD(WeekSoFar, seen, interruptMarked, injuredInMatch, rivalPlayed, matchGoals,
           matchOpponentId, lines)
};

// How often an event has come up.
struct EventStamp {
    std::string id;
    int season = 0, count = 0;
    RECORD(EventStamp, id, season, count)
};

// An event that comes back.
struct EventFollowUp {
    std::string id;
    int dueDay = 0;
    int64_t wage = 0;   // what he earned when he chose it,
    std::string coach;  // and who his coach was
    RECORD(EventFollowUp, id, dueDay, wage, coach)
};

struct CareerState : ContractTerms {  // of the contract in force
    // Compiled once, in SaveData.cpp, like whatever else copies and ends a career.
    ~CareerState();

    MonthlyAwardsState monthlyAwards;
    int calendarDay = 0;  // on which the calendar stands; 0 before it has one
    int calendarDecisionDay = 0, calendarWindowNoticeDay = 0;
    StableList<PeopleSeasonResult> peopleResults;
    int season = 1;
    int week = 1;  // of the season, with international weeks; `matchWeek` counts without them
    int weeksLived = 0;
    int dirtyDoorWeek = 0;     // until then clean brands stay away from him
    int reputationLegacy = 0;  // from trophies of the past
    int demandRivalsBrought = 0;
    // An older career was brought up to date.
    bool reputationRebased = false, calendarAligned = false, sponsorsDated = false;
    bool hasPreContract = false;
    ContractOffer preContract;
    int lastMatchDay = 0;
    int recoveredDays = 0;  // of this week
    int midweekDoneWeek = 0;
    std::vector<std::string> midweekDoneCups;
    int matchWeek = 1;
    WeekSoFar thisWeek;
    std::vector<ReportLine> lastReport;        // what the last week told the player
    std::string reportLanguage;                // in which it did
    std::optional<SeasonReport> seasonReport;  // until he has closed it
    bool matchBegun = false;  // and not over: whoever opens the career comes back into it
    bool matchBonusDoubled = false;
    WeekFocus weekFocus = WeekFocus::Training;
    int voiceQuietWeeks = 0, staffQuietWeeks = 0;
    std::vector<int> heardTexts;  // the hashes of what his people said to him, the latest last
    std::optional<TrainerState> personalCoach;
    std::vector<TrainerState> trainerOffers;
    int trainerRollWeek = 0;
    std::string careerUid;  // in the album and the hall of fame

    // The contract in force, beside its terms.
    std::string clubId, leagueId, countryId;
    int contractSeasonsLeft = 0;
    int64_t joinFee = 0;
    int contractsSigned = 0;
    int starterGuaranteeWeeksLeft = 0;
    int contractStarts = 0, contractCaps = 0, seasonTargetHits = 0;
    bool startsRaisePaid = false, capsRaisePaid = false, seasonBonusSkip = false;
    // The league match whose points bonus waits for its result; rounds from 1, 0 for none.
    int benchPointsRound = 0, benchPointsSeason = 0;
    std::string benchPointsClubId;
    RolePromiseState promise;
    int64_t loyaltyCarried = 0;
    DemandState demand;

    OfferTable offers;
    StableList<ClubInterest> interest;
    std::vector<std::string> interestDeclined;
    std::optional<AgentState> agent;
    AgentBrief agentBrief;
    std::vector<AgentState> agentOffers;
    int agentHiredSeason = -1;
    int64_t agentPaidTotal = 0;
    std::optional<MarketerState> marketer;
    MarketerBrief marketerBrief;
    std::vector<MarketerState> marketerOffers;
    int marketerHiredSeason = -1;

    PlayoffRun playoff;

    int lastWindowSeason = 0, lastWindowKind = 0;  // 1 summer, 2 winter
    std::vector<std::string> windowDeclinedClubs;
    int windowDeclinedSeason = 0, windowDeclinedKind = 0;
    // Rewards for watching an advertisement: the last day of each, -1 before the first.
    int adEnergyDay = -1, adEnergyCount = 0;
    int adMoraleDay = -1, adMoraleCount = 0;
    int adAgentRerollDay = -1, adTrainerRerollDay = -1, adMarketerRerollDay = -1;
    int adRevealDay = -1;
    int energyOfferDay = -1;
    int adStartSeason = 0, adNationalBreakSeason = 0, adNationalBreaks = 0;  // of an older game
    int lastTransferSeason = 0, clubArrivalDay = 0;
    std::vector<std::string> clubsBefore;  // that he left in this season, once he had played
    // Won this season, under contracts that he has no more: they have paid for it.
    std::vector<TrophyWon> trophies;

    CoachState coach;
    CoachCallState coachCall;
    int coachCallSeason = 0, coachTroubleWeeks = 0;
    int lastRequestSeason = 0;
    int wageDelaySeason = 0;
    int64_t deferredWage = 0;  // owed by the club
    int deferredWeeks = 0;
    bool lastTalkAgreed = false;
    int lastTalkTone = 0, lastTalkRaise = -1;
    int coachTrustLastWeek = -1, teamTrustLastWeek = -1, fanTrustLastWeek = -1;
    int trustSnapshotWeek = -1;
    bool transferListed = false, loanApproved = false;  // by the club
    int midweekPlayed = -1;

    ParentContract loanParent;  // while he is on loan
    // What it asks of him, if he has raised that himself, and what it pays for each task.
    DemandLevel loanParentDemand = DemandLevel::None;
    int64_t loanParentPremium = 0;

    int offseasonWeeksLeft = 0, offseasonServiceSeason = 0;
    std::string pendingEventId;
    std::vector<std::string> seenEventIds;
    std::vector<DeferredOffer> deferredOffers;
    std::vector<EventStamp> recentEvents;
    std::vector<EventFollowUp> eventFollowUps;
    int64_t followUpWage = 0;  // of the last one that came: a debt is paid back as it was lent
    std::vector<std::string> eventFlags;  // what his choices set off
    std::string pendingInterviewId;
    int coachTrust = 0, teamTrust = 0, fanTrust = 0;
    // He is judged by the fee that was paid for him.
    PriceKind priceKind = PriceKind::None;
    int priceMatchesLeft = 0, priceMatchesPlayed = 0;
    float priceRatingSum = 0;
    int64_t priceFee = 0;
    int drinksThisWeek = 0;

    int lifeActivityDay = 0, lifeActivityKind = 0;
    std::string lifeActivityResult;
    std::optional<LifeStoryState> parentsStory, homeStory;
    int lifeStorySeed = 0;
    std::vector<std::string> investmentOffers;
    int investmentOffersPeriod = 0;
    std::vector<std::string> investmentOffersTaken;
    bool lifeStoryDirectorReady = false;
    int lifeStoryActiveId = 0, lifeStoryNextDay = 0, lifeStoryOfferDay = 0, lifeStorySeason = 0;
    int lifeStoryStarts = 0;
    std::string lifeStoryLastClub;
    int lifeStoryMoveDay = 0;
    std::vector<int> lifeStoryOfferedIds;
    StableList<LifeStoryState> lifeStoryThreads;
    StableList<LifeProjectState> lifeProjects;
    StableList<LifeDeedState> lifeDeeds;
    bool lifeDeedsSeeded = false;
    bool lifePlanActive = false;
    int lifePlanKind = 0, lifePlanWeeksLeft = 0, lifePlanLastDay = 0;
    std::string lifePlanSkipReason;
    bool lifeMomentsReady = false;
    int lifeMomentActiveId = 0, lifeMomentOfferDay = 0, lifeMomentLastOfferDay = 0;
    int lifeMomentSeason = 0, lifeMomentStarts = 0;
    std::vector<LifeMomentState> lifeMomentLog;
    std::string lifeSettleClub, lifeSettleCountry;  // settling in after a move
    int lifeSettleKind = 0, lifeSettleDay = 0, lifeSettleStep = 0;
    std::string lifeSettleFromClub;
    int lifeFameStep = 0;
    int lifeGoalKind = 0;  // what he saves for
    std::string lifeGoalRef;
    int64_t lifeGoalAmount = 0;
    bool lifeGoalNotified = false;
    bool visitedParentsThisWeek = false, visitedHomeThisWeek = false;
    bool visitedParentsLastWeek = false, visitedHomeLastWeek = false;
    float stimulantStrain = 0;
    std::string pendingSponsorId;
    bool pendingSponsorIsRenewal = false;
    std::vector<std::string> declinedSponsors;
    int declinedSponsorsSeason = 0;
    int interruptCooldown = 0;

    RivalState rival;
    SquadRole squadRole = SquadRole::Starter;
    int benchWeeksInRow = 0;
    SquadRole lastLeagueRole = SquadRole::None;
    StableList<PersonMemory> people;
    LateGoal lateGoal = LateGoal::None;
    int lateGoalSeason = 0, lateGoalDeadline = 0, lateStarts = 0, lateRounds = 0, lateBaseline = 0;
    std::vector<LateChapterRecord> lateChapters;
    bool captain = false;
    int captainSince = 0;  // a season
    bool captainOfferDue = false;
    ClubIntroKind clubIntroKind = ClubIntroKind::None;
    int clubIntroDay = 0;
    int captainOfferSeason = 0;
    bool captainRaiseTaken = false;
    FatherRecord father;
    int personalRecordsSaid = 0;  // a bit for each that was announced
    StableList<SeasonRecord> history;
    std::vector<ClubMeeting> meetings;

    std::string challengeId;  // empty in an ordinary career
    int challengeStatus = 0, challengeMedal = 0, challengeDoneSeason = 0, challengeDoneAge = 0;
    std::string challengeStartClubId;
    int challengeStartSeason = 0, challengeWarnedSeason = 0;
    bool challengeOutcomeShown = false;
    float preseasonImpression = 0;
    int preseasonFriendlies = 0;  // a bit for each played
    int preseasonSeason = 0;
    std::string preseasonCoach, preseasonClubId;
    int preseasonFadeRoundsLeft = 0;  // rounds in which the impression still counts
    bool preseasonVerdictShown = false;
    RECORD(CareerState, monthlyAwards, calendarDay, calendarDecisionDay, calendarWindowNoticeDay,
           peopleResults, season, week, weeksLived, dirtyDoorWeek, reputationLegacy,
           demandRivalsBrought, reputationRebased, calendarAligned, sponsorsDated, hasPreContract,
           preContract, lastMatchDay, recoveredDays, midweekDoneWeek, midweekDoneCups, matchWeek,
           thisWeek, lastReport, reportLanguage, seasonReport, matchBegun, matchBonusDoubled,
           weekFocus, voiceQuietWeeks, staffQuietWeeks, heardTexts, personalCoach, trainerOffers,
           trainerRollWeek, careerUid, clubId, leagueId, countryId, contractSeasonsLeft,
           wagePerWeek, joinFee, contractsSigned, goalBonus, matchBonus, trophyBonus,
           starterGuaranteeWeeksLeft, role, wageRisePercent, promotionRaise, relegationCut,
           assistBonus, capBonus, loyaltyBonus, awardBonus, clauses, contractStarts, contractCaps,
           seasonTargetHits, startsRaisePaid, capsRaisePaid, seasonBonusSkip, benchPointsRound,
           benchPointsSeason, benchPointsClubId, promise, loyaltyCarried, negotiatedExtras,
           releaseClause, releaseFee, demand, offers, interest, interestDeclined, agent, agentBrief,
           agentOffers, agentHiredSeason, agentPaidTotal, marketer, marketerBrief, marketerOffers,
           marketerHiredSeason, playoff, lastWindowSeason, lastWindowKind, windowDeclinedClubs,
           windowDeclinedSeason, windowDeclinedKind, adEnergyDay, adEnergyCount, adMoraleDay,
           adMoraleCount, adAgentRerollDay, adTrainerRerollDay, adMarketerRerollDay, adRevealDay,
           energyOfferDay, adStartSeason, adNationalBreakSeason, adNationalBreaks,
           lastTransferSeason, clubArrivalDay, clubsBefore, trophies, coach, coachCall,
           coachCallSeason, coachTroubleWeeks, lastRequestSeason, wageDelaySeason, deferredWage,
           deferredWeeks, lastTalkAgreed, lastTalkTone, lastTalkRaise, coachTrustLastWeek,
           teamTrustLastWeek, fanTrustLastWeek, trustSnapshotWeek, transferListed, loanApproved,
           midweekPlayed, loanParent, offseasonWeeksLeft, offseasonServiceSeason, pendingEventId,
           seenEventIds, deferredOffers, recentEvents, eventFollowUps, followUpWage, eventFlags,
           pendingInterviewId, coachTrust, teamTrust, fanTrust, priceKind, priceMatchesLeft,
           priceMatchesPlayed, priceRatingSum, priceFee, drinksThisWeek, lifeActivityDay,
           lifeActivityKind, lifeActivityResult, parentsStory, homeStory, lifeStorySeed,
           investmentOffers, investmentOffersPeriod, investmentOffersTaken, lifeStoryDirectorReady,
           lifeStoryActiveId, lifeStoryNextDay, lifeStoryOfferDay, lifeStorySeason, lifeStoryStarts,
           lifeStoryLastClub, lifeStoryMoveDay, lifeStoryOfferedIds, lifeStoryThreads, lifeProjects,
           lifeDeeds, lifeDeedsSeeded, lifePlanActive, lifePlanKind, lifePlanWeeksLeft,
           lifePlanLastDay, lifePlanSkipReason, lifeMomentsReady, lifeMomentActiveId,
           lifeMomentOfferDay, lifeMomentLastOfferDay, lifeMomentSeason, lifeMomentStarts,
           lifeMomentLog, lifeSettleClub, lifeSettleCountry, lifeSettleKind, lifeSettleDay,
           lifeSettleStep, lifeSettleFromClub, lifeFameStep, lifeGoalKind, lifeGoalRef,
           lifeGoalAmount, lifeGoalNotified, visitedParentsThisWeek, visitedHomeThisWeek,
           visitedParentsLastWeek, visitedHomeLastWeek, stimulantStrain, pendingSponsorId,
           pendingSponsorIsRenewal, declinedSponsors, declinedSponsorsSeason, interruptCooldown,
           rival, squadRole, benchWeeksInRow, lastLeagueRole, people, lateGoal, lateGoalSeason,
           lateGoalDeadline, lateStarts, lateRounds, lateBaseline, lateChapters, captain,
           captainSince, captainOfferDue, clubIntroKind, clubIntroDay, captainOfferSeason,
           captainRaiseTaken, father, personalRecordsSaid, history, meetings, challengeId,
           challengeStatus, challengeMedal, challengeDoneSeason, challengeDoneAge,
           challengeStartClubId, challengeStartSeason, challengeWarnedSeason, challengeOutcomeShown,
           preseasonImpression, preseasonFriendlies, preseasonSeason, preseasonCoach,
           preseasonClubId, preseasonFadeRoundsLeft, preseasonVerdictShown, loanParentDemand,
           loanParentPremium)
};
