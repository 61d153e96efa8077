#include "Deals/InterestService.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentBriefService.h"
#include "Deals/AgentService.h"
#include "Deals/HeroMarket.h"
#include "Deals/PeopleResults.h"
#include "Deals/Suitors.h"
#include "Hero/HeroLevel.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/OriginService.h"
#include "Hero/TrustService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"
#include "Season/CalendarService.h"

namespace InterestService {

constexpr float kMaxLevel = 100;

// ---- The list ----

const ClubInterest* Find(const CareerState& career, std::string_view clubId) {
    return FirstOf(career.interest, [&](const auto& club) { return club.clubId == clubId; });
}

std::vector<ClubInterest> Sorted(const HeroMarket& hero) {
    std::vector<ClubInterest> sorted(hero.career.interest.begin(), hero.career.interest.end());
    std::stable_sort(sorted.begin(), sorted.end(),
                     [&](const ClubInterest& one, const ClubInterest& other) {
                         return hero.world.Strength(one.clubId) > hero.world.Strength(other.clubId);
                     });
    return sorted;
}

int RespondedCount(const CareerState& career) {
    return static_cast<int>(std::count_if(career.interest.begin(), career.interest.end(),
                                          [](const auto& club) { return club.responded; }));
}
bool BroughtByAgent(const CareerState& career, std::string_view clubId) {
    const ClubInterest* club = Find(career, clubId);
    return club && club->responded;
}

bool Serious(const ClubInterest& interest, const BalanceConfig& config) {
    return interest.level >= config.interestSeriousLevel;
}

static bool HasAnswer(const ClubInterest& interest) {
    return interest.responded || interest.agreedSeason > 0;
}
bool HasRefused(const ClubInterest& interest, const CareerState& career) {
    return interest.declinedSeason > 0 && interest.declinedSeason == career.season;
}
bool LeavesThisWeek(const ClubInterest& interest, const CareerState& career,
                    const BalanceConfig& config) {
    return !HasAnswer(interest) && (HasRefused(interest, career) ||
                                    interest.weeksKnown + 1 >= config.interestLifetimeWeeks);
}

std::string WeeksToWait(int weeks) {
    return weeks == 1 ? std::string(L::T("неделю")) : Plural::Weeks(weeks);
}

Stage StageOf(const ClubInterest& interest, const CareerState& career) {
    if (FirstOf(career.offers.pending,
                [&](const ContractOffer& offer) { return offer.clubId == interest.clubId; }))
        return Stage::Offered;
    if (interest.agreedSeason > 0) return Stage::Agreed;
    if (interest.responded) return Stage::Asked;
    return HasRefused(interest, career) ? Stage::Refused : Stage::Follows;
}

void ResetForNewClub(CareerState& career) {
    career.interest.clear();
    career.interestDeclined.clear();
}

// ---- Whom he has turned down ----

static void AddOnce(std::vector<std::string>& clubs, const std::string& clubId) {
    if (!Contains(clubs, clubId)) clubs.push_back(clubId);
}
static bool StopsFollowing(CareerState& career, const std::string& clubId) {
    return career.interest.RemoveIf([&](const auto& club) { return club.clubId == clubId; }) > 0;
}
void TurnDown(CareerState& career, const std::string& clubId) {
    if (StopsFollowing(career, clubId)) AddOnce(career.interestDeclined, clubId);
}

// The one that opened last this season; 0 before the first.
static int LastWindow(const CareerState& career) {
    return career.lastWindowSeason == career.season
               ? CalendarService::WindowOfPhase(career.lastWindowKind)
               : 0;
}
bool HasTurnedDownOffers(const CareerState& career) {
    return career.windowDeclinedSeason == career.season &&
           career.windowDeclinedKind == LastWindow(career);
}
bool HasTurnedDownOfferOf(const CareerState& career, const std::string& clubId) {
    return HasTurnedDownOffers(career) && Contains(career.windowDeclinedClubs, clubId);
}
bool HasTurnedDown(const CareerState& career, const std::string& clubId) {
    return Contains(career.interestDeclined, clubId) || HasTurnedDownOfferOf(career, clubId);
}

void TurnDownOffer(CareerState& career, const ContractOffer& offer) {
    if (offer.isRenewal) return;  // of his own club, which does not come and go
    const int window = LastWindow(career);
    if (window == 0) return TurnDown(career, offer.clubId);
    StopsFollowing(career, offer.clubId);
    if (!HasTurnedDownOffers(career)) career.windowDeclinedClubs.clear();
    career.windowDeclinedSeason = career.season;
    career.windowDeclinedKind = window;
    AddOnce(career.windowDeclinedClubs, offer.clubId);
}

static void ForgetOffersTurnedDown(CareerState& career) {
    career.windowDeclinedSeason = career.windowDeclinedKind = 0;
}
void PutUpForSale(CareerState& career) {
    career.transferListed = true;
    ForgetOffersTurnedDown(career);
}
void AllowLoan(CareerState& career) {
    career.loanApproved = true;
    ForgetOffersTurnedDown(career);
}

// ---- Chances ----

float OfferChance(const ClubInterest& interest, const CareerState& career, bool direct,
                  const BalanceConfig& config) {
    const float level = std::clamp(interest.level / kMaxLevel, 0.0f, 1.0f);
    float chance = level * level * config.interestOfferChanceAtFull;
    if (interest.responded) chance *= AgentService::OfferBoost(career, config);
    if (direct) chance *= std::max(1.0f, config.interestDirectOfferBoost);
    return std::clamp(chance, 0.0f, 1.0f);
}

// Clubs hold back from somebody who plays below his level.
static float SlumpFactor(const HeroMarket& hero) {
    const BalanceConfig& config = hero.config;
    if (hero.player.recentRatings.empty()) return 1;
    const float gap = SquadService::Form(hero.player, config) -
                      TrustService::ExpectedRating(SquadService::Ovr(hero.player, hero.position),
                                                   config, hero.position);
    if (gap >= 0) return 1;
    const float full = std::max(0.01f, config.interestSlumpFullGap);
    const float least = std::clamp(config.interestSlumpChanceFloor, 0.0f, 1.0f);
    return least + (1 - least) * std::clamp((gap + full) / full, 0.0f, 1.0f);
}

// ---- Whom he interests ----

namespace {

float AppealOf(const HeroMarket& hero) {
    return TransferService::Appeal(hero.player, hero.position, hero.config) +
           AgentService::InterestReach(hero.career);
}

// The clubs whose level is his: neither out of reach nor beneath him. To know them, every club of
// the world is weighed, which most weeks needn't do.
struct Corridor {
    TransferService::Suitors clubs;
    float top = 0;      // of an ordinary season
    float weakest = 0;  // that still follows him

    explicit Corridor(const HeroMarket& hero) {
        const BalanceConfig& config = hero.config;
        const float appeal = AppealOf(hero);
        top = appeal + config.transferInterestSlack;
        const float most = top + TransferService::BreakoutReach(hero);
        clubs = TransferService::Candidates(hero, [&](const TransferService::Suitor& club) {
            return club.strength <= most && TransferService::ClubOpenToPlayer(hero, club.clubId);
        });
        float best = std::numeric_limits<float>::lowest();
        for (const TransferService::Suitor& club : clubs)
            best = std::max(best, club.strength);
        weakest = std::min(appeal, best) - config.interestLookDownRange;
    }
};

// What the week has done to the interest of each club that knows him.
class InterestWeek {
public:
    explicit InterestWeek(const HeroMarket& hero)
        : hero(hero), career(hero.career), config(hero.config), week(career.thisWeek.seen) {}

    ReportLines Move() {
        for (size_t i = career.interest.size(); i-- > 0;) {
            ClubInterest& club = career.interest[i];
            if (const auto farewell = Leaves(club)) {
                Say(*farewell, club);
                career.interest.erase(i);
            } else {
                Watch(club);
            }
        }
        if (serious) {
            serious->seriousNoted = true;
            Say("Дарио Брамвик: на матче снова были люди «{0}» — интерес серьёзный.", *serious);
        }
        return std::move(news);
    }

private:
    void Say(const char* text, const ClubInterest& club) {
        if (*text)
            news.push_back(OfInterest(L::F(text, hero.world.ClubName(club.clubId)), club.clubId));
    }

    // The line with which it loses sight of him, if it does. An empty one is no news.
    std::optional<const char*> Leaves(ClubInterest& club) {
        const bool leaves = LeavesThisWeek(club, career, config);
        ++club.weeksKnown;
        if (leaves) {
            AddOnce(career.interestDeclined, club.clubId);
            if (club.declinedSeason > 0) return "";  // it has answered itself, maybe last season
            if (!Serious(club, config)) return "Клуб «{0}» потерял к тебе интерес.";
            return LoanContractService::OnLoan(career)
                       ? "Клуб «{0}» не стал ждать конца твоей аренды."
                       : "Клуб «{0}» не дождался отклика и переключился на других.";
        }
        const float strength = hero.world.Strength(club.clubId);
        if (hero.player.ageYears >= config.veteranMarketAge && club.agreedSeason < 1 &&
            strength > TransferService::StretchCeiling(hero, 0))
            return "Клуб «{0}» больше не видит тебя в основе и перестал следить.";
        if (!HasAnswer(club) && Outgrown(strength))
            return "Клуб «{0}» понял, что ты ему теперь не по карману.";
        club.level = TrustService::Damped(club.level, Change(club));
        if (club.level > config.interestDropLevel) return {};
        if (club.agreedSeason > 0)
            return week.benched ? "Клуб «{0}» забрал слово назад: ты не играешь."
                                : "Клуб «{0}» забрал слово назад: ты просел.";
        return week.benched ? "Клуб «{0}» потерял к тебе интерес: ты не играешь."
                            : "Клуб «{0}» потерял к тебе интерес.";
    }

    // Who is near his own level isn't: the other clubs needn't be weighed for that. Whoever follows
    // a star is beneath it, and one weighing does for all.
    bool Outgrown(float strength) {
        const float own = AppealOf(hero) - config.interestLookDownRange;
        if (strength >= own - config.interestOutgrowMargin) return false;
        if (!corridor) corridor.emplace(hero);
        return strength < corridor->weakest - config.interestOutgrowMargin;
    }

    float Change(const ClubInterest& club) const {
        float change = -config.interestWeeklyDecay;
        if (week.played) {
            const float gap = week.rating -
                              TrustService::ExpectedRating(week.ovr, config, hero.position) +
                              TrustService::StrengthShift(week.strengthGap, config);
            change += gap * config.interestPerRatingPoint +
                      config.interestPerGoal * static_cast<float>(week.goals) +
                      config.interestPerAssist * static_cast<float>(week.assists);
        } else if (week.benched) {
            change -= config.interestBenchPenalty;
        }
        if (InjuryFormService::LongInjury(hero.player, config))
            change -= config.injuryInterestPenalty;
        if (change > 0) return change * OriginService::InterestGainMultiplier(hero.origin, career);
        return club.responded ? change * 0.5f : change;
    }

    // One club a week is worth a line: the strongest.
    void Watch(ClubInterest& club) {
        if (club.seriousNoted || !Serious(club, config)) return;
        if (!serious || hero.world.Strength(club.clubId) > hero.world.Strength(serious->clubId))
            serious = &club;
    }

    const HeroMarket& hero;
    CareerState& career;
    const BalanceConfig& config;
    const WeekReport& week;
    std::optional<Corridor> corridor;
    ReportLines news;
    ClubInterest* serious = nullptr;
};

std::vector<std::string> Newcomers(const HeroMarket& hero, const Corridor& corridor) {
    const float ceiling = TransferService::StretchCeiling(hero);
    std::vector<std::string> clubs;
    for (const TransferService::Suitor& club : corridor.clubs)
        if (club.strength <= ceiling && club.strength >= corridor.weakest &&
            !Find(hero.career, club.clubId) && !HasTurnedDown(hero.career, club.clubId))
            clubs.push_back(club.clubId);
    return clubs;
}

ReportLine BeginsToFollow(const HeroMarket& hero, const Corridor& corridor,
                          const std::string& clubId) {
    ClubInterest& club = hero.career.interest.emplace_back();
    club.clubId = clubId;
    club.level = static_cast<float>(hero.config.interestStartLevel);
    const LeagueState* division = hero.world.DivisionOfClub(clubId);
    std::string line = L::F(
        hero.world.Strength(clubId) > corridor.top
            ? "О тебе заговорили всерьёз: «{0}» ({1}) — клуб совсем другого класса. В "
              "таком составе место не гарантировано никому."
            : "Слухи: тобой интересуется «{0}» ({1}).",
        hero.world.ClubName(clubId), hero.world.DivisionName(division ? division->leagueId : ""));
    return OfInterest(std::move(line), clubId);
}

ReportLines Appear(const HeroMarket& hero, Random& random) {
    CareerState& career = hero.career;
    const BalanceConfig& config = hero.config;
    if (static_cast<int>(career.interest.size()) >= config.interestMaxClubs ||
        InjuryService::IsInjured(hero.player) ||
        !random.Happens(static_cast<double>(AgentService::NewInterestChance(career, config) *
                                            SlumpFactor(hero))))
        return {};
    const Corridor corridor(hero);
    std::vector<std::string> clubs = Newcomers(hero, corridor);
    if (clubs.empty()) return {};
    if (AgentBriefService::Filters(career) &&
        random.Happens(static_cast<double>(config.agentBriefHoldShare))) {
        std::vector<std::string> wanted;
        std::copy_if(clubs.begin(), clubs.end(), std::back_inserter(wanted),
                     [&](const auto& clubId) { return AgentBriefService::Allows(hero, clubId); });
        if (!wanted.empty()) clubs = std::move(wanted);
    }
    const std::string clubId = AgentBriefService::Pick(hero, clubs, random);
    PeopleResults::Record(career, PeopleRole::Agent, {.contacts = 1});
    return {BeginsToFollow(hero, corridor, clubId)};
}

}  // namespace

ReportLines Tick(const HeroMarket& hero, Random& random) {
    ReportLines news = InterestWeek(hero).Move();
    for (ReportLine& line : Appear(hero, random))
        news.push_back(std::move(line));
    return news;
}

ReportLines FollowFromTheStart(const HeroMarket& hero, Random& random) {
    const Corridor corridor(hero);
    const std::vector<std::string> clubs = Newcomers(hero, corridor);
    if (clubs.empty()) return {};
    return {BeginsToFollow(hero, corridor, random.OneOf(clubs))};
}

// ---- His answer ----

std::string RespondBlocker(const CareerState& career, std::string_view clubId,
                           const BalanceConfig& config) {
    const ClubInterest* club = Find(career, clubId);
    if (!club) return L::T("Этот клуб за тобой не следит");
    if (club->responded) return L::T("Агент уже работает с этим клубом");
    if (HasRefused(*club, career)) return L::T("Этот клуб уже отказал в этом сезоне");
    if (LoanContractService::OnLoan(career))
        return L::T("Ты в аренде: свои дела решай с родным клубом");
    if (career.hasPreContract) return L::T(kLeaves);
    const int slots = AgentService::InterestSlots(career, config);
    if (RespondedCount(career) < slots) return {};
    return L::F(
        career.agent ? "Агент уже ведёт {0} — больше не потянет"
                     : "Ты сам ведёшь {0} — на большее одного не хватит",
        slots == 1 ? std::string(L::T("один клуб")) : Plural::Of(slots, "клуб", "клуба", "клубов"));
}

static ClubInterest* Entry(CareerState& career, std::string_view clubId) {
    return FirstOf(career.interest, [&](const auto& club) { return club.clubId == clubId; });
}

static const char* WhatItCanSay(const CareerState& career, bool windowOpen) {
    if (TransferService::HasMoved(career))
        return "Ответ через {0}: второй раз за сезон перейти нельзя, но клуб может дать слово "
               "взять тебя, когда сезон кончится.";
    return windowOpen ? "Ответ через {0}."
                      : "Ответ через {0}: вне окна клуб может дать предварительное согласие, а "
                        "перейдёшь в ближайшее.";
}

static TrustService::Delta AnswerInPublic(const BalanceConfig& config) {
    return {.coach = -config.interestRespondCoachTrust, .fans = -config.interestRespondFanTrust};
}
std::string PriceOfAnswer(const CareerState& career, const BalanceConfig& config) {
    return TrustService::Describe(
        TrustService::WouldChange(career, AnswerInPublic(config), config));
}

std::string Respond(const HeroMarket& hero, const std::string& clubId, bool windowOpen) {
    CareerState& career = hero.career;
    const BalanceConfig& config = hero.config;
    if (!RespondBlocker(career, clubId, config).empty()) return {};
    ClubInterest& club = *Entry(career, clubId);
    club.responded = true;
    club.agentCountdown = std::max(1, config.interestAnswerWeeks);
    const TrustService::Delta trust = TrustService::Add(career, AnswerInPublic(config), config);
    std::string line =
        L::F(career.agent ? "Агент взялся за «{0}»." : "Переговоры с «{0}» начались.",
             hero.world.ClubName(clubId));
    if (career.agent) line += " " + L::T("Возьмёт своё с перехода, если он состоится.");
    line += " " + L::F(WhatItCanSay(career, windowOpen), WeeksToWait(club.agentCountdown));
    return Text::Sentences({line, TrustService::Describe(trust)});
}

std::string Decline(const HeroMarket& hero, std::string clubId) {
    const ClubInterest* club = Find(hero.career, clubId);
    if (!club) return {};
    const bool answered = club->responded;
    TurnDown(hero.career, clubId);
    return L::F(!answered ? "«{0}» больше не следит за тобой — ты дал понять, что тебе это "
                            "неинтересно."
                : hero.career.agent
                    ? "Ты отозвал агента из клуба «{0}». Он больше им не занимается."
                    : "Переговоры с «{0}» прекращены.",
                hero.world.ClubName(clubId));
}

// The club makes up its mind about a hero who would come.
static bool Agrees(const HeroMarket& hero, const ClubInterest& club, Random& random) {
    return hero.world.Strength(club.clubId) <= TransferService::StretchCeiling(hero) &&
           TransferService::ClubOpenToPlayer(hero, club.clubId) &&
           random.Happens(static_cast<double>(OfferChance(club, hero.career, true, hero.config)));
}

AgentAnswer ResolveAgentWork(const HeroMarket& hero, Random& random, bool windowOpen) {
    CareerState& career = hero.career;
    const bool mayMove = windowOpen && !TransferService::HasMoved(career);
    AgentAnswer answer;
    const auto say = [&](const char* text, const ClubInterest& club) {
        answer.news.push_back(
            OfInterest(L::F(text, hero.world.ClubName(club.clubId)), club.clubId));
    };
    for (ClubInterest& club : career.interest) {
        if (club.agreedSeason > 0) {
            if (!mayMove) continue;
            club.agreedSeason = 0;
            answer.offered.push_back(club.clubId);
            answer.kept.push_back(club.clubId);
        } else if (club.agentCountdown > 0 && --club.agentCountdown == 0) {
            if (!Agrees(hero, club, random)) {
                club.responded = false;
                club.declinedSeason = career.season;
                club.level = std::max(0.0f, club.level - hero.config.interestRefusalDrop);
                say(mayMove ? "Клуб «{0}» ответил отказом: в этом окне тебя не берут."
                            : "Клуб «{0}» ответил отказом: в этом сезоне тебя не ждут.",
                    club);
            } else if (mayMove) {
                answer.offered.push_back(club.clubId);
            } else {
                club.agreedSeason = std::max(1, career.season);
                say(TransferService::HasMoved(career)
                        ? "Клуб «{0}» согласен взять тебя, когда кончится сезон. Держи форму: "
                          "слово можно и забрать."
                        : "Клуб «{0}» согласен взять тебя в ближайшее окно. Держи форму: слово "
                          "можно и забрать.",
                    club);
            }
        }
    }
    return answer;
}

}  // namespace InterestService
