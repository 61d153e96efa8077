// Help that he pays for four weeks at a time, the psychologist, and who works for him.
#pragma once

struct LifeDesk;
class Element;

void AddSupport(Element& body, const LifeDesk& desk);
