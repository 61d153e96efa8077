// The page knows what has reached the browser's storage (web/store.js).
#include <emscripten.h>

#include "Platform/Files.h"
#include "Platform/Web/Answers.h"

EM_JS(int, page_keeping, (), { return Module.keeping(); });
EM_JS(int, page_state_of, (const char* path), { return Module.stateOf(UTF8ToString(path)); });

EM_JS(void, page_when_stored, (int number, const char* path),
      { Module.answer(number, Module.storageTakes(UTF8ToString(path))); });
EM_JS(int, page_copy_file, (const char* from, const char* to),
      { return Module.copyFile(UTF8ToString(from), UTF8ToString(to)); });

bool Files::Copy(const std::string& from, const std::string& to) {
    return Exists(from) && page_copy_file(from.c_str(), to.c_str());
}

Files::Keeping Files::HowItKeeps() {
    return static_cast<Keeping>(page_keeping());
}

Files::Storage Files::StateOf(const std::string& path) {
    return actStorage ? actStorage(path) : static_cast<Storage>(page_state_of(path.c_str()));
}

void Files::WhenStored(const std::string& path, std::function<void(bool stored)> done) {
    if (actStorage) return done(actStorage(path) == Storage::Stored);
    page_when_stored(Answers::ExpectWhether(std::move(done)), path.c_str());
}
