// What is new behind each tab of his life: things that he has become able to pay for, and whatever
// waits for his answer.
#pragma once

#include <string>
#include <vector>

struct Career;
struct LifeProjectDef;
enum class LifeTab;

namespace LifeNews {

std::string TabName(LifeTab tab);
int CountOf(Career& career, LifeTab tab);
std::vector<const LifeProjectDef*> Projects(Career& career);  // that he can begin or go on with

}  // namespace LifeNews
