#include "Match/PenaltyService.h"

#include <algorithm>

#include "Data/PositionDef.h"
#include "Match/MatchSetup.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Hero.h"
#include "Season/KnockoutService.h"

namespace PenaltyService {

constexpr float StayChance = 0.2f;                          // the keeper stays in the middle
constexpr float GuessSaveLow = 0.5f, GuessSaveHigh = 0.2f;  // he dives the right way
constexpr float StaySaveLow = 0.95f, StaySaveHigh = 0.5f;   // he stays, and so does the ball
constexpr float WrongSideSaveLow = 0.03f;
constexpr float HighMiss = 0.1f, OffFootMiss = 0.05f;
constexpr float PointsPerShare = 200;  // of his skill
constexpr float ReadWeight = 2;  // how strongly he goes by the hero's habits
constexpr float MinMiss = 0.02f, MaxMiss = 0.5f;

static float Clamp01(float value) {
    return std::clamp(value, 0.0f, 1.0f);
}

static float Attr(std::span<const int> attributes, AttributeType type) {
    const auto index = static_cast<size_t>(type);
    return index < attributes.size() ? static_cast<float>(attributes[index]) : 50;
}

int InitialSkill(std::span<const int> attributes) {
    const float skill = 0.5f * Attr(attributes, AttributeType::Finishing) +
                        0.25f * Attr(attributes, AttributeType::ShootingPower) +
                        0.25f * Attr(attributes, AttributeType::BallControl);
    return std::clamp(RoundToInt(skill), 1, 99);
}

void ApplyResult(PlayerState& player, const std::optional<PenaltyHistory>& afterMatch) {
    if (afterMatch) player.penaltyHistory = *afterMatch;
}

float Target(const PenaltyInput& input) {
    const float tired = Clamp01(0.3f - input.energy01);
    const float target = 0.55f + static_cast<float>(input.skill - 40) / PointsPerShare -
                         0.3f * tired + static_cast<float>(input.composure - 60) / 400;
    return std::clamp(target, 0.4f, 0.92f);
}

static PenCorner NaturalCorner(Foot foot) {
    return foot == Foot::Left ? PenCorner::Right : PenCorner::Left;
}

// What a choice adds to the chance to miss.
static float Extra(PenCorner corner, PenStyle style, Foot foot) {
    const bool offFoot = corner != PenCorner::Centre && corner != NaturalCorner(foot);
    return (style == PenStyle::High ? HighMiss : 0) + (offFoot ? OffFootMiss : 0);
}

static float RawSave(PenCorner corner, PenStyle style, PenCorner dive) {
    const bool high = style == PenStyle::High;
    if (corner == dive) {
        if (dive == PenCorner::Centre) return high ? StaySaveHigh : StaySaveLow;
        return high ? GuessSaveHigh : GuessSaveLow;
    }
    return dive == PenCorner::Centre || high ? 0 : WrongSideSaveLow;
}

std::array<float, 3> DiveProbabilities(const PenaltyHistory& history) {
    const auto left = static_cast<float>(history.left), centre = static_cast<float>(history.centre),
               right = static_cast<float>(history.right);
    const float kicks = left + centre + right + 2;
    const float stay = Clamp01(StayChance + 0.3f * centre / kicks);
    const float toLeft = 1 + ReadWeight * left / kicks, toRight = 1 + ReadWeight * right / kicks;
    const float scale = (1 - stay) / (toLeft + toRight);
    return {toLeft * scale, stay, toRight * scale};
}

static float MeanSave(PenCorner corner, PenStyle style, const std::array<float, 3>& dives) {
    float save = 0;
    for (const PenCorner dive : Corners)
        save += dives[static_cast<size_t>(dive)] * RawSave(corner, style, dive);
    return save;
}

// Against a keeper who knows nothing, and with all six kicks taken equally often, the mean
// conversion is the target. A hero too good for that meets a weaker keeper.
Calibration Calibrate(const PenaltyInput& input) {
    const std::array<float, 3> dives = DiveProbabilities({});
    constexpr float kKicks = Corners.size() * Styles.size();
    const float wanted = kKicks * Target(input);
    float past = 0, pastOnTarget = 0;   // what gets past the keeper, and stays in the frame
    float framed = 0, framedSaved = 0;  // with the least miss chance
    for (const PenCorner corner : Corners) {
        for (const PenStyle style : Styles) {
            const float save = MeanSave(corner, style, dives);
            const float extra = Extra(corner, style, input.foot);
            past += 1 - save;
            pastOnTarget += (1 - save) * (1 - extra);
            framed += 1 - MinMiss - extra;
            framedSaved += (1 - MinMiss - extra) * save;
        }
    }
    Calibration found{(pastOnTarget - wanted) / past, 1};
    if (found.miss < MinMiss) {
        found.miss = MinMiss;
        if (framedSaved > 0) found.save = Clamp01((framed - wanted) / framedSaved);
    }
    found.miss = std::min(found.miss, MaxMiss);
    const float perk = Clamp01(input.perkBonus);
    return {found.miss * (1 - perk), found.save * (1 - 0.5f * perk)};
}

float MissChance(PenCorner corner, PenStyle style, const PenaltyInput& input) {
    return std::clamp(Calibrate(input).miss + Extra(corner, style, input.foot), 0.0f, 0.95f);
}

float SaveChance(PenCorner corner, PenStyle style, PenCorner dive, const PenaltyInput& input) {
    return Clamp01(Calibrate(input).save * RawSave(corner, style, dive));
}

float ExpectedConversion(PenCorner corner, PenStyle style, const PenaltyInput& input,
                         const PenaltyHistory& history) {
    const std::array<float, 3> dives = DiveProbabilities(history);
    float saved = 0;
    for (const PenCorner dive : Corners)
        saved += dives[static_cast<size_t>(dive)] * SaveChance(corner, style, dive, input);
    return (1 - saved) * (1 - MissChance(corner, style, input));
}

float ExpectedConversion(PenCorner corner, const PenaltyInput& input,
                         const PenaltyHistory& history) {
    return (ExpectedConversion(corner, PenStyle::Low, input, history) +
            ExpectedConversion(corner, PenStyle::High, input, history)) /
           2;
}

PenCorner KeeperDive(const PenaltyHistory& history, Random& random) {
    const std::array<float, 3> dives = DiveProbabilities(history);
    const double roll = random.NextDouble();
    if (roll < static_cast<double>(dives[0])) return PenCorner::Left;
    return roll < static_cast<double>(dives[0] + dives[1]) ? PenCorner::Centre : PenCorner::Right;
}

// Nobody who aims at the middle hits a post, or misses one.
static PenOutcome Missed(PenCorner corner, PenStyle style) {
    const bool over = style == PenStyle::High || corner == PenCorner::Centre;
    return over ? PenOutcome::Over : PenOutcome::Missed;
}

PenOutcome Resolve(PenCorner corner, PenStyle style, PenCorner dive, const PenaltyInput& input,
                   Random& random) {
    const auto miss = static_cast<double>(MissChance(corner, style, input));
    const double aim = random.NextDouble();
    const bool post = aim < miss / 4 && corner != PenCorner::Centre;
    if (aim < miss) return post ? PenOutcome::Post : Missed(corner, style);
    const auto save = static_cast<double>(SaveChance(corner, style, dive, input));
    return random.Happens(save) ? PenOutcome::Saved : PenOutcome::Goal;
}

}  // namespace PenaltyService

static bool PerkPlays(const PlayerState& player, std::string_view id) {
    const auto lists = [&](const std::vector<std::string>& ids) { return Contains(ids, id); };
    return lists(player.unlockedPerkIds) && !lists(player.benchedPerkIds);
}

bool PenaltyPerk::Active(const PlayerState& player) {
    return PerkPlays(player, Id);
}
bool SetPieceTaker::PerkActive(const PlayerState& player) {
    return PerkPlays(player, PerkId);
}

namespace PenaltyTaker {

int TopScorerSkill(float teamStrength) {
    return std::clamp(RoundToInt(0.9f * teamStrength - 2), 30, 90);
}

int HeroSkill(const MatchSetup& setup) {
    return setup.penaltySkill > 0 ? setup.penaltySkill
                                  : PenaltyService::InitialSkill(setup.AttributeValues());
}

float Practised(const MatchSetup& setup) {
    const int more = HeroSkill(setup) - PenaltyService::InitialSkill(setup.AttributeValues());
    return static_cast<float>(std::max(0, more)) / PenaltyService::PointsPerShare;
}

bool HeroTakes(const MatchSetup& setup) {
    if (setup.penaltyTakerPerk || setup.captain) return true;
    const int usualTaker = setup.teamTopScorerSkill > 0 ? setup.teamTopScorerSkill
                                                        : TopScorerSkill(setup.teamStrength);
    return usualTaker < HeroSkill(setup);
}

int ShootoutKickIndex(const MatchSetup& setup) {
    if (setup.penaltyTakerPerk || setup.captain) return 0;
    return KnockoutService::PlayerKickIndex(setup.position);
}

}  // namespace PenaltyTaker

namespace SetPieceTaker {

bool CanTake(std::string_view positionId) {
    return positionId != "st" && positionId != "cb" && positionId != "defensive_mid";
}

int HeroSkill(const MatchSetup& setup) {
    const std::span<const int> attributes = setup.AttributeValues();
    if (attributes.empty() || !setup.position) return 0;
    float sum = 0, count = 0;
    for (const AttributeType type : {AttributeType::FreeKicks, AttributeType::Crossing}) {
        if (!setup.position->Uses(type)) continue;
        sum += static_cast<float>(attributes[static_cast<size_t>(type)]);
        ++count;
    }
    return count > 0 ? RoundToInt(sum / count) : 0;
}

bool HeroTakes(const MatchSetup& setup) {
    if (!setup.position || !CanTake(setup.position->id)) return false;
    return setup.setPiecePerk ||
           PenaltyTaker::TopScorerSkill(setup.teamStrength) < HeroSkill(setup);
}

}  // namespace SetPieceTaker
