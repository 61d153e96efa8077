#include "Platform/Download.h"

#include <emscripten.h>

#include "Platform/Web/Answers.h"

EM_JS(void, page_fetch, (int number, const char* path),
      { Module.answer(number, Module.fetchFile(UTF8ToString(path))); });

void Download::Fetch(const std::string& path, std::function<void(std::optional<std::string>)> done) {
    page_fetch(Answers::Expect(std::move(done)), path.c_str());
}
