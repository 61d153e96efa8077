// The clubs on his way.
#pragma once

#include <cstddef>
#include <cstdint>

class Element;
struct Career;

// The last one first, and widest.
void AddHisClubs(Element& body, const Career& career, size_t most = SIZE_MAX);
