// Before a new career: the pack of names and crests that comes with the game. With it or without,
// the career begins; whoever leaves while it is installed finds it there next time.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "UI/Screens/Page.h"

// The packet that packs come in: what is in it, and how much of it.
void AddPacket(Element& parent, std::string_view what, int count = 0);
// What a running install is at, told again and again until it has `ended`: it may have begun on a
// page that is closed by now.
void FollowInstall(Element& host, std::function<void(const std::string&)> tell,
                   std::function<void()> ended);

class PackOffer : public Page {
public:
    explicit PackOffer(std::function<void()> begin) : begin(std::move(begin)) {}
    // The game has a pack, and the player has none.
    static bool IsDue();

    std::string_view Name() const override { return "pack-offer"; }
    void Fill(Element& page) override;

private:
    void Install();
    void GoOn();

    std::function<void()> begin;
};
