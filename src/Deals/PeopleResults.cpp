#include "Deals/PeopleResults.h"

#include <algorithm>

#include "Life/IncomeService.h"
#include "Records/Career.h"

namespace PeopleResults {

static const std::string* IdOf(const CareerState& career, PeopleRole role) {
    const auto id = [](const auto& person) { return person ? &person->id : nullptr; };
    switch (role) {
        case PeopleRole::Agent:
            return id(career.agent);
        case PeopleRole::Marketer:
            return id(career.marketer);
        case PeopleRole::Coach:
            break;
    }
    return id(career.personalCoach);
}

// The hired person's account of the season, or of the latest one before it.
static const PeopleSeasonResult* Latest(const CareerState& career, PeopleRole role,
                                        int fromSeason) {
    const std::string* id = IdOf(career, role);
    const PeopleSeasonResult* latest = nullptr;
    for (const PeopleSeasonResult& result : career.peopleResults)
        if (id && result.role == role && result.personId == *id && result.season >= fromSeason &&
            result.season <= career.season && (!latest || result.season > latest->season))
            latest = &result;
    return latest;
}

const PeopleSeasonResult* Read(const CareerState& career, PeopleRole role) {
    return Latest(career, role, career.season);
}

Shown ReadForDisplay(const CareerState& career, PeopleRole role) {
    const PeopleSeasonResult* result = Latest(career, role, 0);
    return {result, result && result->season < career.season};
}

void Record(CareerState& career, PeopleRole role, const Work& work) {
    const std::string* id = IdOf(career, role);
    if (!id) return;
    auto* result = const_cast<PeopleSeasonResult*>(Read(career, role));
    if (!result) {
        result = &career.peopleResults.emplace_back();
        result->personId = *id;
        result->role = role;
        result->season = career.season;
        result->sinceWeek = career.week;
    }
    const auto add = [](auto& sum, auto more) { sum += std::max<decltype(more)>(0, more); };
    add(result->contacts, work.contacts);
    add(result->offers, work.offers);
    add(result->deals, work.deals);
    add(result->paid, work.paid);
    add(result->netIncome, work.netIncome);
    add(result->trainingXp, work.trainingXp);
}

int64_t Endorsement(int64_t gross, const CountryDef* country, const BalanceConfig& config,
                    CareerState& career) {
    const int64_t net =
        IncomeService::Net(gross, MoneySource::Endorsement, country, config, career);
    const int64_t paid =
        IncomeService::TakenOf(gross, IncomeService::ShareOf(MoneySource::Endorsement, career));
    Record(career, PeopleRole::Marketer, {.paid = paid, .netIncome = net});
    return net;
}

}  // namespace PeopleResults
