// The world around the hero: every league and cup, every named player, the transfer window and the
// press.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"
#include "Records/ClubIndex.h"
#include "Records/Clubs.h"
#include "Records/Cup.h"
#include "Records/League.h"
#include "Records/Players.h"
#include "Records/Press.h"
#include "Records/Window.h"

// What is worked out from a world and kept beside it. Other caches keep what they know under the
// serial number: no other world ever has it, a copy neither.
struct WorldCache {
    uint64_t serial = NextSerial();
    ClubIndex clubFormIndex, clubFinanceIndex;
    std::unordered_map<std::string, int> divisionOfClub;  // its index, when it still plays there
    std::unordered_map<std::string, ClubFinanceReason> clubFinanceNormalReasons;
    static uint64_t NextSerial();
};

struct WorldState {
    StableList<LeagueState> divisions;  // in the order of the world
    StableList<ClubForm> clubForm;
    std::vector<ClubFortune> clubFortunes;
    StableList<ClubFinance> clubFinances;  // as they are, and this season's changes
    std::vector<ClubFinance> financeChanges;
    int continentalCalendar = 0;  // 1 when continental cups have dates of their own

    StableList<ScorerState> scorers;
    bool livingPlayers = false;  // they age, retire and move
    bool fullSquads = false;
    int nextPlayerId = 1;
    std::vector<RetiredStar> retiredStars, retiredThisSummer;
    std::vector<TransferRecord> transfersThisSummer;
    std::vector<WorldRecord> records, recordsThisSummer;
    std::vector<TransferRecord> transfersThisWinter;
    int winterWeek = 0;
    TransferWindowState window;

    PressColumnState columns;
    HeroPressState heroPress;
    TournamentNewsState tournamentNews;
    std::string leaderClubId, leaderName;  // the leading player of the world
    int leaderId = 0;
    DivisionMemory newsMemory;

    StableList<CupState> cups;
    std::vector<EuroSlot> euroSlots;
    StableList<LeagueState> nationQualifying;
    std::vector<std::string> qualifyingTournamentIds;
    StableList<CupState> nationCups;
    StableList<LeagueState> nationsLeagueGroups;
    StableList<CupState> nationsLeagueCups;
    std::vector<NationsLeagueSeat> nationsLeagueSeats;

    // The first season in which a newer rule holds: a running season keeps the rules it began with.
    int mayPlayoffsFromSeason = 1, lowerPlayoffsFromSeason = 1, realPlayoffsFromSeason = 1;
    int realCalendarFromSeason = 1, stagesAtBreakFromSeason = 1;
    std::vector<SuperCupDraw> superCupDraws;
    Transient<WorldCache> cache;
    RECORD_WITH_CACHE(WorldState, cache, divisions, clubForm, clubFortunes, clubFinances,
                      financeChanges, continentalCalendar, scorers, livingPlayers, fullSquads,
                      nextPlayerId, retiredStars, retiredThisSummer, transfersThisSummer, records,
                      recordsThisSummer, transfersThisWinter, winterWeek, window, columns,
                      heroPress, tournamentNews, leaderClubId, leaderName, leaderId, newsMemory,
                      cups, euroSlots, nationQualifying, qualifyingTournamentIds, nationCups,
                      nationsLeagueGroups, nationsLeagueCups, nationsLeagueSeats,
                      mayPlayoffsFromSeason, lowerPlayoffsFromSeason, realPlayoffsFromSeason,
                      realCalendarFromSeason, stagesAtBreakFromSeason, superCupDraws)

    uint64_t Serial() const { return cache->serial; }
    // None when there is no such cup, division or tier.
    CupState* FindCup(std::string_view cupId);
    CupState* FindNationCup(std::string_view cupId);
    LeagueState* Division(int tier);
    LeagueState* FindByLeagueId(std::string_view leagueId);
    const CupState* FindCup(std::string_view cupId) const;
    const CupState* FindNationCup(std::string_view cupId) const;
    const LeagueState* Division(int tier) const;
    const LeagueState* FindByLeagueId(std::string_view leagueId) const;
    // The index of the division that the club plays in, or -1.
    int TierOfClub(std::string_view clubId) const;
};
