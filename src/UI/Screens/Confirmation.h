// A question before something that can't be undone, or a piece of news that has to be read.
//
//     Screen().Open<Confirmation>(Confirmation::Question{
//         .title = L::T("Удалить карьеру?"), .text = name, .verb = L::T("Удалить"),
//         .answer = [this] { Delete(); }, .danger = true});
#pragma once

#include <functional>
#include <string>

#include "UI/Screens/Page.h"

class Confirmation : public Page {
public:
    struct Question {
        std::string title, text, verb;
        std::function<void()> answer = {};
        // Something is lost or ends: the thumb that goes on from page to page meets "Отмена".
        bool danger = false;
        std::string cancel = {};  // "Отмена" when there is something to answer
    };
    explicit Confirmation(Question question) : question(std::move(question)) {}

    std::string_view Name() const override { return "confirmation"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }

private:
    Question question;
};
