// Talking to his own club: once a season he may ask it for a new contract, a loan or a transfer.
#pragma once

#include <string>
#include <vector>

#include "Deals/ClubTalkService.h"

struct Career;

// Only an open one can be made.
enum class RequestState { Open, TooLate, Granted, InCrisis };

namespace GameFlow {

bool CanTalkToClub(const Career& career);
RequestState StateOfRequest(const Career& career, ClubTalkService::Request request);
bool LoanHintDue(Career& career);
// What follows on his loan when it isn't his own club: he chooses another, or his career ends.
std::string AfterLoan(const Career& career);
float TalkChance(Career& career, ClubTalkService::Request request, ClubTalkService::Tone tone);
bool TalkHopeless(Career& career, ClubTalkService::Request request);
std::vector<ClubTalkService::Factor> TalkFactors(Career& career, ClubTalkService::Request request);

// What it said; empty when he may not ask. After a yes to a new contract its offer is on the table.
std::string TalkToClub(Career& career, ClubTalkService::Request request,
                       ClubTalkService::Tone tone);
// The place among the offers of the new contract that it has agreed to talk about, or -1.
int OpenRenewalTalk(Career& career);

}  // namespace GameFlow
