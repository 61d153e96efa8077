// In the order in which the report of a past season lists them.
#include "Data/AchievementDef.h"
#include "Records/History.h"
#include "Records/SeasonReport.h"

using enum AchievementMetric;

const std::array<SeasonAward, 8> kSeasonAwards = {{
    {&SeasonRecord::ballonDor, SeasonPrize::None, BallonDors, TrophyKind::GoldenBall, true, "",
     "Золотой мяч", "Золотой мяч", "Золотой мяч", 0, "ЗОЛОТОЙ МЯЧ", 0},
    {&SeasonRecord::europeanShoe, SeasonPrize::EuropeanShoe, EuropeanShoes, TrophyKind::GoldenBoot,
     true, "◉", "Золотая бутса Европы", "Золотая бутса Европы", "золотая бутса Европы", 2,
     "БУТСА ЕВРОПЫ", 2},
    {&SeasonRecord::leaguePlayerOfSeason, SeasonPrize::LeaguePlayer, PlayerOfSeasonAwards,
     TrophyKind::Player, true, "◆", "Игрок сезона", "Игрок сезона", "игрок сезона", 1,
     "ИГРОК СЕЗОНА", 3, "ЛУЧШИЕ ИГРОКИ ДИВИЗИОНА", RaceMetric::Full},
    {&SeasonRecord::goldenBoot, SeasonPrize::DivisionBoot, GoldenBoots, TrophyKind::GoldenBoot,
     true, "◉", "Золотая бутса дивизиона", "Бомбардир дивизиона", "золотая бутса", 7,
     "ЗОЛОТАЯ БУТСА", 5, "БОМБАРДИРЫ ДИВИЗИОНА", RaceMetric::Goals},
    {&SeasonRecord::assistCrown, SeasonPrize::Playmaker, AssistCrowns, TrophyKind::Playmaker, false,
     "◇", "Лучший ассистент", "Лучший ассистент", "лучший ассистент", 8, "АССИСТЕНТ", 7,
     "АССИСТЕНТЫ ДИВИЗИОНА", RaceMetric::Assists},
    {&SeasonRecord::youngPlayer, SeasonPrize::YoungPlayer, YoungPlayerAwards,
     TrophyKind::YoungPlayer, false, "▲", "Лучший молодой игрок", "Молодой игрок года",
     "лучший молодой", 3, "МОЛОДОЙ ГОДА", 8},
    {&SeasonRecord::defenderOfSeason, SeasonPrize::Defender, DefenderAwards, TrophyKind::Defender,
     false, "⛨", "Лучший защитник", "Лучший защитник", "лучший защитник", 4, "ЛУЧШИЙ ЗАЩИТНИК", 6,
     "ЛУЧШИЕ ЗАЩИТНИКИ ДИВИЗИОНА", RaceMetric::Rating},
    {&SeasonRecord::teamOfSeason, SeasonPrize::SeasonTeam, TeamOfSeasonAwards,
     TrophyKind::SeasonTeam, false, "◆", "Сборная сезона", "Сборная сезона", "сборная сезона", 5,
     "СБОРНАЯ СЕЗОНА", 10},
}};
