// Every value that tunes the game. Rules take the record as they are called and never change it;
// content/balance.json overrides what designers want otherwise.
//
// Money is in whole units; shares, chances, energy and morale are fractions of 1; a name with
// "Percent" holds whole percents; ratings run from 1 to 10, strengths from 0 to 100.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"

// A point of a curve that runs smoothly between its points and stays level outside them.
struct CurveKey {
    float time = 0, value = 0;
    float inTangent = 0, outTangent = 0;
    RECORD(CurveKey, time, value, inTangent, outTangent)
};

struct BalanceConfig {
    // Success chance of a decision
    float randomVariance = 0.09f, minSuccessChance = 0.07f, maxSuccessChance = 0.85f,
          attributeInfluence = 2.1f, attributeNeutral = 55.0f, energyFloorMultiplier = 0.6f,
          energyFullLevel = 0.8f, moraleMinMultiplier = 0.7f, moraleMaxMultiplier = 1.1f,
          moraleFullLevel = 0.78f, moraleFullMultiplier = 1.08f;

    // Decision moments and match episodes
    int decisionMomentsPerMatch = 5, matchEpisodesMin = 3, matchEpisodesMax = 9,
        matchEpisodesCap = 10;
    std::vector<float> matchEpisodeNoise = {0.05f, 0.2f, 0.5f, 0.2f, 0.05f};
    int backgroundChancesPerSide = 6;

    // Chance quality by player quality
    std::vector<float> qualityAnchors = {40.0f, 55.0f, 70.0f, 85.0f, 95.0f};
    std::vector<float> assistConversionAtAnchors = {0.06f, 0.1f, 0.16f, 0.26f, 0.32f};
    std::vector<float> shotFactorAtAnchors = {0.17f, 0.3f, 0.55f, 0.8f, 0.9f};
    std::vector<float> shotFactorStrikerAtAnchors = {0.5f, 0.5f, 0.6f, 0.8f, 0.9f};
    std::vector<std::string> strikerShotPositions = {"st"};
    float maxShotChance = 0.8f, defenseFailGoalChance = 0.1f, counterAttackGoalChance = 0.2f,
          defenseSuppressChance = 0.9f;

    // Energy drain and defensive rating
    float matchBaseEnergyDrain = 0.12f, ratingSuppressBonus = 0.1f, ratingCleanSheetBonus = 0.55f;

    // Live clock of the match screen
    float secondsPerMatchMinute = 0.4f, decisionSeconds = 8.0f, chainDecisionScale = 0.6f;

    // Commentary, tempo and intensity
    int chronicleLinesPerHalf = 10;
    float tempoCategoryShift = 0.9f, tempoOppositeFloor = 0.35f, tempoOpennessShift = 0.02f,
          tempoGuardShift = 0.02f, tempoGuardFullGap = 20.0f, defendCedeVsWeaker = 0.16f,
          defendCedeVsStronger = 0.0f, attackPressVsWeaker = 0.25f, intensitySlowMoments = 0.6f,
          intensityFastMoments = 1.4f, intensitySlowEnergyDrain = -0.05f,
          intensityFastEnergyDrain = 0.1f;

    // Half-time and substitution of the hero
    int halfTimeMinute = 45;
    float halfTimeEnergyRecovery = 0.05f;
    int subOffFromMinute = 60;
    float subOffRatingThreshold = 5.4f, subOffEnergyThreshold = 0.18f, subOffChance = 0.55f;

    // Injuries and injury form
    float injuryChancePerEpisode = 0.0069f, injuryFatigueMultiplier = 2.5f;
    int injuryFormMinWeeks = 3;
    float injuryFormPerWeek = 0.04f, injuryFormRecoverPerMatch = 0.12f,
          injuryFormRatingPivot = 6.5f, injuryFormRatingStep = 0.06f, injuryFormBenchShare = 0.4f,
          injuryFormTrainingPerWeek = 0.04f, injuryFormSquadPenalty = 8.0f,
          injuryFormMatchPenalty = 0.1f;
    int injuryFormMaxSeasons = 1;
    float injuryHeavyFatigueMultiplier = 3.0f, injuryHeavyFatigueBelow = 0.5f;
    int injuryHeavyMinWeeks = 8, injuryInterestPenalty = 5, injuryTrustPerWeek = 1;

    // Late-match scenes and rating swings
    float ratingAskSubPenalty = -0.5f, ratingLostBallPenalty = -0.4f, ratingContextSwing = 0.3f;
    int situationalFromMinute = 75;
    float situationalChanceInFinish = 0.5f, setPieceSceneChance = 0.25f;

    // Momentum
    float momentumDecayMinutes = 6.0f, momentumGoal = 0.55f, momentumChance = 0.22f,
          momentumEpisodeWon = 0.14f, momentumEpisodeLost = 0.1f, momentumRedCard = 0.35f;

    // Background goals; "own" is the hero's side: nobody scores an own goal
    float backgroundGoalBase = 0.16f, backgroundGoalStrengthScale = 300.0f,
          backgroundGoalExpScale = 20.0f, backgroundOwnGoalShare = 0.85f;

    // Fouls, cards, penalties and bans
    float yellowCardChance = 0.35f, sendOffTeamPenalty = 8.0f, penaltyConversion = 0.76f,
          penaltyWonChance = 0.04f, teamPenaltyChance = 0.02f, ratingFoulPenalty = -0.15f,
          ratingYellowCardPenalty = -0.3f, ratingRedCardPenalty = -1.5f;
    int yellowCardsForBan = 5, secondYellowBanMatches = 1, straightRedBanMatches = 3;

    // Match rating
    float ratingStart = 6.0f, ratingGoalBonus = 1.0f, ratingAssistBonus = 0.7f,
          ratingCounterGoalBonus = 0.5f, ratingRiskFullPenaltyChance = 0.75f,
          ratingRiskMinPenaltyShare = 0.2f, ratingShotMissValue = 0.05f;

    // Morale
    float moraleWinDelta = 0.08f, moraleLossDelta = 0.08f, moraleRestLevel = 0.65f,
          moralePullPerWeek = 0.12f;

    // Relations with family and home: a visit brings as much as a "home week"
    float relationsSoften = 0.4f, relationsDrift = 0.004f, relationsHomeWeek = 0.05f,
          visitCostShare = 0.35f;
    int visitCostFloor = 200;
    float relationsLow = 0.35f;

    // Start strengths, weekly recovery and home advantage
    float opponentStrengthSpread = 8.0f, weeklyEnergyRecovery = 0.35f, homeStrengthBonus = 2.0f;

    // Simulated league results
    float leagueGoalBase = 1.25f, leagueStrengthScale = 20.0f, leagueGoalFloor = 0.35f,
          leagueGoalCeiling = 2.7f, promotionStrengthShift = 4.0f;

    // Club form and strength drift
    float clubFormLimit = 12.0f, clubDriftPull = 0.1f, clubDriftResult = 1.5f,
          clubDriftNoise = 2.5f, clubDriftCeiling = 96.0f, clubDriftHeadroom = 6.0f,
          clubDriftFloor = 15.0f, clubEventChance = 0.12f, clubEventMin = 3.0f, clubEventMax = 5.0f;

    // First contract, wage floor and renewals
    int64_t startWagePerWeek = 900;
    int startContractSeasons = 2;
    float wageFloorAnchorStrength = 36.0f, wageFloorDoublingStrength = 18.0f,
          wageFloorMaxMultiplier = 2.5f, startOfferStrongWageFactor = 1.25f,
          startOfferWeakGoalBonusFactor = 1.6f;
    int clubRenewalTrust = 60, renewalVeteranAge = 30;
    float renewalOtherChance = 0.5f;
    int stretchSigningMaxAge = 21, veteranMarketAge = 33;
    float wageContestedShare = 0.85f, wageBenchShare = 0.6f;
    int maxRivalOffers = 3;

    // Wage model
    int64_t wageAtPivot = 80000;
    int wagePivotStrength = 79;
    float wageDoublingStrength = 6.5f, wageAppealDoubling = 20.0f, wageAppealMin = 0.45f,
          wageAppealMax = 1.7f;
    int wagePrimeStartAge = 17, wagePrimeFullAge = 28;
    float wagePrimeFloor = 0.4f;
    int wagePrimeNamePivot = 700;
    float wagePrimeNameShare = 0.25f, goalBonusDivisor = 4.0f;

    // Transfer fit, ageing and retirement
    float transferInterestSlack = 6.0f;
    int transferFitMaxGap = 3, physicalDeclineAge = 30, skillDeclineAge = 31, mentalGrowthAge = 28;
    float declinePerYear = 1.2f, declineAcceleration = 0.5f;
    int retirementAge = 33, forcedRetirementAge = 40;
    float appealAgePenalty = 1.5f;

    // Season and competition sizes
    int seasonWeeks = 40, nationalCupTeams = 32, leaguePhaseMatchdays = 8,
        leaguePhaseMatchdaysThird = 6, continentalDirectSlots = 8, continentalPlayoffSlots = 16,
        groupAdvancePerGroup = 2;

    // Foreign clubs and the transfer window
    int foreignInterestPerPrestige = 45;
    float foreignWagePerPrestige = 0.18f;
    std::vector<float> wageWealthByPrestige = {0.1f, 0.15f, 0.3f, 0.45f, 1.0f};
    float windowTransferMargin = 5.0f;
    int maxWindowOffers = 2;

    // Clubs' interest in the hero
    int interestMaxClubs = 5;
    float interestNewChancePerWeek = 0.16f;
    int interestStartLevel = 28, interestDropLevel = 12, interestLifetimeWeeks = 4;
    float interestSeriousLevel = 40.0f;
    int interestWeeklyDecay = 1;
    float interestPerRatingPoint = 4.0f;
    int interestPerGoal = 3, interestPerAssist = 2, interestBenchPenalty = 5;
    float interestLookDownRange = 14.0f, interestOutgrowMargin = 4.0f;
    int interestRespondSlots = 2, agentDealCutWeeks = 4, interestRespondCoachTrust = 5,
        interestRespondFanTrust = 4;
    float interestRespondedOfferBoost = 3.5f, interestOfferChanceAtFull = 0.22f,
          transferListedOfferChance = 0.7f;
    int interestAnswerWeeks = 2;
    float interestDirectOfferBoost = 1.8f;
    int interestRefusalDrop = 14;
    float interestSlumpChanceFloor = 0.15f, interestSlumpFullGap = 0.8f,
          interestBreakoutMax = 20.0f, interestBreakoutMajorAward = 10.0f,
          interestBreakoutMinorAward = 5.0f, interestBreakoutPerContribution = 8.0f;

    // Negotiation points and release clauses
    float negotiationPerMargin = 1.1f, negotiationPerReputation = 0.01f;
    int negotiationRenewalBonus = 3, negotiationBudgetCap = 20;
    float releaseOpenMultiple = 2.5f, releaseFloorMultiple = 1.0f, releaseVetoThreshold = 0.4f;
    int forcedExitReputation = 40, forcedExitTrustPenalty = 15;

    // Contract valuation
    float talkPointWeeks = 1.5f, talkExtrasPerPoint = 0.4f, tradeCredit = 0.8f,
          signingPreference = 0.85f, wageFloorShare = 0.6f, contractPlayShareBase = 0.93f,
          contractPlayShareSlope = 0.0575f, contractPlayShareMin = 0.05f,
          contractPlayShareMax = 0.9f, contractRolePromiseMargin = 0.1f,
          contractMatchShareBase = 0.89f, contractMatchShareSlope = 0.0475f,
          contractMatchShareMin = 0.15f, contractMatchShareMax = 0.8f;
    std::vector<float> contractTrophyChanceByRank = {0.4f, 0.25f, 0.12f};
    float contractTrophyChanceRest = 0.05f, contractGuaranteeWageShare = 0.5f,
          contractSeasonValueWeeks = 2.0f;
    int contractLongFavorAge = 27;
    float releaseCostShare = 0.12f, releaseRemoveShare = 0.1f, releaseAddShare = 0.03f;

    // Role promises
    float rolePromiseShareRotation = 0.25f, rolePromiseShareRegular = 0.5f,
          rolePromiseShareKey = 0.7f, rolePromiseValueWeeks = 20.0f;
    int rolePromiseTrustNorm = 45, rolePromiseMinWeeks = 6, rolePromiseCompensationWeeks = 6;
    float rolePromiseDowngradeWage = 0.85f;

    // Raises, clauses and award bonuses
    int promotionRaisePercent = 25, relegationCutPercent = 25;
    float contractRelegationCutChance = 0.15f, contractClauseChanceEdge = 0.35f,
          contractClauseChanceNear = 0.15f, contractClauseChanceRest = 0.03f;
    int contractCapsOvr = 75;
    float contractCapsPerSeason = 8.0f, contractAwardUnitsTop = 0.3f, contractCupMatchShare = 0.21f,
          contractCupOutputShare = 0.24f, contractLoyaltyChance = 0.5f;
    int awardBonusMonth = 1, awardBonusSeasonTeam = 4, awardBonusScorerCrown = 4,
        awardBonusBallon = 12;
    float releaseFearLevel = 6.0f;

    // Pay style, bonus sizes and wage asks
    float payStyleWageBonusScale = 0.6f, payStyleBonusScale = 1.6f;
    int negotiationPriceDemandDown = 5, negotiationDemandUpGain = 4, signingBonusWeeks = 8;
    float matchBonusShare = 0.25f;
    int trophyBonusWeeks = 12, starterGuaranteeWeeks = 12;
    float trustExpectationPerExtra = 0.015f, agentBriefHoldShare = 0.75f,
          marketerBriefHoldShare = 0.75f, marketerBriefWeakShare = 0.5f;
    int wageAskMaxPercent = 60, wageAskStepPercent = 5;
    float wageAskBaseChance = 0.62f, wageAskChancePerMargin = 0.02f,
          wageAskChancePerReputation = 0.0006f, wageAskAgentWeight = 0.22f,
          wageAskNegotiatorBonus = 0.08f;

    // Wage headroom, offer leverage and contract talks
    float wageHeadroomChance = 0.17f, wageHeadroomPerPercent = 0.025f;
    int wageHeadroomJitter = 5;
    float leverageHeadroomShare = 0.6f;
    int leverageCeilingBonus = 5;
    float leverageNeedScale = 10.0f, leverageRaiseBase = 0.35f, leverageRaisePerBetter = 0.9f,
          leverageRaisePerNeed = 0.15f, leverageWithdrawBase = 0.15f,
          leverageWithdrawPerBetter = 0.4f, leverageWithdrawPerNeed = 0.08f,
          leverageGrandPride = 0.1f, leverageAgentPerPoint = 0.01f;
    int talkRounds = 3, talkPatienceRound = 20;
    float talkPatiencePerOvershoot = 40.0f;
    int talkGrossPoints = 15;
    float talkHintNoiseMax = 6.0f;

    // Coach
    float coachAxisTrustWeight = 1.2f, coachDemandingShift = 0.15f, coachTeamResultSwing = 4.0f;
    int coachEasygoingRest = 70;
    float coachEasygoingPull = 0.2f, coachBuilderPace = 0.6f;
    int coachBuilderYoungAge = 21, coachSackPlaceGap = 5, coachSackWeeks = 7;

    // Requests to the club
    float contractRaiseMargin = 4.0f, requestRefusedMoraleCost = 0.15f, talkPushChanceBonus = 0.15f,
          talkPushRefusalMultiplier = 2.0f;
    int talkPushCoachCost = 6;
    float talkAgentChancePerPoint = 0.012f;

    // Loans and the hero's appeal to clubs
    float loanStepDown = 5.0f;
    int maxLoanOffers = 2, loanBuyoutMatches = 12;
    float loanBuyoutRating = 7.0f, loanBuyoutKeepMargin = 10.0f, appealPerReputation = 0.025f,
          appealRatingScale = 4.0f, appealGoalsPerMatchScale = 6.0f;

    // National-team trust
    int nationalTrustBase = 42;
    float nationalStrengthPivot = 60.0f, nationalTrustPerStrength = 1.6f;
    int nationalTrustDropGap = 8, nationalStarOvrMargin = 8;
    float nationalTrustPerReputation = 0.14f;
    int nationalTrustNameCap = 70;
    float nationalTrustPerRating = 2.0f;
    int nationalTrustPerGoal = 2, nationalTrustPerAssist = 1;
    float nationalClubPivot = 62.0f;
    int nationalTrustIdleWeek = 2, nationalTrustRedCard = 5, nationalTrustTrophy = 8;
    int64_t nationalAppearanceFee = 600;

    // Squad selection
    int formMatches = 5;
    float squadFormWeight = 2.0f, squadEnergyWeight = 10.0f, squadEnergyPenaltyWeight = 12.0f,
          squadStarterEnergyFloor = 0.35f, squadSubEnergyFloor = 0.2f, squadMoraleWeight = 6.0f,
          squadPerkWeight = 0.5f, squadPerkCap = 8.0f;

    // Rival for the position and first offers
    float rivalStrengthOffset = 3.0f, rivalSpread = 4.0f;
    int rivalGrowthPerSeason = 1;
    float rivalConditionRange = 2.5f, rivalConditionGain = 0.6f, rivalConditionFade = 0.9f,
          rivalPracticeGain = 0.5f, rivalPracticeCap = 5.0f, rivalPracticeFade = 1.0f;
    int rivalNewcomerWeeks = 6;
    float rivalInjuryChancePerWeek = 0.012f;
    std::array<int, 2> rivalInjuryWeeks = {3, 8};  // at least, at most
    int rivalLeavesAfterBenchedRounds = 8, rivalVacantWeeks = 4, rivalReplacementSwing = 6,
        rivalGrowthMinStarts = 8, startOfferMaxRival = 44, startOfferEasyGap = 2,
        startOfferHardGap = 6;

    // Squad margins and streaks
    float squadStartMargin = 1.0f, squadKeepStartMargin = -3.0f, squadSubMargin = -4.0f,
          streakMoraleStep = 0.012f;

    // Club captaincy
    int captainAwardWeight = 65, captainLoseWeight = 15, captainMinAge = 21,
        captainBenchWeeksLost = 4, captainTeamFloor = 60;
    float captainTalkChanceBonus = 0.07f, captainMoraleWeekly = 0.004f,
          captainFailureMultiplier = 1.25f, captainRaiseShare = 0.08f;

    // Substitute entry minute
    int subEnterMinuteLow = 83, subEnterMinuteHigh = 53, subEnterLowOffset = -25,
        subEnterHighOffset = 15, subEnterSpread = 3;

    // National-team place and captaincy
    int nationalStarterMargin = 10;
    float nationalRivalTrustPerOvr = 0.75f;
    int nationalRivalShiftCap = 6, nationalStartBarCap = 90, nationalCaptainCaps = 30,
        nationalCaptainAge = 26, nationalCaptainTrustGap = 10, nationalCaptainBenchLost = 3;

    // Training and match experience, match tasks, bench
    int weeklyTrainingXp = 20;
    float matchXpScale = 0.8f, matchXpTaskCompensation = 0.875f;
    int matchTaskXpEasy = 6, matchTaskXpMedium = 10, matchTaskXpHard = 16;
    float matchTaskTargetEasy = 0.75f, matchTaskTargetMedium = 0.45f, matchTaskTargetHard = 0.2f,
          matchTaskTolerance = 0.12f;
    int matchTaskRuns = 40, matchTaskTrustAll = 3, matchTaskTrustMost = 1, matchTaskTrustNone = -2;
    float restRecoveryBonus = 0.06f, moraleBenchDelta = 0.04f, moraleBenchFloor = 0.3f;
    int benchPatienceWeeks = 4;

    // Events, interviews and interrupts
    float eventChancePerWeek = 0.4f, preMatchEventChance = 0.1f, interviewChancePerMatch = 0.18f;
    int eventRepeatSeasons = 2, eventMaxRepeats = 3;
    float originEventWeight = 2.2f;
    int weeksBetweenInterrupts = 2;

    // Energy; "start" is before any level of stamina
    float energyStartDrainMultiplier = 1.125f, energyStartRecoveryBonus = -0.03f,
          energyLevelDrainStep = 0.04f, energyLevelRecoveryStep = 0.008f;
    std::vector<int> energyLevelCosts = {300, 400, 500, 650, 800, 950, 1100, 1300, 1500, 1800};
    int energyDeclineAge = 32, energyDeclineFloor = 5;
    float secondWindLift = 0.12f, weeklyRecoveryShare = 0.3f, nationalCampRecoveryShare = 0.6f,
          continentalMidweekRecoveryShare = 0.45f, lifestyleRecoveryWeight = 0.5f,
          drinkMoralePenalty = 0.04f;
    int drinksPerWeek = 1;
    float stimulantStrainCap = 0.4f, stimulantStrainDecay = 0.08f;

    // Trust of coach, team and fans
    float trustRatingBase = 6.0f, trustRatingPerOvr = 0.0475f, trustRatingPerStrengthGap = 0.012f,
          trustRatingGapCap = 0.35f, trustGapNoteThreshold = 0.15f, trustCoachPerRating = 2.5f,
          trustTeamPerRating = 1.8f, trustFansPerRating = 2.0f;
    int trustTeamPerAssist = 2, trustFansPerGoal = 2;
    float priceExpensiveShare = 0.6f;
    int priceProbationMatches = 10;
    float priceExpensiveFanScale = 1.5f, priceFreeLossScale = 0.6f;
    int priceJustifiedFans = 5, trustRedCardPenalty = 6;
    float trustSquadWeight = 0.06f, trustFanMoraleWeekly = 0.012f, trustMomentBonusMax = 2.0f,
          trustMomentPenaltyMax = 1.5f;

    // Club demands
    int demandSeasonMinMatches = 15;
    float demandLevelRatingStep = 0.1f, demandLevelOutputStep = 0.12f, demandLevelSlope = 0.012f,
          demandOutputPerMatch = 0.36f, demandAssistsFactor = 0.8f, demandTacklesPerMatch = 2.7f,
          demandScoringFactor = 1.1f, demandBadRatingGap = 1.8f, demandRatingGap = 0.2f,
          demandYellowPerMatch = 0.25f;
    int demandRivalJump = 4, demandPremiumWeeks = 3, demandTasksRotation = 3, demandTasksSquad = 3,
        demandTasksStarter = 4, demandTasksLeader = 5;
    float demandHighlightShare = 0.66f;  // of the season: then the task that lacks most is shown
    float demandEasyFactor = 0.85f, demandHardFactor = 1.25f, demandHardFactorGoals = 1.75f,
          demandHardFactorMatches = 1.5f, demandHardFactorMinutes = 1.15f,
          demandHardFactorAssists = 1.45f, demandPresenceShare = 0.72f, demandMinutesShare = 0.62f;
    int demandNationalCaps = 3, demandRankingTop = 10;
    float demandBadMatchShare = 0.1f;
    int demandOvrGrowth = 2;
    float demandPayEasy = 0.5f, demandPayMedium = 1.0f, demandPayHard = 2.0f;
    int demandTrustEasy = 2, demandTrustMedium = 3, demandTrustHard = 5, demandFailEasy = 4,
        demandFailMedium = 3, demandReputationReward = 6;
    float demandVerdictGoodShare = 0.8f, demandVerdictFineShare = 0.5f;
    int demandVerdictTrustGood = 3, demandVerdictTrustEmpty = 5;
    float demandWinterCutShare = 0.5f;

    // Sponsors
    float sponsorOfferChancePerWeek = 0.16f, sponsorRenewalChancePerWeek = 0.08f;
    int sponsorMinReputation = 50;

    // Perks
    float perkCostGrowthPerUnlocked = 0.15f;
    int perkSlotsBase = 3;
    std::vector<int> perkSlotOvrSteps = {65, 75, 85};
    float perkCeilingCap = 0.92f, perkShareCap = 0.18f, perkActionShareCap = 0.4f,
          perkActionShareMaxGain = 0.15f, perkShareMaxGain = 0.05f, perkReliefCap = 0.4f;
    int perkExtraMomentCap = 2, perkClutchMinute = 60;
    float perkCounterPressEnergy = 0.02f, perkCounterPressChanceScale = 0.8f;
    int perkLateGameMinute = 60;
    float perkUnderdogFullGap = 20.0f;

    // Agents
    float agentSharePercent = 0.08f;  // only told, while none offers himself; a fraction
    int agentRosterMin = 3, agentRosterMax = 5, agentTier2Reputation = 150,
        agentTier3Reputation = 450, agentTier4Reputation = 900;
    float agentCommissionBase = 0.035f, agentCommissionPerValue = 0.009f,
          agentCommissionCheapShare = 0.55f, agentCheapValuePerTier = 1.0f,
          agentHireFeeWeeksPerValue = 4.0f, staffFeeWageShare = 0.075f;
    int64_t trainerPriceWageStep = 60000;
    float agentAppetiteMin = 0.65f, agentAppetiteMax = 1.45f;
    int agentBreakWeeks = 20, agentNegotiationPerTier = 2;
    float agentForeignCutPerTier = 0.08f, agentOfferBoostPerTier = 0.4f,
          agentInterestChancePerTier = 0.03f, agentInterestReachPerTier = 1.5f,
          agentSkillMin = 0.6f, agentSkillMax = 1.4f;

    // Staff clients, growth and load
    int staffClientsFew = 5, staffClientsMany = 40;
    float agentLoadChance = 0.015f;
    int agentLoadNegotiation = 1, staffVeteranYears = 9;
    float staffPromiseSpread = 0.3f, staffGrowthMin = 0.15f, staffGrowthMax = 0.45f,
          staffGrowthStep = 0.07f, marketerLoadChance = 0.05f, marketerLoadFee = 0.016f;

    // Trainers
    float trainerSkillMin = 0.7f, trainerSkillMax = 1.3f, trainerAppetiteMin = 0.75f,
          trainerAppetiteMax = 1.3f, trainerModestPriceShare = 0.6f, trainerRecoveryEnergy = 0.015f;
    int trainerBigNameImage = 35;
    float trainerEveningsParents = 0.003f, trainerEveningsHome = 0.005f;

    // Agent terms and quarrels
    float agentSigningSharePerTier = 0.12f;
    int agentGuaranteeWeeksPerTier = 2, agentRoleDiscountPerWeek = 5, agentRoleDiscountMax = 40;
    float agentGreedyCommissionShare = 1.35f;
    int marketerLongtermSeasons = 1;
    float marketerBonusShare = 1.3f, agentFlawChance = 0.4f, agentFlawValue = 1.5f,
          agentQuarrelChancePerWeek = 0.05f;
    int agentQuarrelTrustDrop = 2, agentCostlyBreakMultiplier = 2;

    // Marketers
    int marketerRosterMin = 3, marketerRosterMax = 5;
    float marketerCommissionBase = 0.05f, marketerCommissionPerValue = 0.012f,
          marketerCommissionCheapShare = 0.55f, marketerCheapValuePerTier = 1.0f,
          marketerHireFeeWeeksPerValue = 3.0f;
    int marketerBreakWeeks = 12;
    float marketerChancePerTier = 0.2f;
    int marketerRepCutPerTier = 25;
    float marketerFeePerTier = 0.06f, sponsorChanceNoMarketer = 0.55f, marketerFlawChance = 0.4f,
          marketerFlawValue = 1.5f, marketerBadHagglerCut = 0.12f, marketerOneBrandShare = 0.6f;

    // Income tax
    float taxBase = 0.14f, taxPerPrestige = 0.03f;

    // Reputation and fame
    float reputationRatingPivot = 6.5f;
    int reputationTitleBonus = 60, reputationPromotionBonus = 35, reputationGoldenBootBonus = 50,
        reputationAssistCrownBonus = 35;
    float fameOvrFloor = 35.0f, fameOvrScale = 7.0f, fameBenchShare = 0.35f,
          fameContributionScale = 50.0f, fameCaptainBonus = 15.0f, fameFanLove = 10.0f,
          fameFanLoveHigh = 20.0f, fameStageBase = 0.7f, fameStagePerPrestige = 0.3f,
          fameSecondDivision = 0.55f, fameThirdDivision = 0.3f, fameClubPivot = 50.0f,
          fameStagePerClub = 0.004f, fameStageContinental = 0.1f, fameNational = 40.0f,
          fameRiseRate = 0.08f, fameFallRate = 0.03f, fameLegacyDecay = 0.3f;
    int fameAgeFadeFrom = 30;
    float fameAgeFadePerYear = 0.08f, fameAgeFadeMin = 0.5f, fameWeeklyImageScale = 10.0f,
          fameImageShare = 0.35f;

    // Season awards
    float awardGoalWeight = 1.0f, awardAssistWeight = 0.7f, awardPlaceBonus = 10.0f,
          awardChampionBonus = 8.0f, awardNationalCupBonus = 5.0f, awardContinentalCupBonus = 12.0f,
          awardPositionEqualizing = 0.8f, awardRatingPivot = 6.5f, awardRatingWeight = 30.0f,
          awardShortRacePriorMatches = 4.0f, awardShortRaceSeasonMatches = 34.0f,
          awardShortRacePositionEqualizing = 0.5f;
    int awardMonthMinMatches = 2;
    float awardMonthMinMatchShare = 0.5f, awardNationalTeamBonus = 10.0f,
          awardWorldRatingPerStrength = 0.02f, awardWorldRatingPivotStrength = 60.0f,
          awardWorldRatingPerPlace = 0.4f, awardWorldRatingPerRole = 0.35f;
    int youngPlayerMaxAge = 21;
    float youngPlayerMinRating = 7.0f;
    int youngPlayerMinContribution = 10, seasonMinMatches = 20;
    float awardMinLeagueShare = 0.6f;
    int ballonDorMinPrestige = 4, reputationBallonDorBonus = 120,
        reputationPlayerOfSeasonBonus = 45, reputationYoungPlayerBonus = 30,
        reputationEuropeanShoeBonus = 60, reputationSeasonTeamBonus = 40;

    // Experience from matches and trophies
    float xpSeasonTeamShare = 0.5f;
    int xpBallonDorBonus = 2000, xpPerMatchBase = 20, xpPerGoal = 15, xpPerAssist = 10,
        xpWinBonus = 10, xpTitleBonus = 1500, xpAwardBonus = 1200, xpCupBonus = 1000,
        xpTrophySeasonCap = 1500;
    float xpRatingPivot = 6.5f, xpPerRatingAbove = 20.0f, xpOutputShiftFactor = 2.0f;
    int youthXpAge = 25;
    float youthXpMultiplier = 2.0f;
    int veteranXpAge = 29;
    float veteranXpMultiplier = 0.4f;

    // Attribute upgrades and the weak foot
    int upgradeCostBase = 40;
    std::vector<int> weakFootUpgradeCosts = {600, 1200, 2200, 4000};
    std::vector<float> weakFootMultipliers = {0.7f, 0.8f, 0.88f, 0.94f};
    float weakFootBaseShare = 0.25f, weakFootFlankShift = 0.1f;
    std::vector<CurveKey> upgradeCostCurve = {{0, 0.6f},  {0.4f, 0.9f}, {0.7f, 2.8f}, {0.85f, 6.5f},
                                              {0.9f, 17}, {0.95f, 42},  {1, 70}};
    int steepCostValue = 70;

    // Life
    int lifeMealsPrice = 240, lifeRecoveryPrice = 640;
    float lifeMealsEnergy = 0.005f, lifeRecoveryEnergy = 0.01f;
    int lifePsychologyPrice = 630;
    float lifePsychologyMorale = 0.08f, lifeRestEnergy = 0.08f, lifeRestMorale = 0.02f,
          lifeCallCloseness = 0.025f, lifeSocialEnergyCost = 0.03f;
    int lifeTeamTrust = 1, lifePublicReputation = 1, lifePublicMinReputation = 100,
        lifePitchContribution = 2500;

    // Player value and transfer fees
    std::vector<int> valueAnchorOvr = {40, 45, 50, 55, 60, 65, 70, 75, 80, 85, 90, 95};
    std::vector<float> valueAnchorMillions = {0.02f, 0.045f, 0.1f,  0.25f, 0.6f,   1.5f,
                                              4.5f,  12.0f,  35.0f, 70.0f, 160.0f, 240.0f};
    std::vector<int> valueAgeUpTo = {20, 22, 24, 28, 30, 32, 33, 34};
    std::vector<float> valueAgeFactor = {1.5f, 1.3f, 1.15f, 1.0f, 0.85f, 0.55f, 0.4f, 0.3f};
    float valueAgeOld = 0.15f;
    std::vector<std::string> valuePositionIds = {"cm", "defensive_mid", "lb", "rb", "cb"};
    std::vector<float> valuePositionFactor = {0.9f, 0.9f, 0.75f, 0.75f, 0.7f};
    std::vector<float> transferFeeBySeasonsLeft = {0.8f, 1.0f, 1.15f};
    float transferFeeSpread = 0.1f, loanBuyoutFeeShare = 0.9f;
    int clubFeeOvrOffset = 8;
    float clubFeeMultiple = 1.0f;

    // Money of career events
    int eventMoneyReferenceWage = 16000;
    float eventMoneyMinScale = 0.05f, eventMoneyMaxScale = 4.0f;

    // Reward placements
    float adEnergyGain = 0.35f;
    int adEnergyPerWeek = 2;
    float adMoraleGain = 0.15f;
    int adMoralePerWeek = 1;
    float adInjuryShare = 0.25f;
    int adInjuryMaxPerInjury = 2, adStaffRerollWeeks = 8;

    // Pre-season friendlies
    float friendlyXpShare = 0.5f, friendlyInjuryRisk = 0.5f, friendlyRatingWeight = 1.5f,
          friendlyTaskWeight = 0.5f, friendlyMatchMin = -1.5f, friendlyMatchMax = 2.5f,
          friendlyImpressionMin = -2.0f, friendlyImpressionMax = 4.0f;
    int friendlyFadeRounds = 6;
    float rivalPreseasonMin = -1.0f, rivalPreseasonMax = 3.0f;
    int friendlyTrustBonusMax = 3;

    // No rule reads these any more: a change of them does nothing. Match/Injuries.cpp says how long
    // an injury lasts.
    int injuryMinWeeks = 1, injuryMaxWeeks = 4, askSubFromMinute = 55, negotiationPriceSigning = 6,
        negotiationPriceMatch = 5, negotiationPriceTrophy = 4, negotiationPriceGuarantee = 9,
        negotiationPriceRelease = 7, negotiationPriceGoal = 4, negotiationPricePerYear = 1,
        loanOfferAfterBenchWeeks = 2, subDecisionMoments = 2, xpBenchTraining = 8,
        adBreakCooldownMinutes = 8, adNationalBreaksPerSeason = 1;
    float startTeamStrength = 45.0f, startOpponentBase = 45.0f, rolePromiseKeyMargin = 6.0f,
          wageAskChancePerPercent = 0.009f, wageAskCounterShare = 0.5f,
          wageAskExpectationPerPercent = 0.15f, contractRaiseShare = 0.35f;
    std::vector<int> wageRiseOptions = {0, 5, 10};

    float MatchXpFactor() const { return matchXpScale * matchXpTaskCompensation; }
    float StrongFootMultiplier() const;
    float WeakFootMultiplierRaw(int stars) const;
    float WeakFootMultiplier(int stars) const;  // five stars are as good as the strong foot
    int UpgradeCost(int attributeValue) const;  // the experience that one point more costs

    RECORD(
        BalanceConfig, randomVariance, minSuccessChance, maxSuccessChance, attributeInfluence,
        attributeNeutral, energyFloorMultiplier, energyFullLevel, moraleMinMultiplier,
        moraleMaxMultiplier, moraleFullLevel, moraleFullMultiplier, decisionMomentsPerMatch,
        matchEpisodesMin, matchEpisodesMax, matchEpisodesCap, matchEpisodeNoise,
        backgroundChancesPerSide, qualityAnchors, assistConversionAtAnchors, shotFactorAtAnchors,
        shotFactorStrikerAtAnchors, strikerShotPositions, maxShotChance, defenseFailGoalChance,
        counterAttackGoalChance, defenseSuppressChance, matchBaseEnergyDrain, ratingSuppressBonus,
        ratingCleanSheetBonus, secondsPerMatchMinute, decisionSeconds, chainDecisionScale,
        chronicleLinesPerHalf, tempoCategoryShift, tempoOppositeFloor, tempoOpennessShift,
        tempoGuardShift, tempoGuardFullGap, defendCedeVsWeaker, defendCedeVsStronger,
        attackPressVsWeaker, intensitySlowMoments, intensityFastMoments, intensitySlowEnergyDrain,
        intensityFastEnergyDrain, halfTimeMinute, halfTimeEnergyRecovery, subOffFromMinute,
        subOffRatingThreshold, subOffEnergyThreshold, subOffChance, injuryChancePerEpisode,
        injuryFatigueMultiplier, injuryFormMinWeeks, injuryFormPerWeek, injuryFormRecoverPerMatch,
        injuryFormRatingPivot, injuryFormRatingStep, injuryFormBenchShare,
        injuryFormTrainingPerWeek, injuryFormSquadPenalty, injuryFormMatchPenalty,
        injuryFormMaxSeasons, injuryHeavyFatigueMultiplier, injuryHeavyFatigueBelow,
        injuryHeavyMinWeeks, injuryInterestPenalty, injuryTrustPerWeek, injuryMinWeeks,
        injuryMaxWeeks, askSubFromMinute, ratingAskSubPenalty, ratingLostBallPenalty,
        ratingContextSwing, situationalFromMinute, situationalChanceInFinish, setPieceSceneChance,
        momentumDecayMinutes, momentumGoal, momentumChance, momentumEpisodeWon, momentumEpisodeLost,
        momentumRedCard, backgroundGoalBase, backgroundGoalStrengthScale, backgroundGoalExpScale,
        backgroundOwnGoalShare, yellowCardChance, sendOffTeamPenalty, penaltyConversion,
        penaltyWonChance, teamPenaltyChance, ratingFoulPenalty, ratingYellowCardPenalty,
        ratingRedCardPenalty, yellowCardsForBan, secondYellowBanMatches, straightRedBanMatches,
        ratingStart, ratingGoalBonus, ratingAssistBonus, ratingCounterGoalBonus,
        ratingRiskFullPenaltyChance, ratingRiskMinPenaltyShare, ratingShotMissValue, moraleWinDelta,
        moraleLossDelta, moraleRestLevel, moralePullPerWeek, relationsSoften, relationsDrift,
        relationsHomeWeek, visitCostShare, visitCostFloor, relationsLow, startTeamStrength,
        startOpponentBase, opponentStrengthSpread, weeklyEnergyRecovery, homeStrengthBonus,
        leagueGoalBase, leagueStrengthScale, leagueGoalFloor, leagueGoalCeiling,
        promotionStrengthShift, clubFormLimit, clubDriftPull, clubDriftResult, clubDriftNoise,
        clubDriftCeiling, clubDriftHeadroom, clubDriftFloor, clubEventChance, clubEventMin,
        clubEventMax, startWagePerWeek, startContractSeasons, wageFloorAnchorStrength,
        wageFloorDoublingStrength, wageFloorMaxMultiplier, startOfferStrongWageFactor,
        startOfferWeakGoalBonusFactor, clubRenewalTrust, renewalVeteranAge, renewalOtherChance,
        stretchSigningMaxAge, veteranMarketAge, wageContestedShare, wageBenchShare, maxRivalOffers,
        wageAtPivot, wagePivotStrength, wageDoublingStrength, wageAppealDoubling, wageAppealMin,
        wageAppealMax, wagePrimeStartAge, wagePrimeFullAge, wagePrimeFloor, wagePrimeNamePivot,
        wagePrimeNameShare, goalBonusDivisor, transferInterestSlack, transferFitMaxGap,
        physicalDeclineAge, skillDeclineAge, mentalGrowthAge, declinePerYear, declineAcceleration,
        retirementAge, forcedRetirementAge, appealAgePenalty, seasonWeeks, nationalCupTeams,
        leaguePhaseMatchdays, leaguePhaseMatchdaysThird, continentalDirectSlots,
        continentalPlayoffSlots, groupAdvancePerGroup, foreignInterestPerPrestige,
        foreignWagePerPrestige, wageWealthByPrestige, windowTransferMargin, maxWindowOffers,
        interestMaxClubs, interestNewChancePerWeek, interestStartLevel, interestDropLevel,
        interestLifetimeWeeks, interestSeriousLevel, interestWeeklyDecay, interestPerRatingPoint,
        interestPerGoal, interestPerAssist, interestBenchPenalty, interestLookDownRange,
        interestOutgrowMargin, interestRespondSlots, agentDealCutWeeks, interestRespondCoachTrust,
        interestRespondFanTrust, interestRespondedOfferBoost, interestOfferChanceAtFull,
        transferListedOfferChance, interestAnswerWeeks, interestDirectOfferBoost,
        interestRefusalDrop, interestSlumpChanceFloor, interestSlumpFullGap, interestBreakoutMax,
        interestBreakoutMajorAward, interestBreakoutMinorAward, interestBreakoutPerContribution,
        negotiationPerMargin, negotiationPerReputation, negotiationRenewalBonus,
        negotiationBudgetCap, negotiationPriceSigning, negotiationPriceMatch,
        negotiationPriceTrophy, negotiationPriceGuarantee, negotiationPriceRelease,
        releaseOpenMultiple, releaseFloorMultiple, releaseVetoThreshold, forcedExitReputation,
        forcedExitTrustPenalty, talkPointWeeks, talkExtrasPerPoint, tradeCredit, signingPreference,
        wageFloorShare, contractPlayShareBase, contractPlayShareSlope, contractPlayShareMin,
        contractPlayShareMax, contractRolePromiseMargin, contractMatchShareBase,
        contractMatchShareSlope, contractMatchShareMin, contractMatchShareMax,
        contractTrophyChanceByRank, contractTrophyChanceRest, contractGuaranteeWageShare,
        contractSeasonValueWeeks, contractLongFavorAge, releaseCostShare, releaseRemoveShare,
        releaseAddShare, rolePromiseShareRotation, rolePromiseShareRegular, rolePromiseShareKey,
        rolePromiseValueWeeks, rolePromiseTrustNorm, rolePromiseMinWeeks,
        rolePromiseCompensationWeeks, rolePromiseDowngradeWage, rolePromiseKeyMargin,
        wageRiseOptions, promotionRaisePercent, relegationCutPercent, contractRelegationCutChance,
        contractClauseChanceEdge, contractClauseChanceNear, contractClauseChanceRest,
        contractCapsOvr, contractCapsPerSeason, contractAwardUnitsTop, contractCupMatchShare,
        contractCupOutputShare, contractLoyaltyChance, awardBonusMonth, awardBonusSeasonTeam,
        awardBonusScorerCrown, awardBonusBallon, releaseFearLevel, payStyleWageBonusScale,
        payStyleBonusScale, negotiationPriceDemandDown, negotiationDemandUpGain, signingBonusWeeks,
        matchBonusShare, trophyBonusWeeks, starterGuaranteeWeeks, trustExpectationPerExtra,
        agentBriefHoldShare, marketerBriefHoldShare, marketerBriefWeakShare, wageAskMaxPercent,
        wageAskStepPercent, wageAskBaseChance, wageAskChancePerPercent, wageAskChancePerMargin,
        wageAskChancePerReputation, wageAskAgentWeight, wageAskNegotiatorBonus, wageAskCounterShare,
        wageAskExpectationPerPercent, negotiationPriceGoal, negotiationPricePerYear,
        wageHeadroomChance, wageHeadroomPerPercent, wageHeadroomJitter, leverageHeadroomShare,
        leverageCeilingBonus, leverageNeedScale, leverageRaiseBase, leverageRaisePerBetter,
        leverageRaisePerNeed, leverageWithdrawBase, leverageWithdrawPerBetter,
        leverageWithdrawPerNeed, leverageGrandPride, leverageAgentPerPoint, talkRounds,
        talkPatienceRound, talkPatiencePerOvershoot, talkGrossPoints, talkHintNoiseMax,
        coachAxisTrustWeight, coachDemandingShift, coachTeamResultSwing, coachEasygoingRest,
        coachEasygoingPull, coachBuilderPace, coachBuilderYoungAge, coachSackPlaceGap,
        coachSackWeeks, contractRaiseMargin, contractRaiseShare, requestRefusedMoraleCost,
        talkPushChanceBonus, talkPushRefusalMultiplier, talkPushCoachCost, talkAgentChancePerPoint,
        loanOfferAfterBenchWeeks, loanStepDown, maxLoanOffers, loanBuyoutMatches, loanBuyoutRating,
        loanBuyoutKeepMargin, appealPerReputation, appealRatingScale, appealGoalsPerMatchScale,
        nationalTrustBase, nationalStrengthPivot, nationalTrustPerStrength, nationalTrustDropGap,
        nationalStarOvrMargin, nationalTrustPerReputation, nationalTrustNameCap,
        nationalTrustPerRating, nationalTrustPerGoal, nationalTrustPerAssist, nationalClubPivot,
        nationalTrustIdleWeek, nationalTrustRedCard, nationalTrustTrophy, nationalAppearanceFee,
        formMatches, squadFormWeight, squadEnergyWeight, squadEnergyPenaltyWeight,
        squadStarterEnergyFloor, squadSubEnergyFloor, squadMoraleWeight, squadPerkWeight,
        squadPerkCap, rivalStrengthOffset, rivalSpread, rivalGrowthPerSeason, rivalConditionRange,
        rivalConditionGain, rivalConditionFade, rivalPracticeGain, rivalPracticeCap,
        rivalPracticeFade, rivalNewcomerWeeks, rivalInjuryChancePerWeek, rivalInjuryWeeks,
        rivalLeavesAfterBenchedRounds, rivalVacantWeeks, rivalReplacementSwing,
        rivalGrowthMinStarts, startOfferMaxRival, startOfferEasyGap, startOfferHardGap,
        squadStartMargin, squadKeepStartMargin, squadSubMargin, streakMoraleStep,
        captainAwardWeight, captainLoseWeight, captainMinAge, captainBenchWeeksLost,
        captainTeamFloor, captainTalkChanceBonus, captainMoraleWeekly, captainFailureMultiplier,
        captainRaiseShare, subEnterMinuteLow, subEnterMinuteHigh, subEnterLowOffset,
        subEnterHighOffset, subEnterSpread, nationalStarterMargin, nationalRivalTrustPerOvr,
        nationalRivalShiftCap, nationalStartBarCap, nationalCaptainCaps, nationalCaptainAge,
        nationalCaptainTrustGap, nationalCaptainBenchLost, subDecisionMoments, xpBenchTraining,
        weeklyTrainingXp, matchXpScale, matchXpTaskCompensation, matchTaskXpEasy, matchTaskXpMedium,
        matchTaskXpHard, matchTaskTargetEasy, matchTaskTargetMedium, matchTaskTargetHard,
        matchTaskTolerance, matchTaskRuns, matchTaskTrustAll, matchTaskTrustMost,
        matchTaskTrustNone, restRecoveryBonus, moraleBenchDelta, moraleBenchFloor,
        benchPatienceWeeks, eventChancePerWeek, preMatchEventChance, interviewChancePerMatch,
        eventRepeatSeasons, eventMaxRepeats, originEventWeight, weeksBetweenInterrupts,
        energyStartDrainMultiplier, energyStartRecoveryBonus, energyLevelDrainStep,
        energyLevelRecoveryStep, energyLevelCosts, energyDeclineAge, energyDeclineFloor,
        secondWindLift, weeklyRecoveryShare, nationalCampRecoveryShare,
        continentalMidweekRecoveryShare, lifestyleRecoveryWeight, drinkMoralePenalty, drinksPerWeek,
        stimulantStrainCap, stimulantStrainDecay, trustRatingBase, trustRatingPerOvr,
        trustRatingPerStrengthGap, trustRatingGapCap, trustGapNoteThreshold, trustCoachPerRating,
        trustTeamPerRating, trustFansPerRating, trustTeamPerAssist, trustFansPerGoal,
        priceExpensiveShare, priceProbationMatches, priceExpensiveFanScale, priceFreeLossScale,
        priceJustifiedFans, trustRedCardPenalty, trustSquadWeight, trustFanMoraleWeekly,
        trustMomentBonusMax, trustMomentPenaltyMax, demandSeasonMinMatches, demandLevelRatingStep,
        demandLevelOutputStep, demandLevelSlope, demandOutputPerMatch, demandAssistsFactor,
        demandTacklesPerMatch, demandScoringFactor, demandBadRatingGap, demandRatingGap,
        demandYellowPerMatch, demandRivalJump, demandPremiumWeeks, demandTasksRotation,
        demandTasksSquad, demandTasksStarter, demandTasksLeader, demandHighlightShare,
        demandEasyFactor, demandHardFactor, demandHardFactorGoals, demandHardFactorMatches,
        demandHardFactorMinutes, demandHardFactorAssists, demandPresenceShare, demandMinutesShare,
        demandNationalCaps, demandRankingTop, demandBadMatchShare, demandOvrGrowth, demandPayEasy,
        demandPayMedium, demandPayHard, demandTrustEasy, demandTrustMedium, demandTrustHard,
        demandFailEasy, demandFailMedium, demandReputationReward, demandVerdictGoodShare,
        demandVerdictFineShare, demandVerdictTrustGood, demandVerdictTrustEmpty,
        demandWinterCutShare, sponsorOfferChancePerWeek, sponsorRenewalChancePerWeek,
        sponsorMinReputation, agentSharePercent, perkCostGrowthPerUnlocked, perkSlotsBase,
        perkSlotOvrSteps, perkCeilingCap, perkShareCap, perkActionShareCap, perkActionShareMaxGain,
        perkShareMaxGain, perkReliefCap, perkExtraMomentCap, perkClutchMinute,
        perkCounterPressEnergy, perkCounterPressChanceScale, perkLateGameMinute,
        perkUnderdogFullGap, agentRosterMin, agentRosterMax, agentTier2Reputation,
        agentTier3Reputation, agentTier4Reputation, agentCommissionBase, agentCommissionPerValue,
        agentCommissionCheapShare, agentCheapValuePerTier, agentHireFeeWeeksPerValue,
        staffFeeWageShare, trainerPriceWageStep, agentAppetiteMin, agentAppetiteMax,
        agentBreakWeeks, agentNegotiationPerTier, agentForeignCutPerTier, agentOfferBoostPerTier,
        agentInterestChancePerTier, agentInterestReachPerTier, agentSkillMin, agentSkillMax,
        staffClientsFew, staffClientsMany, agentLoadChance, agentLoadNegotiation, staffVeteranYears,
        staffPromiseSpread, staffGrowthMin, staffGrowthMax, staffGrowthStep, marketerLoadChance,
        marketerLoadFee, trainerSkillMin, trainerSkillMax, trainerAppetiteMin, trainerAppetiteMax,
        trainerModestPriceShare, trainerRecoveryEnergy, trainerBigNameImage, trainerEveningsParents,
        trainerEveningsHome, agentSigningSharePerTier, agentGuaranteeWeeksPerTier,
        agentRoleDiscountPerWeek, agentRoleDiscountMax, agentGreedyCommissionShare,
        marketerLongtermSeasons, marketerBonusShare, agentFlawChance, agentFlawValue,
        agentQuarrelChancePerWeek, agentQuarrelTrustDrop, agentCostlyBreakMultiplier,
        marketerRosterMin, marketerRosterMax, marketerCommissionBase, marketerCommissionPerValue,
        marketerCommissionCheapShare, marketerCheapValuePerTier, marketerHireFeeWeeksPerValue,
        marketerBreakWeeks, marketerChancePerTier, marketerRepCutPerTier, marketerFeePerTier,
        sponsorChanceNoMarketer, marketerFlawChance, marketerFlawValue, marketerBadHagglerCut,
        marketerOneBrandShare, taxBase, taxPerPrestige, reputationRatingPivot, reputationTitleBonus,
        reputationPromotionBonus, reputationGoldenBootBonus, reputationAssistCrownBonus,
        fameOvrFloor, fameOvrScale, fameBenchShare, fameContributionScale, fameCaptainBonus,
        fameFanLove, fameFanLoveHigh, fameStageBase, fameStagePerPrestige, fameSecondDivision,
        fameThirdDivision, fameClubPivot, fameStagePerClub, fameStageContinental, fameNational,
        fameRiseRate, fameFallRate, fameLegacyDecay, fameAgeFadeFrom, fameAgeFadePerYear,
        fameAgeFadeMin, fameWeeklyImageScale, fameImageShare, awardGoalWeight, awardAssistWeight,
        awardPlaceBonus, awardChampionBonus, awardNationalCupBonus, awardContinentalCupBonus,
        awardPositionEqualizing, awardRatingPivot, awardRatingWeight, awardShortRacePriorMatches,
        awardShortRaceSeasonMatches, awardShortRacePositionEqualizing, awardMonthMinMatches,
        awardMonthMinMatchShare, awardNationalTeamBonus, awardWorldRatingPerStrength,
        awardWorldRatingPivotStrength, awardWorldRatingPerPlace, awardWorldRatingPerRole,
        youngPlayerMaxAge, youngPlayerMinRating, youngPlayerMinContribution, seasonMinMatches,
        awardMinLeagueShare, ballonDorMinPrestige, reputationBallonDorBonus,
        reputationPlayerOfSeasonBonus, reputationYoungPlayerBonus, reputationEuropeanShoeBonus,
        reputationSeasonTeamBonus, xpSeasonTeamShare, xpBallonDorBonus, xpPerMatchBase, xpPerGoal,
        xpPerAssist, xpWinBonus, xpTitleBonus, xpAwardBonus, xpCupBonus, xpTrophySeasonCap,
        xpRatingPivot, xpPerRatingAbove, xpOutputShiftFactor, youthXpAge, youthXpMultiplier,
        veteranXpAge, veteranXpMultiplier, upgradeCostBase, weakFootUpgradeCosts,
        weakFootMultipliers, weakFootBaseShare, weakFootFlankShift, upgradeCostCurve,
        steepCostValue, lifeMealsPrice, lifeRecoveryPrice, lifeMealsEnergy, lifeRecoveryEnergy,
        lifePsychologyPrice, lifePsychologyMorale, lifeRestEnergy, lifeRestMorale,
        lifeCallCloseness, lifeSocialEnergyCost, lifeTeamTrust, lifePublicReputation,
        lifePublicMinReputation, lifePitchContribution, valueAnchorOvr, valueAnchorMillions,
        valueAgeUpTo, valueAgeFactor, valueAgeOld, valuePositionIds, valuePositionFactor,
        transferFeeBySeasonsLeft, transferFeeSpread, loanBuyoutFeeShare, clubFeeOvrOffset,
        clubFeeMultiple, eventMoneyReferenceWage, eventMoneyMinScale, eventMoneyMaxScale,
        adEnergyGain, adEnergyPerWeek, adMoraleGain, adMoralePerWeek, adInjuryShare,
        adInjuryMaxPerInjury, adStaffRerollWeeks, adBreakCooldownMinutes, adNationalBreaksPerSeason,
        friendlyXpShare, friendlyInjuryRisk, friendlyRatingWeight, friendlyTaskWeight,
        friendlyMatchMin, friendlyMatchMax, friendlyImpressionMin, friendlyImpressionMax,
        friendlyFadeRounds, rivalPreseasonMin, rivalPreseasonMax, friendlyTrustBonusMax)
};
