#include "UI/Screens/Hub/HubPage.h"

#include <cmath>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Data/BalanceConfig.h"
#include "Flow/Dates.h"
#include "Flow/Hero.h"
#include "Flow/News/NextMatch.h"
#include "Flow/RunningCalendar.h"
#include "Flow/Week/AdRewards.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/EnergyOffer.h"
#include "Hero/HeroLevel.h"
#include "Hero/InjuryFormService.h"
#include "Hero/InjuryService.h"
#include "Hero/StreakService.h"
#include "Hero/VoiceService.h"
#include "Match/MatchFormula.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Season/LeagueService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/EnergyTone.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Club/ClubTasks.h"
#include "UI/Screens/Deals/StaffVoice.h"
#include "UI/Screens/Honours/ChallengePage.h"
#include "UI/Screens/Honours/Challenges.h"
#include "UI/Screens/Hub/CalendarTicket.h"
#include "UI/Screens/Hub/EnergyOffer.h"
#include "UI/Screens/Hub/HubNotes.h"
#include "UI/Screens/Hub/Milestone.h"
#include "UI/Screens/Hub/NextMatchCard.h"
#include "UI/Screens/Hub/RolePlate.h"
#include "UI/Screens/Hub/WeekPlan.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Network/Headline.h"
#include "UI/Screens/Tables/CalendarPage.h"
#include "UI/Screens/Tables/TablePage.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

constexpr float kGoodForm = 7.2f;

// "LW · Вестмар · 3-е", or the country that he plays for next.
std::string ClubLine(const Career& career, const NextMatch& next) {
    if (next.National())
        return L::F("Сборная · {0}",
                    WorldContext::NationalTeamName(career.content.world.FindCountry(next.ownId)));
    const PositionDef* position = GameFlow::PlayerPosition(career);
    std::string line = position ? position->shortName : "—";
    line += " · " + career.World().ClubName(career.state.clubId);
    const int place = LeagueService::PlaceOf(career.World(), GameFlow::PlayerDivision(career),
                                             career.state.clubId);
    if (place > 0) line += " · " + L::F("{0}-е", place);
    return line;
}

// A run of good matches, else the average of the last ones.
std::string FormBadge(const Career& career) {
    const PlayerState& hero = career.hero;
    if (hero.streak >= StreakService::NoticedFrom)
        return "★ " + L::F(StreakService::ByCleanSheet(GameFlow::PlayerPosition(career))
                               ? "{0} на ноль подряд"
                               : "{0} подряд с голом или передачей",
                           hero.streak);
    const float form = SquadService::Form(hero, career.content.balance);
    // What he played like before an injury is no form.
    const bool lacksIt = InjuryService::IsInjured(hero) || InjuryFormService::ShowsCaption(hero);
    if (hero.recentRatings.size() < 2 || form < kGoodForm || lacksIt) return "";
    return "★ " + L::F("Форма {0:F1}", form);
}

// What waits to be read is seen without scrolling: both clubs share a row.
void MakeRoomForNotes(Element& body) {
    Element* slabs = body.FindClass("slabs");
    if (slabs && body.FindClass("slips")) slabs->AddClass("slabs--across");
}

}  // namespace

void HubPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const NextMatch next = GameFlow::NextClubMatch(career);
    const std::string match = NextMatchCard::KeyOf(next);
    const bool enters = !match.empty() && match != std::exchange(enteredMatch, match) &&
                        UiMotion::InterfaceEnabled();

    NextMatchCard::AddLight(page, career, next);
    Element& body = Body(page);
    AddHero(body, next);
    AddMilestone(body, Screen());
    Challenges::AddToHub(body, career, [this](const ChallengeDef& challenge) {
        Screen().Open<ChallengePage>(challenge, true);
    });
    NextMatchCard::Add(body, Screen(), next, enters);
    RolePlate::Add(body, Screen(), next);
    AddHubNotes(body, Screen());
    MakeRoomForNotes(body);
    AddClubTask(body);
    NextMatchCard::AddEarlier(body, career, next);
    AddRewards(body);
    AddWeekNotes(body);
    AddLinks(body, next);
    AddHeadline(body, Screen());
    AddVitals(page);
    AddPreparation(page);
    page.New<CalendarTicket>(
        career, [this] { Play(); }, [this] { Refill(); });
}

void HubPage::AddHero(Element& body, const NextMatch& next) {
    const Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    const int ovr = GameFlow::HeroOvr(career);
    const IdentityHead head = Identity(body, hero.lastName,
                                       {.first = hero.firstName,
                                        .note = ClubLine(career, next),
                                        .figureLabel = "OVR",
                                        .figure = std::to_string(ovr),
                                        .rating = ovr,
                                        .badge = FormBadge(career),
                                        .number = hero.shirtNumber});
    if (const int before = std::exchange(shownOvr, ovr); before > 0 && ovr > before)
        UiMotion::Pop(*head.end.FindClass("identity__figure"), 1.2f, 380);
    const ClubIdentity shirt = ClubLook::ResolveClubIdentity(
        career.World(), next.National() ? next.ownId : career.state.clubId);
    ClubTheme::Apply(head.element, shirt);
    Portraits::RenderHero(head.face, hero, shirt);
    IconButton(head.element, "gear", L::T("Пауза"), [this] { OpenPause(Screen()); }).name =
        "pause-open";
}

// The eye is drawn to what has changed since he last looked.
static void ShowChange(Element& meter, float& shown, float now) {
    constexpr float kFelt = 0.04f;
    const float before = std::exchange(shown, now);
    if (before >= 0 && std::abs(now - before) >= kFelt)
        UiMotion::Pulse(*meter.FindClass("meter__value"));
}

// How he feels decides between training and rest: it stands beside them, whatever the list shows.
void HubPage::AddVitals(Element& page) {
    const Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    const bool low = MatchFormula::LowMorale(hero.morale, config);
    Element& pair = Split(page);
    pair.AddClass("vitals");
    Element& energy = Meter(pair, L::T("Энергия") + " ›", L::F("{0:P0}", hero.energy), hero.energy,
                            {.tone = EnergyTone::Of(hero.energy, config), .tap = [this] {
                                 OpenLife(Screen(), {LifeTab::Comfort, ComfortView::Recovery});
                             }});
    energy.name = "hub-vital-energy";
    ShowChange(energy, shownEnergy, hero.energy);
    Element& morale = Meter(pair, L::T("Настрой") + " ›", L::F("{0:P0}", hero.morale), hero.morale,
                            {.tone = low ? Tone::Warn : Tone::Plain, .tap = [this] {
                                 OpenLife(Screen(), {LifeTab::Today, {}, "free-time"});
                             }});
    morale.name = "hub-vital-morale";
    ShowChange(morale, shownMorale, hero.morale);
}

void HubPage::AddRewards(Element& body) {
    Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    Element& pair = Split(Inset(body));
    if (GameFlow::OffersAdEnergy(career))
        AddReward(pair.New(), L::F("Передышка: +{0:P0}", GameFlow::AdEnergyNow(career)),
                  GameFlow::AdEnergyTerms(config), GameFlow::AdRestoreEnergy)
            .name = "hub-ad-energy";
    if (MatchFormula::LowMorale(hero.morale, config) && !GameFlow::IsOffseason(career) &&
        GameFlow::CanAdMorale(career))
        AddReward(pair.New(), L::F("Развеяться: +{0:P0}", config.adMoraleGain),
                  GameFlow::AdMoraleTerms(config), GameFlow::AdRestoreMorale)
            .name = "hub-ad-morale";
    if (GameFlow::CanAdCutInjury(career))
        AddReward(pair.New(),
                  L::F("Лечение −{0}", Plural::WeeksAlone(GameFlow::AdInjuryCut(career))),
                  GameFlow::AdInjuryTerms(config), GameFlow::AdCutInjury)
            .name = "hub-ad-injury";
    if (pair.Children().empty()) pair.Parent()->Remove();
}

// Given at once, a few times only; the player is told what it brought.
Element& HubPage::AddReward(Element& host, const std::string& offer, const std::string& terms,
                            bool (*claim)(Career&)) {
    Element& button =
        Button(host, offer,
               [this, claim] {
                   Career& career = OpenCareer();
                   const float energy = career.hero.energy, morale = career.hero.morale;
                   const int injury = career.hero.injuryWeeksLeft;
                   const bool granted = claim(career);
                   Refill();
                   if (!granted) return;
                   if (career.hero.energy > energy)
                       Toast(L::F("Энергия +{0:P0}", career.hero.energy - energy));
                   else if (career.hero.morale > morale)
                       Toast(L::F("Настрой +{0:P0}", career.hero.morale - morale));
                   else if (career.hero.injuryWeeksLeft < injury)
                       Toast(L::F("Лечение −{0}",
                                  Plural::WeeksAlone(injury - career.hero.injuryWeeksLeft)));
               },
               {.wide = true});
    Label(host, Type::Note, terms, Tone::Quiet);
    return button;
}

// The choice of the week stands on the ticket, where no list covers it. It is small while nothing
// hangs on it.
void HubPage::AddPreparation(Element& page) {
    Career& career = OpenCareer();
    const auto explain = [&](Element& row) {
        AddHelp(*row.FindClass("row__name"),
                GameFlow::IsOffseason(career) ? "match.preseason" : "match.week");
    };
    if (!WeekPlan::HasChoice(career)) {
        // Treatment, holidays and camps are bought where nobody looks who plays.
        const bool away =
            career.data.national.MatchPending() && !InjuryService::IsInjured(career.hero);
        Element& row = Row(page, L::T("Подготовка"), {},
                           {.end = away ? WeekPlan::Brief(career) : std::string()});
        explain(row);
        if (away) return;
        Button(row, WeekPlan::Brief(career) + " ›",
               [this] {
                   OpenLife(Screen(), {LifeTab::Comfort, ComfortView::Recovery, "services"});
               },
               {.link = true})
            .name = "hub-recovery";
        return;
    }
    const WeekFocus focus = career.state.weekFocus;
    Element& row = SwitchRow(page, L::T("Подготовка"), {L::T("Тренировка"), L::T("Отдых")},
                             focus == WeekFocus::Rest       ? 1
                             : focus == WeekFocus::Training ? 0
                                                            : -1,
                             [this, &career](int chosen) {
                                 career.state.weekFocus =
                                     chosen == 1 ? WeekFocus::Rest : WeekFocus::Training;
                                 career.SaveSoon();
                                 Refill();
                             },
                             {.state = WeekPlan::Brief(career)});
    row.name = "week-focus";
    row.ToggleClass("row--quiet", WeekPlan::CostsNothing(career));
    explain(row);
}

void HubPage::AddWeekNotes(Element& body) {
    Career& career = OpenCareer();
    Element& notes = Inset(body);
    notes.AddClass("week-notes");
    for (const WeekPlan::Line& line : WeekPlan::Notes(career))
        Label(notes, Type::Note, line.text, line.warns ? Tone::Warn : Tone::Quiet);
    if (WeekPlan::HasChoice(career)) StaffVoice::Add(notes, career, VoiceCue::WeekChoice);
    if (notes.Children().empty()) notes.Remove();
}

// Where his country's next match counts.
static NationalView::Side NationalTableOf(const Career& career, const NextMatch& next) {
    if (career.data.national.pendingTournamentMatch) return NationalView::Tournaments;
    return next.nationalSuspensionCounts ? NationalView::Qualifying : NationalView::Matches;
}

static std::string NationalStanding(const NextMatch& next) {
    if (!next.ownPlace.empty()) return next.ownPlace;
    if (!next.knockout.empty()) return next.knockout;
    return next.nationalSuspensionCounts ? std::string(L::T("до первого тура")) : next.eyebrow;
}

void HubPage::AddLinks(Element& body, const NextMatch& next) {
    Career& career = OpenCareer();
    const int place = LeagueService::PlaceOf(career.World(), GameFlow::PlayerDivision(career),
                                             career.state.clubId);
    const bool cup = next.kind == NextMatch::Kind::Cup || next.kind == NextMatch::Kind::Continental;
    const std::string standing = cup         ? next.eyebrow
                                 : place > 0 ? L::F("{0}-е место", place)
                                             : std::string(L::T("до первого тура"));
    const auto view = cup ? TablePage::View::Cups : TablePage::View::Standings;
    const auto side = next.National() ? CalendarPage::Side::National : CalendarPage::Side::Club;
    Element& row = SplitRow(body);
    if (next.National())
        RowCell(row, L::T(next.nationalSuspensionCounts ? "Турнир сборной" : "Сборная"),
                NationalStanding(next),
                [this, table = NationalTableOf(career, next)] { Screen().Open<TablePage>(table); })
            .name = "to-table";
    else
        RowCell(row, cup ? L::T("Кубки") : L::T("Таблица"), standing, [this, view] {
            Screen().Open<TablePage>(view);
        }).name = "to-table";
    RowCell(row, L::T("Календарь"), SeasonDate::Of(GameFlow::CalendarDate(career)).ToString(),
            [this, side] { Screen().Open<CalendarPage>(side); })
        .name = "to-calendar";
}

// The task that is worth watching; the others stand on the club's page.
void HubPage::AddClubTask(Element& body) {
    const ClubTasks::Brief brief = ClubTasks::BriefOf(OpenCareer());
    if (brief.task.empty()) return;
    Row(body, brief.task, [this] { OpenClubTasks(Screen()); }, {.state = brief.state}).name =
        "hub-task";
}

void HubPage::Play() {
    constexpr double kPause = 0.6;
    Career& career = OpenCareer();
    // Whoever taps on and on wants time to pass: to stop it he waits before he taps.
    const double before = std::exchange(pressedAt, Toolkit::Now());
    if (GameFlow::CalendarRunning(career) && pressedAt - before < kPause) return;
    if (!GameFlow::ShouldOfferEnergy(career)) return GameFlow::CalendarAction(career);
    GameFlow::MarkEnergyOffered(career);
    Screen().Open<EnergyOffer>([&career] { GameFlow::CalendarAction(career); });
}
