#include "Platform/Web/Gate.h"

#include <emscripten.h>

#include <exception>
#include <string>

#include "Platform/Log.h"

EM_JS(void, page_failed, (const char* what), { Module.failed(UTF8ToString(what)); });
// An exception does not know where it was thrown, so the page remembers.
EM_JS(void, page_thrown, (), { Module.thrownAt = new Error().stack; });
EM_JS(void, page_tell_thrown, (), { console.error(Module.thrownAt); });

void Gate(const std::function<void()>& action) {
    try {
        action();
    } catch (const std::exception& error) {
        page_tell_thrown();
        Log::Error(std::string("[App] ") + error.what());
        page_failed(error.what());
    }
}

// The linker leads every throw through here.
using Destructor = void* (*)(void*);
extern "C" [[noreturn]] void __real___cxa_throw(void* thrown, void* type, Destructor destructor);
extern "C" [[noreturn]] void __wrap___cxa_throw(void* thrown, void* type, Destructor destructor) {
    page_thrown();
    __real___cxa_throw(thrown, type, destructor);
}
