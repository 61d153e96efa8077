// One challenge: how it begins, what has to be reached, and what each medal takes. From the menu it
// is begun here; from the hub it tells how far he is.
#pragma once

#include "Honours/ChallengeCatalog.h"
#include "UI/Screens/Page.h"

class ChallengePage : public Page {
public:
    ChallengePage(const ChallengeDef& challenge, bool inCareer)
        : challenge(challenge), inCareer(inCareer) {}

    std::string_view Name() const override { return "challenge-page"; }
    void Fill(Element& page) override;

private:
    void AddPoster(Element& body);
    void AddMedals(Element& body);
    void AddStart(Element& page);
    void Begin();

    const ChallengeDef& challenge;
    const bool inCareer;
};
