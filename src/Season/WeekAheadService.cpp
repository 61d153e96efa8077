#include "Season/WeekAheadService.h"

#include "Core/L.h"

namespace WeekAheadService {

MidweekAhead Midweek(bool slotOpen, int cupTies, bool leagueRound) {
    if (!slotOpen) return MidweekAhead::None;
    if (cupTies >= 2) return MidweekAhead::TwoCups;
    if (cupTies == 1) return leagueRound ? MidweekAhead::CupAndLeague : MidweekAhead::Cup;
    return leagueRound ? MidweekAhead::League : MidweekAhead::None;
}

std::string Note(MidweekAhead midweek) {
    static constexpr const char* kNotes[] = {
        "",
        "На этой неделе два матча: кубок в середине.",
        "На этой неделе два матча: тур в середине, английская неделя.",
        "На этой неделе три матча: два кубковых в середине и тур в выходные.",
        "На этой неделе три матча: кубок и тур в середине, тур в выходные.",
    };
    return L::T(kNotes[static_cast<int>(midweek)]);
}

}  // namespace WeekAheadService
