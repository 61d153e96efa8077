// Which of the week's tournament news the hero reads: all that concerns him, a little of his part
// of the world, and from elsewhere the greatest.
#include <algorithm>
#include <optional>
#include <set>

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Press/NewsService.h"
#include "Press/NewsWeek.h"
#include "Press/SocialAccounts.h"
#include "Season/TournamentNews.h"

namespace NewsSections {

namespace {

enum class Tier {
    Own,      // his competition, or about him
    Close,    // of a confederation that he lives in or follows
    FarMain,  // a great moment elsewhere
    FarLive   // anything else
};

struct Pick {
    const TourEvent* event;
    const CupState* cup;
    Tier tier;
    std::optional<Confederation> confederation;  // of all who play in it
    bool aboutHim;
    std::string text;
    bool chosen = false;
};

// Empty for what is no match.
std::string MatchOf(const TourEvent& event) {
    if (event.b.empty()) return {};
    return NewsService::MatchKey(
        {.homeId = event.a, .awayId = event.b, .homeGoals = event.x, .awayGoals = event.y});
}

int KindOrder(TourEventKind kind) {
    using enum TourEventKind;
    return kind == Champion ? 0 : kind == Stage ? 1 : kind == Upset ? 2 : kind == BigWin ? 3 : 4;
}

class Selection {
public:
    explicit Selection(NewsWeek& week)
        : week(week),
          nationId(week.career.countryId),
          nation(week.room.content.world.FindCountry(nationId)),
          home(week.country ? week.country : nation) {
        for (const std::string& key : week.room.data.player.social.subscriptions)
            if (const CountryDef* country =
                    week.room.content.world.FindCountry(SocialAccounts::CountryOf(key)))
                followed.insert(country->confederation);
    }

    void Choose() {
        for (const TourEvent& event : week.state.tournamentNews.events)
            if (event.day >= week.today - 7 && event.day <= week.today) Consider(event);
        PickOut();
        int rank = 70;
        for (const Pick& pick : picks)
            if (pick.chosen) Tell(pick, rank++);
    }

private:
    const std::string& SideOf(const TourEvent& event) const {
        return event.nation ? nationId : week.clubId;
    }

    void Consider(const TourEvent& event) {
        std::string text = TournamentNews::TextOf(event, week.world);
        if (text.empty()) return;
        const CupState* cup =
            event.nation ? week.state.FindNationCup(event.cupId) : week.state.FindCup(event.cupId);
        const std::string& side = SideOf(event);
        using enum TourEventKind;
        Pick pick{&event, cup, Tier::Own, {}, false, std::move(text)};
        pick.aboutHim =
            event.kind == CountryClubs || event.kind == NationResult ||
            (event.kind == GroupAdvanced && (event.a == week.clubId || event.a == nationId));
        const bool his = cup && !side.empty() &&
                         (Contains(cup->clubIds, side) || event.a == side || event.b == side);
        if (!pick.aboutHim && !his) {
            pick.confederation = CupConfederation(cup, event.nation);
            pick.tier = TierOf(event, pick.confederation);
        }
        picks.push_back(std::move(pick));
    }

    std::optional<Confederation> CupConfederation(const CupState* cup, bool nations) const {
        std::optional<Confederation> all;
        if (!cup) return all;
        for (const std::string& id : cup->clubIds) {
            const CountryDef* country =
                nations ? week.room.content.world.FindCountry(id) : week.world.CountryOfClub(id);
            if (!country) continue;
            if (all && *all != country->confederation) return std::nullopt;
            all = country->confederation;
        }
        return all;
    }

    Tier TierOf(const TourEvent& event, std::optional<Confederation> confederation) const {
        const CountryDef* own = event.nation ? nation : home;
        if (!confederation || (own && own->confederation == *confederation) ||
            followed.contains(*confederation))
            return Tier::Close;
        const bool great = event.kind == TourEventKind::Champion ||
                           (event.kind == TourEventKind::Stage && event.n <= 4);
        return great ? Tier::FarMain : Tier::FarLive;
    }

    // Another part of the world comes up each week.
    std::optional<Confederation> Featured() const {
        std::set<Confederation> live;
        for (const Pick& pick : picks)
            if (pick.tier == Tier::FarLive) live.insert(*pick.confederation);
        if (live.empty()) return std::nullopt;
        return *std::next(live.begin(), week.career.weeksLived % static_cast<int>(live.size()));
    }

    void PickOut() {
        int close = 4, farMain = 2, farLive = 1;
        const auto featured = Featured();
        std::vector<Pick*> ordered;
        for (Pick& pick : picks)
            ordered.push_back(&pick);
        std::stable_sort(ordered.begin(), ordered.end(), [](const Pick* a, const Pick* b) {
            return KindOrder(a->event->kind) < KindOrder(b->event->kind);
        });
        std::set<std::string> told;
        for (Pick* pick : ordered) {
            const std::string match = MatchOf(*pick->event);
            if (told.contains(match)) continue;  // by something greater
            if (pick->tier == Tier::Own)
                pick->chosen = true;
            else if (pick->tier == Tier::Close)
                pick->chosen = close-- > 0;
            else if (pick->tier == Tier::FarMain)
                pick->chosen = farMain-- > 0;
            else
                pick->chosen = pick->confederation == featured && farLive-- > 0;
            if (pick->chosen && !match.empty()) told.insert(match);
        }
    }

    void Tell(const Pick& pick, int rank) {
        const TourEvent& event = *pick.event;
        const bool champion = event.kind == TourEventKind::Champion;
        const bool upset = event.kind == TourEventKind::Upset;
        NewsItem& item = week.Add(pick.tier == Tier::Own ? NewsScope::Country : NewsScope::Far,
                                  rank, pick.text, WorldContext::CupName(pick.cup));
        const CountryDef* country = event.nation ? nation : home;
        item.author = SocialAccounts::Outlet(pick.aboutHim && country ? country->id : "");
        if (upset || champion) item.tag = L::T(upset ? "СЕНСАЦИЯ" : "ТРОФЕЙ");
        if (event.kind == TourEventKind::BigWin) item.match = MatchOf(event);  // his club tells it
        if (champion && event.a == SideOf(event)) item.wonCup = event.cupId;
        item.weight = SocialAccounts::Weight(item) * (champion ? 1.5f : upset ? 1.3f : 1.0f);
    }

    NewsWeek& week;
    const std::string& nationId;
    const CountryDef* nation;
    const CountryDef* home;
    std::set<Confederation> followed;
    std::vector<Pick> picks;
};

}  // namespace

void AddTournaments(NewsWeek& week) {
    Selection(week).Choose();
}

}  // namespace NewsSections
