#include "Deals/ContractClauseService.h"

#include <algorithm>
#include <utility>

#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/ContractValueService.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Season/SeasonService.h"

namespace ContractClauseService {

using SeasonService::ClubMove;

// ---- A new season ----

namespace {

double Percent(int percent) {
    return static_cast<double>(percent) / 100;
}

int64_t NewSeasonWage(const ContractTerms& terms, ClubMove move, const BalanceConfig& config) {
    double grown =
        (1 + Percent(std::max(0, terms.wageRisePercent))) * static_cast<double>(terms.wagePerWeek);
    if (move == ClubMove::Promoted && terms.promotionRaise)
        grown *= 1 + Percent(config.promotionRaisePercent);
    else if (move == ClubMove::Relegated && terms.relegationCut)
        grown *= 1 - Percent(config.relegationCutPercent);
    return std::max(ContractValueService::WageFloor(terms.wagePerWeek, config),
                    RoundToInt64(grown));
}

std::string Reason(const ContractTerms& terms, ClubMove move) {
    if (move == ClubMove::Promoted && terms.promotionRaise)
        return L::T("клуб вышел дивизионом выше");
    if (move == ClubMove::Relegated && terms.relegationCut) return L::T("клуб вылетел");
    return L::F("рост {0}% в год", terms.wageRisePercent);
}

}  // namespace

std::string ApplyNewSeason(CareerState& career, ClubMove move, const BalanceConfig& config) {
    if (career.contractSeasonsLeft < 1) return {};
    const int64_t before = std::exchange(career.wagePerWeek, NewSeasonWage(career, move, config));
    if (career.wagePerWeek == before) return {};
    return L::F("Зарплата по контракту: {0} → {1} ({2}).", Money::Format(before),
                Money::Format(career.wagePerWeek), Reason(career, move));
}

std::string Describe(const RoleTerms& terms, const BalanceConfig& config) {
    std::string text;
    const auto add = [&](bool holds, const char* clause, int percent) {
        if (holds) Text::AddPart(text, L::F(clause, percent), ", ");
    };
    add(terms.wageRisePercent > 0, "+{0}% в год", terms.wageRisePercent);
    add(terms.promotionRaise, "+{0}% при выходе", config.promotionRaisePercent);
    add(terms.relegationCut, "−{0}% при вылете", config.relegationCutPercent);
    return text;
}

// ---- Bonuses ----

int64_t MatchMoney(int goals, int assists, const CareerState& career) {
    return career.goalBonus * goals + career.assistBonus * assists + career.matchBonus;
}

int AwardUnits(const SeasonRecord& season, const BalanceConfig& config) {
    return (season.teamOfSeason ? config.awardBonusSeasonTeam : 0) +
           (season.goldenBoot ? config.awardBonusScorerCrown : 0) +
           (season.assistCrown ? config.awardBonusScorerCrown : 0) +
           (season.ballonDor ? config.awardBonusBallon : 0);
}

// Staying to the end earns it; an early extension carries it forward.
int64_t LoyaltyOnSigning(CareerState& career, bool sameClub, bool isLoan) {
    if (isLoan) return 0;
    if (sameClub && career.contractSeasonsLeft >= 2) {
        career.loyaltyCarried += career.loyaltyBonus;
        return 0;
    }
    const int64_t carried = std::exchange(career.loyaltyCarried, 0);
    return sameClub ? carried + career.loyaltyBonus : 0;
}

std::string TrophyNote() {
    return L::T("За трофей платят раз в сезон, суперкубки не в счёт.");
}
std::string LoyaltyNote() {
    return L::T("Бонус за лояльность платят, когда продлеваешь контракт в его последний год.");
}

}  // namespace ContractClauseService
