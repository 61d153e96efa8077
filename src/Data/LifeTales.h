// What the hero lives through beside football: stories, moments and long projects. Saves know each
// of them by its number.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Data/EventArtScene.h"
#include "Platform/Record.h"

// ---- Stories: an evening a part, a week apart ----

enum class StoryCircle { Self, Parents, Partner, Child };  // whose story it is
ENUM_NAMES(StoryCircle, Self, Parents, Partner, Child)

enum class StoryContext { Any, Early, Move, Injury, LowMorale, Fame, Savings, Veteran };
ENUM_NAMES(StoryContext, Any, Early, Move, Injury, LowMorale, Fame, Savings, Veteran)

struct StoryPart {
    // One text, or one for each answer to the part before. {partner} is her name.
    std::vector<std::string> text;
    std::vector<std::string> answers;  // two
    RECORD(StoryPart, text, answers)

    const std::string& TextAfter(int answer) const;
};

// How a story begins for somebody with that past.
struct StoryOpening {
    std::string originId, text;
    RECORD(StoryOpening, originId, text)
};

struct LifeStoryDef {
    std::string id;
    int number = 0;
    StoryCircle circle = StoryCircle::Self;
    StoryContext context = StoryContext::Any;
    int minSeason = 1, minAge = 0;
    int minTogether = 0;   // seasons with his partner
    bool ofTown = false;   // it ends when he moves to another club
    bool fit = false;      // he plays or runs in it: it waits while he is hurt
    bool atClub = false;   // it waits while the club is on holiday
    std::string originId;  // whose it is; empty for everybody
    std::string after;     // the story that must have ended with this answer, the first being 0
    int afterAnswer = 0;
    EventArtScene picture = EventArtScene::None;
    std::string title;
    std::vector<StoryPart> parts;
    std::vector<std::string> endings;  // one for each answer to the last part
    std::vector<StoryOpening> openings;
    const LifeStoryDef* before = nullptr;  // found by `after`
    RECORD_WITH_CACHE(LifeStoryDef, before, id, number, circle, context, minSeason, minAge,
                      minTogether, ofTown, fit, atClub, originId, after, afterAnswer, picture,
                      title, parts, endings, openings)

    bool IsOfOrigin() const { return !originId.empty(); }
    int Parts() const { return static_cast<int>(parts.size()); }
    const std::string& OpeningFor(std::string_view origin) const;
};

// ---- Moments: small situations of everyday life, each with two answers ----

// What brings a moment about. Those of a move come one after another, as they are listed.
enum class MomentContext {
    Move,
    Bench,
    GoodRun,
    BadRun,
    LongInjury,
    Return,
    BigMatch,
    Fame,
    Offseason,  // all summer
    Holiday,    // before the club is back
};
ENUM_NAMES(MomentContext, Move, Bench, GoodRun, BadRun, LongInjury, Return, BigMatch, Fame,
           Offseason, Holiday)

enum class MoveKind { None, Domestic, Abroad, Loan, Return };  // saves keep its number
ENUM_NAMES(MoveKind, None, Domestic, Abroad, Loan, Return)

enum class MomentNeeds { None, Partner, Parents, FriendElsewhere, Friend };
ENUM_NAMES(MomentNeeds, None, Partner, Parents, FriendElsewhere, Friend)

struct LifeMomentOption {
    std::string text;
    float moraleDelta = 0, energyDelta = 0, relationsHome = 0, relationsParents = 0;
    int coachTrustDelta = 0, teamTrustDelta = 0, fanTrustDelta = 0, reputationDelta = 0;
    float priceWeeks = 0;      // in weeks of his wage
    bool makesFriend = false;  // in the team
    RECORD(LifeMomentOption, text, moraleDelta, energyDelta, relationsHome, relationsParents,
           coachTrustDelta, teamTrustDelta, fanTrustDelta, reputationDelta, priceWeeks, makesFriend)
};

struct LifeMomentDef {
    std::string id;
    int number = 0;
    MomentContext context = MomentContext::Move;
    std::vector<MoveKind> moves;         // which moves it follows
    std::vector<std::string> turnsWith;  // after a move it may come in place of these
    MomentNeeds needs = MomentNeeds::None;
    int minAge = 0;
    bool foreignTongue = false;  // where he doesn't know the language
    bool fit = false;            // he runs, plays or swims in it: not while he is hurt
    bool oncePerCareer = false;
    EventArtScene picture = EventArtScene::None;
    std::string title, text;  // {0} is whoever it is about
    std::vector<LifeMomentOption> options;
    RECORD(LifeMomentDef, id, number, context, moves, turnsWith, needs, minAge, foreignTongue, fit,
           oncePerCareer, picture, title, text, options)
};

// ---- Projects: a talk, then money ----

enum class ProjectGroup { Parents, Family, Hometown, Origin };
ENUM_NAMES(ProjectGroup, Parents, Family, Hometown, Origin)

struct LifeProjectDef {
    std::string id;
    int number = 0;
    ProjectGroup group = ProjectGroup::Parents;
    std::string originId;       // whose it is; empty for everybody
    std::string itemId;         // in lifestyle.json: what he pays for
    std::string after;          // the project that comes first
    bool needsParents = false;  // beside those of their own group
    std::string title, description, preparation, result;
    const LifeProjectDef* before = nullptr;  // found by `after`
    RECORD_WITH_CACHE(LifeProjectDef, before, id, number, group, originId, itemId, after,
                      needsParents, title, description, preparation, result)
};

// What a choice of his set off, as the last chapter of his career tells it.
struct LegacyMemory {
    std::string flag;  // that the choice has set
    std::string text;
    RECORD(LegacyMemory, flag, text)
};

struct LifeTales {
    std::vector<LifeStoryDef> stories;
    std::vector<LifeMomentDef> moments;
    std::vector<LifeProjectDef> projects;  // as they are listed
    std::vector<LegacyMemory> memories;    // what weighs most stands first

    // By id or by number; none when there is no such thing.
    const LifeStoryDef* FindStory(std::string_view id) const;
    const LifeStoryDef* FindStory(int number) const;
    const LifeMomentDef* FindMoment(std::string_view id) const;
    const LifeMomentDef* FindMoment(int number) const;
    const LifeProjectDef* FindProject(std::string_view id) const;
    const LifeProjectDef* FindProject(int number) const;
};
