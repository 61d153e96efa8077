#!/usr/bin/env python3
"""Checks that whoever's work ships with the game is named in it."""
import json
import re
import sys
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent


def main():
    credits = (ROOT / "content" / "Credits" / "ThirdParty.txt").read_text(encoding="utf-8")
    named = re.sub(r"[^a-z]", "", credits.lower())
    packages = json.loads((ROOT / "package.json").read_text())["dependencies"]
    names = [package.split("/")[-1].removesuffix("-static") for package in packages]
    missing = [name for name in names if re.sub(r"[^a-z]", "", name) not in named]
    print("not in the credits: " + ", ".join(missing) if missing else "everyone is credited")
    sys.exit(bool(missing))


if __name__ == "__main__":
    main()
