// How the entries of the list of his life read.
#pragma once

#include <string>

struct Career;
struct LifeDeedState;

std::string DeedTitle(const Career& career, const LifeDeedState& deed);
std::string DeedReason(const LifeDeedState& deed);  // why it stands there
