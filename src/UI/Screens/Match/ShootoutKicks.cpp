#include "UI/Screens/Match/ShootoutKicks.h"

#include <algorithm>

#include "UI/Screens/Match/LiveMatch.h"

static std::vector<ShootoutKick> KicksOf(const LiveMatch& match, bool own) {
    std::vector<ShootoutKick> kicks = match.Known().kicks;
    std::erase_if(kicks, [own](const ShootoutKick& kick) { return kick.own != own; });
    return kicks;
}

int ShootoutKicks::Goals(const LiveMatch& match, bool own) {
    const auto& kicks = match.Known().kicks;
    return static_cast<int>(
        std::count_if(kicks.begin(), kicks.end(),
                      [own](const ShootoutKick& kick) { return kick.own == own && kick.scored; }));
}

void ShootoutKicks::Show(Element& parent, const LiveMatch& match, bool own, int places) {
    const std::vector<ShootoutKick> kicks = KicksOf(match, own);
    const bool heroNext = own && match.Known().heroKicksNext;
    Element& row = parent.New("match-kicks");
    row.SetRole("img");
    row.SetSpokenName(std::to_string(Goals(match, own)));
    const size_t next = kicks.size() + (heroNext ? 1 : 0), wanted = static_cast<size_t>(places);
    const size_t first = wanted > 0 && next > wanted ? next - wanted : 0;
    for (size_t i = first; i < std::max(next, wanted); ++i) {
        Element& mark = row.New("match-kick");
        if (i < kicks.size()) {
            mark.AddClass(kicks[i].scored ? "match-kick--in" : "match-kick--missed");
            mark.ToggleClass("match-kick--hero", kicks[i].byHero);
        } else {
            mark.ToggleClass("match-kick--now", i < next);
        }
    }
}
