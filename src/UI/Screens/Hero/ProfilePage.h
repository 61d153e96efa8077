// The hero: who he is, what he has done, and who works for him.
#pragma once

#include "UI/Screens/Page.h"

class ProfilePage : public Page {
public:
    std::string_view Name() const override { return "profile"; }
    void Fill(Element& page) override;
};
