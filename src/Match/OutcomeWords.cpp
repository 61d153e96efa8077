#include "Match/OutcomeWords.h"

#include <algorithm>
#include <initializer_list>

#include "Platform/Lists.h"

namespace MatchPlay {

using Words = std::initializer_list<std::string_view>;
static bool HasAny(std::string_view text, Words words) {
    return std::any_of(words.begin(), words.end(),
                       [text](std::string_view one) { return text.find(one) != text.npos; });
}

// He comes out for a pass; not shown.
static bool IsTakenByKeeper(std::string_view text) {
    return HasAny(text, {"ратарь выходит", "ратарь выбегает", "ратарь успевает", "у вратаря",
                         "достаётся вратарю"});
}

// The words of a pass that nobody has cut out; not shown.
static LostPass WhereLost(std::string_view text) {
    if (HasAny(text, {"опорную ногу", "в другую ногу", "в другую сторону", "поскользнулся",
                      "так скоро", "Пас под ногу"}))
        return LostPass::AtHisFeet;
    if (HasAny(text, {"соперник выше", "стоит соперник", "не прорывается"}))
        return LostPass::Beaten;
    const bool stopped = HasAny(text, {"не доходит", "за спиной партнёра"});
    const bool missed =
        HasAny(text, {"артнёр", "ретий набегает", "перелетает", "глубокий", "слишком сильная",
                      "выше ближнего", "в одну точку", "каждый начинает свою"});
    return missed && !stopped ? LostPass::PastHim : LostPass::OnItsWay;
}

// Of the hero's, which he has played; not shown.
static bool SpeaksOfAPass(std::string_view text) {
    return HasAny(text, {"отдаёшь", " пас ", " пас,", " пас.", "Пас "});
}

// Of a ball that stays with him; not shown.
static bool SpeaksOfKeepingIt(std::string_view text) {
    return HasAny(text, {"наступаешь на мяч", "Мяч всё там же", "Мяч этого не замечает"});
}

bool IsNetEmpty(const PendingMoment& asked) {
    return asked.picture == PitchArchetype::EmptyNet ||
           std::any_of(asked.options.begin(), asked.options.end(), [](const MomentOption& option) {
               return option.moment && option.moment->id == "empty_net";
           });
}

std::optional<PassWay> WayOf(const MomentOption& option) {
    struct Named {
        PassWay way;
        std::initializer_list<std::string_view> actions;
    };
    static const Named kNamed[] = {
        {PassWay::Forward,
         {"through_pass", "disguised_pass", "overlap_run", "first_pass", "cross",
          "cross_after_beating", "last_cross", "early_cross_run"}},
        {PassWay::Back, {"byline_cutback", "cutback_pass", "cutback_free", "lay_off"}},
        {PassWay::Inside, {"sp_recycle"}},
        {PassWay::None, {"late_run_from_deep"}}};
    if (option.pass || !option.moment) return option.pass;
    const Named* known =
        FirstOf(kNamed, [&](const Named& one) { return Contains(one.actions, option.moment->id); });
    return known ? std::optional(known->way) : std::nullopt;
}

bool CanBeTold(const PendingMoment& asked, const MomentOption& option, std::string_view text) {
    if (IsNetEmpty(asked) && text.find("ратар") != text.npos) return false;  // not shown
    const MomentFailKind end = option.moment->ClassifyFailKind(text);
    const std::optional<PassWay> way = WayOf(option);
    if (end == MomentFailKind::Offside && way)
        return *way == PassWay::Forward || *way == PassWay::None;
    // Nobody has played it to him: it lies there, and he runs to it.
    if (end == MomentFailKind::Offside && asked.men && asked.men->ball) return false;
    if (way.value_or(PassWay::None) != PassWay::None && SpeaksOfKeepingIt(text)) return false;
    // He has held it for somebody.
    const bool gives = option.moment->id == "hold_up_link" || end == MomentFailKind::Intercepted;
    return way != PassWay::None || gives || option.moment->isGoalAttempt ||
           option.moment->category == MomentCategory::Defense || !SpeaksOfAPass(text);
}

void ReadOutcome(MomentResult& result, std::string_view text) {
    const MomentTypeDef& action = *result.moment;
    result.ball = action.BallIn(text);
    if (result.success) return;
    result.failKind = action.ClassifyFailKind(text);
    result.keeperSaved = action.IsKeeperSave(text);
    result.blocked = action.IsDefenderBlock(text);
    result.hitBar = text.find("перекладин") != text.npos;  // not shown
    result.keeperTakes = !action.isGoalAttempt && IsTakenByKeeper(text);
    if (result.failKind == MomentFailKind::None) result.lostPass = WhereLost(text);
}

}  // namespace MatchPlay
