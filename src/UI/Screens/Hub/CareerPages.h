// The frame of a running career: its five main pages side by side, and the navigation at their
// foot. A tap or a finger turns them.
//
//     screen.Open<CareerPages>();          // on the match
//     pages.Show();                        // the week has changed: back to the match
#pragma once

#include <array>
#include <memory>

#include "UI/Screens/Page.h"

class LifePage;
class Pager;
enum class PeopleRole;
struct LifePlace;

class CareerPages : public Page {
public:
    enum Tab { Profile, Training, Match, Club, Life };
    explicit CareerPages(Tab first = Match);

    std::string_view Name() const override { return "career"; }
    void Fill(Element& page) override;
    bool StepBack() override;  // to the match
    const Page& Seen() const override { return *sides[static_cast<size_t>(tab)].page; }
    std::string ScreenName() const override;

    // Turns to the page, which tells what is true now.
    void Show(Tab tab = Match);
    void ComeBack(bool isSeen);             // to the match, from what lay above
    void ScrollUp();                        // to the next match
    void ShowLife(const LifePlace& place);  // where something of his life is dealt with
    void ShowPeople(PeopleRole role);       // who works for him, or would like to
    Tab Shown() const { return tab; }

private:
    // The others are filled when they are about to be seen, after whatever was tapped here.
    struct Side {
        std::unique_ptr<Page> page;
        bool stale = true;
    };
    void FillSide(int index);
    void AddNavigation(Element& page);
    void Turned(int to);
    void MarkTab(float drawn);
    void ShowNews();

    std::array<Side, 5> sides;
    Tab tab;
    LifePage* life = nullptr;
    Pager* pager = nullptr;
    Element *navigation = nullptr, *mark = nullptr;
};
