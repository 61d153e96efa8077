// When the hero is asked in a match, how often a scene comes again, and where scenes are missing.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "Data/BalanceConfig.h"
#include "Data/Content.h"
#include "Hero/SceneMemory.h"
#include "Match/MatchSimulator.h"
#include "OnAllCores.h"
#include "Platform/Resources.h"

namespace {

constexpr int kIdle = 20, kTooSoon = 3;  // minutes
constexpr int kMatches = 1200;
constexpr size_t kFresh = 25;  // matches in which no scene comes again
constexpr double kAgainMost = 0.02;

// What he met in his last matches.
struct Lately {
    size_t span;  // so many matches
    std::vector<std::set<std::string>> matches;

    bool Had(const std::string& what) const {
        return std::any_of(matches.begin(), matches.end(),
                           [&](const auto& match) { return match.contains(what); });
    }
    void Add(std::set<std::string> match) {
        matches.push_back(std::move(match));
        if (matches.size() > span) matches.erase(matches.begin());
    }
};

// What a decision is about, as those who write scenes share them out. At set pieces he shoots, or
// serves the others; he awaits the ball to shoot, or to pass it on; or he defends.
enum Kind {
    Attack,
    Playmaking,
    Defence,
    Ahead,
    Level,
    Behind,
    Shoots,
    Serves,
    Awaits,
    PassesOn,
    Defends,
    Bench
};
constexpr std::array kKinds = {"attack", "play",   "defend", "ahead",  "level",   "behind",
                               "shoots", "serves", "awaits", "passes", "defends", "bench"};
enum Time { Early, Closing, ExtraTime };
constexpr std::array kTimes = {"until 75'", "closing", "extra time"};

Kind KindOf(const SituationDef& scene) {
    if (scene.substituteChasing || scene.fromBench) return Bench;
    const bool attacks = scene.category == MomentCategory::Attack;
    if (scene.setPiece == SetPieceRole::Taker) return attacks ? Shoots : Serves;
    if (scene.setPiece == SetPieceRole::Receiver) return attacks ? Awaits : PassesOn;
    if (scene.setPiece == SetPieceRole::Defending) return Defends;
    switch (scene.category) {
        case MomentCategory::Attack:
            return Attack;
        case MomentCategory::Playmaking:
            return Playmaking;
        case MomentCategory::Defense:
            return Defence;
        default:
            return scene.score == SceneScore::Leading ? Ahead
                   : scene.score == SceneScore::Level ? Level
                                                      : Behind;
    }
}

Time TimeOf(int minute, const BalanceConfig& config) {
    if (minute > MatchMinutes::FullTime) return ExtraTime;
    return minute >= config.situationalFromMinute ? Closing : Early;
}

// A beginner, somebody in the middle of his career and a star by turns, whom his team-mates trust.
// Every eighth match finds him on the bench, every tenth is a cup's, and late in his career he
// takes the set pieces.
MatchSetup MakeSetup(const Content& content, const PositionDef& position, int match) {
    constexpr int kSeason = 40, kLevels[] = {40, 65, 80};
    const BalanceConfig& config = content.balance;
    const int level = kLevels[match / kSeason % 3];
    MatchSetup setup;
    setup.config = &config;
    setup.commentary = &content.commentary;
    setup.seed = match;
    setup.position = &position;
    setup.attributes.emplace().fill(level);
    setup.energy01 = 0.9f;
    setup.momentPool = content.moments;
    setup.situationPool = content.scenes;
    setup.isHome = match % 2 == 0;
    setup.knockout = match % 10 == 9;
    setup.setPiecePerk = match >= kMatches / 2;
    if (!setup.setPiecePerk)
        for (const AttributeType delivery : {AttributeType::FreeKicks, AttributeType::Crossing})
            (*setup.attributes)[static_cast<size_t>(delivery)] = level / 2;
    Random random(match);
    setup.teamStrength = static_cast<float>(level);
    setup.opponentStrength = static_cast<float>(level - 10 + random.Next(21));
    if (match % 8 == 7) setup.enterMinute = 50 + random.Next(35);
    const float mean =
        static_cast<float>(config.decisionMomentsPerMatch) + config.trustMomentBonusMax / 2;
    setup.decisionMoments =
        MatchEpisodes::Roll(mean, MatchEpisodes::Share(setup.enterMinute), config, random);
    return setup;
}

struct Share {
    int part = 0, all = 0;

    void Add(bool counts) {
        part += counts;
        ++all;
    }
    void operator+=(const Share& other) {
        part += other.part;
        all += other.all;
    }
    double Value() const { return all == 0 ? 0 : static_cast<double>(part) / all; }
    std::string Text() const { return all == 0 ? "-" : fmt::format("{:.0f}", 100 * Value()); }
};

struct Tally {
    int matches = 0, whole = 0, longest = 0;
    Share idle, veryIdle, soon, ordinary, again;
    std::array<Share, kKinds.size()> kinds;                             // that came again
    std::array<std::array<Share, kKinds.size()>, kTimes.size()> times;  // the same by time

    void AddMinutes(std::vector<int> minutes) {
        ++whole;
        for (size_t i = 1; i < minutes.size(); ++i)
            soon.Add(minutes[i] - minutes[i - 1] <= kTooSoon);
        minutes.insert(minutes.begin(), 0);
        minutes.push_back(MatchMinutes::FullTime);
        int gap = 0;
        for (size_t i = 1; i < minutes.size(); ++i)
            gap = std::max(gap, minutes[i] - minutes[i - 1]);
        longest += gap;
        idle.Add(gap > kIdle);
        veryIdle.Add(gap > 2 * kIdle);
    }
};

class Life {
public:
    Life(const Content& content, const std::vector<SituationDef>& scenes)
        : content(content), scenes(scenes) {
        for (const SituationDef& scene : scenes)
            kinds[scene.id] = KindOf(scene);
    }

    Tally Live(const PositionDef& position) {
        for (int number = 0; number < kMatches; ++number) {
            MatchSetup setup = MakeSetup(content, position, number);
            setup.situationPool = scenes;
            setup.recentScenes = memory;
            MatchEngine match(std::move(setup), MatchVoice::Silent);
            Play(match);
            SceneMemory::Remember(memory, match.Result->scenes);
            lately.Add({match.Result->scenes.begin(), match.Result->scenes.end()});
        }
        return tally;
    }

private:
    void Play(MatchEngine& match) {
        Random random(match.setup.seed);
        std::vector<int> minutes;
        while (match.Phase != MatchPhase::Finished) {
            match.Advance();
            if (match.Phase != MatchPhase::AwaitingChoice) continue;
            const PendingMoment& moment = *match.CurrentMoment;
            if (!moment.isChainStep && !moment.penalty) {
                minutes.push_back(moment.minute);
                Count(moment);
            }
            match.Choose(
                MatchSimulator::PickOption(moment, ChoicePolicy::Random, random, match.setup));
        }
        ++tally.matches;
        if (match.setup.enterMinute == 0 && match.Exit == MatchExit::Full && !match.InExtraTime())
            tally.AddMinutes(std::move(minutes));
    }

    void Count(const PendingMoment& moment) {
        const bool again = moment.fromScene && lately.Had(moment.sceneId);
        tally.ordinary.Add(!moment.fromScene);
        tally.again.Add(again);
        if (!moment.fromScene) return;
        const Kind kind = kinds.at(moment.sceneId);
        tally.kinds[kind].Add(again);
        tally.times[TimeOf(moment.minute, content.balance)][kind].Add(again);
    }

    const Content& content;
    const std::vector<SituationDef>& scenes;
    std::map<std::string, Kind> kinds;
    Tally tally;
    Lately lately{kFresh};
    std::vector<std::string> memory;
};

// How many more scenes of a kind the position needs until hardly one comes again.
int Missing(const Content& content, const PositionDef& position, Kind kind) {
    constexpr int kMost = 256;
    std::vector<SituationDef> models;
    for (const SituationDef& scene : content.scenes)
        if (KindOf(scene) == kind && scene.FitsPosition(position.id) &&
            (scene.fromMinute == 0 || scene.category == MomentCategory::Situational))
            models.push_back(scene);
    const auto suffices = [&](int more) {
        std::vector<SituationDef> scenes = content.scenes;
        for (int i = 0; i < more; ++i) {
            scenes.push_back(models[static_cast<size_t>(i) % models.size()]);
            scenes.back().id = fmt::format("more_{}", i);
        }
        return Life(content, scenes).Live(position).kinds[kind].Value() <= kAgainMost;
    };
    if (models.empty() || suffices(0)) return 0;
    int few = 0, enough = 1;
    while (enough < kMost && !suffices(enough))
        few = std::exchange(enough, 2 * enough);
    while (enough - few > 1) {
        const int middle = (few + enough) / 2;
        (suffices(middle) ? enough : few) = middle;
    }
    return enough;
}

// Of what he reads in a season, how much he has read in the matches before.
struct Read {
    Lately lately;
    Share again{};

    void Add(const std::set<std::string>& match) {
        for (const std::string& line : match)
            again.Add(lately.Had(line));
        lately.Add(match);
    }
};

void TellLines(const Content& content) {
    fmt::print("\nread again, of 100: outcomes within 10 matches, feed within 3\n");
    for (const PositionDef& position : content.positions) {
        std::vector<std::string> recent;
        Read outcomes{{10}}, feed{{3}};
        for (int seed = 0; seed < 400; ++seed) {
            MatchSetup setup = MakeSetup(content, position, seed);
            setup.recentLines = recent;
            MatchEngine match(std::move(setup));
            Random random(seed);
            std::set<std::string> ends, lines;
            while (match.Phase != MatchPhase::Finished) {
                match.Advance();
                if (match.Phase != MatchPhase::AwaitingChoice) continue;
                const auto result = match.Choose(MatchSimulator::PickOption(
                    *match.CurrentMoment, ChoicePolicy::Balanced, random, match.setup));
                if (result && result->moment) ends.insert(result->text);
            }
            for (const MatchEvent& event : match.Events)
                if (event.type == MatchEventType::Flavor) lines.insert(event.text);
            outcomes.Add(ends);
            feed.Add(lines);
            SceneMemory::RememberLines(recent, match.Result->told);
        }
        fmt::print("{:<14} {:>5} {:>5}\n", position.id, outcomes.again.Text(), feed.again.Text());
    }
}

// Of a position: how it is asked, or how many scenes of a kind it lacks.
struct Told {
    size_t position = 0;
    std::optional<Kind> kind;
    int missing = 0;
    Tally tally;
};

struct PositionFigures {
    const PositionDef* position = nullptr;
    Tally tally;
    std::array<int, kKinds.size()> missing{};
};
using Figures = std::vector<PositionFigures>;

Figures Measure(const Content& content) {
    Figures figures(content.positions.size());
    for (size_t i = 0; i < figures.size(); ++i)
        figures[i].position = &content.positions[i];
    const size_t jobs = kKinds.size() + 1;
    OnAllCores<Told>(
        static_cast<int>(figures.size() * jobs),
        [&](int job, const auto& tell) {
            Told told{.position = static_cast<size_t>(job) / jobs};
            const PositionDef& position = content.positions[told.position];
            const size_t kind = static_cast<size_t>(job) % jobs;
            if (kind == kKinds.size()) {
                told.tally = Life(content, content.scenes).Live(position);
            } else {
                told.kind = static_cast<Kind>(kind);
                told.missing = Missing(content, position, *told.kind);
            }
            tell(told);
        },
        [&](const Told& told) {
            PositionFigures& of = figures[told.position];
            if (told.kind)
                of.missing[*told.kind] = told.missing;
            else
                of.tally = told.tally;
        });
    return figures;
}

// False when scenes come again too often.
bool PrintMatches(const Figures& figures) {
    fmt::print("               asked | longest  >20   >40 min  soon | no scene  again\n");
    bool fresh = true;
    for (const auto& [position, tally, missing] : figures) {
        fmt::print(
            "{:<14} {:>5.2f} | {:>5.1f} {:>5} % {:>5} % {:>5} % | {:>5} % {:>6.1f} of {:.0f} %\n",
            position->id, 1.0 * tally.again.all / tally.matches, 1.0 * tally.longest / tally.whole,
            tally.idle.Text(), tally.veryIdle.Text(), tally.soon.Text(), tally.ordinary.Text(),
            100 * tally.again.Value(), 100 * kAgainMost);
        fresh &= tally.again.Value() <= kAgainMost;
    }
    return fresh;
}

template <class Cell>  // cell(kind)
void PrintKinds(std::string_view name, const Cell& cell) {
    fmt::print("{:<16}", name);
    for (size_t kind = 0; kind < kKinds.size(); ++kind)
        fmt::print(" {:>7}", cell(kind));
    fmt::print("\n");
}

void PrintScenes(const Figures& figures) {
    const auto name = [](size_t kind) { return kKinds[kind]; };
    fmt::print("\n");
    PrintKinds("again, of 100", name);
    for (const PositionFigures& of : figures)
        PrintKinds(of.position->id, [&](size_t kind) { return of.tally.kinds[kind].Text(); });
    for (size_t time = 0; time < kTimes.size(); ++time)
        PrintKinds(kTimes[time], [&](size_t kind) {
            Share share;
            for (const PositionFigures& of : figures)
                share += of.tally.times[time][kind];
            return share.Text();
        });
    fmt::print("\n");
    PrintKinds("scenes missing", name);
    for (const PositionFigures& of : figures)
        PrintKinds(of.position->id, [&](size_t kind) { return of.missing[kind]; });
}

}  // namespace

int main() {
    Resources::UseFolder(CONTENT_FOLDER);
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);
    const Figures figures = Measure(*content);
    const bool fresh = PrintMatches(figures);
    PrintScenes(figures);
    TellLines(*content);
    return !fresh || !problems.empty();
}
