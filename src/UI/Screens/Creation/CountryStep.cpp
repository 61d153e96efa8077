// His country: the popular ones as scarves in a stand, the others by confederation.
#include "Core/L.h"
#include "Core/Plural.h"
#include "Platform/Text.h"
#include "UI/Art/CountryFlags.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Creation/CountrySearch.h"
#include "UI/Screens/Creation/CreationPage.h"

using namespace Parts;
using CountrySearch::Countries;

void CreationPage::FillCountry(Element& page) {
    Element& search = page.New("search");
    Glyph(search, "search");
    auto& field = search.New<TextField>("t-body is-strong");
    field.name = "country-search";
    field.SetPlaceholder(L::T("Введи название страны"));
    field.SetSpokenName(L::T("Введи название страны"));
    field.SetValueWithoutNotify(query);
    search.NewLabel("search__count t-note");
    IconButton(search, "close", L::T("Очистить"), [this] { Search(""); }).name = "search-clear";

    countries = &Body(page, "countries");
    Element& ticket = Ticket(page);
    Element& line = Line(CardFacts(ticket));
    Label(line, Type::Label, L::T("ВЫБРАНО"));
    const CountryDef* chosen = Form().country;
    if (chosen) {
        Element& picked = line.New("creation__country");
        CountryFlags::Inline(picked, chosen->id, 24);
        Label(picked, Type::Head, CountrySearch::LabelOf(*chosen)).name = "picked-country";
    }
    AddNext(ticket, L::T("ДАЛЕЕ"), chosen != nullptr);

    field.On(EventKind::Changed, [this, &field](Event&) {
        query = field.Value();
        FillCountries();
    });
    // The keyboard takes the lower half of the screen: the list needs the rest.
    field.On(EventKind::FocusIn, [&ticket](Event&) { ticket.AddClass("hidden"); });
    field.On(EventKind::FocusOut, [&ticket](Event&) { ticket.RemoveClass("hidden"); });
    FillCountries();
}

void CreationPage::Search(std::string text) {
    query = std::move(text);
    Refill();
}

void CreationPage::Choose(const CountryDef& country) {
    Form().ChooseCountry(country);
    countryChosen = true;
    Refill();
}

void CreationPage::FillCountries() {
    const Countries& all = Form().countries;
    const bool searching = !Text::Trim(query).empty();
    const Countries found = searching ? CountrySearch::Matching(all, query) : all;
    Element& search = *countries->Parent()->FindClass("search");
    search.ToggleClass("search--empty", found.empty());
    search.FindClass("search__count")->SetText(L::F("{0} из {1}", found.size(), all.size()));
    search.Find("search-clear")->ToggleClass("hidden", query.empty());

    countries->Clear();
    if (found.empty()) return FillNothingFound();
    if (!searching) return FillSections();
    SectionHead(*countries, L::T("НАЙДЕНО"), {.note = L::F("по запросу «{0}»", Text::Trim(query))});
    for (const CountryDef* country : found)
        AddCountry(*countries, *country, false);
}

void CreationPage::FillNothingFound() {
    const int count = static_cast<int>(Form().countries.size());
    countries->New("creation__offside");
    Label(*countries, Type::Body,
          L::F("Проверь написание или открой полный список — в нём {0}.",
               Plural::Of(count, "страна", "страны", "стран")))
        .AddClass("creation__note");
    Button(Buttons(Inset(*countries)), L::T("Весь список"), [this] { Search(""); }).name =
        "whole-list";
    const Countries nearest =
        CountrySearch::Nearest(Form().countries, query, Form().content.creation.searchHintCount);
    if (nearest.empty()) return;
    SectionHead(*countries, L::T("Может быть"));
    AddScarves(nearest);
}

void CreationPage::FillSections() {
    Countries left = Form().countries, popular;
    for (const std::string& id : Form().content.creation.popularCountryIds) {
        const auto found = std::find_if(left.begin(), left.end(),
                                        [&](const CountryDef* one) { return one->id == id; });
        if (found == left.end()) continue;
        popular.push_back(*found);
        left.erase(found);
    }
    if (!popular.empty()) {
        SectionHead(*countries, L::T("ПОПУЛЯРНЫЕ"), {.note = std::to_string(popular.size())});
        AddScarves(popular);
    }
    Explain(*countries, L::T("За эту страну ты сможешь играть в сборной, и первые предложения "
                             "придут от её клубов."));
    using enum Confederation;
    for (const Confederation confederation : {Uefa, Conmebol, Concacaf, Afc, Caf, Ofc}) {
        Countries section;
        std::copy_if(left.begin(), left.end(), std::back_inserter(section),
                     [&](const CountryDef* one) { return one->confederation == confederation; });
        if (section.empty()) continue;
        SectionHead(*countries, L::ToUpperGame(Confederations::Name(confederation)),
                    {.note = std::to_string(section.size()), .band = true});
        for (const CountryDef* country : section)
            AddCountry(*countries, *country, false);
    }
}

void CreationPage::AddScarves(const Countries& some) {
    Element& scarves = countries->New("scarves");
    for (const CountryDef* country : some)
        AddCountry(scarves, *country, true);
}

void CreationPage::AddCountry(Element& list, const CountryDef& country, bool scarf) {
    const bool on = &country == Form().country;
    Element& row = list.NewButton(std::string(scarf ? "scarf" : "country") +
                                  (on ? scarf ? " scarf--on" : " country--on" : ""));
    row.name = "country-" + country.id;
    row.SetChosen(on);
    CountryFlags::Apply(row.New(scarf ? "scarf__flag" : "country__flag"), country.id);
    row.NewLabel(scarf ? "scarf__name t-name fit" : "t-head fit", CountrySearch::LabelOf(country));
    if (scarf) CountryFlags::Apply(row.New("scarf__flag scarf__flag--end"), country.id);
    row.OnClick([this, &country] { Choose(country); });
}
