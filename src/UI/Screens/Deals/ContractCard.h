// What binds the hero to his club: how much, until when, and on what terms.
#pragma once

#include <functional>

class CareerScreen;
class Element;
struct Career;

// With a way to the clubs that follow him, where there is one.
void AddContract(Element& body, Career& career, std::function<void()> toTransfers);
// Once a season he may talk to the club: then it is the page's ticket, else a row that tells why
// not.
void AddTalk(Element& body, Element& page, CareerScreen& screen);
