// The report of a finished season: a verdict, and blocks of lines, figures and tables. It is built
// once, in the language of that moment, then only read, and kept until the player has closed it. In
// another language it is told anew from what stands here as figures and names.
#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "Platform/Record.h"
#include "Records/Awards.h"
#include "Records/League.h"
#include "Records/Trophies.h"

struct SeasonRecord;
enum class AchievementMetric;

// What a season's honours look like.
enum class TrophyKind {
    Cup,
    GoldenBall,
    GoldenBoot,
    Player,
    Playmaker,
    Defender,
    YoungPlayer,
    SeasonTeam,
};
ENUM_NAMES(TrophyKind, Cup, GoldenBall, GoldenBoot, Player, Playmaker, Defender, YoungPlayer,
           SeasonTeam)

enum class RaceMetric { Full, Rating, Goals, Assists };  // the figure that a race is about
ENUM_NAMES(RaceMetric, Full, Rating, Goals, Assists)

// What is handed over at the end of a season, in the order in which it is.
enum class SeasonPrize {
    None,
    EuropeanShoe,
    LeaguePlayer,
    DivisionBoot,
    Playmaker,
    Defender,
    YoungPlayer,
    SeasonTeam,
    ContinentalCup,
    Title,
    NationalCup,
};
ENUM_NAMES(SeasonPrize, None, EuropeanShoe, LeaguePlayer, DivisionBoot, Playmaker, Defender,
           YoungPlayer, SeasonTeam, ContinentalCup, Title, NationalCup)

// An award of his own, for all that only count, draw or name it.
struct SeasonAward {
    bool SeasonRecord::*won;
    SeasonPrize prize;  // none for the golden ball, which has a ceremony of its own
    AchievementMetric metric;
    TrophyKind trophy;
    bool gold;  // or silver, when the career is over
    const char *badge, *title;
    const char* inReport;  // of a past season
    // Among all honours of his career, and of one season.
    const char* ofCareer;
    int careerPlace;
    const char* ofSeason;
    int seasonPlace;
    const char* race = nullptr;  // whose first he was
    RaceMetric raceMetric = RaceMetric::Full;

    template <class Seasons>
    int CountIn(const Seasons& seasons) const {
        return static_cast<int>(std::count_if(seasons.begin(), seasons.end(),
                                              [this](const auto& one) { return one.*won; }));
    }
};
extern const std::array<SeasonAward, 8> kSeasonAwards;

// What a block of the report tells of. None: his figures, what a record alone tells, and all blocks
// of older careers.
enum class ReportBlock {
    None = -1,
    Club,
    OwnSeason,
    Demands,
    Honours,
    National,
    Best,
    Table,
    World,
    Next,
};
ENUM_NAMES(ReportBlock, None, Club, OwnSeason, Demands, Honours, National, Best, Table, World, Next)

struct SeasonReport {
    enum class VerdictTone { None, Triumph, Setback };
    enum class EntryKind { Text, TableRow, Gap, WorldLine, Stat, TableHead, Task };
    static constexpr int WaivedTask = 2;  // the tone of a task that was taken back

    struct Entry {
        EntryKind kind = EntryKind::Text;
        std::string text, value, note;
        float fill = 0;       // of a figure's bar
        bool record = false;  // it beats last year's
        bool own = false;     // it is about the hero
        int tone = 0;         // above 0 good, below 0 bad
        int place = 0;
        ClubStanding row = {};  // of a table; `text` is the club's name
        RECORD(Entry, kind, text, value, note, fill, record, own, tone, place, row)
    };
    struct Block {
        std::string header;
        std::vector<Entry> entries = {};
        ReportBlock kind = ReportBlock::None;

        void Line(std::string_view text, int tone = 0);  // one entry a line
        void Pair(std::string_view label, std::string_view value, bool own = false);
        void Task(std::string_view title, std::string_view status, int tone);
        RECORD(Block, header, entries, kind)
    };
    struct Award {
        std::string title, subtitle, badge;
        bool personal = false;   // his own prize, not the club's
        bool spectator = false;  // he only watched
        TrophyKind trophy = TrophyKind::Cup;
        int xpWeight = 0, xp = 0;
        std::string raceTitle = {};
        std::vector<AwardCandidate> race = {};
        RaceMetric raceMetric = RaceMetric::Full;
        // What its words are made from, whatever the language.
        SeasonPrize prize = SeasonPrize::None;
        int figure = 0;      // his goals, or his age
        TrophyWon won = {};  // of a club; without one in older careers
        RECORD(Award, title, subtitle, badge, personal, spectator, trophy, xpWeight, xp, raceTitle,
               race, raceMetric, prize, figure, won)
    };

    std::string title, subtitle;
    std::string verdictEyebrow, verdict, verdictNote;
    std::string verdictDivision;  // where the place or the title is one that the verdict names
    std::vector<std::string> verdictTags;
    VerdictTone tone = VerdictTone::None;
    std::vector<Block> blocks;
    std::vector<Award> awards;
    std::vector<AwardCandidate> ballonDorTop, seasonTeam;
    std::vector<AwardCandidate> scorers, assistants;  // the best of his division
    bool awardsSeen = false;                          // he has been through their ceremony

    bool HasHonours() const;
    // Shares the experience of all honours by their weights. What belongs to the golden ball is
    // handed over at its ceremony: it is returned.
    int AssignAwardXp(int total, int goldenBallWeight);
    RECORD(SeasonReport, title, subtitle, verdictEyebrow, verdict, verdictNote, verdictDivision,
           verdictTags, tone, blocks, awards, ballonDorTop, seasonTeam, scorers, assistants,
           awardsSeen)
};
ENUM_NAMES(SeasonReport::VerdictTone, None, Triumph, Setback)
ENUM_NAMES(SeasonReport::EntryKind, Text, TableRow, Gap, WorldLine, Stat, TableHead, Task)
