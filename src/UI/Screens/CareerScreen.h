// The open pages, one above the other, and what they share.
#pragma once

#include <memory>
#include <vector>

#include "UI/Screens/Page.h"

class CareerScreen {
public:
    CareerScreen(Element& root, const Content& content) : content(content), root(root) {}

    const Content& content;
    std::unique_ptr<Career> career;  // none in the menu

    template <class T, class... Arguments>
    T& Open(Arguments&&... arguments) {
        auto page = std::make_unique<T>(std::forward<Arguments>(arguments)...);
        T& opened = *page;
        Put(std::move(page));
        return opened;
    }
    // A page that stands inside another, as the five main pages do. Its holder keeps it.
    void Place(Page& page, Element& host);
    void Close(Page& page);  // with all above it
    void CloseAbove(Page& page);
    void CloseAll();
    bool Back();       // false when there is nothing left to go back from
    void RefillAll();  // the language has changed, or a club's colours
    // Another page is seen: when it is at rest and he has never read its help, that opens.
    void OfferHelp();

    Page* Top() const { return pages.empty() ? nullptr : pages.back().get(); }
    template <class T>
    T* Find() const {  // the lowest of its kind
        for (const auto& page : pages)
            if (auto* found = dynamic_cast<T*>(page.get())) return found;
        return nullptr;
    }

private:
    friend class Page;
    void Put(std::unique_ptr<Page> page);
    void Fill(Page& page);
    void Uncover(Page& page);
    void Cover();

    Element& root;
    std::vector<std::unique_ptr<Page>> pages;
};
