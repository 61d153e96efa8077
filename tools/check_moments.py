#!/usr/bin/env python3
"""Checks the decision moments of a match: content/moments/ and their English texts.

    tools/check_moments.py

Prints one line for each fault, "file: id: what is wrong", and ends with 1 when there is any.
"""
import json
import re
import sys
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent / "content"

# The pitch has a picture for each of these, and saves, perks and scenes name them: none may vanish.
IDS = set("""
    shot_box poach rebound volley volley_turn near_post_drive near_post_flick near_post_run
    late_box_arrival fullback_late_shot dribble_box one_on_one round_keeper run_behind header_box
    header_free late_header defender_corner screen_keeper sp_header_goal sp_flick_on long_shot
    long_range_drive late_free_kick set_piece second_ball sp_fk_over_wall sp_fk_under_wall
    sp_fk_routine sp_edge_volley sp_recycle penalty_late sp_corner_near sp_corner_far
    sp_fk_wide_delivery byline_cutback cutback_pass cutback_free cross cross_after_beating
    cut_inside early_cross_run last_cross overlap_run fullback_underlap take_on_fullback knock_past
    win_corner_duel wide_one_two_run through_pass disguised_pass one_two third_man_arrival
    late_run_from_deep box_to_box_run back_to_goal hold_up_link lay_off knock_down chest_control
    lead_the_line switch_flank diagonal_to_fullback long_ball tempo_change first_pass
    sp_corner_short press_escape carry_out_of_press hold_ball slalom_between_lines calm_the_game
    keep_head press_keeper press_fullback press_trigger counter_press win_back_high
    sp_counter_guard sp_stay_up win_it_and_go interception cut_passing_lane break_up_play
    derby_duel aerial_duel shield_playmaker screen_the_back_four tackle cover_run deny_line
    track_winger_run slide_tackle_wing track_back chase_back one_v_one_defend press_and_recover
    sp_wall_block sp_far_post_cover last_tackle last_ditch_cover offside_trap block_shot
    goal_line_block sp_mark_man sp_hold_zone sp_near_post_clear clearance last_minute_clearance
    header_clearance_setpiece clear_header_duel box_header kill_time empty_net
""".split())

POSITIONS = ["st", "lw", "rw", "attacking_mid", "cm", "defensive_mid", "cb", "lb", "rb"]
FEWEST_A_CATEGORY = 5  # three are offered at a time
KEEPS_THE_BALL = {"kill_time", "calm_the_game"}
WON_FROM_A_RIVAL = {"derby_duel"}  # defending in all but its category

REQUIRED = ["id", "displayName", "category", "promptText", "successTexts", "failTexts",
            "baseChance", "attributeWeights", "opponentWeight", "energyCost", "ratingOnSuccess"]
TEXT_LISTS = ["successTexts", "failTexts", "foulTexts"]

# A fail text tells by these words what the pitch shows. The game looks for them in this order.
CAUSES = {
    "offside": ["офсайд", "вне игры"],
    "cleared off the line": ["с линии"],
    "saved": ["вратар"],
    "woodwork": ["в штангу", "в перекладин", "в каркас", "от штанги", "о штангу", "об перекладин",
                 "крестовин"],
    "tackled": ["догнал", "в подкате"],
    "blocked": ["защитник", "стенк", "накрыва", "подставить ногу"],
    "intercepted": ["перехват"],
}
CAUSES_OF_SHOTS = set(CAUSES) - {"intercepted"}
CAUSES_OF_PASSES = {"offside", "tackled", "intercepted"}
WIDE = ["мимо", "рядом со"]


def causes(text, among):
    text = text.lower()
    return [cause for cause, stems in CAUSES.items()
            if cause in among and any(stem in text for stem in stems)]


def is_shot(moment):
    return moment.get("isGoalAttempt", False)


def texts_of(moment):
    yield moment.get("displayName", "")
    yield moment.get("promptText", "")
    for key in TEXT_LISTS:
        yield from moment.get(key, [])


# ---- One moment ----

def check_fields(moment):
    for key in REQUIRED:
        if key not in moment:
            yield f"{key} is missing"
    if not is_shot(moment):
        for key in ["createsChance", "ratingOnFail"]:
            if key not in moment:
                yield f"{key} is missing"
    for position in moment.get("positions", []):
        if position not in POSITIONS:
            yield f'there is no position "{position}"'


def check_texts(moment):
    for key in ["successTexts", "failTexts"]:
        if len(moment.get(key, [])) < 3:
            yield f"fewer than three {key}"
    fouls = len(moment.get("foulTexts", []))
    if moment.get("foulChanceOnFail", 0) > 0 and fouls < 2:
        yield "it can be a foul, but has fewer than two foulTexts"
    if fouls and moment.get("foulChanceOnFail", 0) <= 0:
        yield "it has foulTexts, but can't be a foul"
    for text in texts_of(moment):
        if re.search(r"[{}]", text):
            yield f'no placeholders here: "{text}"'
    for text in moment.get("successTexts", []):
        # A shot's text follows the word "ГОЛ!"; after a pass nobody may have scored.
        if re.search(r"\bгол(а|ом|у)?\b", text.lower()):
            yield f'a success text leaves the goal to the game: "{text}"'


def check_fail_text(moment, text):
    if is_shot(moment):
        found = causes(text, CAUSES_OF_SHOTS)
        if moment["id"] == "empty_net" and "saved" in found:
            return "there is no keeper in this goal"
        missed = any(word in text.lower() for word in WIDE)
        if not found and not missed:
            return "a shot must be saved, blocked, or go somewhere"
        if len(found) > 1 or (found and missed):
            return "more than one cause: " + ", ".join(found + ["wide"] * missed)
        return None
    found = causes(text, CAUSES_OF_PASSES)
    if moment["category"] == "Defense" or moment["id"] in WON_FROM_A_RIVAL:
        return f"{found[0]}: a defender isn't" if found else None
    if len(found) != 1:
        return "more than one cause: " + ", ".join(found) if found else "no cause is named"
    return None


def check_fail_texts(moment):
    for text in moment.get("failTexts", []):
        fault = check_fail_text(moment, text)
        if fault:
            yield f'{fault}: "{text}"'


def check_play(moment):
    defends = moment["category"] == "Defense"
    if defends and (is_shot(moment) or moment.get("footUse", "None") != "None"):
        yield "a defending moment is no shot and no kick"
    if moment.get("inPenaltyBox") and not defends:
        yield "inPenaltyBox means the own box: a foul there is a penalty for the rival"
    if moment["id"] in KEEPS_THE_BALL:
        if moment["category"] != "Situational" or moment.get("createsChance", True):
            yield "it only keeps the ball: Situational, and it creates no chance"


def check_weights(moment, positions):
    weights = moment.get("attributeWeights", [])
    if any(weight["weight"] <= 0 for weight in weights):
        yield "a weight isn't above 0"
    if any(weight["attribute"] == "Consistency" for weight in weights):
        yield "Consistency no longer counts"
    for position in positions:
        if position["id"] not in moment.get("positions", POSITIONS):
            continue
        uses = {entry["attribute"] for entry in position["ovrWeights"] if entry["weight"] > 0}
        if not any(weight["attribute"] in uses for weight in weights):
            yield f"none of its attributes counts for {position['id']}"


# ---- All of them ----

def check_ids(moments):
    seen = {}
    for file, moment in moments:
        if moment["id"] in seen:
            yield f'{file}: {moment["id"]}: it stands in {seen[moment["id"]]} as well'
        if moment["id"] not in IDS:
            yield f'{file}: {moment["id"]}: the pitch has no picture for this id'
        seen[moment["id"]] = file
    for moment_id in sorted(IDS - set(seen)):
        yield f"moments: {moment_id}: it is missing"


# Moments come on their own unless they belong to scenes; a position needs a choice of each kind.
def check_choice(moments):
    for position in POSITIONS:
        fitting = [moment for _, moment in moments
                   if position in moment.get("positions", POSITIONS)]
        for category in ["Attack", "Playmaking", "Defense"]:
            count = sum(moment["category"] == category and not moment.get("sceneOnly", False)
                        for moment in fitting)
            if count < FEWEST_A_CATEGORY:
                yield f"moments: {position}: only {count} moments of {category} come on their own"
        if not any(moment["category"] == "Situational" for moment in fitting):
            yield f"moments: {position}: no Situational moment"


def check_repeats(moments):
    seen = {}
    for file, moment in moments:
        for text in texts_of(moment):
            if text in seen:
                yield f'{file}: {moment["id"]}: {seen[text]} says the same: "{text}"'
            seen[text] = moment["id"]


def check_english(moments):
    english = {entry["ru"]: entry.get("en", "")
               for path in (CONTENT / "translations/en").glob("*.json")
               for entry in json.loads(path.read_text("utf-8")).get("entries", [])}
    for file, moment in moments:
        for text in texts_of(moment):
            if not english.get(text):
                yield f'{file}: {moment["id"]}: no English for "{text}"'


def read_moments():
    for path in sorted((CONTENT / "moments").glob("*.json")):
        for moment in json.loads(path.read_text("utf-8"))["items"]:
            yield f"moments/{path.name}", moment


def read_positions():
    path = CONTENT / "positions.json"
    return json.loads(path.read_text("utf-8"))["items"] if path.exists() else []


def faults():
    moments = list(read_moments())
    positions = read_positions()
    for file, moment in moments:
        missing = [key for key in ["id", "category"] if key not in moment]
        if missing:
            yield f'{file}: {moment.get("id", "?")}: {missing[0]} is missing'
            return
        for check in [check_fields, check_texts, check_fail_texts, check_play]:
            for fault in check(moment):
                yield f'{file}: {moment["id"]}: {fault}'
        for fault in check_weights(moment, positions):
            yield f'{file}: {moment["id"]}: {fault}'
    for check in [check_ids, check_choice, check_repeats, check_english]:
        yield from check(moments)


def main():
    found = list(faults())
    print("\n".join(found) if found else "The moments are in order.")
    return 1 if found else 0


if __name__ == "__main__":
    sys.exit(main())
