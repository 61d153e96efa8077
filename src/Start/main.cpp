#include <memory>
#include <string_view>

#include "Dev/Gallery/Gallery.h"
#include "Platform/App.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Start/GameBootstrap.h"
#include "UI/Art/Icons.h"
#include "UI/Art/MenuAtmosphere.h"
#include "UI/Kit/BackKey.h"

// A page goes on after main has returned.
static std::unique_ptr<GameBootstrap> game;

// The back of a shirt under the floodlights, as the menu will have it.
static void ShowFrame() {
    Element& frame = Toolkit::Root().New("screen frame");
    Element& kit = frame.New("mm__kit");
    kit.New<MenuAtmosphere>(kit).SetActive(true);
    frame.NewLabel("frame__name", "Brisola");
    frame.New<BrisolaMark>("brisola-mark frame__mark");
}

static void ShowGallery() {
    std::vector<std::string> problems;
    static const std::unique_ptr<const Content> content = LoadContent(problems);
    Gallery::Show(Toolkit::Root(), *content);
}

int main(int count, char** arguments) {
    const bool gallery = DEVELOPMENT && count > 1 && std::string_view(arguments[1]) == "gallery";
    App app;
    app.start = [=] {
        game = std::make_unique<GameBootstrap>();
        if (gallery) return ShowGallery();
        ShowFrame();
    };
    app.frame = [](double seconds) { game->Frame(seconds); };
    app.paused = [] { game->Paused(); };
    app.resumed = [] { game->Resumed(); };
    app.back = [] { return !BackKey::Consume(); };  // there is no page yet to go back from
    return RunApp(app);
}
