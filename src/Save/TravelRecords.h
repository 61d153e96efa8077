// What leaves the game and comes back to it: a career, or the album with the hall of fame, each as
// one packed record. Whatever comes from outside is read whole before it touches anything.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Records/SaveData.h"
#include "Save/SlotFiles.h"

// How a journey ended; also of those that never set off.
enum class CloudResult {
    Ok,
    Failed,
    NotSignedIn,
    Conflict,
    SlotOpen,
    NewerVersion,
    Busy,
    Nothing,
    NoRoom
};

namespace TravelRecords {

using Answer = std::function<void(CloudResult)>;

constexpr size_t MaxBytes = 3 << 20;  // of a packed record
inline constexpr const char* AlbumName = "album";
std::string SlotName(int slot);  // "slot_1"

// ---- Careers ----
struct ArrivedCareer {
    std::string text;
    std::unique_ptr<SaveData> data;  // none when it is no career that could be played
    bool ofNewerGame = false;
};
ArrivedCareer ReadCareer(std::string_view packed);
// Answers once the storage has it there. What lay in the slot stays beside it: the last three
// times, and ten careers of which nothing else is left. Where there is no room for both, nothing
// has changed.
void PutInSlot(int slot, const ArrivedCareer& career, const Answer& done);
void DeleteCopies(int slot);  // those
// What was on its way into a slot when the page went: it still lies where it came from.
void DropArrivals();

// ---- What gave way ----
struct KeptCopy {
    std::string path, careerUid;
    SlotSummary career;
    int64_t savedAt = 0;  // UTC seconds
    std::string stamp;    // of its file
    RECORD(KeptCopy, path, careerUid, career, savedAt, stamp)
};
// One that is to be written over elsewhere is kept here first.
void KeepCopy(int slot, const ArrivedCareer& career, const std::function<void(bool kept)>& done);
bool HasCopies(int slot);
bool HasUnreadable(int slot);              // one of them can't be read, at least just now
std::vector<KeptCopy> CopiesIn(int slot);  // that can be played, the latest to give way first
// The furthest of each career; of one that lies in a slot only what is further than that.
std::vector<KeptCopy> OthersIn(int slot);
// It changes places with what lies in the slot now.
void BringBack(int slot, const std::string& path, const Answer& done);

// ---- Album and hall: merged, never replaced ----
std::string PackAlbum();   // empty when nothing has been won yet
int64_t AlbumChangedAt();  // UTC seconds
void WhenAlbumStored(const std::function<void(bool stored)>& done);
bool MergeAlbum(std::string_view packed);     // false when it is no album
bool AlbumHoldsAll(std::string_view packed);  // all that has been won here
// Something that hasn't; none when it is no album.
std::optional<bool> AlbumHoldsNew(std::string_view packed);

}  // namespace TravelRecords
