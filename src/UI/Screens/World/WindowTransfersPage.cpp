#include "UI/Screens/World/WindowTransfersPage.h"

#include <algorithm>

#include "Context/GameCalendar.h"
#include "Context/LeagueIds.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Platform/Text.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/Ways.h"
#include "World/WindowDeals.h"

using namespace Parts;
using WindowTransfersService::Scope;
using WindowTransfersService::Sort;

constexpr int kWinterWindow = 2;
constexpr size_t kStep = 40;  // moves that are added at once

void WindowTransfersPage::FindMoves() {
    const Career& career = OpenCareer();
    const WorldContext world = career.World();
    if (!winter) winter = world.world->window.kind == kWinterWindow;
    moves.clear();
    for (Move& move : WindowTransfersService::Rows(world, &career.state, *winter, scope, sort)) {
        std::string names = move.name + "\n" + world.ClubName(move.fromClubId) + "\n" +
                            world.ClubName(move.toClubId);
        moves.push_back({std::move(move), std::move(names)});
    }
}

void WindowTransfersPage::Fill(Element& page) {
    FindMoves();
    const Career& career = OpenCareer();
    const int season = WorldWindowService::SeasonOf(career.data.world.window);
    PageHead(page, L::T("Переходы окна"),
             {.aside = SeasonService::SeasonLabel(season > 0 ? season : career.state.season)});
    AddChoices(page);
    AddSearch(page);
    Body(page, ListName());
    Search(page);
    Button(page.New("foot"), L::T("Закрыть"), [this] { Close(); }, {.wide = true}).name =
        "window-close";
}

// Another list begins at its top.
std::string WindowTransfersPage::ListName() const {
    return "moves-" + std::to_string(*winter) + std::to_string(static_cast<int>(scope)) +
           std::to_string(static_cast<int>(sort));
}

void WindowTransfersPage::AddChoices(Element& page) {
    Element& choices = page.New("window-choices");
    Switch(choices, {L::T("Лето"), L::T("Зима")}, *winter, [this](int chosen) {
        winter = chosen == 1;
        Refill();
    });
    Chips(choices, {L::T("По дате"), L::T("По сумме")}, sort == Sort::Fee, [this](int chosen) {
        sort = chosen == 1 ? Sort::Fee : Sort::Date;
        Refill();
    });
    Switch(choices, {L::T("Моя лига"), L::T("Моя страна"), L::T("Мир")}, static_cast<int>(scope),
           [this](int chosen) {
               scope = static_cast<Scope>(chosen);
               Refill();
           });
}

// ---- The search ----

void WindowTransfersPage::AddSearch(Element& page) {
    Element& row = page.New("window-search");
    const FieldBox box = Field(row, "", search,
                               [this, &page](const std::string& typed) {
                                   search = typed;
                                   Search(page);
                               },
                               {.placeholder = L::T("Игрок или клуб")});
    Label(row, Type::Note, "").name = "window-count";
    IconButton(row, "close", L::T("Сбросить поиск"), [&box = box.field] {
        box.SetValue("");
    }).name = "window-clear";
}

void WindowTransfersPage::Search(Element& page) {
    const std::string_view wanted = Text::Trim(search);
    matching.clear();
    for (const Found& found : moves)
        if (Text::ContainsIgnoreCaseAndAccents(found.names, wanted))
            matching.push_back(&found.move);
    page.Find("window-count")->SetText(L::F("Найдено: {0}", static_cast<int>(matching.size())));
    page.Find("window-clear")->ToggleClass("hidden", search.empty());

    auto& list = static_cast<ScrollView&>(*page.Find(ListName()));
    list.Clear();
    shown = 0;
    if (!matching.empty()) return ShowMore(list);
    Element& empty =
        Empty(list, L::T(wanted.empty() ? "Переходов пока нет" : "Ничего не найдено"), "");
    if (!wanted.empty())
        Button(empty, L::T("Сбросить поиск"), [&page] {
            page.FindKind<TextField>()->SetValue("");
        }).name = "window-reset";
    else if (scope != Scope::World)
        Button(empty, L::T("Мир") + " ›", [this] {
            scope = Scope::World;
            Refill();
        }).name = "window-world";
}

// ---- The moves ----

void WindowTransfersPage::ShowMore(Element& list) {
    if (Element* more = list.Find("window-more")) more->Remove();
    const size_t end = std::min(matching.size(), shown + kStep);
    for (; shown < end; ++shown)
        AddMove(list, *matching[shown]);
    if (shown < matching.size())
        Button(list, L::T("Показать ещё"), [this, &list] { ShowMore(list); }, {.wide = true}).name =
            "window-more";
}

void WindowTransfersPage::AddMove(Element& list, const Move& move) {
    const WorldContext world = OpenCareer().World();
    const Tap open = ToPlayer(Screen(), {move.playerId, move.name, move.toClubId});
    Element& row = open ? list.NewButton("move") : list.New("move");
    if (open) row.OnClick(open);
    std::string about = move.role;
    if (move.day > 0)
        Text::AddPart(about, SeasonDate::Of(GameCalendar::FromDay(move.day)).WithYear(), " · ");
    Element& line = row.New("line move__head");
    Element& who = line.New("move__who");
    Label(who, Type::Name, move.name + (open ? " ›" : ""));
    if (!about.empty()) Label(who, Type::Note, about);
    Label(line, Type::Name, Money::Format(move.fee));
    Route(row, world, move.fromClubId, move.toClubId);
}
