#include "Flow/News/Social.h"

#include "Core/Localization.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Money.h"
#include "Flow/News/News.h"
#include "Hero/HeroLevel.h"
#include "Honours/MonthlyAwardService.h"
#include "Life/IncomeService.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Platform/Log.h"
#include "Press/HeroPast.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPress.h"
#include "Press/PlayerPosts.h"
#include "Press/SocialAds.h"
#include "Press/SocialMessages.h"
#include "Press/SocialMetrics.h"
#include "Press/SocialPolls.h"
#include "Press/SocialService.h"
#include "Press/SocialStorms.h"
#include "Season/CalendarService.h"
#include "Season/CupService.h"
#include "Season/SuperCupFormat.h"

namespace GameFlow {

// ---- A week ----

void GrowAudience(Career& career) {
    HeroPostService::Expire(career.data);
    SocialService::WeeklyGrowth(career.data);
    HeroPostService::FromCups(career.data);
    HeroPostService::FromPurchases(career.data, career.content.lifestyle);
    HeroPostService::TakeQueued(career.data);
}

// Everybody has something to say about the last match.
static void TalkOfMatch(Career& career, const PlayerPostFacts* facts) {
    const Newsroom room = NewsroomOf(career);
    career.Tell(SocialMessages::Weekly(room, facts,
                                       CalendarService::TransferWindowOpen(CalendarDate(career))));
    if (facts) SocialStorms::Weekly(career.data, *facts, career.content.balance);
    SocialAds::Weekly(room);
    if (facts) SocialPolls::AfterMatch(career.data, *facts);
}

static void FollowRaces(Career& career) {
    const Date today = TodaySaturday(career);
    const int month = MonthlyAwardService::Month(today);
    if (HeroPast::IsRaceDay(today)) {
        const WorldContext world = career.World();
        HeroPast::WeeklyRace(NewsroomOf(career), month,
                             MonthlyAwardService::CurrentRace(
                                 career.state.monthlyAwards, month,
                                 {world, career.content.balance, career.content.positions}));
    }
    int& voted = career.hero.social.pollMonth;
    const auto ofLast = [&](const MonthlyPerformance& one) { return one.month == voted; };
    if (voted > 0 && voted != month && !FirstOf(career.state.monthlyAwards.performances, ofLast))
        voted = month;  // in a winter break nobody was the best
    SocialPolls::NewMonth(career.data, month, SquadService::RecentForm(career.hero));
}

void WeeklyPolls(Career& career) {
    const Newsroom room = NewsroomOf(career);
    SocialPolls::Resolve(career.data);
    TalkOfMatch(career, PlayerPostFactsNow(career));
    HeroPress::WeeklyExpert(room);
    HeroPast::WeeklyYearAgo(room);
    HeroPast::WeeklyRumour(room);
    if (!IsOffseason(career)) return FollowRaces(career);
    career.hero.social.pollMonth = 0;
    if (!career.state.history.empty())
        SocialPolls::EndOfSeason(career.data, career.state.history.back());
}

// ---- What he reads ----

namespace {

struct KeptFeed {
    std::string key;
    SocialFeedView view;
};

// All that changes the feed. The news may change on any day of the week.
std::string FeedKey(const Career& career, const NewsList& news) {
    const SocialState& social = career.hero.social;
    const CareerState& state = career.state;
    const HeroPost last = social.posts.empty() ? HeroPost{} : social.posts.back();
    std::string key(Localization::Code(Localization::Current()));
    for (const std::string& account : social.subscriptions)
        key += "," + account;
    key += "|" + state.clubId;
    for (const int part :
         {state.weeksLived, static_cast<int>(social.posts.size()), last.week,
          static_cast<int>(last.kind), static_cast<int>(last.tone), state.lastMatchDay,
          social.storm.week, social.storm.comebackWeek, SocialAds::PublishedThisWeek(career.data)})
        key += "|" + std::to_string(part);
    for (const NewsItem& item : news)
        key += "\n" + item.text;
    return key;
}

}  // namespace

const SocialFeedView& SocialFeed(Career& career) {
    const Newsroom room = NewsroomOf(career);
    SocialService::EnsureSeeded(room);
    KeptFeed& kept = career.Kept<KeptFeed>();
    NewsList news = WeekNews(career);
    if (std::string key = FeedKey(career, news); key != kept.key) {
        std::string headline = news.empty() ? "" : HeadlineOf(career, news).text;
        kept.view = SocialFeedBuilder::Build(room, std::move(news), PlayerPostFactsNow(career));
        kept.view.headline = std::move(headline);
        kept.key = std::move(key);
    }
    return kept.view;
}

SocialProfileData HeroProfile(Career& career) {
    const Newsroom room = NewsroomOf(career);
    return SocialProfile::Build(career.data, [&](size_t post) {
        return SocialMetrics::For(HeroPostService::AsNews(room, post), room).likes;
    });
}

NewsList HeroPosts(Career& career, SocialHighlight highlight) {
    const Newsroom room = NewsroomOf(career);
    NewsList posts;
    for (const size_t post : SocialProfile::Filter(career.hero.social, highlight))
        posts.push_back(HeroPostService::AsNews(room, post));
    return posts;
}

// ---- What he does there ----

int64_t SponsorPostPay(Career& career, const SocialMessage& message) {
    const Newsroom room = NewsroomOf(career);
    if (!SocialAds::CanPublish(room, message)) return 0;
    return IncomeService::Net(SocialAds::Gross(room, message), MoneySource::Endorsement,
                              HomeCountryOfClub(career), career.content.balance, career.state);
}

bool AnswerMessage(Career& career, const SocialMessage& message, int answer) {
    StableList<SocialMessage>& messages = career.hero.social.messages;
    const int index = messages.IndexOf(&message);
    if (index < 0) {
        Log::Warning("Videduvor: сообщения уже нет в списке — ответ не принят");
        return false;
    }
    const auto net = [&career](int64_t gross) { return TakeEndorsement(career, gross); };
    const auto place = static_cast<size_t>(index);
    const bool post =
        message.kind == SocialMessageKind::Sponsor && answer == SocialMessages::Accept;
    const bool taken = post ? SocialAds::Publish(NewsroomOf(career), messages[place], net)
                            : SocialMessages::Answer(career.data, place, answer);
    if (taken) career.SaveSoon();
    return taken;
}

bool AnswerStorm(Career& career, StormAnswer answer) {
    if (!SocialStorms::Answer(career.data, answer, career.content.balance)) return false;
    career.SaveSoon();
    return true;
}

void VoteInPoll(Career& career, size_t poll, int candidate) {
    SocialPolls::Vote(career.hero.social, poll, candidate);
    career.SaveSoon();
}

void ReplyToPost(Career& career, const NewsItem& post, PlayerReplyTone tone) {
    PlayerPosts::Reply(career.hero.social, post, tone);
    career.SaveSoon();
}

void PublishHeroPost(Career& career, HeroPostTone tone) {
    HeroPostService::Publish(career.data, tone);
    career.SaveSoon();
}

void DismissHeroPost(Career& career) {
    HeroPostService::Dismiss(career.data);
    career.SaveSoon();
}

bool Subscribe(Career& career, const std::string& account) {
    if (!SocialService::Subscribe(career.hero.social, account)) return false;
    career.SaveSoon();
    return true;
}

void Unsubscribe(Career& career, const std::string& account) {
    SocialService::Unsubscribe(career.hero.social, account);
    career.SaveSoon();
}

// ---- What happens to him ----

void HearOfClubMatch(Career& career, const MatchInPlay& match, const MatchResult& result) {
    const ScoreSheet sheet = SheetOf(career, match);
    const bool derby = career.World().IsDerby(career.state.clubId, match.opponentId);
    const bool isFinal =
        sheet.tie && (SuperCupService::IsSuperCup(sheet.cup) || CupService::IsFinal(sheet.cup));
    HearOfMatch(career, match.opponentId, result, {derby, isFinal});
    if (match.League())
        HeroPress::OnLeagueMatch(NewsroomOf(career), result.rating, result.minutes,
                                 sheet.fixture->round);
    HeroPostService::FromMatch(career.data, result, derby || sheet.cup, match.opponentId);
    HeroPostService::FromClubMatch(career.data, result, derby, match.opponentId);
}

void PostAboutSigning(Career& career, bool moves, const ContractOffer& offer) {
    using enum HeroPostKind;
    const std::string& club = career.state.clubId;
    if (!moves) {
        if (!offer.isLoan) HeroPostService::Offer(career.data, {.kind = Renewal, .refId = club});
        return;
    }
    SocialService::OnMove(NewsroomOf(career), club);
    // Whom a club buys after his loan stays there: everybody knows him.
    const HeroPostKind kind = offer.isLoan ? Loan : offer.isLoanBuyout ? Renewal : Transfer;
    HeroPostService::Offer(career.data, {.kind = kind, .refId = club});
    HeroPostService::OnJoinClub(career.data, club);
}

}  // namespace GameFlow
