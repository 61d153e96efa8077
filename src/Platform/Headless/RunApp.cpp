#include "Platform/App.h"

int RunApp(App app) {
    app.start();
    return 0;
}
