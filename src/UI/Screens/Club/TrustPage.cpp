#include "UI/Screens/Club/TrustPage.h"

#include <utility>

#include "Core/L.h"
#include "Hero/CaptainService.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Club/Bonds.h"
#include "UI/Screens/Deals/Contracts.h"

using namespace Parts;

void TrustPage::Fill(Element& page) {
    const Career& career = OpenCareer();
    Element& head = PageHead(
        page, L::T("Доверие"),
        {.back = [this] { Close(); }, .note = career.World().ClubName(career.state.clubId)});
    AddHelp(head, "club.trust");
    ScrollView& body = Body(page);
    if (career.state.captain) AddCaptain(body);
    const Bonds bonds = BondsOf(career);
    for (const Bond* bond : {&bonds.coach, &bonds.team, &bonds.fans, &bonds.nation})
        AddBond(body, bonds, *bond);
    if (std::exchange(beginsWithNation, false))
        body.After(0, [&body] { body.ScrollTo(*body.Children().back()); });
}

void TrustPage::AddCaptain(Element& body) {
    const Career& career = OpenCareer();
    const BalanceConfig& config = career.content.balance;
    const int seasons = CaptainService::SeasonsAsCaptain(career.state);
    Element& card = body.New("captain");
    card.New("captain__armband").NewLabel("t-title", L::C("повязка", "К"));
    Label(card, Type::Head, L::T("Капитан клуба"));
    Label(card, Type::Note,
          seasons < 1 ? std::string(L::T("Повязка в этом клубе"))
                      : L::F("{0}-й сезон с повязкой в этом клубе", seasons));
    Label(card, Type::Strong,
          L::F("Настрой {0:+0.0%;−0.0%} в неделю",
               CaptainService::MoraleWeekly(career.state, config)),
          Tone::Good);
    Label(card, Type::Note,
          L::T("Неудачные матчи сильнее снижают доверие к капитану. Повязку можно потерять при "
               "падении доверия или долгом пребывании в запасе."));
    Button(card, L::T("Преимущество в переговорах") + " ›",
           [this] { Screen().Open<ContractPage>(); }, {.link = true})
        .name = "captain-contract";
}

static std::string ShiftText(std::optional<int> shift) {
    if (!shift) return "—";
    if (*shift == 0) return L::T("ровно");
    return *shift > 0 ? "↑ +" + std::to_string(*shift) : "↓ −" + std::to_string(-*shift);
}

void TrustPage::AddBond(Element& body, const Bonds& bonds, const Bond& bond) {
    Element& card = body.New("bond");
    Element& side = card.New("bond__side");
    PaintBond(side.New("bond__art"), OpenCareer(), bonds, bond);
    if (&bond == &bonds.nation)
        CountryFlags::Inline(side, OpenCareer().state.countryId, 32);
    else
        Label(side, Type::Figure, std::to_string(bond.trust));

    Element& copy = card.New("bond__copy");
    Element& head = Line(copy);
    Label(head, Type::Head, bond.name);
    const int shift = bond.shift.value_or(0);
    Label(head, Type::Label, ShiftText(bond.shift),
          shift > 0   ? Tone::Good
          : shift < 0 ? Tone::Bad
                      : Tone::Quiet);
    // Distrust, doubt and trust, and where he stands.
    const float trust = static_cast<float>(bond.trust) / 100;
    Bar(copy, trust, {.mark = trust}).AddClass("bond__track");
    Label(copy, Type::Strong, bond.level);
    if (!bond.about.empty()) Label(copy, Type::Note, bond.about);
    if (!bond.next.text.empty())
        Label(copy, Type::Note, bond.next.text, bond.next.reached ? Tone::Good : Tone::Plain);
    if (!bond.expects.empty()) copy.NewLabel("t-note bond__says", bond.expects);
    copy.NewLabel("t-note bond__says", bond.effect);
}
