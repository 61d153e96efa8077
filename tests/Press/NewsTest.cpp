// The week's news and what is said about the hero, from records made by hand. Whole seasons are
// checked in the tests of the flow.
#include "Press/PressFixture.h"

#include <map>
#include <set>

#include "Context/GameCalendar.h"
#include "Core/Localization.h"
#include "Deals/InterestService.h"
#include "Hero/MatchMarkService.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/ClubOccasions.h"
#include "Press/HeroPast.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPress.h"
#include "Press/LeagueRuns.h"
#include "Press/NewsService.h"
#include "Press/NewsWeek.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialFeedBuilder.h"
#include "Press/SocialService.h"
#include "Season/CalendarService.h"
#include "Season/ContinentalCalendar.h"
#include "Season/CupService.h"
#include "Season/LeagueTimetable.h"

struct NewsTest : PressTest {
    void GoToWeek(int matchWeek) {
        data.career.matchWeek = matchWeek;
        data.career.week = GameCalendar::CalendarWeekOf(data.career.season, matchWeek);
    }
    // Its final was a sensation, too.
    void EndCup(const std::string& winner, const std::string& loser, int goals, int against) {
        data.world.cups.emplace_back().cupId = "cup_champions";
        for (const TourEventKind kind : {TourEventKind::Upset, TourEventKind::Champion})
            data.world.tournamentNews.events.push_back({.day = GameCalendar::TodayOf(&data.career),
                                                        .kind = kind,
                                                        .cupId = "cup_champions",
                                                        .a = winner,
                                                        .b = loser,
                                                        .x = goals,
                                                        .y = against});
    }
    std::vector<std::string> Texts(const NewsList& items) {
        std::vector<std::string> texts;
        for (const NewsItem& item : items)
            texts.push_back(item.text);
        return texts;
    }
    ClubOccasion Occasion() {
        return OccasionOf(room.world, LeagueRuns(Division()).Of("eng_a1"), "eng_a1");
    }
};

TEST_F(NewsTest, ResultsHaveTheirOccasion) {
    using enum ClubOccasion;
    struct Match {
        int goals, against;
        ClubOccasion occasion;
    };
    for (const Match& match : {Match{1, 0, Win},
                               {4, 0, WinBig},
                               {3, 0, WinStreak},
                               {1, 1, Draw},
                               {0, 1, Loss},
                               {0, 5, LossBig},
                               {0, 1, LossStreak}}) {
        Play("eng_a1", match.goals, match.against);
        EXPECT_EQ(Occasion(), match.occasion) << match.goals << ":" << match.against;
    }
    EXPECT_EQ(StreakNote(LeagueRuns(Division()).Of("eng_a1")),
              "Без побед в чемпионате уже 4 матча.");
}

TEST_F(NewsTest, AFreeWeekendEndsNoRun) {
    Play("eng_a1", 1, 0);
    ++Division().round;
    Play("eng_a1", 2, 0);
    EXPECT_EQ(LeagueRuns(Division()).Of("eng_a1").wins, 2);
}

TEST_F(NewsTest, TheTableIsComparedWithLastWeek) {
    Play("eng_a2", 1, 0);
    NewsService::Capture(data, room.world);
    const int before = data.world.newsMemory.PlaceOf("eng_a1");
    Play("eng_a1", 9, 0);
    NewsService::Capture(data, room.world);
    EXPECT_EQ(data.world.newsMemory.PlaceOf("eng_a1"), before) << "once a week";
    const auto texts = Texts(NewsService::Build(room, "eng_a3"));
    EXPECT_TRUE(Contains(texts, "Клуб Club eng_a1 поднялся на 1-е место."));
    EXPECT_TRUE(Contains(texts, "Клуб Club eng_a1 возглавил дивизион, обойдя клуб Club eng_a2."));
    data.world.newsMemory.leagueId = "league_eng_d2";
    EXPECT_FALSE(
        Contains(Texts(NewsService::Build(room, "")), "Клуб Club eng_a1 поднялся на 1-е место."))
        << "he has moved, the club hasn't";
    data.world.newsMemory.leagueId = Division().leagueId;
    ++data.career.week;
    NewsService::Capture(data, room.world);
    EXPECT_FALSE(
        Contains(Texts(NewsService::Build(room, "")), "Клуб Club eng_a1 поднялся на 1-е место."))
        << "that was last week";
}

TEST_F(NewsTest, AnOpponentWhoHasNotWonIsNotOnHisWayUp) {
    Play("eng_a2", 0, 1);
    NewsService::Capture(data, room.world);
    auto& order = data.world.newsMemory.order;  // he was last
    std::swap(*std::find(order.begin(), order.end(), "eng_a2"), order.back());
    for (const int against : {1, 0}) {
        Play("eng_a2", 1, against);
        const std::string told = Text::Join(Texts(NewsService::Build(room, "eng_a2")), "\n");
        EXPECT_NE(told.find("Клуб Club eng_a2 поднялся"), std::string::npos);
        EXPECT_EQ(told.find("идёт вверх") != std::string::npos, against == 0);
    }
}

TEST_F(NewsTest, AEuropeanNightIsToldOnceWithItsScore) {
    CupState& cup = data.world.cups.emplace_back();
    data.world.continentalCalendar = 1;
    cup.cupId = "cup_champions";
    cup.started = cup.inLeaguePhase = cup.twoLegs = true;
    cup.leaguePhaseMatchdays = 8;
    cup.leaguePhase.emplace().clubIds = {"eng_a1", "fra_a1"};
    cup.leaguePhase->fixtures.push_back(
        {.homeId = "fra_a1", .awayId = "eng_a1", .played = true, .homeGoals = 1, .awayGoals = 4});
    GoToWeek(ContinentalCalendar::WeekOfStep(&cup, CupService::PhaseStep(0), data.career.season));
    for (int age = 0; age < 3; ++age, ++data.career.week) {
        const auto texts = Texts(NewsService::Build(room, ""));
        EXPECT_EQ(std::count(texts.begin(), texts.end(),
                             "Клуб Club eng_a1 обыграл клуб Club fra_a1 4:1."),
                  age < 2)
            << age;
    }
}

TEST_F(NewsTest, TheLastRoundIsToldWhenTheLeaguesHaveTurned) {
    for (int win = 0; win < 3; ++win)
        Play("eng_a1", 1, 0);
    NewsService::Capture(data, room.world);
    Play("eng_a1", 0, 9);
    const std::string opponent =
        room.world.ClubName(LeagueRuns(Division()).Of("eng_a1").latest->Of("eng_a1").opponentId);
    NewsService::RememberLastRound(room);
    Division().fixtures = {};
    data.career.clubId = "eng_b1";  // his loan has ended, too
    EndCup("eng_a1", "fra_a1", 2, 2);
    for (const bool told : {true, false}) {
        const NewsList items = NewsService::Build(room, "");
        EXPECT_EQ(Contains(Texts(items), "Клуб Club eng_a1 проиграл клубу " + opponent + " 0:9."),
                  told);
        const NewsItem* cup =
            FirstOf(items, [](const NewsItem& item) { return !item.wonCup.empty(); });
        ASSERT_EQ(cup != nullptr, told);
        if (cup) {
            EXPECT_EQ(cup->text, "Club eng_a1 берёт трофей: 2:2 против клуба Club fra_a1 (пен.).");
            EXPECT_EQ(cup->outcome, 1) << "its fans have seen no draw";
            EXPECT_EQ(cup->clubOccasion, ClubOccasion::None) << "nor has the club";
        }
        ++data.career.weeksLived;
    }
}

TEST_F(NewsTest, AFinalIsNoSensationBesides) {
    EndCup("fra_a1", "fra_a2", 4, 0);
    const auto texts = Texts(NewsService::Build(room, ""));
    EXPECT_EQ(std::count_if(texts.begin(), texts.end(),
                            [](const std::string& text) { return text.find("4:0") != text.npos; }),
              1);
}

TEST_F(NewsTest, OnlyTheCupsOfHisClubAreWon) {
    const auto won = [&] {
        const NewsList items = NewsService::Build(room, "");
        return std::count_if(items.begin(), items.end(),
                             [](const NewsItem& item) { return !item.wonCup.empty(); });
    };
    EndCup("fra_a1", "eng_a1", 1, 0);
    EXPECT_EQ(won(), 0);
    EndCup("eng_a1", "fra_a1", 2, 0);
    EXPECT_EQ(won(), 1);
}

TEST_F(NewsTest, TwoMatchesOfAWeekAgainstOneClubAreTwo) {
    const Fixture cup{.homeId = "eng_a2", .awayId = "eng_a1", .homeGoals = 1, .awayGoals = 1};
    const Fixture league{.homeId = "eng_a2", .awayId = "eng_a1", .homeGoals = 0, .awayGoals = 4};
    const Fixture same{.homeId = "eng_a1", .awayId = "eng_a2", .homeGoals = 4, .awayGoals = 0};
    EXPECT_NE(NewsService::MatchKey(cup), NewsService::MatchKey(league));
    EXPECT_EQ(NewsService::MatchKey(same), NewsService::MatchKey(league));
}

TEST_F(NewsTest, NoLineComesBackBeforeAllHaveBeenTold) {
    const std::string pool = "press/TeamAgain";
    const size_t lines = content.press.Of(pool).size();
    std::set<std::string_view> told;
    for (int occasion = 1; told.size() < lines; ++occasion) {
        const std::string_view line = room.LineInTurn(pool, occasion);
        ASSERT_TRUE(told.insert(line).second);
        EXPECT_EQ(room.LineInTurn(pool, occasion), line) << "however often it is looked at";
        if (told.size() < lines) {
            ASSERT_TRUE(told.insert(room.LineInTurn(pool, occasion, 1)).second);
        }
    }
}

TEST_F(NewsTest, ASonIsNotReceivedInHisFathersWords) {
    std::set<std::string_view> first;
    for (const char* career : {"father", "son", "grandson"}) {
        data.career.careerUid = career;
        data.world.heroPress.told.clear();
        first.insert(room.LineInTurn("press/TeamFirst", 1));
    }
    EXPECT_GT(first.size(), 1u);
}

TEST_F(NewsTest, APapersVerdictFollowsTheRating) {
    PlayerPostFacts match;
    match.opponentId = "eng_a2";
    match.minutes = 90;
    const auto tone = [&](float rating) {
        match.rating = rating;
        const auto item = HeroPress::MatchNews(room, match);
        return item ? item->pressPost : PressTone::None;
    };
    EXPECT_EQ(tone(0), PressTone::None);
    EXPECT_EQ(tone(5.5f), PressTone::Critique);
    EXPECT_EQ(tone(7.4f), PressTone::None);
    EXPECT_EQ(tone(7.5f), PressTone::Praise);
    match.exit = static_cast<int>(MatchExit::Injured);
    EXPECT_EQ(tone(5.5f), PressTone::None) << "he was carried off";
    match.minutes = 0;
    EXPECT_EQ(tone(9), PressTone::None);
}

TEST_F(NewsTest, OnlyAClubThatHasNotWonIsPunished) {
    SeasonRecord& past = data.career.history.emplace_back();
    past.clubId = "eng_a2";
    past.matches = 20;
    PlayerPostFacts match{.opponentId = "eng_a2", .minutes = 90, .goals = 1, .rating = 8};
    const std::string punished = HeroPress::MatchNews(room, match)->text;
    match.opponentScore = 2;  // and his club has played without him since
    EXPECT_NE(HeroPress::MatchNews(room, match)->text, punished);
}

TEST_F(NewsTest, WhoTookOverInSummerIsNoNewsInAutumn) {
    data.career.coach = {.name = "Lee Ross", .sinceSeason = data.career.season, .sinceWeek = 1};
    data.career.week = 2;
    const auto told = [&](int weeksLeft) {
        data.career.offseasonWeeksLeft = weeksLeft;
        return Contains(Texts(NewsService::Build(room, "")),
                        "Lee Ross возглавил клуб Club eng_a1: требует результата.");
    };
    EXPECT_TRUE(told(7));
    EXPECT_FALSE(told(0));
}

TEST_F(NewsTest, ARoundIsNoNewsWhileNationsPlay) {
    const int international = GameCalendar::FifaWeeks(data.career.season)[0];
    const int before = GameCalendar::MatchWeekOf(data.career.season, international - 1);
    const auto freshIn = [&](int week) {
        data.career.week = week;
        return NewsWeek{room, room.world, data.career.clubId}.IsFresh(before);
    };
    EXPECT_TRUE(freshIn(international)) << "the week after it";
    EXPECT_FALSE(freshIn(international + 1));
}

TEST_F(NewsTest, HisCountrysMatchIsToldInItsWeekAndTheNext) {
    const int season = data.career.season, international = GameCalendar::FifaWeeks(season)[0];
    data.national.friendlies.push_back({.season = season,
                                        .slot = 0,
                                        .opponentId = "fra",
                                        .home = true,
                                        .played = true,
                                        .goalsFor = 2,
                                        .goalsAgainst = 1});
    const auto told = [&](int week) {
        data.career.week = week;
        const auto texts = Texts(NewsService::Build(room, ""));
        return std::any_of(texts.begin(), texts.end(), [](const std::string& text) {
            return text.starts_with("Товарищеский матч: ") && text.ends_with(" 2:1.");
        });
    };
    EXPECT_TRUE(told(international));
    EXPECT_TRUE(told(international + 1));
    EXPECT_FALSE(told(international + 2));
}

TEST_F(NewsTest, ASummersChangesAreToldUntilTheSeasonHasBegun) {
    const std::string& club = data.career.clubId;
    data.world.financeChanges = {
        {.clubId = club, .level = ClubFinanceLevel::Rich, .sinceSeason = data.career.season},
        {.clubId = "eng_b1",
         .level = ClubFinanceLevel::Normal,
         .sinceSeason = data.career.season,
         .reason = ClubFinanceReason::HeroSale}};
    const auto told = [&](int weeksLeft, int week) {
        data.career.offseasonWeeksLeft = weeksLeft;
        data.career.week = week;
        const auto texts = Texts(NewsService::Build(room, ""));
        const bool own = Contains(texts, "«Club " + club + "» при деньгах — бюджет вырос.");
        EXPECT_EQ(own, Contains(texts,
                                "Ada Moss продан, и это выручило «Club eng_b1»: финансы "
                                "клуба поправились."));
        return own;
    };
    EXPECT_TRUE(told(9, 1));
    EXPECT_TRUE(told(1, 1));
    EXPECT_TRUE(told(0, 6));
    EXPECT_FALSE(told(0, 7));
}

TEST_F(NewsTest, HisOwnMoveBelongsToItsWindow) {
    TransferWindowState& window = data.world.window;
    window.kind = 2;
    window.closeDay = GameCalendar::TodayOf(&data.career) - 14;
    window.openDay = window.closeDay - 28;
    window.winterLog = {{7, "Kit Vale", "eng_a3", "eng_a2", 5'000'000}};
    data.career.joinFee = 90'000'000;
    const auto told = [&](int arrivalDay, const std::string& words) {
        data.career.clubArrivalDay = arrivalDay;
        const auto texts = Texts(NewsService::Build(room, ""));
        return std::any_of(texts.begin(), texts.end(),
                           [&](const std::string& text) { return text.find(words) != text.npos; });
    };
    EXPECT_TRUE(told(window.closeDay, "пришли — Ada Moss; ушли — никто"));
    EXPECT_TRUE(told(window.closeDay, "самый дорогой переход — Ada Moss"));
    EXPECT_TRUE(told(window.closeDay - 400, "пришли — никто; ушли — никто"));
    EXPECT_TRUE(told(window.closeDay - 400, "самый дорогой переход — Kit Vale"));
    data.career.joinFee = 0;
    EXPECT_FALSE(told(window.closeDay, "$0")) << "no club is among those who spent most";
}

TEST_F(NewsTest, NobodyDeniesARumourThatNobodyHasRead) {
    TransferWindowState& window = data.world.window;
    window.kind = 1;
    window.openDay = GameCalendar::TodayOf(&data.career) - 7;
    window.closeDay = window.openDay + 28;
    for (const auto& [name, weeks] : {std::pair{"Lee", 2}, {"Roy", 2}, {"Kit", 2}, {"Max", 1}})
        window.rumours.push_back({window.openDay, window.openDay + 7 * weeks,
                                  AddPlayer(name, "eng_a2").id, name, "eng_a2", "eng_a3", 2});
    const auto told = [&](const char* words) {
        const auto texts = Texts(NewsService::Build(room, ""));
        return std::count_if(texts.begin(), texts.end(), [&](const std::string& text) {
            return text.find(words) != text.npos;
        });
    };
    EXPECT_EQ(told("близок к переходу"), 3) << "there is no room for Max";
    ++data.career.week;
    EXPECT_EQ(told("слух не подтвердился"), 0);
    ++data.career.week;
    EXPECT_EQ(told("слух не подтвердился"), 2);
}

TEST_F(NewsTest, TheTeamOfTheWeekComesOutAfterTheRound) {
    HeroPress::OnLeagueMatch(room, 7.7f, 90, 3);
    HeroPress::OnLeagueMatch(room, 7.8f, 90, 4);
    EXPECT_FALSE(HeroPress::TeamOfWeekNews(room));
    ++data.career.weeksLived;
    const auto item = HeroPress::TeamOfWeekNews(room);
    ASSERT_TRUE(item);
    EXPECT_NE(item->text.find('5'), std::string::npos) << item->text;
    ++data.career.weeksLived;
    EXPECT_FALSE(HeroPress::TeamOfWeekNews(room));
    std::vector<int> times;  // as the paper counts them in a season
    for (data.career.season = 3; data.career.season < 5; ++data.career.season)
        for (const int round : {7, 9}) {
            HeroPress::OnLeagueMatch(room, 8, 90, round);
            times.push_back(data.world.heroPress.teamOfWeek);
        }
    EXPECT_EQ(times, (std::vector{1, 2, 1, 2}));
}

TEST_F(NewsTest, ThePunditSpeaksOnceInThreeWeeksAndNeverBesideTheFacts) {
    data.player.recentRatings = {7.8f, 7.8f, 7.8f, 7.8f};
    data.world.heroPress.lastMatch.day = 200;
    EXPECT_EQ(HeroPress::TakeOf(room), ExpertTake::NationalCall);
    HeroPress::WeeklyExpert(room);
    EXPECT_TRUE(HeroPress::ExpertNews(room));
    data.national.calledUp = true;
    EXPECT_FALSE(HeroPress::ExpertNews(room)) << "the list came out later that week";
    data.national.calledUp = false;
    data.player.injuryWeeksLeft = 3;
    EXPECT_FALSE(HeroPress::ExpertNews(room)) << "nor does he call for a man in bed";
    data.player.injuryWeeksLeft = 0;
    data.world.heroPress.lastMatch = {};
    EXPECT_FALSE(HeroPress::ExpertNews(room)) << "he has moved since";
    data.world.heroPress.lastMatch.day = 203;
    data.career.clubArrivalDay = GameCalendar::TodayOf(&data.career);
    EXPECT_FALSE(HeroPress::ExpertNews(room)) << "one match there makes it no truer";
    data.career.clubArrivalDay = 0;
    EXPECT_TRUE(HeroPress::ExpertNews(room));
    data.career.weeksLived += 2;
    EXPECT_EQ(HeroPress::TakeOf(room), ExpertTake::None);
    ++data.career.weeksLived;
    EXPECT_EQ(HeroPress::TakeOf(room), ExpertTake::NationalCall);
    data.national.retiredFromNational = true;
    EXPECT_EQ(HeroPress::TakeOf(room), ExpertTake::None) << "he doesn't play for it any more";
    data.player.recentRatings.assign(4, 6.0f);
    EXPECT_EQ(HeroPress::TakeOf(room), ExpertTake::Slump);
    data.player.injuryWeeksLeft = 3;
    EXPECT_EQ(HeroPress::TakeOf(room), ExpertTake::None) << "he can't play better in bed";
}

TEST_F(NewsTest, NobodyHasOutgrownAClubAfterHisFirstMatch) {
    data.player.recentRatings.assign(4, 8.0f);
    data.national.calledUp = true;
    for (int round = 1; round <= 4; ++round) {
        Play("eng_a1", 0, 5);
        EXPECT_EQ(HeroPress::TakeOf(room), round < 4 ? ExpertTake::None : ExpertTake::Outgrown)
            << round;
    }
    data.career.clubArrivalDay = GameCalendar::TodayOf(&data.career) - 7;
    EXPECT_EQ(HeroPress::TakeOf(room), ExpertTake::None) << "he has come in winter";
}

TEST_F(NewsTest, ThePunditFindsNewWordsForALongSlump) {
    data.player.recentRatings.assign(4, 6.0f);
    data.world.heroPress.lastMatch.day = 200;
    std::set<std::string> said;
    for (int take = 1; take <= 5; ++take) {
        HeroPress::WeeklyExpert(room);
        said.insert(HeroPress::ExpertNews(room)->text);
        EXPECT_EQ(said.size(), take);
        data.career.weeksLived += 3;
    }
}

TEST_F(NewsTest, ARumourIsConfirmedByAnOffer) {
    data.career.clubId = "eng_b1";
    data.career.interest.push_back({.clubId = "eng_a1", .level = 20, .weeksKnown = 2});
    HeroPast::WeeklyRumour(room);
    ASSERT_TRUE(HeroPast::RumourNews(room));
    data.career.interest.front().declinedSeason = data.career.season;
    EXPECT_FALSE(HeroPast::RumourNews(room)) << "it has said no";
    data.career.interest.front().declinedSeason = 0;
    ContractOffer offer;
    offer.clubId = "eng_a1";
    data.career.offers.pending.push_back(offer);
    HeroPast::WeeklyConfirm(room);
    EXPECT_FALSE(HeroPast::ConfirmNews(room)) << "not in the same week";
    data.career.weeksLived += 3;
    HeroPast::WeeklyRumour(room);
    EXPECT_FALSE(HeroPast::RumourNews(room)) << "a club once a season";
    HeroPast::WeeklyConfirm(room);
    InterestService::TurnDownOffer(data.career, offer);
    EXPECT_TRUE(HeroPast::ConfirmNews(room)) << "he has said no before he reads it";
    data.career.clubId = "eng_a1";
    EXPECT_FALSE(HeroPast::ConfirmNews(room)) << "he has signed";
}

TEST_F(NewsTest, AClubThatStillWantsHimIsRumouredAgainNextSeason) {
    data.career.clubId = "eng_b1";
    data.career.interest.push_back({.clubId = "eng_a1", .level = 20, .weeksKnown = 2});
    for (; data.career.season < 5; ++data.career.season) {
        int rumours = 0;
        for (int week = 0; week < 20; ++week, ++data.career.weeksLived) {
            HeroPast::WeeklyRumour(room);
            rumours += HeroPast::RumourNews(room).has_value();
        }
        EXPECT_EQ(rumours, 1);
    }
}

TEST_F(NewsTest, NobodyWaitsForADefendersGoals) {
    data.career.meetings.push_back({.clubId = "eng_a3", .played = 4});
    EXPECT_NE(HeroPast::MeetingFact(room, "eng_a3"), "");
    data.player.positionId = "cb";
    EXPECT_EQ(HeroPast::MeetingFact(room, "eng_a3"), "");
}

TEST_F(NewsTest, NobodyReturnsToHisOldClubInBed) {
    SeasonRecord& past = data.career.history.emplace_back();
    past.clubId = "eng_a3";
    past.matches = 20;
    EXPECT_TRUE(HeroPress::PreviewNews(room, {"eng_a3"}));
    data.player.injuryWeeksLeft = 17;
    EXPECT_FALSE(HeroPress::PreviewNews(room, {"eng_a3"}));
}

TEST_F(NewsTest, ACupTieIsNoMatchOfTheTable) {
    Play("eng_a1", 1, 0);
    const std::string second = LeagueService::SortedTable(room.world, Division())[1].clubId;
    EXPECT_TRUE(HeroPress::PreviewNews(room, {.opponentId = second, .league = true}));
    EXPECT_FALSE(HeroPress::PreviewNews(room, {.opponentId = second}));
}

TEST_F(NewsTest, NobodyTellsOfARoundAllWinterLong) {
    data.career.clubId = "ger_a1";
    LeagueState& division = *data.world.FindByLeagueId("league_ger_top");
    LeagueService::ApplyResult(division, *LeagueService::PlayerFixture(division, "ger_a1"), 5, 0);
    ++division.round;
    const auto& rounds = LeagueTimetable::Of(room.world, division, data.career.season,
                                             CalendarService::SeasonWeeks(&data.world, 44));
    for (int week = 0; week <= rounds.breakWeeks + 1; ++week) {
        GoToWeek(rounds.firstBreakWeek + week);
        const NewsList news = NewsService::Build(room, "");
        const bool told = FirstOf(news, [](const NewsItem& item) { return !item.match.empty(); });
        EXPECT_EQ(told, week == 0 || week > rounds.breakWeeks) << week;
    }
}

TEST_F(NewsTest, ACupTieIsToldWhenItComes) {
    data.world.cups = {};
    CupState& cup = data.world.cups.emplace_back();
    cup.cupId = CupService::NationalCupId("eng");
    cup.countryId = "eng";
    cup.clubIds = {"eng_a1", "eng_b1", "eng_a2", "eng_b2"};
    cup.ties.push_back({.homeId = "eng_a1", .awayId = "eng_b1"});
    cup.ties.push_back({.homeId = "eng_a2", .awayId = "eng_b2"});
    for (const int week : {1, 43}) {
        GoToWeek(week);
        EXPECT_EQ(Contains(Texts(NewsService::Build(room, "")),
                           "Кубок: Club eng_a1 играет дома, соперник — Club eng_b1."),
                  week > 1);
    }
}

TEST_F(NewsTest, OldClubsAreFollowed) {
    SeasonRecord past;
    past.clubId = "eng_b1";
    past.clubsBefore = {"eng_b2"};
    past.matches = 20;
    data.career.history.push_back(past);
    EXPECT_TRUE(MatchMarkService::WasHisClub(data.career, "eng_b1"));
    EXPECT_TRUE(MatchMarkService::WasHisClub(data.career, "eng_b2")) << "he left it in January";
    EXPECT_FALSE(MatchMarkService::WasHisClub(data.career, "eng_a1"));
    EXPECT_FALSE(HeroPress::PreviewNews(room, {.opponentId = "eng_a2"}));
    data.career.clubsBefore = {"eng_a2"};
    EXPECT_TRUE(HeroPress::PreviewNews(room, {.opponentId = "eng_a2"})) << "he left it in winter";
    const auto before = HeroPast::CaptureFormer(room);
    ASSERT_EQ(before.size(), 1u);
    LeagueState& second = *data.world.FindByLeagueId("league_eng_d2");
    std::swap(second.clubIds[0], Division().clubIds[19]);
    data.world.cache->divisionOfClub.clear();
    HeroPast::SeasonFates(room, before);
    ASSERT_EQ(data.world.heroPress.fates.size(), 1u);
    EXPECT_EQ(data.world.heroPress.fates[0].kind, FateKind::Promoted);
    EXPECT_EQ(HeroPast::FateNews(room).size(), 1u);
    data.career.weeksLived += 3;
    EXPECT_TRUE(HeroPast::FateNews(room).empty());
    HeroPast::SeasonFates(room, HeroPast::CaptureFormer(room));
    EXPECT_TRUE(HeroPast::FateNews(room).empty()) << "nothing has happened since";
}

TEST_F(NewsTest, WhoPlaysBesideHimForHisCountryIsNoFormerTeamMate) {
    PersonMemory& person = data.career.people.emplace_back();
    person.name = "Bo Lind";
    person.role = PersonRole::NationalTeammate;
    person.playerId = 7;
    HeroPast::WeeklyRace(room, 10, {{.name = "Al One"}, {.name = "Bo Lind"}});
    WindowDeal& deal = data.world.window.deals.emplace_back();
    deal.done = true;
    deal.day = 500;
    deal.records.push_back({.playerId = 7, .name = "Bo Lind", .toClubId = "eng_a3"});
    for (const bool calledUp : {true, false}) {
        data.national.calledUp = calledUp;
        EXPECT_EQ(HeroPast::RaceNews(room)->text.find("играли вместе") == std::string::npos,
                  calledUp);
        EXPECT_EQ(HeroPast::FormerMoves(room, 500).empty(), calledUp);
    }
}

TEST_F(NewsTest, NoTwoPostsHaveTheSameLuck) {
    Play("eng_a1", 5, 0);
    Play("eng_a2", 1, 0);
    GoToWeek(3);
    NewsItem deal;
    deal.author = "outlet:eng";
    deal.playerName = "Bo Lind";
    NewsList news = {deal, deal};
    for (const NewsItem& item : NewsService::Build(room, "eng_a2"))
        news.push_back(item);
    social.subscriptions = {"outlet:eng", "club:eng_a3"};
    const PlayerPostFacts match{.day = 500, .minutes = 90, .rating = 9};
    data.career.rival.name = "Rex Ball";
    std::set<uint32_t> seeds;
    const SocialFeedView feed = SocialFeedBuilder::Build(room, std::move(news), &match);
    EXPECT_GT(feed.forYou.size(), 4u);
    for (const NewsItem& item : feed.forYou)
        EXPECT_TRUE(seeds.insert(item.seed).second) << item.author << ": " << item.text;
}

TEST_F(NewsTest, FansKeepToTheirWordsWhenHeFollowsAnotherClub) {
    Play("eng_a2", 1, 0);
    GoToWeek(3);
    const NewsItem last{.author = "outlet:eng", .weight = 0.01f};
    const auto feed = [&] { return SocialFeedBuilder::Build(room, {last}, nullptr).forYou; };
    const NewsList before = feed();
    social.subscriptions = {"club:eng_a2"};
    EXPECT_GT(feed().size(), before.size());
    EXPECT_EQ(feed().back().place, before.back().place);
}

TEST_F(NewsTest, WhatAWeekEndsWithIsReadInTheNextOne) {
    social.followers = 9000;
    data.player.reputation = 300;
    SocialService::WeeklyGrowth(data);
    const auto shown = [this] {
        const NewsList feed = SocialFeedBuilder::Build(room, {}, nullptr).subscribed;
        return std::any_of(feed.begin(), feed.end(),
                           [](const NewsItem& item) { return item.heroPost >= 0; });
    };
    ++data.career.weeksLived;
    EXPECT_TRUE(shown());
    ++data.career.weeksLived;
    EXPECT_FALSE(shown());
}

TEST_F(NewsTest, ATeamMateCelebratesATrophyForAWeek) {
    AddPlayer("Bo Lind", data.career.clubId);
    const auto celebrates = [this] {
        const NewsList posts = PlayerPosts::Build(room, {}, nullptr);
        return std::any_of(posts.begin(), posts.end(), [](const NewsItem& post) {
            return post.playerPost == PlayerPostKind::MateTrophy;
        });
    };
    data.world.nationCups.emplace_back().cupId = "euro";
    HeroPostService::Offer(data, {.kind = HeroPostKind::Trophy, .refId = "euro"});
    data.world.heroPress.lastMatch.day = 200;
    EXPECT_FALSE(celebrates()) << "he was not there";
    social = {};
    CupState& cup = data.world.cups.emplace_back();
    cup.finished = true;
    cup.winnerId = data.career.clubId;
    HeroPostService::FromCups(data);
    ++data.career.weeksLived;
    EXPECT_TRUE(celebrates()) << "before he has written himself";
    data.world.heroPress.lastMatch = {};
    EXPECT_FALSE(celebrates()) << "he has moved, and his new team-mates haven't won it";
    data.world.heroPress.lastMatch.day = 200;
    ++data.career.weeksLived;
    EXPECT_FALSE(celebrates());
}

TEST_F(NewsTest, ARivalIsAnsweredOnce) {
    data.career.rival.name = "Rex Ball";
    PlayerPostFacts match;
    match.minutes = 90;
    match.rating = 5.9f;
    const SocialFeedView feed = SocialFeedBuilder::Build(room, {}, &match);
    const auto post = std::find_if(
        feed.forYou.begin(), feed.forYou.end(),
        [](const NewsItem& item) { return item.playerPost == PlayerPostKind::RivalJab; });
    ASSERT_NE(post, feed.forYou.end());
    EXPECT_TRUE(PlayerPosts::CanReply(social, *post));
    PlayerPosts::Reply(social, *post, PlayerReplyTone::Jab);
    PlayerPosts::Reply(social, *post, PlayerReplyTone::Thanks);
    EXPECT_EQ(PlayerPosts::ReplyOf(social, *post), PlayerReplyTone::Jab);
    EXPECT_NE(PlayerPosts::ReplyText(room, *post, PlayerReplyTone::Jab).find("Ball"),
              std::string::npos);
}

TEST_F(NewsTest, ACupIsNotAnsweredLikeAGoal) {
    NewsItem post;
    post.playerPost = PlayerPostKind::MateTrophy;
    for (post.seed = 0; post.seed < 6; ++post.seed)
        EXPECT_EQ(PlayerPosts::ReplyText(room, post, PlayerReplyTone::Jab).find("Жду гол"),
                  std::string::npos);
}

TEST_F(NewsTest, ARivalWhoHasPlayedDoesNotWriteFromTheBench) {
    data.career.rival.name = "Rex Ball";
    PlayerPostFacts match;
    match.rating = 5.9f;
    const auto written = [&](int minutes, MatchExit exit, int leftMinute) {
        match.minutes = minutes;
        match.exit = static_cast<int>(exit);
        match.leftMinute = leftMinute;
        return PlayerPosts::Build(room, {}, &match).front().playerPost;
    };
    EXPECT_EQ(written(90, MatchExit::Full, 0), PlayerPostKind::RivalJab);
    EXPECT_EQ(written(70, MatchExit::SentOff, 70), PlayerPostKind::RivalJab);
    EXPECT_EQ(written(70, MatchExit::SubbedOff, 70), PlayerPostKind::RivalStart);
    EXPECT_EQ(written(25, MatchExit::Full, 0), PlayerPostKind::RivalStart);
    data.career.lastLeagueRole = SquadRole::Bench;
    match.minutes = 0;
    EXPECT_TRUE(PlayerPosts::Build(room, {}, &match).empty()) << "he has waited for no chance";
}

TEST_F(NewsTest, StarsWriteOfWhatHasHappenedWhateverItsBadgeSays) {
    Localization::UseForTests(GameLanguage::English, R"({"entries": [
        {"ru": "ПЕРЕХОД", "en": "NEWS"}, {"ru": "РЕКОРД", "en": "NEWS"},
        {"ru": "ЗАВЕРШИЛ КАРЬЕРУ", "en": "NEWS"}]})");
    data.career.offseasonWeeksLeft = 3;
    data.world.retiredThisSummer = {{.player = AddPlayer("Cy Holm", "eng_b1")}};
    data.world.transfersThisSummer = {{.playerId = 7, .name = "Bo Lind"}};
    data.world.recordsThisSummer = {{.holder = "Al Reid", .playerId = 8}};
    std::map<std::string, PlayerPostKind> written;
    for (const NewsItem& post : PlayerPosts::Build(room, NewsService::Build(room, ""), nullptr))
        written[post.playerName] = post.playerPost;
    Localization::ResetForTests();
    const std::map<std::string, PlayerPostKind> happened = {
        {"Bo Lind", PlayerPostKind::StarTransfer}, {"Al Reid", PlayerPostKind::StarRecord}};
    EXPECT_EQ(written, happened);
}

TEST_F(NewsTest, WhoeverHasWonTheGoldenBallThanksForIt) {
    SeasonRecord& season = data.career.history.emplace_back();
    season.ballonDorCeremonyDay = GameCalendar::CalendarDayOf(data.career);
    season.ballonDorTop = {{.name = "Bo Lind", .clubId = "eng_b1", .playerId = 7}};
    const auto thanks = [&] {
        const NewsList posts = PlayerPosts::Build(room, NewsService::Build(room, ""), nullptr);
        return std::any_of(posts.begin(), posts.end(), [](const NewsItem& post) {
            return post.playerPost == PlayerPostKind::StarAward && post.playerName == "Bo Lind";
        });
    };
    EXPECT_TRUE(thanks());
    season.ballonDorTop[0].isPlayer = true;
    EXPECT_FALSE(thanks()) << "the hero writes his own posts";
}

TEST_F(NewsTest, AnOldTeamMateWritesWhileHePlaysElsewhere) {
    data.career.people.push_back(
        {.name = "Bo Lind", .role = PersonRole::Teammate, .clubId = "eng_a3"});
    const auto memories = [&] {
        int written = 0;
        for (data.career.week = 1; data.career.week < 40; ++data.career.week)
            for (const NewsItem& post : PlayerPosts::Build(room, {}, nullptr))
                written += post.playerPost == PlayerPostKind::ExMateMemory;
        return written;
    };
    EXPECT_EQ(memories(), 0) << "he has ended his career";
    AddPlayer("Bo Lind", "eng_b1");
    EXPECT_EQ(memories(), 1);
}

TEST_F(NewsTest, NobodySaysTheSameAgainSoon) {
    data.career.rival.name = "Rex Ball";
    PlayerPostFacts match{.day = 500, .minutes = 90, .goals = 1, .rating = 9};
    NewsItem deal;
    deal.playerName = "Bo Lind";
    deal.kind = NewsKind::DealDone;
    const auto told = [&](PlayerPostKind kind) {
        const SocialFeedView feed = SocialFeedBuilder::Build(room, {deal}, &match);
        return *std::find_if(feed.forYou.begin(), feed.forYou.end(),
                             [&](const NewsItem& item) { return item.playerPost == kind; });
    };
    std::set<std::string> rival, press;
    for (int week = 0; week < 6; ++week) {
        EXPECT_TRUE(rival.insert(told(PlayerPostKind::RivalRespect).text).second) << week;
        EXPECT_TRUE(press.insert(HeroPress::MatchNews(room, match)->text).second) << week;
        match.day += 7;
        ++data.career.weeksLived;
    }

    // A match in the middle of the week: only those speak anew who speak of it.
    const NewsItem first = told(PlayerPostKind::RivalRespect);
    const std::string star = told(PlayerPostKind::StarTransfer).text;
    PlayerPosts::Reply(social, first, PlayerReplyTone::Jab);
    match.day += 4;
    const NewsItem second = told(PlayerPostKind::RivalRespect);
    EXPECT_NE(second.text, first.text);
    EXPECT_TRUE(PlayerPosts::CanReply(social, second));
    EXPECT_EQ(told(PlayerPostKind::StarTransfer).text, star);
}
