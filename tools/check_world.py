#!/usr/bin/env python3
"""Checks the football world: content/world/, content/names/, content/national_team.json and their
English texts.

    tools/check_world.py

Prints one line for each fault, "file: id: what is wrong", and ends with 1 when there is any.
"""
import colorsys
import json
import re
import sys
from collections import Counter, defaultdict
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent / "content"

FEWEST_COUNTRIES = 100
MOST_CLUBS = 1300  # all of them and their players are in every save

# Fewer countries leave qualifying groups undrawn, fewer leagues leave continental cups half empty.
#                countries  with leagues
CONFEDERATIONS = {
    "Uefa":     (24, 24),
    "Conmebol": (6, 7),
    "Concacaf": (6, 6),
    "Caf":      (16, 8),
    "Afc":      (16, 20),
    "Ofc":      (8, 6),
}

# The continental cups by tier: clubs in the field, and places of a country by its access rank.
CUPS = {
    "Uefa": [
        (36, lambda rank: 4 if rank <= 5 else 3 if rank == 6 else 2 if rank <= 15 else 1),
        (36, lambda rank: 2 if rank <= 12 else 1),
        (36, lambda rank: 2 if 13 <= rank <= 30 else 1),
    ],
    "Conmebol": [
        (32, lambda rank: {1: 7, 2: 6}.get(rank, 4)),
        (32, lambda rank: 6 if rank <= 2 else 4),
    ],
    "Concacaf": [(16, lambda rank: 4 if rank <= 2 else 3 if rank <= 4 else 1)],
    "Caf": [(16, lambda rank: 2 if rank <= 8 else 1)] * 2,
    "Afc": [
        (24, lambda rank: 2 if rank <= 6 else 1),
        (32, lambda rank: 2 if rank <= 12 else 1),
        (16, lambda rank: 2 if 7 <= rank <= 12 else 1),
    ],
    "Ofc": [(16, lambda rank: 3 if rank <= 4 else 2)],
}

LEAGUE_SIZE = range(10, 25)
MOST_ROUNDS = 46
CLUB_STRENGTH = range(30, 97)

# Play-offs that these countries are known for.
PLAYOFFS = {"eng": "FourClub", "esp": "FourClub", "ita": "FourClub",
            "ger": "CrossDivision", "fra": "CrossDivision"}
PLAYOFF_ENTRANTS = {"ita": 6, "fra": 3}
THREE_DIVISIONS = ["eng", "ger"]  # they play off below the top as well

# The wizard cuts longer first and last names; squads tell people apart by name.
FIRST_NAME, LAST_NAME = 16, 20
#               with leagues, without
NAMES = {
    "firstNames":       (100, 20),
    "lastNames":        (150, 20),
    "femaleFirstNames": (25, 10),
}
PLAYERS_OF_A_CLUB = 10
PAIRS_FOR_A_PLAYER = 10

CLUB_NAME, SHORT_NAME = 21, 17  # letters that fit a row of a table
PLAIN = re.compile(r"[A-Za-z][A-Za-z '-]*")


def read(path):
    return json.loads((CONTENT / path).read_text("utf-8"))


def divisions_of(country):
    return country.get("divisions", [])


def clubs_of(country):
    return [club for division in divisions_of(country) for club in division["clubs"]]


def city_of(club):
    return club["id"].rstrip("0123456789")


def rounds_of(division):
    count = len(division["clubs"])
    return division.get("circlesPerSeason", 2) * (count if count % 2 else count - 1)


def check_country(country):
    if not re.fullmatch("[a-z]{3}", country["id"]):
        yield "an id is three small letters"
    for key in ["displayName", "nationalTeamName", "nationalStrength", "prestige", "accessRank"]:
        if not country.get(key):
            yield f"{key} is missing"
    if country.get("confederation") not in CONFEDERATIONS:
        yield "it is in no confederation"
    if country.get("prestige") not in range(1, 6):
        yield "prestige is 1 to 5"
    if not 0 < country.get("nationalStrength", 0) <= 100:
        yield "nationalStrength is above 0, 100 at most"


def check_divisions(country):
    for tier, division in enumerate(divisions_of(country)):
        name, size = division["id"], len(division["clubs"])
        expected = f'league_{country["id"]}_{f"d{tier + 1}" if tier else "top"}'
        if name != expected:
            yield f"{name}: the id of this tier is {expected}"
        if not division.get("displayName"):
            yield f"{name}: it has no name"
        if size not in LEAGUE_SIZE:
            yield f"{name}: {size} clubs"
        rounds, stages = rounds_of(division), division.get("stagesPerSeason", 1)
        if rounds > MOST_ROUNDS:
            yield f"{name}: {rounds} rounds do not fit a season"
        if stages not in (1, 2) or rounds % stages:
            yield f"{name}: {rounds} rounds cannot be split into {stages} stages"


def check_strengths(country):
    averages = []
    for division in divisions_of(country):
        strengths = [club["strength"] for club in division["clubs"]]
        averages.append(sum(strengths) / len(strengths))
        if min(strengths) not in CLUB_STRENGTH or max(strengths) not in CLUB_STRENGTH:
            yield f'{division["id"]}: a strength is out of range'
    if averages != sorted(averages, reverse=True):
        yield "a lower division is the stronger one"
    # A rookie is about 40: some clubs must need him at once, some let him wait a little.
    low = [club["strength"] for division in divisions_of(country)[-2:] for club in division["clubs"]]
    first_clubs = [strength for strength in low if 34 <= strength <= 43]
    if low and (len(first_clubs) < 3 or min(first_clubs) > 41 or max(first_clubs) < 42):
        yield "no clubs for a beginner: three at 34 to 43, one at 41 or less, one at 42 or 43"


def check_playoffs(country):
    divisions, swaps = divisions_of(country), country.get("swapSlots", 2)
    form = country.get("playoffFormat", "None")
    if form != PLAYOFFS.get(country["id"], form):
        yield f'its play-offs are {PLAYOFFS[country["id"]]}'
    if form != "None" and len(divisions) < 2:
        yield "a play-off needs two divisions"
    if country["id"] in THREE_DIVISIONS and len(divisions) < 3:
        yield "it needs three divisions"
    if form == "FourClub" and swaps < 2 or form == "CrossDivision" and swaps < 1:
        yield f"{swaps} swapSlots are too few for its play-off"
    entrants = PLAYOFF_ENTRANTS.get(country["id"], {"FourClub": 4, "CrossDivision": 1}.get(form, 0))
    for tier, division in enumerate(divisions):
        going_up = swaps + entrants if tier else 0
        going_down = swaps + (form == "CrossDivision") if tier < len(divisions) - 1 else 0
        if len(division["clubs"]) <= going_up + going_down:
            yield f'{division["id"]}: a club could go up and down at once'


# Two clubs are derby rivals when their ids and the first words of their names agree.
def check_derbies(country):
    cities = defaultdict(set)
    numbers = defaultdict(list)
    for club in clubs_of(country):
        cities[club["clubName"].split(" ")[0].lower()].add(city_of(club))
        numbers[city_of(club)].append(int(club["id"][len(city_of(club)):] or 0))
    for word, ids in cities.items():
        if len(ids) > 1:
            yield f'the clubs of "{word}" are no rivals: {", ".join(sorted(ids))}'
    for city, found in numbers.items():
        if sorted(found) != list(range(1, len(found) + 1)):
            yield f"{city}: its clubs are numbered {sorted(found)}"


def check_clubs(country):
    for club in clubs_of(country):
        if not re.fullmatch("[a-z]+[1-9][0-9]*", club["id"]):
            yield f'{club["id"]}: an id is a city in small letters and a number'
        if not 0 < len(club["clubName"]) <= CLUB_NAME:
            yield f'{club["id"]}: {len(club["clubName"])} letters in its name'
        short = club["shortName"]
        if not short.isascii() or not 0 < len(short) <= SHORT_NAME:
            yield f'{club["id"]}: "{short}" does not suit every language'
    shorts = Counter(club["shortName"] for club in clubs_of(country))
    for short, count in shorts.items():
        if count > 1:
            yield f'{count} clubs are "{short}" for short'


def shows_on_the_pitch(colour):
    red, green, blue = colour["red"], colour["green"], colour["blue"]
    light = 0.299 * red + 0.587 * green + 0.114 * blue
    hue, saturation, _ = colorsys.rgb_to_hsv(red, green, blue)
    like_grass = 75 <= hue * 360 <= 170 and saturation > 0.28
    return light >= 0.24 and not like_grass


def check_looks(country):
    for division in divisions_of(country):
        seen = {}
        for club in division["clubs"]:
            if not club.get("authored"):
                continue
            colours = club["primaryColor"], club["secondaryColor"]
            if not any(shows_on_the_pitch(colour) for colour in colours):
                yield f'{club["id"]}: neither of its colours shows on the pitch'
            look = json.dumps([club["shape"], club["pattern"], *colours])
            if look in seen:
                yield f'{club["id"]}: it looks like {seen[look]}'
            seen[look] = club["id"]


def check_ids(countries):
    owners = {}
    for country in countries:
        for club in clubs_of(country):
            if club["id"] in owners:
                yield f'{club["id"]}: it is in {owners[club["id"]]} and in {country["id"]}'
            owners[club["id"]] = country["id"]
    cities = defaultdict(set)
    for club, country in owners.items():
        cities[club.rstrip("0123456789")].add(country)
    for city, found in cities.items():
        if len(found) > 1:
            yield f'{city}: a city of {" and ".join(sorted(found))}: their clubs could be rivals'
    names = Counter(club["clubName"] for country in countries for club in clubs_of(country))
    for name, count in names.items():
        if count > 1:
            yield f'{count} clubs are called "{name}"'


def check_confederations(countries):
    for name, (fewest, fewest_leagues) in CONFEDERATIONS.items():
        members = [country for country in countries if country["confederation"] == name]
        leagues = [country for country in members if divisions_of(country)]
        if len(members) < fewest or len(leagues) < fewest_leagues:
            yield f"{name}: {len(members)} countries, {len(leagues)} with leagues"
        ranks = sorted(country["accessRank"] for country in leagues)
        if ranks != list(range(1, len(leagues) + 1)):
            yield f"{name}: the access ranks have a gap or a repeat: {ranks}"
        for tier, (field, places) in enumerate(CUPS[name]):
            entrants = sum(places(rank) for rank in ranks)
            if entrants < field:
                yield f"{name}: {entrants} clubs for the {field} places of its cup {tier + 1}"
        for country in leagues:
            needed = sum(places(country["accessRank"]) for _, places in CUPS[name])
            if len(divisions_of(country)[0]["clubs"]) < needed:
                yield f'{country["id"]}: more continental places than clubs'


def check_world(countries):
    leagues = [country for country in countries if divisions_of(country)]
    clubs = sum(len(clubs_of(country)) for country in countries)
    if len(countries) < FEWEST_COUNTRIES:
        yield f"only {len(countries)} countries"
    if clubs > MOST_CLUBS:
        yield f"{clubs} clubs make saves too big"
    if not divisions_of(countries[0]):
        yield f'{countries[0]["id"]}: the first country is everyone\'s home at first, it needs a league'
    # A report of the play-offs is found by the name that it starts with.
    for country in leagues:
        for other in leagues:
            if other is not country and other["displayName"].startswith(country["displayName"]):
                yield f'{other["id"]}: its name starts like that of {country["id"]}'
    if not any(club["strength"] >= 80 for country in leagues for club in clubs_of(country)):
        yield "no club is strong enough for transfer rumours"


def check_names(country, bank):
    side = 0 if divisions_of(country) else 1
    for key, fewest in NAMES.items():
        names = bank.get(key, [])
        longest = LAST_NAME if key == "lastNames" else FIRST_NAME
        if len(names) < fewest[side]:
            yield f"only {len(names)} {key}"
        for name, count in Counter(names).items():
            if count > 1:
                yield f"{name}: {count} times in {key}"
            if not PLAIN.fullmatch(name) or " " in name or len(name) > longest:
                yield f"{name}: plain Latin letters, one word, {longest} at most"
    players = len(clubs_of(country)) * PLAYERS_OF_A_CLUB
    pairs = len(bank["firstNames"]) * len(bank["lastNames"])
    if pairs < players * PAIRS_FOR_A_PLAYER:
        yield f"{pairs} names for {players} players"
    for name in bank.get("reservedFullNames", []):
        if len(name.split(" ")) != 2:
            yield f"{name}: a reserved name is a first and a last name"


# A child whose gender nobody noted is a daughter when her name is in any of these lists.
def check_daughters(banks):
    sons = {name.lower(): country for country, bank in banks.items() for name in bank["firstNames"]}
    for country, bank in banks.items():
        for name in bank["femaleFirstNames"]:
            if name.lower() in sons:
                yield f"names/{country}.json: {name}: a man's name in {sons[name.lower()]}"


def check_english(countries, team):
    english = {entry["ru"]: entry.get("en")
               for path in (CONTENT / "translations/en").glob("*.json")
               for entry in json.loads(path.read_text("utf-8")).get("entries", [])}
    texts = [(f'world/countries/{country["id"]}.json', text) for country in countries
             for text in [country["displayName"], country["nationalTeamName"],
                          *(division["displayName"] for division in divisions_of(country)),
                          *(club["clubName"] for club in clubs_of(country))]]
    texts += [("national_team.json", text)
              for text in [team["teamName"], *(nation["name"] for nation in team["opponents"])]]
    for file, text in texts:
        if not english.get(text):
            yield f'{file}: no English for "{text}"'


def faults():
    order = read("world/world.json")["countries"]
    files = {path.stem for path in (CONTENT / "world/countries").glob("*.json")}
    for name in sorted(set(order) ^ files):
        yield f"world/world.json: {name}: it must be in the list and have a file"
    for name, count in Counter(order).items():
        if count > 1:
            yield f"world/world.json: {name}: it is listed {count} times"

    countries = [read(f"world/countries/{name}.json") for name in order if name in files]
    for country in countries:
        for check in [check_country, check_divisions, check_strengths, check_playoffs,
                      check_derbies, check_clubs, check_looks]:
            for fault in check(country):
                yield f'world/countries/{country["id"]}.json: {fault}'
    for check in [check_ids, check_confederations, check_world]:
        for fault in check(countries):
            yield f"world: {fault}"

    banks = {}
    for country in countries:
        path = f'names/{country["id"]}.json'
        if not (CONTENT / path).exists():
            yield f"{path}: it is missing"
            continue
        banks[country["id"]] = read(path)
        for fault in check_names(country, banks[country["id"]]):
            yield f"{path}: {fault}"
    yield from check_daughters(banks)
    yield from check_english(countries, read("national_team.json"))


def main():
    found = list(faults())
    print("\n".join(found) if found else "The world is in order.")
    return 1 if found else 0


if __name__ == "__main__":
    sys.exit(main())
