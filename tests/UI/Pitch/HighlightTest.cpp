#include "UI/Pitch/Highlights.h"

#include <gtest/gtest.h>

#include <set>

#include "UI/Pitch/Clips.h"

using namespace Clips;

namespace {

constexpr std::pair<ChanceEnd, PitchBeat> kEnds[] = {
    {ChanceEnd::Goal, PitchBeat::Net},        {ChanceEnd::Save, PitchBeat::Save},
    {ChanceEnd::Post, PitchBeat::Post},       {ChanceEnd::Bar, PitchBeat::Bar},
    {ChanceEnd::Block, PitchBeat::Block},     {ChanceEnd::Miss, PitchBeat::Miss},
    {ChanceEnd::Over, PitchBeat::Over},       {ChanceEnd::OffTheLine, PitchBeat::OffTheLine},
    {ChanceEnd::Offside, PitchBeat::Offside},
};

}  // namespace

TEST(HighlightTest, PlayersRunAsMenDoAndTheBallEndsWhereTheEngineSays) {
    Random random(3);
    for (const HighlightPattern& pattern : HighlightPattern::All())
        for (const auto& [end, beat] : kEnds)
            for (const bool own : {true, false})
                for (int round = 0; round < 4; ++round) {
                    if (pattern.kind == HighlightPattern::FreeKick && end == ChanceEnd::Offside)
                        continue;
                    SCOPED_TRACE(std::string(pattern.name) + " " +
                                 std::to_string(static_cast<int>(end)) + " " +
                                 std::to_string(round));
                    const Point from{52, round % 2 == 0 ? 30.0f : 38.0f};
                    const Highlight seen =
                        WriteHighlight({.own = own, .end = end}, pattern, from, {}, random);
                    const PitchClip& clip = seen.clip;
                    ASSERT_EQ(clip.beats.size(), 1u);
                    EXPECT_EQ(clip.beats[0].kind, beat);
                    const Speeds speeds = SpeedsOf(clip);
                    EXPECT_LT(speeds.man, 12.5f);
                    EXPECT_LT(speeds.ball, 55);
                    EXPECT_EQ(IsInNet(clip.BallAt(clip.seenAt).place, own), end == ChanceEnd::Goal);
                    EXPECT_EQ(IsInNet(clip.BallAt(clip.length).place, own), end == ChanceEnd::Goal);
                    const bool passesHim =
                        end == ChanceEnd::Goal || end == ChanceEnd::Post || end == ChanceEnd::Miss;
                    EXPECT_TRUE(!passesHim || ClosestToKeeper(clip) > 1.8f)
                        << "keeper " << ClosestToKeeper(clip);
                    EXPECT_LT(SecondsInOneAnother(clip), 0.9f);
                    const bool flagged = end == ChanceEnd::Offside;
                    if (!flagged || pattern.SendsHimThrough()) {
                        EXPECT_EQ(DeepestOffside(clip) > 0.5f, flagged) << DeepestOffside(clip);
                    }
                    EXPECT_LT(clip.seenAt, clip.length);
                    EXPECT_LT(clip.length, 8);
                }
}

// "From far out, over the bar" is not seen from eight metres.
TEST(HighlightTest, AMoveFitsTheWordsOfItsChance) {
    HighlightDeck deck(5);
    std::set<std::string_view> far, any;
    for (int i = 0; i < 21; ++i) {
        const HighlightPattern& next = deck.Deal({});
        EXPECT_TRUE(any.insert(next.name).second) << "none comes twice before all were seen";
    }
    const HighlightPattern* last = nullptr;
    for (int i = 0; i < 40; ++i) {
        const HighlightPattern& next = deck.Deal({.start = ChanceStart::FarOut});
        EXPECT_GT(next.ShotMetres(), 18);
        EXPECT_NE(&next, last);
        last = &next;
        far.insert(next.name);
        EXPECT_LT(deck.Deal({.start = ChanceStart::CloseIn}).ShotMetres(), 8);
        const HighlightPattern& flagged = deck.Deal({.end = ChanceEnd::Offside});
        EXPECT_EQ(flagged.kind, HighlightPattern::Pass) << "nobody is offside on his own run";
        EXPECT_FALSE(flagged.IsDeadBall());
        EXPECT_FALSE(deck.Deal({.start = ChanceStart::Assisted}).IsRebound());
    }
    EXPECT_EQ(far.size(), 3u);
}

TEST(HighlightTest, AShotThatIsTooHighFliesOverTheBar) {
    Random random(3);
    for (const HighlightPattern& pattern : HighlightPattern::All()) {
        const PitchClip clip =
            WriteHighlight({.own = true, .end = ChanceEnd::Over}, pattern, {52, 30}, {}, random)
                .clip;
        const PitchClip::Ball ball = clip.BallAt(clip.seenAt);
        EXPECT_GT(ball.height, 1) << pattern.name;
        EXPECT_GT(ball.place.y, Pitch::kNearPost);
        EXPECT_LT(ball.place.y, Pitch::kFarPost);
        EXPECT_GT(clip.BallAt(clip.length).place.x, 110);
    }
}

// He has won the ball there, or let it go by: the goal that his words tell comes from that very
// place, and not from another attack.
TEST(HighlightTest, ACounterAttackGoesOnFromTheBall) {
    Random random(3);
    HighlightDeck deck(5);
    for (const bool own : {true, false})
        for (const float x : {6.0f, 30.0f, 52.0f, 75.0f, 99.0f})
            for (const float y : {6.0f, 34.0f, 60.0f}) {
                SCOPED_TRACE(std::to_string(own) + " " + std::to_string(x));
                const MatchChance chance{
                    .own = own, .end = ChanceEnd::Goal, .start = ChanceStart::Counter};
                const PitchClip clip = WriteHighlight(chance, deck.Deal(chance, {x, y}), {x, y},
                                                      {PitchRole::Fullback, true}, random)
                                           .clip;
                const PitchClip::Ball first = clip.BallAt(0.1f);
                EXPECT_LT(Pitch::Distance(first.place, {x, y}), 1.5f);
                ASSERT_GE(first.carrier, 0);
                const PitchClip::Runner& man = clip.runners[static_cast<size_t>(first.carrier)];
                EXPECT_EQ(man.own, own);
                EXPECT_EQ(man.hero, own);
                EXPECT_TRUE(IsInNet(clip.BallAt(clip.length).place, own));
                EXPECT_LT(SpeedsOf(clip).man, 12.5f);
                EXPECT_LT(SpeedsOf(clip).ball, 75);
                EXPECT_LT(clip.length, 9);
            }
}

// Whoever has the ball is asked what he does with it.
TEST(HighlightTest, TheHeroHasNoPartInWhatHeWasNotAskedAbout) {
    Random random(3);
    using enum PitchRole;
    for (const HighlightPattern& pattern : HighlightPattern::All())
        for (const PitchRole role :
             {Striker, Winger, AttackingMid, CentralMid, DefensiveMid, Fullback, CentreBack})
            for (const bool own : {true, false}) {
                const PitchClip clip = WriteHighlight({.own = own, .end = ChanceEnd::Goal}, pattern,
                                                      {52, 30}, {role, true}, random)
                                           .clip;
                const int hero = clip.Hero();
                for (const PitchClip::Leg& leg : clip.ball)
                    EXPECT_TRUE(hero < 0 || (leg.carrier != hero && leg.receiver != hero))
                        << pattern.name << " " << static_cast<int>(role) << " " << own;
            }
}
