// What breaks in on the hero's week: an event that asks for a decision, what came of it, and the
// reporter after a match. Nobody leaves an unanswered question by the back key.
#pragma once

#include <string>
#include <vector>

#include "Data/EventDef.h"
#include "Hero/OutcomeService.h"
#include "UI/Kit/BackKey.h"
#include "UI/Screens/Page.h"

class EventPage : public Page {
public:
    std::string_view Name() const override { return "event"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }

private:
    void AddOptions(Element& body, const EventDef& event);
};

class InterviewPage : public Page {
public:
    std::string_view Name() const override { return "interview"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }
};

// His club has let him start less than it promised: he leaves, or is paid for it.
class PromisePage : public Page {
public:
    std::string_view Name() const override { return "promise"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }

private:
    void AddAnswers(Element& body);
};

class OutcomePage : public Page {
public:
    explicit OutcomePage(const EventOutcome& outcome);

    std::string_view Name() const override { return "outcome"; }
    void Fill(Element& page) override;
    bool StepBack() override;

private:
    void GoOn();

    const EventDef event;
    const int option;
    const std::vector<std::string> told;
    const std::vector<OutcomeLine> changes;
};
