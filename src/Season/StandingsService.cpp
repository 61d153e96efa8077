#include "Season/StandingsService.h"

#include <algorithm>

#include "Core/L.h"
#include "Data/NamePackService.h"
#include "Platform/Rounding.h"
#include "Records/Cup.h"
#include "Records/League.h"
#include "Season/ContinentalCups.h"
#include "Season/LeagueService.h"
#include "Season/PlayoffService.h"
#include "Season/QualificationService.h"

namespace StandingsService {

using Marks = std::unordered_map<std::string, Zone>;

static void MarkTop(Marks& marks, const WorldContext& ctx, const CountryDef& country,
                    const std::vector<const LeagueState*>& divisions,
                    const LeagueService::Table& table) {
    const LeagueService::Table stage = LeagueService::CombinedStageTable(ctx, divisions);
    marks[(stage.empty() ? table : stage)[0].clubId] = Zone::Champion;
    std::vector<EuroSlot> places = QualificationService::PlacesOf(ctx, country, false);
    QualificationService::AddTitleHolders(ctx, places);
    for (const EuroSlot& place : places)
        marks.try_emplace(place.clubId,
                          EuropeZone(QualificationService::FindCup(place.cupId)->tier));
}

static void MarkPromotion(Marks& marks, const CountryDef& country, int boundary, bool real,
                          const LeagueService::Table& table) {
    const int rows = static_cast<int>(table.size());
    const int direct = std::min(PlayoffService::AutomaticPromotions(&country, boundary, real),
                                std::max(0, country.swapSlots));
    for (int i = 0; i < std::min(direct, rows); ++i)
        marks[table[static_cast<size_t>(i)].clubId] = Zone::Promotion;
    if (!PlayoffService::HappensAt(&country, boundary, real)) return;
    const int end = direct + PlayoffService::LowerEntrants(country, boundary, real);
    const std::string through = PlayoffService::DirectPromotion(&country, boundary, real, table);
    for (int i = std::max(0, direct); i < std::min(end, rows); ++i) {
        const std::string& club = table[static_cast<size_t>(i)].clubId;
        marks[club] = club == through ? Zone::Promotion : Zone::PromotionPlayoff;
    }
}

static void MarkRelegation(Marks& marks, const CountryDef& country, int tier, bool real,
                           const LeagueService::Table& table) {
    const int rows = static_cast<int>(table.size()), down = std::max(0, country.swapSlots);
    for (int i = 0; i < std::min(down, rows); ++i)
        marks.try_emplace(table[static_cast<size_t>(rows - 1 - i)].clubId, Zone::Relegation);
    if (rows > down && PlayoffService::HappensAt(&country, tier, real) &&
        PlayoffService::FormatAt(country, tier, real) == PlayoffFormat::CrossDivision)
        marks.try_emplace(table[static_cast<size_t>(rows - 1 - down)].clubId,
                          Zone::RelegationPlayoff);
}

Marks Zones(const WorldContext& ctx, const CountryDef* country,
            const std::vector<const LeagueState*>& divisions, int tier, bool real) {
    Marks marks;
    if (!country || divisions.empty()) return marks;
    const LeagueService::Table table = LeagueService::CombinedTable(ctx, divisions);
    if (table.empty()) return marks;
    // First: whoever wins a cup may go down all the same.
    if (tier < country->Count() - 1) MarkRelegation(marks, *country, tier, real, table);
    if (tier == 0)
        MarkTop(marks, ctx, *country, divisions, table);
    else
        MarkPromotion(marks, *country, tier - 1, real, table);
    return marks;
}

Zone EuropeZone(int cupTier) {
    if (cupTier <= 0) return Zone::Europe;
    return cupTier == 1 ? Zone::EuropeSecond : Zone::EuropeThird;
}

std::string CupName(const CountryDef* country, int cupTier) {
    if (country) {
        const auto& cups = QualificationService::CupsOf(country->confederation);
        if (!cups.empty()) {
            const auto& cup = cups[static_cast<size_t>(
                std::clamp(cupTier, 0, static_cast<int>(cups.size()) - 1))];
            return NamePackService::Resolve(cup.id, cup.displayName);
        }
    }
    return L::T("Континентальный кубок");
}

std::string ZoneLabel(Zone zone, const CountryDef* country) {
    switch (zone) {
        case Zone::Champion:
            return L::T("Чемпион");
        case Zone::Europe:
            return CupName(country, 0);
        case Zone::EuropeSecond:
            return CupName(country, 1);
        case Zone::EuropeThird:
            return CupName(country, 2);
        case Zone::Promotion:
            return L::T("Повышение");
        case Zone::Relegation:
            return L::T("Вылет");
        case Zone::PromotionPlayoff:
            return L::T("Стыки за повышение");
        case Zone::RelegationPlayoff:
            return L::T("Стыки за сохранение места");
        default:
            return {};
    }
}

std::vector<Result> Form(const LeagueState* division, const std::string& clubId, int length) {
    std::vector<Result> form;
    if (!division || clubId.empty() || length < 1) return form;
    const auto played = LeagueService::PlayedBy(*division, clubId);
    const size_t skipped = played.size() - std::min(played.size(), static_cast<size_t>(length));
    for (size_t i = skipped; i < played.size(); ++i) {
        const int outcome = played[i]->Of(clubId).Outcome();
        form.push_back(outcome > 0 ? Result::Win : outcome < 0 ? Result::Loss : Result::Draw);
    }
    return form;
}

std::string Stage::Name() const {
    if (count != 2) return L::F("ТУРНИР {0} ИЗ {1}", stage, count);
    return L::T(stage == 1 ? "АПЕРТУРА" : "КЛАУСУРА");
}

Stage StageInfo(const LeagueState* division) {
    if (!division || division->stageSplitRound < 1) return {};
    const double rounds = LeagueService::RoundsPerSeason(*division);
    const int count = std::max(1, RoundToInt(rounds / division->stageSplitRound));
    return {std::min(static_cast<int>(division->stageChampionIds.size()) + 1, count), count};
}

}  // namespace StandingsService
