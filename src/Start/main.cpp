#include <memory>

#include "Platform/App.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Start/GameBootstrap.h"
#include "UI/Kit/BackKey.h"

int main() {
    static std::unique_ptr<GameBootstrap> game;  // a page goes on after main has returned
    App app;
    app.start = [] {
        game = std::make_unique<GameBootstrap>();
        Element& screen = Toolkit::Root().New("screen");
        screen.NewLabel("wordmark", "Brisola");
    };
    app.frame = [](double seconds) { game->Frame(seconds); };
    app.paused = [] { game->Paused(); };
    app.resumed = [] { game->Resumed(); };
    app.back = [] { return !BackKey::Consume(); };  // there is no page yet to go back from
    return RunApp(app);
}
