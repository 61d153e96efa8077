#include "Deals/ClubTalkService.h"

#include <algorithm>
#include <utility>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/HeroMarket.h"
#include "Deals/InterestService.h"
#include "Deals/Suitors.h"
#include "Deals/TransferService.h"
#include "Hero/CaptainService.h"
#include "Hero/Closeness.h"
#include "Hero/MoraleService.h"
#include "Hero/TrustService.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Season/CalendarService.h"
#include "World/ClubFinanceService.h"

namespace ClubTalkService {

Obstacle WhyNot(const CareerState& career) {
    if (LoanContractService::OnLoan(career)) return Obstacle::OnLoan;
    if (career.hasPreContract) return Obstacle::Leaves;
    if (career.contractSeasonsLeft < 1) return Obstacle::ContractOver;
    return career.lastRequestSeason == career.season ? Obstacle::HasTalked : Obstacle::None;
}
bool CanTalk(const CareerState& career) {
    return WhyNot(career) == Obstacle::None;
}
std::string StateOfTalk(const CareerState& career, const TalkWords& words) {
    if (career.offers.pendingRaise) return L::T(words.agreed);
    switch (WhyNot(career)) {
        case Obstacle::OnLoan:
            return L::T(words.onLoan);
        case Obstacle::Leaves:
            return L::T(words.leaves);
        case Obstacle::ContractOver:
            return L::T(words.contractOver);
        case Obstacle::HasTalked:
            return L::T(career.contractSeasonsLeft > 1 ? words.hasTalked : words.hadLastTalk);
        case Obstacle::None:
            break;
    }
    return L::T(words.canTalk);
}

bool IsGranted(Request request, const CareerState& career) {
    return request == Request::Transfer ? career.transferListed
           : request == Request::Loan   ? career.loanApproved
                                        : career.offers.pendingRaise;
}
bool ToneAvailable(Tone tone, const CareerState& career) {
    return tone != Tone::Agent || career.agent;
}

bool LoanHintDue(const PlayerState& player, const CareerState& career, Date today) {
    constexpr int kBenchWeeks = 3;
    const bool settled = career.loanApproved || career.offers.pendingRaise;
    return !player.retired && career.offseasonWeeksLeft < 1 && TransferService::HasMoved(career) &&
           !settled && CanTalk(career) && career.squadRole != SquadRole::Starter &&
           career.benchWeeksInRow >= kBenchWeeks && CalendarService::LoanRequestInTime(today);
}

// ---- How likely it is ----

// How far he is above his club's level.
static float Margin(const HeroMarket& hero) {
    return TransferService::Appeal(hero.player, hero.position, hero.config) -
           hero.world.Strength(hero.career.clubId);
}

static float BaseChance(Request request, const HeroMarket& hero) {
    const CareerState& career = hero.career;
    const bool starts = career.squadRole == SquadRole::Starter;
    const auto fit = [](float value, float scale) {
        return std::clamp(value / scale, -1.0f, 1.0f);
    };
    const float above = Margin(hero);
    const float coach = fit(static_cast<float>(career.coachTrust - TrustService::Neutral), 40);
    const float fans = fit(static_cast<float>(career.fanTrust - TrustService::Neutral), 40);
    switch (request) {
        case Request::Contract:
            return (starts ? 0.45f : 0.15f) +
                   0.25f * fit(above - hero.config.contractRaiseMargin, 6) + 0.2f * coach +
                   0.1f * fans;
        case Request::Loan:
            return (starts ? 0.2f : 0.7f) + 0.15f * fit(-above, 6) - 0.1f * coach;
        case Request::Transfer:
            break;
    }
    return (starts ? 0.25f : 0.65f) + 0.2f * fit(above - hero.config.windowTransferMargin, 6) +
           (career.contractSeasonsLeft < 2 ? 0.2f : 0) - 0.15f * coach + 0.05f * fans;
}

static float ToneBonus(Tone tone, const HeroMarket& hero) {
    if (tone == Tone::Push) return hero.config.talkPushChanceBonus;
    if (tone == Tone::Ask) return 0;
    const auto points = static_cast<float>(AgentService::NegotiationBonus(hero.career));
    return std::clamp(points * hero.config.talkAgentChancePerPoint, 0.0f, 1.0f);
}

// A club in a crisis says that it holds nobody.
static bool HoldsNobody(const HeroMarket& hero) {
    return ClubFinanceService::RenewalFrozen(
        ClubFinanceService::Level(*hero.world.world, hero.career.clubId));
}

float Chance(Request request, const HeroMarket& hero, Tone tone) {
    constexpr float kLeast = 0.05f, kMost = 0.95f;
    if (request == Request::Transfer && HoldsNobody(hero)) return kMost;
    return std::clamp(BaseChance(request, hero) + ToneBonus(tone, hero) +
                          CaptainService::TalkChanceBonus(hero.career, hero.config),
                      kLeast, kMost);
}
bool Hopeless(Request request, const HeroMarket& hero) {
    constexpr float kHopeless = 0.12f;
    return std::max(Chance(request, hero, Tone::Ask), Chance(request, hero, Tone::Push)) <=
           kHopeless;
}

std::vector<Factor> Factors(Request request, const HeroMarket& hero) {
    const CareerState& career = hero.career;
    const bool loan = request == Request::Loan, contract = request == Request::Contract;
    std::vector<Factor> factors;
    const auto add = [&](std::string text, bool helps) {
        factors.push_back({std::move(text), helps});
    };
    if (request == Request::Transfer && HoldsNobody(hero)) {
        add(L::T("клуб в кризисе"), true);
        return factors;
    }
    const bool starts = career.squadRole == SquadRole::Starter;
    add(L::T(starts ? "ты в основе" : "ты вне основы"), starts == contract);
    const float above = Margin(hero);
    if (above >= 3) add(L::F("ты сильнее уровня клуба на {0:F0}", above), !loan);
    if (above <= -3) add(L::T("клуб пока сильнее тебя"), loan);
    if (career.coachTrust > 64) add(L::F("тренер тебя ценит ({0})", career.coachTrust), contract);
    if (career.coachTrust <= 35)
        add(L::F("тренер в тебе сомневается ({0})", career.coachTrust), !contract);
    if (TrustService::LoveOf(career.fanTrust) != TrustService::FansLove::None)
        add(L::T("болельщики за тебя"), true);
    if (career.fanTrust <= 30) add(L::T("болельщики к тебе холодны"), false);
    if (request == Request::Transfer) {
        const bool ends = career.contractSeasonsLeft < 2;
        add(ends ? std::string(L::T("контракт заканчивается — терять тебя даром невыгодно"))
                 : L::F("контракт ещё на {0}", Plural::Seasons(career.contractSeasonsLeft)),
            ends);
    }
    if (career.captain) add(L::T("ты капитан клуба — с тобой считаются"), true);
    return factors;
}

// ---- The answer ----

float RefusalMoraleCost(Tone tone, const PlayerState& player, const BalanceConfig& config) {
    if (tone == Tone::Agent) return 0;
    const float cost = config.requestRefusedMoraleCost *
                       (tone == Tone::Push ? config.talkPushRefusalMultiplier : 1);
    return std::min(player.morale, -RelationsService::SoftenDrop(-cost, player.relations, config));
}

std::string RefusalTrustCost(Tone tone, const CareerState& career, const BalanceConfig& config) {
    if (tone != Tone::Push) return {};
    return TrustService::Describe(
        TrustService::WouldChange(career, {.coach = -config.talkPushCoachCost}, config));
}

// Those who come in a window have come when its last days begin.
static bool WindowIsAsGoodAsOver(const CareerState& career) {
    return CalendarService::IsDeadlineWeek(GameCalendar::FromDay(GameCalendar::TodayOf(&career)));
}

std::string ListedLine(const CareerState& career, const PlayerState& player) {
    const bool listed = career.transferListed;
    if (!TransferService::FindsBuyerFor(player))
        return L::T(listed ? "Клуб выставил тебя на трансфер. Для перехода нужно предложение "
                             "другого клуба."
                           : "Клуб выставит тебя на трансфер. Для перехода нужно предложение "
                             "другого клуба.");
    if (TransferService::HasMoved(career))
        return L::T(listed ? "Клуб выставил тебя на трансфер. Дважды за сезон не переходят — жди "
                             "предложений, когда он кончится."
                           : "Клуб выставит тебя на трансфер. Дважды за сезон не переходят: "
                             "предложения придут, когда он кончится.");
    if (WindowIsAsGoodAsOver(career))
        return L::T(listed ? "Клуб выставил тебя на трансфер — жди предложений в следующее окно."
                           : "Клуб выставит тебя на рынок, и в следующее окно за тобой придут.");
    return L::T(listed ? "Клуб выставил тебя на трансфер — жди предложений в ближайшее окно."
                       : "Клуб выставит тебя на рынок, и в ближайшее окно за тобой придут.");
}
std::string LoanLine(const CareerState& career) {
    return L::T(WindowIsAsGoodAsOver(career)
                    ? "Клуб согласен отпустить в аренду — жди предложений в следующее окно."
                    : "Клуб согласен отпустить в аренду — жди предложений в ближайшее окно.");
}

static std::string Agree(Request request, const HeroMarket& hero) {
    CareerState& career = hero.career;
    switch (request) {
        case Request::Contract:
            career.offers.pendingRaise = true;
            if (std::exchange(career.transferListed, false))
                return L::T("Клуб передумал тебя продавать: садимся за стол переговоров.");
            return L::T("Клуб готов пересмотреть контракт — садимся за стол переговоров.");
        case Request::Loan:
            InterestService::AllowLoan(career);
            return LoanLine(career);
        case Request::Transfer:
            break;
    }
    InterestService::PutUpForSale(career);
    return ListedLine(career, hero.player);
}

static std::string Refuse(Request request, const HeroMarket& hero, Tone tone) {
    const BalanceConfig& config = hero.config;
    std::string line =
        L::T(request == Request::Contract
                 ? (hero.career.squadRole == SquadRole::Starter
                        ? "В прибавке отказано: клуб считает, что платит тебе честно."
                        : "В прибавке отказано: сначала покажи игру.")
             : request == Request::Loan ? "В аренде отказано: ты нужен здесь."
                                        : "В трансфере отказано: клуб тебя не отпускает.");
    if (tone == Tone::Agent)
        return line + " " + L::T("Агент говорил за тебя — на настрое это не сказалось.");
    const float morale = RefusalMoraleCost(tone, hero.player, config);
    const std::string trust = RefusalTrustCost(tone, hero.career, config);
    MoraleService::Shift(hero.player, -morale);
    if (tone == Tone::Push) {
        TrustService::Add(hero.career, {.coach = -config.talkPushCoachCost}, config);
        line += " " + L::T("Ты настаивал, и это запомнили.");
    }
    return Text::Sentences({line, L::F("Настрой −{0:P0}.", morale), trust});
}

std::string Apply(Request request, const HeroMarket& hero, Tone tone, double roll) {
    CareerState& career = hero.career;
    career.lastRequestSeason = career.season;
    career.lastTalkTone = static_cast<int>(tone);
    career.lastTalkRaise = request == Request::Contract ? 1 : -1;  // to stay for more, or to go
    career.lastTalkAgreed = roll < static_cast<double>(Chance(request, hero, tone));
    if (!career.lastTalkAgreed) return Refuse(request, hero, tone);
    const std::string line = Agree(request, hero);
    if (tone != Tone::Push) return line;
    const TrustService::Delta trust =
        TrustService::Add(career, {.coach = -(hero.config.talkPushCoachCost / 2)}, hero.config);
    return Text::Sentences(
        {line, L::T("Ты настаивал, и это запомнили."), TrustService::Describe(trust)});
}

// ---- Words ----

std::string ToneTitle(Tone tone) {
    return L::T(tone == Tone::Ask ? "Попросить" : tone == Tone::Push ? "Настоять" : "Через агента");
}

constexpr float kEven = 0.45f;

bool LikelyRefuses(float chance) {
    return chance < kEven;
}
std::string ChanceLabel(float chance) {
    return L::T(chance >= 0.75f   ? "скорее согласятся"
                : chance >= 0.55f ? "склоняются к «да»"
                : chance >= kEven ? "поровну"
                : chance >= 0.25f ? "скорее откажут"
                                  : "почти безнадёжно");
}

}  // namespace ClubTalkService
