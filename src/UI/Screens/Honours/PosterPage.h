// A finished career as a poster that fills the screen: the boy of the first season and the man of
// the last one share a face. Its buttons leave for a screenshot.
#pragma once

#include "UI/Screens/Page.h"

class PosterPage : public Page {
public:
    std::string_view Name() const override { return "poster"; }
    void Fill(Element& page) override;

private:
    void AddButtons(Element& poster);
    void Show(bool buttons);

    bool clean = false;
};
