// Writes one moment of a career to its slot, a slice at a time, so that no frame is held up.
#pragma once

#include <deque>
#include <memory>
#include <string>

#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Records/SaveData.h"

class SaveWriter {
public:
    // An unreadable save is set aside, not replaced, and never reaches the backups.
    SaveWriter(std::unique_ptr<SaveData> moment, int slot, bool& unreadable);

    enum class State { Writing, Storing, Saved, Refused };
    // Goes on for about so many seconds.
    State Continue(double seconds);
    // Writes what is left at once; the storage may still have to take it.
    State Finish();
    // Starts over after a refusal; where there is no room for them, without backups.
    void Retry(bool withBackups = true);

    const SaveData& Moment() const { return *moment; }
    int Slot() const { return slot; }
    const std::string& Path() const { return path; }

private:
    void Step();
    void WriteSlice();
    void CopyPrevious();

    std::unique_ptr<SaveData> moment;
    int slot;
    std::string path;
    bool& unreadable;
    State state = State::Writing;
    bool withBackups = true;
    std::unique_ptr<Json::Writer> json;
    // In slices: a frame that copied the whole text would be a long one.
    std::deque<std::string> text;
    size_t length = 0;
    std::unique_ptr<Files::Output> out;  // it gets the save's name only when it is whole
};
