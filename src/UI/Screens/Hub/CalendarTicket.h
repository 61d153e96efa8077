// The foot of the hub: the days around today, and the one move that carries the career on. While
// the calendar runs the days pass here, under the hero's ring.
#pragma once

#include <functional>
#include <string>

#include "Platform/Date.h"
#include "Platform/Toolkit/Element.h"

struct Career;

class CalendarTicket : public Element {
public:
    // `changed` is called when more than the day is another one: the hub tells the week anew.
    CalendarTicket(Career& career, std::function<void()> play, std::function<void()> changed);

private:
    struct Moment {
        int season = 0, week = 0, day = 0, fixture = 0;
        bool running = false, fast = false;
        bool operator==(const Moment&) const = default;
    };
    Moment Now() const;
    void Follow();
    void Build();
    void AddDays(Element& strip, bool slides);
    void AddSpeed(Element& strip);

    Career& career;
    std::function<void()> play, changed;
    Moment shown;
    Element* days = nullptr;
};

// What the next press does: "Играть матч", "Листать дни", "Стоп".
std::string CalendarVerb(Career& career);
