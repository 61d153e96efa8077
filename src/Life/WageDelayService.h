// A club in crisis asks the hero to wait for his wages, once a season. What it holds back comes at
// the end, or earlier when he leaves or can't pay his bills.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

struct CareerState;
struct WorldState;

namespace WageDelayService {

constexpr std::string_view EventId = "club_wage_delay";

int TargetWeek(const std::string& clubId, int season);  // when it asks
bool Due(const CareerState& career, WorldState& world);
void MarkRaised(CareerState& career);
void Defer(CareerState& career);
int64_t WeekWage(CareerState& career);  // takes what it pays this week: ask once
int64_t Release(CareerState& career);
std::string Notice(const CareerState& career);  // while it holds back his wages

}  // namespace WageDelayService
