// A career that is over, as its cover, its poster, its card in the hall of fame and a shared text
// tell it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Honours/CareerVerdict.h"
#include "Records/SeasonReport.h"

class Element;
struct Career;
struct HallEntry;
struct WorldDef;

struct WonTrophy {
    TrophyKind kind = TrophyKind::Cup;
    std::string name;  // "Чемпионство"
    int count = 1;
    bool gold = false;  // the others are silver
    int medal = 0;      // a challenge's, from bronze to gold
};

struct FinishedCareer {
    std::string firstName, lastName;
    std::string position;          // "LW"; the hall does not tell it
    std::string clubId, clubName;  // where he was longest
    std::vector<std::string> clubIds;
    int seasons = 1, age = 0;
    int peak = 0;  // OVR; 0 when nobody knows it any more
    CareerRank rank = CareerRank::Unfulfilled;
    std::string verdict;
    int matches = 0, goals = 0, assists = 0, caps = 0;
    std::optional<int> nationalGoals;
    std::vector<WonTrophy> trophies;  // the greatest first

    bool IsStar() const { return rank >= CareerRank::Star; }
};
FinishedCareer Summary(const Career& career);
FinishedCareer Summary(const HallEntry& entry, const WorldDef& world);
// One of his clubs, by the name that it has now.
std::string ClubOf(const HallEntry& entry, const std::string& id, const WorldDef& world);

std::string TextOf(const FinishedCareer& career);  // to be sent to friends
void SendText(const FinishedCareer& career);

// One on the shelf: a cup or what stands for it, or a medal.
void PaintTrophy(Element& host, const WonTrophy& trophy);
