// The task that a career was begun with: whether it runs, how it ended, and what comes of it.
#pragma once

#include <string>

struct Career;
struct ChallengeDef;
struct ContractOffer;
struct SeasonRecord;

namespace GameFlow {

const ChallengeDef* ActiveChallenge(const Career& career);  // while it runs, or none
const ChallengeDef* CareerChallenge(const Career& career);  // however it stands, or none
bool CheckChallenge(Career& career, bool seasonBoundary);   // whether it has ended now
// The same of the season that closes, before it stands in his history and his contract has turned.
bool LosesChallenge(const Career& career, const SeasonRecord& season);
bool OfferBreaksChallenge(const Career& career, const ContractOffer& offer);
std::string BreakLine(const Career& career, const ContractOffer& offer);  // empty when it doesn't
// Tournaments of nations are held in summer: whoever is too old for the next has had his last.
void EndChallengeOfSummers(Career& career);
// Seasons, years or summers after this one, for the challenge that runs.
int ChallengeTimeLeft(const Career& career);

// Its last season has begun, and he has not been told.
bool ChallengeWarningDue(const Career& career);
void MarkChallengeWarned(Career& career);

}  // namespace GameFlow
