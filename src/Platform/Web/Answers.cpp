#include "Platform/Web/Answers.h"

#include <emscripten.h>

#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <map>

#include "Platform/Web/Gate.h"

namespace Answers {

static std::map<int, Taken> waiting;

int Expect(Taken taken) {
    static int last = 0;
    waiting[++last] = std::move(taken);
    return last;
}

int ExpectWhether(std::function<void(bool)> done) {
    return Expect([done = std::move(done)](const auto& answer) { done(answer.has_value()); });
}

std::string Take(char* given) {
    uint32_t length;
    std::memcpy(&length, given, sizeof length);
    std::string bytes(given + sizeof length, length);
    std::free(given);
    return bytes;
}

}  // namespace Answers

// Without memory when there is nothing to answer, or it went wrong.
extern "C" EMSCRIPTEN_KEEPALIVE void game_answered(int number, char* given) {
    const auto taken = std::move(Answers::waiting.extract(number).mapped());
    Gate([&] { taken(given ? std::optional(Answers::Take(given)) : std::nullopt); });
}
