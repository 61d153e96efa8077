#include "UI/Screens/Honours/Ending.h"

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/LastSeason.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Hero/AgingService.h"
#include "Hero/NationalFarewellService.h"
#include "Honours/LateChapterService.h"
#include "Season/LeagueService.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Confirmation.h"

using namespace Parts;

// His last match is played, and the season isn't over.
static bool MissesTheAwards(const Career& career) {
    const LeagueState* division = GameFlow::PlayerDivision(career);
    return division && LeagueService::SeasonOver(*division) && !GameFlow::IsOffseason(career);
}

void AddEnding(Element& body, CareerScreen& screen) {
    Career& career = *screen.career;
    const PlayerState& hero = career.hero;
    if (hero.retired || !AgingService::CanRetire(hero, career.content.balance)) return;
    const std::string age = Plural::Age(hero.ageYears);
    SectionHead(body, L::T("Конец пути"), {.note = L::F("тебе {0}", age)});
    if (const LateChapterRecord* last = LateChapterService::LastDone(career.state))
        NoticeLine(body,
                   L::F("Ты сделал то, ради чего остался: «{0}». Можно уходить красиво.",
                        LateChapterService::Title(last->goal)),
                   Tone::Good);
    if (const std::string note = GameFlow::LastSeasonNote(career); !note.empty())
        NoticeLine(body, note);
    Button(
        Inset(body), L::T("Завершить карьеру"),
        [&career, &screen, age] {
            screen.Open<Confirmation>(Confirmation::Question{
                .title = L::T("Завершить карьеру?"),
                .text = L::F("Тебе {0}. Карьера закончится и уйдёт в зал славы — вернуться в неё "
                             "будет нельзя.",
                             age) +
                        (MissesTheAwards(career)
                             ? " " + L::T("Награды сезона вручат в конце мая — без тебя.")
                             : std::string()) +
                        (!career.data.national.tournamentId.empty()
                             ? " " + L::T("На турнире сборная сыграет без тебя.")
                             : std::string()) +
                        (NationalFarewellService::BlocksDrop(career.data.national)
                             ? " " + L::T("Прощальный матч за сборную ты не сыграешь.")
                             : std::string()),
                .verb = L::T("Завершить"),
                .answer = [&career] { GameFlow::Retire(career); },
                .danger = true,
            });
        },
        {.wide = true, .danger = true})
        .name = "retire";
}
