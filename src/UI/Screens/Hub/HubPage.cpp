#include "UI/Screens/Hub/HubPage.h"

#include <algorithm>
#include <numeric>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Deals/Window.h"
#include "Flow/MatchDay/Setup.h"
#include "Flow/News/News.h"
#include "Flow/News/NextMatch.h"
#include "Flow/Week/Calendar.h"
#include "Flow/Week/Dates.h"
#include "Flow/Week/Rewards.h"
#include "Hero/StreakService.h"
#include "Hero/TrainerService.h"
#include "Hero/WeekFocusService.h"
#include "Match/MatchFormula.h"
#include "Season/LeagueService.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/FirstTimeTips.h"
#include "UI/Kit/HelpSeen.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/UiMotion.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Club/ClubTasks.h"
#include "UI/Screens/Confirmation.h"
#include "UI/Screens/Help.h"
#include "UI/Screens/Hub/CalendarTicket.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Hub/EnergyOffer.h"
#include "UI/Screens/Hub/NextMatchCard.h"
#include "UI/Screens/Hub/RolePlate.h"
#include "UI/Screens/Hub/WeekSummary.h"
#include "UI/Screens/Tables/CalendarPage.h"
#include "UI/Screens/Tables/TablePage.h"

using namespace Parts;

namespace {

constexpr float kTired = 0.05f, kSpent = 0.2f;  // chances lost
constexpr float kNotedTiredness = 0.1f;
constexpr int kStreak = 3;
constexpr float kGoodForm = 7.2f;

// "LW · Вестмар · 3-е"
std::string ClubLine(const Career& career) {
    const PositionDef* position = GameFlow::PlayerPosition(career);
    const LeagueState* division = GameFlow::PlayerDivision(career);
    std::string line = position ? position->shortName : "—";
    line += " · " + career.World().ClubName(career.state.clubId);
    const int place = division && LeagueService::Started(division)
                          ? LeagueService::PositionOf(*division, career.state.clubId)
                          : 0;
    if (place > 0) line += " · " + L::F("{0}-е", place);
    return line;
}

// A run of good matches, else the average of the last ones.
std::string FormBadge(const Career& career) {
    const PlayerState& hero = career.hero;
    if (hero.streak >= kStreak)
        return "★ " + L::F(StreakService::ByCleanSheet(GameFlow::PlayerPosition(career))
                               ? "{0} на ноль подряд"
                               : "{0} подряд с голом или передачей",
                           hero.streak);
    const auto& ratings = hero.recentRatings;
    if (ratings.size() < 2) return "";
    const size_t count = std::min<size_t>(5, ratings.size());
    const float average =
        std::accumulate(ratings.end() - static_cast<long>(count), ratings.end(), 0.0f) /
        static_cast<float>(count);
    return average < kGoodForm ? "" : "★ " + L::F("Форма {0:F1}", average);
}

// What the week will give and take: "+24 XP · −энергия".
std::string WeekNote(const Career& career) {
    const PlayerState& hero = career.hero;
    const BalanceConfig& config = career.content.balance;
    if (hero.injuryWeeksLeft > 0) return L::T("Восстановление") + " · 0 XP";
    if (GameFlow::IsVacation(career)) return L::T("Отпуск") + " · 0 XP";
    switch (career.state.weekFocus) {
        case WeekFocus::Home:
            return L::T("+настрой и близкие") + " · 0 XP";
        case WeekFocus::Rest:
            return L::T("++энергия") + " · 0 XP";
        default:
            break;
    }
    const int xp = WeekFocusService::WeeklyXp(WeekFocus::Training, config,
                                              TrainerService::WeeklyXpBonus(career.state, hero));
    std::string note = "+" + std::to_string(xp) + " XP · " + L::T("−энергия");
    if (hero.energy < config.injuryHeavyFatigueBelow) note += " · " + L::T("риск травмы");
    return note;
}

}  // namespace

void HubPage::Fill(Element& page) {
    Career& career = OpenCareer();
    const NextMatch next = GameFlow::NextClubMatch(career);
    const std::string match = NextMatchCard::KeyOf(next);
    const bool enters = !match.empty() && match != std::exchange(enteredMatch, match) &&
                        UiMotion::InterfaceEnabled();

    Element& body = Body(page);
    AddHero(body);
    NextMatchCard::Add(body, career, next, enters);
    RolePlate::Add(body, Screen(), next);
    AddVitals(body);
    AddNotes(body);
    AddPreparation(body);
    AddLinks(body, next);
    AddNews(body);
    AddClubTask(body);
    page.New<CalendarTicket>(
        career, [this] { Play(); }, [this] { Refill(); });
}

void HubPage::AddHero(Element& body) {
    const Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    const int ovr = GameFlow::HeroOvr(career);
    const IdentityHead head = Identity(body, hero.lastName,
                                       {.first = hero.firstName,
                                        .note = ClubLine(career),
                                        .figureLabel = "OVR",
                                        .figure = std::to_string(ovr),
                                        .rating = ovr,
                                        .badge = FormBadge(career),
                                        .number = hero.shirtNumber});
    Portraits::RenderPlayerPortrait(
        head.face, hero.portraitId,
        {.shirt = ClubLook::ResolveClubIdentity(career.World(), career.state.clubId)});
}

void HubPage::AddVitals(Element& body) {
    const Career& career = OpenCareer();
    const PlayerState& hero = career.hero;
    const float tired = MatchFormula::EnergyPenalty(hero.energy, career.content.balance);
    const float low = MatchFormula::MoralePenalty(hero.morale, career.content.balance);
    Element& pair = Split(Inset(body));
    Meter(pair, L::T("Энергия"), L::F("{0:P0}", hero.energy), hero.energy,
          {.tone = tired >= kSpent   ? Tone::Bad
                   : tired >= kTired ? Tone::Warn
                                     : Tone::Plain});
    Meter(pair, L::T("Настрой"), L::F("{0:P0}", hero.morale), hero.morale,
          {.tone = low >= kTired ? Tone::Warn : Tone::Plain});
}

// What lowers his chances, and what the last week brought.
void HubPage::AddNotes(Element& body) {
    const Career& career = OpenCareer();
    const BalanceConfig& config = career.content.balance;
    const PlayerState& hero = career.hero;
    const float tired = MatchFormula::EnergyPenalty(hero.energy, config);
    const float low = MatchFormula::MoralePenalty(hero.morale, config);
    std::string costs;
    if (tired >= kNotedTiredness) costs = L::F("Усталость: шансы −{0:P0}", tired);
    if (low >= kTired) costs += (costs.empty() ? "" : " · ") + L::F("Настрой: шансы −{0:P0}", low);
    if (!costs.empty()) {
        std::string text;
        if (tired >= kNotedTiredness)
            text = MatchFormula::EnergyNote(hero.energy, config) + "\n" +
                   L::T("Энергетик или неделя отдыха вернут силы.") + "\n";
        if (low >= kTired)
            text += MatchFormula::MoraleNote(hero.morale, config) + "\n" +
                    L::T("Выходной или хороший матч поднимут настрой.");
        Row(body, costs, [this, text] {
            Screen().Open<Confirmation>(Confirmation::Question{
                .title = L::T("Перед выходом на поле"), .text = text, .verb = L::T("Понятно")});
        }).name = "hub-condition";
    }
    AddTip(body);
    if (!career.state.lastReport.empty())
        Row(body, L::T("Итоги недели"), [this] { Screen().Open<WeekSummary>(); },
            {.state = career.state.lastReport.front().text})
            .name = "hub-week";
}

// What has come into his life for the first time is explained once.
void HubPage::AddTip(Element& body) {
    Career& career = OpenCareer();
    const std::string_view tip = FirstTimeTips::Pick(
        {.calledUp = career.data.national.calledUp,
         .hasOffers = !career.state.pendingOffers.empty(),
         .windowOpen = GameFlow::TransferWindowOpen(career) && !career.state.history.empty(),
         .contractsSigned = career.state.contractsSigned},
        HelpSeen::IsSeen);
    if (tip.empty()) return;
    Row(body, FirstTimeTips::Line(tip), [this, tip] {
        HelpSeen::MarkSeen(tip);
        Screen().Open<HelpSheet>(
            HelpSheet::Card{FirstTimeTips::Title(tip), FirstTimeTips::Items(tip)});
    }).name = "hub-tip";
}

void HubPage::AddPreparation(Element& body) {
    Career& career = OpenCareer();
    const WeekFocus focus = career.state.weekFocus;
    const std::string training = L::T(GameFlow::IsVacation(career) ? "Отпуск" : "Тренировка");
    Element& row = SwitchRow(
        body, L::T("Подготовка"), {training, std::string(L::T("Отдых"))},
        focus == WeekFocus::Rest       ? 1
        : focus == WeekFocus::Training ? 0
                                       : -1,
        [this, &career](int chosen) {
            career.state.weekFocus = chosen == 1 ? WeekFocus::Rest : WeekFocus::Training;
            career.SaveSoon();
            Refill();
        },
        {.state = WeekNote(career)});
    AddHelp(*row.FindClass("row__name"),
            GameFlow::IsOffseason(career) ? "match.preseason" : "match.week");
}

void HubPage::AddLinks(Element& body, const NextMatch& next) {
    const Career& career = OpenCareer();
    const LeagueState* division = GameFlow::PlayerDivision(career);
    const int place = division && LeagueService::Started(division)
                          ? LeagueService::PositionOf(*division, career.state.clubId)
                          : 0;
    const bool cup = next.kind == NextMatch::Kind::Cup || next.kind == NextMatch::Kind::Continental;
    const std::string standing = cup               ? next.competition
                                 : next.National() ? next.ownPlace
                                 : place > 0       ? L::F("{0}-е место", place)
                                             : std::string(L::T("до первого тура"));
    Element& row = SplitRow(body);
    RowCell(row, L::T("Таблица"), standing, [this] { Screen().Open<TablePage>(); }).name =
        "to-table";
    RowCell(row, L::T("Календарь"), GameFlow::Today(career).ToString(), [this] {
        Screen().Open<CalendarPage>();
    }).name = "to-calendar";
}

// The headline that concerns him most.
void HubPage::AddNews(Element& body) {
    const NewsList news = GameFlow::WeekNews(OpenCareer());
    TextRow(body, news.empty()
                      ? std::string(L::T("Пока тихо: лента наполнится, когда мир сыграет тур."))
                      : news.front().text)
        .name = "hub-news";
}

// The task that is worth watching; the others stand on the club's page.
void HubPage::AddClubTask(Element& body) {
    const ClubTasks::Brief brief = ClubTasks::BriefOf(OpenCareer());
    if (brief.task.empty()) return;
    Row(body, brief.task, [this] {
        if (auto* pages = dynamic_cast<CareerPages*>(Screen().Find("career")))
            pages->Show(CareerPages::Club);
    }, {.state = brief.state}).name = "hub-task";
}

void HubPage::Play() {
    Career& career = OpenCareer();
    if (!GameFlow::ShouldOfferEnergy(career)) return GameFlow::CalendarAction(career);
    GameFlow::MarkEnergyOffered(career);
    Screen().Open<EnergyOffer>([&career] { GameFlow::CalendarAction(career); });
}
