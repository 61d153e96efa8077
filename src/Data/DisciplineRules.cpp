#include "Data/DisciplineRules.h"

// A mark costs nothing when it is reached too late in the season.
static int EnglishBans(int before, int after, int leagueMatchesPlayed) {
    constexpr int kAnyTime = 1000;
    constexpr struct {
        int yellows, untilMatch, ban;
    } kMarks[] = {{5, 19, 1}, {10, 32, 2}, {15, kAnyTime, 3}};
    int bans = 0;
    for (const auto& mark : kMarks)
        if (before < mark.yellows && after >= mark.yellows &&
            leagueMatchesPlayed <= mark.untilMatch)
            bans += mark.ban;
    return bans;
}

static int ItalianBans(int yellows) {
    if (yellows >= 19) return yellows - 14;
    return yellows >= 17 ? 4 : yellows >= 14 ? 3 : yellows >= 10 ? 2 : yellows >= 5 ? 1 : 0;
}

// The first five cost one match, the next five two, and so on.
static int GrowingBans(int before, int after, int unit) {
    int bans = 0;
    for (int step = unit < 1 ? after : before / unit + 1; unit >= 1 && step <= after / unit; ++step)
        bans += step;
    return bans;
}

int DisciplineRules::LeagueBans(int before, int after, int leagueMatchesPlayed,
                                int growingUnit) const {
    if (after <= before) return 0;
    switch (league) {
        case LeagueScale::England:
            return EnglishBans(before, after, leagueMatchesPlayed);
        case LeagueScale::EveryFive:
            return after / 5 - before / 5;
        case LeagueScale::Italy:
            return ItalianBans(after) - ItalianBans(before);
        case LeagueScale::Growing:
            break;
    }
    return GrowingBans(before, after, growingUnit);
}

int DisciplineRules::CupBans(int yellows) const {
    return cupEvery < 1 ? 0 : yellows / cupEvery;
}

int DisciplineRules::StraightRedBan(bool denial, int otherwise) const {
    if (denial) return DenialBan;
    return seriousFoulBan >= 1 ? seriousFoulBan : otherwise;
}
