#include "Life/LifeDeedService.h"

#include <algorithm>
#include <utility>

#include "Context/GameCalendar.h"
#include "Life/FreeTimeService.h"
#include "Life/LifeMomentService.h"
#include "Life/LifeProjectService.h"
#include "Life/LifeStories.h"
#include "Life/LifeStoryDirector.h"
#include "Life/LifeStoryService.h"
#include "Life/LifeSupportService.h"
#include "Life/SavingsGoalService.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeDeedService {

using enum LifeDeedSource;
using enum LifeDeedStatus;

constexpr int kNewsDays = 8 * 7;
constexpr size_t kKept = 60;

bool IsOpen(const LifeDeedState& deed) {
    return deed.status == New || deed.status == Seen;
}
static bool IsNews(const LifeDeedState& deed) {  // nothing is asked of him
    return deed.source != Story && deed.source != Project && deed.source != Moment;
}

namespace {

// The same matter is one deed for ever; each of its stages has a version and opens it again.
struct Matter {
    LifeDeedSource source;
    int id = 0;
    std::string text = {};
    int version = 1, priority = 1;

    std::string Key() const {
        return std::to_string(static_cast<int>(source)) + ":" + std::to_string(id) + ":" + text;
    }
};

LifeDeedState* Find(CareerState& career, std::string_view key) {
    return FirstOf(career.lifeDeeds, [key](const auto& deed) { return deed.key == key; });
}

LifeDeedState& Raise(CareerState& career, const Matter& matter, int day) {
    const std::string key = matter.Key();
    LifeDeedState* deed = Find(career, key);
    if (!deed)
        return career.lifeDeeds.push_back({key, matter.source, matter.id, matter.text,
                                           matter.version, New, day, matter.priority});
    if (deed->version < matter.version) {
        deed->status = New;
        deed->day = day;
        deed->version = matter.version;
    }
    return *deed;
}

template <class Judge>  // judge(deed): what has become of it; an open status leaves it alone
void CloseOf(CareerState& career, LifeDeedSource source, Judge judge) {
    for (LifeDeedState& deed : career.lifeDeeds) {
        if (deed.source != source || !IsOpen(deed)) continue;
        const LifeDeedStatus status = judge(deed);
        if (status == Done || status == Expired) deed.status = status;
    }
}

// ---- Stories: a deed for the first decision, and again for the second ----

void FollowStory(const LifeContext& life, int today) {
    CareerState& career = life.career;
    const LifeStoryDef* told = LifeStoryDirector::Visible(life.player, career, life.tales);
    CloseOf(career, Story, [&](const LifeDeedState& deed) {
        const LifeStoryDef* story = life.tales.FindStory(deed.refId);
        const LifeStoryState* state = LifeStoryService::State(career, deed.refId);
        if (story && LifeStoryService::IsOver(state, *story)) return Done;
        const bool begun = state && state->step > 0;
        if (told && deed.refId == career.lifeStoryActiveId)
            return begun && today < state->readyDay ? Done : deed.status;
        return begun && !state->closed ? Done : Expired;
    });
    if (!told) return;
    const LifeStoryState* state = LifeStoryService::State(career, told->number);
    if (state && (state->closed || state->step >= told->Parts() || today < state->readyDay)) return;
    Raise(career, {Story, career.lifeStoryActiveId, {}, state ? state->step + 1 : 1, 3}, today);
}

// ---- Moments ----

void FollowMoment(CareerState& career) {
    CloseOf(career, Moment, [&](const LifeDeedState& deed) {
        if (deed.refId == career.lifeMomentActiveId && deed.version == career.lifeMomentOfferDay)
            return deed.status;
        const auto& log = career.lifeMomentLog;
        const auto last = std::find_if(log.rbegin(), log.rend(),
                                       [&](const auto& moment) { return moment.id == deed.refId; });
        return last != log.rend() && last->choice >= 0 ? Done : Expired;
    });
    const int day = career.lifeMomentOfferDay;
    if (career.lifeMomentActiveId != 0)
        Raise(career, {Moment, career.lifeMomentActiveId, {}, day, 3}, day);
}

// ---- Projects ----

void CloseProjects(const LifeContext& life) {
    CareerState& career = life.career;
    CloseOf(career, Project, [&](const LifeDeedState& deed) {
        const LifeProjectDef* project = life.tales.FindProject(deed.refId);
        const auto* state = project ? LifeProjectService::State(career, *project) : nullptr;
        return !state || state->paused || state->step + 1 != deed.version ||
                       LifeProjectService::Step(life.player, career, *project) > 2
                   ? Done
                   : deed.status;
    });
}

void FollowProjects(const LifeContext& life, int today) {
    CareerState& career = life.career;
    CloseProjects(life);
    for (const LifeProjectDef& project : life.tales.projects) {
        if (!LifeProjectService::IsReady(life, project)) continue;
        const int step = LifeProjectService::State(career, project)->step + 1;
        LifeDeedState& deed = Raise(career, {Project, project.number, {}, step, 2}, today);
        if (IsOpen(deed)) continue;
        // It was paused or planned anew, and its step still waits for him.
        deed.status = New;
        deed.day = today;
        deed.version = step;
    }
}

// ---- News ----

// What he has seen to himself calls for him no longer.
void CloseNews(const LifeContext& life) {
    CareerState& career = life.career;
    CloseOf(career, Support, [&](const LifeDeedState& deed) {
        const auto* help =
            LifeSupportService::State(life.player, static_cast<LifeSupport>(deed.refId));
        return help && help->weeksLeft > 0 ? Done : deed.status;
    });
    CloseOf(career, Plan,
            [&](const LifeDeedState& deed) { return career.lifePlanActive ? Done : deed.status; });
    CloseOf(career, Goal, [&](const LifeDeedState& deed) {
        const bool isGoal = deed.refId == career.lifeGoalKind && deed.refText == career.lifeGoalRef;
        return isGoal ? deed.status : Done;
    });
}

void SettleNews(CareerState& career, int today) {
    for (LifeDeedState& deed : career.lifeDeeds)
        if (IsNews(deed) && IsOpen(deed) && (deed.status == Seen || today - deed.day > kNewsDays))
            deed.status = Done;
}

void Prune(CareerState& career) {
    auto closed = History(career);
    while (career.lifeDeeds.size() > kKept && !closed.empty()) {
        career.lifeDeeds.erase(static_cast<size_t>(career.lifeDeeds.IndexOf(closed.back())));
        closed.pop_back();
    }
}

// Something that may happen again, any day.
void Report(CareerState& career, LifeDeedSource source, int id, int priority,
            std::string text = {}) {
    const int today = GameCalendar::TodayOf(&career);
    Raise(career, {source, id, std::move(text), today, priority}, today);
}

}  // namespace

void Week(const LifeContext& life, const LifeMomentContext& context) {
    CareerState& career = life.career;
    const int today = GameCalendar::TodayOf(&career);
    LifeStoryDirector::Sync(life.player, career, life.tales);
    FollowStory(life, today);
    LifeMomentService::Week(life.player, career, context, life.config, life.tales);
    FollowMoment(career);
    FollowProjects(life, today);
    FollowGoal(life);
    SettleNews(career, today);
    if (!career.lifeDeedsSeeded) {
        for (LifeDeedState& deed : career.lifeDeeds)
            if (deed.status == New) deed.status = Seen;
        career.lifeDeedsSeeded = true;
    }
    Prune(career);
}

void Refresh(const LifeContext& life) {
    if (!life.career.lifeDeedsSeeded) return;
    FollowStory(life, GameCalendar::TodayOf(&life.career));
    LifeMomentService::CloseIfOver(life.player, life.career, life.tales);
    FollowMoment(life.career);
    CloseProjects(life);
    SavingsGoalService::ClearIfAchieved(life);
    CloseNews(life);
}

void FollowGoal(const LifeContext& life) {
    if (SavingsGoalService::Week(life))
        Report(life.career, Goal, life.career.lifeGoalKind, 2, life.career.lifeGoalRef);
}

// ---- What happened to him ----

// One deed a day for each venture.
void OnDeposit(CareerState& career, const std::string& itemId, DepositService::Outcome outcome,
               int64_t back, int64_t stake) {
    const int today = GameCalendar::TodayOf(&career);
    const bool burned = outcome == DepositService::Outcome::Burned;
    const Matter matter{Deposit, 0, itemId + "@" + std::to_string(today), 1, burned ? 2 : 1};
    if (Find(career, matter.Key())) return;
    LifeDeedState& deed = Raise(career, matter, today);
    deed.refText = itemId;
    deed.outcome = static_cast<int>(outcome);
    deed.amount = back;
    deed.stake = stake;
}

std::vector<LifeSupport> SupportEnding(const PlayerState& player) {
    std::vector<LifeSupport> ending;
    for (const LifeSupportState& state : player.lifeSupport)
        if (state.weeksLeft == 1) ending.push_back(static_cast<LifeSupport>(state.kind));
    return ending;
}

void OnSupportEnded(CareerState& career, const std::vector<LifeSupport>& ended) {
    for (const LifeSupport kind : ended)
        Report(career, Support, static_cast<int>(kind), 1);
}
void OnPlanEnded(CareerState& career, FreeTimeActivity kind) {
    Report(career, Plan, static_cast<int>(kind), 1);
}
void OnMemento(CareerState& career, enum Memento memento) {
    Raise(career, {LifeDeedSource::Memento, static_cast<int>(memento), {}, 1, 2},
          GameCalendar::TodayOf(&career));
}

// ---- The list ----

// Not while it waits for his next free evening, or for money that he has spent elsewhere.
static bool Calls(const LifeContext& life, const LifeDeedState& deed) {
    if (!IsOpen(deed)) return false;
    const LifeStoryDef* story = deed.source == Story ? life.tales.FindStory(deed.refId) : nullptr;
    if (story) return LifeStoryService::BlockReason(life.player, life.career, *story).empty();
    const LifeProjectDef* project =
        deed.source == Project ? life.tales.FindProject(deed.refId) : nullptr;
    if (project) return LifeProjectService::IsReady(life, *project);
    return deed.source != Goal || SavingsGoalService::BlockReason(life).empty();
}

static std::vector<const LifeDeedState*> Sorted(const CareerState& career, bool open) {
    std::vector<const LifeDeedState*> deeds;
    for (const LifeDeedState& deed : career.lifeDeeds)
        if (IsOpen(deed) == open) deeds.push_back(&deed);
    std::stable_sort(deeds.begin(), deeds.end(), [open](const auto* one, const auto* other) {
        return open && one->priority != other->priority ? one->priority > other->priority
                                                        : one->day > other->day;
    });
    return deeds;
}
// Help that has run out is one matter, whichever it was.
std::vector<const LifeDeedState*> Open(const LifeContext& life) {
    auto open = Sorted(life.career, true);
    std::erase_if(open, [&, told = false](const LifeDeedState* deed) mutable {
        return !Calls(life, *deed) || (deed->source == Support && std::exchange(told, true));
    });
    return open;
}
std::vector<const LifeDeedState*> History(const CareerState& career) {
    return Sorted(career, false);
}
const LifeDeedState* Top(const LifeContext& life) {
    const auto open = Open(life);
    return open.empty() ? nullptr : open.front();
}

bool HasNew(const LifeContext& life) {
    const auto& deeds = life.career.lifeDeeds;
    return std::any_of(deeds.begin(), deeds.end(), [&](const LifeDeedState& deed) {
        return deed.status == New && Calls(life, deed);
    });
}

bool MarkSeen(CareerState& career, std::string_view key) {
    const LifeDeedState* seen = Find(career, key);
    bool changed = false;
    for (LifeDeedState& deed : career.lifeDeeds)
        if (seen && deed.status == New &&
            (&deed == seen || (seen->source == Support && deed.source == Support))) {
            deed.status = Seen;
            changed = true;
        }
    return changed;
}

}  // namespace LifeDeedService
