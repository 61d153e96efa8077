// An event, and the handlers that it calls.
#pragma once

#include <functional>
#include <map>
#include <utility>

class Signal {
public:
    // Returns the number for Remove.
    int Add(std::function<void()> handler) {
        handlers.emplace(++last, std::move(handler));
        return last;
    }
    void Remove(int number) { handlers.erase(number); }
    void Raise() const {
        const auto called = handlers;  // a handler may add or remove others
        for (const auto& [number, handler] : called)
            handler();
    }

private:
    std::map<int, std::function<void()>> handlers;
    int last = 0;
};
