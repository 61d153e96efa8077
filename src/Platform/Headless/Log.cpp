// A debugger shows the stack.
#include "Platform/Log.h"

std::string Log::Stack() {
    return {};
}
