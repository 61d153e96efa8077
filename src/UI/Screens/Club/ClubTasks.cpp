#include "UI/Screens/Club/ClubTasks.h"

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Deals/DemandCatalogue.h"
#include "Deals/DemandService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Hero.h"
#include "Hero/AgingService.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Season/LeagueService.h"
#include "UI/Kit/Parts.h"

using namespace Parts;
using DemandCatalogue::EndsWithSeason;

namespace {

bool AreSet(const DemandState& demand) {
    return demand.level != DemandLevel::None && demand.setSeason > 0 && !demand.tasks.empty();
}

// "1 из 4": what the club has taken back doesn't count.
struct Count {
    int done = 0, counted = 0;
};
Count CountOf(const DemandState& demand) {
    Count count;
    for (const DemandTask& task : demand.tasks) {
        count.done += task.status == DemandTaskStatus::Done;
        count.counted += task.status != DemandTaskStatus::Waived;
    }
    return count;
}

std::string CurrentValue(const DemandState& demand, const DemandTask& task) {
    if (EndsWithSeason(task.kind)) return L::T("решится в мае");
    const float value = DemandService::Progress(demand, task);
    switch (task.kind) {
        case DemandTaskKind::Rating:
            return demand.tally.matches < 1 ? std::string(L::T("нет матчей")) : L::Num(value, "F2");
        case DemandTaskKind::NoBadMatch:
            return demand.tally.matches < 1 ? std::string(L::T("нет матчей"))
                                            : L::F("провальных {0}", RoundToInt(value));
        case DemandTaskKind::Discipline:
            return demand.sentOff > 0 ? std::string(L::T("удаление"))
                                      : Plural::Of(demand.yellow, "жёлтая", "жёлтые", "жёлтых");
        default:
            return std::to_string(RoundToInt(value));
    }
}

std::string Difficulty(const DemandTask& task) {
    if (!DemandCatalogue::Punishes(task.kind)) return L::T("Только награда");
    if (task.status == DemandTaskStatus::Done) return L::T("Задача закрыта");
    switch (task.difficulty) {
        case DemandDifficulty::Easy:
            return L::T("лёгкая, провал дорог");
        case DemandDifficulty::Medium:
            return L::T("средняя");
        case DemandDifficulty::Hard:
            break;
    }
    return L::T("трудная, за провал не спросят");
}

// By the verdict of this season his club asks him to stay, or doesn't. A hard one can only help.
bool DecidesRenewal(const Career& career, const DemandTask& task) {
    const CareerState& state = career.state;
    return state.contractSeasonsLeft <= 2 && !LoanContractService::LeavesInSummer(state) &&
           !AgingService::InLastSeason(career.hero, career.content.balance) &&
           DemandCatalogue::Punishes(task.kind) && task.difficulty != DemandDifficulty::Hard;
}

void AddTask(Element& body, const Career& career, const DemandTask& task) {
    const DemandState& demand = career.state.demand;
    const std::string title = Text::UpperFirst(DemandCatalogue::Title(task));
    const std::string status = DemandService::StatusTitle(task.status);
    switch (task.status) {
        case DemandTaskStatus::Open: {
            std::string note = Difficulty(task);
            if (DecidesRenewal(career, task))
                Text::AddPart(note, L::T("в счёт нового контракта"), " · ");
            Task(body, title,
                 EndsWithSeason(task.kind) ? CurrentValue(demand, task)
                                           : L::F("Сейчас: {0}", CurrentValue(demand, task)),
                 TaskState::Open, note);
            return;
        }
        case DemandTaskStatus::Done:
            Task(body, title, status, TaskState::Done, Difficulty(task));
            return;
        case DemandTaskStatus::Failed:
            Task(body, title, status, TaskState::Failed,
                 task.difficulty == DemandDifficulty::Hard
                     ? std::string(L::T("На итог года не влияет."))
                     : Difficulty(task));
            return;
        case DemandTaskStatus::Waived:
            Task(body, title, status, TaskState::Waived,
                 L::T("Клуб эту задачу снял. В итоге года она не считается."));
    }
}

std::string RoundsLeft(const Career& career) {
    const LeagueState* division = GameFlow::PlayerDivision(career);
    if (division && LeagueService::SeasonOver(*division))
        return L::T(career.state.playoff.active ? "туров больше нет, впереди стыки"
                                                : "туров больше нет");
    return L::F("впереди {0}",
                Plural::Of(GameFlow::LeagueRoundsLeft(career), "тур", "тура", "туров"));
}

// Of the row on the hub.
std::string StateOf(const Count& count, std::string_view rest) {
    return L::F("Задачи клуба · {0} из {1}", count.done, count.counted) + " · " + std::string(rest);
}

void AddVerdict(Element& body, const DemandState& demand) {
    Element& band = Band(body);
    Label(band, Type::Label, L::T("ИТОГ ГОДА"));
    Label(band, Type::Head, DemandService::VerdictTitle(demand.lastVerdict),
          demand.lastVerdict == DemandVerdict::Excellent ? Tone::Good : Tone::Plain);
    Label(band, Type::Note,
          L::F("Личных задач взято {0} из {1}. Новые задачи клуб назовёт на сборах.",
               demand.lastVerdictDone, demand.lastVerdictJudged));
}

}  // namespace

void ClubTasks::Add(Element& body, const Career& career) {
    const DemandState& demand = career.state.demand;
    if (!AreSet(demand)) {
        if (demand.lastVerdict != DemandVerdict::None) return AddVerdict(body, demand);
        Label(Inset(body), Type::Body,
              L::T(GameFlow::IsOffseason(career)
                       ? "Новые задачи клуб поставит на сборах, до первого тура."
                       : "Клуб пока не поставил задач."));
        return;
    }
    const Count count = CountOf(demand);
    Element& tasks = Inset(body);
    Element& head = Line(tasks);
    Label(head, Type::Strong, L::F("ВЗЯТО {0} ИЗ {1}", count.done, count.counted),
          count.done > 0 ? Tone::Good : Tone::Plain);
    Label(head, Type::Strong, DemandService::LevelTitle(demand.level), Tone::Quiet);
    for (const DemandTask& task : demand.tasks)
        AddTask(tasks, career, task);
    Label(tasks, Type::Note,
          L::F("В счёт задач {0}", Plural::Matches(demand.tally.matches)) + " · " +
              RoundsLeft(career));
    if (demand.lastVerdict != DemandVerdict::None)
        Label(tasks, Type::Note,
              L::F("Прошлый год: {0} ({1} из {2}).",
                   Text::LowerFirst(DemandService::VerdictTitle(demand.lastVerdict)),
                   demand.lastVerdictDone, demand.lastVerdictJudged) +
                  " " +
                  L::T("В итог года идут обязательные задачи клуба. Снятые задачи и проваленные "
                       "трудные не считаются."));
    if (demand.premiumPerTask > 0)
        Label(tasks, Type::Note,
              L::F("Ты поднял планку сам: за каждую взятую задачу {0} сверх клубной премии.",
                   Money::Format(demand.premiumPerTask)) +
                  " " + L::T("До налогов и доли агента") + ".");
}

ClubTasks::Brief ClubTasks::BriefOf(const Career& career) {
    const DemandState& demand = career.state.demand;
    if (!AreSet(demand)) {
        if (demand.lastVerdict == DemandVerdict::None) return {};
        return {DemandService::VerdictTitle(demand.lastVerdict),
                StateOf({demand.lastVerdictDone, demand.lastVerdictJudged}, L::T("ИТОГ ГОДА"))};
    }
    const DemandTask* task = DemandService::Highlight(career.state, GameFlow::AheadOfClub(career),
                                                      career.content.balance);
    if (!task) return {};
    const std::string title = DemandCatalogue::Title(*task);
    const std::string text = task->status != DemandTaskStatus::Open
                                 ? title + " — " + DemandService::StatusTitle(task->status)
                             : demand.tally.matches < 1 || EndsWithSeason(task->kind)
                                 ? title
                                 : L::F("{0} — сейчас {1}", title, CurrentValue(demand, *task));
    return {text, StateOf(CountOf(demand), RoundsLeft(career))};
}
