// A page with everything that the toolkit can do, for the flows and the measurements in the
// browser. What the game hears, it writes into the label "heard".
#include <cmath>
#include <numbers>

#include "Platform/App.h"
#include "Platform/Random.h"
#include "Platform/Toolkit/Controls.h"
#include "Platform/Toolkit/ForeignWords.h"
#include "Platform/Toolkit/Toolkit.h"

namespace {

Element& Find(std::string_view name) {
    return *Toolkit::Root().Find(name);
}
void Hear(std::string_view what) {
    Find("heard").SetText(what);
}

// "12500" as "12 500", as the player types it.
std::string Grouped(std::string_view typed) {
    std::string digits;
    for (char letter : typed)
        if (letter >= '0' && letter <= '9') digits += letter;
    for (size_t at = digits.size(); at > 3;)
        digits.insert(at -= 3, " ");
    return digits;
}

// ---- Scenes ----

void FillList() {
    auto& list = static_cast<ScrollView&>(Find("list"));
    list.Clear();
    list.ContentRect();  // measured while it is empty
    for (int i = 0; i < 200; ++i)
        list.NewButton("row", "row " + std::to_string(i));
}

void OpenSheet() {
    Element& sheet = Find("page").New("cover");
    sheet.name = "sheet";
    sheet.Set(Style::Position, "absolute");
    sheet.Set(Sides::Place, "0");
    sheet.Set(Style::BackgroundColor, Css({0, 0, 0, 0.6f}));
    sheet.On(EventKind::PointerDown, [&sheet](Event&) { sheet.Remove(); });
}

// The answer covers the page, and so what was tapped.
void Ask() {
    Hear("asked");
    Element& answer = Find("page").NewButton("cover", "answer");
    answer.name = "answer";
    answer.Set(Style::Position, "absolute");
    answer.Set(Sides::Place, "0");
    answer.OnClick([&answer] {
        Hear("answered");
        answer.Remove();
    });
}

void Enter() {
    Element& card = Find("stage").New("page page--enter");
    card.name = "card";
    card.After(16, [&card] { card.RemoveClass("page--enter"); });
}

class Pad : public Element {
public:
    Pad() {
        name = "pad";
        Set(Style::Height, Px(80));
        On(EventKind::PointerDown, [this](Event& event) {
            CapturePointer(event.pointerId);
            line = {event.PointIn(*this)};
        });
        On(EventKind::PointerMove, [this](Event& event) {
            if (!HasPointer(event.pointerId)) return;
            line.push_back(event.PointIn(*this));
            Repaint();
        });
        On(EventKind::PointerUp, [this](Event&) {
            Hear(line.size() > 2 && line.back().x > line[0].x ? "drawn" : "too short");
        });
    }
    bool Paints() const override { return true; }
    void Paint(Painter& painter, Size) override {
        if (line.size() < 2) return;
        painter.StrokeColour(CustomColour("--signal"));
        painter.LineWidth(8);
        painter.Begin();
        painter.MoveTo(line[0].x, line[0].y);
        for (const Point& point : line)
            painter.LineTo(point.x, point.y);
        painter.Stroke();
    }

private:
    std::vector<Point> line;
};

// As much as a live match paints and moves in a frame.
class Pitch : public Element {
public:
    Pitch() {
        name = "pitch";
        Set(Style::Height, Px(250));
        for (int shirt = 1; shirt <= 22; ++shirt)
            NewLabel("", std::to_string(shirt)).Set(Style::Position, "absolute");
        Every(16, [this] {
            step += 0.05f;
            for (size_t i = 0; i < 22; ++i) {
                const float turn = static_cast<float>(i) + step;
                Child(i)->Set(Style::Translate,
                              Shift(180 + 150 * std::cos(turn), 120 + 100 * std::sin(turn)));
            }
            Repaint();
        });
    }
    bool Paints() const override { return true; }
    bool MovesAlways() const override { return true; }
    void Paint(Painter& painter, Size size) override {
        painter.FillColour({0.1f, 0.5f, 0.2f});
        painter.Box({0, 0, size.width, size.height});
        painter.Fill();
        for (int i = 0; i < 500; ++i) {
            const float turn = static_cast<float>(i) * 0.7f + step;
            painter.FillColour({0.5f + 0.5f * std::sin(turn), 0.8f, 0.4f, 0.9f});
            painter.Circle({size.width * (0.5f + 0.45f * std::cos(turn)),
                            size.height * (0.5f + 0.45f * std::sin(turn * 1.3f))},
                           4);
            painter.Fill();
        }
    }

private:
    float step = 0;
};

class Crest : public Element {
public:
    explicit Crest(int kind) : kind(kind) {
        AddClass("crest");
        name = "crest-" + std::to_string(kind);
    }
    bool Paints() const override { return true; }
    Still StillPicture() const override { return {"crest " + std::to_string(kind), {40, 40}}; }
    void Paint(Painter& painter, Size) override {
        painter.FillColour({static_cast<float>(kind % 20) / 20, 0.3f, 0.8f});
        painter.Circle({20, 20}, 18);
        painter.Fill();
    }
    const int kind;
};

// A long page: 2,000 elements in 200 rows.
void Build() {
    Element& list = Find("list");
    list.Clear();
    for (int i = 0; i < 200; ++i) {
        Element& row = list.NewButton("row");
        row.New<Crest>(i % 40);
        row.NewLabel("row__name fit", "Club " + std::to_string(i));
        for (int cell = 0; cell < 7; ++cell)
            row.NewLabel("row__state", std::to_string((i * 7 + cell * 13) % 40));
        row.OnClick([i] { Hear("row " + std::to_string(i)); });
    }
}
void Update() {
    for (const Ref<>& row : Find("list").Children())
        row->Child(1)->SetText("Team " + std::to_string(++Toolkit::Root().Data<int>()));
}

// Moves, fills and empties elements at random; the page must show the same texts in the same order.
void Shuffle() {
    static Random random(7);
    static std::vector<Ref<>> parts;
    if (parts.empty())
        for (int i = 0; i < 12; ++i)
            parts.push_back(std::make_shared<Element>());
    Element& stage = Find("stage");
    if (!stage.Contains(parts[0].get())) stage.Add(parts[0]);
    for (int step = 0; step < 40; ++step) {
        const Ref<>& part = parts[static_cast<size_t>(random.Next(1, 12))];
        Element& place = *parts[static_cast<size_t>(random.Next(12))];
        const auto index = static_cast<size_t>(random.Next(4));
        switch (random.Next(6)) {
            case 0:
                part->SetText(std::to_string(step) + " ");
                break;
            case 1:
                part->Remove();
                break;
            case 2:
                place.Clear();
                break;
            case 3:
                if (part->Children().empty()) part->SetRuns({{"run ", "red"}, {"and run ", ""}});
                break;
            default:
                if (!part->Contains(&place)) place.Insert(index, part);
        }
    }
    Hear(parts[0]->WholeText());
    parts[0]->name = "shuffled";
}

// ---- The page ----

template <class T = Element, class... Arguments>
T& Named(Element& parent, std::string_view name, Arguments&&... arguments) {
    T& element = parent.New<T>(std::forward<Arguments>(arguments)...);
    element.name = name;
    return element;
}

void Lay() {
    Element& page = Named(Toolkit::Root(), "page", ElementKind::Plain, "screen");
    Element& bar = Named(page, "bar", ElementKind::Plain, "chips");
    for (const char* name :
         {"press", "off", "ask", "more", "reload", "open-sheet", "enter", "refill", "end", "build",
          "update", "match", "shorten", "translate", "shuffle"})
        bar.NewButton("", name).name = name;
    Find("more").SetText("0");
    Find("open-sheet").SetText("sheet");
    for (const char* name : {"heard", "outside", "long-name"})
        page.NewLabel("", "").name = name;
    Find("long-name").AddClass("fit");
    Named<TextField>(page, "hero").SetPlaceholder("Имя");
    Named<TextField>(page, "amount");
    Named<Slider>(page, "volume");
    Named(page, "stage");
    Named<ScrollView>(page, "list", "long-list");
    Named(page, "cover").NewButton("", "on the cover").name = "on-cover";
}

void Show() {
    Toolkit::Root().Clear();
    Lay();
    Find("page").Set(Style::JustifyContent, "flex-start");
    Find("long-name").Set(Style::Width, Px(200));
    Find("long-name").SetText("Borussia Mönchengladbach-Nordrhein");
    Find("outside").SetText("<img src=x onerror=\"document.title='broken in'\">\n  &amp;");
    Find("cover").IgnorePointer();
    Find("cover").Set(Style::Position, "absolute");
    Find("cover").Set(Sides::Place, "0");
    Find("on-cover").Set(Style::Position, "absolute");
    Find("on-cover").Set(Style::Bottom, "0");
    Find("on-cover").OnClick([] { Hear("on the cover"); });

    Find("press").OnClick([] { Hear("pressed"); });
    Find("off").OnClick([] { Hear("off was pressed"); });
    Find("off").SetEnabled(false);
    Find("reload").OnClick(Show);
    Find("open-sheet").OnClick(OpenSheet);
    Find("enter").OnClick(Enter);
    Find("ask").OnClick(Ask);
    Find("more").OnClick([] {
        Element& more = Find("more");
        more.SetText(std::to_string(std::stoi(more.Text()) + 1));
    });
    Find("refill").OnClick(FillList);
    Find("end").OnClick([] { static_cast<ScrollView&>(Find("list")).ScrollTo({0, 1e7f}); });
    Find("build").OnClick(Build);
    Find("shuffle").OnClick(Shuffle);
    Find("update").OnClick(Update);
    Find("shorten").OnClick([] { Find("long-name").SetText("Ajax"); });
    ForeignWords::MarkWith([](std::string_view text) {
        return text == "Rakip: Lille" ? "Rakip: \u2068Lille\u2069" : std::string();
    });
    Find("translate").OnClick([] {
        Element& name = Find("long-name");
        name.SetText(name.Text() == "Rakip: Lille" ? "Ajax" : "Rakip: Lille");
    });
    Find("match").OnClick([] { Find("stage").New<Pitch>(); });

    auto& hero = static_cast<TextField&>(Find("hero"));
    hero.SetMaxLength(25);
    hero.On(EventKind::Changed, [&hero](Event&) { Hear(hero.Value()); });
    hero.On(EventKind::FocusOut, [](Event&) { Hear("left"); });
    auto& amount = static_cast<TextField&>(Find("amount"));
    amount.SetKeyboard(Keyboard::Number);
    amount.On(EventKind::Changed,
              [&amount](Event&) { amount.SetValueWithoutNotify(Grouped(amount.Value())); });
    auto& volume = static_cast<Slider&>(Find("volume"));
    volume.On(EventKind::Changed, [&volume](Event&) { Hear(Number(volume.Value())); });
    auto& list = static_cast<ScrollView&>(Find("list"));
    list.On(EventKind::Scrolled, [&list](Event&) { Hear("at " + Number(list.Offset().y)); });
    Find("stage").New<Pad>();
    FillList();
}

}  // namespace

int main() {
    return RunApp({.start = Show, .frame = [](double) {}});
}
