// How an item about the hero is printed, of his past unless it says otherwise.
#pragma once

#include <string>

#include "Press/NewsItem.h"

struct Newsroom;

NewsItem PastItem(const Newsroom& room, std::string text, int rank, const char* where,
                  PressTone tone = PressTone::None);
