#include "UI/Screens/Honours/SeasonStory.h"

#include "Context/GameCalendar.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Plural.h"
#include "Flow/Career.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Honours/AwardRace.h"
#include "UI/Screens/Honours/HisHonours.h"
#include "UI/Screens/Ways.h"

using namespace Parts;
using Block = SeasonReport::Block;
using Entry = SeasonReport::Entry;
using EntryKind = SeasonReport::EntryKind;
using VerdictTone = SeasonReport::VerdictTone;

// ---- The verdict ----

namespace {

void AddWord(Element& verdict, const std::string& word) {
    constexpr size_t kShort = 16, kSentence = 28;  // the more is said, the smaller
    const size_t length = Text::Length(word);
    Element& label = verdict.NewLabel("season__word t-title", word);
    label.ToggleClass("season__word--short", length <= kShort);
    label.ToggleClass("season__word--sentence", length > kSentence);
    label.SetRole("heading");
}

// As he was that year, in the shirt of that year.
void AddFace(Element& verdict, const Career& career, const SeasonReport& report, int season,
             const ClubIdentity& shirt) {
    const PlayerState& hero = career.hero;
    const FaceMood mood = report.tone == VerdictTone::Triumph   ? FaceMood::Proud
                          : report.tone == VerdictTone::Setback ? FaceMood::Sad
                                                                : FaceMood::Own;
    Portraits::RenderPlayerPortrait(
        verdict.New("season__face"), hero.portraitId,
        {.shirt = shirt, .age = hero.ageYears - (career.state.season - season), .mood = mood});
}

void AddVerdict(Element& body, const Career& career, const SeasonReport& report,
                const SeasonRecord* record) {
    if (report.verdict.empty()) return;
    const bool triumph = report.tone == VerdictTone::Triumph;
    const ClubIdentity look = ClubLook::ResolveClubIdentity(
        career.World(), record ? record->clubId : career.state.clubId);
    Element& verdict = body.New("season__verdict");
    verdict.ToggleClass("season__verdict--triumph", triumph);
    verdict.ToggleClass("season__verdict--setback", report.tone == VerdictTone::Setback);
    ClubTheme::Apply(verdict, look);
    AddFace(verdict, career, report, record ? record->season : career.state.season, look);
    const std::vector<Honour> honours = record ? HonoursOf(career, *record) : std::vector<Honour>();
    if (!honours.empty()) {
        auto& trophy = verdict.New<SeasonTrophyArt>("season-trophy season__trophy");
        trophy.SetKind(honours.front().kind);
        const std::string& winner = honours.front().winnerId;
        trophy.TieRibbons(winner.empty() ? look : career.World().ClubCrest(winner));
    }
    if (!report.verdictEyebrow.empty()) Label(verdict, Type::Head, report.verdictEyebrow);
    AddWord(verdict, report.verdict);
    if (!report.verdictDivision.empty())
        Label(verdict, Type::Head, report.verdictDivision).AddClass("season__division");
    if (!report.verdictNote.empty()) Label(verdict, Type::Body, report.verdictNote);
    if (!honours.empty() || report.verdictTags.empty()) return;  // the shelf says it
    Element& tags = verdict.New("season__tags");
    for (const std::string& tag : report.verdictTags)
        Badge(tags, tag, triumph ? BadgeKind::Hot : BadgeKind::Bad);
}

void AddShelf(Element& body, const Career& career, const SeasonRecord& record) {
    const std::vector<Honour> honours = HonoursOf(career, record);
    if (honours.empty()) return;
    Element& shelf = Shelf(body);
    shelf.AddClass("season__shelf");
    for (const Honour& honour : honours)
        ShelfItem(shelf, "", honour.club.empty() ? honour.name : honour.name + " · " + honour.club)
            .New<SeasonTrophyArt>()
            .SetKind(honour.kind);
}

// ---- His figures, and which of them beat last year's ----

void AddFigures(Element& body, const Block& block) {
    Element& band = Band(body);
    SectionHead(band, block.header);
    Element& figures = Figures(band);
    Element* records = nullptr;
    for (const Entry& entry : block.entries) {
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

// ---- The match that he will tell of ----

void AddBestMatch(Element& body, const Career& career, const BestMatch& match) {
    if (match.rating <= 0) return;
    const WorldContext world = career.World();
    SectionHead(body, L::T("Лучший матч"),
                {.note = match.day > 0 ? SeasonDate::Of(GameCalendar::FromDay(match.day)).DayMonth()
                                       : std::string()});
    const std::string &home = match.home ? match.teamId : match.opponentId,
                      &away = match.home ? match.opponentId : match.teamId;
    const int first = match.home ? match.scored : match.conceded,
              second = match.home ? match.conceded : match.scored;
    Score(body, world, home, away, L::Format("{0}:{1}", {first, second}));
    Element& his = Line(Inset(body));
    his.AddClass("season__best");
    std::string deeds;
    if (match.goals > 0) deeds = Plural::Goals(match.goals);
    if (match.assists > 0) Text::AddPart(deeds, Plural::Assists(match.assists), " · ");
    Label(his, Type::Head, deeds.empty() ? std::string(L::T("Твоя оценка")) : deeds);
    RatingTone::Apply(Label(his, Type::Figure, L::Num(match.rating, "0.0")),
                      static_cast<int>(match.rating * 10));
}

// ---- What happened around him ----

bool Holds(const Block& block, EntryKind kind) {
    return FirstOf(block.entries, [kind](const Entry& entry) { return entry.kind == kind; });
}

Tone ToneOf(int tone) {
    return tone > 0 ? Tone::Good : tone < 0 ? Tone::Bad : Tone::Plain;
}

void AddTable(Element& parent, CareerScreen& screen, const Block& block) {
    Element& table = Table(parent, {"#", "", L::T("Клуб"), L::T("В–Н–П"), L::T("Мячи"), L::T("О")},
                           {.columns = "26px 32px minmax(0, 1fr) 62px 52px 34px"});
    for (const Entry& entry : block.entries) {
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

void AddEntry(Element& parent, const Entry& entry) {
    if (entry.kind == EntryKind::Task)
        Task(parent, entry.text, entry.value,
             entry.tone == SeasonReport::WaivedTask ? TaskState::Waived
             : entry.tone > 0                       ? TaskState::Done
             : entry.tone < 0                       ? TaskState::Failed
                                                    : TaskState::Open);
    else if (entry.value.empty())
        NoticeLine(parent, entry.text, ToneOf(entry.tone));
    else
        Fact(parent, entry.text, entry.value,
             {.tone = entry.own ? Tone::Gold : ToneOf(entry.tone), .words = true});
}

void AddBlock(Element& body, CareerScreen& screen, const Block& block) {
    Element* parent = &body;
    if (Holds(block, EntryKind::WorldLine))
        parent = &Fold(body, block.header, std::to_string(block.entries.size())).Content();
    else
        SectionHead(body, block.header);
    if (Holds(block, EntryKind::TableRow)) return AddTable(*parent, screen, block);
    for (const Entry& entry : block.entries)
        AddEntry(*parent, entry);
}

// Open where he is among them.
void AddRace(Element& body, CareerScreen& screen, std::string_view title,
             const std::vector<AwardCandidate>& race, RaceMetric metric) {
    if (race.empty()) return;
    Element* parent = &body;
    if (FirstOf(race, [](const AwardCandidate& one) { return one.isPlayer; }))
        SectionHead(body, title);
    else
        parent = &Fold(body, title, race.front().name).Content();
    AddAwardRace(*parent, screen, race, metric);
}

}  // namespace

void AddSeasonStory(Element& body, CareerScreen& screen, const SeasonReport& report,
                    const SeasonRecord* record) {
    const Career& career = *screen.career;
    const auto isHis = [](const Block& block) { return Holds(block, EntryKind::Stat); };
    AddVerdict(body, career, report, record);
    if (record) AddShelf(body, career, *record);
    for (const Block& block : report.blocks)
        if (isHis(block)) AddFigures(body, block);
    if (record) AddBestMatch(body, career, record->best);
    AddRace(body, screen, L::T("Бомбардиры дивизиона"), report.scorers, RaceMetric::Goals);
    AddRace(body, screen, L::T("Ассистенты дивизиона"), report.assistants, RaceMetric::Assists);
    for (const Block& block : report.blocks)
        if (!block.entries.empty() && !isHis(block)) AddBlock(body, screen, block);
}
