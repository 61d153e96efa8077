#pragma once

#include <chrono>

template <class Action>
double Milliseconds(Action action) {
    using namespace std::chrono;
    const auto start = steady_clock::now();
    action();
    return duration<double, std::milli>(steady_clock::now() - start).count();
}
