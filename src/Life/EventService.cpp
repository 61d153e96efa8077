// Which situation may come, and which one comes.
#include "Life/EventService.h"

#include <algorithm>
#include <utility>

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Data/BalanceConfig.h"
#include "Data/LifeDefs.h"
#include "Hero/CaptainService.h"
#include "Hero/Closeness.h"
#include "Hero/EventHistory.h"
#include "Hero/InjuryService.h"
#include "Hero/MatchMarkService.h"
#include "Hero/OriginService.h"
#include "Life/LifeStoryDirector.h"
#include "Life/OfferService.h"
#include "Life/RelationsService.h"
#include "Life/Things.h"
#include "Platform/Hash.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"
#include "Season/CalendarService.h"
#include "World/PeopleMemory.h"

namespace EventService {

namespace {

constexpr int kFamousFollowers = 20000;
constexpr int kFollowUpWaitDays = 182;
constexpr int kSeasonStartWeeks = 12;
constexpr int kSeenMatches = 5;
constexpr int kLastInjuryWeeks = 2;
constexpr int kYear = 365;
constexpr int kFather = 25;  // of a child that goes to school

bool SeasonJustStarted(const CareerState& career) {
    return career.offseasonWeeksLeft > 0 || career.week <= kSeasonStartWeeks;
}

bool HasFormerClub(const CareerState& career) {
    return std::any_of(career.history.begin(), career.history.end(),
                       [&](const SeasonRecord& season) {
                           return MatchMarkService::WasHisClub(career, season.clubId);
                       });
}

bool WonWithClub(const CareerState& career) {
    return std::any_of(
        career.history.begin(), career.history.end(), [&](const SeasonRecord& season) {
            return season.TrophiesThat(
                       [&](const TrophyWon& won) { return won.clubId == career.clubId; }) > 0;
        });
}

bool JustRelegated(const CareerState& career) {
    const SeasonRecord* last = nullptr;
    for (const SeasonRecord& season : career.history)
        if (!last || season.season >= last->season) last = &season;
    return SeasonJustStarted(career) && last && last->relegated && last->clubId == career.clubId;
}

bool PostedLately(const PlayerState& player, const CareerState& career) {
    return std::any_of(player.social.posts.begin(), player.social.posts.end(),
                       [&](const HeroPost& post) { return career.weeksLived - post.week < 3; });
}

bool IsFit(const PlayerState& player, const CareerState& career) {
    return !InjuryService::IsInjured(player) &&
           !GameCalendar::IsVacationWeek(career.offseasonWeeksLeft);
}

bool IsOpen(EventGate gate, const EventContext& ctx) {
    const bool inSeason = ctx.career.offseasonWeeksLeft < 1;
    switch (gate) {
        case EventGate::Fit:
            return IsFit(ctx.player, ctx.career);
        case EventGate::InSeason:
            return inSeason;
        case EventGate::Offseason:
            return !inSeason;
        case EventGate::Playing:
            return inSeason && IsFit(ctx.player, ctx.career) && ctx.career.benchWeeksInRow <= 1;
        case EventGate::Continental:
            return ctx.situation && ctx.situation->clubInContinental;
        case EventGate::Holiday:
            return GameCalendar::IsVacationWeek(ctx.career.offseasonWeeksLeft) &&
                   ctx.national.tournamentId.empty();
        case EventGate::Saturday:
            return ctx.situation && ctx.situation->playsSaturday;
        case EventGate::Seen:
            return ctx.player.totals.matches >= kSeenMatches;
        case EventGate::Settled:
            return GameCalendar::TodayOf(&ctx.career) - ctx.career.clubArrivalDay >= kYear;
        case EventGate::GrownRival:
            return ctx.situation && ctx.situation->rivalAge >= kFather;
        case EventGate::HomeMatch:
            return ctx.situation && ctx.situation->atHome == true;
        case EventGate::AwayMatch:
            return ctx.situation && ctx.situation->atHome == false;
    }
    return false;
}

// These situations happen in its hotel and on its plane.
bool MeetsNationalTeam(const NationalState& national) {
    return national.calledUp && national.MatchPending();
}

// Nothing else reaches him there. Hurt, he has stayed at home.
bool IsAwayWithCountry(const EventContext& ctx) {
    const NationalState& national = ctx.national;
    return national.calledUp && !InjuryService::IsInjured(ctx.player) &&
           (national.MatchPending() || !national.tournamentId.empty());
}

bool MatchesPlace(const EventDef& def, const EventContext& ctx) {
    if (def.requiresNationalCall && !MeetsNationalTeam(ctx.national)) return false;
    if (def.requiresHomeClub && !OriginService::IsHomeClub(ctx.player, ctx.career.clubId))
        return false;
    if (def.place == EventPlace::ForeignTongue) return ctx.foreignTongue;
    return def.place == EventPlace::Anywhere || ctx.abroad == (def.place == EventPlace::AbroadOnly);
}

bool MatchesOrigin(const EventDef& def, const PlayerState& player) {
    if (player.originId.empty()) return def.originIds.empty();
    return !Contains(def.excludedOrigins, player.originId) &&
           (def.originIds.empty() || Contains(def.originIds, player.originId));
}

// Without the line only an event that doesn't ask for one fits.
bool InWindow(float line, float least, float most) {
    return RelationsService::Has(line) ? line >= least && line <= most : least <= 0 && most >= 1;
}

bool BringsChild(const EventDef& def) {
    return std::any_of(def.options.begin(), def.options.end(),
                       [](const EventOption& option) { return option.addsChild; });
}

// The last one has left the cot.
bool HasRoomForChild(const EventContext& ctx) {
    constexpr int kOutOfCot = 2;
    const RelationsState& relations = ctx.player.relations;
    return RelationsService::ChildCount(relations) < RelationsService::MaxChildren &&
           std::none_of(relations.faces.begin(), relations.faces.end(),
                        [&](const RelationFace& face) {
                            return face.role == RelationRole::Child &&
                                   RelationsService::ChildAge(face, ctx.career) < kOutOfCot;
                        });
}

bool MatchesRelations(const EventDef& def, const EventContext& ctx) {
    const RelationsState& relations = ctx.player.relations;
    if (def.requiresStage != StageGate::Any &&
        static_cast<int>(def.requiresStage) != static_cast<int>(relations.stage) + 1)
        return false;
    const int age = ctx.player.ageYears;
    if ((def.minAge > 0 && age < def.minAge) || (def.maxAge > 0 && age > def.maxAge)) return false;
    const int together = RelationsService::SeasonsTogether(relations, ctx.career.season);
    if (together < def.minTogether || (def.maxTogether > 0 && together > def.maxTogether))
        return false;
    if (def.children >= 0 && RelationsService::ChildrenTogether(relations) != def.children)
        return false;
    if (BringsChild(def) && !HasRoomForChild(ctx)) return false;
    if (!InWindow(relations.parents, def.minParents, def.maxParents) ||
        !InWindow(relations.home, def.minHome, def.maxHome))
        return false;
    // A broken line can be mended once its silence is over.
    const int today = GameCalendar::TodayOf(&ctx.career);
    const auto reconcilable = [&](int frozenUntil) {
        return frozenUntil >= 0 && today >= frozenUntil;
    };
    return (!def.requiresParentsLost || reconcilable(relations.parentsFrozenUntilDay)) &&
           (!def.requiresHomeLost || reconcilable(relations.homeFrozenUntilDay));
}

template <class Test>
bool AnyText(const EventDef& def, Test test) {
    return test(def.title) || test(def.text) ||
           std::any_of(def.options.begin(), def.options.end(), [&](const EventOption& option) {
               return test(option.text) || test(option.effect.resultText);
           });
}

// Whom he sees: after a divorce they are silent for a while.
bool HasChild(const EventContext& ctx, int from) {
    constexpr int kSmall = 10;
    if (!RelationsService::Speaks(ctx.player, ctx.career, RelationsLine::Home)) return false;
    return FirstOf(ctx.player.relations.faces, [&](const RelationFace& face) {
        const int age = RelationsService::ChildAge(face, ctx.career);
        return face.role == RelationRole::Child && age >= from && age < kSmall;
    });
}

// Its text names the rival. The names of the placeholders are not shown.
bool RequiresRival(const EventDef& def) {
    return AnyText(def, [](const std::string& text) {
        return text.find("{имя}") != std::string::npos ||
               text.find("{уровень}") != std::string::npos;
    });
}

bool GrantsCaptain(const EventDef& def) {
    return std::any_of(def.options.begin(), def.options.end(),
                       [](const EventOption& option) { return option.effect.grantsCaptain; });
}

bool BringsStaff(const EventOption& option, const EventContext& ctx) {
    if (option.grantsLifestyleId.empty()) return false;
    const LifestyleItemDef* item = LifestyleService::Find(ctx.lifestyle, option.grantsLifestyleId);
    return item && LifestyleKinds::IsStaff(item->category);
}

// Nobody comes to work for him whom he couldn't take on.
bool HasWorkToGive(const EventDef& def, const EventContext& ctx) {
    return std::all_of(def.options.begin(), def.options.end(), [&](const EventOption& option) {
        return !BringsStaff(option, ctx) || IsOptionVisible(option, {ctx.player, ctx.lifestyle});
    });
}

bool HasWorkedForHim(const PlayerState& player, const std::string& id) {
    return std::any_of(player.chronicle.begin(), player.chronicle.end(),
                       [&](const LifeRecord& record) { return record.id == id; });
}

// Nobody comes with a business that he couldn't take part in now.
bool CanTakeOffer(const EventDef& def, const EventContext& ctx) {
    const auto offers = [](const EventOption& option) { return !option.offersDepositId.empty(); };
    return !OfferService::IsDeferred(ctx.career, def.id) &&
           OfferService::Affordable(def, ctx.lifestyle, ctx.weeklyNet, ctx.player.money) &&
           (std::none_of(def.options.begin(), def.options.end(), offers) ||
            std::any_of(def.options.begin(), def.options.end(), [&](const EventOption& option) {
                return offers(option) && IsOptionVisible(option, {ctx.player, ctx.lifestyle});
            }));
}

// Who said "in a year" is asked again, whoever was left may be left again, and whoever has worked
// for him may come back.
bool Returns(const EventDef& def, const EventContext& ctx) {
    return std::any_of(def.options.begin(), def.options.end(), [&](const EventOption& option) {
        return option.TurnsHisLife() ||
               (BringsStaff(option, ctx) && HasWorkedForHim(ctx.player, option.grantsLifestyleId));
    });
}

bool WornOut(const EventDef& def, const EventContext& ctx) {
    constexpr int kAsksForWork = 3;  // who refuses the first of a kind would never meet the others
    int most = ctx.config.eventMaxRepeats;
    if (most <= 0 || def.oncePerCareer) return false;
    if (std::any_of(def.options.begin(), def.options.end(),
                    [&](const EventOption& option) { return BringsStaff(option, ctx); }))
        most = std::max(most, kAsksForWork);
    return EventHistory::Count(ctx.career, def.id) >= most && !Returns(def, ctx);
}

StageGate MovesTo(const EventDef& def) {
    for (const EventOption& option : def.options)
        if (option.movesStage != StageGate::Any) return option.movesStage;
    return StageGate::Any;
}

}  // namespace

const EventDef* Find(const Pool& pool, std::string_view id) {
    return FindById(pool, id);
}

bool MatchesNeed(EventNeed need, const EventContext& ctx) {
    const CareerState& career = ctx.career;
    const EventSituation* now = ctx.situation;
    switch (need) {
        case EventNeed::None:
            return true;
        case EventNeed::Injured:
            return InjuryService::IsInjured(ctx.player);
        case EventNeed::Recovering:
            return InjuryService::IsInjured(ctx.player) &&
                   ctx.player.injuryWeeksLeft <= kLastInjuryWeeks;
        case EventNeed::Bench:
            return career.benchWeeksInRow > 1;
        case EventNeed::Child:
            return HasChild(ctx, 0);
        case EventNeed::AskingChild:
            return HasChild(ctx, 3);
        case EventNeed::FormerClub:
            return HasFormerClub(career);
        case EventNeed::FormerClubOpponent:
            return now && MatchMarkService::WasHisClub(career, now->opponentId);
        case EventNeed::RecentMove:
            return LifeStoryDirector::SettlesIn(career);
        case EventNeed::Summer: {
            const int month = MonthOf(GameCalendar::FromDay(GameCalendar::TodayOf(&career)));
            return month >= 5 && month <= 9;
        }
        case EventNeed::TopFlight:
            return SeasonService::Tier(career.leagueId) == 1;
        case EventNeed::Trophy:
            return WonWithClub(career);
        case EventNeed::Lodger:
            return !LifestyleService::Active(ctx.player, ctx.lifestyle, LifestyleCategory::Housing);
        case EventNeed::Agent:
            return career.agent.has_value();
        case EventNeed::Followers:
            return ctx.player.social.followers >= kFamousFollowers;
        case EventNeed::RecentPost:
            return PostedLately(ctx.player, career);
        case EventNeed::ClubInterest:
            return now && !now->interestedClub.empty();
        case EventNeed::RecordNear:
            return now && now->goalsToLeagueRecord >= 1 && now->goalsToLeagueRecord <= 3;
        case EventNeed::ScoredLastMatch:
            return now && now->lastMatchGoals > 0;
        case EventNeed::ScoredVsFormerClub:
            return now && now->lastMatchGoals > 0 &&
                   MatchMarkService::WasHisClub(career, now->lastMatchOpponentId);
        case EventNeed::NewOwner:
            return now && now->clubNewOwner && SeasonJustStarted(career);
        case EventNeed::Relegated:
            return JustRelegated(career);
        case EventNeed::TransferWindow:
            return CalendarService::TransferWindowOpen(
                GameCalendar::FromDay(GameCalendar::TodayOf(&career)));
        case EventNeed::UnknownCoach:
            return !PeopleMemory::KnowsCoach(career, career.coach.name);
        case EventNeed::NewCoach:
            return MatchesNeed(EventNeed::RecentMove, ctx) &&
                   MatchesNeed(EventNeed::UnknownCoach, ctx);
    }
    return false;
}

bool MatchesGates(const EventDef& def, const EventContext& ctx) {
    return (def.requiresNationalCall || !IsAwayWithCountry(ctx)) &&
           (!def.rollsInjury || IsOpen(EventGate::Fit, ctx)) && CanTakeOffer(def, ctx) &&
           std::all_of(def.gates.begin(), def.gates.end(),
                       [&](EventGate gate) { return IsOpen(gate, ctx); });
}

bool IsEligible(const EventDef& def, const EventContext& ctx) {
    const CareerState& career = ctx.career;
    if (!def.IsUsable() || !MatchesNeed(def.need, ctx) || !MatchesGates(def, ctx) ||
        !MatchesPlace(def, ctx))
        return false;
    // Whoever was told "later" comes even so.
    const int latest = OfferService::WasPutOff(career, def.id) ? 0 : def.maxSeason;
    if (career.season < def.minSeason || (latest > 0 && career.season > latest)) return false;
    if (!def.requiresFlag.empty() && !Contains(career.eventFlags, def.requiresFlag)) return false;
    if (!def.excludesFlag.empty() && Contains(career.eventFlags, def.excludesFlag)) return false;
    // He trains and plays in it.
    if (RequiresRival(def) && (!career.rival.Exists() || career.rival.IsInjured())) return false;
    const int reputation = ctx.player.reputation;
    if (reputation < def.minReputation || (def.maxReputation > 0 && reputation > def.maxReputation))
        return false;
    if (def.oncePerCareer && Contains(career.seenEventIds, def.id)) return false;
    if (def.ofPlainParents && career.father.key > 0 && !career.father.pupil) return false;
    if (!MatchesOrigin(def, ctx.player) || !MatchesRelations(def, ctx)) return false;
    if (!HasWorkToGive(def, ctx)) return false;
    return std::count_if(def.options.begin(), def.options.end(), [&](const EventOption& option) {
               return IsOptionVisible(option, {ctx.player, ctx.lifestyle});
           }) > 1;
}

const EventDef* Pick(const Pool& pool, const EventContext& ctx, EventTiming timing,
                     Random& random) {
    const bool canLead = CaptainService::CanWearArmband(ctx.career, ctx.player, ctx.config);
    std::vector<const EventDef*> eligible;
    for (const EventDef& def : pool)
        if (def.timing == timing && !def.directedOnly && !def.followUpOnly &&
            (canLead || !GrantsCaptain(def)) && !WornOut(def, ctx) && IsEligible(def, ctx))
            eligible.push_back(&def);
    const EventDef* drawn = EventHistory::Pick(
        eligible, ctx.career, ctx.config.eventRepeatSeasons, random, [&](const EventDef& def) {
            return def.originIds.empty() ? def.weight : def.weight * ctx.config.originEventWeight;
        });
    // He meets nobody as he met the last one while there are other ways to meet.
    for (const EventDef* other : eligible)
        if (MovesTo(*other) != StageGate::Any && MovesTo(*other) == MovesTo(*drawn) &&
            EventHistory::Count(ctx.career, other->id) < EventHistory::Count(ctx.career, drawn->id))
            drawn = other;
    return drawn;
}

const EventDef* InTurn(const Pool& pool, const EventContext& ctx, std::string_view id) {
    const EventDef* next = Find(pool, id);
    if (!next) return nullptr;
    // Of those that he has met as often, each club has its own: or every career would begin alike.
    const auto turn = [&](const EventDef& def) {
        return std::pair(EventHistory::Count(ctx.career, def.id),
                         Hash::Fnv1a(ctx.career.clubId, Hash::Fnv1a(def.id)));
    };
    for (const EventDef& def : pool)
        if (def.turnsWith == id && (turn(def) < turn(*next) || !MatchesGates(*next, ctx)) &&
            MatchesPlace(def, ctx) && MatchesNeed(def.need, ctx) && MatchesGates(def, ctx))
            next = &def;
    return next;
}

const EventDef* DueFollowUp(const Pool& pool, const EventContext& ctx, CareerState& career,
                            EventTiming timing) {
    const int today = GameCalendar::TodayOf(&career);
    std::vector<EventFollowUp>& waiting = career.eventFollowUps;
    std::vector<EventFollowUp> postponed;
    const EventDef* due = nullptr;
    while (!due) {
        const auto next =
            std::min_element(waiting.begin(), waiting.end(),
                             [](const EventFollowUp& one, const EventFollowUp& other) {
                                 return one.dueDay < other.dueDay;
                             });
        if (next == waiting.end() || next->dueDay > today) break;
        const EventFollowUp followUp = *next;
        waiting.erase(next);
        const EventDef* def = Find(pool, followUp.id);
        if (!def) continue;
        if (def->ofCoach && !followUp.coach.empty() && followUp.coach != career.coach.name)
            continue;
        const bool itsTime = def->timing == timing;
        if (!(itsTime && MatchesGates(*def, ctx)) && today - followUp.dueDay <= kFollowUpWaitDays)
            postponed.push_back(followUp);
        else if (itsTime && IsEligible(*def, ctx)) {
            due = def;
            career.followUpWage = followUp.wage;
        }
    }
    waiting.insert(waiting.end(), postponed.begin(), postponed.end());
    return due;
}

void LeaveClub(const Pool& pool, CareerState& career) {
    // Whatever the game brings about itself is a matter of his club: a rival, the armband, a wage.
    const auto isOfClub = [&](const std::string& id) {
        const EventDef* def = Find(pool, id);
        return def && (def->ofClub || def->directedOnly);
    };
    if (isOfClub(career.pendingEventId)) career.pendingEventId.clear();
    career.pendingInterviewId.clear();
    std::erase_if(career.eventFollowUps,
                  [&](const EventFollowUp& followUp) { return isOfClub(followUp.id); });
}

void ForgetRival(const Pool& pool, CareerState& career) {
    const auto isOfRival = [&](const std::string& id) {
        const EventDef* def = Find(pool, id);
        return def && RequiresRival(*def);
    };
    if (isOfRival(career.pendingEventId)) career.pendingEventId.clear();
    std::erase_if(career.eventFollowUps,
                  [&](const EventFollowUp& followUp) { return isOfRival(followUp.id); });
}

}  // namespace EventService
