// The last years: what a veteran stays for, and how he ends it.
#pragma once

#include <functional>

class CareerScreen;
class Element;

// What was unfolded is kept by the page.
void AddLateChapter(Element& body, CareerScreen& screen, const std::function<void()>& chosen,
                    bool& chaptersOpen);
void AddEnding(Element& body, CareerScreen& screen);
