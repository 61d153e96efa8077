// What he has made of his home, room by room, and the keepsakes that stand there.
#pragma once

#include <optional>

struct LifeDesk;
class Element;
enum class HomeUpgrade;

class Home {
public:
    void Fill(Element& body, const LifeDesk& desk);
    void Close() { picked.reset(); }

private:
    void AddRooms(Element& body, const LifeDesk& desk);
    void AddOffer(Element& body, const LifeDesk& desk, HomeUpgrade room);

    std::optional<HomeUpgrade> picked;
};
