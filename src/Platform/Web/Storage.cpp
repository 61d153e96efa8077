// The page knows what has reached the browser's storage (web/store.js).
#include <emscripten.h>

#include "Platform/Files.h"

EM_JS(int, page_keeps_files, (), { return Module.keepsFiles(); });
EM_JS(int, page_state_of, (const char* path), { return Module.stateOf(UTF8ToString(path)); });

EM_JS(int, page_copy_file, (const char* from, const char* to),
      { return Module.copyFile(UTF8ToString(from), UTF8ToString(to)); });

bool Files::Copy(const std::string& from, const std::string& to) {
    return Exists(from) && page_copy_file(from.c_str(), to.c_str());
}

bool Files::CanKeep() {
    return page_keeps_files();
}

Files::Storage Files::StateOf(const std::string& path) {
    return static_cast<Storage>(page_state_of(path.c_str()));
}
