// What is true of every career, whatever its player does and in whatever order. Each truth is a
// question that can be asked at any moment; a new one is a line of the table.
//
//     CareerMemory memory;
//     for (const Truth& truth : AlwaysTrue())
//         if (const std::string wrong = truth.wrong(career, memory); !wrong.empty()) …
#pragma once

#include <map>
#include <set>
#include <span>
#include <string>

struct Career;

// Some truths join what is with what was. After every question it knows the career as it was then.
struct CareerMemory {
    struct Asked {
        std::string id, clubId;  // and where it came up
    };
    Asked event, interview;
    std::string lastEventId;
    std::map<std::string, std::string> messages;  // the club where each of them came
    std::string owingClubId;                      // that has put off his wage
    std::string promisedClubId;                   // that he moves to in summer
    int64_t promisedWage = 0;
    int contracts = 0;
    std::map<std::string, std::string> terms;  // of each contract that he has signed
    std::string tasks;                         // which he plays for, and what he had before them
    int matchesBefore = 0, goalsBefore = 0, levelBefore = 0;
    int season = 1, seasonMatches = 0;
    struct Lifted {
        int season = 0;
        std::string clubId;
        std::set<std::string> decided;      // of what his club plays for
        std::map<std::string, int> byClub;  // trophies while he was there
    };
    Lifted lifted;
};

struct Truth {
    const char* otherwise;  // what can be said of him when it doesn't hold
    std::string (*wrong)(Career& career, CareerMemory& memory);  // empty when it does
};
std::span<const Truth> AlwaysTrue();
