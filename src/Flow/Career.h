// The open career: what every area of the flow works on. It lives from the opening of a slot until
// the menu; what is not saved goes with it, so that nothing has to be reset.
//
// Each area adds its own operations to the namespace GameFlow, in a header of its own that only
// forward-declares `Career`:
//
//     namespace GameFlow {
//     void RollTransferWindow(Career& career);  // once in each phase of a window
//     }
#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <typeindex>
#include <unordered_map>

#include "Context/WorldContext.h"
#include "Data/Content.h"
#include "Hero/OutcomeService.h"
#include "Platform/Random.h"
#include "Records/Report.h"
#include "Records/SaveData.h"

class SaveService;
struct CareerFact;
struct MatchResult;
struct MatchSetup;
enum class Due;

// An answer to an event, with what came of it.
struct EventOutcome {
    const EventDef& event;
    int option = 0;
    std::vector<std::string> told;
    std::vector<OutcomeLine> changes;
};

// Whoever lives the career: the screens, or a program that plays it in their place.
class CareerView {
public:
    virtual ~CareerView() = default;

    virtual void Show(Due due) = 0;
    // Plays the hero's match and hands its result on, now or ninety minutes later.
    virtual void Play(std::shared_ptr<const MatchSetup> setup,
                      std::function<void(const MatchResult&)> finished) = 0;
    // The answer to an event is told with what it changed.
    virtual void ShowOutcome(const EventOutcome& /*outcome*/) {}
    virtual void WeekPassed() {}  // a turn to talk, buy or train
    // A season closes: that takes a phone a moment, and the player is to see that it works.
    virtual void TakeTime(std::function<void()> work) { work(); }
    virtual void Hear(const CareerFact& /*fact*/) {}  // for whoever measures careers
};

struct Career {
    const Content& content;
    SaveData& data;
    Random random;
    CareerView* view = nullptr;    // without one the career waits where it stands
    SaveService* saves = nullptr;  // without one nothing is written

    PlayerState& hero = data.player;
    CareerState& state = data.career;

    WorldContext World() const { return {&content.world, &data.world}; }

    // What an area keeps between two of its steps and nobody saves: one struct a kind, made with
    // its defaults when it is first asked for.
    template <class T>
    T& Kept() {
        std::shared_ptr<void>& held = kept[typeid(T)];
        if (!held) held = std::make_shared<T>();
        return *static_cast<T*>(held.get());
    }

    void Save();
    void SaveSoon();

    // Adds to the report of the week that runs: a line, none for an empty text, or what a rule
    // tells.
    void Tell(LineKind kind, std::string text, LineTone tone = LineTone::Plain);
    void Tell(const ReportLines& lines);
    void ShowReport();  // what was told is there to read, and a new report begins
    // Adds to the report that is there to read: what a choice of his has brought.
    void AddToReport(LineKind kind, std::string text, LineTone tone = LineTone::Plain);

    std::unordered_map<std::type_index, std::shared_ptr<void>> kept = {};
};
