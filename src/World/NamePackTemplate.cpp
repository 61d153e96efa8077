#include "World/NamePackTemplate.h"

#include <fmt/format.h>

#include "Core/L.h"
#include "Data/WorldDef.h"
#include "Platform/Json.h"
#include "Platform/Text.h"
#include "Season/ContinentalCups.h"
#include "Season/CupService.h"
#include "Season/NationsService.h"
#include "Season/SuperCupFormat.h"

namespace NamePackTemplate {

namespace {

void AddCountry(const CountryDef& country, Names& names) {
    const std::string& id = country.id;
    names.push_back({id, L::T(country.displayName), ""});
    names.push_back({id + "_nt", L::T(country.nationalTeamName), Text::Upper(id)});
    if (!country.HasLeagues()) return;
    const std::string onCups = L::C("кубок", country.displayName);
    names.push_back({CupService::NationalCupId(id), L::F("Кубок страны: {0}", onCups), ""});
    if (country.leagueCup)
        names.push_back({CupService::LeagueCupId(id), L::F("Кубок лиги: {0}", onCups), ""});
    if (country.superCup.exists)
        names.push_back({SuperCupService::CupId(id), L::F("Суперкубок страны: {0}", onCups), ""});
    for (const LeagueDef& league : country.divisions) {
        names.push_back({league.id, L::T(league.displayName), ""});
        for (const ClubEntry& club : league.clubs)
            names.push_back({club.id, L::T(club.clubName), club.shortName});
    }
}

std::string Line(const NamePackService::NameEntry& entry) {
    std::string line = "    {\"id\": " + Quote(entry.id) + ", \"name\": " + Quote(entry.name);
    if (!entry.shortName.empty()) line += ", \"shortName\": " + Quote(entry.shortName);
    return line + "}";
}

}  // namespace

Names OwnNames(const WorldDef& world) {
    Names names;
    for (const CountryDef& country : world.countries)
        AddCountry(country, names);
    for (const auto& cup : QualificationService::Cups())
        names.push_back({cup.id, L::T(cup.displayName), ""});
    for (const auto& tournament : NationsService::All())
        names.push_back({tournament.id, L::T(tournament.displayName), ""});
    return names;
}

std::string Quote(std::string_view text) {
    std::string quoted = "\"";
    for (const char c : text) {
        if (c == '\t') {
            quoted += "\\t";
        } else if (c == '\n') {
            quoted += "\\n";
        } else if (c == '\r') {
            quoted += "\\r";
        } else {
            if (c == '"' || c == '\\') quoted += '\\';
            quoted += c;
        }
    }
    return quoted + "\"";
}

static std::string TitleLine() {
    return L::T("\"name\": \"Все названия игры. Правь поля name и shortName.\",");
}

std::string Title() {
    NamePackService::PackFile pack;
    ReadJson("{" + TitleLine() + "\"entries\":[]}", pack);
    return pack.name;
}

std::string Write(const Names& own) {
    std::string text = "{\n";
    text += "  " + TitleLine() + "\n";
    text += "  \"entries\": [\n";
    for (const auto& [id, name, shortName] : own)
        text += Line({id, NamePackService::Resolve(id, name),
                      NamePackService::ResolveShort(id, shortName)}) +
                (id == own.back().id ? "\n" : ",\n");
    return text + "  ]\n}\n";
}

std::string WriteCrestList(const WorldDef& world) {
    std::string text = "{\n  \"entries\": [\n";
    const auto add = [&](const std::string& id, std::string_view name) {
        text += fmt::format("    {{\"id\": {}, \"file\": {}, \"name\": {}}},\n", Quote(id),
                            Quote(id + ".png"), Quote(NamePackService::Resolve(id, name)));
    };
    for (const CountryDef& country : world.countries) {
        add(country.id, country.displayName);
        for (const LeagueDef& league : country.divisions)
            for (const ClubEntry& club : league.clubs)
                add(club.id, club.clubName);
    }
    text.erase(text.rfind(','), 1);
    return text + "  ]\n}\n";
}

}  // namespace NamePackTemplate
