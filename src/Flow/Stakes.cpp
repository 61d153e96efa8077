#include "Flow/Stakes.h"

#include <utility>

#include "Core/L.h"
#include "Flow/Career.h"
#include "Match/GreatDay.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/PlayoffService.h"
#include "Season/SeasonService.h"
#include "Season/SeasonStakes.h"

namespace GameFlow {

static SeasonStakes::Question RaceOf(const Career& career, const std::string& opponentId) {
    const std::string& own = career.state.clubId;
    const LeagueState* division = career.World().DivisionOfClub(own);
    const CountryDef* country = career.World().CountryOfClub(own);
    if (!division || !country) return {};
    const int tier = country->TierOfLeague(SeasonService::BaseLeagueId(division->leagueId));
    if (tier < 0) return {};
    const bool real = career.state.season >= career.data.world.realPlayoffsFromSeason;
    SeasonStakes::Question question;
    question.divisions =
        SeasonService::TierStates(std::as_const(career.data.world), country->Division(tier));
    question.tier = tier;
    question.lowerTierExists = tier + 1 < country->Count();
    question.swapPlaces = country->swapSlots;
    question.clubId = own;
    question.opponentId = opponentId;
    question.directPlaces = question.swapPlaces;
    if (tier > 0 && PlayoffService::HappensAt(country, tier - 1, real)) {
        question.directPlaces = PlayoffService::AutomaticPromotions(country, tier - 1, real);
        question.promotionPlaces =
            question.directPlaces + PlayoffService::LowerEntrants(*country, tier - 1, real);
    }
    question.shakyPlaces =
        PlayoffService::HappensAt(country, tier, real) &&
        PlayoffService::FormatAt(*country, tier, real) == PlayoffFormat::CrossDivision;
    return question;
}

SeasonStakes::Read StakesFor(const Career& career, const std::string& opponentId) {
    return SeasonStakes::For(career.World(), RaceOf(career, opponentId));
}
std::string LeagueChampion(const Career& career) {
    return SeasonStakes::Champion(career.World(), RaceOf(career, {}));
}
SeasonStakes::Fate LeagueFate(const Career& career) {
    return SeasonStakes::FateOf(career.World(), RaceOf(career, {}));
}

GreatDay DayOfTie(const std::string& title, const CupState& cup, const CupTie& tie) {
    std::vector<std::string> parts = {title, CupService::StageName(&cup),
                                      CupService::LegLabel(&tie)};
    std::erase(parts, "");
    GreatDay day{GreatDay::Kind::Tie, Text::Join(parts, ", "), {}};
    if (!CupService::IsFinal(&cup) || !CupService::DecidesToday(tie)) return day;
    day.kind = GreatDay::Kind::Final;
    day.meaning = L::T("Кубок стоит у бровки, и все обходят его стороной.");
    return day;
}

}  // namespace GameFlow
