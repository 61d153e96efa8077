// When the hero is asked in a match, and how often he has been asked the same lately.
#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "Data/BalanceConfig.h"
#include "Data/Content.h"
#include "Hero/SceneMemory.h"
#include "Match/MatchSimulator.h"
#include "Match/MatchTask.h"
#include "Match/MatchTaskService.h"
#include "Platform/Resources.h"
#include "Platform/Text.h"

namespace {

constexpr int kSeasons = 20, kSeasonMatches = 40, kLately = 5, kLongAgo = 10;
constexpr int kIdle = 20, kTooSoon = 3;  // minutes

using Asked = std::set<std::string>;  // what he was asked in a match

// A beginner, somebody in the middle of his career, and a star by turns.
int LevelOf(int seed) {
    constexpr int kLevels[] = {40, 65, 80};
    return kLevels[seed / 1000 % 3];
}

MatchSetup MakeSetup(const Content& content, const PositionDef& position, int seed) {
    MatchSetup setup;
    setup.config = &content.balance;
    setup.commentary = &content.commentary;
    setup.seed = seed;
    setup.position = &position;
    const int level = LevelOf(seed);
    setup.attributes.emplace().fill(level);
    setup.energy01 = 0.9f;
    setup.momentPool = content.moments;
    setup.situationPool = content.scenes;
    setup.isHome = seed % 2 == 0;
    Random random(seed);
    setup.teamStrength = static_cast<float>(level);
    setup.opponentStrength = static_cast<float>(level - 10 + random.Next(21));
    setup.decisionMoments = MatchEpisodes::Roll(
        static_cast<float>(content.balance.decisionMomentsPerMatch), 1, content.balance, random);
    // What the coach asks for is what he gets to do.
    static std::map<std::pair<std::string, int>, MatchTaskSet> asked;
    const auto [tasks, isNew] = asked.try_emplace({position.id, seed});
    if (isNew) tasks->second = *MatchTaskService::Build(setup, std::nullopt);
    setup.tasks = std::make_shared<MatchTaskSet>(tasks->second);
    return setup;
}

// A scene is known again by its text, an ordinary moment by what it offers.
std::string NameOf(const PendingMoment& moment) {
    if (moment.fromScene) return moment.sceneId;
    std::vector<std::string> actions;
    for (const MomentOption& option : moment.options)
        actions.push_back(option.moment->id);
    std::sort(actions.begin(), actions.end());
    std::string name = "-";
    for (const std::string& action : actions)
        name += " " + action;
    return name;
}

struct Tally {
    int matches = 0, whole = 0, longest = 0, idle = 0, veryIdle = 0, soon = 0;
    int decisions = 0, ordinary = 0, again = 0, lately = 0, inTen = 0;
    std::map<MomentCategory, std::array<int, 2>> kinds;  // asked, and as in ten matches

    void AddMinutes(std::vector<int> minutes) {
        ++whole;
        for (size_t i = 1; i < minutes.size(); ++i)
            soon += minutes[i] - minutes[i - 1] <= kTooSoon;
        minutes.insert(minutes.begin(), 0);
        minutes.push_back(MatchMinutes::FullTime);
        int gap = 0;
        for (size_t i = 1; i < minutes.size(); ++i)
            gap = std::max(gap, minutes[i] - minutes[i - 1]);
        longest += gap;
        idle += gap > kIdle;
        veryIdle += gap > 2 * kIdle;
    }

    void Print(std::string_view position) const {
        const auto of = [](int part, int all) { return 100.0 * part / std::max(1, all); };
        fmt::print(
            "{:<14} {:>5.2f} | {:>5.1f} {:>5.0f} % {:>5.0f} % {:>5.1f} % | {:>5.0f} % "
            "{:>5.0f} % {:>5.0f} % {:>5.0f} %\n",
            position, 1.0 * decisions / matches, 1.0 * longest / whole, of(idle, whole),
            of(veryIdle, whole), of(soon, decisions), of(again, decisions), of(lately, decisions),
            of(inTen, decisions), of(ordinary, decisions));
    }

    double InTen(MomentCategory category) const {
        const auto found = kinds.find(category);
        return found == kinds.end() ? 0 : 1.0 * found->second[1] / found->second[0];
    }
};

void PlayMatch(MatchSetup setup, std::vector<Asked>& before, std::vector<std::string>& memory,
               Tally& tally) {
    setup.recentScenes = memory;
    MatchEngine match(std::move(setup), MatchVoice::Silent);
    Random random(match.setup.seed);
    std::vector<int> minutes;
    Asked now;
    while (match.Phase != MatchPhase::Finished) {
        match.Advance();
        if (match.Phase != MatchPhase::AwaitingChoice) continue;
        const PendingMoment& moment = *match.CurrentMoment;
        if (!moment.isChainStep && !moment.penalty) {
            minutes.push_back(moment.minute);
            const std::string name = NameOf(moment);
            const auto had = [&](const Asked& asked) { return asked.contains(name); };
            const auto five = before.end() - std::min<ptrdiff_t>(kLately, std::ssize(before));
            const bool known = std::any_of(before.begin(), before.end(), had);
            ++tally.decisions;
            tally.ordinary += !moment.fromScene;
            tally.again += !before.empty() && had(before.back());
            tally.lately += std::any_of(five, before.end(), had);
            tally.inTen += known;
            auto& counts = tally.kinds[moment.category];
            ++counts[0];
            counts[1] += known;
            now.insert(name);
        }
        match.Choose(MatchSimulator::PickOption(moment, ChoicePolicy::Random, random, match.setup));
    }
    ++tally.matches;
    if (match.Exit == MatchExit::Full) tally.AddMinutes(minutes);
    SceneMemory::Remember(memory, match.Result->scenes);
    before.push_back(std::move(now));
    if (before.size() > kLongAgo) before.erase(before.begin());
}

Tally PlaySeasons(const Content& content, const PositionDef& position,
                  std::span<const SituationDef> scenes, int seasons) {
    Tally tally;
    for (int season = 0; season < seasons; ++season) {
        std::vector<Asked> before;
        std::vector<std::string> memory;
        for (int match = 0; match < kSeasonMatches; ++match) {
            MatchSetup setup = MakeSetup(content, position, season * 1000 + match);
            setup.situationPool = scenes;
            PlayMatch(std::move(setup), before, memory, tally);
        }
    }
    return tally;
}

// Of what he reads in a season, how much he has read in the matches before.
struct Read {
    size_t span;  // so many matches
    int told = 0, again = 0;
    std::vector<Asked> before;

    void Add(const Asked& match) {
        for (const std::string& line : match) {
            ++told;
            again += std::any_of(before.begin(), before.end(),
                                 [&](const Asked& read) { return read.contains(line); });
        }
        before.push_back(match);
        if (before.size() > span) before.erase(before.begin());
    }
    int Share() const { return 100 * again / std::max(1, told); }
};

void TellLines(const Content& content) {
    fmt::print(
        "\n               read again, of 100: scenes and outcomes within 10, feed within 3\n");
    for (const PositionDef& position : content.positions) {
        std::vector<std::string> recentScenes, recentLines;
        Read scenes{10}, outcomes{10}, feed{3};
        for (int seed = 0; seed < 400; ++seed) {
            MatchSetup setup = MakeSetup(content, position, seed);
            setup.recentScenes = recentScenes;
            setup.recentLines = recentLines;
            MatchEngine match(std::move(setup));
            Random random(seed);
            Asked ends, lines;
            while (match.Phase != MatchPhase::Finished) {
                match.Advance();
                if (match.Phase != MatchPhase::AwaitingChoice) continue;
                const auto result = match.Choose(MatchSimulator::PickOption(
                    *match.CurrentMoment, ChoicePolicy::Balanced, random, match.setup));
                if (result && result->moment) ends.insert(result->text);
            }
            for (const MatchEvent& event : match.Events)
                if (event.type == MatchEventType::Flavor) lines.insert(event.text);
            scenes.Add({match.Result->scenes.begin(), match.Result->scenes.end()});
            outcomes.Add(ends);
            feed.Add(lines);
            SceneMemory::Remember(recentScenes, match.Result->scenes);
            SceneMemory::RememberLines(recentLines, match.Result->told);
        }
        fmt::print("{:<14} {:>5} {:>5} {:>5}\n", position.id, scenes.Share(), outcomes.Share(),
                   feed.Share());
    }
}

// How many scenes for any minute are missing until so few of the category come again.
int Missing(const Content& content, const PositionDef& position, MomentCategory category) {
    constexpr double kWanted = 0.25;
    constexpr int kMost = 40;
    std::vector<SituationDef> scenes = content.scenes;
    const auto model = std::find_if(scenes.begin(), scenes.end(), [&](const SituationDef& scene) {
        return scene.category == category && scene.FitsPosition(position.id) &&
               scene.fromMinute == 0 && scene.setPiece == SetPieceRole::None &&
               !scene.substituteChasing;
    });
    SituationDef more = *model;
    for (int missing = 0; missing < kMost; ++missing) {
        if (PlaySeasons(content, position, scenes, 20).InTen(category) <= kWanted) return missing;
        more.id = fmt::format("more_{}", missing);
        scenes.push_back(more);
    }
    return kMost;
}

}  // namespace

int main() {
    Resources::UseFolder(CONTENT_FOLDER);
    std::vector<std::string> problems;
    const std::unique_ptr<const Content> content = LoadContent(problems);
    fmt::print(
        "               asked | longest  >20   >40 min  soon | again  in 5   in 10  no scene\n");
    for (const PositionDef& position : content->positions)
        PlaySeasons(*content, position, content->scenes, kSeasons).Print(position.id);
    TellLines(*content);
    fmt::print("\nscenes that are missing: attack, playmaking, defence\n");
    for (const PositionDef& position : content->positions) {
        fmt::print("{:<14}", position.id);
        for (const MomentCategory category :
             {MomentCategory::Attack, MomentCategory::Playmaking, MomentCategory::Defense})
            fmt::print(" {:>3}", Missing(*content, position, category));
        fmt::print("\n");
    }
    return !problems.empty();
}
