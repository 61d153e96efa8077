#include "UI/Screens/Shell/RateSheet.h"

#include "Core/L.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

namespace {

struct Words {
    L::ShownText title, lead;
};
Words WordsOf(RateHintReason reason) {
    switch (reason) {
        case RateHintReason::SeasonDone:
            return {L::T("Ещё один сезон позади!"),
                    L::T("Спасибо, что играешь! Пара секунд и оценка помогут новым игрокам найти "
                         "Brisola.")};
        case RateHintReason::BigWin:
            return {L::T("Отличный матч!"),
                    L::T("Если Brisola приносит эмоции, поставь нам оценку — это очень помогает "
                         "игре расти.")};
        case RateHintReason::None:
        case RateHintReason::Milestone:
            break;
    }
    return {L::T("Нравится карьера?"),
            L::T("Если игра затягивает, поддержи её оценкой — каждый отзыв для нас важен.")};
}

}  // namespace

bool RateSheet::StepBack() {
    RateHints::RecordLater();
    return false;
}

void RateSheet::Fill(Element& sheet) {
    const Words words = WordsOf(reason);
    Element& stars = sheet.New("rate__stars");
    for (int i = 0; i < 5; ++i)
        Glyph(stars, "star");
    sheet.NewLabel("sheet__title", words.title);
    sheet.NewLabel("sheet__text", words.lead);
    Button(Inset(sheet), L::T("Больше не напоминать"),
           [this] {
               RateHints::MuteForever();
               Close();
           },
           {.link = true})
        .name = "rate-mute";
    Element& ticket = Ticket(sheet);
    CardAside(ticket, L::T("Не сейчас"), [this] {
        RateHints::RecordLater();
        Close();
    }).name = "rate-later";
    Move(ticket, L::T("Оценить игру"), [this] {
        Close();
        RateHints::Rate();
    }).name = "rate-open";
}
