// Every page by its name, so that developers and tests open it over a career without playing there.
#pragma once

#include <functional>
#include <string>
#include <vector>

class CareerScreen;

struct PageEntry {
    std::string name;  // "window-transfers"; with its states: "table?scorers"
    std::function<void(CareerScreen&)> open;
};

// An area adds its own in a function that Pages.cpp calls.
using PageList = std::vector<PageEntry>;

const PageList& AllPages();
