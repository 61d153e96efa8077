#include "Platform/App.h"
#include "Platform/Toolkit/Toolkit.h"

int main() {
    App app;
    app.start = [] {
        Element& screen = Toolkit::Root().New("screen");
        screen.NewLabel("wordmark", "Brisola");
    };
    app.frame = [](double) {};
    return RunApp(app);
}
