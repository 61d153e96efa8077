#include "UI/Screens/Match/HeroPanels.h"

#include <algorithm>
#include <array>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Match/MatchFormula.h"
#include "Match/MatchTask.h"
#include "Platform/Rounding.h"
#include "UI/Kit/EnergyTone.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Match/LiveMatch.h"
#include "UI/Screens/Match/MatchWords.h"
#include "UI/Screens/Match/PlanBoard.h"

using namespace Parts;

// ---- How he feels ----

namespace {

struct Vital {
    std::string_view name;
    float value;
    Tone tone;
    std::string note;
};

std::array<Vital, 2> VitalsOf(const LiveMatch& match) {
    const BalanceConfig& config = match.Config();
    const float energy = std::clamp(match.Known().energy, 0.0f, 1.0f);
    const float morale = std::clamp(match.Setup().morale01, 0.0f, 1.0f);
    const bool full = RoundToInt(energy * 100) == 100;  // the bar says it all
    const bool felt = MatchFormula::MoralePenalty(morale, config) >= MatchFormula::Noticeable;
    return {{{L::T("Энергия"), energy, EnergyTone::Of(energy, config),
              full ? "" : MatchFormula::EnergyNote(energy, config)},
             {L::T("Настрой"), morale,
              MatchFormula::LowMorale(morale, config) ? Tone::Warn : Tone::Good,
              felt ? MatchFormula::MoraleNote(morale, config) : ""}}};
}

}  // namespace

void HeroPanels::Condition(Element& parent, const LiveMatch& match) {
    for (const Vital& one : VitalsOf(match))
        Meter(parent, one.name, L::Num(one.value, "P0"), one.value,
              {.tone = one.tone, .note = one.note});
}

void HeroPanels::Vitals(Element& parent, const LiveMatch& match) {
    std::string spoken;
    for (const Vital& one : VitalsOf(match)) {
        parent.NewLabel("t-mini", one.name);
        Bar(parent, one.value, {.tone = one.tone});
        spoken += std::string(one.name) + " " + L::Num(one.value, "P0") + ". ";
    }
    parent.SetSpokenName(spoken);
}

// ---- The coach's tasks ----

namespace {

int XpOf(const MatchTask& task, const LiveMatch& match) {
    return RoundToInt(std::max(0.0f, match.Setup().xpMultiplier) *
                      static_cast<float>(MatchTaskSet::Xp(task.tier, match.Config())));
}

// "1 ИЗ 2", "СЕЙЧАС 7,6": how far he is.
std::string ProgressOf(const MatchTask& task, const MatchTaskSnapshot& now) {
    const float value = MatchTaskSet::Value(task.kind, now);
    if (task.kind == MatchTaskKind::EnergyLeft) return L::F("СЕЙЧАС {0}%", RoundToInt(value * 100));
    if (MatchTaskSet::IsBinary(task.kind))
        return MatchTaskSet::Met(task.kind, task.bar, now) ? L::T("УСЛОВИЕ СОБЛЮДАЕТСЯ")
                                                           : L::T("ПОКА НЕ ВЫПОЛНЕНО");
    if (task.kind == MatchTaskKind::Rating) return L::F("СЕЙЧАС {0}", L::Num(value, "F1"));
    return L::F("{0} ИЗ {1}", RoundToInt(value), RoundToInt(task.bar));
}

std::string NoteOf(const MatchTask& task, int number) {
    if (!task.Counts()) return L::T("СНЯТО ТРЕНЕРОМ");
    return number > 0 ? L::F("ЗАДАНИЕ 0{0}", number) : std::string();
}

// Before the match they are numbered.
void AddTask(Element& parent, const MatchTask& task, int number, const LiveMatch& match,
             HeroPanels::TaskTime time) {
    const bool done = task.Counts() && task.state == MatchTaskState::Done;
    const bool ended = time == HeroPanels::TaskTime::Ended;
    const std::string reward = "+" + std::to_string(XpOf(task, match)) + " XP";
    const bool failed = MatchTaskSet::IsLost(task, match.Known().counts) || ended || !task.Counts();
    const bool counted = ended && MatchTaskSet::IsInstant(task.kind);
    const std::string end =
        !task.Counts()                                 ? "—"
        : done || time == HeroPanels::TaskTime::Before ? reward
        : counted ? L::F("{0} ИЗ {1}", RoundToInt(task.progress), RoundToInt(task.bar))
        : failed  ? "—"
                  : ProgressOf(task, match.Known().counts);
    Task(parent, MatchTaskText::Title(task), end,
         done     ? TaskState::Done
         : failed ? TaskState::Failed
                  : TaskState::Open,
         NoteOf(task, number));
}

}  // namespace

void HeroPanels::Tasks(Element& parent, const LiveMatch& match, TaskTime time) {
    const MatchTaskSet& set = match.Known().tasks;
    if (set.Issued() == 0 || !match.Known().entered) return;
    SectionHead(parent, L::T("Задания тренера"),
                {.note = time == TaskTime::Before ? ""
                                                  : std::to_string(set.DoneCount()) + " / " +
                                                        std::to_string(set.Issued())});
    const bool rests = match.Now() == LiveMatch::Scene::Break;
    if (!set.halfTimeLine.empty() && rests && match.Break() == MatchBreak::HalfTime)
        Label(Inset(parent), Type::Note, L::F("Тренер: {0}", L::T(set.halfTimeLine)));
    // Once play goes on, nobody thinks of what the coach has taken back.
    const bool withTakenBack = time != TaskTime::Running || rests;
    int number = 0;
    for (const MatchTask& task : set.tasks)
        if (task.Counts() || withTakenBack)
            AddTask(parent, task, time == TaskTime::Before ? ++number : 0, match, time);
}

// ---- What he can change ----

void HeroPanels::Plan(Element& parent, LiveMatch& match, int heroNumber,
                      std::function<void()> changed) {
    static constexpr MatchTempo kAll[] = {MatchTempo::Defend, MatchTempo::Balanced,
                                          MatchTempo::Attack};
    const MatchTempo now = match.Known().tempo;
    Choices choices;
    for (const MatchTempo tempo : kAll)
        choices.push_back({MatchWords::Name(tempo), false});
    const MatchSetup& setup = match.Setup();
    const PitchKits kits = PitchKits::Of(setup.hasTeamCrest ? &setup.teamCrest : nullptr,
                                         setup.hasOpponentCrest ? &setup.opponentCrest : nullptr);
    parent.New<PlanBoard>(now, setup.position ? std::string_view(setup.position->id) : "st",
                          heroNumber, kits.own);
    Switch(parent, choices, 2 - static_cast<int>(now), [&match, changed](int chosen) {
        match.SetTempo(kAll[chosen]);
        changed();
    });
    Label(parent, Type::Note, MatchWords::Note(now), Tone::Quiet);
}

void HeroPanels::WayOff(Element& parent, const LiveMatch& match, std::function<void()> ask) {
    if (!match.CanAskSubstitution()) return;
    Button(Inset(parent), L::T("Попросить замену"), std::move(ask), {.wide = true}).name =
        "ask-off";
}

void HeroPanels::Intensity(Element& parent, LiveMatch& match, std::function<void()> changed) {
    const MatchIntensity now = match.Known().intensity;
    Choices choices;
    for (const MatchIntensity one :
         {MatchIntensity::Slow, MatchIntensity::Normal, MatchIntensity::Fast})
        choices.push_back({MatchWords::Name(one), false});
    SectionHead(parent, L::T("Интенсивность"));
    Switch(parent, choices, static_cast<int>(now), [&match, changed](int chosen) {
        match.SetIntensity(static_cast<MatchIntensity>(chosen));
        changed();
    });
    Label(parent, Type::Note, MatchWords::Note(now), Tone::Quiet);
}
