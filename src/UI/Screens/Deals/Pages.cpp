#include "UI/Screens/Pages.h"
#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Deals/LoanBuyoutService.h"
#include "Deals/SponsorService.h"
#include "Deals/TransferService.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Deals/Talks.h"
#include "Flow/Hero.h"
#include "Flow/TransferNotice.h"
#include "Platform/Lists.h"
#include "UI/Screens/Deals/BrandOffer.h"
#include "UI/Screens/Deals/Brands.h"
#include "UI/Screens/Deals/ContractTalkPage.h"
#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Deals/NewChapterPage.h"
#include "UI/Screens/Deals/OffersPage.h"
#include "UI/Screens/Deals/SignaturePage.h"
#include "UI/Screens/Deals/Suitors.h"
#include "UI/Screens/Deals/TalkPage.h"

// With clubs that want the hero, whether he may stay or not.
static PageEntry Offers(std::string name, bool mayStay) {
    return {std::move(name), [mayStay](CareerScreen& screen) {
                CareerState& state = screen.career->state;
                state.offers.Lay({}, mayStay);
                for (ContractOffer& offer :
                     TransferService::GenerateOffers(GameFlow::MarketOf(*screen.career)))
                    state.offers.pending.push_back(std::move(offer));
                screen.Open<OffersPage>();
            }};
}

// A loan to a club of his division; with `buyout` it is the one that lent him and keeps him.
static PageEntry LoanOffer(std::string name, bool buyout) {
    return {std::move(name), [buyout](CareerScreen& screen) {
                CareerState& state = screen.career->state;
                const HeroMarket market = GameFlow::MarketOf(*screen.career);
                const std::string& club = GameFlow::PlayerDivision(*screen.career)->clubIds.back();
                ContractOffer offer = TransferService::BuildLoanOffer(market, club);
                if (buyout)
                    offer = TransferService::LoanBuyoutOffer(market, club,
                                                             LoanBuyoutService::Want::ByPlay);
                state.offers.Lay({offer}, true);
                screen.Open<OffersPage>();
            }};
}

// The talks on the best of the clubs' offers, on one of their steps. `answered`: it has heard an
// ask that was too much for it.
static PageEntry Talk(std::string name, int step, bool answered = false) {
    return {std::move(name), [step, answered](CareerScreen& screen) {
                Career& career = *screen.career;
                Offers("", true).open(screen);
                ContractOffer* offer = GameFlow::BeginTalk(career, 0);
                if (!offer) return;
                using enum TalkItem;
                for (const TalkItem item : {Wage, SigningBonus, MatchBonus, Release, Seasons})
                    GameFlow::SetTalk(
                        career, 0, item,
                        answered ? ContractTalkService::Max(item, *offer, career.content.balance)
                                 : offer->talk.Find(item)->asked * 6 / 5);
                if (answered) GameFlow::SendTalk(career, 0);
                offer->talk.step = step;
                ContractTalkPage::Open(screen, 0);
            }};
}

// Clubs of his division at every stage of their interest.
static void Follow(Career& career) {
    auto& interest = career.state.interest;
    interest.clear();
    const auto& clubs = GameFlow::PlayerDivision(career)->clubIds;
    for (size_t i = 0; i < clubs.size() && interest.size() < 5; ++i) {
        if (clubs[i] == career.state.clubId) continue;
        const auto stage = interest.size();
        ClubInterest& club = interest.emplace_back();
        club.clubId = clubs[i];
        club.level = stage < 2 ? 90.0f : 20.0f;
        club.responded = stage >= 3;
        club.agentCountdown = stage == 3 ? 2 : 0;
        club.agreedSeason = stage == 4 ? career.state.season : 0;
    }
}

// A brand that writes to him; with `renewal` one that he has.
static PageEntry BrandOffer(std::string name, bool scandalous, bool renewal) {
    return {std::move(name), [scandalous, renewal](CareerScreen& screen) {
                Career& career = *screen.career;
                for (const SponsorDef& brand : career.content.sponsors) {
                    if (brand.scandalous != scandalous ||
                        (!scandalous && brand.demand == SponsorDemand::None))
                        continue;
                    career.hero.sponsors.clear();
                    career.state.pendingSponsorId = brand.id;
                    if (renewal) {
                        GameFlow::SignSponsor(career);
                        career.state.pendingSponsorId = brand.id;
                        career.state.pendingSponsorIsRenewal = true;
                    }
                    break;
                }
                screen.Open<BrandOfferPage>();
            }};
}

static void SignBrands(Career& career) {
    for (const SponsorCategory category : {SponsorCategory::Kit, SponsorCategory::Money}) {
        const SponsorDef* brand =
            FirstOf(career.content.sponsors, [category](const SponsorDef& one) {
                return one.category == category && one.demand != SponsorDemand::None;
            });
        if (!brand || SponsorService::ContractIn(career.hero, career.content.sponsors, category))
            continue;
        career.state.pendingSponsorId = brand->id;
        career.state.pendingSponsorIsRenewal = false;
        GameFlow::SignSponsor(career);
    }
}

static PageEntry ContractViews(std::string name, Contracts::View view) {
    return {std::move(name), [view](CareerScreen& screen) {
                Follow(*screen.career);
                SignBrands(*screen.career);
                screen.Open<ContractPage>(view);
            }};
}

// Told of a contract that was just signed, or of the way back from a loan.
static PageEntry Chapter(std::string name, TransferNotice::Kind kind) {
    return {std::move(name), [kind](CareerScreen& screen) {
                Career& career = *screen.career;
                const ContractOffer offer =
                    TransferService::GenerateOffers(GameFlow::MarketOf(career)).front();
                const Date until = GameCalendar::ContractEnd(career.state.season, 3);
                GameFlow::QueueNotice(career, {.kind = kind,
                                               .fromClubId = career.state.clubId,
                                               .terms = offer,
                                               .until = SeasonDate::Of(until).Long(),
                                               .signingNet = offer.signingBonus * 2 / 3,
                                               .previousWage = career.state.wagePerWeek,
                                               .demand = offer.demandLevel});
                screen.Open<NewChapterPage>();
            }};
}

PageList DealsPages() {
    return {
        {"sign",
         [](CareerScreen& screen) {
             screen.Open<SignaturePage>(SignaturePage::Contract{
                 .title = L::T("ПЕРВЫЙ КОНТРАКТ"), .clubId = screen.career->state.clubId});
         }},
        Offers("offers", false),
        Offers("offers?window", true),
        LoanOffer("offers?loan", false),
        LoanOffer("offers?buyout", true),
        Plain<ContractPage>("contract"),
        ContractViews("contract?transfers", Contracts::Transfers),
        ContractViews("contract?brands", Contracts::Brands),
        {"suitor",
         [](CareerScreen& screen) {
             Follow(*screen.career);
             screen.Open<SuitorPage>(screen.career->state.interest.front().clubId);
         }},
        {"suitor?offer",
         [](CareerScreen& screen) {
             Follow(*screen.career);
             const std::string club = screen.career->state.interest.front().clubId;
             screen.career->state.offers.Add(
                 TransferService::BuildClubOffer(GameFlow::MarketOf(*screen.career), club));
             screen.Open<SuitorPage>(club);
         }},
        {"brand",
         [](CareerScreen& screen) {
             SignBrands(*screen.career);
             screen.Open<BrandPage>(screen.career->hero.sponsors.front().sponsorId);
         }},
        BrandOffer("brand-offer", false, false),
        BrandOffer("brand-offer?scandal", true, false),
        BrandOffer("brand-offer?renewal", false, true),
        Talk("contract-talk", 0),
        Talk("contract-talk?bonuses", 1, true),
        Talk("contract-talk?conditions", 2),
        Talk("contract-talk?answer", 3, true),
        Talk("contract-talk?whole", 3),
        Plain<TalkPage>("talk"),
        Chapter("chapter", TransferNotice::Kind::Transfer),
        Chapter("chapter?renewal", TransferNotice::Kind::Renewal),
        Chapter("chapter?loan", TransferNotice::Kind::Loan),
        Chapter("chapter?back", TransferNotice::Kind::LoanReturn),
    };
}
