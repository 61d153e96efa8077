// What lies on the disk for one career: the save, the copies that can stand in for it, and what the
// menu shows of it.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "Platform/Record.h"
#include "Records/SaveData.h"

// Beside each save, so that the menu need not open it.
struct SlotSummary {
    std::string playerName, clubId, positionId;
    std::string lastName;  // the end of his whole name; older summaries lack it
    float clubStrength = 0;
    int season = 0, age = 0, matches = 0;
    // The home card of the menu shows more of the latest.
    std::string challengeId;
    int portraitId = 0, shirtNumber = 0, week = 0, offseasonWeeksLeft = 0, calendarDay = 0;
    bool retired = false;
    std::vector<int> attributes;
    int64_t saveNumber = 0;
    RECORD(SlotSummary, playerName, clubId, positionId, lastName, clubStrength, season, age,
           matches, challengeId, portraitId, shirtNumber, week, offseasonWeeksLeft, calendarDay,
           retired, attributes, saveNumber)

    static std::string PathFor(const std::string& savePath) { return savePath + ".meta.json"; }
    static SlotSummary Of(const SaveData& data, float clubStrength);
    static void Write(const std::string& savePath, const SlotSummary& summary);
    static bool TryRead(const std::string& savePath, SlotSummary& summary);
    static void Delete(const std::string& savePath);
};

namespace SlotFiles {

constexpr const char* Temporary = ".tmp";
constexpr const char* Backup = ".bak";
constexpr const char* DailyBackup = ".daily.bak";
// A save that could not be read is kept under this name when a new one takes its place.
constexpr const char* Damaged = ".damaged";
constexpr const char* Match = ".match";  // that is being played (Save/MatchDiary.h)

std::string PathOf(int slot);
std::string FileStamp(const std::string& path);  // another one when something else lies there

struct Opened {
    std::unique_ptr<SaveData> data;  // none when nothing could be read
    std::string from;                // the file that it came from
    bool damaged = false;            // the save itself is there and cannot be read
    bool behind = false;             // the save was further than the copy, as far as is known
};

// The save or, when it is missing or broken, the newest whole copy.
Opened Open(const std::string& savePath);
// One file alone; none when it cannot be read.
std::unique_ptr<SaveData> Read(const std::string& path, std::string& failure);
// Makes the temporary file the save. An unreadable one is set aside, and the mark taken off.
bool PutInPlace(const std::string& savePath, bool& unreadable);
bool AnyExists(const std::string& savePath);
// The save itself is there, and its storage hasn't found it broken.
bool IsThere(const std::string& savePath);
// Tells the save from all others of its career: its number, or its time where an older game wrote
// it.
int64_t VersionOf(const std::string& savePath);
// Which of a career's saves it is, the newest last. The number decides; older games gave none, and
// their time does.
std::pair<int64_t, int64_t> StampOf(const SaveData& data);
// Deletes the save with everything beside it; the number of files that stayed.
int Delete(const std::string& savePath);
// Deletes what would stand in for the save or go on from it: another one has taken its place.
int DeleteCompanions(const std::string& savePath);

}  // namespace SlotFiles
