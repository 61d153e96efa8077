#include "UI/Screens/People/BriefSheet.h"

#include <fmt/format.h>

#include "Core/L.h"
#include "Deals/AgentBriefService.h"
#include "Deals/MarketerBriefService.h"
#include "Flow/Deals/Market.h"
#include "Flow/Deals/Staff.h"
#include "Flow/Hero.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/CareerScreen.h"

using namespace Parts;
using WhereOption = AgentBriefService::WhereOption;

namespace {

// ---- Places ----

std::string CountryOf(const Career& career, const WhereOption& option) {
    const CountryDef* country = option.where == AgentBriefWhere::Home
                                    ? GameFlow::HomeCountry(career)
                                : option.where == AgentBriefWhere::Current
                                    ? career.World().CountryOfClub(career.state.clubId)
                                    : nullptr;
    return country ? country->id : option.countryId;
}

// A flag; what is no country has the globe.
void AddMark(Element& parent, const Career& career, const WhereOption& option) {
    Element& mark = parent.New("depart__mark");
    if (const std::string country = CountryOf(career, option); country.empty())
        Glyph(mark, "globe");
    else
        CountryFlags::Apply(mark, country);
}

std::string_view GroupOf(AgentBriefWhere where) {
    switch (where) {
        case AgentBriefWhere::Home:
        case AgentBriefWhere::Current:
            return "СВОИ";
        case AgentBriefWhere::Country:
            return "СИЛЬНЕЙШИЕ ЛИГИ";
        case AgentBriefWhere::Confederation:
            return "КОНТИНЕНТЫ";
        case AgentBriefWhere::Any:
            break;
    }
    return {};
}

void AddFlaps(Element& parent, int count) {
    constexpr int kMany = 5;
    Element& flaps = Flaps(parent, fmt::format("{:2}", count));
    if (count > kMany) flaps.AddClass("is-good");
}

// ---- The card ----

struct Answer {
    std::string text;
    int count = -1;  // of clubs; none where nobody counts
    Tone tone = Tone::Plain;
    const WhereOption* place = nullptr;
};
void AddQuestion(Element& paper, CareerScreen& screen, std::string_view name, const Answer& answer,
                 BriefSheet::Question question) {
    Element& row = paper.NewButton("order");
    row.name = "brief-" + std::to_string(question);
    row.OnClick([&screen, question] { screen.Open<BriefSheet>(question); });
    Label(row, Type::Note, name);
    Element& value = row.New("order__answer");
    if (answer.place) AddMark(value, *screen.career, *answer.place);
    Label(value, Type::Name, answer.text, answer.tone);
    if (answer.count >= 0)
        Badge(value, std::to_string(answer.count),
              answer.count > 0 ? BadgeKind::Good : BadgeKind::Bad);
    Label(value, Type::Name, "›").AddClass("order__go");
}

Element& AddPaper(Element& body) {
    Element& card = Card(body);
    card.AddClass("orders");
    SectionHead(CardFacts(card), L::T("Поручение"),
                {.note = L::T("меняется в любой момент, бесплатно")});
    return CardPaper(card);
}

}  // namespace

void AddAgentBrief(Element& body, CareerScreen& screen) {
    Career& career = *screen.career;
    const AgentBrief& brief = career.state.agentBrief;
    WhereOption chosen{brief.where, brief.countryId, brief.confederation, {}};
    for (const WhereOption& option : AgentBriefService::WhereOptions(career.World(), career.state))
        if (AgentBriefService::IsChosen(brief, option)) chosen = option;
    if (chosen.title.empty())  // a country that the list calls otherwise since he has moved
        chosen.title =
            WorldContext::CountryName(career.content.world.FindCountry(CountryOf(career, chosen)));
    const bool anywhere = brief.where == AgentBriefWhere::Any;
    const int count =
        anywhere ? -1 : AgentBriefService::Fitting(GameFlow::MarketOf(career), {chosen}).front();
    Element& paper = AddPaper(body);
    AddQuestion(paper, screen, L::T("Куда искать"), {chosen.title, count, Tone::Plain, &chosen},
                BriefSheet::Where);
    AddQuestion(paper, screen, L::T("Что важнее"),
                {AgentBriefService::PriorityName(brief.priority)}, BriefSheet::Priority);
    if (count == 0)
        NoticeLine(
            body,
            L::T("Под это поручение в мире нет ни одного клуба, которому ты подходишь. Агент "
                 "будет искать там впустую — придут только те, кто заметит тебя сам."),
            Tone::Warn);
}

void AddMarketerBrief(Element& body, CareerScreen& screen) {
    const Career& career = *screen.career;
    const MarketerBrief& brief = career.state.marketerBrief;
    const bool busy = GameFlow::MarketerSlotBusy(career, brief.what);
    const std::string kind = MarketerBriefService::WhatName(brief.what);
    Element& paper = AddPaper(body);
    AddQuestion(paper, screen, L::T("Какие бренды"), {kind, -1, busy ? Tone::Warn : Tone::Plain},
                BriefSheet::Brands);
    AddQuestion(paper, screen, L::T("Чистота сделок"),
                {MarketerBriefService::CleanName(brief.clean), -1,
                 brief.clean == MarketerBriefClean::DirtyWanted ? Tone::Bad : Tone::Plain},
                BriefSheet::Cleanness);
    AddQuestion(paper, screen, L::T("Что важнее"),
                {MarketerBriefService::PriorityName(brief.priority)}, BriefSheet::BrandPriority);
    if (busy)
        NoticeLine(body,
                   L::F("«{0}» — место занято. Пока контракт в этой категории действует, искать в "
                        "ней некого: поиск подождёт, а бренды будут приходить как обычно.",
                        kind),
                   Tone::Warn);
}

// ---- The sheet ----

void BriefSheet::Fill(Element& sheet) {
    switch (question) {
        case Where:
            return FillPlaces(sheet);
        case Priority:
            return FillPriorities(sheet);
        case Brands:
            return FillBrands(sheet);
        case Cleanness:
            return FillCleanness(sheet);
        case BrandPriority:
            return FillBrandPriorities(sheet);
    }
}

static Element& Begin(Element& sheet, std::string_view title, std::string_view note) {
    sheet.NewLabel("sheet__title", title);
    sheet.NewLabel("sheet__text t-note", note);
    return Body(sheet);
}

// A departures board: the agent flies where he is sent, and the flaps count who would have the
// hero there.
void BriefSheet::FillPlaces(Element& sheet) {
    Career& career = OpenCareer();
    sheet.AddClass("departures");
    Glyph(sheet.New("departures__sign"), "plane");
    IconButton(sheet, "close", L::T("Закрыть"), [this] { Close(); }).AddClass("departures__close");
    auto& list = static_cast<ScrollView&>(
        Begin(sheet, L::T("Куда искать"),
              L::T("Агент ищет там, куда ты его послал. Клубы из других стран замечают тебя сами — "
                   "реже, но приходят. Справа — сколько подходит.") +
                  " " + L::T("Это все клубы, открытые для тебя, любого уровня.")));
    const std::vector<WhereOption> options =
        AgentBriefService::WhereOptions(career.World(), career.state);
    const std::vector<int> counts = AgentBriefService::Fitting(GameFlow::MarketOf(career), options);
    std::string_view group;
    for (size_t i = 0; i < options.size(); ++i) {
        const WhereOption& option = options[i];
        if (const std::string_view own = GroupOf(option.where); own != group) {
            group = own;
            Label(list, Type::Label, L::T(group)).AddClass("departures__group");
        }
        const bool anywhere = option.where == AgentBriefWhere::Any;
        const bool on = AgentBriefService::IsChosen(career.state.agentBrief, option);
        Element& row = list.NewButton("depart");
        row.name = "where-" + std::to_string(i);
        row.SetChosen(on);
        row.ToggleClass("depart--on", on);
        row.ToggleClass("depart--none", !on && !anywhere && counts[i] == 0);
        AddMark(row, career, option);
        Label(row, Type::Head, option.title + (on ? " ✓" : ""));
        if (!anywhere) AddFlaps(row, counts[i]);
        row.OnClick([this, &career, option] {
            GameFlow::SetAgentBrief(career, option);
            Close();
        });
        if (on) list.After(0, [&list, &row] { list.ScrollTo(row); });
    }
}

static constexpr const char* kNobodyLeft =
    "Приоритет не отсекает никого — подходящие просто приходят чаще.";

void BriefSheet::FillPriorities(Element& sheet) {
    using enum AgentBriefPriority;
    static constexpr std::pair<AgentBriefPriority, const char*> kPriorities[] = {
        {None, "Кто придёт, тот придёт"},
        {Wage, "Чаще приходят те, кто платит больше"},
        {Minutes, "Чаще приходят те, где ты проходишь в основу"},
        {Stronger, "Чаще приходят клубы классом выше"},
        {Euro, "Чаще приходят те, кто играл в еврокубках"},
    };
    Career& career = OpenCareer();
    Element& list = Begin(sheet, L::T("Что важнее"), L::T(kNobodyLeft));
    for (const auto& [priority, note] : kPriorities)
        Pick(list, AgentBriefService::PriorityName(priority),
             [this, &career, priority = priority] {
                 GameFlow::SetAgentBrief(career, priority);
                 Close();
             },
             {.note = L::T(note), .on = priority == career.state.agentBrief.priority});
}

template <class Value>
void BriefSheet::Answer(Value MarketerBrief::*question, Value answer) {
    MarketerBrief brief = OpenCareer().state.marketerBrief;
    brief.*question = answer;
    GameFlow::SetMarketerBrief(OpenCareer(), brief);
    Close();
}

void BriefSheet::FillBrands(Element& sheet) {
    Career& career = OpenCareer();
    Element& list = Begin(sheet, L::T("Какие бренды"),
                          L::T("Маркетолог ищет такие, но остальные пишут и сами. Пока в этой "
                               "категории действует контракт, искать в ней некого."));
    for (int i = 0; i <= static_cast<int>(MarketerBriefWhat::Money); ++i) {
        const auto what = static_cast<MarketerBriefWhat>(i);
        const bool busy = GameFlow::MarketerSlotBusy(career, what);
        Pick(list, MarketerBriefService::WhatName(what),
             [this, what] { Answer(&MarketerBrief::what, what); },
             {.note = what == MarketerBriefWhat::Any
                          ? ""
                          : L::T(busy ? "место занято" : "место свободно"),
              .on = what == career.state.marketerBrief.what})
            .AddClass(busy ? "board board--free" : "board board--free board--lit");
    }
}

void BriefSheet::FillCleanness(Element& sheet) {
    Career& career = OpenCareer();
    Element& list =
        Begin(sheet, L::T("Чистота сделок"),
              L::T("Скандальные платят примерно вдвое, но бьют по репутации при подписи "
                   "и по настрою каждую неделю."));
    for (int i = 0; i <= static_cast<int>(MarketerBriefClean::DirtyWanted); ++i) {
        const auto clean = static_cast<MarketerBriefClean>(i);
        Pick(list, MarketerBriefService::CleanName(clean),
             [this, clean] { Answer(&MarketerBrief::clean, clean); },
             {.on = clean == career.state.marketerBrief.clean});
    }
}

void BriefSheet::FillBrandPriorities(Element& sheet) {
    Career& career = OpenCareer();
    Element& list = Begin(sheet, L::T("Что важнее"), L::T(kNobodyLeft));
    for (int i = 0; i <= static_cast<int>(MarketerBriefPriority::Long); ++i) {
        const auto priority = static_cast<MarketerBriefPriority>(i);
        Pick(list, MarketerBriefService::PriorityName(priority),
             [this, priority] { Answer(&MarketerBrief::priority, priority); },
             {.note = MarketerBriefService::PriorityNote(priority),
              .on = priority == career.state.marketerBrief.priority});
    }
}
