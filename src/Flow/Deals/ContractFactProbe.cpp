#include "Flow/Deals/ContractFactProbe.h"

#include <optional>
#include <utility>

#include "Records/Contracts.h"

namespace ContractFactProbe {

bool On = false;
std::vector<Record> Closed;
static std::optional<Record> running;
static int seenPlayed = 0;

static Record* Running() {
    return On && running ? &*running : nullptr;
}
static Segment* Season() {
    Record* record = Running();
    return record && !record->segments.empty() ? &record->segments.back() : nullptr;
}

float Record::Seasons() const {
    return seasonRounds > 0 ? static_cast<float>(rounds) / seasonRounds : 0;
}

void Open(const ContractOffer& offer, const Signing& signing) {
    if (!On) return;
    Close();
    Record& record = running.emplace();
    record.clubId = offer.clubId;
    record.loan = offer.isLoan;
    record.ovrAtSigning = signing.ovr;
    record.ageAtSigning = signing.ageYears;
    record.seasonsSigned = offer.seasons;
    record.clubStrength = signing.clubStrength;
    record.scoreAtSigning = signing.score;
    record.expShare = offer.expPlayShare;
    record.expMatches = offer.expMatches;
    record.expGoals = offer.expGoals;
    record.expAssists = offer.expAssists;
    record.expCaps = offer.expCaps;
    record.expAwards = offer.expAwardUnits;
    record.expTrophies = offer.expTrophies;
    const float share = offer.expMatchShare > 0 ? offer.expMatchShare : offer.expPlayShare;
    record.seasonRounds = share > 0 ? offer.expMatches / share : 0;
    record.segments.push_back({.score = signing.score});
    seenPlayed = signing.clubLeaguePlayed;
}

void Week(int clubLeaguePlayed, float score) {
    Record* record = Running();
    if (!record) return;
    const bool newSeason = clubLeaguePlayed < seenPlayed;
    const int played = newSeason ? clubLeaguePlayed : clubLeaguePlayed - seenPlayed;
    seenPlayed = clubLeaguePlayed;
    record->rounds += played;
    if (newSeason) record->segments.push_back({.score = score});
    record->segments.back().rounds += played;
}

void Match(bool league, int goals, int assists) {
    Record* record = Running();
    if (!record) return;
    Played& played = league ? record->league : record->other;
    ++played.apps;
    played.goals += goals;
    played.assists += assists;
    if (league) ++record->segments.back().apps;
}

void Round(bool available, bool started) {
    Segment* season = Season();
    if (!season || !available) return;
    ++season->avail;
    season->starts += started;
}

void Cap() {
    if (Record* record = Running()) ++record->caps;
}
void Awards(int units) {
    Record* record = Running();
    if (record && units > 0) record->awardUnits += units;
}
void TrophySeason() {
    if (Record* record = Running()) ++record->trophySeasons;
}

void Close() {
    if (running) Closed.push_back(std::move(*std::exchange(running, {})));
}
void Reset() {
    Closed.clear();
    running.reset();
    seenPlayed = 0;
}

}  // namespace ContractFactProbe
