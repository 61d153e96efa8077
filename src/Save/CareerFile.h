// Careers as one text file, which any messenger carries: all that are here go out with the album
// and the hall of fame, and on the other device the player is asked about each that differs.
//
//     Brisola 1
//     slot_1 1766581234 Лука Вересов · Вестмар · сезон 2
//     the packed career, in letters
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Save/CloudSync.h"

namespace CareerFile {

constexpr size_t MaxBytes = 20 << 20;

struct Record {
    CloudEntry entry;
    std::string bytes;  // none when they are broken
};
std::string TextOf(const std::vector<Record>& records);
std::optional<std::vector<Record>> Read(std::string_view text);  // none when it is another file
// What the first bytes of a file tell of its first record.
std::optional<CloudEntry> HeadOf(std::string_view beginning);

std::string Name();  // "brisola-2026-12-24.txt"
// Empty when there is nothing to take along.
void Pack(const std::function<void(std::string text)>& done);
void WentOut();  // the player has it: what is played from now on is newer

// ---- On arrival ----
struct Arrival {
    // `Nothing` when everything is here already; `Failed` also when a part of it can't be read.
    CloudResult result = CloudResult::Ok;
    std::vector<CloudOffer> offers;
    bool hasDamaged = false;  // a career came as it lay over there, and could not be read there
};
Arrival Arrive(std::string_view text);
// His word on an offer. What has come waits for it.
void Take(int slot, const CloudSync::Answer& done);
void KeepLocal(int slot);
// The file also has an album and a hall of fame. They may be another player's, so he is asked
// first.
bool AlbumWaits();
void TakeAlbum();

}  // namespace CareerFile
