// The last years: what a veteran stays for, and how he ends it.
#pragma once

class CareerScreen;
class Desk;
class Element;

// What was unfolded is kept by the page.
void AddLateChapter(Element& body, const Desk& desk, bool& chaptersOpen);
void AddEnding(Element& body, CareerScreen& screen);
