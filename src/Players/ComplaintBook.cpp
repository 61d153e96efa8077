#include "Players/ComplaintBook.h"

#include <fmt/format.h>

#include "Flow/Career.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"

void ComplaintBook::Did(std::string_view deed) {
    constexpr size_t kRemembered = 6;
    lately.emplace(lately.begin(), deed);
    if (lately.size() > kRemembered) lately.pop_back();
}

static std::string Moment(const CareerState& state, const std::vector<std::string>& lately) {
    return fmt::format("season {}, week {}, {} weeks of summer left, at {}{}; last he {}",
                       state.season, state.week, state.offseasonWeeksLeft, state.clubId,
                       state.loanParent.clubId.empty() ? "" : " on loan",
                       Text::Join(lately, ", before "));
}

void ComplaintBook::Expect(const Career& career, bool holds, std::string_view what,
                           const std::string& detail) {
    if (holds || FirstOf(complaints, [&](const Complaint& one) { return one.what == what; }))
        return;
    complaints.push_back({std::string(what), detail, Moment(career.state, lately)});
}

void ComplaintBook::ExpectWhatIsAlwaysTrue(Career& career) {
    for (const Truth& truth : AlwaysTrue()) {
        const std::string wrong = truth.wrong(career, memory);
        Expect(career, wrong.empty(), truth.otherwise, wrong);
    }
}
