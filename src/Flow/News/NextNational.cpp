// The card of his country's next match.
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/National/Matches.h"
#include "Flow/National/Status.h"
#include "Flow/National/Tournaments.h"
#include "Flow/News/NextMatch.h"
#include "Match/GreatDay.h"
#include "Platform/Lists.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalSchedule.h"

namespace GameFlow {

static std::string DayOf(Date date) {
    return L::ToUpperGame(SeasonDate::Of(date).ToString());
}

static std::string GroupPlaceLine(const WorldContext& ctx, const LeagueState* group,
                                  const std::string& countryId) {
    const ClubStanding* row =
        !group ? nullptr : FirstOf(group->standings, [&](const ClubStanding& one) {
            return one.clubId == countryId;
        });
    if (!row || row->played < 1) return {};
    return L::F("{0}-е в группе", LeagueService::PositionOf(ctx, *group, countryId));
}

static void SetPlaces(const WorldContext& ctx, const LeagueState* group, NextMatch& card) {
    card.ownPlace = GroupPlaceLine(ctx, group, card.ownId);
    card.opponentPlace = GroupPlaceLine(ctx, group, card.opponentId);
}

static std::optional<NextMatch> AtTournament(const Career& career, NextMatch card) {
    CupState* cup = PlayerNationCup(career);
    if (!cup) return {};
    const CupService::Match match = CupService::MatchOf(*cup, card.ownId);
    if (!match) return {};
    card.playerIsHome = match.HomeId() == card.ownId;
    card.opponentId = card.playerIsHome ? match.AwayId() : match.HomeId();
    card.eyebrow = L::ToUpperGame(WorldContext::NationCupTitle(cup));
    if (!match.fixture) card.knockout = CupService::StageName(cup);
    card.when = match.fixture ? std::string(L::T("ГРУППА")) : L::ToUpperGame(card.knockout);
    if (const auto date = SummerNationalDate(career)) card.when += " · " + DayOf(*date);
    card.isFinal = CupService::IsFinal(cup);
    card.neutral = true;
    if (DayAtFinals(*cup, match, card.ownId).kind == GreatDay::Kind::Opening)
        card.aside = L::T("первый матч турнира");
    SetPlaces(career.World(), match.table, card);
    return card;
}

static std::string Eyebrow(const NationalSchedule::Entry& match) {
    using enum NationalSchedule::Kind;
    if (match.kind == Friendly) return L::T("ТОВАРИЩЕСКИЙ МАТЧ");
    if (match.kind == NationsLeague)
        return L::ToUpperGame(NationalSchedule::NationsLeagueLabel(match));
    return L::F("ОТБОР · {0}", L::ToUpperGame(NationalTournamentTitle(match)));
}

static std::optional<NextMatch> InWindow(const Career& career, NextMatch card) {
    const auto match = CurrentNationalMatch(career);
    if (!match) return {};
    card.opponentId = match->opponentId;
    card.playerIsHome = match->home;
    card.nationalSuspensionCounts = match->Competitive();
    card.eyebrow = Eyebrow(*match);
    if (match->tie) card.knockout = L::T(match->neutral ? "финал" : "полуфинал");
    card.isFinal = card.neutral = match->neutral;
    card.when = DayOf(match->date);
    if (career.data.national.windowMatchesPlayed > 0) card.aside = L::T("2-й матч окна");
    if (SaysFarewellNext(career)) card.eyebrow = L::T("ПРОЩАЛЬНЫЙ МАТЧ") + " · " + card.eyebrow;
    SetPlaces(career.World(), match->group, card);
    return card;
}

std::optional<NextMatch> NextNationalMatch(Career& career) {
    const NationalState& national = career.data.national;
    if (!national.MatchPending()) return {};
    NextMatch card;
    card.exists = true;
    card.kind = NextMatch::Kind::National;
    card.competition = L::T("СБОРНАЯ");
    card.ownId = career.state.countryId;
    card.nationalStarts = NationalPlaceNow(career).startsNow;
    card.gone = StopDate(career) < CalendarDate(career);
    if (national.pendingTournamentMatch) return AtTournament(career, std::move(card));
    return InWindow(career, std::move(card));
}

}  // namespace GameFlow
