#include "Flow/National/Status.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/MatchInPlay.h"
#include "Flow/Names.h"
#include "Flow/National/Matches.h"
#include "Hero/AgingService.h"
#include "Hero/InjuryService.h"
#include "Hero/MatchSummary.h"
#include "Hero/NationalCaptainService.h"
#include "Hero/NationalCoachService.h"
#include "Hero/NationalFarewellService.h"
#include "Hero/NationalRivalService.h"
#include "Hero/NationalTrustService.h"
#include "Hero/SquadService.h"
#include "Match/MatchFormula.h"
#include "Match/MatchResult.h"
#include "Match/MatchSetup.h"
#include "Match/MatchTaskService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/HeroPostService.h"
#include "Season/NationalFinals.h"
#include "Season/NationalSchedule.h"
#include "World/NationalSquadService.h"

namespace GameFlow {

// ---- His place ----

float NationalStrength(const Career& career, const CountryDef* country) {
    return country ? WorldContext::NationalStrength(country) : career.content.nationalTeam.strength;
}
float HomeNationalStrength(const Career& career) {
    return NationalStrength(career, HomeCountry(career));
}

int NationalTrustRequired(const Career& career) {
    return NationalTrustService::Required(HomeNationalStrength(career), career.content.balance);
}
int NationalTrustDropLevel(const Career& career) {
    return NationalTrustService::DropLevel(HomeNationalStrength(career), career.content.balance);
}

static const ScorerState* NationalPlaceRival(const Career& career) {
    return NationalSquadService::PlaceRival(career.data.world, career.state.countryId,
                                            career.hero.positionId);
}
static int RivalShift(const Career& career, const ScorerState* rival) {
    return NationalRivalService::Shift(HeroOvr(career), rival, career.content.balance);
}

static int StartBar(const Career& career, const ScorerState* rival) {
    return NationalTrustService::StartBar(
        HomeNationalStrength(career), career.content.balance,
        RivalShift(career, rival) + NationalCoachService::StartBarShift(career.data.national));
}

static bool StartsMatch(const Career& career, const ScorerState* rival) {
    return NationalTrustService::StartsMatch(career.data.national, HomeNationalStrength(career),
                                             career.content.balance, career.hero,
                                             RivalShift(career, rival));
}

static std::optional<NationalSchedule::Entry> NextOfCountry(const Career& career) {
    if (const auto now = CurrentNationalMatch(career)) return now;
    const auto matches = NationalSchedule::Season(career.data.national, career.data.world,
                                                  career.state.countryId, career.state.season);
    const auto* next = FirstOf(matches, [today = TodaySaturday(career)](const auto& match) {
        return !match.played && match.date >= today;
    });
    return next ? std::optional(*next) : std::nullopt;
}

bool MissesNextForCountry(const Career& career) {
    if (InjuryService::IsInjured(career.hero)) return true;
    const auto next = NextOfCountry(career);
    return career.hero.nationalSuspension > 0 && (!next || next->Competitive());
}

BeforeFarewell WhatComesBeforeFarewell(const Career& career) {
    using enum BeforeFarewell;
    const auto next = NextOfCountry(career);
    if (!career.data.national.tournamentId.empty() ||
        (!next && !IsOffseason(career) && TournamentAhead(career)))
        return Tournament;
    return next && next->tie ? Playoff : Nothing;
}

// Nobody says goodbye in a match that may put his country out.
bool SaysFarewellNext(const Career& career) {
    return NationalFarewellService::IsFarewellMatch(career.data.national) &&
           WhatComesBeforeFarewell(career) != BeforeFarewell::Playoff;
}

NationalPlace NationalPlaceNow(const Career& career) {
    NationalPlace place;
    place.rival = NationalPlaceRival(career);
    if (place.rival) place.rivalClub = career.World().ClubName(place.rival->clubId);
    place.heroOvr = HeroOvr(career);
    place.heroSeasonGoals = career.hero.seasonTotals.goals;
    place.bar = StartBar(career, place.rival);
    place.startsNow = SaysFarewellNext(career) || StartsMatch(career, place.rival);
    return place;
}

// ---- His trust ----

static void SeedTrust(Career& career) {
    NationalTrustService::EnsureSeeded(career.data.national, career.hero,
                                       HomeNationalStrength(career), career.content.balance);
}

// Only who has a place can lose it.
static void TellTrustChange(Career& career, int change) {
    if (change == 0 || !career.data.national.calledUp) return;
    const std::string coach = L::F("тренер сборной {0}", Text::Signed(change));
    career.Tell(LineKind::Trust, L::F("Доверие: {0}.", coach));
}

void ImpressNationalCoach(Career& career, const MatchSummary& match) {
    SeedTrust(career);
    TellTrustChange(
        career, NationalTrustService::AfterClubMatch(career.data.national, match,
                                                     career.World().Strength(career.state.clubId),
                                                     career.content.balance));
}

void DisappointNationalCoach(Career& career) {
    SeedTrust(career);
    TellTrustChange(
        career, NationalTrustService::AfterIdleWeek(career.data.national, career.content.balance));
}

// ---- Every week ----

// In summer nobody changes the coach or the squad: they are at the finals or have just come home.
std::string UpdateNationalCoach(Career& career) {
    NationalState& national = career.data.national;
    const std::string& country = career.state.countryId;
    const int season = career.state.season;
    if (national.retiredFromNational) return {};
    const NameBankDef& names = NameBankOf(career.content, HomeCountry(career));
    NationalCoachService::EnsureCoach(national, country, season, names);
    if (IsOffseason(career) || !NationalCoachService::ShouldChange(national, season)) return {};
    NationalTrustService::MeetNewCoach(national, career.hero, career.content.balance);
    return NationalCoachService::Change(national, country, season, names);
}

static void CallUp(Career& career) {
    NationalState& national = career.data.national;
    const bool again = std::exchange(national.everCalledUp, true);
    national.calledUp = true;
    career.Tell(
        {{.kind = LineKind::National,
          .text = L::F(again ? "Ты снова в заявке: {0}." : "Тебя впервые вызвали в сборную — {0}!",
                       WorldContext::NationalTeamName(HomeCountry(career))),
          .milestone = !again}});
    const ScorerState* rival = NationalPlaceRival(career);
    national.placeRivalId = rival ? rival->id : 0;
    career.Tell(NationalSquadService::CallUpNotes(
        career.state, career.data.world, career.state.countryId, career.hero.positionId,
        [&](const std::string& clubId) { return career.World().ClubName(clubId); }));
}

static std::string NationalCaptainLostLine(const ScorerState* rival) {
    return rival ? L::F("Капитанскую повязку сборной теперь носит {0}.", rival->name)
                 : std::string(L::T("Капитанскую повязку сборной отдали другому."));
}

static void Drop(Career& career) {
    NationalState& national = career.data.national;
    national.calledUp = national.pendingMatch = false;
    career.Tell(
        LineKind::National,
        L::F("Ты потерял место в составе: {0}. Доверие тренера {1}, держаться нужно от {2}.",
             WorldContext::NationalTeamName(HomeCountry(career)), national.trust,
             NationalTrustDropLevel(career)));
    career.Tell(NationalSquadService::DroppedNote(career.data.world, career.state.countryId,
                                                  career.hero.positionId, national.placeRivalId));
    if (NationalCaptainService::OnDropped(national))
        career.Tell(LineKind::National, NationalCaptainLostLine(NationalPlaceRival(career)));
}

bool IsAtFinals(const Career& career) {
    return !career.data.national.tournamentId.empty() && !InjuryService::IsInjured(career.hero);
}

bool AtFinalsWithoutHim(const Career& career) {
    return career.data.national.tournamentId.empty() &&
           FirstOf(career.data.world.nationCups, [&](const CupState& finals) {
               return !finals.finished && NationalFinals::Alive(finals, career.state.countryId);
           });
}

void UpdateNationalCallUp(Career& career) {
    NationalState& national = career.data.national;
    const BalanceConfig& config = career.content.balance;
    if (NationalFarewellService::BlocksCallUp(national)) return;
    SeedTrust(career);
    NationalTrustService::WeeklyDrift(national, career.hero, config);
    if (!national.calledUp) {
        if (national.trust >= NationalTrustRequired(career) && !AtFinalsWithoutHim(career))
            CallUp(career);
        return;
    }
    const bool star = static_cast<float>(HeroOvr(career) - config.nationalStarOvrMargin) >=
                      HomeNationalStrength(career);
    if (!star && !IsOffseason(career) && !NationalFarewellService::BlocksDrop(national) &&
        national.trust < NationalTrustDropLevel(career))
        Drop(career);
}

// ---- A match for his country ----

void ChooseNationalRole(const Career& career, MatchInPlay& match, MatchSetup& setup, bool knockout,
                        Random& random) {
    const NationalState& national = career.data.national;
    const BalanceConfig& config = career.content.balance;
    const ScorerState* rival = NationalPlaceRival(career);
    match.farewell = NationalFarewellService::IsFarewellMatch(national) && !knockout;
    if (match.farewell) setup.yellowWarning.clear();  // no match follows that he could miss
    match.starts = match.farewell || StartsMatch(career, rival);
    if (rival) setup.rivalName = rival->name;
    if (!match.starts) {
        setup.enterMinute = SquadService::SubEnterMinute(
            national.trust, NationalTrustRequired(career), config, random);
        setup.replacingName = setup.rivalName;
    }
    setup.episodeMean = static_cast<float>(config.decisionMomentsPerMatch);
    setup.decisionMoments = MatchEpisodes::Roll(
        setup.episodeMean, MatchEpisodes::Share(setup.enterMinute), config, random);
}

static void ApplyNationalCaptaincy(Career& career, bool started, const ScorerState* rival) {
    switch (NationalCaptainService::AfterMatch(career.data.national, career.hero, started,
                                               StartBar(career, rival), career.state.season,
                                               career.content.balance)) {
        case NationalCaptainChange::Given:
            return career.Tell({{.kind = LineKind::National,
                                 .text = L::T("Тренер сборной вручил тебе капитанскую повязку."),
                                 .milestone = true}});
        case NationalCaptainChange::Lost:
            return career.Tell(LineKind::National, NationalCaptainLostLine(rival));
        default:
            return;
    }
}

void TellNationalTrust(Career& career, const MatchInPlay& match, const MatchResult& result) {
    NationalState& national = career.data.national;
    const BalanceConfig& config = career.content.balance;
    SeedTrust(career);
    const int tasks =
        NationalTrustService::Add(national, MatchTaskService::TrustDelta(result, config));
    const int play = NationalTrustService::AfterNationalMatch(
        national, MatchSummary::Of(result, career.hero, PlayerPosition(career), match.strengthGap),
        config);
    if (!match.farewell) TellTrustChange(career, play);
    career.Tell(LineKind::Trust, MatchTaskService::TrustLine(tasks, true));
    const ScorerState* rival = NationalPlaceRival(career);
    if (rival) national.placeRivalId = rival->id;
    const std::string rivalName = rival && !match.farewell ? rival->name : "";
    std::string change = NationalRivalService::StartChangeLine(national, match.starts, rivalName);
    if (!change.empty()) {
        const bool enough = national.trust >= StartBar(career, rival);  // for the next match
        if (enough != match.starts)
            change += " " + std::string(L::T(enough ? "Но доверия на старт тебе снова хватает."
                                                    : "Но доверия на старт уже не хватает."));
        career.Tell({{LineKind::National, LineTone::Plain, std::move(change), rival->id}});
    }
    if (!match.farewell) return ApplyNationalCaptaincy(career, match.starts, rival);
    career.Tell(LineKind::National, NationalFarewellService::Close(national));
    HeroPostService::Offer(career.data, {.kind = HeroPostKind::NationalFarewell,
                                         .a = national.caps,
                                         .b = national.goals,
                                         .refId = career.state.countryId});
}

// In his last season a match must be left for it: those of the summer come without him.
bool FarewellIsAhead(const Career& career) {
    if (career.hero.retired) return false;
    if (!AgingService::InLastSeason(career.hero, career.content.balance)) return true;
    const auto next = NextOfCountry(career);
    return next && next->date < GameCalendar::LastRound(career.state.season);
}

NationalState NationalNow(const Career& career) {
    NationalState national = career.data.national;
    if (national.farewellAnnounced && !FarewellIsAhead(career)) {
        national.retiredFromNational = true;
        national.calledUp = false;
    }
    return national;
}

// Nor would it wait for him then.
bool MayAnnounceFarewell(const Career& career) {
    return NationalFarewellService::CanAnnounce(career.data.national, career.hero) &&
           FarewellIsAhead(career) &&
           !(AgingService::InLastSeason(career.hero, career.content.balance) &&
             MissesNextForCountry(career));
}

void AnnounceNationalFarewell(Career& career) {
    NationalState& national = career.data.national;
    if (!MayAnnounceFarewell(career)) return;
    NationalFarewellService::Announce(national, career.state.season);
    career.Save();
}

}  // namespace GameFlow
