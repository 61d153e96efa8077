// The log, for developers. Each line begins with its class: "[SaveService] …".
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Log {

enum class Level { Info, Warning, Error };

void Info(std::string_view text);
void Warning(std::string_view text);
void Error(std::string_view text);

// The call stack, if the platform knows it.
std::string Stack();

// Called for every later line, with the stack of an error. Subscribe returns the number for
// Unsubscribe.
using Subscriber = std::function<void(Level level, std::string_view text, std::string_view stack)>;
int Subscribe(Subscriber subscriber);
void Unsubscribe(int number);

}  // namespace Log
