#include "UI/Screens/Club/Bonds.h"

#include "Core/L.h"
#include "Data/BalanceConfig.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Flow/National/Status.h"
#include "Hero/Coaches.h"
#include "Hero/NationalTrustService.h"
#include "Platform/Rounding.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/Portraits.h"

namespace {

constexpr int kGood = 55, kLow = 45;

// How often his passes become goals.
std::string AssistShare(std::string_view what, float multiplier) {
    const int percent = RoundToInt((multiplier - 1) * 100);
    return percent > 0   ? L::F("{0} на {1}% чаще", what, percent)
           : percent < 0 ? L::F("{0} на {1}% реже", what, -percent)
                         : L::F("{0} как обычно", what);
}

Bond CoachOf(const Career& career) {
    const CareerState& state = career.state;
    Bond bond = {
        .name = state.coach.Exists() ? state.coach.name : TrustNames::Coach(),
        .trust = state.coachTrust,
        .level = TrustService::CoachLevel(state.coachTrust),
        .shift = TrustService::RecentShift(state, state.coachTrust, state.coachTrustLastWeek),
        .next = TrustService::CoachMilestone(state.coachTrust)};
    const float place = TrustService::CoachSquadBonus(state, career.content.balance);
    constexpr float kCounted = 0.05f;
    if (place >= kCounted) {
        bond.effect =
            L::F("При выборе состава тренер добавляет тебе +{0:0.#} в споре за место.", place);
    } else if (place <= -kCounted) {
        bond.effect = L::F("При выборе состава тренер снимает {0:0.#} в споре за место.", -place);
    } else {
        bond.effect = L::T("На состав пока не влияет — доверие ровное.");
    }
    bond.gain = std::abs(place) < kCounted ? L::T("На выбор состава пока не влияет")
                                           : L::F("В споре за место {0:+0.#;−0.#}", place);
    if (state.coach.Exists()) {
        bond.about = L::F("Тренер · {0}", CoachService::BiasTitle(state.coach.bias));
        bond.expects = CoachService::Expectation(
            state.coach.bias, career.content.FindPosition(career.hero.positionId));
    }
    return bond;
}

// What the armband does for a captain whom the team no longer trusts.
std::string Protection(const Career& career) {
    if (!career.state.captain) return {};
    const int floor = career.content.balance.captainTeamFloor;
    return "\n" + L::F(career.state.teamTrust < floor
                           ? "Повязка удерживает доверие команды от дальнейшего падения. До {0} "
                             "его нужно поднять игрой."
                           : "Повязка защищает доверие команды от падения ниже {0}.",
                       floor);
}

Bond TeamOf(const Career& career) {
    const CareerState& state = career.state;
    const float passes = TrustService::TeamAssistMultiplier(state);
    return {.name = TrustNames::Team(),
            .trust = state.teamTrust,
            .level = TrustService::Level(state.teamTrust),
            .shift = TrustService::RecentShift(state, state.teamTrust, state.teamTrustLastWeek),
            .next = TrustService::TeamMilestone(state.teamTrust),
            .gain = AssistShare(L::T("Передачи доводят до гола"), passes),
            .effect = AssistShare(L::T("Твои передачи доводят до гола"), passes) + "." +
                      Protection(career)};
}

Bond FansOf(const Career& career) {
    const CareerState& state = career.state;
    Bond bond = {.name = TrustNames::Fans(),
                 .trust = state.fanTrust,
                 .level = TrustService::Level(state.fanTrust),
                 .shift = TrustService::RecentShift(state, state.fanTrust, state.fanTrustLastWeek),
                 .next = TrustService::FanMilestone(state.fanTrust)};
    const float morale = TrustService::FanMoraleWeekly(state, career.content.balance);
    if (std::abs(morale) <= 0.001f) {
        bond.gain = L::T("Болельщики к тебе ровно");
        bond.effect = bond.gain + ".";
        return bond;
    }
    bond.gain = L::F("Настрой {0:+0.0%;−0.0%} в неделю", morale);
    bond.effect = morale > 0 ? L::F("Болельщики поддерживают: настрой +{0:P1} в неделю.", morale)
                             : L::F("Болельщики давят: настрой −{0:P1} в неделю.", -morale);
    return bond;
}

// The way into his country's team, and out of it.
TrustService::Milestone Call(const Career& career, const NationalState& national) {
    if (national.retiredFromNational)
        return {.text = L::T("карьера в сборной завершена"), .reached = true};
    if (national.farewellAnnounced) return {};  // he plays it whatever anybody thinks of him
    if (national.calledUp) return {.text = L::T("место держат матчи, а не имя")};
    if (national.trust < GameFlow::NationalTrustRequired(career))
        return {.text = L::T("точной планки тебе никто не назовёт")};
    if (GameFlow::AtFinalsWithoutHim(career))
        return {.text = L::T("состав на турнир уже назван"), .reached = true};
    return {.text = L::T("тебя ждут — вызов может прийти в любую неделю"), .reached = true};
}

std::string StandingOf(const Career& career, const NationalState& national) {
    const bool ready = !national.calledUp && !national.retiredFromNational &&
                       national.trust >= GameFlow::NationalTrustRequired(career);
    if (ready && GameFlow::AtFinalsWithoutHim(career))
        return L::T("вызов может прийти после турнира");
    return NationalTrustService::Standing(national, GameFlow::HomeNationalStrength(career),
                                          career.content.balance);
}

Bond NationOf(const Career& career) {
    const NationalState national = GameFlow::NationalNow(career);
    const BalanceConfig& config = career.content.balance;
    const float strength = GameFlow::HomeNationalStrength(career);
    const CountryDef* country = GameFlow::HomeCountry(career);
    const std::string member = national.calledUp ? L::T("Ты в составе.") + " " : "";
    return {
        .name = country ? WorldContext::NationalTeamName(country) : std::string(L::T("Сборная")),
        .trust = national.trust,
        .level = StandingOf(career, national),
        .next = Call(career, national),
        .effect = member +
                  L::F("Сила сборной {0:F0} — чем она выше, тем труднее туда попасть.", strength) +
                  " " + NationalTrustService::Advice(national, strength, config)};
}

}  // namespace

Parts::Tone Bond::Tone() const {
    return trust >= kGood ? Parts::Tone::Good
           : trust < kLow ? Parts::Tone::Bad
                          : Parts::Tone::Plain;
}

Bonds BondsOf(const Career& career) {
    return {CoachOf(career), TeamOf(career), FansOf(career), NationOf(career)};
}

void PaintBond(Element& host, const Career& career, const Bonds& bonds, const Bond& bond) {
    if (&bond == &bonds.coach)
        Portraits::RenderManagerPortrait(host.New("bond__face"), career.state.coach.name);
    else
        host.New(&bond == &bonds.fans ? "sit-art sit-art--fans" : "sit-art sit-art--team");
    if (&bond == &bonds.nation)
        ClubTheme::Apply(host, career.World().ClubCrest(career.state.countryId));
}
