#include "Platform/Log.h"

#include <emscripten.h>

#include <cstdlib>

EM_JS(char*, page_stack, (), {
    const text = new Error().stack, bytes = lengthBytesUTF8(text) + 1, place = _malloc(bytes);
    stringToUTF8(text, place, bytes);
    return place;
});

std::string Log::Stack() {
    char* given = page_stack();
    std::string stack = given;
    std::free(given);
    return stack;
}
