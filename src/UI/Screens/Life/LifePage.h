// His life beside football.
#pragma once

#include "UI/Screens/Page.h"

class LifePage : public Page {
public:
    std::string_view Name() const override { return "life"; }
    void Fill(Element& page) override;
};
