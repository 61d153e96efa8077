#!/usr/bin/env python3
"""Checks that no sound of the game is distorted, too soft or too loud, and that loops have no seam."""
import array
import math
import subprocess
import sys
import tempfile
import wave
from pathlib import Path

ROOT = Path(__file__).resolve().parent.parent


def decibels(level):
    return 20 * math.log10(max(level, 1e-6))


def faults(file):
    with wave.open(str(file)) as sound:
        rate, samples = sound.getframerate(), array.array("h", sound.readframes(sound.getnframes()))
    peak = decibels(max(max(samples), -min(samples)) / 32768)
    if not -16 < peak < -2:
        yield f"its peak is {peak:.1f} dB"
    if not file.stem.startswith(("music-", "stadium")):
        return
    some = samples[::31]
    loudness = decibels(math.sqrt(sum(s * s for s in some) / len(some)) / 32768)
    wanted = -18 if file.stem.startswith("music-") else -24
    if abs(loudness - wanted) > 1:
        yield f"it is {loudness:.1f} dB loud, not {wanted}"
    # The step from the loop's last sample to its first is one like those around it.
    left = samples[::2]
    end = len(left) // rate * rate
    usual = max(abs(a - b) for a, b in zip(left[end - 2000:end - 1], left[end - 1999:end]))
    usual = max(usual, *(abs(a - b) for a, b in zip(left[:2000], left[1:2001])))
    if abs(left[end - 1] - left[0]) > usual:
        yield "its end does not lead into its start"


def main():
    with tempfile.TemporaryDirectory() as folder:
        subprocess.run([ROOT / "tools" / "sounds", folder], check=True)
        shipped = sorted(Path(folder).glob("*.mp3"))
    found = [f"{file.stem}: {fault}" for file in shipped
             for fault in faults(ROOT / "build" / "sounds" / f"{file.stem}.wav")]
    print("\n".join(found) or f"{len(shipped)} sounds are fine")
    sys.exit(bool(found) or len(shipped) < 11)


if __name__ == "__main__":
    main()
