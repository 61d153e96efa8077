#include "Flow/Start/NewCareer.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Data/BalanceConfig.h"
#include "Deals/InterestService.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/StartOffersService.h"
#include "Flow/Career.h"
#include "Flow/Club/Place.h"
#include "Flow/Club/Rival.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Hero.h"
#include "Flow/Names.h"
#include "Flow/National/Matches.h"
#include "Flow/News/News.h"
#include "Flow/Start/NewLanguage.h"
#include "Flow/TelemetryEvents.h"
#include "Flow/World/WorldSeason.h"
#include "Hero/CaptainService.h"
#include "Hero/FootService.h"
#include "Hero/OriginGifts.h"
#include "Hero/ShirtNumbers.h"
#include "Hero/SquadService.h"
#include "Hero/TrustService.h"
#include "Honours/ChallengeService.h"
#include "Honours/HeirService.h"
#include "Honours/MonthlyAwardService.h"
#include "Life/LifeChronicle.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Press/SocialService.h"
#include "World/CoachService.h"
#include "World/ScorerService.h"

namespace GameFlow {

// ---- The first offers ----

// What is known of a career before its first contract.
struct CareerToBe {
    std::string countryId;
    const OriginDef* origin = nullptr;
    const ChallengeDef* challenge = nullptr;
    std::optional<HeirStart> heir = {};
    std::vector<StartOffersService::Offer> offers = {};
};

const std::vector<StartOffersService::Offer>& PendingStartOffers(Career& career) {
    return career.Kept<CareerToBe>().offers;
}

static void MakeHero(Career& career, const NewHero& wanted) {
    const std::string& position = wanted.position->id;
    PlayerState& hero = career.hero;
    hero = PlayerState::CreateRookie(std::string(Text::Trim(wanted.firstName)),
                                     std::string(Text::Trim(wanted.lastName)), position,
                                     ShirtNumbers::Clamp(wanted.shirtNumber, position));
    OriginService::Apply(hero, wanted.origin);
    if (wanted.origin && wanted.origin->weakFootStart > 0)
        hero.weakFoot = wanted.origin->weakFootStart;
    FootService::EnsureInitialized(hero, wanted.position);
    hero.preferredFoot = wanted.foot.value_or(FootService::DefaultFoot(position));
}

// A challenge may ask for one club; an heir finds his father's among the others.
static void MakeOffers(Career& career, CareerToBe& toBe) {
    const WorldDef& world = career.content.world;
    const BalanceConfig& config = career.content.balance;
    const StartOffersService::Newcomer newcomer{toBe.origin, HeroOvr(career)};
    const auto offerOf = [&](const std::string& clubId) {
        return StartOffersService::Single(world, clubId, newcomer, config);
    };
    if (toBe.challenge && toBe.challenge->weakestThirdDivisionClub)
        if (const std::string club =
                ChallengeStart::WeakestThirdDivisionClub(*world.FindCountry(toBe.countryId));
            !club.empty()) {
            toBe.offers = {offerOf(club)};
            return;
        }
    toBe.offers = StartOffersService::Build(world, toBe.countryId, newcomer, config, career.random);
    const std::string fatherClub = toBe.heir ? toBe.heir->father.clubId : std::string();
    if (!world.TryGetClub(fatherClub) ||
        FirstOf(toBe.offers, [&](const auto& offer) { return offer.clubId == fatherClub; }))
        return;
    StartOffersService::Offer offer = offerOf(fatherClub);
    offer.ownClub = false;
    toBe.offers.insert(toBe.offers.begin(), std::move(offer));
}

// A club goes by its strength. Where the man on his position is better or worse than that, it
// promises neither a place nor a year on the bench.
static void TellTruePlaces(Career& career, std::vector<StartOffersService::Offer>& offers) {
    for (StartOffersService::Offer& offer : offers) {
        if (StartsAtOnce(career, offer) == offer.startsInEleven) continue;
        offer.startsInEleven = false;
        offer.priceLine = L::T("Возможно, придётся подождать своей очереди");
    }
}

const std::vector<StartOffersService::Offer>& BeginCareer(Career& career, const NewHero& wanted) {
    const Content& content = career.content;
    MakeHero(career, wanted);
    career.data.world =
        SeasonTurn::NewWorld(content.world, content.balance, content.nameBank, career.random);
    CareerToBe& toBe = career.Kept<CareerToBe>();
    toBe = {wanted.country->id, wanted.origin, wanted.challenge};
    if (wanted.heir && !wanted.challenge) toBe.heir = *wanted.heir;
    if (toBe.heir && content.world.FindCountry(toBe.heir->father.countryId))
        toBe.countryId = toBe.heir->father.countryId;
    MakeOffers(career, toBe);
    TellTruePlaces(career, toBe.offers);
    return toBe.offers;
}

// ---- The first contract ----

// Nothing else is called so, on this device or another; and the same seed lives the same career.
static std::string NewCareerUid(Random& random) {
    std::string uid;
    for (int digit = 0; digit < 32; ++digit)
        uid += "0123456789abcdef"[random.Next(16)];
    return uid;
}

static void TakeOffer(Career& career, const CareerToBe& toBe,
                      const StartOffersService::Offer& offer) {
    CareerState& state = career.state;
    state = {};
    state.careerUid = NewCareerUid(career.random);
    state.lifeStorySeed = career.random.Next();
    state.countryId = toBe.countryId;
    state.clubId = offer.clubId;
    state.leagueId = LeagueIdOfClub(career, offer.clubId);
    state.wagePerWeek = offer.wagePerWeek;
    state.goalBonus = offer.goalBonus;
    state.contractsSigned = 1;
    state.contractSeasonsLeft = offer.contractSeasons > 0
                                    ? offer.contractSeasons
                                    : career.content.balance.startContractSeasons;
    state.starterGuaranteeWeeksLeft = offer.starterGuaranteeWeeks;
    if (toBe.origin) state.reputationLegacy = std::max(0, toBe.origin->reputation);
    // Rules that a new career has lived by from the start.
    state.reputationRebased = state.calendarAligned = state.sponsorsDated = true;
    state.reportLanguage = Localization::Code(Localization::Current());
    career.hero.relations.thingsCounted = true;
    state.monthlyAwards.firstEligibleMonth =
        MonthlyAwardService::Month(GameCalendar::FirstRound(state.season));
    const auto own = std::find_if(toBe.offers.begin(), toBe.offers.end(),
                                  [](const auto& one) { return one.ownClub; });
    career.hero.homeClubId = own == toBe.offers.end() ? offer.clubId : own->clubId;
}

static void MeetClub(Career& career, const OriginDef* origin) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    TrustService::ResetForNewClub(state, career.hero);
    if (ReleaseFeeService::ClubOffersRelease(HeroOvr(career), career.World().Strength(state.clubId),
                                             config))
        state.releaseFee = ReleaseFeeService::Opening(CurrentValue(career), config);
    CaptainService::ResetForNewClub(state);
    state.coach =
        CoachService::ForClub(state.clubId, state.season, NameBankOfClub(career, state.clubId));
    state.clubArrivalDay = GameCalendar::TodayOf(&state);
    if (origin) TrustService::Shift(state, {.coach = origin->coachTrust});
    TrustService::ForgetLastWeek(state);  // so he is met
}

static void Join(Career& career, const CareerToBe& toBe, const StartOffersService::Offer& offer) {
    TakeOffer(career, toBe, offer);
    MeetClub(career, toBe.origin);
    MeetRival(career, toBe.origin ? toBe.origin->rivalOffset : 0);
}

// The man on his position is there already: he joins for a moment, and it never was.
bool StartsAtOnce(Career& career, const StartOffersService::Offer& offer) {
    const CareerState state = career.state;
    const PlayerState hero = career.hero;
    const Random random = career.random;
    const CareerToBe toBe = career.Kept<CareerToBe>();
    Join(career, toBe, offer);
    const bool starts =
        SquadService::Decide(career.hero, career.state, PlayerPosition(career),
                             career.content.balance, toBe.origin) == SquadRole::Starter;
    career.state = state;
    career.hero = hero;
    career.random = random;
    return starts;
}

bool SignFirstContract(Career& career, int index) {
    const CareerToBe toBe = career.Kept<CareerToBe>();
    if (index < 0 || index >= static_cast<int>(toBe.offers.size())) return false;
    const StartOffersService::Offer& offer = toBe.offers[static_cast<size_t>(index)];
    ScorerService::ClearNamesakes(career.data.world, offer.clubId, career.hero.lastName);
    Join(career, toBe, offer);
    RollAgentRoster(career);
    RollTrainerRoster(career);
    RollMarketerRoster(career);
    RelationsService::SeedParents(career.hero, FamilyNameBank(career), career.random);
    if (toBe.heir) {
        HeirService::ApplyStart(career.state, career.hero, *toBe.heir);
        SocialService::Inherit(toBe.heir->father.followers, career.hero.social);
    }
    SocialService::EnsureSeeded(NewsroomOf(career));
    EnsureNationalPlan(career);
    RefreshSquadRole(career);
    career.Tell(RollDemandSet(career));  // opens the report of his first week
    if (toBe.origin && toBe.origin->interestSeasons > 0)
        career.Tell(InterestService::FollowFromTheStart(MarketOf(career), career.random));
    CareerState& state = career.state;
    constexpr int kMondayBefore = 5;
    state.calendarDay = GameCalendar::ToDay(GameCalendar::Saturday(1, 1)) - kMondayBefore;
    if (toBe.challenge) {
        state.challengeId = toBe.challenge->id;
        state.challengeStartClubId = state.clubId;
        state.challengeStartSeason = state.season;
    }
    TellInNewLanguage(career);  // from now on it knows in which one it is told
    career.Kept<CareerToBe>() = {};
    TelemetryEvents::CareerCreated(career);
    if (!state.challengeId.empty()) TelemetryEvents::ChallengeStarted(career);
    career.Save();
    return true;
}

void RecordSignature(Career& career, SignatureDrawing drawing) {
    const CareerState& state = career.state;
    if (!drawing.HasInk() || state.clubId.empty()) return;
    ContractSignature signature{
        state.season,      LifeChronicle::Now(state).week, state.clubId,
        state.wagePerWeek, state.contractSeasonsLeft,      std::move(drawing)};
    if (state.hasPreContract) {  // what he signed begins in summer
        signature.clubId = state.preContract.clubId;
        signature.wagePerWeek = state.preContract.wagePerWeek;
        signature.seasons = std::max(1, state.preContract.seasons);
    }
    career.hero.signatures.push_back(std::move(signature));
}

}  // namespace GameFlow
