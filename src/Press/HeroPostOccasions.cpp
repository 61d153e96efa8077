// What the hero may write about: his matches, cups, purchases, clubs and seasons.
#include <algorithm>

#include "Context/GameCalendar.h"
#include "Data/LifeDefs.h"
#include "Hero/MatchMarkService.h"
#include "Life/LifeChronicle.h"
#include "Match/MatchResult.h"
#include "Platform/Lists.h"
#include "Press/HeroPostService.h"
#include "Press/HeroPostTexts.h"
#include "Press/SocialService.h"
#include "Records/SaveData.h"
#include "Season/SuperCupFormat.h"

namespace HeroPostService {

using enum HeroPostKind;

// ---- His books ----

namespace {

constexpr int kHeavyInjuryWeeks = 6;

// The last mark that is passed between two counts, or 0.
int Crossed(std::initializer_list<int> marks, int before, int after) {
    int crossed = 0;
    for (const int mark : marks)
        if (before < mark && mark <= after) crossed = mark;
    return crossed;
}

}  // namespace

// ---- What he has done for a club ----

namespace {

struct Tally {
    int apps = 0, goals = 0;

    // His country's matches are none of a club's.
    static Tally Of(const StatBook& book) {
        const StatLine clubs = book.OfClubs();
        return {clubs.matches, clubs.goals};
    }
};

// In every season that he ended there, and in this one.
Tally InBooks(const SaveData& data, const std::string& clubId) {
    Tally sum;
    if (clubId.empty()) return sum;
    for (const SeasonRecord& season : data.career.history) {
        if (season.clubId != clubId) continue;
        const Tally booked = Tally::Of(season.book);
        sum.apps += booked.apps > 0 ? booked.apps : season.matches;
        sum.goals += booked.goals > 0 ? booked.goals : season.goals;
    }
    if (clubId != data.career.clubId) return sum;
    const Tally now = Tally::Of(data.player.seasonBook);
    return {sum.apps + now.apps, sum.goals + now.goals};
}

const ClubTally* Kept(const SocialState& social, const std::string& clubId) {
    return FirstOf(social.tallies, [&](const ClubTally& one) { return one.clubId == clubId; });
}

Tally TallyOf(const SaveData& data, const std::string& clubId) {
    const SocialState& social = data.player.social;
    if (const ClubTally* kept = Kept(social, clubId)) return {kept->apps, kept->goals};
    Tally tally = InBooks(data, clubId);
    if (social.tallyClub == clubId) {
        tally.apps -= social.tallyApps;
        tally.goals -= social.tallyGoals;
    } else if (clubId == data.career.clubId) {
        // It had lent him to the club that he joined last: what he had played by then was for it.
        tally.apps += social.tallyApps;
        tally.goals += social.tallyGoals;
    }
    return {std::max(0, tally.apps), std::max(0, tally.goals)};
}

// Match by match: the books of a season don't tell its clubs apart.
void Count(SaveData& data, const MatchResult& match) {
    const std::string& clubId = data.career.clubId;
    const Tally before = TallyOf(data, clubId);
    std::vector<ClubTally>& tallies = data.player.social.tallies;
    std::erase_if(tallies, [&](const ClubTally& one) { return one.clubId == clubId; });
    tallies.push_back({clubId, before.apps + 1, before.goals + match.playerGoals});
}

}  // namespace

void OnJoinClub(SaveData& data, const std::string& clubId) {
    SocialState& social = data.player.social;
    // Who comes as a season closes brings nothing along, though its book is still open.
    const Tally brought =
        GameCalendar::SeasonCloses(data.career) ? Tally() : Tally::Of(data.player.seasonBook);
    social.tallyClub = clubId;
    social.tallyApps = brought.apps;
    social.tallyGoals = brought.goals;
}

void OnLeftClub(SaveData& data, const std::string& clubId) {
    constexpr int kMatches = 10;
    const Tally tally = TallyOf(data, clubId);
    if (tally.apps >= kMatches)
        Queue(data, {.kind = Farewell, .a = tally.apps, .b = tally.goals, .refId = clubId});
}

void CountFromBooks(SaveData& data) {
    SocialState& social = data.player.social;
    const Tally all = InBooks(data, social.tallyClub);
    social.tallyApps = std::max(0, all.apps - social.tallyApps);
    social.tallyGoals = std::max(0, all.goals - social.tallyGoals);
}

// ---- Matches ----

static bool LastOwnGoalByHero(const MatchResult& match) {
    for (auto goal = match.goalMarks.rbegin(); goal != match.goalMarks.rend(); ++goal)
        if (goal->own) return goal->byPlayer;
    return false;
}

void FromMatch(SaveData& data, const MatchResult& match, bool important,
               const std::string& opponentId) {
    const int goals = match.playerGoals;
    if (match.injuryWeeks >= kHeavyInjuryWeeks)
        Offer(data, {.kind = Injury, .a = match.injuryWeeks});
    if (goals >= 3 || (goals == 2 && important))
        Offer(data, {.kind = goals >= 3 ? HatTrick : Brace,
                     .a = goals,
                     .refId = opponentId,
                     .form = match.rating});
    if (important && match.teamScore - match.opponentScore == 1 && LastOwnGoalByHero(match))
        Offer(data, {.kind = DecisiveGoal, .refId = opponentId, .form = match.rating});
}

static void FromGoalMilestone(SaveData& data, const MatchResult& match) {
    const int before = data.player.totals.goals;
    const int mark =
        Crossed({50, 100, 150, 200, 300, 400, 500}, before, before + match.playerGoals);
    if (mark > 0) Offer(data, {.kind = CareerGoals, .a = mark, .form = match.rating});
}

static void FromClubMilestones(SaveData& data, const MatchResult& match,
                               const std::string& opponentId) {
    const std::string& club = data.career.clubId;
    const int before = TallyOf(data, club).apps;
    if (const int mark = Crossed({100, 200, 300, 400, 500}, before, before + 1); mark > 0)
        Offer(data, {.kind = ClubApps, .a = mark, .refId = club, .form = match.rating});
    Count(data, match);
    FromGoalMilestone(data, match);
    if (match.minutes > 0 && MatchMarkService::WasHisClub(data.career, opponentId))
        Offer(data, {.kind = match.Lost() ? FormerClubLoss : FormerClub,
                     .a = match.playerGoals,
                     .refId = opponentId,
                     .form = match.rating});
}

void FromClubMatch(SaveData& data, const MatchResult& match, bool derby,
                   const std::string& opponentId) {
    const int goals = match.playerGoals;
    if (derby && match.minutes > 0 && match.Won())
        Offer(data, {.kind = goals > 0 ? DerbyGoal : DerbyWin,
                     .a = goals,
                     .refId = opponentId,
                     .form = match.rating});
    if (goals > 0 && TallyOf(data, data.career.clubId).goals < 1)
        Offer(data, {.kind = FirstClubGoal, .refId = data.career.clubId, .form = match.rating});
    FromClubMilestones(data, match, opponentId);
}

void FromNationalMatch(SaveData& data, const MatchResult& match) {
    const std::string& country = data.career.countryId;
    FromGoalMilestone(data, match);
    if (data.national.caps == 0)
        Offer(data, {.kind = FirstCap, .refId = country, .form = match.rating});
    FromMatch(data, match, true, "");
    if (match.playerGoals == 1 || match.playerGoals == 2)
        Offer(
            data,
            {.kind = NationalGoal, .a = match.playerGoals, .refId = country, .form = match.rating});
}

// Treatment may have brought him back sooner than the doctors had said.
static int WeeksWithoutFootball(const SaveData& data) {
    const int said = data.player.injuryWeeksTotal, played = data.career.lastMatchDay;
    const int missed = (GameCalendar::TodayOf(&data.career) - played - 1) / 7;  // he may play today
    return played > 0 ? std::min(said, missed) : said;
}

void OnRecovered(SaveData& data) {
    const int weeks = WeeksWithoutFootball(data);
    if (weeks >= kHeavyInjuryWeeks) Offer(data, {.kind = Comeback, .a = weeks});
}

// ---- What he was offered already ----

namespace {

bool WasOffered(const SaveData& data, const std::string& key) {
    return Contains(data.player.social.offered, key);
}

void Remember(SaveData& data, std::string key) {
    constexpr size_t kRemembered = 20;
    std::vector<std::string>& offered = data.player.social.offered;
    offered.push_back(std::move(key));
    if (offered.size() > kRemembered) offered.erase(offered.begin());
}

// True when it is what the player is asked about now.
bool OfferAndSee(SaveData& data, const HeroPost& post) {
    Offer(data, post);
    const HeroPost& pending = data.player.social.pending;
    return pending.kind == post.kind && pending.refId == post.refId;
}

// ---- Cups ----

const CupTie* Final(const CupState& cup) {
    for (size_t i = cup.history.size(); i-- > 0;)
        if (cup.history[i].played) return &cup.history[i];
    return nullptr;
}

// He speaks of a tournament only when he was there with his country.
bool TookPart(const SaveData& data, const CupState& cup, const std::string& side) {
    return side != data.career.countryId ||
           data.national.HasTournamentRecord(cup.cupId, cup.season);
}

// Whoever lay hurt meanwhile has lost no final.
bool WasThere(const SaveData& data, const CupState& cup, const std::string& side) {
    if (side == data.career.countryId) return true;  // else he took no part
    const int season = data.career.season;
    const Date saturday =
        GameCalendar::Saturday(season, GameCalendar::CalendarWeekOf(season, cup.lastStepWeek));
    return GameCalendar::ToDay(saturday) - data.career.lastMatchDay < 7;
}

void Scan(SaveData& data, const StableList<CupState>& cups, const std::string& side,
          int seasonsBack) {
    const int season = data.career.season;
    for (const CupState& cup : cups) {
        // Cups of earlier saves didn't all know their season: they are of this one.
        const int played = cup.season > 0 ? cup.season : season;
        if (side.empty() || !cup.finished || played > season || played < season - seasonsBack ||
            SuperCupService::IsSuperCup(&cup) || !TookPart(data, cup, side))
            continue;
        const std::string key = cup.cupId + ":" + std::to_string(played);
        if (WasOffered(data, key)) continue;
        HeroPost post{.week = data.career.weeksLived + 1};  // when he is asked
        const CupTie* last = Final(cup);
        if (cup.winnerId == side) {
            post.kind = Trophy;
            post.refId = cup.cupId;
        } else if (last && last->Involves(side)) {
            post.kind = FinalLost;
            post.refId = cup.winnerId;
        } else {
            continue;
        }
        // Once he is back, he doesn't speak of what he has missed either.
        const bool missed = post.kind == FinalLost && !WasThere(data, cup, side);
        if (missed || OfferAndSee(data, post)) Remember(data, key);
    }
}

}  // namespace

void FromCups(SaveData& data) {
    Scan(data, data.world.cups, data.career.clubId, 0);
    // A tournament of the summer belongs to the season that has just ended.
    Scan(data, data.world.nationCups, data.career.countryId, 1);
}

// ---- Purchases ----

static HeroPostKind KindOf(const LifestyleItemDef& item) {
    if (item.category == LifestyleCategory::Family) return Charity;
    const bool shown =
        item.category == LifestyleCategory::Housing || item.category == LifestyleCategory::Car;
    return shown && item.priceBand >= 3 ? Purchase : HeroPostKind::None;
}

void FromPurchases(SaveData& data, const std::vector<LifestyleItemDef>& pool) {
    std::string offered;
    for (const OwnedItem& item : data.player.ownedLifestyle) {
        const int weeksAgo = LifeChronicle::Now(data.career).week - item.week;
        if (item.origin != LifestyleOrigin::Bought || item.season != data.career.season ||
            weeksAgo < 0 || weeksAgo > 1)
            continue;
        const LifestyleItemDef* def = FindById(pool, item.id);
        const HeroPostKind kind = def ? KindOf(*def) : HeroPostKind::None;
        const std::string key = "buy:" + item.id + ":" + std::to_string(item.season);
        if (kind == HeroPostKind::None || WasOffered(data, key)) continue;
        if (OfferAndSee(data, {.kind = kind, .refId = def->displayName})) offered = key;
    }
    if (!offered.empty()) Remember(data, offered);
}

// ---- Seasons and clubs ----

static std::string_view BestAward(const SeasonRecord& season) {
    return season.leaguePlayerOfSeason ? HeroPostTexts::PlayerOfSeason
           : season.goldenBoot         ? HeroPostTexts::GoldenBoot
           : season.defenderOfSeason   ? HeroPostTexts::DefenderOfSeason
           : season.youngPlayer        ? HeroPostTexts::YoungPlayer
           : season.assistCrown        ? HeroPostTexts::AssistCrown
                                       : std::string_view();
}

void FromSeason(SaveData& data, const SeasonRecord& season) {
    const StatLine total = season.book.Total();
    const bool booked = total.matches > 0;
    if ((booked ? total.matches : season.matches) >= 5) {
        HeroPost summary;
        summary.form = season.AverageRating();
        summary.kind = summary.form > 0 && summary.form < 6.5f ? SeasonSummaryPoor : SeasonSummary;
        summary.a = booked ? total.goals : season.goals;
        summary.b = booked ? total.assists : season.assists;
        summary.refId = season.clubId;
        // Nobody boasts of no goals and no assists, however well he has defended.
        if (summary.kind == SeasonSummaryPoor || summary.a + summary.b > 0) Queue(data, summary);
    }
    if (season.WonHere(ClubTrophy::Title)) Offer(data, {.kind = Trophy, .refId = season.clubId});
    if (season.relegated) Offer(data, {.kind = Relegated, .refId = season.clubId});
    if (const std::string_view award = BestAward(season); !award.empty())
        Offer(data, {.kind = Award, .refId = std::string(award)});
}

void OnRetire(SaveData& data) {
    SocialState& social = data.player.social;
    social.pending = {};
    social.queued.clear();
    SocialService::AddPost(social, {.kind = Retirement,
                                    .season = data.career.season,
                                    .week = data.career.weeksLived,
                                    .a = data.player.totals.matches,
                                    .b = data.player.totals.goals});
}

}  // namespace HeroPostService
