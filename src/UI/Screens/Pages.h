// Every page by its name, so that developers and tests open it over a career without playing there.
//
// Each area lists its own in its Pages.cpp: a new page goes there, and nowhere else. Each is opened
// over a career of its own, which the entry may prepare as its page needs it.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "UI/Screens/CareerScreen.h"

struct PageEntry {
    std::string name;  // "window-transfers"; with its states: "table?scorers"
    std::function<void(CareerScreen&)> open;
};
using PageList = std::vector<PageEntry>;

// A page that needs nothing but the career, and what it is made with.
template <class T, class... Arguments>
PageEntry Plain(std::string name, Arguments... arguments) {
    return {std::move(name), [... arguments = std::move(arguments)](CareerScreen& screen) {
                screen.Open<T>(arguments...);
            }};
}

// The folders of UI/Screens.
PageList HubPages();
PageList HeroPages();
PageList PeoplePages();
PageList TrainingPages();
PageList ClubPages();
PageList LifePages();
PageList DealsPages();
PageList TablesPages();
PageList WorldPages();
PageList NetworkPages();
PageList MatchPages();
PageList HonoursPages();
PageList CreationPages();
PageList ShellPages();

PageList AllPages();
