// Packs that the player brings as files: names as `.json`, crests as `.zip`. What comes is read
// whole before it touches anything, and only what its list names is unpacked. A large pack comes
// over many frames; one that is broken off leaves everything as it was.
#pragma once

#include <memory>
#include <string>

#include "Data/NamePackService.h"

class PackIntake {
public:
    static constexpr size_t MaxBytes = 48 << 20;

    // What a file only repeats of the game's own names is left out: it would stay in one language
    // for ever.
    PackIntake(std::string fileName, std::string bytes, NamePackService::PackFile own = {});
    ~PackIntake();

    enum class State { Working, Names, Crests, NotAPack, Refused };  // refused: by the storage
    // Goes on for about so many seconds.
    State Continue(double seconds);

    // Of crests: how many pictures the list names, how many have been looked at, and how many of
    // them can be shown.
    struct Count {
        int listed = 0, done = 0, taken = 0;
    };
    Count Pictures() const;

    static void RemoveNames(const std::string& fileName);
    static void RemoveCrests(const std::string& folderName);

private:
    struct Crests;

    const std::string fileName, bytes;
    const NamePackService::PackFile own;
    std::unique_ptr<Crests> crests;  // once their archive is open
};
