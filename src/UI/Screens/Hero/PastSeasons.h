// The hero's seasons and his tournaments with the national team: a scarf that grows by a piece
// every summer, with a pin on it for whatever he has won.
#pragma once

class CareerScreen;
class Element;
struct Career;

void AddSeasons(Element& body, CareerScreen& screen);
void AddNationalHistory(Element& body, CareerScreen& screen);
