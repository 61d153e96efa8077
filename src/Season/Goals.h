// What two sides have scored, in a match or over a tie.
#pragma once

struct Goals {
    int home = 0, away = 0;

    void Add(const Goals& more) {
        home += more.home;
        away += more.away;
    }
};
