#include <gtest/gtest.h>

#include <cmath>

#include "Platform/Headless/HeadlessHost.h"
#include "Platform/Toolkit/Controls.h"

namespace {

class ToolkitTest : public testing::Test {
protected:
    void SetUp() override { Toolkit::Root().Clear(); }
    HeadlessHost& screen = HeadlessHost::Instance();
    Element& root = Toolkit::Root();
};

Element& AddSheet(Element& root) {
    Element& sheet = root.New("sheet");
    sheet.NewLabel("sheet__title", "Заголовок & всё");
    sheet.New<ScrollView>().NewButton("", "Первая").name = "first";
    auto& field = sheet.New<TextField>();
    field.SetPlaceholder("Имя");
    field.SetMaxLength(4);
    sheet.New<Slider>("", 17.0f, 35.0f, 1.0f);
    Element& shine = sheet.New("shine");
    shine.name = "shine";
    shine.IgnorePointer();
    sheet.New<Foldout>("", "Ещё").Content().NewLabel("", "внутри").name = "inside";
    return sheet;
}

}  // namespace

TEST_F(ToolkitTest, APageIsClickedTypedIntoAndRead) {
    Element& sheet = AddSheet(root);
    EXPECT_EQ(sheet.FindClass("sheet__title")->Text(), "Заголовок & всё");

    int clicks = 0;
    root.Find("first")->OnClick([&] { ++clicks; });
    EXPECT_TRUE(screen.Click("first"));
    root.Find("first")->SetEnabled(false);
    EXPECT_FALSE(screen.Click("first"));
    EXPECT_FALSE(screen.Click("nowhere"));
    EXPECT_EQ(clicks, 1);

    auto& field = *sheet.FindKind<TextField>();
    std::string heard;
    field.On(EventKind::Changed, [&](Event&) { heard = field.Value(); });
    screen.Type(field, "Иванов");
    EXPECT_EQ(heard, "Иван");

    EXPECT_EQ(sheet.FindKind<Slider>()->Value(), 17);
    EXPECT_FALSE(screen.Click("shine"));

    EXPECT_FALSE(root.Find("inside")->IsAttached()) << "the page pays for what nobody has opened";
    EXPECT_TRUE(screen.Click(*root.FindClass("foldout__header")));
    EXPECT_TRUE(root.Find("inside")->IsShown());
}

TEST_F(ToolkitTest, EventsGoDownAndUpUntilTheyAreStopped) {
    Element& page = root.New("page");
    Element& outer = page.New("outer");
    Element& button = outer.NewButton("inner");
    std::string order;
    page.On(EventKind::Click, [&](Event&) { order += "page "; });
    const int capture = outer.On(
        EventKind::Click, [&](Event&) { order += "capture "; }, true);
    outer.On(EventKind::Click, [&](Event& event) {
        order += "outer ";
        event.Stop();
    });
    button.OnClick([&] { order += "button "; });
    screen.Click(button);
    EXPECT_EQ(order, "capture button outer ");
    outer.Off(capture);
    order.clear();
    screen.Click(button);
    EXPECT_EQ(order, "button outer ");
}

TEST_F(ToolkitTest, ASheetThatClosesOnTouchDoesNotPressWhatIsBelow) {
    bool below = false;
    Element& page = root.NewButton("page");
    page.OnClick([&] { below = true; });
    Element& sheet = root.New("sheet");
    sheet.On(EventKind::PointerDown, [&](Event&) { sheet.Remove(); });
    screen.Press(sheet);
    Toolkit::Dispatch({EventKind::Click, &page});
    EXPECT_FALSE(below);
    screen.Click(page);
    EXPECT_TRUE(below);
}

TEST_F(ToolkitTest, RemovedElementsLiveWhileTheyAreHeldAndMayReturn) {
    const Ref<> held = root.New("block").Hold();
    held->NewLabel("", "text");
    root.Clear();
    EXPECT_FALSE(held->IsAttached());
    EXPECT_EQ(held->WholeText(), "text");
    root.Add(held);
    EXPECT_TRUE(held->Child(0)->IsAttached());
    WeakRef<> label = held->Child(0)->weak_from_this();
    held->Clear();
    EXPECT_TRUE(label.expired());
}

TEST_F(ToolkitTest, ChildrenKeepTheOrderThatTheyAreGiven) {
    const auto order = [&] {
        std::string names;
        for (const Ref<>& child : root.Children())
            names += child->name;
        return names;
    };
    for (const char* name : {"a", "b", "c", "d"})
        root.New().name = name;
    root.Insert(0, root.Find("c")->Hold());
    EXPECT_EQ(order(), "cabd");
    root.Insert(3, root.Find("c")->Hold());
    EXPECT_EQ(order(), "abcd");
    root.InsertAfter(*root.Find("d"), root.Find("a")->Hold());
    EXPECT_EQ(order(), "bcda");
}

TEST_F(ToolkitTest, TimersRunOnlyWhileTheirElementIsShown) {
    Element& clock = root.New();
    int ticks = 0, once = 0;
    TimerRef ticking = clock.Every(100, [&] { ++ticks; });
    clock.After(0, [&] { ++once; });
    EXPECT_EQ(once, 0);
    screen.Wait(1.02);
    EXPECT_EQ(once, 1);
    EXPECT_NEAR(ticks, 10, 1);
    const Ref<> held = clock.Hold();
    clock.Remove();
    const int before = ticks;
    screen.Wait(1);
    EXPECT_EQ(ticks, before);
    root.Add(held);
    ticking.Pause();
    screen.Wait(1);
    EXPECT_EQ(ticks, before);
    ticking.Resume();
    screen.Wait(0.25);
    EXPECT_GT(ticks, before);
    ticking.Cancel();
    EXPECT_FALSE(ticking.IsActive());

    struct Blinking : Element {
        Blinking() {
            Every(100, [this] { ++blinks; });
        }
        int blinks = 0;
    };
    auto& light = root.New<Blinking>();
    root.Add(light.Hold());  // put where it is already
    const Ref<> lit = light.Hold();
    light.Remove();
    root.Add(lit);
    screen.Wait(1.02);
    EXPECT_NEAR(light.blinks, 10, 1);
}

TEST_F(ToolkitTest, ClassesAndInlineStylesCanBeTakenBack) {
    Element& row = root.New("row row--wide");
    row.AddClass("on");
    EXPECT_FALSE(row.HasClass("row-"));
    row.RemoveClass("row");
    EXPECT_EQ(row.Classes(), "row--wide on");
    row.Set(Style::Width, Percent(50));
    EXPECT_EQ(row.Inline(Style::Width), "50%");
    row.Unset(Style::Width);
    EXPECT_EQ(row.Inline(Style::Width), "");
    row.SetRuns({{"7", "#fff"}, {" из 10", ""}});
    EXPECT_EQ(row.WholeText(), "7 из 10");
    row.SetText("8");
    EXPECT_EQ(row.WholeText(), "8");
}

TEST_F(ToolkitTest, PaintsWhenAskedAndOnlyWithRoom) {
    Element& art = root.New();
    art.OnPaint([](Painter& painter, Size size) {
        painter.FillColour({1, 0, 0, 0.5f});
        painter.Circle({size.width / 2, size.height / 2}, 10);
        painter.Fill();
    });
    screen.SetSize(art, {40, 20});
    const int before = screen.paints;
    art.Repaint();
    art.Repaint();
    Toolkit::Flush();
    EXPECT_EQ(screen.paints, before + 1);
    const std::string svg = screen.lastPaint.ToSvg({40, 20});
    EXPECT_NE(svg.find("viewBox=\"0 0 40 20\""), svg.npos);
    EXPECT_NE(svg.find("fill=\"#ff000080\""), svg.npos);
    EXPECT_NE(svg.find("M30 10A10 10 0 0 1 10 10A10 10 0 0 1 30"), svg.npos) << svg;
}

TEST_F(ToolkitTest, NumbersAreAsShortAsTheyCanBe) {
    const std::pair<float, const char*> numbers[] = {{0, "0"},        {100, "100"},
                                                     {-0.5f, "-0.5"}, {0.05f, "0.05"},
                                                     {-0.0004f, "0"}, {1234.5678f, "1234.568"},
                                                     {0.9996f, "1"},  {NAN, "0"}};
    for (const auto& [number, text] : numbers)
        EXPECT_EQ(Number(number), text);
}

TEST_F(ToolkitTest, ColoursRunAlongALineOrOutwards) {
    Painter painter;
    painter.FillGradient({1, 2}, {3, 4}, {1, 0, 0}, {0, 0, 1});
    painter.Box({0, 0, 10, 10});
    painter.Fill();
    painter.FillGlow({5, 6}, 7, {0, 1, 0}, {0, 1, 0, 0});
    painter.Fill();
    const std::string svg = painter.ToSvg({10, 10});
    EXPECT_NE(svg.find("x1=\"1\" y1=\"2\" x2=\"3\" y2=\"4\""), svg.npos) << svg;
    EXPECT_NE(svg.find("cx=\"5\" cy=\"6\" r=\"7\"><stop stop-color=\"#00ff00ff\"/>"), svg.npos)
        << svg;
    EXPECT_NE(svg.find("fill=\"url(#g2)\""), svg.npos) << svg;
}

TEST_F(ToolkitTest, APictureEndsItsClipsAndGoesBackToThePenBefore) {
    Painter painter;
    painter.FillColour({1, 0, 0});
    painter.Save();
    painter.Box({0, 0, 10, 10});
    painter.Clip();
    painter.FillColour({0, 0, 1});
    painter.Fill();
    painter.Restore();
    painter.Fill();
    const std::string svg = painter.ToSvg({10, 10});
    EXPECT_NE(svg.find("fill=\"#0000ffff\"/></g><path"), svg.npos) << svg;
    EXPECT_NE(svg.find("fill=\"#ff0000ff\"/></svg>"), svg.npos) << svg;
}

TEST_F(ToolkitTest, OnlyTheElementThatHoldsAFingerHasIt) {
    Element &pad = root.New(), &other = root.New();
    pad.On(EventKind::PointerDown, [&](Event& event) { pad.CapturePointer(event.pointerId); });
    screen.Press(pad, {5, 5}, 3);
    EXPECT_TRUE(pad.HasPointer(3));
    EXPECT_FALSE(pad.HasPointer(1) || other.HasPointer(3));
    screen.Release(pad, {5, 5}, 3);
    EXPECT_FALSE(pad.HasPointer(3));
}

TEST_F(ToolkitTest, FocusLeavesWithTheElementThatHadIt) {
    auto& field = root.New<TextField>();
    std::string heard;
    field.On(EventKind::FocusIn, [&](Event&) { heard += "in "; });
    field.On(EventKind::FocusOut, [&](Event&) { heard += "out "; });
    field.Focus();
    EXPECT_TRUE(field.HasFocus());
    const Ref<> held = field.Hold();
    root.Clear();
    EXPECT_EQ(Toolkit::Focused(), nullptr);
    EXPECT_EQ(heard, "in out ");
}

TEST_F(ToolkitTest, WhatIsMadeAnewAsItWasStaysOnTheScreen) {
    const auto fill = [&](const std::vector<std::pair<std::string, std::string>>& rows) {
        Toolkit::Renew(root, [&] {
            Element& list = root.New<ScrollView>();
            for (const auto& [name, text] : rows) {
                Element& row = list.NewButton(text == "new" ? "row row--new" : "row");
                row.name = name;
                row.NewLabel("row__name", text);
            }
        });
    };
    const auto label = [&](const char* row) { return root.Find(row)->Child(0)->Hold(); };
    fill({{"gone", "1"}, {"same", "2"}, {"other", "3"}});
    auto& list = *root.FindKind<ScrollView>();
    list.ScrollTo({0, 40});
    root.Find("same")->Set(Style::Width, "50%");
    Toolkit::Flush();
    const uint32_t listId = Toolkit::IdOf(list), same = Toolkit::IdOf(*label("same")),
                   other = Toolkit::IdOf(*label("other")), row = Toolkit::IdOf(*root.Find("same"));
    root.Find("same")->Focus();

    fill({{"same", "2"}, {"other", "new"}, {"more", "4"}});
    EXPECT_EQ(Toolkit::IdOf(*root.FindKind<ScrollView>()), listId);
    EXPECT_EQ(root.FindKind<ScrollView>()->Offset().y, 40);
    EXPECT_EQ(Toolkit::IdOf(*label("same")), same);
    EXPECT_EQ(Toolkit::IdOf(*label("other")), other);
    EXPECT_EQ(Toolkit::ById(row), root.Find("same"));
    EXPECT_TRUE(root.Find("same")->HasFocus());

    EXPECT_FALSE(Toolkit::TakeChanges(*label("same")).text);
    EXPECT_TRUE(Toolkit::TakeChanges(*label("other")).text);
    const Toolkit::Changes kept = Toolkit::TakeChanges(*root.Find("same"));
    EXPECT_FALSE(kept.classes || kept.children);
    EXPECT_EQ(kept.styles, std::vector{Style::Width});  // it has none any more
    EXPECT_TRUE(Toolkit::TakeChanges(*root.Find("other")).classes);
    EXPECT_TRUE(Toolkit::TakeChanges(*root.FindKind<ScrollView>()).children);
}

TEST_F(ToolkitTest, APictureInThePagesColoursStaysOnTheScreenToo) {
    struct Cup : Element {
        bool Paints() const override { return true; }
        Still StillPicture() const override { return {"cup " + Css(CustomColour("--ink"))}; }
    };
    uint32_t before = 0;
    for (int time = 0; time < 2; ++time) {
        Toolkit::Renew(root, [&] { root.New<Cup>(); });
        Toolkit::Flush();
        const uint32_t now = Toolkit::IdOf(*root.Child(0));
        EXPECT_TRUE(before == 0 || now == before) << "it was shown half made, and made anew";
        before = now;
    }
}

TEST_F(ToolkitTest, WhatHeHasOpenedStaysOpenWhenItIsMadeAnew) {
    const auto opensAgain = [&](const char* title, bool pageDecides) {
        Toolkit::Renew(root, [&] { root.New<Foldout>("", "Ещё"); });
        root.FindKind<Foldout>()->SetOpen(true);
        Toolkit::Renew(root, [&] {
            auto& fold = root.New<Foldout>("", title);
            if (pageDecides) fold.OnToggle([](bool) {});
        });
        return root.FindKind<Foldout>()->IsOpen();
    };
    EXPECT_TRUE(opensAgain("Ещё", false));
    EXPECT_FALSE(opensAgain("Другое", false));
    EXPECT_FALSE(opensAgain("Ещё", true));
}

TEST_F(ToolkitTest, HandlersMayMoveWhatIsJustBeingShownOrTakenAway) {
    const Ref<> block = std::make_shared<Element>();
    Element &first = block->New(), &second = block->New();
    int told = 0;
    first.On(EventKind::Attached, [&](Event&) {
        first.ScreenRect();  // the page is asked while the second is on its way
        second.Remove();
    });
    second.On(EventKind::Attached, [&](Event&) { ++told; });
    const Ref<> held = second.Hold();
    root.Add(block);
    EXPECT_FALSE(held->IsAttached());
    EXPECT_EQ(told, 0);

    Element &page = root.New(), &row = page.New();
    const Ref<> kept = page.New().Hold();
    row.On(EventKind::Detached, [&](Event&) { root.Add(kept); });
    page.Clear();
    EXPECT_EQ(kept->Parent(), &root);
    EXPECT_TRUE(kept->IsAttached());
}

TEST_F(ToolkitTest, AHundredReloadsOfAPageLeaveNothingBehind) {
    std::vector<WeakRef<>> elements;
    for (int time = 0; time < 100; ++time) {
        root.Clear();
        Element& sheet = AddSheet(root);
        Element& button = *sheet.Find("first");
        button.OnClick([&sheet] { sheet.AddClass("pressed"); });
        button.Every(16, [&button] { button.Repaint(); });
        screen.Click(button);
        screen.Wait(0.05);
        for (Element* element : {&sheet, &button, sheet.Find("inside")})
            elements.push_back(element->weak_from_this());
    }
    root.Clear();
    for (const WeakRef<>& element : elements)
        EXPECT_TRUE(element.expired());
}
