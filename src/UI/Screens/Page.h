// A page: what a player sees and does at one place of the game.
//
//     // The moves of a transfer window: who went where, and for how much.
//     class WindowTransfers : public Page {
//     public:
//         std::string_view Name() const override { return "window-transfers"; }
//         void Fill(Element& page) override;
//
//     private:
//         bool winter = false;
//     };
//
// Its fields are what is never saved: an open tab, a search. Everything else it reads from the
// career. A tap changes the career through the flow or a rule and then calls Refill. Only what
// moves by itself is updated in place.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "Flow/Career.h"
#include "Platform/Toolkit/Element.h"

class CareerScreen;

class Page {
public:
    virtual ~Page() = default;

    virtual std::string_view Name() const = 0;  // also a class of its element, for its style sheet
    virtual void Fill(Element& page) = 0;
    // The back key: true when the page stepped back inside itself, or said why it can't be left.
    virtual bool StepBack() { return false; }
    // It rises over the page that opened it, which stays in view.
    virtual bool IsSheet() const { return false; }
    // A sheet that explains what stands at the foot of the page hangs from its top.
    virtual bool HangsFromAbove() const { return false; }
    // It follows by itself what it shows: when it is uncovered, it needs no filling.
    virtual bool KeepsUp() const { return false; }
    // The page that he looks at: itself, or one of those that it holds.
    virtual const Page& Seen() const { return *this; }
    // What telemetry calls it; nothing where it hears of it otherwise.
    virtual std::string ScreenName() const { return std::string(Name()); }

protected:
    // Fills the page anew; what was scrolled stays where it was, and what he has opened open.
    void Refill();
    // Something has changed: it is saved, the page says what is true now, and he is told.
    virtual void Done(const std::string& told);
    void Close();
    CareerScreen& Screen() const { return *screen; }
    // A "?" for one of HelpTopics: beside the title of the page's head, or at the end of another
    // element.
    void AddHelp(Element& at, std::string_view topic);
    // What is to be done with an answer that comes in a later frame: by then he may have left.
    template <class Action>
    auto WhileOpen(Action action) const {
        return [open = std::weak_ptr(opened), action = std::move(action)](const auto&... answer) {
            if (open.lock()) action(answer...);
        };
    }
    // The career that is open. Pages of the menu and of creation have none.
    Career& OpenCareer() const;

private:
    friend class CareerScreen;
    friend class Desk;
    const std::shared_ptr<bool> opened = std::make_shared<bool>(true);
    CareerScreen* screen = nullptr;
    Ref<> element;       // what it fills
    bool stale = false;  // it was covered, and may tell something old
    Ref<> frame;         // what is taken away with it: around a sheet lies its shade
};

// What a part of a page is handed: the career, and the page that it stands on. Taps copy it.
class Desk {
public:
    explicit Desk(Page& page) : career(page.OpenCareer()), screen(page.Screen()), page(page) {}

    Career& career;
    CareerScreen& screen;
    void Refill() const { page.Refill(); }  // another view of the same
    void Done(const std::string& told = {}) const { page.Done(told); }

private:
    Page& page;
};
