#include "UI/Screens/Club/ClubPage.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/HisClub.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Deals/ClubTalkService.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Window.h"
#include "Hero/CalendarFeed.h"
#include "Season/DeadlineLabels.h"
#include "Season/LeagueService.h"
#include "Season/StandingsService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Club/Bonds.h"
#include "UI/Screens/Club/ClubTasks.h"
#include "UI/Screens/Club/TrustPage.h"
#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Tables/CalendarPage.h"
#include "UI/Screens/Tables/TablePage.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

void ClubPage::Fill(Element& page) {
    Element& body = Body(page, "club");
    AddHead(body);
    AddBonds(body);
    AddTasks(body);
    AddNation(body);
    AddTable(body);
    AddFixtures(body);
    AddContractTicket(page);
}

void ClubPage::AddHead(Element& body) {
    const Career& career = OpenCareer();
    const WorldContext world = career.World();
    const std::string& club = career.state.clubId;
    Element& head = body.New("club-head slab");
    ClubTheme::Apply(head, ClubLook::ResolveClubIdentity(world, club));
    ClubLook::Crest(head, world, club).AddClass("club-head__crest");
    Label(head, Type::Label, L::T("Клуб"));
    const std::string name = world.ClubName(club);
    Element& title = Label(head, Type::Poster, name);
    title.SetRole("title");
    title.ToggleClass("club-head__name--long", name.find(' ') != std::string::npos);
    const std::string season = L::F("Сезон {0}", SeasonService::SeasonLabel(career.state.season));
    const CountryDef* country = world.CountryOfClub(club);
    if (country)
        CountryFlags::Row(head, country->id, WorldContext::CountryName(country) + " · " + season,
                          16)
            .AddClass("t-note is-strong");
    else
        Label(head, Type::Note, season);
}

void ClubPage::AddBonds(Element& body) {
    const auto open = [this] { Screen().Open<TrustPage>(); };
    SectionHead(body, L::T("Отношения в клубе"), {.link = L::T("Подробнее") + " ›", .tap = open});
    const Bonds bonds = BondsOf(OpenCareer());
    Element& row = body.New("bonds");
    for (const Bond* bond : {&bonds.coach, &bonds.team, &bonds.fans}) {
        Element& card = row.NewButton("bonds__one");
        card.OnClick(open);
        PaintBond(card.New("bonds__art"), OpenCareer(), bonds, *bond);
        Bar(card, static_cast<float>(std::max(bond->trust, 4)) / 100, {.tone = bond->Tone()});
        Element& copy = card.New("bonds__copy");
        Label(copy, Type::Strong, bond->name);
        Label(copy, Type::Note, bond->level, bond->Tone());
        Label(copy, Type::Note, bond->gain);
    }
}

void ClubPage::AddTasks(Element& body) {
    Element& head = SectionHead(body, L::T("Задачи клуба"));
    head.name = "club-tasks";
    AddHelp(*head.FindClass("section-head__title"), "club.tasks");
    ClubTasks::Add(body, OpenCareer());
}

void ClubPage::AddNation(Element& body) {
    Element& nation = Row(body, L::T("Сборная"), [this] { Screen().Open<TrustPage>(true); },
                          {.state = BondsOf(OpenCareer()).nation.level});
    CountryFlags::Inline(nation, OpenCareer().state.countryId, 16);
}

// Three rows, his club in the middle where it can be.
void ClubPage::AddTable(Element& body) {
    constexpr int kRows = 3;
    const Career& career = OpenCareer();
    const WorldContext world = career.World();
    const LeagueState* league = world.DivisionOfClub(career.state.clubId);
    SectionHead(body, L::T("В чемпионате"),
                {.note = league ? "" : std::string(L::T("Клубный сезон сейчас не идёт.")),
                 .link = league ? L::T("Вся таблица") + " ›" : "",
                 .tap = [this] { Screen().Open<TablePage>(); }});
    if (!league) return;
    const bool started = LeagueService::Started(league);
    const StandingsService::Stage stage = StandingsService::StageInfo(league);
    Label(Inset(body), Type::Note,
          world.DivisionName(league->leagueId) + (stage ? " · " + stage.Name() : ""));
    const LeagueService::Table rows = LeagueService::DisplayTable(world, *league);
    const auto own = std::find_if(rows.begin(), rows.end(), [&](const ClubStanding& row) {
        return row.clubId == career.state.clubId;
    });
    const int count = static_cast<int>(rows.size()),
              place = own == rows.end() ? 0 : static_cast<int>(own - rows.begin());
    const int first = std::clamp(place - 1, 0, std::max(0, count - kRows));
    Element& table = Table(body, {"#", "", L::T("Клуб"), L::T("И"), L::T("±"), L::T("О")});
    for (int i = first; i < std::min(first + kRows, count); ++i) {
        const ClubStanding& row = rows[static_cast<size_t>(i)];
        TableRow(table, world, row.clubId,
                 {.place = started ? i + 1 : 0,
                  .cells = {std::to_string(row.played), GoalDifference(row)},
                  .points = std::to_string(row.points),
                  .own = row.clubId == career.state.clubId,
                  .tap = ToClub(Screen(), row.clubId)});
    }
}

// "#3 · Кубок лиги · дома · 1/8 финала"
static std::string LineOf(const WorldContext& world, const CalendarFeed::Entry& match,
                          const LeagueState* league) {
    std::string line = match.competitionName;
    if (match.competition == CalendarFeed::Competition::WinterBreak) return line;
    const int place = LeagueService::PlaceOf(world, league, match.opponentId);
    if (place > 0) line = "#" + std::to_string(place) + " · " + line;
    if (match.venueKnown) line += " · " + (match.home ? L::T("дома") : L::T("в гостях"));
    return match.roundName.empty() ? line : line + " · " + match.roundName;
}

void ClubPage::AddFixtures(Element& body) {
    constexpr int kShown = 2;
    Career& career = OpenCareer();
    const WorldContext world = career.World();
    const LeagueState* league = world.DivisionOfClub(career.state.clubId);
    SectionHead(body, L::T("Ближайшие матчи"), {.link = L::T("Календарь") + " ›", .tap = [this] {
                                                    Screen().Open<CalendarPage>();
                                                }});
    int shown = 0;
    Element& slabs = Slabs(body);
    for (const CalendarFeed::Entry& match :
         CalendarFeed::Build(world, career.data, GameFlow::SeasonWeeks(career))) {
        if (match.played) continue;
        const std::string line = LineOf(world, match, league);
        const std::string date = match.date < GameFlow::CalendarDate(career)
                                     ? std::string(L::T("Сейчас"))  // a break that has begun
                                     : SeasonDate::Of(match.date).DayMonth();
        if (!match.opponentId.empty())
            ClubSlab(slabs, world, match.opponentId, SlabSize::Row,
                     {.line = line,
                      .end = date,
                      .name = match.opponentName,
                      .tap = ToClub(Screen(), match.opponentId)});
        else
            Row(slabs,
                match.competition == CalendarFeed::Competition::WinterBreak
                    ? L::T("Зимняя пауза")
                    : L::T("Соперник определится позже"),
                {}, {.state = line, .end = date});
        if (++shown == kShown) return;
    }
    if (shown == 0) Label(Inset(body), Type::Body, L::T("Ближайшие матчи ещё не назначены."));
}

// What he should know beside its figures.
void ClubPage::AddContractNotes(Element& facts) {
    Career& career = OpenCareer();
    const CareerState& state = career.state;
    const Date today = GameFlow::CalendarDate(career);
    const auto add = [&facts](const std::string& text, Tone tone = Tone::Plain) {
        if (!text.empty()) Label(facts, Type::Note, text, tone);
    };
    if (LoanContractService::OnLoan(state))
        add(L::F("Контракт с клубом {0}", career.World().ClubName(state.loanParent.clubId)));
    if (!career.hero.retired) add(DeadlineLabels::Contract(&state, today), Tone::Warn);
    if (state.hasPreContract)
        add(L::F("Договорённость: с 1 июля — «{0}»",
                 career.World().ClubName(state.preContract.clubId)));
    add(GameFlow::WindowLine(career), Tone::Good);
    if (!career.hero.retired)
        add(ClubTalkService::StateOfTalk(
            state, {.agreed = "Клуб согласился — договорись об условиях.",
                    .canTalk = "Разговор доступен · один раз за сезон",
                    .hasTalked = "Разговор уже состоялся · следующий в новом сезоне"}));
}

void ClubPage::AddContractTicket(Element& page) {
    const CareerState& state = OpenCareer().state;
    Element& ticket = Ticket(page);
    Element& facts = CardFacts(ticket);
    AddContractNotes(facts);
    Element& figures = Figures(facts);
    if (LoanContractService::OnLoan(state))
        Figure(figures, L::T("АРЕНДА"), L::T("до конца сезона"));
    else if (state.contractSeasonsLeft < 1)
        Figure(figures, L::T("ИСТЕКАЕТ"), L::T("30 июня"));
    else
        Figure(figures, L::F("ДО {0}", SeasonDate::Of(GameCalendar::ContractEnd(state)).Year),
               L::T("до 30 июня"));
    Figure(figures, Money::Format(state.wagePerWeek), L::T("в неделю"));
    Figure(figures, Money::Format(state.goalBonus), L::T("за гол"));
    Move(ticket, L::T("Открыть контракт"), [this] { Screen().Open<ContractPage>(); });
}
