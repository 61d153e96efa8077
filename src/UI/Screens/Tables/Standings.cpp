// The table of a division: its zones, the form of each club, and who comes next for the hero.
#include "Core/L.h"
#include "Flow/News/NextMatch.h"
#include "Platform/Lists.h"
#include "Season/LeagueService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/ClubLook.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Tables/TablePage.h"
#include "UI/Screens/Ways.h"

using namespace Parts;
using StandingsService::Zone;

namespace {

// A season in stages crowns its champions on the way.
void AddStage(Element& body, const LeagueState& division, bool relegates) {
    const StandingsService::Stage stage = StandingsService::StageInfo(&division);
    if (!stage) return;
    Element& band = Band(body);
    Label(band, Type::Head, stage.Name());
    Label(band, Type::Note,
          L::T(relegates ? "Вылет и кубки континента — по итогам всего года"
                         : "Кубки континента — по итогам всего года"),
          Tone::Quiet);
}

// ---- What a row opens ----

void AddResults(Element& detail, const Results& results, bool played) {
    if (results.empty()) {
        Label(detail, Type::Note,
              L::T(played ? "Нет данных о последних матчах" : "Сыгранных матчей пока нет"));
        return;
    }
    Element& last = detail.New("standing__results");
    Label(last, Type::Note, L::T("Последние матчи"));
    for (const StandingsService::Result result : results) {
        using enum StandingsService::Result;
        last.NewLabel(result == Win    ? "standing__result standing__result--win t-tag"
                      : result == Draw ? "standing__result standing__result--draw t-tag"
                                       : "standing__result t-tag",
                      result == Win    ? L::C("форма", "В")
                      : result == Draw ? L::C("форма", "Н")
                                       : L::C("форма", "П"));
    }
}

Ref<> DetailOf(const WorldContext& world, const LeagueState& division, const ClubStanding& row,
               const Tap& dossier) {
    auto detail = std::make_shared<Element>(ElementKind::Plain, "standing");
    if (!dossier) {
        detail->AddClass("standing--own");
        ClubTheme::Apply(*detail, ClubLook::ResolveClubIdentity(world, row.clubId));
    }
    Element& facts = detail->New("standing__facts");
    Element& outcomes = facts.New("standing__outcomes");
    outcomes.NewLabel("t-tag", L::F("Победы {0}", row.won));
    outcomes.NewLabel("t-tag", L::F("Ничьи {0}", row.drawn));
    outcomes.NewLabel("t-tag", L::F("Поражения {0}", row.lost));
    Label(facts, Type::Note,
          L::F("Мячи {0}:{1} · Разница {2}", row.goalsFor, row.goalsAgainst, GoalDifference(row)));
    AddResults(*detail, StandingsService::Form(&division, row.clubId, StandingsService::FormLength),
               row.played > 0);
    if (dossier)
        Button(*detail, L::T("Досье клуба") + " ›", dossier, {.wide = true}).name =
            "dossier-" + row.clubId;
    return detail;
}

// ---- Rows ----

struct Standings {
    const WorldContext world;
    const LeagueState& division;
    LeagueService::Table rows;
    std::unordered_map<std::string, Zone> zones;  // none before the first round
    const CountryDef* country;
    bool started;
    std::string ownId, nextId;
    CareerScreen& screen;
    std::map<std::string, bool>& unfolded;

    Zone ZoneAt(size_t index) const {
        const auto found = index < rows.size() ? zones.find(rows[index].clubId) : zones.end();
        return found == zones.end() ? Zone::None : found->second;
    }
    // What the whole year decides is in no order in the table of its second half.
    Cut CutBelow(size_t index) const {
        if (!division.previousStage.empty()) return Cut::None;
        const Zone next = ZoneAt(index + 1);
        if (index + 1 == rows.size() || next == ZoneAt(index)) return Cut::None;
        return next == Zone::Relegation || next == Zone::RelegationPlayoff ? Cut::Drop : Cut::Zone;
    }
};

void AddRow(Element& table, const Standings& standings, size_t index) {
    const ClubStanding& club = standings.rows[index];
    const bool own = club.clubId == standings.ownId;
    const std::string name = "club-" + club.clubId;
    const auto toggle = [&table, name, club, world = standings.world,
                         division = &standings.division, &unfolded = standings.unfolded,
                         dossier = ToClub(standings.screen, club.clubId)] {
        Element& row = *table.Find(name);
        Element* below = table.Child(static_cast<size_t>(table.IndexOf(&row)) + 1);
        const bool open = below && below->HasClass("standing");
        if (open)
            below->Remove();
        else
            table.InsertAfter(row, DetailOf(world, *division, club, dossier));
        row.SetChosen(!open);
        unfolded[club.clubId] = !open;
    };
    Element& row =
        TableRow(table, standings.world, club.clubId,
                 {.place = standings.started ? static_cast<int>(index) + 1 : 0,
                  .cells = {std::to_string(club.played), GoalDifference(club)},
                  .points = std::to_string(club.points),
                  .zone = standings.ZoneAt(index),
                  .own = own,
                  .cut = standings.CutBelow(index),
                  .state = club.clubId == standings.nextId ? L::T("следующий соперник") : "",
                  .tap = toggle});
    row.name = name;
    row.SetChosen(false);
    if (const Zone zone = standings.ZoneAt(index); zone != Zone::None)
        row.NewLabel("spoken", StandingsService::ZoneLabel(zone, standings.country));
    const auto before = standings.unfolded.find(club.clubId);
    if (before == standings.unfolded.end() ? own && standings.started : before->second) toggle();
}

void AddLegend(Element& body, const Standings& standings) {
    Element& legend = Legend(body);
    std::vector<Zone> told{Zone::None};
    for (size_t i = 0; i < standings.rows.size(); ++i) {
        const Zone zone = standings.ZoneAt(i);
        if (Contains(told, zone)) continue;
        told.push_back(zone);
        LegendItem(legend, ZoneClass(zone), StandingsService::ZoneLabel(zone, standings.country));
    }
    legend.NewLabel("legend__item", L::T("И — сыгранные матчи · РМ — разница мячей"));
    legend.NewLabel("legend__item", L::T("В — победа · Н — ничья · П — поражение"));
}

}  // namespace

void TablePage::FillStandings(Element& body, const Shown& shown) {
    Career& career = OpenCareer();
    const WorldContext world = career.World();
    const LeagueState& division = *shown.division;
    const bool started = LeagueService::Started(&division);
    const NextMatch next = GameFlow::NextClubMatch(career);
    const bool real = career.state.season >= career.data.world.realPlayoffsFromSeason;
    const Standings standings{
        .world = world,
        .division = division,
        .rows = LeagueService::DisplayTable(world, division),
        .zones = started ? StandingsService::Zones(world, choice.country, shown.tier->zones,
                                                   shown.tier->index, real)
                         : std::unordered_map<std::string, Zone>(),
        .country = choice.country,
        .started = started,
        .ownId = career.state.clubId,
        .nextId = next.exists && !next.National() ? next.opponentId : "",
        .screen = Screen(),
        .unfolded = unfolded};

    AddStage(body, division, choice.country && choice.country->Count() > 1);
    Element& table = Table(
        body, {"#", "", L::T("Клуб"), L::C("таблица", "И"), L::C("таблица", "РМ"), L::T("Очки")});
    for (size_t i = 0; i < standings.rows.size(); ++i)
        AddRow(table, standings, i);
    AddLegend(body, standings);
}
