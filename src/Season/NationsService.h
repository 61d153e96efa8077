// The six tournaments of national teams: how often each is held, who plays in it, and the finals as
// a cup of groups and a knockout.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Data/Confederation.h"
#include "Platform/StableList.h"

struct CountryDef;
struct CupState;
struct LeagueState;
struct NationalTournamentRecord;
struct WorldContext;
struct WorldDef;
class Random;

namespace NationsService {

using Ids = std::vector<std::string>;
using Tables = std::vector<LeagueState*>;

struct TournamentDef {
    std::string id, displayName;
    std::vector<Confederation> scope;  // empty: the whole world
    int teams, bestThirds;             // thirds of groups that go on, too
    int period, offset;                // held after the seasons that leave this remainder
    bool hasQualifying = true;
    int groupSize = 4, advancePerGroup = 2;
};
const std::vector<TournamentDef>& All();
const TournamentDef* FindDef(std::string_view id);
int FinalsYear(int season);
std::string NameOf(const TournamentDef& def);  // "Чемпионат мира"
std::string NameOf(const NationalTournamentRecord& played);
std::string TitleOf(const NationalTournamentRecord& played);  // with its year
bool InScope(const TournamentDef& def, const CountryDef* country);
const std::vector<Confederation>& ConfederationsOf(const TournamentDef& def);

// ---- Who plays ----
Tables TablesOf(StableList<LeagueState>& qualifying, const TournamentDef& def);
int SlotsFor(const TournamentDef& def, Confederation confederation, int confederations);
Ids CopaParticipants(const WorldContext& ctx, const TournamentDef& def);
// None with too few countries for two groups.
std::optional<CupState> CreateFinals(const TournamentDef& def, Ids participants,
                                     const WorldContext& ctx, int season, Random& random);

// ---- What it was for the hero ----
// Results are kept as Russian texts; older saves may hold them in another language.
std::string ResultKey(std::string_view stored);
std::string ResultText(std::string_view stored);
bool SecondWindowMatchDue(int playedThisWeek, bool injured, bool calledUp);

}  // namespace NationsService
