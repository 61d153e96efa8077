// The parts of pages: what a tap does, what is shown of a state, and what a screen reader hears.
#include "UI/Kit/ForeignNames.h"
#include "UI/Kit/Parts.h"

#include "Data/NamePackService.h"
#include "Platform/Files.h"
#include "Platform/Toolkit/ForeignWords.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Shell/PacksPage.h"

using namespace Parts;

TEST_F(ScreenTest, OfSeveralChoicesTheOthersCanBeTaken) {
    int taken = -1;
    const auto take = [&](int choice) { taken = choice; };
    Tabs(root.New("one"), {"A", {"B", true}, "C"}, 0, take);
    Switch(root.New("two"), {"A", "B"}, 1, take);
    Chips(root.New("three"), {"A", "B"}, 0, take);
    struct {
        const char *item, *on;
    } const kinds[] = {
        {"tab", "tab--on"}, {"tswitch__item", "tswitch__item--on"}, {"chip", "chip--on"}};
    for (const auto& [item, on] : kinds) {
        for (Element* one : root.FindAllClass(item)) {
            EXPECT_EQ(one->Spoken()->chosen, one->HasClass(on)) << item;
            taken = -1;
            if (one->HasClass(on)) continue;
            screen.Click(*one);
            EXPECT_EQ(taken, one->Parent()->IndexOf(one)) << item;
        }
    }
    EXPECT_TRUE(root.FindAllClass("tab")[1]->FindClass("dot")) << "news";
}

TEST_F(ScreenTest, ADecisionIsTakenOnce) {
    int taken = 0;
    Element& options = Options(root);
    for (int i = 0; i < 3; ++i)
        Option(options, std::to_string(i), [&] {
            ++taken;
            ShowTaken(options, 1);
        });
    screen.Click(*options.Child(1));
    for (const Ref<>& option : options.Children())
        screen.Click(*option);
    EXPECT_EQ(taken, 1);
    EXPECT_TRUE(options.Child(1)->HasClass("option--on"));
    EXPECT_TRUE(options.Child(2)->HasClass("option--dropped"));
}

TEST_F(ScreenTest, AFieldCountsItsLetters) {
    std::string name;
    const FieldBox box =
        Field(root, "Имя", "Ян", [&](const std::string& text) { name = text; }, {.most = 16});
    EXPECT_EQ(root.FindClass("field__count")->Text(), "2 / 16");
    screen.Type(box.field, "Ёжик");
    EXPECT_EQ(name, "Ёжик");
    EXPECT_EQ(root.FindClass("field__count")->Text(), "4 / 16") << "letters, not bytes";
}

TEST_F(ScreenTest, WhatLeavesByItselfStaysUntilItIsRead) {
    Parts::Toast("Готово");
    screen.Wait(4);
    EXPECT_FALSE(root.FindClass("toast"));
    Parts::Toast(
        "На устройстве не хватило места для этой карьеры. Освободи его и попробуй ещё раз: здесь "
        "ничего не изменилось.");
    screen.Wait(6);
    EXPECT_TRUE(root.FindClass("toast"));
}

TEST_F(ScreenTest, AQuestionClosesBeforeItsAnswerIsHeard) {
    int answers = 0;
    const auto ask = [&] {
        career.Open<Confirmation>(Confirmation::Question{
            .title = "Удалить?", .text = "Вернуть нельзя.", .verb = "Удалить", .answer = [&] {
                ++answers;
                EXPECT_EQ(career.Top(), nullptr) << "it may open the next page";
            }});
    };
    ask();
    screen.Click(*root.FindClass("card__move"));
    EXPECT_EQ(answers, 1);
    screen.Wait(0.1);
    ask();
    screen.Click(*root.FindClass("card__aside"));
    EXPECT_EQ(career.Top(), nullptr);
    EXPECT_EQ(answers, 1) << "a no";
}

TEST_F(ScreenTest, NamesKeepTheirCapitalsInTurkish) {
    Localization::Set(GameLanguage::Turkish);
    ForeignNames::Watch(Shipped().world);
    const struct {
        const char* text;
        bool isName;
        const char* marked = "";  // the names within a sentence
    } cases[] = {
        {"Finley Burton", true},
        {"Miro Calden · sen", true},
        {"Diário do Remate", true},
        {"Manchester Albion ›", true},
        {"Brasília Planalto", true},
        {"Venedik Laguna", false},  // so only Turks call Venice
        {"Trabzon Karadeniz", false},
        {"İngiltere", false},
        {"Bitiricilik", false},
        {"Rakip: Finley Burton", false, "Rakip: \u2068Finley\u2069 Burton"},
        {"İlk maç: Chiclayo'da", false, "İlk maç: \u2068Chiclayo\u2069'da"},
        {"Liam Webster çok uzaktan vurdu", false, "\u2068Liam\u2069 Webster çok uzaktan vurdu"},
    };
    for (const auto& [text, isName, marked] : cases) {
        const Element::Speech* says = root.NewLabel("", text).Spoken();
        EXPECT_EQ(says && says->language == "en", isName) << text;
        EXPECT_EQ(ForeignWords::Marked(text), marked) << text;
    }
    Localization::Set(GameLanguage::Russian);
    ForeignNames::Watch(Shipped().world);
}

TEST_F(ScreenTest, APackNamesTurkishClubsInTurkish) {
    Localization::Set(GameLanguage::Turkish);
    const std::string pack = NamePackService::FolderPath() + "/own.json";
    Files::MakeFolder(NamePackService::FolderPath());
    Files::Write(pack, R"({"entries": [{"id": "istanbul1", "name": "Dilaverspor"},
                                       {"id": "london1", "name": "Millwood"}]})");
    NamePackService::Reload();
    career.Open<PacksPage>();
    for (const auto& [name, isForeign] : {std::pair("Dilaverspor", false), {"Millwood", true}}) {
        const Element::Speech* says = root.NewLabel("", name).Spoken();
        EXPECT_EQ(says && says->language == "en", isForeign) << name;
    }
    Files::Delete(pack);
    NamePackService::Reload();
    Localization::Set(GameLanguage::Russian);
    ForeignNames::Watch(Shipped().world);
}
