// Help that he pays for four weeks at a time, and the psychologist.
#pragma once

struct LifeDesk;
class Element;

void AddSupport(Element& body, const LifeDesk& desk);
