// What is remembered of a season: his figures, and what his club has won in it.
#pragma once

#include "Records/History.h"
#include "Records/Report.h"

struct Career;

namespace GameFlow {

// As the season stands today; his club has a place once its league is over.
SeasonRecord RecordOfToday(const Career& career);
void AddToHistory(Career& career, SeasonRecord& record);
// Whom he has passed with it: the man before him, and everybody else whom the player has led.
ReportLines RecordsPassed(Career& career);

// He ends his career himself: the season that he has played in counts with what he has won of it.
void RememberUnfinishedSeason(Career& career);

}  // namespace GameFlow
