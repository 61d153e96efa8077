// The clubs that follow the hero, and his answer to one of them.
#pragma once

#include <string>

#include "UI/Screens/Page.h"

struct ClubInterest;

// How serious each of them is, the strongest first.
void AddSuitors(Element& body, CareerScreen& screen);

// One club: what he would be there, and what an answer sets off.
class SuitorPage : public Page {
public:
    explicit SuitorPage(std::string clubId) : clubId(std::move(clubId)) {}

    std::string_view Name() const override { return "suitor"; }
    void Fill(Element& page) override;

private:
    void AddClub(Element& body, const ClubInterest& club);
    void AddAnswer(Element& page, const ClubInterest& club);
    void TurnAway();

    const std::string clubId;
    std::string answer;  // what has come of his
};
