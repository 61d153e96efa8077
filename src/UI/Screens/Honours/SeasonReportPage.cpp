#include "UI/Screens/Honours/SeasonReportPage.h"

#include <algorithm>

#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/SeasonEnd/Report.h"
#include "Platform/Text.h"
#include "Season/StandingsService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/World/Dossier.h"

using namespace Parts;
using EntryKind = SeasonReport::EntryKind;

namespace {

bool Holds(const SeasonReport::Block& block, EntryKind kind) {
    return std::any_of(block.entries.begin(), block.entries.end(),
                       [kind](const SeasonReport::Entry& entry) { return entry.kind == kind; });
}

Tone ToneOf(int tone) {
    return tone > 0 ? Tone::Good : tone < 0 ? Tone::Bad : Tone::Plain;
}

void AddTable(Element& parent, CareerScreen& screen, const SeasonReport::Block& block) {
    Element& table = Table(parent, {"#", "", L::T("Клуб"), L::T("В–Н–П"), L::T("Мячи"), L::T("О")},
                           {.columns = "26px 32px minmax(0, 1fr) 62px 44px 34px"});
    for (const SeasonReport::Entry& entry : block.entries) {
        if (entry.kind == EntryKind::Gap) Label(table, Type::Note, "…").AddClass("season__gap");
        if (entry.kind != EntryKind::TableRow) continue;
        const ClubStanding& row = entry.row;
        TableRow(table, screen.career->World(), row.clubId,
                 {.place = entry.place,
                  .cells = {L::Format("{0}–{1}–{2}", {row.won, row.drawn, row.lost}),
                            L::Format("{0}:{1}", {row.goalsFor, row.goalsAgainst})},
                  .points = std::to_string(row.points),
                  .own = entry.own,
                  .tap = ToClub(screen, row.clubId)});
    }
}

void AddEntry(Element& parent, const SeasonReport::Entry& entry) {
    if (entry.kind == EntryKind::Task)
        Task(parent, entry.text, entry.value,
             entry.tone > 0   ? TaskState::Done
             : entry.tone < 0 ? TaskState::Failed
                              : TaskState::Open);
    else if (entry.value.empty())
        NoticeLine(parent, entry.text, ToneOf(entry.tone));
    else
        Fact(parent, entry.text, entry.value,
             {.tone = entry.own ? Tone::Now : ToneOf(entry.tone), .words = true});
}

void AddWord(Element& verdict, const std::string& word) {
    constexpr size_t kShort = 16, kSentence = 28;  // the more is said, the smaller
    const size_t length = Text::Length(word);
    Element& label = verdict.NewLabel("season__word t-title", word);
    label.ToggleClass("season__word--short", length <= kShort);
    label.ToggleClass("season__word--sentence", length > kSentence);
    label.SetRole("heading");
}

}  // namespace

void SeasonReportPage::Fill(Element& page) {
    const SeasonReport* report = GameFlow::PendingSeasonReport(OpenCareer());
    if (!report) {
        PageHead(page, L::T("Итоги сезона"), {.back = [this] { Close(); }});
        Empty(Body(page), L::T("Сезон ещё идёт"), L::T("Итоги подведут после последнего матча."));
        return;
    }
    PageHead(page, report->title, {.note = report->subtitle});
    Element& body = Body(page);
    AddVerdict(body, *report);
    for (const SeasonReport::Block& block : report->blocks) {
        if (block.entries.empty()) continue;
        if (block.entries.front().kind == EntryKind::Stat)
            AddStats(body, block);
        else
            AddBlock(body, block);
    }
    for (const SeasonReport::Award& award : report->awards)
        if (!award.race.empty()) AddRace(body, award);
    Move(Ticket(page), L::T("В межсезонье"), [this] { GoOn(); }).name = "season-continue";
}

void SeasonReportPage::AddVerdict(Element& body, const SeasonReport& report) {
    if (report.verdict.empty()) return;
    const bool triumph = report.tone == SeasonReport::VerdictTone::Triumph;
    Element& verdict =
        body.New(triumph ? "season__verdict season__verdict--triumph" : "season__verdict");
    const Career& career = OpenCareer();
    ClubTheme::Apply(verdict, ClubLook::ResolveClubIdentity(career.World(), career.state.clubId));
    if (triumph) {
        const auto& best = report.ballonDorTop;
        verdict.New<SeasonTrophyArt>("season-trophy season__trophy")
            .SetKind(!best.empty() && best.front().isPlayer ? TrophyKind::GoldenBall
                                                            : TrophyKind::Cup);
    }
    if (!report.verdictEyebrow.empty()) Label(verdict, Type::Head, report.verdictEyebrow);
    AddWord(verdict, report.verdict);
    if (!report.verdictDivision.empty()) Label(verdict, Type::Name, report.verdictDivision);
    if (!report.verdictNote.empty()) Label(verdict, Type::Body, report.verdictNote);
    if (report.verdictTags.empty()) return;
    Element& tags = verdict.New("season__tags");
    for (const std::string& tag : report.verdictTags)
        Badge(tags, tag, triumph ? BadgeKind::Hot : BadgeKind::Bad);
}

// His figures, and which of them beat last year's.
void SeasonReportPage::AddStats(Element& body, const SeasonReport::Block& block) {
    Element& band = Band(body);
    SectionHead(band, block.header);
    Element& figures = Figures(band);
    Element* records = nullptr;
    for (const SeasonReport::Entry& entry : block.entries) {
        if (entry.kind != EntryKind::Stat) continue;
        Element& figure = Figure(figures, entry.value, entry.text, FigureSize::Big);
        Bar(figure, entry.fill);
        if (!entry.note.empty()) Label(figure, Type::Note, entry.note);
        if (!entry.record) continue;
        if (!records) {
            records = &band.New("season__tags");
            Label(*records, Type::Label, L::T("Лучше прошлого года"));
        }
        Badge(*records, entry.text, BadgeKind::Good);
    }
}

void SeasonReportPage::AddBlock(Element& body, const SeasonReport::Block& block) {
    Element* parent = &body;
    if (Holds(block, EntryKind::WorldLine))
        parent = &Fold(body, block.header, std::to_string(block.entries.size())).Content();
    else
        SectionHead(body, block.header);
    if (Holds(block, EntryKind::TableRow)) return AddTable(*parent, Screen(), block);
    for (const SeasonReport::Entry& entry : block.entries)
        AddEntry(*parent, entry);
}

// Whom he has left behind.
void SeasonReportPage::AddRace(Element& body, const SeasonReport::Award& award) {
    using enum RaceMetric;
    Element& race = Fold(body, award.title, award.subtitle).Content();
    for (const AwardCandidate& candidate : award.race) {
        const std::string figure = award.raceMetric == Goals ? Plural::Goals(candidate.goals)
                                   : award.raceMetric == Assists
                                       ? Plural::Assists(candidate.assists)
                                       : L::Num(candidate.rating, "0.00");
        const Tap open =
            candidate.isPlayer
                ? Tap()
                : ToPlayer(Screen(), {candidate.playerId, candidate.name, candidate.clubId});
        Row(race, candidate.name, open,
            {.end = figure, .tone = candidate.isPlayer ? Tone::Now : Tone::Plain, .leads = true});
    }
}

void SeasonReportPage::GoOn() {
    Career& career = OpenCareer();
    Close();
    GameFlow::CloseSeasonReport(career);
}
