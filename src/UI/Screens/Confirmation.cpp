#include "UI/Screens/Confirmation.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void Confirmation::Fill(Element& sheet) {
    sheet.NewLabel("sheet__title", question.title);
    sheet.New<ScrollView>().NewLabel("sheet__text", question.text);
    Element& ticket = Ticket(sheet);
    // It closes first: the answer may open the next page.
    const Tap answer = [this] {
        const std::function<void()> given = question.answer;
        Close();
        if (given) given();
    };
    const Tap leave = [this] { Close(); };
    const std::string cancel = question.cancel.empty() ? L::T("Отмена") : question.cancel;
    if (question.danger) {
        Element& aside = CardAside(ticket, question.verb, answer);
        aside.name = "confirm";
        Dress(aside, Tone::Bad);
        Move(ticket, cancel, leave);
        return;
    }
    if (question.answer) CardAside(ticket, cancel, leave);
    Move(ticket, question.verb, answer, {.done = !question.answer}).name = "confirm";
}
