// What his fame follows: how good he is, where he plays and how much, and what people see of him.
#pragma once

struct Career;
struct FameContext;

namespace GameFlow {

FameContext FameContextNow(const Career& career);

}  // namespace GameFlow
