#include "World/CoachService.h"

#include <algorithm>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/NameBankDef.h"
#include "Hero/CareerCreationRules.h"
#include "Hero/Coaches.h"
#include "Hero/TrustService.h"
#include "Platform/Hash.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/League.h"
#include "World/PeopleMemory.h"

namespace CoachService {

// ---- Who coaches a club ----

namespace {

struct Era {
    int number = 0, firstSeason = 1;
};

int EraLength(uint32_t club, int era) {
    const uint32_t mixed = (club ^ (static_cast<uint32_t>(era) * 40503u + 17u)) * 2654435761u;
    return static_cast<int>(mixed >> 30) + 2;
}

Era EraOf(uint32_t club, int season) {
    Era era{0, 1 - static_cast<int>(club % static_cast<uint32_t>(EraLength(club, 0)))};
    for (int next = era.firstSeason + EraLength(club, 0); next <= season;
         next += EraLength(club, era.number))
        era = {era.number + 1, next};
    return era;
}

}  // namespace

CoachState ForClub(const std::string& clubId, int season, const NameBankDef& names) {
    const uint32_t club = Hash::Fnv1a(clubId);
    const Era era = EraOf(club, season);
    Random random(static_cast<int32_t>(club ^ (static_cast<uint32_t>(era.number) * 7919u)));
    return Generate(names, random, std::max(1, era.firstSeason), 0);
}

// ---- When he has to go ----

int ExpectedPlace(const LeagueState* division, const std::string& clubId,
                  const std::function<float(const std::string&)>& strength) {
    if (!division || clubId.empty()) return 0;
    const float own = strength(clubId);
    return 1 + static_cast<int>(std::count_if(
                   division->clubIds.begin(), division->clubIds.end(),
                   [&](const std::string& id) { return id != clubId && strength(id) > own; }));
}

bool WatchWeek(CareerState& career, int actualPlace, int expectedPlace, int roundsPlayed,
               const BalanceConfig& config) {
    if (actualPlace < 1 || expectedPlace < 1) return false;
    const bool trouble = roundsPlayed >= config.coachSackWeeks &&
                         actualPlace - expectedPlace >= config.coachSackPlaceGap;
    career.coachTroubleWeeks = trouble ? career.coachTroubleWeeks + 1 : 0;
    if (career.coachTroubleWeeks < config.coachSackWeeks) return false;
    career.coachTroubleWeeks = 0;
    return true;
}

bool SacksAtSeasonEnd(const SeasonFate& fate, const BalanceConfig& config) {
    if (fate.heroLeaves || fate.coachSince >= fate.season) return false;
    return fate.relegated || (fate.finalPlace >= 1 && fate.expectedPlace >= 1 &&
                              fate.finalPlace - fate.expectedPlace >= config.coachSackPlaceGap);
}

static std::string Seasons(const PersonMemory& person) {
    const std::string from = SeasonService::SeasonLabel(person.fromSeason);
    return person.toSeason == person.fromSeason
               ? from
               : from + "–" + SeasonService::SeasonLabel(person.toSeason);
}

static void DrawNewCoach(CareerState& career, const NameBankDef& names, Random& random) {
    career.coach = Generate(names, random, career.season, career.week);
    const std::string rival = Text::Surname(career.rival.name);
    for (int draw = 0; draw < 8 && names.IsUsable() &&
                       CareerCreationRules::SameLastName(career.coach.name, rival);
         ++draw)
        career.coach.name = names.RandomName(random);
}

std::string Sack(CareerState& career, const PlayerState& player, const NameBankDef& names,
                 Random& random, const std::string& clubName, int leftSeason) {
    const std::string gone = career.coach.name;
    PeopleMemory::OnCoachLeft(career, career.coach, leftSeason);
    career.rival.preseason = 0;
    career.coachTroubleWeeks = 0;
    TrustService::ResetForNewCoach(career, player);
    const std::string club =
        clubName.empty() ? std::string(L::T("Клуб")) : L::F("Клуб «{0}»", clubName);
    if (const PersonMemory* known = PeopleMemory::FamiliarCoach(career, gone, random)) {
        career.coach = {known->name, known->bias, career.season, career.week};
        return L::F(
            "{0} расстался с тренером. Новый — {1}: вы уже работали вместе (сезоны {2}). Он всё "
            "тот же — {3}. Доверие начинается заново.",
            club, known->name, Seasons(*known), BiasTitle(known->bias));
    }
    DrawNewCoach(career, names, random);
    const std::string change = gone.empty()
                                   ? L::F("{0} сменил тренера.", club)
                                   : L::F("{0} расстался с тренером — {1} уволен.", club, gone);
    return L::F("{0} Работать теперь с тем, кто {1}: {2}. Доверие начинается заново.", change,
                BiasTitle(career.coach.bias), career.coach.name);
}

bool ArrivedLastWeek(const CareerState& career) {
    const CoachState& coach = career.coach;
    // Who takes over in summer counts from week 1, which comes again when the season begins.
    const bool inSummer = coach.sinceWeek == 1;
    return !coach.name.empty() && coach.sinceWeek > 0 && coach.sinceSeason == career.season &&
           career.week == coach.sinceWeek + 1 && inSummer == (career.offseasonWeeksLeft > 0);
}

}  // namespace CoachService
