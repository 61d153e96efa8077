#include "Deals/AgentService.h"

#include <array>
#include <span>
#include <utility>

#include "Deals/StaffTrade.h"
#include "Hero/TrustService.h"
#include "Life/IncomeService.h"
#include "Platform/Lists.h"

namespace AgentService {

using enum AgentSpeciality;

// ---- What he is worth ----

static float ValueOf(const AgentState& agent, const BalanceConfig& config) {
    const bool flawed = agent.flaw == AgentFlaw::Quarrels || agent.flaw == AgentFlaw::Costly ||
                        agent.flaw == AgentFlaw::Puller;
    const float boost = agent.interestOfferBoost - config.interestRespondedOfferBoost;
    return static_cast<float>(agent.negotiationBonus) * 0.5f +
           static_cast<float>(std::max(0, agent.interestSlots - config.interestRespondSlots)) +
           std::max(0.0f, boost) * 1.25f + agent.interestNewChanceBonus * 33 +
           agent.interestClubReach * 0.33f + agent.foreignGateCut * 12.5f +
           agent.signingBonusShare * 8 + static_cast<float>(agent.guaranteeWeeksBonus) * 0.6f -
           (flawed ? config.agentFlawValue : 0) +
           StaffTrade::CheapValue(agent, config.agentCheapValuePerTier);
}

static void Scale(AgentState& agent, float factor, const BalanceConfig& config) {
    const auto better = [factor](auto& ability) { ability = StaffTrade::Better(ability, factor); };
    better(agent.negotiationBonus);
    better(agent.guaranteeWeeksBonus);
    better(agent.interestNewChanceBonus);
    better(agent.interestClubReach);
    better(agent.foreignGateCut);
    better(agent.signingBonusShare);
    const float usual = config.interestRespondedOfferBoost;
    agent.interestOfferBoost = usual + StaffTrade::Better(agent.interestOfferBoost - usual, factor);
}

static const StaffTrade::Trade<AgentState>& Trade() {
    static const StaffTrade::Trade<AgentState> kTrade = {
        "agent_",
        "Agent",
        -1.1f,
        13.5f,
        ValueOf,
        Scale,
        Create,
        PeopleRole::Agent,
        &CareerState::agent,
        &CareerState::agentOffers,
        &CareerState::agentHiredSeason,
        "Этого агента больше нет",
        "Это твой агент",
        "Агента меняют не чаще раза в сезон",
        "Новый агент: {0} ({1}), комиссия {2:P0}.",
        "",
        "Дальше сам за себя — без комиссии с футбольных денег.",
    };
    return kTrade;
}

int Rating(const AgentState& agent) {
    return StaffTrade::Rating(agent, Trade());
}
bool IsPromise(const AgentState& agent) {
    return StaffTrade::IsPromise(agent);
}
std::string RatingText(const AgentState& agent, const BalanceConfig& config) {
    return StaffTrade::RatingText(agent, Trade(), config);
}
void Reveal(AgentState& agent, const BalanceConfig& config) {
    StaffTrade::Reveal(agent, Trade(), config);
}

// ---- The market ----

static void ApplySpeciality(AgentState& agent, AgentSpeciality speciality, float skill,
                            const BalanceConfig& config) {
    const float strength = static_cast<float>(agent.tier) * skill;
    switch (speciality) {
        case Negotiator:
            agent.negotiationBonus +=
                StaffTrade::Points(agent.tier, config.agentNegotiationPerTier, skill);
            break;
        case Foreign:
            agent.foreignGateCut += config.agentForeignCutPerTier * strength;
            break;
        case Closer:
            agent.interestSlots += agent.tier >= 3 ? 2 : 1;
            agent.interestOfferBoost += config.agentOfferBoostPerTier * strength;
            break;
        case Scout:
            agent.interestNewChanceBonus += config.agentInterestChancePerTier * strength;
            agent.interestClubReach += config.agentInterestReachPerTier * strength;
            break;
        case SigningMan:
            agent.signingBonusShare += config.agentSigningSharePerTier * strength;
            break;
        case Guarantor:
            agent.guaranteeWeeksBonus +=
                StaffTrade::Points(agent.tier, config.agentGuaranteeWeeksPerTier, skill);
            break;
        case Marketer:
        case Cheap:
            break;
    }
}

// Nobody fails at what he is known for.
static bool Contradicts(const AgentState& agent, AgentFlaw flaw) {
    return (flaw == AgentFlaw::Greedy && StaffTrade::Has(agent, Cheap)) ||
           (flaw == AgentFlaw::OneClub && StaffTrade::Has(agent, Closer)) ||
           (flaw == AgentFlaw::Mumbler && StaffTrade::Has(agent, Negotiator));
}

static void DrawFlaw(AgentState& agent, const StaffMarket& market) {
    constexpr int kFlaws = 6;
    const BalanceConfig& config = market.config;
    if (!market.random.Happens(static_cast<double>(config.agentFlawChance))) return;
    const auto flaw = static_cast<AgentFlaw>(1 + market.random.Next(kFlaws));
    if (Contradicts(agent, flaw)) return;
    agent.flaw = flaw;
    if (flaw == AgentFlaw::Puller)
        agent.interestNewChanceBonus +=
            config.agentInterestChancePerTier * static_cast<float>(agent.tier) * 0.5f;
    if (flaw == AgentFlaw::OneClub) agent.interestSlots = 1;
    if (flaw == AgentFlaw::Mumbler)
        agent.negotiationBonus -= StaffTrade::Points(agent.tier, config.agentNegotiationPerTier, 1);
}

AgentState Create(int tier, int season, const StaffMarket& market) {
    static constexpr std::array kSpecialities = {Negotiator, Foreign,   Closer, Scout,
                                                 SigningMan, Guarantor, Cheap};
    const BalanceConfig& config = market.config;
    AgentState agent = StaffTrade::Begin(tier, season, Trade(), market);
    agent.interestSlots = config.interestRespondSlots;
    agent.interestOfferBoost = config.interestRespondedOfferBoost;
    StaffTrade::Specialise(agent, kSpecialities, market,
                           [&](AgentState& one, AgentSpeciality speciality, float skill) {
                               ApplySpeciality(one, speciality, skill, config);
                           });
    // Whoever leads many finds clubs more often and bargains less for each, but never worse than
    // the hero would alone.
    const float load = StaffTrade::Load(agent, config);
    agent.interestNewChanceBonus =
        std::max(0.0f, agent.interestNewChanceBonus + load * config.agentLoadChance);
    agent.negotiationBonus -= RoundToInt(load * static_cast<float>(config.agentLoadNegotiation));
    agent.negotiationBonus = std::max(0, agent.negotiationBonus);
    DrawFlaw(agent, market);
    agent.value = ValueOf(agent, config);
    StaffTrade::SetPrice(agent,
                         {config.agentCommissionBase, config.agentCommissionPerValue,
                          config.agentCommissionCheapShare,
                          agent.flaw == AgentFlaw::Greedy ? config.agentGreedyCommissionShare : 1,
                          config.agentHireFeeWeeksPerValue},
                         market);
    return agent;
}

void RollRoster(CareerState& career, const PlayerState& player, const StaffMarket& market) {
    StaffTrade::RollRoster(career, player, Trade(), market.config.agentRosterMin,
                           market.config.agentRosterMax, market);
}

// ---- Hiring and parting ----

int64_t BreakFee(const CareerState& career, const BalanceConfig& config) {
    if (!career.agent) return 0;
    const int times =
        career.agent->flaw == AgentFlaw::Costly ? config.agentCostlyBreakMultiplier : 1;
    return StaffTrade::BreakFee(career.agent->commission, career.wagePerWeek,
                                config.agentBreakWeeks * times);
}

std::string HireBlocker(const AgentState& agent, const PlayerState& player,
                        const CareerState& career, const BalanceConfig& config) {
    return StaffTrade::HireBlocker(agent, player, career, Trade(), BreakFee(career, config));
}

// Nobody is on the way to a club any more. One that he had answered waits for him as long as one
// that has just come; one that gave its word keeps it. Says whether there were talks at all.
static bool BeginTalksAnew(CareerState& career) {
    bool talks = false;
    for (ClubInterest& club : career.interest) {
        club.agentCountdown = 0;
        if (!std::exchange(club.responded, false)) continue;
        club.weeksKnown = 0;
        talks = true;
    }
    return talks;
}

std::string Hire(const AgentState& agent, PlayerState& player, CareerState& career,
                 const BalanceConfig& config) {
    const int64_t before = player.money;
    std::string line =
        StaffTrade::Hire(agent, player, career, Trade(), BreakFee(career, config), config);
    if (line.empty()) return {};
    if (BeginTalksAnew(career)) line += " " + L::T("Разговоры с клубами начинаются заново.");
    career.agentPaidTotal += before - player.money;
    return line;
}

std::string Fire(PlayerState& player, CareerState& career, const BalanceConfig& config) {
    const int64_t before = player.money;
    std::string line = StaffTrade::Fire(player, career, Trade(), BreakFee(career, config));
    if (line.empty()) return {};
    career.agentPaidTotal += before - player.money;
    BeginTalksAnew(career);
    return line;
}

std::string KeptWords(const CareerState& career) {
    const bool any =
        FirstOf(career.interest, [](const auto& club) { return club.agreedSeason > 0; });
    return any ? std::string(L::T("Слово, которое клуб уже дал, остаётся в силе.")) : "";
}

std::string Grow(CareerState& career, const BalanceConfig& config) {
    return StaffTrade::Grow(career.agent, Trade(), config);
}

constexpr const char* kQuarrels[] = {
    "{0} объяснил тренеру, где тебе играть. Доверие просело.",
    "{0} прислал тренеру свой состав на субботу. Доверие просело.",
    "{0} говорил с тренером о тебе, и слышала вся парковка. Доверие просело.",
    "{0} назвал тренера по имени и на «ты». Доверие просело.",
    "{0} опять поругался с тренером — доверие просело.",
    "{0} перебил тренера на третьем слове. Доверие просело.",
};
constexpr const char* kPulls[] = {
    "{0} трясёт клуб разговорами о твоём уходе — тренер это заметил.",
    "{0} обедал с чужим клубом у всех на виду — тренер это заметил.",
    "{0} спросил у клуба, почём ты нынче, — тренер это слышал.",
};

std::string WeeklyFlaw(CareerState& career, Random& random, const BalanceConfig& config) {
    if (!career.agent) return {};
    const bool quarrels = career.agent->flaw == AgentFlaw::Quarrels;
    if ((!quarrels && career.agent->flaw != AgentFlaw::Puller) ||
        !random.Happens(static_cast<double>(config.agentQuarrelChancePerWeek)))
        return {};
    TrustService::Add(career, {.coach = -config.agentQuarrelTrustDrop}, config);
    const std::span<const char* const> lines =
        quarrels ? std::span<const char* const>(kQuarrels) : kPulls;
    const auto before = static_cast<size_t>(career.agent->flawsShown++);
    return L::F(lines[before % lines.size()], career.agent->name);
}

// ---- What he takes ----

float Commission(const CareerState& career) {
    return IncomeService::ShareOf(MoneySource::Football, career);
}
int64_t CommissionTaken(int64_t gross, const CareerState& career) {
    return IncomeService::TakenOf(gross, Commission(career));
}
int64_t DealCut(const CareerState& career, int64_t wagePerWeek, const BalanceConfig& config) {
    if (!career.agent || wagePerWeek < 1) return 0;
    return std::max<int64_t>(0, wagePerWeek * config.agentDealCutWeeks);
}

// ---- What he gives ----

int InterestSlots(const CareerState& career, const BalanceConfig& config) {
    return career.agent ? career.agent->interestSlots : config.interestRespondSlots;
}
float OfferBoost(const CareerState& career, const BalanceConfig& config) {
    return career.agent ? career.agent->interestOfferBoost : config.interestRespondedOfferBoost;
}
float NewInterestChance(const CareerState& career, const BalanceConfig& config) {
    return config.interestNewChancePerWeek +
           (career.agent ? career.agent->interestNewChanceBonus : 0);
}
float InterestReach(const CareerState& career) {
    return career.agent ? career.agent->interestClubReach : 0;
}
float ForeignGateCut(const CareerState& career) {
    return career.agent ? career.agent->foreignGateCut : 0;
}
int NegotiationBonus(const CareerState& career) {
    return career.agent ? career.agent->negotiationBonus : 0;
}
float SigningShare(const CareerState& career) {
    return career.agent ? career.agent->signingBonusShare : 0;
}
int GuaranteeWeeksBonus(const CareerState& career) {
    return career.agent ? career.agent->guaranteeWeeksBonus : 0;
}
int RoleDiscountPercent(const CareerState& career, const BalanceConfig& config) {
    return std::clamp(GuaranteeWeeksBonus(career) * config.agentRoleDiscountPerWeek, 0,
                      config.agentRoleDiscountMax);
}
float Skill01(const CareerState& career) {
    return career.agent ? static_cast<float>(Rating(*career.agent) - 40) / 50 : 0;
}
float WageTalkEdge(const CareerState& career, const BalanceConfig& config) {
    if (!career.agent) return 0;
    return Skill01(career) * config.wageAskAgentWeight +
           (StaffTrade::Has(*career.agent, Negotiator) ? config.wageAskNegotiatorBonus : 0);
}

// ---- His card ----

std::string LifeLine(const AgentState& agent) {
    return StaffTrade::LifeLine(agent);
}
std::string LoadNote(const AgentState& agent, const BalanceConfig& config) {
    return StaffTrade::LoadNote(agent, config,
                                "Нарасхват — клубы находит чаще, но думает не только о тебе",
                                "Свободен — занимается тобой плотно, но связей у него меньше");
}
std::string AppetiteNote(const AgentState& agent) {
    return StaffTrade::AppetiteNote(agent);
}

std::string SpecialityName(AgentSpeciality speciality) {
    switch (speciality) {
        case Negotiator:
            return L::T("Переговорщик");
        case Foreign:
            return L::T("Связи за границей");
        case Marketer:
            return L::T("Рекламщик (не у дел)");
        case Closer:
            return L::T("Пробивной");
        case Scout:
            return L::T("Скаут");
        case SigningMan:
            return L::T("Выбивает бонус за подпись");
        case Guarantor:
            return L::T("Держит место");
        case Cheap:
            break;
    }
    return L::T("Скромный");
}

struct FlawText {
    const char *name, *note;
};
static const FlawText& TextOf(AgentFlaw flaw) {
    static constexpr FlawText kTexts[] = {
        {"", ""},
        {"Ссорится с тренером", "доверие тренера проседает само по себе"},
        {"Дорого разорвать", "неустойка вдвое больше обычной"},
        {"Мямля", "на переговорах теряет, а не выбивает"},
        {"Один клуб за раз", "берётся за один клуб, остальные ждут"},
        {"Сманивает в другие клубы", "клубы приходят чаще, но тренер это видит"},
        {"Комиссия выше обычной", "берёт больше обычного за ту же работу"},
    };
    return kTexts[static_cast<size_t>(flaw)];
}
std::string FlawName(AgentFlaw flaw) {
    return L::T(TextOf(flaw).name);
}
std::string FlawNote(AgentFlaw flaw) {
    return L::T(TextOf(flaw).note);
}

}  // namespace AgentService
