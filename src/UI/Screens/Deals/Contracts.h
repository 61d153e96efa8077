// What binds the hero or may bind him, in three views: the contract with his club, the clubs that
// follow him, and his brands.
#pragma once

#include <functional>
#include <string_view>

#include "Platform/Toolkit/Element.h"

class CareerScreen;

class Contracts {
public:
    enum View { Club, Transfers, Brands };
    explicit Contracts(View view = Club) : view(view) {}

    // Fills a page below its head; `refill` shows another view.
    void Fill(Element& page, CareerScreen& screen, const std::function<void()>& refill);
    std::string_view HelpTopic() const;

private:
    View view;
};
