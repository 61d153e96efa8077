#include "UI/Screens/Hub/NewsSheet.h"

#include "Core/L.h"
#include "Flow/News/News.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

void NewsSheet::Fill(Element& sheet) {
    sheet.NewLabel("sheet__title", L::T("Новости"));
    Element& body = Body(sheet);
    for (const NewsItem& item : GameFlow::WeekNews(OpenCareer())) {
        Element& band = Band(body, item.scope == NewsScope::Near);
        Label(band, Type::Mini, item.tag.empty() ? item.where : item.tag + " · " + item.where,
              Tone::Quiet);
        Label(band, Type::Body, item.text);
    }
    Move(Ticket(sheet), L::T("Понятно"), [this] { Close(); }, {.done = true});
}
