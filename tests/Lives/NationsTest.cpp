// A generation of national football: every tournament is qualified for, drawn and won on its days.
#include <gtest/gtest.h>

#include <map>
#include <set>

#include "Flow/ShippedContent.h"
#include "Players/PlayedWorld.h"
#include "Season/NationalSchedule.h"
#include "Season/NationsService.h"

namespace {

// National teams alone, without the clubs' matches between theirs.
struct Nations : PlayedWorld {
    explicit Nations(int seed)
        : PlayedWorld(ShippedContent().world, ShippedContent().balance, ShippedContent().nameBank,
                      seed) {}

    void Year() {
        for (int week = 1; week <= Weeks(); ++week)
            PlayNationsTo(AddDays(Saturday(week), 1));
        ++season;
        SeasonNations::CreateFinals(Run(1), season - 1);
        PlanNations();
    }
    void Summer() { PlayNationsTo(AddDays(Saturday(1), -1)); }
};

using Days = std::map<std::pair<std::string, int>, int>;  // matches of a country on a day

void AddMatches(Days& days, const LeagueState& table, const std::function<Date(int)>& dayOfRound) {
    for (const Fixture& fixture : table.fixtures)
        for (const std::string* country : {&fixture.homeId, &fixture.awayId})
            ++days[{*country, GameCalendar::ToDay(dayOfRound(fixture.round))}];
}

// Where each matchday of a campaign falls.
Date QualifyingDay(int finals, int matchday) {
    for (const int season : {finals - 1, finals})
        for (const int slot : NationalCampaigns::ChronologicalSlots)
            if (NationalCampaigns::MatchdayAt(finals, season, slot) == matchday)
                return NationalCampaigns::SlotDate(season, slot);
    ADD_FAILURE() << "no day for matchday " << matchday;
    return {};
}

}  // namespace

TEST(Nations, PlayEveryTournamentToItsWinnerForAGeneration) {
    Nations world(7);
    std::map<std::string, int> held;
    std::set<std::string> drawn;
    Days days;
    for (int year = 1; year <= 24; ++year) {
        for (const LeagueState& table : world.state.nationQualifying) {
            const int finals = NationalCampaigns::FinalsSeasonOf(table, world.season);
            if (drawn.insert(table.leagueId).second)
                AddMatches(days, table, [&](int round) { return QualifyingDay(finals, round); });
        }
        for (const LeagueState& group : world.state.nationsLeagueGroups) {
            const int edition = NationsLeagueService::ParseGroup(group.leagueId)->edition;
            if (drawn.insert(group.leagueId).second)
                AddMatches(days, group, [&](int round) {
                    return NationalCampaigns::SlotDate(edition,
                                                       NationsLeagueService::SlotOfMatchday(round));
                });
        }
        world.Year();
        std::set<std::string> finals;
        for (const CupState& cup : world.state.nationCups) {
            const auto& def = *NationsService::FindDef(cup.cupId);
            SCOPED_TRACE(cup.cupId + " after season " + std::to_string(year));
            finals.insert(cup.cupId);
            ++held[cup.cupId];
            EXPECT_EQ(cup.clubIds.size(), static_cast<size_t>(def.teams));
            EXPECT_EQ(std::set(cup.clubIds.begin(), cup.clubIds.end()).size(), cup.clubIds.size());
            for (const std::string& country : cup.clubIds)
                EXPECT_TRUE(NationsService::InScope(def, world.definition.FindCountry(country)));
            for (const LeagueState& group : cup.groups)
                AddMatches(days, group,
                           [&](int round) { return NationalFinals::DayDate(world.season, round); });
        }
        EXPECT_EQ(finals.contains("nt_world"), year % 4 == 0);
        EXPECT_EQ(finals.contains("nt_afcon"), year % 2 == 1);
        world.Summer();
        for (const CupState& cup : world.state.nationCups) {
            EXPECT_TRUE(cup.finished) << cup.cupId;
            EXPECT_TRUE(world.definition.FindCountry(cup.winnerId)) << cup.cupId;
        }
    }
    EXPECT_EQ(held, (std::map<std::string, int>{{"nt_world", 6},
                                                {"nt_euro", 6},
                                                {"nt_copa", 6},
                                                {"nt_asian", 6},
                                                {"nt_ofc", 6},
                                                {"nt_afcon", 12}}));
    for (const auto& [day, matches] : days)
        EXPECT_EQ(matches, 1) << day.first << " plays twice on " << day.second;
}

TEST(Nations, HaveDaysWithoutClubs) {
    using enum GameCalendar::StopKind;
    for (int season = 1; season <= 24; ++season) {
        std::set<Date> clubs;
        for (int week = 1; week <= GameCalendar::ClubWeeks; ++week)
            for (const auto kind : {Midweek, MidweekFirst, MidweekSecond, Weekend})
                clubs.insert(GameCalendar::StopDate(
                    season, GameCalendar::CalendarWeekOf(season, week), kind));
        for (const int slot : NationalCampaigns::ChronologicalSlots)
            EXPECT_FALSE(clubs.contains(NationalCampaigns::SlotDate(season, slot)))
                << season << ", " << slot;
        for (int day = 0; day < 7; ++day) {
            const Date date = NationalFinals::DayDate(season, day);
            EXPECT_GT(date, NationalCampaigns::SlotDate(season, 9)) << "after qualifying in June";
            EXPECT_LT(date, *clubs.begin()) << "before the season";
            EXPECT_LT(date, NationalFinals::DayDate(season, day + 1));
        }
    }
}

// The strong win more, and not always.
TEST(Nations, WinByStrengthAndLuck) {
    std::map<std::string, int> titles;
    int tournaments = 0, favourites = 0, strong = 0;
    for (int seed = 1; seed <= 6; ++seed) {
        Nations world(seed);
        for (int year = 1; year <= 24; ++year) {
            world.Year();
            world.Summer();
            const CupState* cup = world.state.FindNationCup("nt_world");
            if (!cup) continue;
            const WorldContext ctx = world.Run(1).ctx;
            std::vector<std::string> field;
            for (const LeagueState& group : cup->groups)
                field.insert(field.end(), group.clubIds.begin(), group.clubIds.end());
            field = ctx.StrongestFirst(std::move(field));
            const auto place = std::find(field.begin(), field.end(), cup->winnerId) - field.begin();
            ++tournaments;
            ++titles[cup->winnerId];
            favourites += place < 3;
            strong += place < 16;
        }
    }
    EXPECT_GE(strong, tournaments * 8 / 10);
    EXPECT_GE(favourites, tournaments / 5);
    EXPECT_LE(favourites, tournaments * 7 / 10);
    EXPECT_GE(titles.size(), 6u);
    for (const auto& [country, won] : titles)
        RecordProperty(country, won);
}
