// Who has scored most in a division, or made most goals; the hero is always among them.
#include <algorithm>
#include <tuple>

#include "Core/L.h"
#include "Platform/Lists.h"
#include "UI/Art/SeasonTrophyArt.h"
#include "UI/Kit/Parts.h"
#include "UI/Kit/Portraits.h"
#include "UI/Screens/CareerScreen.h"
#include "UI/Screens/Tables/TablePage.h"
#include "UI/Screens/Ways.h"
#include "World/ScorerService.h"
#include "World/WorldRecordService.h"

using namespace Parts;

namespace {

constexpr size_t kRows = 15;

struct Scorer {
    int id = 0;
    std::string name, clubId;
    int count = 0, other = 0;  // goals and assists, or the other way round
    bool hero = false;
};

std::vector<Scorer> Race(const Career& career, const LeagueState& division, bool assists) {
    std::vector<Scorer> race;
    const auto add = [&](int id, std::string name, const std::string& clubId, int goals, int made,
                         bool hero) {
        race.push_back(
            {id, std::move(name), clubId, assists ? made : goals, assists ? goals : made, hero});
    };
    for (const ScorerState* player : ScorerService::TopScorers(career.data.world, division, 0))
        add(player->id, player->name, player->clubId, player->goals, player->assists, false);
    const PlayerState& hero = career.hero;
    if (Contains(division.clubIds, career.state.clubId)) {
        const CareerTotals totals = hero.LeagueTotals();
        add(0, hero.FullName(), career.state.clubId, totals.goals, totals.assists, true);
    }
    // Who has only drawn level with the best wins no boot: the hero stands behind his equals.
    const auto merits = [](const Scorer& one) {
        return std::tuple(-one.count, one.hero, -one.other, std::string_view(one.name));
    };
    std::stable_sort(race.begin(), race.end(), [&](const Scorer& one, const Scorer& other) {
        return merits(one) < merits(other);
    });
    return race;
}

std::string PlaceLine(const std::vector<Scorer>& race, size_t hero, bool assists) {
    if (race.front().count == 0) return L::T("Пока без результатов · твоя строка");
    return L::F(assists ? "Твоё место: {0} · Ассисты: {1}" : "Твоё место: {0} · Голы: {1}",
                hero + 1, race[hero].count);
}

// The most goals that anybody has scored in a season there.
void AddRecord(Element& body, const Career& career, const LeagueState& division) {
    const bool his = Contains(division.clubIds, career.state.clubId);
    const std::string record = WorldRecordService::LeagueLine(
        career.data.world, division.leagueId, his ? career.hero.LeagueTotals().goals : 0);
    if (record.empty()) return;
    Element& line = body.New("league-record");
    line.New<SeasonTrophyArt>().SetKind(TrophyKind::GoldenBoot);
    Label(line, Type::Note, record);
}

// Before anybody has scored the list has no places.
void AddRow(Element& table, CareerScreen& screen, const Scorer& scorer, size_t place, bool scored) {
    const Career& career = *screen.career;
    const WorldContext world = career.World();
    const bool podium = place <= 3 && scorer.count > 0;
    Element& row =
        TableRow(table, world, scorer.clubId,
                 {.place = scored ? static_cast<int>(place) : 0,
                  .points = std::to_string(scorer.count),
                  .zone = podium ? StandingsService::Zone::Champion : StandingsService::Zone::None,
                  .own = scorer.hero,
                  .name = scorer.name,
                  .state = scorer.hero ? world.ClubName(scorer.clubId) + " · " + L::T("ты")
                                       : world.ClubName(scorer.clubId),
                  .tap = ToPlayer(screen, {scorer.id, scorer.name, scorer.clubId})});
    if (scorer.hero)
        row.name = "own-place";
    else if (scorer.clubId == career.state.clubId)
        row.AddClass("scorer--mate");
}

}  // namespace

void TablePage::FillScorers(ScrollView& body, const LeagueState& division) {
    const Career& career = OpenCareer();
    Switch(body, {L::T("Голы"), L::T("Ассисты")}, assists, [this](int chosen) {
        assists = chosen == 1;
        Refill();
    });
    if (!assists) AddRecord(body, career, division);
    const std::vector<Scorer> race = Race(career, division, assists);
    if (race.empty()) {
        Empty(body, L::T("Пока без результатов"), "");
        return;
    }
    const auto found =
        std::find_if(race.begin(), race.end(), [](const Scorer& scorer) { return scorer.hero; });
    const auto hero = static_cast<size_t>(found - race.begin());
    if (hero < race.size())
        Row(body, PlaceLine(race, hero, assists),
            [&body] { body.ScrollTo(*body.Find("own-place")); });
    const bool scored = race.front().count > 0;
    Element& table =
        Table(body, {"#", "", L::T("Игрок / клуб"), L::T(assists ? "Ассисты" : "Голы")},
              {.columns = "minmax(28px, auto) 34px minmax(0, 1fr) 64px"});
    for (size_t i = 0; i < std::min(race.size(), kRows); ++i)
        AddRow(table, Screen(), race[i], i + 1, scored);
    if (hero >= kRows && hero < race.size()) {
        if (scored) table.NewLabel("table__gap t-mini", L::F("ТВОЁ МЕСТО ВНЕ ТОП-{0}", kRows));
        AddRow(table, Screen(), race[hero], hero + 1, scored);
    }
}
