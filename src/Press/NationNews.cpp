// What nations have played this week: his own, and the great ones among themselves.
#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Text.h"
#include "Press/NewsWeek.h"
#include "Press/SocialAccounts.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalSchedule.h"

namespace NewsSections {

namespace {

using Match = NationalSchedule::Entry;

// Of a window's Thursday and Sunday, as long as the week after it.
std::vector<Match> PlayedBy(const NewsWeek& week, const CountryDef& country, bool own) {
    constexpr int kFirst = -1, kLast = 9;  // days before this week's Saturday
    const NationalState nobodys;           // friendlies are known of his own country only
    std::vector<Match> played;
    for (const int slot : NationalCampaigns::ChronologicalSlots) {
        const int season = week.career.season;
        const int ago = week.today - GameCalendar::ToDay(NationalCampaigns::SlotDate(season, slot));
        if (ago < kFirst || ago > kLast) continue;
        auto match = NationalSchedule::At(own ? week.room.data.national : nobodys,
                                          week.room.data.world, country.id, season, slot);
        if (match && match->played) played.push_back(*std::move(match));
    }
    return played;
}

void Tell(NewsWeek& week, NewsScope scope, int rank, const CountryDef& country,
          const Match& match) {
    NewsItem& item =
        week.Add(scope, rank,
                 L::F("{0}: {1} — {2} {3}:{4}.", Text::UpperFirst(NationalSchedule::Label(match)),
                      WorldContext::CountryName(&country), week.world.ClubName(match.opponentId),
                      match.goalsFor, match.goalsAgainst),
                 L::T(scope == NewsScope::Country ? "Сборная" : "Сборные"));
    item.author = SocialAccounts::Outlet(scope == NewsScope::Country ? country.id : "");
}

// A final on neutral ground has no home side: one of the two tells of it.
bool TellsOf(const CountryDef& country, const Match& match) {
    return match.home || (match.neutral && country.id < match.opponentId);
}

}  // namespace

void AddNations(NewsWeek& week) {
    constexpr int kGreat = 5, kMost = 4;
    int rank = 0, others = 0;
    const std::string& own = week.career.countryId;
    for (const CountryDef& country : week.room.content.world.countries) {
        const bool his = country.id == own;
        if (!his && country.prestige < kGreat) continue;
        for (const Match& match : PlayedBy(week, country, his)) {
            const CountryDef* opponent = week.room.content.world.FindCountry(match.opponentId);
            if (his)
                Tell(week, NewsScope::Country, rank++, country, match);
            else if (TellsOf(country, match) && match.opponentId != own && opponent &&
                     opponent->prestige >= kGreat - 1 && others < kMost)
                Tell(week, NewsScope::Far, others++, country, match);
        }
    }
}

}  // namespace NewsSections
