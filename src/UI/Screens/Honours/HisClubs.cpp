#include "UI/Screens/Honours/HisClubs.h"

#include <algorithm>

#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Career.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

namespace {

struct Stay {
    std::string clubId;
    int first = 0, last = 0;  // seasons
    int64_t fee = 0;          // paid for him
};

std::vector<Stay> StaysOf(const Career& career) {
    const CareerState& state = career.state;
    // Who stopped in the middle of a season has it in his history; who did in the summer has not
    // begun the next one.
    const bool told = !state.history.empty() && state.history.back().season == state.season;
    const int last = state.season - (career.hero.retired && !state.history.empty());
    std::vector<Stay> stays;
    const auto add = [&](const std::string& clubId, int season, int64_t fee) {
        if (clubId.empty()) return;
        if (stays.empty() || stays.back().clubId != clubId)
            stays.push_back({.clubId = clubId, .last = season});
        stays.back().first = season;
        if (fee < 1) return;
        const auto next = std::find_if(stays.rbegin(), stays.rend(),
                                       [](const Stay& later) { return later.fee > 0; });
        if (next != stays.rend() && next->clubId == clubId && next->fee == fee)
            next->fee = 0;  // back from a loan, he cost it nothing more
        stays.back().fee = fee;
    };
    const auto addBefore = [&](const std::vector<std::string>& clubs, int season,
                               const std::string& owner) {
        for (size_t i = clubs.size(); i-- > 0;)
            add(clubs[i], season, clubs[i] == owner ? state.joinFee : 0);
    };
    if (!told) {
        const bool onLoan = LoanContractService::OnLoan(state);  // his own club has paid for him
        add(state.clubId, last, onLoan ? 0 : state.joinFee);
        addBefore(state.clubsBefore, last, state.loanParent.clubId);
    }
    for (size_t i = state.history.size(); i-- > 0;) {
        const SeasonRecord& season = state.history[i];
        add(season.clubId, season.season, season.joinFee);
        addBefore(season.clubsBefore, season.season, {});
    }
    return stays;
}

std::string When(const Stay& stay, bool now, const std::string& lender) {
    const std::string first = SeasonService::SeasonLabel(stay.first);
    std::string when = now ? std::string(L::T("Сейчас"))
                       : stay.first == stay.last
                           ? L::F("Сезон {0}", first)
                           : L::F("Сезоны {0}–{1}", first, SeasonService::SeasonLabel(stay.last));
    if (now && !lender.empty()) return L::T("Аренда") + " · " + L::F("Родной клуб: {0}", lender);
    if (stay.fee > 0) when += " · " + L::F("за {0}", Money::Format(stay.fee));
    return when;
}

}  // namespace

void AddHisClubs(Element& body, const Career& career, size_t most) {
    Element& slabs = Slabs(body);
    slabs.AddClass("his-clubs");
    const std::vector<Stay> stays = StaysOf(career);
    const std::string lender = LoanContractService::OnLoan(career.state)
                                   ? career.World().ClubName(career.state.loanParent.clubId)
                                   : std::string();
    for (size_t i = 0; i < stays.size() && i < most; ++i)
        ClubSlab(slabs, career.World(), stays[i].clubId, SlabSize::Row,
                 {.line = When(stays[i], i == 0 && !career.hero.retired, lender)});
}
