#include "UI/Screens/Shell/EarlierSheet.h"

#include "Core/L.h"
#include "Save/CloudSync.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Shell/CareerOffer.h"
#include "UI/Screens/Shell/SavedCareers.h"

using namespace Parts;

void EarlierSheet::Fill(Element& sheet) {
    const std::vector<TravelRecords::KeptCopy> copies = TravelRecords::CopiesIn(slot);
    sheet.NewLabel("sheet__title", L::T("Прежние версии"));
    sheet.NewLabel("sheet__text",
                   copies.empty()
                       ? L::T("Прочитать эту карьеру не удалось. Её файлы остались на месте.")
                       : L::T("Выбери, какую вернуть. Нынешняя займёт её место в этом списке."));
    Element& list = sheet.New<ScrollView>();
    for (const TravelRecords::KeptCopy& copy : copies) {
        const std::string when = SavedCareers::MomentOf(copy.savedAt);
        Row(list, CloudSync::Describe(copy.career), [this, path = copy.path] { BringBack(path); },
            {.state = when.empty() ? when : L::F("сохранено {0}", when), .enabled = !waits})
            .name = "earlier-take";
    }
    Move(Ticket(sheet), L::T("Закрыть"), [this] { Close(); }, {.enabled = !waits, .done = true})
        .name = "earlier-close";
}

bool EarlierSheet::StepBack() {
    return waits;
}

void EarlierSheet::BringBack(const std::string& path) {
    waits = true;
    Refill();
    TravelRecords::BringBack(slot, path, WhileOpen([this](CloudResult result) {
                                 const std::string failure =
                                     CareerOffer::ReasonOf(result, CareerOffer::From::File);
                                 Toast(failure.empty() ? std::string(L::T("Готово")) : failure);
                                 CareerScreen& screen = Screen();
                                 Close();
                                 screen.RefillAll();
                             }));
}
