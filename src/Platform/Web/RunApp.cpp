// Where the page calls the game.
#include <emscripten.h>

#include <algorithm>
#include <exception>

#include "Platform/App.h"
#include "Platform/Files.h"
#include "Platform/Log.h"
#include "Platform/Web/Gate.h"
#include "Platform/Web/WebHost.h"

EM_JS(void, page_started, (), { Module.started(); });

static App running;
static double now = 0;

static WebHost& Page() {
    static WebHost& host = *new WebHost;
    return host;
}

// What the player does is answered at once: the page is whole before the browser goes on.
template <class Action>
static void Answer(Action action) {
    Gate([&] {
        action();
        Toolkit::Flush();
    });
}

int RunApp(App app) {
    running = std::move(app);
    std::set_terminate([] {
        Log::Error("[App] the game ended without a word");
        __builtin_trap();
    });
    Files::UseDataFolder("/data");
    Toolkit::UseHost(&Page());
    page_started();  // the page shows the tree from now on
    Answer([] {
        Toolkit::Root();
        running.start();
    });
    return 0;
}

extern "C" {

// A phone that slept, or a frame that came late, counts as one short frame. `rested` is how long the
// page has let the game wait for it; the answer, whether it may do so again.
EMSCRIPTEN_KEEPALIVE int game_frame(double milliseconds, double rested) {
    static double last = milliseconds;
    const double seconds = std::clamp(milliseconds - last, 0.0, 50 + rested) / 1000;
    last = milliseconds;
    now += seconds;
    Gate([&] {
        Page().ShowPictures();  // of the frame before: one that ends a week is long enough without
        running.frame(seconds);
        Toolkit::Frame(now);
    });
    return !running.atWork();
}

EMSCRIPTEN_KEEPALIVE void game_pointer(int kind, uint32_t id, double x, double y, int pointerId,
                                       int primary) {
    Event event{static_cast<EventKind>(kind), Toolkit::ById(id)};
    event.screenPoint = {static_cast<float>(x), static_cast<float>(y)};
    event.pointerId = pointerId;
    event.primary = primary != 0;
    Answer([&] { Toolkit::Dispatch(event); });
}

EMSCRIPTEN_KEEPALIVE void game_typed(uint32_t id, const char* text) {
    Element* element = Toolkit::ById(id);
    if (!element) return;
    Answer([&] {
        if (element->kind == ElementKind::TextField)
            Toolkit::Typed(static_cast<TextField&>(*element), text);
        else if (element->kind == ElementKind::Slider)
            Toolkit::Slid(static_cast<Slider&>(*element), std::strtof(text, nullptr));
    });
}

EMSCRIPTEN_KEEPALIVE void game_committed(uint32_t id) {
    Answer([&] { Toolkit::Dispatch({EventKind::Committed, Toolkit::ById(id)}); });
}

EMSCRIPTEN_KEEPALIVE void game_focused(uint32_t id, int on) {
    Element* element = Toolkit::ById(id);
    if (!element) return;
    if (on || Toolkit::Focused() == element)
        Answer([&] { Toolkit::SetFocused(on ? element : nullptr); });
}

EMSCRIPTEN_KEEPALIVE void game_scrolled(uint32_t id, double x, double y) {
    Element* element = Toolkit::ById(id);
    if (!element || element->kind != ElementKind::Scroll) return;
    Answer([&] {
        Toolkit::Scrolled(static_cast<ScrollView&>(*element),
                          {static_cast<float>(x), static_cast<float>(y)});
    });
}

EMSCRIPTEN_KEEPALIVE void game_resized(uint32_t id, double width, double height) {
    Element* element = Toolkit::ById(id);
    if (!element) return;
    const Size size{static_cast<float>(width), static_cast<float>(height)};
    const bool outgrown = Page().SetSize(id, size);
    Gate([&] {
        if (outgrown && element->Paints()) element->Repaint();
        Toolkit::Resized(*element, size);
    });
}

EMSCRIPTEN_KEEPALIVE void game_flush() {
    Gate(Toolkit::Flush);
}
EMSCRIPTEN_KEEPALIVE void game_paused(int hidden) {
    Gate(hidden ? running.paused : running.resumed);
}
EMSCRIPTEN_KEEPALIVE void game_files_came() {
    Answer(running.filesCame);
}
EMSCRIPTEN_KEEPALIVE void game_unfocused() {
    Gate(running.unfocused);
}
EMSCRIPTEN_KEEPALIVE int game_back() {
    bool stays = true;
    Answer([&] { stays = running.back(); });
    return stays;
}
EMSCRIPTEN_KEEPALIVE const char* game_style_name(int style) {
    return style < kStyleCount ? StyleName(static_cast<Style>(style)).data() : "";
}
}
