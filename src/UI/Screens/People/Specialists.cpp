#include "UI/Screens/People/Specialists.h"

#include "Core/Gate.h"
#include "Core/L.h"
#include "Deals/MarketerService.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Deals/Window.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"

using namespace Parts;

// ---- Words ----

std::string RoleName(PeopleRole role) {
    return L::T(role == PeopleRole::Agent      ? "Агент"
                : role == PeopleRole::Marketer ? "Маркетолог"
                                               : "Тренер");
}

std::string TrainerGains(const Specialist& trainer, int heroAge) {
    const float bonus =
        TrainerService::EffectiveBonus(std::get<TrainerState>(trainer.state), heroAge);
    return L::F("Недельный XP +{0:P0} · матчевый XP +{1:P0}", bonus,
                TrainerService::MatchShare * bonus);
}

namespace {

std::string LackForBrands(const Career& career, const CareerState& staff) {
    const int need = MarketerService::NeededReputation(staff, career.content.balance);
    const int has = career.hero.reputation;
    return has < need ? L::F("Для новых брендов: {0}", Gate::ReputationSoft(need, has)) : "";
}

struct Work {
    std::string text;
    Tone tone = Tone::Good;
};

Work WorkOfMarketer(const Career& career) {
    const CareerState& state = career.state;
    if (!state.pendingSponsorId.empty()) return {L::T("Предложение бренда ждёт решения")};
    if (GameFlow::MarketerSlotBusy(career, state.marketerBrief.what))
        return {L::T("Поиск ждёт: категория занята"), Tone::Warn};
    const std::string lack = LackForBrands(career, state);
    return lack.empty() ? Work{L::T("Поиск брендов настроен")} : Work{lack, Tone::Warn};
}

Work WorkOfAgent(Career& career) {
    if (career.state.hasPreContract)
        return {Text::UpperFirst(L::T("летом ты уходишь")), Tone::Plain};
    if (GameFlow::LastWindowOver(career))
        return {Text::UpperFirst(L::T("идёт последний сезон")), Tone::Plain};
    const AgentBrief& brief = career.state.agentBrief;
    const std::vector<AgentBriefService::WhereOption> here = {
        {brief.where, brief.countryId, brief.confederation, {}}};
    if (brief.where != AgentBriefWhere::Any &&
        AgentBriefService::Fitting(GameFlow::MarketOf(career), here).front() == 0)
        return {L::T("По поручению нет подходящих клубов"), Tone::Warn};
    if (brief.priority != AgentBriefPriority::None)
        return {L::F("Приоритет: {0}", AgentBriefService::PriorityName(brief.priority))};
    return {L::T("Ищет подходящие клубы")};
}

Work WorkOf(Career& career, PeopleRole role) {
    if (role == PeopleRole::Agent) return WorkOfAgent(career);
    if (role == PeopleRole::Marketer) return WorkOfMarketer(career);
    if (TrainerService::WeeklyXpBonus(career.state, career.hero) <= 0)
        return {L::T("Возрастная специализация уже не даёт прибавки"), Tone::Warn};
    return {L::T("Помогает на тренировках и в матчах")};
}

}  // namespace

void AddWorkStatus(Element& parent, Career& career, PeopleRole role) {
    const Work work = WorkOf(career, role);
    Status(parent, work.text, work.tone);
}

void AddTopBrands(Element& parent, const Specialist& marketer) {
    Fact(parent, L::T("Бренды высшего уровня"),
         L::T(GameFlow::ReachesTopBrands(marketer) ? "Придут, если выполнишь условия"
                                                   : "Недоступны"),
         {.words = true});
}

void AddLackForBrands(Element& parent, const Career& career, const Specialist& marketer) {
    CareerState with;
    if (!marketer.isNewcomer) with.marketer = std::get<MarketerState>(marketer.state);
    const std::string lack = LackForBrands(career, with);
    if (!lack.empty()) Label(parent, Type::Note, lack, Tone::Warn);
}

// ---- Their faces ----

// Whoever works for him is known to him already.
StaffFaces::StaffFaces(const Career& career, PeopleRole role) {
    Portraits::UsedFaces used;
    const auto meet = [&](const Specialist& person) {
        places.try_emplace(person.id, Portraits::StaffPlace(role, person.name, &used));
    };
    if (const auto hired = GameFlow::HiredPerson(career, role)) meet(*hired);
    for (const Specialist& person : GameFlow::Candidates(career, role))
        meet(person);
}

void StaffFaces::Show(Element& host, const Specialist& person) const {
    Portraits::RenderStaffPortrait(host, person.role, places.at(person.id), person.Age());
}
