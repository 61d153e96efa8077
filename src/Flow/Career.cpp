#include "Flow/Career.h"

#include <utility>

#include "Core/Localization.h"
#include "Flow/CareerFact.h"
#include "Save/SaveService.h"

void Career::Save() {
    if (saves) saves->Save();
}
void Career::SaveSoon() {
    if (saves) saves->SaveSoon();
}

void Career::Tell(LineKind kind, std::string text, LineTone tone) {
    ::Tell(state.thisWeek.lines, kind, std::move(text), tone);
}
void Career::Tell(const ReportLines& lines) {
    auto& report = state.thisWeek.lines;
    report.insert(report.end(), lines.begin(), lines.end());
}

void Career::ShowReport() {
    state.lastReport = std::exchange(state.thisWeek.lines, {});
    state.reportLanguage = Localization::Code(Localization::Current());
    ++data.world.heroPress.lastMatch.reports;
}

void Career::AddToReport(LineKind kind, std::string text, LineTone tone) {
    ::Tell(state.lastReport, kind, std::move(text), tone);
}

void GameFlow::Note(const Career& career, const CareerFact& fact) {
    if (career.view) career.view->Hear(fact);
}
