#include "Platform/Log.h"

#include <cstdio>
#include <map>

namespace Log {

static std::map<int, Subscriber>& Subscribers() {
    static std::map<int, Subscriber> subscribers;
    return subscribers;
}

static void Write(Level level, std::string_view text) {
    FILE* out = level == Level::Info ? stdout : stderr;
    std::fprintf(out, "%.*s\n", static_cast<int>(text.size()), text.data());
    const auto subscribers = Subscribers();  // one may leave while it is called
    if (subscribers.empty()) return;
    const std::string stack = level == Level::Error ? Stack() : std::string();
    for (const auto& [number, subscriber] : subscribers)
        subscriber(level, text, stack);
}

void Info(std::string_view text) {
    Write(Level::Info, text);
}
void Warning(std::string_view text) {
    Write(Level::Warning, text);
}
void Error(std::string_view text) {
    Write(Level::Error, text);
}

int Subscribe(Subscriber subscriber) {
    static int last = 0;
    Subscribers()[++last] = std::move(subscriber);
    return last;
}

void Unsubscribe(int number) {
    Subscribers().erase(number);
}

}  // namespace Log
