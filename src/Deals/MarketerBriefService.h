// What the hero has asked his marketer to look for. Without a marketer nobody looks.
#pragma once

#include <cstdint>
#include <string>

#include "Records/Staff.h"

struct BalanceConfig;
struct CareerState;
struct SponsorDef;

namespace MarketerBriefService {

bool Filters(const CareerState& career);
bool Matches(const CareerState& career, const SponsorDef& brand);
float HoldShare(const CareerState& career,
                const BalanceConfig& config);  // how often he keeps to it
int64_t Score(MarketerBriefPriority priority, const SponsorDef& brand);

std::string WhatName(MarketerBriefWhat what);
std::string CleanName(MarketerBriefClean clean);
std::string PriorityName(MarketerBriefPriority priority);
std::string PriorityNote(MarketerBriefPriority priority);

}  // namespace MarketerBriefService
