#include "World/NamePackTemplate.h"

#include <unordered_map>
#include <vector>

#include "Core/L.h"
#include "Data/NamePackService.h"
#include "Data/WorldDef.h"
#include "Platform/Files.h"
#include "Platform/Json.h"
#include "Platform/Log.h"
#include "Platform/Text.h"
#include "Season/CupService.h"
#include "Season/NationsService.h"
#include "Season/QualificationService.h"
#include "Season/SuperCupService.h"

namespace NamePackTemplate {

namespace {

struct PackFile {
    std::string name;
    std::vector<Entry> entries;
    RECORD(PackFile, name, entries)
};

void AddCountry(const CountryDef& country, std::vector<Entry>& entries) {
    const std::string& id = country.id;
    entries.push_back({id, country.displayName, ""});
    entries.push_back({id + "_nt", country.nationalTeamName, Text::Upper(id)});
    if (!country.HasLeagues()) return;
    const std::string shown = L::T(country.displayName);
    entries.push_back({CupService::NationalCupId(id), L::F("Кубок страны: {0}", shown), ""});
    if (CupService::HoldsLeagueCup(id))
        entries.push_back({CupService::LeagueCupId(id), L::F("Кубок лиги: {0}", shown), ""});
    if (SuperCupService::FormatOf(id).exists)
        entries.push_back({SuperCupService::CupId(id), L::F("Суперкубок страны: {0}", shown), ""});
    for (const LeagueDef& league : country.divisions) {
        entries.push_back({league.id, league.displayName, ""});
        for (const ClubEntry& club : league.clubs)
            entries.push_back({club.id, club.clubName, club.shortName});
    }
}

std::vector<Entry> NamesOf(const WorldDef& world) {
    std::vector<Entry> entries;
    for (const CountryDef& country : world.countries)
        AddCountry(country, entries);
    for (const auto& cup : QualificationService::Cups())
        entries.push_back({cup.id, cup.displayName, ""});
    for (const auto& tournament : NationsService::All())
        entries.push_back({tournament.id, tournament.displayName, ""});
    return entries;
}

// The file is the player's own work by now. One that cannot be read is put aside.
void KeepOwnNames(std::vector<Entry>& entries) {
    const std::optional<std::string> text = Files::Read(FilePath());
    if (!text) return;
    PackFile earlier;
    if (!ReadJson(*text, earlier)) {
        Files::Move(FilePath(), FilePath() + ".broken");
        return;
    }
    std::unordered_map<std::string_view, const Entry*> own;
    for (const Entry& entry : earlier.entries)
        own[entry.id] = &entry;
    for (Entry& entry : entries) {
        const auto found = own.find(entry.id);
        if (found == own.end()) continue;
        if (!found->second->name.empty()) entry.name = found->second->name;
        if (!found->second->shortName.empty()) entry.shortName = found->second->shortName;
    }
}

std::string Line(const Entry& entry) {
    std::string line = "    {\"id\": " + Quote(entry.id) + ", \"name\": " + Quote(entry.name);
    if (!entry.shortName.empty()) line += ", \"shortName\": " + Quote(entry.shortName);
    return line + "}";
}

}  // namespace

std::string FilePath() {
    return NamePackService::FolderPath() + "/" + std::string(FileName);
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

int Write(const WorldDef* world) {
    if (!world) return 0;
    std::vector<Entry> entries = NamesOf(*world);
    KeepOwnNames(entries);

    std::string text = "{\n";
    text += "  " + L::T("\"name\": \"Все названия игры. Правь поля name и shortName.\",") + "\n";
    text += "  \"entries\": [\n";
    for (const Entry& entry : entries)
        text += Line(entry) + (&entry == &entries.back() ? "\n" : ",\n");
    text += "  ]\n}\n";
    const std::string temporary = FilePath() + ".tmp";  // a full storage costs no one his names
    if (!Files::MakeFolder(NamePackService::FolderPath()) || !Files::Write(temporary, text) ||
        !Files::Move(temporary, FilePath())) {
        Log::Error("[NamePackTemplate] Не удалось записать файл: " + FilePath());
        return 0;
    }
    return static_cast<int>(entries.size());
}

}  // namespace NamePackTemplate
