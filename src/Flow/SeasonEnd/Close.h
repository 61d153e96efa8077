// The close of a season, and the first day of the next.
#pragma once

struct Career;

namespace GameFlow {

// The week's report tells of it, and the season's own report waits to be shown.
void CloseSeason(Career& career);

}  // namespace GameFlow
