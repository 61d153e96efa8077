#include "UI/Screens/Hub/RolePlate.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Club/Place.h"
#include "Flow/Deals/ClubTalk.h"
#include "Flow/Hero.h"
#include "Flow/National/Status.h"
#include "Flow/News/NextMatch.h"
#include "Hero/CareerProgression.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/RivalService.h"
#include "Hero/SquadService.h"
#include "Hero/VoiceService.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Deals/StaffVoice.h"
#include "UI/Screens/Deals/TalkPage.h"
#include "UI/Screens/Hub/CoachVerdict.h"
#include "UI/Screens/Hub/DuelSheet.h"
#include "UI/Screens/Tables/TablePage.h"

using namespace Parts;

namespace {

constexpr float kLongInjury = 6;  // weeks

struct Plate {
    std::string title, note;
    Tone tone = Tone::Plain;
    std::string coachWord = {};
};

Plate Injured(const Career& career, const NextMatch& next) {
    const bool misses =
        next.exists && !next.National() && GameFlow::IsHurtIn(career, next.daysAhead);
    const std::string left =
        L::F(misses ? "Вне игры ещё {0}. Клуб играет без тебя." : "Вне игры ещё {0}.",
             Plural::Weeks(career.hero.injuryWeeksLeft));
    return {L::T("Вне заявки"), L::F("Травма. {0}", left), Tone::Bad};
}

std::string Bans(const Career& career) {
    return CareerProgression::SuspensionSummary(career.hero,
                                                career.World().InEurope(career.state.clubId));
}
Plate Banned(const Career& career) {
    return {L::T("Пропустишь матч"), L::F("Дисквалификация: {0}.", Bans(career)), Tone::Bad};
}

Plate National(const Career& career, const NextMatch& next) {
    const bool tired = !next.nationalStarts &&
                       SquadService::BelowStarterFloor(career.hero, career.content.balance) &&
                       career.data.national.trust >= GameFlow::NationalPlaceNow(career).bar;
    return {L::T(next.nationalStarts ? "В старте" : "На замену"),
            tired ? CoachVerdict::Tired(career)
                  : L::F("доверие тренера сборной {0}", career.data.national.trust),
            next.nationalStarts ? Tone::Good : Tone::Warn};
}

// The first that holds, from what rules him out to what only colours the day.
std::string ClubNote(const Career& career) {
    const PlayerState& hero = career.hero;
    const CareerState& state = career.state;
    const BalanceConfig& config = career.content.balance;
    if (std::string tired = CoachVerdict::TooTired(career); !tired.empty()) return tired;
    if (state.rival.Exists() && state.squadRole == SquadRole::Substitute &&
        SquadService::IsPatienceChance(hero, state, GameFlow::PlayerPosition(career), config,
                                       GameFlow::PlayerOrigin(career)))
        return L::F("{0} в запасе — и тренер даёт шанс", Plural::WeeksAlone(state.benchWeeksInRow));
    return InjuryFormService::ShowsCaption(hero) ? L::T("ещё не набрал форму после травмы") : "";
}

Tone ToneOf(SquadRole role) {
    return role == SquadRole::Bench        ? Tone::Bad
           : role == SquadRole::Substitute ? Tone::Warn
                                           : Tone::Good;
}

Plate ClubPlate(const Career& career) {
    const SquadRole role = career.state.squadRole;
    Plate plate{CoachVerdict::Title(role), ClubNote(career), ToneOf(role)};
    if (!plate.note.empty()) return plate;
    if (career.state.rival.Exists())
        plate.coachWord = SquadRoleNews::Line(
            career.hero, career.state, GameFlow::PlayerPosition(career), career.content.balance);
    const std::string elsewhere = Bans(career);
    if (!elsewhere.empty()) plate.note = L::F("дисквалификация: {0}", elsewhere);
    return plate;
}

Plate PlateOf(const Career& career, const NextMatch& next) {
    if (InjuryService::IsInjured(career.hero)) return Injured(career, next);
    if (GameFlow::IsBanned(career.hero, next)) return Banned(career);
    if (next.National()) return National(career, next);
    if (next.kind == NextMatch::Kind::Friendly)  // everybody is tried
        return {CoachVerdict::Title(SquadRole::Starter), {}, Tone::Good};
    return ClubPlate(career);
}

void AddLoanHint(Element& band, CareerScreen& screen) {
    Element& line = Line(band);
    Label(line, Type::Note, L::T("Не откладывай до последних дней зимнего окна."));
    Button(line, L::T("Обсудить аренду ›"),
           [&screen] { screen.Open<TalkPage>(ClubTalkService::Request::Loan); }, {.link = true})
        .name = "hub-loan-hint";
}

void AddRecovery(Element& band, const PlayerState& hero) {
    const float left = static_cast<float>(hero.injuryWeeksLeft) / kLongInjury;
    Meter(band, L::T("Восстановление"), Plural::WeeksAlone(hero.injuryWeeksLeft),
          1 - std::min(1.0f, left), {.tone = Tone::Warn});
}

}  // namespace

void RolePlate::AddDuel(Element& band, const Career& career) {
    const RivalState& rival = career.state.rival;
    Element& line = Line(band);
    Label(line, Type::Note,
          L::F("ты и {0} · OVR {1} / {2}", Text::Surname(rival.name), GameFlow::HeroOvr(career),
               rival.ovr));
    if (rival.IsInjured()) {  // against nobody he leads by all that he is
        Label(line, Type::Strong, RivalService::ConditionNote(rival, career.content.balance));
        return;
    }
    const float lead = DuelGap::Of(career).total;
    Label(line, Type::Strong, L::F("Разница {0}", DuelGap::Signed(lead)),
          lead >= 0 ? Tone::Good : Tone::Bad);
}

void RolePlate::Add(Element& hub, CareerScreen& screen, const NextMatch& next) {
    Career& career = *screen.career;
    GameFlow::RefreshSquadRole(career);
    const bool injured = InjuryService::IsInjured(career.hero);
    if (!next.exists && !injured) return;
    const Plate plate = PlateOf(career, next);
    const bool mayPlay =  // for his club
        !injured && !next.National() && !GameFlow::IsBanned(career.hero, next);
    const bool competes = mayPlay && career.state.rival.Exists() &&
                          next.kind != NextMatch::Kind::Friendly;  // it is about the league

    Element& band = Band(hub, true);
    Element& head = Line(band);
    Status(head, plate.title, plate.tone, true).name = "role";
    if (competes)
        Button(head, L::T("Решение тренера ›"), [&screen] { screen.Open<DuelSheet>(); },
               {.link = true})
            .name = "role-why";
    for (const std::string& line : {plate.note, plate.coachWord})
        if (!line.empty()) Label(band, Type::Note, line);
    if (mayPlay && GameFlow::LoanHintDue(career)) AddLoanHint(band, screen);
    if (competes) AddDuel(band, career);
    if (next.National())
        Button(band, L::T("Таблица и расписание сборной ›"),
               [&screen] { screen.Open<TablePage>(NationalView::Matches); }, {.link = true})
            .name = "billboard-national-open";
    if (injured) {
        AddRecovery(band, career.hero);
        StaffVoice::Add(band, career, VoiceCue::Injured);
    } else if (next.exists && !next.National()) {
        StaffVoice::Add(band, career, VoiceCue::Billboard, &next);
    }
}
