#include "Press/FanComments.h"

#include <algorithm>
#include <set>

#include "Core/L.h"
#include "Hero/InjuryService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/FanNames.h"
#include "Press/NewsItem.h"
#include "Press/Newsroom.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialAccounts.h"
#include "Press/SocialMetrics.h"
#include "Press/SocialPolls.h"
#include "Press/SocialService.h"
#include "Press/SocialStorms.h"

// As the pools of lines are called.
ENUM_NAMES(FanMood, WorldNeutral, Surprise, ClubJoy, ClubAnger, HeroPraise, HeroCritique, HeroWarm,
           HeroSupport, Banter, TeamLove, StarHype, RivalFire, Storm, StormSnap, AdLoved, AdNeutral,
           AdShady, ClubWin, ClubWinBig, ClubWinDerby, ClubWinStreak, ClubDraw, ClubDrawDerby,
           ClubLoss, ClubLossBig, ClubLossDerby, ClubLossStreak, ClubTableUp, ClubTableDown,
           HeroGoal, HeroTrophy, HeroAward, HeroTransfer, HeroLoan, HeroFirstCap, HeroInjury,
           HeroFinalLost, HeroRelegated, HeroMilestone, HeroDerby, HeroFirstGoal, HeroRenewal,
           HeroCaptain, HeroComeback, HeroNationalGoal, HeroRecord, MatchHype, TransferTalk,
           HeroClubApps, HeroCareerGoals, HeroSeason, HeroSeasonPoor, HeroFormerClub, HeroPurchase,
           HeroCharity, HeroFarewell, HeroRetirement)

namespace FanComments {

using enum FanMood;

std::optional<FanMood> KindMood(HeroPostKind kind) {
    using Kind = HeroPostKind;
    switch (kind) {
        case Kind::Brace:
        case Kind::DecisiveGoal:
        case Kind::HatTrick:
            return HeroGoal;
        case Kind::Trophy:
            return HeroTrophy;
        case Kind::Award:
            return HeroAward;
        case Kind::Transfer:
            return HeroTransfer;
        case Kind::Loan:
            return HeroLoan;
        case Kind::FirstCap:
            return HeroFirstCap;
        case Kind::Injury:
            return HeroInjury;
        case Kind::FinalLost:
            return HeroFinalLost;
        case Kind::Relegated:
            return HeroRelegated;
        case Kind::Milestone:
            return HeroMilestone;
        case Kind::DerbyGoal:
        case Kind::DerbyWin:
            return HeroDerby;
        case Kind::FirstClubGoal:
            return HeroFirstGoal;
        case Kind::Renewal:
            return HeroRenewal;
        case Kind::Captain:
            return HeroCaptain;
        case Kind::Comeback:
            return HeroComeback;
        case Kind::NationalGoal:
            return HeroNationalGoal;
        case Kind::Record:
            return HeroRecord;
        case Kind::ClubApps:
            return HeroClubApps;
        case Kind::CareerGoals:
            return HeroCareerGoals;
        case Kind::SeasonSummary:
            return HeroSeason;
        case Kind::SeasonSummaryPoor:
            return HeroSeasonPoor;
        case Kind::FormerClub:
        case Kind::FormerClubLoss:
            return HeroFormerClub;
        case Kind::Purchase:
            return HeroPurchase;
        case Kind::Charity:
            return HeroCharity;
        case Kind::Farewell:
            return HeroFarewell;
        case Kind::Retirement:
            return HeroRetirement;
        case Kind::None:
        case Kind::NationalFarewell:
            return std::nullopt;
    }
    return std::nullopt;
}

namespace {

// Whom or what the thread is about, and how its fans feel.
struct Subject {
    FanMood mood = WorldNeutral;
    std::string name;
};

class Thread {
public:
    Thread(const Newsroom& room, const NewsItem& item, const PostFigures& figures)
        : room(room),
          item(item),
          figures(figures),
          social(room.data.player.social),
          random(Random(static_cast<int32_t>(item.seed * 99338871u & 0x7FFFFFFFu))) {}

    std::vector<FanComment> Write() {
        const bool critique = item.stormPost == StormPost::Critique;
        if (figures.comments < 1 && !(critique && !StormReply().empty())) return {};
        count = std::min(figures.comments, critique ? 5 : 3);
        if (item.heroRef && !IsMemory()) kind = item.heroRef->kind;
        subject = Feel();
        if (critique) PinStormReply();
        if (item.playerPost != PlayerPostKind::None) PinReply();
        if (item.pollIndex >= 0) PinThanks();
        for (int i = 0; i < count; ++i)
            AddComment(i);
        ShareLikes();
        return std::move(comments);
    }

private:
    // ---- The mood ----

    // He quotes what he wrote a year ago: nobody wishes him well for it now.
    bool IsMemory() const { return item.heroPost < 0; }

    Subject FeelAboutHeroPost(const HeroPost& post) {
        const std::string& name = room.data.player.lastName;
        switch (post.tone) {
            case HeroPostTone::Bold:
                if (post.form >= 7.0f) return {HeroPraise, name};
                if (post.form > 0 && post.form < 6.5f) return {HeroCritique, name};
                return {random.Next(2) == 1 ? HeroCritique : HeroPraise, name};
            case HeroPostTone::ToFans:
                return {HeroWarm, name};
            case HeroPostTone::BackTeam:
            case HeroPostTone::TakeBlame:
                return {HeroSupport, name};
            default:
                return {
                    post.kind == HeroPostKind::Retirement || post.kind == HeroPostKind::Milestone
                        ? HeroWarm
                        : HeroPraise,
                    name};
        }
    }

    Subject FeelAboutPlayerPost() {
        using enum PlayerPostKind;
        const std::string club = ClubName(room.data.career.clubId);
        switch (item.playerPost) {
            case RivalJab:
                return {Banter, ""};
            case RivalRespect:
            case RivalStart:
                return {RivalFire, ""};
            case MateCongrats:
            case MateWin:
            case MateDerby:
            case MateTrophy:
                return {TeamLove, club};
            case MateLoss:
                return {ClubAnger, club};
            default:
                return {StarHype, Surname()};
        }
    }

    Subject Feel() {
        const std::string& hero = room.data.player.lastName;
        if (item.heroRef)
            return IsMemory() ? Subject{HeroWarm, hero} : FeelAboutHeroPost(*item.heroRef);
        if (item.pressPost == PressTone::Preview && InjuryService::IsInjured(room.data.player))
            return {MatchHype, ""};  // nobody asks him to score
        if (item.pressPost != PressTone::None)
            return {item.pressPost == PressTone::Praise     ? HeroPraise
                    : item.pressPost == PressTone::Critique ? HeroCritique
                    : item.pressPost == PressTone::Rumour   ? TransferTalk
                                                            : MatchHype,
                    hero};
        if (item.adPost != BrandMood::None)
            return {item.adPost == BrandMood::Loved   ? AdLoved
                    : item.adPost == BrandMood::Shady ? AdShady
                                                      : AdNeutral,
                    hero};
        if (item.stormPost != StormPost::None)
            return {item.stormPost == StormPost::Critique ? Storm : HeroPraise, hero};
        if (item.pollIndex >= 0)
            return {TeamLove, ClubName(std::string(SocialAccounts::ClubOf(item.author)))};
        if (item.playerPost != PlayerPostKind::None) return FeelAboutPlayerPost();
        return FeelAboutClub();
    }

    Subject FeelAboutClub() {
        const std::string author(SocialAccounts::ClubOf(item.author));
        if (item.clubOccasion != ClubOccasion::None)
            return {static_cast<FanMood>(static_cast<int>(ClubWin) - 1 +
                                         static_cast<int>(item.clubOccasion)),
                    ClubName(author.empty() ? room.data.career.clubId : author)};
        if (!author.empty() && item.outcome != 0)
            return {item.outcome > 0 ? ClubJoy : ClubAnger, ClubName(author)};
        return {random.Next(3) == 0 ? Surprise : WorldNeutral, ""};
    }

    std::string ClubName(const std::string& clubId) const {
        return clubId.empty() ? "" : room.world.ClubName(clubId);
    }
    std::string Surname() const { return Text::Surname(SocialAccounts::PlayerName(item.author)); }

    // ---- Pinned answers of the hero ----

    std::string StormReply() const {
        const SocialStorm* storm = SocialStorms::Current(room.data);
        return storm ? SocialStorms::HeroReplyText(room, *storm) : std::string();
    }

    void Pin(std::string nick, std::string text, int part) {
        used.insert(nick);
        comments.push_back({std::move(nick), std::move(text), std::max(1, figures.likes / part)});
    }

    void PinStormReply() {
        const std::string reply = StormReply();
        if (reply.empty()) return;
        Pin(social.handle, reply, 5);
        const bool snapped = social.storm.answer == StormAnswer::Snap;
        subject.mood = snapped ? StormSnap : HeroSupport;
        if (!snapped) count = std::min(count, 3);
    }

    void PinReply() {
        const auto tone = PlayerPosts::ReplyOf(social, item);
        if (!tone) return;
        replied = true;
        Pin(social.handle, PlayerPosts::ReplyText(room, item, *tone), 6);
        const bool thanks = *tone == PlayerReplyTone::Thanks;
        if (thanks || PlayerPosts::IsRival(item.playerPost))  // else they love the team as before
            subject = {thanks ? HeroWarm : Banter, room.data.player.lastName};
    }

    // The player whom the user voted for says thank you.
    void PinThanks() {
        if (item.pollIndex >= static_cast<int>(social.polls.size())) return;
        const SocialPoll& poll = social.polls[static_cast<size_t>(item.pollIndex)];
        if (poll.week >= room.data.career.weeksLived || poll.vote < 0 || poll.vote == poll.hero ||
            poll.vote >= static_cast<int>(poll.names.size()))
            return;
        const std::string& name = poll.names[static_cast<size_t>(poll.vote)];
        const std::string hero = SocialService::SocialHandle(social.handle);
        Pin(SocialService::Handle(name, ""), SocialPolls::ThanksText(room, poll, hero), 8);
    }

    // ---- Comments ----

    FanMood MoodOf(int index, bool& aboutEvent) {
        const auto event = KindMood(kind);
        aboutEvent = event && !replied && subject.mood != HeroCritique && index % 2 == 0;
        if (aboutEvent) return *event;
        if (index > 0 && subject.mood == Surprise && random.Next(4) == 0) return WorldNeutral;
        return subject.mood;
    }

    // Week by week his posts walk through the pools, so that each finds other words. Counting them
    // would end with the fortieth: older ones are forgotten.
    size_t FirstLine(bool aboutEvent, size_t lines) {
        if (!item.heroRef || IsMemory()) return NextInFeed(lines);
        const int week = item.heroRef->week;
        const int line = aboutEvent ? eventComments++ + 2 * week : moodComments++ + 3 * week;
        return (static_cast<size_t>(line) + EarlierThatWeek() * lines / 3) % lines;
    }

    // After a midweek match he may write again.
    size_t EarlierThatWeek() const {
        const size_t before = std::min(static_cast<size_t>(item.heroPost), social.posts.size());
        size_t earlier = 0;
        for (size_t i = 0; i < before; ++i)
            earlier += social.posts[i].week == item.heroRef->week;
        return earlier;
    }

    // Down the feed the posts of others share out a pool, in an order of their week: by chance
    // every third would repeat what stands under one of the three above.
    size_t NextInFeed(size_t lines) const {
        constexpr size_t kOrders[] = {61, 67, 71, 73, 79, 83, 89, 97};  // each visits all lines
        const auto week = static_cast<size_t>(room.data.career.weeksLived);
        const size_t number = 3 * static_cast<size_t>(item.place) + said.size() + 7 * week;
        return number * kOrders[week % std::size(kOrders)] % lines;
    }

    bool Fits(FanMood mood, std::string_view line) const {
        // Pool texts, compared: not shown.
        constexpr std::string_view kGetWell[] = {"Выздоравливай скорее.", "Возвращайся сильнее.",
                                                 "Ждём на поле."};
        constexpr std::string_view kBeforeReply[] = {"Ответишь?", "Жду ответку."};
        if (subject.name.empty() && line.find("{0}") != line.npos) return false;
        if (mood == HeroSupport && kind != HeroPostKind::Injury && Contains(kGetWell, line))
            return false;
        return !replied || !Contains(kBeforeReply, line);
    }

    void AddComment(int index) {
        bool aboutEvent = false;
        const FanMood mood = MoodOf(index, aboutEvent);
        const auto& lines = room.content.press.Of("fans/" + std::string(NameOf(mood)));
        if (lines.empty()) return;
        size_t line = FirstLine(aboutEvent, lines.size());
        for (size_t tries = 0; tries < lines.size(); ++tries) {
            if (Fits(mood, lines[line]) && said.insert(lines[line]).second) break;
            line = (line + 1) % lines.size();
        }
        std::string nick = FanNames::Nick(random.Next());
        if (!used.insert(nick).second) nick += std::to_string(index);
        comments.push_back({std::move(nick), L::F(lines[line], subject.name)});
    }

    void ShareLikes() {
        double likes = (random.NextDouble() * 0.015 + 0.005) * figures.likes;
        for (FanComment& comment : comments) {
            if (comment.likes > 0) continue;
            comment.likes = std::max(1, static_cast<int>(likes));
            likes *= random.NextDouble() * 0.3 + 0.3;
        }
    }

    const Newsroom& room;
    const NewsItem& item;
    const PostFigures& figures;
    const SocialState& social;
    Random random;
    int count = 0;
    HeroPostKind kind = HeroPostKind::None;  // of the hero's own post
    int eventComments = 0, moodComments = 0;
    Subject subject;
    bool replied = false;
    std::vector<FanComment> comments;
    std::set<std::string> used;       // nicknames
    std::set<std::string_view> said;  // lines
};

}  // namespace

std::vector<FanComment> For(const Newsroom& room, const NewsItem& item,
                            const PostFigures& figures) {
    return Thread(room, item, figures).Write();
}

}  // namespace FanComments
