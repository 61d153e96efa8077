#include "UI/Screens/Match/MatchStatistics.h"

#include <algorithm>

#include "Data/MatchCommentary.h"
#include "Platform/Rounding.h"
#include "UI/Screens/Match/KnownMatch.h"

namespace {

struct Side {
    int goals = 0;
    float share = 0.5f;
    int chances = 0, corners = 0, cards = 0;
};

struct Figures {
    int shots, onTarget, attacks, corners;
};
Figures FiguresOf(const Side& side, float played) {
    const int attacks =
        side.chances + std::max(side.goals, RoundToInt((10 * side.share + 8) * played));
    const int onTarget =
        side.goals + (side.chances + 1) / 2 + RoundToInt(2.5f * side.share * played);
    const int shots = onTarget + side.chances + RoundToInt(4.2f * side.share * played);
    const int corners = RoundToInt(6.5f * side.share * played) + side.chances / 2;
    return {shots, onTarget, attacks, std::max(corners, side.corners)};
}

MatchStatistics::Pair Grown(MatchStatistics::Pair before, MatchStatistics::Pair now) {
    return {std::max(before.own, now.own), std::max(before.rival, now.rival)};
}

}  // namespace

MatchStatistics MatchStatistics::Of(const KnownMatch& known, const std::vector<MatchNews>& told,
                                    const MatchStatistics& before) {
    const auto percentOf = [](float share) { return std::clamp(RoundToInt(share * 100), 28, 72); };
    const int percent = percentOf(known.possession);
    const float share = static_cast<float>(percentOf(known.Share())) / 100;
    Side own{known.team, share}, rival{known.opponent, 1 - share};
    for (const MatchNews& news : told) {
        if (news.event.type == MatchEventType::Chance && news.event.chance)
            ++(news.event.chance->own ? own : rival).chances;
        if (news.event.ball == FeedBall::Corner)  // that he has seen
            ++(news.event.half > 0 ? own : rival).corners;
        own.cards += news.event.booked == BookedSide::Own;
        rival.cards += news.event.booked == BookedSide::Rival;
    }
    own.cards += known.yellowCards + (known.sentOff && known.yellowCards < 2);

    // The minute of a chance is told before the chance is: it doesn't count yet.
    const float played = std::clamp(static_cast<float>(known.momentum.PlayedTo()) / 90, 0.0f, 1.0f);
    const Figures ours = FiguresOf(own, played), theirs = FiguresOf(rival, played);
    MatchStatistics all;
    all.possession = {percent, 100 - percent};
    all.shots = Grown(before.shots, {ours.shots, theirs.shots});
    all.onTarget = Grown(before.onTarget, {ours.onTarget, theirs.onTarget});
    all.attacks = Grown(before.attacks, {ours.attacks, theirs.attacks});
    all.corners = Grown(before.corners, {ours.corners, theirs.corners});
    all.cards = {own.cards, rival.cards};
    return all;
}
