// What the pages of the network are lettered with. Each is shown through L::T.
#pragma once

#include <string>
#include <string_view>

enum class HeroPostTone;
enum class SocialHighlight;

namespace SocialLabels {

constexpr std::string_view App = "Videduvor";
constexpr std::string_view ForYou = "Лента", Following = "Подписки", You = "Профиль",
                           Outlets = "Издания", Trending = "В тренде", Messages = "Сообщения";

constexpr std::string_view Follow = "Подписаться", Followed = "Ты подписан",
                           Unfollow = "Отписаться", Followers = "Подписчики",
                           EmptyFollowing = "Подпишись на издания — их посты будут здесь",
                           Quiet = "Пока тихо: лента наполнится, когда мир сыграет тур.",
                           TooMany = "Отпишись от кого-нибудь: подписок не больше 30";

constexpr std::string_view NewOccasion = "Есть повод для поста", Publish = "Опубликовать",
                           DontPublish = "Не публиковать", Comments = "Комментарии",
                           Reply = "Ответить:";

constexpr std::string_view Posts = "Публикации", Pinned = "Закреплено",
                           Growth = "Подписчики по сезонам", TotalLikes = "Всего лайков",
                           AllPosts = "Все";

constexpr std::string_view TrendYou = "Ты в тренде!", TrendPublications = "публикаций: {0}",
                           TrendPlayer = "Игрок", TrendClub = "Клубная тема";

constexpr std::string_view PollYou = "ты", PollVotes = "голосов: {0}",
                           PollUntil = "итоги на следующей неделе",
                           PollCounted = "твой голос учтён";

constexpr std::string_view NoMessages = "Пока никто не написал", YouAnswered = "Твой ответ";

std::string Highlight(SocialHighlight highlight);
std::string Tone(HeroPostTone tone);  // empty for none

}  // namespace SocialLabels
