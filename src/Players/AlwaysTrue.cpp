#include "Players/AlwaysTrue.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <utility>

#include "Context/HisClub.h"
#include "Data/Content.h"
#include "Deals/DemandCatalogue.h"
#include "Deals/DemandService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Signing.h"
#include "Flow/Deals/Talks.h"
#include "Hero/Closeness.h"
#include "Hero/InjuryService.h"
#include "Life/EventService.h"
#include "Life/LifeMomentService.h"
#include "Life/Things.h"
#include "Platform/Lists.h"
#include "Records/SaveData.h"

namespace {

std::string When(bool wrong, std::string detail) {
    return wrong ? detail : std::string();
}

// What comes twice in a list; empty when nothing does.
template <class List, class Key>
std::string Twice(const List& list, Key key) {
    std::set<std::string> known;
    for (const auto& one : list)
        if (const std::string name = key(one); !known.insert(name).second) return name;
    return {};
}

// ---- His club and his contract ----

std::string PlaysNowhere(Career& career, CareerMemory&) {
    return When(!career.World().DivisionOfClub(career.state.clubId), career.state.clubId);
}
std::string IsPaidNothing(Career& career, CareerMemory&) {
    return When(career.state.wagePerWeek < 1 && !career.hero.retired, career.state.clubId);
}
std::string HasNoContract(Career& career, CareerMemory&) {
    return When(career.state.contractSeasonsLeft < 1 && !GameFlow::MustChoose(career) &&
                    !career.hero.retired,
                career.state.clubId);
}
std::string IsLentToHisOwnClub(Career& career, CareerMemory&) {
    return When(career.state.loanParent.clubId == career.state.clubId, career.state.clubId);
}

// Who leaves is paid what he had waited for.
std::string IsOwedByAnotherClub(Career& career, CareerMemory& memory) {
    const CareerState& state = career.state;
    if (state.deferredWage < 1)
        memory.owingClubId.clear();
    else if (memory.owingClubId.empty())
        memory.owingClubId = state.clubId;
    return When(!memory.owingClubId.empty() && memory.owingClubId != state.clubId,
                memory.owingClubId);
}

// A move that was signed for the summer comes about, as it was signed, unless he signs another.
std::string IsntWhereHePromised(Career& career, CareerMemory& memory) {
    const CareerState& state = career.state;
    std::string wrong;
    if (!memory.promisedClubId.empty() && !state.hasPreContract &&
        state.contractsSigned <= memory.contracts + (memory.promisedClubId == state.clubId))
        wrong =
            When(memory.promisedClubId != state.clubId || state.wagePerWeek < memory.promisedWage,
                 fmt::format("{} for {}, not {} for {}", memory.promisedClubId, memory.promisedWage,
                             state.clubId, state.wagePerWeek));
    memory.promisedClubId = state.hasPreContract ? state.preContract.clubId : std::string();
    memory.promisedWage = state.preContract.wagePerWeek;
    memory.contracts = state.contractsSigned;
    return wrong;
}

// Only wages rise; whoever comes back from a loan finds his contract as he has left it.
std::string HasOtherTermsThanHeSigned(Career& career, CareerMemory& memory) {
    const CareerState& state = career.state;
    std::string terms = fmt::format(
        "role {}, goal {}, match {}, trophy {}, assist {}, cap {}, loyalty {}, award {}, fee {}",
        static_cast<int>(state.role), state.goalBonus, state.matchBonus, state.trophyBonus,
        state.assistBonus, state.capBonus, state.loyaltyBonus, state.awardBonus, state.releaseFee);
    for (const BonusClause& clause : state.clauses)
        terms += fmt::format(", clause {} {}", static_cast<int>(clause.kind), clause.amount);
    const int lentOn = LoanContractService::OnLoan(state) ? state.clubArrivalDay : 0;
    const auto& [signedFor, isNew] = memory.terms.try_emplace(
        fmt::format("{}/{}/{}", state.clubId, state.contractsSigned, lentOn), terms);
    return When(!isNew && signedFor->second != terms, terms + " for " + signedFor->second);
}
std::string IsPromisedNothingAndLetDown(Career& career, CareerMemory&) {
    const RolePromiseState& promise = career.state.promise;
    return When((promise.breachPending && career.state.role == RolePromise::None) ||
                    promise.starts > promise.available,
                fmt::format("{} starts of {}", promise.starts, promise.available));
}

// ---- What his club asks of him ----

std::string HasATaskThatIsDone(Career& career, CareerMemory&) {
    const DemandState& demand = career.state.demand;
    const DemandTask* done = FirstOf(demand.tasks, [&](const DemandTask& task) {
        return task.status == DemandTaskStatus::Open && DemandCatalogue::IsCounted(task.kind) &&
               task.bar > 0 && DemandService::Progress(demand, task) >= task.bar;
    });
    return done ? DemandCatalogue::Title(*done) : std::string();
}
std::string IsntPaidForATask(Career& career, CareerMemory&) {
    const DemandState& demand = career.state.demand;
    for (const auto* tasks : {&demand.tasks, &demand.lastTasks})
        for (const DemandTask& task : *tasks)
            if (task.paid != (task.status == DemandTaskStatus::Done))
                return DemandCatalogue::Title(task);
    return {};
}

// What he had played before they were set stays the same.
std::string PlaysForOtherTasks(Career& career, CareerMemory& memory) {
    const CareerState& state = career.state;
    const DemandState& demand = state.demand;
    if (demand.tasks.empty()) return {};
    const StatLine played = career.hero.seasonBook.OfClubs();
    const int matches = played.matches - demand.tally.matches;
    const int goals = played.goals - demand.tally.goals;
    std::string tasks =
        fmt::format("{}/{}/{}", demand.setSeason, state.contractsSigned, state.clubId);
    if (memory.tasks != tasks) {
        memory.tasks = std::move(tasks);
        memory.matchesBefore = matches;
        memory.goalsBefore = goals;
        memory.levelBefore = demand.startOvr;
    }
    return When(matches != memory.matchesBefore || goals != memory.goalsBefore,
                fmt::format("{} matches and {} goals before them, not {} and {}", matches, goals,
                            memory.matchesBefore, memory.goalsBefore));
}

// By what is remembered of that season; the task's own word where nothing is.
bool WasFulfilled(const DemandTask& task, const SeasonRecord& season, int levelBefore) {
    const bool done = task.status == DemandTaskStatus::Done;
    const StatLine clubs = season.book.OfClubs();
    const auto reached = [&](int value) { return static_cast<float>(value) >= task.bar; };
    switch (task.kind) {
        case DemandTaskKind::LeaguePlace:
            return season.place > 0 && static_cast<float>(season.place) <= task.bar;
        case DemandTaskKind::Survival:
            return !season.relegated;
        case DemandTaskKind::OvrGrowth:
            return reached(season.ovr - levelBefore);
        // He may have come in mid-season, with matches and goals of another club.
        case DemandTaskKind::Matches:
            return done && reached(clubs.matches);
        case DemandTaskKind::Goals:
            return done && reached(clubs.goals);
        case DemandTaskKind::GoalsAndAssists:
            return done && reached(clubs.goals + clubs.assists);
        case DemandTaskKind::NationalCaps:
            return done && reached(season.book.Total().Without(clubs).matches);
        default:
            return done;
    }
}
std::string IsJudgedByAnotherSeason(Career& career, CareerMemory& memory) {
    const DemandState& demand = career.state.demand;
    const SeasonRecord* season = FirstOf(career.state.history, [&](const SeasonRecord& past) {
        return past.season == demand.lastVerdictSeason;
    });
    if (!season || !memory.tasks.starts_with(fmt::format("{}/", season->season))) return {};
    for (const DemandTask& task : demand.lastTasks)
        if (task.status != DemandTaskStatus::Waived &&
            WasFulfilled(task, *season, memory.levelBefore) !=
                (task.status == DemandTaskStatus::Done))
            return DemandCatalogue::Title(task);
    return {};
}

// ---- Other clubs ----

std::string IsFollowedTwice(Career& career, CareerMemory&) {
    return Twice(career.state.interest, [](const ClubInterest& one) { return one.clubId; });
}
std::string IsFollowedByHisOwnClub(Career& career, CareerMemory&) {
    const CareerState& state = career.state;
    const ClubInterest* own = FirstOf(state.interest, [&](const ClubInterest& one) {
        return one.clubId == state.clubId || one.clubId == state.loanParent.clubId;
    });
    return own ? own->clubId : std::string();
}
// A club that has been asked considers, has given its word or has made its offer.
std::string WaitsForATalkThatIsOver(Career& career, CareerMemory&) {
    const ClubInterest* over = FirstOf(career.state.interest, [&](const ClubInterest& one) {
        return one.responded && one.agentCountdown < 1 && one.agreedSeason < 1 &&
               GameFlow::PlaceOfOffer(career, one.clubId) < 0;
    });
    return over ? over->clubId : std::string();
}
// It comes true in the next window, or he hears that it won't.
std::string WaitsForAWordInVain(Career& career, CareerMemory&) {
    const ClubInterest* old = FirstOf(career.state.interest, [&](const ClubInterest& one) {
        return one.agreedSeason > 0 && career.state.season > one.agreedSeason + 1;
    });
    return old ? old->clubId : std::string();
}

std::string HasTwoOffersOfAClub(Career& career, CareerMemory&) {
    return Twice(career.state.offers.pending,
                 [](const ContractOffer& offer) { return offer.clubId; });
}
std::string IsOfferedWhatIsNone(Career& career, CareerMemory&) {
    const CareerState& state = career.state;
    const ContractOffer* none = FirstOf(state.offers.pending, [&](const ContractOffer& offer) {
        return offer.wagePerWeek < 1 || offer.isRenewal != (offer.clubId == state.clubId) ||
               (offer.isLoan && LoanContractService::OnLoan(state));
    });
    return none ? none->clubId : std::string();
}

// ---- Brands ----

std::string HasABrandTwice(Career& career, CareerMemory&) {
    return Twice(career.hero.sponsors, [](const SponsorContract& one) { return one.sponsorId; });
}
std::string IsAskedByHisOwnBrand(Career& career, CareerMemory&) {
    const CareerState& state = career.state;
    if (state.pendingSponsorId.empty()) return {};
    const bool held = FirstOf(career.hero.sponsors, [&](const SponsorContract& one) {
        return one.sponsorId == state.pendingSponsorId;
    });
    return When(held != state.pendingSponsorIsRenewal, state.pendingSponsorId);
}

// ---- What waits for his answer ----

// Whatever his old club has asked ends with his time there.
bool IsOfAnOldClub(const std::string& id, const std::string& clubId, CareerMemory::Asked& asked) {
    if (id != asked.id) asked = {id, clubId};
    return !id.empty() && asked.clubId != clubId;
}
std::string IsAskedByHisOldClub(Career& career, CareerMemory& memory) {
    const CareerState& state = career.state;
    const EventDef* event = EventService::Find(career.content.events, state.pendingEventId);
    const bool old = IsOfAnOldClub(state.pendingEventId, state.clubId, memory.event);
    return When(old && event && (event->ofClub || event->directedOnly), state.pendingEventId);
}
// In his country's camp only its own situations come up, and news of his rival; who is hurt has
// stayed at home.
std::string IsAskedAtHomeWhileAway(Career& career, CareerMemory& memory) {
    const NationalState& national = career.data.national;
    const std::string& id = career.state.pendingEventId;
    const EventDef* event = EventService::Find(career.content.events, id);
    const bool comesUp = std::exchange(memory.lastEventId, id) != id;
    const bool away =
        national.calledUp && national.MatchPending() && !InjuryService::IsInjured(career.hero);
    return When(event && comesUp && away && !event->requiresNationalCall && !event->directedOnly,
                id);
}
std::string IsInterviewedAboutHisOldClub(Career& career, CareerMemory& memory) {
    const CareerState& state = career.state;
    return When(IsOfAnOldClub(state.pendingInterviewId, state.clubId, memory.interview),
                state.pendingInterviewId);
}
std::string HasAMessageOfHisOldClub(Career& career, CareerMemory& memory) {
    using enum SocialMessageKind;
    constexpr SocialMessageKind kOfTheClub[] = {AgentRumor, MateTraining, ClubCharity, MateSupport,
                                                TeamDinner};
    std::map<std::string, std::string> now;
    std::string wrong;
    for (const SocialMessage& message : career.hero.social.messages) {
        if (message.answer >= 0 || !Contains(kOfTheClub, message.kind)) continue;
        const std::string key =
            fmt::format("{}/{}/{}", static_cast<int>(message.kind), message.week, message.sender);
        const auto known = memory.messages.find(key);
        const std::string& club = now[key] =
            known == memory.messages.end() ? career.state.clubId : known->second;
        if (club != career.state.clubId) wrong = key;
    }
    memory.messages = std::move(now);
    return wrong;
}

// ---- His life ----

std::string HasLeftTheRange(Career& career, CareerMemory&) {
    const PlayerState& hero = career.hero;
    const CareerState& state = career.state;
    const auto isShare = [](float value) { return value >= 0 && value <= 1; };
    const auto isTrust = [](int value) { return value >= 0 && value <= 100; };
    if (hero.money < 0) return fmt::format("money {}", hero.money);
    if (hero.xp < 0) return fmt::format("experience {}", hero.xp);
    if (!isShare(hero.energy)) return fmt::format("energy {}", hero.energy);
    if (!isShare(hero.morale)) return fmt::format("morale {}", hero.morale);
    for (const int trust :
         {state.coachTrust, state.teamTrust, state.fanTrust, career.data.national.trust})
        if (!isTrust(trust)) return fmt::format("trust {}", trust);
    return {};
}

std::string OwnsTheSameTwice(Career& career, CareerMemory&) {
    return Twice(career.hero.ownedLifestyle, [](const OwnedItem& item) { return item.id; });
}
// Of his homes and of his cars one is in use.
std::string LivesInNoneOfHisHomes(Career& career, CareerMemory&) {
    for (const auto category : {LifestyleCategory::Housing, LifestyleCategory::Car}) {
        int owned = 0, used = 0;
        for (const OwnedItem& item : career.hero.ownedLifestyle) {
            const auto* thing = LifestyleService::Find(career.content.lifestyle, item.id);
            if (!thing || thing->category != category) continue;
            ++owned;
            used += item.active;
        }
        if (used != std::min(owned, 1)) return fmt::format("{} of {} in use", used, owned);
    }
    return {};
}

std::string HasAnotherPartner(Career& career, CareerMemory&) {
    const RelationsState& relations = career.hero.relations;
    const auto partners =
        std::count_if(relations.faces.begin(), relations.faces.end(),
                      [](const auto& face) { return face.role == RelationRole::Partner; });
    const bool together = relations.stage != RelationsStage::None;
    return When(partners != together || (together && !RelationsService::Has(relations.home)),
                fmt::format("{} partners", partners));
}
// The pages close what nobody is left for, as soon as they are opened.
std::string LivesAMomentWithNobody(Career& career, CareerMemory&) {
    LifeMomentService::CloseIfOver(career.hero, career.state, career.content.tales);
    const LifeMomentDef* moment = LifeMomentService::Active(career.state, career.content.tales);
    return When(moment && Contains(moment->text, '{') &&
                    LifeMomentService::Person(career.hero, career.state, *moment).empty(),
                moment ? moment->id : "");
}

// ---- His country ----

std::string PlaysForACountryThatHeHasLeft(Career& career, CareerMemory&) {
    const NationalState& national = career.data.national;
    const bool over = career.hero.retired || national.retiredFromNational;
    return When(
        over && (national.calledUp || national.MatchPending() || !national.tournamentId.empty()),
        career.state.countryId);
}

// ---- What is told of him ----

// A season in which he has played is in his history, once.
std::string HasLostASeason(Career& career, CareerMemory& memory) {
    const CareerState& state = career.state;
    std::string wrong;
    if (state.season != memory.season || career.hero.retired) {
        const auto told =
            std::count_if(state.history.begin(), state.history.end(),
                          [&](const SeasonRecord& past) { return past.season == memory.season; });
        wrong = When(told != 1 && (told != 0 || memory.seasonMatches > 0 || !career.hero.retired),
                     fmt::format("season {}, {} matches, {} times", memory.season,
                                 memory.seasonMatches, told));
    }
    if (state.season != memory.season) memory.seasonMatches = 0;  // of one that he won't play
    memory.season = state.season;
    if (!career.hero.retired) memory.seasonMatches = career.hero.seasonBook.OfClubs().matches;
    return wrong;
}

// By the cup, and by the championship where a season has two.
std::map<std::string, std::string> Winners(const Career& career) {
    std::map<std::string, std::string> winners;
    for (const CupState& cup : career.data.world.cups)
        if (cup.finished) winners[cup.cupId] = cup.winnerId;
    if (const LeagueState* division = career.World().DivisionOfClub(career.state.clubId))
        for (size_t stage = 0; stage < division->stageChampionIds.size(); ++stage)
            winners[fmt::format("{}/{}", division->leagueId, stage)] =
                division->stageChampionIds[stage];
    return winners;
}

// What his club wins while he is there is his, under its name, wherever he ends the season.
std::string HasLostATrophy(Career& career, CareerMemory& memory) {
    const CareerState& state = career.state;
    CareerMemory::Lifted& lifted = memory.lifted;
    std::string wrong;
    if (state.season != lifted.season || career.hero.retired) {
        const SeasonRecord* past = FirstOf(
            state.history, [&](const SeasonRecord& one) { return one.season == lifted.season; });
        for (const auto& with : std::exchange(lifted.byClub, {}))
            if (past && past->TrophiesThat([&](const TrophyWon& won) {
                    return won.clubId == with.first;
                }) < with.second)
                wrong =
                    fmt::format("{} with {}, season {}", with.second, with.first, lifted.season);
    }
    if (state.season != lifted.season) lifted.decided.clear();
    const bool stayed = state.season == lifted.season && state.clubId == lifted.clubId;
    for (const auto& [what, winnerId] : Winners(career))
        if (lifted.decided.insert(what).second && stayed && winnerId == state.clubId)
            ++lifted.byClub[winnerId];
    lifted.season = state.season;
    lifted.clubId = state.clubId;
    return wrong;
}

// The seasons that are told add up to his career.
std::string HasOtherFiguresThanHisSeasons(Career& career, CareerMemory&) {
    const PlayerState& hero = career.hero;
    const NationalState& national = career.data.national;
    StatLine seasons;
    for (const SeasonRecord& past : career.state.history)
        seasons.Add(past.book.Total());
    if (!FirstOf(career.state.history,
                 [&](const SeasonRecord& past) { return past.season == career.state.season; }))
        seasons.Add(hero.seasonBook.Total());
    const StatLine all = hero.careerBook.Total();
    const StatLine caps = all.Without(hero.careerBook.OfClubs());
    const auto same = [](const auto& one, const auto& other) {
        return one.matches == other.matches && one.goals == other.goals;
    };
    return When(!same(seasons, all) || !same(hero.totals, all) || caps.matches != national.caps ||
                    caps.goals != national.goals,
                fmt::format("{} matches in seasons, {} in all, {} told; {} for his country of {}",
                            seasons.matches, all.matches, hero.totals.matches, caps.matches,
                            national.caps));
}

// ---- The end ----

std::string IsAskedAfterHisCareer(Career& career, CareerMemory&) {
    const CareerState& state = career.state;
    if (!career.hero.retired) return {};
    return When(!state.offers.pending.empty() || !state.pendingEventId.empty() ||
                    !state.pendingInterviewId.empty() || !state.pendingSponsorId.empty(),
                state.pendingEventId + state.pendingInterviewId + state.pendingSponsorId);
}

constexpr Truth kTruths[] = {
    {"his club plays nowhere", PlaysNowhere},
    {"he is paid nothing", IsPaidNothing},
    {"he has no contract", HasNoContract},
    {"he is on loan at his own club", IsLentToHisOwnClub},
    {"a club that he has left owes him his wage", IsOwedByAnotherClub},
    {"he doesn't move as he has signed", IsntWhereHePromised},
    {"his contract isn't what he signed", HasOtherTermsThanHeSigned},
    {"a promise is broken that nobody gave", IsPromisedNothingAndLetDown},
    {"a task is done and stays open", HasATaskThatIsDone},
    {"he isn't paid for a task, or for one that isn't done", IsntPaidForATask},
    {"his tasks count other matches than he plays", PlaysForOtherTasks},
    {"a task was judged otherwise than the season went", IsJudgedByAnotherSeason},
    {"a club follows him twice", IsFollowedTwice},
    {"his own club follows him", IsFollowedByHisOwnClub},
    {"a talk that is over keeps his agent busy", WaitsForATalkThatIsOver},
    {"a club keeps him waiting for its word", WaitsForAWordInVain},
    {"a club makes him two offers", HasTwoOffersOfAClub},
    {"he is offered what can't be", IsOfferedWhatIsNone},
    {"a brand pays him twice", HasABrandTwice},
    {"a brand asks for what it has", IsAskedByHisOwnBrand},
    {"a situation of his old club waits", IsAskedByHisOldClub},
    {"something happens at home while he is away with his country", IsAskedAtHomeWhileAway},
    {"an interview of his old club waits", IsInterviewedAboutHisOldClub},
    {"a message of his old club waits", HasAMessageOfHisOldClub},
    {"a figure has left its range", HasLeftTheRange},
    {"he owns something twice", OwnsTheSameTwice},
    {"he lives in two homes or in none", LivesInNoneOfHisHomes},
    {"his partner isn't with him", HasAnotherPartner},
    {"a moment is about nobody", LivesAMomentWithNobody},
    {"he plays for a country that he has left", PlaysForACountryThatHeHasLeft},
    {"a season isn't in his history once", HasLostASeason},
    {"a trophy that his club has won with him isn't his", HasLostATrophy},
    {"his seasons don't add up to his career", HasOtherFiguresThanHisSeasons},
    {"something waits for a man who has ended his career", IsAskedAfterHisCareer},
};

}  // namespace

std::span<const Truth> AlwaysTrue() {
    return kTruths;
}
