#include "Flow/WeekTimer.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <vector>

#include "Platform/Clock.h"

namespace WeekTimer {

bool On = false;

static std::map<std::string, double> totals;
static const char* current = nullptr;
static double since = 0;

void Mark(const char* segment) {
    if (!On) return;
    const double now = Clock::Seconds();
    if (current) totals[current] += 1000 * (now - since);
    current = segment;
    since = now;
}

void Stop() {
    Mark(nullptr);
}

void Reset() {
    totals.clear();
    current = nullptr;
}

std::string Report() {
    std::vector<std::pair<std::string, double>> rows(totals.begin(), totals.end());
    std::stable_sort(rows.begin(), rows.end(),
                     [](const auto& one, const auto& other) { return one.second > other.second; });
    std::string report;
    for (const auto& [segment, total] : rows)
        report += fmt::format("{:.0f} ms  {}\n", total, segment);
    return report;
}

}  // namespace WeekTimer
