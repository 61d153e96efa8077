// Every call from the page into the game goes through here, so that an error is told with its words
// and its place, and nothing runs on after it.
#pragma once

#include <functional>

void Gate(const std::function<void()>& action);
