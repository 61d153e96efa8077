// Paces attempts that may fail: after each failure it waits twice as long, at most ten minutes.
#pragma once

class AdLoadGate {
public:
    static double DelayAfter(int failures);  // seconds

    // Times are seconds that only go on. True when an attempt begins now.
    bool TryBegin(double now, bool online);
    // False for the late answer of an attempt that was given up.
    bool Complete(int generation, bool ok, double now);
    void NetworkRestored(double now);

    int Generation() const { return generation; }

private:
    void Fail(double now);

    bool loading = false, loaded = false;
    int failures = 0, generation = 0;
    double nextAt = 0, requestedAt = 0;
};
