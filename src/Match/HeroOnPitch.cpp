#include "Match/HeroOnPitch.h"

#include <algorithm>
#include <utility>

#include "Data/BalanceConfig.h"
#include "Data/PositionDef.h"
#include "Match/MatchFormula.h"
#include "Match/MatchTask.h"
#include "Match/Timeline.h"

void MatchEngine::SetIntensity(MatchIntensity intensity) {
    if (intensity == Intensity || Phase == MatchPhase::Finished) return;
    MatchPlay::AccrueIntensityDrain(*this, Minute);
    const MatchIntensity before = std::exchange(Intensity, intensity);
    MatchPlay::RetimeDecision(*this, before);
    const auto tell = [&](std::string_view russian) { Say(MatchEventType::Info, Minute, russian); };
    switch (intensity) {
        case MatchIntensity::Slow:
            return tell("Вы сбавляете темп — бережёте силы, моментов будет меньше.");
        case MatchIntensity::Fast:
            return tell("Вы взвинчиваете темп — больше моментов, но и сил уходит больше.");
        default:
            return tell("Обычный темп.");
    }
}

bool MatchEngine::CanAskSubstitution() const {
    const bool running = Phase == MatchPhase::InPlay || Phase == MatchPhase::AwaitingChoice ||
                         Phase == MatchPhase::HalfTime;
    const bool atTheSpot = CurrentMoment && CurrentMoment->penalty;
    return running && OnPitch() && halfTimeDone && !shootout && !atTheSpot;
}

void MatchEngine::AskSubstitution() {
    if (!CanAskSubstitution()) return;
    AddRating("Попросил замену", config.ratingAskSubPenalty);
    MatchPlay::LeavePitch(*this, MatchExit::AskedOff, Minute,
                          Line("Ты просишь замену. Тренер выпускает свежего."));
    if (!CurrentMoment) return;
    CurrentMoment.reset();
    Phase = MatchPhase::InPlay;
}

namespace MatchPlay {

void AnnounceEntry(MatchEngine& match, int minute) {
    const int enterMinute = match.setup.enterMinute;
    if (match.entered || enterMinute < 1 || minute < enterMinute) return;
    match.entered = true;
    match.Say(MatchEventType::Info, enterMinute, "Ты выходишь на замену на {0}-й минуте.",
              enterMinute);
    if (!match.setup.rivalName.empty())
        match.Say(MatchEventType::Info, enterMinute, "Место на поле тебе уступает {0}.",
                  match.setup.rivalName);
}

void AccrueIntensityDrain(MatchEngine& match, int to) {
    const int from = std::max(match.setup.enterMinute, match.lastIntensityMinute);
    const int end = std::min(to, match.ExitMinute());
    if (match.Exit == MatchExit::Full && from < end) {
        float perMatch = 0;
        if (match.Intensity == MatchIntensity::Slow)
            perMatch = match.config.intensitySlowEnergyDrain;
        if (match.Intensity == MatchIntensity::Fast)
            perMatch = match.config.intensityFastEnergyDrain;
        match.intensityDrain += perMatch * static_cast<float>(end - from) / 90;
    }
    match.lastIntensityMinute = std::max(match.lastIntensityMinute, to);
}

void CheckFatigueNotice(MatchEngine& match, int minute) {
    if (match.silent || !match.OnPitch()) return;
    const float energy = match.CurrentEnergy();
    const Tiredness tiredness = MatchFormula::TirednessOf(energy, match.config);
    if (tiredness < Tiredness::HeavyLegs || tiredness <= match.toldTiredness) return;
    match.toldTiredness = tiredness;
    const std::string cost = L::F("{0:P0}", MatchFormula::EnergyPenalty(energy, match.config));
    match.Say(MatchEventType::Info, minute,
              tiredness == Tiredness::Spent
                  ? "Ты выжат — шансы ниже на {0}. Дальше игра идёт на характере."
              : match.Intensity == MatchIntensity::Slow
                  ? "Ноги тяжелеют: усталость режет шансы на {0}."
                  : "Ноги тяжелеют: усталость режет шансы на {0}. Можно сбавить темп.",
              cost);
}

void CheckCoachSubstitution(MatchEngine& match, int minute) {
    constexpr int kBetweenChecks = 10, kLeastMinutes = 15;
    if (!match.OnPitch() || minute < match.nextSubOffCheck) return;
    match.nextSubOffCheck = minute + kBetweenChecks;
    if (minute - match.setup.enterMinute < kLeastMinutes) return;

    const PositionDef* position = match.setup.position;
    const float expected =
        match.config.subOffRatingThreshold - (position ? position->outputRatingShift : 0);
    const bool playsWell = match.CurrentRating() >= expected;
    if (playsWell && match.CurrentEnergy() >= match.config.subOffEnergyThreshold) return;
    if (!match.rng.Happens(match.config.subOffChance)) return;
    match.subbedForFatigue = playsWell;
    LeavePitch(match, MatchExit::SubbedOff, minute,
               playsWell ? match.Line("Ты выжат, и тренер бережёт тебя до следующего матча.")
                         : match.Line("Тренер недоволен твоей игрой и меняет тебя."));
}

void LeavePitch(MatchEngine& match, MatchExit reason, int minute, const std::string& text) {
    if (match.Exit != MatchExit::Full) return;
    AccrueIntensityDrain(match, minute);
    match.Exit = reason;
    match.leftMinute = minute;
    const bool replaced = reason == MatchExit::SubbedOff || reason == MatchExit::AskedOff;
    if (replaced)
        match.Say(MatchEventType::Substitution, minute, "{0} Матч ты досматриваешь со скамейки.",
                  text);
    else
        match.AddEvent(MatchEventType::Info, minute, text);
    if (match.RivalOnPitch())
        match.Say(MatchEventType::Info, minute, "На твоё место выходит {0}.",
                  match.setup.rivalName);
    UpdateTasks(match, minute);
}

void UpdateTasks(MatchEngine& match, int minute) {
    if (!match.tasks || !match.Entered()) return;
    for (const MatchTask* task : match.tasks->Update(match.TaskSnapshot()))
        match.Say(MatchEventType::Info, minute, "Задание выполнено: {0}.",
                  match.silent ? std::string() : MatchTaskText::Title(*task));
}

}  // namespace MatchPlay
