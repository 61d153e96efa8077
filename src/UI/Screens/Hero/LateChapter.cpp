#include "UI/Screens/Hero/LateChapter.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Honours/LateChapterService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"

using namespace Parts;

namespace {

std::string HomeClub(const Career& career) {
    return career.World().ClubName(career.hero.homeClubId);
}

// His boots hang on a nail. What he has chosen stands alone beside them.
Element& AddBoots(Element& body) {
    Element& last = body.New("last");
    last.New("sit-art sit-art--boots last__art");
    Label(last, Type::Title, L::T("Последняя глава")).AddClass("last__title");
    return last;
}

void AddGoal(Element& body, const Desk& desk, LateGoal goal) {
    const std::string title = LateChapterService::Title(goal);
    const std::string text =
        LateChapterService::Describe(goal, HomeClub(desk.career), desk.career.state.season);
    const auto ask = [=] {
        desk.screen.Open<Confirmation>(Confirmation::Question{
            .title = title,
            .text = text,
            .verb = L::T("Взять цель"),
            .answer =
                [=] {
                    GameFlow::ChooseLateGoal(desk.career, goal);
                    desk.Refill();
                },
        });
    };
    Row(body, title, ask, {.state = text}).name =
        "late-goal-" + std::to_string(static_cast<int>(goal));
}

// Those that are behind him.
void AddChapters(Element& body, const Career& career, bool& open) {
    const std::vector<std::string> chapters = LateChapterService::EpilogueLines(
        career.state, [&](const std::string& id) { return career.World().ClubName(id); });
    Element* parent = &body;
    if (chapters.size() > 1) {
        Foldout& all = Fold(body, L::T("Главы позади"), std::to_string(chapters.size()));
        all.KeepIn(open);
        parent = &all.Content();
    }
    for (const std::string& line : chapters)
        NoticeLine(*parent, line);
}

}  // namespace

void AddLateChapter(Element& body, const Desk& desk, bool& chaptersOpen) {
    const Career& career = desk.career;
    const CareerState& state = career.state;
    if (!LateChapterService::Eligible(career.hero, career.content.balance)) return;
    Element& last = AddBoots(body);
    if (LateChapterService::Active(state)) {
        Element& goal = last.New("last__text");
        goal.name = "late-goal-active";
        Label(goal, Type::Head, LateChapterService::Title(state.lateGoal));
        Label(goal, Type::Body,
              LateChapterService::Describe(state.lateGoal, HomeClub(career), state.lateGoalSeason,
                                           state.season >= state.lateGoalDeadline));
        if (state.lateGoal != LateGoal::LastTournament)  // which has named its summer
            Label(goal, Type::Body, LateChapterService::Progress(state), Tone::Now);
    } else {
        Label(last, Type::Body,
              L::T("Выбери, ради чего остаёшься. Цель только рассказывает историю — бонусов за "
                   "неё нет."))
            .AddClass("last__text");
        for (const LateGoal goal : GameFlow::LateGoalsAvailable(career))
            AddGoal(body, desk, goal);
    }
    AddChapters(body, career, chaptersOpen);
}
