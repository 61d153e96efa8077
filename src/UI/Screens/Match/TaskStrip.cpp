#include "UI/Screens/Match/TaskStrip.h"

#include <algorithm>
#include <utility>

#include "UI/Screens/Match/LiveMatch.h"

namespace {

// As the match stands now; what is over stays as it ended.
MatchTask Now(const MatchTask& task, const MatchTaskSnapshot& counts) {
    MatchTask now = task;
    if (task.state == MatchTaskState::Open || task.kind == MatchTaskKind::Rating)
        now.progress = MatchTaskSet::Value(task.kind, counts);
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
    if (std::exchange(shown, now) == now) return;
    strip->Clear();
    for (const MatchTask& task : tasks) {
        Element& chip = strip->New("task-chip t-mini");
        chip.ToggleClass("task-chip--done", task.state == MatchTaskState::Done);
        chip.ToggleClass("task-chip--failed", task.state == MatchTaskState::Failed);
        chip.NewLabel("fit", TextOf(task));
        chip.New("task-chip__bar").Set(Style::Value, Number(ShareOf(task)));
    }
    const int before = std::exchange(done, known.tasks.DoneCount());
    strip->ToggleClass("match-tasks--news", done > before);
}
