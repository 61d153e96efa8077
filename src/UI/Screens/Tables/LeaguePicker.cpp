#include "UI/Screens/Tables/LeaguePicker.h"

#include <algorithm>

#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"

using namespace Parts;

constexpr int kRegions = 6;

void LeaguePicker::FindLeagues() {
    const WorldContext world = OpenCareer().World();
    leagues.clear();
    for (const CountryDef& country : world.def->countries) {
        const DivisionTiers tiers = DivisionChoice::TiersOf(world, &country);
        for (size_t tier = 0; tier < tiers.size(); ++tier)
            leagues.push_back({WorldContext::CountryName(&country),
                               world.DivisionName(tiers[tier].zones.front()->leagueId),
                               {&country, static_cast<int>(tier)}});
    }
    std::stable_sort(leagues.begin(), leagues.end(), [](const League& one, const League& other) {
        return Text::CompareForReader(one.country, other.country) < 0;
    });
}

void LeaguePicker::Fill(Element& sheet) {
    FindLeagues();
    sheet.NewLabel("sheet__title", L::T("Выбрать чемпионат"));
    Field(Inset(sheet), "", search,
          [this, &sheet](const std::string& typed) {
              search = typed;
              FillList(*sheet.FindClass("long-list"));
          },
          {.placeholder = L::T("Введи страну или чемпионат")});
    Choices regions{{L::T("Все")}};
    for (int i = 0; i < kRegions; ++i)
        regions.emplace_back(Confederations::Region(static_cast<Confederation>(i)));
    Chips(sheet, regions, region + 1, [this](int chosen) {
        region = chosen - 1;
        Refill();
    });
    FillList(Body(sheet, "region-" + std::to_string(region)).New("long-list"));
    Button(Inset(sheet), L::T("Закрыть"), [this] { Close(); }, {.wide = true});
}

void LeaguePicker::FillList(Element& list) {
    list.Clear();
    const std::string_view wanted = Text::Trim(search);
    for (const League& league : leagues) {
        if (region >= 0 && league.division.country->confederation != Confederation{region})
            continue;
        if (!Text::ContainsIgnoreCaseAndAccents(league.country + " " + league.name, wanted))
            continue;
        Row(list, league.name, [this, division = league.division] {
            const Picked answer = picked;
            Close();
            answer(division);
        });
    }
    if (list.Children().empty()) Empty(list, L::T("Ничего не найдено"), "");
}
