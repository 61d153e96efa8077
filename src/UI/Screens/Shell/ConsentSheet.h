// May the game tell its makers how it is played? It asks once, and only an answer closes it.
#pragma once

#include "UI/Screens/Page.h"

class ConsentSheet : public Page {
public:
    std::string_view Name() const override { return "consent"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
    bool StepBack() override;

private:
    void Answer(bool granted);
};
