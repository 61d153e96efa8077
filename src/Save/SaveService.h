// The one open career and the three slots that keep careers safe.
//
// A save is one moment: the records are copied at the call and written over the next frames. It
// counts as saved when the storage has it. A refused one is told to the player and tried again, and
// it stays here until it is written or a newer one replaces it.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "Records/SaveData.h"
#include "Save/SaveWriter.h"
#include "Save/SlotFiles.h"

struct MatchDiary;

class SaveService {
public:
    static constexpr int SlotCount = 3;

    // A row of the menu.
    struct SlotInfo {
        int slot = 0;
        bool used = false;
        bool damaged = false;  // no copy of it can be read
        bool lost = false;     // nor is one there: all that is left tells that there was a career
        bool unsaved = false;  // as it is now it goes with the page
        std::string playerName, clubName, positionId;
        float clubStrength = 0;
        int season = 0, age = 0, matches = 0;
        int64_t savedAt = 0;     // UTC seconds; 0 when the clock was wrong
        bool savedLast = false;  // of all slots, on this device
        SlotSummary summary;
    };

    SaveService();

    static std::string SlotPath(int slot) { return SlotFiles::PathOf(slot); }
    static bool IsSlotPath(const std::string& path);
    // Whether a career exists: the hero has a position and a club.
    static bool WorthSaving(const SaveData& data);

    SaveData* Data() { return data.get(); }
    int Slot() const { return slot; }
    bool IsOpen() const { return data != nullptr; }
    bool IsSlotOpen(int one) const { return IsOpen() && one == slot; }
    std::string FilePath() const { return SlotPath(slot); }

    // An empty slot, and one that cannot be read, open as a new career.
    SaveData& OpenSlot(int slot);
    // For a new career. An old one in that slot is replaced only by its first save.
    SaveData& OpenAnew(int slot);
    void ResetToNew();
    void CloseSlot();

    void Save();
    void SaveSoon();      // once things have been quiet for a moment
    void PumpDeferred();  // on every frame
    void FlushDeferred();
    void CancelDeferred() { deferred = false; }
    bool HasDeferredSave() const { return deferred; }
    // Hands everything over at once: the page is going away, or the career is being left.
    void FinishWriting();
    bool IsSaving() const { return !writers.empty(); }
    // What is newer than the storage has it is tried again, but goes with the page.
    bool IsUnsaved(int slot) const;
    bool AnyUnsaved() const;
    // The page may be gone in a moment: the newest state is handed over, and nothing else.
    void SaveAtOnce();
    // Whether the last save that was asked for is safe.
    bool LastSaveSucceeded() const { return lastSaveSucceeded; }
    // Why this browser keeps no career, and what he can do; empty where it does.
    static std::string WhyNothingIsKept();
    // Why this browser may delete careers later; empty when it won't.
    static std::string WhyCareersGo();
    // How it stands with the open career: what pause and exit tell the player.
    enum class Progress { Saved, OnItsWay, Refused };
    Progress ProgressNow() const;

    // The match that the open career is in, until a save tells what came of it.
    MatchDiary ReadMatch() const;
    // False as long as a save is on its way: what came of the match before is not safe yet.
    bool KeepMatch(const MatchDiary& diary);

    SlotInfo Describe(int slot, const std::function<std::string(const std::string&)>& clubName);
    int DeleteSlot(int slot);  // the number of files that stayed
    void Drop(int slot);       // what still waits to be written there
    bool RestoreFromBackup(bool daily);

    std::function<void(SaveData&)> OnBeforeSave;
    std::function<float(const std::string& clubId)> ClubStrengthOf;
    std::function<void(const std::string& text)> Tell;  // what the player has to know
    std::function<double()> DeferClock;                 // seconds

private:
    std::unique_ptr<SaveData> Load();
    SaveWriter* WriterOf(int slot) const;
    void Follow(SaveWriter::State state);
    void Succeed();
    void ForgetMatch(const SaveWriter& done);
    void Refuse();
    bool GiveUpBackups(int one);  // false when there were none
    void Say(const std::string& text) const;
    float StrengthOf(const std::string& clubId) const;

    std::unique_ptr<SaveData> data;
    int slot = 1;
    bool takesOver = false;               // the first save of a new career deletes the old one
    bool unreadable[SlotCount + 1] = {};  // by slot: the save is there and could not be read
    bool fromCopy[SlotCount + 1] = {};    // and no save has been stored since

    // The first one is being written, unless the storage has just refused one.
    std::deque<std::unique_ptr<SaveWriter>> writers;
    double retryAt = 0;
    bool refusalTold = false;  // of the last save that was asked for
    bool lastSaveSucceeded = false;
    bool handedOver = false;  // all that was played; no frame has come since

    bool deferred = false;
    double deferredFirst = 0, deferredLast = 0;
};

// The slot that the menu puts first: the one saved last, else the first empty one; -1 for no slots.
namespace SlotHighlight {
int Pick(const std::vector<SaveService::SlotInfo>& slots);
}
