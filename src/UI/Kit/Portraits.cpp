#include "UI/Kit/Portraits.h"

#include <fmt/format.h>

#include <algorithm>

#include "Context/WorldContext.h"
#include "Data/WorldDef.h"
#include "Platform/Hash.h"
#include "Platform/Random.h"
#include "Platform/Text.h"
#include "Records/Hero.h"
#include "Records/Life.h"
#include "Records/People.h"
#include "UI/Art/Faces/Cast.h"
#include "UI/Art/Icons.h"
#include "World/WorldPlayerCard.h"

namespace {

struct Region {
    std::vector<int> faces;
    std::vector<std::string_view> countries;
};

const Region kRegions[] = {
    {{8, 22, 31},
     {"jpn", "kor", "chn", "prk", "vie", "tha", "idn", "mas", "hkg", "tpe", "phi", "sgp", "mya",
      "cam", "mng", "kgz"}},
    {{20, 31, 26}, {"ind", "ban", "nep", "mdv"}},
    {{20, 21, 26, 13, 17, 10},
     {"egy", "mar", "tun", "alg", "ksa", "qat", "uae", "irq", "irn", "jor", "bhr", "omn", "syr",
      "ple", "uzb", "kaz", "aze", "tur", "kuw", "lbn", "lby", "yem", "afg", "tjk", "tkm"}},
    {{3, 6, 12, 16, 18, 24, 30, 7, 27},
     {"nga", "sen", "gha", "civ", "cmr", "cod", "rsa", "ang", "zam", "mli", "bfa", "gui", "cpv",
      "gab", "uga", "moz", "ben", "bot", "com", "eqg", "eth", "gam", "ken", "mad", "mtn", "nam",
      "rwa", "sdn", "sle", "tan", "tog", "zim", "jam", "hai", "tri", "cuw", "sur", "grn", "guy"}},
    {{5, 15, 29, 21, 17, 9, 13, 7, 27, 3},
     {"bra", "arg", "uru", "col", "chi", "par", "ecu", "bol", "ven", "per", "mex", "crc", "pan",
      "hon", "gua", "slv", "nca", "cub", "dom"}},
    {{2, 5, 9, 15, 10, 17, 26, 29, 11},
     {"esp", "ita", "por", "gre", "cyp", "mlt", "alb", "kos", "mkd", "mne", "srb", "bih", "cro",
      "isr", "geo", "arm", "and", "smr", "gib"}},
    {{30, 12, 31, 16}, {"fij", "van", "sol", "ncl", "tah", "png", "asa", "cok", "sam", "tga"}},
};
const std::vector<int> kEuropeans = {1, 2, 4, 11, 14, 19, 23, 25, 28, 32, 9, 10};

void Show(Element& host, const std::string& person, const FaceLook& look = {}) {
    host.Clear();
    host.New<Face>(person, look);
}

// The list that a role's faces are in, by the letter of its people.
struct Staff {
    char letter;
    uint32_t count;
};
Staff StaffOf(PeopleRole role) {
    return role == PeopleRole::Agent      ? Staff{'a', 21}
           : role == PeopleRole::Marketer ? Staff{'m', 17}
                                          : Staff{'c', 24};
}

}  // namespace

uint32_t Portraits::PortraitHash(int playerId, std::string_view name) {
    constexpr uint32_t kPrime = 16777619;
    const uint32_t start = playerId > 0
                               ? (Hash::kFnvStart ^ static_cast<uint32_t>(playerId)) * kPrime
                               : Hash::kFnvStart;
    return Hash::Fnv1a(name, start);
}

const std::vector<int>& Portraits::FacesFor(std::string_view countryId) {
    for (const Region& region : kRegions)
        if (std::count(region.countries.begin(), region.countries.end(), countryId))
            return region.faces;
    return kEuropeans;
}

int Portraits::RegionPortrait(std::string_view countryId, Random& random) {
    return random.OneOf(FacesFor(countryId));
}

int Portraits::UnusedPortraitId(int portraitId, int heroPortraitId, UsedFaces& used,
                                std::string_view countryId) {
    std::vector<int> faces = {portraitId};
    const std::vector<int>& region = FacesFor(countryId);
    faces.insert(faces.end(), region.begin(), region.end());
    for (int other = 1; other <= PortraitCount; ++other)
        faces.push_back(other);
    for (const int face : faces)
        if (face != heroPortraitId && used.insert(face).second) return face;
    return portraitId;
}

int Portraits::PlayerPortraitId(int playerId, std::string_view name, int heroPortraitId,
                                std::string_view countryId) {
    const std::vector<int>& faces = FacesFor(countryId);
    const uint32_t hash = PortraitHash(playerId, name);
    const int face = faces[hash % faces.size()];
    return face != heroPortraitId ? face : faces[(hash + 1) % faces.size()];
}

bool Portraits::LooksFemaleChildName(std::string_view name) {
    static constexpr std::string_view kBoys[] = {"luca", "luka",    "nikola", "luke",  "jake",
                                                 "cole", "kyle",    "george", "henry", "harry",
                                                 "toby", "charlie", "jamie",  "ollie", "archie"};
    const std::string first = Text::Lower(Text::Split(Text::Trim(name), ' ').front());
    return !first.empty() && std::string_view("aey").find(first.back()) != std::string_view::npos &&
           std::find(std::begin(kBoys), std::end(kBoys), first) == std::end(kBoys);
}

void Portraits::RenderPlayerPortrait(Element& host, int portraitId, const FaceLook& look) {
    if (portraitId >= 1 && portraitId <= PortraitCount)
        return Show(host, fmt::format("p{}", portraitId), look);
    host.Clear();
    host.New<HubGlyph>("profile", "hub__avatar-art");
}

void Portraits::RenderHero(Element& host, const PlayerState& hero, const ClubIdentity& shirt) {
    RenderPlayerPortrait(host, hero.portraitId, {.shirt = shirt, .age = hero.ageYears});
}

void Portraits::RenderNamedPlayer(Element& host, const WorldContext& world,
                                  const NamedPlayer& player, int heroPortraitId,
                                  const FaceLook& look, UsedFaces* used) {
    const WorldPlayerCard known =
        WorldPlayerCard::Find(*world.world, player.id, player.name, player.clubId);
    const CountryDef* leagues = world.CountryOfClub(player.clubId);
    const std::string country = !known.nat.empty() ? known.nat : leagues ? leagues->id : "";
    const int own =
        PlayerPortraitId(std::max(player.id, known.id), player.name, heroPortraitId, country);
    FaceLook today = look;
    if (known.hasData) today.age = known.age;
    RenderPlayerPortrait(host, used ? UnusedPortraitId(own, heroPortraitId, *used, country) : own,
                         today);
}

int Portraits::StaffPlace(PeopleRole role, std::string_view name, UsedFaces* used) {
    const uint32_t count = StaffOf(role).count, own = PortraitHash(0, name) % count;
    for (uint32_t tried = 0; used && tried < count; ++tried)
        if (const auto place = static_cast<int>((own + tried) % count); used->insert(place).second)
            return place;
    return static_cast<int>(own);
}

void Portraits::RenderStaffPortrait(Element& host, PeopleRole role, int place, int age) {
    Show(host, fmt::format("{}{}", StaffOf(role).letter, place), {.age = age});
}

// He looks like one of the coaches, at an age at which people are given a club.
void Portraits::RenderManagerPortrait(Element& host, std::string_view name) {
    constexpr int kYoungest = 45;
    const int place = StaffPlace(PeopleRole::Coach, name);
    RenderStaffPortrait(host, PeopleRole::Coach, place,
                        std::max(PersonCalled(fmt::format("c{}", place)).age, kYoungest));
}

void Portraits::RenderFamilyPortrait(Element& host, RelationRole role, std::string_view name,
                                     int gender, int heroPortraitId, int years, UsedFaces* used) {
    static const std::vector<int> kFathers = {0, 1, 2, 3}, kMothers = {4, 5, 6, 7},
                                  kPartners = {8, 9, 10, 11}, kBoys = {12, 14}, kGirls = {13, 15};
    const bool isGirl =
        gender == RelationFace::Daughter || (gender == 0 && LooksFemaleChildName(name));
    const std::vector<int>& faces = role == RelationRole::Mother    ? kMothers
                                    : role == RelationRole::Partner ? kPartners
                                    : role == RelationRole::Child   ? (isGirl ? kGirls : kBoys)
                                                                    : kFathers;
    const bool isKin = role != RelationRole::Partner && role != RelationRole::Friend;
    size_t place = PortraitHash(0, name) % faces.size();
    for (size_t tried = 0; used && tried < faces.size() && !used->insert(faces[place]).second;
         ++tried)
        place = (place + 1) % faces.size();
    const std::string person = fmt::format("f{}", faces[place]);
    const int age =
        role == RelationRole::Child ? std::max(1, years) : PersonCalled(person).age + years;
    Show(host, person, {.age = age, .kin = isKin ? heroPortraitId : 0});
}

void Portraits::RenderBramvikPortrait(Element& host) {
    Show(host, "b");
}
