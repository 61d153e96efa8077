// The town above his projects: what he has built stands there, a crane is over what he is building,
// and a chalk line shows what may come.
#pragma once

class Element;
struct Career;
enum class ProjectGroup;

void AddTown(Element& body, const Career& career, ProjectGroup group);
