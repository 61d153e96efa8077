// The milestones of a career, as the game's makers are told of them (Core/Telemetry.h).
#pragma once

#include <string_view>

struct Career;
struct MatchInPlay;
struct MatchResult;

namespace TelemetryEvents {

void CareerCreated(const Career& career);  // and his first contract
void Continued(const Career& career);
// A preseason friendly counts nowhere, and isn't told.
void MatchStarted(const Career& career, const MatchInPlay& match);
void MatchFinished(const Career& career, const MatchInPlay& match, const MatchResult& result);
void WeekDone(const Career& career);
void SeasonEnd(const Career& career);
void Retired(const Career& career);
void ChallengeStarted(const Career& career);
void ChallengeFinished(const Career& career, bool seasonBoundary);
void Rewarded(std::string_view place);  // what he asked the game for was granted

}  // namespace TelemetryEvents
