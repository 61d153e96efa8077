// What clubs put before the hero beside what he has, and how far they go when he asks for more.
#pragma once

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <numeric>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/ContractTalkService.h"
#include "Deals/MarketRoll.h"
#include "Deals/OfferItems.h"
#include "Deals/TeamBonusService.h"
#include "Deals/TransferService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Market.h"
#include "Flow/Hero.h"
#include "Hero/SquadService.h"
#include "Platform/Random.h"

class TalksWatch {
public:
    // At the offers that wait for his answer.
    void Look(Career& career) {
        for (const ContractOffer& offer : career.state.offers.pending) {
            if (offer.isLoan || offer.talk.Started()) continue;
            if (offer.isRenewal)
                AddRenewal(offer, career.state, career.content.balance);
            else
                AddStep(offer, career);
            AskForAllMoney(offer, career);
            if (!offer.isRenewal && !offer.isLoanBuyout) AddLimits(offer.clubId, career);
        }
    }

    void Print() const {
        fmt::print("\nrenewals: {}, of which open below his wage\n", renewals);
        for (const auto& [why, cuts] : below)
            fmt::print("  {:<34}{:>6}{:>7.1f} %, by {:.0f} % on average\n", why, cuts.size(),
                       100.0 * static_cast<double>(cuts.size()) / std::max(1, renewals),
                       100 * Mean(cuts));
        fmt::print("\nanother club offers so many times his wage\n{:<24}{:>8}{:>8}{:>8}{:>8}\n", "",
                   "offers", "lowest", "middle", "highest");
        for (const auto& [place, steps] : offered)
            PrintSteps(place, steps);
        fmt::print(
            "\nhe asks for half as much again of all money: {} counters, {} repeat the offer\n",
            counters, repeated);
        fmt::print(
            "\n% of its wage that another club grants on top\n{:<24}{:>8}{:>8}{:>8}{:>8}{:>12}\n",
            "", "offers", "mean", "lowest", "highest", "10 to 40");
        for (const auto& [agent, limits] : granted)
            PrintLimits(agent, limits);
    }

private:
    void AddRenewal(const ContractOffer& offer, const CareerState& state,
                    const BalanceConfig& config) {
        ++renewals;
        const int64_t lost = state.wagePerWeek - offer.wagePerWeek;
        if (lost < 1) return;
        const char* why = offer.wageFrozen ? "the club is in crisis"
                          : lost <= TeamBonusService::WageCut(offer, config)
                              ? "for bonuses that are new to him"
                              : "he broke his promise of a role";
        below[why].push_back(static_cast<double>(lost) / static_cast<double>(state.wagePerWeek));
    }

    void AddStep(const ContractOffer& offer, Career& career) {
        using SquadService::Outlook;
        const Outlook place = SquadService::OfferOutlookTier(
            career.hero, career.state, offer.clubId, career.World().Strength(offer.clubId),
            GameFlow::PlayerPosition(career), career.content.balance);
        const char* name = place == Outlook::Starter     ? "where he would start"
                           : place == Outlook::Contested ? "where he might"
                                                         : "where he wouldn't";
        offered[name].push_back(
            static_cast<double>(offer.wagePerWeek) /
            static_cast<double>(std::max<int64_t>(1, career.state.wagePerWeek)));
    }
    static void PrintSteps(const std::string& place, std::vector<double> steps) {
        std::sort(steps.begin(), steps.end());
        const auto at = [&](size_t percent) { return steps[steps.size() * percent / 100]; };
        fmt::print("{:<24}{:>8}{:>8.1f}{:>8.1f}{:>8.1f}\n", place, steps.size(), at(10), at(50),
                   at(90));
    }

    static std::vector<TalkItem> MoneyItems() {
        using enum TalkItem;
        return {Wage,     GoalBonus,    AssistBonus, MatchBonus, TrophyBonus, SigningBonus,
                CapBonus, LoyaltyBonus, AwardBonus,  Clause1,    Clause2,     Clause3};
    }
    void AskForAllMoney(ContractOffer offer, const Career& career) {
        const BalanceConfig& config = career.content.balance;
        const ContractTalk talk{offer, career.hero, career.state, config};
        ContractTalkService::Begin(talk, career.state.weeksLived);
        for (TalkItem item : MoneyItems()) {
            const int64_t opening = ContractTalkService::Opening(item, offer);
            const int64_t most = ContractTalkService::Max(item, offer, config);
            ContractTalkService::SetAsked(talk, item,
                                          std::min(most, opening > 0 ? opening * 3 / 2 : most / 2));
        }
        ContractTalkService::Respond(talk, false);
        for (const TalkTerm& term : offer.talk.terms) {
            if (term.status != TalkStatus::Counter) continue;
            ++counters;
            repeated += Money::Format(term.counter) ==
                        Money::Format(ContractTalkService::Opening(term.item, offer));
        }
    }

    // To the same man, without an agent, with his own and with a good one.
    void AddLimits(const std::string& clubId, Career& career) {
        const std::optional<AgentState> own = std::exchange(career.state.agent, std::nullopt);
        granted["without an agent"].push_back(LimitOf(clubId, career));
        career.state.agent = GoodAgent(career.content);
        granted["with a good agent (80)"].push_back(LimitOf(clubId, career));
        career.state.agent = own;
        if (own) granted["with his own"].push_back(LimitOf(clubId, career));
    }
    static double LimitOf(const std::string& clubId, Career& career) {
        const BalanceConfig& config = career.content.balance;
        ContractOffer offer = TransferService::BuildClubOffer(GameFlow::MarketOf(career), clubId);
        ContractTalkService::Begin({offer, career.hero, career.state, config},
                                   career.state.weeksLived);
        return 100 * ContractTalkService::Limit(offer, config) /
               (static_cast<double>(offer.wagePerWeek) * config.seasonWeeks *
                std::max(1, offer.seasons));
    }
    static const AgentState& GoodAgent(const Content& content) {
        constexpr int kBestTier = 4, kGood = 80;
        static const AgentState kAgent = [&] {
            Random random(1);
            AgentState agent;
            do
                agent =
                    AgentService::Create(kBestTier, 1, {content.nameBank, random, content.balance});
            while (AgentService::Rating(agent) != kGood);
            return agent;
        }();
        return kAgent;
    }

    static double Mean(const std::vector<double>& values) {
        return std::accumulate(values.begin(), values.end(), 0.0) /
               static_cast<double>(std::max<size_t>(1, values.size()));
    }
    static void PrintLimits(const std::string& agent, std::vector<double> limits) {
        std::sort(limits.begin(), limits.end());
        const auto at = [&](size_t percent) { return limits[limits.size() * percent / 100]; };
        const auto usual = std::count_if(limits.begin(), limits.end(),
                                         [](double limit) { return limit >= 10 && limit <= 40; });
        fmt::print("{:<24}{:>8}{:>8.0f}{:>8.0f}{:>8.0f}{:>10.0f} %\n", agent, limits.size(),
                   Mean(limits), at(10), at(90),
                   100 * static_cast<double>(usual) / static_cast<double>(limits.size()));
    }

    int renewals = 0, counters = 0, repeated = 0;
    std::map<std::string, std::vector<double>> below, granted, offered;
};
