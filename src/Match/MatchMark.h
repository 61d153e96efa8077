// What makes a fixture personal to the hero, and how it is called.
#pragma once

#include <string_view>

enum class MatchMark { None, FormerClub, Revenge, Derby };

namespace MatchMarkText {
std::string_view Title(MatchMark mark);   // a badge
std::string_view Prefix(MatchMark mark);  // opens the line that sets a moment's scene
std::string_view Note(MatchMark mark);    // said before the kick-off
}  // namespace MatchMarkText
