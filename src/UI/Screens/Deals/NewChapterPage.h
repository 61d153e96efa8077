// What he has signed is in force: where he comes from, where he plays now, and the terms that bind
// him there. He is told once; only its own ticket leads on.
#pragma once

#include "UI/Kit/BackKey.h"
#include "UI/Screens/Page.h"

struct TransferNotice;

class NewChapterPage : public Page {
public:
    std::string_view Name() const override { return "chapter"; }
    void Fill(Element& page) override;
    bool StepBack() override { return BackKey::Refuse(); }

private:
    void AddPicture(Element& body, const TransferNotice& notice);
    void AddRoute(Element& body, const TransferNotice& notice);
    void AddWage(Element& body, const TransferNotice& notice);
    void AddNotes(Element& body, const TransferNotice& notice);
};
