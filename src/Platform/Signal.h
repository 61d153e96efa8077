// Something that happens now and then, and those who want to know.
#pragma once

#include <functional>
#include <map>
#include <utility>

class Signal {
public:
    // The number ends it.
    int Add(std::function<void()> handler) {
        handlers.emplace(++last, std::move(handler));
        return last;
    }
    void Remove(int number) { handlers.erase(number); }
    void Raise() const {
        const auto called = handlers;  // a handler may come or go meanwhile
        for (const auto& [number, handler] : called)
            handler();
    }

private:
    std::map<int, std::function<void()>> handlers;
    int last = 0;
};
