// What a "?" opens: a card that tells what a page is for. That of the week opens once by itself
// (CareerScreen::OfferHelp), those of a match in the first one. Pages put the mark with
// Page::AddHelp.
#pragma once

#include <string>
#include <vector>

#include "UI/Screens/Page.h"

class HelpSheet : public Page {
public:
    struct Card {
        std::string title;
        std::vector<std::string> items;
        std::string topic;
    };
    explicit HelpSheet(Card card) : card(std::move(card)) {}
    ~HelpSheet() override;  // only now he has read it: the page may have gone meanwhile
    // Nothing for an id that is no topic.
    static void Open(CareerScreen& screen, std::string_view topic);
    static void OpenTip(CareerScreen& screen, std::string_view tip);  // as in FirstTimeTips.h

    std::string_view Name() const override { return "help"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
    bool HangsFromAbove() const override { return true; }

private:
    Card card;
};

// All cards, for the settings.
class HelpIndex : public Page {
public:
    std::string_view Name() const override { return "help-index"; }
    void Fill(Element& sheet) override;
    bool IsSheet() const override { return true; }
};
