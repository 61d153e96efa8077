// What is true of every page that the hero's player looks at, whatever he has done before. Each
// truth is a question about what stands there; a new one is a line of the table.
#pragma once

#include <span>
#include <string>
#include <string_view>

struct Career;
class Element;

struct Sight {
    Career& career;
    Element& page;
    std::string_view name;  // of the page
    std::string text;       // all that can be read there, a line an element
};

struct PageTruth {
    const char* otherwise;               // what can be said of the page when it doesn't hold
    std::string (*wrong)(const Sight&);  // empty when it does
};
std::span<const PageTruth> PageTruths();

inline bool Says(std::string_view text, std::string_view words) {
    return text.find(words) != text.npos;
}
