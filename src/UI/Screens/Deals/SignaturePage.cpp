#include "UI/Screens/Deals/SignaturePage.h"

#include "Core/L.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/Colours.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Art/SignaturePad.h"
#include "UI/Kit/BackKey.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;

void SignaturePage::Fill(Element& page) {
    ClubTheme::Apply(page, OpenCareer().World().ClubCrest(contract.clubId));
    AddWall(page);
    AddPaper(page);
}

// Until he signs he may think better of it. A stroke from the edge is the gesture for it, too, and
// must not take away what he has drawn.
bool SignaturePage::StepBack() {
    return signature->HasInk() && BackKey::Refuse();
}

void SignaturePage::AddWall(Element& page) {
    const Career& career = OpenCareer();
    Element& wall = page.New("sign__wall");
    constexpr int kCrests = 12;
    for (int i = 0; i < kCrests; ++i)
        ClubLook::Crest(wall, career.World(), contract.clubId);
    wall.New<ShirtBack>("shirt-back sign__kit")
        .Set(career.World().ClubCrest(contract.clubId), career.hero.shirtNumber,
             career.hero.lastName);
}

void SignaturePage::AddPaper(Element& page) {
    Element& card = Ticket(page);
    Element& facts = CardFacts(card);
    facts.AddClass("sign__facts");
    ClubLook::Crest(facts, OpenCareer().World(), contract.clubId, 52);
    Element& copy = facts.New("sign__copy");
    Label(copy, Type::Head, contract.title).SetRole("heading");
    Label(copy, Type::Note, contract.terms, Tone::Quiet);

    Element& paper = CardPaper(card);
    Element& place = paper.New("sign__place");
    auto& pad = place.New<SignaturePad>("sign__ink", ElementKind::Button);
    signature = &pad;
    pad.name = "signature";
    pad.SetSpokenName(L::T("Проведи пальцем, чтобы оставить подпись."));
    const Rgba ink = ClubTheme::Of(OpenCareer().World().ClubCrest(contract.clubId)).slab;
    constexpr Rgba kBlack{0.07f, 0.09f, 0.1f};
    pad.SetInk(ClubTheme::Contrast(ink, Colours::Chalk) >= 3 ? ink : kBlack);
    Element& clear = place.NewButton("sign__clear t-label", L::T("Стереть"));
    clear.name = "signature-clear";
    clear.OnClick([&pad] { pad.ClearStrokes(); });
    Element& hint = Label(paper, Type::Note, "");
    hint.SetRole("status");
    Element& done = Move(card, L::T("ПОДПИСАТЬ"), [this, &pad] { Finish(pad.Drawing()); });
    done.name = "signature-done";

    pad.Changed = [&pad, &clear, &hint, &done] {
        const bool ready = pad.HasInk();
        if (ready && !done.IsEnabled()) UiMotion::Pop(done, 1.06f, 220);
        done.SetEnabled(ready);
        clear.ToggleClass("hidden", !ready);
        hint.SetText(ready ? L::T("Подпись готова. Подтверди, чтобы заключить контракт.")
                           : L::T("Проведи пальцем, чтобы оставить подпись."));
    };
    pad.Changed();
}

void SignaturePage::Finish(const SignatureDrawing& drawing) {
    if (!drawing.HasInk()) return;
    const auto then = std::exchange(contract.signedBy, nullptr);
    SignatureDrawing own = drawing;
    Close();
    if (then) then(std::move(own));
}
