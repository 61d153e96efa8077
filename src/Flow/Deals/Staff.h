// The people who work for the hero: agent, marketer, personal coach. The markets that they come
// from, hiring and parting.
#pragma once

#include <string>

#include "Deals/AgentBriefService.h"
#include "Records/Report.h"

struct Career;
struct TrainerState;

namespace GameFlow {

void RollAgentRoster(Career& career);
void RollTrainerRoster(Career& career);
void RollMarketerRoster(Career& career);
// A year with him has taught them something; the lines of it.
ReportLines GrowStaff(Career& career);

// ---- Hiring and parting: the line of it, empty when it can't be ----
std::string AgentHireBlocker(const Career& career, const AgentState& agent);
std::string HireAgent(Career& career, const AgentState& agent);
std::string FireAgent(Career& career);
std::string MarketerHireBlocker(const Career& career, const MarketerState& marketer);
std::string HireMarketer(Career& career, const MarketerState& marketer);
std::string FireMarketer(Career& career);
std::string HireTrainer(Career& career, const TrainerState& trainer);
std::string FireTrainer(Career& career);

// ---- What they are told to look for ----
void SetAgentBrief(Career& career, const AgentBriefService::WhereOption& where);
void SetAgentBrief(Career& career, AgentBriefPriority priority);
void SetMarketerBrief(Career& career, const MarketerBrief& brief);
bool MarketerSlotBusy(const Career& career, MarketerBriefWhat what);  // he has such a brand already

std::string SponsorSourceLine(const Career& career);  // who has found the brand; empty for nobody

}  // namespace GameFlow
