// The hub's card of the next match: it names the match that is then played.
#include <gtest/gtest.h>

#include <array>
#include <map>
#include <optional>
#include <set>
#include <utility>

#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Flow/ShippedContent.h"
#include "Hero/CalendarFeed.h"
#include "Match/MatchSetup.h"
#include "Players/CareerPlayer.h"
#include "Records/SaveData.h"
#include "Season/LeagueService.h"

// Looks at the card before each match.
class CardReader : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    void Play(std::shared_ptr<const MatchSetup> setup,
              std::function<void(const MatchResult&)> finished) override {
        Career& career = Open();
        const NextMatch card = GameFlow::NextClubMatch(career);
        ++cards[card.kind];
        EXPECT_TRUE(card.exists) << card.idleTitle;
        EXPECT_EQ(career.World().ClubName(card.opponentId), setup->opponentName) << card.when;
        EXPECT_EQ(card.neutral, setup->neutral) << card.when;
        EXPECT_EQ(card.playerIsHome && !setup->neutral, setup->isHome) << card.when;
        EXPECT_FALSE(card.when.empty());
        EXPECT_EQ(card.kind == NextMatch::Kind::Cup, !GameFlow::MidweekLine(career).empty());
        if (card.kind == NextMatch::Kind::Cup) ExpectNoRoundAfterTheLast(career);
        CareerPlayer::Play(std::move(setup), std::move(finished));
    }

    // A final may come when the league is over.
    static void ExpectNoRoundAfterTheLast(Career& career) {
        LeagueState& league = *GameFlow::PlayerDivision(career);
        const int round = std::exchange(league.round, LeagueService::RoundsPerSeason(league));
        EXPECT_NE(GameFlow::NextClubMatch(career).aside, "раньше тура");
        league.round = round;
    }

    std::map<NextMatch::Kind, int> cards;
};

// What his club's calendar lists first.
static std::optional<CalendarFeed::Entry> FirstInCalendar(Career& career) {
    using CalendarFeed::Competition;
    const Date today = GameFlow::CalendarDate(career);
    for (const auto& entry :
         CalendarFeed::Build(career.World(), career.data, GameFlow::SeasonWeeks(career)))
        if (!entry.played && entry.date >= today && entry.competition != Competition::WinterBreak)
            return entry;
    return {};
}

TEST(NextMatch, IsTheMatchThatIsPlayed) {
    CardReader player(ShippedContent(), *FindWay("sensible"), {1});
    std::set<std::string> idle;
    player.onWeek = [&](Career& career) {
        const NextMatch card = GameFlow::NextClubMatch(career);
        if (!card.exists) idle.insert(card.idleTitle);
    };
    for (int summer = 0; summer < 3 && player.cards[NextMatch::Kind::Friendly] == 0; ++summer) {
        player.LiveSeasons(1);  // he may spend one of them injured
        while (GameFlow::IsOffseason(player.Open()))
            player.LiveWeek();
    }
    EXPECT_GT(player.cards[NextMatch::Kind::League], 15);
    EXPECT_GT(player.cards[NextMatch::Kind::Cup], 0);
    EXPECT_GT(player.cards[NextMatch::Kind::Friendly], 0);
    EXPECT_TRUE(idle.contains("Пауза на матчи сборных — клубы не играют"));
    EXPECT_TRUE(idle.contains("Межсезонье — клубного футбола нет"));
}

// After a winter break cups are often played before the league.
TEST(NextMatch, IsTheFirstInTheCalendar) {
    CareerPlayer player(ShippedContent(), *FindWay("settled"), {1, "bel"});
    int cupsAhead = 0;
    player.onWeek = [&](Career& career) {
        const NextMatch card = GameFlow::NextClubMatch(career);
        const auto next = FirstInCalendar(career);
        if (!next || next->opponentId.empty() || !card.exists ||
            card.kind == NextMatch::Kind::Friendly)
            return;
        EXPECT_EQ(card.opponentId, next->opponentId) << card.when << ", " << next->roundName;
        cupsAhead += card.kind == NextMatch::Kind::Cup && !GameFlow::IsCupWeek(career);
    };
    player.LiveSeasons(1);
    EXPECT_GT(cupsAhead, 0);
}

// What the hub says of a week, told at its beginning, against what his club has played at its end.
TEST(NextMatch, AWeekHoldsAsManyMatchesAsItSays) {
    CareerPlayer player(ShippedContent(), *FindWay("settled"), {1, "tur"});
    std::string club;
    int season = 0, week = 0, said = 0, midweekOnly = 0;
    player.onWeek = [&](Career& career) {
        if (week > 0 && season == career.state.season && club == career.state.clubId) {
            int played = 0;
            for (const auto& match :
                 CalendarFeed::OfClub(career.World(), career.data, GameFlow::SeasonWeeks(career)))
                played += match.played && match.week == week &&
                          match.competition != CalendarFeed::Competition::WinterBreak;
            EXPECT_EQ(said, played) << "week " << week;
        }
        club = career.state.clubId;
        season = career.state.season;
        week = GameFlow::IsOffseason(career) || GameFlow::IsFifaWeekNow(career)
                   ? 0
                   : career.state.matchWeek;
        const auto ahead = static_cast<size_t>(GameFlow::MidweekAhead(career));
        const int midweek = std::array{0, 1, 1, 2, 2}[ahead];
        const bool weekend = GameFlow::PlaysAtWeekend(career);
        said = midweek + weekend;
        midweekOnly += week > 0 && midweek > 0 && !weekend;
    };
    player.LiveSeasons(1);
    EXPECT_GT(midweekOnly, 0);
}

TEST(NextMatch, TellsHowItsClubsStand) {
    CareerPlayer player(ShippedContent(), *FindWay("random"), {4});
    std::string club = player.Open().state.clubId;
    EXPECT_EQ(GameFlow::PlaceLineOf(player.Open(), club), "Англия");
    EXPECT_TRUE(GameFlow::FormOf(player.Open(), club).empty());
    while (GameFlow::PlayerDivision(player.Open())->round < 7)
        player.LiveWeek();
    club = player.Open().state.clubId;  // he may have moved in summer
    const int place = LeagueService::PositionOf(player.Open().World(),
                                                *GameFlow::PlayerDivision(player.Open()), club);
    EXPECT_EQ(GameFlow::PlaceLineOf(player.Open(), club), std::to_string(place) + "-е");
    EXPECT_EQ(GameFlow::FormOf(player.Open(), club).size(), 5u);
}
