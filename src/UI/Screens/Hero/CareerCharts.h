// How he grew: his rating, goals or worth, season by season.
#pragma once

#include <optional>

class Desk;
class Element;

class CareerCharts {
public:
    void Fill(Element& body, const Desk& desk);

private:
    enum Mode { Rating, Goals, Worth };
    Mode mode = Rating;
    std::optional<int> season;  // its place in the row; the newest until he picks one
};
