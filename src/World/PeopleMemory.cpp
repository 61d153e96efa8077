#include "World/PeopleMemory.h"

#include <algorithm>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Hero/CareerCreationRules.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/World.h"
#include "World/NationalSquadService.h"
#include "World/ScorerService.h"
#include "World/SquadLayout.h"

namespace PeopleMemory {

constexpr size_t kCapacity = 16;
constexpr int kNationalCapacity = 4, kNationalInEpilogue = 2;
constexpr double kFamiliarCoachChance = 0.25;

// ---- Remembering ----

// The newest is the last.
static void Keep(CareerState& career, PersonMemory person) {
    career.people.push_back(std::move(person));
    while (career.people.size() > kCapacity)
        career.people.erase(0);
}

void Remember(CareerState& career, PersonMemory person) {
    career.people.RemoveIf([&](const PersonMemory& other) {
        return other.name == person.name && other.role == person.role &&
               other.clubId == person.clubId;
    });
    Keep(career, std::move(person));
}

static int ArrivalSeason(const CareerState& career, const std::string& clubId) {
    int season = career.season;
    for (size_t i = career.history.size(); i > 0 && career.history[i - 1].clubId == clubId; --i)
        season = career.history[i - 1].season;
    return season;
}

// The first man of the squad; in the summer the one who led it.
static PersonMemory BestTeammate(const CareerState& career, WorldState& world,
                                 const std::string& clubId) {
    PersonMemory mate{.role = PersonRole::Teammate};
    if (world.livingPlayers && career.offseasonWeeksLeft > 0 && world.leaderClubId == clubId &&
        !world.leaderName.empty()) {
        mate.name = world.leaderName;
        mate.playerId = world.leaderId;
        return mate;
    }
    for (const ScorerState* player : ScorerService::SquadOf(world, clubId)) {
        const bool isRival =
            world.livingPlayers && career.rival.playerId > 0 && player->id == career.rival.playerId;
        if (player->name.empty() || isRival) continue;
        mate.name = player->name;
        mate.playerId = player->id;
        break;
    }
    return mate;
}

void OnLeaveClub(CareerState& career, WorldState& world, const std::string& clubId) {
    if (clubId.empty()) return;
    const int from = ArrivalSeason(career, clubId);
    const auto remember = [&](PersonMemory person) {
        if (person.name.empty()) return;
        person.clubId = clubId;
        person.fromSeason = from;
        person.toSeason = career.season;
        Remember(career, std::move(person));
    };
    remember({.name = career.coach.name,
              .role = PersonRole::Coach,
              .bias = career.coach.bias,
              .trustAtParting = career.coachTrust});
    remember({.name = career.rival.name,
              .role = PersonRole::Rival,
              .playerHeldPlace = career.squadRole == SquadRole::Starter,
              .playerId = career.rival.playerId});
    remember(BestTeammate(career, world, clubId));
}

void OnCoachLeft(CareerState& career, const CoachState& coach, int leftSeason) {
    if (coach.name.empty()) return;
    const int left = leftSeason < 1 ? career.season : leftSeason;
    Remember(career,
             {.name = coach.name,
              .role = PersonRole::Coach,
              .clubId = career.clubId,
              .fromSeason = coach.sinceSeason >= 1 ? std::min(coach.sinceSeason, left) : left,
              .toSeason = left,
              .bias = coach.bias,
              .trustAtParting = career.coachTrust});
}

// ---- National team-mates ----

static void MakeRoomForPartner(CareerState& career) {
    const auto isPartner = [](const PersonMemory& person) {
        return person.role == PersonRole::NationalTeammate;
    };
    auto& people = career.people;
    if (std::count_if(people.begin(), people.end(), isPartner) < kNationalCapacity) return;
    const auto oldest = std::find_if(people.begin(), people.end(), isPartner);
    people.erase(static_cast<size_t>(oldest - people.begin()));
}

static void PlayedTogether(CareerState& career, const ScorerState& mate,
                           const std::string& countryId) {
    if (mate.id < 1) return;
    auto& people = career.people;
    PersonMemory person{.role = PersonRole::NationalTeammate,
                        .clubId = countryId,
                        .fromSeason = career.season,
                        .playerId = mate.id};
    const auto known = std::find_if(people.begin(), people.end(), [&](const PersonMemory& other) {
        return other.role == person.role && other.playerId == mate.id && other.clubId == countryId;
    });
    if (known == people.end()) {
        MakeRoomForPartner(career);
    } else {
        person = *known;
        people.erase(static_cast<size_t>(known - people.begin()));
    }
    person.name = mate.name;
    person.toSeason = career.season;
    ++person.together;
    Keep(career, std::move(person));
}

void OnNationalMatch(CareerState& career, WorldState& world, const std::string& countryId,
                     const std::string& positionId) {
    const auto squad = NationalSquadService::SquadOf(world, countryId);
    const int slot = SquadLayout::Of(&world).SlotForHero(positionId);
    const ScorerState* beside = squad[static_cast<size_t>(slot)];
    if (beside) PlayedTogether(career, *beside, countryId);
    for (const ScorerState* player : squad)
        if (player && player != beside) return PlayedTogether(career, *player, countryId);
}

// ---- Meeting again ----

const PersonMemory* FamiliarCoach(const CareerState& career, const std::string& goneName,
                                  Random& random) {
    if (!random.Happens(kFamiliarCoachChance)) return nullptr;
    // At his own club a coach waits for the hero; and no club takes back whom it has sent away.
    const auto isOfHisClubs = [&](const std::string& name) {
        return FirstOf(career.people, [&](const PersonMemory& person) {
            return person.role == PersonRole::Coach && person.name == name &&
                   LoanContractService::IsHisClub(career, person.clubId);
        });
    };
    std::vector<const PersonMemory*> coaches;
    for (const PersonMemory& person : career.people)
        if (person.role == PersonRole::Coach && person.name != goneName &&
            !isOfHisClubs(person.name))
            coaches.push_back(&person);
    return coaches.empty() ? nullptr : random.OneOf(coaches);
}

bool KnowsCoach(const CareerState& career, const std::string& name) {
    return std::any_of(career.people.begin(), career.people.end(), [&](const PersonMemory& person) {
        return person.role == PersonRole::Coach && CareerCreationRules::SameName(person.name, name);
    });
}

const PersonMemory* SuccessorOf(const CareerState& career, const std::string& coach,
                                const std::string& clubId) {
    const PersonMemory* last = nullptr;
    bool knewHim = false;
    for (const PersonMemory& person : career.people) {
        if (person.role != PersonRole::Coach || person.clubId != clubId) continue;
        last = &person;
        knewHim |= person.name == coach;
    }
    return knewHim && last->name != coach ? last : nullptr;
}

std::string OnArrive(CareerState& career, const WorldState& world) {
    const PersonMemory* known = nullptr;  // the newest
    for (const PersonMemory& person : career.people)
        if (person.role == PersonRole::Rival && person.clubId == career.clubId) known = &person;
    if (!known || !career.rival.Exists()) return {};
    if (world.livingPlayers && career.rival.playerId > 0) {
        if (career.rival.playerId != known->playerId) return {};
    } else {
        career.rival.name = known->name;
    }
    return L::F(known->playerHeldPlace ? "{0} всё ещё здесь — в прошлый раз место было за тобой."
                                       : "{0} всё ещё здесь — в прошлый раз место было за ним.",
                Text::Surname(known->name));
}

template <class Fits>  // fits(who is remembered, who plays)
static Known InSquad(const CareerState& career, WorldState& world, const std::string& opponentId,
                     PersonRole role, Fits fits) {
    Known known;
    if (opponentId.empty() || career.people.empty()) return known;
    for (const ScorerState* player : ScorerService::SquadOf(world, opponentId))
        for (const PersonMemory& person : career.people)
            if (person.role == role && fits(person, *player)) {
                known.emplace(player->name, person.clubId);
                break;
            }
    return known;
}

static bool IsSamePlayer(const PersonMemory& person, const ScorerState& player) {
    return person.playerId > 0 && person.playerId == player.id;
}

Known FormerRivals(const CareerState& career, WorldState& world, const std::string& opponentId) {
    if (!world.livingPlayers) return {};
    return InSquad(career, world, opponentId, PersonRole::Rival, IsSamePlayer);
}

Known FormerTeammates(const CareerState& career, WorldState& world, const std::string& opponentId) {
    return InSquad(career, world, opponentId, PersonRole::Teammate,
                   [](const PersonMemory& person, const ScorerState& player) {
                       return person.name == player.name &&
                              (person.playerId == 0 || person.playerId == player.id);
                   });
}

Known NationalPartners(const CareerState& career, WorldState& world,
                       const std::string& opponentId) {
    if (!world.livingPlayers) return {};
    Known partners = InSquad(career, world, opponentId, PersonRole::NationalTeammate, IsSamePlayer);
    for (const Known& others :
         {FormerTeammates(career, world, opponentId), FormerRivals(career, world, opponentId)})
        for (const auto& [name, clubId] : others)
            partners.erase(name);
    return partners;
}

// ---- The epilogue ----

static std::string EpilogueLine(const PersonMemory& person, const std::string& club) {
    switch (person.role) {
        case PersonRole::Coach:
            return L::F("{0} тренировал тебя в клубе «{1}».", person.name, club);
        case PersonRole::Rival:
            return L::F(person.playerHeldPlace
                            ? "{0} делил с тобой место в клубе «{1}» — и уступил его тебе."
                            : "{0} делил с тобой место в клубе «{1}» — и удержал его.",
                        person.name, club);
        case PersonRole::Teammate:
            return L::F("{0} забивал за клуб «{1}», когда ты там играл.", person.name, club);
        case PersonRole::NationalTeammate:
            break;
    }
    return L::F("{0} — {1} вместе за сборную.", person.name, Plural::Matches(person.together));
}

std::vector<std::string> EpilogueLines(
    const CareerState& career, const std::function<std::string(const std::string&)>& clubName,
    size_t limit) {
    std::vector<std::string> lines;
    int national = 0;
    for (size_t i = career.people.size(); i > 0 && lines.size() < limit; --i) {
        const PersonMemory& person = career.people[i - 1];
        if (person.role == PersonRole::NationalTeammate && ++national > kNationalInEpilogue)
            continue;
        lines.push_back(EpilogueLine(person, clubName(person.clubId)));
    }
    return lines;
}

}  // namespace PeopleMemory
