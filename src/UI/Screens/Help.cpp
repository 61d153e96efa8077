#include "UI/Screens/Help.h"

#include "Core/L.h"
#include "Data/Content.h"
#include "Flow/Due.h"
#include "Flow/RunningCalendar.h"
#include "UI/Kit/FirstTimeTips.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/HelpTopics.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;

void HelpSheet::Open(CareerScreen& screen, std::string_view topic) {
    const auto found = HelpTopics::Get(topic, screen.content.balance);
    if (!found) return;
    screen.Open<HelpSheet>(Card{found->title, found->items, std::string(topic)});
}

void HelpSheet::OpenTip(CareerScreen& screen, std::string_view tip) {
    HelpSeen::MarkSeen(tip);
    screen.Open<HelpSheet>(Card{FirstTimeTips::Title(tip), FirstTimeTips::Items(tip)});
}

HelpSheet::~HelpSheet() {
    HelpSeen::MarkSeen(card.topic);
}

void HelpSheet::Fill(Element& sheet) {
    sheet.NewLabel("sheet__title", card.title);
    Element& list = sheet.New<ScrollView>();
    int number = 0;
    for (const std::string& item : card.items) {
        Element& row = list.New("help__row");
        Label(row, Type::Name, std::to_string(++number), Tone::Quiet);
        Label(row, Type::Body, item);
    }
    Move(Ticket(sheet), L::T("Понятно"), [this] { Close(); }, {.done = true}).name = "help-ok";
}

void HelpIndex::Fill(Element& sheet) {
    sheet.NewLabel("sheet__title", L::T("Справка"));
    Element& list = sheet.New<ScrollView>();
    for (const std::string_view id : HelpTopics::Ids())
        if (const auto topic = HelpTopics::Get(id, Screen().content.balance); topic)
            Row(list, topic->title, [this, id] { HelpSheet::Open(Screen(), id); }).name =
                "help-index-" + std::string(id);
    Move(Ticket(sheet), L::T("Закрыть"), [this] { Close(); }, {.done = true});
}

void Page::AddHelp(Element& at, std::string_view topic) {
    Element* title = at.FindClass("page-head__title");
    const char* looks = HelpSeen::IsSeen(topic) ? "help t-mini" : "help help--new t-mini";
    Element& mark = (title ? *title : at).NewButton(looks, "?");
    mark.name = topic;
    mark.SetSpokenName(L::T("Справка"));
    mark.OnClick([this, topic = std::string(topic)] { HelpSheet::Open(*screen, topic); });
}

static constexpr std::string_view kFirst = "match.week";  // other pages' wait behind their "?"

void CareerScreen::OfferHelp() {
    constexpr int kAtRestMs = 450;
    Page* page = Top();
    if (!page || page->IsSheet()) return;
    page->element->After(kAtRestMs, [this, page] {
        if (Top() != page || !career || GameFlow::CalendarRunning(*career) ||
            GameFlow::NextDue(*career) != Due::Hub)
            return;
        const Element* mark = page->Seen().element->FindClass("help");
        if (mark && mark->name == kFirst && !HelpSeen::IsSeen(kFirst))
            HelpSheet::Open(*this, kFirst);
    });
}
