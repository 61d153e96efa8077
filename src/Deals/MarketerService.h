// The hero's marketer: what he takes of the advertising money.
#pragma once

struct CareerState;

namespace MarketerService {

float Commission(const CareerState& career);

}  // namespace MarketerService
