#include "GrownCareer.h"

#include <fmt/format.h>

#include "Platform/Random.h"

namespace {

constexpr int kDivisions = 44, kClubs = 18, kPlayersPerClub = 18, kSeasons = 20;

std::string ClubId(int division, int club) {
    return fmt::format("club_{}_{}", division, club);
}

std::string PersonName(Random& random) {
    const char* first[] = {"Александр", "Хуан", "Luca", "Маттео", "Дмитрий", "João"};
    const char* last[] = {"Константинов", "Рибейро", "Schneider", "Ковальчук", "Фернандес"};
    return fmt::format("{} {}-{}", first[random.Next(6)], last[random.Next(5)],
                       random.Next(10'000));
}

LeagueState MakeDivision(int number, Random& random) {
    LeagueState league;
    league.leagueId = fmt::format("league_{}", number);
    league.round = 20;
    for (int club = 0; club < kClubs; ++club) {
        league.clubIds.push_back(ClubId(number, club));
        league.standings.push_back({league.clubIds.back(), 20, 8, 5, 7, 31, 28, 29});
    }
    for (int home = 0; home < kClubs; ++home)
        for (int away = 0; away < kClubs; ++away)
            if (home != away) {
                league.fixtures.push_back({random.Next(34),
                                           league.clubIds[static_cast<size_t>(home)],
                                           league.clubIds[static_cast<size_t>(away)],
                                           random.Next(2) == 1, random.Next(5), random.Next(4)});
            }
    return league;
}

void AddSquad(WorldState& world, const std::string& clubId, Random& random) {
    for (int i = 0; i < kPlayersPerClub; ++i) {
        ScorerState& player = world.scorers.emplace_back();
        player.name = PersonName(random);
        player.clubId = clubId;
        player.share = random.Next(1, 40);
        player.goals = random.Next(20);
        player.assists = random.Next(12);
        player.id = world.nextPlayerId++;
        player.age = random.Next(17, 38);
        player.ovr = random.Next(45, 92);
        player.nat = "esp";
        player.cGoals = random.Next(200);
        player.moves = random.Next(6);
        player.trail = ClubId(random.Next(kDivisions), random.Next(kClubs));
        player.bestFee = random.Next(90'000);
        player.bestAt = 1;
    }
}

void AddCups(WorldState& world, Random& random) {
    for (int number = 0; number < 70; ++number) {
        CupState& cup = world.cups.emplace_back();
        cup.cupId = fmt::format("cup_{}", number);
        cup.displayName = "Кубок страны";
        cup.season = kSeasons;
        for (int tie = 0; tie < 48; ++tie) {
            CupTie& played = cup.history.emplace_back();
            played.homeId = ClubId(random.Next(kDivisions), random.Next(kClubs));
            played.awayId = ClubId(random.Next(kDivisions), random.Next(kClubs));
            played.played = true;
            played.homeGoals = random.Next(5);
        }
    }
}

void AddHistory(SaveData& data, Random& random) {
    for (int season = 1; season < kSeasons; ++season) {
        SeasonRecord& record = data.career.history.emplace_back();
        record.season = season;
        record.clubId = ClubId(season, 0);
        record.matches = 38;
        record.ratingSum = 270.5f;
        record.seasonTeam.assign(11, {PersonName(random), ClubId(0, 1), 10, 5, 71.25f});
        record.worldTitles.assign(60, {"Страна", "Команда", ""});
        for (int entry = 0; entry < 40; ++entry) {
            data.player.chronicle.push_back({season, entry, LifeRecordKind::Thing, "thing",
                                             "Куплена новая машина", 25'000, true});
        }
    }
}

}  // namespace

std::unique_ptr<SaveData> MakeGrownCareer() {
    Random random(7);
    auto data = std::make_unique<SaveData>();
    data->player = PlayerState::CreateRookie("Александр", "Константинов", "st", 9);
    data->career.season = kSeasons;
    data->career.clubId = ClubId(0, 0);
    for (int division = 0; division < kDivisions; ++division) {
        data->world.divisions.push_back(MakeDivision(division, random));
        for (const std::string& clubId : data->world.divisions.back().clubIds) {
            data->world.clubForm.push_back({clubId, 0.731f});
            AddSquad(data->world, clubId, random);
        }
    }
    AddCups(data->world, random);
    AddHistory(*data, random);
    return data;
}
