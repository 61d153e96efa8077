#include "UI/Screens/Hero/CareerTab.h"

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Hero/AgingService.h"
#include "Honours/LateChapterService.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Hero/Honours.h"

using namespace Parts;

namespace {

void AddShelf(Element& body, const Career& career) {
    const std::vector<Honour> honours = HonoursOf(career);
    if (honours.empty()) {
        Empty(body, L::T("Первые трофеи ещё впереди"), {});
        return;
    }
    Element& shelf = Shelf(body);
    for (const Honour& honour : honours)
        ShelfItem(shelf, honour.count, honour.name).New<SeasonTrophyArt>().SetKind(honour.kind);
}

void AddSeasons(Element& body, const Career& career) {
    const auto& history = career.state.history;
    SectionHead(
        body, L::T("Сезоны"),
        {.note = history.empty() ? "" : Plural::Seasons(static_cast<int64_t>(history.size()))});
    if (history.empty())
        Empty(body, L::T("Сыгранных сезонов пока нет"),
              L::F("Идёт сезон {0}. Он попадёт сюда, когда завершится.",
                   SeasonService::SeasonLabel(career.state.season)));
    Element& slabs = Slabs(body);
    for (size_t i = history.size(); i-- > 0;) {
        const SeasonRecord& season = history[i];
        ClubSlab(slabs, career.World(), season.clubId, SlabSize::Row,
                 {.line = SeasonService::SeasonLabel(season.season) + " · " +
                          Plural::Matches(season.matches) + " · " + Plural::Goals(season.goals),
                  .end = season.matches > 0 ? L::Num(season.AverageRating(), "F1") : "—"});
    }
}

void AddEnding(Element& body, Career& career, CareerScreen& screen) {
    const PlayerState& hero = career.hero;
    if (hero.retired || !AgingService::CanRetire(hero, career.content.balance)) return;
    const std::string age = Plural::Age(hero.ageYears);
    SectionHead(body, L::T("Конец пути"), {.note = L::F("тебе {0}", age)});
    if (const LateChapterRecord* last = LateChapterService::LastDone(career.state))
        NoticeLine(body,
                   L::F("Ты сделал то, ради чего остался: «{0}». Можно уходить красиво.",
                        LateChapterService::Title(last->goal)),
                   Tone::Good);
    Button(
        Inset(body), L::T("Завершить карьеру"),
        [&career, &screen, age] {
            screen.Open<Confirmation>(Confirmation::Question{
                .title = L::T("Завершить карьеру?"),
                .text = L::F("Тебе {0}. Карьера закончится и уйдёт в зал славы — вернуться в неё "
                             "будет нельзя.",
                             age),
                .verb = L::T("Завершить"),
                .answer = [&career] { GameFlow::Retire(career); },
                .danger = true,
            });
        },
        {.wide = true, .danger = true});
}

}  // namespace

void AddPast(Element& body, Career& career, CareerScreen& screen) {
    AddShelf(body, career);
    AddSeasons(body, career);
    AddEnding(body, career, screen);
}
