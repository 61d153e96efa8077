// What a veteran stays for in his last years.
#pragma once

class Desk;
class Element;

// What was unfolded is kept by the page.
void AddLateChapter(Element& body, const Desk& desk, bool& chaptersOpen);
