#include "Flow/SeasonEnd/Honours.h"

#include "Context/LeagueIds.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/SponsorService.h"
#include "Flow/Career.h"
#include "Flow/Honours/Trophies.h"
#include "Flow/LastSeason.h"
#include "Flow/Money.h"
#include "Flow/SeasonEnd/Closing.h"
#include "Flow/SeasonEnd/Report.h"
#include "Hero/NationalTrustService.h"
#include "Hero/TrustService.h"
#include "Hero/XpLedger.h"
#include "Honours/AwardBarService.h"
#include "Honours/AwardCalendar.h"

namespace GameFlow {

namespace {

int LeagueXp(const Career& career, const Closing& season) {
    constexpr int kUsual = 3;
    return AwardBarService::LeagueAwardXp(career.content.balance.xpAwardBonus,
                                          season.country ? season.country->prestige : kUsual);
}

// ---- Lines ----

std::string WonLine(const WorldContext& world, const TrophyWon& won, const std::string& clubId) {
    if (won.clubId != clubId)
        return L::F("Ещё с клубом «{0}»: {1}.", world.ClubName(won.clubId),
                    SeasonReportBuilder::NameOf(won));
    switch (won.trophy) {
        case ClubTrophy::Title:
            return L::F("Титул: {0}!", world.DivisionName(won.competitionId));
        case ClubTrophy::NationalCup:
            return L::T("Кубок страны выигран.");
        case ClubTrophy::LeagueCup:
            return L::T("Кубок лиги выигран.");
        case ClubTrophy::SuperCup:
            return L::T("Суперкубок страны выигран.");
        case ClubTrophy::ContinentalSuperCup:
            return L::T("Суперкубок Европы выигран.");
        default:
            return L::F("{0} — трофей ваш.", SeasonReportBuilder::NameOf(won));
    }
}

// Both championships of a year are one sentence: who won which stands with his club.
void ListTrophies(Career& career, const Closing& season) {
    std::string before;
    for (const TrophyWon& won : season.record.trophies) {
        std::string line = WonLine(career.World(), won, season.record.clubId);
        if (line != before) TellSeason(career, ReportBlock::Honours, line);
        before = std::move(line);
    }
}

// The week's report tells of them already.
void ListAwards(Career& career, const Closing& season) {
    const SeasonRecord& record = season.record;
    SeasonReport::Block& block = BlockOf(career, ReportBlock::Honours);
    const auto won = [&](bool is, std::string_view text) {
        if (is) block.Line(text);
    };
    won(record.goldenBoot,
        L::F("Золотая бутса дивизиона: {0}.", Plural::Goals(season.league.goals)));
    won(record.assistCrown,
        L::F("Лучший ассистент дивизиона: {0}.", Plural::Assists(season.league.assists)));
    won(record.ballonDor, L::T("Золотой мяч — твой."));
    won(record.leaguePlayerOfSeason, L::T("Игрок сезона чемпионата."));
    won(record.youngPlayer, L::T("Лучший молодой игрок."));
    won(record.defenderOfSeason,
        L::F("Лучший защитник дивизиона: за чемпионат выиграл мяч в обороне {0}.",
             Plural::Times(season.league.tackles)));
    won(record.europeanShoe, L::T("Золотая бутса Европы."));
    if (record.teamOfSeason) block.Pair(L::T("Сборная сезона"), career.hero.FullName(), true);
    for (const std::string& line : season.awards.others)
        BlockOf(career, ReportBlock::Best).Line(line);
    if (CareerEnds(career)) return;
    const Date ceremony = AwardCalendar::BallonDorDate(SeasonService::Year(record.season + 1));
    block.Line(L::F("Церемония Золотого мяча: {0}.", SeasonDate::Of(ceremony).DayMonth()));
}

// ---- Cards ----

class HonourCards {
public:
    HonourCards(Career& career, const Closing& season)
        : career(career),
          season(season),
          record(season.record),
          config(career.content.balance),
          leagueXp(LeagueXp(career, season)) {}

    void Add() {
        AddPersonal();
        if (record.teamOfSeason) AddTeam();
        AddTrophies();
        if (!record.teamOfSeason) AddTeam();
    }

private:
    struct Card {
        int xpWeight = 0;
        int figure = 0;
        std::vector<AwardCandidate> race = {};
        bool personal = true, spectator = false;
        TrophyWon won = {};
    };
    void Hand(bool won, SeasonPrize prize, const Card& card) {
        if (!won) return;
        SeasonReport::Award award;
        award.prize = prize;
        award.personal = card.personal;
        award.spectator = card.spectator;
        award.xpWeight = card.xpWeight;
        award.figure = card.figure;
        award.won = card.won;
        if (card.race.size() > 1) award.race = card.race;
        SeasonReportBuilder::TellAward(award, record, career.World());
        ReportDraft(career).awards.push_back(std::move(award));
    }

    void AddPersonal() {
        const CareerTotals& totals = season.league;
        const SeasonAwards& awards = season.awards;
        Hand(record.europeanShoe, SeasonPrize::EuropeanShoe, {config.xpAwardBonus});
        Hand(record.leaguePlayerOfSeason, SeasonPrize::LeaguePlayer,
             {record.ballonDor ? 0 : leagueXp, 0, awards.leagueRace});
        Hand(record.goldenBoot, SeasonPrize::DivisionBoot,
             {leagueXp, totals.goals, awards.scorerRace});
        Hand(record.assistCrown, SeasonPrize::Playmaker,
             {leagueXp, totals.assists, awards.assistRace});
        Hand(record.defenderOfSeason, SeasonPrize::Defender,
             {0, totals.tackles, awards.defenderRace});
        Hand(record.youngPlayer, SeasonPrize::YoungPlayer,
             {config.xpAwardBonus, career.hero.ageYears});
    }

    void AddTeam() {
        const bool his = record.teamOfSeason;
        Hand(!record.seasonTeam.empty(), SeasonPrize::SeasonTeam,
             {.xpWeight = his ? AwardBarService::SeasonTeamXp(leagueXp, config) : 0,
              .personal = true,
              .spectator = !his});
    }

    void AddTrophies() {
        const auto hand = [this](ClubTrophy trophy, SeasonPrize prize, int xpWeight) {
            for (const TrophyWon& won : record.trophies)
                Hand(won.trophy == trophy, prize,
                     {.xpWeight = xpWeight, .personal = false, .won = won});
        };
        hand(ClubTrophy::ContinentalCup, SeasonPrize::ContinentalCup, config.xpCupBonus);
        hand(ClubTrophy::Title, SeasonPrize::Title, config.xpTitleBonus);
        hand(ClubTrophy::NationalCup, SeasonPrize::NationalCup, config.xpCupBonus);
    }

    Career& career;
    const Closing& season;
    const SeasonRecord& record;
    const BalanceConfig& config;
    const int leagueXp;
};

}  // namespace

void ListHonours(Career& career, Closing& season) {
    ListTrophies(career, season);
    ListAwards(career, season);
    HonourCards(career, season).Add();
    SeasonReport& report = ReportDraft(career);
    report.ballonDorTop = season.record.ballonDorTop;
    report.seasonTeam = season.record.seasonTeam;
}

// ---- Money ----

void PayHonours(Career& career, Closing& season) {
    TellSeason(career, ReportBlock::Honours, PayTrophyBonus(career, season.record.trophies));
}

// ---- Experience ----

// What the cards are worth, and what has none among them.
static int HonoursXp(Career& career, const SeasonRecord& record) {
    const BalanceConfig& config = career.content.balance;
    int xp = record.ballonDor * config.xpBallonDorBonus +
             record.Won(ClubTrophy::LeagueCup) * config.xpCupBonus;
    for (const SeasonReport::Award& award : ReportDraft(career).awards)
        xp += award.xpWeight;
    return AwardBarService::AgedTrophyXp(xp, career.hero.ageYears, config);
}

// The golden ball's part is kept for its ceremony.
void LearnFromHonours(Career& career, Closing& season) {
    const int all = HonoursXp(career, season.record);
    SeasonRecord& record = career.state.history.back();
    record.ballonDorXp = ReportDraft(career).AssignAwardXp(
        all, record.ballonDor ? career.content.balance.xpBallonDorBonus : 0);
    record.awardXpRecorded = true;
    const int xp = all - record.ballonDorXp;
    if (xp < 1) return;
    career.hero.xp += xp;
    XpLedger::Note("большие матчи сезона", xp);
    TellSeason(career, ReportBlock::OwnSeason, L::F("Опыт больших матчей: +{0:N0} XP.", xp));
}

// ---- Everybody is proud ----

void CelebrateHonours(Career& career, Closing& season) {
    const SeasonRecord& record = season.record;
    const bool his = record.ballonDor || record.leaguePlayerOfSeason || record.europeanShoe ||
                     record.youngPlayer || record.goldenBoot || record.assistCrown;
    if (!his && !record.champion && !record.continentalCup) return;
    // What he has won elsewhere is nothing to his new club.
    const bool stays = record.clubId == career.state.clubId;
    if (his || (stays &&
                (record.WonHere(ClubTrophy::Title) || record.WonHere(ClubTrophy::ContinentalCup))))
        TrustService::AfterTrophy(career.state, career.content.balance);
    NationalTrustService::AfterTrophy(career.data.national, career.content.balance);
    const int64_t net = PayEndorsement(
        career, SponsorService::TrophyMoneyGross(career.hero, career.content.sponsors),
        season.country);
    if (net < 1) return;
    TellSeason(career, ReportBlock::OwnSeason,
               L::F("Бренды поздравили с трофеем: {0}.", Money::Format(net)));
}

}  // namespace GameFlow
