// Tells developers what the game does when its page is hidden, and how long that takes: a round
// from Begin to Close, a line a step. Each round is added to a file beside the saves and told to
// the log. It is off until a developer switches it on (?pauses); then it costs little.
#pragma once

#include <functional>
#include <string_view>

namespace PauseTiming {

constexpr std::string_view LogFileName = "pause-timing.log";
constexpr int64_t LogFileLimitBytes = 0x80000;  // a longer file begins anew

extern bool On;

void Begin(std::string_view handler);  // joins the round that is open
// Takes a step and notes its time.
void Step(std::string_view what, const std::function<void()>& step);
void Close(std::string_view reason);

}  // namespace PauseTiming
