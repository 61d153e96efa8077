// What the papers write this week, with the hero in front; and the last match of his, which
// everybody talks about until the next one.
#pragma once

#include <string>

#include "Platform/Date.h"
#include "Press/NewsItem.h"
#include "Press/Newsroom.h"

struct Career;
struct MatchResult;

namespace GameFlow {

Newsroom NewsroomOf(const Career& career);

NewsList WeekNews(Career& career);
// What the hub tells of them: the first that it hasn't told in another week. A summer and a winter
// have the same news for weeks.
const NewsItem& HeadlineOf(Career& career, const NewsList& news);
void CaptureNews(Career& career);  // before a week's matches

// ---- His last match ----
struct MatchStage {
    bool derby = false, isFinal = false;
};
void HearOfMatch(Career& career, const std::string& opponentId, const MatchResult& result,
                 MatchStage stage);
// The tie that it belongs to is over.
void HearOfTie(Career& career, bool won);
// He watched his club's last league match.
void HearFromBench(Career& career, Date day);
void HearOfFriendly(Career& career, const std::string& opponentId, const MatchResult& result);
const PlayerPostFacts* PlayerPostFactsNow(const Career& career);  // none when it is long ago

}  // namespace GameFlow
