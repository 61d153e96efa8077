#include "Flow/Deals/People.h"

#include <algorithm>
#include <cmath>

#include "Core/L.h"
#include "Core/Money.h"
#include "Data/BalanceConfig.h"
#include "Deals/AgentService.h"
#include "Deals/MarketerService.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Money.h"

namespace GameFlow {

// ---- Who they are ----

namespace {

// Agents and marketers are told of alike; whose rule it is follows from the record.
template <class State>
Specialist Describe(const Career& career, const State& state) {
    using namespace AgentService;
    using namespace MarketerService;
    const BalanceConfig& config = career.content.balance;
    constexpr bool isAgent = std::same_as<State, AgentState>;
    Specialist person;
    person.role = isAgent ? PeopleRole::Agent : PeopleRole::Marketer;
    person.specialty = SpecialityName(state.first);
    if (state.hasSecond) person.specialty += " · " + SpecialityName(state.second);
    person.rating = RatingText(state, config);
    person.cost =
        L::F(isAgent ? "{0:P0} с футбольных доходов" : "{0:P0} с рекламы", state.commission);
    if (state.flaw != decltype(state.flaw){})
        person.flaw = FlawName(state.flaw) + " — " + FlawNote(state.flaw);
    person.biography = LifeLine(state);
    for (const std::string& note : {LoadNote(state, config), AppetiteNote(state)})
        if (!note.empty()) person.biography += "\n" + note;
    person.score = Rating(state);
    person.isNewcomer = IsPromise(state);
    return person;
}

Specialist Describe(const Career& career, const TrainerState& trainer) {
    Specialist person;
    person.role = PeopleRole::Coach;
    person.specialty = TrainerService::TraitName(trainer.trait);
    person.score = TrainerService::Rating(trainer, career.hero.ageYears);
    person.rating = std::to_string(person.score);
    person.cost = Money::PerWeek(trainer.wagePerWeek);
    person.flaw = TrainerService::TraitNote(trainer.trait);
    person.biography = L::T("Личный тренер · отдача рассчитана для твоего возраста");
    return person;
}

template <class State>
Specialist PersonOf(const Career& career, const State& state) {
    Specialist person = Describe(career, state);
    person.id = state.id;
    person.name = state.name;
    person.fee = state.hireFee;
    person.outOfReach = career.hero.reputation < state.minReputation;
    person.state = state;
    return person;
}

template <class State>
std::optional<Specialist> PersonOf(const Career& career, const std::optional<State>& state) {
    return state ? std::optional(PersonOf(career, *state)) : std::nullopt;
}

std::string BlockerOf(const Career& career, const AgentState& agent) {
    return AgentHireBlocker(career, agent);
}
std::string BlockerOf(const Career& career, const MarketerState& marketer) {
    return MarketerHireBlocker(career, marketer);
}
std::string BlockerOf(const Career& career, const TrainerState& trainer) {
    return TrainerService::HireBlocker(trainer, career.hero);
}

template <class State>
std::vector<Specialist> PeopleOf(const Career& career, const std::vector<State>& offers) {
    std::vector<Specialist> people;
    for (const State& state : offers)
        people.emplace_back(PersonOf(career, state)).blocker = BlockerOf(career, state);
    return people;
}

}  // namespace

std::optional<Specialist> HiredPerson(const Career& career, PeopleRole role) {
    const CareerState& state = career.state;
    return role == PeopleRole::Agent      ? PersonOf(career, state.agent)
           : role == PeopleRole::Marketer ? PersonOf(career, state.marketer)
                                          : PersonOf(career, state.personalCoach);
}
std::vector<Specialist> Candidates(const Career& career, PeopleRole role) {
    const CareerState& state = career.state;
    return role == PeopleRole::Agent      ? PeopleOf(career, state.agentOffers)
           : role == PeopleRole::Marketer ? PeopleOf(career, state.marketerOffers)
                                          : PeopleOf(career, state.trainerOffers);
}

// ---- Hiring and parting ----

int64_t BreakFee(const Career& career, PeopleRole role) {
    const BalanceConfig& config = career.content.balance;
    return role == PeopleRole::Agent ? AgentService::BreakFee(career.state, config)
           : role == PeopleRole::Marketer
               ? MarketerService::BreakFee(career.state, BrandWeekly(career), config)
               : 0;
}

static bool Told(Career& career, const std::string& news) {
    career.AddToReport(LineKind::Event, news);
    return !news.empty();
}
bool Hire(Career& career, PeopleRole role, const std::string& id) {
    for (const Specialist& person : Candidates(career, role)) {
        if (person.id != id || !person.blocker.empty()) continue;
        if (const auto* agent = std::get_if<AgentState>(&person.state))
            return Told(career, HireAgent(career, *agent));
        if (const auto* marketer = std::get_if<MarketerState>(&person.state))
            return Told(career, HireMarketer(career, *marketer));
        return Told(career, HireTrainer(career, std::get<TrainerState>(person.state)));
    }
    return false;
}
bool Dismiss(Career& career, PeopleRole role) {
    return Told(career, role == PeopleRole::Agent      ? FireAgent(career)
                        : role == PeopleRole::Marketer ? FireMarketer(career)
                                                       : FireTrainer(career));
}

// ---- What they change ----

namespace {

using State = const CareerState&;
using In = const Career&;

// A career with him, or without anybody, is put to the rules.
struct EffectRow {
    const char *name, *format;  // of money none
    double (*value)(State state, In in);
    bool lessIsBetter = false, minor = false;
    bool mayBeMissing = false;  // not told where neither does anything
};

constexpr const char *kShare = "{0:P0}", *kCount = "{0:0;−0;0}", *kTimes = "{0:0.00}×",
                     *kPercents = "{0:+0.0%;−0.0%;0%}", *kChange = "{0:+0;−0;0}";

constexpr EffectRow kAgent[] = {
    {"Комиссия", kShare, [](State state, In) -> double { return AgentService::Commission(state); },
     true},
    {"Уступки на переговорах", kCount,
     [](State state, In) -> double { return AgentService::NegotiationBonus(state); }},
    {"Ведёт клубов", kCount,
     [](State state, In in) -> double {
         return AgentService::InterestSlots(state, in.content.balance);
     }},
    {"Шанс нового клуба за неделю", kShare,
     [](State state, In in) -> double {
         return AgentService::NewInterestChance(state, in.content.balance);
     }},
    {"Легче попасть в зарубежный клуб", kShare,
     [](State state, In) -> double { return AgentService::ForeignGateCut(state); }, false, true},
    {"Выход на более сильные клубы", kCount,
     [](State state, In) -> double { return AgentService::InterestReach(state); }, false, true},
    {"Прибавка к бонусу за подпись", kShare,
     [](State state, In) -> double { return AgentService::SigningShare(state); }, false, true},
    {"Обещание роли дешевле", kShare,
     [](State state, In in) -> double {
         return AgentService::RoleDiscountPercent(state, in.content.balance) / 100.0;
     },
     false, true},
    {"Гарантия места в аренде, туры", kCount,
     [](State state, In) -> double { return AgentService::GuaranteeWeeksBonus(state); }, false,
     true},
};

constexpr EffectRow kMarketer[] = {
    {"Комиссия", kShare,
     [](State state, In) -> double { return MarketerService::Commission(state); }, true},
    {"Частота предложений", kTimes,
     [](State state, In in) -> double {
         return MarketerService::ChanceMultiplier(state, in.content.balance);
     }},
    {"Оплата новых сделок", kTimes,
     [](State state, In) -> double { return MarketerService::FeeMultiplier(state); }},
    {"Премии новых сделок", kTimes,
     [](State state, In) -> double { return MarketerService::BonusMultiplier(state); }},
    {"Дополнительный срок, годы", kCount,
     [](State state, In) -> double { return MarketerService::SeasonsBonus(state); }},
    {"Порог репутации брендов ниже на", kCount,
     [](State state, In) -> double { return MarketerService::ReputationCut(state); }},
};

constexpr EffectRow kTrainer[] = {
    {"Зарплата за неделю", nullptr,
     [](State state, In) -> double {
         return static_cast<double>(TrainerService::WeeklyWage(state));
     },
     true},
    {"Прибавка к недельному XP", kShare,
     [](State state, In in) -> double { return TrainerService::WeeklyXpBonus(state, in.hero); }},
    {"Прибавка к матчевому XP", kShare,
     [](State state, In in) -> double { return TrainerService::MatchXpBonus(state, in.hero); }},
    {"Энергия в неделю", kPercents,
     [](State state, In in) -> double {
         const BalanceConfig& config = in.content.balance;
         const float kept = 1 - config.weeklyRecoveryShare;  // when he has rested
         return -TrainerService::WeeklyEnergyCost(state, config) * kept;
     },
     false, false, true},
    {"Настрой в неделю", kPercents,
     [](State state, In) -> double { return TrainerService::WeeklyMoraleGain(state); }, false,
     false, true},
    {"Репутация, пока работает", kChange,
     [](State state, In in) -> double { return TrainerService::Image(state, in.content.balance); },
     false, false, true},
};

void Put(CareerState& career, const Specialist& person) {
    if (const auto* agent = std::get_if<AgentState>(&person.state))
        career.agent = *agent;
    else if (const auto* marketer = std::get_if<MarketerState>(&person.state))
        career.marketer = *marketer;
    else
        career.personalCoach = std::get<TrainerState>(person.state);
}

std::string Written(const EffectRow& row, double value) {
    return row.format ? L::Format(row.format, {value}) : Money::Format(std::llround(value));
}

}  // namespace

std::vector<PersonEffect> EffectsOf(const Career& career, const std::optional<Specialist>& before,
                                    const Specialist& after) {
    CareerState now, then;
    if (before) Put(now, *before);
    Put(then, after);
    std::vector<PersonEffect> effects;
    const auto add = [&](const EffectRow& row) {
        const double old = row.value(now, career), next = row.value(then, career);
        if (row.mayBeMissing && old == 0 && next == 0) return;
        PersonEffect& effect = effects.emplace_back();
        effect.name = L::T(row.name);
        effect.before = Written(row, old);
        effect.minor = row.minor;
        // The price of a newcomer is known, what he does is not.
        if (after.isNewcomer && &row != kAgent && &row != kMarketer) {
            effect.after = L::T("После найма");
            effect.isOpen = true;
            return;
        }
        effect.after = Written(row, next);
        if (effect.after != effect.before)  // what reads the same is the same to him
            effect.better = (next > old) != row.lessIsBetter ? 1 : -1;
    };
    switch (after.role) {
        case PeopleRole::Agent:
            std::for_each(std::begin(kAgent), std::end(kAgent), add);
            break;
        case PeopleRole::Marketer:
            std::for_each(std::begin(kMarketer), std::end(kMarketer), add);
            break;
        case PeopleRole::Coach:
            std::for_each(std::begin(kTrainer), std::end(kTrainer), add);
            break;
    }
    return effects;
}

bool ReachesTopBrands(const Specialist& marketer) {
    CareerState with;
    Put(with, marketer);
    return MarketerService::ReachesTop(with);
}

}  // namespace GameFlow
