// Tables and brackets of nations: qualifying, the nations league, and the summer's finals.
#include <algorithm>

#include "Context/LeagueIds.h"
#include "Context/SeasonDate.h"
#include "Core/L.h"
#include "Data/NamePackService.h"
#include "Flow/Career.h"
#include "Flow/Hero.h"
#include "Platform/Lists.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/NationalCampaigns.h"
#include "Season/NationalFinals.h"
#include "Season/NationsLeagueService.h"
#include "UI/Art/ClubTheme.h"
#include "UI/Kit/Parts.h"
#include "UI/Screens/Tables/Bracket.h"
#include "UI/Screens/Tables/NationalView.h"

using namespace Parts;
using StandingsService::Zone;

namespace {

// In the colours of his country.
void AddBand(Element& list, const Career& career, const std::string& name,
             const std::string& note) {
    Element& band = CupParts::Band(list, name, note);
    band.AddClass("cup-band--nations");
    ClubTheme::Apply(band, career.World().ClubCrest(career.state.countryId));
}

// ---- Tables ----

Element& NationTable(Element& list) {
    Element& table =
        Table(list, {"#", "", L::T("Сборная"), L::C("таблица", "РМ"), "", L::T("Очки")},
              {.columns = "22px 34px minmax(0, 1fr) 34px 80px 38px"});
    table.AddClass("nations");
    return table;
}

// Nobody is through or out before the group has played.
void AddNation(Element& table, const Career& career, const LeagueState& group,
               const ClubStanding& row, int place, Zone zone, Cut cut = Cut::None) {
    if (!LeagueService::Started(&group)) {
        zone = Zone::None;
        cut = Cut::None;
    }
    TableRow(table, career.World(), row.clubId,
             {.place = place,
              .cells = {GoalDifference(row)},
              .form = StandingsService::Form(&group, row.clubId, StandingsService::FormLength),
              .points = std::to_string(row.points),
              .zone = zone,
              .own = row.clubId == career.state.countryId,
              .cut = cut});
}

// The first of a group go through for certain.
void AddGroup(Element& list, const Career& career, const LeagueState& group, int through) {
    Element& table = NationTable(list);
    table.AddClass("nations--tickets");
    int place = 0;
    for (const ClubStanding& row : LeagueService::SortedTable(career.World(), group)) {
        ++place;
        AddNation(table, career, group, row, place, place <= through ? Zone::Europe : Zone::None,
                  place == through ? Cut::Zone : Cut::None);
    }
}

void Explain(Element& list, const std::string& rule) {
    Label(Inset(list), Type::Note, rule, Tone::Quiet);
}

// ---- The finals ----

int ThroughIn(const CupState& cup) {
    return std::max(1, cup.advancePerGroup);
}

void AddHomeGroup(Element& list, const Career& career, const CupState& cup,
                  const LeagueState& group) {
    const LeagueService::Table rows = LeagueService::SortedTable(career.World(), group);
    const int through = std::min(ThroughIn(cup), std::max(1, static_cast<int>(rows.size())));
    Element& table = NationTable(list);
    int place = 0;
    for (const ClubStanding& row : rows) {
        ++place;
        const bool mayFollow = place == 3 && cup.advanceBestThirds > 0;
        AddNation(table, career, group, row, place,
                  place <= through ? Zone::Europe
                  : mayFollow      ? Zone::None
                                   : Zone::Relegation);
    }
    std::string rule = L::F("Напрямую проходят первые {0} команды группы.", through);
    if (cup.advanceBestThirds > 0)
        rule += " " + L::F("Ещё путёвки получают лучшие третьи: {0}.", cup.advanceBestThirds);
    Explain(list, rule);
}

// What his country did in it, match by match.
void AddHomeMatches(Element& list, const Career& career, const CupState& cup,
                    const LeagueState& group) {
    const std::string& home = career.state.countryId;
    for (const Fixture& match : group.fixtures) {
        if (!match.Involves(home)) continue;
        const auto [opponentId, first, scored, conceded] = match.Of(home);
        Fact(list, career.World().ClubName(opponentId),
             match.played
                 ? L::F("{0}:{1}", scored, conceded)
                 : SeasonDate::Of(NationalFinals::DayDate(cup.season + 1, match.round)).ToString(),
             {.tone = !match.played       ? Tone::Quiet
                      : scored > conceded ? Tone::Good
                      : scored < conceded ? Tone::Bad
                                          : Tone::Plain});
    }
}

void AddBestThirds(Element& list, const Career& career, const CupState& cup) {
    const std::vector<CupService::ThirdPlace> thirds = CupService::RankThirds(career.World(), &cup);
    if (cup.advanceBestThirds < 1 || thirds.empty() || !LeagueService::Started(thirds[0].group))
        return;
    SectionHead(
        list, L::T("Лучшие третьи места"),
        {.note = L::F("проходят {0} из {1}", cup.advanceBestThirds, thirds.size()), .band = true});
    Element& table = NationTable(list);
    table.AddClass("nations--thirds");
    int place = 0;
    for (const CupService::ThirdPlace& third : thirds) {
        ++place;
        const bool through = place <= cup.advanceBestThirds;
        AddNation(table, career, *third.group, third.row, place,
                  through ? Zone::Europe : Zone::Relegation,
                  place == cup.advanceBestThirds ? Cut::Zone : Cut::None);
    }
}

void AddGroupStage(Element& list, const Career& career, const CupState& cup) {
    const auto isHome = [&](const LeagueState& group) {
        return Contains(group.clubIds, career.state.countryId);
    };
    const LeagueState* home = FirstOf(cup.groups, isHome);
    if (home) {
        AddHomeGroup(list, career, cup, *home);
        AddHomeMatches(list, career, cup, *home);
        AddBestThirds(list, career, cup);
    }
    int number = 0;
    for (const LeagueState& group : cup.groups) {
        ++number;
        if (&group != home)
            CupParts::AddLeaders(list, career.World(), group, number, ThroughIn(cup));
    }
}

void AddTournament(ScrollView& list, const Career& career, const CupState& cup,
                   const BracketFold& fold) {
    AddBand(list, career, WorldContext::NationCupTitle(&cup),
            cup.finished       ? L::F("чемпион: {0}", career.World().ClubName(cup.winnerId))
            : cup.inGroupStage ? std::string(L::T("групповой этап"))
                               : CupService::StageName(&cup));
    if (cup.inGroupStage && !cup.groups.empty()) return AddGroupStage(list, career, cup);
    CupParts::AddBracket(list, career.World(), cup, career.state.countryId, fold);
    if (!cup.groups.empty())
        AddGroupStage(Fold(list, L::T("Групповой этап")).Content(), career, cup);
}

// ---- The nations league ----

// The first of a group who go on to the final four, or a league up.
int GoOn(const NationsLeagueService::GroupKey& key) {
    if (key.confederation != Confederation::Concacaf) return 1;
    if (key.tier == 0) return 2;
    return key.group < 2 ? 1 : 0;  // the league above has no more groups
}

std::string LeagueRule(const NationsLeagueService::GroupKey& key) {
    const bool concacaf = key.confederation == Confederation::Concacaf;
    constexpr int kLowest = 3;
    if (key.tier > 0)
        return L::T(concacaf ? "В лигу выше поднимаются победители групп 1 и 2."
                    : key.tier == kLowest
                        ? "Победитель группы поднимается в лигу выше."
                        : "Победитель группы поднимается в лигу выше, худшие из последних мест — в "
                          "лигу ниже.");
    return L::T(
        concacaf ? "Первые два места — в финал четырёх в ноябре, худшие из последних мест — вниз."
                 : "Победители групп — в финал четырёх в ноябре, худшие из последних мест — "
                   "вниз.");
}

void AddFinalFour(Element& list, const Career& career, const NationsLeagueService::GroupKey& key) {
    const CupState* cup =
        NationsLeagueService::CupOf(career.data.world, key.confederation, key.edition);
    if (!cup) return;
    const WorldContext world = career.World();
    AddBand(list, career,
            L::F("{0} · ФИНАЛ ЧЕТЫРЁХ", NationsLeagueService::Name(key.confederation)),
            cup->finished ? L::F("победитель: {0}", world.ClubName(cup->winnerId)) : "");
    for (const auto* ties : {&cup->history, &cup->ties})
        for (const CupTie& tie : *ties)
            CupParts::AddTie(list, world, tie, career.state.countryId,
                             cup->finished && &tie == &cup->history.back());
}

// Between two editions the last one can still be read.
bool AddNationsLeague(Element& list, const Career& career) {
    using namespace NationsLeagueService;
    const int season = career.state.season;
    const int edition = IsEditionSeason(season) ? season : season - 1;
    if (!IsEditionSeason(edition)) return false;
    const LeagueState* group = GroupOfCountry(career.data.world, career.state.countryId, edition);
    const auto key = group ? ParseGroup(group->leagueId) : std::nullopt;
    if (!key) return false;
    AddBand(list, career,
            L::F("{0} · {1}, ГРУППА {2}", Name(key->confederation), TierName(key->tier),
                 key->group + 1),
            group->round < GroupMatchdays
                ? L::F("сыграно {0} из {1} туров", group->round, GroupMatchdays)
                : L::T("общий этап сыгран") +
                      (edition < season ? " · " + SeasonService::SeasonLabel(edition) : ""));
    AddGroup(list, career, *group, GoOn(*key));
    Explain(list, LeagueRule(*key));
    AddFinalFour(list, career, *key);
    return true;
}

// ---- Qualifying ----

struct Campaign {
    const NationsService::TournamentDef& def;
    int finals;  // the season that ends before them
    const LeagueState& group;
    int places, groups;  // of his confederation
};

std::vector<Campaign> CampaignsOf(const Career& career, const CountryDef& home) {
    const int season = career.state.season;
    const auto ofHisConfederation = [&](const LeagueState* table) {
        const CountryDef* country = table->clubIds.empty()
                                        ? nullptr
                                        : career.content.world.FindCountry(table->clubIds.front());
        return country && country->confederation == home.confederation;
    };
    std::vector<Campaign> campaigns;
    for (const NationsService::TournamentDef& def : NationsService::All())
        for (const int finals : {season, season + 1}) {
            if (!def.hasQualifying || !NationalCampaigns::FinalsIn(def, finals)) continue;
            const NationsService::Tables tables =
                NationalCampaigns::TablesOf(career.data.world, def, finals, season);
            const LeagueState* group = NationalCampaigns::GroupOf(tables, home.id);
            if (!group) continue;
            const int drawnFrom =
                def.scope.empty() ? static_cast<int>(NationsService::ConfederationsOf(def).size())
                                  : 1;
            campaigns.push_back({def, finals, *group,
                                 NationsService::SlotsFor(def, home.confederation, drawnFrom),
                                 static_cast<int>(std::count_if(tables.begin(), tables.end(),
                                                                ofHisConfederation))});
        }
    return campaigns;
}

// Not every group may send somebody. Where the places come out even nobody else goes, unless the
// next best still play for the World Cup.
const char* WayThrough(int sure, const Campaign& campaign) {
    if (sure < 1) return "Путёвок у {0}: {1}, групп {2}. Кто поедет, определит сравнение групп.";
    if (sure * campaign.groups == campaign.places && !campaign.def.scope.empty())
        return "Путёвок у {0}: {1}, групп {2}. Полосой отмечены места, которые проходят наверняка.";
    return "Путёвок у {0}: {1}, групп {2}. Полосой отмечены места, которые проходят наверняка; "
           "остальных определит сравнение групп.";
}

void AddCampaign(Element& list, const Career& career, const CountryDef& home,
                 const Campaign& campaign) {
    const LeagueState& group = campaign.group;
    const int days = NationalCampaigns::MatchdaysOf(group);
    const int sure = campaign.groups > 0 ? campaign.places / campaign.groups : 0;
    const bool through = LeagueService::PositionOf(career.World(), group, home.id) <= sure;
    AddBand(
        list, career,
        L::F("ОТБОР · {0} {1}", NamePackService::Resolve(campaign.def.id, campaign.def.displayName),
             NationsService::FinalsYear(campaign.finals)),
        group.round < days
            ? L::F("сыграно {0} из {1} игровых дней", group.round, days)
            : L::T("отбор сыгран") + (through ? " · " + L::T("путёвка есть") : std::string()));
    AddGroup(list, career, group, sure);
    Explain(list, L::F(WayThrough(sure, campaign), Confederations::Name(home.confederation),
                       campaign.places, campaign.groups));
}

}  // namespace

bool AddNationalTournaments(ScrollView& list, const Career& career, const BracketFold& fold) {
    for (const bool his : {true, false})  // that of his country comes first
        for (const CupState& cup : career.data.world.nationCups)
            if (CupParts::TookPart(cup, career.state.countryId) == his)
                AddTournament(list, career, cup, fold);
    return !career.data.world.nationCups.empty();
}

// Last year's league stands above what his country plays for now: the list opens on the latter.
static void OpenBelowLastYear(ScrollView& list, const Career& career) {
    if (NationsLeagueService::IsEditionSeason(career.state.season)) return;
    list.After(0, [&list, running = list.Children().size()] {
        if (list.Offset().y <= 0 && running < list.Children().size())
            list.ScrollToTop(*list.Children()[running]);
    });
}

void NationalView::FillQualifying(ScrollView& list, const Career& career) {
    const CountryDef& home = *GameFlow::HomeCountry(career);
    const bool league = AddNationsLeague(list, career);
    if (league) OpenBelowLastYear(list, career);
    const std::vector<Campaign> campaigns = CampaignsOf(career, home);
    for (const Campaign& campaign : campaigns)
        AddCampaign(list, career, home, campaign);
    if (!league && campaigns.empty())
        Empty(list, L::T("Отбора сейчас нет"),
              L::T("Сейчас у сборной нет активной отборочной группы. Финальные турниры — в "
                   "соседнем разделе."));
}
