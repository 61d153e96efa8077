// The report of a finished season: a verdict, and blocks of lines, figures and tables. It is built
// once, in the language of that moment, and then only read.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Honours/AwardRaceService.h"
#include "Honours/TrophyKind.h"
#include "Records/Awards.h"
#include "Records/League.h"

struct SeasonRecord;
struct WorldContext;
struct WorldTitle;

struct SeasonReport {
    enum class VerdictTone { None, Triumph, Setback };
    enum class EntryKind { Text, TableRow, Gap, WorldLine, Stat, TableHead, Task };

    struct Entry {
        EntryKind kind = EntryKind::Text;
        std::string text, value, note;
        float fill = 0;       // of a figure's bar
        bool record = false;  // it beats last year's
        bool own = false;     // it is about the hero
        int tone = 0;         // above 0 good, below 0 bad
        int place = 0;
        ClubStanding row = {};  // of a table; `text` is the club's name
    };
    struct Block {
        std::string header;
        std::vector<Entry> entries = {};

        void Line(std::string_view text, int tone = 0);
        void Pair(std::string_view label, std::string_view value, bool own = false);
        void Task(std::string_view title, std::string_view status, int tone);
    };
    struct Award {
        std::string title, subtitle, badge;
        bool personal = false;   // his own prize, not the club's
        bool spectator = false;  // he only watched
        TrophyKind trophy = TrophyKind::Cup;
        int xpWeight = 0, xp = 0;
        std::string raceTitle = {};
        std::vector<AwardCandidate> race = {};
        AwardRaceService::Metric raceMetric = AwardRaceService::Metric::Full;
    };

    std::string title, subtitle;
    std::string verdictEyebrow, verdict, verdictNote;
    std::string verdictDivision;  // where the place is one that the verdict names
    std::vector<std::string> verdictTags;
    VerdictTone tone = VerdictTone::None;
    std::vector<Block> blocks;
    std::vector<Award> awards;
    std::vector<AwardCandidate> ballonDorTop, seasonTeam;

    bool HasHonours() const;
    // Shares the experience of all honours by their weights. What belongs to the golden ball is
    // handed over at its ceremony: it is returned.
    int AssignAwardXp(int total, int goldenBallWeight);
};

namespace SeasonReportBuilder {

struct Season {
    const SeasonRecord& record;
    const SeasonRecord* previous = nullptr;  // none in his first
    const WorldContext& world;
    std::string playerName;
};
// Of a season long past, for the pages that look back.
SeasonReport FromRecord(const Season& season);

void FillVerdict(SeasonReport& report, const SeasonRecord& record, const std::string& division);
void FillStats(SeasonReport& report, const SeasonRecord& record, const SeasonRecord* previous);
void FillSeasonTeam(SeasonReport& report, const std::vector<AwardCandidate>& team,
                    const WorldContext& world);
void FillWorldBlock(SeasonReport::Block& block, const std::vector<WorldTitle>& titles);

}  // namespace SeasonReportBuilder
