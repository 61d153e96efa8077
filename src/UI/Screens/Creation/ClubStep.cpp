// The first offers: the shirt that he picks gets his name.
#include <utility>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/StartOffersService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Creation/CreationPage.h"

using namespace Parts;
using StartOffersService::Offer;

static std::string_view PlaceOf(const Offer& offer) {
    if (offer.divisionShare <= 1.0f / 3) return "среди сильных";
    return offer.divisionShare < 2.0f / 3 ? "середняк" : "среди слабых";
}

static void FillOffer(Element& card, const Offer& offer, const Career& career, int number,
                      bool on) {
    const WorldContext world = career.World();
    const ClubIdentity look = world.ClubCrest(offer.clubId);
    ClubTheme::Apply(card, look);
    card.New<ShirtBack>("shirt-back first-offer__kit")
        .Set(look, number, on ? std::string_view(career.hero.lastName) : "");
    if (offer.ownClub) Badge(card, L::T("ТВОЙ КЛУБ")).AddClass("first-offer__mark");
    Element& head = card.New("first-offer__head");
    ClubLook::Crest(head, world, offer.clubId, 34);
    head.NewLabel(on ? "first-offer__club t-title fit" : "first-offer__club t-verb fit",
                  offer.clubName);
    card.NewLabel("first-offer__line t-note",
                  L::F("{0} · {1}", offer.divisionName, L::T(PlaceOf(offer))));
    card.NewLabel("first-offer__money t-verb", Money::PerWeek(offer.wagePerWeek));
    card.NewLabel("first-offer__line t-note",
                  L::F("Бонус за гол · {0}", Money::Format(offer.goalBonus)) + "  ·  " +
                      L::F("Контракт на {0}", Plural::Seasons(offer.contractSeasons)));
    Status(card,
           offer.starterGuaranteeWeeks > 0
               ? L::F("Место в основе первые {0}", Plural::Weeks(offer.starterGuaranteeWeeks))
               : offer.priceLine,
           offer.startsInEleven || offer.starterGuaranteeWeeks > 0 ? Tone::Good : Tone::Warn)
        .AddClass("is-strong");
}

void CreationPage::FillClub(Element& page) {
    const Career& career = OpenCareer();
    const auto& offers = GameFlow::PendingStartOffers(OpenCareer());
    ScrollView& body = Body(page, "first-offers");
    Explain(body, L::T("Сравни зарплату, конкуренцию и обещанное место в составе. Подпись — после "
                       "проверки условий."));
    for (int i = 0; i < static_cast<int>(offers.size()); ++i) {
        const bool on = i == offer;
        Element& card = body.NewButton(on ? "first-offer first-offer--on" : "first-offer");
        card.name = "offer-" + std::to_string(i);
        card.SetChosen(on);
        FillOffer(card, offers[static_cast<size_t>(i)], career, career.hero.shirtNumber, on);
        card.OnClick([this, i] {
            offer = i;
            unfolded = true;
            Refill();
        });
        if (on && std::exchange(unfolded, false))
            body.After(0, [&body, &card] { body.ScrollTo(card); });
    }
    const Offer* picked = PickedOffer();
    AddNext(AddPicked(page, picked ? picked->clubName : "—"),
            picked ? L::T("ДАЛЕЕ") : L::T("ВЫБЕРИ КЛУБ"), picked != nullptr);
}

const Offer* CreationPage::PickedOffer() const {
    const auto& offers = GameFlow::PendingStartOffers(OpenCareer());
    return offer >= 0 && offer < static_cast<int>(offers.size())
               ? &offers[static_cast<size_t>(offer)]
               : nullptr;
}
