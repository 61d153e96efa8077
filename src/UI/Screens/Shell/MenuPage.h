// The main menu: the back of the hero's own shirt, the way back to his career, and a new one.
#pragma once

#include "UI/Screens/Page.h"

struct SavedCareer;

class MenuPage : public Page {
public:
    std::string_view Name() const override { return "menu"; }
    void Fill(Element& page) override;

private:
    void AddShirt(Element& page, const SavedCareer* latest);
    void AddCareer(Element& actions, const SavedCareer& latest);
    void AddShelf(Element& actions);
    void Continue(int slot);
};
