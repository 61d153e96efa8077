// The network on the hub: the headline that concerns him most, and the way in. What is new keeps a
// mark until he has looked.
#pragma once

class CareerScreen;
class Element;
struct Career;

void AddHeadline(Element& hub, CareerScreen& screen);
