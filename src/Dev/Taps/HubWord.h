// Compares what the hub says of the next match and of the week with what happens then.
#pragma once

#include <string>

struct Career;
struct MatchSetup;
class Element;
enum class WeekFocus;

class HubWord {
public:
    HubWord() = default;
    HubWord(Career& career, Element& hub);

    // What it has said wrongly; empty when it was right, or spoke of another day.
    std::string DeniedByMatch(const Career& career, const MatchSetup& match) const;
    std::string DeniedByWatching(int day) const;  // his club's match, on that day
    bool DeniesXp(const Career& career) const;    // unless he has planned the week anew since

private:
    bool isMatchDay = false, noXp = false;
    WeekFocus plan{};
    std::string plate, button;
    float energy = 0;
    int day = 0;
};
