// How a veteran ends his career by himself.
#pragma once

class CareerScreen;
class Element;

// Nothing while he is too young for it.
void AddEnding(Element& body, CareerScreen& screen);
