#include "Life/LifeMomentService.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Data/LifeTales.h"
#include "Data/NameBankDef.h"
#include "Hero/Closeness.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/ReputationService.h"
#include "Hero/TrustService.h"
#include "Life/EffectLine.h"
#include "Life/IncomeService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifeStories.h"
#include "Life/LifeStoryDirector.h"
#include "Life/RelationsService.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace LifeMomentService {

constexpr int kWindowDays = 14, kGapDays = 21, kSettleGapDays = 7;
constexpr int kSeasonCap = 6, kMostFriends = 3;
constexpr int kMissed = -1;  // in place of an answer

const LifeMomentDef* Active(const CareerState& career, const LifeTales& tales) {
    return tales.FindMoment(career.lifeMomentActiveId);
}

bool InLastWeek(const CareerState& career) {
    return GameCalendar::TodayOf(&career) - career.lifeMomentOfferDay >= kWindowDays - 7;
}

// ---- The people around him ----

static const RelationFace* FriendOf(const PlayerState& player, const CareerState& career,
                                    bool elsewhere) {
    const auto& faces = player.relations.faces;
    const auto found = std::find_if(faces.rbegin(), faces.rend(), [&](const RelationFace& face) {
        return face.role == RelationRole::Friend && (!elsewhere || face.clubId != career.clubId);
    });
    return found == faces.rend() ? nullptr : &*found;
}

static int CountFriends(const PlayerState& player) {
    const auto& faces = player.relations.faces;
    return static_cast<int>(std::count_if(faces.begin(), faces.end(), [](const auto& face) {
        return face.role == RelationRole::Friend;
    }));
}

std::string Person(const PlayerState& player, const CareerState& career,
                   const LifeMomentDef& moment) {
    if (moment.needs == MomentNeeds::Partner) return LifeStoryService::PartnerName(player);
    if (moment.needs != MomentNeeds::Friend && moment.needs != MomentNeeds::FriendElsewhere)
        return {};
    const RelationFace* face =
        FriendOf(player, career, moment.needs == MomentNeeds::FriendElsewhere);
    return face ? face->name : "";
}

static bool HasNeeds(const PlayerState& player, const CareerState& career,
                     const LifeMomentDef& moment) {
    if (moment.needs == MomentNeeds::None) return true;
    if (moment.needs == MomentNeeds::Parents)
        return RelationsService::Speaks(player, career, RelationsLine::Parents);
    if (moment.needs == MomentNeeds::Partner && !RelationsService::Has(player.relations.home))
        return false;
    return !Person(player, career, moment).empty();
}

// ---- Offering ----

namespace {

void Close(CareerState& career, int choice) {
    career.lifeMomentLog.push_back(
        {career.lifeMomentActiveId, career.lifeMomentOfferDay, career.season, choice});
    career.lifeMomentActiveId = 0;
}

void Offer(CareerState& career, const LifeMomentDef& moment, int today) {
    career.lifeMomentActiveId = moment.number;
    career.lifeMomentOfferDay = today;
}

int TimesLived(const CareerState& career, int id) {
    return static_cast<int>(std::count_if(career.lifeMomentLog.begin(), career.lifeMomentLog.end(),
                                          [id](const auto& moment) { return moment.id == id; }));
}

// In this season or in the last one, or ever, where it happens once.
bool RecentlyLived(const CareerState& career, const LifeMomentDef& moment) {
    const auto& log = career.lifeMomentLog;
    return std::any_of(log.begin(), log.end(), [&](const LifeMomentState& lived) {
        return lived.id == moment.number &&
               (moment.oncePerCareer || career.season - lived.season < 2);
    });
}

// ---- Settling in: one thing after another, a week apart, once the club is back from holiday ----

MoveKind KindOfMove(const CareerState& career, const std::string& countryId) {
    if (LoanContractService::OnLoan(career)) return MoveKind::Loan;
    // The club that had him on loan has bought him: he never left.
    if (!career.history.empty() && career.history.back().clubId == career.clubId)
        return MoveKind::None;
    // What this season has brought isn't in his history yet.
    const bool knowsIt =
        career.clubId == career.lifeSettleFromClub ||
        std::any_of(career.history.begin(), career.history.end(),
                    [&](const SeasonRecord& season) { return season.With(career.clubId); });
    if (knowsIt) return MoveKind::Return;
    const bool abroad = !countryId.empty() && !career.lifeSettleCountry.empty() &&
                        countryId != career.lifeSettleCountry;
    return abroad ? MoveKind::Abroad : MoveKind::Domestic;
}

void OnMove(CareerState& career, const std::string& countryId, int today) {
    career.lifeSettleKind = static_cast<int>(KindOfMove(career, countryId));
    career.lifeSettleFromClub = career.lifeSettleClub;
    career.lifeSettleClub = career.clubId;
    career.lifeSettleCountry = countryId;
    career.lifeSettleDay = today;
    career.lifeSettleStep = 0;
    if (career.lifeMomentActiveId != 0) Close(career, kMissed);
}

std::vector<const LifeMomentDef*> StepsOf(MoveKind kind, const LifeTales& tales) {
    std::vector<const LifeMomentDef*> steps;
    for (const LifeMomentDef& moment : tales.moments)
        if (Contains(moment.moves, kind) && moment.turnsWith.empty()) steps.push_back(&moment);
    return steps;
}

// She doesn't ask whether to follow him to where they have met.
bool HasMetPartnerHere(const PlayerState& player, const CareerState& career) {
    const RelationFace* partner = RelationsService::FaceOf(player.relations, RelationRole::Partner);
    return partner && partner->clubId == career.clubId;
}

// Of the moments that take turns at a step, the one that he has lived least often.
const LifeMomentDef* MomentOf(const LifeMomentDef& step, MoveKind kind, const PlayerState& player,
                              const CareerState& career, const LifeMomentContext& context,
                              const LifeTales& tales) {
    const LifeMomentDef* least = nullptr;
    for (const LifeMomentDef& moment : tales.moments) {
        const bool takesTurns = &moment == &step || Contains(moment.turnsWith, step.id);
        if (takesTurns && Contains(moment.moves, kind) && player.ageYears >= moment.minAge &&
            (!moment.foreignTongue || context.foreignTongue) && HasNeeds(player, career, moment) &&
            !(moment.needs == MomentNeeds::Partner && HasMetPartnerHere(player, career)) &&
            (!least || TimesLived(career, moment.number) < TimesLived(career, least->number)))
            least = &moment;
    }
    return least;
}

int LastDay(const CareerState& career) {
    int last = career.lifeSettleDay;
    for (const LifeMomentState& moment : career.lifeMomentLog)
        last = std::max(last, moment.day);
    return last;
}

const LifeMomentDef* NextSettle(const PlayerState& player, CareerState& career,
                                const LifeMomentContext& context, const LifeTales& tales,
                                int today) {
    const auto kind = static_cast<MoveKind>(career.lifeSettleKind);
    if (kind == MoveKind::None || GameCalendar::IsVacationWeek(career.offseasonWeeksLeft) ||
        (career.lifeSettleStep > 0 && today - LastDay(career) < kSettleGapDays))
        return nullptr;
    const std::vector<const LifeMomentDef*> steps = StepsOf(kind, tales);
    while (career.lifeSettleStep < static_cast<int>(steps.size())) {
        const LifeMomentDef& step = *steps[static_cast<size_t>(career.lifeSettleStep++)];
        if (const LifeMomentDef* moment = MomentOf(step, kind, player, career, context, tales))
            return moment;
    }
    career.lifeSettleKind = static_cast<int>(MoveKind::None);
    return nullptr;
}

// ---- What his weeks are like ----

template <class Test>
bool LastThree(const PlayerState& player, Test test) {
    const auto& ratings = player.recentRatings;
    return ratings.size() >= 3 && std::all_of(ratings.end() - 3, ratings.end(), test);
}

// In summer, after a long break, on the bench and at a new club nobody talks of his last matches.
// He has two weeks to answer, so the season's last one is too late.
bool IsSeenPlaying(const CareerState& career, int today) {
    constexpr int kTalkedOfDays = 21;
    return career.offseasonWeeksLeft < 1 && career.week < GameCalendar::CalendarWeeks &&
           career.benchWeeksInRow <= 1 && today - career.lastMatchDay <= kTalkedOfDays &&
           (career.lifeSettleDay < 1 || career.lastMatchDay > career.lifeSettleDay);
}

// While his club is on holiday nobody trains, and nobody sits in reserve.
bool TrainsForTwoWeeks(const CareerState& career) {
    return career.offseasonWeeksLeft > 0 ? !GameCalendar::IsVacationWeek(career.offseasonWeeksLeft)
                                         : career.week < GameCalendar::CalendarWeeks;
}

bool Fits(const PlayerState& player, const CareerState& career, const LifeMomentContext& context,
          const BalanceConfig& config, MomentContext wanted, int today) {
    constexpr float kGood = 7, kBad = 6, kShort = 0.2f;
    constexpr int kBenched = 3, kAwayDays = 21;
    const bool healthy = !InjuryService::IsInjured(player);
    switch (wanted) {
        case MomentContext::Bench:
            return healthy && TrainsForTwoWeeks(career) && career.benchWeeksInRow >= kBenched;
        case MomentContext::GoodRun:
            return healthy && IsSeenPlaying(career, today) &&
                   LastThree(player, [](float rating) { return rating >= kGood; });
        case MomentContext::BadRun:
            return healthy && IsSeenPlaying(career, today) &&
                   LastThree(player, [](float rating) { return rating < kBad; });
        case MomentContext::LongInjury:
            return InjuryFormService::LongInjury(player, config) && player.injuryWeeksLeft > 1;
        case MomentContext::Return:
            return healthy && TrainsForTwoWeeks(career) && player.formShortage >= kShort &&
                   today - career.lastMatchDay > kAwayDays;  // who has played is back already
        case MomentContext::BigMatch:
            return healthy && context.bigMatchNext;
        case MomentContext::Fame:
            return career.lifeFameStep < ReputationService::FameStep(player.reputation);
        // He is told that it waits for two weeks.
        case MomentContext::Offseason:
            return career.offseasonWeeksLeft > 1 && !context.nationalNext;
        case MomentContext::Holiday:
            return GameCalendar::IsVacationWeek(career.offseasonWeeksLeft - 1) &&
                   !context.nationalNext;
        case MomentContext::Move:
            break;
    }
    return false;
}

// What he has lived least often comes first.
const LifeMomentDef* Contextual(const PlayerState& player, CareerState& career,
                                const LifeMomentContext& context, const BalanceConfig& config,
                                const LifeTales& tales, int today) {
    const LifeMomentDef* chosen = nullptr;
    std::pair<int, uint32_t> least;
    for (const LifeMomentDef& moment : tales.moments) {
        if (player.ageYears < moment.minAge || (moment.fit && InjuryService::IsInjured(player)) ||
            !Fits(player, career, context, config, moment.context, today) ||
            !HasNeeds(player, career, moment) || RecentlyLived(career, moment))
            continue;
        const std::pair score{TimesLived(career, moment.number),
                              LifeStoryDirector::Score(career, today, moment.number)};
        if (chosen && score >= least) continue;
        chosen = &moment;
        least = score;
    }
    if (chosen && chosen->context == MomentContext::Fame)
        career.lifeFameStep = ReputationService::FameStep(player.reputation);
    return chosen;
}

// He has settled long ago, and his fame is no news.
void Begin(const PlayerState& player, CareerState& career, const std::string& countryId) {
    career.lifeSettleClub = career.clubId;
    career.lifeSettleCountry = countryId;
    career.lifeSettleKind = static_cast<int>(MoveKind::None);
    career.lifeFameStep = ReputationService::FameStep(player.reputation);
    career.lifeMomentsReady = true;
}

// Whether there is room for a moment that his weeks bring.
bool MayOffer(const CareerState& career, int today) {
    const bool storyToday = career.lifeStoryActiveId != 0 && career.lifeStoryOfferDay == today;
    return !storyToday && today - career.lifeMomentLastOfferDay >= kGapDays &&
           career.lifeMomentStarts < kSeasonCap;
}

// The people whom it is about have gone, or he has, or its day has passed.
bool IsOver(const PlayerState& player, const CareerState& career, const LifeMomentDef& moment) {
    constexpr int kMondayBefore = 5;  // it is offered for the week that begins
    const bool moved = career.lifeMomentsReady && career.lifeSettleClub != career.clubId;
    if (moved) return true;
    if (!HasNeeds(player, career, moment)) return true;
    const bool hurt = InjuryService::IsInjured(player);
    const bool holiday = GameCalendar::IsVacationWeek(career.offseasonWeeksLeft);
    if (moment.context == MomentContext::GoodRun || moment.context == MomentContext::BadRun)
        return career.offseasonWeeksLeft > 0 || hurt;
    if (moment.context == MomentContext::Bench || moment.context == MomentContext::Return)
        return holiday || hurt;
    if (moment.context == MomentContext::LongInjury) return !hurt;
    if (moment.context == MomentContext::Offseason) return career.offseasonWeeksLeft < 1;
    if (moment.context == MomentContext::Holiday) return !holiday;
    return moment.context == MomentContext::BigMatch &&
           career.lastMatchDay >= career.lifeMomentOfferDay - kMondayBefore;
}

}  // namespace

void CloseIfOver(const PlayerState& player, CareerState& career, const LifeTales& tales) {
    const LifeMomentDef* moment = Active(career, tales);
    if (moment && IsOver(player, career, *moment)) Close(career, kMissed);
}

void Week(const PlayerState& player, CareerState& career, const LifeMomentContext& context,
          const BalanceConfig& config, const LifeTales& tales) {
    if (career.clubId.empty()) return;
    const int today = GameCalendar::TodayOf(&career);
    if (!career.lifeMomentsReady) return Begin(player, career, context.countryId);
    if (career.lifeSettleClub != career.clubId) OnMove(career, context.countryId, today);
    if (career.lifeMomentSeason != career.season) {
        career.lifeMomentSeason = career.season;
        career.lifeMomentStarts = 0;
    }
    CloseIfOver(player, career, tales);
    if (career.lifeMomentActiveId != 0) {
        if (today - career.lifeMomentOfferDay < kWindowDays) return;
        Close(career, kMissed);
    }
    if (const LifeMomentDef* moment = NextSettle(player, career, context, tales, today))
        return Offer(career, *moment, today);
    if (!MayOffer(career, today)) return;
    if (const LifeMomentDef* moment = Contextual(player, career, context, config, tales, today)) {
        Offer(career, *moment, today);
        career.lifeMomentLastOfferDay = today;
        ++career.lifeMomentStarts;
    }
}

// ---- Answers ----

int64_t Cost(const CareerState& career, const LifeMomentOption& option) {
    return option.priceWeeks > 0 ? IncomeService::PriceInWages(career, option.priceWeeks, 50) : 0;
}

std::string BlockReason(const PlayerState& player, const CareerState& career,
                        const LifeMomentOption& option) {
    const int64_t cost = Cost(career, option);
    return cost > 0 && cost > player.money ? L::F("Нужно {0}", Money::Format(cost)) : "";
}

static TrustService::Delta TrustOf(const LifeMomentOption& option) {
    return {option.coachTrustDelta, option.teamTrustDelta, option.fanTrustDelta};
}

std::string Effects(const PlayerState& player, const CareerState& career,
                    const BalanceConfig& config, const LifeMomentOption& option) {
    const RelationsState& relations = player.relations;
    const TrustService::Delta trust = TrustService::WouldChange(career, TrustOf(option), config);
    EffectLine effects;
    effects.AddShare("Настрой {0}", RoomFor(option.moraleDelta, player.morale));
    effects.AddShare("Энергия {0}", RoomFor(option.energyDelta, player.energy));
    effects.AddNumber("Доверие тренера {0}", trust.coach);
    effects.AddNumber("Доверие команды {0}", trust.team);
    effects.AddNumber("Доверие болельщиков {0}", trust.fans);
    if (RelationsService::Has(relations.parents))
        effects.AddShare("Близость с родными {0}",
                         RoomFor(option.relationsParents, relations.parents), "");
    if (RelationsService::Has(relations.home))
        effects.AddShare("Близость {0}", RoomFor(option.relationsHome, relations.home), "");
    effects.AddNumber("Репутация {0}", option.reputationDelta);
    if (option.makesFriend && CountFriends(player) < kMostFriends)
        effects.Add(L::T("Новое знакомство в команде"));
    const int64_t cost = Cost(career, option);
    effects.Add(cost > 0 ? L::F("Стоит {0}", Money::Format(cost)) : std::string(L::T("бесплатно")));
    return effects.Text();
}

// His name, or nothing when his circle is full.
static std::string AddFriend(PlayerState& player, const CareerState& career,
                             const NameBankDef& names) {
    constexpr int kFriendSeed = 7001;
    if (CountFriends(player) >= kMostFriends) return {};
    const int met = kFriendSeed + static_cast<int>(career.lifeMomentLog.size());
    Random random(static_cast<int32_t>(LifeStoryDirector::Mix(
        static_cast<uint32_t>(career.lifeStorySeed), static_cast<uint32_t>(met))));
    const std::string name = names.IsUsable() ? names.RandomName(random) : "Sam Hollis";
    RelationsService::AddFace(player.relations, RelationRole::Friend, name, career.season);
    player.relations.faces.back().clubId = career.clubId;
    return name;
}

MomentOutcome Choose(PlayerState& player, CareerState& career, const BalanceConfig& config,
                     const LifeMomentDef& moment, int choice, const NameBankDef& names) {
    if (career.lifeMomentActiveId != moment.number || choice < 0 || choice > 1) return {};
    const LifeMomentOption& option = moment.options[static_cast<size_t>(choice)];
    if (!BlockReason(player, career, option).empty()) return {};

    std::string told =
        std::string(L::T(option.text)) + ". " + Effects(player, career, config, option);
    const int64_t cost = Cost(career, option);
    MoraleService::Shift(player, option.moraleDelta);
    EnergyService::Add(player, option.energyDelta);
    if (option.coachTrustDelta != 0 || option.teamTrustDelta != 0 || option.fanTrustDelta != 0)
        TrustService::Add(career, TrustOf(option), config);
    RelationsService::Shift(player.relations, GameCalendar::TodayOf(&career),
                            option.relationsParents, option.relationsHome);
    ReputationService::Add(player, option.reputationDelta);
    player.money -= cost;
    const std::string friendName = option.makesFriend ? AddFriend(player, career, names) : "";
    if (!friendName.empty()) told += ". " + L::F("{0} теперь в числе друзей.", friendName);
    Close(career, choice);
    LifeChronicle::Add(player, LifeChronicle::Now(career), LifeRecordKind::Personal,
                       LifeChronicle::Compose("{0}: {1}", {moment.title, option.text}), -cost);
    return {told, std::string(L::T(moment.title)) + ": " + told};
}

bool Dismiss(CareerState& career) {
    if (career.lifeMomentActiveId == 0) return false;
    Close(career, kMissed);
    return true;
}

}  // namespace LifeMomentService
