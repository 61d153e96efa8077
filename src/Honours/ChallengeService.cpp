#include "Honours/ChallengeService.h"

#include <algorithm>
#include <tuple>

#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Records/National.h"

namespace ChallengeStart {

std::vector<std::string_view> Top5Europe(const WorldDef& world) {
    constexpr size_t kStrongest = 5;
    std::vector<const CountryDef*> countries;
    for (const CountryDef& country : world.countries)
        if (country.HasLeagues() && country.confederation == Confederation::Uefa)
            countries.push_back(&country);
    std::stable_sort(countries.begin(), countries.end(),
                     [](const CountryDef* a, const CountryDef* b) {
                         return std::tuple(-a->prestige, a->accessRank) <
                                std::tuple(-b->prestige, b->accessRank);
                     });
    std::vector<std::string_view> ids;
    for (size_t i = 0; i < std::min(kStrongest, countries.size()); ++i)
        ids.push_back(countries[i]->id);
    return ids;
}

// Among the weakest third of the countries that play football at all.
static bool HasWeakTeam(const CountryDef& country, const WorldDef& world) {
    std::vector<float> strengths;
    for (const CountryDef& other : world.countries)
        if (other.HasLeagues()) strengths.push_back(other.nationalStrength);
    if (strengths.size() < 3) return false;
    std::stable_sort(strengths.begin(), strengths.end());
    return country.nationalStrength < strengths[strengths.size() / 3];
}

bool CountryAllowed(const ChallengeDef& challenge, const CountryDef& country,
                    const WorldDef& world) {
    if (!country.HasLeagues()) return false;
    switch (challenge.countries) {
        case ChallengeCountries::WithThirdDivision:
            return country.Count() > 2;
        case ChallengeCountries::OutsideTop5Europe:
            return !Contains(Top5Europe(world), country.id);
        case ChallengeCountries::WeakNational:
            return HasWeakTeam(country, world);
        case ChallengeCountries::NotableLeague:
            return country.prestige > 2;
        case ChallengeCountries::NoTinyLeague:
            return country.prestige > 1;
        default:
            return true;
    }
}

std::string WeakestThirdDivisionClub(const CountryDef& country) {
    constexpr int kThird = 2;
    if (country.Count() <= kThird || country.divisions[kThird].clubs.empty()) return {};
    const auto& clubs = country.divisions[kThird].clubs;
    return std::min_element(
               clubs.begin(), clubs.end(),
               [](const ClubEntry& a, const ClubEntry& b) { return a.strength < b.strength; })
        ->id;
}

}  // namespace ChallengeStart

namespace ChallengeService {

namespace {

// Only seasons since the challenge began count.
std::vector<const SeasonRecord*> Counted(const CareerState& career) {
    std::vector<const SeasonRecord*> seasons;
    for (const SeasonRecord& season : career.history)
        if (season.season >= career.challengeStartSeason) seasons.push_back(&season);
    return seasons;
}

template <class Test>
bool AnySeason(const CareerState& career, Test test) {
    const auto seasons = Counted(career);
    return std::any_of(seasons.begin(), seasons.end(),
                       [&](const SeasonRecord* season) { return test(*season); });
}

bool OnPodium(const SeasonRecord& season) {
    const auto& top = season.ballonDorTop;
    return std::any_of(top.begin(),
                       top.begin() + static_cast<std::ptrdiff_t>(std::min<size_t>(3, top.size())),
                       [](const AwardCandidate& candidate) { return candidate.isPlayer; });
}

// The national team's goals are no club's.
int ClubGoals(const PlayerState& player, const NationalState& national) {
    return std::max(0, player.totals.goals - national.goals);
}

// Seasons at the club of the first contract, as many as the challenge asks for.
std::vector<const SeasonRecord*> ClubYears(const ChallengeDef& challenge,
                                           const CareerState& career) {
    std::vector<const SeasonRecord*> years = Counted(career);
    if (static_cast<int>(years.size()) > challenge.bar)
        years.resize(static_cast<size_t>(challenge.bar));
    return years;
}

bool OneClubWithTitle(const ChallengeDef& challenge, const CareerState& career) {
    const auto years = ClubYears(challenge, career);
    return static_cast<int>(years.size()) == challenge.bar &&
           std::all_of(years.begin(), years.end(),
                       [&](const SeasonRecord* season) {
                           return season->clubId == career.challengeStartClubId;
                       }) &&
           std::any_of(years.begin(), years.end(),
                       [](const SeasonRecord* season) { return season->champion; });
}

bool GoalMet(const ChallengeDef& challenge, const Attempt& of, bool seasonBoundary) {
    const CareerState& career = of.career;
    switch (challenge.goal) {
        case ChallengeGoal::PromoteStartClub:
            return career.clubId == career.challengeStartClubId &&
                   SeasonService::CountryOfTopDivision(of.world, career.leagueId);
        case ChallengeGoal::NationalCap:
            return of.national.caps > 0;
        case ChallengeGoal::PlayerOfSeasonTop:
            return AnySeason(career, [&](const SeasonRecord& season) {
                return season.leaguePlayerOfSeason &&
                       SeasonService::CountryOfTopDivision(of.world, season.leagueId) &&
                       !career.countryId.empty() && season.countryId == career.countryId;
            });
        case ChallengeGoal::CareerGoals:
            return ClubGoals(of.player, of.national) >= challenge.bar;
        case ChallengeGoal::OneClubTitle:
            return seasonBoundary && OneClubWithTitle(challenge, career);
        case ChallengeGoal::ChampionTop5: {
            const auto strongest = ChallengeStart::Top5Europe(of.world);
            return AnySeason(career, [&](const SeasonRecord& season) {
                return season.TrophiesThat([&](const TrophyWon& won) {
                    return won.trophy == ClubTrophy::Title &&
                           SeasonService::CountryOfTopDivision(of.world, won.competitionId) &&
                           Contains(strongest, won.countryId);
                }) > 0;
            });
        }
        case ChallengeGoal::NationalTournament:
            return of.national.tournamentsWon > 0;
        case ChallengeGoal::BallonDor:
            return AnySeason(career, [](const SeasonRecord& season) {
                return season.ballonDor || OnPodium(season);
            });
    }
    return false;
}

}  // namespace

const ChallengeDef* Active(const CareerState& career) {
    return career.challengeStatus == static_cast<int>(ChallengeStatus::Running)
               ? ChallengeCatalog::Find(career.challengeId)
               : nullptr;
}

bool ConditionBroken(const ChallengeDef& challenge, const CareerState& career) {
    const std::string& own = career.challengeStartClubId;
    if (challenge.goal == ChallengeGoal::OneClubTitle)
        return (career.clubId != own && SeasonsPlayed(career) < challenge.bar) ||
               AnySeason(career, [&](const SeasonRecord& season) { return season.clubId != own; });
    return challenge.goal == ChallengeGoal::PromoteStartClub &&
           !LoanContractService::IsHisClub(career, own);
}

int SeasonsPlayed(const CareerState& career) {
    return static_cast<int>(Counted(career).size());
}

static bool DeadlinePassed(const ChallengeDef& challenge, const Attempt& of) {
    return challenge.deadlineKind == ChallengeDeadline::Age
               ? of.player.ageYears + 1 >= challenge.deadline
               : SeasonsPlayed(of.career) >= challenge.deadline;
}

ChallengeStatus Evaluate(const ChallengeDef& challenge, const Attempt& of, bool seasonBoundary) {
    if (GoalMet(challenge, of, seasonBoundary)) return ChallengeStatus::Done;
    const bool late = seasonBoundary && DeadlinePassed(challenge, of);
    return late || ConditionBroken(challenge, of.career) ? ChallengeStatus::Failed
                                                         : ChallengeStatus::Running;
}

int Medal(const ChallengeDef& challenge, const Attempt& of) {
    const auto medal = [](bool gold, bool silver) { return gold ? 3 : silver ? 2 : 1; };
    if (challenge.goal == ChallengeGoal::OneClubTitle) {
        const auto years = ClubYears(challenge, of.career);
        const auto titles =
            std::count_if(years.begin(), years.end(), [&](const SeasonRecord* season) {
                return season->champion &&
                       SeasonService::CountryOfTopDivision(of.world, season->leagueId);
            });
        return medal(titles >= challenge.goldBy, titles >= challenge.silverBy);
    }
    const int age = of.player.ageYears;
    if (challenge.goal == ChallengeGoal::BallonDor)
        return medal(
            AnySeason(of.career, [](const SeasonRecord& season) { return season.ballonDor; }),
            age < challenge.silverBy);
    if (challenge.deadlineKind == ChallengeDeadline::Age)
        return medal(age < challenge.goldBy, age < challenge.silverBy);
    const int seasons = std::max(1, SeasonsPlayed(of.career));
    return medal(seasons <= challenge.goldBy, seasons <= challenge.silverBy);
}

bool BreaksOnMoveNow(const CareerState& career, const std::string& newClubId, bool loan) {
    const ChallengeDef* challenge = Active(career);
    if (!challenge) return false;
    const bool leaves = newClubId != career.challengeStartClubId;
    if (challenge->goal == ChallengeGoal::OneClubTitle) return loan || leaves;
    return challenge->goal == ChallengeGoal::PromoteStartClub && !loan && leaves;
}

bool BreaksOnMoveInSummer(const CareerState& career, const std::string& newClubId) {
    const ChallengeDef* challenge = Active(career);
    // His last year at one club is judged before he goes.
    const bool isLate = challenge && challenge->goal == ChallengeGoal::OneClubTitle &&
                        SeasonsPlayed(career) + 1 >= challenge->bar;
    return !isLate && BreaksOnMoveNow(career, newClubId, false);
}

Way Progress(const ChallengeDef& challenge, const PlayerState& player, const CareerState& career,
             const NationalState& national) {
    if (challenge.goal == ChallengeGoal::CareerGoals)
        return {ClubGoals(player, national), challenge.bar};
    if (challenge.goal == ChallengeGoal::OneClubTitle)
        return {std::min(SeasonsPlayed(career), challenge.bar), challenge.bar};
    return {};
}

int DeadlineLeft(const ChallengeDef& challenge, const PlayerState& player,
                 const CareerState& career) {
    return challenge.deadline - 1 -
           (challenge.deadlineKind == ChallengeDeadline::Age ? player.ageYears
                                                             : SeasonsPlayed(career));
}

}  // namespace ChallengeService
