// How everything about the hero's past is printed.
#pragma once

#include <string>

#include "Press/NewsItem.h"

struct Newsroom;

NewsItem PastItem(const Newsroom& room, std::string text, int rank, const char* where,
                  PressTone tone = PressTone::None);
