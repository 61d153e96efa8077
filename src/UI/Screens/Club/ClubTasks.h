// What the club asks of the hero this season, as its page and the hub show it.
#pragma once

#include <string>

#include "Platform/Toolkit/Element.h"

struct Career;

namespace ClubTasks {

// Every task with where it stands; between two seasons the verdict.
void Add(Element& body, const Career& career);

// The one to watch, and how many are done; between two seasons the verdict. Empty while the club
// asks nothing.
struct Brief {
    std::string task, state;
};
Brief BriefOf(const Career& career);

}  // namespace ClubTasks
