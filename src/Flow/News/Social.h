// The hero in the network: what a week brings there, and what he does on its pages.
#pragma once

#include <cstdint>
#include <string>

#include "Press/NewsItem.h"
#include "Press/SocialFeedBuilder.h"
#include "Press/SocialProfile.h"

struct Career;
struct ContractOffer;
struct MatchInPlay;
struct MatchResult;
enum class PlayerReplyTone;

namespace GameFlow {

// ---- A week ----
void GrowAudience(Career& career);  // and what the week gives him to write about
void WeeklyPolls(Career& career);   // once the next week has begun

// ---- What he reads ----
// It is built anew when something in it has changed, and holds until the next call.
const SocialFeedView& SocialFeed(Career& career);
SocialProfileData HeroProfile(Career& career);
NewsList HeroPosts(Career& career, SocialHighlight highlight);  // the newest first

// ---- What he does there; false when it can't be done ----
bool AnswerMessage(Career& career, const SocialMessage& message, int answer);
// What it brings him after tax and commission; 0 when it is no offer.
int64_t SponsorPostPay(Career& career, const SocialMessage& message);
bool AnswerStorm(Career& career, StormAnswer answer);
void VoteInPoll(Career& career, size_t poll, int candidate);
void ReplyToPost(Career& career, const NewsItem& post, PlayerReplyTone tone);
void PublishHeroPost(Career& career, HeroPostTone tone);
void DismissHeroPost(Career& career);
bool Subscribe(Career& career, const std::string& account);
void Unsubscribe(Career& career, const std::string& account);

// ---- What others do, and he may write about ----
void HearOfClubMatch(Career& career, const MatchInPlay& match, const MatchResult& result);
void PostAboutSigning(Career& career, bool moves, const ContractOffer& offer);

}  // namespace GameFlow
