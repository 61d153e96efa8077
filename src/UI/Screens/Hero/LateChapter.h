// The last years: what a veteran stays for, and how he ends it.
#pragma once

#include <functional>

class CareerScreen;
class Element;

void AddLateChapter(Element& body, CareerScreen& screen, const std::function<void()>& chosen);
void AddEnding(Element& body, CareerScreen& screen);
