// The hero's social network: his account, posts, polls, messages and storms.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"

enum class HeroPostKind {
    None,
    Brace,
    DecisiveGoal,
    Trophy,
    Award,
    Transfer,
    Loan,
    FirstCap,
    Injury,
    FinalLost,
    Relegated,
    Milestone,
    HatTrick,
    DerbyGoal,
    DerbyWin,
    FirstClubGoal,
    Renewal,
    Captain,
    Comeback,
    NationalGoal,
    Record,
    ClubApps,
    CareerGoals,
    SeasonSummary,
    FormerClub,
    Purchase,
    Charity,
    Farewell,
    Retirement,
    SeasonSummaryPoor,
    FormerClubLoss,
    NationalFarewell
};
ENUM_NAMES(HeroPostKind, None, Brace, DecisiveGoal, Trophy, Award, Transfer, Loan, FirstCap, Injury,
           FinalLost, Relegated, Milestone, HatTrick, DerbyGoal, DerbyWin, FirstClubGoal, Renewal,
           Captain, Comeback, NationalGoal, Record, ClubApps, CareerGoals, SeasonSummary,
           FormerClub, Purchase, Charity, Farewell, Retirement, SeasonSummaryPoor, FormerClubLoss,
           NationalFarewell)

enum class HeroPostTone { None, Modest, Bold, ToFans, BackTeam, TakeBlame };
ENUM_NAMES(HeroPostTone, None, Modest, Bold, ToFans, BackTeam, TakeBlame)

struct HeroPost {
    HeroPostKind kind = HeroPostKind::None;
    HeroPostTone tone = HeroPostTone::None;
    int season = 0, week = 0;
    int a = 0, b = 0;  // what the post counts: goals, a score
    std::string refId;
    float form = 0;  // his form when he wrote it
    RECORD(HeroPost, kind, tone, season, week, a, b, refId, form)
};

// A poll of the fans.
struct SocialPoll {
    int kind = 0;  // match, month or season
    int week = 0;
    std::vector<std::string> names;
    std::vector<int> shares;
    int hero = -1;  // his place among the names, or -1
    int vote = -1;  // the user's, -1 before he voted
    int votes = 0;
    std::string context;
    int matchDay = 0;
    bool resolved = false;
    std::string clubId;  // whose fans are asked; not known of old polls
    RECORD(SocialPoll, kind, week, names, shares, hero, vote, votes, context, matchDay, resolved,
           clubId)
};

enum class SocialMessageKind {
    AgentRumor,
    Journalist,
    Fan,
    MateTraining,
    ClubCharity,
    MateSupport,
    Sponsor,
    TeamDinner,
    HometownKit,
    Blogger,
    Donation,
    LoanAsk,
    Auction,
    LoanBack,
    LoanLost
};
ENUM_NAMES(SocialMessageKind, AgentRumor, Journalist, Fan, MateTraining, ClubCharity, MateSupport,
           Sponsor, TeamDinner, HometownKit, Blogger, Donation, LoanAsk, Auction, LoanBack,
           LoanLost)

struct SocialMessage {
    SocialMessageKind kind = SocialMessageKind::AgentRumor;
    int week = 0;
    std::string sender, subject;
    int variant = 0;
    int answer = -1;  // -1 until he answered
    int matchDay = 0, answerWeek = 0;
    int brandCategory = 0, brandMood = 0;
    int64_t cost = 0;
    RECORD(SocialMessage, kind, week, sender, subject, variant, answer, matchDay, answerWeek,
           brandCategory, brandMood, cost)
};

// Money that a contact borrowed.
struct SocialLoan {
    std::string sender;
    int64_t amount = 0;
    int dueWeek = 0;
    bool repays = false;  // decided when it is lent
    RECORD(SocialLoan, sender, amount, dueWeek, repays)
};

enum class StormReason { LowRating, SentOff, ShootoutMiss, BigLoss };
ENUM_NAMES(StormReason, LowRating, SentOff, ShootoutMiss, BigLoss)

enum class StormAnswer { None = -1, Silent, Calm, Snap };
ENUM_NAMES(StormAnswer, None, Silent, Calm, Snap)

// The anger after a bad match.
struct SocialStorm {
    int week = 0, matchDay = 0;
    StormReason reason = StormReason::LowRating;
    int variant = 0;
    StormAnswer answer = StormAnswer::None;
    int comebackWeek = 0;
    RECORD(SocialStorm, week, matchDay, reason, variant, answer, comebackWeek)
};

// How much the network remembers.
namespace SocialLimits {
constexpr int MaxSubscriptions = 30, MaxPosts = 40, MaxKeyPosts = 80, MaxWeekPosts = 60;
constexpr int MaxReplies = 20, MaxPolls = 6, MaxMessages = 10;
}  // namespace SocialLimits

// What he has done for a club, in all his times there.
struct ClubTally {
    std::string clubId;
    int apps = 0, goals = 0;
    RECORD(ClubTally, clubId, apps, goals)
};

struct SocialState {
    bool seeded = false;
    bool recounted = false;  // older saves counted his matches for a club otherwise
    int followers = 0;
    std::vector<std::string> subscriptions;  // accounts he follows
    StableList<HeroPost> posts;
    HeroPost pending;  // offered, not published yet
    int lastOfferWeek = 0;
    std::string handle;
    std::vector<HeroPost> queued;       // waiting to be offered
    std::string tallyClub;              // that he joined last
    int tallyApps = 0, tallyGoals = 0;  // of that season, for others before it
    std::vector<std::string> offered, replies;
    StableList<SocialPoll> polls;
    int pollMonth = 0;
    bool playedSinceVote = false;  // for the player of the month
    StableList<SocialMessage> messages;
    std::vector<SocialLoan> loans;
    int loanAskWeek = 0;
    SocialStorm storm;
    int adWeek = 0;
    std::vector<ClubTally> tallies;  // of the clubs for which he has played since it is kept
    RECORD(SocialState, seeded, recounted, followers, subscriptions, posts, pending, lastOfferWeek,
           handle, queued, tallyClub, tallyApps, tallyGoals, offered, replies, polls, pollMonth,
           playedSinceVote, messages, loans, loanAskWeek, storm, adWeek, tallies)
};
