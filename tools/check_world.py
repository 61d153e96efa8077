#!/usr/bin/env python3
"""Checks that the football world is a believable one: content/world/ and content/names/.

    tools/check_world.py

What the game would trip over is checked by the tests of src/Data. Prints one line for each fault,
"file: id: what is wrong", and ends with 1 when there is any.
"""
import colorsys
import json
import re
import sys
from collections import Counter, defaultdict
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent / "content"

MOST_CLUBS = 1300  # all of them and their players are in every save

# With fewer countries national tournaments have empty places.
FEWEST_MEMBERS = {"Uefa": 24, "Conmebol": 6, "Concacaf": 6, "Caf": 16, "Afc": 16, "Ofc": 8}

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

# Clubs of the lower division in a play-off.
ENTRANTS = {"FourClub": 4, "CrossDivision": 1}
ENTRANTS_OF_COUNTRY = {"ita": 6, "fra": 3}

# Squads and awards tell people apart by name.
#               with leagues, without
NAMES = {
    "firstNames":       (100, 20),
    "lastNames":        (150, 20),
    "femaleFirstNames": (25, 10),
}

CLUB_NAME, SHORT_NAME = 21, 17  # letters that fit a row of a table


def read(path):
    return json.loads((CONTENT / path).read_text("utf-8"))


def divisions_of(country):
    return country.get("divisions", [])


def clubs_of(country):
    return [club for division in divisions_of(country) for club in division["clubs"]]


def city_of(club):
    return club["id"].rstrip("0123456789")


def check_divisions(country):
    averages = []
    for division in divisions_of(country):
        strengths = [club["strength"] for club in division["clubs"]]
        averages.append(sum(strengths) / len(strengths))
        if len(strengths) not in LEAGUE_SIZE:
            yield f'{division["id"]}: {len(strengths)} clubs'
    if averages != sorted(averages, reverse=True):
        yield "a lower division is the stronger one"


def check_playoffs(country):
    divisions, swaps = divisions_of(country), country.get("swapSlots", 2)
    form = country.get("playoffFormat", "None")
    entrants = ENTRANTS_OF_COUNTRY.get(country["id"], ENTRANTS.get(form, 0))
    for tier, division in enumerate(divisions):
        going_up = swaps + entrants if tier else 0
        going_down = swaps + (form == "CrossDivision") if tier < len(divisions) - 1 else 0
        if len(division["clubs"]) <= going_up + going_down:
            yield f'{division["id"]}: a club could go up and down at once'


# A rookie is about 40: some clubs must need him at once, some let him wait a little.
def check_first_clubs(country):
    low = [club["strength"] for division in divisions_of(country)[-2:] for club in division["clubs"]]
    if low and (min(low) > 41 or not {42, 43} & set(low)):
        yield "no clubs for a beginner: one of 41 or less, one of 42 or 43"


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
    figures = len(read("crests.json")["items"])
    for club in clubs_of(country):
        if club.get("figure", -1) >= figures:
            yield f'{club["id"]}: there is no figure {club["figure"]}'
        if club.get("authored") and not (shows_on_the_pitch(club["primaryColor"])
                                         or shows_on_the_pitch(club["secondaryColor"])):
            yield f'{club["id"]}: neither of its colours shows on the pitch'


def check_cities(countries):
    cities = defaultdict(set)
    for country in countries:
        for club in clubs_of(country):
            cities[city_of(club)].add(country["id"])
    for city, found in cities.items():
        if len(found) > 1:
            yield f'{city}: a city of {" and ".join(sorted(found))}: their clubs could be rivals'


def check_confederations(countries):
    for name, fewest in FEWEST_MEMBERS.items():
        members = [country for country in countries if country["confederation"] == name]
        leagues = [country for country in members if divisions_of(country)]
        if len(members) < fewest:
            yield f"{name}: {len(members)} countries, {fewest} are needed"
        for tier, (field, places) in enumerate(CUPS[name]):
            entrants = sum(places(country["accessRank"]) for country in leagues)
            if entrants < field:
                yield f"{name}: {entrants} clubs for the {field} places of its cup {tier + 1}"
        for country in leagues:
            needed = sum(places(country["accessRank"]) for _, places in CUPS[name])
            if len(divisions_of(country)[0]["clubs"]) < needed:
                yield f'{country["id"]}: more continental places than clubs'


def check_size(countries):
    clubs = [club for country in countries for club in clubs_of(country)]
    if len(clubs) > MOST_CLUBS:
        yield f"{len(clubs)} clubs make saves too big"
    if not divisions_of(countries[0]):
        yield f'{countries[0]["id"]}: the first country is everyone\'s home at first: it needs a league'
    if not any(club["strength"] >= 80 for club in clubs):
        yield "no club is strong enough for transfer rumours"


def check_names(country, bank):
    for key, (in_leagues, elsewhere) in NAMES.items():
        fewest, count = in_leagues if divisions_of(country) else elsewhere, len(bank.get(key, []))
        if count < fewest:
            yield f"{count} {key}, {fewest} are needed"
    for name in bank.get("reservedFullNames", []):
        if len(name.split(" ")) != 2:
            yield f"{name}: a reserved name is a first and a last name"


def faults():
    order = read("world/world.json")["countries"]
    files = {path.stem for path in (CONTENT / "world/countries").glob("*.json")}
    for name in sorted(set(order) ^ files):
        yield f"world/world.json: {name}: it must be in the list and have a file"

    countries = [read(f"world/countries/{name}.json") for name in order if name in files]
    for country in countries:
        for check in [check_divisions, check_playoffs, check_first_clubs, check_derbies,
                      check_clubs, check_looks]:
            for fault in check(country):
                yield f'world/countries/{country["id"]}.json: {fault}'
    flags = json.loads((CONTENT.parent / "tools/flags.json").read_text())
    for name in sorted(set(order) ^ set(flags)):
        yield f"tools/flags.json: {name}: every country has a flag, and nothing else"
    for check in [check_cities, check_confederations, check_size]:
        for fault in check(countries):
            yield f"world: {fault}"

    for country in countries:
        path = f'names/{country["id"]}.json'
        if not (CONTENT / path).exists():
            yield f"{path}: it is missing"
            continue
        for fault in check_names(country, read(path)):
            yield f"{path}: {fault}"


def main():
    found = list(faults())
    print("\n".join(found) if found else "The world is in order.")
    return 1 if found else 0


if __name__ == "__main__":
    sys.exit(main())
