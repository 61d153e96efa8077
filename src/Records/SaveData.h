// A whole career as it is saved.
#pragma once

#include <cstdint>
#include <memory>

#include "Platform/Record.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"
#include "Records/World.h"

struct SaveData {
    // Compiled once: inline they cost every file that holds a career half a minute.
    ~SaveData();
    SaveData& operator=(const SaveData& other);

    static constexpr int CurrentVersion = 120;
    int version = CurrentVersion;
    int64_t lastSaveUnixTime = 0;  // UTC seconds
    PlayerState player;
    CareerState career;
    WorldState world;
    NationalState national;
    // Grows by one with each save and tells versions apart: clocks are wrong at times. 0: of an
    // older game.
    int64_t saveNumber = 0;
    RECORD(SaveData, version, lastSaveUnixTime, player, career, world, national, saveNumber)
};

// What copies, reads and writes a career is compiled once, in SaveData.cpp.
std::unique_ptr<SaveData> CopyOf(const SaveData& data);
std::unique_ptr<CareerState> CopyOf(const CareerState& career);
extern template const Reflect::RecordType& Reflect::RecordTypeOf<PlayerState>();
extern template const Reflect::RecordType& Reflect::RecordTypeOf<CareerState>();
extern template const Reflect::RecordType& Reflect::RecordTypeOf<WorldState>();
extern template const Reflect::RecordType& Reflect::RecordTypeOf<NationalState>();
extern template const Reflect::RecordType& Reflect::RecordTypeOf<SaveData>();
