// The transfer window between clubs that the computer runs: deals are made when it opens and come
// out day by day.
#pragma once

#include <string>
#include <vector>

#include "Platform/Record.h"
#include "Platform/StableList.h"
#include "Records/Players.h"

// Why a deal fell through.
enum class WindowOffReason { None, Squad, Refused, Kept };
ENUM_NAMES(WindowOffReason, None, Squad, Refused, Kept)

// One club's side of a deal: a place in its squad, which its share names, changes hands.
struct WindowSlot {
    std::string clubId, trail;
    int share = 0;
    int beforeId = 0, afterId = 0;  // who filled the place, and who will
    int moves = 0, bestFee = 0, bestAt = 0;
    bool newcomer = false;  // new to the world
    ListedOptional<ScorerState> arrival;
    RECORD_KEYS(WindowSlot, 0, "c, t, s, b, a, m, f, g, n, p", clubId, trail, share, beforeId,
                afterId, moves, bestFee, bestAt, newcomer, arrival)
};

// A group of transfers that hang together, or a star's retirement.
struct WindowDeal {
    int day = 0, shownDay = 0, rumourDay = 0;  // when it happens, is dated and is first rumoured
    int source = 0;  // of the rumour: 1 the transfer journalist, 2 a country's press
    int flags = 0;
    std::vector<WindowSlot> slots;
    std::vector<TransferRecord> records;
    ListedOptional<RetiredStar> retired;
    bool done = false, off = false, notable = false;
    bool retiring = false;  // a star ends his career instead of moving
    WindowOffReason offReason = WindowOffReason::None;
    bool recordFee = false;
    RECORD_KEYS(WindowDeal, 6, "d, w, r, o, f, sl, rc, rt", day, shownDay, rumourDay, source, flags,
                slots, records, retired)

    void BeforeWrite();
    void AfterRead();
};

// A rumour that nothing stands behind.
struct WindowRumour {
    int day = 0, offDay = 0;  // when it comes out, and when it is denied
    int playerId = 0;
    std::string playerName, fromClubId, toClubId;
    int source = 0;
    RECORD(WindowRumour, day, offDay, playerId, playerName, fromClubId, toClubId, source)
};

struct TransferWindowState {
    int kind = 0;  // 1 summer, 2 winter
    int season = 0;
    int openDay = 0, closeDay = 0;
    StableList<WindowDeal> deals;
    std::vector<WindowRumour> rumours;
    std::vector<TransferRecord> summerLog, winterLog;
    RECORD(TransferWindowState, kind, season, openDay, closeDay, deals, rumours, summerLog,
           winterLog)
};
