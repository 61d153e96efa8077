#include "UI/Screens/Match/SetupSheet.h"

#include "Core/L.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Controls.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Match/HeroPanels.h"
#include "UI/Screens/Match/LiveMatch.h"

using namespace Parts;

// What asking to come off is called while he can't.
static std::string SubstitutionText(const LiveMatch& match) {
    const KnownMatch& known = match.Known();
    if (known.onPitch) return L::T("Попросить замену");
    if (known.entered) return L::T("Ты уже вне игры");
    const std::string& replaced = match.Setup().replacingName;
    return replaced.empty() ? std::string(L::T("Ждёшь выхода на замену"))
                            : L::F("Ждёшь замены: уйдёт {0}", Text::Surname(replaced));
}

void SetupSheet::Fill(Element& sheet) {
    sheet.NewLabel("sheet__title", L::T("Установка"));
    Element& body = sheet.New<ScrollView>();
    const auto refill = [this] { Refill(); };
    Element& plan = Band(body);
    SectionHead(plan, L::T("Акцент"));
    HeroPanels::Plan(plan, match, heroNumber, refill);
    HeroPanels::Intensity(Band(body), match, refill);
    const auto ask = [this] {
        const std::function<void()> question = askOff;
        Close();
        question();
    };
    Element& wayOff = Inset(body);
    Button(wayOff, SubstitutionText(match), ask,
           {.enabled = match.CanAskSubstitution(), .wide = true})
        .name = "ask-off";
    const KnownMatch& known = match.Known();
    if (known.onPitch && known.after == MatchBreak::None)
        Label(wayOff, Type::Note, L::T("Замену можно попросить с перерыва."), Tone::Quiet);
    Move(Ticket(sheet), L::T("Готово"), [this] { Close(); }, {.done = true}).name = "setup-done";
}
