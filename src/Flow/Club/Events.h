// What happens to the hero between matches: situations that break in on a week, and the weekly
// checks of his coach, his armband and his club.
#pragma once

#include <optional>
#include <string>
#include <string_view>

struct Career;
struct EventDef;

namespace GameFlow {

// Where he comes from or has played he can read the menu.
bool HearsForeignTongue(const Career& career);

void RollEvent(Career& career);
bool RollPreMatchEvent(Career& career, const std::string& opponentId, std::optional<bool> atHome);
bool RaiseDirectedEvent(Career& career, std::string_view id);
// As it is shown, with names and sums filled in; none when nothing is pending. It holds until the
// next call.
const EventDef* PendingEvent(Career& career);
void ChooseEventOption(Career& career, int index);

std::string CheckCoachSacking(Career& career);
std::string CaptainWeek(Career& career);
void IntroWeek(Career& career);
void WageDelayWeek(Career& career);

}  // namespace GameFlow
