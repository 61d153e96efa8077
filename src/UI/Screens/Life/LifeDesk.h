// What the tabs of his life share: the page that they stand on, and the way to the others.
#pragma once

#include <functional>
#include <string>

#include "UI/Screens/Page.h"

enum class LifeTab { Today, People, Comfort, Money };
enum class ComfortView { Things, Recovery, Help };

// Where on the page of his life something is dealt with.
struct LifePlace {
    LifeTab tab = LifeTab::Today;
    ComfortView comfort = ComfortView::Things;
    std::string anchor = {};  // the name of what he comes for: it becomes the first that he sees
    bool unfolds = false;     // where he has tapped: the view moves no further than it must
};

// A page on which he lives: what he has seen to there calls for him no longer.
class PageOfLife : public Page {
protected:
    void Done(const std::string& told) override;
};

struct LifeDesk : Desk {
    std::function<void(const LifePlace&)> go;
    bool IsSeen() const;  // the page of his life is filled before he turns to it, too
};
