#include "Press/SocialStorms.h"

#include <algorithm>

#include "Core/L.h"
#include "Hero/MoraleService.h"
#include "Hero/TrustService.h"
#include "Match/MatchResult.h"
#include "Press/HeroPress.h"
#include "Press/NewsService.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialService.h"

namespace SocialStorms {

constexpr int kGapWeeks = 3, kComebackWeeks = 3;
constexpr float kComebackRating = 7;

std::optional<StormReason> ReasonOf(const PlayerPostFacts& match) {
    using enum StormReason;
    if (match.minutes < 1) return std::nullopt;
    if (match.sentOff) return SentOff;
    if (match.shootoutMiss) return ShootoutMiss;
    if (match.rating <= 0 || match.exit == static_cast<int>(MatchExit::Injured))
        return std::nullopt;
    const bool big = match.isFinal || match.derby;
    if (HeroPress::EndingOf(match) < 0 && big && match.rating < 6.0f) return BigLoss;
    if (match.rating < 5.5f) return LowRating;
    return std::nullopt;
}

static void Begin(SaveData& data, StormReason reason, const BalanceConfig& config) {
    const int now = data.career.weeksLived, day = data.career.lastMatchDay;
    SocialStorm storm;
    storm.week = now;
    storm.matchDay = day;
    storm.reason = reason;
    // From one storm to the next all that is said of it is another line: of 3, of 4, and of
    // every 7.
    constexpr int kNext = 13;
    SocialStorm& last = data.player.social.storm;
    storm.variant =
        last.matchDay != 0
            ? last.variant + kNext
            : SocialAccounts::Chance(SocialAccounts::Seed(now, "storm", day, 0)).Next(1000);
    last = storm;
    MoraleService::Apply(data.player, -0.03f, config);
}

void Weekly(SaveData& data, const PlayerPostFacts& match, const BalanceConfig& config) {
    SocialStorm& storm = data.player.social.storm;
    const int now = data.career.weeksLived, day = data.career.lastMatchDay;
    if (day == 0 || day == storm.matchDay) return;
    const bool stormy = storm.matchDay != 0;
    const int age = now - storm.week;
    if (const auto reason = ReasonOf(match)) {
        if (!stormy || age >= kGapWeeks)
            Begin(data, *reason, config);
        else
            storm.matchDay = day;  // nor do they come back to it when the next week has no match
        return;
    }
    if (!stormy || storm.comebackWeek != 0 || age < 1 || age > kComebackWeeks || match.minutes < 1)
        return;
    storm.comebackWeek = match.rating >= kComebackRating ? now : -1;
    if (storm.comebackWeek == now) MoraleService::Apply(data.player, 0.02f, config);
}

// ---- His answer ----

const SocialStorm* Current(const SaveData& data) {
    const SocialStorm& storm = data.player.social.storm;
    return storm.matchDay != 0 && storm.week == data.career.weeksLived ? &storm : nullptr;
}

bool CanAnswer(const SaveData& data) {
    const SocialStorm* storm = Current(data);
    return storm && storm->answer == StormAnswer::None;
}

bool Answer(SaveData& data, StormAnswer answer, const BalanceConfig& config) {
    if (!CanAnswer(data) || answer == StormAnswer::None) return false;
    SocialState& social = data.player.social;
    social.storm.answer = answer;
    if (answer == StormAnswer::Calm) {
        MoraleService::Apply(data.player, 0.02f, config);
        SocialService::AddFollowersShare(data.player, 0.005f, 20);
    }
    if (answer == StormAnswer::Snap) {
        SocialService::AddFollowersShare(data.player, 0.015f, 50);
        TrustService::Shift(data.career, {.coach = -1});
    }
    return true;
}

// ---- Texts ----

std::string HeroReplyText(const Newsroom& room, const SocialStorm& storm) {
    if (storm.answer != StormAnswer::Calm && storm.answer != StormAnswer::Snap) return {};
    return L::T(
        room.Line(storm.answer == StormAnswer::Calm ? "storm/Calm" : "storm/Snap", storm.variant));
}

std::string AnswerLabel(StormAnswer answer) {
    constexpr const char* kLabels[] = {"Промолчать", "Ответить спокойно", "Огрызнуться"};
    return L::T(kLabels[std::clamp(static_cast<int>(answer), 0, 2)]);
}

NewsList FeedItems(const Newsroom& room) {
    NewsList items;
    const SocialStorm& storm = room.data.player.social.storm;
    const int now = room.data.career.weeksLived;
    const auto write = [&](std::string_view line, StormPost kind, float weight, const char* tag) {
        NewsItem& item = items.emplace_back();
        item.text = L::F(line, room.data.player.lastName);
        item.author = SocialAccounts::OwnOutlet(room);
        item.scope = NewsScope::Near;
        item.weight = weight;
        item.stormPost = kind;
        item.tag = L::T(tag);
    };
    if (storm.matchDay == 0) return items;
    if (storm.week == now) {
        write(room.Line("storm/" + std::string(NameOf(storm.reason)), storm.variant),
              StormPost::Critique, 1.6f, "КРИТИКА");
        items.back().where = NewsService::WeekdayDate(storm.matchDay);  // he may play again soon
    }
    if (storm.comebackWeek == now && now != 0)
        write(room.Line("storm/Comeback", storm.variant / 7), StormPost::Comeback, 1.3f, "КАМБЭК");
    return items;
}

}  // namespace SocialStorms
