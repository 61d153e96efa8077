#include "Flow/National/Matches.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/NamePackService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/National/Tournaments.h"
#include "Platform/Hash.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalSchedule.h"
#include "Season/NationsLeagueService.h"
#include "Season/NationsService.h"

namespace GameFlow {

using NationalSchedule::Entry;

// ---- The season's plan ----

void PlayQualifying(Career& career, int day) {
    NationalCampaigns::CatchUp(career.World(), career.state.season, day, career.content.balance,
                               career.random);
}

std::string NationsLeagueCatchUp(Career& career, int day) {
    NationalState& national = career.data.national;
    const std::string& home = career.state.countryId;
    std::string news;
    for (const CupState* cup : NationsLeagueService::CatchUp(
             career.World(), day, career.content.balance, career.random)) {
        if (cup->winnerId != home || national.nationsLeaguePlayedEdition != cup->season) continue;
        ++national.nationsLeagueTitles;
        national.nationsLeagueTitleSeasons.push_back(cup->season + 1);
        news += L::F(national.calledUp ? "{0}: победитель — {1}, и ты в составе!"
                                       : "{0}: победитель — {1}. Медаль прислали и тебе.",
                     NationsLeagueService::Name(HomeCountry(career)->confederation),
                     career.World().ClubName(home));
    }
    return news;
}

void PlayFriendlies(Career& career, int day) {
    const WorldContext world = career.World();
    const BalanceConfig& config = career.content.balance;
    const std::string& own = career.state.countryId;
    for (NationalFriendly& friendly : career.data.national.friendlies) {
        const int date =
            GameCalendar::ToDay(NationalCampaigns::SlotDate(friendly.season, friendly.slot));
        if (friendly.played || date > day) continue;
        Random random(static_cast<int32_t>(
            Hash::Fnv1a(friendly.opponentId,
                        Hash::Fnv1a(career.state.careerUid) + static_cast<uint32_t>(date))));
        const float host = config.homeStrengthBonus;
        const Goals goals = LeagueService::SampleMatch(
            world.Strength(own) + (friendly.home ? host : 0),
            world.Strength(friendly.opponentId) + (friendly.home ? 0 : host), config, random);
        friendly.played = true;
        friendly.goalsFor = goals.home;
        friendly.goalsAgainst = goals.away;
    }
}

// A season that already has friendlies on the league's dates goes on without it.
static bool CanStartNationsLeague(const Career& career) {
    const auto& friendlies = career.data.national.friendlies;
    return std::none_of(friendlies.begin(), friendlies.end(), [&](const auto& friendly) {
        return friendly.season == career.state.season && (friendly.slot < 4 || friendly.slot > 7);
    });
}

void EnsureNationalPlan(Career& career) {
    const WorldContext ctx = career.World();
    const int season = career.state.season;
    const int lastWeek = GameCalendar::TodayOf(&career.state) - 7;
    ForgetLostTournament(career);
    NationalCampaigns::Ensure(ctx, season, career.random);
    if (CanStartNationsLeague(career)) NationsLeagueService::Ensure(ctx, season);
    PlayQualifying(career, lastWeek);
    NationsLeagueCatchUp(career, lastWeek);
    PlayFriendlies(career, lastWeek);
    NationalSchedule::EnsureFriendlies(career.data.national, ctx, career.state.countryId, season,
                                       lastWeek, career.random);
}

// ---- The window ----

bool IsNationalWindowNow(const Career& career) {
    return IsFifaWeekNow(career) ||
           NationalCampaigns::IsJuneWindow(career.state.season, career.state.offseasonWeeksLeft);
}

int CurrentNationalSlot(const Career& career) {
    return NationalCampaigns::CurrentSlot(career.state, career.data.national.windowMatchesPlayed);
}

std::optional<Entry> CurrentNationalMatch(const Career& career) {
    const int slot = CurrentNationalSlot(career);
    if (slot < 0) return {};
    return NationalSchedule::At(career.data.national, career.data.world, career.state.countryId,
                                career.state.season, slot);
}

// ---- What it is called ----

std::string NationalTournamentTitle(const Entry& entry) {
    const auto* def = NationsService::FindDef(entry.tournamentId);
    if (!def) return L::T("турнир");
    return NamePackService::Resolve(def->id, def->displayName) + " " +
           std::to_string(NationsService::FinalsYear(entry.finalsSeason));
}

std::string PendingNationalTitle(const Career& career) {
    if (!career.data.national.MatchPending()) return {};
    if (const CupState* cup = PlayerNationCup(career)) {
        const std::string title = WorldContext::NationCupTitle(cup);
        return cup->inGroupStage ? title : title + " · " + CupService::StageName(cup);
    }
    const auto match = CurrentNationalMatch(career);
    return match ? Text::UpperFirst(NationalSchedule::Label(*match)) : "";
}

}  // namespace GameFlow
