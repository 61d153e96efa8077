#include "Flow/Deals/CoachCall.h"

#include "Context/HisClub.h"
#include "Core/L.h"
#include "Deals/Suitors.h"
#include "Deals/TransferService.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Market.h"
#include "Flow/Names.h"
#include "Hero/CoachCallService.h"
#include "Platform/Lists.h"
#include "World/CoachService.h"
#include "World/PeopleMemory.h"

namespace GameFlow {

static std::string ClubHeWouldLead(Career& career, const PersonMemory& coach,
                                   const std::vector<ContractOffer>& offers) {
    const WorldContext world = career.World();
    std::vector<std::string> clubs = TransferService::CoachCallCandidates(MarketOf(career));
    std::erase_if(clubs, [&](const std::string& clubId) {
        return FirstOf(offers, [&](const auto& offer) { return offer.clubId == clubId; });
    });
    return CoachCallService::PickClub(
        clubs, career.state.clubId, coach.clubId,
        [&](const std::string& clubId) { return world.Strength(clubId); });
}

std::optional<CoachCallState> TryCoachCall(Career& career, std::vector<ContractOffer>& offers) {
    const CareerState& state = career.state;
    if (LoanContractService::OnLoan(state) || TransferService::HasMoved(state) ||
        TransferService::PreContractOpen(state, TodaySaturday(career), IsOffseason(career)) ||
        !CoachCallService::Due(state, state.season, career.random.NextDouble()))
        return {};
    const PersonMemory* coach = CoachCallService::Caller(
        state, [&](const std::string& clubId) { return CoachOfClub(career, clubId).name; });
    if (!coach) return {};
    const std::string clubId = ClubHeWouldLead(career, *coach, offers);
    if (clubId.empty()) return {};
    ContractOffer offer = TransferService::BuildClubOffer(MarketOf(career), clubId);
    const WorldContext world = career.World();
    offer.fromFormerCoach = true;
    offer.note = L::F("{0} возглавил «{1}» и зовёт тебя: вы работали вместе в «{2}».", coach->name,
                      world.ClubName(clubId), world.ClubName(coach->clubId));
    offers.push_back(std::move(offer));
    TransferService::DropForeignPayCuts(MarketOf(career), offers, false);
    return CoachCallState{clubId, coach->clubId, coach->name, coach->bias, state.season};
}

CoachState CoachOfClub(const Career& career, const std::string& clubId, bool nextSeason) {
    const int season = career.state.season + nextSeason;
    const CoachState coach =
        CoachCallService::CoachFor(career.state, clubId, season)
            .value_or(CoachService::ForClub(clubId, season, NameBankOfClub(career, clubId)));
    const PersonMemory* heir = PeopleMemory::SuccessorOf(career.state, coach.name, clubId);
    return heir ? CoachState{heir->name, heir->bias, heir->toSeason, 0} : coach;
}

}  // namespace GameFlow
