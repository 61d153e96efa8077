#include "Players/SampleCareer.h"

#include "Context/GameCalendar.h"
#include "Data/Content.h"
#include "Life/LifeChronicle.h"
#include "Players/PlayedWorld.h"
#include "Records/SaveData.h"

namespace {

constexpr int kLastSeason = 20;
constexpr int kLastMatchWeek = 22;  // leagues, cups and continental cups are all under way
constexpr int64_t kFortune = 48'250'000;

void SignWith(SaveData& data, const CountryDef& country, const LeagueDef& league, size_t place) {
    CareerState& career = data.career;
    const ClubEntry& club = league.clubs[place];
    career.careerUid = "sample";
    career.countryId = country.id;
    career.clubId = club.id;
    career.leagueId = league.id;
    career.wagePerWeek = 900;
    career.goalBonus = 225;
    career.contractSeasonsLeft = 2;
    career.contractsSigned = 1;
    career.coachTrust = career.teamTrust = career.fanTrust = 50;
    data.player.homeClubId = club.id;
}

// The clubs of his past: he came up through the country's divisions.
const ClubEntry& ClubOf(const CountryDef& country, int season) {
    const size_t step =
        country.divisions.size() - 1 - static_cast<size_t>(season) / 6 % country.divisions.size();
    const LeagueDef& league = country.divisions[step];
    return league.clubs[league.clubs.size() / 3];
}

void LivePast(SaveData& data, const CountryDef& country, Random& random) {
    PlayerState& hero = data.player;
    data.career.wagePerWeek = 310'000;
    data.career.goalBonus = 80'000;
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
    hero.seasonTotals.matches = 18;
    hero.seasonTotals.goals = 11;
    hero.seasonTotals.assists = 7;
    hero.seasonTotals.ratingSum = 7.4f * 18;
    hero.seasonTotals.minutes = 1530;
    hero.seasonBook.Of(StatScope::League) = {
        .matches = 18, .minutes = 1530, .goals = 11, .assists = 7, .keyPasses = 24, .duels = 31};
    for (int season = 1; season < kLastSeason; ++season) {
        SeasonRecord& record = data.career.history.emplace_back();
        record.season = season;
        record.clubId = ClubOf(country, season).id;
        record.joinFee = season % 6 == 0 ? 400'000 * season : 0;
        record.leagueId = data.career.leagueId;
        record.countryId = data.career.countryId;
        record.place = 1 + random.Next(12);
        record.champion = record.place == 1;
        record.nationalCup = season % 7 == 3;
        record.goldenBoot = season % 9 == 5;
        record.leaguePlayerOfSeason = season % 8 == 6;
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

void RaiseFamily(RelationsState& relations) {
    relations.parents = 0.82f;
    relations.home = 0.58f;
    relations.stage = RelationsStage::Married;
    relations.faces.insert(relations.faces.end(),
                           {{RelationRole::Partner, "Amelie", 6},
                            {RelationRole::Child, "Teo", 9, "", RelationFace::Son},
                            {RelationRole::Child, "Ines", 12, "", RelationFace::Daughter}});
}

// He has finished what he could pay for, and builds the next.
void BuildTown(PlayerState& hero, CareerState& career, const LifeTales& tales) {
    for (const LifeProjectDef& project : tales.projects) {
        if (!project.originId.empty() || project.number > 13) continue;
        const bool done = project.id != "pitch" && project.id != "estate";
        career.lifeProjects.push_back({project.number, done ? 3 : 2, 0, 0, false,
                                       done ? 40'000 * project.number : 0,
                                       done ? project.result : project.preparation});
        if (done && !project.itemId.empty())
            hero.ownedLifestyle.push_back({project.itemId, LifestyleOrigin::Bought, 10, 3});
    }
}

void KeepChronicle(PlayerState& hero) {
    constexpr auto kThing = LifeRecordKind::Thing;
    const RelationFace partner{RelationRole::Partner, "Amelie"};
    hero.chronicle = {
        {6, 12, LifeRecordKind::Family, "", LifeChronicle::NameOf(partner, "Вы вместе"), 0, true},
        {12, 4, kThing, "home_estate", "Куплено", -20'000'000, true},
        {14, 9, kThing, "car_classic", "Куплено", -3'000'000, true},
        {19, 30, LifeRecordKind::Deposit, "venture_bakery", "Вложено", -8'200, true},
        {20, 2, LifeRecordKind::Personal, "", "Витрина наград", -1'500, true},
        {20, 11, LifeRecordKind::Family, "", "Поездка с близкими", -465'000, true},
        {20, 14, kThing, "car_sport", "Продано", 310'000, true}};
    hero.deposits = {{"venture_solar_roof", 1'500'000, 9, 3, 2, 20}};
    hero.investmentResults = {
        {"venture_bakery", "Пекарня", 8'200, 13'100, DepositService::Outcome::Hit},
        {"venture_air_taxi", "Летающее такси", 1'000'000, 0, DepositService::Outcome::Burned}};
    hero.depositsPlaced = 2'508'200;
    hero.depositsReturned = 13'100;
}

// What he has made of his life: a home, a car, a family, and two things that wait for his answer.
void LiveWell(PlayerState& hero, CareerState& career, const LifeTales& tales) {
    constexpr auto kBought = LifestyleOrigin::Bought;
    RaiseFamily(hero.relations);
    KeepChronicle(hero);
    hero.homeUpgrades = {1, 2, 5, 6};
    hero.mementosReady = true;
    for (const int memento : {1, 2, 3, 6, 10, 12, 13})
        hero.mementos.push_back({memento, memento});
    hero.ownedLifestyle = {{"home_estate", kBought, 12, 4, true},
                           {"car_classic", kBought, 14, 9, true},
                           {"home_lake", kBought, 9, 2}};
    BuildTown(hero, career, tales);
    const int today = GameCalendar::TodayOf(&career);
    career.lifeStoryDirectorReady = true;
    career.lifeStoryLastClub = career.clubId;
    career.lifeStoryActiveId = tales.FindStory("old_coach")->number;
    career.lifeStoryOfferDay = today;
    career.lifeMomentActiveId = tales.FindMoment("good_run_team")->number;
    career.lifeMomentOfferDay = today;
}

}  // namespace

std::unique_ptr<SaveData> MakeSampleCareer(const Content& content, SampleDay day) {
    const bool late = day == SampleDay::Twentieth;
    auto data = std::make_unique<SaveData>();
    PlayedWorld world(content.world, content.balance, content.nameBank, 7);
    if (late) world.season = kLastSeason - 1;
    if (day != SampleDay::First) {
        world.PlaySeason();
        world.Turn();
    }
    CareerState& career = data->career;
    for (; late && career.matchWeek < kLastMatchWeek; ++career.matchWeek)
        world.PlayWeek(career.matchWeek);
    data->world = std::move(world.state);
    data->player = PlayerState::CreateRookie("Miro", "Calden", "st", 9);
    data->player.portraitId = 17;
    data->player.relations.faces = {{RelationRole::Father, "Marko", 1},
                                    {RelationRole::Mother, "Irena", 1}};
    const CountryDef& country = content.world.countries.front();
    const LeagueDef& league = late ? country.divisions.front() : country.divisions.back();
    SignWith(*data, country, league, late ? 0 : league.clubs.size() / 2);
    career.season = world.season;
    career.week = GameCalendar::CalendarWeekOf(career.season, career.matchWeek);
    if (late) {
        LivePast(*data, country, world.random);
        LiveWell(data->player, career, content.tales);
    }
    career.calendarDay =
        GameCalendar::ToDay(GameCalendar::Saturday(career.season, career.week)) - 5;
    return data;
}
