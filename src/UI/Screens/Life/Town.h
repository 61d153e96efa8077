// What he has built stands there; what he is building has a crane; the rest is a line of chalk on
// the hill.
#pragma once

class Element;
struct Career;
enum class ProjectGroup;

void AddTown(Element& body, const Career& career, ProjectGroup group);
