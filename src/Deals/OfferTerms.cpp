// What a club offers the hero.
#include <algorithm>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Data/WorldDef.h"
#include "Deals/AgentService.h"
#include "Deals/ContractValueService.h"
#include "Deals/DemandService.h"
#include "Deals/LoanBuyoutService.h"
#include "Deals/NegotiationService.h"
#include "Deals/OfferWage.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/RoleBonusService.h"
#include "Deals/SquadPromiseService.h"
#include "Deals/Suitors.h"
#include "Deals/TeamBonusService.h"
#include "Deals/TransferFeeService.h"
#include "Deals/TransferService.h"
#include "Deals/WageService.h"
#include "Hero/AgingService.h"
#include "Hero/HeroLevel.h"
#include "Hero/SquadService.h"
#include "Honours/AwardBarService.h"
#include "Platform/Hash.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Season/LeagueService.h"
#include "Season/QualificationService.h"
#include "World/ClubFinanceService.h"
#include "World/CoachService.h"
#include "World/PlayerValueService.h"

namespace TransferService {

// ---- What its card says ----

// Nobody sees promise in a man of thirty, or counts on somebody for the bench.
static std::string BuildNote(float margin, int age, SquadService::Outlook outlook,
                             const std::string& division, bool abroad) {
    constexpr int kGrown = 30;
    const bool sitsOut = outlook == SquadService::Outlook::Bench;
    const char* text = margin >= 0 && sitsOut ? "{0}{1}"
                       : margin >= 8          ? "{0}{1}: очень хотят тебя"
                       : margin >= 0          ? "{0}{1}: рассчитывают на тебя"
                       : age >= kGrown        ? "{0}{1}"
                                       : "{0}{1}: видят в тебе перспективу";
    return L::F(text, abroad ? L::T("Переезд за границу · ") : "", division);
}

// Out of the country that he plays in now, unless he goes home.
static bool IsAbroad(const WorldContext& world, const CareerState& career,
                     const std::string& clubId) {
    const CountryDef *there = world.CountryOfClub(clubId),
                     *here = world.CountryOfClub(career.clubId);
    return there && here && there != here && there->id != career.countryId;
}

static std::string RenewalNote(const ContractOffer& offer, const WorldContext& world,
                               const CareerState& career) {
    if (career.offers.pendingRaise && offer.clubId == career.clubId)
        return L::T("Руководство готово пересмотреть контракт");
    const auto level = ClubFinanceService::Level(*world.world, offer.clubId);
    if (!ClubFinanceService::RenewalFrozen(level)) return L::T("Продление контракта");
    return ClubFinanceService::CrisisRenewalNote(world.ClubName(offer.clubId),
                                                 offer.wagePerWeek < career.wagePerWeek);
}

std::string NoteText(const ContractOffer& offer, const WorldContext& world,
                     const CareerState& career, int age, SquadService::Outlook outlook) {
    if (offer.isLoanBuyout) return offer.note;
    if (offer.isRenewal) return RenewalNote(offer, world, career);
    const CoachCallState& call = career.coachCall;
    if (offer.fromFormerCoach) {
        if (call.clubId != offer.clubId || call.fromClubId.empty()) return offer.note;
        return L::F("{0} возглавил «{1}» и зовёт тебя: вы работали вместе в «{2}».", call.name,
                    world.ClubName(offer.clubId), world.ClubName(call.fromClubId));
    }
    const std::string division = world.DivisionName(offer.leagueId);
    if (offer.isLoan) return L::F("{0}: аренда до конца сезона", division);
    return BuildNote(offer.margin, age, outlook, division, IsAbroad(world, career, offer.clubId)) +
           ClubFinanceService::OfferNote(world, offer.clubId);
}

// ---- The whole offer ----

namespace {

enum class OfferKind { Transfer, Renewal, Buyout, Loan };

int ContractSeasons(float margin, int age, const BalanceConfig& config) {
    if (margin >= 8) return 3;
    if (margin >= 0) return 2;
    return age < config.renewalVeteranAge ? 3 : 1;  // a prospect, or a gamble
}

// Fills one offer, step by step: each reads what the ones before it have set.
class OfferBuilder {
public:
    OfferBuilder(const HeroMarket& hero, const std::string& clubId, OfferKind kind)
        : hero(hero),
          config(hero.config),
          kind(kind),
          division(hero.world.DivisionOfClub(clubId)),
          country(hero.world.CountryOfClub(clubId)),
          finances(ClubFinanceService::Level(*hero.world.world, clubId)),
          signing{SquadService::Ovr(hero.player, hero.position), hero.world.Strength(clubId),
                  hero.position} {
        offer.clubId = clubId;
        offer.leagueId = division ? division->leagueId : "";
        offer.isLoan = kind == OfferKind::Loan;
        offer.isRenewal = kind == OfferKind::Renewal;
        offer.isLoanBuyout = kind == OfferKind::Buyout;
    }

    ContractOffer Build() {
        SetMainTerms();
        SetDemands();
        PrepareExpectations();
        ChoosePayStyle();
        SetSigningBonus();
        SetRelease();
        SetClubClauses();
        SetBonusClauses();
        if (offer.isRenewal) SquadPromiseService::Downgrade(offer, hero.career, config);
        return std::move(offer);
    }

private:
    float FinanceMul() const {
        return kind == OfferKind::Buyout    ? 1
               : kind == OfferKind::Renewal ? ClubFinanceService::RenewalMul(finances)
                                            : ClubFinanceService::OfferMul(finances);
    }

    void SetMainTerms() {
        const float appeal = Appeal(hero.player, hero.position, config);
        int64_t wage = OfferWage(hero, offer.clubId, appeal, FinanceMul());
        const int64_t current = hero.career.wagePerWeek;
        if (offer.isRenewal && current >= 1 && ClubFinanceService::RenewalFrozen(finances)) {
            wage = std::min(wage, current);
            offer.wageFrozen = true;
        }
        offer.wagePerWeek = offer.baseWage = wage;
        offer.goalBonus = std::max<int64_t>(
            1, RoundToInt64(static_cast<double>(wage) /
                            static_cast<double>(std::max(1.0f, config.goalBonusDivisor))));
        offer.margin = appeal - signing.clubStrength;
        offer.seasons = std::min(ContractSeasons(offer.margin, hero.player.ageYears, config),
                                 AgingService::MaxContractSeasons(hero.player, config));
    }

    void SetDemands() {
        const float rival = signing.clubStrength - config.rivalStrengthOffset;
        offer.demandLevel = DemandService::LevelFor(static_cast<float>(signing.ovr) - rival);
        offer.negotiationBudget = NegotiationService::Budget(offer.margin, hero.player.reputation,
                                                             offer.isRenewal, hero.career, config);
        offer.guaranteeAvailable = NegotiationService::GuaranteeAvailable(
            hero.player, hero.career, hero.position, signing.clubStrength, offer.isRenewal, config);
    }

    int LeagueMatches() const {
        constexpr int kUsual = 34;
        if (!division) return kUsual;
        int matches = AwardBarService::ClubLeagueMatches(*division, offer.clubId);
        if (matches < 1) matches = LeagueService::RoundsPerSeason(*division);
        return matches < 1 ? kUsual : matches;
    }

    int StrengthRank() const {
        return CoachService::ExpectedPlace(division, offer.clubId, [&](const std::string& clubId) {
            return hero.world.Strength(clubId);
        });
    }

    void PrepareExpectations() {
        league.rank = StrengthRank();
        league.clubs = division ? static_cast<int>(division->clubIds.size()) : 0;
        league.tier = SeasonService::Tier(offer.leagueId);
        const std::string lower = SeasonService::LowerLeagueId(offer.leagueId);
        league.hasLowerTier = !lower.empty() && hero.world.def->FindLeague(lower);

        const ContractExpectations expected =
            ContractValueService::Expect(signing, LeagueMatches(), league.rank, config);
        offer.expPlayShare = expected.playShare;
        offer.expMatchShare = expected.matchShare;
        offer.expMatches = expected.matches;
        offer.expGoals = expected.goals;
        offer.expTrophies = expected.trophies;
        offer.playerAge = hero.player.ageYears;
        ContractValueService::ExpectStage2(offer, signing, config);
    }

    // The same all week long, however often the offer is made.
    void ChoosePayStyle() {
        const uint32_t seed =
            Hash::Fnv1a(offer.clubId) + static_cast<uint32_t>(hero.career.weeksLived) * 7919u;
        const ClubPayStyle style = ContractValueService::StyleFor(
            signing.clubStrength, WageService::Wealth(country, config), static_cast<int32_t>(seed));
        ContractValueService::ApplyStyle(offer, style, config);
    }

    // What his agent brings along.
    void SetSigningBonus() {
        if (offer.isLoan) return;
        offer.signingBonus =
            RoundToInt64(static_cast<double>(NegotiationService::SigningBonus(offer, 0, config)) *
                         static_cast<double>(AgentService::SigningShare(hero.career)));
    }

    void SetRelease() {
        ReleaseFeeService::DecideRelease(offer, signing.ovr, signing.clubStrength,
                                         ReleaseFeeService::Value(hero, offer.clubId), config);
    }

    void SetClubClauses() {
        ContractValueService::ClauseChances(offer, league, config);
        ContractValueService::ApplyClubClauses(offer, OutlookAt(hero, offer.clubId), config);
    }

    void SetBonusClauses() {
        const int season = hero.career.season;
        RoleBonusService::Build(offer, hero.position, offer.clubId, season, config);
        int slots = 0;
        if (league.tier == 1)
            for (int places : QualificationService::SlotsFor(country))
                slots += places;
        TeamBonusService::Build(
            offer, {league.rank, league.clubs, finances, offer.expRelegation, slots},
            hero.position ? hero.position->id : "", offer.clubId, season, config);
    }

    const HeroMarket& hero;
    const BalanceConfig& config;
    OfferKind kind;
    const LeagueState* division;
    const CountryDef* country;
    ClubFinanceLevel finances;
    ContractValueService::Signing signing;
    ContractValueService::League league;
    ContractOffer offer;
};

ContractOffer BuildOffer(const HeroMarket& hero, const std::string& clubId, OfferKind kind) {
    return OfferBuilder(hero, clubId, kind).Build();
}

}  // namespace

ContractOffer RenewalOffer(const HeroMarket& hero) {
    ContractOffer offer = BuildOffer(hero, hero.career.clubId, OfferKind::Renewal);
    offer.note = L::T("Продление контракта");
    return offer;
}

// What of his wage has paid for the bonuses that he has. A raise that he has had is in it already.
static int64_t PaidForBonuses(ContractOffer offer, const CareerState& career,
                              const BalanceConfig& config) {
    offer.clauses = career.clauses;
    std::erase_if(offer.clauses, [&](const BonusClause& clause) {
        return (clause.kind == BonusKind::StartsRaise && career.startsRaisePaid) ||
               (clause.kind == BonusKind::CapsRaise && career.capsRaisePaid);
    });
    return TeamBonusService::WageCut(offer, config);
}

// What a bonus for each match comes to in a week.
static int64_t PerWeek(int64_t matchBonus, const ContractOffer& offer,
                       const BalanceConfig& config) {
    using ContractValueService::ItemValue;
    return RoundToInt64(ItemValue(TalkItem::MatchBonus, matchBonus, offer, config) /
                        ItemValue(TalkItem::Wage, 1, offer, config));
}

static void KeepWage(ContractOffer& offer, const CareerState& career, const BalanceConfig& config) {
    const int64_t newBonuses =
        TeamBonusService::WageCut(offer, config) - PaidForBonuses(offer, career, config);
    // Clubs pay by the match in place of a wage: what he would lose there comes into his wage, and
    // so does what would be new. A frozen wage takes nothing in.
    if (offer.wageFrozen) offer.matchBonus = career.matchBonus;
    const int64_t byMatch = PerWeek(offer.matchBonus - career.matchBonus, offer, config);
    offer.matchBonus = std::min(offer.matchBonus, career.matchBonus);
    offer.wagePerWeek += std::max<int64_t>(0, byMatch);
    const int64_t least =
        career.wagePerWeek - std::max<int64_t>(0, newBonuses) - std::min<int64_t>(0, byMatch);
    offer.keptWage = std::max<int64_t>(0, least - offer.wagePerWeek);
    offer.wagePerWeek += offer.keptWage;
    offer.baseWage = offer.wagePerWeek;
}

// What he keeps of it is spent already, as with the wage.
static void KeepGoalBonus(ContractOffer& offer, const CareerState& career,
                          const BalanceConfig& config) {
    const int64_t kept = std::max<int64_t>(0, career.goalBonus - offer.goalBonus);
    offer.goalBonus += kept;
    offer.negotiationBudget -=
        RoundToInt(ContractValueService::ItemValue(TalkItem::GoalBonus, kept, offer, config) /
                   std::max(1.0, ContractValueService::PointMoney(offer, config)));
}

void KeepPresentPay(ContractOffer& offer, const CareerState& career, const BalanceConfig& config) {
    KeepWage(offer, career, config);
    KeepGoalBonus(offer, career, config);
}

ContractOffer BuildClubOffer(const HeroMarket& hero, const std::string& clubId) {
    ContractOffer offer = BuildOffer(hero, clubId, OfferKind::Transfer);
    offer.note = BuildNote(offer.margin, hero.player.ageYears, OutlookAt(hero, clubId),
                           hero.world.DivisionName(offer.leagueId),
                           IsAbroad(hero.world, hero.career, clubId));
    return offer;
}

// He is paid as he is now, until the season ends.
ContractOffer BuildLoanOffer(const HeroMarket& hero, const std::string& clubId) {
    ContractOffer offer = BuildOffer(hero, clubId, OfferKind::Loan);
    offer.seasons = 0;
    offer.wagePerWeek = offer.baseWage = hero.career.wagePerWeek;
    offer.goalBonus = hero.career.goalBonus;
    offer.matchBonus = std::max(offer.matchBonus, hero.career.matchBonus);  // a part of his wage
    offer.assistBonus = 0;
    offer.clauses.clear();
    offer.note = L::F("{0}: аренда до конца сезона", hero.world.DivisionName(offer.leagueId));
    return offer;
}

ContractOffer LoanBuyoutOffer(const HeroMarket& hero, const std::string& loanClubId,
                              LoanBuyoutService::Want why) {
    ContractOffer offer = BuildOffer(hero, loanClubId, OfferKind::Buyout);
    offer.transferFee = TransferFeeService::LoanBuyoutFee(
        PlayerValueService::Value(hero.player, hero.position, hero.config, hero.origin),
        hero.config);
    offer.note = L::T(why == LoanBuyoutService::Want::ByTasks
                          ? "Выкуп из аренды: ты взял почти всё, что они просили на сезон"
                          : "Выкуп из аренды: ты уверенно играл за них");
    return offer;
}

}  // namespace TransferService
