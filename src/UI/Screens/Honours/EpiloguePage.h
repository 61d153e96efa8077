// The last whistle: six pages on what a career was, and what he does after it.
#pragma once

#include <string>

#include "UI/Kit/BackKey.h"
#include "UI/Screens/Page.h"

struct FinishedCareer;

class EpiloguePage : public Page {
public:
    enum Step { Farewell, Numbers, Trophies, World, Path, Verdict };
    explicit EpiloguePage(Step first = Farewell) : step(first) {}

    std::string_view Name() const override { return "epilogue"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }

private:
    void FillStep(Element& body);
    void AddFarewell(Element& body);
    void AddNumbers(Element& body);
    void AddTrophies(Element& body);
    void AddWorld(Element& body);
    void AddPath(Element& body);
    void AddVerdict(Element& body);
    void AddChoice(Element& ticket);
    void Next();
    void Finish();

    Step step;
    std::string afterKey;    // what he does next
    bool finishing = false;  // his card is on its way to the storage
};
