#include "UI/Screens/Match/MatchHead.h"

#include <utility>

#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"

namespace {

std::string ScoreOf(const LiveMatch& match) {
    const KnownMatch& known = match.Known();
    int left = known.team, right = known.opponent;
    if (!match.Engine().OwnOnBoardLeft()) std::swap(left, right);
    return std::to_string(left) + ":" + std::to_string(right);
}

// "23', 67'"
std::string GoalMinutes(const LiveMatch& match, bool own) {
    const MatchEventType wanted = own ? MatchEventType::TeamGoal : MatchEventType::OpponentGoal;
    std::string text;
    for (const MatchNews& news : match.Told())
        if (!news.answer && news.event.type == wanted)
            text += (text.empty() ? "" : ", ") + std::to_string(news.event.minute) + "'";
    return text;
}

}  // namespace

void MatchHead::Fill(Element& parent, const LiveMatch& match, const PitchKits& kits) {
    const MatchSetup& setup = match.Engine().setup;
    const Parts::ScoreSide own{MatchWords::TeamName(setup), setup.teamCrest, setup.crestFigures,
                               setup.teamCrestPicture};
    const Parts::ScoreSide rival{MatchWords::OpponentName(setup), setup.opponentCrest,
                                 setup.crestFigures, setup.opponentCrestPicture};
    const bool ownLeft = match.Engine().OwnOnBoardLeft();
    score = ScoreOf(match);
    goals = &Parts::Score(parent, ownLeft ? own : rival, ownLeft ? rival : own, score).goals;
    goals->name = "score";

    clock = &parent.New("match-clock");
    left = &clock->NewLabel("match-clock__goals fit");
    Element& now = clock->New("match-clock__now");
    now.New("match-clock__dot");
    period = &now.NewLabel("");
    minute = &now.NewLabel("match-clock__minute");
    right = &clock->NewLabel("match-clock__goals match-clock__goals--right fit");
    strip = &parent.New<MomentumStrip>();
    Follow(match, kits);
}

void MatchHead::Follow(const LiveMatch& match, const PitchKits& kits) {
    const std::string now = ScoreOf(match);
    if (now != score) UiMotion::Flip(*goals, now);
    score = now;
    const bool ownLeft = match.Engine().OwnOnBoardLeft();
    left->SetText(GoalMinutes(match, ownLeft));
    right->SetText(GoalMinutes(match, !ownLeft));
    period->SetText(MatchWords::Period(match));
    minute->SetText(std::to_string(match.Known().minute) + "'");
    const LiveMatch::Scene scene = match.Now();
    clock->ToggleClass("match-clock--off",
                       scene == LiveMatch::Scene::Break || scene == LiveMatch::Scene::Result);
    strip->Follow(match, kits);
}
