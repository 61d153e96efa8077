// What other footballers write: the rival for his place, a team-mate, a star, somebody he used to
// play with. The hero may answer some of them, once.
#pragma once

#include <optional>
#include <string>

#include "Press/NewsItem.h"

struct CareerState;
struct Newsroom;
struct PersonMemory;
struct PlayerPostFacts;

enum class PlayerReplyTone { Thanks, Humor, Jab };

namespace PlayerPosts {

// Of the week; at most three. They react to its news.
NewsList Build(const Newsroom& room, const NewsList& news, const PlayerPostFacts* lastMatch);
// Whom he parted from last; nobody when he remembers none.
const PersonMemory* FormerMate(const CareerState& career, std::string_view teammate = {});
bool IsRival(PlayerPostKind kind);

// ---- His answer ----
std::optional<PlayerReplyTone> ReplyOf(const SocialState& social, const NewsItem& post);
bool CanReply(const SocialState& social, const NewsItem& post);
void Reply(SocialState& social, const NewsItem& post, PlayerReplyTone tone);
std::string ReplyText(const Newsroom& room, const NewsItem& post, PlayerReplyTone tone);
std::string ToneLabel(PlayerReplyTone tone);

}  // namespace PlayerPosts
