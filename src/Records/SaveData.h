// A whole career as it is saved.
#pragma once

#include <cstdint>

#include "Platform/Record.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"
#include "Records/World.h"

struct SaveData {
    static constexpr int CurrentVersion = 120;
    int version = CurrentVersion;
    int64_t lastSaveUnixTime = 0;  // UTC seconds
    PlayerState player;
    CareerState career;
    WorldState world;
    NationalState national;
    RECORD(SaveData, version, lastSaveUnixTime, player, career, world, national)
};

// What reads and writes a career is compiled once, in SaveData.cpp.
extern template const Reflect::RecordType& Reflect::RecordTypeOf<PlayerState>();
extern template const Reflect::RecordType& Reflect::RecordTypeOf<CareerState>();
extern template const Reflect::RecordType& Reflect::RecordTypeOf<WorldState>();
extern template const Reflect::RecordType& Reflect::RecordTypeOf<NationalState>();
extern template const Reflect::RecordType& Reflect::RecordTypeOf<SaveData>();
