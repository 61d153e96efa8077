#include "UI/Screens/Pages.h"
#include "Core/L.h"
#include "Deals/LoanBuyoutService.h"
#include "Deals/TransferService.h"
#include "Flow/Deals/Market.h"
#include "Flow/Hero.h"
#include "UI/Screens/Deals/ContractCard.h"
#include "UI/Screens/Deals/OffersPage.h"
#include "UI/Screens/Deals/SignaturePage.h"
#include "UI/Screens/Deals/TalkPage.h"

// With clubs that want the hero, whether he may stay or not.
static PageEntry Offers(std::string name, bool mayStay) {
    return {std::move(name), [mayStay](CareerScreen& screen) {
                CareerState& state = screen.career->state;
                state.offersOptional = mayStay;
                state.pendingOffers.clear();
                for (ContractOffer& offer :
                     TransferService::GenerateOffers(GameFlow::MarketOf(*screen.career)))
                    state.pendingOffers.push_back(std::move(offer));
                screen.Open<OffersPage>();
            }};
}

// A loan to a club of his division; with `buyout` it is the one that lent him and keeps him.
static PageEntry LoanOffer(std::string name, bool buyout) {
    return {std::move(name), [buyout](CareerScreen& screen) {
                CareerState& state = screen.career->state;
                const HeroMarket market = GameFlow::MarketOf(*screen.career);
                const std::string& club = GameFlow::PlayerDivision(*screen.career)->clubIds.back();
                state.offersOptional = true;
                state.pendingOffers.clear();
                state.pendingOffers.push_back(
                    buyout ? TransferService::LoanBuyoutOffer(market, club,
                                                              LoanBuyoutService::Want::ByPlay)
                           : TransferService::BuildLoanOffer(market, club));
                screen.Open<OffersPage>();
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
        Plain<TalkPage>("talk"),
    };
}
