// The hero's past: what he has won, season by season, and how it ends.
#pragma once

class CareerScreen;
class Element;
struct Career;

void AddPast(Element& body, Career& career, CareerScreen& screen);
