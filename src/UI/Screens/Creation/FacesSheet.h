// The faces that a hero can have.
#pragma once

#include <functional>

#include "UI/Screens/Page.h"

class FacesSheet : public Page {
public:
    FacesSheet(int chosen, int age, std::function<void(int)> choose)
        : chosen(chosen), age(age), choose(std::move(choose)) {}

    std::string_view Name() const override { return "faces"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    const int chosen, age;
    const std::function<void(int)> choose;
};
