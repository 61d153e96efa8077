#include "Flow/Deals/Sponsors.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/MarketerService.h"
#include "Deals/PeopleResults.h"
#include "Deals/SponsorEffects.h"
#include "Deals/SponsorService.h"
#include "Deals/SponsorYear.h"
#include "Flow/Career.h"
#include "Flow/Club/Interrupts.h"
#include "Flow/Dates.h"
#include "Flow/Due.h"
#include "Flow/Hero.h"
#include "Flow/Money.h"
#include "Flow/National/Status.h"
#include "Hero/AgingService.h"
#include "Platform/Lists.h"

namespace GameFlow {

BrandMarket BrandsOf(Career& career) {
    return {career.content.sponsors,
            career.hero,
            career.state,
            PlayerPosition(career),
            PlayerOrigin(career),
            career.content.balance,
            [&career](int64_t gross) { return TakeEndorsement(career, gross); },
            career.World().Strength(career.state.clubId)};
}

// ---- A week ----

ReportLines SponsorWeek(Career& career, int today) {
    const auto& pool = career.content.sponsors;
    SponsorEffects::WeeklyTrust(career.hero, pool, career.state, career.content.balance);
    ReportLines news = SponsorYear::Turn(BrandsOf(career), today);
    if (!IsAtFinals(career))  // there he is far away, between two matches
        Tell(news, LineKind::Week, SponsorEffects::RollShoot(career.hero, pool, career.random));
    return news;
}

static bool BrandsMayWrite(const Career& career) {
    return !career.hero.retired && MayInterrupt(career);
}
// Nobody signs him for years that he won't play; a new deal of a brand begins when the old one
// ends.
static bool HasTimeFor(const Career& career, int years) {
    return years <= 1 || !AgingService::InLastSeason(career.hero, career.content.balance);
}
static void Ask(Career& career, const SponsorDef& brand, bool renewal) {
    career.state.pendingSponsorId = brand.id;
    career.state.pendingSponsorIsRenewal = renewal;
    MarkInterrupt(career);
}

void RollSponsorRenewal(Career& career) {
    if (!BrandsMayWrite(career)) return;
    const BrandMarket market = BrandsOf(career);
    const int today = GameCalendar::TodayOf(&career.state);
    for (SponsorContract& deal : career.hero.sponsors) {
        const SponsorDef* brand = SponsorService::Find(market.pool, deal.sponsorId);
        if (!brand || !HasTimeFor(career, 1 + SponsorService::Years(*brand, career.state)) ||
            !SponsorService::OffersRenewal(market, *brand, deal, today) ||
            !career.random.Happens(static_cast<double>(market.config.sponsorRenewalChancePerWeek)))
            continue;
        deal.renewalOffered = true;
        return Ask(career, *brand, true);
    }
}

void RollSponsor(Career& career) {
    const BalanceConfig& config = career.content.balance;
    if (!BrandsMayWrite(career) ||
        career.hero.reputation < MarketerService::NeededReputation(career.state, config) ||
        !career.random.Happens(
            static_cast<double>(config.sponsorOfferChancePerWeek *
                                MarketerService::ChanceMultiplier(career.state, config))))
        return;
    const SponsorDef* brand = SponsorService::Pick(BrandsOf(career), career.random);
    if (!brand || !HasTimeFor(career, SponsorService::Years(*brand, career.state))) return;
    PeopleResults::Record(career.state, PeopleRole::Marketer, {.offers = 1});
    Ask(career, *brand, false);
}

// ---- The decision that waits ----

static SponsorContract* DealWith(Career& career, const std::string& brandId) {
    return FirstOf(career.hero.sponsors,
                   [&](const SponsorContract& deal) { return deal.sponsorId == brandId; });
}

static void ForgetDecision(CareerState& state) {
    state.pendingSponsorId.clear();
    state.pendingSponsorIsRenewal = false;
}

void DropLostRenewal(Career& career) {
    if (career.state.pendingSponsorIsRenewal && !PendingRenewalContract(career))
        ForgetDecision(career.state);
}

static void Decided(Career& career, const std::string& line) {
    ForgetDecision(career.state);
    career.AddToReport(LineKind::Event, line);
    career.Save();
    ShowCareer(career);
}

void SignSponsor(Career& career, const std::string& releasedId) {
    const SponsorDef* brand = PendingSponsor(career);
    if (!brand) return;
    const BrandMarket market = BrandsOf(career);
    if (career.state.pendingSponsorIsRenewal)
        return Decided(career, SponsorService::Renew(market, *brand, *DealWith(career, brand->id)));
    const std::string line =
        SponsorService::Sign(market, *brand, GameCalendar::ToDay(CalendarDate(career)), releasedId);
    if (!line.empty()) Decided(career, line);  // else he has yet to say whom he releases
}

void DeclineSponsor(Career& career) {
    const SponsorDef* brand = PendingSponsor(career);
    if (!brand) return;
    if (const SponsorContract* deal = PendingRenewalContract(career))
        return Decided(career, L::F("«{0}» получил отказ. Контракт доработает до {1} и закончится.",
                                    brand->brandName, SponsorService::EndText(*deal)));
    SponsorService::RememberDecline(career.state, brand->id);
    Decided(career, L::F("Предложение «{0}» отклонено.", brand->brandName));
}

bool BreakSponsor(Career& career, const std::string& brandId) {
    const bool ended = SponsorService::TryBreak(BrandsOf(career), brandId);
    if (!ended) return false;
    DropLostRenewal(career);
    career.Save();
    return true;
}

}  // namespace GameFlow
