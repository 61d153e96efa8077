#include "Core/PauseTiming.h"

#include <fmt/format.h>

#include <string>

#include "Platform/Clock.h"
#include "Platform/Device.h"
#include "Platform/Files.h"
#include "Platform/Log.h"

namespace PauseTiming {

bool On = false;

static int number = 0;
static std::string round;  // its lines; empty while none is open
static double openedAt = 0;

static double SinceOpened() {
    return 1000 * (Clock::Seconds() - openedAt);
}

static void Tell(const std::string& text) {
    const std::string line = "[PauseTiming] " + text;
    Log::Info(line);
    if (!round.empty()) round += line + "\n";
}

static void TellStep(std::string_view text) {
    if (round.empty())
        Tell(fmt::format("  outside round {}", text));
    else
        Tell(fmt::format("+{:6.0f} ms  {}", SinceOpened(), text));
}

void Begin(std::string_view handler) {
    if (!On) return;
    if (round.empty()) {
        openedAt = Clock::Seconds();
        round = "\n";  // below its time
        Tell(fmt::format("=== round #{} ===", ++number));
    }
    TellStep(fmt::format("> {}", handler));
}

void Step(std::string_view what, const std::function<void()>& step) {
    const double start = Clock::Seconds();
    step();
    if (On) TellStep(fmt::format("{} = {:.1f} ms", what, 1000 * (Clock::Seconds() - start)));
}

static std::string UniversalTime() {
    constexpr int64_t kDay = 86'400;
    const int64_t now = Clock::UnixTime(), second = now % kDay;
    const Date date{std::chrono::days(now / kDay)};
    return fmt::format("{:04}-{:02}-{:02} {:02}:{:02}:{:02}Z", YearOf(date), MonthOf(date),
                       DayOfMonth(date), second / 3600, second / 60 % 60, second % 60);
}

void Close(std::string_view reason) {
    if (round.empty()) return;
    Tell(fmt::format("=== round #{} closed ({}) after {:.0f} ms | {} ===", number, reason,
                     SinceOpened(), Device::Name()));
    const std::string path = Files::DataFolder() + "/" + std::string(LogFileName);
    if (Files::Size(path) > LogFileLimitBytes) Files::Delete(path);
    Files::Append(path, UniversalTime() + round + "\n");
    round.clear();
}

}  // namespace PauseTiming
