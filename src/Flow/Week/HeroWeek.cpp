// What the week does to his body and his mind.
#include "Flow/Week/PassingWeek.h"

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Data/OriginDef.h"
#include "Deals/AgentService.h"
#include "Deals/ContractVoiceService.h"
#include "Deals/PeopleResults.h"
#include "Deals/SponsorEffects.h"
#include "Deals/StaffVoiceService.h"
#include "Deals/TrainerService.h"
#include "Flow/Career.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Sponsors.h"
#include "Flow/Hero.h"
#include "Flow/National/Status.h"
#include "Flow/Week/Rest.h"
#include "Hero/CaptainService.h"
#include "Hero/DevelopmentFocusService.h"
#include "Hero/EnergyService.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/MoraleService.h"
#include "Hero/OriginService.h"
#include "Hero/TrustService.h"
#include "Hero/VoiceService.h"
#include "Hero/XpLedger.h"
#include "Life/FamilyVoices.h"
#include "Life/LifestyleService.h"
#include "Life/OriginVoices.h"
#include "Life/RelationsService.h"
#include "Press/HeroPostService.h"

namespace GameFlow {

void Train(Career& career, PassingWeek& week) {
    if (week.injured || week.vacation) return;
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const OriginDef* origin = PlayerOrigin(career);
    const auto xp =
        TrainerService::WeeklyXp(career.state.weekFocus, hero, career.state, config, origin);
    if (xp.byTrainer > 0)
        PeopleResults::Record(career.state, PeopleRole::Coach, {.trainingXp = xp.byTrainer});
    const auto gain = DevelopmentFocusService::ApplyWeek(hero, xp, config, origin);
    hero.xp += gain.toWallet;
    XpLedger::Note("тренировка", gain.toWallet);
    if (gain.gained < 1) return;
    const int attribute = DevelopmentFocusService::Selected(hero);
    career.Tell(LineKind::Week,
                L::F("Тренировки дали своё: {0} +{1} — теперь {2}.",
                     AttributeNames::Ru(static_cast<AttributeType>(attribute)), gain.gained,
                     hero.attributes[static_cast<size_t>(attribute)]),
                LineTone::Good);
    RecordDemandGrowth(career);
}

void HearAdvice(Career& career, PassingWeek& week) {
    const OriginDef* origin = PlayerOrigin(career);
    // What his father said beside his injury.
    if (origin && InjuryService::IsInjured(career.hero) && !week.freshInjury)
        OriginVoices::FindOtherWords(career.state, *origin, VoiceCue::Injured);
    std::vector<Voice> voices;
    RelationsService::WeeklyVoices(career.hero, career.state, origin, voices);
    OriginVoices::CoachVoices(career.hero, career.state, origin, voices);
    StaffVoiceService::For(
        VoiceCue::Weekly,
        {career.hero, career.state, career.content.lifestyle, origin, career.content.balance},
        voices);
    ContractVoiceService::Weekly(career.hero, career.state, career.content.balance, voices);
    const auto voice = VoiceService::WeeklyPick(voices, career.state, career.random);
    RelationsService::NoteReproach(career.hero, career.state, voice ? &*voice : nullptr);
    if (voice)
        career.Tell({{.kind = LineKind::Week,
                      .text = VoiceService::Describe(*voice),
                      .ofFamily = voice->ofFamily}});
}

void RestFromWeek(Career& career, PassingWeek& week) {
    PlayerState& hero = career.hero;
    CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    const float tired = hero.energy;
    RestForWeek(career, hero, week.injured || week.vacation ? WeekFocus::Rest : state.weekFocus,
                week.end.nationalTrip);
    if (const float gain = TrainerService::WeeklyMoraleGain(state); gain > 0)
        MoraleService::Apply(hero, gain, config);
    career.Tell(LineKind::Week, TrainerService::YouthOutgrown(state, hero), LineTone::Bad);
    // Or it would seem to come back in the very minute in which the match ends.
    if (hero.energy >= tired + 0.01f)
        career.Tell(LineKind::Week,
                    L::F("Энергия за неделю: {0:P0} → {1:P0}.", tired, hero.energy));
    state.recoveredDays = 0;
    EnergyService::EndWeek(state, config);
    RelationsService::EndWeek(state);
}

// A brand of ill repute weighs on him and on those close to him; who speaks for him takes a part.
static float MoraleFromBrands(Career& career) {
    PlayerState& hero = career.hero;
    const float morale = SponsorEffects::WeeklyMorale(hero, career.content.sponsors);
    if (morale >= 0) return morale;
    const RelationsState before = hero.relations;
    RelationsService::OnScandal(hero.relations, GameCalendar::TodayOf(&career.state));
    // The brand has told him what it takes each week: he hears of it when it has come between them.
    const auto drifted = [&](RelationsLine line) {
        using namespace RelationsService;
        return ClosenessOf(LineValue(hero.relations, line), career.content.balance) !=
               ClosenessOf(LineValue(before, line), career.content.balance);
    };
    if (drifted(RelationsLine::Parents) || drifted(RelationsLine::Home))
        career.Tell(LineKind::Week, L::F("Скандальная реклама: {0}.",
                                         RelationsService::ChangeText(before, hero.relations)));
    return morale * LifestyleService::ScandalShield(hero, career.content.lifestyle);
}

void SettleMorale(Career& career, PassingWeek& week) {
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const float brands = MoraleFromBrands(career);  // of those, too, that leave now
    career.Tell(SponsorWeek(career, week.today));
    MoraleService::Apply(hero,
                         LifestyleService::WeeklyMoraleBonus(hero, career.content.lifestyle) +
                             brands + TrustService::FanMoraleWeekly(career.state, config) +
                             CaptainService::MoraleWeekly(career.state, config),
                         config);
    // What a holiday gave lasts until the club is back.
    if (!week.vacation || hero.morale < config.moraleRestLevel)
        MoraleService::PullToRest(
            hero, OriginService::MoraleFloor(hero, career.state, PlayerOrigin(career)), config);
    career.Tell(LineKind::Trust, AgentService::WeeklyFlaw(career.state, career.random, config));
}

void Heal(Career& career, PassingWeek& week) {
    PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    InjuryFormService::TrainingWeek(hero, config);
    if (week.freshInjury || !InjuryService::IsInjured(hero)) return;
    InjuryFormService::TotalWeeks(hero);
    career.Tell(LineKind::Trust,
                TrustService::Describe(TrustService::AfterInjuryWeek(career.state, hero, config)));
    --hero.injuryWeeksLeft;
    const float boost = LifestyleService::InjuryHealBoost(hero, career.content.lifestyle);
    if (InjuryService::IsInjured(hero) && boost > 0 && career.random.Happens(boost)) {
        --hero.injuryWeeksLeft;
        career.Tell(LineKind::Week, L::T("Врачи вытащили лишнюю неделю восстановления."),
                    LineTone::Good);
    }
    if (InjuryService::IsInjured(hero)) return;
    career.Tell(LineKind::Week, L::T("Травма позади — снова в строю."), LineTone::Good);
    HeroPostService::OnRecovered(career.data);
    InjuryFormService::OnRecovered(hero, config);
}

void WatchNationalTeam(Career& career) {
    career.Tell(LineKind::National, UpdateNationalCoach(career));
    UpdateNationalCallUp(career);
}

}  // namespace GameFlow
