// An offer in words.
#include <algorithm>

#include "Context/ClubInText.h"
#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/ContractClauseService.h"
#include "Deals/ContractTalkService.h"
#include "Deals/DemandService.h"
#include "Deals/NegotiationService.h"
#include "Deals/ReleaseFeeService.h"
#include "Deals/RoleBonusCatalog.h"
#include "Deals/RoleBonusText.h"
#include "Deals/SquadPromiseService.h"
#include "Deals/TeamBonusService.h"
#include "Deals/TransferFeeService.h"
#include "Deals/TransferService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Deals/CoachCall.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Hero.h"
#include "Flow/LastSeason.h"
#include "Hero/Coaches.h"
#include "Hero/OriginService.h"
#include "Hero/PriceProbationService.h"
#include "Hero/SquadService.h"

namespace GameFlow {

namespace {

bool IsSecondHalf(const Career& career) {
    return GameCalendar::SecondHalfOfSeason(TodaySaturday(career), IsOffseason(career));
}

// From this season on.
int SeasonsUntilItEnds(const Career& career, const ContractOffer& offer) {
    return offer.isPreContract
               ? 1 + std::max(1, offer.seasons)
               : TransferService::SeasonsOnSigning(offer.seasons, IsSecondHalf(career));
}
std::string EndAfter(const Career& career, int seasons) {
    return SeasonDate::Of(GameCalendar::ContractEnd(career.state.season, seasons)).Long();
}

std::string TermOf(const Career& career, const ContractOffer& offer) {
    if (offer.isLoan) return L::T("аренда до конца сезона");
    return L::F(offer.isPreContract ? "с 1 июля, до {0}" : "до {0}",
                EndAfter(career, SeasonsUntilItEnds(career, offer)));
}

// A free move in the summer is agreed on a season ahead: it may last longer than he can play.
std::string LastDayOf(const Career& career, const ContractOffer& offer) {
    const int lastAge = career.content.balance.forcedRetirementAge;
    const int left = lastAge - career.hero.ageYears;
    if (offer.isLoan || SeasonsUntilItEnds(career, offer) <= left) return {};
    return L::F("до {0}: в {1} карьера закончится", EndAfter(career, std::max(1, left)), lastAge);
}

SquadService::Outlook OutlookOf(const Career& career, const ContractOffer& offer) {
    return SquadService::OfferOutlookTier(career.hero, career.state, offer.clubId,
                                          career.World().Strength(offer.clubId),
                                          PlayerPosition(career), career.content.balance);
}

std::string PlaceOf(const Career& career, const ContractOffer& offer) {
    const bool promisesLittle = offer.usesRole && offer.role <= RolePromise::Rotation;
    if (promisesLittle && OutlookOf(career, offer) == SquadService::Outlook::Starter) {
        if (!offer.isRenewal)
            return L::T(
                "Обещают ротацию, но по силе ты выше их игрока основы — место в старте можно "
                "отобрать.");
        if (career.state.squadRole == SquadRole::Starter)
            return L::T(offer.role == RolePromise::Rotation
                            ? "Обещают ротацию, хотя сейчас ты в основе."
                            : "Места не обещают, хотя сейчас ты в основе.");
    }
    if (offer.isLoanBuyout && OutlookOf(career, offer) != SquadService::Outlook::Starter)
        return L::T("В аренде ты здесь играл, но место придётся отстоять.");
    return SquadService::OfferOutlook(career.hero, career.state, offer.clubId,
                                      career.World().Strength(offer.clubId), PlayerPosition(career),
                                      career.content.balance);
}

std::string DemandsOf(const Career& career, const ContractOffer& offer) {
    if (offer.demandLevel == DemandLevel::None) return {};
    const DemandLevel level = OriginService::EaseDemand(PlayerOrigin(career), offer.demandLevel,
                                                        offer.clubId != career.state.clubId);
    if (level == DemandLevel::Leader && OutlookOf(career, offer) == SquadService::Outlook::Starter)
        return L::T("команду строят вокруг тебя");
    return DemandService::LevelTitle(level);
}

std::string CoachOf(const Career& career, const ContractOffer& offer) {
    if (offer.isRenewal) return L::T("тот же, что сейчас");
    const CoachState coach = CoachOfClub(career, offer.clubId, offer.isPreContract);
    return coach.name + " — " + CoachService::BiasTitle(coach.bias);
}

// A high one keeps him where he is: few clubs ever meet it.
std::string ReleaseOf(const Career& career, const ContractOffer& offer) {
    if (offer.talk.round > 0)
        return offer.releaseFee < 1 ? std::string(L::T("Нет")) : Money::Format(offer.releaseFee);
    if (offer.releaseOpening < 1) return L::T("Нет");
    const int64_t floor = ContractTalkService::ReleaseFloor(offer, career.content.balance);
    return floor >= offer.releaseOpening
               ? Money::Format(offer.releaseOpening)
               : L::F("{0} — на переговорах снижай до {1}", Money::Format(offer.releaseOpening),
                      Money::Format(floor));
}

std::vector<OfferSummary::Row> TermsOf(const Career& career, const ContractOffer& offer) {
    std::vector<OfferSummary::Row> terms;
    const auto add = [&](std::string_view title, std::string text) {
        if (!text.empty()) terms.push_back({std::string(title), std::move(text)});
    };
    if (std::string last = LastDayOf(career, offer); !last.empty())
        terms.push_back({L::T("Доиграешь"), std::move(last), true});
    if (!offer.isLoan && !offer.isPreContract && offer.transferFee >= 1)
        add(L::T("Трансфер"), Money::Format(offer.transferFee));
    if (auto lower = LowerWage(career, offer)) terms.push_back(*std::move(lower));
    if (offer.usesRole) add(L::T("Роль"), SquadPromiseService::RoleTitle(offer.role));
    add(L::T("Ставка"), ContractClauseService::Describe(offer, career.content.balance));
    if (!offer.isLoan && (offer.releaseDecided || offer.releaseOpening >= 1))
        add(L::T("Сумма выкупа"), ReleaseOf(career, offer));
    if (offer.isRenewal && career.state.contractSeasonsLeft == 1 && offer.seasons > 1)
        add(L::T("Следующим летом"), L::T("уйти бесплатно уже не сможешь"));
    terms.push_back({L::T("В составе"), PlaceOf(career, offer),
                     OutlookOf(career, offer) == SquadService::Outlook::Bench});
    add(L::C("клуб", "Тренер"), CoachOf(career, offer));
    add(L::T("Ожидания"), DemandsOf(career, offer));
    if (offer.isLoanBuyout) add(L::T("Доверие"), L::T("начнётся заново: аренда не в счёт"));
    return terms;
}

// What his position is paid for comes first, then the other clauses of this offer.
std::vector<OfferSummary::Row> BonusesOf(const Career& career, const ContractOffer& offer) {
    const std::string& position = career.hero.positionId;
    const bool inEurope = career.World().InEurope(offer.clubId);
    const BonusKind main = RoleBonusCatalog::Main(position);
    std::vector<OfferSummary::Row> bonuses;
    const auto add = [&](const char* text, int64_t amount) {
        if (amount >= 1) bonuses.push_back({L::F(text, Money::Format(amount)), {}});
    };
    const auto addClauses = [&](bool ofPosition) {
        for (const BonusClause& clause : offer.clauses)
            if (clause.amount >= 1 && (clause.kind == main) == ofPosition)
                bonuses.push_back(
                    {Money::Format(clause.amount) + " · " + RoleBonusText::Title(clause, inEurope),
                     RoleBonusText::Condition(clause, position)});
    };
    const auto addGoals = [&] {
        if (!offer.isLoan) add("{0} за гол", offer.goalBonus);
    };
    addClauses(true);
    if (main == BonusKind::Assist) add("{0} за передачу", offer.assistBonus);
    if (main == BonusKind::Goal) addGoals();
    addClauses(false);
    if (main != BonusKind::Goal) addGoals();
    add("{0} за матч", offer.matchBonus);
    add("{0} за трофей", offer.trophyBonus);
    if (!offer.isLoan) add("бонус за подпись {0}", offer.signingBonus);
    if (main != BonusKind::Assist) add("{0} за передачу", offer.assistBonus);
    add("{0} за матч сборной", offer.capBonus);
    add("{0} за награду", offer.awardBonus);
    add("{0} за лояльность", offer.loyaltyBonus);
    return bonuses;
}

void AskHomeClub(const Career& career, const ContractOffer& offer, OfferSummary& summary) {
    const CareerState& state = career.state;
    if (offer.isPreContract)
        summary.homeClub = L::F("Бесплатный переход летом · до конца сезона ты в клубе «{0}»",
                                career.World().ClubName(state.clubId));
    if (!TransferFeeService::IsPaid(offer) || offer.clubId == state.clubId ||
        state.contractSeasonsLeft < 1)
        return;
    const std::string club = ClubInText(career.World().ClubName(state.clubId));
    summary.blocked = ReleaseFeeService::BlocksExit(offer, state);
    summary.scandal = ReleaseFeeService::IsForced(offer, state);
    if (summary.blocked)
        summary.homeClub = L::F(
            "{0} не отпустит: предложение ниже суммы выкупа ({1}). Уйти можно, если клуб "
            "выставит тебя на трансфер или когда кончится контракт.",
            club, Money::Format(state.releaseFee));
    else if (summary.scandal)
        summary.homeClub = L::F(
            "{0} против перехода. Настоять можно — уйдёшь со скандалом: упадёт репутация, в "
            "новом клубе встретят холоднее.",
            club);
    else if (state.releaseFee > 0 && offer.transferFee >= state.releaseFee)
        summary.homeClub = L::F("Платят сумму выкупа — {0} не может отказать", club);
    else
        summary.homeClub = L::F("Клуб {0} готов отпустить", club);
}

}  // namespace

bool WouldStart(const Career& career, const ContractOffer& offer) {
    return OutlookOf(career, offer) == SquadService::Outlook::Starter;
}

std::optional<OfferSummary::Row> LowerWage(const Career& career, const ContractOffer& offer,
                                           bool talks) {
    // What he has given away himself is no word of the club's.
    const int64_t less =
        career.state.wagePerWeek - std::max(offer.wagePerWeek, NegotiationService::BaseWage(offer));
    if (!offer.isRenewal || less < 1) return {};
    const bool forBonuses = less <= TeamBonusService::WageCut(offer, career.content.balance);
    const bool firm = offer.wageFrozen || offer.talk.finalWord;
    if (talks && !forBonuses && !firm) return {};  // he bargains already
    return OfferSummary::Row{L::T("Ставка ниже"),
                             L::T(forBonuses ? "разницу клуб платит премиями за результат"
                                  : firm ? "больше клуб сейчас не платит"
                                         : "за большее придётся торговаться"),
                             true};
}

std::string SeasonBonusNote(const Career& career, const std::vector<BonusClause>& clauses) {
    std::string note = RoleBonusText::NextSeasonNote(clauses);
    if (career.hero.retired || note.empty()) return {};
    const std::string last = LastSeasonNote(career);
    return last.empty() ? note : L::T("Премий по итогам сезона уже не будет.") + " " + last;
}

OfferSummary SummaryOf(const Career& career, const ContractOffer& offer) {
    OfferSummary summary;
    summary.note = TransferService::NoteText(offer, career.World(), career.state,
                                             career.hero.ageYears, OutlookOf(career, offer));
    summary.term = TermOf(career, offer);
    summary.price = PriceProbationService::CardLine(
        offer,
        TransferFeeService::MaxFee(career.World().Strength(offer.clubId), career.content.balance),
        career.content.balance);
    summary.terms = TermsOf(career, offer);
    summary.bonuses = BonusesOf(career, offer);
    if (!offer.clauses.empty()) summary.bonusNote = RoleBonusText::FieldNote(offer.clauses);
    if (offer.clubId != career.state.clubId && !offer.isPreContract && IsSecondHalf(career))
        summary.seasonNote = SeasonBonusNote(career, offer.clauses);
    AskHomeClub(career, offer, summary);
    return summary;
}

}  // namespace GameFlow
