#include "Honours/PersonalRecords.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Honours/CareerVerdict.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hall.h"
#include "Records/Hero.h"
#include "Records/National.h"

namespace PersonalRecords {

constexpr PersonalRecord kAll[] = {PersonalRecord::CareerGoals, PersonalRecord::SeasonGoals,
                                   PersonalRecord::Trophies,    PersonalRecord::BallonDors,
                                   PersonalRecord::Caps,        PersonalRecord::Fee,
                                   PersonalRecord::CapDebutAge, PersonalRecord::WorldPlace};

static bool Better(PersonalRecord kind, int64_t value, int64_t than) {
    const bool lower = kind == PersonalRecord::CapDebutAge || kind == PersonalRecord::WorldPlace;
    return lower ? value < than : value > than;
}

static int64_t ValueOf(const HallEntry& entry, PersonalRecord kind) {
    switch (kind) {
        case PersonalRecord::CareerGoals:
            return entry.goals;
        case PersonalRecord::SeasonGoals:
            return entry.bestSeasonGoals;
        case PersonalRecord::Trophies:
            return entry.Trophies();
        case PersonalRecord::BallonDors:
            return entry.ballonDors;
        case PersonalRecord::Caps:
            return entry.caps;
        case PersonalRecord::Fee:
            return entry.maxFee;
        case PersonalRecord::CapDebutAge:
            return entry.capDebutAge;
        case PersonalRecord::WorldPlace:
            return entry.bestWorldPlace;
    }
    return 0;
}

int64_t Current(PersonalRecord kind, const RunningCareer& running) {
    const auto& [player, career, national] = running;
    const CareerVerdict::Tally tally = CareerVerdict::Collect(player, career, national);
    switch (kind) {
        case PersonalRecord::CareerGoals:
            return player.totals.goals;
        case PersonalRecord::SeasonGoals:
            return MaxSeasonGoals(career);
        case PersonalRecord::Trophies:
            return tally.Trophies();
        case PersonalRecord::BallonDors:
            return tally.ballonDors;
        case PersonalRecord::Caps:
            return national.caps;
        case PersonalRecord::Fee:
            return MaxSeasonFee(career);
        case PersonalRecord::CapDebutAge:
            return national.firstCapAge;
        case PersonalRecord::WorldPlace:
            return tally.bestWorldPlace;
    }
    return 0;
}

// Of equally great careers the hall has the newest first, but whoever was first keeps his mark.
static bool Outdoes(const HallEntry& entry, const HallEntry& holder, PersonalRecord kind) {
    const int64_t value = ValueOf(entry, kind), mark = ValueOf(holder, kind);
    return value == mark ? entry.finishedUnixTime < holder.finishedUnixTime
                         : Better(kind, value, mark);
}

std::vector<RecordLine> Best(const std::vector<HallEntry>& hall) {
    std::vector<RecordLine> best;
    for (const PersonalRecord kind : kAll) {
        const HallEntry* holder = nullptr;
        for (const HallEntry& entry : hall)
            if (ValueOf(entry, kind) > 0 && (!holder || Outdoes(entry, *holder, kind)))
                holder = &entry;
        if (holder)
            best.push_back({kind, ValueOf(*holder, kind),
                            Text::FullName(holder->firstName, holder->lastName)});
    }
    return best;
}

// Empty while the mark stands.
static std::string LineOf(const RecordLine& record, const RunningCareer& running) {
    const int64_t now = Current(record.kind, running);
    if (now < 1 || !Better(record.kind, now, record.value)) return {};
    return L::F("{0}: {1} (было {2} — {3}).", Label(record.kind), ValueText(record.kind, now),
                ValueText(record.kind, record.value), record.holder);
}

ReportLines NewRecordLines(const std::vector<HallEntry>& hall, CareerState& career,
                           const RunningCareer& running) {
    ReportLines lines;
    for (const RecordLine& record : Best(hall)) {
        const int told = 1 << static_cast<int>(record.kind);
        if (career.personalRecordsSaid & told) continue;
        const std::string line = LineOf(record, running);
        if (line.empty()) continue;
        career.personalRecordsSaid |= told;
        Tell(lines, LineKind::Week, L::F("Новый личный рекорд — {0}", line));
    }
    return lines;
}

std::vector<std::string> SetLines(const std::vector<HallEntry>& hall,
                                  const RunningCareer& running) {
    std::vector<std::string> lines;
    for (const RecordLine& record : Best(hall))
        if (const std::string line = LineOf(record, running); !line.empty())
            lines.push_back(Text::UpperFirst(line));
    return lines;
}

int MaxSeasonGoals(const CareerState& career) {
    int most = 0;
    for (const SeasonRecord& season : career.history)
        most = std::max(most, season.goals);
    return most;
}
int64_t MaxSeasonFee(const CareerState& career) {
    int64_t most = 0;
    for (const SeasonRecord& season : career.history)
        most = std::max(most, season.joinFee);
    return most;
}

std::string Label(PersonalRecord kind) {
    static constexpr const char* kLabels[] = {
        "голы за карьеру",
        "голы за один сезон",
        "трофеи",
        "Золотые мячи",
        "матчи за сборную",
        "самый дорогой переход",
        "самый ранний дебют в сборной",
        "лучшее место в мировой гонке",
    };
    return L::T(kLabels[static_cast<int>(kind)]);
}

std::string ValueText(PersonalRecord kind, int64_t value) {
    switch (kind) {
        case PersonalRecord::Fee:
            return Money::Format(value);
        case PersonalRecord::CapDebutAge:
            return L::F("в {0}", value);
        case PersonalRecord::WorldPlace:
            return L::F("{0}-е", value);
        default:
            return std::to_string(value);
    }
}

}  // namespace PersonalRecords
