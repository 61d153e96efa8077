// How far the coach, the team, the fans and his country trust the hero, and what it does for him.
#pragma once

#include "UI/Screens/Page.h"

struct Bond;
struct Bonds;

class TrustPage : public Page {
public:
    explicit TrustPage(bool beginsWithNation = false) : beginsWithNation(beginsWithNation) {}

    std::string_view Name() const override { return "trust"; }
    void Fill(Element& page) override;

private:
    void AddCaptain(Element& body);
    void AddBond(Element& body, const Bonds& bonds, const Bond& bond);

    bool beginsWithNation;
};
