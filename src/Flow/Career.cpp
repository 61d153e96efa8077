#include "Flow/Career.h"

#include <utility>

#include "Platform/Text.h"
#include "Save/SaveService.h"

void Career::Save() {
    if (saves) saves->Save();
}
void Career::SaveSoon() {
    if (saves) saves->SaveSoon();
}

void Career::Tell(ReportLine line) {
    if (!line.text.empty()) state.thisWeek.lines.push_back(std::move(line));
}
void Career::Tell(const std::vector<ReportLine>& lines) {
    for (const ReportLine& line : lines)
        Tell(line);
}

static void AddLines(std::vector<ReportLine>& report, LineKind kind, std::string_view text,
                     LineTone tone) {
    for (std::string& line : Text::Split(text, '\n'))
        if (!line.empty()) report.push_back({kind, tone, std::move(line)});
}

void Career::Tell(LineKind kind, std::string_view text, LineTone tone) {
    AddLines(state.thisWeek.lines, kind, text, tone);
}

void Career::ShowReport() {
    state.lastReport = std::exchange(state.thisWeek.lines, {});
}

void Career::AddToReport(LineKind kind, std::string_view text, LineTone tone) {
    AddLines(state.lastReport, kind, text, tone);
}
