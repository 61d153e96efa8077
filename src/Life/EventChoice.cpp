// A situation as this hero sees it, what he can choose, and what his answer does.
#include <cmath>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Core/Localization.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Data/LifeDefs.h"
#include "Data/NameBankDef.h"
#include "Hero/CaptainService.h"
#include "Hero/InjuryService.h"
#include "Hero/OutcomeService.h"
#include "Hero/RivalService.h"
#include "Hero/TrustService.h"
#include "Life/DepositService.h"
#include "Life/EventService.h"
#include "Life/LifeChronicle.h"
#include "Life/LifestyleService.h"
#include "Life/OfferService.h"
#include "Life/RelationsService.h"
#include "Life/StaffService.h"
#include "Life/Things.h"
#include "Life/WageDelayService.h"
#include "Match/Injuries.h"
#include "Platform/Lists.h"
#include "Platform/Random.h"
#include "Platform/Rounding.h"
#include "Platform/Text.h"
#include "Records/Career.h"
#include "Records/Hero.h"

namespace EventService {

// ---- Text and money ----

float MoneyScale(int64_t wagePerWeek, const BalanceConfig& config) {
    if (wagePerWeek < 1 || config.eventMoneyReferenceWage <= 0) return 1;
    const float ratio =
        static_cast<float>(wagePerWeek) / static_cast<float>(config.eventMoneyReferenceWage);
    if (ratio > 1) return std::min(std::sqrt(ratio), std::max(1.0f, config.eventMoneyMaxScale));
    return std::max(ratio, std::clamp(config.eventMoneyMinScale, 0.0f, 1.0f));
}

int64_t RoundMoney(int64_t value) {
    const int64_t size = std::abs(value);
    const int64_t step = size < 5000 ? 100 : size < 50000 ? 500 : 1000;
    const int64_t rounded = Money::InSteps(size, step);
    return value < 0 ? -rounded : rounded;
}

// What event texts hold in place of names and numbers, not shown itself.
constexpr const char *kRivalName = "{имя}", *kRivalLevel = "{уровень}", *kClub = "{клуб}",
                     *kGoals = "{голов}";

static std::string WithNames(std::string_view text, const CareerState& career,
                             const EventSituation& situation) {
    std::string shown = L::T(text);
    if (shown.find('{') == std::string::npos) return shown;
    const bool rival = career.rival.Exists();
    const std::pair<const char*, std::string> names[] = {
        {kRivalName, rival ? career.rival.name : std::string(L::T("конкурент"))},
        {kRivalLevel, rival ? std::to_string(career.rival.ovr) : "—"},
        {kClub, situation.interestedClub.empty() ? std::string(L::T("один клуб"))
                                                 : situation.interestedClub},
        {kGoals, Plural::Goals(std::max(1, situation.goalsToLeagueRecord))},
    };
    for (const auto& [placeholder, name] : names)
        shown = Text::Replace(shown, placeholder, name);
    Localization::MarkTranslated(shown);
    return shown;
}

EventDef Resolved(const EventDef& def, const CareerState& career, const EventSituation& situation,
                  const BalanceConfig& config) {
    EventDef own = def;
    const bool asThen = def.followUpOnly && career.followUpWage > 0;
    const float scale = MoneyScale(asThen ? career.followUpWage : career.wagePerWeek, config);
    own.title = WithNames(def.title, career, situation);
    own.text = WithNames(def.text, career, situation);
    for (EventOption& option : own.options) {
        option.text = WithNames(option.text, career, situation);
        option.effect.resultText = WithNames(option.effect.resultText, career, situation);
        int64_t& money = option.effect.moneyDelta;
        if (money != 0 && scale != 1)
            money =
                RoundMoney(RoundToInt64(static_cast<double>(scale) * static_cast<double>(money)));
    }
    return own;
}

// ---- Options ----

static bool CanPlaceOffered(const EventOption& option, const Chooser& chooser) {
    const LifestyleItemDef* item =
        LifestyleService::Find(chooser.lifestyle, option.offersDepositId);
    return !item || DepositService::BlockReason(chooser.player, *item, true).empty();
}

static bool NeedsGift(const EventOption& option, const Chooser& chooser) {
    const LifestyleItemDef* gift =
        LifestyleService::Find(chooser.lifestyle, option.grantsLifestyleId);
    if (!gift) return true;
    return LifestyleKinds::IsStaff(gift->category)
               ? StaffService::HasWorkFor(chooser.player, chooser.lifestyle, *gift)
               : !LifestyleService::IsOwned(chooser.player, *gift);
}

// Home doesn't answer while he and his parents don't speak.
static bool IsHomeReached(const EventOption& option, const Chooser& chooser) {
    return option.effect.relationsParents <= 0 || option.thaws ||
           chooser.player.relations.parentsFrozenUntilDay < 0;
}

bool IsOptionVisible(const EventOption& option, const Chooser& chooser) {
    return (option.requiresLifestyleId.empty() ||
            LifestyleService::IsOwnedId(chooser.player, option.requiresLifestyleId)) &&
           NeedsGift(option, chooser) && CanPlaceOffered(option, chooser) &&
           IsHomeReached(option, chooser);
}

int64_t OptionCost(const EventOption& option) {
    return std::max<int64_t>(0, -option.effect.moneyDelta);
}

int64_t Shortfall(const EventOption& option, const PlayerState& player) {
    const int64_t cost = OptionCost(option);
    return cost > 0 ? std::max<int64_t>(0, cost - player.money) : 0;
}

bool IsOptionAvailable(const EventDef& def, int index, const Chooser& chooser) {
    if (index < 0 || index >= static_cast<int>(def.options.size())) return false;
    const EventOption& chosen = def.options[static_cast<size_t>(index)];
    if (!IsOptionVisible(chosen, chooser)) return false;
    return Shortfall(chosen, chooser.player) == 0 ||
           std::none_of(def.options.begin(), def.options.end(), [&](const EventOption& option) {
               return IsOptionVisible(option, chooser) && Shortfall(option, chooser.player) == 0;
           });
}

// ---- The answer ----

namespace {

// The steps of one answer, in the order in which they are told.
class Choice {
public:
    Choice(const EventDef& def, const EventOption& option, const Answer& answer)
        : def(def),
          option(option),
          effect(option.effect),
          answer(answer),
          player(answer.player),
          career(answer.career) {}

    ReportLines Apply() {
        SetFlags();
        ScheduleFollowUp();
        ChangeHero();
        TellTrust();
        GrantArmband();
        if (effect.defersWage) WageDelayService::Defer(career);
        Injure();
        GiveThing();
        PlaceDeposit();
        ChangeFamily();
        if (option.defersOffer) PutOff();
        if (def.oncePerCareer && !Contains(career.seenEventIds, def.id))
            career.seenEventIds.push_back(def.id);
        career.pendingEventId.clear();
        return std::move(told);
    }

private:
    void Tell(std::string line) { ::Tell(told, LineKind::Event, std::move(line)); }
    int Today() const { return GameCalendar::TodayOf(&career); }

    void SetFlags() {
        std::erase_if(career.eventFlags, [&](const std::string& flag) {
            return !option.clearsFlag.empty() && flag == option.clearsFlag;
        });
        if (!option.setsFlag.empty() && !Contains(career.eventFlags, option.setsFlag))
            career.eventFlags.push_back(option.setsFlag);
    }

    void ScheduleFollowUp() {
        if (option.followUpId.empty()) return;
        if (option.followUpChance < 1 && !answer.random.Happens(option.followUpChance)) return;
        const int least = std::max(0, option.followUpMinWeeks);
        const int most = std::max(least, option.followUpMaxWeeks);
        ComesIn(answer.random.Next(least, most + 1), option.followUpId);
    }

    void ComesIn(int weeks, const std::string& id) {
        career.eventFollowUps.push_back(
            {id, Today() + 7 * weeks, career.wagePerWeek, career.coach.name});
    }

    // Drawn among hundreds of others, it would hardly ever come back.
    void PutOff() {
        const int returnWeek = OfferService::Defer(career, def.id, answer.random);
        ComesIn(returnWeek - career.weeksLived, def.id);
    }

    void ChangeHero() {
        OutcomeService::Apply(player, effect, "событие", answer.config);
        RelationsService::Shift(player.relations, Today(), effect.relationsParents,
                                effect.relationsHome);
    }

    void TellTrust() {
        const TrustService::Delta trust = TrustService::Add(
            career, {effect.coachTrustDelta, effect.teamTrustDelta, effect.fanTrustDelta},
            answer.config);
        RivalService::ShiftCondition(career.rival, effect.rivalConditionDelta, answer.config);
        RivalService::HoldPositionVacant(career.rival, effect.rivalVacantWeeks);
        Tell(L::T(effect.resultText));
        ::Tell(told, LineKind::Trust, TrustService::Describe(trust));
    }

    void GrantArmband() {
        if (!effect.grantsCaptain || career.captain) return;
        CaptainService::Grant(career);
        const int64_t raise = CaptainService::TakeRaise(career, answer.config);
        Tell(Text::Sentences(
            {L::T("Повязка на руке."),
             raise > 0 ? L::F("Клуб поднял зарплату на {0} в неделю.", Money::Format(raise))
                       : ""}));
    }

    void Injure() {
        if (effect.injuryWeeks < 1) return;
        if (!def.rollsInjury) {
            InjuryService::Apply(player, "", player.injuryWeeksLeft + effect.injuryWeeks);
            return;
        }
        const InjuryService::InjuryKind* named = InjuryService::Find(def.injury);
        const InjuryService::InjuryKind& kind =
            named ? *named : InjuryService::Roll(answer.random, player.energy, answer.config);
        const int weeks = InjuryService::Weeks(kind, answer.random);
        InjuryService::Apply(player, kind.name, weeks);
        Tell(InjuryService::Describe(kind.name, weeks));
    }

    void GiveThing() {
        const LifestyleItemDef* item =
            LifestyleService::Find(answer.lifestyle, option.grantsLifestyleId);
        const LifestyleOrigin origin = option.grantOrigin == LifestyleOrigin::Bought
                                           ? LifestyleOrigin::Event
                                           : option.grantOrigin;
        if (!item || !LifestyleService::Own(player, *item, origin, LifeChronicle::Now(career)))
            return;
        LifestyleService::EnsureActive(player, answer.lifestyle);
        StaffService::KeepBest(player, answer.lifestyle);
        Tell(Text::Sentences({L::F("Теперь у тебя: {0}.", L::T(item->displayName)),
                              item->weeklyUpkeep > 0
                                  ? L::F("Содержание — {0}.", Money::PerWeek(item->weeklyUpkeep))
                                  : ""}));
    }

    void PlaceDeposit() {
        const LifestyleItemDef* item =
            LifestyleService::Find(answer.lifestyle, option.offersDepositId);
        if (item && DepositService::TryPlace(player, *item, LifeChronicle::Now(career), true,
                                             answer.random))
            Tell(L::F("Вложено {0} на {1}.", Money::Format(item->price),
                      Plural::Weeks(item->weeksToOpen)));
    }

    void Chronicle(std::string what, int64_t money = 0) {
        LifeChronicle::Add(player, LifeChronicle::Now(career), LifeRecordKind::Family,
                           std::move(what), money);
    }
    void ChronicleOf(RelationRole role, std::string_view what) {
        const RelationFace* face = RelationsService::FaceOf(player.relations, role);
        Chronicle(face ? LifeChronicle::NameOf(*face, what) : std::string(what));
    }

    void ChangeFamily() {
        RelationsState& relations = player.relations;
        if (option.movesStage == StageGate::Dating &&
            RelationsService::StartDating(relations, PartnerName(), career.season)) {
            relations.faces.back().clubId = career.clubId;
            Tell(L::T("Теперь вы вместе."));
            ChronicleOf(RelationRole::Partner, "Вы вместе");
        }
        if (option.movesStage == StageGate::Married && RelationsService::Marry(relations)) {
            Tell(L::T("Вы поженились."));
            ChronicleOf(RelationRole::Partner, "Свадьба");
        }
        if (option.addsChild) AddChild();
        if (option.endsHome) EndHome();
        if (option.estrangesParents) {
            RelationsService::EstrangeParents(player, Today());
            Tell(L::T("Дома больше не ждут звонка."));
            Chronicle("Разрыв с роднёй");
        }
        if (option.thaws) Reconcile();
    }

    void EndHome() {
        if (player.relations.stage == RelationsStage::Dating) {
            Tell(L::T("Вы расстались."));
            ChronicleOf(RelationRole::Partner, "Расставание");
            return RelationsService::PartWays(player.relations);
        }
        const int64_t settlement = RelationsService::Divorce(player, Today());
        Tell(settlement > 0 ? L::F("Раздел имущества: {0}.", Money::Format(settlement))
                            : std::string(L::T("Вы развелись. Делить было нечего.")));
        Chronicle("Развод", -settlement);
    }

    // Nobody in a family is called like another, as far as the names reach.
    template <class Draw>
    std::string FreeName(Draw draw) {
        constexpr int kDraws = 12;
        std::string name = draw();
        const auto taken = [&] {
            return name == player.firstName ||
                   FirstOf(player.relations.faces,
                           [&](const RelationFace& face) { return face.name == name; });
        };
        for (int again = 0; again < kDraws && taken(); ++again)
            name = draw();
        return name;
    }
    std::string Woman() {
        return FreeName([&] { return answer.names.RandomFemaleFirst(answer.random); });
    }
    std::string PartnerName() { return answer.names.femaleFirstNames.empty() ? "Miro" : Woman(); }

    void AddChild() {
        std::string name = "Sam";
        int gender = RelationFace::Son;
        if (answer.names.IsUsable()) {
            const bool daughter =
                answer.random.Next(2) == 1 && !answer.names.femaleFirstNames.empty();
            if (daughter) gender = RelationFace::Daughter;
            name = daughter ? Woman()
                            : FreeName([&] { return answer.names.RandomFirst(answer.random); });
        }
        if (!RelationsService::AddChild(player.relations, name, career.season, gender)) return;
        player.relations.faces.back().bornDay = GameCalendar::CalendarDayOf(career);
        Tell(L::T("В семье прибавление."));
        Chronicle(LifeChronicle::NameOf(player.relations.faces.back(), "Родился ребёнок"));
    }

    void Reconcile() {
        constexpr float kLift = 0.2f;
        const bool parents = def.requiresParentsLost;
        if (!RelationsService::Thaw(player, Today(),
                                    parents ? RelationsLine::Parents : RelationsLine::Home, kLift))
            return;
        Tell(L::T("Вы снова разговариваете."));
        Chronicle(parents ? "Примирение с роднёй" : "Примирение в семье");
    }

    const EventDef& def;
    const EventOption& option;
    const EventEffect& effect;
    const Answer& answer;
    PlayerState& player;
    CareerState& career;
    ReportLines told;
};

}  // namespace

std::optional<ReportLines> ApplyChoice(const EventDef& def, int index, const Answer& answer) {
    if (!IsOptionAvailable(def, index, {answer.player, answer.lifestyle})) return {};
    return Choice(def, def.options[static_cast<size_t>(index)], answer).Apply();
}

}  // namespace EventService
