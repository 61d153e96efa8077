#include "UI/Screens/CareerScreen.h"

#include <algorithm>
#include <stdexcept>

#include "Flow/Week/Calendar.h"
#include "Platform/Toolkit/Controls.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/Finger.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Help.h"

// ---- Pages ----

void Page::Refill() {
    screen->Fill(*this);
}
void Page::Close() {
    screen->Close(*this);
}
Career& Page::OpenCareer() const {
    if (!screen->career) throw std::logic_error(std::string(Name()) + " needs an open career");
    return *screen->career;
}

// ---- The stack ----

void CareerScreen::Fill(Page& page) {
    page.stale = false;
    Toolkit::Renew(*page.element, [&page] { page.Fill(*page.element); });
}

void CareerScreen::Place(Page& page, Element& host) {
    page.screen = this;
    page.element = host.Hold();
    page.frame = page.element;
    host.name = page.Name();
    host.AddClass("page--" + std::string(page.Name()));
    Fill(page);
}

// Pages come in from the side, sheets from below.
static void Enter(Element& frame, const char* motion) {
    if (!UiMotion::InterfaceEnabled()) return;
    frame.AddClass(motion);
    frame.After(0, [&frame, motion] { frame.RemoveClass(motion); });
}

static bool IsScrolled(const Element* touched) {
    for (; touched; touched = touched->Parent())
        if (touched->kind == ElementKind::Scroll &&
            static_cast<const ScrollView*>(touched)->Offset().y > 0)
            return true;
    return false;
}

// A finger draws a sheet down again: past a third of it, or thrown, it goes. Where a list is
// scrolled, the finger scrolls that.
static void FollowDown(Element& sheet, std::function<void()> away) {
    sheet.On(
        EventKind::Scrolled,
        [&sheet](Event& event) { sheet.ToggleClass("sheet--scrolled", IsScrolled(event.target)); },
        true);
    const auto begins = [](const Event& event, float distance) {
        return distance > 0 && !IsScrolled(event.target);
    };
    const auto draws = [&sheet](float distance) {
        sheet.AddClass("sheet--held");
        sheet.Set(Style::Translate, Shift(0, std::max(0.0f, distance)));
    };
    const auto ends = [&sheet, away = std::move(away)](float distance, float speed) {
        const bool far = distance > sheet.ScreenRect().height / 3;
        sheet.RemoveClass("sheet--held");
        sheet.Unset(Style::Translate);
        if (speed > Finger::kFlick || (far && speed > -Finger::kFlick)) away();
    };
    Finger::Follow(sheet, Finger::Line::Down, {begins, draws, ends});
}

void CareerScreen::Put(std::unique_ptr<Page> opened) {
    if (career) GameFlow::StopCalendar(*career, true);  // time stands still while he reads
    Page& page = *opened;
    pages.push_back(std::move(opened));
    if (page.IsSheet()) {
        Element& shade = root.New("overlay");
        Element& sheet = shade.New("sheet");
        sheet.SetRole("dialog");
        Place(page, sheet);
        page.frame = shade.Hold();
        // Beside the sheet is back.
        shade.On(EventKind::Click, [this, &shade](Event& event) {
            if (event.target == &shade) Back();
        });
        FollowDown(sheet, [this] { Back(); });
        Enter(shade, "overlay--enter");
    } else {
        Place(page, root.New("screen page"));
        if (pages.size() > 1) Enter(*page.frame, "page--enter");
        OfferHelp();
    }
}

void CareerScreen::Close(Page& page) {
    const auto first = std::find_if(pages.begin(), pages.end(),
                                    [&](const auto& one) { return one.get() == &page; });
    if (first == pages.end()) return;
    // One of their own taps may still be running: they go with the next frame.
    auto closed = std::make_shared<std::vector<std::unique_ptr<Page>>>(
        std::make_move_iterator(first), std::make_move_iterator(pages.end()));
    pages.erase(first, pages.end());
    for (const auto& one : *closed)
        one->frame->Remove();
    root.After(0, [closed] { closed->clear(); });
    if (!pages.empty()) Uncover(*pages.back());
}

// What was done above may have changed what it tells. Whoever fills it himself does so before the
// next frame.
void CareerScreen::Uncover(Page& page) {
    page.stale = true;
    root.After(0, [this, held = WeakRef<>(page.element), &page] {
        if (held.lock() && Top() == &page && page.stale) Fill(page);
    });
    OfferHelp();
}

void CareerScreen::CloseAbove(Page& page) {
    const auto below = std::find_if(pages.begin(), pages.end(),
                                    [&](const auto& one) { return one.get() == &page; });
    if (below != pages.end() && below + 1 != pages.end()) Close(**(below + 1));
}

void CareerScreen::CloseAll() {
    if (!pages.empty()) Close(*pages.front());
}

bool CareerScreen::Back() {
    if (pages.empty()) return false;
    Page& top = *pages.back();
    if (top.StepBack()) return true;
    if (pages.size() == 1) return false;
    Close(top);
    return true;
}

void CareerScreen::RefillAll() {
    for (const auto& page : pages)
        Fill(*page);
}

void CareerScreen::OfferHelp() {
    constexpr int kAtRestMs = 450;
    Page* page = Top();
    if (!page || page->IsSheet()) return;
    page->element->After(kAtRestMs, [this, page] {
        if (Top() != page || !career || GameFlow::CalendarRunning(*career) ||
            GameFlow::NextDue(*career) != Due::Hub)
            return;
        const Element* mark = page->Seen().element->FindClass("help");
        if (mark && !HelpSeen::IsSeen(mark->name)) HelpSheet::Open(*this, mark->name);
    });
}

Page* CareerScreen::Find(std::string_view name) const {
    const auto found = std::find_if(pages.begin(), pages.end(),
                                    [&](const auto& page) { return page->Name() == name; });
    return found == pages.end() ? nullptr : found->get();
}
