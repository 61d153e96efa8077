// What happens to clubs over the years: form, fortune and money.
#pragma once

#include <string>

#include "Platform/Record.h"

struct ClubForm {
    std::string clubId;
    float strengthDelta = 0;  // added to the strength the club is defined with
    RECORD(ClubForm, clubId, strengthDelta)
};

namespace ClubFortuneService {
enum class Kind { None, NewOwner, GoldenGeneration, FinancialCrisis, Rebuild };
ENUM_NAMES(Kind, None, NewOwner, GoldenGeneration, FinancialCrisis, Rebuild)
}  // namespace ClubFortuneService

struct ClubFortune {
    std::string clubId;
    ClubFortuneService::Kind kind = ClubFortuneService::Kind::None;
    int season = 0;
    RECORD(ClubFortune, clubId, kind, season)
};

enum class ClubFinanceLevel { Normal, Crisis, Modest, Rich, NewOwner };
ENUM_NAMES(ClubFinanceLevel, Normal, Crisis, Modest, Rich, NewOwner)

enum class ClubFinanceReason {
    None,
    Relegated,
    Promoted,
    EuroCup,
    Champion,
    OwnerArrived,
    OwnerLeft,
    Crisis,
    HeroSale,
    Drift
};
ENUM_NAMES(ClubFinanceReason, None, Relegated, Promoted, EuroCup, Champion, OwnerArrived, OwnerLeft,
           Crisis, HeroSale, Drift)

struct ClubFinance {
    std::string clubId;
    ClubFinanceLevel level = ClubFinanceLevel::Normal;
    int sinceSeason = 0;
    ClubFinanceReason reason = ClubFinanceReason::None;
    int untilSeason = 0;
    int pendingHeroSale = 0;  // the club means to sell the hero
    RECORD(ClubFinance, clubId, level, sinceSeason, reason, untilSeason, pendingHeroSale)
};
