// What waits to be read on the hub: slips held by a strip of tape. Each opens what it is about.
#pragma once

class CareerScreen;
class Element;

void AddHubNotes(Element& body, CareerScreen& screen);
