#include "UI/Screens/Pages.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Core/L.h"
#include "Deals/LoanBuyoutService.h"
#include "Deals/TransferService.h"
#include "Flow/Deals/Demands.h"
#include "Flow/Deals/Market.h"
#include "Flow/Exhibition.h"
#include "Flow/MatchDay/Money.h"
#include "Flow/News/NextMatch.h"
#include "Flow/SeasonEnd/Report.h"
#include "Flow/Week/Dates.h"
#include "Hero/CoachService.h"
#include "Hero/OriginService.h"
#include "Match/MatchTaskService.h"
#include "Platform/Text.h"
#include "Season/PreseasonService.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Club/TrustPage.h"
#include "UI/Screens/Creation/CreationPage.h"
#include "UI/Screens/Creation/FirstDay.h"
#include "UI/Screens/Deals/ContractCard.h"
#include "UI/Screens/Deals/OffersPage.h"
#include "UI/Screens/Deals/SignaturePage.h"
#include "UI/Screens/Deals/TalkPage.h"
#include "UI/Screens/Help.h"
#include "UI/Screens/Honours/SeasonReportPage.h"
#include "UI/Screens/Hub/CareerPages.h"
#include "UI/Screens/Hub/DuelSheet.h"
#include "UI/Screens/Hub/EnergyOffer.h"
#include "UI/Screens/Hub/PreseasonVerdict.h"
#include "UI/Screens/Hub/Situations.h"
#include "UI/Screens/Hub/WeekSummary.h"
#include "UI/Screens/Match/MatchPage.h"
#include "UI/Screens/Shell/MenuPage.h"
#include "UI/Screens/Shell/PauseSheet.h"
#include "UI/Screens/Shell/SettingsPage.h"
#include "UI/Screens/Shell/SlotsPage.h"
#include "UI/Screens/Tables/CalendarPage.h"
#include "UI/Screens/Tables/TablePage.h"

// A page that needs nothing but the career.
template <class T>
static PageEntry Plain(std::string name) {
    return {std::move(name), [](CareerScreen& screen) { screen.Open<T>(); }};
}

static PageEntry Table(std::string name, TablePage::View view) {
    return {std::move(name), [view](CareerScreen& screen) { screen.Open<TablePage>(view); }};
}

// What his club is to him: its coach, its tasks, and who believes in him.
static void SettleIn(Career& career) {
    CareerState& state = career.state;
    state.coach = CoachService::ForClub(state.clubId, state.season,
                                        GameFlow::NameBankOfClub(career, state.clubId));
    GameFlow::RollDemandSet(career);
    if (!state.demand.tasks.empty()) state.demand.tasks.front().status = DemandTaskStatus::Done;
    state.coachTrust = 74;
    state.fanTrust = 21;
}
template <class T>
static PageEntry InHisClub(std::string name) {
    return {std::move(name), [](CareerScreen& screen) {
                SettleIn(*screen.career);
                screen.Open<T>();
            }};
}

// One of the five main pages, in their frame.
static PageEntry Main(std::string name, CareerPages::Tab tab) {
    return {std::move(name), [tab](CareerScreen& screen) { screen.Open<CareerPages>(tab); }};
}

static PageEntry Creation(std::string name, CreationPage::Step step) {
    return {std::move(name), [step](CareerScreen& screen) { screen.Open<CreationPage>(step); }};
}

// With clubs that want the hero, whether he may stay or not.
static PageEntry Offers(std::string name, bool mayStay) {
    return {std::move(name), [mayStay](CareerScreen& screen) {
                CareerState& state = screen.career->state;
                state.offersOptional = mayStay;
                state.pendingOffers.clear();
                for (ContractOffer& offer :
                     TransferService::GenerateOffers(GameFlow::MarketOf(*screen.career)))
                    state.pendingOffers.push_back(std::move(offer));
                screen.Open<OffersPage>();
            }};
}

// Two clubs of one division, the hero in attack.
static PageEntry LiveMatch() {
    return {"live-match", [](CareerScreen& screen) {
                const Content& content = screen.content;
                const auto exhibition = std::make_shared<Exhibition>(content, 7);
                const auto setup = std::make_shared<const MatchSetup>(
                    exhibition->Match(*content.FindPosition("st"), 7));
                screen.Open<MatchPage>(setup, [exhibition](const MatchResult&) {});
            }};
}

// A loan to a club of his division; with `buyout` it is the one that lent him and keeps him.
static PageEntry LoanOffer(std::string name, bool buyout) {
    return {std::move(name), [buyout](CareerScreen& screen) {
                CareerState& state = screen.career->state;
                const HeroMarket market = GameFlow::MarketOf(*screen.career);
                const std::string& club = GameFlow::PlayerDivision(*screen.career)->clubIds.back();
                state.offersOptional = true;
                state.pendingOffers.clear();
                state.pendingOffers.push_back(
                    buyout ? TransferService::LoanBuyoutOffer(market, club,
                                                              LoanBuyoutService::Want::ByPlay)
                           : TransferService::BuildLoanOffer(market, club));
                screen.Open<OffersPage>();
            }};
}

// After a week with a match and a little of everything else.
static PageEntry Week() {
    return {"week", [](CareerScreen& screen) {
                Career& career = *screen.career;
                CareerState& state = career.state;
                state.lastMatchDay = GameCalendar::TodayOf(&state);
                career.data.world.heroPress.lastMatch = {
                    .day = state.lastMatchDay,
                    .opponentId = GameFlow::NextClubMatch(career).opponentId,
                    .minutes = 90,
                    .rating = 7.9f,
                    .teamScore = 2,
                    .opponentScore = 1,
                    .outcome = 1,
                    .xp = 84};
                state.lastReport.clear();
                const std::string score =
                    L::F("{0} {1}:{2}, рейтинг {3:F1}, +{4} XP", L::T("Победа"), 2, 1, 7.9, 84);
                career.AddToReport(LineKind::Score, L::F("Последний матч: {0}", score));
                career.Kept<WeekMoney>() = {.wage = 3120, .brands = 840, .upkeep = 1260};
                career.AddToReport(LineKind::Account,
                                   GameFlow::WeekMoneyLine(career.Kept<WeekMoney>()));
                career.AddToReport(LineKind::Trust, MatchTaskService::TrustLine(2, false));
                for (const LineTone tone :
                     {LineTone::Money, LineTone::Good, LineTone::Bad, LineTone::Plain})
                    career.AddToReport(LineKind::Event,
                                       L::T("Неделя без матчей: тренировки и отдых."), tone);
                screen.Open<CareerPages>();
                screen.Open<WeekSummary>();
            }};
}

// Of all situations the one that needs the most room.
static PageEntry LongEvent() {
    return {"event?long", [](CareerScreen& screen) {
                const auto room = [](const EventDef& event) {
                    constexpr size_t kOption = 80;  // as letters of the text
                    return event.options.size() * kOption + Text::Length(event.text) +
                           Text::Length(event.title) + Text::Length(event.riskWarning);
                };
                const auto& events = screen.content.events;
                screen.career->state.pendingEventId =
                    std::max_element(events.begin(), events.end(),
                                     [&](const EventDef& one, const EventDef& other) {
                                         return room(one) < room(other);
                                     })
                        ->id;
                screen.Open<EventPage>();
            }};
}

static PageEntry Outcome() {
    return {"outcome", [](CareerScreen& screen) {
                const EventDef& event = screen.content.events.front();
                const EventOutcome outcome{event,
                                           0,
                                           std::string(L::T(event.options[0].effect.resultText)),
                                           {{L::T("Настрой"), "+6%", OutcomeTone::Good},
                                            {L::T("Репутация"), "+3", OutcomeTone::Good},
                                            {L::T("Болельщики"), "−4", OutcomeTone::Bad}}};
                screen.Open<OutcomePage>(outcome);
            }};
}

// The week of a hero who is out of breath and out of spirits, or hurt. They change the career for
// good: the pages that follow show him so.
static PageEntry BadWeek(std::string name, int injuryWeeks) {
    return {std::move(name), [injuryWeeks](CareerScreen& screen) {
                PlayerState& hero = screen.career->hero;
                hero.energy = 0.25f;
                hero.morale = 0.3f;
                hero.injuryWeeksLeft = hero.injuryWeeksTotal = injuryWeeks;
                screen.Open<CareerPages>();
            }};
}

// At home against the club's old rival, in any league that has such a match next, and on a run.
static PageEntry Derby() {
    return {"match?derby", [](CareerScreen& screen) {
                Career& career = *screen.career;
                career.hero.injuryWeeksLeft = 0;
                career.hero.streak = 7;
                for (const LeagueState& division : career.data.world.divisions)
                    for (const Fixture& fixture : division.fixtures)
                        if (fixture.round == division.round && !fixture.played &&
                            career.World().IsDerby(fixture.homeId, fixture.awayId))
                            career.state.clubId = fixture.homeId;
                screen.Open<CareerPages>();
            }};
}

// No club plays: on his holiday, or before a friendly.
static PageEntry Summer(std::string name, int weeksLeft) {
    return {std::move(name), [weeksLeft](CareerScreen& screen) {
                Career& career = *screen.career;
                career.hero.injuryWeeksLeft = 0;
                career.state.offseasonWeeksLeft = weeksLeft;
                career.state.calendarDay =
                    GameCalendar::ToDay(GameFlow::SaturdayOfWeek(career)) - 4;
                screen.Open<CareerPages>();
            }};
}

// Of the last season, or of a first one that ends today.
static PageEntry SeasonReview(std::string name, bool champion) {
    return {std::move(name), [champion](CareerScreen& screen) {
                Career& career = *screen.career;
                const auto& history = career.state.history;
                SeasonRecord record = history.empty() ? SeasonRecord{} : history.back();
                if (champion) record.champion = record.leaguePlayerOfSeason = record.matches > 0;
                const LeagueState& division = *GameFlow::PlayerDivision(career);
                SeasonReportBuilder::FillVerdict(
                    GameFlow::OpenSeasonReport(career, division, record), record,
                    career.World().DivisionName(division.leagueId));
                GameFlow::FinishSeasonReport(career);
                screen.Open<SeasonReportPage>();
            }};
}

const PageList& AllPages() {
    static const PageList pages = {
        Main("profile", CareerPages::Profile),
        Main("training", CareerPages::Training),
        Main("match", CareerPages::Match),
        {"club",
         [](CareerScreen& screen) {
             SettleIn(*screen.career);
             screen.Open<CareerPages>(CareerPages::Club);
         }},
        Main("life", CareerPages::Life),
        {"event",
         [](CareerScreen& screen) {
             screen.career->state.pendingEventId = screen.content.events.front().id;
             screen.Open<EventPage>();
         }},
        {"interview",
         [](CareerScreen& screen) {
             screen.career->state.pendingInterviewId = screen.content.interviews.front().id;
             screen.Open<InterviewPage>();
         }},
        LongEvent(),
        Outcome(),
        Week(),
        {"duel",
         [](CareerScreen& screen) {
             screen.Open<CareerPages>();
             screen.Open<DuelSheet>();
         }},
        Plain<MenuPage>("menu"),
        Plain<SlotsPage>("slots"),
        Plain<SettingsPage>("settings"),
        Plain<PauseSheet>("pause"),
        Creation("creation?origin", CreationPage::Origin),
        Creation("creation?player", CreationPage::Player),
        Creation("creation?position", CreationPage::Position),
        Creation("creation?country", CreationPage::Country),
        {"sign",
         [](CareerScreen& screen) {
             screen.Open<SignaturePage>(SignaturePage::Contract{
                 .title = L::T("ПЕРВЫЙ КОНТРАКТ"), .clubId = screen.career->state.clubId});
         }},
        {"origin-intro",
         [](CareerScreen& screen) {
             screen.career->hero.originId = "academy";
             screen.Open<OriginIntroPage>(OriginIntro::Frames(
                 GameFlow::PlayerOrigin(*screen.career), screen.career->hero.lastName, ""));
         }},
        Plain<DebutPage>("debut"),
        LiveMatch(),
        Plain<TablePage>("table"),
        Table("table?scorers", TablePage::View::Scorers),
        Table("table?cups", TablePage::View::Cups),
        Plain<CalendarPage>("calendar"),
        SeasonReview("season-report", false),
        SeasonReview("season-report?title", true),
        Offers("offers", false),
        Offers("offers?window", true),
        LoanOffer("offers?loan", false),
        LoanOffer("offers?buyout", true),
        {"promise",
         [](CareerScreen& screen) {
             screen.career->state.role = RolePromise::Regular;
             screen.career->state.promise.lastShare = 0.45f;
             screen.Open<PromisePage>();
         }},
        {"preseason-verdict",
         [](CareerScreen& screen) {
             CareerState& state = screen.career->state;
             PreseasonService::Record(state, 0, 1.4f, screen.content.balance);
             PreseasonService::CloseCamp(state, screen.content.balance);
             screen.Open<CareerPages>();
             screen.Open<PreseasonVerdict>();
         }},
        Plain<HelpIndex>("help-index"),
        {"help", [](CareerScreen& screen) { HelpSheet::Open(screen, "match.week"); }},
        InHisClub<TrustPage>("trust"),
        InHisClub<ContractPage>("contract"),
        InHisClub<TalkPage>("talk"),
        BadWeek("match?tired", 0),
        {"energy-offer",
         [](CareerScreen& screen) {
             screen.Open<CareerPages>();
             screen.Open<EnergyOffer>([] {});
         }},
        BadWeek("match?injured", 4),
        Derby(),
        Summer("match?holiday", 6),
        Summer("match?friendly", 3),
    };
    return pages;
}
