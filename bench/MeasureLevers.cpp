// Whether each lever that the player can pull does something that he notices, and none is a trick.
// Twins live the same year of the same career, one of them with the lever pulled. Behind each
// figure stands what chance alone moves it by; twice as much is a change.
//   ./measure levers            all of them
//   ./measure levers skill 90   those named so, in ninety careers, with all that they change
#include "Levers.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "AnswerWay.h"
#include "AnyStart.h"
#include "Deals/OfferWage.h"
#include "Deals/Suitors.h"
#include "Flow/Deals/Market.h"
#include "Flow/Due.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "GameContent.h"
#include "Hero/Closeness.h"
#include "Hero/SquadService.h"
#include "Match/Moments.h"
#include "OnAllCores.h"
#include "Platform/Lists.h"
#include "Season/QualificationService.h"

namespace {

using When = Lever::When;
using Pull = std::function<void(Career&)>;

constexpr int kCareers = 36, kWeeks = 52;
constexpr double kMatches = 40;
constexpr double kBestRating = 0.15, kMostGoals = 8;  // more would be right in every match

// ---- Matches ----

// A skill of his makes an answer clearly surer.
bool SkillHelps(const MatchEngine& match) {
    constexpr float kSeen = 0.01f;
    const MatchSetup& setup = match.setup;
    return std::ranges::any_of(match.CurrentMoment->options, [&](const MomentOption& option) {
        if (!option.moment) return false;
        const auto chance = [&](const MomentModifiers& mods) {
            return MatchFormula::SuccessChance(
                *option.moment, setup.position, setup.AttributeValues(), match.CurrentEnergy(),
                setup.morale01, setup.opponentStrength, match.config, mods);
        };
        const MomentModifiers mods = MatchPlay::ModsFor(match, *option.moment, match.Minute);
        return chance(mods) - chance({.formPenalty = mods.formPenalty,
                                      .practised = mods.practised,
                                      .energyFloorLift = mods.energyFloorLift}) >=
               kSeen;
    });
}

struct Matches {
    double count = 0;
    Season sum{};

    MatchResult Play(const MatchSetup& setup, const Lever& how = {}) {
        MatchEngine match(setup, MatchVoice::Silent);
        match.SetTempo(how.tempo);
        match.SetIntensity(how.intensity);
        Random random(setup.seed);
        while (match.Phase != MatchPhase::Finished) {
            match.Advance();
            if (match.Phase != MatchPhase::AwaitingChoice) continue;
            sum[BeforeGoal] += match.CurrentMoment->category == MomentCategory::Attack;
            sum[Surer] += how.promise.figure == Surer && SkillHelps(match);
            match.Choose(PickAnswer(match, AnswerWay::Well, random));
        }
        Add(*match.Result);
        return *std::move(match.Result);
    }
    void Add(const MatchResult& result) {
        ++count;
        sum[Moments] += result.decisions;
        sum[GoalsScored] += result.playerGoals;
        sum[Assists] += result.playerAssists;
        sum[Rating] += static_cast<double>(result.rating) / kMatches;
        sum[GoalsPrevented] -= result.opponentScore;
        sum[CardsSpared] -= result.yellowCards + result.SentOff();
        sum[InjuriesSpared] -= result.injuryWeeks;
        sum[EnergyLeft] += 100 * static_cast<double>(result.energyAfter) / kMatches;
    }
    Season InSeason() const {
        Season season = sum;
        for (double& figure : season)
            figure *= kMatches / std::max(1.0, count);
        return season;
    }
};

// A match as it went: his twin's goes the same way.
struct Played {
    int day = 0, enterMinute = 0;
    float energy = 1, drain = 1, xp = 1;
    MatchResult result;

    MatchResult Again(const MatchSetup& setup) const {
        MatchResult again = result;
        const float spent = (energy - result.energyAfter) * setup.energyDrainMultiplier / drain;
        again.energyAfter = std::clamp(setup.energy01 - spent, 0.0f, 1.0f);
        again.xp = static_cast<int>(static_cast<float>(result.xp) * setup.xpMultiplier / xp);
        return again;
    }
};

// ---- A life ----

// He answers well and trains, and pulls nothing by himself.
constexpr WayToPlay kPlain{
    .name = "plain", .answers = WayToPlay::Answers::Best, .restsWhenTired = false};

class Life : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    Pull pull;
    When when = When::EachWeek;
    const std::vector<Played>* twin = nullptr;
    std::vector<Played> played;
    std::function<void(const MatchSetup&)> onMatch;
    std::unique_ptr<SaveData> signing;  // before he last signed a contract

    Season LiveYear() {
        constexpr int64_t kRich = 1'000'000'000;
        Career& career = Open();
        career.hero.money = kRich;
        xpLeft = career.hero.xp;
        const auto wage = static_cast<double>(std::max<int64_t>(1, career.state.wagePerWeek));
        const int name = career.hero.reputation;
        const int64_t earned = GameFlow::EarnedSoFar(career);
        PullAt(When::EachWeek);
        for (int week = 0; week < kWeeks && !career.hero.retired; ++week)
            LiveWeek();
        for (const SponsorContract& deal : career.hero.sponsors)
            weeks[BrandSeasons] += (deal.endDay - career.state.calendarDay) / 365.0;
        weeks[Name] = career.hero.reputation - name;
        weeks[Earned] = static_cast<double>(GameFlow::EarnedSoFar(career) - earned) / wage;
        weeks[FromBrands] /= wage;
        Season year = matches.InSeason();
        std::copy(weeks.begin() + Energy, weeks.end(), year.begin() + Energy);
        year[Energy] /= std::max(1.0, matches.count);
        year[ClubStrength] /= std::max(1.0, year[Clubs]);
        for (const Figure average : {Mood, Closeness, TeamTrust})
            year[average] /= kWeeks;
        year[BeforeGoal] = 0;  // of matches that go the same way nobody counts them
        return year;
    }

    void WeekPassed() override {
        constexpr float kTired = 0.8f;
        Career& career = Open();
        const PlayerState& hero = career.hero;
        weeks[Mood] += 100 * static_cast<double>(hero.morale);
        weeks[Closeness] +=
            100 * static_cast<double>(std::max(0.0f, RelationsService::Average(hero.relations)));
        weeks[HealthyWeeks] += hero.injuryWeeksLeft < 1;
        weeks[Experience] += hero.xp - xpLeft;
        weeks[TeamTrust] += career.state.teamTrust;
        weeks[FromBrands] += static_cast<double>(GameFlow::BrandWeekly(career));
        CountClubs();
        CareerPlayer::WeekPassed();
        career.state.weekFocus = hero.energy < kTired ? WeekFocus::Rest : WeekFocus::Training;
        xpLeft = hero.xp;
        PullAt(When::EachWeek);
    }

protected:
    void Answer(Due due) override {
        if (due != Due::Offers) return CareerPlayer::Answer(due);
        PullAt(When::AtOffers);
        const int contracts = Open().state.contractsSigned;
        auto before = onMatch ? CopyOf(Open().data) : nullptr;
        CareerPlayer::Answer(due);
        if (before && Open().state.contractsSigned > contracts) signing = std::move(before);
    }

    MatchResult PlayMatch(const MatchSetup& setup) override {
        if (onMatch) onMatch(setup);
        weeks[Energy] += 100 * static_cast<double>(setup.energy01);
        const int day = Open().state.calendarDay;
        if (twin)
            for (const Played& match : *twin)
                if (match.day == day && match.enterMinute == setup.enterMinute) {
                    MatchResult again = match.Again(setup);
                    matches.Add(again);
                    return again;
                }
        played.push_back({day, setup.enterMinute, setup.energy01, setup.energyDrainMultiplier,
                          setup.xpMultiplier, matches.Play(setup)});
        return played.back().result;
    }

private:
    void PullAt(When now) {
        if (pull && when == now) pull(Open());
    }

    void CountClubs() {
        const HeroMarket market = GameFlow::MarketOf(Open());
        const WorldContext world = Open().World();
        const CareerState& state = Open().state;
        std::set<std::string> now;
        for (const ClubInterest& club : state.interest) {
            const std::string& id = club.clubId;
            now.insert(id);
            if (followed.contains(id)) continue;
            ++weeks[Clubs];
            weeks[PayingClubs] += TransferService::WageEstimate(market, id) > state.wagePerWeek;
            weeks[ClubStrength] +=
                static_cast<double>(world.Strength(id) - world.Strength(state.clubId));
            weeks[FittingClubs] +=
                TransferService::OutlookAt(market, id) == SquadService::Outlook::Starter;
            weeks[EuropeanClubs] += QualificationService::SlotOf(*world.world, id) != nullptr;
        }
        followed = std::move(now);
    }

    Matches matches;
    Season weeks{};
    std::set<std::string> followed;
    int xpLeft = 0;
};

// ---- Twins ----

struct Told {
    int lever = 0;
    size_t position = 0;
    Season more{};
};

Season More(Season with, const Season& without) {
    for (size_t i = 0; i < FigureCount; ++i)
        with[i] -= without[i];
    return with;
}

class Twins {
public:
    Twins(const Content& content, const std::vector<Lever>& levers, int seed)
        : content(content), levers(levers), seed(seed), start(AnyStart(content, seed, 1)) {}

    void Live(const std::function<void(const Told&)>& tell) {
        constexpr int kGrown = 5;  // seasons
        Life life(content, kPlain, start);
        life.LiveSeasons(kGrown + seed % kGrown);
        const Year year = PlainYear(life.Open().data);
        life.onMatch = [&](const MatchSetup& setup) { TryInMatch(life.Open(), setup); };
        life.LiveYear();
        const Year contract = life.signing ? PlainYear(*life.signing) : Year{};
        const auto position =
            static_cast<size_t>(content.FindPosition(start.positionId) - content.positions.data());
        for (size_t i = 0; i < levers.size(); ++i) {
            const Lever& lever = levers[i];
            const Year& from = lever.when == When::AtOffers ? contract : year;
            if (!IsOffered(lever) || !from.begin) continue;
            tell({static_cast<int>(i), position,
                  lever.when == When::InMatches ? More(with[i].InSeason(), without[i].InSeason())
                                                : TryInYear(from, lever)});
        }
    }

private:
    struct Year {
        std::unique_ptr<SaveData> begin;
        std::vector<Played> played;
        Season plain{};
    };
    Year PlainYear(const SaveData& begin) const {
        Life life(content, kPlain, CopyOf(begin), seed);
        const Season plain = life.LiveYear();
        return {CopyOf(begin), std::move(life.played), plain};
    }

    bool IsOffered(const Lever& lever) const {
        return lever.positions.empty() || Contains(lever.positions, start.positionId);
    }

    // The same match, again and again.
    void TryInMatch(Career& career, const MatchSetup& setup) {
        constexpr int kTimes = 10;
        const PlayerState before = career.hero;
        const auto play = [&](const Pull& pull, const Lever& how) {
            if (pull) pull(career);
            MatchSetup again = setup;
            GameFlow::SetHero(career, {.friendly = true}, again);
            career.hero = before;
            Matches matches;
            for (int i = 0; i < kTimes; ++i) {
                matches.Play(again, how);
                ++again.seed;
            }
            return matches;
        };
        const auto add = [](Matches& sum, const Matches& matches) {
            sum.count += matches.count;
            for (size_t i = 0; i < FigureCount; ++i)
                sum.sum[i] += matches.sum[i];
        };
        const Matches plain = play({}, {});
        for (size_t i = 0; i < levers.size(); ++i) {
            const Lever& lever = levers[i];
            if (lever.when != When::InMatches || !IsOffered(lever)) continue;
            add(with[i], play(lever.pull, lever));
            add(without[i], lever.otherwise ? play(lever.otherwise, {}) : plain);
        }
    }

    Season TryInYear(const Year& year, const Lever& lever) const {
        const auto live = [&](const Pull& pull) {
            Life life(content, kPlain, CopyOf(*year.begin), seed);
            life.pull = pull;
            life.when = lever.when;
            life.twin = &year.played;
            return life.LiveYear();
        };
        return More(live(lever.pull), lever.otherwise ? live(lever.otherwise) : year.plain);
    }

    const Content& content;
    const std::vector<Lever>& levers;
    const int seed;
    const CareerPlayer::Start start;
    std::map<size_t, Matches> with, without;  // by lever
};

// ---- What they tell ----

struct Sum {
    double count = 0, sum = 0, squares = 0;

    void Add(double more) {
        ++count;
        sum += more;
        squares += more * more;
    }
    double Mean() const { return sum / std::max(1.0, count); }
    double Chance() const {
        return std::sqrt(std::max(0.0, squares / std::max(1.0, count) - Mean() * Mean()) /
                         std::max(1.0, count));
    }
    bool SurelyBelow(double bound) const { return Mean() + 2 * Chance() < bound; }
    bool SurelyAbove(double bound) const { return Mean() - 2 * Chance() > bound; }
};

class Tried {
public:
    explicit Tried(const Lever& lever) : lever(lever) {}

    void Add(const Told& told) {
        for (size_t i = 0; i < FigureCount; ++i)
            sums[i].Add(told.more[i]);
        byPosition[told.position].Add(told.more[lever.promise.figure]);
    }

    // What is wrong with it; empty when nothing is.
    std::string Fault(const Content& content) const {
        const auto& [figure, least, most] = lever.promise;
        if (sums[figure].count < 1) return "nobody could pull it";
        if (sums[figure].SurelyBelow(least)) return "nobody notices it";
        if (sums[figure].SurelyAbove(most) || sums[Rating].SurelyAbove(kBestRating) ||
            sums[GoalsScored].SurelyAbove(kMostGoals))
            return "it is always right";
        if (figure == Surer)
            for (const auto& [position, sum] : byPosition)
                if (sum.SurelyBelow(least / 2))
                    return fmt::format("nothing to a {}", content.positions[position].id);
        return {};
    }

    void Print(const std::string& fault) const {
        const auto& [figure, least, most] = lever.promise;
        const std::string wanted = most < Promise().most ? fmt::format("{:g} to {:g}", least, most)
                                                         : fmt::format("{:g} or more", least);
        fmt::print("{:<36}{:<26}{:>+7.2f} ±{:<5.2f} {:<20} {:<12} {}\n", lever.name, lever.costs,
                   sums[figure].Mean(), sums[figure].Chance(), NameOf(figure), wanted, fault);
    }
    void PrintAll() const {
        constexpr double kHair = 0.005;
        for (size_t i = 0; i < FigureCount; ++i)
            if (sums[i].SurelyBelow(-kHair) || sums[i].SurelyAbove(kHair))
                fmt::print("{:>69.2f} ±{:<5.2f} {}\n", sums[i].Mean(), sums[i].Chance(),
                           NameOf(static_cast<Figure>(i)));
    }

private:
    const Lever& lever;
    std::array<Sum, FigureCount> sums;
    std::map<size_t, Sum> byPosition;
};

}  // namespace

int main(int count, char** values) {
    const std::unique_ptr<const Content> content = GameContent();
    const std::string asked = count > 1 ? values[1] : "";
    const int careers = count > 2 ? std::stoi(values[2]) : kCareers;
    std::vector<Lever> levers = AllLevers(*content);
    std::erase_if(levers,
                  [&](const Lever& one) { return one.name.find(asked) == std::string::npos; });
    std::vector<Tried> tried(levers.begin(), levers.end());
    int faults = OnAllCores<Told>(
        careers, [&](int job, const auto& tell) { Twins(*content, levers, 1 + job).Live(tell); },
        [&](const Told& told) { tried[static_cast<size_t>(told.lever)].Add(told); });

    fmt::print("{:<36}{:<26}{:<35} wanted\n", "", "costs", "brings in a season");
    for (const Tried& lever : tried) {
        const std::string fault = lever.Fault(*content);
        lever.Print(fault);
        if (!asked.empty()) lever.PrintAll();
        faults += !fault.empty();
    }
    return faults > 0;
}
