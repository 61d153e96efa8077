// What the developers read. Each line opens with its class in square brackets: "[SaveService] …".
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Log {

enum class Level { Info, Warning, Error };

void Info(std::string_view text);
void Warning(std::string_view text);
void Error(std::string_view text);

// The functions that run now, where the platform knows them.
std::string Stack();

// Called for every line from now on, with the stack of an error; the number ends it.
using Subscriber = std::function<void(Level level, std::string_view text, std::string_view stack)>;
int Subscribe(Subscriber subscriber);
void Unsubscribe(int number);

}  // namespace Log
