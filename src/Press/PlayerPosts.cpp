#include "Press/PlayerPosts.h"

#include <algorithm>
#include <set>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/Newsroom.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialService.h"
#include "World/ScorerService.h"

// As the pools of lines are called.
ENUM_NAMES(PlayerPostKind, None, RivalJab, RivalRespect, RivalStart, MateCongrats, MateWin,
           MateLoss, MateDerby, MateTrophy, StarTransfer, StarRecord, StarAward, StarGeneric,
           StarHeroTrophy, ExMateMemory)
ENUM_NAMES(PlayerReplyTone, Thanks, Humor, Jab)

namespace PlayerPosts {

using enum PlayerPostKind;

bool IsRival(PlayerPostKind kind) {
    return kind == RivalJab || kind == RivalRespect || kind == RivalStart;
}

const PersonMemory* FormerMate(const CareerState& career, std::string_view teammate) {
    const PersonMemory* last = nullptr;
    for (const PersonMemory& person : career.people)
        if (person.role == PersonRole::Teammate && !person.name.empty() &&
            !LoanContractService::IsHisClub(career, person.clubId) &&
            person.name != career.rival.name && person.name != teammate &&
            (!last || person.toSeason > last->toSeason))
            last = &person;
    return last;
}

namespace {

constexpr size_t kPerWeek = 3, kStarsPerWeek = 2;

struct Person {
    int id = 0;
    std::string name, clubId;
};
Person From(const ScorerState& player) {
    return {player.id, player.name, player.clubId};
}

bool IsOfMatch(PlayerPostKind kind) {
    return IsRival(kind) || kind == MateCongrats || kind == MateWin || kind == MateLoss ||
           kind == MateDerby;
}

// The season's week in which an old team-mate writes.
int MemoryWeek(int season) {
    return static_cast<int>(static_cast<uint32_t>(season) * 2654435761u % 20) + 8;
}

PlayerPostKind StarKind(const NewsItem& news) {
    using enum NewsKind;
    if (news.kind == Transfer || news.kind == DealDone) return StarTransfer;
    if (news.kind == Record) return StarRecord;
    return news.kind == GoldenBall ? StarAward : StarGeneric;
}

class Week {
public:
    Week(const Newsroom& room, const PlayerPostFacts* lastMatch)
        : room(room),
          match(lastMatch),
          career(room.data.career),
          social(room.data.player.social),
          random(SocialAccounts::Chance(SocialAccounts::Seed(career.weeksLived, "players", 0, 0))),
          handle(SocialService::SocialHandle(social.handle)) {}

    NewsList Build(const NewsList& news) {
        WriteRival();
        WriteMate();
        if (HasRoom() && WonTrophy()) WriteBeatenStar();
        if (HasRoom() && career.week == MemoryWeek(career.season)) WriteFormerMate();
        WriteStars(news);
        return std::move(posts);
    }

private:
    bool HasRoom() const { return posts.size() < kPerWeek; }

    // With his club: what he wins with his country none of them has won.
    bool WonTrophy() const {
        if (room.data.world.heroPress.lastMatch.day == 0) return false;  // he is new here
        const auto now = [this](const HeroPost& post) {
            return post.kind == HeroPostKind::Trophy && post.week == career.weeksLived &&
                   !room.data.world.FindNationCup(post.refId);
        };
        return now(social.pending) || FirstOf(social.posts, now);
    }

    // His own dressing room talks of the match, and the others of the week: what they wrote stays
    // when another match comes in between.
    std::string Text(PlayerPostKind kind) const {
        const auto before = std::count_if(posts.begin(), posts.end(), [kind](const NewsItem& post) {
            return post.playerPost == kind;
        });
        return L::F(room.LineInTurn("player/" + std::string(NameOf(kind)),
                                    IsOfMatch(kind) ? match->day : career.weeksLived,
                                    static_cast<int>(before)),
                    handle);
    }

    void Write(PlayerPostKind kind, std::string author, float weight, const Person& person = {}) {
        std::string text = Text(kind);
        NewsItem& post = posts.emplace_back();
        post.text = std::move(text);
        post.author = std::move(author);
        post.scope = NewsScope::Near;
        post.weight = weight;
        post.playerPost = kind;
        // He may answer the same man after each of two matches.
        if (IsOfMatch(kind))
            post.seed = SocialAccounts::Seed(match->day, post.author, 0, person.id);
        if (person.id < 1) return;
        post.playerId = person.id;
        post.playerName = person.name;
        post.playerClubId = person.clubId;
    }

    // ---- His own dressing room ----

    // One of the two came on for the other; but nobody does for a man sent off.
    bool RivalPlayed() const {
        const auto exit = static_cast<MatchExit>(match->exit);
        const int last = exit == MatchExit::Full ? MatchMinutes::FullTime : match->leftMinute;
        return match->minutes < last || (exit != MatchExit::Full && exit != MatchExit::SentOff);
    }

    // Where the hero doesn't start, the rival has waited for no chance.
    bool RivalStarts() const {
        return career.lastLeagueRole == SquadRole::Substitute ||
               career.lastLeagueRole == SquadRole::Bench;
    }

    void WriteRival() {
        const RivalState& rival = career.rival;
        if (!match || !rival.Exists() || rival.IsInjured()) return;
        const bool bad = match->rating > 0 && match->rating < 6;
        const bool good = match->rating >= 8 || match->goals > 0;
        if (match->minutes > 0 && !bad && !good) return;
        const bool played = RivalPlayed();
        if (played && RivalStarts()) return;
        Write(played ? RivalStart
              : bad  ? RivalJab
                     : RivalRespect,
              SocialAccounts::Player(rival.name), 1.1f);
    }

    PlayerPostKind MateKind() {
        if (WonTrophy()) return MateTrophy;
        if (!match) return None;
        if (match->minutes > 0 && match->goals > 0) return MateCongrats;
        if (match->outcome > 0) return match->derby ? MateDerby : MateWin;
        return match->outcome < 0 && random.Next(2) == 0 ? MateLoss : None;
    }

    void WriteMate() {
        std::vector<const ScorerState*> mates;
        for (const ScorerState* player : ScorerService::SquadOf(room.data.world, career.clubId))
            if (!player->name.empty() && player->name != career.rival.name) mates.push_back(player);
        if (mates.empty()) return;
        const ScorerState& mate = *random.OneOf(mates);
        mateName = mate.name;
        if (const PlayerPostKind kind = MateKind(); kind != None)
            Write(kind, SocialAccounts::Player(mate.name), 1.0f, From(mate));
    }

    // ---- Everybody else ----

    void WriteBeatenStar() {
        const LeagueState* division = room.world.DivisionOfClub(career.clubId);
        // Those of a division that his club has just reached were not beaten by it.
        const bool risen = career.offseasonWeeksLeft > 0 && !career.history.empty() &&
                           career.history.back().promoted;
        if (!division || risen) return;
        std::vector<const ScorerState*> stars;
        for (const ScorerState* player : ScorerService::TopScorers(room.data.world, *division, 8))
            if (!player->name.empty() && player->clubId != career.clubId && stars.size() < 3)
                stars.push_back(player);
        if (stars.empty()) return;
        const ScorerState& star = *random.OneOf(stars);
        heard.insert(star.name);
        Write(StarHeroTrophy, SocialAccounts::Star(star.name), 1.0f, From(star));
    }

    // Whoever has stopped or come after him has no new team to tell of him.
    bool PlaysElsewhere(const PersonMemory& mate) const {
        return FirstOf(room.data.world.scorers, [&](const ScorerState& player) {
            return player.name == mate.name && player.clubId != career.clubId;
        });
    }

    void WriteFormerMate() {
        const PersonMemory* mate = FormerMate(career, mateName);
        if (!mate || !PlaysElsewhere(*mate)) return;
        heard.insert(mate->name);
        Write(ExMateMemory, SocialAccounts::Player(mate->name), 0.9f);
    }

    void WriteStars(const NewsList& news) {
        std::vector<const NewsItem*> loudest;
        for (const NewsItem& item : news)
            if (!item.playerName.empty()) loudest.push_back(&item);
        std::stable_sort(loudest.begin(), loudest.end(), [](const NewsItem* a, const NewsItem* b) {
            return a->weight > b->weight;
        });
        size_t written = 0;
        for (const NewsItem* item : loudest) {
            if (!HasRoom() || written == kStarsPerWeek) return;
            if (item->playerName == career.rival.name || !heard.insert(item->playerName).second ||
                item->playerName == mateName || item->playerClubId == career.clubId)
                continue;
            const PlayerPostKind kind = StarKind(*item);
            if (kind == StarGeneric && item->weight < 1) continue;
            Write(kind, SocialAccounts::Star(item->playerName), 0.95f,
                  {item->playerId, item->playerName, item->playerClubId});
            ++written;
        }
    }

    const Newsroom& room;
    const PlayerPostFacts* match;
    const CareerState& career;
    const SocialState& social;
    Random random;
    std::string handle, mateName;
    std::set<std::string> heard;  // stars and old friends
    NewsList posts;
};

std::string ReplyKey(const NewsItem& post) {
    return std::to_string(post.seed) + ":";
}

}  // namespace

NewsList Build(const Newsroom& room, const NewsList& news, const PlayerPostFacts* lastMatch) {
    return Week(room, lastMatch).Build(news);
}

// ---- His answer ----

std::optional<PlayerReplyTone> ReplyOf(const SocialState& social, const NewsItem& post) {
    const std::string key = ReplyKey(post);
    for (const std::string& reply : social.replies) {
        if (!reply.starts_with(key)) continue;
        const std::string_view tone = std::string_view(reply).substr(key.size());
        if (tone.size() == 1 && tone[0] >= '0' && tone[0] <= '2')
            return static_cast<PlayerReplyTone>(tone[0] - '0');
    }
    return std::nullopt;
}

bool CanReply(const SocialState& social, const NewsItem& post) {
    constexpr PlayerPostKind kOpen[] = {RivalJab, RivalRespect, MateCongrats, MateTrophy};
    return Contains(kOpen, post.playerPost) && !ReplyOf(social, post);
}

void Reply(SocialState& social, const NewsItem& post, PlayerReplyTone tone) {
    if (!CanReply(social, post)) return;
    social.replies.push_back(ReplyKey(post) + std::to_string(static_cast<int>(tone)));
    if (social.replies.size() > SocialLimits::MaxReplies)
        social.replies.erase(social.replies.begin());
}

std::string ReplyText(const Newsroom& room, const NewsItem& post, PlayerReplyTone tone) {
    const std::string pool = std::string("reply/") +
                             (IsRival(post.playerPost) ? "Rival/" : "Friend/") +
                             std::string(NameOf(tone));
    const int turn = static_cast<int>(post.seed % 997);
    // The other lines answer praise for a goal. A cup the two have won together.
    constexpr int kToCup[][2] = {{0, 1}, {0, 0}, {1, 2}};
    const bool cup = post.playerPost == MateTrophy;
    return L::F(room.Line(pool, cup ? kToCup[static_cast<size_t>(tone)][turn % 2] : turn),
                Text::Surname(SocialAccounts::PlayerName(post.author)));
}

std::string ToneLabel(PlayerReplyTone tone) {
    constexpr const char* kLabels[] = {"Поблагодарить", "С юмором", "Подколоть в ответ"};
    return L::T(kLabels[static_cast<size_t>(tone)]);
}

}  // namespace PlayerPosts
