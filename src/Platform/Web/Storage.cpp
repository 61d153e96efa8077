// The page knows what has reached the browser's storage (web/store.js).
#include <emscripten.h>

#include "Platform/Files.h"

EM_JS(int, page_keeps_files, (), { return Module.keepsFiles(); });
EM_JS(int, page_state_of, (const char* path), { return Module.stateOf(UTF8ToString(path)); });

bool Files::CanKeep() {
    return page_keeps_files();
}

Files::Storage Files::StateOf(const std::string& path) {
    return static_cast<Storage>(page_state_of(path.c_str()));
}
