// Lives many careers at once. Each core does its share of the jobs in a process of its own, for a
// career keeps its probes in globals; what it tells comes back as plain figures, without pointers.
#pragma once

#include <fmt/format.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <thread>
#include <type_traits>

// Calls do_(job, tell) for each job, and add(told) for all that they tell. Returns how many failed.
template <class Told>
int OnAllCores(int jobs,
               const std::function<void(int, const std::function<void(const Told&)>&)>& live,
               const std::function<void(const Told&)>& add) {
    struct Message {
        bool failed = false;
        Told told{};
    };
    static_assert(std::is_trivially_copyable_v<Message>);
    static_assert(sizeof(Message) <= 512, "a pipe keeps only small messages whole");
    int ends[2];
    if (pipe(ends) != 0) throw std::runtime_error("no pipe");
    const int workers = static_cast<int>(std::max(1u, std::thread::hardware_concurrency()));
    for (int worker = 0; worker < workers; ++worker) {
        if (fork() != 0) continue;
        const auto send = [&](const Message& message) {
            if (write(ends[1], &message, sizeof message) != sizeof message) _exit(1);
        };
        for (int job = worker; job < jobs; job += workers) {
            try {
                live(job, [&](const Told& told) { send({.told = told}); });
            } catch (const std::exception& error) {
                fmt::print(stderr, "job {}: {}\n", job, error.what());
                send({.failed = true});
            }
        }
        _exit(0);
    }
    close(ends[1]);
    int failed = 0;
    Message message;
    while (read(ends[0], &message, sizeof message) == sizeof message) {
        if (message.failed)
            ++failed;
        else
            add(message.told);
    }
    while (wait(nullptr) > 0) {
    }
    return failed;
}
