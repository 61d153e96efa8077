// His own post: what has happened gives the occasion, he chooses the tone and reads it in full
// before he sends it.
#pragma once

#include <functional>

class Element;
struct Career;
enum class HeroPostTone;

class Composer {
public:
    // Nothing while there is no occasion.
    void Fill(Element& body, Career& career, const std::function<void()>& refill,
              const std::function<void()>& published);

private:
    void AddTones(Element& compose, const Career& career, const std::function<void()>& refill);

    bool open = false;
    HeroPostTone tone = {};
};
