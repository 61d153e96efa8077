// A page over a career, clicked and read without a browser:
// clang-format off
//
//     TEST_F(ScreenTest, TheDearestMoveOfTheWinterStandsFirst) {
//         data.world.transfersThisWinter = {{2, "Cheap", "a", "b", 90, 0},
//                                           {3, "Dear", "a", "b", 500, 0}};
//         career.Open<WindowTransfersPage>();
//         screen.Click("window-winter");
//         EXPECT_TRUE(root.FindClass("row")->WholeText().starts_with("Dear"));
//         EXPECT_TRUE(career.Back());
//     }
// clang-format on
#pragma once

#include <gtest/gtest.h>

#include "Core/Localization.h"
#include "Flow/SampleDays.h"
#include "Platform/Headless/HeadlessHost.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/HelpTopics.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"

class ScreenTest : public testing::Test {
protected:
    static const Content& Shipped() { return ShippedContent(); }

    void SetUp() override {
        Toolkit::Root().Clear();
        UiMotion::SetInterfaceEnabled(false);
        Localization::Set(GameLanguage::Russian);
        for (const std::string_view topic : HelpTopics::Ids())
            HelpSeen::MarkSeen(topic);  // or each page would open its card
        career.career.reset(new Career{Shipped(), data, Random(7)});
    }
    void TearDown() override {
        screen.Wait(0.02);  // what pages have put off to the next frame
        UiMotion::SetInterfaceEnabled(true);
    }

    // Taps the topmost button whose text begins so; false when none can be tapped.
    bool Tap(std::string_view text) { return TapIn(root, text); }
    bool TapIn(Element& element, std::string_view text) {
        for (size_t i = element.Children().size(); i-- > 0;)
            if (TapIn(*element.Child(i), text)) return true;
        return element.kind == ElementKind::Button && element.WholeText().starts_with(text) &&
               screen.Click(element);
    }

    void DrawSignature() {
        Element& pad = *root.Find("signature");
        screen.SetSize(pad, {300, 150});
        screen.Press(pad, {20, 80});
        screen.Move(pad, {120, 30});
        screen.Move(pad, {220, 110});
        screen.Release(pad, {260, 40});
    }

    HeadlessHost& screen = HeadlessHost::Instance();
    Element& root = Toolkit::Root();
    std::unique_ptr<SaveData> owned = CopyOf(Sample(SampleDay::First));
    SaveData& data = *owned;
    CareerScreen career{root, Shipped()};
};
