// What gives him strength back for money: drinks, holidays, camps and treatment.
#pragma once

struct LifeDesk;
class Element;

void AddRecovery(Element& body, const LifeDesk& desk);
