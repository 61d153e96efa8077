#include "Save/HallOfFame.h"

#include <algorithm>
#include <tuple>

#include "Honours/CareerLegacy.h"
#include "Honours/CareerVerdict.h"
#include "Honours/ChallengeService.h"
#include "Honours/PersonalRecords.h"
#include "Life/RelationsService.h"
#include "Platform/Clock.h"
#include "Platform/Log.h"
#include "Records/SaveData.h"
#include "Save/CloudSync.h"
#include "Save/KeptFile.h"

namespace HallOfFame {

static KeptBook<HallBook> hall("hall.json");

std::string Path() {
    return hall.Path();
}
void Forget() {
    hall.Forget();
}

// Halls that were put together from two devices may come in another order, and longer.
static void Arrange(std::vector<HallEntry>& entries) {
    std::stable_sort(entries.begin(), entries.end(), [](const HallEntry& a, const HallEntry& b) {
        return std::tie(b.rank, b.finishedUnixTime) < std::tie(a.rank, a.finishedUnixTime);
    });
    if (entries.size() > MaxEntries) entries.resize(MaxEntries);
}

const std::vector<HallEntry>& Read() {
    std::vector<HallEntry>& entries = hall.Open().entries;
    Arrange(entries);
    return entries;
}

bool HasRoomFor(CareerRank rank) {
    const std::vector<HallEntry>& entries = Read();
    return entries.size() < MaxEntries || static_cast<int>(rank) >= entries.back().rank;
}

// A page that vanished between the card and the career's save tells the same career's end twice.
static bool SameCareer(const HallEntry& a, const HallEntry& b) {
    const auto deeds = [](const HallEntry& card) {
        return std::tie(card.positionId, card.seasons, card.ageAtEnd, card.clubIds, card.matches,
                        card.goals, card.assists);
    };
    return a.firstName == b.firstName && a.lastName == b.lastName &&
           (a.finishedUnixTime == b.finishedUnixTime || (a.matches > 0 && deeds(a) == deeds(b)));
}

static bool Holds(const std::vector<HallEntry>& entries, const HallEntry& entry) {
    return std::any_of(entries.begin(), entries.end(),
                       [&](const HallEntry& one) { return SameCareer(one, entry); });
}

static bool Insert(const HallEntry& entry) {
    std::vector<HallEntry>& entries = hall.Open().entries;
    if (Holds(entries, entry)) return false;
    entries.push_back(entry);
    return true;
}

static Files::Storage Save() {
    Arrange(hall.Open().entries);
    using Result = decltype(hall)::Result;
    const Result result = hall.Save();
    if (result == Result::Refused) {
        Log::Warning("[HallOfFame] Зал славы не пишется.");
        return Files::Storage::Refused;
    }
    if (result == Result::Written) CloudSync::OnAlbumChanged();
    return Files::StateOf(Path());
}

Files::Storage Add(const HallEntry& entry) {
    Insert(entry);
    return Save();
}

bool TakeIn(const HallBook& other) {
    bool any = false;
    for (const HallEntry& entry : other.entries)
        any |= Insert(entry);
    if (any) Save();
    return any;
}

bool HoldsAll(const HallBook& book, const HallBook& other) {
    return std::all_of(other.entries.begin(), other.entries.end(),
                       [&](const HallEntry& one) { return Holds(book.entries, one); });
}

// ---- A card ----

namespace {

// Those who may follow him: a child without a known gender is told by its name.
std::vector<std::string> SonsOf(const PlayerState& player, const Ending& ending) {
    std::vector<std::string> sons;
    for (const RelationFace& face : player.relations.faces) {
        const bool son = face.gender == RelationFace::Son ||
                         (face.gender == 0 && !(ending.isDaughter && ending.isDaughter(face.name)));
        if (face.role == RelationRole::Child && !face.name.empty() && son)
            sons.push_back(face.name);
    }
    return sons;
}

std::string MotherOf(const PlayerState& player) {
    const RelationsState& relations = player.relations;
    const bool ofAll =
        RelationsService::ChildrenTogether(relations) == RelationsService::ChildCount(relations);
    return ofAll ? RelationsService::NameOr(relations, RelationRole::Partner, "") : "";
}

void AddHonours(HallEntry& entry, const CareerVerdict::Tally& tally) {
    entry.matches = tally.matches;
    entry.ballonDors = tally.ballonDors;
    entry.titles = tally.titles;
    entry.nationalCups = tally.nationalCups;
    entry.continentalCups = tally.continentalCups;
    entry.leagueCups = tally.leagueCups;
    entry.superCups = tally.superCups;
    entry.bestWorldPlace = tally.bestWorldPlace;
}

void AddChallenge(HallEntry& entry, const CareerState& career) {
    constexpr int kNotMet = -1;
    entry.challengeId = career.challengeId;
    if (career.challengeId.empty()) return;
    const bool done = career.challengeStatus == static_cast<int>(ChallengeStatus::Done);
    entry.challengeMedal = done ? career.challengeMedal : kNotMet;
}

void AddFather(HallEntry& entry, const FatherRecord& father) {
    if (father.key < 1) return;
    entry.heirOfKey = father.key;
    entry.heirOfName = father.name;
    entry.generation = father.generation + 1;
    entry.heirPupil = father.pupil;
}

}  // namespace

// His is the newest card, also when the clock has gone back since another career ended.
static int64_t MomentOfTheEnd() {
    int64_t moment = Clock::UnixTime();
    for (const HallEntry& one : Read())
        moment = std::max(moment, one.finishedUnixTime + 1);
    return moment;
}

HallEntry EntryOf(const SaveData& data, const Ending& ending) {
    const PlayerState& player = data.player;
    const CareerState& career = data.career;
    HallEntry entry;
    entry.firstName = player.firstName;
    entry.lastName = player.lastName;
    entry.positionId = player.positionId;
    entry.shirtNumber = player.shirtNumber;
    entry.portraitId = player.portraitId;
    entry.seasons = static_cast<int>(career.history.size());
    entry.ageAtEnd = player.ageYears;
    entry.clubId = career.clubId;
    entry.clubName = ending.clubName;
    entry.goals = player.totals.goals;
    entry.assists = player.totals.assists;
    entry.caps = data.national.caps;
    entry.capDebutAge = data.national.firstCapAge;
    entry.tournamentsWon = data.national.tournamentsWon;
    entry.tournaments = data.national.WonTournaments();
    entry.nationsLeagueTitles = data.national.nationsLeagueTitles;
    entry.followers = player.social.followers;
    entry.rank = static_cast<int>(ending.verdict.rank);
    entry.rankTitle = ending.verdict.title;
    entry.finishedUnixTime = MomentOfTheEnd();
    entry.afterCareer = ending.afterCareer;
    entry.afterCareerKey = ending.afterCareerKey;
    entry.countryId = career.countryId;
    entry.children = SonsOf(player, ending);
    entry.mother = MotherOf(player);
    entry.clubIds = CareerLegacy::Clubs(career);
    entry.mainClubId = CareerLegacy::MainClub(career);
    entry.bestSeasonGoals = PersonalRecords::MaxSeasonGoals(career);
    entry.maxFee = PersonalRecords::MaxSeasonFee(career);
    AddHonours(entry, CareerVerdict::Collect(player, career, data.national));
    AddChallenge(entry, career);
    AddFather(entry, career.father);
    return entry;
}

}  // namespace HallOfFame
