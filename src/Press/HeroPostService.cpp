#include "Press/HeroPostService.h"

#include "Hero/HeroLevel.h"
#include "Platform/Lists.h"
#include "Press/HeroPostTexts.h"
#include "Press/NewsItem.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialService.h"

namespace HeroPostService {

namespace {

using enum HeroPostKind;
using HeroPostTexts::IsFansVote;
using Tone = HeroPostTone;

constexpr size_t kMaxQueued = 3;
constexpr int kQueueWeeks = 4;

// They can wait when something greater happens.
constexpr HeroPostKind kQuiet[] = {SeasonSummary, Farewell, SeasonSummaryPoor};

SocialState& SocialOf(SaveData& data) {
    return data.player.social;
}

bool IsPending(const SocialState& social) {
    return social.pending.kind != HeroPostKind::None;
}

void Stamp(const SaveData& data, HeroPost& post) {
    if (post.week == 0) post.week = data.career.weeksLived;
    if (post.season == 0) post.season = data.career.season;
}

}  // namespace

int Rank(HeroPostKind kind) {
    switch (kind) {
        case HeroPostKind::None:
        case Milestone:
            return 0;  // never offered
        case SeasonSummary:
        case SeasonSummaryPoor:
        case Farewell:
            return 1;
        case Brace:
            return 2;
        case Loan:
        case Purchase:
            return 3;
        case DerbyWin:
        case Charity:
            return 4;
        case Injury:
            return 5;
        case Comeback:
            return 6;
        case DecisiveGoal:
            return 7;
        case FirstClubGoal:
        case ClubApps:
        case CareerGoals:
            return 8;
        case NationalGoal:
        case FormerClub:
        case FormerClubLoss:
            return 9;
        case DerbyGoal:
            return 10;
        case Renewal:
            return 11;
        case FirstCap:
            return 12;
        case HatTrick:
            return 13;
        case Captain:
            return 14;
        case Relegated:
            return 15;
        case FinalLost:
            return 16;
        case Transfer:
        case NationalFarewell:
            return 17;
        case Award:
            return 18;
        case Record:
            return 19;
        case Trophy:
            return 20;
        case Retirement:
            return 21;
    }
    return 0;
}

// ---- What is offered ----

// The fans vote after every match and every month: whatever he has done himself comes first.
static int RankOf(const HeroPost& post) {
    return IsFansVote(post) ? 1 : Rank(post.kind);
}

// He wins many votes, and they all sound alike.
static bool HasThankedLately(const SocialState& social, const HeroPost& vote) {
    constexpr int kWeeks = 12;
    return FirstOf(social.posts, [&](const HeroPost& post) {
        return post.kind == Award && post.refId == vote.refId && vote.week - post.week < kWeeks;
    });
}

void Offer(SaveData& data, HeroPost candidate) {
    const int rank = RankOf(candidate);
    if (rank == 0) return;
    Stamp(data, candidate);
    const int week = candidate.week;
    if (candidate.form <= 0) candidate.form = SquadService::RecentForm(data.player);
    SocialState& social = SocialOf(data);
    if (IsFansVote(candidate) && HasThankedLately(social, candidate)) return;
    HeroPost& pending = social.pending;
    if (IsPending(social)) {
        if (IsFansVote(candidate) || (pending.week >= week && RankOf(pending) >= rank)) return;
        if (Contains(kQuiet, pending.kind)) {
            social.queued.insert(social.queued.begin(), pending);
            if (social.queued.size() > kMaxQueued) social.queued.resize(kMaxQueued);
        }
    } else if (week != 0 && social.lastOfferWeek == week) {
        return;  // one a week, whatever became of it
    }
    pending = std::move(candidate);
    if (!IsFansVote(pending)) social.lastOfferWeek = data.career.weeksLived;
}

void Queue(SaveData& data, HeroPost post) {
    std::vector<HeroPost>& queued = SocialOf(data).queued;
    Stamp(data, post);
    if (queued.size() >= kMaxQueued) queued.erase(queued.begin());
    queued.push_back(std::move(post));
}

void TakeQueued(SaveData& data) {
    SocialState& social = SocialOf(data);
    const int now = data.career.weeksLived;
    std::erase_if(social.queued,
                  [now](const HeroPost& post) { return now - post.week > kQueueWeeks; });
    if (social.queued.empty() || IsPending(social) || social.lastOfferWeek == now) return;
    social.pending = social.queued.front();
    social.queued.erase(social.queued.begin());
    social.pending.week = social.lastOfferWeek = now;
}

void Expire(SaveData& data) {
    SocialState& social = SocialOf(data);
    if (IsPending(social) && social.pending.week < data.career.weeksLived) social.pending = {};
}

void Dismiss(SaveData& data) {
    SocialOf(data).pending = {};
}

// ---- Publishing ----

// He says nothing again before he has said all that he would say of it in this tone.
static int NextLine(const SocialState& social, const HeroPost& post) {
    int next = post.week + 1;
    for (const HeroPost& old : social.posts)
        if (old.kind == post.kind && old.tone == post.tone) next = old.b + 1;
    return next;
}

// The week in which it is read: its place in the feed follows from that.
static HeroPost AsPublished(const SaveData& data, Tone tone) {
    HeroPost post = data.player.social.pending;
    post.tone = tone;
    post.week = data.career.weeksLived;
    if (!HeroPostTexts::ShowsTwoNumbers(post.kind)) post.b = NextLine(data.player.social, post);
    return post;
}

void Publish(SaveData& data, Tone tone) {
    SocialState& social = SocialOf(data);
    if (!IsPending(social)) return;
    const HeroPost post = AsPublished(data, tone);
    SocialService::AddPost(social, post);
    SocialService::AddFollowersShare(data.player, Growth(post), 50);
    social.pending = {};
}

std::string Preview(const Newsroom& room, Tone tone) {
    if (!IsPending(room.data.player.social)) return {};
    return HeroPostTexts::Text(AsPublished(room.data, tone), room);
}

double Growth(const HeroPost& post) {
    switch (post.tone) {
        case Tone::ToFans:
            return 0.008;
        case Tone::Modest:
            return 0.005;
        case Tone::Bold:
            // Big words need the form for them.
            return post.form >= 7.0f ? 0.015 : post.form > 0 && post.form < 6.5f ? 0.003 : 0.008;
        default:
            return 0.004;
    }
}

NewsItem AsNews(const Newsroom& room, size_t index) {
    const HeroPost& post = room.data.player.social.posts[index];
    NewsItem item;
    item.text = HeroPostTexts::Text(post, room);
    item.author = SocialAccounts::Hero;
    item.scope = NewsScope::Near;
    item.weight = 1.2f;
    item.heroPost = static_cast<int>(index);
    item.heroRef = post;
    item.seed = SocialAccounts::Seed(
        post.week, SocialAccounts::Hero,
        static_cast<int>(post.kind) * 1000 + static_cast<int>(post.tone), post.a);
    return item;
}

}  // namespace HeroPostService
