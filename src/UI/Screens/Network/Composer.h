// His own post: what has happened gives the occasion, he chooses the tone and reads it in full
// before he sends it.
#pragma once

#include <functional>

class Desk;
class Element;
enum class HeroPostTone;

class Composer {
public:
    Composer(bool open = false) : open(open) {}
    // Nothing while there is no occasion.
    void Fill(Element& body, const Desk& desk, const std::function<void()>& published);

private:
    void AddTones(Element& compose, const Desk& desk);

    bool open;
    HeroPostTone tone = {};
};
