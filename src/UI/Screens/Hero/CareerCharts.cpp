#include "UI/Screens/Hero/CareerCharts.h"

#include <algorithm>

#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Flow/Career.h"
#include "Flow/Dates.h"
#include "Flow/Deals/Market.h"
#include "Flow/Hero.h"
#include "UI/Art/CareerSeasonPlot.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/RatingTone.h"
#include "UI/Screens/Page.h"

using namespace Parts;

namespace {

using Year = CareerChartService::Point;
using Series = CareerSeasonPlot::Series;

class Charts {
public:
    Charts(Element& body, const Career& career, std::function<void(int)> pick)
        : body(body), pick(std::move(pick)) {
        chart.points = CareerChartService::Series(
            career.state, career.hero, GameFlow::HeroOvr(career), GameFlow::CurrentValue(career));
        chart.look = [world = career.World()](const std::string& clubId) {
            return ClubLook::ResolveClubIdentity(world, clubId);
        };
    }

    int Last() const { return static_cast<int>(chart.points.size()) - 1; }
    const Year& Select(int season) {
        chart.selected = season;
        return Chosen();
    }

    void AddRating() {
        const Year& point = Chosen();
        Element& figure =
            Label(AddPeak(), Type::Figure, point.ovrKnown ? std::to_string(point.ovr) : "—");
        if (point.ovrKnown) RatingTone::Apply(figure, point.ovr);
        chart.ovr = true;
        Knit([](const Year& one) { return Known(one.ovrKnown, one.ovr); });
        AddAxis(Whole());
    }
    void AddGoals() {
        const Year& point = Chosen();
        Label(AddPeak(), Type::Figure,
              std::to_string(point.goals) + " / " + std::to_string(point.assists));
        Knit([](const Year& one) { return Known(true, one.goals); },
             [](const Year& one) { return Known(true, one.assists); });
        AddAxis(Whole());
        Element& legend = Legend(body);
        LegendItem(legend, "legend__bar--club", L::T("Голы"));
        LegendItem(legend, "legend__bar--chalk", L::T("Передачи"));
    }
    void AddWorth() {
        const Year& point = Chosen();
        AddPeak();
        AddHead(L::T("Стоимость"), point.valueKnown ? Money::Format(point.value) : "—");
        Knit([](const Year& one) {
            return Known(one.valueKnown, static_cast<double>(one.value));
        }).AddClass("season-plot--low");
        AddAxis(Money::Format(static_cast<int64_t>(chart.Most())));
        AddHead(L::T("Репутация"), std::to_string(point.reputation));
        Knit([](const Year& one) {
            return Known(true, one.reputation);
        }).AddClass("season-plot--low");
        AddAxis(Whole());
    }

private:
    const Year& Chosen() const { return chart.points[static_cast<size_t>(chart.selected)]; }
    static std::optional<float> Known(bool known, double value) {
        return known ? std::optional(static_cast<float>(value)) : std::nullopt;
    }
    static std::string SeasonOf(const Year& point) {
        return SeasonService::SeasonLabel(point.season);
    }

    // The chosen season, and the way to its neighbours. Returns the place for its figure.
    Element& AddPeak() {
        const auto step = [this](Element& peak, const char* name, std::string_view label, int by) {
            const int to = chart.selected + by;
            IconButton(peak, "back", label, [pick = pick, to] { pick(to); },
                       {.enabled = to >= 0 && to <= Last()})
                .name = name;
        };
        Element& peak = body.New("peak");
        step(peak, "chart-previous", L::T("Раньше"), -1);
        Element& told = peak.New("peak__told");
        Element& figure = told.New();
        Label(told, Type::Head,
              SeasonOf(Chosen()) + (Chosen().inProgress ? " · " + L::T("Сейчас") : std::string()));
        step(peak, "chart-next", L::T("Позже"), 1);
        return figure;
    }
    void AddHead(std::string_view title, const std::string& value) {
        Element& line = Line(Inset(body));
        Label(line, Type::Label, title, Tone::Quiet);
        Label(line, Type::Value, value);
    }
    Element& Knit(Series first, Series second = nullptr) {
        chart.first = std::move(first);
        chart.second = std::move(second);
        return Inset(body).New<CareerSeasonPlot>(chart, pick);
    }
    std::string Whole() const { return L::Num(static_cast<double>(chart.Most()), "N0"); }
    // From when to when, and how high the columns reach.
    void AddAxis(const std::string& most) {
        Element& axis = Line(Inset(body));
        Label(axis, Type::Note, SeasonOf(chart.points.front()));
        Label(axis, Type::Note, L::Format("{0}–{1}", {static_cast<int>(chart.Least()), most}));
        if (Last() > 0) Label(axis, Type::Note, SeasonOf(chart.points.back()));
    }

    Element& body;
    const std::function<void(int)> pick;
    CareerSeasonPlot::Chart chart;
};

}  // namespace

void CareerCharts::Fill(Element& body, const Desk& desk) {
    Charts charts(body, desk.career, [this, desk](int picked) {
        season = picked;
        desk.Refill();
    });
    if (charts.Last() < 0) return;
    const Year& chosen =
        charts.Select(std::clamp(season.value_or(charts.Last()), 0, charts.Last()));
    SectionHead(body, L::T("Динамика карьеры"));
    Switch(body, {"OVR", L::T("Голы / передачи"), L::T("Стоимость / репутация")}, mode,
           [this, desk](int chosenMode) {
               mode = static_cast<Mode>(chosenMode);
               desk.Refill();
           });
    if (mode == Rating) charts.AddRating();
    if (mode == Goals) charts.AddGoals();
    if (mode == Worth) charts.AddWorth();
    if (chosen.inProgress)
        Label(Inset(body), Type::Note,
              L::T(GameFlow::IsOffseason(desk.career) ? "Сезон ещё не начался" : "Сезон ещё идёт"));
}
