// Whole careers, lived by all kinds of players: what a designer asks of them, by age.
//   ./measure career 40 20 8    forty careers of twenty seasons, and eight tries of each challenge
#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <set>
#include <utility>

#include "AnyStart.h"
#include "Data/Content.h"
#include "Flow/Money.h"
#include "Flow/WeekTimer.h"
#include "GameContent.h"
#include "HonoursWatch.h"
#include "LivingWatch.h"
#include "Players/CareerPlayer.h"
#include "Season/SeasonService.h"
#include "Timing.h"

namespace {

constexpr int kCareers = 200, kSeasons = 20;
constexpr double kCareerBudget = 10'000;

struct Year {
    double careers = 0, ovr = 0, wage = 0, tier = 0, place = 0;
    double matches = 0, goals = 0, assists = 0, rating = 0;
    double weeks = 0, starts = 0, benched = 0, injured = 0, energy = 0, morale = 0;
    double coach = 0, team = 0, fans = 0, reputation = 0;
};

// What clubs have done about him, by his age or by the tier of his league.
struct Deals {
    double weeks = 0, wage = 0, club = 0, offers = 0, interest = 0, agentPaid = 0;
    double brands = 0, deals = 0, marketerPaid = 0;
    double moves = 0, up = 0, abroad = 0, fee = 0, loans = 0, stuck = 0;
};

// Watches one career from week to week.
class DealWatch {
public:
    DealWatch(std::map<int, Deals>& byAge, std::map<int, Deals>& byTier)
        : byAge(byAge), byTier(byTier) {}

    void AddWeek(const Career& career) {
        const CareerState& state = career.state;
        for (Deals* deals :
             {&byAge[career.hero.ageYears], &byTier[SeasonService::Tier(state.leagueId)]}) {
            ++deals->weeks;
            deals->wage += static_cast<double>(state.wagePerWeek);
            deals->club += static_cast<double>(career.World().Strength(state.clubId));
            deals->offers += static_cast<double>(state.offers.pending.size());
            deals->interest += static_cast<double>(state.interest.size());
            deals->agentPaid += static_cast<double>(state.agentPaidTotal - agentPaid);
            deals->brands += static_cast<double>(GameFlow::BrandWeekly(career));
            deals->deals += static_cast<double>(career.hero.sponsors.size());
            deals->marketerPaid += static_cast<double>(PaidToMarketers(state) - marketerPaid);
            deals->stuck += !career.hero.retired && state.contractSeasonsLeft < 1 &&
                            state.offers.pending.empty();
            if (!clubId.empty() && clubId != state.clubId) AddMove(career, *deals);
        }
        clubId = state.clubId;
        agentPaid = state.agentPaidTotal;
        marketerPaid = PaidToMarketers(state);
        onLoan = !state.loanParent.clubId.empty();
    }

private:
    static int64_t PaidToMarketers(const CareerState& state) {
        int64_t paid = 0;
        for (const PeopleSeasonResult& result : state.peopleResults)
            if (result.role == PeopleRole::Marketer) paid += result.paid;
        return paid;
    }
    void AddMove(const Career& career, Deals& deals) const {
        const CareerState& state = career.state;
        const WorldContext world = career.World();
        if (!state.loanParent.clubId.empty()) {
            ++deals.loans;
        } else if (!onLoan || state.lastTransferSeason == state.season) {
            ++deals.moves;
            deals.up += static_cast<double>(world.Strength(state.clubId) - world.Strength(clubId));
            deals.abroad += world.CountryOfClub(state.clubId) != world.CountryOfClub(clubId);
            deals.fee += static_cast<double>(state.joinFee);
        }
    }

    std::map<int, Deals>&byAge, &byTier;
    std::string clubId;
    int64_t agentPaid = 0, marketerPaid = 0;
    bool onLoan = false;
};

void PrintDeals(const char* title, const std::map<int, Deals>& all) {
    constexpr double kWeeks = 52;
    fmt::print(
        "{}  club     wage | offers interest loans | moves   up abroad       fee | agent a year "
        "| brands, a week marketer\n",
        title);
    for (const auto& [key, deals] : all) {
        const double w = deals.weeks, years = w / kWeeks, moves = std::max(1.0, deals.moves);
        fmt::print(
            "{:>4} {:>5.0f} {:>8.0f} | {:>6.2f} {:>8.1f} {:>5.2f} | {:>5.2f} {:>+4.0f} {:>4.0f} % "
            "{:>9.0f} | {:>12.0f} | {:>6.1f} {:>7.0f} {:>8.0f}{}\n",
            key, deals.club / w, deals.wage / w, deals.offers / years, deals.interest / w,
            deals.loans / years, deals.moves / years, deals.up / moves, 100 * deals.abroad / moves,
            deals.fee / moves, deals.agentPaid / years, deals.deals / w, deals.brands / w,
            deals.marketerPaid / w,
            deals.stuck > 0 ? fmt::format("  WITHOUT A CONTRACT: {:.0f} weeks", deals.stuck) : "");
    }
}

// Which situations come, whether there are enough, and how many two careers have in common.
class Situations {
public:
    explicit Situations(const Content& content) {
        for (const EventDef& event : content.events)
            if (!event.directedOnly) times[event.id] = 0;
    }

    void AddSeason(const CareerState& state, int season) {
        std::set<std::string> met;
        int shown = 0;
        for (const EventStamp& event : state.recentEvents) {
            if (!times.contains(event.id)) continue;
            met.insert(event.id);
            shown += event.count;
        }
        if (season == 0) ++careers, before = 0;
        Season& sum = seasons[season];
        ++sum.careers;
        sum.shown += shown - std::exchange(before, shown);
        if (season == 2) Compare(std::move(met));
    }
    void AddCareer(const CareerState& state) {
        for (const EventStamp& event : state.recentEvents)
            if (const auto found = times.find(event.id); found != times.end())
                found->second += event.count;
    }

    void Print() const {
        fmt::print(
            "\nsituations: two careers share {:.0f} % in their first three seasons\nby season:",
            pairs > 0 ? 100 * shared / pairs : 0);
        for (const auto& [season, sum] : seasons)
            fmt::print(" {:.1f}", sum.shown / sum.careers);
        std::vector<std::pair<double, std::string_view>> often;
        for (const auto& [id, count] : times)
            often.emplace_back(count / careers, id);
        std::sort(often.rbegin(), often.rend());
        fmt::print("\ntimes a career:");
        for (size_t i = 0; i < often.size(); ++i)
            fmt::print("{}{:.2f} {:<32}", i % 4 == 0 ? "\n" : "", often[i].first, often[i].second);
        fmt::print("\n");
    }

private:
    struct Season {
        double careers = 0, shown = 0;
    };

    void Compare(std::set<std::string> met) {
        if (!last.empty() && !met.empty()) {
            const auto both = std::count_if(
                met.begin(), met.end(), [&](const std::string& id) { return last.contains(id); });
            shared +=
                static_cast<double>(both) / static_cast<double>(std::min(met.size(), last.size()));
            ++pairs;
        }
        last = std::move(met);
    }

    std::map<std::string, double> times;
    std::map<int, Season> seasons;
    std::set<std::string> last;  // what the career before met
    double shared = 0, pairs = 0, careers = 0;
    int before = 0;
};

class Careers {
public:
    std::map<int, Deals> dealsByAge, dealsByTier;
    LivingCosts living;

    void AddWeek(const Career& career) {
        living.AddWeek(career);
        Year& year = years[career.hero.ageYears];
        ++year.weeks;
        year.wage += static_cast<double>(career.state.wagePerWeek);
        year.starts += career.state.squadRole == SquadRole::Starter;
        year.benched += career.state.squadRole == SquadRole::Bench;
        year.injured += career.hero.injuryWeeksLeft > 0;
        year.energy += static_cast<double>(career.hero.energy);
        year.morale += static_cast<double>(career.hero.morale);
        year.coach += career.state.coachTrust;
        year.team += career.state.teamTrust;
        year.fans += career.state.fanTrust;
    }

    void AddCareer(const Career& career, int firstAge) {
        living.AddCareer(career);
        for (const SeasonRecord& season : career.state.history) {
            Year& year = years[firstAge + season.season - 1];
            ++year.careers;
            year.ovr += season.ovr;
            year.matches += season.matches;
            year.goals += season.goals;
            year.assists += season.assists;
            year.rating += static_cast<double>(season.AverageRating());
            year.place += season.place;
            year.reputation += season.reputation;
            year.tier += season.leagueId.ends_with("_top") ? 1 : season.leagueId.back() - '0';
        }
        money += static_cast<double>(career.hero.money);
        for (const EventStamp& event : career.state.recentEvents)
            events += event.count;
        seasons += static_cast<double>(career.state.history.size());
        ++ends[EndOf(career)];
        ++count;
    }

    double Money() const { return money / std::max(1.0, count); }
    double WageAt(int age) const {
        const auto year = years.find(age);
        return year == years.end() ? 0 : year->second.wage / std::max(1.0, year->second.weeks);
    }

    void Print(std::string_view name) const {
        fmt::print(
            "\n{}\nage careers | OVR  tier place matches goals assists rating | starts bench "
            "injured | energy morale coach team fans reputation    wage\n",
            name);
        for (const auto& [age, year] : years) {
            if (year.careers < 1) continue;
            const double c = year.careers, w = year.weeks / 100;
            fmt::print(
                "{:>3} {:>7.0f} | {:>3.0f} {:>5.1f} {:>5.1f} {:>7.1f} {:>5.1f} {:>7.1f} "
                "{:>6.2f} | "
                "{:>4.0f} % {:>3.0f} % {:>5.0f} % | {:>6.2f} {:>6.2f} {:>5.0f} {:>4.0f} "
                "{:>4.0f} "
                "{:>10.0f} {:>7.0f}\n",
                age, c, year.ovr / c, year.tier / c, year.place / c, year.matches / c,
                year.goals / c, year.assists / c, year.rating / c, year.starts / w,
                year.benched / w, year.injured / w, year.energy / year.weeks,
                year.morale / year.weeks, year.coach / year.weeks, year.team / year.weeks,
                year.fans / year.weeks, year.reputation / c, year.wage / year.weeks);
        }
        PrintDeals(" age", dealsByAge);
        PrintDeals("tier", dealsByTier);
        fmt::print("money at the end {:.0f}, events a season {:.1f}\n", Money(), events / seasons);
        for (const auto& [end, careers] : ends)
            fmt::print("{:>4} {}\n", careers, end);
    }

    void PrintLiving(std::string_view name) const { living.Print(name, count); }

private:
    static std::string EndOf(const Career& career) {
        const auto& history = career.state.history;
        const auto top = std::count_if(history.begin(), history.end(), [](const auto& season) {
            return season.leagueId.ends_with("_top");
        });
        return fmt::format("{}, {}", career.hero.retired ? "retired" : "plays on",
                           top == 0                                    ? "never in a top division"
                           : history.back().leagueId.ends_with("_top") ? "in a top division at last"
                                                                       : "was in a top division");
    }

    std::map<int, Year> years;
    std::map<std::string, int> ends;
    double money = 0, events = 0, seasons = 0, count = 0;
};

// The same heroes live in every way: what do tricks at the table bring?
void PrintBargaining(const std::map<std::string_view, Careers>& all) {
    fmt::print("\n{:<22}{:>12}{:>12}{:>12}{:>12}{:>14}\n", "wage a week", "at 19", "at 22", "at 26",
               "at 30", "money at last");
    for (const WayToPlay& way : WaysToPlay()) {
        const Careers& lived = all.at(way.name);
        fmt::print("{:<22}{:>12.0f}{:>12.0f}{:>12.0f}{:>12.0f}{:>14.0f}\n", way.name,
                   lived.WageAt(19), lived.WageAt(22), lived.WageAt(26), lived.WageAt(30),
                   lived.Money());
    }
}

}  // namespace

int main(int count, char** values) {
    const std::unique_ptr<const Content> content = GameContent();
    const int careers = count > 1 ? std::stoi(values[1]) : kCareers;
    const int seasons = count > 2 ? std::stoi(values[2]) : kSeasons;
    const auto ways = WaysToPlay();
    WeekTimer::On = true;
    std::map<std::string_view, Careers> all;
    Situations situations(*content);
    HonoursWatch honours;
    double slowest = 0;
    int failed = 0;
    for (int seed = 1; seed <= careers; ++seed) {
        const WayToPlay& way = ways[static_cast<size_t>(seed) % ways.size()];
        const CareerPlayer::Start start =
            AnyStart(*content, seed / static_cast<int>(ways.size()) + 1, 1);
        Careers& group = all[way.name];
        try {
            slowest = std::max(slowest, Milliseconds([&] {
                                   CareerPlayer player(*content, way, start);
                                   const int firstAge = player.Open().hero.ageYears;
                                   DealWatch deals(group.dealsByAge, group.dealsByTier);
                                   player.onWeek = [&](Career& career) {
                                       group.AddWeek(career);
                                       deals.AddWeek(career);
                                   };
                                   for (int season = 0; season < seasons; ++season) {
                                       player.LiveSeasons(1);
                                       if (!player.Open().hero.retired)
                                           situations.AddSeason(player.Open().state, season);
                                       if (season % 3 == 1) player.Reopen();
                                   }
                                   group.AddCareer(player.Open(), firstAge);
                                   situations.AddCareer(player.Open().state);
                                   honours.AddCareer(player.Open(), way.name);
                               }));
        } catch (const std::exception& error) {
            ++failed;
            fmt::print("career {}: {}\n", seed, error.what());
        }
    }
    for (const WayToPlay& way : ways)
        all[way.name].Print(way.name);
    situations.Print();
    honours.Print();
    MeasureChallenges(*content, count > 3 ? std::stoi(values[3]) : 0);
    LivingCosts::PrintHead();
    for (const WayToPlay& way : ways)
        all[way.name].PrintLiving(way.name);
    PrintBargaining(all);
    fmt::print("\nweeks without their matches:\n{}", WeekTimer::Report());
    fmt::print("\n{} of {} careers failed; the slowest took {:.1f} s of {:.0f}\n", failed, careers,
               slowest / 1000, kCareerBudget / 1000);
    return failed > 0 || slowest > kCareerBudget;
}
