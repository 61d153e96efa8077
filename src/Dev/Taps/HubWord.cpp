// Its texts are those of pages, to be found there: not shown from here.
#include "Dev/Taps/HubWord.h"

#include "Dev/Taps/PageTruths.h"
#include "Flow/Career.h"
#include "Flow/Week/Calendar.h"
#include "Match/MatchSetup.h"
#include "Platform/Toolkit/Element.h"

HubWord::HubWord(Career& career, Element& hub)
    : isMatchDay(GameFlow::CalendarCanPlay(career)),
      noXp(Says(hub.WholeText(), "XP за неделю не будет") ||
           Says(hub.WholeText(), "XP дают только матчи")),
      plan(career.state.weekFocus),
      energy(career.hero.energy),
      day(career.state.calendarDay) {
    if (const Element* role = hub.Find("role")) plate = role->WholeText();
    if (const Element* play = hub.Find("play")) button = play->WholeText();
}

// A drink or a situation may have come between, and he gets another place.
std::string HubWord::DeniedByMatch(const Career& career, const MatchSetup& match) const {
    if (!isMatchDay || day != career.state.calendarDay || energy != career.hero.energy) return {};
    const bool starts = match.enterMinute == 0;
    if (plate != (starts ? "В старте" : "На замену") || Says(button, "без тебя"))
        return plate + ", " + button + ": he comes on in minute " +
               std::to_string(match.enterMinute);
    return {};
}

std::string HubWord::DeniedByWatching(int watched) const {
    if (!isMatchDay || watched != day) return {};
    const bool plays = plate == "В старте" || plate == "На замену";
    return plays || !Says(button, "без тебя") ? plate + ", " + button + ": he watches" : "";
}

bool HubWord::DeniesXp(const Career& career) const {
    return noXp && plan == career.state.weekFocus;
}
