#include "Life/LifeStories.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Hero/Closeness.h"
#include "Hero/InjuryService.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeStoryService {

// Who asks questions at breakfast is no longer a baby, and not yet out of the house.
constexpr int kYoungestAsking = 5, kOldestAsking = 12;

// ---- Where it stands ----

// The first two stories are older than the list of all others.
template <class Career>
static auto Find(Career& career, int story) {
    const auto of = [](auto& state) { return state ? &*state : nullptr; };
    if (story == SharedEvening) return of(career.homeStory);
    if (story == ParentsAlbum) return of(career.parentsStory);
    return FirstOf(career.lifeStoryThreads,
                   [story](const auto& state) { return state.id == story; });
}
LifeStoryState* StateOf(CareerState& career, int story) {
    return Find(career, story);
}
const LifeStoryState* State(const CareerState& career, int story) {
    return Find(career, story);
}
bool IsOver(const LifeStoryState* state, const LifeStoryDef& story) {
    return state && state->step >= story.Parts() && !state->closed;
}

LifeStoryState& Ensure(CareerState& career, int story) {
    if (LifeStoryState* state = StateOf(career, story)) return *state;
    const LifeStoryState fresh{story};
    if (story == SharedEvening) return career.homeStory.emplace(fresh);
    if (story == ParentsAlbum) return career.parentsStory.emplace(fresh);
    return career.lifeStoryThreads.push_back(fresh);
}

std::string PartnerName(const PlayerState& player) {
    const RelationFace* partner = RelationsService::FaceOf(player.relations, RelationRole::Partner);
    return partner ? partner->name : "";
}
std::string Partner(const PlayerState& player) {
    const RelationFace* partner = RelationsService::FaceOf(player.relations, RelationRole::Partner);
    return partner && !partner->name.empty()
               ? partner->name + "|" + std::to_string(partner->sinceSeason)
               : "";
}

// ---- Whether it can go on ----

RelationsLine LineOf(StoryCircle circle) {
    return circle == StoryCircle::Parents ? RelationsLine::Parents : RelationsLine::Home;
}

static bool SamePartner(const PlayerState& player, const CareerState& career,
                        const LifeStoryDef& story) {
    const std::string partner = Partner(player);
    const LifeStoryState* state = State(career, story.number);
    return !partner.empty() && player.relations.stage != RelationsStage::None &&
           (!state || state->step < 1 || state->participant == partner);
}

bool Available(const PlayerState& player, const CareerState& career, const LifeStoryDef& story) {
    if (story.IsOfOrigin() && player.originId != story.originId) return false;
    if (story.circle == StoryCircle::Self) return true;
    if (!RelationsService::Speaks(player, career, LineOf(story.circle))) return false;
    if (story.circle == StoryCircle::Partner) return SamePartner(player, career, story);
    if (story.circle != StoryCircle::Child) return true;
    const LifeStoryState* state = State(career, story.number);
    const bool begun = state && state->step > 0;
    return FirstOf(player.relations.faces, [&](const RelationFace& face) {
        const int age = RelationsService::ChildAge(face, career);
        return face.role == RelationRole::Child && age >= kYoungestAsking &&
               (begun || age <= kOldestAsking);
    });
}

std::string WaitsFor(const PlayerState& player, const CareerState& career,
                     const LifeStoryDef& story) {
    if (story.fit && InjuryService::IsInjured(player))
        return L::T("Подождёт, пока ты не поправишься");
    return story.atClub && GameCalendar::IsVacationWeek(career.offseasonWeeksLeft)
               ? L::T("Подождёт до конца отпуска")
               : "";
}

}  // namespace LifeStoryService
