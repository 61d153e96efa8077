// What happened in his private life, season by season, as a child's growth is marked on a door
// post; and his hand under every contract.
#pragma once

#include <set>

#include "UI/Screens/Page.h"

class ChroniclePage : public Page {
public:
    std::string_view Name() const override { return "chronicle"; }
    void Fill(Element& page) override;

private:
    static constexpr int kSignatures = -1000;  // among the seasons that are open

    Element* AddFold(Element& marks, int key, const std::string& title, const std::string& state);
    void AddSignatures(Element& marks);

    std::set<int> open;
};
