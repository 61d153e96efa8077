#include "Flow/Deals/Staff.h"

#include <algorithm>

#include "Core/L.h"
#include "Deals/AgentService.h"
#include "Deals/MarketRoll.h"
#include "Deals/MarketerService.h"
#include "Deals/SponsorService.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Money.h"
#include "Flow/Names.h"
#include "Platform/Text.h"
#include "Press/SocialMessages.h"

namespace GameFlow {

// ---- The markets ----

static std::vector<std::string> KnownSurnames(const CareerState& state) {
    std::vector<std::string> surnames;
    const auto add = [&](const auto& person) { surnames.push_back(Text::Surname(person.name)); };
    const auto addAll = [&](const auto& hired, const auto& offers) {
        if (hired) add(*hired);
        std::for_each(offers.begin(), offers.end(), add);
    };
    addAll(state.agent, state.agentOffers);
    addAll(state.marketer, state.marketerOffers);
    addAll(state.personalCoach, state.trainerOffers);
    return surnames;
}
static StaffMarket MarketFor(Career& career, NameDealer& dealer) {
    return {HomeNameBank(career), career.random, career.content.balance, &dealer,
            KnownSurnames(career.state)};
}

void RollAgentRoster(Career& career) {
    NameDealer dealer(&HomeNameBank(career), career.random);
    AgentService::RollRoster(career.state, career.hero, MarketFor(career, dealer));
}
void RollMarketerRoster(Career& career) {
    NameDealer dealer(&HomeNameBank(career), career.random);
    MarketerService::RollRoster(career.state, career.hero, MarketFor(career, dealer));
}
void RollTrainerRoster(Career& career) {
    NameDealer dealer(&HomeNameBank(career), career.random);
    TrainerService::RollRoster(career.state, career.hero, MarketFor(career, dealer));
    career.state.trainerRollWeek = career.state.week;
}

ReportLines GrowStaff(Career& career) {
    const BalanceConfig& config = career.content.balance;
    ReportLines lines;
    Tell(lines, LineKind::Week, AgentService::Grow(career.state, config));
    Tell(lines, LineKind::Week, MarketerService::Grow(career.state, config));
    return lines;
}

// ---- Hiring and parting ----

static std::string Done(Career& career, std::string line) {
    if (!line.empty()) career.SaveSoon();
    return line;
}

std::string AgentHireBlocker(const Career& career, const AgentState& agent) {
    return AgentService::HireBlocker(agent, career.hero, career.state, career.content.balance);
}
static std::string OldAgentLeft(Career& career, std::string line) {
    if (!line.empty()) SocialMessages::OnLeaveAgent(career.hero.social);
    return Done(career, std::move(line));
}
std::string HireAgent(Career& career, const AgentState& agent) {
    return OldAgentLeft(
        career, AgentService::Hire(agent, career.hero, career.state, career.content.balance));
}
std::string FireAgent(Career& career) {
    return OldAgentLeft(career,
                        AgentService::Fire(career.hero, career.state, career.content.balance));
}

std::string MarketerHireBlocker(const Career& career, const MarketerState& marketer) {
    return MarketerService::HireBlocker(marketer, career.hero, career.state, BrandWeekly(career),
                                        career.content.balance);
}
std::string HireMarketer(Career& career, const MarketerState& marketer) {
    return Done(career, MarketerService::Hire(marketer, career.hero, career.state,
                                              BrandWeekly(career), career.content.balance));
}
std::string FireMarketer(Career& career) {
    return Done(career, MarketerService::Fire(career.hero, career.state, BrandWeekly(career),
                                              career.content.balance));
}

std::string HireTrainer(Career& career, const TrainerState& trainer) {
    return Done(career, TrainerService::Hire(trainer, career.hero, career.state));
}
std::string FireTrainer(Career& career) {
    return Done(career, TrainerService::Fire(career.hero, career.state));
}

// ---- Briefs ----

void SetAgentBrief(Career& career, const AgentBriefService::WhereOption& where) {
    AgentBrief& brief = career.state.agentBrief;
    brief.where = where.where;
    brief.countryId = where.countryId;
    brief.confederation = where.confederation;
    career.SaveSoon();
}
void SetAgentBrief(Career& career, AgentBriefPriority priority) {
    career.state.agentBrief.priority = priority;
    career.SaveSoon();
}
void SetMarketerBrief(Career& career, const MarketerBrief& brief) {
    career.state.marketerBrief = brief;
    career.SaveSoon();
}

bool MarketerSlotBusy(const Career& career, MarketerBriefWhat what) {
    return what != MarketerBriefWhat::Any &&
           SponsorService::ContractIn(career.hero, career.content.sponsors,
                                      static_cast<SponsorCategory>(static_cast<int>(what) - 1));
}

std::string SponsorSourceLine(const Career& career) {
    const auto& marketer = career.state.marketer;
    return marketer ? L::F("{0} вывел на этот контракт.", marketer->name) : "";
}

}  // namespace GameFlow
