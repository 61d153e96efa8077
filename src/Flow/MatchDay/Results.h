// What every finished match brings the hero, whoever it was for.
#pragma once

#include <string>

struct Career;
struct MatchResult;

namespace GameFlow {

std::string ScoreLine(const MatchResult& result);
void CreditTrainer(Career& career, int xp);
void TellTaskTrust(Career& career, const MatchResult& result);
void TakeMatchInjury(Career& career, const MatchResult& result);

}  // namespace GameFlow
