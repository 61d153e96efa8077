#include "Flow/News/News.h"

#include <algorithm>
#include <array>
#include <iterator>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Hero/VoiceService.h"
#include "Life/OriginVoices.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/HeroPast.h"
#include "Press/HeroPress.h"
#include "Press/LeagueRuns.h"
#include "Press/NewsService.h"
#include "Press/SocialAccounts.h"

namespace GameFlow {

Newsroom NewsroomOf(const Career& career) {
    return {career.content, career.data};
}

void CaptureNews(Career& career) {
    NewsService::Capture(career.data, career.World());
}

// ---- His last match ----

// Before the next big match, which may come in three days, his father finds other words.
static void RememberFather(Career& career, const PlayerPostFacts& match) {
    if (const OriginDef* origin = PlayerOrigin(career); origin && (match.derby || match.isFinal))
        OriginVoices::FindOtherWords(career.state, *origin, VoiceCue::Billboard);
}

static std::vector<std::string> ScorersAndProviders(const std::vector<GoalCredit>& goals) {
    std::vector<std::string> names;
    for (const auto part : {&GoalCredit::scorer, &GoalCredit::assist})
        for (const GoalCredit& goal : goals)
            if (const std::string& name = goal.*part; !name.empty() && !Contains(names, name))
                names.push_back(name);
    return names;
}

void HearOfMatch(Career& career, const std::string& opponentId, const MatchResult& result,
                 MatchStage stage) {
    PlayerPostFacts& facts = career.data.world.heroPress.lastMatch;
    facts = {};
    facts.day = career.state.lastMatchDay;
    facts.opponentId = opponentId;
    facts.minutes = result.minutes;
    facts.goals = result.playerGoals;
    facts.assists = result.playerAssists;
    facts.mates = ScorersAndProviders(result.teamGoals);
    facts.rating = result.rating;
    facts.xp = result.xp;
    facts.teamScore = result.teamScore;
    facts.opponentScore = result.opponentScore;
    facts.outcome = result.Won() ? 1 : result.Lost() ? -1 : 0;
    facts.derby = stage.derby;
    facts.isFinal = stage.isFinal;
    facts.exit = static_cast<int>(result.exit);
    facts.leftMinute = result.leftMinute;
    facts.tired = result.subbedForFatigue;
    facts.sentOff = result.SentOff() && !result.redForDenial;
    facts.shootoutMiss = result.penalties && !result.WonOnPenalties() && result.playerPenalty == 0;
    career.hero.social.playedSinceVote |= result.minutes > 0;
    RememberFather(career, facts);
}

void HearOfTie(Career& career, bool won) {
    PlayerPostFacts& match = career.data.world.heroPress.lastMatch;
    if (match.outcome != (won ? 1 : -1)) match.outcome = won ? 2 : -2;
    HeroPost& pending = career.hero.social.pending;
    if (!won && pending.kind == HeroPostKind::DecisiveGoal && pending.refId == match.opponentId)
        pending = {};  // it has decided nothing
}

void HearFromBench(Career& career, Date day) {
    const std::string& own = career.state.clubId;
    const LeagueState* division = career.World().DivisionOfClub(own);
    const Fixture* match = division ? LeagueRuns(*division).Of(own).latest : nullptr;
    if (!match || match->round != division->round - 1) return;  // a free weekend
    const Fixture::Side side = match->Of(own);
    PlayerPostFacts& facts = career.data.world.heroPress.lastMatch;
    facts = {};
    facts.day = career.state.lastMatchDay = GameCalendar::ToDay(day);
    facts.watched = true;
    facts.opponentId = side.opponentId;
    facts.teamScore = side.scored;
    facts.opponentScore = side.conceded;
    facts.outcome = side.Outcome();
    facts.derby = career.World().IsDerby(own, facts.opponentId);
    RememberFather(career, facts);
}

void HearOfFriendly(Career& career, const std::string& opponentId, const MatchResult& result) {
    HeroPressState& state = career.data.world.heroPress;
    state.friendlyWeek = career.state.weeksLived + 1;
    state.friendlyRating = result.rating;
    state.friendlyOpponentId = opponentId;
}

const PlayerPostFacts* PlayerPostFactsNow(const Career& career) {
    constexpr int kDays = 13;
    const PlayerPostFacts& facts = career.data.world.heroPress.lastMatch;
    const bool talkedOf = facts.day > 0 && facts.day == career.state.lastMatchDay &&
                          GameCalendar::TodayOf(&career.state) - facts.day <= kDays;
    return talkedOf ? &facts : nullptr;
}

static std::string ExitWords(const PlayerPostFacts& match) {
    switch (static_cast<MatchExit>(match.exit)) {
        case MatchExit::Full:
            return {};
        case MatchExit::SubbedOff:
            return L::F(match.tired ? "заменён из-за усталости на {0}'" : "заменён на {0}'",
                        match.leftMinute);
        case MatchExit::AskedOff:
            return L::F("попросил замену на {0}'", match.leftMinute);
        case MatchExit::SentOff:
            return L::F("удалён на {0}'", match.leftMinute);
        case MatchExit::Injured:
            return L::F("травма на {0}'", match.leftMinute);
    }
    return {};
}

static std::string PlayerNewsLine(const Career& career, const PlayerPostFacts& match) {
    const std::string& hero = career.hero.lastName;
    const std::string opponent = career.World().ClubName(match.opponentId);
    if (match.minutes < 1)
        return L::F("{0} не вышел на поле в матче с клубом {1}.", hero, opponent);
    std::vector<std::string> parts;
    if (match.goals > 0) parts.push_back(Plural::Goals(match.goals));
    if (match.assists > 0) parts.push_back(Plural::Assists(match.assists));
    if (std::string exit = ExitWords(match); !exit.empty()) parts.push_back(std::move(exit));
    return L::F("{0} — оценка {1} в матче с клубом {2}{3}.", hero, L::Num(match.rating, "F1"),
                opponent, parts.empty() ? "" : ": " + Text::Join(parts, ", "));
}

// ---- The week ----

namespace {

// His match, while it is this week's news.
const PlayerPostFacts* FreshMatch(Career& career) {
    constexpr int kDays = 8;  // from a Saturday to the next match, on a Sunday
    const PlayerPostFacts* facts = PlayerPostFactsNow(career);
    const bool fresh =
        facts && DaysBetween(GameCalendar::FromDay(facts->day), StopDate(career)) <= kDays;
    return fresh ? facts : nullptr;
}

std::optional<NewsItem> OwnMatch(Career& career) {
    const PlayerPostFacts* match = FreshMatch(career);
    if (!match) return std::nullopt;
    NewsItem item;
    item.text = PlayerNewsLine(career, *match);
    item.where = L::T("Твой матч");
    item.scope = NewsScope::Near;
    item.rank = -1;
    item.author = SocialAccounts::Club(career.state.clubId);
    item.ownMatch = true;
    item.outcome = std::clamp(HeroPress::EndingOf(*match), -1, 1);
    return item;
}

class HeroPage {
public:
    explicit HeroPage(Career& career) : career(career), room(NewsroomOf(career)) {}

    // What is written of his football, and at most three pieces of his past.
    NewsList Write(const NextMatch& next) {
        WritePress(next);
        constexpr size_t kPast = 3;
        NewsList past = Past();
        if (past.size() > kPast) past.resize(kPast);
        std::move(past.begin(), past.end(), std::back_inserter(items));
        return std::move(items);
    }

private:
    static void Add(NewsList& list, std::optional<NewsItem> item) {
        if (item) list.push_back(*std::move(item));
    }

    void WritePress(const NextMatch& next) {
        const HeroPressState& state = career.data.world.heroPress;
        if (const PlayerPostFacts* match = FreshMatch(career))
            Add(items, HeroPress::MatchNews(room, *match));
        Add(items, HeroPress::TeamOfWeekNews(room));
        Add(items, HeroPress::ExpertNews(room));
        if (state.friendlyWeek == career.state.weeksLived)
            Add(items,
                HeroPress::FriendlyNews(room, state.friendlyRating, state.friendlyOpponentId));
        constexpr int kPreviewDays = 7;
        if (next.exists && !next.National() && next.kind != NextMatch::Kind::Friendly &&
            next.daysAhead <= kPreviewDays)
            Add(items,
                HeroPress::PreviewNews(room, {next.opponentId, IsDerby(career, next), next.isFinal,
                                              next.kind == NextMatch::Kind::Continental,
                                              next.kind == NextMatch::Kind::League}));
    }

    NewsList Past() {
        const int lastWeek = GameCalendar::TodayOf(&career.state) - 7;
        NewsList past;
        Add(past, HeroPast::ShortlistNews(room, GameCalendar::CalendarDayOf(career.state)));
        Add(past, HeroPast::ConfirmNews(room));
        Add(past, HeroPast::RumourNews(room));
        Add(past, HeroPast::RaceNews(room));
        for (NewsList& list :
             std::array{HeroPast::FateNews(room), HeroPast::FormerMoves(room, lastWeek)})
            std::move(list.begin(), list.end(), std::back_inserter(past));
        Add(past, HeroPast::YearAgoNews(room));
        return past;
    }

    Career& career;
    const Newsroom room;
    NewsList items;
};

}  // namespace

NewsList WeekNews(Career& career) {
    const NextMatch next = NextClubMatch(career);
    NewsList items;
    if (auto own = OwnMatch(career)) items.push_back(*std::move(own));
    for (NewsList& list :
         std::array{HeroPage(career).Write(next),
                    NewsService::Build(NewsroomOf(career),
                                       next.National() ? std::string() : next.opponentId)})
        std::move(list.begin(), list.end(), std::back_inserter(items));
    SocialAccounts::AssignAuthors(items, career.data);
    return items;
}

// A cup that his club or his country has won leads, and once: several papers tell of it.
static const NewsItem* WonCup(const NewsList& news, const std::vector<std::string>& told,
                              const std::string& shown) {
    const auto isShown = [&](const NewsItem& item) {
        return !item.wonCup.empty() && item.text == shown;
    };
    const auto isNew = [&](const NewsItem& item) {
        return !item.wonCup.empty() && !FirstOf(news, [&](const NewsItem& other) {
            return other.wonCup == item.wonCup && Contains(told, other.text);
        });
    };
    const NewsItem* now = FirstOf(news, isShown);
    return now ? now : FirstOf(news, isNew);
}

// That he has watched a match is no news, nor are the figures of one for which a paper has words.
// But only the figures tell of a red card or an injury.
static bool IsNoHeadline(const NewsItem& item, const NewsList& news, const PlayerPostFacts& match) {
    const auto exit = static_cast<MatchExit>(match.exit);
    const bool tellsMore = exit == MatchExit::SentOff || exit == MatchExit::Injured;
    if (!item.ownMatch || news.size() < 2 || tellsMore) return false;
    const PressTone words = news[1].pressPost;
    return match.minutes < 1 || words == PressTone::Praise || words == PressTone::Critique;
}

const NewsItem& HeadlineOf(Career& career, const NewsList& news) {
    constexpr size_t kRemembered = 10;
    HeroPressState& state = career.data.world.heroPress;
    std::vector<std::string>& told = state.headlines;
    const int week = career.state.weeksLived;
    const bool begins = std::exchange(state.headlineWeek, week) != week || told.empty();
    const std::string shown = begins ? std::string() : told.back();  // this week, until now
    const NewsItem* next = WonCup(news, told, shown);
    if (!next)
        next = FirstOf(news, [&](const NewsItem& item) {
            return item.text == shown ||
                   (!Contains(told, item.text) && !IsNoHeadline(item, news, state.lastMatch));
        });
    if (!next) next = &news.front();
    if (next->text != shown) told.push_back(next->text);
    if (told.size() > kRemembered) told.erase(told.begin());
    return *next;
}

}  // namespace GameFlow
