#include "UI/Screens/Match/ShootoutKicks.h"

#include <algorithm>

#include "Season/KnockoutService.h"
#include "UI/Screens/Match/LiveMatch.h"

using KnockoutService::Kick;

static std::vector<Kick> ToldKicks(const LiveMatch& match, bool own) {
    std::vector<Kick> kicks;
    const MatchEngine& engine = match.Engine();
    if (!engine.shootout) return kicks;
    const std::vector<Kick>& all = engine.shootout->Result().kicks;
    const size_t told = std::min(all.size(), static_cast<size_t>(match.Known().kicks));
    for (size_t i = 0; i < told; ++i)
        if ((all[i].home == engine.PenaltiesTeamFirst) == own) kicks.push_back(all[i]);
    return kicks;
}

int ShootoutKicks::Goals(const LiveMatch& match, bool own) {
    const std::vector<Kick> kicks = ToldKicks(match, own);
    return static_cast<int>(
        std::count_if(kicks.begin(), kicks.end(), [](const Kick& kick) { return kick.scored; }));
}

void ShootoutKicks::Show(Element& parent, const LiveMatch& match, bool own, int places) {
    const std::vector<Kick> kicks = ToldKicks(match, own);
    const std::optional<PendingMoment>& asked = match.Engine().CurrentMoment;
    const bool heroNext =
        own && asked && asked->penalty && asked->penalty->shootout &&
        match.Known().kicks == static_cast<int>(match.Engine().shootout->Result().kicks.size());
    Element& row = parent.New("match-kicks");
    row.SetRole("img");
    row.SetSpokenName(std::to_string(Goals(match, own)));
    const size_t next = kicks.size() + (heroNext ? 1 : 0), wanted = static_cast<size_t>(places);
    const size_t first = wanted > 0 && next > wanted ? next - wanted : 0;
    for (size_t i = first; i < std::max(next, wanted); ++i) {
        Element& mark = row.New("match-kick");
        if (i < kicks.size()) {
            mark.AddClass(kicks[i].scored ? "match-kick--in" : "match-kick--missed");
            mark.ToggleClass("match-kick--hero", kicks[i].byPlayer);
        } else {
            mark.ToggleClass("match-kick--now", i < next);
        }
    }
}
