// What all pages can rely on: filling, going back, and closing under their own taps.
#include "Core/ServiceAddresses.h"
#include "Core/Telemetry.h"
#include "Platform/Headless/HeadlessDevice.h"
#include "Platform/Toolkit/Controls.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Club/TrustPage.h"
#include "UI/Screens/Hub/CareerPages.h"

namespace {

class Shelf : public Page {
public:
    std::string_view Name() const override { return "shelf"; }
    void Fill(Element& page) override {
        page.NewLabel("title", OpenCareer().hero.lastName);
        page.New<ScrollView>("list").name = "rows";
        Element& next = page.NewButton("button", "next");
        next.name = "next";
        next.OnClick([this] {
            opened = true;
            Refill();
        });
        Element& leave = page.NewButton("button", "leave");
        leave.name = "leave";
        leave.OnClick([this] {
            Close();
            opened = true;  // its fields are still there
        });
    }
    bool StepBack() override { return std::exchange(opened, false); }

    bool opened = false;
};

class Drawer : public Shelf {
public:
    bool IsSheet() const override { return true; }
};

}  // namespace

TEST_F(ScreenTest, APageIsFilledFromTheCareerAndKeepsItsPlace) {
    career.Open<Shelf>();
    EXPECT_EQ(root.FindClass("title")->Text(), data.player.lastName);
    root.FindKind<ScrollView>()->ScrollTo({0, 120});
    data.player.lastName = "Other";
    screen.Click("next");
    EXPECT_EQ(root.FindClass("title")->Text(), "Other");
    EXPECT_EQ(root.FindKind<ScrollView>()->Offset().y, 120);
}

TEST_F(ScreenTest, TheBackKeyAsksTheTopmostPage) {
    Shelf& below = career.Open<Shelf>();
    Shelf& above = career.Open<Shelf>();
    above.opened = true;
    EXPECT_TRUE(career.Back());  // a step inside
    EXPECT_EQ(career.Top(), &above);
    EXPECT_TRUE(career.Back());
    EXPECT_EQ(career.Top(), &below);
    EXPECT_FALSE(career.Back());  // the last page is never closed by the key
}

TEST_F(ScreenTest, APageHidesWhatIsBelowAndASheetDoesNot) {
    career.Open<Shelf>();
    const auto hidden = [&] { return root.FindClass("page--shelf")->HasClass("page--behind"); };
    Drawer& drawer = career.Open<Drawer>();
    EXPECT_FALSE(hidden());
    career.Close(drawer);
    Shelf& above = career.Open<Shelf>();
    EXPECT_TRUE(hidden());
    career.Close(above);
    EXPECT_FALSE(hidden());
}

TEST_F(ScreenTest, AFingerDrawsASheetDown) {
    career.Open<Shelf>();
    const auto staysAfter = [&](float to, double seconds, float scrolled, bool stepsInside) {
        Drawer& drawer = career.Open<Drawer>();
        drawer.opened = stepsInside;
        Element& sheet = *root.FindClass("sheet");
        screen.SetSize(sheet, {390, 600});
        ScrollView& list = *sheet.FindKind<ScrollView>();
        list.ScrollTo({0, scrolled});
        screen.Press(list, {100, 300});
        screen.Move(list, {100, 300 + (to > 0 ? 12.0f : -12.0f)});
        screen.Wait(seconds);
        screen.Move(list, {100, 300 + to});
        Element& shade = *root.FindClass("overlay__shade");
        EXPECT_EQ(shade.Inline(Style::Opacity).empty(), to < 0 || scrolled > 0);  // fades along
        screen.Wait(0.01);
        screen.Release(list, {100, 300 + to});
        const bool stays = career.Top() == &drawer;
        EXPECT_TRUE(!stays || sheet.Inline(Style::Translate).empty());  // back in its place
        if (stays) career.Close(drawer);
        return stays;
    };
    EXPECT_FALSE(staysAfter(300, 2, 0, false));    // far
    EXPECT_FALSE(staysAfter(120, 0.1, 0, false));  // thrown
    EXPECT_TRUE(staysAfter(120, 2, 0, false));
    EXPECT_TRUE(staysAfter(-300, 0.1, 0, false));
    EXPECT_TRUE(staysAfter(300, 2, 40, false));  // the list scrolls first
    EXPECT_TRUE(staysAfter(300, 2, 0, true));    // the back key would not close it either
}

TEST_F(ScreenTest, APageMayCloseItselfUnderItsOwnTap) {
    career.Open<Shelf>();
    EXPECT_TRUE(screen.Click("leave"));
    EXPECT_EQ(career.Top(), nullptr);
    screen.Wait(0.1);
    EXPECT_EQ(root.FindClass("title"), nullptr);
}

TEST_F(ScreenTest, OnlyTheWeekExplainsItself) {
    HelpSeen::ResetAll();
    career.Open<CareerPages>();
    screen.Wait(0.6);
    ASSERT_EQ(career.Top()->Name(), "help");
    ASSERT_TRUE(screen.Click("help-ok"));
    screen.Wait(0.6);
    EXPECT_EQ(career.Top()->Name(), "career") << "once";
    career.Open<TrustPage>();
    screen.Wait(0.6);
    EXPECT_EQ(career.Top()->Name(), "trust");
    ASSERT_TRUE(screen.Click("club.trust"));  // the mark opens its card
    EXPECT_EQ(career.Top()->Name(), "help");
}

TEST_F(ScreenTest, NothingIsExplainedWhileADecisionWaits) {
    HelpSeen::ResetAll();
    data.career.promise.breachPending = true;
    career.Open<CareerPages>();
    screen.Wait(0.6);
    EXPECT_EQ(career.Top()->Name(), "career");
}

TEST_F(ScreenTest, TelemetryHearsWhichPageIsSeenAgain) {
    ServiceAddresses::Use({.telemetry = "https://example.org/told"});
    HeadlessDevice::online = true;
    HeadlessDevice::posted.clear();
    Telemetry::Forget();
    TelemetryConsent::SetConsent(true);
    career.Open<CareerPages>();
    career.Open<Shelf>();
    career.Back();
    screen.Wait(0.02);
    Telemetry::SessionPaused();
    ServiceAddresses::Use({});
    HeadlessDevice::online = false;
    ASSERT_EQ(HeadlessDevice::posted.size(), 1u);
    const std::string& told = HeadlessDevice::posted[0];
    const size_t left = told.find("\"shelf\"");
    EXPECT_LT(told.find("hub/match"), left);
    EXPECT_NE(told.find("hub/match", left), told.npos);
}
