#include "Life/LifeStoryDirector.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Data/LifeTales.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/OriginService.h"
#include "Life/LifeStories.h"
#include "Life/RelationsService.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeStoryDirector {

constexpr int kSettlingDays = 85;
constexpr int kPatienceDays = 2 * 365;  // of a story that he has begun: no other comes meanwhile
constexpr int kSeasonCap = 2;

uint32_t Mix(uint32_t seed, uint32_t value) {
    uint32_t x = seed ^ (value * 0x9E3779B9u);
    x = (x ^ (x >> 16)) * 0x7FEB352Du;
    x = (x ^ (x >> 15)) * 0x846CA68Bu;
    return x ^ (x >> 16);
}

static uint32_t MixOf(const CareerState& career, int value) {
    return Mix(static_cast<uint32_t>(career.lifeStorySeed), static_cast<uint32_t>(value));
}
uint32_t Score(const CareerState& career, int today, int id) {
    return MixOf(career, today + 131 * id + 997 * career.season);
}

// ---- Which stories are his ----

// Careers from before there were stories have no seed of their own.
static int SeedOf(const PlayerState& player, const CareerState& career) {
    const std::string who = player.firstName + "|" + player.lastName + "|" + player.originId + "|" +
                            career.countryId + "|" + player.homeClubId;
    const uint32_t hash = Hash::Polynomial(who, 17, 31);
    return hash < 2 ? 1 : static_cast<int>(hash);
}

// A general story in four is not in this career at all.
static bool InCareer(const CareerState& career, const LifeStoryDef& story) {
    return story.IsOfOrigin() || story.before || (MixOf(career, story.number) & 3) != 0;
}

static bool FollowsOn(const PlayerState& player, const CareerState& career,
                      const LifeStoryDef& story) {
    if (!story.before) return true;
    const LifeStoryState* before = LifeStoryService::State(career, story.before->number);
    return LifeStoryService::IsOver(before, *story.before) &&
           before->finalChoice == story.afterAnswer &&
           (story.circle != StoryCircle::Partner ||
            before->participant == LifeStoryService::Partner(player));
}

static bool InContext(const PlayerState& player, const CareerState& career, StoryContext context) {
    constexpr int kKnown = 100, kSavings = 1000;
    switch (context) {
        case StoryContext::Any:
            return true;
        case StoryContext::Early:
            return career.season <= 2;
        case StoryContext::Move:  // his own town is no new one, and his parents live there
            return SettlesIn(career) && !OriginService::IsHomeClub(player, career.clubId);
        case StoryContext::Injury:
            return InjuryService::IsInjured(player);
        case StoryContext::LowMorale:
            return player.morale < MoraleService::Low;
        case StoryContext::Fame:
            return player.reputation >= kKnown;
        case StoryContext::Savings:
            return career.season <= 3 && player.money >= kSavings;
        case StoryContext::Veteran:
            return career.season >= 8 || player.ageYears >= 30;
    }
    return false;
}

bool SettlesIn(const CareerState& career) {
    return career.lifeStoryMoveDay > 0 &&
           GameCalendar::TodayOf(&career) - career.lifeStoryMoveDay < kSettlingDays;
}

bool Fits(const PlayerState& player, const CareerState& career, const LifeStoryDef& story) {
    return career.season >= story.minSeason && player.ageYears >= story.minAge &&
           RelationsService::SeasonsTogether(player.relations, career.season) >=
               story.minTogether &&
           LifeStoryService::Available(player, career, story) && FollowsOn(player, career, story) &&
           InContext(player, career, story.context);
}

// ---- The one that is offered ----

namespace {

void Remember(CareerState& career, int story) {
    if (!Contains(career.lifeStoryOfferedIds, story)) career.lifeStoryOfferedIds.push_back(story);
}

void Offer(CareerState& career, int story, int today) {
    career.lifeStoryActiveId = story;
    career.lifeStoryOfferDay = today;
    Remember(career, story);
}

void Drop(CareerState& career, const LifeStoryDef* story) {
    LifeStoryState* state = LifeStoryService::StateOf(career, career.lifeStoryActiveId);
    if (state && !(story && state->step >= story->Parts())) state->closed = true;
    Finish(career);
}

// Two stories were told before there was a director. These words, not shown by themselves, tell
// that they ended with the second answer.
constexpr const char* kSecondEndings[] = {"записанные семейные", "новые маленькие",
                                          "новые занятия"};

void Adopt(CareerState& career) {
    for (const int story : {LifeStoryService::ParentsAlbum, LifeStoryService::SharedEvening}) {
        LifeStoryState* state = LifeStoryService::StateOf(career, story);
        if (!state || state->step < 1) continue;
        Remember(career, story);
        if (state->step < 2 || state->result.empty()) continue;
        state->finalChoice = 0;
        for (const char* words : kSecondEndings)
            if (state->result.find(words) != state->result.npos) state->finalChoice = 1;
    }
}

bool Begin(const PlayerState& player, CareerState& career, int today) {
    constexpr int kFirstOffer = 991;
    if (career.lifeStoryDirectorReady) return false;
    if (career.lifeStorySeed == 0) career.lifeStorySeed = SeedOf(player, career);
    career.lifeStoryLastClub = career.clubId;
    career.lifeStoryNextDay = today + 7 + 7 * static_cast<int>(MixOf(career, kFirstOffer) & 3);
    Adopt(career);
    return career.lifeStoryDirectorReady = true;
}

// Who comes straight back, as from a loan, has nothing to settle into.
bool WasBrieflyAway(const CareerState& career, int today) {
    constexpr int kLongestLoan = 400;
    return career.lifeSettleFromClub == career.clubId &&
           today - career.lifeSettleDay < kLongestLoan;
}

bool FollowCareer(CareerState& career, int today) {
    bool changed = false;
    if (career.lifeStoryLastClub != career.clubId) {
        career.lifeStoryLastClub = career.clubId;
        if (!WasBrieflyAway(career, today)) career.lifeStoryMoveDay = today;
        changed = true;
    }
    if (career.lifeStorySeason != career.season) {
        career.lifeStorySeason = career.season;
        career.lifeStoryStarts = 0;
        changed = true;
    }
    return changed;
}

// What has to wait keeps half of its time for afterwards.
bool KeepTime(const PlayerState& player, CareerState& career, const LifeStoryDef& story,
              int today) {
    const int latest = today - LifeStoryService::OfferDays / 2;
    if (career.lifeStoryOfferDay >= latest ||
        LifeStoryService::WaitsFor(player, career, story).empty())
        return false;
    career.lifeStoryOfferDay = latest;
    return true;
}

// What he has begun waits for him; an offer passes with its circumstances.
bool StillOffered(const PlayerState& player, const CareerState& career, const LifeStoryDef& story,
                  int today) {
    if (!LifeStoryService::Available(player, career, story)) return false;
    const LifeStoryState* state = LifeStoryService::State(career, story.number);
    if (state && (state->closed || state->step >= story.Parts())) return false;
    if (state && state->step > 0)
        return today - std::max(state->readyDay, career.lifeStoryOfferDay) < kPatienceDays;
    return Fits(player, career, story) &&
           today - career.lifeStoryOfferDay < LifeStoryService::OfferDays;
}

const LifeStoryDef* BegunBefore(const PlayerState& player, const CareerState& career,
                                const LifeTales& tales) {
    return FirstOf(tales.stories, [&](const LifeStoryDef& story) {
        const LifeStoryState* state = LifeStoryService::State(career, story.number);
        return state && state->step > 0 && state->step < story.Parts() && !state->closed &&
               LifeStoryService::Available(player, career, story);
    });
}

const LifeStoryDef* Pick(const PlayerState& player, const CareerState& career,
                         const LifeTales& tales, int today, bool ofOrigin) {
    const LifeStoryDef* picked = nullptr;
    uint32_t least = 0;
    for (const LifeStoryDef& story : tales.stories) {
        if (story.IsOfOrigin() != ofOrigin || Contains(career.lifeStoryOfferedIds, story.number) ||
            !InCareer(career, story) || !Fits(player, career, story) ||
            !LifeStoryService::WaitsFor(player, career, story).empty())
            continue;
        const uint32_t score = Score(career, today, story.number);
        if (picked && score >= least) continue;
        picked = &story;
        least = score;
    }
    return picked;
}

}  // namespace

bool Sync(const PlayerState& player, CareerState& career, const LifeTales& tales) {
    if (career.clubId.empty()) return false;
    const int today = GameCalendar::TodayOf(&career);
    bool changed = Begin(player, career, today);
    const bool moves = career.lifeStoryLastClub != career.clubId;
    changed |= FollowCareer(career, today);
    if (career.lifeStoryActiveId != 0) {
        const LifeStoryDef* active = tales.FindStory(career.lifeStoryActiveId);
        changed |= active && KeepTime(player, career, *active, today);
        if (active && !(moves && active->ofTown) && StillOffered(player, career, *active, today))
            return changed;
        Drop(career, active);
        changed = true;
    }
    if (const LifeStoryDef* begun = BegunBefore(player, career, tales)) {
        Offer(career, begun->number, today);
        return true;
    }
    if (today < career.lifeStoryNextDay || career.lifeStoryStarts >= kSeasonCap) return changed;
    career.lifeStoryNextDay = today + 7;
    const LifeStoryDef* next = Pick(player, career, tales, today, true);
    if (!next) next = Pick(player, career, tales, today, false);
    if (next) {
        Offer(career, next->number, today);
        ++career.lifeStoryStarts;
    }
    return true;
}

void Finish(CareerState& career) {
    constexpr int kLeastDays = 56, kMoreWeeks = 9;
    const int told = static_cast<int>(career.lifeStoryOfferedIds.size());
    career.lifeStoryActiveId = 0;
    career.lifeStoryNextDay =
        GameCalendar::TodayOf(&career) + kLeastDays +
        7 * static_cast<int>(MixOf(career, told + 37 * career.season) % kMoreWeeks);
}

bool Dismiss(CareerState& career, int story) {
    if (!career.lifeStoryDirectorReady || story == 0 || career.lifeStoryActiveId != story)
        return false;
    if (LifeStoryState* state = LifeStoryService::StateOf(career, story)) state->closed = true;
    Remember(career, story);
    Finish(career);
    return true;
}

const LifeStoryDef* Visible(const PlayerState& player, const CareerState& career,
                            const LifeTales& tales) {
    const LifeStoryDef* story = tales.FindStory(career.lifeStoryActiveId);
    return story && LifeStoryService::Available(player, career, *story) ? story : nullptr;
}

const LifeStoryDef* JustOver(const CareerState& career, const LifeTales& tales) {
    const int today = GameCalendar::TodayOf(&career);
    return FirstOf(tales.stories, [&](const LifeStoryDef& story) {
        const LifeStoryState* state = LifeStoryService::State(career, story.number);
        return LifeStoryService::IsOver(state, story) && today < state->readyDay;
    });
}

}  // namespace LifeStoryDirector
