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
#include "Life/StaffService.h"
#include "Match/Moments.h"
#include "OnAllCores.h"
#include "Season/QualificationService.h"

namespace {

constexpr int kCareers = 27, kWeeks = 52;
constexpr double kBestRating = 0.15, kMostGoals = 8;  // more would be right in every match

void Add(Season& season, const Season& other, double times = 1) {
    for (size_t i = 0; i < FigureCount; ++i)
        season[i] += times * other[i];
}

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

// Adds what a season of such matches brings.
MatchResult PlayWell(const MatchSetup& setup, const Lever& lever, Season& season) {
    constexpr double kMatches = 40;
    MatchEngine match(setup, MatchVoice::Silent);
    Random random(setup.seed);
    while (match.Phase != MatchPhase::Finished) {
        if (lever.onPitch) lever.onPitch(match);
        match.Advance();
        if (match.Phase != MatchPhase::AwaitingChoice) continue;
        season[BeforeGoal] += kMatches * (match.CurrentMoment->category == MomentCategory::Attack);
        season[Surer] += kMatches * (lever.promise.figure == Surer && SkillHelps(match));
        match.Choose(PickAnswer(match, AnswerWay::Well, random));
    }
    const MatchResult& result = *match.Result;
    season[Moments] += kMatches * result.decisions;
    season[GoalsScored] += kMatches * result.playerGoals;
    season[Assists] += kMatches * result.playerAssists;
    season[Rating] += static_cast<double>(result.rating);
    season[GoalsPrevented] -= kMatches * result.opponentScore;
    season[CardsSpared] -= kMatches * (result.yellowCards + result.SentOff());
    season[InjuriesSpared] -= kMatches * result.injuryWeeks;
    season[EnergyLeft] += 100 * static_cast<double>(result.energyAfter);
    return result;
}

// A match as it went, and as he went into it: his twin's goes the same way.
struct Played {
    MatchResult result;
    float energy = 1, xp = 1;
};

// ---- A life ----

// He answers well and trains every week, and leaves the levers alone.
constexpr WayToPlay kPlain{
    .name = "plain", .answers = WayToPlay::Answers::Best, .restsWhenTired = false};

class Life : public CareerPlayer {
public:
    using CareerPlayer::CareerPlayer;

    std::function<void(Career&)> pull;
    std::function<void(const MatchSetup&)> onMatch;
    std::map<std::pair<int, int>, Played> played;  // by day and the minute in which he came on

    // What his life was before he signed the next contract; nothing if he never does.
    std::unique_ptr<SaveData> BeforeContract() {
        const Career& career = Open();
        const int contracts = career.state.contractsSigned;
        std::unique_ptr<SaveData> before;
        while (career.state.contractsSigned == contracts) {
            if (career.hero.retired) return nullptr;
            if (GameFlow::NextDue(Open()) == Due::Offers) before = CopyOf(career.data);
            Step();
        }
        return before;
    }

    Season LiveYear() {
        constexpr int64_t kRich = 1'000'000'000;
        Career& career = Open();
        career.hero.money = kRich;
        career.hero.sponsors.clear();  // they would keep others away
        xpLeft = career.hero.xp;
        const int name = career.hero.reputation;
        const int64_t earned = GameFlow::EarnedSoFar(career);
        PullOnlyTheLever();
        for (int week = 0; week < kWeeks && !career.hero.retired; ++week)
            LiveWeek();
        for (const SponsorContract& deal : career.hero.sponsors)
            year[BrandSeasons] += (deal.endDay - career.state.calendarDay) / 365.0;
        year[Name] = career.hero.reputation - name;
        year[Earned] = static_cast<double>(GameFlow::EarnedSoFar(career) - earned);
        year[Energy] /= std::max(1, matches);
        year[ClubStrength] /= std::max(1.0, year[Clubs]);
        return year;
    }

    void WeekPassed() override {
        constexpr double kOnAverage = 1.0 / kWeeks;
        Career& career = Open();
        const PlayerState& hero = career.hero;
        const float close = std::max(0.0f, RelationsService::Average(hero.relations));
        year[Mood] += kOnAverage * 100 * static_cast<double>(hero.morale);
        year[Closeness] += kOnAverage * 100 * static_cast<double>(close);
        year[TeamTrust] += kOnAverage * career.state.teamTrust;
        year[HealthyWeeks] += hero.injuryWeeksLeft < 1;
        year[Experience] += hero.xp - xpLeft;
        year[FromBrands] += static_cast<double>(GameFlow::BrandWeekly(career));
        CountClubs();
        CareerPlayer::WeekPassed();
        xpLeft = hero.xp;
        PullOnlyTheLever();
    }

protected:
    MatchResult PlayMatch(const MatchSetup& setup) override {
        if (onMatch) onMatch(setup);
        ++matches;
        year[Energy] += 100 * static_cast<double>(setup.energy01);
        const auto [match, isNew] =
            played.try_emplace({Open().state.calendarDay, setup.enterMinute});
        Season uncounted{};
        if (isNew)
            match->second = {PlayWell(setup, {}, uncounted), setup.energy01, setup.xpMultiplier};
        auto [again, energy, xp] = match->second;
        again.energyAfter = std::clamp(again.energyAfter + setup.energy01 - energy, 0.0f, 1.0f);
        again.xp = static_cast<int>(static_cast<float>(again.xp) * setup.xpMultiplier / xp);
        return again;
    }

private:
    // Whom he has taken on himself is another lever.
    void PullOnlyTheLever() {
        Career& career = Open();
        for (const LifestyleItemDef* helper :
             StaffService::Everybody(career.hero, content.lifestyle))
            LifestyleService::Forget(career.hero, helper->id);
        if (pull) pull(career);
    }

    void CountClubs() {
        const HeroMarket market = GameFlow::MarketOf(Open());
        const WorldContext world = Open().World();
        const CareerState& state = Open().state;
        const float own = world.Strength(state.clubId);
        for (const ClubInterest& club : state.interest) {
            const std::string& id = club.clubId;
            ++year[Clubs];
            year[PayingClubs] += TransferService::WageEstimate(market, id) > state.wagePerWeek;
            year[FittingClubs] +=
                TransferService::OutlookAt(market, id) == SquadService::Outlook::Starter;
            year[EuropeanClubs] += QualificationService::SlotOf(*world.world, id) != nullptr;
            year[ClubStrength] += static_cast<double>(world.Strength(id) - own);
        }
    }

    Season year{};
    int matches = 0, xpLeft = 0;
};

// ---- Twins ----

struct Told {
    int seed = 0;
    size_t lever = 0;
    Season more{};
};

// What the lever brings in that match, played again and again.
Season TryInMatch(Career& career, const MatchSetup& setup, const Lever& lever) {
    constexpr int kTimes = 5;
    const PlayerState before = career.hero;
    Season more{};
    const auto play = [&](const auto& pull, const Lever& how, double share) {
        if (pull) pull(career);
        MatchSetup again = setup;
        GameFlow::SetHero(career, {.friendly = true}, again);
        career.hero = before;
        Season season{};
        for (int i = 0; i < kTimes; ++i, ++again.seed)
            PlayWell(again, how, season);
        Add(more, season, share / kTimes);
    };
    play(lever.pull, lever, 1);
    play(lever.otherwise, {}, -1);
    return more;
}

// A year that begins with a contract: once without any lever, then again with each.
void LiveTwins(const Content& content, const std::vector<Lever>& levers, int seed,
               const std::function<void(const Told&)>& tell) {
    constexpr int kGrown = 5;     // seasons
    constexpr double kMost = 20;  // wages: who earns more has found another club by chance
    const CareerPlayer::Start start = AnyStart(content, seed, 1);
    Life life(content, kPlain, start);
    life.LiveSeasons(kGrown + seed % kGrown);
    const std::unique_ptr<SaveData> begin = life.BeforeContract();
    if (!begin) return;

    std::vector<Season> inMatches(levers.size());
    Life plain(content, kPlain, CopyOf(*begin), seed);
    plain.onMatch = [&](const MatchSetup& setup) {
        for (size_t i = 0; i < levers.size(); ++i)
            if (levers[i].InMatches() && levers[i].IsOffered(start.positionId))
                Add(inMatches[i], TryInMatch(plain.Open(), setup, levers[i]));
    };
    const Season year = plain.LiveYear();
    const auto matches = static_cast<double>(std::max<size_t>(1, plain.played.size()));
    const auto wage = static_cast<double>(
        std::max({int64_t{1}, begin->career.wagePerWeek, plain.Open().state.wagePerWeek}));
    const auto live = [&](const auto& pull) {
        Life twin(content, kPlain, CopyOf(*begin), seed);
        twin.pull = pull;
        twin.played = plain.played;
        return twin.LiveYear();
    };
    for (size_t i = 0; i < levers.size(); ++i) {
        const Lever& lever = levers[i];
        if (!lever.IsOffered(start.positionId)) continue;
        Told told{seed, i};
        if (lever.InMatches()) {
            Add(told.more, inMatches[i], 1 / matches);
        } else {
            told.more = live(lever.pull);
            Add(told.more, lever.otherwise ? live(lever.otherwise) : year, -1);
            for (const Figure money : {Earned, FromBrands})
                told.more[money] = std::clamp(told.more[money] / wage, -kMost, kMost);
        }
        tell(told);
    }
}

// ---- What they tell ----

struct Sum {
    double count = 0, sum = 0, squares = 0;

    void Add(double more) {
        ++count;
        sum += more;
        squares += more * more;
    }
    double Mean() const { return sum / count; }
    double Chance() const {
        return std::sqrt(std::max(0.0, squares / count - Mean() * Mean()) / count);
    }
    bool SurelyBelow(double bound) const { return Mean() + 2 * Chance() < bound; }
    bool SurelyAbove(double bound) const { return Mean() - 2 * Chance() > bound; }
};

struct Tried {
    std::array<Sum, FigureCount> sums;
    std::map<std::string, Sum> byPosition;

    // What is wrong with the lever; empty when nothing is.
    std::string Fault(const Promise& promise) const {
        const Sum& sum = sums[promise.figure];
        if (sum.count < 1) return "nobody could pull it";
        if (sum.SurelyBelow(promise.least)) return "nobody notices it";
        if (sum.SurelyAbove(promise.most) || sums[Rating].SurelyAbove(kBestRating) ||
            sums[GoalsScored].SurelyAbove(kMostGoals))
            return "it is always right";
        if (promise.figure == Surer)
            for (const auto& [position, his] : byPosition)
                if (his.SurelyBelow(promise.least / 2)) return "nothing to a " + position;
        return {};
    }
    void PrintAll() const {
        constexpr double kHair = 0.005;
        for (size_t i = 0; i < FigureCount; ++i)
            if (sums[i].SurelyBelow(-kHair) || sums[i].SurelyAbove(kHair))
                fmt::print("{:>69.2f} ±{:<5.2f} {}\n", sums[i].Mean(), sums[i].Chance(),
                           NameOf(static_cast<Figure>(i)));
    }
};

}  // namespace

int main(int count, char** values) {
    const std::unique_ptr<const Content> content = GameContent();
    const std::string asked = count > 1 ? values[1] : "";
    const int careers = count > 2 ? std::stoi(values[2]) : kCareers;
    std::vector<Lever> levers = AllLevers(*content);
    std::erase_if(levers,
                  [&](const Lever& one) { return one.name.find(asked) == std::string::npos; });
    std::vector<Tried> tried(levers.size());
    int faults = OnAllCores<Told>(
        careers, [&](int job, const auto& tell) { LiveTwins(*content, levers, 1 + job, tell); },
        [&](const Told& told) {
            Tried& lever = tried[told.lever];
            for (size_t i = 0; i < FigureCount; ++i)
                lever.sums[i].Add(told.more[i]);
            lever.byPosition[AnyStart(*content, told.seed, 1).positionId].Add(told.more[Surer]);
        });

    fmt::print("{:<36}{:<26}{:<35} wanted\n", "", "costs", "brings in a season");
    for (size_t i = 0; i < levers.size(); ++i) {
        const auto& [figure, least, most] = levers[i].promise;
        const Sum& sum = tried[i].sums[figure];
        const std::string fault = tried[i].Fault(levers[i].promise);
        const std::string wanted = most < Promise().most ? fmt::format("{:g} to {:g}", least, most)
                                                         : fmt::format("{:g} or more", least);
        fmt::print("{:<36}{:<26}{:>+7.2f} ±{:<5.2f} {:<20} {:<12} {}\n", levers[i].name,
                   levers[i].costs, sum.Mean(), sum.Chance(), NameOf(figure), wanted, fault);
        if (!asked.empty()) tried[i].PrintAll();
        faults += !fault.empty();
    }
    return faults > 0;
}
