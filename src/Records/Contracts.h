// Contracts in the making: offers, talks, promises and the clubs that are interested.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"

enum class BonusKind {
    None,
    WinningGoal,
    Brace,
    Penalty,
    KeyPasses,
    GoalAndAssist,
    CleanSheet,
    Tackles,
    Duels,
    Blocks,
    Rating,
    Goal,
    Assist,
    TeamWin,
    LeaguePoints,
    Started,
    UnusedSub,
    Survival,
    Europe,
    Place,
    SeasonTarget,
    StartsRaise,
    CapsRaise
};
ENUM_NAMES(BonusKind, None, WinningGoal, Brace, Penalty, KeyPasses, GoalAndAssist, CleanSheet,
           Tackles, Duels, Blocks, Rating, Goal, Assist, TeamWin, LeaguePoints, Started, UnusedSub,
           Survival, Europe, Place, SeasonTarget, StartsRaise, CapsRaise)

struct BonusClause {
    BonusKind kind = BonusKind::None;
    int64_t amount = 0;
    int threshold = 0;  // what has to be reached
    float rate = 0;     // of clauses paid in proportion
    RECORD(BonusClause, kind, amount, threshold, rate)
};

enum class ClubPayStyle { Balanced, WageHeavy, BonusHeavy };
ENUM_NAMES(ClubPayStyle, Balanced, WageHeavy, BonusHeavy)

enum class RolePromise { None, Rotation, Regular, Key };
ENUM_NAMES(RolePromise, None, Rotation, Regular, Key)

enum class DemandLevel { None, Rotation, Squad, Starter, Leader };
ENUM_NAMES(DemandLevel, None, Rotation, Squad, Starter, Leader)

enum class WageTalk { None, Agreed, Counter, Refused };
ENUM_NAMES(WageTalk, None, Agreed, Counter, Refused)

enum class LeverageOutcome { None, Raised, Held, Withdrawn };
ENUM_NAMES(LeverageOutcome, None, Raised, Held, Withdrawn)

enum class TalkItem {
    Wage,
    GoalBonus,
    Seasons,
    SigningBonus,
    MatchBonus,
    TrophyBonus,
    Guarantee,
    Release,
    Demand,
    Role,
    WageRise,
    PromotionRaise,
    RelegationCut,
    AssistBonus,
    CapBonus,
    LoyaltyBonus,
    AwardBonus,
    Clause1,
    Clause2,
    Clause3,
    Clause4,
    Clause5
};
ENUM_NAMES(TalkItem, Wage, GoalBonus, Seasons, SigningBonus, MatchBonus, TrophyBonus, Guarantee,
           Release, Demand, Role, WageRise, PromotionRaise, RelegationCut, AssistBonus, CapBonus,
           LoyaltyBonus, AwardBonus, Clause1, Clause2, Clause3, Clause4, Clause5)

enum class TalkStatus { Open, Agreed, Refused, Counter, Link };
ENUM_NAMES(TalkStatus, Open, Agreed, Refused, Counter, Link)

// One item under talk.
struct TalkTerm {
    TalkItem item = TalkItem::Wage;
    int64_t asked = 0;
    TalkStatus status = TalkStatus::Open;
    int64_t counter = 0;   // what the club says instead
    bool hasLink = false;  // the club gives it only together with another item
    TalkItem linkItem = TalkItem::Wage;
    int64_t linkValue = 0;
    std::string reason;
    bool locked = false;
    RECORD(TalkTerm, item, asked, status, counter, hasLink, linkItem, linkValue, reason, locked)
};

// The talks on one offer.
struct ContractTalkState {
    int round = 0, patience = 100;  // steps taken, and what is left of the club's 100
    int grossStrikes = 0;           // outrageous asks
    bool finalWord = false;
    int seed = 0;
    int wageHeadroomPercent = -1;  // above the offered wage; -1 until it is drawn
    int64_t wageBeforeCashOut = 0;
    int roleDiscountPercent = 0;
    int64_t openingGoalBonus = 0, openingSigningBonus = 0;
    int64_t openingMatchBonus = 0, openingTrophyBonus = 0;
    int openingSeasons = 0;
    std::vector<TalkTerm> terms;
    int step = 0;  // of the talks where the hero has left them
    RECORD(ContractTalkState, round, patience, grossStrikes, finalWord, seed, wageHeadroomPercent,
           wageBeforeCashOut, roleDiscountPercent, openingGoalBonus, openingSigningBonus,
           openingMatchBonus, openingTrophyBonus, openingSeasons, terms, step)

    bool Started() const { return !terms.empty(); }
    TalkTerm* Find(TalkItem item);
    const TalkTerm* Find(TalkItem item) const;
};

// What comes with the role that a club promises him.
struct RoleTerms {
    RolePromise role = RolePromise::None;
    int wageRisePercent = 0;  // a year
    bool promotionRaise = false, relegationCut = false;
    int64_t assistBonus = 0, capBonus = 0, loyaltyBonus = 0, awardBonus = 0;
    RECORD(RoleTerms, role, wageRisePercent, promotionRaise, relegationCut, assistBonus, capBonus,
           loyaltyBonus, awardBonus)
};

// The terms of a contract: of one on offer, the one in force, or one that rests during a loan.
struct ContractTerms : RoleTerms {
    int64_t wagePerWeek = 0, goalBonus = 0, matchBonus = 0, trophyBonus = 0;
    std::vector<BonusClause> clauses;
    int negotiatedExtras = 0;
    bool releaseClause = false;  // of an older game, which knew no fee for it
    int64_t releaseFee = 0;

    ContractTerms& Terms() { return *this; }  // to take over another's as they are
};

// A transfer, renewal, loan, buy-out after a loan or pre-contract.
struct ContractOffer : ContractTerms {
    std::string clubId, leagueId;
    int seasons = 0;
    bool isRenewal = false, isLoanBuyout = false, fromFormerCoach = false;
    bool wageFrozen = false;  // not to be haggled over
    int64_t transferFee = 0;
    bool isPreContract = false;
    int negotiationBudget = 0;  // in points of the talks
    bool guaranteeAvailable = false;
    int64_t signingBonus = 0;
    int guaranteeWeeks = 0;  // of certain starts

    int64_t releaseOpening = 0;  // first asked
    // What the offer was valued with.
    float expPlayShare = 0, expMatchShare = 0, expMatches = 0, expGoals = 0, expTrophies = 0;
    int playerAge = 0;
    int64_t releaseValueRef = 0;
    bool releaseDecided = false;
    ClubPayStyle payStyle = ClubPayStyle::Balanced;

    bool usesRole = false;
    float expAssists = 0, expCaps = 0, expAwardUnits = 0, expPromotion = 0, expRelegation = 0;
    bool homeClubRefuses = false;
    DemandLevel demandLevel = DemandLevel::None;
    bool demandRaised = false;

    int64_t baseWage = 0;  // before the talks
    int64_t keptWage = 0;  // part of it that he only keeps from his present contract
    float margin = 0;      // his appeal less the club's strength
    // Of an older game: nobody asks them.
    WageTalk wageTalk = WageTalk::None;
    int wageAsked = 0;
    int64_t wageCounter = 0;

    ContractTalkState talk;
    bool isLoan = false;
    std::string note;
    LeverageOutcome leverage = LeverageOutcome::None;  // what showing a rival's offer did
    std::string leverageClubId;
    int64_t leverageWage = 0;
    bool byAgent = false;  // who found the club for a promised move
    RECORD(ContractOffer, clubId, leagueId, wagePerWeek, goalBonus, seasons, isRenewal,
           isLoanBuyout, fromFormerCoach, wageFrozen, transferFee, isPreContract, negotiationBudget,
           guaranteeAvailable, signingBonus, matchBonus, trophyBonus, guaranteeWeeks, releaseClause,
           releaseOpening, releaseFee, expPlayShare, expMatchShare, expMatches, expGoals,
           expTrophies, playerAge, releaseValueRef, releaseDecided, payStyle, usesRole, role,
           wageRisePercent, promotionRaise, relegationCut, assistBonus, capBonus, loyaltyBonus,
           awardBonus, clauses, expAssists, expCaps, expAwardUnits, expPromotion, expRelegation,
           homeClubRefuses, negotiatedExtras, demandLevel, demandRaised, baseWage, keptWage, margin,
           wageTalk, wageAsked, wageCounter, talk, isLoan, note, leverage, leverageClubId,
           leverageWage, byAgent)
};

// The offers on the table, and what his own club has agreed to talk about.
struct OfferTable {
    StableList<ContractOffer> pending;
    bool optional = false;  // he may turn them all down
    bool pendingRaise = false;
    int ownerRaiseSeason = 0;  // in which its new owners asked for the talk themselves
    RECORD_PART(OfferTable, "pendingOffers, offersOptional, pendingRaise, ownerRaiseSeason",
                pending, optional, pendingRaise, ownerRaiseSeason)

    void Lay(StableList<ContractOffer> offers, bool mayDecline) {
        pending = std::move(offers);
        optional = mayDecline;
    }
    // Beside what he must choose from, or alone, and then he needn't take it.
    void Add(ContractOffer offer) {
        if (pending.empty()) optional = true;
        pending.push_back(std::move(offer));
    }
    void Withdraw(size_t index) {
        pending.erase(index);
        if (pending.empty()) optional = false;
    }
    void Clear() { Lay({}, false); }
    void EndRaise() {
        pendingRaise = false;
        ownerRaiseSeason = 0;
    }
};

// How the club keeps its promise of a role.
struct RolePromiseState {
    int starts = 0, available = 0;  // matches he started, of those he could have
    bool compensated = false;
    int clubMovedSeason = 0;  // when the club made up for it
    bool breachPending = false, downgradeRenewal = false;
    float lastShare = 0;
    bool tiredThisWeek = false;  // rested, which breaks no promise
    int benchWeeks = 0;
    RECORD(RolePromiseState, starts, available, compensated, clubMovedSeason, breachPending,
           downgradeRenewal, lastShare, tiredThisWeek, benchWeeks)
};

// The contract with the club that has lent him out.
struct ParentContract : ContractTerms {
    std::string clubId;
    int seasonsLeft = 0;
    RolePromiseState promise;
    // What comes with the role has one key for its eight fields: seven have none.
    RECORD_KEYS(ParentContract, 7,
                "loanParentClubId, loanParentWage, loanParentGoalBonus, loanParentSeasonsLeft, "
                "loanParentMatchBonus, loanParentTrophyBonus, loanParentClauses, "
                "loanParentNegotiatedExtras, loanParentRelease, loanParentReleaseFee, "
                "loanParentTerms, loanParentPromise",
                clubId, wagePerWeek, goalBonus, seasonsLeft, matchBonus, trophyBonus, clauses,
                negotiatedExtras, releaseClause, releaseFee, static_cast<const RoleTerms&>(*this),
                promise)
    static constexpr bool kIsPart = true;
};

// An offer of an event, put off to a later week.
struct DeferredOffer {
    std::string eventId;
    int returnWeek = 0;
    RECORD(DeferredOffer, eventId, returnWeek)
};

struct ClubInterest {
    std::string clubId;
    float level = 0;
    bool responded = false, seriousNoted = false;
    int agentCountdown = 0;  // weeks until the agent tells
    int agreedSeason = 0, declinedSeason = 0, weeksKnown = 0;
    RECORD(ClubInterest, clubId, level, responded, seriousNoted, agentCountdown, agreedSeason,
           declinedSeason, weeksKnown)
};

// The hero's record against one club.
struct ClubMeeting {
    std::string clubId;
    int season = 0;                        // of the last meeting
    int teamScore = 0, opponentScore = 0;  // in it
    int played = 0, goals = 0, assists = 0, wins = 0;
    RECORD(ClubMeeting, clubId, season, teamScore, opponentScore, played, goals, assists, wins)
};
