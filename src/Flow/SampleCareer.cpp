#include "Flow/SampleCareer.h"

#include "Context/GameCalendar.h"
#include "Data/Content.h"
#include "Flow/World/PlayedWorld.h"
#include "Records/SaveData.h"

namespace {

constexpr int kLastSeason = 20;
constexpr int64_t kFortune = 48'250'000;

void SignWith(SaveData& data, const CountryDef& country, const LeagueDef& league) {
    CareerState& career = data.career;
    const ClubEntry& club = league.clubs[league.clubs.size() / 2];
    career.careerUid = "sample";
    career.countryId = country.id;
    career.clubId = club.id;
    career.leagueId = league.id;
    career.wagePerWeek = 900;
    career.contractSeasonsLeft = 2;
    career.contractsSigned = 1;
    career.coachTrust = career.teamTrust = career.fanTrust = 50;
    data.player.homeClubId = club.id;
}

void LivePast(SaveData& data, Random& random) {
    PlayerState& hero = data.player;
    data.career.season = kLastSeason;
    data.career.wagePerWeek = 310'000;
    data.career.contractsSigned = 9;
    hero.ageYears = 17 + kLastSeason - 1;
    hero.firstName = "Konstantin";
    hero.lastName = "Alexandropolsky";
    hero.money = kFortune;
    hero.reputation = hero.peakReputation = 920;
    for (size_t i = 0; i < hero.attributes.size(); ++i)
        hero.attributes[i] = 72 + static_cast<int>(i * 11 % 26);
    hero.xp = 1480;
    hero.energyLevel = 6;
    hero.weakFoot = 4;
    hero.developmentFocus = 8;  // dribbling
    hero.unlockedPerkIds = {"first_touch", "sharp_eye", "second_lungs", "ice_head"};
    hero.benchedPerkIds = {"ice_head"};
    for (int season = 1; season < kLastSeason; ++season) {
        SeasonRecord& record = data.career.history.emplace_back();
        record.season = season;
        record.clubId = data.career.clubId;
        record.leagueId = data.career.leagueId;
        record.countryId = data.career.countryId;
        record.place = 1 + random.Next(12);
        record.champion = record.place == 1;
        record.matches = 24 + random.Next(14);
        record.goals = random.Next(30);
        record.assists = random.Next(15);
        record.ratingSum = 7.1f * static_cast<float>(record.matches);
        record.ovr = std::min(88, 40 + 4 * season);
        record.reputation = 45 * season;
        hero.totals.matches += record.matches;
        hero.totals.goals += record.goals;
        hero.totals.assists += record.assists;
        hero.totals.ratingSum += record.ratingSum;
    }
}

}  // namespace

std::unique_ptr<SaveData> MakeSampleCareer(const Content& content, SampleDay day) {
    auto data = std::make_unique<SaveData>();
    PlayedWorld world(content.world, content.balance, content.nameBank, 7);
    if (day != SampleDay::First) {
        world.PlaySeason();
        world.Turn();
    }
    data->world = std::move(world.state);
    data->player = PlayerState::CreateRookie("Miro", "Calden", "st", 9);
    const CountryDef& country = content.world.countries.front();
    SignWith(*data, country,
             day == SampleDay::Twentieth ? country.divisions.front() : country.divisions.back());
    data->career.season = world.season;
    if (day == SampleDay::Twentieth) LivePast(*data, world.random);
    data->career.calendarDay =
        GameCalendar::ToDay(GameCalendar::Saturday(data->career.season, 1)) - 5;
    return data;
}
