#include "UI/Screens/Shell/CareerEntry.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/ServiceLocator.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/ShirtBack.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Shell/LiveCareer.h"

using namespace Parts;

constexpr int kTickMs = 50;
constexpr double kSeconds = 7;

void CareerEntry::Fill(Element& page) {
    if (open) AddRoom(page);
    page.NewLabel("entry__brand t-tag", "BRISOLA");
    if (failed) return AddFailure(page);
    Label(page, Type::Title, L::T("ТВОЯ ИСТОРИЯ ПРОДОЛЖАЕТСЯ")).AddClass("entry__title");
    AddProgress(page);
    if (open) return;
    page.OnClick([this] { Enter(); });
    // The picture is on the screen first: opening a career takes a moment.
    page.After(kTickMs, [this] { Open(); });
}

void CareerEntry::AddRoom(Element& page) {
    const Career& career = OpenCareer();
    const ClubIdentity look = career.World().ClubCrest(career.state.clubId);
    ClubTheme::Apply(page, look);
    Element& room = page.New("entry__room");
    room.NewLabel("entry__plate t-head fit", career.hero.lastName);
    HangShirt(room, "entry__shirt", look, career.hero.shirtNumber);
}

void CareerEntry::AddProgress(Element& page) {
    Element& line = page.New("entry__line");
    // It is there long before the ball is: a tap goes in.
    if (open)
        Label(line, Type::Verb, L::T("Продолжить") + " ›");
    else
        Label(line, Type::Body, L::T("Открываем карьеру…"));
    if (!open) return;
    Element& percent = Label(line, Type::Verb, L::Percent(0), Tone::Now);
    Element& track = page.New("entry__track");
    track.New("entry__ball");
    track.Every(kTickMs, [this, &percent, &track, start = Toolkit::Now()] {
        const double share = std::min((Toolkit::Now() - start) / kSeconds, 1.0);
        percent.SetText(L::Percent(static_cast<int>(share * 100)));
        track.Set(Style::Value, Number(static_cast<float>(share)));
        if (share >= 1) Enter();
    });
}

void CareerEntry::AddFailure(Element& page) {
    Label(page.New("entry__line"), Type::Body,
          L::T("Не удалось открыть карьеру.") + " " +
              L::T("Открой игру заново: иногда это помогает."));
    Button(page, L::T("В меню"), [] { ServiceLocator::Get<LiveCareer>().ShowMenu(); },
           {.wide = true})
        .name = "entry-menu";
}

void CareerEntry::Open() {
    open = ServiceLocator::Get<LiveCareer>().Open(slot);
    failed = !open;
    if (open && !UiMotion::InterfaceEnabled()) return Enter();
    Refill();
}

void CareerEntry::Enter() {
    if (open) ServiceLocator::Get<LiveCareer>().Enter();
}

bool CareerEntry::StepBack() {
    if (failed) ServiceLocator::Get<LiveCareer>().ShowMenu();
    Enter();
    return true;
}
