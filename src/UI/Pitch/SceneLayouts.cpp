// Open play: situations written by hand. A place is metres along the pitch and metres from its
// middle, for the lower half; the flank mirrors it.
#include <algorithm>
#include <span>

#include "UI/Pitch/MomentScene.h"

using enum PitchArchetype;

namespace {

// The rivals' keeper is not in the picture, or has the ball at his feet.
constexpr float kFar = -1, kHasBall = -2;

struct Layout {
    PitchClip::View view;  // the centre's y is from the middle too
    Point hero;
    Point ball;       // from the hero; its own place where it is not at his feet
    float keeperOut;  // how far the rivals' keeper has left his line
    std::vector<Point> mates, rivals;
};
// The ball is not at the hero's feet.
struct Away {
    float height = 0;
    bool ownBall = true;
    std::optional<Point> threat;
};
using Pool = std::span<const Layout>;

// clang-format off
const Layout kBoxStriker[] = {
    {{{92, 1.5f}, 1.85f}, {94, 1.4f}, {1.2f, -0.2f}, 2, {{91.5f, -9.5f}, {85.5f, 11.5f}, {83, -1.5f}}, {{97.2f, 3}, {96.8f, -4.5f}, {90.5f, 9.5f}}},
    {{{91.5f, 2.5f}, 1.82f}, {91.2f, 4.8f}, {1.2f, -0.3f}, 2.2f, {{93, -7}, {84, -3}, {86, 13}}, {{95.2f, 1}, {95.6f, 8.5f}, {89, -4.5f}}},
    {{{92, 0}, 1.84f}, {92.6f, -1.8f}, {1.2f, 0.2f}, 2.1f, {{94.5f, 7.5f}, {85, 3.5f}, {86.5f, -12}}, {{96.4f, -4.6f}, {96.5f, 2.6f}, {88.5f, -5.5f}}}};
const Layout kBoxWinger[] = {
    {{{91.5f, 4}, 1.8f}, {91.5f, 9.5f}, {1.2f, -0.4f}, 2.1f, {{95, -2}, {87, 1}, {82, 12}}, {{95.4f, 7}, {97, 0.8f}, {88.5f, 13.5f}}},
    {{{92, 3}, 1.85f}, {93.8f, 6.2f}, {1.2f, -0.4f}, 2.3f, {{95.5f, -5.5f}, {86.5f, 0}, {85, 14}}, {{97.2f, 3.4f}, {97, -2.6f}, {90.5f, 11}}}};
const Layout kBoxSupport[] = {
    {{{91, 2}, 1.8f}, {90, 5.5f}, {1.2f, -0.3f}, 2, {{95.5f, -1}, {92.5f, 14}, {82.5f, -4}}, {{94, 8.5f}, {95.4f, 2.6f}, {87, 0.6f}}},
    {{{91, 1}, 1.82f}, {91.5f, 3.2f}, {1.2f, -0.2f}, 2.1f, {{96, 9}, {94, -8.5f}, {83, 5}}, {{95.6f, 4.8f}, {95, -3.2f}, {88, -2}}}};
const Layout kBoxScramble[] = {
    {{{94, 0.5f}, 1.95f}, {96.2f, 2}, {1.1f, -0.2f}, 1.8f, {{92, -5}, {88.5f, 6.5f}}, {{98.6f, 5.5f}, {98.8f, -2.8f}, {92.5f, 3.5f}}},
    {{{94, -0.5f}, 1.92f}, {95.4f, -2.2f}, {1.1f, 0.2f}, 2, {{93, 6}, {88, -7}}, {{98.2f, -5.6f}, {98.5f, 2.4f}, {91.6f, -1.4f}}}};
const Layout kBoxNearPost[] = {
    {{{94, 1.5f}, 1.88f}, {95.8f, 4.2f}, {1.1f, -0.3f}, 1.9f, {{92, -6.5f}, {87, 1.5f}, {91.5f, 15}}, {{98.8f, 1.6f}, {97.2f, 8}, {92, 0.8f}}}};
const Layout kBoxDribble[] = {
    {{{92, 2.5f}, 1.86f}, {91.2f, 5.8f}, {1.2f, -0.2f}, 2, {{94.5f, -6}, {84, 1}}, {{95, 3.8f}, {97, -0.8f}, {90, 10}}}};
const Layout kBoxLate[] = {
    {{{90.5f, 1.5f}, 1.78f}, {88.8f, 3.8f}, {1.2f, -0.2f}, 2, {{96, 6.5f}, {95, -5}, {92, 16}}, {{93, 0.8f}, {97.6f, 2.4f}, {92.4f, 8.4f}}}};
const Layout kOneOnOneCentral[] = {
    {{{93, 0.5f}, 1.8f}, {87, 1}, {1.2f, -0.1f}, 4.6f, {{80, -9}, {78.5f, 8}}, {{84.6f, 5.2f}, {83, -3.4f}}},
    {{{93, 1}, 1.78f}, {85.8f, 4.6f}, {1.2f, -0.3f}, 5, {{82, -6.5f}, {77, 12}}, {{83.2f, 8.8f}, {81.4f, 0.8f}}},
    {{{93.5f, -0.5f}, 1.82f}, {88.2f, -2.2f}, {1.2f, 0.1f}, 4.4f, {{81, 6}, {79, -11}}, {{85.6f, -6.4f}, {84.4f, 2.2f}}}};
const Layout kOneOnOneChannel[] = {
    {{{93, 2.5f}, 1.8f}, {88.5f, 7.6f}, {1.2f, -0.4f}, 4.2f, {{85, -4}, {79, 3}}, {{85.8f, 11.4f}, {85.6f, 3.4f}}},
    {{{93, 2}, 1.8f}, {87, 5.4f}, {1.2f, -0.3f}, 4.6f, {{86, -7}, {78, 13}}, {{84, 9.4f}, {84.4f, 0.6f}}}};
const Layout kHeaderCentral[] = {
    {{{93, 1}, 1.85f}, {96, -1.2f}, {97.5f, 7.5f}, 1.6f, {{96.8f, -8}, {98.5f, 22}, {86, 2}}, {{97.6f, -0.1f}, {98.2f, -6.5f}, {94.5f, 6}}},
    {{{93, 2}, 1.85f}, {95.2f, 2.6f}, {97, 10.5f}, 1.8f, {{97.5f, -5}, {97.5f, 23}, {85, -3}}, {{98.4f, 4.4f}, {98.6f, -1.4f}, {92.6f, 7.4f}}}};
const Layout kHeaderBackPost[] = {
    {{{93.5f, -0.5f}, 1.84f}, {96.4f, -5.2f}, {98, 3}, 1.6f, {{96, 1.5f}, {98.5f, 23}, {86, -5}}, {{98.8f, -2}, {98.6f, 5}, {93, -7}}}};
const Layout kLongStriker[] = {
    {{{90.5f, 2}, 1.68f}, {84, 2.2f}, {1.2f, -0.1f}, 2, {{92, -7.5f}, {93.5f, 9}, {76, -3}}, {{89, 4}, {88.4f, -3}, {95, 0.5f}}},
    {{{90, 3}, 1.68f}, {83, 6.4f}, {1.2f, -0.3f}, 2, {{93, -3}, {88, 17}, {75, 1}}, {{88, 9}, {88.6f, 2.4f}, {94.5f, 4.5f}}}};
const Layout kLongWide[] = {
    {{{89, 4.5f}, 1.66f}, {82, 8.8f}, {1.2f, -0.4f}, 2.1f, {{92.5f, 1}, {88, 20}, {75, 2}}, {{87, 12}, {87.4f, 5}, {94.5f, -2.5f}}},
    {{{88.5f, 5}, 1.65f}, {80.5f, 11.2f}, {1.2f, -0.4f}, 2, {{91, -4}, {86, 22}, {74, 5}}, {{85.4f, 8}, {86.5f, 14.5f}, {93, 1.5f}}}};
const Layout kLongMid[] = {
    {{{88.5f, 1.5f}, 1.64f}, {79.8f, 3.8f}, {1.2f, -0.1f}, 2, {{91, 8}, {90, -8}, {72, -4}}, {{85, 0}, {85.6f, 7}, {93.5f, 1}}},
    {{{88, 0}, 1.65f}, {78.5f, -2.5f}, {1.2f, 0.1f}, 2, {{91.5f, -9}, {90, 6}, {71, 5}}, {{84, -5.6f}, {84.6f, 1.4f}, {93, -2}}}};
const Layout kWingStriker[] = {
    {{{92.5f, 6.5f}, 1.72f}, {91, 15.8f}, {1.2f, 0.1f}, 1.9f, {{95, -1.5f}, {89, 3}, {83, 12}}, {{94.4f, 13}, {98, 2.4f}, {93.6f, -5}}},
    {{{93, 6}, 1.74f}, {93.2f, 14.5f}, {1.2f, 0}, 2, {{96, -4}, {88, -1}, {85, 10}}, {{96.8f, 12}, {98.4f, 0.6f}, {91.4f, 4}}}};
const Layout kWingWide[] = {
    {{{92, 8.5f}, 1.7f}, {90, 21}, {1.2f, 0}, 1.9f, {{95.5f, -2}, {92, 5.5f}, {81, 13}}, {{93.8f, 18.5f}, {98.2f, 2.2f}, {96, -7.2f}}},
    {{{92.5f, 7}, 1.74f}, {93.2f, 17.8f}, {1.2f, 0}, 2, {{96.5f, -4.5f}, {90, 0.5f}, {84, 15}, {87, -9}}, {{96.8f, 15}, {98.4f, 1.4f}, {94, 6}}},
    {{{91, 8}, 1.68f}, {87.8f, 22}, {1.2f, 0}, 1.9f, {{95, 1.5f}, {93, -8}, {79, 14}}, {{91.8f, 19.6f}, {97.6f, 4.8f}, {97, -3.4f}}}};
const Layout kWingOverlap[] = {  // the winger is ahead on the line
    {{{88, 11}, 1.62f}, {80.5f, 20.5f}, {1.2f, 0}, 1.9f, {{90.5f, 26.5f}, {95, -2}, {92.5f, 5}, {72, 13}}, {{85.6f, 17}, {94.5f, 21.5f}, {98, 2}, {95.5f, -6}}}};
const Layout kByline[] = {
    {{{95, 5.5f}, 1.78f}, {100.8f, 14}, {0.9f, -0.9f}, 1.4f, {{97, -4.5f}, {93.5f, 3.5f}, {87, 10}}, {{99.4f, 8.6f}, {99.2f, 0.4f}, {94.5f, -6.5f}, {93, 12}}},
    {{{94.5f, 6}, 1.76f}, {100.4f, 16.5f}, {0.9f, -0.9f}, 1.4f, {{96.5f, -6}, {94, 2}, {86.5f, 12.5f}}, {{99, 11.2f}, {99, 1.6f}, {96, -1.8f}, {91.5f, 7}}}};
const Layout kThroughPlaymaker[] = {
    {{{80.5f, 1}, 1.6f}, {72, 5}, {1.2f, -0.2f}, 2.8f, {{83, -5.5f}, {82, 13}, {64, -3}}, {{76.8f, 1.6f}, {85.4f, 2}, {85.8f, 10}}},
    {{{79, 0}, 1.6f}, {69.8f, -4.5f}, {1.2f, 0.2f}, 2.8f, {{81, 4}, {80, -15}, {62, 5}}, {{74.6f, -1}, {83.4f, -2.6f}, {83.6f, -11}}}};
const Layout kThroughForward[] = {
    {{{83, 3}, 1.62f}, {74.5f, 7.2f}, {1.2f, -0.2f}, 2.6f, {{84.5f, -3}, {82, 18}, {66, 2}}, {{79, 4}, {87.6f, 0.8f}, {86, 11.5f}}}};
const Layout kThroughDeep[] = {
    {{{65, 4}, 1.5f}, {54, 9.5f}, {1.2f, -0.2f}, kFar, {{70, 0.5f}, {68, 20}, {50, -7}}, {{59, 6}, {73, 5}, {71, -8}}}};
const Layout kHoldUp[] = {
    {{{78.5f, 2}, 1.72f}, {81, 2}, {-1.4f, 0.2f}, 2.4f, {{73.5f, 9}, {83.2f, -14}, {72, -6}}, {{83.8f, 2.4f}, {85, -6.5f}, {76.5f, 7.5f}}},
    {{{79.5f, 4}, 1.72f}, {82.5f, 6.8f}, {-1.4f, 0.1f}, 2.4f, {{74, 0}, {84, 20}, {73, 13}}, {{85.6f, 7}, {86, -1}, {77.6f, 3.8f}}}};
// One is free on the far wing, one runs behind their line.
const Layout kSwitchCentral[] = {
    {{{66, -5}, 1.17f}, {55.5f, 8.5f}, {1.2f, -0.2f}, kFar, {{66, -24}, {80.5f, 1}, {62, 15}, {47, 0}}, {{60.4f, 10.4f}, {62, 1}, {71, -12}, {82, 4}}},
    {{{63, -4.5f}, 1.17f}, {51.5f, 11}, {1.2f, -0.3f}, kFar, {{62, -23}, {77, -2}, {58, 17}, {44, 3}}, {{56.5f, 8}, {57, 15}, {67, -10}, {78.5f, 1}}}};
const Layout kSwitchDeep[] = {
    {{{54, -4}, 1.17f}, {41.5f, 10.5f}, {1.2f, -0.3f}, kFar, {{54, -23}, {67, 1}, {48, 17.5f}, {34, -2}}, {{47, 8}, {49, 15}, {58, -9}, {68.5f, 4}}}};
const Layout kFreeKickDeep[] = {
    {{{63, -5}, 1.17f}, {49, 4}, {1.1f, 0}, kFar, {{68, -23}, {78, 2}, {80, -8}}, {{59.5f, 5}, {73.5f, 6}, {75, -4}, {74, -16}}}};
const Layout kEscapeMid[] = {
    {{{50, 3}, 1.7f}, {50, 7}, {1.2f, -0.2f}, kFar, {{42, -2}, {57, 17}, {60, -6}}, {{54, 4}, {51.5f, 11.6f}, {46, 3.4f}}},
    {{{46, 1.5f}, 1.72f}, {46, 2.5f}, {1.2f, 0}, kFar, {{38, 9}, {54, -11}, {56, 9}}, {{50, 5}, {49.6f, -2}, {42.4f, -2.4f}}}};
const Layout kEscapeDeep[] = {
    {{{36, 4}, 1.68f}, {33.5f, 8.5f}, {1.2f, -0.2f}, kFar, {{25, -2}, {42, 20}, {45, 1}}, {{38, 6}, {36, 13.4f}, {30.4f, 4.2f}}}};
const Layout kEscapeWide[] = {  // first with the touchline behind him
    {{{39, 21}, 1.62f}, {34, 28.5f}, {1.1f, -0.4f}, kFar, {{46, 29.5f}, {41, 12}, {25, 16}}, {{38.2f, 26}, {33, 22.5f}, {47, 19}}},
    {{{48, 17}, 1.62f}, {45.5f, 23.5f}, {1.2f, -0.3f}, kFar, {{58, 27}, {50.5f, 9}, {35.5f, 13}}, {{50, 21.2f}, {43, 18}, {57, 15}}},
    {{{39, 17}, 1.62f}, {36, 20}, {1.2f, -0.1f}, kFar, {{45, 29}, {48, 11.5f}, {25.5f, 9}}, {{40.4f, 23}, {38.6f, 15.2f}, {51, 21}}}};
const Layout kHighPress[] = {
    {{{83, 6}, 1.68f}, {82, 7.5f}, {89.5f, 10.5f}, 3.2f, {{84, -8}, {74, 2}}, {{90.5f, 11}, {89, -6}, {80.5f, 18}}},
    {{{84, 3}, 1.68f}, {83.5f, 3.5f}, {91, 6}, 3.5f, {{82, -11}, {75, -3}}, {{92, 6.4f}, {88, -5}, {80.5f, 18}}}};
const Layout kWingPress[] = {  // with the touchline behind him
    {{{84, 17.5f}, 1.68f}, {81, 22.5f}, {86.8f, 29.6f}, 1.9f, {{78, 10}, {85, 1}}, {{88.2f, 30.2f}, {81.5f, 15.5f}, {93, 5}}}};
const Layout kKeeperPress[] = {
    {{{91, 2}, 1.68f}, {90, 4}, {98.2f, 1}, kHasBall, {{83, -9}, {82, 13}}, {{95, -13}, {93.5f, 15}, {84.5f, 2}}},
    {{{91.5f, 0}, 1.68f}, {90.6f, -3.5f}, {98.4f, 1}, kHasBall, {{84, 8}, {81, -14}}, {{94, 13}, {96, -12}, {84.5f, -1}}}};
const Layout kDuel[] = {
    {{{50, 2.5f}, 1.68f}, {47, 5.5f}, {53, 3.5f}, kFar, {{40, -4}, {48, 18}}, {{54.4f, 3.2f}, {57, -9}, {49, -2.5f}}},
    {{{47, -1}, 1.68f}, {43.5f, -3}, {49.5f, -1.5f}, kFar, {{37, 6}, {45, -17}}, {{51, -1.2f}, {52, 11}, {46, 5}}}};
const Layout kWingDefend[] = {
    {{{19, 9}, 1.75f}, {19, 18.5f}, {25.2f, 20}, kFar, {{11, 6}, {13, -4}}, {{26.6f, 20.4f}, {17.5f, 1}}},
    {{{20.5f, 10}, 1.75f}, {21, 21}, {27, 20}, kFar, {{12, 5}, {16, -6}}, {{28.4f, 19.8f}, {20, 7}}}};
const Layout kWingChase[] = {  // they have run past him
    {{{18, 9}, 1.72f}, {27, 16.5f}, {19.2f, 21}, kFar, {{10.5f, 14.5f}, {10, 2}}, {{20.6f, 21.2f}, {18.5f, 7}}}};
const Layout kBoxDefend[] = {
    {{{14, 1.5f}, 1.82f}, {16, 1.8f}, {21.5f, 3.2f}, kFar, {{10, -5}, {11, 8}}, {{23, 3.4f}, {13, -1.4f}, {15, 11}}},
    {{{13.5f, 2.5f}, 1.82f}, {14.8f, 4.5f}, {20, 6.5f}, kFar, {{9, -3}, {12, 12}}, {{21.5f, 7}, {11, 1}, {16, -7}}}};
const Layout kBoxScreen[] = {  // between them and his defence
    {{{25, 2}, 1.66f}, {22.5f, 1.5f}, {29.5f, 3.5f}, kFar, {{13, -5}, {13.5f, 7}}, {{31, 3.8f}, {28, -9}, {33, 14}, {20.5f, -8}}}};
const Layout kGoalLine[] = {
    {{{11, 2}, 2}, {7, 2.2f}, {13.5f, 3.8f}, kFar, {{10.5f, -5.5f}}, {{14.5f, 4.2f}, {11.5f, -4}}}};
const Layout kClearance[] = {
    {{{13, 2}, 1.82f}, {10.5f, 1.5f}, {15, 8.5f}, kFar, {{7.5f, -4}, {13.5f, -3}}, {{11.5f, 5.4f}, {8, 4.4f}, {17, 0}}},
    {{{13, 0}, 1.82f}, {11.2f, -2}, {15.5f, 6}, kFar, {{7, 3}, {14, -8}}, {{12.6f, 1.6f}, {8.4f, -5.6f}, {18, 3}}}};
const Layout kCounterCentral[] = {
    {{{77, 1}, 1.5f}, {68.5f, 1.5f}, {1.2f, 0}, 2.8f, {{72, -13}, {73, 14}, {60, -4}}, {{76, 4.4f}, {77.5f, -5}, {64, 6}}},
    {{{74, 1}, 1.48f}, {65, 3.2f}, {1.2f, -0.1f}, 2.8f, {{70, 16}, {71, -10}, {57, 2}}, {{73, 0.6f}, {75, 9.5f}, {61, -3}}}};
const Layout kCounterWide[] = {
    {{{77, 2.5f}, 1.5f}, {67.5f, 12.5f}, {1.2f, -0.2f}, 2.8f, {{73, -2}, {71, -16}, {59, 7}}, {{74.6f, 9}, {77, 1.6f}, {63, 17}}}};
const Layout kCounterDeep[] = {  // half a pitch, and nobody in the way
    {{{66, 0}, 1.17f}, {52, 3}, {1.2f, 0}, kFar, {{58, -17}, {56, 20}, {42, -4}}, {{47, 6.5f}, {46.5f, -3}, {85, 2}}},
    {{{65, 0}, 1.17f}, {50.5f, -2}, {1.2f, 0.1f}, kFar, {{57, 16}, {55, -20}, {41, 5}}, {{45.5f, -5}, {46, 4}, {84, -3}}}};
const Layout kCornerHold[] = {
    {{{92, 11}, 1.6f}, {91.5f, 21}, {1.2f, 0.3f}, 1.6f, {{83, 16}, {86, 4}}, {{94, 17.4f}, {88, 19.6f}}}};
const Layout kEmptyNet[] = {
    {{{96.5f, 1}, 1.95f}, {95.8f, 2.2f}, {1.4f, -0.3f}, kFar, {{91.5f, -6}}, {{97.2f, 6.8f}}},
    {{{96, 2}, 1.92f}, {94.8f, 5.2f}, {1.4f, -0.4f}, kFar, {{90, -3}}, {{98.4f, 8.8f}}}};
const Layout kLongBall[] = {
    {{{82, 1}, 1.55f}, {84, 1.5f}, {78.5f, 0}, 2.4f, {{73, 11}, {71, -10}, {66, 1}}, {{87.4f, 3}, {82.6f, -2.6f}, {90, -7}}},
    {{{81.5f, 2}, 1.55f}, {83, 5}, {77.5f, 3}, 2.4f, {{72, -6}, {70, 14}, {65, 3}}, {{86.4f, 6.6f}, {81.4f, 9.2f}, {90.5f, 0}}}};
const Layout kLongBallAlone[] = {
    {{{56, 1}, 1.45f}, {60, 2}, {54.4f, 0.8f}, kFar, {{40, -9}, {37, 10}, {33, 0}}, {{63.6f, 3.4f}, {58.6f, -2.2f}}}};
// clang-format on

Pool PoolFor(PitchArchetype archetype, PitchRole role, std::string_view id) {
    const bool winger = role == PitchRole::Winger, striker = role == PitchRole::Striker;
    const bool fullback = role == PitchRole::Fullback;
    const bool defender = fullback || role == PitchRole::CentreBack;
    switch (archetype) {
        case BoxFinish:
            if (id == "poach" || id == "rebound") return kBoxScramble;
            if (id.starts_with("near_post")) return kBoxNearPost;
            if (id == "dribble_box") return kBoxDribble;
            if (id == "late_box_arrival") return kBoxLate;
            return winger ? Pool(kBoxWinger) : striker ? Pool(kBoxStriker) : Pool(kBoxSupport);
        case OneOnOne:
            return winger || fullback ? Pool(kOneOnOneChannel) : Pool(kOneOnOneCentral);
        case HeaderBox:
            return winger ? Pool(kHeaderBackPost) : Pool(kHeaderCentral);
        case LongShot:
            return striker              ? Pool(kLongStriker)
                   : winger || fullback ? Pool(kLongWide)
                                        : Pool(kLongMid);
        case WingCutback:
            return id == "overlap_run" ? Pool(kWingOverlap)
                   : striker           ? Pool(kWingStriker)
                                       : Pool(kWingWide);
        case Byline:
            return kByline;
        case ThroughPass:
            return striker || winger ? Pool(kThroughForward)
                   : defender        ? Pool(kThroughDeep)
                                     : Pool(kThroughPlaymaker);
        case TargetHoldUp:
            return kHoldUp;
        case MidfieldSwitch:
            return defender || role == PitchRole::DefensiveMid ? Pool(kSwitchDeep)
                                                               : Pool(kSwitchCentral);
        case PressEscape:
            return fullback ? Pool(kEscapeWide) : defender ? Pool(kEscapeDeep) : Pool(kEscapeMid);
        case HighPress:
            return id == "press_keeper" ? Pool(kKeeperPress) : Pool(kHighPress);
        case WingPress:
            return kWingPress;
        case MidfieldDuel:
            return kDuel;
        case WingDefend:
            return winger && id != "hold_off" ? Pool(kWingChase) : Pool(kWingDefend);
        case BoxDefend:
            return id == "screen_the_back_four" ? Pool(kBoxScreen) : Pool(kBoxDefend);
        case GoalLineBlock:
            return kGoalLine;
        case BoxClearance:
            return kClearance;
        case CounterAttack:
            return winger || fullback ? Pool(kCounterWide)
                   : striker          ? Pool(kCounterCentral)
                                      : Pool(kCounterDeep);
        case CornerHoldUp:
            return kCornerHold;
        case FreeKickDeep:
            return kFreeKickDeep;
        case EmptyNet:
            return kEmptyNet;
        case LongBall:
            return id == "kill_time" ? Pool(kLongBallAlone) : Pool(kLongBall);
        default:
            return {};
    }
}

// What the layouts of an archetype have in common where the ball is not at the hero's feet.
std::optional<Away> AwayFrom(PitchArchetype archetype, std::string_view pictured) {
    switch (archetype) {
        case HeaderBox:
            return Away{0.85f, true, {}};
        case LongBall:
            return Away{1.1f, true, {}};
        case BoxClearance:
            return Away{0.7f, false, {}};
        case HighPress:
        case WingPress:
            return Away{0, false, Point{81.5f, 17}};
        case MidfieldDuel:  // he jumps for a ball that comes down
            return Away{pictured == "aerial_duel" ? 1.0f : 0, false, Point{38, 1}};
        case WingDefend:
            return Away{0, false, Point{9, 21}};
        case BoxDefend:
            return Away{0, false, Point{7, 1}};
        case GoalLineBlock:
            return Away{0, false, Point{0.8f, 1.5f}};
        default:
            return std::nullopt;
    }
}

// The words of a scene go before. Whichever rival has the ball stays with it, as long as they don't
// place the ball, too: he is the first.
Layout AsSaid(Layout layout, const SceneMen& said, bool theirBall) {
    const auto place = [](std::vector<Point>& men, const std::vector<ScenePlace>& written,
                          size_t stay) {
        if (written.empty()) return;
        men.resize(stay);
        for (const ScenePlace& one : written)
            men.push_back({one.x, one.y});
    };
    place(layout.mates, said.own, 0);
    const bool hasIt = theirBall && !said.ball && layout.keeperOut != kHasBall;
    place(layout.rivals, said.rivals, hasIt ? 1 : 0);
    if (said.ball) layout.ball = {said.ball->x, said.ball->y};
    if (!said.hero) return layout;
    const Point hero{said.hero->x, said.hero->y};
    layout.view.centre = {layout.view.centre.x + (hero.x - layout.hero.x) * 0.7f,
                          layout.view.centre.y + (hero.y - layout.hero.y) * 0.7f};
    layout.hero = hero;
    return layout;
}

// Before his goal, where he covers most of it.
Point KeeperPlace(Point ball, bool rivalGoal, float out) {
    const Point goal{rivalGoal ? 104.8f : 0.2f, Pitch::kMiddle};
    const float away = std::max(Pitch::Distance(ball, goal), 0.1f);
    const float ahead = std::max(std::min({out, 0.42f * away, 6.5f}), 1.2f);
    const float x = goal.x + (ball.x - goal.x) / away * ahead;
    return {rivalGoal ? std::clamp(x, 96.5f, 103.6f) : std::clamp(x, 1.4f, 8.5f),
            34 + std::clamp(0.15f * (ball.y - 34), -2.2f, 2.2f)};
}

}  // namespace

bool SceneLayouts::Place(PitchScene& scene, PitchRole role, std::string_view pictured,
                         const SceneMen* said, float flank, int hash) {
    const Pool pool = PoolFor(scene.archetype, role, pictured);
    if (pool.empty()) return false;
    const Layout& written = pool[static_cast<size_t>(hash) % pool.size()];
    const std::optional<Away> away = AwayFrom(scene.archetype, pictured);
    const bool theirBall = away && !away->ownBall && scene.archetype != BoxClearance;
    const Layout layout = said ? AsSaid(written, *said, theirBall) : written;
    // Never quite the same twice.
    const Point shift{static_cast<float>((hash >> 3) % 9 - 4) * 0.24f,
                      static_cast<float>((hash >> 7) % 9 - 4) * 0.3f};
    const auto at = [&](Point place, float share) {
        return Point{std::clamp(place.x + shift.x * share, 1.8f, 103.2f),
                     std::clamp(34 + place.y * flank + shift.y * share, 3.0f, 65.0f)};
    };
    const Point hero = at(layout.hero, 1);
    scene.view = {at(layout.view.centre, 0.5f), std::clamp(layout.view.zoom * 1.24f, 1.45f, 2.55f)};
    const bool placed = said && said->ball;
    scene.ball = away || placed ? at(layout.ball, 0.7f)
                                : Point{hero.x + layout.ball.x, hero.y + layout.ball.y * flank};
    scene.Add(hero, SceneMan::Hero);
    if (said && said->hero && said->hero->runs)
        scene.actors.back().runs = at({said->hero->runs->x, said->hero->runs->y}, 1);
    // The pass is on its way, and he has not run yet: he is not offside.
    const bool waits = pictured == "run_behind" && !placed;
    if (waits) {
        scene.ball = {hero.x - 12, hero.y + 6 * flank};
        scene.ballHeight = 0.6f;
    }
    if (away) {
        scene.ballHeight = away->height;
        scene.ownBall = away->ownBall;
        if (away->threat) scene.threat = at(*away->threat, 0.6f);
    }
    scene.keeperBeaten = scene.archetype == EmptyNet;
    const auto addTheirKeeper = [&scene](Point place) { scene.Add(place, SceneMan::TheirKeeper); };
    if (said && said->keeper) {
        addTheirKeeper(at({said->keeper->x, said->keeper->y}, 0));
        if (const std::optional<SceneSpot>& to = said->keeper->runs)
            scene.actors.back().runs = at({to->x, to->y}, 0);
    } else if (layout.keeperOut == kHasBall)
        addTheirKeeper({scene.ball.x + 1.2f, scene.ball.y});
    else if (scene.archetype == EmptyNet)
        addTheirKeeper(at({91, -2}, 0));
    else if (layout.keeperOut != kFar)
        addTheirKeeper(KeeperPlace(scene.ball, true, layout.keeperOut));
    if (scene.archetype == GoalLineBlock)
        scene.Add(at({2, -2.2f}, 0), SceneMan::OwnKeeper);
    else if (hero.x < 30)
        scene.Add(KeeperPlace(scene.ball, false, 1.8f), SceneMan::OwnKeeper);
    const auto runs = [&](const std::vector<ScenePlace>& written, size_t i) {
        const std::optional<SceneSpot> to = i < written.size() ? written[i].runs : std::nullopt;
        if (to) scene.actors.back().runs = at({to->x, to->y}, 0.65f);
    };
    const SceneMen nobody, &men = said ? *said : nobody;
    for (size_t i = 0; i < layout.mates.size(); ++i) {
        scene.Add(at(layout.mates[i], 0.65f), SceneMan::Mate);
        runs(men.own, i);
    }
    const size_t hasIt = layout.rivals.size() - std::min(men.rivals.size(), layout.rivals.size());
    for (size_t i = 0; i < layout.rivals.size(); ++i) {
        const Point place = layout.rivals[i];
        scene.Add(at({place.x + (waits ? 4.0f : 0), place.y}, 0.65f), SceneMan::Rival);
        if (i >= hasIt) runs(men.rivals, i - hasIt);
    }
    const int carrier = scene.Carrier();
    if (men.dribbles && carrier >= 0)
        scene.actors[static_cast<size_t>(carrier)].runs = at({men.dribbles->x, men.dribbles->y}, 1);
    return true;
}
