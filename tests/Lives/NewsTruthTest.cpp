// Careers are lived, and what the papers and the network say each week is held against the records
// and against what happened on the pitch: scores, places, runs, names, "for the third time".
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <numeric>
#include <regex>
#include <set>

#include "Context/LeagueIds.h"
#include "Core/Plural.h"
#include "Flow/Dates.h"
#include "Flow/News/News.h"
#include "Flow/News/Social.h"
#include "Flow/ShippedContent.h"
#include "Hero/CalendarFeed.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Players/CareerPlayer.h"
#include "Press/FanComments.h"
#include "Press/HeroPostService.h"
#include "Press/LeagueRuns.h"
#include "Press/SocialMetrics.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/StandingsService.h"
#include "World/ScorerService.h"

namespace {

// Lives a career, and remembers what the records may forget.
class Witness : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    struct Match {
        std::string side, opponent;  // by name
        int leagueRound = 0;         // from 1; 0 in a cup
        bool forCountry = false;
        int season = 0, week = 0;
        MatchResult result;
        bool ofTwoLegs = false;  // of a play-off
        int margin = 0;          // with the first leg of the tie

        bool Won() const { return result.penalties ? result.WonOnPenalties() : margin > 0; }
    };
    std::vector<Match> matches;                                  // without those of the summer
    std::map<int, std::map<std::string, std::string>> leagueOf;  // by season and club

    int Count(const std::function<int(const Match&)>& part) const {
        return std::accumulate(matches.begin(), matches.end(), 0,
                               [&](int sum, const Match& match) { return sum + part(match); });
    }

    void WeekPassed() override {
        for (const LeagueState& division : std::as_const(Open().data.world.divisions))
            for (const std::string& club : division.clubIds)
                leagueOf[Open().state.season][club] = division.leagueId;
        CareerPlayer::WeekPassed();
    }

protected:
    MatchResult PlayMatch(const MatchSetup& setup) override {
        const MatchResult result = CareerPlayer::PlayMatch(setup);
        const CareerState& career = Open().state;
        const WorldContext world = Open().World();
        const bool forCountry = setup.teamName != world.ClubName(career.clubId);
        if (!forCountry && career.offseasonWeeksLeft > 0) return result;
        const Fixture* fixture = setup.stakes
                                     ? LeagueService::NextClubFixture(
                                           *world.DivisionOfClub(career.clubId), career.clubId)
                                     : nullptr;
        matches.push_back({setup.teamName, setup.opponentName, fixture ? fixture->round + 1 : 0,
                           forCountry, career.season, career.weeksLived, result,
                           career.playoff.active && career.playoff.twoLegs,
                           result.teamScore - result.opponentScore + setup.firstLegTeamGoals -
                               setup.firstLegOpponentGoals});
        return result;
    }
};

// What a sentence claims, by its form in Russian, and whether it is so.
class FactChecker {
public:
    explicit FactChecker(Witness& witness) : witness(witness), career(witness.Open()) {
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
        EXPECT_TRUE(FitsLastMatch(item));
        EXPECT_TRUE(item.pressPost != PressTone::Preview || PlaysSoon());
        // A sentence may begin with "Клуб" before a name.
        static const std::regex club("(^|\\. )Клуб ");
        const std::string text = std::regex_replace(item.text, club, "$1");
        for (const Claim& claim : kClaims) {
            std::smatch found;
            static std::map<const char*, std::regex> forms;
            const std::regex& form = forms.try_emplace(claim.form, claim.form).first->second;
            if (!std::regex_search(text, found, form)) continue;
            ++counts[claim.form];
            EXPECT_TRUE((this->*claim.holds)(found, item))
                << claim.form << "\nseason " << career.state.season << ", week "
                << career.state.week << ", of the summer " << career.state.offseasonWeeksLeft;
        }
    }

    std::map<std::string, int> counts;  // claims of each form

    // What the hero is offered to write about.
    void Check(const HeroPost& post) {
        ++counts["posts"];
        EXPECT_TRUE(IsSo(post)) << static_cast<int>(post.kind) << ": " << post.a;
    }

    void CheckTeamOfWeek(const NewsList& items) {
        const auto isPick = [&](const Match& match) {
            return match.leagueRound > 0 && match.season == career.state.season &&
                   match.result.minutes > 0 && match.result.rating >= 7.8f;
        };
        const auto last = std::find_if(witness.matches.rbegin(), witness.matches.rend(), isPick);
        if (last == witness.matches.rend() || last->week + 1 != career.state.weeksLived) return;
        const int picks = witness.Count(isPick);
        const auto& lines =
            career.content.press.Of(picks > 1 ? "press/TeamAgain" : "press/TeamFirst");
        EXPECT_TRUE(std::any_of(
            items.begin(), items.end(),
            [&](const NewsItem& item) {
                return std::any_of(lines.begin(), lines.end(), [&](const std::string& line) {
                    return item.text == L::F(line, career.hero.lastName, last->leagueRound, picks);
                });
            }))
            << "pick " << picks << " in round " << last->leagueRound;
    }

    // Every match of his club is told with its score, whatever else it played that week; but for
    // the second leg with which a season ends, as it doesn't tell how the tie did.
    void CheckResults(const NewsList& items) {
        for (const Match& match : witness.matches) {
            if (match.forCountry || match.week + 1 != career.state.weeksLived) continue;
            if (match.ofTwoLegs && match.season != career.state.season) continue;
            ++counts["results"];
            const auto tells = [&](int one, int other) {
                const std::string score = L::F("{0}:{1}", one, other);
                return FirstOf(items, [&](const NewsItem& item) {
                    return item.text.find(score) != item.text.npos &&
                           item.text.find(match.side) != item.text.npos &&
                           item.text.find(match.opponent) != item.text.npos;
                });
            };
            const int scored = match.result.teamScore, conceded = match.result.opponentScore;
            EXPECT_TRUE(tells(scored, conceded) || tells(conceded, scored))
                << match.side << " " << scored << ":" << conceded << " " << match.opponent;
        }
    }

    void CheckFates() {
        for (const ClubFate& fate : career.data.world.heroPress.fates) {
            const int season = career.state.season;
            const int before = SeasonService::Tier(witness.leagueOf[season - 1][fate.clubId]);
            const int now = SeasonService::Tier(witness.leagueOf[season][fate.clubId]);
            EXPECT_TRUE(fate.kind == FateKind::Promoted    ? now < before
                        : fate.kind == FateKind::Relegated ? now > before
                                                           : now == before)
                << fate.clubId;
        }
    }

private:
    using Match = Witness::Match;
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
        return division ? LeagueService::PositionOf(career.World(), *division, id) : 0;
    }
    bool PlaysSoon() {
        const Date today = GameFlow::CalendarDate(career);
        const auto season =
            CalendarFeed::Build(career.World(), career.data, GameFlow::SeasonWeeks(career));
        return career.state.playoff.active ||
               FirstOf(season, [&](const CalendarFeed::Entry& match) {
                   return !match.played && match.date >= today &&
                          DaysBetween(today, match.date) <= 7;
               });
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

    // In the league, or his own club in a cup.
    bool Played(const std::string& home, int goals, const std::string& away, int against) {
        const auto season =
            CalendarFeed::Build(career.World(), career.data, GameFlow::SeasonWeeks(career));
        if (home == career.World().ClubName(career.state.clubId) &&
            FirstOf(season, [&](const CalendarFeed::Entry& match) {
                return match.played && match.opponentName == away && match.goalsFor == goals &&
                       match.goalsAgainst == against;
            }))
            return true;
        return Any(home, [&](const std::string& one) {
            return Any(away, [&](const std::string& other) {
                const LeagueState* division = DivisionOf(one);
                return division && (!LeagueService::Started(division) ||
                                    FirstOf(division->fixtures, [&](const Fixture& match) {
                                        const Fixture::Side side = match.Of(one);
                                        return match.played && match.Involves(one) &&
                                               match.Involves(other) && side.scored == goals &&
                                               side.conceded == against;
                                    }));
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
        return Any(said[1], [&](const std::string& id) {
            return PlaceOf(id) == std::stoi(said[2]) || !LeagueService::Started(DivisionOf(id));
        });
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

    // An unbeaten run of so many matches, and then a defeat.
    bool HasEndedRun(const Words& said, const NewsItem&) {
        return Any(said[1], [&](const std::string& id) {
            const LeagueState* division = DivisionOf(id);
            auto form = StandingsService::Form(division, id, 100);
            if (form.empty()) return !LeagueService::Started(division);
            const bool lost = form.back() == Result::Loss;
            form.pop_back();
            const auto before = std::find(form.rbegin(), form.rend(), Result::Loss);
            return lost && before - form.rbegin() == std::stoi(said[2]);
        });
    }
    bool HasKeptCleanSheets(const Words& said, const NewsItem&) {
        return Any(said[1], [&](const std::string& club) {
            std::map<int, bool> clean;  // by round
            for (const Fixture& match : DivisionOf(club)->fixtures)
                if (match.played && match.Involves(club))
                    clean[match.round] =
                        (match.homeId == club ? match.awayGoals : match.homeGoals) == 0;
            int run = 0, all = 0;
            for (const auto& [round, kept] : clean) {
                run = kept ? run + 1 : 0;
                all += kept;
            }
            return clean.empty() || (run == std::stoi(said[2]) && all == std::stoi(said[3]));
        });
    }
    bool HeroGoesOn(const Words& said, const NewsItem&) {
        int run = 0;
        for (auto match = witness.matches.rbegin(); match != witness.matches.rend(); ++match) {
            const MatchResult& result = match->result;
            if (result.minutes < 1) continue;
            const bool counts = said[2] == "с голом" ? result.playerGoals + result.playerAssists > 0
                                                     : result.opponentScore == 0;
            if (!counts) break;
            ++run;
        }
        return run == std::stoi(said[1]);
    }

    // Nobody in his league has scored more. What was said of a season holds when its goals are
    // gone.
    bool LeadsScorers(const Words& said, const NewsItem&) {
        const int goals = std::stoi(said[2]);
        const std::string name = said[1];
        const auto leads = [&](const std::string& clubId) {
            const LeagueState* division = DivisionOf(clubId);
            const auto top = ScorerService::TopScorers(career.data.world, *division, 1);
            return !LeagueService::Started(division) || top.empty() || top[0]->goals <= goals;
        };
        if (name == career.hero.FullName())
            return leads(career.state.clubId) &&
                   (career.hero.LeagueTotals().goals == goals ||
                    !LeagueService::Started(DivisionOf(career.state.clubId)));
        return FirstOf(career.data.world.scorers, [&](const ScorerState& player) {
            return player.name == name && leads(player.clubId) &&
                   (player.goals == goals || !LeagueService::Started(DivisionOf(player.clubId)));
        });
    }

    bool HasWonTie(const Words& said, const NewsItem&) {
        const auto isIt = [&](const CupTie& tie) {
            const Goals goals = CupService::Aggregate(tie);
            const bool home = tie.WinnerId() == tie.homeId;
            return tie.played && career.World().ClubName(tie.WinnerId()) == said[1] &&
                   career.World().ClubName(tie.LoserId()) == said[5] &&
                   (home ? goals.home : goals.away) == std::stoi(said[3]) &&
                   (home ? goals.away : goals.home) == std::stoi(said[4]);
        };
        return FirstOf(career.data.world.cups, [&](const CupState& cup) {
            const bool won = cup.finished && career.World().ClubName(cup.winnerId) == said[1];
            return (FirstOf(cup.ties, isIt) || FirstOf(cup.history, isIt)) &&
                   (said[2] == "прошёл дальше" || won);
        });
    }

    // ---- The hero's own football ----

    const Match* LastForClub() const {
        const auto last = std::find_if(witness.matches.rbegin(), witness.matches.rend(),
                                       [](const Match& match) { return !match.forCountry; });
        return last == witness.matches.rend() ? nullptr : &*last;
    }

    bool WasRated(const Words& said, const NewsItem&) {
        const MatchResult& result = LastForClub()->result;
        const std::string text = said[0];
        std::smatch goals;
        return said[1] == L::Num(result.rating, "F1") &&
               (!std::regex_search(text, goals, std::regex("(\\d+) гол")) ||
                std::stoi(goals[1]) == result.playerGoals);
    }

    // His goals in each match against a club.
    std::vector<int> GoalsAgainst(const std::string& club) const {
        std::vector<int> goals;
        for (const Match& match : witness.matches)
            if (match.opponent == club && match.result.minutes > 0)
                goals.push_back(match.result.playerGoals);
        return goals;
    }
    bool HasScoredAgainst(const Words& said, const NewsItem&) {
        const std::vector<int> goals = GoalsAgainst(said[1]);
        const int told = std::stoi(said[4]), played = static_cast<int>(goals.size());
        return (said[3].length() > 0 ? told <= played : told == played) &&
               std::accumulate(goals.end() - told, goals.end(), 0) == std::stoi(said[2]);
    }
    bool HasNotScoredAgainst(const Words& said, const NewsItem&) {
        const std::vector<int> goals = GoalsAgainst(said[2]);
        const int told = std::stoi(said[3]), played = static_cast<int>(goals.size());
        return (said[1] == "ещё " ? told == played : told <= played) &&
               std::accumulate(goals.end() - told, goals.end(), 0) == 0;
    }

    // A match that he watched is only in the table; none when a new season has cleared that.
    std::optional<MatchResult> Watched() const {
        const std::string& own = career.state.clubId;
        const LeagueState* division = career.World().DivisionOfClub(own);
        const Fixture* match = division ? LeagueRuns(*division).Of(own).latest : nullptr;
        if (!match) return std::nullopt;
        MatchResult result;
        const int outcome = match->Of(own).Outcome();
        result.outcome = outcome > 0   ? MatchOutcome::Win
                         : outcome < 0 ? MatchOutcome::Loss
                                       : MatchOutcome::Draw;
        return result;
    }

    bool FitsLastMatch(const NewsItem& item) const {
        const Match* match = LastForClub();
        const PlayerPostFacts& last = career.data.world.heroPress.lastMatch;
        const bool watched = last.day > 0 && last.minutes == 0;
        if (item.playerPost == PlayerPostKind::None && item.stormPost != StormPost::Critique)
            return true;
        if (!match && !watched) return item.playerPost >= PlayerPostKind::StarTransfer;
        const auto seen = watched ? Watched() : std::optional(match->result);
        if (!seen) return true;
        const MatchResult& result = *seen;
        const bool won = watched ? result.outcome == MatchOutcome::Win : match->Won();
        switch (item.playerPost) {
            case PlayerPostKind::RivalStart:
                return result.minutes < MatchMinutes::FullTime || result.exit != MatchExit::Full;
            case PlayerPostKind::RivalJab:
                return result.rating < 6 &&
                       (result.minutes >= MatchMinutes::FullTime || result.SentOff());
            case PlayerPostKind::MateCongrats:
                return result.playerGoals > 0;
            case PlayerPostKind::MateWin:
            case PlayerPostKind::MateDerby:
                return won;
            case PlayerPostKind::MateLoss:
                return !won;
            default:
                return result.minutes > 0 || item.stormPost == StormPost::None;
        }
    }

    bool IsSo(const HeroPost& post) const {
        const std::string about = career.World().ClubName(post.refId);
        const auto forIt = [&](const Match& match) { return match.side == about; };
        const auto goalsForIt = [&](const Match& match) {
            return forIt(match) ? match.result.playerGoals : 0;
        };
        const auto thisWeek = [&](const Match& match) { return match.week == post.week; };
        const int goals =
            witness.Count([](const Match& match) { return match.result.playerGoals; });
        const int goalsThisWeek = witness.Count(
            [&](const Match& match) { return thisWeek(match) ? match.result.playerGoals : 0; });
        switch (post.kind) {
            case HeroPostKind::Brace:
            case HeroPostKind::HatTrick:
                return witness.Count([&](const Match& match) {
                    return thisWeek(match) && match.result.playerGoals == post.a;
                });
            case HeroPostKind::CareerGoals:
                return goals >= post.a && goals - goalsThisWeek < post.a;
            case HeroPostKind::ClubApps:
                return witness.Count(forIt) >= post.a && witness.Count(forIt) < post.a + 2;
            case HeroPostKind::FirstClubGoal:
                return witness.Count(goalsForIt) > 0 && witness.Count(goalsForIt) <= goalsThisWeek;
            case HeroPostKind::Farewell:
                return post.a == 0 ||  // it tells no numbers
                       (witness.Count(forIt) == post.a && witness.Count(goalsForIt) == post.b);
            case HeroPostKind::Trophy: {
                const CupState* cup = career.data.world.FindCup(post.refId);
                if (career.data.world.FindNationCup(post.refId) || (cup && !cup->finished))
                    return true;  // or it is drawn anew already
                const std::string winner = cup ? career.World().ClubName(cup->winnerId) : about;
                return witness.Count([&](const Match& match) { return match.side == winner; });
            }
            default:
                return true;
        }
    }

    Witness& witness;
    Career& career;
    std::map<std::string, std::vector<std::string>> clubs;
};

const std::vector<FactChecker::Claim> FactChecker::kClaims = {
    {"^(.+) обыграл клуб (.+) (\\d+):(\\d+)\\.", &FactChecker::Won},
    {"^(.+) проиграл клубу (.+) (\\d+):(\\d+)\\.", &FactChecker::Lost},
    {"^(.+) сыграл вничью с клубом (.+) (\\d+):(\\d+)\\.", &FactChecker::Drew},
    {"^(.+) (?:поднялся|опустился) на (\\d+)-е", &FactChecker::IsAtPlace},
    {"^(.+) возглавил дивизион", &FactChecker::Leads},
    {"^(.+) лидирует в чемпионате", &FactChecker::Leads},
    {"^(.+) (?:обыграл) .*Победная серия в чемпионате — (\\d+)", &FactChecker::HasWon},
    {"^(.+) (?:проиграл|сыграл вничью с) .*Без побед в чемпионате уже (\\d+)",
     &FactChecker::HasNotWon},
    {"(?:^|\\. )([^.]+) идёт (\\d+)-м в таблице", &FactChecker::IsAtPlace},
    {"(?:^|\\. )([^.]+) выигрывает в чемпионате (\\d+) матч\\S* подряд\\.", &FactChecker::HasWon},
    {"(?:^|\\. )([^.]+) без побед в чемпионате уже (\\d+) матч", &FactChecker::HasNotWon},
    {"^(.+) не проигрывает в чемпионате уже (\\d+) матч", &FactChecker::IsUnbeaten},
    {"Главная угроза — ([^:]+): (\\d+) гол", &FactChecker::HasScoredFor},
    {"(\\S+) забил (\\d+) гол\\S* в сезоне", &FactChecker::HasScored},
    {"^(.+) проигрывает в чемпионате впервые после серии в (\\d+) матч\\S* без поражений",
     &FactChecker::HasEndedRun},
    {"^(.+): в чемпионате (\\d+) матч\\S* подряд без пропущенных голов, за сезон — (\\d+)",
     &FactChecker::HasKeptCleanSheets},
    {" — (\\d+) матч\\S* подряд (с голом|без пропущенных)", &FactChecker::HeroGoesOn},
    {"^([^()]+) возглавил гонку по голам в чемпионате: (\\d+)", &FactChecker::LeadsScorers},
    {"^([^()]+) \\(.+\\) теперь лидирует по голам в чемпионате: (\\d+)",
     &FactChecker::LeadsScorers},
    {"по голам в чемпионате: впереди ([^()]+) \\(.+?\\) — (\\d+)", &FactChecker::LeadsScorers},
    {"^([^()]+) \\(.+\\) оторвался в гонке бомбардиров: (\\d+)", &FactChecker::LeadsScorers},
    {"^([^()]+) \\(.+\\) идёт на рекорд лиги: уже (\\d+)", &FactChecker::LeadsScorers},
    {"(?:^|\\d\\. )([^:]+) (прошёл дальше|берёт трофей): (\\d+):(\\d+) против клуба "
     "(.+?)(?: \\(.+\\)|)\\.$",
     &FactChecker::HasWonTie},
    {"^Оценка (\\d+,\\d)\\. (?!Сборы).*", &FactChecker::WasRated},
    {" против клуба ([^.]+): (\\d+) гол\\S* за (последние |)(\\d+) матч",
     &FactChecker::HasScoredAgainst},
    {" (ещё |)не забивал клубу ([^.]+?)(?::|, но отдал .+ за| последние) (\\d+) матч",
     &FactChecker::HasNotScoredAgainst},
    {"переходит из клуба .* в |близок к переходу", &FactChecker::PlaysThere},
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
    FactChecker checker(player);
    int weeks = 0, ownMatches = 0, columns = 0, posts = 0;
    player.onWeek = [&](Career& career) {
        ++weeks;
        const NewsList items = GameFlow::WeekNews(career);
        EXPECT_LE(items.size(), 24u + 1 + 5 + 3);
        std::set<std::string> texts;
        for (const NewsItem& item : items) {
            EXPECT_TRUE(texts.insert(item.text).second) << item.text;
            checker.Check(item);
            columns += item.kind == NewsKind::Column;
            if (!item.ownMatch || item.text.find("не вышел на поле") != item.text.npos) continue;
            ++ownMatches;
            const Witness::Match& match = player.matches.back();
            EXPECT_TRUE(match.forCountry ||
                        match.side == career.World().ClubName(career.state.clubId))
                << "his new club tells of a match for " << match.side;
            const MatchResult& last = match.result;
            EXPECT_EQ(item.outcome > 0, match.Won());
            const auto counted = [&](int count, const std::string& words) {
                return count == 0 || item.text.find(words) != item.text.npos;
            };
            EXPECT_TRUE(counted(last.playerGoals, Plural::Goals(last.playerGoals))) << item.text;
            EXPECT_TRUE(counted(last.playerAssists, Plural::Assists(last.playerAssists)))
                << item.text;
        }
        checker.CheckTeamOfWeek(items);
        checker.CheckResults(items);
        checker.CheckFates();
        if (career.hero.social.pending.kind != HeroPostKind::None) {
            ++posts;
            checker.Check(career.hero.social.pending);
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
    EXPECT_GT(posts, weeks / 15) << "a quiet season still has a few occasions";
    EXPECT_GT(columns, weeks / 3);
    EXPECT_GE(checker.counts.size(), 10u) << "the papers say too little";
    const SocialState& social = player.Open().hero.social;
    EXPECT_FALSE(social.messages.empty());
    EXPECT_FALSE(social.polls.empty());
}

INSTANTIATE_TEST_SUITE_P(Career, News,
                         testing::Values(Reader{"sensible", "eng", "st", -1, 2},
                                         Reader{"greedy", "ger", "cb", 0, 2}),
                         [](const auto& reader) { return reader.param.country; });
