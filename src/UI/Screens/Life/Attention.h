// What waits for the hero away from football, and what has been settled.
#pragma once

#include <functional>

struct LifeDesk;
class ScrollView;

// Something new stops being new once he has had it before his eyes.
struct Onlooker {
    std::function<bool()> isHere;  // he looks at this page, not at its neighbour
    std::function<void()> hasSeen;
};

class Attention {
public:
    void Fill(ScrollView& body, const LifeDesk& desk, const Onlooker& onlooker);

private:
    void AddOpen(ScrollView& body, const LifeDesk& desk, const Onlooker& onlooker);
    void AddHistory(ScrollView& body, const LifeDesk& desk);

    static constexpr int kPage = 10;
    bool all = false, historyOpen = false;
    int historyShown = kPage;
};
