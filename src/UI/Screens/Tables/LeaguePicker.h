// Every league of the world, by confederation and by name.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "UI/Screens/Page.h"
#include "UI/Screens/Tables/DivisionChoice.h"

class LeaguePicker : public Page {
public:
    using Picked = std::function<void(const DivisionChoice&)>;
    explicit LeaguePicker(Picked picked) : picked(std::move(picked)) {}

    std::string_view Name() const override { return "league-picker"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    struct League {
        std::string country, name;
        DivisionChoice division;
    };
    void FindLeagues();
    void FillList(Element& list);

    Picked picked;
    std::vector<League> leagues;
    std::string search;
    int region = -1;  // all of them
};
