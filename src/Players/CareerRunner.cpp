#include "Players/CareerRunner.h"

#include <stdexcept>

#include "Flow/Due.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Week/Calendar.h"
#include "Match/MatchResult.h"

void CareerRunner::Play(std::shared_ptr<const MatchSetup> setup,
                        std::function<void(const MatchResult&)> finished) {
    match = [this, setup, finished] { finished(PlayMatch(*setup)); };
}

void CareerRunner::AtHub() {
    GameFlow::CalendarAction(Open());
}

void CareerRunner::Step() {
    if (match) return std::exchange(match, nullptr)();
    Career& career = Open();
    if (const Due due = GameFlow::NextDue(career); due != Due::Hub) return Answer(due);
    if (GameFlow::CalendarRunning(career)) return GameFlow::AdvanceCalendarDay(career);
    AtHub();
}

void CareerRunner::LiveWeek() {
    constexpr int kMostSteps = 60;  // a week has seven days, three games and a few decisions
    const int week = Open().state.weeksLived;
    for (int step = 0; Open().state.weeksLived == week && !Open().hero.retired; ++step) {
        if (step == kMostSteps) throw std::runtime_error("a week without end");
        Step();
    }
}
