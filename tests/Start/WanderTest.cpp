// The game as it starts, in the hands of somebody who taps whatever there is.
#include <gtest/gtest.h>

#include <algorithm>
#include <map>

#include "Core/ServiceLocator.h"
#include "Platform/Headless/HeadlessHost.h"
#include "Platform/Random.h"
#include "Start/GameBootstrap.h"
#include "Start/GameScreens.h"

namespace {

using Buttons = std::vector<Ref<>>;

void Collect(Element& element, Buttons& found) {
    if (!element.IsShown()) return;
    if (element.kind == ElementKind::Button && element.IsEnabledWithParents())
        found.push_back(element.Hold());
    for (const Ref<>& child : element.Children())
        Collect(*child, found);
}

// Of what lies on top.
Buttons InReach() {
    Buttons found;
    const std::vector<Ref<>> layers = Toolkit::Root().Children();
    for (size_t i = layers.size(); i-- > 0 && found.empty();)
        Collect(*layers[i], found);
    return found;
}

class Wanderer {
public:
    void Tap() {
        Sign();
        const Buttons buttons = InReach();
        if (buttons.empty()) return;
        const Ref<> chosen = dice.Happens(0.6) ? TheWayOn(buttons) : TheLeastKnown(buttons);
        ++tapped[KeyOf(*chosen)];
        host.Click(*chosen);
    }

private:
    static std::string KeyOf(const Element& button) {
        return button.name.empty() ? button.Classes() + button.WholeText() : button.name;
    }
    Ref<> TheWayOn(const Buttons& buttons) {
        for (size_t i = buttons.size(); i-- > 0;)
            if (buttons[i]->HasClass("card__move")) return buttons[i];
        return dice.OneOf(buttons);
    }
    Ref<> TheLeastKnown(const Buttons& buttons) {
        return *std::min_element(
            buttons.begin(), buttons.end(),
            [&](const Ref<>& a, const Ref<>& b) { return tapped[KeyOf(*a)] < tapped[KeyOf(*b)]; });
    }
    void Sign() {
        Element* pad = Toolkit::Root().Find("signature");
        if (!pad) return;
        host.SetSize(*pad, {300, 150});
        host.Press(*pad, {20, 80});
        host.Move(*pad, {220, 110});
        host.Release(*pad, {260, 40});
    }

    HeadlessHost& host = HeadlessHost::Instance();
    Random dice{7};
    std::map<std::string, int> tapped;
};

}  // namespace

// The sanitizers watch, and whatever a tap throws ends the test.
TEST(Wander, ACareerIsLivedWhateverHeTaps) {
    GameBootstrap game;
    GameScreens screens;
    Wanderer wanderer;
    for (int tap = 0; tap < 500; ++tap) {
        wanderer.Tap();
        if (tap % 12 == 11) screens.Back();
        for (int frame = 0; frame < 4; ++frame) {
            game.Frame(0.05);
            HeadlessHost::Instance().Wait(0.05);
        }
    }
    screens.Paused();
    game.Paused();
    auto& saves = ServiceLocator::Get<SaveService>();
    const bool isMade = saves.IsOpen() && SaveService::WorthSaving(*saves.Data());
    EXPECT_EQ(saves.LastSaveSucceeded(), isMade) << "he may be making his next hero";
}
