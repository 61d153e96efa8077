// Callbacks for what the page answers in a later frame.
#pragma once

#include <functional>
#include <optional>
#include <string>

namespace Answers {

using Taken = std::function<void(std::optional<std::string>)>;

// The number that the page sends back with its answer.
int Expect(Taken taken);
// For calls that answer only whether they succeeded.
int ExpectWhether(std::function<void(bool)> done);
// Memory that the page has filled: the length and then the bytes. It is freed.
std::string Take(char* given);

}  // namespace Answers
