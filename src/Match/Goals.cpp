#include "Match/Goals.h"

#include <algorithm>

#include "Platform/Rounding.h"

namespace MatchPlay {

std::string PickName(MatchEngine& match, const std::vector<MatchScorer>& pool, bool assist,
                     std::string_view exclude) {
    constexpr float kUnnamedShare = 0.22f;  // of the weights of all who are named
    const std::string_view waiting =
        &pool == &match.setup.teamScorers ? match.OffPitchName() : std::string_view();
    const auto weight = [&](const MatchScorer& player) {
        if (!waiting.empty() && player.name == waiting) return 0;
        return assist ? player.assistShare : player.share;
    };
    int total = 0;
    for (const MatchScorer& player : pool)
        total += weight(player);
    if (total < 1) return {};

    const int unnamed = std::max(1, RoundToInt(static_cast<float>(total) * kUnnamedShare));
    Random& names = match.setup.independentScorerRandom ? match.scorerRng : match.rng;
    const MatchScorer* drawn = names.ByWeight(pool, weight, total + unnamed);
    return drawn && drawn->name != exclude ? drawn->name : std::string();
}

void ScoreGoal(MatchEngine& match, bool own, int minute, GoalCredit credit) {
    ++(own ? match.TeamScore : match.OpponentScore);
    match.goalMarks.push_back({minute, own, false, credit.scorer});
    (own ? match.teamGoals : match.opponentGoals).push_back(std::move(credit));
}

void NoteFormerTeammate(MatchEngine& match, const std::string& scorer) {
    if (match.silent || scorer.empty()) return;
    const std::pair<const KnownPlayers&, std::string_view> lines[] = {
        {match.setup.formerRivals, "Это был {0} — твой бывший конкурент за место в «{1}»."},
        {match.setup.formerTeammates, "Это был {0} — вы вместе играли в клубе «{1}»."},
        {match.setup.nationalPartners, "Это был {0} — твой партнёр по сборной."}};
    for (const auto& [known, russian] : lines)
        for (const auto& [player, club] : known)
            if (player == scorer)
                return match.Say(MatchEventType::Info, match.lastGoalMinute, russian, scorer, club);
}

}  // namespace MatchPlay
