// The clubs that follow the hero, and his answer to one of them.
#pragma once

#include <string>

#include "UI/Screens/Page.h"

struct Career;
struct ClubInterest;

// What he reads of a club, by how far it has come with it.
struct SuitorWords {
    std::string badge;
    std::string line;    // on other pages
    std::string inList;  // among all that follow him
    std::string onPage;  // on its own
};
SuitorWords WordsOf(const Career& career, const ClubInterest& club);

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
