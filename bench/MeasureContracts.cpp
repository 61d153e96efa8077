// What contracts expect of the hero beside what comes of them, how often each bonus is earned, what
// comes of the clubs' tasks, and what they grant him in talks: [CAREERS] [SEASONS] [FIRST SEED]
#include <fmt/format.h>

#include <map>

#include "AnyStart.h"
#include "Data/Content.h"
#include "Deals/RoleBonusCatalog.h"
#include "Flow/CareerFact.h"
#include "Flow/Due.h"
#include "GameContent.h"
#include "Players/CareerPlayer.h"
#include "Players/ContractFactProbe.h"
#include "Players/RoleBonusProbe.h"
#include "TalksWatch.h"
#include "TasksWatch.h"

namespace {

constexpr int kCareers = 54, kSeasons = 12;  // six of each position

struct Sum {
    double contracts = 0, seasons = 0;
    double expMatches = 0, matches = 0, expGoals = 0, goals = 0, expAssists = 0, assists = 0;
    double expCaps = 0, caps = 0, expTrophies = 0, trophies = 0;
    double expAwards = 0, awards = 0, expShare = 0, starts = 0, available = 0;

    // Goals and assists in cups are paid, too: clubs add a share for them.
    void Add(const ContractFactProbe::Record& record, float cupShare) {
        const auto years = static_cast<double>(record.Seasons());
        if (years < 0.2) return;
        ++contracts;
        seasons += years;
        const auto expect = [&](double& sum, float aSeason) {
            sum += static_cast<double>(aSeason) * years;
        };
        expect(expMatches, record.expMatches);
        expect(expGoals, record.expGoals * (1 + cupShare));
        expect(expAssists, record.expAssists * (1 + cupShare));
        expect(expCaps, record.expCaps);
        expect(expTrophies, record.expTrophies);
        expect(expAwards, record.expAwards);
        expect(expShare, record.expShare);
        matches += record.league.apps;
        goals += record.league.goals + record.other.goals;
        assists += record.league.assists + record.other.assists;
        caps += record.caps;
        trophies += record.trophySeasons;
        awards += record.awardUnits;
        for (const ContractFactProbe::Segment& season : record.segments) {
            starts += season.starts;
            available += season.avail;
        }
    }
};

void PrintFacts(const std::map<std::string, Sum>& facts) {
    fmt::print(
        "\nexpected and real, a season\n{:<14}{:>9}{:>16}{:>14}{:>14}{:>14}{:>14}{:>14}{:>16}\n",
        "", "contracts", "matches", "goals", "assists", "caps", "trophies", "awards", "starts %");
    for (const auto& [whose, sum] : facts) {
        const auto pair = [seasons = sum.seasons](double expected, double real) {
            return fmt::format("{:.1f} {:.1f}", expected / seasons, real / seasons);
        };
        fmt::print("{:<14}{:>9.0f}{:>16}{:>14}{:>14}{:>14}{:>14}{:>14}{:>16}\n", whose,
                   sum.contracts, pair(sum.expMatches, sum.matches), pair(sum.expGoals, sum.goals),
                   pair(sum.expAssists, sum.assists), pair(sum.expCaps, sum.caps),
                   pair(sum.expTrophies, sum.trophies), pair(sum.expAwards, sum.awards),
                   fmt::format("{:.0f} {:.0f}", 100 * sum.expShare / sum.seasons,
                               100 * sum.starts / std::max(1.0, sum.available)));
    }
}

void PrintBonuses(const RoleBonusProbe& bonuses) {
    constexpr const char* kNames[] = {"",      "winner", "brace", "penalty", "passes", "goal+a",
                                      "clean", "tackle", "duels", "blocks",  "rating"};
    fmt::print("\ntimes a match: real, and as the clubs reckon\n{:<14}", "");
    for (int kind = 1; kind <= 10; ++kind)
        fmt::print("{:>12}", kNames[kind]);
    fmt::print("\n");
    for (const auto& [position, tally] : bonuses.byPosition) {
        fmt::print("{:<14}", position);
        for (int kind = 1; kind <= 10; ++kind)
            fmt::print(
                "{:>12}",
                fmt::format("{:.2f} {:.2f}", tally.hits[static_cast<size_t>(kind)] / tally.apps,
                            RoleBonusCatalog::Rate(position, static_cast<BonusKind>(kind))));
        fmt::print("\n");
    }
    fmt::print("\n{:<14}{:>8}{:>8}{:>8}{:>8}\n", "clubs", "wins", "starts", "points", "bench");
    constexpr const char* kThirds[] = {"weakest", "middle", "strongest"};
    for (size_t tier = 0; tier < 3; ++tier) {
        const RoleBonusProbe::TeamTally& team = bonuses.byTier[tier];
        const double apps = std::max(1, team.apps);
        fmt::print("{:<14}{:>8.2f}{:>8.2f}{:>8.2f}{:>8.2f}\n", kThirds[tier], team.wins / apps,
                   team.starts / apps, team.leaguePoints / std::max(1, team.leagueApps),
                   team.bench / apps);
    }
}

// Lives as others do, and has every offer looked at before he answers, and what comes of it
// counted.
class Watched : public CareerPlayer {
public:
    struct Watches {
        TalksWatch talks;
        RoleBonusProbe bonuses;
        TasksWatch tasks;
    };
    Watched(const Content& content, const Start& start, Watches& watches)
        : CareerPlayer(content, *FindWay("sensible"), start), watches(watches) {}

    void Hear(const CareerFact& fact) override {
        contracts.Hear(Open(), fact);
        watches.bonuses.Hear(Open(), fact);
        if (fact.kind == CareerFact::Kind::Tasks) watches.tasks.Add(Open().state.demand);
    }

    ContractFactProbe contracts;

protected:
    void Answer(Due due) override {
        if (due == Due::Offers) watches.talks.Look(Open());
        CareerPlayer::Answer(due);
    }

private:
    Watches& watches;
};

}  // namespace

int main(int count, char** values) {
    const std::unique_ptr<const Content> content = GameContent();
    const int careers = count > 1 ? std::stoi(values[1]) : kCareers;
    const int seasons = count > 2 ? std::stoi(values[2]) : kSeasons;
    const int first = count > 3 ? std::stoi(values[3]) : 1;
    std::map<std::string, Sum> facts;
    Watched::Watches watches;
    for (int seed = first; seed < first + careers; ++seed) {
        const CareerPlayer::Start start = AnyStart(*content, seed, 9);
        Watched player(*content, start, watches);
        player.LiveSeasons(seasons);
        player.contracts.Close();
        for (const ContractFactProbe::Record& record : player.contracts.closed)
            for (const std::string& group :
                 {start.positionId, fmt::format("OVR {}", record.ovrAtSigning / 5 * 5),
                  fmt::format("trophies {:.2f}", record.expTrophies)})
                facts[group].Add(record, content->balance.contractCupOutputShare);
    }
    PrintFacts(facts);
    PrintBonuses(watches.bonuses);
    watches.tasks.Print();
    watches.talks.Print();
}
