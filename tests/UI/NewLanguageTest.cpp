// What a career has told stays readable when its player reads another language.
#include <functional>

#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Core/Retelling.h"
#include "Data/NamePackService.h"
#include "Deals/DemandCatalogue.h"
#include "Deals/DemandService.h"
#include "Flow/Start/NewLanguage.h"
#include "Platform/Files.h"
#include "Platform/Text.h"
#include "UI/ScreenTest.h"

namespace {

class NewLanguageTest : public ScreenTest {
protected:
    void TearDown() override {
        Localization::Set(GameLanguage::Russian);
        ScreenTest::TearDown();
    }

    std::string Club() { return career.career->World().ClubName("birmingham2"); }
};

}  // namespace

TEST_F(NewLanguageTest, ToldAnewItReadsAsIfItHadBeenToldSo) {
    const std::function<std::string()> lines[] = {
        [] { return L::F("Последний матч: {0}", L::F("{0}:{1}", 2, 1)); },
        [] { return L::F("Энергия за неделю: {0:P0} → {1:P0}.", 0.69, 0.965); },
        [this] { return L::F("Слухи: тобой интересуется «{0}» ({1}).", Club(), L::T("Испания")); },
        [] {
            return Text::Sentences({L::F("Дисквалификация: {0}.", Plural::Matches(3)),
                                    L::F("Премия: {0}.", Money::Format(1'234'567))});
        },
        [] {
            return "— " + L::F("Тренер {0}", "Saul Castro") + ": " + L::T("Матч за трофей") + ".";
        },
        [] {
            return Text::Sentences({L::F("Задание выполнено: {0}.", L::F("поднять OVR на {0}", 1)),
                                    L::F("Премия: {0}.", Money::Format(1'149))});
        },
        [] { return L::F("{0} за сезон", Plural::Goals(21)) + " · " + Money::Format(-2068); },
        [] { return L::F("Клуб поднял зарплату на {0} в неделю.", Money::Format(856)); },
        [] { return L::F("{0} в неделю", Money::Format(856)); },
        [this] {
            return L::F("Игрок месяца: {0}. {1} · {2}", "Saul Castro",
                        L::F(L::C("месяц", "{0}.{1}"), "11", "2032"), Club());
        },
        [] { return "10 " + L::T("июня"); },
        [] { return L::T("Лига чемпионов") + " · " + L::T("Испания"); },
        [] { return L::T("Трансферное окно") + L::T(": тобой интересуются."); },
        [] { return L::T("Неделя на море") + " — " + Money::Format(1500) + "."; },
        [] { return "✓ " + L::T("Позвонить родным") + ". " + L::T("бесплатно"); },
        [] {
            return L::F("Интервью после матча: {0}", L::T("«А куда она ведёт?»")) + "\n" +
                   L::T("Мэр поехал посмотреть и до вечера не вернулся.");
        },
        [this] {
            return L::F("Титул ваш: {0}, у клуба «{1}» {2}.", Plural::Points(77), Club(), 76);
        },
        [this] {
            return L::F("Титул уходит клубу «{0}»: {1} против ваших {2}.", Club(),
                        Plural::Points(77), 76);
        },
        [] {
            return L::F("{0}, соперник — {1}: {2} {3}:{4}, рейтинг {5:F1}.",
                        std::string(L::T("Чемпионат мира")) + " 2034, " + L::T("полуфинал"),
                        L::T("Испания"), L::T("Победа"), 2, 1, 7.4f);
        },
        [] {
            return L::F("Премии контракта: {0} — {1} до налога", L::T("Очки команды") + " ×3",
                        Money::Format(102));
        },
        [this] { return L::F("{0} («{1}»)", "Saul Castro", Club()); },
        [this] {  // "St. Gallen"
            return L::F("Клуб «{0}» не дождался отклика и переключился на других.",
                        career.career->World().ClubName("stgallen1"));
        },
        [] {
            return L::F("{0}, {1}{2}: {3} {4}:{5} без тебя.", L::T("Лига чемпионов"),
                        L::T("полуфинал"), "", L::T("Ничья"), 1, 1);
        },
    };
    const GameLanguage languages[] = {GameLanguage::Russian, GameLanguage::English,
                                      GameLanguage::Turkish, GameLanguage::Ukrainian};
    for (const GameLanguage from : languages) {
        Localization::Set(from);
        std::vector<std::string> told;
        for (const auto& line : lines)
            told.push_back(line());
        for (const GameLanguage to : languages) {
            if (to == from) continue;
            Localization::Set(to);
            Retelling retelling(from);
            for (size_t i = 0; i < told.size(); ++i)
                EXPECT_EQ(retelling.Tell(told[i]).value_or("nothing"), lines[i]()) << told[i];
        }
    }
}

TEST_F(NewLanguageTest, WhatHasNoSourceIsLeftOut) {
    career.career->state.reportLanguage = "ru";
    auto& report = career.career->state.lastReport;
    report = {{.text = "Этого никто не говорил."}, {.text = L::T("Матч за трофей")}};
    Localization::Set(GameLanguage::English);
    GameFlow::TellInNewLanguage(*career.career);
    ASSERT_EQ(report.size(), 1u);
    EXPECT_EQ(report[0].text, "A trophy is at stake");

    report = {{.text = "Nobody ever said this."}};
    Localization::Set(GameLanguage::Turkish);
    GameFlow::TellInNewLanguage(*career.career);
    ASSERT_EQ(report.size(), 1u);
    EXPECT_EQ(report[0].text, L::T("Итоги недели появятся после следующей недели."));
}

TEST_F(NewLanguageTest, AClubThatAPackHasNamedStaysInTheReport) {
    const std::string pack = NamePackService::FolderPath() + "/own.json";
    Files::MakeFolder(NamePackService::FolderPath());
    Files::Write(pack, R"({"entries": [{"id": "birmingham2", "name": "С. К. Молния"}]})");
    NamePackService::Reload();
    const auto line = [this] {
        return L::F("Клуб «{0}» не дождался отклика и переключился на других.", Club());
    };
    career.career->state.reportLanguage = "ru";
    auto& report = career.career->state.lastReport;
    report = {{.text = line()}};
    Localization::Set(GameLanguage::English);
    GameFlow::TellInNewLanguage(*career.career);
    ASSERT_EQ(report.size(), 1u);
    EXPECT_EQ(report[0].text, line());
    Files::Delete(pack);
    NamePackService::Reload();
}

TEST_F(NewLanguageTest, AnOpenOfferSaysWhyInHisLanguage) {
    const char* why = "Выкуп из аренды: ты уверенно играл за них";
    CareerState& state = career.career->state;
    state.reportLanguage = "ru";
    state.offers.Add({.isLoanBuyout = true, .note = why});
    Localization::Set(GameLanguage::English);
    GameFlow::TellInNewLanguage(*career.career);
    EXPECT_EQ(state.offers.pending[0].note, L::T(why));
}

TEST_F(NewLanguageTest, TheSeasonsTasksStayInItsReport) {
    CareerState& state = career.career->state;
    state.history.emplace_back();
    const auto title = [] {
        return Text::UpperFirst(DemandCatalogue::Title({.kind = DemandTaskKind::Goals, .bar = 12}));
    };
    const SeasonReport::Block blocks[] = {
        {.header = "As it was called before", .kind = ReportBlock::Demands},
        {.header = "Задачи клуба"},  // of an older career
    };
    for (SeasonReport::Block tasks : blocks) {
        Localization::Set(GameLanguage::Russian);
        state.reportLanguage = "ru";
        tasks.Task(title(), DemandService::StatusTitle(DemandTaskStatus::Done), 1);
        state.seasonReport.emplace().blocks = {tasks};
        Localization::Set(GameLanguage::English);
        GameFlow::TellInNewLanguage(*career.career);
        const SeasonReport::Block& told = state.seasonReport->blocks.back();
        EXPECT_EQ(told.header, L::T("Задачи клуба"));
        ASSERT_EQ(told.entries.size(), 1u);
        EXPECT_EQ(told.entries[0].text, title());
        EXPECT_EQ(told.entries[0].value, DemandService::StatusTitle(DemandTaskStatus::Done));
    }
}

// "Temporada 2026/27: puesto 9 · Primera División de EE. UU.."
TEST_F(NewLanguageTest, NoLeagueBringsAFullStopOfItsOwn) {
    for (const LanguageInfo& language : Localization::Languages()) {
        Localization::Set(language.Id);
        for (const LeagueState& league : data.world.divisions) {
            const std::string name = career.career->World().DivisionName(league.leagueId);
            EXPECT_FALSE(name.ends_with('.')) << language.Code << ": " << name;
        }
    }
}
