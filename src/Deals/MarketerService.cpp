#include "Deals/MarketerService.h"

#include <algorithm>
#include <array>

#include "Deals/StaffTrade.h"
#include "Life/IncomeService.h"

namespace MarketerService {

using enum MarketerSpeciality;

// ---- What he is worth ----

static float ValueOf(const MarketerState& marketer, const BalanceConfig& config) {
    const bool flawed =
        marketer.flaw == MarketerFlaw::Sloppy || marketer.flaw == MarketerFlaw::Costly;
    return std::max(0.0f, marketer.sponsorChanceMultiplier - 1) * 5 +
           static_cast<float>(marketer.sponsorReputationCut) * 0.04f +
           static_cast<float>(marketer.sponsorSeasonsBonus) * 1.6f +
           (marketer.sponsorBonusMultiplier - 1) * 6 + (marketer.sponsorFeeMultiplier - 1) * 16 -
           (flawed ? config.marketerFlawValue : 0) +
           StaffTrade::CheapValue(marketer, config.marketerCheapValuePerTier);
}

static void Scale(MarketerState& marketer, float factor, const BalanceConfig&) {
    marketer.sponsorReputationCut = StaffTrade::Better(marketer.sponsorReputationCut, factor);
    for (float* multiplier : {&marketer.sponsorChanceMultiplier, &marketer.sponsorFeeMultiplier,
                              &marketer.sponsorBonusMultiplier})
        *multiplier = 1 + StaffTrade::Better(*multiplier - 1, factor);
}

static const StaffTrade::Trade<MarketerState>& Trade() {
    static const StaffTrade::Trade<MarketerState> kTrade = {
        "mkt_",
        "Marketer",
        -1.6f,
        10.6f,
        ValueOf,
        Scale,
        Create,
        PeopleRole::Marketer,
        &CareerState::marketer,
        &CareerState::marketerOffers,
        &CareerState::marketerHiredSeason,
        "Этого маркетолога больше нет",
        "Это твой маркетолог",
        "Маркетолога меняют не чаще раза в сезон",
        "Новый маркетолог: {0} ({1}), комиссия {2:P0} с рекламы.",
        "Подписанные контракты остаются как есть.",
        "Реклама теперь твоя целиком, но бренды будут писать реже.",
    };
    return kTrade;
}

int Rating(const MarketerState& marketer) {
    return StaffTrade::Rating(marketer, Trade());
}
bool IsPromise(const MarketerState& marketer) {
    return StaffTrade::IsPromise(marketer);
}
std::string RatingText(const MarketerState& marketer, const BalanceConfig& config) {
    return StaffTrade::RatingText(marketer, Trade(), config);
}
void Reveal(MarketerState& marketer, const BalanceConfig& config) {
    StaffTrade::Reveal(marketer, Trade(), config);
}

// ---- The market ----

static void ApplySpeciality(MarketerState& marketer, MarketerSpeciality speciality, float skill,
                            const BalanceConfig& config) {
    const float strength = static_cast<float>(marketer.tier) * skill;
    switch (speciality) {
        case Catcher:
            marketer.sponsorChanceMultiplier += config.marketerChancePerTier * strength;
            break;
        case Contacts:
            marketer.sponsorReputationCut +=
                StaffTrade::Points(marketer.tier, config.marketerRepCutPerTier, skill);
            break;
        case Haggler:
            marketer.sponsorFeeMultiplier += config.marketerFeePerTier * strength;
            break;
        case Longterm:
            marketer.sponsorSeasonsBonus += config.marketerLongtermSeasons;
            break;
        case Bonusman:
            marketer.sponsorBonusMultiplier += (config.marketerBonusShare - 1) * skill;
            break;
        case Cheap:
            break;
    }
}

// Nobody fails at what he is known for.
static bool Contradicts(const MarketerState& marketer, MarketerFlaw flaw) {
    return (flaw == MarketerFlaw::BadHaggler && StaffTrade::Has(marketer, Haggler)) ||
           (flaw == MarketerFlaw::OneBrand && StaffTrade::Has(marketer, Catcher)) ||
           (flaw == MarketerFlaw::Shortterm && StaffTrade::Has(marketer, Longterm));
}

static void DrawFlaw(MarketerState& marketer, const StaffMarket& market) {
    constexpr int kFlaws = 5;
    const BalanceConfig& config = market.config;
    if (!market.random.Happens(static_cast<double>(config.marketerFlawChance))) return;
    const auto flaw = static_cast<MarketerFlaw>(1 + market.random.Next(kFlaws));
    if (Contradicts(marketer, flaw)) return;
    marketer.flaw = flaw;
    if (flaw == MarketerFlaw::BadHaggler)
        marketer.sponsorFeeMultiplier -= config.marketerBadHagglerCut;
    if (flaw == MarketerFlaw::OneBrand)
        marketer.sponsorChanceMultiplier *= config.marketerOneBrandShare;
    if (flaw == MarketerFlaw::Shortterm) --marketer.sponsorSeasonsBonus;
}

MarketerState Create(int tier, int season, const StaffMarket& market) {
    static constexpr std::array kSpecialities = {Catcher, Contacts, Haggler,
                                                 Cheap,   Longterm, Bonusman};
    const BalanceConfig& config = market.config;
    MarketerState marketer = StaffTrade::Begin(tier, season, Trade(), market);
    StaffTrade::Specialise(marketer, kSpecialities, market,
                           [&](MarketerState& one, MarketerSpeciality speciality, float skill) {
                               ApplySpeciality(one, speciality, skill, config);
                           });
    // Whoever leads many brings brands more often and bargains less for each, but never worse than
    // the hero would alone.
    const float load = StaffTrade::Load(marketer, config);
    marketer.sponsorChanceMultiplier += load * config.marketerLoadChance;
    marketer.sponsorFeeMultiplier =
        std::max(1.0f, marketer.sponsorFeeMultiplier - load * config.marketerLoadFee);
    DrawFlaw(marketer, market);
    marketer.value = ValueOf(marketer, config);
    StaffTrade::SetPrice(
        marketer,
        {config.marketerCommissionBase, config.marketerCommissionPerValue,
         config.marketerCommissionCheapShare, 1, config.marketerHireFeeWeeksPerValue},
        market);
    return marketer;
}

void RollRoster(CareerState& career, const PlayerState& player, const StaffMarket& market) {
    StaffTrade::RollRoster(career, player, Trade(), market.config.marketerRosterMin,
                           market.config.marketerRosterMax, market);
}

// ---- Hiring and parting ----

int64_t BreakFee(const CareerState& career, int64_t brandWeekly, const BalanceConfig& config) {
    if (!career.marketer) return 0;
    const int times =
        career.marketer->flaw == MarketerFlaw::Costly ? config.agentCostlyBreakMultiplier : 1;
    return StaffTrade::BreakFee(career.marketer->commission, brandWeekly,
                                config.marketerBreakWeeks * times);
}

std::string HireBlocker(const MarketerState& marketer, const PlayerState& player,
                        const CareerState& career, int64_t brandWeekly,
                        const BalanceConfig& config) {
    return StaffTrade::HireBlocker(marketer, player, career, Trade(),
                                   BreakFee(career, brandWeekly, config));
}
std::string Hire(const MarketerState& marketer, PlayerState& player, CareerState& career,
                 int64_t brandWeekly, const BalanceConfig& config) {
    return StaffTrade::Hire(marketer, player, career, Trade(),
                            BreakFee(career, brandWeekly, config), config);
}
std::string Fire(PlayerState& player, CareerState& career, int64_t brandWeekly,
                 const BalanceConfig& config) {
    return StaffTrade::Fire(player, career, Trade(), BreakFee(career, brandWeekly, config));
}
std::string Grow(CareerState& career, const BalanceConfig& config) {
    return StaffTrade::Grow(career.marketer, Trade(), config);
}

// ---- What he takes and gives ----

float Commission(const CareerState& career) {
    return IncomeService::ShareOf(MoneySource::Endorsement, career);
}
float ChanceMultiplier(const CareerState& career, const BalanceConfig& config) {
    return career.marketer ? career.marketer->sponsorChanceMultiplier
                           : config.sponsorChanceNoMarketer;
}
int ReputationCut(const CareerState& career) {
    return career.marketer ? career.marketer->sponsorReputationCut : 0;
}
int NeededReputation(const CareerState& career, const BalanceConfig& config) {
    return std::max(0, config.sponsorMinReputation - ReputationCut(career));
}
float FeeMultiplier(const CareerState& career) {
    return career.marketer ? career.marketer->sponsorFeeMultiplier : 1;
}
float BonusMultiplier(const CareerState& career) {
    return career.marketer ? career.marketer->sponsorBonusMultiplier : 1;
}
int SeasonsBonus(const CareerState& career) {
    return career.marketer ? career.marketer->sponsorSeasonsBonus : 0;
}
bool ReachesTop(const CareerState& career) {
    return career.marketer && career.marketer->flaw != MarketerFlaw::Sloppy;
}

// ---- His card ----

std::string LifeLine(const MarketerState& marketer) {
    return StaffTrade::LifeLine(marketer);
}
std::string LoadNote(const MarketerState& marketer, const BalanceConfig& config) {
    return StaffTrade::LoadNote(
        marketer, config, "Нарасхват — бренды приводит чаще, но торгуется за тебя меньше",
        "Свободен — торгуется за тебя как за единственного, но брендов приводит меньше");
}
std::string AppetiteNote(const MarketerState& marketer) {
    return StaffTrade::AppetiteNote(marketer);
}

std::string SpecialityName(MarketerSpeciality speciality) {
    switch (speciality) {
        case Catcher:
            return L::T("Ловец");
        case Contacts:
            return L::T("Связи");
        case Haggler:
            return L::T("Торгуется");
        case Longterm:
            return L::T("Долгие сделки");
        case Bonusman:
            return L::T("Премиальный");
        case Cheap:
            break;
    }
    return L::T("Скромный");
}

struct FlawText {
    const char *name, *note;
};
static const FlawText& TextOf(MarketerFlaw flaw) {
    static constexpr FlawText kTexts[] = {
        {"", ""},
        {"Подписывает что попало", "бренды приходят классом ниже"},
        {"Дорого разорвать", "неустойка вдвое больше обычной"},
        {"Плохо торгуется", "те же бренды платят меньше"},
        {"Один бренд за раз", "предложения приходят заметно реже"},
        {"Короткие сделки", "контракты с брендами на сезон короче"},
    };
    return kTexts[static_cast<size_t>(flaw)];
}
std::string FlawName(MarketerFlaw flaw) {
    return L::T(TextOf(flaw).name);
}
std::string FlawNote(MarketerFlaw flaw) {
    return L::T(TextOf(flaw).note);
}

}  // namespace MarketerService
