// The hero's club at a glance: who stands behind him, where it stands, whom it meets next, and what
// binds him to it.
#pragma once

#include "UI/Screens/Page.h"

class ClubPage : public Page {
public:
    std::string_view Name() const override { return "club"; }
    void Fill(Element& page) override;

private:
    void AddHead(Element& body);
    void AddBonds(Element& body);
    void AddTasks(Element& body);
    void AddNation(Element& body);
    void AddTable(Element& body);
    void AddFixtures(Element& body);
    void AddContractTicket(Element& page);
    void AddContractNotes(Element& facts);
};
