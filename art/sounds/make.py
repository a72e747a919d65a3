#!/usr/bin/python3
"""Makes the MP3 files in this folder: all, or those named.

"tools/install sounds" installs the instruments. Building the game needs only the files.
Prints the length and the loudness of each, the latter also through a phone's speaker.
"""

import sys
from pathlib import Path

import numpy as np

import synth
from effects import EFFECTS
from music import MUSIC

FOLDER = Path(__file__).parent


def report(name, sound):
    print(
        f"{name:24} {len(sound) / synth.RATE:6.2f} s {synth.loudness(sound):6.1f} LUFS, phone "
        f"{synth.loudness(synth.by_phone(sound)):6.1f}, "
        f"peak {20 * np.log10(np.abs(sound).max()):5.1f} dB"
    )


def main(names):
    for make, (length, level) in EFFECTS.items():
        if names and make.__name__ not in names:
            continue
        synth.reseed(make.__name__)
        sound = synth.levelled(synth.trimmed(make(), length), level)
        # Fewer bits would smear a click over the silence before it.
        synth.save(sound, FOLDER / f"{make.__name__}.mp3", 128)
        report(make.__name__, sound)
    for make, level in MUSIC.items():
        if names and make.__name__ not in names:
            continue
        synth.reseed(make.__name__)
        sound = synth.levelled(make(), level)
        synth.save(sound, FOLDER / f"{make.__name__}.mp3", 112)
        report(make.__name__, sound)


main(sys.argv[1:])
