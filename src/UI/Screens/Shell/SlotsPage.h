// The three slots: which career to play, or, when all are taken, which one makes room.
#pragma once

#include "Save/HeroDraft.h"
#include "UI/Screens/Confirmation.h"

struct SavedCareer;

class SlotsPage : public Page {
public:
    SlotsPage() : forNewCareer(false) {}
    explicit SlotsPage(Beginning beginning) : forNewCareer(true), beginning(std::move(beginning)) {}

    std::string_view Name() const override { return "slots"; }
    void Fill(Element& page) override;

private:
    void AddFree(Element& list, int slot);
    void AddDamaged(Element& list, const SavedCareer& career);
    void AddCareer(Element& list, const SavedCareer& career, bool latest);
    void AddEarlier(Element& body, int slot);  // what another version took the place of
    void AddDelete(Element& foot, const SavedCareer& career);
    void AddMove(Element& card, const SavedCareer& career);
    void Replace(const SavedCareer& career);
    void AskToLose(const SavedCareer& career, Confirmation::Question question);
    void Begin(int slot);

    const bool forNewCareer;
    const Beginning beginning;
};
