// What the tabs of his life share: the career, and the page that they stand on.
#pragma once

#include <functional>
#include <string>

struct Career;
class CareerScreen;

enum class LifeTab { Today, People, Comfort, Money };
enum class ComfortView { Things, Recovery, Help };

// Where on the page of his life something is dealt with.
struct LifePlace {
    LifeTab tab = LifeTab::Today;
    ComfortView comfort = ComfortView::Things;
    std::string anchor = {};  // the name of what is brought into view
};

struct LifeDesk {
    Career& career;
    CareerScreen& screen;
    std::function<void()> refill;
    std::function<void(const LifePlace&)> go;

    // Something has changed: it is saved, the page says what is true now, and he is told.
    void Done(const std::string& told = {}) const;
};

// From any other page.
void OpenLife(CareerScreen& screen, const LifePlace& place);
