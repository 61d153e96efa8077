// The last look before the start, and the signature.
#include <algorithm>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/StartOffersService.h"
#include "Hero/TrustService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Creation/CountrySearch.h"
#include "UI/Screens/Creation/CreationPage.h"
#include "UI/Screens/Creation/FirstDay.h"
#include "UI/Screens/Creation/OriginCard.h"
#include "UI/Screens/Deals/SignaturePage.h"

using namespace Parts;
using StartOffersService::Offer;

static void AddDossier(Element& body, const HeroForm& form, const ClubIdentity& look) {
    Element& dossier = body.New("dossier");
    dossier.NewLabel("dossier__number t-kit", form.number);
    Portraits::RenderPlayerPortrait(dossier.New("dossier__portrait"), form.portrait,
                                    {.shirt = look, .age = form.Age()});
    dossier.NewLabel("dossier__name t-title fit", form.FullName());
    Element& facts = dossier.New("dossier__facts t-body is-strong");
    facts.NewLabel("", L::T(form.position->displayName));
    CountryFlags::Row(facts, form.country->id, CountrySearch::LabelOf(*form.country), 20);
}

// What the new coach thinks of him at first.
static void AddTrust(Element& body, const PlayerState& hero, const OriginDef& origin) {
    const int trust = std::clamp(TrustService::TrustFromName(hero) + origin.coachTrust, 0, 100);
    const int lit = trust >= 65 ? 4 : trust >= 50 ? 3 : trust >= 35 ? 2 : 1;
    Element& row = Fact(body, L::T("Доверие тренера"), "");
    Pips(row, lit, 4);
}

static std::string_view WarningOf(Career& career, const Offer& offer) {
    if (offer.starterGuaranteeWeeks > 0)
        return "Первые туры место в составе за тобой. Дальше его придётся удерживать игрой.";
    return GameFlow::StartsAtOnce(career, offer)
               ? "Всё, что будет дальше, придётся заработать на поле."
               : "Место в основе придётся отбирать: на твоей позиции стоит игрок сильнее.";
}

void CreationPage::FillSummary(Element& page) {
    const HeroForm& form = Form();
    const Offer& picked = *PickedOffer();
    const ClubIdentity look = OpenCareer().World().ClubCrest(picked.clubId);
    ClubTheme::Apply(page, look);
    Element& body = Body(page, "summary");
    AddDossier(body, form, look);
    Fact(body, L::T("Клуб"), picked.clubName + " · " + picked.divisionName, {.words = true});
    Fact(body, L::T("Место в составе"),
         picked.starterGuaranteeWeeks > 0 ? std::string(L::T("в основе с первого тура"))
                                          : picked.priceLine,
         {.words = true});
    AddTrust(body, OpenCareer().hero, *form.origin);
    Fact(body, L::T("Зарплата"), Money::PerWeek(picked.wagePerWeek));
    Fact(body, L::T("Бонус за гол"), Money::Format(picked.goalBonus));
    Fact(body, L::T("Возраст"),
         L::F("{0} · контракт {1}", Plural::Age(OpenCareer().hero.ageYears),
              Plural::Seasons(picked.contractSeasons)),
         {.words = true});
    OriginCard::Fill(body.New("origin origin--short"), *form.origin, form.beginning, false);

    Element& ticket = Ticket(page);
    Label(CardFacts(ticket), Type::Body, L::T(WarningOf(OpenCareer(), picked)));
    AddNext(ticket, L::T("НАЧАТЬ КАРЬЕРУ"), form.IsComplete());
}

void CreationPage::Sign() {
    const Offer& picked = *PickedOffer();
    Screen().Open<SignaturePage>(SignaturePage::Contract{
        .title = L::T("ПЕРВЫЙ КОНТРАКТ"),
        .terms = picked.clubName + " · " + Money::PerWeek(picked.wagePerWeek) + " · " +
                 Plural::Seasons(picked.contractSeasons),
        .clubId = picked.clubId,
        .signedBy = [this](SignatureDrawing drawing) { Begin(std::move(drawing)); }});
}

void CreationPage::Begin(SignatureDrawing signature) {
    Career& career = OpenCareer();
    if (!GameFlow::SignFirstContract(career, offer)) return;
    kept.signature = signature;
    kept.careerUid = career.state.careerUid;
    if (career.saves) kept.Keep();
    GameFlow::RecordSignature(career, std::move(signature));
    career.Save();
    FirstDay::Begin(Screen());
}
