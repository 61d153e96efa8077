// The hero's life away from football: things, family, money and stories.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Data/LifestyleOrigin.h"
#include "Platform/Record.h"

// A thing that the hero owns.
struct OwnedItem {
    std::string id;
    LifestyleOrigin origin = LifestyleOrigin::Bought;
    int season = 0, week = 0;  // when he got it
    bool active = false;       // in use
    RECORD(OwnedItem, id, origin, season, week, active)
};

// A paid service.
struct LifeSupportState {
    int kind = 0, weeksLeft = 0;
    int64_t paid = 0;
    float energyPerWeek = 0;
    std::string lastResult;
    bool autoRenew = false;
    RECORD(LifeSupportState, kind, weeksLeft, paid, energyPerWeek, lastResult, autoRenew)
};

// A keepsake.
struct MementoState {
    int id = 0, season = 0;
    RECORD(MementoState, id, season)
};

enum class RelationRole { Father, Mother, Partner, Child, Friend };
ENUM_NAMES(RelationRole, Father, Mother, Partner, Child, Friend)

// Somebody close to the hero.
struct RelationFace {
    static constexpr int Son = 1, Daughter = 2;
    RelationRole role = RelationRole::Father;
    std::string name;
    int sinceSeason = 0;
    std::string clubId;  // of a friend from football; the hero's when he met his partner
    int gender = 0;      // of a child: `Son` or `Daughter`
    int bornDay = -1;    // of a child; older careers know only the season
    RECORD(RelationFace, role, name, sinceSeason, clubId, gender, bornDay)
};

enum class RelationsStage { None, Dating, Married };
ENUM_NAMES(RelationsStage, None, Dating, Married)

// How close the hero is to his family, 0 to 1.
struct RelationsState {
    float parents = 0.75f;
    float home = -1;  // -1 without a partner
    RelationsStage stage = RelationsStage::None;
    std::vector<RelationFace> faces;
    int parentsFrozenUntilDay = -1, homeFrozenUntilDay = -1;  // -1 when it can change
    // The same in seasons, as older careers kept it.
    int parentsFrozenUntil = -1, homeFrozenUntil = -1;
    bool thingsCounted = false;  // what he bought the family before it had a line
    RECORD(RelationsState, parents, home, stage, faces, parentsFrozenUntilDay, homeFrozenUntilDay,
           parentsFrozenUntil, homeFrozenUntil, thingsCounted)
};

namespace DepositService {
enum class Outcome { Hit, Meh, Burned };
ENUM_NAMES(Outcome, Hit, Meh, Burned)
}  // namespace DepositService

// Money placed for a while.
struct Deposit {
    std::string id;
    int64_t stake = 0;
    int weeksLeft = 0, weekPlaced = 0, riskBand = 0, totalWeeks = 0;
    std::string title;
    int64_t successReturn = 0;
    bool outcomeLocked = false;  // decided in advance
    DepositService::Outcome lockedOutcome = DepositService::Outcome::Hit;
    RECORD(Deposit, id, stake, weeksLeft, weekPlaced, riskBand, totalWeeks, title, successReturn,
           outcomeLocked, lockedOutcome)
};

struct InvestmentResult {
    std::string id, title;
    int64_t stake = 0, returned = 0;
    DepositService::Outcome outcome = DepositService::Outcome::Hit;
    RECORD(InvestmentResult, id, title, stake, returned, outcome)
};

enum class LifeRecordKind { Thing, Staff, Deposit, Family, Personal };
ENUM_NAMES(LifeRecordKind, Thing, Staff, Deposit, Family, Personal)

// A line of the life chronicle.
struct LifeRecord {
    int season = 0, week = 0;
    LifeRecordKind kind = LifeRecordKind::Thing;
    std::string id;  // of the thing that it is about
    std::string text;
    int64_t money = 0;
    bool moneyKnown = false;  // older lines have no sum
    RECORD(LifeRecord, season, week, kind, id, text, money, moneyKnown)
};

// A story that branches with the hero's choices.
struct LifeStoryState {
    int id = 0, step = 0, branch = 0, finalChoice = 0;
    bool closed = false;
    int readyDay = 0;  // of the next step
    std::string participant, result;
    RECORD(LifeStoryState, id, step, branch, finalChoice, closed, readyDay, participant, result)
};

struct LifeProjectState {
    int id = 0, step = 0, sessions = 0;
    int readyDay = 0;  // of the next session
    bool paused = false;
    int64_t spent = 0;
    std::string result, participant;
    RECORD(LifeProjectState, id, step, sessions, readyDay, paused, spent, result, participant)
};

enum class LifeDeedSource { Story = 1, Project, Deposit, Support, Plan, Moment, Goal, Memento };
ENUM_NAMES(LifeDeedSource, Story, Project, Deposit, Support, Plan, Moment, Goal, Memento)

enum class LifeDeedStatus { New, Seen, Done, Expired };
ENUM_NAMES(LifeDeedStatus, New, Seen, Done, Expired)

// An entry of the list of things to do.
struct LifeDeedState {
    std::string key;
    LifeDeedSource source{};
    int refId = 0;  // in its source
    std::string refText;
    int version = 0;
    LifeDeedStatus status = LifeDeedStatus::New;
    int day = 0, priority = 0, outcome = 0;
    int64_t amount = 0, stake = 0;
    RECORD(LifeDeedState, key, source, refId, refText, version, status, day, priority, outcome,
           amount, stake)
};

struct LifeMomentState {
    int id = 0, day = 0, season = 0;
    int choice = -1;  // -1 until he chose
    RECORD(LifeMomentState, id, day, season, choice)
};
