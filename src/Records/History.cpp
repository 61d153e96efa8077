#include "Records/History.h"

#include <utility>

#include "Platform/Lists.h"
#include "Records/SeasonReport.h"

static constexpr std::pair<ClubTrophy, bool SeasonRecord::*> kFlags[] = {
    {ClubTrophy::Title, &SeasonRecord::champion},
    {ClubTrophy::NationalCup, &SeasonRecord::nationalCup},
    {ClubTrophy::LeagueCup, &SeasonRecord::leagueCup},
    {ClubTrophy::SuperCup, &SeasonRecord::superCup},
    {ClubTrophy::ContinentalSuperCup, &SeasonRecord::continentalSuperCup},
    {ClubTrophy::ContinentalCup, &SeasonRecord::continentalCup},
};

bool SeasonRecord::With(const std::string& club) const {
    return club == clubId || Contains(clubsBefore, club);
}

void SeasonRecord::Take(std::vector<TrophyWon> won) {
    trophies = std::move(won);
    for (const TrophyWon& one : trophies) {
        for (const auto& [trophy, flag] : kFlags)
            if (one.trophy == trophy) this->*flag = true;
        if (one.trophy == ClubTrophy::ContinentalCup) continentalCupId = one.competitionId;
    }
}

std::vector<TrophyWon> SeasonRecord::Trophies() const {
    if (!trophies.empty()) return trophies;
    std::vector<TrophyWon> won;
    for (const auto& [trophy, flag] : kFlags)
        if (this->*flag)
            won.push_back({trophy, clubId, countryId,
                           trophy == ClubTrophy::Title            ? leagueId
                           : trophy == ClubTrophy::ContinentalCup ? continentalCupId
                                                                  : std::string()});
    return won;
}

int SeasonRecord::Won(ClubTrophy trophy) const {
    return TrophiesThat([trophy](const TrophyWon& won) { return won.trophy == trophy; });
}

bool SeasonRecord::WonHere(ClubTrophy trophy) const {
    return TrophiesThat([&](const TrophyWon& won) {
               return won.trophy == trophy && won.clubId == clubId;
           }) > 0;
}

int SeasonRecord::CupsWon() const {
    return TrophiesThat([](const TrophyWon& won) { return won.trophy != ClubTrophy::Title; });
}

bool SeasonRecord::HasTrophy() const {
    return champion || promoted || nationalCup || continentalCup ||
           FirstOf(kSeasonAwards, [this](const SeasonAward& award) { return this->*award.won; });
}
