#include <algorithm>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "Core/PauseTiming.h"
#include "Dev/Gallery/Gallery.h"
#include "Dev/Pages/OpenPage.h"
#include "Platform/App.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Start/GameBootstrap.h"
#include "Start/GameScreens.h"
#include "UI/Kit/BackKey.h"

// A page goes on after main has returned.
static std::unique_ptr<GameBootstrap> game;
static std::unique_ptr<GameScreens> screens;

// What the address asks for: ?page=table&day=second
using Wishes = std::map<std::string, std::string>;

static Wishes WishesOf(int count, char** arguments) {
    Wishes wishes;
    for (int i = 1; i < count; ++i) {
        const std::string_view wish = arguments[i];
        const size_t end = std::min(wish.find('='), wish.size());
        wishes[std::string(wish.substr(0, end))] = wish.substr(std::min(end + 1, wish.size()));
    }
    return wishes;
}

static bool ShowDevelopersPage(const Wishes& wishes) {
    const bool gallery = wishes.contains("gallery");
    if (!DEVELOPMENT || (!gallery && !wishes.contains("page"))) return false;
    std::vector<std::string> problems;
    static const std::unique_ptr<const Content> content = LoadContent(problems);
    if (gallery)
        Gallery::Show(Toolkit::Root(), *content);
    else
        OpenPage::Show(Toolkit::Root(), *content, wishes);
    return true;
}

int main(int count, char** arguments) {
    App app;
    app.start = [wishes = WishesOf(count, arguments)] {
        game = std::make_unique<GameBootstrap>();
        PauseTiming::On = DEVELOPMENT && wishes.contains("pauses");
        if (!ShowDevelopersPage(wishes)) screens = std::make_unique<GameScreens>();
    };
    app.frame = [](double seconds) { game->Frame(seconds); };
    app.atWork = [] { return game->IsSaving(); };
    app.paused = [] {
        if (screens) screens->Paused();
        game->Paused();
    };
    app.resumed = [] { game->Resumed(); };
    app.unfocused = [] {
        if (screens) screens->Unfocused();
    };
    app.filesCame = [] {
        if (screens) screens->FilesCame();
    };
    app.back = [] { return !BackKey::Consume() || (screens && screens->Back()); };
    return RunApp(app);
}
