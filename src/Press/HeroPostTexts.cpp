#include "Press/HeroPostTexts.h"

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Press/Newsroom.h"
#include "Press/SocialMetrics.h"

namespace HeroPostTexts {

using enum HeroPostKind;
using Tone = HeroPostTone;

bool IsFansVote(const HeroPost& post) {
    return post.kind == Award && Contains(FansAwards, post.refId);
}

std::span<const Tone> Tones(HeroPostKind kind) {
    static constexpr HeroPostKind kSad[] = {Injury, FinalLost, Relegated, SeasonSummaryPoor,
                                            FormerClubLoss};
    static constexpr HeroPostKind kThanks[] = {Farewell, NationalFarewell};
    static constexpr HeroPostKind kToneless[] = {HeroPostKind::None, Milestone, Retirement};
    static constexpr Tone joy[] = {Tone::Modest, Tone::Bold, Tone::ToFans};
    static constexpr Tone sad[] = {Tone::BackTeam, Tone::TakeBlame};
    static constexpr Tone thanks[] = {Tone::Modest, Tone::ToFans};
    if (Contains(kToneless, kind)) return {};
    if (Contains(kSad, kind)) return sad;
    if (Contains(kThanks, kind)) return thanks;
    return joy;
}

static bool OfCountry(HeroPostKind kind) {
    return kind == FirstCap || kind == NationalGoal || kind == NationalFarewell;
}

std::string Subject(const HeroPost& post, const Newsroom& room) {
    if (post.refId.empty()) return {};
    if (post.kind == Award || post.kind == Purchase || post.kind == Charity)
        return L::T(post.refId);
    if (OfCountry(post.kind))
        return WorldContext::CountryName(room.content.world.FindCountry(post.refId));
    return room.world.ClubName(post.refId);
}

const std::vector<std::string>& Variants(HeroPostKind kind, HeroPostTone tone,
                                         const Newsroom& room) {
    return room.content.press.Of("post/" + std::string(NameOf(kind)) + "/" +
                                 std::string(NameOf(tone)));
}

bool ShowsTwoNumbers(HeroPostKind kind) {
    return kind == SeasonSummary || kind == SeasonSummaryPoor || kind == Farewell ||
           kind == NationalFarewell || kind == Retirement;
}

namespace {

using Lines = std::vector<std::string_view>;

// Without the lines that nothing fills, unless there are no others.
void Without(Lines& lines, std::string_view placeholder) {
    Lines kept;
    for (const std::string_view line : lines)
        if (line.find(placeholder) == line.npos) kept.push_back(line);
    if (!kept.empty()) lines = std::move(kept);
}

}  // namespace

std::string Text(const HeroPost& post, const Newsroom& room) {
    const bool toneless = Tones(post.kind).empty();
    const auto& variants = Variants(post.kind, toneless ? HeroPostTone::None : post.tone, room);
    if (variants.empty()) return {};
    Lines lines(variants.begin(), variants.end());
    const std::string subject = Subject(post, room);
    if (subject.empty()) Without(lines, "{0}");
    if (post.kind == Farewell || post.kind == NationalFarewell) {
        if (post.a < 1) Without(lines, "{1}");
        if (post.b < 1) Without(lines, "{2}");
    }
    const bool inTurn = post.b > 0 && !ShowsTwoNumbers(post.kind);  // older posts are not
    const uint32_t index = static_cast<uint32_t>(post.kind) * 7 +
                           static_cast<uint32_t>(inTurn ? post.b : post.week * 31 + post.a);
    const std::string first =
        post.kind == Milestone ? SocialMetrics::Short(post.a) : L::Num(post.a, "F0");
    return L::F(lines[index % lines.size()], subject, first, L::Num(post.b, "F0"));
}

}  // namespace HeroPostTexts
