#include "Flow/Deals/Interest.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Deals/InterestService.h"
#include "Deals/PeopleResults.h"
#include "Deals/TransferService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Window.h"
#include "Flow/LastSeason.h"
#include "Platform/Lists.h"
#include "Season/CalendarService.h"

namespace GameFlow {

// Nobody follows a man who is gone already.
static bool IsGone(const Career& career) {
    return career.hero.retired || career.state.hasPreContract;
}

ReportLines TickInterest(Career& career) {
    if (IsGone(career)) return {};
    if (LastWindowOver(career)) {  // nobody can have him any more
        ReportLines news;
        for (const ClubInterest& club : std::exchange(career.state.interest, {}))
            if (club.agentCountdown > 0)
                news.push_back(
                    OfInterest(L::F("Клуб «{0}» ответил отказом: в этом сезоне тебя не ждут.",
                                    career.World().ClubName(club.clubId)),
                               club.clubId));
        return news;
    }
    return InterestService::Tick(MarketOf(career), career.random);
}

// ---- The agent's talks ----

static std::string OfferLine(const Career& career, const std::string& clubId, bool keptWord) {
    const std::string club = career.World().ClubName(clubId);
    if (keptWord)
        return L::F("Клуб «{0}» сдержал слово: окно открылось, предложение на столе.", club);
    const auto& agent = career.state.agent;
    return agent ? L::F("Клуб «{0}» готов тебя подписать — {1} довёл дело до предложения.", club,
                        agent->name)
                 : L::F("Клуб «{0}» готов тебя подписать.", club);
}

ReportLines ResolveAgentTalks(Career& career) {
    CareerState& state = career.state;
    if (state.interest.empty() || IsGone(career)) return {};
    auto [offered, kept, news] = InterestService::ResolveAgentWork(MarketOf(career), career.random,
                                                                   TransferWindowOpen(career));
    if (offered.empty()) return news;
    std::vector<ContractOffer> offers;
    for (const std::string& clubId : offered)
        offers.push_back(TransferService::BuildClubOffer(MarketOf(career), clubId));
    const ReportLines tooDear = SettleFees(career, offers);
    for (const std::string& clubId : offered)
        if (!FirstOf(offers, [&](const auto& offer) { return offer.clubId == clubId; }))
            InterestService::TurnDown(state, clubId);
    for (ContractOffer& offer : offers) {
        PeopleResults::Record(state, PeopleRole::Agent, {.offers = 1});
        // An offer that he turns down is no longer there to be read of.
        Tell(news, LineKind::Week, OfferLine(career, offer.clubId, Contains(kept, offer.clubId)));
        state.offers.Add(std::move(offer));
    }
    std::copy(tooDear.begin(), tooDear.end(), std::back_inserter(news));
    return news;
}

// ---- The hero's answer ----

std::vector<ClubInterest> InterestList(Career& career) {
    return InterestService::Sorted(MarketOf(career));
}

// The club makes up its mind at the end of a later week, when the window may be over.
static Date AnswerDay(const Career& career) {
    const int weeks = std::max(1, career.content.balance.interestAnswerWeeks);
    return AddDays(TodaySaturday(career), 7 * (weeks - 1));
}

std::string InterestRespondBlocker(const Career& career, const std::string& clubId) {
    if (LastWindowOver(career, AnswerDay(career))) return LastSeasonNote(career);
    return InterestService::RespondBlocker(career.state, clubId, career.content.balance);
}

static std::string Told(Career& career, std::string line) {
    if (line.empty()) return line;
    career.AddToReport(LineKind::Event, line);
    career.SaveSoon();
    return line;
}

std::string RespondToInterest(Career& career, const std::string& clubId) {
    const bool inTime =
        TransferWindowOpen(career) && CalendarService::TransferWindowOpen(AnswerDay(career));
    return Told(career, InterestService::Respond(MarketOf(career), clubId, inTime));
}
std::string DeclineInterest(Career& career, const std::string& clubId) {
    std::string answer = InterestService::Decline(MarketOf(career), clubId);
    // The week's news would go on saying that it follows him.
    if (!answer.empty())
        std::erase_if(career.state.lastReport,
                      [&clubId](const ReportLine& line) { return line.clubId == clubId; });
    return Told(career, std::move(answer));
}

}  // namespace GameFlow
