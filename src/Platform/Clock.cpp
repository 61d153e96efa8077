#include "Platform/Clock.h"

#include <ctime>

int64_t Clock::UnixTime() {
    return std::time(nullptr);
}

double Clock::Seconds() {
    using Steady = std::chrono::steady_clock;
    static const Steady::time_point began = Steady::now();
    return std::chrono::duration<double>(Steady::now() - began).count();
}

Clock::LocalTime Clock::LocalOf(int64_t unixTime) {
    const auto time = static_cast<std::time_t>(unixTime);
    std::tm parts{};
    localtime_r(&time, &parts);
    return {MakeDate(parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday), parts.tm_hour,
            parts.tm_min, parts.tm_sec};
}
