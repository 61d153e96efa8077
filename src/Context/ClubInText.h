// A club's name within a sentence. Some languages put it in quotes, and where others do, the quotes
// belong to titles alone.
#pragma once

#include <string>

std::string ClubInText(const std::string& clubName);
