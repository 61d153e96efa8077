#include <memory>
#include <string_view>

#include "Dev/Gallery/Gallery.h"
#include "Platform/App.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Start/GameBootstrap.h"
#include "UI/Art/Icons.h"
#include "UI/Art/LadderBackdrop.h"
#include "UI/Kit/BackKey.h"

// A page goes on after main has returned.
static std::unique_ptr<GameBootstrap> game;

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
        Element& frame = Toolkit::Root().New("screen frame");
        frame.New<LadderBackdrop>();
        frame.New<BrisolaMark>();
        frame.NewLabel("frame__name", "Brisola");
    };
    app.frame = [](double seconds) { game->Frame(seconds); };
    app.paused = [] { game->Paused(); };
    app.resumed = [] { game->Resumed(); };
    app.back = [] { return !BackKey::Consume(); };  // there is no page yet to go back from
    return RunApp(app);
}
