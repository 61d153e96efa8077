// Music as it is written down in ui/sounds/*.score; the first of them explains how.
#pragma once

#include <string>

#include "Sound.h"

// A loop. Throws std::runtime_error with the line that cannot be read.
Sound PlayScore(const std::string& text);
