// The football world as designers wrote it: countries, their divisions and clubs. Read only;
// careers store ids that point here.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Data/ClubIdentity.h"
#include "Data/Confederation.h"
#include "Data/CountryRules.h"
#include "Data/DisciplineRules.h"
#include "Data/NameBankDef.h"
#include "Platform/Record.h"

enum class WinterBreak { None, Short, Month, Long };
ENUM_NAMES(WinterBreak, None, Short, Month, Long)

struct ClubEntry {
    std::string id, clubName, shortName;
    float strength = 0;
    bool authored = false;  // the look below holds; otherwise it follows from the id
    Colour primaryColor, secondaryColor;
    CrestPattern pattern = CrestPattern::Solid;
    CrestShape shape = CrestShape::Classic;
    int figure = -1;
    RECORD(ClubEntry, id, clubName, shortName, strength, authored, primaryColor, secondaryColor,
           pattern, shape, figure)

    ClubIdentity Look(int figureCount) const;
};

struct LeagueDef {
    std::string id, displayName;
    std::vector<ClubEntry> clubs;
    int circlesPerSeason = 2;  // how often each pair meets
    int zoneCount = 1;         // 2 or more: parallel zones
    int stagesPerSeason = 1;   // 2: an opening and a closing championship
    RECORD(LeagueDef, id, displayName, clubs, circlesPerSeason, zoneCount, stagesPerSeason)

    int FindClubIndex(std::string_view clubId) const;  // or -1
};

struct CountryDef {
    std::string id, displayName, nationalTeamName;
    ClubEntry kit;                     // how its national team looks
    std::string language;              // named where another country speaks it, too
    std::vector<LeagueDef> divisions;  // the top tier first
    NameBankDef nameBank;
    int swapSlots = 2;     // clubs that two neighbouring tiers exchange
    int prestige = 3;      // 1 to 5
    float wageWealth = 0;  // 0: it follows from the prestige
    Confederation confederation = Confederation::Uefa;
    int accessRank = 1;  // in the confederation, for continental places
    bool bannedFromContinental = false;
    WinterBreak winterBreak = WinterBreak::None;
    PlayoffFormat playoffFormat = PlayoffFormat::None;       // for the top division
    PlayoffFormat lowerPlayoffFormat = PlayoffFormat::None;  // for the second one
    PlayoffService::Bracket playoffBracket = PlayoffService::Bracket::Classic;
    LeagueService::TieRule tieRule = LeagueService::TieRule::GoalDifference;
    SuperCupService::Format superCup;
    bool leagueCup = false;                            // beside the national cup
    std::optional<CountryCalendar::Profile> calendar;  // else that of its confederation
    DisciplineRules discipline;
    float nationalStrength = 0;           // 0: it follows from the prestige
    std::vector<ClubEntry> reserveClubs;  // in no division
    RECORD(CountryDef, id, displayName, nationalTeamName, kit, language, divisions, nameBank,
           swapSlots, prestige, wageWealth, confederation, accessRank, bannedFromContinental,
           winterBreak, playoffFormat, lowerPlayoffFormat, playoffBracket, tieRule, superCup,
           leagueCup, calendar, discipline, nationalStrength, reserveClubs)

    bool SpeaksLike(const CountryDef& other) const {
        return id == other.id || (!language.empty() && language == other.language);
    }

    int Count() const { return static_cast<int>(divisions.size()); }
    bool HasLeagues() const { return !divisions.empty(); }
    const LeagueDef* Division(int tier) const;
    int TierOfLeague(std::string_view leagueId) const;  // or -1
    int TierOfClub(std::string_view clubId) const;      // or -1
};

// Look-ups by id, built once on the first question.
struct WorldIndex {
    std::unordered_map<std::string_view, const ClubEntry*> clubs;
    std::unordered_map<std::string_view, const CountryDef*> countryOfClub, countryOfLeague,
        countries;
    std::unordered_map<std::string_view, const LeagueDef*> leagues;
    std::unordered_map<std::string, ClubIdentity> crests;
    bool built = false;
    uint64_t serial = NextSerial();
    static uint64_t NextSerial();
};

struct WorldDef {
    std::vector<CountryDef> countries;
    CrestFigureLibrary crestFigures;
    mutable Transient<WorldIndex> index;
    RECORD_WITH_CACHE(WorldDef, index, countries, crestFigures)

    // No other definition has it: caches elsewhere keep it beside what they know.
    uint64_t Serial() const { return index->serial; }
    int CountryCount() const { return static_cast<int>(countries.size()); }
    const CountryDef* Country(int number) const;
    // None for an empty or unknown id.
    const CountryDef* FindCountry(std::string_view countryId) const;
    const LeagueDef* FindLeague(std::string_view leagueId) const;
    const CountryDef* CountryOfLeague(std::string_view leagueId) const;
    const CountryDef* CountryOfClub(std::string_view clubId) const;
    const ClubEntry* TryGetClub(std::string_view clubId) const;
    const ClubEntry& GetClub(std::string_view clubId) const;  // or an empty one
    ClubIdentity CrestOf(const std::string& clubId) const;

private:
    const WorldIndex& Index() const;
};

struct NationalOpponent {
    std::string name;
    float strength = 0;
    RECORD(NationalOpponent, name, strength)
};

struct NationalTeamDef {
    std::string teamName = "Сборная";
    float strength = 68;
    std::vector<NationalOpponent> opponents;
    RECORD(NationalTeamDef, teamName, strength, opponents)

    NationalOpponent RandomOpponent(Random& random) const;
};

namespace Confederations {
std::string Name(Confederation confederation);
std::string Region(Confederation confederation);
}  // namespace Confederations
