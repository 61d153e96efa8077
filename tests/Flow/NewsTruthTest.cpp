// Two careers are lived, and everything that the papers say each week is held against the records:
// scores, places, runs, names and counts.
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <regex>
#include <set>

#include "Flow/CareerPlayer.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Flow/ShippedContent.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/FanComments.h"
#include "Press/HeroPostService.h"
#include "Press/SocialMetrics.h"
#include "Season/LeagueService.h"
#include "Season/StandingsService.h"
#include "World/ScorerService.h"

namespace {

// What a sentence claims, by its form in Russian, and whether it is so.
class FactChecker {
public:
    explicit FactChecker(Career& career) : career(career) {
        for (const CountryDef& country : career.content.world.countries)
            for (const LeagueDef& league : country.divisions)
                for (const ClubEntry& club : league.clubs)
                    clubs[career.World().ClubName(club.id)].push_back(club.id);
    }

    void Check(const NewsItem& item) {
        SCOPED_TRACE(item.text);
        EXPECT_FALSE(item.text.empty());
        EXPECT_EQ(item.text.find('{'), std::string::npos);
        EXPECT_EQ(item.text.find("  "), std::string::npos);
        for (const Claim& claim : kClaims) {
            std::smatch found;
            static std::map<const char*, std::regex> forms;
            const std::regex& form = forms.try_emplace(claim.form, claim.form).first->second;
            if (!std::regex_search(item.text, found, form)) continue;
            ++counts[claim.form];
            EXPECT_TRUE((this->*claim.holds)(found, item)) << claim.form;
        }
    }

    std::map<std::string, int> counts;  // claims of each form

private:
    using Words = std::smatch;
    using Result = StandingsService::Result;
    struct Claim {
        const char* form;
        bool (FactChecker::*holds)(const Words&, const NewsItem&);
    };
    static const std::vector<Claim> kClaims;

    // Several clubs may share a name.
    bool Any(const std::string& name, const std::function<bool(const std::string& id)>& test) {
        const auto found = clubs.find(name);
        return found != clubs.end() &&
               std::any_of(found->second.begin(), found->second.end(), test);
    }
    const LeagueState* DivisionOf(const std::string& id) {
        return career.World().DivisionOfClub(id);
    }
    int PlaceOf(const std::string& id) {
        const LeagueState* division = DivisionOf(id);
        return division ? LeagueService::PositionOf(*division, id) : 0;
    }
    // The club's latest results have been of one kind for so many matches. What was said of a
    // season holds when its table is gone.
    bool RunIs(const std::smatch& said, const std::function<bool(StandingsService::Result)>& kind) {
        return Any(said[1], [&](const std::string& id) {
            const LeagueState* division = DivisionOf(id);
            const auto form = StandingsService::Form(division, id, 100);
            int run = 0;
            for (auto result = form.rbegin(); result != form.rend() && kind(*result); ++result)
                ++run;
            return run == std::stoi(said[2]) || (division && !LeagueService::Started(division));
        });
    }

    bool Played(const std::string& home, int goals, const std::string& away, int against) {
        return Any(home, [&](const std::string& one) {
            return Any(away, [&](const std::string& other) {
                const LeagueState* division = DivisionOf(one);
                return division && FirstOf(division->fixtures, [&](const Fixture& match) {
                           return match.played && match.Involves(one) && match.Involves(other) &&
                                  (match.homeId == one ? match.homeGoals : match.awayGoals) ==
                                      goals &&
                                  (match.homeId == one ? match.awayGoals : match.homeGoals) ==
                                      against;
                       });
            });
        });
    }

    bool Won(const Words& said, const NewsItem&) {
        const int goals = std::stoi(said[3]), against = std::stoi(said[4]);
        return goals > against && Played(said[1], goals, said[2], against);
    }
    bool Lost(const Words& said, const NewsItem&) {
        const int goals = std::stoi(said[3]), against = std::stoi(said[4]);
        return goals < against && Played(said[1], goals, said[2], against);
    }
    bool Drew(const Words& said, const NewsItem&) {
        return said[3] == said[4] &&
               Played(said[1], std::stoi(said[3]), said[2], std::stoi(said[4]));
    }
    bool IsAtPlace(const Words& said, const NewsItem&) {
        return Any(said[1],
                   [&](const std::string& id) { return PlaceOf(id) == std::stoi(said[2]); });
    }
    bool Leads(const Words& said, const NewsItem&) {
        return Any(said[1], [&](const std::string& id) { return PlaceOf(id) == 1; });
    }
    bool HasWon(const Words& said, const NewsItem&) {
        return RunIs(said, [](Result result) { return result == Result::Win; });
    }
    bool HasNotWon(const Words& said, const NewsItem&) {
        return RunIs(said, [](Result result) { return result != Result::Win; });
    }
    bool IsUnbeaten(const Words& said, const NewsItem&) {
        return RunIs(said, [](Result result) { return result != Result::Loss; });
    }
    bool HasScoredFor(const Words& said, const NewsItem&) {
        const std::string name = said[1];
        return FirstOf(career.data.world.scorers, [&](const ScorerState& player) {
            return player.name == name && player.goals == std::stoi(said[2]);
        });
    }
    bool HasScored(const Words& said, const NewsItem&) {
        return said[1] == career.hero.lastName &&
               career.hero.seasonTotals.goals == std::stoi(said[2]);
    }
    bool PlaysThere(const Words&, const NewsItem& item) {
        return item.playerId < 1 ||
               FirstOf(career.data.world.scorers, [&](const ScorerState& player) {
                   return player.id == item.playerId && player.clubId == item.playerClubId;
               });
    }

    Career& career;
    std::map<std::string, std::vector<std::string>> clubs;
};

const std::vector<FactChecker::Claim> FactChecker::kClaims = {
    {"^(.+) обыграл (.+) (\\d+):(\\d+)\\.", &FactChecker::Won},
    {"^(.+) проиграл (.+) (\\d+):(\\d+)\\.", &FactChecker::Lost},
    {"^(.+) сыграл вничью с (.+) (\\d+):(\\d+)\\.", &FactChecker::Drew},
    {"^(.+) (?:поднялся|опустился) на (\\d+)-е", &FactChecker::IsAtPlace},
    {"^(.+) возглавил дивизион", &FactChecker::Leads},
    {"^(.+) лидирует в чемпионате", &FactChecker::Leads},
    {"^(.+) (?:обыграл) .*Победная серия — (\\d+)", &FactChecker::HasWon},
    {"^(.+) (?:проиграл|сыграл вничью с) .*Без побед уже (\\d+)", &FactChecker::HasNotWon},
    {"(?:^|\\. )([^.]+) идёт (\\d+)-м в таблице", &FactChecker::IsAtPlace},
    {"(?:^|\\. )([^.]+) выиграл (\\d+) матч\\S* подряд\\.", &FactChecker::HasWon},
    {"(?:^|\\. )([^.]+) без побед уже (\\d+) матч", &FactChecker::HasNotWon},
    {"^(.+) не проигрывает уже (\\d+) матч", &FactChecker::IsUnbeaten},
    {"Главная угроза — (.+): (\\d+) гол", &FactChecker::HasScoredFor},
    {"У (\\S+) — (\\d+) гол\\S* в сезоне", &FactChecker::HasScored},
    {"переходит из .* в ", &FactChecker::PlaysThere},
};

// Remembers how his last match really ended.
class Witness : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;
    MatchResult last;

protected:
    MatchResult PlayMatch(const MatchSetup& setup) override {
        return last = CareerPlayer::PlayMatch(setup);
    }
};

}  // namespace

struct Reader {
    const char *way, *country, *position;
    int offer;  // of his first clubs
    int seasons;
};

class News : public testing::TestWithParam<Reader> {};

TEST_P(News, IsTrue) {
    const Reader& reader = GetParam();
    Witness player(ShippedContent(), *FindWay(reader.way),
                   {11, reader.country, reader.position, "", reader.offer});
    FactChecker checker(player.Open());
    int weeks = 0, ownMatches = 0, columns = 0, posts = 0;
    player.onWeek = [&](Career& career) {
        ++weeks;
        const NewsList items = GameFlow::WeekNews(career);
        EXPECT_LE(items.size(), 24u + 1 + 5 + 3);
        std::set<std::string> texts;
        for (const NewsItem& item : items) {
            EXPECT_TRUE(texts.insert(item.text).second) << item.text;
            checker.Check(item);
            columns += item.tag == "КОЛОНКА";
            if (!item.ownMatch) continue;
            ++ownMatches;
            EXPECT_EQ(item.outcome > 0, player.last.teamScore > player.last.opponentScore);
            const bool counted = item.text.find(": ") != item.text.npos;
            EXPECT_TRUE(counted || player.last.playerGoals + player.last.playerAssists == 0);
        }
        if (career.hero.social.pending.kind != HeroPostKind::None) {
            ++posts;
            const auto tones = HeroPostService::Tones(career.hero.social.pending.kind);
            GameFlow::PublishHeroPost(career, tones[static_cast<size_t>(posts) % tones.size()]);
        }
        const SocialFeedView& feed = GameFlow::SocialFeed(career);
        const Newsroom room = GameFlow::NewsroomOf(career);
        for (const NewsItem& item : feed.forYou) {
            checker.Check(item);
            for (const FanComment& comment :
                 FanComments::For(room, item, SocialMetrics::For(item, room)))
                EXPECT_EQ(comment.text.find('{'), std::string::npos) << comment.text;
        }
    };
    player.LiveSeasons(reader.seasons);
    EXPECT_GT(ownMatches, 0);
    EXPECT_GT(posts, weeks / 10);
    EXPECT_GT(columns, weeks / 3);
    EXPECT_GE(checker.counts.size(), 10u) << "the papers say too little";
    const SocialState& social = player.Open().hero.social;
    EXPECT_FALSE(social.messages.empty());
    EXPECT_FALSE(social.polls.empty());
}

INSTANTIATE_TEST_SUITE_P(Career, News,
                         testing::Values(Reader{"sensible", "eng", "st", -1, 2},
                                         Reader{"greedy", "ger", "cb", 0, 1}),
                         [](const auto& reader) { return reader.param.country; });
