// Who has written to the hero, and what he answers.
#pragma once

#include <functional>

class Element;
struct Career;

// `answered` is the message that he has just answered, or -1.
void AddMessages(Element& body, Career& career, int& answered, const std::function<void()>& refill);
