// The road into the game, walked by clicks: a new career from the menu to its first day, left and
// continued; and what is told when something on the way is wrong.
#include "Core/ServiceAddresses.h"
#include "Core/ServiceLocator.h"
#include "Flow/Due.h"
#include "Flow/Honours/Achievements.h"
#include "Flow/Honours/Challenge.h"
#include "Flow/RateHints.h"
#include "Flow/RunningCalendar.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Flow/Week/EndWeek.h"
#include "Honours/ChallengeService.h"
#include "Honours/GlobalAchievements.h"
#include "Platform/Files.h"
#include "Platform/Headless/HeadlessDevice.h"
#include "Platform/Json.h"
#include "Platform/Preferences.h"
#include "Save/AlbumFile.h"
#include "Save/CareerFile.h"
#include "Save/CloudSync.h"
#include "Save/HallOfFame.h"
#include "Save/HeroDraft.h"
#include "UI/ScreenTest.h"
#include "UI/Screens/Creation/HeroForm.h"
#include "UI/Screens/Honours/AlbumPage.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Match/MatchPage.h"
#include "UI/Screens/Shell/CareerOffer.h"
#include "UI/Screens/Shell/LiveCareer.h"
#include "UI/Screens/Shell/SavedCareers.h"
#include "UI/Screens/Ways.h"

namespace {

class RoadTest : public ScreenTest {
protected:
    void SetUp() override {
        ScreenTest::SetUp();
        career.career.reset();
        saves = std::make_unique<SaveService>();
        for (int slot = 1; slot <= SaveService::SlotCount; ++slot) {
            saves->DeleteSlot(slot);
            HeroDraft::Forget(slot);
        }
        GlobalAchievements::Forget();
        saves->Tell = [this](const std::string& text) { told = text; };
        live = std::make_unique<LiveCareer>(career, *saves);
        ServiceLocator::Register(*saves);
        ServiceLocator::Register(*live);
        live->ShowMenu();
    }
    void TearDown() override {
        ScreenTest::TearDown();  // pages that close still ask for them
        ServiceLocator::Clear();
    }

    void Wait(double seconds) {
        for (double time = 0; time < seconds; time += 0.05) {
            saves->PumpDeferred();
            live->Tick(0.05f);
            screen.Wait(0.05);
        }
    }
    std::string Top() const { return std::string(career.Top()->Name()); }
    std::string Verb() { return root.Find("creation-next")->FindClass("card__verb")->Text(); }
    bool Next() { return screen.Click("creation-next"); }
    void SignFirstOffer() {
        EXPECT_TRUE(Next());
        EXPECT_TRUE(screen.Click("offer-0"));
        EXPECT_TRUE(Next());
        EXPECT_TRUE(Next());  // the summary
        DrawSignature();
        EXPECT_TRUE(screen.Click("signature-done"));
    }
    void Type(std::string_view field, std::string_view text) {
        screen.Type(static_cast<TextField&>(*root.Find(field)), text);
    }

    void ToThePlayer() {
        EXPECT_TRUE(screen.Click("menu-new"));
        EXPECT_TRUE(screen.Click("origin-academy"));
        EXPECT_TRUE(Next());
    }
    void BeginCareer() {
        ToThePlayer();
        Type("first-name", "Luka");
        Type("last-name", "Veresov");
        EXPECT_TRUE(Next());
        EXPECT_TRUE(screen.Click("position-lw"));
        EXPECT_TRUE(Next());
        EXPECT_TRUE(screen.Click("country-esp"));
        SignFirstOffer();
    }

    // The next tap of a player who takes what comes. False when there is nothing to tap.
    bool GoOn() {
        const std::string top = Top();
        if (top == "career") return screen.Click("play");
        if (top == "live-match") return PlayMatch();
        if (top == "event" || top == "interview")
            return screen.Click("option-0") || screen.Click("option-1") || screen.Click("option-2");
        if (top == "outcome") return screen.Click("outcome-done");
        if (top == "energy-offer") return screen.Click("energy-play");
        if (top == "season-report") return screen.Click("season-continue");
        if (top == "offers") return screen.Click(*root.Find("offer-0")->FindClass("card__move"));
        if (top == "contract-talk")
            return screen.Click("talk-sign") || screen.Click("talk-compare");
        if (top == "brand-offer")
            return screen.Click("brand-sign") || screen.Click("brand-decline");
        if (top == "sign") {
            DrawSignature();
            return screen.Click("signature-done");
        }
        if (top == "chapter") return screen.Click("chapter-go");
        if (top == "preseason-verdict") return screen.Click("verdict-ok");
        if (top == "promise") return screen.Click("promise-stay");
        if (top == "confirmation") return screen.Click(*root.FindAllClass("card__move").back());
        return false;
    }

    // The first two with every choice and break, by taps; the others at once.
    bool PlayMatch() {
        auto& page = static_cast<MatchPage&>(*career.Top());
        page.Match().SetSpeed(3);
        const bool whole = career.career->hero.totals.matches < 2;
        for (int second = 0; whole && second < 900; ++second) {
            if (screen.Click("again-btn")) return true;
            const bool tapped = screen.Click("brief-ok") || screen.Click("scored") ||
                                screen.Click("halftime-btn") || screen.Click("option-0");
            Wait(tapped ? 0.1 : 1);
        }
        if (whole) return false;
        page.Match().PlayOut();
        Wait(0.1);
        return screen.Click("again-btn");
    }

    std::unique_ptr<SaveService> saves;
    std::unique_ptr<LiveCareer> live;
    std::string told;
};

}  // namespace

TEST_F(RoadTest, WhoeverPutsThePhoneAwayWhileHeTypesKeepsEachLetter) {
    ToThePlayer();
    Wait(1);
    Type("last-name", "Veresov");
    live->Paused();
    career.CloseAll();
    live->GoOnCreating();
    EXPECT_EQ(static_cast<TextField*>(root.Find("last-name"))->Value(), "Veresov");
}

// What a challenge or a father has decided can't be chosen, and a reload forgets none of it.
TEST_F(RoadTest, ABeginningDecidesItsPart) {
    EXPECT_TRUE(screen.Click("menu-challenges"));
    EXPECT_TRUE(screen.Click("challenge-card-one_club"));
    EXPECT_FALSE(screen.Click("challenge-start")) << "it takes medals";
    EXPECT_TRUE(screen.Click("challenge-back"));
    EXPECT_TRUE(screen.Click("challenge-card-scorer"));
    EXPECT_TRUE(screen.Click("challenge-start"));
    EXPECT_FALSE(root.Find("origin-academy"));
    EXPECT_TRUE(screen.Click("origin-standard"));
    EXPECT_TRUE(Next());
    EXPECT_TRUE(Next());
    EXPECT_FALSE(screen.Click("position-lw"));
    EXPECT_TRUE(Next());
    Wait(1);  // it is kept
    career.CloseAll();
    live->GoOnCreating();
    EXPECT_TRUE(screen.Click("country-esp"));
    SignFirstOffer();
    EXPECT_EQ(career.career->state.challengeId, "scorer");
    EXPECT_EQ(career.career->hero.positionId, "st");
    live->Leave();
    Wait(0.5);

    HeirStart heir{.firstName = "Marko", .lastName = "Veresov"};
    heir.father.lastName = "Veresov";
    heir.father.countryId = "cro";
    heir.father.finishedUnixTime = 7;
    live->Begin(2, {.heir = heir});
    EXPECT_TRUE(Next());
    EXPECT_FALSE(root.Find("random-name"));
    EXPECT_FALSE(root.Find("last-name")->IsEnabled());
    EXPECT_TRUE(Next());
    EXPECT_TRUE(screen.Click("position-lw"));
    EXPECT_TRUE(Next());
    EXPECT_FALSE(root.Find("country-esp"));
    SignFirstOffer();
    EXPECT_EQ(career.career->hero.lastName, "Veresov");
    EXPECT_EQ(career.career->state.countryId, "cro");
    EXPECT_EQ(career.career->state.father.key, 7);
}

// A whole career takes a moment to be safe, and the page may go sooner.
TEST_F(RoadTest, WhatHeHasSignedIsSigned) {
    BeginCareer();
    const CareerState begun = career.career->state;
    for (const char* time : {"once", "and again"}) {
        saves->Drop(1);
        career.CloseAll();
        live->GoOnCreating();
        ASSERT_NE(Top(), "creation") << time;
        EXPECT_EQ(career.career->state.careerUid, begun.careerUid);
        EXPECT_EQ(career.career->state.clubId, begun.clubId);
        EXPECT_EQ(career.career->hero.signatures.size(), 1u);
    }
    saves->FinishWriting();
    live->ShowMenu();
    live->GoOnCreating();
    EXPECT_EQ(Top(), "menu") << "it is safe";
}

TEST_F(RoadTest, AChallengeNamesItsClubToHimWhoIsOnLoan) {
    BeginCareer();
    Career& begun = *career.career;
    const std::string own = begun.state.clubId;
    const std::string name = begun.World().ClubName(own);
    begun.state.challengeId = "from_bottom";
    begun.state.challengeStartClubId = own;
    const auto said = [&] {
        GameFlow::ShowCareer(begun);
        return root.Find("hub-challenge")->WholeText().find(name) != std::string::npos;
    };
    EXPECT_FALSE(said()) << "he plays for it";
    begun.state.loanParent.clubId = own;
    for (const auto& club : begun.content.world.countries.front().divisions[0].clubs)
        if (club.id != own) begun.state.clubId = club.id;
    EXPECT_TRUE(said());
}

// Its last season is announced; met, it lets him play on; missed, it ends his career.
TEST_F(RoadTest, AChallengeEndsOnAPageOfItsOwn) {
    BeginCareer();
    Career& begun = *career.career;
    begun.state.challengeId = "scorer";
    begun.state.challengeStartClubId = begun.state.clubId;
    begun.hero.ageYears = 27;
    GameFlow::ShowCareer(begun);
    EXPECT_EQ(Top(), "challenge-warning");
    EXPECT_TRUE(live->Back());
    GameFlow::ShowCareer(begun);
    EXPECT_EQ(Top(), "career") << "he has read it";
    EXPECT_NE(root.Find("hub-challenge")->WholeText().find("0 / 250"), std::string::npos);
    EXPECT_TRUE(screen.Click("hub-challenge"));
    EXPECT_FALSE(root.Find("challenge-start"));
    EXPECT_TRUE(live->Back());

    begun.hero.totals.goals = 250;
    EXPECT_TRUE(GameFlow::CheckChallenge(begun, false));
    GameFlow::ShowCareer(begun);
    EXPECT_EQ(Top(), "challenge-outcome");
    live->Leave();
    Wait(0.5);
    EXPECT_TRUE(screen.Click("menu-continue"));
    Wait(1);
    EXPECT_EQ(Top(), "challenge-outcome") << "a reload takes nothing from him";
    EXPECT_TRUE(screen.Click("challenge-continue"));
    EXPECT_EQ(Top(), "career");
    EXPECT_EQ(GlobalAchievements::BestMedal(GlobalAchievements::Read(), "scorer"), 1);

    Career& played = *career.career;
    played.state.challengeStatus = static_cast<int>(ChallengeStatus::Running);
    played.hero.totals.goals = 249;
    EXPECT_TRUE(GameFlow::CheckChallenge(played, true));
    GameFlow::ShowCareer(played);
    EXPECT_EQ(Top(), "challenge-outcome");
    EXPECT_FALSE(root.Find("challenge-continue"));
    EXPECT_TRUE(screen.Click("challenge-failed-ok"));
    EXPECT_TRUE(played.hero.retired);
}

TEST_F(RoadTest, AnAchievementLeadsToItsSticker) {
    BeginCareer();
    GameFlow::ShowCareer(*career.career);
    Wait(0.1);
    const AchievementDef& first = career.content.achievements.front();
    career.career->hero.totals.matches = first.threshold;
    GameFlow::CheckAchievements(*career.career);
    Wait(0.1);
    ASSERT_NE(root.Find("achievement-toast"), nullptr);
    auto& pages = dynamic_cast<CareerPages&>(*career.Top());
    pages.Show(CareerPages::Profile);
    Wait(0.5);
    EXPECT_EQ(root.Find("achievement-toast"), nullptr) << "it would lie over the tabs";
    pages.Show(CareerPages::Match);
    Wait(0.1);
    ASSERT_TRUE(screen.Click("achievement-toast"));
    EXPECT_EQ(Top(), "album");
    EXPECT_TRUE(root.Find("achievement-" + first.id));
    EXPECT_TRUE(live->Back());
    EXPECT_EQ(Top(), "career");
}

TEST_F(RoadTest, ACareerBeginsIsLeftAndGoesOn) {
    BeginCareer();
    EXPECT_EQ(Top(), "origin-intro");
    EXPECT_TRUE(screen.Click("intro-skip"));
    EXPECT_EQ(Top(), "debut");
    live->Enter();
    EXPECT_EQ(Top(), "origin-intro") << "the page was gone before he had read all of it";
    EXPECT_TRUE(screen.Click("intro-skip"));
    EXPECT_TRUE(screen.Click("debut-go"));
    Wait(0.1);
    const PlayerState& hero = career.career->hero;
    EXPECT_EQ(hero.lastName, "Veresov");
    EXPECT_EQ(hero.positionId, "lw");
    EXPECT_EQ(hero.shirtNumber, 11);
    ASSERT_EQ(hero.signatures.size(), 1u);
    EXPECT_EQ(hero.signatures[0].clubId, career.career->state.clubId);

    EXPECT_TRUE(live->Back());
    EXPECT_EQ(Top(), "pause");
    EXPECT_FALSE(root.Find("pause-rate")) << "there is no store";
    EXPECT_TRUE(screen.Click("pause-save"));
    Wait(0.5);
    EXPECT_EQ(root.Find("pause-save")->Child(1)->Text(), "Сохранено");
    EXPECT_TRUE(screen.Click("pause-leave"));
    Wait(0.5);
    EXPECT_EQ(Top(), "menu");
    EXPECT_EQ(career.career, nullptr);

    EXPECT_TRUE(screen.Click("menu-continue"));
    Wait(1);
    EXPECT_TRUE(career.career);
    EXPECT_EQ(career.career->hero.lastName, "Veresov");
    EXPECT_EQ(career.career->hero.signatures.size(), 1u);
    live->Enter();
    EXPECT_EQ(Top(), "career");
}

TEST_F(RoadTest, TheMenuLeadsOnlyWhereTheGameHasAnAddress) {
    for (const char* way : {"menu-rate", "menu-share", "menu-community"})
        EXPECT_FALSE(root.Find(way)) << way;
    HeadlessDevice::address = "https://example.org/game";
    live->ShowMenu();
    EXPECT_TRUE(root.Find("menu-share")) << "a page has an address of its own";
    EXPECT_FALSE(root.Find("menu-rate"));
    HeadlessDevice::address.clear();
    ServiceAddresses::Use({.store = "https://example.org/s", .community = "https://example.org/c"});
    live->ShowMenu();
    EXPECT_TRUE(RateHints::CanShowQuietLink());
    for (const char* way : {"menu-rate", "menu-share", "menu-community"})
        EXPECT_TRUE(screen.Click(way)) << way;
    EXPECT_FALSE(RateHints::CanShowQuietLink()) << "who has rated it is asked no more";
    ServiceAddresses::Use({});
    Preferences::Delete("rate_hint_rated");
}

// The page may go at any moment of the epilogue, and the storage may refuse the card.
TEST_F(RoadTest, ACareerEndsInTheHallAndGoesOnInASon) {
    for (const char* copy : {"", SlotFiles::Backup, SlotFiles::Temporary})
        Files::Delete(HallOfFame::Path() + copy);
    HallOfFame::Forget();
    BeginCareer();
    career.career->hero.ageYears = 40;
    career.career->hero.relations.faces.push_back(
        {RelationRole::Child, "Marko", 9, "", RelationFace::Son});
    GameFlow::Retire(*career.career);
    const auto turnPages = [&](int pages) {
        for (int page = 0; page < pages; ++page)
            EXPECT_TRUE(screen.Click("epilogue-next"));
    };
    for (int page = 0; page < 6; ++page) {
        Wait(1);
        ASSERT_EQ(Top(), "epilogue");
        EXPECT_TRUE(root.FindClass("cover")) << "from its beginning";
        turnPages(page);
        live->Leave();
        Wait(0.5);
        EXPECT_TRUE(HallOfFame::Read().empty());
        EXPECT_TRUE(screen.Click("menu-continue"));
    }
    Wait(1);
    turnPages(5);
    EXPECT_FALSE(screen.Click("epilogue-next")) << "he has not chosen";
    EXPECT_TRUE(Tap("Обычная жизнь"));
    Files::allowChange = [](const std::string& path) { return path.find("hall") == path.npos; };
    EXPECT_TRUE(screen.Click("epilogue-next"));
    Files::allowChange = nullptr;
    EXPECT_EQ(Top(), "confirmation");
    EXPECT_FALSE(career.career->hero.epilogueShown);
    EXPECT_TRUE(live->Back());
    EXPECT_TRUE(screen.Click("epilogue-next"));
    Wait(1);
    ASSERT_EQ(Top(), "hall");
    EXPECT_FALSE(career.career);

    EXPECT_TRUE(live->Back());
    screen.Click("menu-continue");
    Wait(1);
    EXPECT_EQ(Top(), "profile") << "it can still be looked at";
    EXPECT_TRUE(live->Back());
    Wait(0.5);
    EXPECT_EQ(Top(), "menu") << "nothing else lies behind it";
    screen.Click("menu-continue");
    Wait(1);
    EXPECT_TRUE(screen.Click("profile-leave"));
    Wait(0.5);
    HallOfFame::Forget();  // it is read again
    EXPECT_TRUE(screen.Click("menu-hall"));
    EXPECT_TRUE(screen.Click("hall-heir"));
    EXPECT_TRUE(screen.Click("heir-choice-0"));
    const std::string told = root.WholeText();
    EXPECT_NE(told.find("Твой отец — Luka Veresov"), told.npos) << told;
    EXPECT_TRUE(Next());
    EXPECT_EQ(static_cast<TextField*>(root.Find("first-name"))->Value(), "Marko");
}

TEST_F(RoadTest, TheHubIsReadFromItsHeadOnceSomethingHasHappened) {
    BeginCareer();
    Career& begun = *career.career;
    GameFlow::ShowCareer(begun);
    const auto list = [&] { return root.Find("match")->FindKind<ScrollView>(); };
    const auto staysAfter = [&](const std::function<void()>& event) {
        list()->ScrollTo({0, 300});
        event();
        return list()->Offset().y > 0;
    };
    EXPECT_TRUE(staysAfter([&] {
        screen.Click("play");
        EXPECT_TRUE(GameFlow::CalendarRunning(begun));
        live->Unfocused();
        EXPECT_FALSE(GameFlow::CalendarRunning(begun)) << "he looks at something else";
        screen.Click("play");
        Wait(1);
        screen.Click("play");
    })) << "the days have only stopped";
    EXPECT_FALSE(staysAfter([&] { GameFlow::EndWeek(begun); }));
    EXPECT_FALSE(staysAfter([&] {
        career.Open<AlbumPage>(AlbumPage::Won);  // as a match or a decision lies over it
        GameFlow::ShowCareer(begun);
    }));
    const Ref<> filled = list()->Hold();
    Wait(0.1);
    EXPECT_TRUE(filled->IsAttached()) << "it was filled a second time";
    screen.Click("play");
    begun.state.pendingEventId = "fan_peanut_seller";
    live->Show(Due::Event);
    Wait(0.1);
    EXPECT_TRUE(filled->IsAttached()) << "it was filled under the page that is due";
    for (const char* page : {"event", "outcome"}) {
        EXPECT_EQ(Top(), page);
        EXPECT_TRUE(GoOn());
        Wait(0.1);
    }
    EXPECT_FALSE(filled->IsAttached()) << "he came back to an old one";
    screen.Click("nav-life");
    begun.state.pendingEventId = "fan_peanut_seller";
    live->Show(Due::Event);
    EXPECT_TRUE(GoOn());
    Wait(0.1);
    EXPECT_TRUE(GoOn());
    OpenPause(career);  // or another sheet that comes up at once
    Wait(0.1);
    EXPECT_EQ(root.FindClass("pager__side--on")->name, "match") << "it lies over another tab";
}

TEST_F(RoadTest, OfWhatWasDeletedNothingIsTold) {
    BeginCareer();
    GlobalAchievements::Read() = {};  // nobody has won anything yet
    career.career->hero.totals.matches = career.content.achievements.front().threshold;
    GameFlow::CheckAchievements(*career.career);
    live->Leave();
    Wait(0.5);
    EXPECT_TRUE(root.Find("achievement-toast"));
    CloudSync::KnowAsSame("slot_1", 1, 1);
    for (const char* way : {"menu-settings", "progress-reset"})
        EXPECT_TRUE(screen.Click(way)) << way;
    EXPECT_NE(root.WholeText().find("Карьеры исчезнут и из облака"), std::string::npos);
    for (const char* way : {"confirm", "confirm"})
        EXPECT_TRUE(screen.Click(way)) << way;
    Wait(0.5);
    EXPECT_EQ(Top(), "menu");
    EXPECT_FALSE(root.Find("achievement-toast"));
}

TEST_F(RoadTest, WhoeverComesBackIntoAMatchIsToldWhatItHasBrought) {
    BeginCareer();
    GameFlow::ShowCareer(*career.career);
    const auto liveUntil = [&](std::string_view page) {
        for (int tap = 0; Top() != page; ++tap) {
            ASSERT_LT(tap, 100) << Top();
            ASSERT_TRUE(GoOn()) << Top();
            Wait(0.2);
            while (GameFlow::CalendarRunning(*career.career))
                Wait(0.1);
        }
    };
    liveUntil("live-match");
    live->Leave();
    Wait(0.5);
    EXPECT_TRUE(screen.Click("menu-continue"));
    Wait(1);
    ASSERT_EQ(Top(), "live-match");
    liveUntil("career");
    ASSERT_NE(root.Find("hub-growth"), nullptr);
    EXPECT_NE(root.Find("hub-growth")->WholeText().find("XP"), std::string::npos);
}

TEST_F(RoadTest, AWholeSeasonIsLivedByTaps) {
    BeginCareer();
    screen.Click("intro-skip");
    screen.Click("debut-go");
    Wait(0.1);
    screen.Click("calendar-speed");
    int reports = 0;
    std::string before;  // a report has pages: one for each award
    for (int tap = 0; career.career->state.season < 2 || Top() != "career"; ++tap) {
        ASSERT_LT(tap, 600) << "season " << career.career->state.season << ", week "
                            << career.career->state.week << ": " << Top();
        reports += Top() == "season-report" && before != Top();
        before = Top();
        ASSERT_TRUE(GoOn()) << "nothing can be done on " << Top();
        Wait(0.2);
        while (GameFlow::CalendarRunning(*career.career))
            Wait(0.1);
    }
    EXPECT_EQ(reports, 1);
    EXPECT_FALSE(root.FindClass("closing"));
    EXPECT_EQ(career.career->state.history.size(), 1u);
}

TEST_F(RoadTest, TheFormSaysWhatItLacks) {
    ToThePlayer();
    const struct {
        std::string_view first, last, number, verb;
    } kCases[] = {
        {"", "", "9", "ВВЕДИ ИМЯ И ФАМИЛИЮ"},
        {" ", "Veresov", "9", "ВВЕДИ ИМЯ"},
        {"Luka", "", "9", "ВВЕДИ ФАМИЛИЮ"},
        {"<b>Luka</b>", "Veresov", "9", "ИМЯ — ТОЛЬКО ЛАТИНИЦЕЙ"},
        {"Luka", "山田", "9", "ФАМИЛИЯ — ТОЛЬКО ЛАТИНИЦЕЙ"},
        {"Luka", "Veresov", "0", "ВВЕДИ НОМЕР ОТ 1 ДО 99"},
    };
    for (const auto& one : kCases) {
        Type("first-name", one.first);
        Type("last-name", one.last);
        Type("shirt-number", one.number);
        EXPECT_EQ(Verb(), one.verb);
        EXPECT_FALSE(Next());
    }
    Type("first-name", "José");
    EXPECT_NE(root.FindClass("field__count")->Text().find("Jose"), std::string::npos);
    Type("last-name", "Вересов");  // written over for the shirt
    EXPECT_EQ(root.FindClass("mm__surname")->Text(), "Veresov");
    Type("shirt-number", "۰۷");  // as a Persian phone writes it
    EXPECT_EQ(root.FindClass("mm__number")->Text(), "7");
    EXPECT_TRUE(Next());
}

TEST_F(RoadTest, ACountryIsFoundInAnyLanguageOrNearly) {
    ToThePlayer();
    Next();
    screen.Click("position-st");
    Next();
    const auto found = [&](std::string_view text) {
        Type("country-search", text);
        return root.FindClass("search__count")->Text();
    };
    const std::string count = std::to_string(HeroForm(Shipped()).countries.size());
    EXPECT_EQ(found("germany"), "1 из " + count);
    EXPECT_EQ(found(" ИСПАН "), "1 из " + count);
    EXPECT_EQ(found("Итлия"), "0 из " + count);
    EXPECT_NE(root.Find("country-ita"), nullptr);  // nearly right
    EXPECT_TRUE(screen.Click("whole-list"));
    EXPECT_NE(root.Find("country-bra"), nullptr);
}

TEST_F(RoadTest, ADamagedSlotIsNoFreeOne) {
    Files::Write(SaveService::SlotPath(1), "{\"player\": broken");
    live->ShowMenu();
    EXPECT_TRUE(screen.Click("menu-new"));
    EXPECT_EQ(Top(), "creation");
    EXPECT_EQ(saves->Slot(), 2);
    live->Leave();
    for (const int slot : {2, 3})
        Files::Write(SaveService::SlotPath(slot), "{}}");
    EXPECT_TRUE(screen.Click("menu-new"));
    EXPECT_EQ(Top(), "slots");  // only now there is something to ask
    EXPECT_TRUE(screen.Click("slot-replace-1"));
    EXPECT_EQ(Top(), "confirmation");
    EXPECT_NE(root.WholeText().find("Сохранение повреждено."), std::string::npos);
    EXPECT_TRUE(live->Back());
    EXPECT_TRUE(Files::Exists(SaveService::SlotPath(1)));
}

TEST_F(RoadTest, WhatGivesWayToAnOfferIsCalledByItsName) {
    BeginCareer();
    live->Leave();
    Wait(0.5);
    const std::string path = SaveService::SlotPath(1);
    const auto offer = [&] {
        career.Open<CareerOffer>(
            std::vector{CloudOffer{1, CloudAction::OfferDownload, "Luka Veresov"}},
            CareerOffer::From::File);
        return root.WholeText();
    };
    Files::Copy(path, path + SlotFiles::Backup);
    Files::Write(path, "broken");
    EXPECT_NE(offer().find("Сейчас в этой ячейке: Luka Veresov"), std::string::npos);
    EXPECT_TRUE(screen.Click("offer-keep"));
    for (const char* copy : {SlotFiles::Backup, SlotFiles::DailyBackup, SlotFiles::Temporary})
        Files::Delete(path + copy);
    const std::string unreadable = "Карьеру в этой ячейке прочитать не удалось.";
    EXPECT_NE(offer().find(unreadable), std::string::npos);
    EXPECT_TRUE(screen.Click("offer-keep"));
    Files::Delete(path);
    EXPECT_EQ(offer().find("Сейчас в этой ячейке"), std::string::npos) << "it was lost";
    EXPECT_EQ(root.WholeText().find(unreadable), std::string::npos);
}

// On a new phone nothing tells his own file from a friend's.
TEST_F(RoadTest, AlbumAndHallComeWithoutACareerIfHeSaysSo) {
    BeginCareer();
    live->Leave();
    Wait(0.5);
    std::string file;
    CareerFile::Pack([&](const std::string& text) { file = text; });
    saves->DeleteSlot(1);
    for (const char* copy : {"", SlotFiles::Backup, SlotFiles::Temporary})
        Files::Delete(GlobalAchievements::Path() + copy);
    GlobalAchievements::Forget();
    for (const bool takes : {false, true}) {
        career.Open<CareerOffer>(CareerFile::Arrive(file).offers, CareerOffer::From::File);
        EXPECT_TRUE(screen.Click("offer-keep"));
        ASSERT_EQ(Top(), "confirmation");
        EXPECT_TRUE(takes ? screen.Click("confirm") : live->Back());
        EXPECT_NE(GlobalAchievements::Read().careers.empty(), takes);
    }
    career.Open<CareerOffer>(CareerFile::Arrive(file).offers, CareerOffer::From::File);
    EXPECT_TRUE(screen.Click("offer-keep"));
    EXPECT_EQ(Top(), "menu") << "all of it is here";
}

TEST_F(RoadTest, OfTwoVersionsTheOlderOneIsNamed) {
    BeginCareer();
    live->Leave();
    Wait(0.5);
    SlotSummary there =
        SavedCareers::All(ServiceLocator::Get<SaveService>(), Shipped())[0].info.summary;
    there.season = 4;
    const int64_t here = std::exchange(there.saveNumber, there.saveNumber + 1);
    for (const char* older : {"На телефоне", "В файле"}) {
        career.Open<CareerOffer>(std::vector{CloudOffer{1, CloudAction::Conflict, "", 0, there}},
                                 CareerOffer::From::File);
        const std::string text = root.WholeText();
        EXPECT_NE(text.find(std::string(older) + " — более ранняя версия."), text.npos);
        EXPECT_NE(text.find(" · сезон 2029/30"), text.npos);
        EXPECT_TRUE(screen.Click("offer-keep"));
        there.saveNumber = here - 1;
    }
}

TEST_F(RoadTest, ACareerThatCannotBeReadIsNotOverwritten) {
    BeginCareer();
    live->Leave();
    Wait(0.5);
    for (const char* copy : {"", SlotFiles::Backup, SlotFiles::DailyBackup, SlotFiles::Temporary})
        if (Files::Exists(SaveService::SlotPath(1) + copy))
            Files::Write(SaveService::SlotPath(1) + copy, "broken");
    EXPECT_FALSE(live->Open(1));
    EXPECT_FALSE(told.empty());
    EXPECT_FALSE(saves->IsOpen());
    EXPECT_EQ(*Files::Read(SaveService::SlotPath(1)), "broken");
}

TEST_F(RoadTest, WhoeverCannotSaveMayLeaveAllTheSame) {
    BeginCareer();
    live->Leave();
    Wait(0.5);
    EXPECT_TRUE(screen.Click("menu-continue"));
    Wait(1);
    career.career->hero.money = 12345;
    Files::allowChange = [](const std::string&) { return false; };
    live->Leave();
    Wait(0.5);
    ASSERT_EQ(Top(), "confirmation");
    EXPECT_TRUE(live->Back());
    EXPECT_TRUE(career.career) << "he stays";
    live->Leave();
    Wait(0.5);
    EXPECT_TRUE(screen.Click("confirm"));
    EXPECT_EQ(Top(), "menu");
    EXPECT_TRUE(screen.Click("menu-continue"));
    Wait(1);
    Files::allowChange = nullptr;
    ASSERT_TRUE(career.career);
    EXPECT_EQ(career.career->hero.money, 12345) << "nothing is gone while the game runs";
}

TEST_F(RoadTest, OnlyWhatIsSavedIsCalledSaved) {
    BeginCareer();
    live->Leave();
    Wait(0.5);
    const auto isTold = [&](std::string_view text) {
        return root.WholeText().find(text) != std::string::npos;
    };
    const auto expectSaved = [&](bool saved) {
        live->Back();
        EXPECT_EQ(isTold("Прогресс сохранён"), saved);
        EXPECT_EQ(isTold("Карьера не сохранена"), !saved);
        live->Back();
        EXPECT_TRUE(screen.Click("menu-load"));
        EXPECT_EQ(isTold("сохранено "), saved);
        EXPECT_EQ(isTold("Пока не сохранено"), !saved);
        live->Back();
    };
    expectSaved(true);
    EXPECT_TRUE(screen.Click("menu-continue"));
    Wait(1);
    // A save is written a slice a frame.
    const auto waitFor = [&](const std::function<bool()>& done) {
        for (int frame = 0; frame < 5000 && !done(); ++frame)
            Wait(0.05);
    };
    Files::actStorage = [](const std::string&) { return Files::Storage::Refused; };
    live->Leave();
    waitFor([&] { return Top() == "confirmation"; });
    EXPECT_TRUE(screen.Click("confirm"));
    expectSaved(false);
    // It is tried again, and isn't safe while the storage thinks about it.
    saves->DeferClock = [] { return 1e9; };
    Files::actStorage = [](const std::string&) { return Files::Storage::Waiting; };
    Wait(0.5);
    expectSaved(false);
    Files::actStorage = nullptr;
    waitFor([&] { return !saves->IsSaving(); });
    expectSaved(true);
}

TEST_F(RoadTest, DeletingTheLatestCareerChangesTheMenu) {
    BeginCareer();
    live->Leave();
    Wait(0.5);
    ASSERT_NE(root.Find("menu-continue"), nullptr);
    screen.Click("menu-load");
    EXPECT_TRUE(screen.Click("slot-delete-1"));
    EXPECT_TRUE(screen.Click("confirm"));
    EXPECT_EQ(root.Find("menu-continue"), nullptr);
}

TEST_F(RoadTest, WhoGoesWithADeletedCareerIsNamed) {
    BeginCareer();
    live->Leave();
    Wait(0.5);
    const std::string path = SaveService::SlotPath(1);
    const std::unique_ptr<SaveData> before = SlotFiles::Open(path).data;
    before->player.firstName = "Anton";
    before->saveNumber += 10;
    screen.Click("menu-load");
    for (const std::string& uid : {std::string("his"), before->career.careerUid}) {
        before->career.careerUid = uid;  // another career, and a further version of the same
        Files::Write(path + ".before-cloud-5.bak", WriteJson(*before));
        EXPECT_TRUE(screen.Click("slot-delete-1"));
        EXPECT_NE(root.WholeText().find("Anton"), std::string::npos);
        career.Back();
    }
    Files::Write(path + ".before-cloud-6.bak", "can't be read");
    EXPECT_TRUE(screen.Click("slot-delete-1"));
    EXPECT_NE(root.WholeText().find("Сохранение повреждено"), std::string::npos);
    career.Back();
    // Right after the start the copy may come while he reads the question.
    TravelRecords::DeleteCopies(1);
    EXPECT_TRUE(screen.Click("slot-delete-1"));
    EXPECT_EQ(root.WholeText().find("Anton"), std::string::npos);
    Files::Write(path + ".before-cloud-5.bak", WriteJson(*before));
    EXPECT_TRUE(screen.Click("confirm"));
    EXPECT_NE(root.WholeText().find("Anton"), std::string::npos);
    EXPECT_TRUE(Files::Exists(path)) << "he is asked anew";
    EXPECT_TRUE(screen.Click("confirm"));
    EXPECT_FALSE(Files::Exists(path));
}

// On a full phone there may be room for what it begins from, and for nothing else.
TEST_F(RoadTest, ACareerThatWasNeverSafeIsDeletedWhole) {
    Files::actStorage = [](const std::string&) { return Files::Storage::Refused; };
    BeginCareer();
    live->Leave();
    Wait(0.5);
    EXPECT_TRUE(screen.Click("confirm"));
    const std::string begunFrom = HeroDraft::PathOf(1);
    EXPECT_TRUE(screen.Click("menu-new"));
    Wait(1);
    EXPECT_TRUE(Files::Exists(HeroDraft::PathOf(2)));
    live->Leave();
    EXPECT_FALSE(Files::Exists(HeroDraft::PathOf(2)));
    EXPECT_TRUE(Files::Exists(begunFrom)) << "another was being made";
    screen.Click("menu-load");
    EXPECT_TRUE(screen.Click("slot-delete-1"));
    EXPECT_TRUE(screen.Click("confirm"));
    Files::actStorage = nullptr;
    EXPECT_FALSE(Files::Exists(begunFrom));
}
