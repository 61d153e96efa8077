#include "UI/Screens/CareerScreen.h"

#include <algorithm>
#include <stdexcept>

#include "Core/Telemetry.h"
#include "Flow/RunningCalendar.h"
#include "Platform/Toolkit/Controls.h"
#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/Finger.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/UiMotion.h"

// ---- Pages ----

void Page::Refill() {
    screen->Fill(*this);
}
void Page::Done(const std::string& told) {
    OpenCareer().SaveSoon();
    Refill();
    if (!told.empty()) Parts::Toast(told, {}, true);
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

static bool IsScrolled(const Element* touched) {
    for (; touched; touched = touched->Parent())
        if (touched->kind == ElementKind::Scroll &&
            static_cast<const ScrollView*>(touched)->Offset().y > 0)
            return true;
    return false;
}

// A finger draws a sheet down again. Where a list is scrolled, the finger scrolls that.
static void FollowDown(Element& sheet, Element& shade, std::function<void()> away) {
    sheet.On(
        EventKind::Scrolled,
        [&sheet](Event& event) { sheet.ToggleClass("sheet--scrolled", IsScrolled(event.target)); },
        true);
    Finger::Dismiss(sheet, {.shade = &shade,
                            .allowed = [](const Event& event) { return !IsScrolled(event.target); },
                            .away = std::move(away)});
}

void CareerScreen::Put(std::unique_ptr<Page> opened) {
    if (career) GameFlow::StopCalendar(*career, true);  // time stands still while he reads
    Page& page = *opened;
    Telemetry::Screen(page.ScreenName());
    pages.push_back(std::move(opened));
    if (page.IsSheet()) {
        const bool above = page.HangsFromAbove();
        // What has just been told would lie over its answers.
        if (Element* toast = root.FindClass("toast--low")) toast->Remove();
        Element& overlay = root.New(above ? "overlay overlay--above leaves" : "overlay leaves");
        Element& shade = overlay.New("overlay__shade");
        shade.OnClick([this] { Back(); });  // beside the sheet is back
        Element& sheet = overlay.New("sheet");
        sheet.SetRole("dialog");
        Place(page, sheet);
        if (const Element* title = sheet.FindClass("sheet__title"))
            sheet.SetSpokenName(title->Text());
        page.frame = overlay.Hold();
        if (!above) FollowDown(sheet, shade, [this] { Back(); });
        UiMotion::Enter(overlay, "overlay--enter");
    } else {
        Element& whole = root.New("screen page leaves");
        whole.SetRole("main");
        Place(page, whole);
        if (pages.size() > 1) UiMotion::Enter(*page.frame, "page--enter");
        Cover();
        OfferHelp();
    }
}

// What lies under a page is neither seen nor heard.
void CareerScreen::Cover() {
    bool covered = false;
    for (auto page = pages.rbegin(); page != pages.rend(); ++page) {
        (*page)->frame->ToggleClass("page--behind", covered);
        covered |= !(*page)->IsSheet();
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
    Cover();
    if (!pages.empty()) Uncover(*pages.back());
}

// What was done above may have changed what it tells. Whoever fills it himself does so before the
// next frame.
void CareerScreen::Uncover(Page& page) {
    page.stale = !page.KeepsUp();
    root.After(0, [this, held = WeakRef<>(page.element), &page] {
        if (!held.lock() || Top() != &page) return;
        Telemetry::Screen(page.ScreenName());
        if (page.stale) Fill(page);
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
