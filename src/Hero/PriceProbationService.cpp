#include "Hero/PriceProbationService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"

namespace PriceProbationService {

PriceKind KindOf(const ContractOffer& offer, int64_t highest, const BalanceConfig& config) {
    if (offer.isLoan || offer.isRenewal) return PriceKind::None;
    if (offer.transferFee < 1) return PriceKind::Free;
    const double dear =
        static_cast<double>(config.priceExpensiveShare) * static_cast<double>(highest);
    return static_cast<double>(offer.transferFee) >= dear ? PriceKind::Expensive : PriceKind::None;
}

std::string CardLine(const ContractOffer& offer, int64_t highest, const BalanceConfig& config) {
    switch (KindOf(offer, highest, config)) {
        case PriceKind::Free:
            return L::T("Свободный переход: судить будут мягче.");
        case PriceKind::Expensive:
            return L::T("Дорогой переход: здесь ждут большего.");
        case PriceKind::None:
            break;
    }
    return {};
}

void Start(CareerState& career, PriceKind kind, int64_t fee, const BalanceConfig& config) {
    career.priceKind = kind;
    career.priceFee = fee;
    career.priceMatchesLeft =
        kind == PriceKind::None ? 0 : std::max(1, config.priceProbationMatches);
    career.priceMatchesPlayed = 0;
    career.priceRatingSum = 0;
}

int ScaleFans(const CareerState& career, int fans, const BalanceConfig& config) {
    if (career.priceMatchesLeft < 1) return fans;
    float scale = 1;
    if (career.priceKind == PriceKind::Expensive) scale = config.priceExpensiveFanScale;
    if (career.priceKind == PriceKind::Free && fans < 0) scale = config.priceFreeLossScale;
    return RoundToInt(static_cast<float>(fans) * scale);
}

static Verdict Judge(const CareerState& career, const BalanceConfig& config) {
    const int played = career.priceMatchesPlayed;
    if (career.priceKind == PriceKind::Free)
        return {L::F("{0} матчей в новом клубе: ты прижился.", played)};
    if (career.priceRatingSum < 0)
        return {L::F("{0} матчей в новом клубе: цену ты пока не отбиваешь — трибуны ждут большего.",
                     played)};
    return {L::F("{0} матчей в новом клубе: цену ты отбиваешь — трибуны это видят.", played),
            config.priceJustifiedFans};
}

Verdict AfterMatch(CareerState& career, float ratingGap, const BalanceConfig& config) {
    if (career.priceMatchesLeft < 1) return {};
    --career.priceMatchesLeft;
    ++career.priceMatchesPlayed;
    career.priceRatingSum += ratingGap;
    return career.priceMatchesLeft > 0 ? Verdict() : Judge(career, config);
}

}  // namespace PriceProbationService
