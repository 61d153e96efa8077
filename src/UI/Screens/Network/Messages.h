// Who has written to the hero, and what he answers.
#pragma once

class Desk;
class Element;

// `answered` is the message that he has just answered, or -1.
void AddMessages(Element& body, const Desk& desk, int& answered);
