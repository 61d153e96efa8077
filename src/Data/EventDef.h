// Events of a career and interviews: a text, and choices with their effects.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Data/EventArtScene.h"
#include "Data/LifestyleOrigin.h"
#include "Platform/Record.h"

enum class EventCategory { Injury, Team, Press, Personal, Dilemma };
ENUM_NAMES(EventCategory, Injury, Team, Press, Personal, Dilemma)

enum class EventPlace { Anywhere, AbroadOnly, HomeOnly, ForeignTongue };
ENUM_NAMES(EventPlace, Anywhere, AbroadOnly, HomeOnly, ForeignTongue)

enum class EventTiming { AfterMatch, BeforeMatch };
ENUM_NAMES(EventTiming, AfterMatch, BeforeMatch)

// How far the hero's relationship has come.
enum class StageGate { Any, None, Dating, Married };
ENUM_NAMES(StageGate, Any, None, Dating, Married)

// The one situation that an event is about; what else must be so is a gate.
enum class EventNeed {
    None,
    Injured,
    Recovering,  // from an injury that is nearly over
    Bench,
    Child,  // a small one
    FormerClub,
    FormerClubOpponent,
    RecentMove,
    Summer,
    TopFlight,
    Trophy,
    Agent,
    Followers,
    RecentPost,
    ClubInterest,
    RecordNear,
    ScoredLastMatch,
    ScoredVsFormerClub,
    NewOwner,
    Relegated,
    TransferWindow,
    UnknownCoach,  // he hasn't worked with him elsewhere
    NewCoach,      // the unknown one of a club that he has just joined
    Lodger,        // without a home of his own
    AskingChild,   // small, and old enough to ask him things
};
ENUM_NAMES(EventNeed, None, Injured, Recovering, Bench, Child, FormerClub, FormerClubOpponent,
           RecentMove, Summer, TopFlight, Trophy, Agent, Followers, RecentPost, ClubInterest,
           RecordNear, ScoredLastMatch, ScoredVsFormerClub, NewOwner, Relegated, TransferWindow,
           UnknownCoach, NewCoach, Lodger, AskingChild)

// All gates that an event lists must be open. It lists them by name; their numbers are never added.
enum class EventGate {
    Fit = 1,  // neither injured nor on holiday
    InSeason = 2,
    Offseason = 4,
    Playing = 8,       // in season, fit, and not benched for weeks
    Continental = 16,  // the club plays a continental cup; before a match: against one from abroad
    HomeMatch = 32,    // the match that it comes before, else Saturday's
    AwayMatch = 64,
    Holiday = 128,      // the club's own, not the camp after it
    Saturday = 256,     // the club plays in its league then
    Seen = 512,         // he has played, and people know him by it
    Settled = 1024,     // he has been at this club for a year
    GrownRival = 2048,  // who could have children
};
ENUM_NAMES(EventGate, Fit, InSeason, Offseason, Playing, Continental, HomeMatch, AwayMatch, Holiday,
           Saturday, Seen, Settled, GrownRival)

struct EventEffect {
    float energyDelta = 0, moraleDelta = 0;
    int reputationDelta = 0;
    int64_t moneyDelta = 0;
    int xpDelta = 0, injuryWeeks = 0;
    int coachTrustDelta = 0, teamTrustDelta = 0, fanTrustDelta = 0;
    float relationsParents = 0, relationsHome = 0;
    float rivalConditionDelta = 0;
    int rivalVacantWeeks = 0;
    bool grantsCaptain = false, defersWage = false;
    std::string resultText;
    RECORD(EventEffect, energyDelta, moraleDelta, reputationDelta, moneyDelta, xpDelta, injuryWeeks,
           coachTrustDelta, teamTrustDelta, fanTrustDelta, relationsParents, relationsHome,
           rivalConditionDelta, rivalVacantWeeks, grantsCaptain, defersWage, resultText)
};

struct EventOption {
    std::string text;
    std::string requiresLifestyleId, grantsLifestyleId, offersDepositId;
    bool defersOffer = false;
    LifestyleOrigin grantOrigin = LifestyleOrigin::Bought;
    std::string toneWord;
    StageGate movesStage = StageGate::Any;
    bool addsChild = false, endsHome = false, estrangesParents = false, thaws = false;
    std::string followUpId;
    int followUpMinWeeks = 0, followUpMaxWeeks = 0;
    float followUpChance = 1;
    std::string setsFlag, clearsFlag;
    EventEffect effect;
    RECORD(EventOption, text, requiresLifestyleId, grantsLifestyleId, offersDepositId, defersOffer,
           grantOrigin, toneWord, movesStage, addsChild, endsHome, estrangesParents, thaws,
           followUpId, followUpMinWeeks, followUpMaxWeeks, followUpChance, setsFlag, clearsFlag,
           effect)

    // He may meet somebody, marry, become a father, part or make peace.
    bool TurnsHisLife() const {
        return movesStage != StageGate::Any || addsChild || endsHome || thaws;
    }
};

struct EventDef {
    std::string id;
    EventCategory category = EventCategory::Injury;
    EventArtScene picture = EventArtScene::None;
    std::string title, text, riskWarning;
    float weight = 1;
    std::vector<EventOption> options;

    bool directedOnly = false, followUpOnly = false;  // never drawn
    bool ofClub = false;    // what was to come of it is over once he leaves the club
    bool ofCoach = false;   // … or once the club has another coach
    std::string turnsWith;  // the directed situation in whose place it may come
    bool oncePerCareer = false;
    EventTiming timing = EventTiming::AfterMatch;

    // When it may come. A highest value of 0 is no limit.
    int minSeason = 1, maxSeason = 0, minReputation = 0, maxReputation = 0, minAge = 0, maxAge = 0;
    int offerIncomeWeeks = 0;    // an offered item must cost no more than so many weeks' income
    float offerWealthShare = 0;  // … or than this share of the hero's money
    EventPlace place = EventPlace::Anywhere;
    std::vector<std::string> originIds, excludedOrigins;
    std::string requiresFlag, excludesFlag;
    bool requiresNationalCall = false, requiresHomeClub = false;
    bool ofPlainParents = false;  // who never had money: not for the son of a footballer
    EventNeed need = EventNeed::None;
    std::vector<EventGate> gates;
    bool rollsInjury = false;
    std::string injury;  // by its name, where the words tell which one it is
    StageGate requiresStage = StageGate::Any;
    int minTogether = 0, maxTogether = 0;  // seasons with his partner
    int children = -1;                     // how many they have; -1 for any number
    float minParents = 0, maxParents = 1, minHome = 0, maxHome = 1;
    bool requiresParentsLost = false, requiresHomeLost = false;
    RECORD(EventDef, id, category, picture, title, text, riskWarning, weight, options, directedOnly,
           followUpOnly, ofClub, ofCoach, turnsWith, oncePerCareer, timing, minSeason, maxSeason,
           minReputation, maxReputation, minAge, maxAge, offerIncomeWeeks, offerWealthShare, place,
           originIds, excludedOrigins, requiresFlag, excludesFlag, requiresNationalCall,
           requiresHomeClub, ofPlainParents, need, gates, rollsInjury, injury, requiresStage,
           minTogether, maxTogether, children, minParents, maxParents, minHome, maxHome,
           requiresParentsLost, requiresHomeLost)

    bool IsUsable() const { return !options.empty(); }
};

enum class InterviewTrigger { Any, Win, Draw, Loss };
ENUM_NAMES(InterviewTrigger, Any, Win, Draw, Loss)

struct InterviewDef {
    std::string id, reporter = "Журналист", question;
    InterviewTrigger trigger = InterviewTrigger::Any;
    float weight = 1;
    bool requiresGoal = false;
    bool ofPoints = false;  // after league matches only
    float minRating = 0, maxRating = 0;
    int minSeason = 1, minReputation = 0;
    std::vector<EventOption> options;
    RECORD(InterviewDef, id, reporter, question, trigger, weight, requiresGoal, ofPoints, minRating,
           maxRating, minSeason, minReputation, options)

    bool IsUsable() const { return !options.empty(); }
};
