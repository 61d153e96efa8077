#include "Flow/Career.h"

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

void Career::Tell(LineKind kind, std::string_view text, LineTone tone) {
    while (!text.empty()) {
        const size_t end = std::min(text.find('\n'), text.size());
        Tell({kind, tone, std::string(text.substr(0, end))});
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}
