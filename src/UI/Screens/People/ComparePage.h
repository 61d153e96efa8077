// Somebody who offers himself beside whoever works for the hero today: what changes, and what the
// change costs.
#pragma once

#include "Flow/Deals/People.h"
#include "UI/Screens/Page.h"

class ComparePage : public Page {
public:
    ComparePage(PeopleRole role, std::string id) : role(role), id(std::move(id)) {}

    std::string_view Name() const override { return "compare"; }
    void Fill(Element& page) override;

private:
    void AddPrice(Element& page, const std::optional<Specialist>& now, const Specialist& then);

    const PeopleRole role;
    const std::string id;
};
