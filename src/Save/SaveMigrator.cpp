#include "Save/SaveMigrator.h"

#include <fmt/format.h>

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Save/OldSaves.h"

namespace SaveMigrator {

// The version stays 0 when the text has none.
static bool Read(std::string_view json, SaveData& data) {
    data.version = 0;
    return Json::Read(json, Reflect::RecordTypeOf<SaveData>(), &data, nullptr);
}

// Careers that began under older rules get the newer ones with their next season.
static void SetRuleSwitches(SaveData& data, int version) {
    const std::pair<int, int WorldState::*> switches[] = {
        {85, &WorldState::mayPlayoffsFromSeason},    {106, &WorldState::lowerPlayoffsFromSeason},
        {112, &WorldState::realPlayoffsFromSeason},  {113, &WorldState::realCalendarFromSeason},
        {114, &WorldState::stagesAtBreakFromSeason},
    };
    for (const auto& [since, rule] : switches)
        if (version < since) data.world.*rule = data.career.season + 1;
}

std::unique_ptr<SaveData> Migrate(std::string_view json, std::string& failure) {
    if (json.find_first_not_of(" \t\r\n") == json.npos) {
        failure = "Пустой JSON сейва.";  // for the log, not shown
        return nullptr;
    }
    auto data = std::make_unique<SaveData>();
    if (!Read(json, *data) || data->version <= 0) {
        failure = "В сейве нет корректного поля version — файл битый.";  // not shown
        return nullptr;
    }
    const int version = data->version;
    if (version > SaveData::CurrentVersion) {
        Log::Warning(fmt::format("[SaveMigrator] Сейв v{} новее текущей v{}. Читаю как есть.",
                                 version, SaveData::CurrentVersion));
    }
    if (version < OldSaves::FirstReadable) {
        data = std::make_unique<SaveData>();
        if (!Read(OldSaves::Rewrite(json, version), *data)) {
            failure = "JSON не распарсился в SaveData.";  // not shown
            return nullptr;
        }
    }
    RestoreAbsent(*data);
    if (version < 84) FreezeToDays(data->player.relations);
    SetRuleSwitches(*data, version);
    if (version < 85 && data->career.playoff.active) {
        data->career.playoff.leg = 1;
        data->career.playoff.seeded = data->career.playoff.home;
    }
    data->version = SaveData::CurrentVersion;
    return data;
}

template <class Record, class Test>
static void ResetIf(std::optional<Record>& record, Test isNobody) {
    if (record && isNobody(*record)) record.reset();
}

static void RestoreAbsentStages(StableList<CupState>& cups) {
    const auto unnamed = [](const AwardCandidate& candidate) { return candidate.name.empty(); };
    for (CupState& cup : cups) {
        ResetIf(cup.leaguePhase, [](const LeagueState& phase) { return phase.clubIds.empty(); });
        ResetIf(cup.nationalAwards, [](const NationalAwardsState& awards) {
            return awards.players.empty() && !awards.resolved;
        });
        if (!cup.nationalAwards) continue;
        ResetIf(cup.nationalAwards->bestPlayer, unnamed);
        ResetIf(cup.nationalAwards->topScorer, unnamed);
    }
}

void RestoreAbsent(SaveData& data) {
    const auto hasNoId = [](const auto& person) { return person.id.empty(); };
    const auto isNoStory = [](const LifeStoryState& story) { return story.id == 0; };
    const auto unnamed = [](const AwardCandidate& candidate) { return candidate.name.empty(); };
    CareerState& career = data.career;
    ResetIf(career.agent, hasNoId);
    ResetIf(career.marketer, hasNoId);
    ResetIf(career.personalCoach, hasNoId);
    ResetIf(career.parentsStory, isNoStory);
    ResetIf(career.homeStory, isNoStory);
    for (NationalTournamentRecord& tournament : data.national.tournamentHistory) {
        ResetIf(tournament.bestPlayer, unnamed);
        ResetIf(tournament.topScorer, unnamed);
    }
    RestoreAbsentStages(data.world.cups);
    RestoreAbsentStages(data.world.nationCups);
    RestoreAbsentStages(data.world.nationsLeagueCups);

    // Zeros stand for a family that the save knew nothing about.
    RelationsState& relations = data.player.relations;
    const bool frozenByZeros = relations.faces.empty() && relations.parentsFrozenUntil == 0 &&
                               relations.homeFrozenUntil == 0;
    if (frozenByZeros && relations.parents == 0 && relations.home == 0) relations = {};
    if (frozenByZeros) relations.parentsFrozenUntil = relations.homeFrozenUntil = -1;
}

int SeasonToDay(int season) {
    if (season < 0) return -1;
    return GameCalendar::ToDay(GameCalendar::LastRound(std::max(0, season - 1))) + 1;
}

void FreezeToDays(RelationsState& relations) {
    relations.parentsFrozenUntilDay = SeasonToDay(relations.parentsFrozenUntil);
    relations.homeFrozenUntilDay = SeasonToDay(relations.homeFrozenUntil);
    relations.parentsFrozenUntil = relations.homeFrozenUntil = -1;
}

}  // namespace SaveMigrator
