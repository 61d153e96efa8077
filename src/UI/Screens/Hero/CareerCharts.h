// How he grew: his rating, goals or worth, season by season.
#pragma once

#include <functional>
#include <optional>

class Element;
struct Career;

class CareerCharts {
public:
    void Fill(Element& body, const Career& career, const std::function<void()>& turned);

private:
    enum Mode { Rating, Goals, Worth };
    Mode mode = Rating;
    std::optional<int> season;  // its place in the row; the newest until he picks one
};
