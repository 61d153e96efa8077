#include "Match/OthersShots.h"

#include <algorithm>
#include <span>
#include <vector>

#include "Match/MatchChronicle.h"
#include "Match/OutcomeWords.h"
#include "Platform/Lists.h"

namespace MatchPlay {

// As often as they stand here.
static constexpr OthersShot kMateShots[] = {
    {ChanceEnd::Save, "С твоего паса партнёр бьёт в угол, вратарь достаёт пальцами.", true},
    {ChanceEnd::Save, "Вратарь отбивает удар партнёра коленом."},
    {ChanceEnd::Save, "Партнёр бьёт сильно и точно во вратаря."},
    {ChanceEnd::Save, "Вратарь отбивает удар с твоего паса и ругает защитников.", true},
    {ChanceEnd::Save, "Партнёр бьёт низом, вратарь успевает лечь."},
    {ChanceEnd::Save, "Вратарь отбивает удар партнёра, не успев моргнуть."},
    {ChanceEnd::Save, "Вратарь достаёт удар с твоего паса и целует перчатку.", true},
    {ChanceEnd::Block, "Защитник бросается под удар с твоего паса.", true},
    {ChanceEnd::Block, "Удар партнёра попадает защитнику в спину."},
    {ChanceEnd::Block, "Партнёр бьёт, защитник успевает подставить бедро."},
    {ChanceEnd::Block, "Удар партнёра не доходит до ворот: там защитник."},
    {ChanceEnd::Block, "С твоего паса партнёр попадает в защитника, который шёл мимо.", true},
    {ChanceEnd::Miss, "Партнёр бьёт, мяч летит рядом со штангой."},
    {ChanceEnd::Miss, "Партнёр спешит и бьёт мимо."},
    {ChanceEnd::Miss, "С твоего паса партнёр бьёт мимо и долго смотрит на газон.", true},
    {ChanceEnd::Miss, "Партнёр бьёт мимо и хлопает твоему пасу.", true},
    {ChanceEnd::Miss, "Партнёр уже поднял руки, а мяч прошёл мимо."},
    {ChanceEnd::Post, "Удар с твоего паса приходится в штангу.", true},
    {ChanceEnd::Post, "Партнёр бьёт, штанга отвечает."},
    {ChanceEnd::Bar, "С твоего паса партнёр бьёт в перекладину, и она ещё дрожит.", true},
};

static constexpr OthersShot kRivalShots[] = {
    {ChanceEnd::Save, "Они бьют, ваш вратарь отбивает ногой."},
    {ChanceEnd::Save, "Ваш вратарь тащит мяч из угла и показывает тебе, где стоять."},
    {ChanceEnd::Save, "Удар! Ваш вратарь отбивает мяч и долго ворчит на своих."},
    {ChanceEnd::Save, "Они бьют, ваш вратарь отбивает, не глядя на тебя."},
    {ChanceEnd::Miss, "Они бьют рядом со штангой."},
    {ChanceEnd::Over, "Они торопятся и бьют выше ворот."},
    {ChanceEnd::Block, "Партнёр бросается под их удар."},
    {ChanceEnd::Block, "Их удар попадает в твоего партнёра, и он хромает на своё место."},
};

static OthersShot Tell(MatchEngine& match, std::span<const OthersShot> all) {
    std::vector<const char*> lines;
    for (const OthersShot& shot : all)
        lines.push_back(shot.line);
    const auto drawn = static_cast<size_t>(match.flavorRng.Next(static_cast<int>(all.size())));
    const char* const line = MatchChronicle::LeastRead(lines, match.told, drawn);
    return *FirstOf(all, [&](const OthersShot& shot) { return shot.line == line; });
}

static bool IsBeforeTheirGoal(const PendingMoment& asked) {
    if (asked.fromScene)
        return asked.area == SceneArea::TheirBox || asked.picture == PitchArchetype::ThroughPass ||
               asked.setPiece == SetPieceRole::Taker || asked.setPiece == SetPieceRole::Receiver;
    return asked.isChainStep ||
           std::any_of(asked.options.begin(), asked.options.end(), [](const MomentOption& option) {
               return option.moment &&
                      (option.moment->isGoalAttempt || option.moment->footUse == FootUse::Delivery);
           });
}

float ShareOfMateShots(const PendingMoment& asked, const MomentTypeDef& action) {
    using enum MatchFormula::SuccessOutcome;
    constexpr std::string_view kKeepsIt[] = {"hold_ball", "calm_the_game", "kill_time",
                                             "keep_head"};
    const MatchFormula::SuccessOutcome outcome = MatchFormula::Outcome(&action);
    const bool winsBall = outcome == Defensive || asked.picture == PitchArchetype::HighPress ||
                          asked.picture == PitchArchetype::WingPress;
    if (winsBall || Contains(kKeepsIt, action.KnownAs())) return 0;
    if (IsBeforeTheirGoal(asked)) return 1;
    return outcome == Assist ? action.assistReach : 0;
}

// He has run with it or got it back: nothing has told yet that he gives it away.
static bool HasItHimself(const MomentOption& option) {
    return WayOf(option) == PassWay::None || GetsItBack(*option.moment);
}

std::vector<OthersShot> MateShotsFrom(const PendingMoment& asked, const MomentOption& option) {
    std::vector<OthersShot> shots(std::begin(kMateShots), std::end(kMateShots));
    std::erase_if(shots, [&](const OthersShot& shot) {
        if (shot.end == ChanceEnd::Save && IsNetEmpty(asked)) return true;
        const bool crossIsAnothers = option.moment->move == HeroMove::ScreenKeeper;
        if (crossIsAnothers) return shot.tellsOfHisPass;
        return HasItHimself(option) && !shot.tellsOfHisPass;
    });
    return shots;
}

std::optional<OthersShot> MissedMateShot(MatchEngine& match, const PendingMoment& asked,
                                         const MomentOption& option) {
    if (match.silent || !match.flavorRng.Happens(ShareOfMateShots(asked, *option.moment)))
        return std::nullopt;
    return Tell(match, MateShotsFrom(asked, option));
}

OthersShot MissedRivalShot(MatchEngine& match) {
    return Tell(match, kRivalShots);
}

}  // namespace MatchPlay
