// The hero as he wants to be seen: his name over the number, his face, his club's colours.
#pragma once

class Element;
struct Career;

void AddIdentity(Element& parent, const Career& career, bool slim = false);
