// Careers made by hand, for what needs one at once: the pages that developers open, and the tests
// of pages.
#pragma once

#include <memory>

struct Content;
struct SaveData;

enum class SampleDay {
    First,      // a new hero, nothing played, empty lists
    Second,     // the start of his second season
    Twentieth,  // his last years, in mid-season: long names, long lists, much money
};

std::unique_ptr<SaveData> MakeSampleCareer(const Content& content, SampleDay day);
