#include "UI/Screens/Match/TaskStrip.h"

#include <algorithm>
#include <utility>

#include "Platform/Toolkit/Toolkit.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/Match/LiveMatch.h"

namespace {

// As the match stands now; what is over stays as it ended.
MatchTask Now(const MatchTask& task, const MatchTaskSnapshot& counts) {
    MatchTask now = task;
    if (task.state == MatchTaskState::Open || task.kind == MatchTaskKind::Rating)
        now.progress = MatchTaskSet::Value(task.kind, counts);
    if (MatchTaskSet::IsLost(task, counts)) now.state = MatchTaskState::Failed;
    return now;
}

float ShareOf(const MatchTask& task) {
    constexpr float kPoor = 5.5f;  // a rating counts from here
    if (task.state != MatchTaskState::Open || MatchTaskSet::IsBinary(task.kind)) return 0;
    const float from = task.kind == MatchTaskKind::Rating ? kPoor : 0;
    return std::clamp((task.progress - from) / std::max(task.bar - from, 0.01f), 0.0f, 1.0f);
}

std::string TextOf(const MatchTask& task) {
    const char* const mark = task.state == MatchTaskState::Done     ? "✓ "
                             : task.state == MatchTaskState::Failed ? "× "
                                                                    : "";
    return mark + MatchTaskText::Short(task);
}

Element& AddChip(Element& strip, const MatchTask& task) {
    Element& chip = strip.New("task-chip t-mini");
    chip.name = "task-" + std::to_string(task.number);
    chip.ToggleClass("task-chip--done", task.state == MatchTaskState::Done);
    chip.ToggleClass("task-chip--failed", task.state == MatchTaskState::Failed);
    chip.NewLabel("fit", TextOf(task));
    chip.New("task-chip__bar").Set(Style::Value, Number(ShareOf(task)));
    return chip;
}

}  // namespace

void TaskStrip::Fill(Element& parent) {
    strip = &parent.New("match-tasks");
    shown.clear();
}

void TaskStrip::Follow(const LiveMatch& match) {
    const KnownMatch& known = match.Known();
    strip->ToggleClass("hidden", !known.entered || known.tasks.Issued() == 0);
    std::vector<MatchTask> tasks;
    std::string now;
    for (const MatchTask* task : known.tasks.Active()) {
        tasks.push_back(Now(*task, known.counts));
        now += TextOf(tasks.back()) + "\n";
    }
    const bool opens = shown.empty();
    if (std::exchange(shown, now) == now) return;
    Toolkit::Renew(*strip, [&] {
        for (const MatchTask& task : tasks) {
            Element& chip = AddChip(*strip, task);
            const bool isNews =
                task.state == MatchTaskState::Done && done.insert(task.number).second;
            if (isNews && !opens) UiMotion::Enter(chip, "task-chip--news");
        }
    });
}
