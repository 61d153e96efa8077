#include "UI/Screens/Deals/Contracts.h"

#include <string>

#include "Core/L.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Deals/Brands.h"
#include "UI/Screens/Deals/ContractCard.h"
#include "UI/Screens/Deals/Suitors.h"

using namespace Parts;

std::string_view Contracts::HelpTopic() const {
    return view == Transfers ? "profile.contracts.transfers"
           : view == Brands  ? "profile.contracts.ads"
                             : "profile.contracts.club";
}

void Contracts::Fill(Element& page, const Desk& desk) {
    Career& career = desk.career;
    const auto show = [this, desk](int chosen) {
        view = static_cast<View>(chosen);
        desk.Refill();
    };
    Element& body = Body(page, "contracts-" + std::to_string(view));
    if (career.hero.retired) return AddContract(body, career, {});
    const auto [signedBrands, categories] = BrandsHeld(career);
    Switch(body,
           {L::T("Мой клуб"), L::F("Трансферы · {0}", career.state.interest.size()),
            L::F("Реклама · {0}/{1}", signedBrands, categories)},
           view, show);
    switch (view) {
        case Club:
            AddContract(body, career, [show] { show(Transfers); });
            return AddTalk(body, page, desk.screen);
        case Transfers:
            return AddSuitors(body, desk.screen);
        case Brands:
            return AddBrands(body, desk.screen);
    }
}

void ContractPage::Fill(Element& page) {
    Element& head = PageHead(page, L::T("Контракты"), {.back = [this] { Close(); }});
    AddHelp(head, contracts.HelpTopic());
    contracts.Fill(page, Desk(*this));
}
