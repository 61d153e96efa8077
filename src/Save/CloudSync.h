// The player's careers in a place outside the game (Save/CloudBackend.h): when they go there, and
// which version counts when both places have changed. Album and hall go along and are merged.
//
// What was the same in both places last time is kept in small numbers beside the settings, so a
// change on one side can be told from one on both.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Platform/Signal.h"
#include "Save/CloudBackend.h"
#include "Save/SlotFiles.h"
#include "Save/TravelRecords.h"

enum class CloudAction { None, Upload, OfferDownload, Conflict };

// A choice that the menu puts to the player.
struct CloudOffer {
    int slot = 0;
    CloudAction action = CloudAction::None;
    std::string cloudDescription;
    int64_t cloudTime = 0;
    SlotSummary career = {};  // without a name when it can't be read here
    bool operator<(const CloudOffer& other) const { return slot < other.slot; }
};

namespace CloudSync {

using TravelRecords::Answer;
using Offers = std::function<void(const std::vector<CloudOffer>&)>;

void Attach(std::unique_ptr<ICloudSaveBackend> backend);  // null for none
ICloudSaveBackend& Backend();
bool Available();
void SignIn(bool interactive, const std::function<void(bool)>& done);
extern Signal SignInChanged;

// How a career is called there; the game's flow sets it.
extern std::function<std::string(const SlotSummary&)> Describe;
extern std::function<bool(int slot)> IsSlotOpen;  // an open career can't be replaced
// Another career takes the slot: what still waited to be written there must not go over it.
extern std::function<void(int slot)> DropUnsaved;

// ---- Careers: each goes every five minutes at most; what waits goes when the page is left ----
void OnSlotSaved(int slot);
void Upload(int slot, bool force, const Answer& done);
void UploadNow(int slot, const Answer& done);
void FlushPending();
bool HasPending();  // a career waits to go there
// The player's word on two versions.
void KeepLocal(int slot, const Answer& done);
void Download(int slot, const Answer& done);

bool HoldsSlot(int slot);  // its career lies there, and goes from there when it is deleted here
void OnSlotDeleted(int slot);
void OnProgressReset();
void DeleteLocalCopies(int slot);

// ---- Album and hall ----
void OnAlbumChanged();
void UploadAlbum(bool force);

// ---- The menu ----
CloudAction Decide(bool localExists, int64_t localVersion, const CloudEntry* cloud,
                   int64_t syncedLocal, int64_t syncedCloud);
void CheckAtMenu(const Offers& done);
// Every career that lies there; none when that can't be told just now.
void ListSlots(const std::function<void(const std::optional<std::vector<CloudOffer>>&)>& done);

// A number that is kept about a record; 0 when there is none.
int64_t Get(std::string_view name, std::string_view field);
void Set(std::string_view name, std::string_view field, int64_t value);
// Both places hold the same now: these are its versions.
void KnowAsSame(const std::string& name, int64_t here, int64_t there);

}  // namespace CloudSync
