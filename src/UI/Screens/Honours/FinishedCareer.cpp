#include "UI/Screens/Honours/FinishedCareer.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Core/StoreLinks.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/SeasonEnd/Ending.h"
#include "Honours/CareerLegacy.h"
#include "Platform/Text.h"
#include "Records/Hall.h"
#include "Season/NationsLeagueService.h"
#include "Season/NationsService.h"
#include "UI/Art/ChallengeMedal.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Honours/Challenges.h"

// ---- Trophies ----

// On other continents nobody wins a European cup.
static bool AlwaysInEurope(const std::vector<std::string>& clubIds, const WorldDef& world) {
    return std::all_of(clubIds.begin(), clubIds.end(), [&](const std::string& id) {
        const CountryDef* country = world.CountryOfClub(id);
        return country && country->confederation == Confederation::Uefa;
    });
}

// Of a career in the hall nobody knows the seasons any more.
static std::vector<WonTrophy> TrophiesOf(const CareerVerdict::Tally& tally, bool europe,
                                         const StableList<SeasonRecord>& seasons = {}) {
    using enum TrophyKind;
    const struct {
        TrophyKind kind;
        const char* name;
        bool gold;
        int count;
    } kinds[] = {
        {GoldenBall, "Золотой мяч", true, tally.ballonDors},
        {Cup, europe ? "Еврокубок" : "Континентальный кубок", true, tally.continentalCups},
        {Cup, "Чемпионство", true, tally.titles},
        {Cup, "Кубок страны", false, tally.nationalCups},
        {Cup, "Кубок лиги", false, tally.leagueCups},
        {Cup, "Суперкубок", false, tally.superCups},
    };
    std::vector<WonTrophy> trophies;
    for (const auto& one : kinds)
        if (one.count > 0)
            trophies.push_back({one.kind, std::string(L::T(one.name)), one.count, one.gold});
    std::array awards = kSeasonAwards;  // in the order in which they are handed over
    std::sort(awards.begin(), awards.end(),
              [](const SeasonAward& a, const SeasonAward& b) { return a.prize < b.prize; });
    for (const SeasonAward& award : awards)
        if (const int count = award.CountIn(seasons); count > 0 && award.prize != SeasonPrize::None)
            trophies.push_back({award.trophy, L::T(award.title), count, award.gold});
    return trophies;
}

namespace {

struct NationalHonours {
    std::vector<std::string> tournaments;  // an id for each
    int tournamentsWon = 0;                // older careers didn't keep which
    int leagues = 0;
};

}  // namespace

// What he won with his country comes before what he won with clubs, a world cup first.
static void AddNational(std::vector<WonTrophy>& trophies, const NationalHonours& honours,
                        const CountryDef* country) {
    std::vector<WonTrophy> national;
    const auto add = [&national](std::string name, int count) {
        if (count > 0) national.push_back({TrophyKind::Cup, std::move(name), count, true});
    };
    int unnamed = honours.tournamentsWon;
    for (const NationsService::TournamentDef& def : NationsService::All()) {
        const auto won = std::count(honours.tournaments.begin(), honours.tournaments.end(), def.id);
        add(NationsService::NameOf(def), static_cast<int>(won));
        unnamed -= static_cast<int>(won);
    }
    add(Text::UpperFirst(L::T("турнир со сборной")), unnamed);
    if (country) add(NationsLeagueService::Name(country->confederation), honours.leagues);
    const bool ball = !trophies.empty() && trophies.front().kind == TrophyKind::GoldenBall;
    trophies.insert(trophies.begin() + ball, national.begin(), national.end());
}

void PaintTrophy(Element& host, const WonTrophy& trophy) {
    if (trophy.medal > 0) {
        host.New<ChallengeMedal>(trophy.medal);
        return;
    }
    host.New<SeasonTrophyArt>(trophy.gold ? "season-trophy" : "season-trophy season-trophy--silver")
        .SetKind(trophy.kind);
}

static void AddChallenge(std::vector<WonTrophy>& trophies, const std::string& id, int medal) {
    if (medal > 0) trophies.push_back({.name = Challenges::HallLine(id, medal), .medal = medal});
}

// ---- Summaries ----

FinishedCareer Summary(const Career& career) {
    const PlayerState& hero = career.hero;
    const CareerState& state = career.state;
    const NationalState& national = career.data.national;
    const PositionDef* position = GameFlow::PlayerPosition(career);
    const CareerVerdict::Result verdict = GameFlow::VerdictOf(career);
    FinishedCareer summary;
    summary.firstName = hero.firstName;
    summary.lastName = hero.lastName;
    if (position) summary.position = position->shortName;
    summary.clubId = CareerLegacy::MainClub(state);
    summary.clubName = career.World().ClubName(summary.clubId);
    summary.seasons = std::max(1, static_cast<int>(state.history.size()));
    summary.age = hero.ageYears;
    summary.peak = GameFlow::HeroOvr(career);
    for (const SeasonRecord& season : state.history)
        summary.peak = std::max(summary.peak, season.ovr);
    summary.clubIds = CareerLegacy::Clubs(state);
    summary.rank = verdict.rank;
    summary.verdict = verdict.title;
    summary.matches = hero.totals.matches;
    summary.goals = hero.totals.goals;
    summary.assists = hero.totals.assists;
    summary.caps = national.caps;
    summary.nationalGoals = national.goals;
    summary.trophies =
        TrophiesOf(CareerVerdict::Collect(hero, state, national),
                   AlwaysInEurope(summary.clubIds, career.content.world), state.history);
    AddNational(summary.trophies,
                {national.WonTournaments(), national.tournamentsWon, national.nationsLeagueTitles},
                GameFlow::HomeCountry(career));
    AddChallenge(summary.trophies, state.challengeId, state.challengeMedal);
    return summary;
}

std::string ClubOf(const HallEntry& entry, const std::string& id, const WorldDef& world) {
    if (world.TryGetClub(id)) return WorldContext{&world, nullptr}.ClubName(id);
    return id == entry.clubId ? entry.clubName : "";
}

FinishedCareer Summary(const HallEntry& entry, const WorldDef& world) {
    FinishedCareer summary;
    summary.firstName = entry.firstName;
    summary.lastName = entry.lastName;
    summary.clubId = entry.ShirtClubId();
    summary.clubName = ClubOf(entry, summary.clubId, world);
    summary.clubIds = entry.clubIds;
    summary.seasons = std::max(1, entry.seasons);
    summary.age = entry.ageAtEnd;
    // Kept as a number, the rank speaks the language of today.
    const bool known = entry.rank >= 0 && entry.rank <= static_cast<int>(CareerRank::Legend);
    if (known) summary.rank = static_cast<CareerRank>(entry.rank);
    summary.verdict = known || entry.rankTitle.empty()
                          ? CareerVerdict::TitleOf(summary.rank, entry.challengeMedal)
                          : entry.rankTitle;
    summary.matches = entry.matches;
    summary.goals = entry.goals;
    summary.assists = entry.assists;
    summary.caps = entry.caps;
    CareerVerdict::Tally tally;
    tally.ballonDors = entry.ballonDors;
    tally.titles = entry.titles;
    tally.nationalCups = entry.nationalCups;
    tally.continentalCups = entry.continentalCups;
    tally.leagueCups = entry.leagueCups;
    tally.superCups = entry.superCups;
    summary.trophies = TrophiesOf(tally, AlwaysInEurope(summary.clubIds, world));
    AddNational(summary.trophies,
                {entry.tournaments, entry.tournamentsWon, entry.nationsLeagueTitles},
                world.FindCountry(entry.countryId));
    AddChallenge(summary.trophies, entry.challengeId, entry.challengeMedal);
    return summary;
}

// ---- To be shared ----

static std::string NationalText(const FinishedCareer& career) {
    const std::string matches = Plural::Matches(career.caps);
    return career.nationalGoals
               ? L::F("За сборную: {0}, {1}", matches, Plural::Goals(*career.nationalGoals))
               : L::F("{0} за сборную", matches);
}

std::string TextOf(const FinishedCareer& career) {
    std::string who = Text::FullName(career.firstName, career.lastName);
    if (!career.position.empty()) who += " (" + career.position + ")";
    if (!career.clubName.empty()) who += " · " + career.clubName;
    std::vector<std::string> lines = {"BRISOLA · " + std::string(L::T("КАРТОЧКА КАРЬЕРЫ")), who,
                                      career.verdict};
    const std::string peak =
        career.peak > 0 ? L::F("Пик OVR: {0}", career.peak) + " · " : std::string();
    lines.push_back(peak + Plural::Seasons(career.seasons));
    lines.push_back(Plural::Matches(career.matches) + " · " + Plural::Goals(career.goals) + " · " +
                    Plural::Assists(career.assists));
    if (career.caps > 0) lines.push_back(NationalText(career));
    std::vector<std::string> trophies;
    for (const WonTrophy& trophy : career.trophies)
        trophies.push_back(trophy.count > 1 ? trophy.name + " ×" + std::to_string(trophy.count)
                                            : trophy.name);
    if (!trophies.empty()) lines.push_back(L::F("Трофеи: {0}", Text::Join(trophies, ", ")));
    if (const std::string link = StoreLinks::Address(); !link.empty()) lines.push_back(link);
    return Text::Join(lines, "\n");
}

void SendText(const FinishedCareer& career) {
    if (StoreLinks::ShareCustom(TextOf(career), std::string(L::T("Отправить текст"))))
        Parts::Toast(L::T("Скопировано для Discord / Telegram"));
}
