// Who works for him besides his agent: what each of them does for him and costs, and the way to
// part.
#pragma once

struct LifeDesk;
class Element;

void AddStaff(Element& body, const LifeDesk& desk);
