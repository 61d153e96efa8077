// Signing a contract: the only place where a move, a loan or a renewal takes effect.
#include "Flow/Deals/Signing.h"

#include <algorithm>
#include <utility>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/ContractClauseService.h"
#include "Deals/DemandService.h"
#include "Deals/InterestService.h"
#include "Deals/LoanContractService.h"
#include "Deals/NegotiationService.h"
#include "Deals/PeopleResults.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/SeasonBonusService.h"
#include "Deals/SponsorService.h"
#include "Deals/TransferFeeService.h"
#include "Deals/TransferService.h"
#include "Flow/Career.h"
#include "Flow/CareerFact.h"
#include "Flow/Club/Place.h"
#include "Flow/Club/Rival.h"
#include "Flow/Dates.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Deals/CoachCall.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Hero.h"
#include "Flow/Honours/Trophies.h"
#include "Flow/LastSeason.h"
#include "Flow/Money.h"
#include "Flow/News/Social.h"
#include "Flow/TransferNotice.h"
#include "Hero/CaptainService.h"
#include "Hero/ClubIntroService.h"
#include "Hero/CoachCallService.h"
#include "Hero/MoraleService.h"
#include "Hero/OriginGifts.h"
#include "Hero/OriginService.h"
#include "Hero/PriceProbationService.h"
#include "Hero/TrustService.h"
#include "Hero/VoiceService.h"
#include "Honours/HeirService.h"
#include "Life/EffectLine.h"
#include "Life/EventService.h"
#include "Life/FamilyVoices.h"
#include "Life/RelationsService.h"
#include "Life/WageDelayService.h"
#include "Platform/Text.h"
#include "Press/HeroPostService.h"
#include "Press/SocialMessages.h"
#include "World/ClubFinanceService.h"
#include "World/PeopleMemory.h"
#include "World/ScorerService.h"
#include "World/WorldRecordService.h"
#include "World/WorldTransfersService.h"

namespace GameFlow {

// ---- Abroad ----

bool IsAbroadMove(const Career& career, const std::string& clubId) {
    const CountryDef* from = career.World().CountryOfClub(career.state.clubId);
    const CountryDef* to = career.World().CountryOfClub(clubId);
    return !from || !to || from->id != to->id;
}

static bool IsHomeward(const Career& career, const std::string& clubId) {
    return career.World().CountryOfClub(clubId) == HomeCountry(career);
}

std::optional<Voice> FamilyOnMove(const Career& career, const std::string& clubId) {
    return RelationsService::VoiceOnMove(career.hero, career.state, IsAbroadMove(career, clubId),
                                         IsHomeward(career, clubId), PlayerOrigin(career));
}

// Whoever comes home from abroad goes far from nobody.
static bool TakesHimAway(const Career& career, const std::string& clubId) {
    return IsAbroadMove(career, clubId) && !IsHomeward(career, clubId);
}
static void MoveAway(const Career& career, const std::string& clubId, RelationsState& relations) {
    RelationsService::OnTransfer(relations, GameCalendar::TodayOf(&career.state),
                                 TakesHimAway(career, clubId),
                                 OriginService::AbroadMovePenalty(PlayerOrigin(career)));
}
std::string DistanceOfMove(const Career& career, const std::string& clubId) {
    const PlayerState& hero = career.hero;
    EffectLine change;
    if (TakesHimAway(career, clubId)) {
        RelationsState moved = hero.relations;
        MoveAway(career, clubId, moved);
        change.Add(RelationsService::ChangeText(hero.relations, moved));
    }
    const std::string& left = career.state.clubId;
    const float home = OriginService::LeaveHomeMorale(PlayerOrigin(career), hero, left);
    if (clubId != left) change.AddShare("Настрой {0}", RoomFor(-home, hero.morale));
    return change.Text().empty() ? "" : L::F("Переезд: {0}.", change.Text());
}

// ---- Signing ----

int64_t AgentCut(const Career& career, const ContractOffer& offer) {
    const CareerState& state = career.state;
    const bool found = offer.byAgent || InterestService::BroughtByAgent(state, offer.clubId);
    return found && offer.clubId != state.clubId
               ? AgentService::DealCut(state, offer.wagePerWeek, career.content.balance)
               : 0;
}

void PayDeferredWage(Career& career) {
    PayFootball(career, WageDelayService::Release(career.state));
}

namespace {

// The contract that is being signed, what it replaces, and what it brings.
struct Signature {
    const ContractOffer& offer;
    std::string fromClubId;
    int64_t previousWage = 0;
    bool moves = false, secondHalf = false;
    bool againstClub = false;
    int64_t loyalty = 0;  // before tax
    int64_t signingNet = 0, loyaltyNet = 0, agentCut = 0;
    std::vector<std::string> news;

    bool ForGood() const { return moves && !offer.isLoan; }
    void Tell(std::string_view line) {
        if (!line.empty()) news.emplace_back(line);
    }
    void Tell(const ReportLines& lines) {
        for (const ReportLine& line : lines)
            news.push_back(line.text);
    }
};

Signature Begin(Career& career, const ContractOffer& offer) {
    const CareerState& state = career.state;
    Signature signature{offer, state.clubId, state.wagePerWeek};
    signature.moves = offer.clubId != state.clubId;
    signature.secondHalf =
        GameCalendar::SecondHalfOfSeason(TodaySaturday(career), IsOffseason(career));
    signature.agentCut = AgentCut(career, offer);
    signature.againstClub = ReleaseFeeService::IsForced(offer, state);
    return signature;
}

// ---- The old club ----

void EndContract(Career& career, Signature& signature) {
    signature.Tell(SettleTrophies(career));
}

void TakeLeave(Career& career) {
    PeopleMemory::OnLeaveClub(career.state, career.data.world, career.state.clubId);
    SocialMessages::OnLeaveClub(career.hero.social);
}

void Part(Career& career, Signature& signature) {
    if (!signature.moves) return;
    CareerState& state = career.state;
    const ContractOffer& offer = signature.offer;
    if (state.deferredWage > 0)
        signature.Tell(L::T("Клуб вернул задержанную зарплату — вся сумма пришла разом."));
    PayDeferredWage(career);
    // The season will be told under the name of the club where he ends it.
    if (career.hero.seasonBook.OfClubs().matches > 0) state.clubsBefore.push_back(state.clubId);
    signature.Tell(DistanceOfMove(career, offer.clubId));
    MoveAway(career, offer.clubId, career.hero.relations);
    TakeLeave(career);
    if (!offer.isLoan) HeroPostService::OnLeftClub(career.data, state.clubId);
    state.clubIntroKind = offer.isLoan || offer.isLoanBuyout  // he is there already
                              ? ClubIntroKind::None
                              : ClubIntroService::KindOf(career.hero, state, career.World(),
                                                         offer.clubId, offer.transferFee);
    state.clubIntroDay = GameCalendar::TodayOf(&state);
}

// ---- The new terms ----

void SettleLoyalty(Career& career, Signature& signature) {
    signature.loyalty = ContractClauseService::LoyaltyOnSigning(career.state, !signature.moves,
                                                                signature.offer.isLoan);
}

void TakeTerms(Career& career, Signature& signature) {
    CareerState& state = career.state;
    const ContractOffer& offer = signature.offer;
    if (offer.isLoan) LoanContractService::Park(state);
    state.clubId = offer.clubId;
    state.transferListed = state.loanApproved = false;  // a club that signs him wants him
    const std::string leagueId = LeagueIdOfClub(career, offer.clubId);
    if (SeasonService::BaseLeagueId(leagueId) != SeasonService::BaseLeagueId(state.leagueId))
        career.hero.LeaveLeague();
    state.leagueId = leagueId;
    state.Terms() = offer;
    std::erase_if(state.clauses, [](const BonusClause& clause) { return clause.amount < 1; });
    state.releaseClause = false;
    if (offer.isLoan) state.releaseFee = 0;
    state.starterGuaranteeWeeksLeft = offer.guaranteeWeeks;
}

// On loan the contract with the parent club runs on.
void BeginContract(Career& career, Signature& signature) {
    if (signature.offer.isLoan) return;
    CareerState& state = career.state;
    SeasonBonusService::ResetForContract(state, !signature.moves, signature.secondHalf);
    ++state.contractsSigned;
    state.contractSeasonsLeft =
        TransferService::SeasonsOnSigning(signature.offer.seasons, signature.secondHalf);
    state.promise = {};
    state.hasPreContract = false;
    state.preContract = {};
}

void NoteSigned(Career& career, Signature& signature) {
    Note(career, {.kind = CareerFact::Kind::Signed, .offer = &signature.offer});
}

void SetDemands(Career& career, Signature& signature) {
    const ContractOffer& offer = signature.offer;
    const int64_t premium =
        offer.demandRaised ? NegotiationService::TaskPremium(offer, career.content.balance) : 0;
    DemandService::OnContractSigned(
        career.state,
        OriginService::EaseDemand(PlayerOrigin(career), offer.demandLevel, signature.moves),
        premium);
}

void Pay(Career& career, Signature& signature) {
    CareerState& state = career.state;
    signature.signingNet = PayFootball(career, signature.offer.signingBonus);
    signature.loyaltyNet = PayFootball(career, signature.loyalty);
    signature.agentCut = std::min(signature.agentCut, career.hero.money);
    if (signature.agentCut < 1) return;
    career.hero.money -= signature.agentCut;
    state.agentPaidTotal += signature.agentCut;
    PeopleResults::Record(state, PeopleRole::Agent, {.paid = signature.agentCut});
}

// ---- The new club ----

void SetPrice(Career& career, Signature& signature) {
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    state.priceMatchesLeft = 0;
    if (!signature.ForGood()) return;
    const ContractOffer& offer = signature.offer;
    state.lastTransferSeason = state.season;
    state.joinFee = offer.transferFee;
    const PriceKind kind = PriceProbationService::KindOf(
        offer, TransferFeeService::MaxFee(career.World().Strength(offer.clubId), config), config);
    PriceProbationService::Start(state, kind, offer.transferFee, config);
    if (kind == PriceKind::Expensive)
        signature.Tell(L::F("Одна из самых дорогих покупок «{0}» — с тебя и спрос.",
                            career.World().ClubName(offer.clubId)));
}

// What his fee means to the club that sold him, and to the world.
void TellOfFee(Career& career, Signature& signature) {
    const int64_t fee = signature.offer.transferFee;
    if (!signature.ForGood() || fee < 1) return;
    const CareerState& state = career.state;
    const PlayerState& hero = career.hero;
    const WorldContext world = career.World();
    const int64_t mostOfSeller =
        TransferFeeService::MaxFee(world.Strength(signature.fromClubId), career.content.balance);
    if (ClubFinanceService::NoteHeroSale(career.data.world, signature.fromClubId,
                                         {fee, mostOfSeller, state.season, IsOffseason(career)}))
        signature.Tell(L::F("{0} продан, и дыра в бюджете «{1}» закрыта.", hero.lastName,
                            world.ClubName(signature.fromClubId)));
    signature.Tell(WorldRecordService::Fee(
        career.data.world,
        {hero.FullName(), 0, state.clubId, fee, SeasonService::Year(state.season), true}));
    WorldTransfersService::Book(career.data.world,
                                {0, hero.FullName(), signature.fromClubId, state.clubId, fee,
                                 GameCalendar::CalendarDayOf(state)});
}

void BeginAnew(Career& career, Signature& signature) {
    CareerState& state = career.state;
    PlayerState& hero = career.hero;
    TrustService::ResetForNewClub(state, hero);
    OriginService::OnSigned(PlayerOrigin(career), hero, state, true);
    TrustService::ForgetLastWeek(state);  // so he is met
    MoraleService::Shift(
        hero, -OriginService::LeaveHomeMorale(PlayerOrigin(career), hero, signature.fromClubId));
    CaptainService::ResetForNewClub(state);
    if (signature.againstClub)
        signature.Tell(ReleaseFeeService::ApplyForcedExit(hero, state, career.content.balance));
    InterestService::ResetForNewClub(state);
    state.lastRequestSeason = 0;  // he hasn't talked to this one yet
    state.clubArrivalDay = GameCalendar::TodayOf(&state);
}

// The rival for his place, and the coach; what they say.
ReportLines MeetPeople(Career& career) {
    CareerState& state = career.state;
    ScorerService::ClearNamesakes(career.data.world, state.clubId, career.hero.lastName);
    state.squadRole = SquadRole::Substitute;
    state.benchWeeksInRow = 0;
    const bool friendly = CoachCallService::CoachFor(state, state.clubId, state.season).has_value();
    state.coach = CoachOfClub(career, state.clubId);
    state.coachTroubleWeeks = 0;
    EventService::LeaveClub(career.content.events, state);
    career.data.world.heroPress.lastMatch = {};  // his new team-mates did not play in it
    MeetRival(career);
    ReportLines said;
    Tell(said, LineKind::Week, PeopleMemory::OnArrive(state, career.data.world));
    Tell(said, LineKind::Week,
         HeirService::ClubLine(state.father, state.clubId, career.World().ClubName(state.clubId)));
    if (friendly)
        Tell(said, LineKind::Week,
             L::F("{0} рад снова работать с тобой — но место надо снова заслужить.",
                  state.coach.name));
    return said;
}

// They pay by the level of his club.
ReportLines TellBrands(Career& career, const std::string& fromClubId) {
    const WorldContext world = career.World();
    ReportLines lines = SponsorService::OnTransfer(BrandsOf(career), world.Strength(fromClubId),
                                                   world.Strength(career.state.clubId));
    DropLostRenewal(career);
    return lines;
}

void Arrive(Career& career, Signature& signature) {
    if (!signature.moves) return;
    SetPrice(career, signature);
    TellOfFee(career, signature);
    BeginAnew(career, signature);
    signature.Tell(TellBrands(career, signature.fromClubId));
    signature.Tell(MeetPeople(career));
}

// ---- What is told ----

void ClearTable(Career& career, Signature&) {
    LeaveOffers(career);
    career.state.offers = {};
    RefreshSquadRole(career);
}

// Who comes as a season closes hears them in the camp, like everybody.
void HearDemands(Career& career, Signature& signature) {
    if (!GameCalendar::SeasonCloses(career.state)) signature.Tell(RollDemandSet(career));
}

void TellFans(Career& career, Signature& signature) {
    PostAboutSigning(career, signature.moves, signature.offer);
}

constexpr void (*kSteps[])(Career&, Signature&) = {
    EndContract, Part, SettleLoyalty, TakeTerms,  BeginContract, NoteSigned,
    SetDemands,  Pay,  Arrive,        ClearTable, HearDemands,   TellFans,
};

std::string FeeWords(int64_t fee) {
    return fee < 1 ? std::string(L::T("свободным агентом")) : L::F("за {0}", Money::Format(fee));
}

std::string Headline(const Career& career, const Signature& signature, const std::string& until) {
    const CareerState& state = career.state;
    const std::string club = career.World().ClubName(state.clubId);
    const std::string division = career.World().DivisionName(state.leagueId);
    const std::string wage = Money::PerWeek(state.wagePerWeek);
    if (signature.offer.isLoan && !AfterLoan(career).empty())  // it is over with his contract
        return Text::Sentences(
            {L::F("Аренда в «{0}» ({1}) до конца сезона: {2}.", club, division, wage),
             LastSeasonNote(career)});
    if (signature.offer.isLoan)
        return L::F("Аренда в «{0}» ({1}) до конца сезона: {2}. В межсезонье ты вернёшься в «{3}».",
                    club, division, wage, career.World().ClubName(state.loanParent.clubId));
    if (signature.moves)
        return L::F("Переход в «{0}» ({1}) {2}: {3}, до {4}.", club, division,
                    FeeWords(signature.offer.transferFee), wage, until);
    return L::F("Контракт с «{0}» продлён: {1}, до {2}.", club, wage, until);
}

std::string MoneyLine(const Signature& signature) {
    std::string line;
    const auto add = [&](const char* text, int64_t amount) {
        if (amount > 0) Text::AddPart(line, L::F(text, Money::Format(amount)), " ");
    };
    add("На руки с бонуса за подпись: {0}.", signature.signingNet);
    add("Бонус за лояльность: {0} на руки.", signature.loyaltyNet);
    add("Доля агента с перехода: {0}.", signature.agentCut);
    return line;
}

}  // namespace

std::vector<std::string> SignContract(Career& career, const ContractOffer& offered) {
    const ContractOffer offer = offered;  // it may be one of those that are cleared
    Signature signature = Begin(career, offer);
    for (const auto step : kSteps)
        step(career, signature);

    const CareerState& state = career.state;
    const std::string until = SeasonDate::Of(GameCalendar::ContractEnd(state)).Long();
    TransferNotice notice;
    notice.kind = !signature.moves     ? TransferNotice::Kind::Renewal
                  : offer.isLoan       ? TransferNotice::Kind::Loan
                  : offer.isLoanBuyout ? TransferNotice::Kind::Buyout
                                       : TransferNotice::Kind::Transfer;
    notice.fromClubId = signature.fromClubId;
    notice.terms = offer;
    notice.until = until;
    notice.news = signature.news;
    notice.signingNet = signature.signingNet;
    notice.agentCut = signature.agentCut;
    notice.previousWage = signature.previousWage;
    notice.demand = state.demand.level;
    notice.demandPremium = state.demand.premiumPerTask;
    QueueNotice(career, std::move(notice));
    std::vector<std::string> told = {Headline(career, signature, until),
                                     NegotiationService::Summary(offer), MoneyLine(signature)};
    std::erase(told, "");
    told.insert(told.end(), signature.news.begin(), signature.news.end());
    return told;
}

// ---- The way back ----

// What he earned elsewhere counts there. Here everybody knows his name; a coach who thought well of
// him still does, and one who didn't gives him a new chance.
static void ForgetLoan(CareerState& state, const PlayerState& hero) {
    TrustService::ResetForNewClub(state, hero);
    for (const PersonMemory& person : state.people)
        if (person.role == PersonRole::Coach && person.clubId == state.clubId &&
            person.name == state.coach.name)
            TrustService::Shift(state,
                                {std::max(0, person.trustAtParting - state.coachTrust), 0, 0});
    TrustService::ForgetLastWeek(state);  // so he has thought all the time
}

std::vector<std::string> ReturnFromLoan(Career& career) {
    CareerState& state = career.state;
    if (!LoanContractService::OnLoan(state)) return {};
    const std::string loanClubId = state.clubId;
    TakeLeave(career);
    LoanContractService::Restore(state);
    state.interestDeclined.clear();  // clubs that didn't wait for the end of his loan
    state.leagueId = LeagueIdOfClub(career, state.clubId);
    DemandService::OnContractSigned(state, std::exchange(state.loanParentDemand, DemandLevel::None),
                                    std::exchange(state.loanParentPremium, 0));
    CaptainService::ResetForNewClub(state);
    MeetPeople(career);  // they know him already; whether his rival stays, the summer decides
    ForgetLoan(state, career.hero);
    std::vector<std::string> told = {L::F("Аренда в «{0}» закончилась — ты вернулся в «{1}».",
                                          career.World().ClubName(loanClubId),
                                          career.World().ClubName(state.clubId))};
    if (!PeopleMemory::KnowsCoach(state, state.coach.name))
        told.push_back(L::F("Тренер здесь новый: {0}.", state.coach.name));
    for (const ReportLine& line : TellBrands(career, loanClubId))
        told.push_back(line.text);
    return told;
}

}  // namespace GameFlow
