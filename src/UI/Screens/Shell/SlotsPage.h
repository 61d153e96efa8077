// The three slots: which career to play, or where a new one goes.
#pragma once

#include "Save/HeroDraft.h"
#include "UI/Screens/Page.h"

struct SavedCareer;

class SlotsPage : public Page {
public:
    explicit SlotsPage(bool forNewCareer = false) : forNewCareer(forNewCareer) {}
    // Where a challenge or an heir's career goes.
    explicit SlotsPage(Beginning beginning) : forNewCareer(true), beginning(std::move(beginning)) {}

    std::string_view Name() const override { return "slots"; }
    void Fill(Element& page) override;

private:
    void AddFree(Element& list, int slot);
    void AddDamaged(Element& list, const SavedCareer& career);
    void AddCareer(Element& list, const SavedCareer& career, bool latest);
    void AddDelete(Element& foot, const SavedCareer& career);
    void AddMove(Element& card, const SavedCareer& career);
    void Replace(const SavedCareer& career);
    void Begin(int slot);

    const bool forNewCareer;
    const Beginning beginning;
};
