// Questions in a terminal, and what was typed. An answer is nothing when the input has ended.
#pragma once

#include <cstddef>
#include <optional>
#include <string>

struct Content;
struct CountryDef;
struct PositionDef;

namespace Terminal {

std::optional<std::string> AskLine();
std::optional<int> AskNumber(size_t options);  // from 1; the answer counts from 0

// None, after telling which there are.
const PositionDef* PositionNamed(const Content& content, const std::string& id);
const CountryDef* CountryNamed(const Content& content, const std::string& id);  // with leagues

}  // namespace Terminal
