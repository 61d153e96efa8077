#include "Season/WeekAheadService.h"

#include "Core/L.h"

namespace WeekAheadService {

MidweekAhead Midweek(bool slotOpen, int cupTies, bool leagueRound) {
    if (!slotOpen) return MidweekAhead::None;
    if (cupTies >= 2) return MidweekAhead::TwoCups;
    if (cupTies == 1) return leagueRound ? MidweekAhead::CupAndLeague : MidweekAhead::Cup;
    return leagueRound ? MidweekAhead::League : MidweekAhead::None;
}

std::string Note(MidweekAhead midweek, bool weekend) {
    static constexpr const char* kNotes[] = {
        "",
        "На этой неделе два матча: кубок в середине.",
        "На этой неделе два матча: тур в середине, английская неделя.",
        "На этой неделе три матча: два кубковых в середине и тур в выходные.",
        "На этой неделе три матча: кубок и тур в середине, тур в выходные.",
    };
    static constexpr const char* kMidweekOnly[] = {
        "",
        "На этой неделе один матч: кубок в середине.",
        "На этой неделе один матч: тур в середине.",
        "На этой неделе два матча: оба кубковые, в середине.",
        "На этой неделе два матча: кубок и тур в середине.",
    };
    return L::T((weekend ? kNotes : kMidweekOnly)[static_cast<int>(midweek)]);
}

}  // namespace WeekAheadService
