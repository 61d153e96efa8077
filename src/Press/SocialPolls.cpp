#include "Press/SocialPolls.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "Core/L.h"
#include "Platform/Lists.h"
#include "Platform/Rounding.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPostTexts.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialService.h"
#include "World/ScorerService.h"

namespace SocialPolls {

std::string_view Award(int kind) {
    return HeroPostTexts::FansAwards[std::clamp(kind, 0, 2)];
}

// ---- New polls ----

std::vector<int> Shares(const std::vector<float>& scores) {
    std::vector<double> weights;
    for (const float score : scores)
        weights.push_back(std::pow(std::max(1.0, static_cast<double>(score)), 6));
    const double sum = std::accumulate(weights.begin(), weights.end(), 0.0);
    std::vector<int> shares;
    for (const double weight : weights)
        shares.push_back(RoundToInt(weight / sum * 100));
    if (!shares.empty())
        *std::max_element(shares.begin(), shares.end()) +=
            100 - std::accumulate(shares.begin(), shares.end(), 0);
    return shares;
}

namespace {

constexpr float kNoScore = -1;  // the hero is no candidate

std::vector<std::string> Squad(SaveData& data, const std::string& clubId) {
    std::vector<std::string> names;
    for (const ScorerState* player : ScorerService::SquadOf(data.world, clubId))
        if (!player->name.empty() && !Contains(names, player->name)) names.push_back(player->name);
    return names;
}

// None when there are too few to vote for. After a match whoever scored or assisted stands first.
SocialPoll* Open(SaveData& data, int kind, const std::string& clubId, float heroScore,
                 const PlayerPostFacts* match = nullptr) {
    Random random =
        SocialAccounts::Chance(SocialAccounts::Seed(data.career.weeksLived, "poll", kind, 0));
    std::vector<std::string> names = Squad(data, clubId), picked;
    const bool withHero = heroScore >= 0;
    const size_t needed = withHero ? 2 : 3;
    if (match)
        for (const std::string& name : match->mates)
            if (picked.size() < needed && Contains(names, name)) picked.push_back(name);
    // Whoever fights for his place watched from the bench, or from his bed.
    const RivalState& rival = data.career.rival;
    if ((match ? match->minutes > 0 : withHero) || rival.IsInjured()) std::erase(names, rival.name);
    if (names.size() < needed) return nullptr;
    while (picked.size() < needed)
        if (const std::string& name = random.OneOf(names); !Contains(picked, name))
            picked.push_back(name);

    SocialPoll poll;
    poll.kind = kind;
    poll.clubId = clubId;
    poll.week = data.career.weeksLived;
    poll.hero = withHero ? random.Next(3) : -1;
    const float bonus = match && match->outcome > 0 ? 5.0f : 0.0f;
    std::vector<float> scores;
    for (int slot = 0; slot < 3; ++slot) {
        const bool hero = slot == poll.hero;
        poll.names.push_back(hero ? data.player.FullName() : picked.back());
        if (!hero) picked.pop_back();
        scores.push_back(hero ? heroScore : static_cast<float>(random.Next(26)) + 55 + bonus);
    }
    poll.shares = Shares(scores);
    SocialState& social = data.player.social;
    poll.votes = std::max(300, social.followers / 40 + random.Next(200));
    SocialPoll& added = social.polls.push_back(std::move(poll));
    while (social.polls.size() > SocialLimits::MaxPolls)
        social.polls.erase(0);
    return &added;
}

}  // namespace

void AfterMatch(SaveData& data, const PlayerPostFacts& match) {
    const int day = match.day;
    if (match.watched || FirstOf(data.player.social.polls, [day](const SocialPoll& poll) {
            return poll.kind == Match && poll.matchDay == day;
        }))
        return;
    constexpr float kForgiven = 6;  // below it the same people tear him apart
    const float score = match.minutes < 1 || match.rating < kForgiven
                            ? kNoScore
                            : match.rating * 10 + static_cast<float>(match.goals * 6) +
                                  static_cast<float>(match.assists * 4);
    SocialPoll* poll = Open(data, Match, data.career.clubId, score, &match);
    if (!poll) return;
    poll->context = match.opponentId;
    poll->matchDay = day;
}

void NewMonth(SaveData& data, int month, float form) {
    SocialState& social = data.player.social;
    const int before = std::exchange(social.pollMonth, month);
    if (before == month) return;
    const bool played = std::exchange(social.playedSinceVote, false);
    if (before == 0) return;  // the first month has nothing behind it
    Open(data, Month, data.career.clubId, played && form > 0 ? form * 10 : kNoScore);
}

void EndOfSeason(SaveData& data, const SeasonRecord& season) {
    const std::string label = std::to_string(season.season);
    if (FirstOf(data.player.social.polls, [&](const SocialPoll& poll) {
            return poll.kind == Season && poll.context == label;
        }))
        return;
    float score = kNoScore;
    if (season.matches > 0)
        score = season.AverageRating() * 10 +
                static_cast<float>(std::min(20, season.goals + season.assists / 2));
    if (SocialPoll* poll = Open(data, Season, season.clubId, score)) poll->context = label;
}

// ---- Results ----

size_t Winner(const SocialPoll& poll) {
    return static_cast<size_t>(std::max_element(poll.shares.begin(), poll.shares.end()) -
                               poll.shares.begin());
}

int Votes(const SocialPoll& poll, int views) {
    return std::min(poll.votes, views / 2);  // at most every other one votes
}

void Resolve(SaveData& data) {
    SocialState& social = data.player.social;
    for (SocialPoll& poll : social.polls) {
        if (poll.resolved || poll.week >= data.career.weeksLived) continue;
        poll.resolved = true;
        if (poll.hero < 0 || poll.shares.empty() || Winner(poll) != static_cast<size_t>(poll.hero))
            continue;
        SocialService::AddFollowersShare(data.player, 0.02, 50);
        HeroPostService::Offer(
            data, {.kind = HeroPostKind::Award, .refId = std::string(Award(poll.kind))});
    }
}

void Vote(SocialState& social, size_t poll, int candidate) {
    if (poll >= social.polls.size()) return;
    SocialPoll& asked = social.polls[poll];
    if (asked.vote >= 0 || asked.resolved || candidate < 0 ||
        candidate >= static_cast<int>(asked.names.size()))
        return;
    asked.vote = candidate;
}

// ---- Texts ----

std::string ThanksText(const Newsroom& room, const SocialPoll& poll, const std::string& handle) {
    return L::F(room.Line("poll/Thanks", poll.vote + poll.week * 7), handle);
}

namespace {

constexpr const char* kPools[] = {"poll/Match", "poll/Month", "poll/Season"};

std::string Question(const Newsroom& room, const SocialPoll& poll) {
    const char* pool = kPools[std::clamp(poll.kind, 0, 2)];
    const std::string opponent =
        poll.kind == Match && !poll.context.empty() ? room.world.ClubName(poll.context) : "";
    std::string_view line = room.LineInTurn(pool, poll.week);
    if (opponent.empty() && line.find("{0}") != line.npos) line = room.Line(pool, 1);
    return L::F(line, opponent);
}

}  // namespace

NewsList FeedItems(const Newsroom& room) {
    NewsList items;
    const CareerState& career = room.data.career;
    int results = 0;  // each in its own words
    const StableList<SocialPoll>& polls = room.data.player.social.polls;
    for (size_t i = 0; i < polls.size(); ++i) {
        const SocialPoll& poll = polls[i];
        const int age = career.weeksLived - poll.week;
        if (age < 0 || age > 1 || poll.names.empty()) continue;
        NewsItem& item = items.emplace_back();
        const std::string& clubId = poll.clubId.empty() ? career.clubId : poll.clubId;
        item.author = clubId.empty() ? SocialAccounts::Outlet(career.countryId)
                                     : SocialAccounts::Club(clubId);
        item.scope = NewsScope::Near;
        item.weight = 1.05f;
        item.pollIndex = static_cast<int>(i);
        if (age == 0) {
            item.text = Question(room, poll);
            item.tag = L::T("ГОЛОСОВАНИЕ");
            continue;
        }
        item.text = L::F(room.LineInTurn("poll/Result", career.weeksLived, results++),
                         poll.names[std::min(Winner(poll), poll.names.size() - 1)]);
        item.tag = L::T("ИТОГИ");
    }
    return items;
}

}  // namespace SocialPolls
