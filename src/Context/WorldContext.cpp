#include "Context/WorldContext.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Context/ClubRating.h"
#include "Context/LeagueIds.h"
#include "Core/L.h"
#include "Data/CrestPackService.h"
#include "Data/NamePackService.h"
#include "Data/WorldDef.h"
#include "Platform/Lists.h"
#include "Platform/Text.h"
#include "Platform/Toolkit/Geometry.h"
#include "Records/World.h"

// ---- Names ----

std::string WorldContext::NationalTeamName(const CountryDef* country) {
    if (!country) return {};
    return NamePackService::Resolve(country->id + "_nt", country->nationalTeamName.empty()
                                                             ? country->displayName
                                                             : country->nationalTeamName);
}

std::string WorldContext::ClubName(const std::string& clubId) const {
    const ClubEntry* club = def->TryGetClub(clubId);
    if (!club)
        if (const CountryDef* country = def->FindCountry(clubId)) return NationalTeamName(country);
    return NamePackService::Resolve(clubId,
                                    club && !club->clubName.empty() ? club->clubName : clubId);
}

std::string WorldContext::ClubShortName(const std::string& clubId) const {
    const ClubEntry* club = def->TryGetClub(clubId);
    if (!club && def->FindCountry(clubId))
        return NamePackService::ResolveShort(clubId + "_nt", Text::Upper(clubId));
    if (!club) return NamePackService::ResolveShort(clubId, clubId);
    const std::string& name = club->shortName.empty() ? club->clubName : club->shortName;
    return NamePackService::ResolveShort(clubId, name.empty() ? clubId : name);
}

ClubIdentity WorldContext::ClubCrest(const std::string& clubId) const {
    ClubIdentity look = def->CrestOf(clubId);
    Rgba primary, secondary;
    if (CrestPackService::TryGetPalette(clubId, primary, secondary)) {
        look.primary = {primary.r, primary.g, primary.b, primary.a};
        look.secondary = {secondary.r, secondary.g, secondary.b, secondary.a};
    }
    return look;
}
const CrestFigureLibrary& WorldContext::CrestFigures() const {
    return def->crestFigures;
}

const CountryDef* WorldContext::CountryOfClub(const std::string& clubId) const {
    return def->CountryOfClub(clubId);
}
bool WorldContext::InEurope(const std::string& clubId) const {
    const CountryDef* country = CountryOfClub(clubId);
    return country && country->confederation == Confederation::Uefa;
}
std::string WorldContext::CountryName(const std::string& clubId) const {
    return CountryName(CountryOfClub(clubId));
}
std::string WorldContext::CountryName(const CountryDef* country) {
    return country ? NamePackService::Resolve(country->id, country->displayName) : "";
}

// "Кубок страны: Англия" is saved as one text, but each half has its own translation. On a cup a
// country may be called otherwise: the Turkish Cup.
static std::string CupTitle(std::string_view saved) {
    const size_t colon = saved.find(": ");
    if (colon == saved.npos) return L::T(saved);
    const std::string kind(saved.substr(0, colon + 2));
    return L::F(kind + "{0}", L::C("кубок", saved.substr(colon + 2)));
}

std::string WorldContext::CupName(const CupState* cup) {
    return cup ? NamePackService::Resolve(cup->cupId, CupTitle(cup->displayName)) : std::string();
}

// The finals are played in the summer after the season.
std::string WorldContext::NationCupTitle(const CupState* cup) {
    if (!cup || cup->season < 1) return CupName(cup);
    return CupName(cup) + " " + std::to_string(SeasonService::Year(cup->season) + 1);
}

std::string WorldContext::DivisionName(const std::string& leagueId) const {
    const std::string base = SeasonService::BaseLeagueId(leagueId);
    const LeagueDef* league = def->FindLeague(base);
    if (!league) return leagueId;
    const std::string name = NamePackService::Resolve(base, league->displayName);
    const std::string shown = name + SeasonService::ZoneSuffix(leagueId);
    // The game's own names tell their country already.
    const CountryDef* country =
        name == L::T(league->displayName) ? nullptr : def->CountryOfLeague(base);
    return country ? shown + ", " + CountryName(country) : shown;
}

// ---- Places ----

LeagueState* WorldContext::DivisionOfClub(const std::string& clubId) const {
    auto& known = world->cache->divisionOfClub;
    const auto plays = [&](int index) {
        return Contains(world->divisions[static_cast<size_t>(index)].clubIds, clubId);
    };
    const auto count = static_cast<int>(world->divisions.size());
    const auto found = known.find(clubId);
    if (found != known.end() && found->second < count && plays(found->second))
        return &world->divisions[static_cast<size_t>(found->second)];
    for (int index = 0; index < count; ++index) {
        if (!plays(index)) continue;
        known[clubId] = index;
        return &world->divisions[static_cast<size_t>(index)];
    }
    known.erase(clubId);
    return nullptr;
}

bool WorldContext::IsDerby(const std::string& clubId, const std::string& opponentId) const {
    return !opponentId.empty() && opponentId != clubId &&
           ClubRivalry::DerbyRivalOf(*def, clubId) == opponentId;
}

// ---- Strength ----

float WorldContext::NationalStrength(const CountryDef* country) {
    if (!country) return 60;
    return country->nationalStrength > 0 ? country->nationalStrength
                                         : 50.0f + 6.0f * static_cast<float>(country->prestige);
}

float WorldContext::Strength(const std::string& clubId) const {
    const ClubEntry* club = def->TryGetClub(clubId);
    return club ? club->strength + FormDelta(clubId) : NationalStrength(def->FindCountry(clubId));
}

std::vector<std::string> WorldContext::StrongestFirst(std::vector<std::string> clubIds) const {
    std::vector<std::pair<float, std::string>> clubs;
    clubs.reserve(clubIds.size());
    for (std::string& id : clubIds)
        clubs.emplace_back(Strength(id), std::move(id));
    std::stable_sort(clubs.begin(), clubs.end(),
                     [](const auto& a, const auto& b) { return a.first > b.first; });
    std::transform(clubs.begin(), clubs.end(), clubIds.begin(),
                   [](auto& club) { return std::move(club.second); });
    return clubIds;
}

ClubForm* WorldContext::FindForm(const std::string& clubId) const {
    return world->cache->clubFormIndex.Find(world->clubForm, clubId);
}

float WorldContext::FormDelta(const std::string& clubId) const {
    const ClubForm* form = FindForm(clubId);
    return form ? form->strengthDelta : 0;
}

void WorldContext::SetFormDelta(const std::string& clubId, float value) const {
    if (clubId.empty()) return;
    if (ClubForm* form = FindForm(clubId))
        form->strengthDelta = value;
    else if (std::fabs(value) >= 0.01f)
        world->clubForm.push_back({clubId, value});
}

void WorldContext::AddFormDelta(const std::string& clubId, float delta, float limit) const {
    ClubForm* form = FindForm(clubId);
    if (!form) form = &world->clubForm.push_back({clubId, 0});
    form->strengthDelta = std::clamp(form->strengthDelta + delta, -limit, limit);
}
