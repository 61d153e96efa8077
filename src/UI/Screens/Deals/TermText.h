// What is talked about in words: the name of each term, and what a value of it means.
#pragma once

#include <cstdint>
#include <string>

struct Career;
struct ContractOffer;
enum class TalkItem;

namespace TermText {

enum class Side { Club, Hero };  // who says it: nothing is "нет" or "не просишь"

std::string Title(const Career& career, const ContractOffer& offer, TalkItem item);
std::string Value(const Career& career, const ContractOffer& offer, TalkItem item, int64_t value,
                  Side side = Side::Hero);

}  // namespace TermText
