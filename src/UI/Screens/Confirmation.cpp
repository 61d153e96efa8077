#include "UI/Screens/Confirmation.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void Confirmation::Fill(Element& sheet) {
    sheet.NewLabel("sheet__title", question.title);
    sheet.New<ScrollView>().NewLabel("sheet__text", question.text);
    Element& ticket = Ticket(sheet);
    if (question.answer)
        CardAside(ticket, question.cancel.empty() ? L::T("Отмена") : question.cancel,
                  [this] { Close(); });
    // It closes first: the answer may open the next page.
    Move(ticket, question.verb,
         [this] {
             const std::function<void()> answer = question.answer;
             Close();
             if (answer) answer();
         },
         {.danger = question.danger, .done = !question.answer})
        .name = "confirm";
}
