#include "World/ClubDossierService.h"

#include <algorithm>
#include <map>

#include "Context/ClubRating.h"
#include "Context/WorldContext.h"
#include "Core/L.h"
#include "Core/Money.h"
#include "Core/Plural.h"
#include "Platform/Lists.h"
#include "Records/SaveData.h"
#include "Season/LeagueService.h"
#include "World/ClubFinanceService.h"
#include "World/ClubFortuneService.h"
#include "World/PeopleMemory.h"
#include "World/ScorerService.h"
#include "World/WorldPlayerCard.h"

namespace ClubDossierService {

namespace {

class Builder {
public:
    Builder(const WorldContext& ctx, const SaveData& save, ClubDossier& dossier)
        : ctx(ctx),
          world(*ctx.world),
          career(save.career),
          retired(save.player.retired),
          dossier(dossier) {}

    void Build() {
        dossier.name = ctx.ClubName(dossier.clubId);
        dossier.living = world.livingPlayers;
        dossier.strength = ClubRating::Value(ctx.Strength(dossier.clubId));
        AddLeague();
        AddFortune();
        AddSquad();
        AddTies();
        AddTransfers();
    }

private:
    void AddLeague() {
        const LeagueState* division = ctx.DivisionOfClub(dossier.clubId);
        if (division) dossier.leagueLine = ctx.DivisionName(division->leagueId);
        if (dossier.leagueLine.empty()) dossier.leagueLine = ctx.CountryName(dossier.clubId);
        if (!division) return;
        const LeagueService::Table table = LeagueService::SortedTable(ctx, *division);
        for (size_t place = 0; place < table.size(); ++place) {
            if (table[place].clubId != dossier.clubId) continue;
            dossier.place = static_cast<int>(place) + 1;
            dossier.points = table[place].points;
            dossier.played = table[place].played;
            return;
        }
    }

    void AddFortune() {
        for (const ClubFortune& fortune : world.clubFortunes)
            if (fortune.clubId == dossier.clubId && fortune.season == career.season)
                dossier.eventLine = ClubFortuneService::Line(fortune.kind, dossier.name);
        dossier.financeLine = ClubFinanceService::DossierLine(ctx, dossier.clubId);
    }

    void AddSquad() {
        for (const ScorerState* player : ScorerService::SquadOf(world, dossier.clubId)) {
            const std::string former = player->trail.substr(player->trail.rfind(';') + 1);
            dossier.squad.push_back(
                {player->id, player->name, std::string(WorldPlayerCard::RoleOf(player->share)),
                 former.empty() ? former : ctx.ClubName(former), player->age, player->ovr});
        }
    }

    void AddTies() {
        const std::string& club = dossier.clubId;
        const auto seasons =
            (!retired && Contains(career.clubsBefore, club)) +
            std::count_if(career.history.begin(), career.history.end(),
                          [&](const SeasonRecord& season) { return season.With(club); });
        if (seasons > 0)
            dossier.ties.push_back(L::F("Ты играл здесь: {0}.", Plural::Seasons(seasons)));
        AddPeople(PeopleMemory::FormerRivals(career, world, club),
                  "{0} — твой бывший конкурент за место в «{1}».");
        AddPeople(PeopleMemory::FormerTeammates(career, world, club),
                  "{0} — вы вместе играли в клубе «{1}».");
        AddPeople(PeopleMemory::NationalPartners(career, world, club),
                  "{0} — твой партнёр по сборной.");
        const FatherRecord& father = career.father;
        if (father.key > 0 && Contains(father.clubIds, club))
            dossier.ties.push_back(L::F(
                father.pupil ? "Здесь играл твой учитель — {0}." : "Здесь играл твой отец — {0}.",
                father.name));
    }

    // Whom he has found at his club again isn't of the past.
    void AddPeople(const PeopleMemory::Known& people, const char* text) {
        const bool isBack = dossier.clubId == career.clubId && !retired;
        for (const auto& [name, club] : std::map(people.begin(), people.end()))
            if (!isBack || club != career.clubId)
                dossier.ties.push_back(L::F(text, name, ctx.ClubName(club)));
    }

    void AddTransfers() {
        const TransferWindowState& window = world.window;
        const bool dated = window.kind != 0;
        AddTransfers(dated && !window.summerLog.empty() ? window.summerLog
                                                        : world.transfersThisSummer);
        AddTransfers(dated ? window.winterLog : world.transfersThisWinter);
    }

    void AddTransfers(const std::vector<TransferRecord>& moves) {
        const auto add = [&](const char* text, const TransferRecord& move,
                             const std::string& other) {
            dossier.transfers.push_back(
                L::F(text, move.name, ctx.ClubName(other), Money::Format(move.fee)));
        };
        for (const TransferRecord& move : moves) {
            if (move.toClubId == dossier.clubId)
                add("Пришёл {0} из «{1}» за {2}.", move, move.fromClubId);
            else if (move.fromClubId == dossier.clubId)
                add("Ушёл {0} в «{1}» за {2}.", move, move.toClubId);
        }
    }

    const WorldContext& ctx;
    WorldState& world;
    const CareerState& career;
    const bool retired;
    ClubDossier& dossier;
};

}  // namespace

ClubDossier Build(const WorldContext& ctx, const SaveData& save, const std::string& clubId) {
    ClubDossier dossier;
    dossier.clubId = clubId;
    if (!clubId.empty()) Builder(ctx, save, dossier).Build();
    return dossier;
}

}  // namespace ClubDossierService
