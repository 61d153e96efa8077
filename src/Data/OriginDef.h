// Where the hero comes from: what it gives him and what it costs him. Multipliers of 1 and zeros
// change nothing.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "Data/Attributes.h"

// What coaches of one kind say to a newcomer, to whom they leave out and to whom they rely on.
struct CoachLines {
    std::vector<std::string> welcome, bench, form;
    std::vector<std::string> takeover;  // the coach is the newcomer
    RECORD(CoachLines, welcome, bench, form, takeover)
};

// What is said at home of a child from an age on, until the next line's. {0} is the child.
struct ChildLine {
    int age = 0;
    std::string text;
    std::string ofDaughter;  // where Russian tells her from a son
    RECORD(ChildLine, age, text, ofDaughter)
};

// What people say to him and of him, knowing what he was before he was a footballer. What they
// would say to anybody are the lines of the standard origin: everybody hears them, too.
struct OriginLines {
    using Lines = std::vector<std::string>;  // they take turns

    Lines parentsBottom, parentsCold, parentsWarm;  // the father speaks
    Lines partnerBottom, partnerCold;
    std::array<std::string, 2> move;  // within the country, and abroad
    Lines injury, bigMatch;
    CoachLines coach;  // any coach says it to him
    CoachLines resultCoach, workerCoach, builderCoach, demandingCoach, easygoingCoach;
    std::vector<ChildLine> child;

    // The last chapter of his career: the way he came, and what he may do after football, once more
    // for whom his great project stands.
    std::string past, afterwards, afterwardsProject, afterwardsPlain, afterwardsStrong;
    RECORD(OriginLines, parentsBottom, parentsCold, parentsWarm, partnerBottom, partnerCold, move,
           injury, bigMatch, coach, resultCoach, workerCoach, builderCoach, demandingCoach,
           easygoingCoach, child, past, afterwards, afterwardsProject, afterwardsPlain,
           afterwardsStrong)

    // Behind the words for this origin come those for anybody.
    void AddForAnybody(const OriginLines& standard);
};

struct OriginDef {
    std::string id, displayName, description;
    int order = 0;  // in the list of origins
    bool hidden = false;

    // The card.
    std::string badge, essence, backstoryShort;
    bool badgeWarns = false;
    std::string givesLabel = "ДАЁТ", givesText, takesLabel = "БЕРЁТ", takesText;
    int givesPips = 0, takesPips = 0, difficulty = 0;
    std::vector<std::string> backstoryIntro;  // the frames shown before the first day

    OriginLines lines;  // in a file of their own

    // The new hero.
    int weakFootStart = 0, allAttributes = 0, ageOffset = 0, reputation = 0, coachTrust = 0;
    std::vector<AttributeWeight> attributes;  // added to the single ones

    // His first club and offers.
    int divisionFromTop = -1;  // the tier, or no rule
    float clubStrength = 0;    // from the weakest club of the division (0) to the strongest (1)
    int startOfferCount = 3;
    float startOfferSpread = 1;
    bool startOfferOwnClub = false;
    int startOfferMaxRival = 0, rivalOffset = 0, benchPatienceOffset = 0, starterGuaranteeWeeks = 0;

    // Learning.
    std::vector<AttributeType> costlyAttributes, cheapAttributes;
    float costlyExtra = 0, cheapDiscount = 0, allCostExtra = 0;
    int youthGrowthUntilAge = 0, hungerSeasons = 0, declineAgeOffset = 0;
    float youthGrowthMultiplier = 1, hungerXpMultiplier = 1, trainingXpMultiplier = 1;

    // Trust, name and money.
    float poorRatingBelow = 0, poorRatingTrustDrop = 1, reputationGain = 1;
    int coachTrustEveryContract = 0, teamTrustEveryContract = 0, homeClubContractTrust = 0;
    bool firstSeasonDemandEase = false;
    float earlyContractsWage = 1;
    int earlyContractsCount = 0;
    float sponsorIncomeMultiplier = 1, sponsorReputationScale = 1, foreignOpenReputationScale = 1;
    float fanTrustGainMultiplier = 1, fanTrustLossMultiplier = 1, valueMultiplier = 1;
    int interestSeasons = 0;
    float interestGainMultiplier = 1;
    int loanRefusalTrust = 0, loanRefusalSeasons = 0;

    // Home.
    float homeMatchMorale = 0;
    int homeMatchTrust = 0;
    float homeClubMoraleFloor = 0, homeClubReleaseMultiplier = 1, leaveHomeClubMorale = 0;
    float parentsDecayMultiplier = 1, abroadMovePenaltyMultiplier = 1, lifeCostMultiplier = 1;

    // Body and temper.
    float yellowCardMultiplier = 1, injuryMultiplier = 1, energyRecoveryMultiplier = 1;
    int youthInjuryUntilAge = 0, energyDrainUntilAge = 0;
    float youthInjuryMultiplier = 1, energyDrainYouthMultiplier = 1;
    float lossMoraleMultiplier = 1, moraleFloor = 0;
    RECORD(OriginDef, id, displayName, description, order, hidden, badge, essence, backstoryShort,
           badgeWarns, givesLabel, givesText, takesLabel, takesText, givesPips, takesPips,
           difficulty, backstoryIntro, lines, weakFootStart, allAttributes, ageOffset, reputation,
           coachTrust, attributes, divisionFromTop, clubStrength, startOfferCount, startOfferSpread,
           startOfferOwnClub, startOfferMaxRival, rivalOffset, benchPatienceOffset,
           starterGuaranteeWeeks, costlyAttributes, cheapAttributes, costlyExtra, cheapDiscount,
           allCostExtra, youthGrowthUntilAge, hungerSeasons, declineAgeOffset,
           youthGrowthMultiplier, hungerXpMultiplier, trainingXpMultiplier, poorRatingBelow,
           poorRatingTrustDrop, reputationGain, coachTrustEveryContract, teamTrustEveryContract,
           homeClubContractTrust, firstSeasonDemandEase, earlyContractsWage, earlyContractsCount,
           sponsorIncomeMultiplier, sponsorReputationScale, foreignOpenReputationScale,
           fanTrustGainMultiplier, fanTrustLossMultiplier, valueMultiplier, interestSeasons,
           interestGainMultiplier, loanRefusalTrust, loanRefusalSeasons, homeMatchMorale,
           homeMatchTrust, homeClubMoraleFloor, homeClubReleaseMultiplier, leaveHomeClubMorale,
           parentsDecayMultiplier, abroadMovePenaltyMultiplier, lifeCostMultiplier,
           yellowCardMultiplier, injuryMultiplier, energyRecoveryMultiplier, youthInjuryUntilAge,
           energyDrainUntilAge, youthInjuryMultiplier, energyDrainYouthMultiplier,
           lossMoraleMultiplier, moraleFloor)

    float UpgradeExtra(AttributeType type) const;  // as a share of the price
};
