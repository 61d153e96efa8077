// The papers of the world, as they hang at a kiosk.
#pragma once

#include <string>

#include "UI/Screens/Page.h"

class OutletsPage : public Page {
public:
    std::string_view Name() const override { return "outlets"; }
    void Fill(Element& page) override;

private:
    void Search(Element& page);

    std::string search;
};

// A paper's name as it prints it, on its own colour, with its country.
Element& AddMasthead(Element& parent, const Career& career, const std::string& key);
