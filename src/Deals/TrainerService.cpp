#include "Deals/TrainerService.h"

#include <algorithm>
#include <array>
#include <set>

#include "Core/Gate.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/MarketRoll.h"
#include "Deals/PeopleResults.h"
#include "Hero/OriginService.h"
#include "Hero/ReputationService.h"
#include "Life/Things.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace TrainerService {

namespace {

constexpr int kOffers = 3, kYouthLeaveAge = 30, kBigNameReputation = 8;
constexpr float kBonusCap = 0.85f, kYouthPeak = 1.4f;

using ByTier = std::array<float, 3>;
constexpr std::array<int, 3> kReputation = {FirstReputation, 500, 700};
constexpr ByTier kBonus = {0.25f, 0.45f, 0.7f}, kFee = {30'000, 65'000, 175'000},
                 kWage = {120, 220, 800};

struct Trait {
    TrainerTrait trait;
    const char *name, *note;
    float bonus = 1;  // times the tier's
    float price = 1, fee = 1, wage = 1;
};
using enum TrainerTrait;
constexpr Trait kTraits[] = {
    {None, "Без особенностей", "Ровный работник без крайностей."},
    {Driver, "Гоняет до упаду", "Больше отдачи, но неделя выматывает.", 1.25f},
    {Youth, "Работает с молодыми", "Сильнее до 23 лет, в 30 уходит сам."},
    {Modest, "Скромный", "Берёт вдвое меньше и отдаёт меньше.", 0.75f},
    {OwnMan, "Свой человек", "Поднимает настрой, отдача чуть ниже.", 0.9f},
    {BigName, "Имя в футболе", "Пока работает с тобой, репутация выше; зарплата у него выше.", 1,
     1.5f},
    {Recovery, "Восстановитель", "Неделя выматывает меньше, но и учит меньше.", 0.85f},
    {UpFront, "Берёт вперёд", "Большой взнос при найме, зато зарплата вдвое меньше.", 1, 1, 2,
     0.5f},
    {NoFee, "Без взноса", "Наём бесплатный, зато зарплата заметно выше.", 1, 1, 0, 1.6f},
    {EatsEvenings, "Отнимает вечера", "Больше отдачи ценой вечеров дома.", 1.25f}};

const Trait& Of(TrainerTrait trait) {
    return *std::find_if(std::begin(kTraits), std::end(kTraits),
                         [trait](const Trait& one) { return one.trait == trait; });
}

size_t Index(int tier) {
    return static_cast<size_t>(std::clamp(tier, 1, 3) - 1);
}

// Proportional up to the first point, then from point to point and on beyond the last.
float PriceAt(float bonus, const ByTier& prices) {
    if (bonus <= kBonus[0]) return std::max(0.0f, bonus / kBonus[0] * prices[0]);
    const size_t next = bonus <= kBonus[1] ? 1 : 2;
    return prices[next - 1] + (bonus - kBonus[next - 1]) / (kBonus[next] - kBonus[next - 1]) *
                                  (prices[next] - prices[next - 1]);
}

void SetPrice(TrainerState& trainer, const BalanceConfig& config) {
    const Trait& trait = Of(trainer.trait);
    const float appetite = std::max(trainer.appetite, 0.1f) * trait.price *
                           (trainer.trait == Modest ? config.trainerModestPriceShare : 1);
    const float bonus = std::min(trainer.bonus, kBonusCap);
    const auto whole = [](float price) { return static_cast<int64_t>(price); };
    trainer.hireFee = whole(static_cast<float>(whole(appetite * PriceAt(bonus, kFee))) * trait.fee);
    trainer.wagePerWeek =
        whole(static_cast<float>(whole(appetite * PriceAt(bonus, kWage))) * trait.wage);
}

float Between(float least, float most, Random& random) {
    return least + (most - least) * static_cast<float>(random.NextDouble());
}

bool TooOldForYouth(const TrainerState& trainer, int age) {
    return trainer.trait == Youth && age >= kYouthLeaveAge;
}

}  // namespace

// ---- The market ----

TrainerState Create(int tier, int season, const Market& market) {
    Random& random = market.random;
    const BalanceConfig& config = market.config;
    TrainerState trainer;
    trainer.id =
        "coach_" + std::to_string(season) + "_" + std::to_string(random.Next(100'000, 999'999));
    trainer.season = season;
    trainer.tier = std::clamp(tier, 1, 3);
    trainer.trait = kTraits[static_cast<size_t>(random.Next(std::size(kTraits)))].trait;
    trainer.minReputation = kReputation[Index(tier)];
    trainer.ageYears = 34 + 4 * trainer.tier + random.Next(-3, 4);
    trainer.name = MarketRoll::NameOf(market, L::T("Тренер"));
    trainer.skill = Between(config.trainerSkillMin, config.trainerSkillMax, random);
    trainer.bonus = kBonus[Index(tier)] * Of(trainer.trait).bonus * trainer.skill;
    trainer.appetite = Between(config.trainerAppetiteMin, config.trainerAppetiteMax, random);
    SetPrice(trainer, config);
    return trainer;
}

int TierForReputation(int reputation) {
    return reputation < kReputation[1] ? 1 : reputation < kReputation[2] ? 2 : 3;
}

using Kind = std::pair<int, TrainerTrait>;
static Kind KindOf(const TrainerState& trainer) {
    return {trainer.tier, trainer.trait};
}

// Somebody whom the market did not offer before.
static TrainerState CreateFresh(std::set<Kind>& seen, int reach, const CareerState& career,
                                const PlayerState& player, const Market& market) {
    constexpr int kDraws = 12, kYouthDraws = 50;
    TrainerState trainer;
    for (int draw = 0; draw < kDraws; ++draw) {
        trainer =
            Create(MarketRoll::TierWithTail(market.random, reach, 1, 3), career.season, market);
        if (!TooOldForYouth(trainer, player.ageYears) && seen.insert(KindOf(trainer)).second) break;
    }
    for (int draw = 0; draw < kYouthDraws && TooOldForYouth(trainer, player.ageYears); ++draw)
        trainer = Create(trainer.tier, career.season, market);
    return trainer;
}

void RollRoster(CareerState& career, const PlayerState& player, const Market& market) {
    std::set<Kind> seen;
    for (const TrainerState& trainer : career.trainerOffers)
        seen.insert(KindOf(trainer));
    career.trainerOffers.clear();
    const int reach = TierForReputation(player.reputation);
    const auto scale = static_cast<double>(MarketRoll::TrainerPriceScale(career, market.config));
    for (int offer = 0; offer < kOffers; ++offer) {
        TrainerState trainer = CreateFresh(seen, reach, career, player, market);
        for (int64_t* price : {&trainer.hireFee, &trainer.wagePerWeek})
            *price = static_cast<int64_t>(static_cast<double>(*price) * scale);
        career.trainerOffers.push_back(std::move(trainer));
    }
}

// ---- Hiring and parting ----

std::string HireBlocker(const TrainerState& trainer, const PlayerState& player) {
    if (TooOldForYouth(trainer, player.ageYears)) return L::T("Он работает только с молодыми.");
    if (player.reputation < trainer.minReputation)
        return L::F("К тебе такой не пойдёт: {0}.",
                    Gate::ReputationSoft(trainer.minReputation, player.reputation));
    return player.money < trainer.hireFee ? L::T("Не хватает денег на взнос.") : "";
}

static void TakeBackName(PlayerState& player, const CareerState& career) {
    if (career.personalCoach && career.personalCoach->trait == BigName)
        ReputationService::Add(player, -kBigNameReputation);
}

std::string Hire(const TrainerState& offered, PlayerState& player, CareerState& career) {
    if (!HireBlocker(offered, player).empty()) return {};
    const TrainerState trainer = offered;  // it stands in the offers that change now
    player.money -= trainer.hireFee;
    TakeBackName(player, career);
    if (trainer.trait == BigName) ReputationService::Add(player, kBigNameReputation);
    career.personalCoach = trainer;
    PeopleResults::Record(career, PeopleRole::Coach, {.paid = trainer.hireFee});
    std::erase_if(career.trainerOffers,
                  [&](const TrainerState& other) { return other.id == trainer.id; });
    return L::F("{0} теперь работает с тобой.", trainer.name);
}

static std::string Part(PlayerState& player, CareerState& career, const char* text) {
    if (!career.personalCoach) return {};
    TakeBackName(player, career);
    const std::string name = career.personalCoach->name;
    career.personalCoach.reset();
    return L::F(text, name);
}
std::string Fire(PlayerState& player, CareerState& career) {
    return Part(player, career, "{0} больше с тобой не работает.");
}
std::string DismissForWage(PlayerState& player, CareerState& career) {
    return Part(player, career, "{0} ушёл: платить нечем.");
}

std::string YouthOutgrown(CareerState& career, const PlayerState& player) {
    if (!career.personalCoach || !TooOldForYouth(*career.personalCoach, player.ageYears)) return {};
    const std::string name = career.personalCoach->name;
    career.personalCoach.reset();
    return L::F("{0} уходит: «Я работаю с молодыми. Тебе нужен другой тренер».", name);
}

// ---- What he does ----

float EffectiveBonus(const TrainerState& trainer, int ageYears) {
    float factor = 1;
    if (trainer.trait == Youth)
        factor = ageYears < 24 ? kYouthPeak : ageYears < kYouthLeaveAge ? 1.0f : 0.0f;
    return std::clamp(trainer.bonus * factor, 0.0f, kBonusCap);
}

int Rating(const TrainerState& trainer, int ageYears) {
    constexpr float kWeakest = 0.25f * 0.75f * 0.7f;  // a modest beginner on a bad day
    const float share = std::clamp(
        (EffectiveBonus(trainer, ageYears) - kWeakest) / (kBonusCap - kWeakest), 0.0f, 1.0f);
    return RoundToInt(40 + 50 * share);
}

float WeeklyXpBonus(const CareerState& career, const PlayerState& player) {
    return career.personalCoach ? EffectiveBonus(*career.personalCoach, player.ageYears) : 0;
}

WeekFocusService::Xp WeeklyXp(WeekFocus focus, const PlayerState& player, const CareerState& career,
                              const BalanceConfig& config, const OriginDef* origin) {
    if (focus != WeekFocus::Training) return {};
    const int plain = config.weeklyTrainingXp;
    const auto times = [plain](float by) { return RoundToInt(by * static_cast<float>(plain)); };
    return {times(OriginService::TrainingXpMultiplier(origin)),
            times(1 + WeeklyXpBonus(career, player)) - plain};
}
float MatchXpBonus(const CareerState& career, const PlayerState& player) {
    return MatchShare * WeeklyXpBonus(career, player);
}

static bool Has(const CareerState& career, TrainerTrait trait) {
    return career.personalCoach && career.personalCoach->trait == trait;
}
float WeeklyEnergyCost(const CareerState& career, const BalanceConfig& config) {
    if (Has(career, Recovery)) return -config.trainerRecoveryEnergy;
    return Has(career, Driver) ? 0.02f : 0;
}
float WeeklyMoraleGain(const CareerState& career) {
    return Has(career, OwnMan) ? 0.01f : 0;
}
bool TakesEvenings(const CareerState& career) {
    return Has(career, EatsEvenings);
}
int Image(const CareerState& career, const BalanceConfig& config) {
    return Has(career, BigName) ? config.trainerBigNameImage : 0;
}
int64_t WeeklyWage(const CareerState& career) {
    return career.personalCoach ? career.personalCoach->wagePerWeek : 0;
}

std::string TraitName(TrainerTrait trait) {
    return L::T(Of(trait).name);
}
std::string TraitNote(TrainerTrait trait) {
    return L::T(Of(trait).note);
}

void AdoptFromLifestyle(PlayerState& player, CareerState& career, const Market& market) {
    static constexpr const char* kThings[] = {"tech_coach", "set_piece_coach", "mentor"};
    int tier = 0;
    for (int one = 1; one <= 3; ++one)
        if (LifestyleService::IsOwnedId(player, kThings[one - 1])) tier = one;
    if (tier == 0 || career.personalCoach) return;
    TrainerState trainer = Create(tier, career.season, market);
    trainer.trait = None;
    trainer.bonus = kBonus[Index(tier)];
    career.personalCoach = std::move(trainer);
    for (const char* id : kThings)
        LifestyleService::Forget(player, id);
}

}  // namespace TrainerService
