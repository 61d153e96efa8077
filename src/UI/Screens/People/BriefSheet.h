// What an agent or a marketer is told to look for: one question of his brief, answered by a tap.
// It can be changed at any time and costs nothing.
#pragma once

#include "Records/Staff.h"
#include "UI/Screens/Page.h"

class BriefSheet : public Page {
public:
    enum Question { Where, Priority, Brands, Cleanness, BrandPriority };
    explicit BriefSheet(Question question) : question(question) {}

    std::string_view Name() const override { return "brief"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    void FillPlaces(Element& sheet);
    void FillPriorities(Element& sheet);
    void FillBrands(Element& sheet);
    void FillCleanness(Element& sheet);
    void FillBrandPriorities(Element& sheet);
    // Of the marketer's brief.
    template <class Value>
    void Answer(Value MarketerBrief::*question, Value answer);

    const Question question;
};

// The card with the questions and their answers, on the page of whoever has the brief.
void AddAgentBrief(Element& body, CareerScreen& screen);
void AddMarketerBrief(Element& body, CareerScreen& screen);
