// What pages tell: heads, figures, bars, facts, rows, tables, words beside things.
#include <algorithm>
#include <utility>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Toolkit.h"
#include "Records/League.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Finger.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Parts/RowCopy.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Kit/UiMotion.h"

using namespace Parts;

namespace {

std::string Decimal(float value) {
    return std::string(Number(std::clamp(value, 0.0f, 1.0f)));
}

const char* FillOf(Tone tone) {
    switch (tone) {
        case Tone::Good:
            return "bar__fill bar__fill--good";
        case Tone::Warn:
            return "bar__fill bar__fill--warn";
        case Tone::Bad:
            return "bar__fill bar__fill--low";
        case Tone::Now:
            return "bar__fill bar__fill--now";
        default:
            return "bar__fill";
    }
}

std::string WithTone(const std::string& part, Tone tone) {
    switch (tone) {
        case Tone::Good:
            return part + " " + part + "--good";
        case Tone::Warn:
            return part + " " + part + "--warn";
        case Tone::Bad:
            return part + " " + part + "--bad";
        case Tone::Gold:
            return part + " " + part + "--money";
        default:
            return part;
    }
}

}  // namespace

// ---- Heads, figures, bars ----

Element& Parts::SectionHead(Element& parent, std::string_view title, const SectionLook& look) {
    Element& head = parent.New(look.band ? "section-head section-head--band" : "section-head");
    head.NewLabel("section-head__title fit", title).SetRole("heading");
    if (!look.note.empty()) head.NewLabel("section-head__note", look.note);
    if (!look.link.empty()) Button(head, look.link, look.tap, {.link = true});
    return head;
}

Element& Parts::Figures(Element& parent) {
    return parent.New("figures");
}
Element& Parts::Figure(Element& parent, std::string_view value, std::string_view label,
                       FigureSize size, Tone tone) {
    Element& figure = parent.New(size == FigureSize::Big      ? "figure figure--big"
                                 : size == FigureSize::Poster ? "figure figure--poster"
                                                              : "figure");
    Dress(figure.NewLabel("figure__value fit", value), tone);
    if (!label.empty()) figure.NewLabel("figure__label", label);
    return figure;
}

Element& Parts::Flaps(Element& parent, std::string_view text) {
    constexpr char32_t kGlue = 0x2060;
    Element& flaps = parent.New("flaps");
    const std::string_view told = Text::Trim(text);
    flaps.SetRole(told.empty() ? "presentation" : "img");
    flaps.SetSpokenName(told);
    std::string word;
    bool begun = false;
    const auto endWord = [&] {
        if (!word.empty()) flaps.NewLabel("flaps__leaf flaps__leaf--word", std::exchange(word, {}));
    };
    while (!text.empty()) {
        const char32_t character = Text::TakeCharacter(text);
        const bool blank = character == U' ' || character == U'\u00a0' || character == U'\u202f';
        const bool figure = (character >= U'0' && character <= U'9') || character == U'$';
        if (character == kGlue) continue;
        if (blank || figure) endWord();
        std::string shown;
        if (!blank) Text::Append(figure ? shown : word, character);
        if (figure || (blank && !begun)) flaps.NewLabel("flaps__leaf", shown);
        begun |= !blank;
    }
    endWord();
    return flaps;
}

Element& Parts::Bar(Element& parent, float share, const BarLook& look) {
    Element& bar = parent.New(look.ticks ? "bar bar--ticks" : "bar");
    Element& fill = bar.New(FillOf(look.tone));
    fill.Set(Style::Value, Decimal(look.from < 0 ? share : look.from));
    if (look.from >= 0) fill.After(0, [&fill, share] { fill.Set(Style::Value, Decimal(share)); });
    if (look.mark >= 0) bar.New("bar__mark").Set(Style::Value, Decimal(look.mark));
    return bar;
}
Element& Parts::Meter(Element& parent, std::string_view name, std::string_view value, float share,
                      const MeterLook& look) {
    Element& meter = look.tap ? parent.NewButton("meter") : parent.New("meter");
    meter.NewLabel("meter__name fit", name);
    Dress(meter.NewLabel("meter__value rolls", value), look.tone);
    Bar(meter, share, {.tone = look.tone, .ticks = true});
    if (!look.note.empty()) meter.NewLabel("meter__note", look.note);
    if (look.tap) meter.OnClick(look.tap);
    return meter;
}
void Parts::Pips(Element& parent, int on, int of) {
    Element& pips = parent.New("pips");
    pips.SetRole("img");
    pips.SetSpokenName(std::to_string(on) + " / " + std::to_string(of));
    for (int i = 0; i < of; ++i)
        pips.New(i < on ? "pip pip--on" : "pip");
}

// ---- Time ----

Element& Parts::Strip(Element& parent) {
    return parent.New("strip");
}
Element& Parts::StripCell(Element& strip, std::string_view top, std::string_view figure,
                          const StripLook& look) {
    const char* classes = look.on ? "strip__cell strip__cell--on" : "strip__cell";
    Element& cell = look.tap ? strip.NewButton(classes) : strip.New(classes);
    cell.NewLabel("strip__top", top);
    if (!figure.empty()) cell.NewLabel("strip__figure", figure);
    if (look.tap) cell.OnClick(look.tap);
    return cell;
}
void Parts::Steps(Element& parent, const std::vector<std::string>& names, int current,
                  Choose back) {
    Element& steps = parent.New("steps");
    for (int i = 0; i < static_cast<int>(names.size()); ++i) {
        const std::string& name = names[static_cast<size_t>(i)];
        const char* classes = i < current    ? "steps__step steps__step--done"
                              : i == current ? "steps__step steps__step--on"
                                             : "steps__step";
        const bool way = back && i < current;
        Element& step = way ? steps.NewButton(classes, name) : steps.NewLabel(classes, name);
        if (way) step.OnClick([back, i] { back(i); });
        if (i == current) step.SetChosen(true);
    }
}

// ---- Rows ----

Element& Parts::Fact(Element& parent, std::string_view name, std::string_view value,
                     const FactLook& look) {
    Element& fact = parent.New("fact");
    fact.NewLabel("fact__name", name);
    Element& figure = fact.New(look.words ? "fact__value fact__value--words" : "fact__value");
    if (!look.was.empty()) figure.NewLabel("fact__was", look.was);
    Dress(figure.NewLabel("fact__now", value), look.tone);
    return fact;
}

Element& Parts::Row(Element& parent, std::string_view name, Tap tap, const RowLook& look) {
    Element& row = tap ? parent.NewButton("row") : parent.New("row");
    if (!look.lead.empty()) Label(row, Type::Strong, look.lead, Tone::Quiet).AddClass("row__lead");
    AddRowCopy(
        row, tap && (look.leads || look.end.empty()) ? std::string(name) + " ›" : std::string(name),
        look.state);
    if (!look.badge.empty()) Badge(row, look.badge, BadgeKind::You);
    if (!look.end.empty()) {
        Element& end = Label(row, Type::Strong, look.end, look.tone);
        end.AddClass("row__end");
        if (look.rating > 0) RatingTone::Apply(end, look.rating);
    }
    row.SetEnabled(look.enabled);
    if (tap) row.OnClick(std::move(tap));
    return row;
}
Element& Parts::SplitRow(Element& parent) {
    return parent.New("row row--split");
}
Element& Parts::RowCell(Element& row, std::string_view name, std::string_view state, Tap tap) {
    Element& cell = row.NewButton("row__cell");
    cell.NewLabel("row__name fit", std::string(name) + " ›");
    if (!state.empty()) cell.NewLabel("row__state fit", state);
    cell.OnClick(std::move(tap));
    return cell;
}
Element& Parts::TextRow(Element& parent, std::string_view text, std::string_view link, Tap tap) {
    Element& row = parent.New("row");
    row.NewLabel("row__text", text);
    if (!link.empty()) Button(row, link, std::move(tap), {.link = true});
    return row;
}

Foldout& Parts::Fold(Element& parent, std::string_view name, std::string_view state) {
    auto& fold = parent.New<Foldout>();
    AddRowCopy(fold.Header(), name, state);
    return fold;
}

Element& Parts::Task(Element& parent, std::string_view text, std::string_view end, TaskState state,
                     std::string_view note) {
    Element& task = parent.New(state == TaskState::Done     ? "task task--done"
                               : state == TaskState::Failed ? "task task--failed"
                               : state == TaskState::Waived ? "task task--waived"
                                                            : "task");
    Element& copy = task.New("task__copy");
    copy.NewLabel("task__text", text);
    if (!note.empty()) copy.NewLabel("task__note", note);
    task.NewLabel("task__end", end);
    return task;
}

Element& Parts::Compare(Element& parent, std::string_view now, std::string_view then) {
    Element& compare = parent.New("compare");
    compare.New("compare__name compare__cell--head");
    Label(compare.New("compare__cell compare__cell--head"), Type::Strong, now);
    Label(compare.New("compare__cell compare__cell--head compare__cell--new"), Type::Strong, then);
    return compare;
}
void Parts::CompareRow(Element& compare, std::string_view name, std::string_view now,
                       std::string_view then, Tone tone) {
    compare.NewLabel("compare__name", name);
    compare.NewLabel("compare__cell", now);
    Dress(compare.NewLabel("compare__cell compare__cell--new", then), tone);
}

// ---- Table ----

std::string_view Parts::ZoneClass(StandingsService::Zone zone) {
    using enum StandingsService::Zone;
    switch (zone) {
        case Champion:
            return "zone--champion";
        case Europe:
            return "zone--europe";
        case EuropeSecond:
            return "zone--europe-2";
        case EuropeThird:
            return "zone--europe-3";
        case Promotion:
            return "zone--promotion";
        case PromotionPlayoff:
            return "zone--playoff-up";
        case RelegationPlayoff:
            return "zone--playoff-down";
        case Relegation:
            return "zone--relegation";
        case None:
            break;
    }
    return "";
}

Element& Parts::Table(Element& parent, const std::vector<std::string>& heads,
                      const TableLook& look) {
    Element& table = parent.New("table");
    if (!look.columns.empty()) table.Set(Style::Columns, look.columns);
    Element& head = table.New("table__head");
    for (size_t i = 0; i < heads.size(); ++i)
        head.NewLabel(i < 3 ? "table__title" : "table__cell", heads[i]);
    return table;
}
Element& Parts::TableRow(Element& table, const WorldContext& world, const std::string& clubId,
                         const TableRowLook& look) {
    std::string classes = "table__row";
    if (look.zone != StandingsService::Zone::None) classes.append(" ").append(ZoneClass(look.zone));
    if (look.own) classes += " table__row--own";
    if (look.cut != Cut::None) classes += " table__row--cut";
    if (look.cut == Cut::Drop) classes += " table__row--drop";
    Element& row = look.tap ? table.NewButton(classes) : table.New(classes);
    if (look.own) ClubTheme::Apply(row, ClubLook::ResolveClubIdentity(world, clubId));
    row.NewLabel(look.place > 99 ? "table__place fit" : "table__place",
                 look.place > 0 ? std::to_string(look.place) : "—");
    ClubLook::Crest(row, world, clubId);
    Element& name = row.New("table__name");
    Element& copy = look.state.empty() ? name : name.New("table__copy");
    copy.NewLabel("fit", look.name.empty() ? world.ClubName(clubId) : look.name);
    if (!look.state.empty()) copy.NewLabel("table__state fit", look.state);
    if (!look.badge.empty()) Badge(name, look.badge);
    for (const std::string& cell : look.cells)
        row.NewLabel("table__cell", cell);
    if (!look.form.empty()) Form(row, look.form);
    if (!look.points.empty()) row.NewLabel("table__points", look.points);
    if (look.tap) row.OnClick(look.tap);
    return row;
}

std::string Parts::GoalDifference(const ClubStanding& row) {
    return L::Num(row.GoalDifference(), "+0;−0;0");
}

Element& Parts::Legend(Element& parent) {
    return parent.New("legend");
}
Element& Parts::LegendItem(Element& legend, std::string_view colour, std::string_view text) {
    Element& item = legend.New("legend__item");
    item.New("legend__bar").AddClass(colour);
    item.NewLabel("", text);
    return item;
}

// ---- Words beside things ----

Element& Parts::Badge(Element& parent, std::string_view word, BadgeKind kind) {
    const char* const classes[] = {"badge",
                                   "badge badge--good",
                                   "badge badge--warn",
                                   "badge badge--bad",
                                   "badge badge--hot",
                                   "badge badge--club",
                                   "badge badge--you"};
    return parent.NewLabel(classes[static_cast<size_t>(kind)], word);
}
Element& Parts::Status(Element& parent, std::string_view word, Tone tone, bool loud) {
    Element& status = parent.New(WithTone("status", tone));
    status.NewLabel(loud ? "status__name fit" : "t-strong fit", word);
    return status;
}
Element& Parts::NoticeLine(Element& parent, std::string_view text, Tone tone, Tap tap) {
    if (!tap) return parent.NewLabel(WithTone("notice", tone), text);
    Element& notice = parent.NewButton(WithTone("notice", tone), std::string(text) + " ›");
    notice.OnClick(std::move(tap));
    return notice;
}

void Parts::Toast(std::string_view text, std::string_view over, bool low) {
    if (Element* old = Toolkit::Root().FindClass("toast")) old->Remove();
    Element& toast = Toolkit::Root().NewButton(low ? "toast toast--low leaves" : "toast leaves");
    toast.SetRole("status");
    Element& words = toast.New("toast__text");
    if (!over.empty()) Label(words, Type::Mini, over, Tone::Quiet);
    words.NewLabel("", text);
    const auto away = [&toast] { toast.Remove(); };
    toast.OnClick(away);
    constexpr int kShortMs = 3200, kNoticedMs = 1000, kLetterMs = 50;
    const int lettersMs = kLetterMs * static_cast<int>(Text::Length(text));
    toast.After(std::max(kShortMs, kNoticedMs + lettersMs), away);
    Finger::Dismiss(toast, {.up = !low, .away = away});
    UiMotion::Enter(toast, "toast--enter");
}

Element& Parts::Empty(Element& parent, std::string_view title, std::string_view text) {
    Element& empty = parent.New("empty");
    empty.NewLabel("empty__title", title);
    if (!text.empty()) empty.NewLabel("empty__text", text);
    return empty;
}
