// The hero plays for his country: in the windows of a season and at tournaments.
#include <gtest/gtest.h>

#include <set>

#include "Context/GameCalendar.h"
#include "Flow/Dates.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Status.h"
#include "Flow/News/NextMatch.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/ShippedContent.h"
#include "Hero/CalendarFeed.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Platform/Lists.h"
#include "Players/CareerPlayer.h"
#include "Records/SaveData.h"

namespace {

// Whom his coach always wants, and who is never hurt. Closes his career and opens it again whenever
// it stands still.
class Wanted : public CareerPlayer {
public:
    Wanted(const char* country, int seed)
        : CareerPlayer(ShippedContent(), *FindWay("sensible"), {seed, country}) {
        onWeek = [](Career& career) {
            NationalState& national = career.data.national;
            national.trustSeeded = true;
            national.trust = 100;
            career.hero.injuryWeeksLeft = career.hero.nationalSuspension = 0;
        };
        onWeek(Open());
    }

    void Play(std::shared_ptr<const MatchSetup> setup,
              std::function<void(const MatchResult&)> finished) override {
        Career& career = Open();
        const NextMatch card = GameFlow::NextClubMatch(career);
        if (card.National()) {
            days.push_back(GameCalendar::ToDay(GameFlow::CalendarDate(career)));
            EXPECT_EQ(GameFlow::CalendarDate(career), GameFlow::StopDate(career));
            EXPECT_EQ(career.World().ClubName(card.opponentId), setup->opponentName);
            EXPECT_EQ(career.World().ClubName(card.ownId), setup->teamName);
            EXPECT_EQ(card.neutral, setup->neutral);
            EXPECT_TRUE(setup->neutral || !career.data.national.pendingTournamentMatch)
                << "no side of a finals plays at home";
            EXPECT_FALSE(card.eyebrow.empty() || card.when.empty());
            if (career.data.national.pendingTournamentMatch) finals.push_back(setup->greatDay.kind);
            const auto feed = CalendarFeed::Build(career.World(), career.data, 40);
            EXPECT_TRUE(std::any_of(feed.begin(), feed.end(),
                                    [&](const auto& entry) {
                                        return entry.date == GameFlow::CalendarDate(career) &&
                                               !entry.played && entry.opponentId == card.opponentId;
                                    }))
                << "the calendar lacks " << card.eyebrow << ", " << card.when;
            eyebrows.insert(card.eyebrow);
        }
        CareerPlayer::Play(std::move(setup), std::move(finished));
    }

    std::vector<int> days;  // of his national matches
    std::set<std::string> eyebrows, milestones;
    std::vector<GreatDay::Kind> finals;
    std::set<std::string> onSlip;  // that a tournament is over for him

protected:
    MatchResult PlayMatch(const MatchSetup& setup) override {
        MatchResult result = CareerPlayer::PlayMatch(setup);
        result.injuryWeeks = result.yellowCards = 0;
        result.sendOff = CardKind::None;
        return result;
    }
    void AtHub() override {
        Reopen();
        for (const ReportLine& line : Open().state.lastReport) {
            if (line.milestone) milestones.insert(line.text);
            if (line.onSlip) onSlip.insert(line.text);
        }
        CareerPlayer::AtHub();
    }
};

// Goals for the end of a career are for old men.
bool OfferedLastTournament(Career& career) {
    const int age = std::exchange(career.hero.ageYears, 35);
    const bool offered = Contains(GameFlow::LateGoalsAvailable(career), LateGoal::LastTournament);
    if (offered) GameFlow::ChooseLateGoal(career, LateGoal::LastTournament);
    career.hero.ageYears = age;
    return offered;
}

}  // namespace

TEST(NationalDuty, HePlaysEveryWindowOfASeason) {
    Wanted player("eng", 4);
    player.LiveWeek();
    EXPECT_TRUE(player.Open().data.national.calledUp);
    const auto feed = CalendarFeed::Build(player.Open().World(), player.Open().data, 40);
    const auto matches = std::count_if(feed.begin(), feed.end(), [](const auto& entry) {
        return entry.competition == CalendarFeed::Competition::National && !entry.played;
    });
    EXPECT_EQ(matches, 8);
    player.LiveSeasons(1);
    const NationalState& now = player.Open().data.national;
    EXPECT_EQ(now.caps, 8);
    EXPECT_EQ(player.Open().hero.careerBook.Of(StatScope::National).matches, 8);
    EXPECT_EQ(player.days.size(), 8u);
    EXPECT_TRUE(std::is_sorted(player.days.begin(), player.days.end()));
    EXPECT_EQ(std::set(player.days.begin(), player.days.end()).size(), 8u);
    EXPECT_EQ(now.firstCapAge, 17);
    EXPECT_FALSE(player.Open().state.people.empty());
    EXPECT_EQ(player.milestones.size(), 2u) << "the first call and the first cap open a week each";
}

TEST(NationalDuty, HeTravelsToTheTournamentAndIsRemembered) {
    Wanted player("esp", 5);
    player.LiveWeek();
    EXPECT_FALSE(OfferedLastTournament(player.Open())) << "no summer for a tournament";
    player.LiveSeasons(1);
    EXPECT_TRUE(OfferedLastTournament(player.Open()));
    player.LiveSeasons(2);
    const Career& career = player.Open();
    const NationalState& national = career.data.national;
    ASSERT_FALSE(national.tournamentHistory.empty()) << "Spain missed the European tournament";
    const NationalTournamentRecord& record = national.tournamentHistory.front();
    EXPECT_EQ(record.tournamentId, "nt_euro");
    EXPECT_EQ(record.season, 2);
    EXPECT_GE(record.matches, 3);
    EXPECT_FALSE(record.result.empty());
    EXPECT_TRUE(record.awardsResolved);
    EXPECT_EQ(national.tournamentsPlayed, 1);
    using enum GreatDay::Kind;
    ASSERT_GE(player.finals.size(), 3u);
    EXPECT_EQ(player.finals[0], Opening);
    EXPECT_EQ(player.finals[1], None) << "one match of the group among others";
    for (size_t i = 3; i < player.finals.size(); ++i)
        EXPECT_TRUE(player.finals[i] == Knockout || player.finals[i] == Final);
    EXPECT_EQ(player.onSlip.size(), 1u) << "it ended once";
    EXPECT_TRUE(career.state.lateChapters.at(0).done) << "it was his last goal";
    EXPECT_TRUE(national.tournamentId.empty());
    EXPECT_TRUE(std::any_of(player.eyebrows.begin(), player.eyebrows.end(), [](const auto& text) {
        return text.find("ЛИГА НАЦИЙ") != std::string::npos;
    }));
    const CupState* cup = career.data.world.FindNationCup("nt_asian");
    EXPECT_TRUE(cup) << "the next summer's tournaments are drawn";
}

TEST(NationalDuty, HeSaysGoodbyeWithAMatch) {
    Wanted player("eng", 6);
    player.LiveWeek();
    NationalState& national = player.Open().data.national;
    national.caps = 40;
    player.Open().hero.ageYears = 33;
    GameFlow::AnnounceNationalFarewell(player.Open());
    ASSERT_TRUE(national.farewellAnnounced);
    for (int week = 0; week < 15; ++week)
        player.LiveWeek();
    const NationalState& after = player.Open().data.national;
    EXPECT_EQ(after.caps, 41);
    EXPECT_TRUE(after.retiredFromNational && !after.calledUp && !after.pendingMatch);
}

TEST(NationalDuty, ABanAndAnInjuryCostHimHisMatches) {
    Wanted player("eng", 4);
    const auto live = player.onWeek;
    player.LiveWeek();
    player.onWeek = [&](Career& career) {
        live(career);
        if (!GameFlow::IsNationalWindowNow(career)) return;
        const bool first = career.state.week == GameCalendar::FifaWeeks(1)[0];
        const bool third = career.state.week == GameCalendar::FifaWeeks(1)[2];
        if (first) career.hero.injuryWeeksLeft = 1;
        if (third) career.hero.nationalSuspension = 1;
    };
    player.LiveSeasons(1);
    const int caps = player.Open().data.national.caps;
    EXPECT_GE(caps, 5) << "a friendly is played in spite of a ban";
    EXPECT_LE(caps, 6);
    for (const NationalFriendly& friendly : player.Open().data.national.friendlies)
        EXPECT_TRUE(friendly.played || friendly.season > 1) << "his team plays without him, too";
}
