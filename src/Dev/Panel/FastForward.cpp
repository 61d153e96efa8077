// What it tells is for developers: not shown to players.
#include "Dev/Panel/FastForward.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "Core/Plural.h"
#include "Flow/Due.h"
#include "Flow/RunningCalendar.h"
#include "Flow/WeekTimer.h"
#include "Match/MatchSimulator.h"
#include "Players/CareerRunner.h"

namespace {

constexpr int kMostWeeks = 60;

std::string Waits(Due due) {
    switch (due) {
        case Due::Epilogue:
        case Due::History:
            return "карьера окончена";
        case Due::Offers:
            return "пришло предложение";
        case Due::Event:
            return "ждёт событие";
        case Due::Interview:
            return "ждёт вопрос прессы";
        case Due::PromiseBreach:
            return "ждёт ответ о нарушенном обещании";
        case Due::Sponsor:
            return "ждёт бренд";
        default:
            return "игра ждёт решения на экране";
    }
}

// In the place of the screens while it lasts.
class Runner : public CareerRunner {
public:
    explicit Runner(Career& career) : career(career), shown(career.view) { career.view = this; }
    ~Runner() override { career.view = shown; }

    Career& Open() override { return career; }

    // Why it could not go on; empty when it did.
    std::string TryWeek() {
        if (const Due due = GameFlow::NextDue(career); due != Due::Hub) return Waits(due);
        try {
            WeekTimer::Mark("week.match");
            LiveWeek();
            WeekTimer::Stop();
        } catch (const std::runtime_error& error) {
            return error.what();
        }
        GameFlow::StopCalendar(career, false);
        return {};
    }

protected:
    void Answer(Due due) override { throw std::runtime_error(Waits(due)); }
    MatchResult PlayMatch(const MatchSetup& setup) override {
        return MatchSimulator::Resolve(setup, ChoicePolicy::Balanced, career.random,
                                       MatchTempo::Balanced, MatchIntensity::Normal);
    }

private:
    Career& career;
    CareerView* shown;
};

std::string Live(Career& career, int most, bool untilSeasonEnd) {
    const CareerState& state = career.state;
    const int season = state.season, firstWeek = state.weeksLived, trust = state.coachTrust;
    const int matches = career.hero.totals.matches, goals = career.hero.totals.goals;
    std::string stopped;
    {
        Runner runner(career);
        while (stopped.empty() && state.weeksLived - firstWeek < most &&
               !(untilSeasonEnd && state.season != season))
            stopped = runner.TryWeek();
    }
    return fmt::format(
        "прожито {}, сыграно {}, голов {}, доверие тренера {:+}, сезон {}, неделя {}{}",
        Plural::Weeks(state.weeksLived - firstWeek),
        Plural::Matches(career.hero.totals.matches - matches), career.hero.totals.goals - goals,
        state.coachTrust - trust, state.season, state.week,
        stopped.empty() ? "" : "; остановка — " + stopped);
}

}  // namespace

std::string FastForward::Weeks(Career& career, int weeks) {
    return Live(career, std::clamp(weeks, 1, kMostWeeks), false);
}
std::string FastForward::ToSeasonEnd(Career& career) {
    return Live(career, kMostWeeks, true);
}
