// Takes an open career from day to day in place of the screens: the calendar runs, matches are
// played at once, and what waits for the player is handed on.
#pragma once

#include <functional>
#include <memory>

#include "Flow/Career.h"

class CareerRunner : public CareerView {
public:
    virtual Career& Open() = 0;
    // To the end of the week that runs. A week that doesn't end is an error.
    void LiveWeek();

    void Show(Due) override {}
    void Play(std::shared_ptr<const MatchSetup> setup,
              std::function<void(const MatchResult&)> finished) override;

protected:
    virtual void AtHub();  // nothing is due: the week goes on
    virtual void Answer(Due due) = 0;
    virtual MatchResult PlayMatch(const MatchSetup& setup) = 0;
    virtual void Step();
    void LeaveMatch() { match = nullptr; }  // in the middle

private:
    std::function<void()> match;  // that is to be played
};
