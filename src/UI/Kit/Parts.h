// The parts that every page is built from, each in one call. Page authors set no font, no colour
// and no class of these by hand; what a part can show beyond its text stands in its braces:
//
//     using namespace Parts;
//
//     PageHead(page, L::T("Жизнь"), {.value = Money::Format(money), .aside = date});
//     Tabs(page, {L::T("Сегодня"), L::T("Деньги")}, tab, [this](int chosen) { ... });
//     Element& body = Body(page);
//     SectionHead(body, L::T("Сезоны"), {.note = count});
//     Fact(body, L::T("Зарплата в неделю"), Money::Format(wage));
//     Element& ticket = Ticket(page);
//     Move(ticket, L::T("Продолжить"), [this] { Close(); });
//
// Slate is the ground, the club's colour is identity, and whatever waits for the player's move is
// chalk. One ticket a page. All of them stand in the gallery (?gallery).
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "Platform/Toolkit/Controls.h"
#include "Season/StandingsService.h"
#include "UI/Kit/ChoiceRead.h"

struct ClubIdentity;
struct ClubStanding;
struct CrestFigureLibrary;
struct WorldContext;

namespace Parts {

using Tap = std::function<void()>;
using Choose = std::function<void(int)>;
using Results = std::vector<StandingsService::Result>;

// What a number or a word tells. Money is gold; Now is the hero at this moment.
enum class Tone { Plain, Good, Warn, Bad, Gold, Now, Quiet };

// One of several: with a dot when there is news.
struct Choice {
    template <class T>
    Choice(T&& text) : text(std::forward<T>(text)) {}
    Choice(std::string text, bool news) : text(std::move(text)), news(news) {}

    std::string text;
    bool news = false;
};
using Choices = std::vector<Choice>;

// ============ Text ============

// For every text that no part dresses. Names and figures step down in size when they are too long;
// sentences (Body, Note) wrap.
enum class Type {
    Poster,  // the word or number a page is about; one a page
    Kit,     // a shirt's number
    Figure,
    Title,  // a page's name
    Verb,
    Name,
    Head,
    Value,
    Strong,
    Label,
    Mini,
    Body,
    Note,
};
Element& Label(Element& parent, Type type, std::string_view text, Tone tone = Tone::Plain);
void Dress(Element& label, Tone tone);  // any text

// ============ The frame of a page: head, tabs, body, foot ============

struct HeadLook {
    Tap back;           // only on pages opened from others
    std::string value;  // "$48 300"
    std::string aside;  // a line under it, or two
    std::string note;   // a sentence below the title
};
Element& PageHead(Element& page, std::string_view title, const HeadLook& look = {});

void Tabs(Element& page, const Choices& pages, int chosen, Choose choose);
ScrollView& Body(Element& page, std::string_view name = "body");  // the one part that scrolls
void ToTop(Element& page);  // as a tap on the tab does that he is on

// Two to four views of a page, over its whole width.
void Switch(Element& parent, const Choices& views, int chosen, Choose choose);
// A setting with two or three values, with its name.
struct SettingLook {
    std::string state;  // a line under the name
};
Element& SwitchRow(Element& parent, std::string_view name, const Choices& values, int chosen,
                   Choose choose, const SettingLook& look = {});
void Toggle(Element& parent, std::string_view name, bool on, std::function<void(bool)> change,
            const SettingLook& look = {});
void Chips(Element& parent, const Choices& filters, int chosen, Choose choose);

// ---- Blocks ----
Element& Band(Element& parent, bool near = false);  // raised, for what belongs together; near: him
Element& Inset(Element& parent);                    // with the page's margin
Element& Split(Element& parent);                    // two things side by side
// Two texts at both ends of a line; more can be put into it.
Element& Line(Element& parent);

// ============ Buttons ============

struct ButtonLook {
    bool enabled = true;
    bool wide = false, danger = false;
    bool link = false;  // words alone, for a way on beside a text: "Лента ›"
};
Element& Button(Element& parent, std::string_view text, Tap tap, const ButtonLook& look = {});
Element& Buttons(Element& parent);  // side by side

// The glyph is one of ui/glyphs; the label is what a screen reader says.
struct IconLook {
    bool enabled = true;
    bool go = false;  // changes a value: chalk
};
Element& IconButton(Element& parent, std::string_view glyph, std::string_view label, Tap tap,
                    const IconLook& look = {});
Element& Glyph(Element& parent, std::string_view glyph);

// ============ Ticket: facts above the tear line, the one next move below it ============

Element& Card(Element& parent);  // in the page
Element& Ticket(Element& page);  // at its foot
Element& CardFacts(Element& card);
Element& CardPaper(Element& card);  // chalk between two tears: what is signed or filled in
Element& CardAside(Element& card, std::string_view text, Tap tap);  // a second way out
struct MoveLook {
    bool enabled = true;
    bool danger = false;    // can't be undone
    bool done = false;      // ends something: a tick in place of the arrow
    std::string note = {};  // a line under the verb
};
Element& Move(Element& card, std::string_view verb, Tap tap, const MoveLook& look = {});

// Torn off at its side: a small purchase, an answer.
struct StubLook {
    bool enabled = true;
    std::string note;
    float gathered = -1;  // how much of its price is there
};
Element& Stub(Element& parent, std::string_view text, Tap tap, const StubLook& look = {});
Element& Stubs(Element& parent);  // two answers, one is torn off

// ---- A decision ----
struct OptionLook {
    std::string hint;  // "Безопасно"
    std::string skill;
    ChoiceTone tone = ChoiceTone::Safe;  // the edge's colour: what is at stake
    int strength = 3;                    // how much of it: 1 to 3
    bool enabled = true;
};
Element& Options(Element& parent);
Element& Option(Element& options, std::string_view name, Tap tap, const OptionLook& look = {});
// The one that was taken stands out, the others fade; none of them can be pressed again.
void ShowTaken(Element& options, int taken);
void Take(Element& options, int taken, Tap then);  // once it has been seen

// Answers of one rank: each is final at the first touch.
struct AnswerLook {
    std::string note;
    bool enabled = true;
};
Element& Answers(Element& parent);
Element& Answer(Element& answers, std::string_view name, Tap tap, const AnswerLook& look = {});

// One of several, confirmed below.
struct PickLook {
    std::string note;
    bool on = false, enabled = true;
};
Element& Pick(Element& parent, std::string_view name, Tap tap, const PickLook& look = {});

// ============ Clubs ============

// Club slabs, in their own colours: a match (Large) or a club in a list (Row).
enum class SlabSize { Large, Row };
struct SlabLook {
    std::string line;  // under the name
    std::string end;   // at the right edge
    Results form;      // the last one last
    std::string name;  // in place of the club's own
    Tap tap;
};
Element& Slabs(Element& parent);
Element& ClubSlab(Element& slabs, const WorldContext& world, const std::string& clubId,
                  SlabSize size, const SlabLook& look = {});
void Versus(Element& slabs);  // between the two of a match
// From one club to another: what he leaves has lost its light. The words stand over the names.
struct RouteLook {
    std::string from, to;
};
Element& Route(Element& parent, const WorldContext& world, const std::string& fromId,
               const std::string& toId, const RouteLook& look = {});
void Form(Element& parent, const Results& results);

// A page or a block about one club. With a number it shows his shirt.
struct PanelLook {
    std::string title;  // in place of the club's name
    int shirtNumber = 0;
    std::string shirtName;
    bool unlit = false;  // it isn't about him yet: without its light, the shirt bare
    Tap tap;
};
Element& ClubPanel(Element& parent, const WorldContext& world, const std::string& clubId,
                   const PanelLook& look = {});

// The score of a match, from the first whistle to the result.
struct ScoreBoard {
    Element& element;
    Element& goals;
};
ScoreBoard Score(Element& parent, const WorldContext& world, const std::string& homeId,
                 const std::string& awayId, std::string_view goals);
// The same for sides that are known by their look: as a match is handed them.
struct ScoreSide {
    std::string name;
    const ClubIdentity& look;
    const CrestFigureLibrary* figures = nullptr;
    std::string picture = {};  // in place of the drawn crest, as a background
};
ScoreBoard Score(Element& parent, const ScoreSide& home, const ScoreSide& away,
                 std::string_view goals);

// ============ People ============

// A tile for a face: hand it to `Portraits`.
enum class FaceSize { Small, Large, Shirt };  // Shirt: the hero's, on his club's colour
Element& FaceTile(Element& parent, FaceSize size = FaceSize::Small, bool you = false);

// Who a page is about. The face's tile stands first: fill it.
struct IdentityLook {
    std::string first;  // over the name
    std::string note;   // under it
    std::string figureLabel, figure;
    int rating = 0;  // the figure's tone
    std::string badge;
    int number = 0;  // the hero's own: on the tile of his face
};
struct IdentityHead {
    Element& element;
    Element& face;
    Element& end;
};
IdentityHead Identity(Element& parent, std::string_view name, const IdentityLook& look = {});

// Somebody in a list. Returns the row; `face` is its tile.
struct PersonLook {
    std::string state, end;
    int rating = 0;  // the end's tone, when it is one
    Tone tone = Tone::Plain;
    bool you = false;
    Tap tap;
};
struct PersonRow {
    Element& element;
    Element& face;
};
PersonRow Person(Element& parent, std::string_view name, const PersonLook& look = {});

// ============ Heads, figures, bars ============

struct SectionLook {
    std::string note;
    std::string link;  // "Вся карьера ›", with `tap`
    Tap tap;
    bool band = false;  // a group in a long list: stays on top while its rows pass
};
Element& SectionHead(Element& parent, std::string_view title, const SectionLook& look = {});

enum class FigureSize { Plain, Big, Poster };
Element& Figures(Element& parent);
Element& Figure(Element& parent, std::string_view value, std::string_view label,
                FigureSize size = FigureSize::Plain, Tone tone = Tone::Plain);

// As on a stadium's board: a flap for each figure, one for each word. Blanks before them are empty
// flaps.
Element& Flaps(Element& parent, std::string_view text);

struct BarLook {
    Tone tone = Tone::Plain;
    bool ticks = false;  // of the hero himself
    float mark = -1;     // something to reach
    float from = -1;     // where it stood: it moves from there
};
Element& Bar(Element& parent, float share, const BarLook& look = {});
struct MeterLook {
    Tone tone = Tone::Plain;
    std::string note;
    Tap tap;
};
Element& Meter(Element& parent, std::string_view name, std::string_view value, float share,
               const MeterLook& look = {});
void Pips(Element& parent, int on, int of = 3);

// ---- Time ----
struct StripLook {
    bool on = false;
    Tap tap;
};
Element& Strip(Element& parent);
Element& StripCell(Element& strip, std::string_view top, std::string_view figure,
                   const StripLook& look = {});
// Those that are done can be gone back to.
void Steps(Element& parent, const std::vector<std::string>& names, int current, Choose back = {});

// ============ Rows ============

struct FactLook {
    Tone tone = Tone::Plain;
    std::string was;     // what it was before
    bool words = false;  // the value is a sentence or a name: it wraps
};
Element& Fact(Element& parent, std::string_view name, std::string_view value,
              const FactLook& look = {});

struct RowLook {
    std::string lead;   // a code before the name: "LW"
    std::string state;  // under the name
    std::string end;    // at the right edge
    std::string badge;  // before it: this one is about the hero
    int rating = 0;     // its tone, when it is one
    Tone tone = Tone::Plain;
    bool enabled = true;
    bool leads = false;  // "›" though something stands at its end
};
// A way on; without a tap only a row.
Element& Row(Element& parent, std::string_view name, Tap tap, const RowLook& look = {});
Element& SplitRow(Element& parent);
Element& RowCell(Element& row, std::string_view name, std::string_view state, Tap tap);
// A sentence with a way on.
Element& TextRow(Element& parent, std::string_view text, std::string_view link = {}, Tap tap = {});

// What few need. Returns the foldout; fill its Content().
Foldout& Fold(Element& parent, std::string_view name, std::string_view state = {});

enum class TaskState { Open, Done, Failed, Waived };
Element& Task(Element& parent, std::string_view text, std::string_view end, TaskState state,
              std::string_view note = {});

// What is, against what would be; the new side wears the club's colour.
Element& Compare(Element& parent, std::string_view now, std::string_view then);
void CompareRow(Element& compare, std::string_view name, std::string_view now,
                std::string_view then, Tone tone = Tone::Plain);

// ============ Table ============

// Any standing. The columns are widths as CSS writes them; the default fits place, crest, name,
// games, difference and points.
struct TableLook {
    std::string columns;
};
Element& Table(Element& parent, const std::vector<std::string>& heads, const TableLook& look = {});
enum class Cut { None, Zone, Drop };  // a line below the row: its zone ends, or the drop begins
struct TableRowLook {
    int place = 0;  // 0 while there is none
    std::string badge;
    std::vector<std::string> cells;
    Results form;
    std::string points;
    StandingsService::Zone zone = {};
    bool own = false;
    Cut cut = Cut::None;
    std::string name, state;  // in place of the club's name; under it
    Tap tap;
};
Element& TableRow(Element& table, const WorldContext& world, const std::string& clubId,
                  const TableRowLook& look);
std::string GoalDifference(const ClubStanding& row);  // "+3"
// What the colours at the edge of a list mean. A zone, or a class that sets --zone.
Element& Legend(Element& parent);
Element& LegendItem(Element& legend, std::string_view colour, std::string_view text);
std::string_view ZoneClass(StandingsService::Zone zone);

// ============ Words beside things ============

enum class BadgeKind { Plain, Good, Warn, Bad, Hot, Club, You };
Element& Badge(Element& parent, std::string_view word, BadgeKind kind = BadgeKind::Plain);
// A word with a light. Loud: as big as a name.
Element& Status(Element& parent, std::string_view word, Tone tone, bool loud = false);
// Stays; with a tap it leads on.
Element& NoticeLine(Element& parent, std::string_view text, Tone tone = Tone::Plain, Tap tap = {});
// Leaves by itself. What a tap has brought stands low: the page's head tells the rest.
void Toast(std::string_view text, std::string_view over = {}, bool low = false);
// Nothing here yet: why, and what fills it.
Element& Empty(Element& parent, std::string_view title, std::string_view text);

// ============ Entry ============

struct FieldLook {
    int most = 0;  // characters; shows how many are there
    Keyboard keyboard = Keyboard::Text;
    std::string placeholder;
};
struct FieldBox {
    Element& element;
    TextField& field;
    void Wrong(bool wrong) const { element.ToggleClass("field--bad", wrong); }
};
FieldBox Field(Element& parent, std::string_view label, std::string_view value,
               std::function<void(const std::string&)> changed, const FieldLook& look = {});
Slider& SliderRow(Element& parent, std::string_view name, float value,
                  std::function<std::string(float)> format, std::function<void(float)> changed);

// ============ Pictures ============

Element& Shelf(Element& parent);
// Returns the place for the picture.
Element& ShelfItem(Element& shelf, int count, std::string_view name);
Element& ShelfItem(Element& shelf, std::string_view under, std::string_view name);
Element& Scenes(Element& parent);
// A picture that opens something, or only shows it. Returns it, to be filled with the picture.
Element& Scene(Element& scenes, std::string_view note, std::string_view name, bool on, Tap tap);
Element& Price(Element& parent, std::string_view sum, bool withinReach = true);

}  // namespace Parts
