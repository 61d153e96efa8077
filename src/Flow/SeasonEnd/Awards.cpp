#include "Flow/SeasonEnd/Awards.h"

#include "Core/L.h"
#include "Flow/Career.h"
#include "Platform/Lists.h"
#include "Season/CupService.h"
#include "Season/LeagueService.h"
#include "Season/QualificationService.h"
#include "Season/SeasonService.h"

namespace GameFlow {

// ---- Cups ----

std::string EuroLineFor(const Career& career, const std::string& clubId) {
    const WorldState& world = career.data.world;
    const EuroSlot* slot = QualificationService::SlotOf(world, clubId);
    // A cup that is full hands clubs down to the next one, and one that isn't needs no qualifying.
    const CupState* cup = FirstOf(world.cups, [&](const CupState& one) {
        return CupService::KindOf(one) == CupKind::Continental && CupService::IsInCup(&one, clubId);
    });
    if (!slot || !cup) return L::T("В континентальные турниры клуб не отобрался.");
    const bool direct = !cup->started            ? slot->direct && cup->cupId == slot->cupId
                        : cup->inQualifyingRound ? Contains(cup->directQualified, clubId)
                                                 : true;
    std::string reason = QualificationService::ReasonText(*slot);
    if (QualificationService::SlotsMarked(world))
        reason += ", " + L::T(direct ? "сразу в основной этап" : "через квалификацию");
    return L::F("В следующем сезоне клуб играет в континентальном турнире: {0} ({1}).",
                WorldContext::CupName(cup), reason);
}

// ---- The world ----

std::vector<WorldTitle> CollectWorldTitles(const Career& career, const SeasonRecord& record) {
    constexpr int kGreatCountry = 5;  // whose champion everybody knows
    const WorldContext ctx = career.World();
    std::vector<WorldTitle> titles;
    const auto add = [&](std::string label, const std::string& winnerId, int kind, bool own) {
        titles.push_back({std::move(label), ctx.ClubName(winnerId), winnerId, kind, own});
    };
    const auto champion = [&](const CountryDef& country, bool own) {
        if (!country.HasLeagues()) return;
        const auto divisions =
            SeasonService::TierStates(std::as_const(career.data.world), country.Division(0));
        const LeagueService::Table table = LeagueService::CombinedStageTable(ctx, divisions);
        if (!table.empty()) add(WorldContext::CountryName(&country), table.front().clubId, 0, own);
    };
    const CountryDef* home = ctx.CountryOfClub(record.clubId);
    if (home) champion(*home, true);
    for (const CountryDef& country : career.content.world.countries)
        if (&country != home && country.prestige >= kGreatCountry) champion(country, false);
    for (const CupState& cup : career.data.world.cups)
        if (cup.finished && !cup.winnerId.empty() && cup.countryId.empty())
            add(WorldContext::CupName(&cup), cup.winnerId, 1, false);
    for (const CupState& cup : career.data.world.nationCups)
        if (cup.finished && !cup.winnerId.empty())
            add(WorldContext::CupName(&cup), cup.winnerId, 2, false);
    if (!record.ballonDorTop.empty()) {
        const AwardCandidate& best = record.ballonDorTop.front();
        titles.push_back(
            {L::T("Золотой мяч"),
             best.isPlayer ? best.name : L::F("{0} («{1}»)", best.name, ctx.ClubName(best.clubId)),
             "", 3, best.isPlayer});
    }
    return titles;
}

}  // namespace GameFlow
