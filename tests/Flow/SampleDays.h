// The days of the sample career, and tests that change a copy of one.
#pragma once

#include <gtest/gtest.h>

#include <map>

#include "Flow/Career.h"
#include "Flow/ShippedContent.h"
#include "Players/SampleCareer.h"

// Each is made once: the last takes a while.
inline const SaveData& Sample(SampleDay day) {
    static std::map<SampleDay, std::unique_ptr<const SaveData>> days;
    std::unique_ptr<const SaveData>& made = days[day];
    if (!made) made = MakeSampleCareer(ShippedContent(), day);
    return *made;
}

class SampleDayTest : public testing::Test {
protected:
    explicit SampleDayTest(SampleDay day = SampleDay::Second) : data(CopyOf(Sample(day))) {}

    std::unique_ptr<SaveData> data;
    Career career{ShippedContent(), *data, Random(7)};
    PlayerState& hero = career.hero;
    CareerState& state = career.state;
};
