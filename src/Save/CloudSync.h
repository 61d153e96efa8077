// Careers in the player's cloud. There is no cloud yet: nobody is signed in, nothing is
// transferred.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "Records/SaveData.h"

enum class CloudResult { Ok, Failed, NotSignedIn, Conflict, SlotOpen, NewerVersion, Busy, Nothing };

enum class CloudAction { None, Upload, OfferDownload, Conflict };

// A choice that the menu puts to the player.
struct CloudOffer {
    int slot = 0;
    CloudAction action = CloudAction::None;
    std::string cloudDescription;
    int64_t cloudTime = 0;
};

namespace CloudSync {

using Answer = std::function<void(CloudResult)>;
using Offers = std::function<void(const std::vector<CloudOffer>&)>;

inline bool Available() {
    return false;
}
inline void SignIn(bool, const std::function<void(bool)>& done) {
    if (done) done(false);
}
inline void UploadNow(int, const Answer& done) {
    done(CloudResult::NotSignedIn);
}
inline void KeepLocal(int, const Answer& done) {
    done(CloudResult::NotSignedIn);
}
inline void Download(int, const Answer& done) {
    done(CloudResult::NotSignedIn);
}
inline void CheckAtMenu(const Offers& done) {
    done({});
}
inline void ListSlots(const Offers& done) {
    done({});
}

// How a career is called there; the game's flow sets it.
inline std::function<std::string(const SaveData&)> Describe = [](const SaveData&) {
    return std::string();
};
inline void OnSlotSaved(int, const std::string&) {}
inline void OnSlotDeleted(int) {}
inline void OnAlbumChanged() {}
inline void OnProgressReset() {}
inline void DeleteLocalCopies(int) {}
inline void FlushPending() {}

}  // namespace CloudSync
