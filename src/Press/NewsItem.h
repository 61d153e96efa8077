// A piece of news or a post, ready to be shown. It is made for one look at the news and never
// saved.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "Records/Social.h"
#include "Records/Statistics.h"

// How close it is to the hero.
enum class NewsScope { Near, Division, Country, Far };

// What the network tells apart: how loud it is, who speaks up about it, and its badge's colour.
enum class NewsKind { Other, Transfer, DealDone, DealOff, Record, GoldenBall, Column };

// What a club has to tell about its result or its place.
enum class ClubOccasion {
    None,
    Win,
    WinBig,
    WinDerby,
    WinStreak,
    Draw,
    DrawDerby,
    Loss,
    LossBig,
    LossDerby,
    LossStreak,
    TableUp,
    TableDown
};

enum class PlayerPostKind {
    None = -1,
    RivalJab,
    RivalRespect,
    RivalStart,
    MateCongrats,
    MateWin,
    MateLoss,
    MateDerby,
    MateTrophy,
    StarTransfer,
    StarRecord,
    StarAward,
    StarGeneric,
    StarHeroTrophy,
    ExMateMemory
};

// What the press wants with the hero.
enum class PressTone { None, Praise, Critique, Preview, Rumour };
enum class StormPost { None, Critique, Comeback };
enum class BrandMood { None, Neutral, Loved, Shady };  // of the fans, about a brand in a post

struct NewsItem {
    std::string text;
    std::string where;  // the line above it
    std::string tag;    // a badge in capitals
    NewsKind kind = NewsKind::Other;
    NewsScope scope = NewsScope::Far;
    int rank = 0;  // within its scope, the lowest first

    int playerId = 0;  // the world's player whom it is about
    std::string playerName, playerClubId;

    std::string author;  // an account's key
    float weight = 0;    // in the network; 0 until somebody sets it
    uint32_t seed = 0;   // of all that the network adds: figures, comments
    int place = 0;       // in the week's feed, for its comments

    int heroPost = -1;                   // the place of the hero's own post in his list
    std::optional<HeroPost> heroRef;     // that post, or an old one that is quoted
    bool ownMatch = false;               // his last match
    bool followed = false;               // told only because he follows its author
    std::optional<StatScope> statScope;  // of a column about him: which of his figures it opens
    std::string match;                   // its two clubs, when it tells their result
    std::string wonCup;                  // that his club or his country has won
    int outcome = 0;                     // for the club that it is about: 1 good, -1 bad
    ClubOccasion clubOccasion = ClubOccasion::None;
    PlayerPostKind playerPost = PlayerPostKind::None;
    int pollIndex = -1;
    StormPost stormPost = StormPost::None;
    PressTone pressPost = PressTone::None;
    BrandMood adPost = BrandMood::None;
};

using NewsList = std::vector<NewsItem>;
