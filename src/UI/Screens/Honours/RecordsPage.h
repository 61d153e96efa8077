// The old stadium board: the best of all his finished careers, and in an open one the records of
// its world.
#pragma once

#include "UI/Screens/Page.h"

class RecordsPage : public Page {
public:
    std::string_view Name() const override { return "records"; }
    void Fill(Element& page) override;

private:
    void FillOwn(Element& body);
    void FillWorld(Element& body);

    bool world = false;
};
