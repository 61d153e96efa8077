// What fans write under a post. The same post always has the same thread: the hero's own answer
// first, then comments in the mood of the occasion.
#pragma once

#include <optional>
#include <string>
#include <vector>

struct NewsItem;
struct Newsroom;
struct PostFigures;
enum class HeroPostKind;

struct FanComment {
    std::string nick, text;
    int likes = 0;
};

enum class FanMood {
    WorldNeutral,
    Surprise,
    ClubJoy,
    ClubAnger,
    HeroPraise,
    HeroCritique,
    HeroWarm,
    HeroSupport,
    Banter,
    TeamLove,
    StarHype,
    RivalFire,
    Storm,
    StormSnap,
    AdLoved,
    AdNeutral,
    AdShady,
    ClubWin,  // from here on in the order of ClubOccasion
    ClubWinBig,
    ClubWinDerby,
    ClubWinStreak,
    ClubDraw,
    ClubDrawDerby,
    ClubLoss,
    ClubLossBig,
    ClubLossDerby,
    ClubLossStreak,
    ClubTableUp,
    ClubTableDown,
    HeroGoal,
    HeroTrophy,
    HeroAward,
    HeroTransfer,
    HeroLoan,
    HeroFirstCap,
    HeroInjury,
    HeroFinalLost,
    HeroRelegated,
    HeroMilestone,
    HeroDerby,
    HeroFirstGoal,
    HeroRenewal,
    HeroCaptain,
    HeroComeback,
    HeroNationalGoal,
    HeroRecord,
    MatchHype,
    TransferTalk,
    HeroClubApps,
    HeroCareerGoals,
    HeroSeason,
    HeroSeasonPoor,
    HeroFormerClub,
    HeroPurchase,
    HeroCharity,
    HeroFarewell,
    HeroRetirement
};

namespace FanComments {

std::vector<FanComment> For(const Newsroom& room, const NewsItem& item, const PostFigures& figures);
std::optional<FanMood> KindMood(HeroPostKind kind);  // what fans say about the event itself

}  // namespace FanComments
