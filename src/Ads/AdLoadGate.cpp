#include "Ads/AdLoadGate.h"

#include <algorithm>

double AdLoadGate::DelayAfter(int failures) {
    constexpr double kFirst = 10, kMost = 600;
    if (failures < 1) return 0;
    return std::min(kFirst * (1 << std::min(failures - 1, 16)), kMost);
}

void AdLoadGate::Fail(double now) {
    loading = false;
    nextAt = now + DelayAfter(++failures);
}

bool AdLoadGate::TryBegin(double now, bool online) {
    constexpr double kTimeout = 60;
    if (loaded) return false;
    if (loading) {
        if (now - requestedAt < kTimeout) return false;
        Fail(now);
    }
    if (!online || now < nextAt) return false;
    loading = true;
    requestedAt = now;
    ++generation;
    return true;
}

bool AdLoadGate::Complete(int answered, bool ok, double now) {
    if (!loading || answered != generation) return false;
    if (!ok) {
        Fail(now);
        return true;
    }
    loading = false;
    loaded = true;
    failures = 0;
    return true;
}

void AdLoadGate::NetworkRestored(double now) {
    failures = 0;
    if (!loaded && !loading) nextAt = now;
}
