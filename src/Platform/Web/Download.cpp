#include "Platform/Download.h"

#include <emscripten.h>

#include "Platform/Files.h"
#include "Platform/Resources.h"
#include "Platform/Web/Answers.h"

EM_JS(void, page_fetch, (int number, const char* path),
      { Module.answer(number, Module.fetchFile(UTF8ToString(path))); });

void Download::Fetch(const std::string& path, std::function<void(std::optional<std::string>)> done) {
    page_fetch(Answers::Expect(std::move(done)), path.c_str());
}

void Download::Bring(const std::string& resource, std::function<void(bool)> done) {
    const std::string path = Resources::PathOf(resource) + ".txt";
    if (Files::Exists(path)) return done(true);
    Fetch("content/" + resource + ".txt", [path, done = std::move(done)](const auto& text) {
        done(text && Files::MakeFolder(path.substr(0, path.rfind('/'))) &&
             Files::Write(path, *text));
    });
}
