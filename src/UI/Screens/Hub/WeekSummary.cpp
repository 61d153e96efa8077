#include "UI/Screens/Hub/WeekSummary.h"

#include <algorithm>
#include <vector>

#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Money.h"
#include "Flow/News/News.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Deals/Contracts.h"
#include "UI/Screens/Hub/Milestone.h"
#include "UI/Screens/Life/LifeDesk.h"
#include "UI/Screens/Tables/TablePage.h"
#include "UI/Screens/Ways.h"

using namespace Parts;

namespace {

constexpr size_t kFirst = 3;  // events that are told at once
// Who has asked for the others reads them in every week, until he folds them again.
struct AllEvents {
    bool shown = false;
};

using Lines = std::vector<const ReportLine*>;

Lines Of(const std::vector<ReportLine>& report, std::initializer_list<LineKind> kinds) {
    Lines lines;
    for (const ReportLine& line : report)
        if (std::find(kinds.begin(), kinds.end(), line.kind) != kinds.end()) lines.push_back(&line);
    return lines;
}

Tone ToneOf(const ReportLine& line) {
    switch (line.tone) {
        case LineTone::Money:
            return Tone::Gold;
        case LineTone::Good:
            return Tone::Good;
        case LineTone::Bad:
            return Tone::Bad;
        case LineTone::Plain:
            break;
    }
    return Tone::Plain;
}

void AddFacts(Element& body, CareerScreen& screen, std::string_view title, const Lines& lines) {
    if (lines.empty()) return;
    Element& band = Band(body);
    if (!title.empty()) Label(band, Type::Label, title);
    const ReportLine* told = MilestoneOf(*screen.career);
    for (const ReportLine* line : lines)
        if (const Tap open = ToPlayer(screen, line->playerId))
            band.NewButton("week__link t-body", line->text + " ›").OnClick(open);
        else if (line != told)
            Label(band, Type::Body, line->text);
    if (lines.front()->kind == LineKind::National)
        Button(band, L::T("Игроки сборной ›"),
               [&screen] { screen.Open<TablePage>(NationalView::Players); }, {.link = true})
            .name = "week-national-players";
}

// His account in figures, as long as the game remembers the week.
void AddMoney(Element& band, const WeekMoney& money) {
    Element& figures = Figures(band);
    const auto add = [&](const char* sign, int64_t amount, std::string_view name, Tone tone) {
        if (amount > 0)
            Figure(figures, sign + Money::Format(amount), name, FigureSize::Plain, tone);
    };
    add("+", money.wage, L::T("зарплата после налога"), Tone::Good);
    add("+", money.bonuses, L::T("премии после налога"), Tone::Good);
    add("+", money.brands, L::T("реклама"), Tone::Good);
    add("−", money.upkeep, L::T("расходы"), Tone::Bad);
}

// A reproach is answered where he can visit them, a club where he can choose among all.
void AddLine(Element& band, CareerScreen& screen, const ReportLine& line) {
    if (line.ofInterest && !screen.career->state.interest.empty()) {
        Element& link = band.NewButton("week__link t-body", line.text + " ›");
        link.OnClick([&screen] { screen.Open<ContractPage>(Contracts::Transfers); });
        link.name = "week-interest";
        return;
    }
    Label(band, Type::Body, line.text);
    if (line.ofFamily)
        Button(band, L::T("Близкие") + " ›", [&screen] {
            OpenLife(screen, {LifeTab::People, {}, "life-relations"});
        }).name = "week-family";
}

void AddWeek(Element& body, CareerScreen& screen, const Lines& lines) {
    Career& career = *screen.career;
    if (lines.empty()) return;
    const WeekMoney& money = career.Kept<WeekMoney>();
    const bool known = money != WeekMoney();  // until the game is closed
    Element& band = Band(body);
    Label(band, Type::Label,
          WasSeasonsLast(career) ? L::T("Последняя неделя сезона") : L::T("За неделю"));
    for (const ReportLine* line : lines) {
        if (line->forcedSale) continue;  // told above all others
        if (known && line->kind == LineKind::Account)
            AddMoney(band, money);
        else
            AddLine(band, screen, *line);
    }
}

}  // namespace

bool WasSeasonsLast(const Career& career) {
    return !Of(career.state.lastReport, {LineKind::SeasonEnd}).empty();
}

std::optional<WeekScore> WeekScoreOf(const Career& career) {
    const std::vector<ReportLine>& report = career.state.lastReport;
    const PlayerPostFacts* match = GameFlow::PlayerPostFactsNow(career);
    // What he watched from the stand since then is told in words.
    if (!match || match->reports > 1 || Of(report, {LineKind::Match, LineKind::Score}).empty())
        return {};
    // Penalties decide a tie whoever has won its last match.
    const int lead = match->teamScore - match->opponentScore;
    const bool onPenalties =
        (match->outcome == 1 && lead <= 0) || (match->outcome == -1 && lead >= 0);
    return WeekScore{
        L::T(onPenalties ? match->outcome > 0 ? "Победа по пенальти" : "Поражение по пенальти"
             : lead > 0  ? "Победа"
             : lead < 0  ? "Поражение"
                         : "Ничья"),
        L::F("{0}:{1}", match->teamScore, match->opponentScore)};
}

static void AddMatch(Element& body, const Career& career, const Lines& lines) {
    if (lines.empty()) return;
    Element& panel = body.New("week__match");
    ClubTheme::Apply(panel, ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
    const ReportLine* told = nullptr;  // in figures
    if (const auto score = WeekScoreOf(career)) {
        Label(panel, Type::Poster, score->outcome + " " + score->goals);
        const PlayerPostFacts& match = *GameFlow::PlayerPostFactsNow(career);
        for (const ReportLine* line : lines)
            if (line->kind == LineKind::Score && match.xp > 0) told = line;  // the last one
        if (told) {
            Element& figures = Line(panel);
            Label(figures, Type::Strong, L::F("рейтинг {0:F1}", match.rating));
            Label(figures, Type::Strong, "+" + std::to_string(match.xp) + " XP");
        }
    } else if (Of(career.state.lastReport, {LineKind::Score}).empty()) {  // its line says so
        Label(panel, Type::Label, L::T("Последний матч"));
    }
    for (const ReportLine* line : lines)
        if (line != told) Label(panel, Type::Body, line->text);
}

void WeekSummary::Fill(Element& sheet) {
    Career& career = OpenCareer();
    const std::vector<ReportLine>& report = career.state.lastReport;
    sheet.NewLabel("sheet__title", L::T("Сводка"));
    Element& body = Body(sheet);

    if (!report.empty() && report.front().forcedSale)
        NoticeLine(body, report.front().text, Tone::Bad, [&screen = Screen()] {
            OpenLife(screen, {LifeTab::Comfort});
        }).name = "week-sale";
    AddMilestone(body, Screen());
    AddMatch(body, career, Of(report, {LineKind::Match, LineKind::Score}));
    AddFacts(body, Screen(), L::T("Сборная"), Of(report, {LineKind::National}));
    AddWeek(body, Screen(), Of(report, {LineKind::Week, LineKind::Account, LineKind::SeasonEnd}));
    AddFacts(body, Screen(), "", Of(report, {LineKind::Trust}));  // its first line says so

    if (const Lines events = Of(report, {LineKind::Event}); !events.empty()) {
        SectionHead(body, L::T("Последние события"));
        bool& all = career.Kept<AllEvents>().shown;
        for (size_t i = 0; i < events.size() && (all || i < kFirst); ++i)
            NoticeLine(body, events[i]->text, ToneOf(*events[i]),
                       ToPlayer(Screen(), events[i]->playerId));
        if (events.size() > kFirst)
            Button(Inset(body),
                   all ? std::string(L::T("Свернуть события"))
                       : L::F("Ещё записей: {0}", events.size() - kFirst),
                   [this, &all] {
                       all = !all;
                       Refill();
                   },
                   {.link = true})
                .name = "week-more";
    }
    Move(Ticket(sheet), L::T("Понятно"), [this] { Close(); }, {.done = true});
}
