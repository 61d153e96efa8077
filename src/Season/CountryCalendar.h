// The dates that each country's domestic season keeps: its own, or those of its confederation.
#pragma once

#include "Data/Confederation.h"
#include "Data/CountryRules.h"
#include "Platform/Date.h"

enum class WinterBreak;
struct CountryDef;
struct WorldState;

namespace CountryCalendar {

bool Active(const WorldState* world, int season);
Profile For(const CountryDef* country);
Profile Template(Confederation confederation, WinterBreak climate);

Date DateOf(int season, DateSpec date);
int Week(int season, DateSpec date);         // the match week of the nearest Wednesday
int WeekendWeek(int season, DateSpec date);  // the match week of the nearest Saturday

}  // namespace CountryCalendar
