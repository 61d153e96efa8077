// No stack: use a debugger.
#include "Platform/Log.h"

std::string Log::Stack() {
    return {};
}
