// Once a season the hero may ask his club for something: a better contract, a loan, or to be put on
// the transfer list.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Deals/InterestService.h"
#include "Platform/Date.h"

struct BalanceConfig;
struct HeroMarket;
struct CareerState;
struct PlayerState;

namespace ClubTalkService {

enum class Request { Transfer, Loan, Contract };
enum class Tone { Ask, Push, Agent };

enum class Obstacle { None, OnLoan, Leaves, ContractOver, HasTalked };
// Why his club hears no request of his now.
Obstacle WhyNot(const CareerState& career);
bool CanTalk(const CareerState& career);

// How a page tells whether he can talk to his club, and why he can't.
struct TalkWords {
    std::string_view agreed;  // the club has, to a new contract
    std::string_view canTalk, hasTalked;
    // The same in the last year of his contract: there is no next time.
    std::string_view hadLastTalk =
        "Разговор уже состоялся. Следующий — в новом сезоне, а контракт кончится раньше.";
    std::string_view onLoan = "Ты в аренде: переговоры с родным клубом недоступны.";
    std::string_view leaves = InterestService::kLeaves;
    std::string_view contractOver = "Контракт истёк: выбери предложение.";
};
std::string StateOfTalk(const CareerState& career, const TalkWords& words);

// What he might ask for is his already: there will be offers.
bool IsGranted(Request request, const CareerState& career);
bool ToneAvailable(Tone tone, const CareerState& career);
// He sits on the bench of a new club, and a loan could still be arranged.
bool LoanHintDue(const PlayerState& player, const CareerState& career, Date today);

float Chance(Request request, const HeroMarket& hero, Tone tone);
bool Hopeless(Request request, const HeroMarket& hero);
struct Factor {
    std::string text;
    bool helps = false;
};
std::vector<Factor> Factors(Request request, const HeroMarket& hero);
// What a refusal takes of his morale.
float RefusalMoraleCost(Tone tone, const PlayerState& player, const BalanceConfig& config);
// And of his coach's trust, in words; half of it when the club gives in.
std::string RefusalTrustCost(Tone tone, const CareerState& career, const BalanceConfig& config);
// The roll is from 0 to 1. What was answered.
std::string Apply(Request request, const HeroMarket& hero, Tone tone, double roll);

// What the transfer list brings him, and when: before he stands on it, and since.
std::string ListedLine(const CareerState& career, const PlayerState& player);
std::string LoanLine(const CareerState& career);  // his club lets him go on loan

std::string ToneTitle(Tone tone);
bool LikelyRefuses(float chance);
std::string ChanceLabel(float chance);

}  // namespace ClubTalkService
