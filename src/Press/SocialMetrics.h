// How loud a post is: views, likes and comments. Nothing of it is stored; the same post always has
// the same figures.
#pragma once

#include <string>
#include <string_view>

struct HeroPost;
struct NewsItem;
struct Newsroom;

struct PostFigures {
    int views = 0, likes = 0, comments = 0;
};

namespace SocialMetrics {

PostFigures For(const NewsItem& item, const Newsroom& room);
PostFigures Of(const NewsItem& item, float loudness);   // of anybody's post
PostFigures Hero(const NewsItem& item, int followers);  // of the hero's
float Loudness(std::string_view key, const Newsroom& room);
double OccasionFactor(const HeroPost& post);
double FormFactor(const HeroPost& post);

std::string Short(int count);  // "1,2 тыс"

}  // namespace SocialMetrics
