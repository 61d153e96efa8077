// Who goes on after a finished career: one of his sons, or a pupil of his school. The boy stands in
// his shirt, where it begins again.
#pragma once

#include <vector>

#include "Honours/HeirService.h"
#include "UI/Screens/Page.h"

class HeirPage : public Page {
public:
    explicit HeirPage(HallEntry father) : father(std::move(father)) {}

    std::string_view Name() const override { return "heir"; }
    void Fill(Element& page) override;

private:
    const HallEntry father;
    std::vector<HeirStart> heirs;  // a pupil gets his name when the page opens
};
