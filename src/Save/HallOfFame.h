// The hall of fame on the disk: a card for each finished career, the greatest first.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "Platform/Files.h"
#include "Records/Hall.h"

struct SaveData;
enum class CareerRank;
namespace CareerVerdict {
struct Result;
}

namespace HallOfFame {

constexpr size_t MaxEntries = 50;

std::string Path();
const std::vector<HallEntry>& Read();
bool HasRoomFor(CareerRank rank);  // a full one keeps the greatest
// The same card a second time changes nothing. It is safe once the answer is `Stored`: a browser's
// storage takes a moment, and whoever waits asks again.
Files::Storage Add(const HallEntry& entry);
// Takes in the hall of another device; true when it held a career that is new here.
bool TakeIn(const HallBook& other);
bool HoldsAll(const HallBook& book, const HallBook& other);  // every career that ended there
void Forget();                                               // the file is gone

// The end of a career, as its player saw it.
struct Ending {
    const CareerVerdict::Result& verdict;
    std::string clubName;                     // of his last club
    std::string afterCareer, afterCareerKey;  // what he does now
    std::function<bool(std::string_view name)> isDaughter = {};
};
HallEntry EntryOf(const SaveData& data, const Ending& ending);

}  // namespace HallOfFame
