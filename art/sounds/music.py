"""The two loops: a bossa for the lobby, and a quiet, slightly tense swing for the table. Players
hear them many times an hour, so they last three minutes, with solos and parts without a melody."""

import re

import numpy as np

from synth import DRUMS, RATE, loudness, mix, play, random

PITCHES = {
    "C": 0,
    "Db": 1,
    "C#": 1,
    "D": 2,
    "Eb": 3,
    "E": 4,
    "F": 5,
    "F#": 6,
    "Gb": 6,
    "G": 7,
    "Ab": 8,
    "A": 9,
    "Bb": 10,
    "B": 11,
}
# The notes of a chord, in semitones above its root. The bass plays the root.
COLOURS = {
    "maj9": (4, 7, 11, 14),
    "69": (4, 7, 9, 14),
    "m9": (3, 7, 10, 14),
    "m7": (3, 7, 10, 12),
    "m6": (3, 7, 9, 12),
    "m7b5": (3, 6, 10, 12),
    "13": (4, 10, 14, 21),
    "9sus": (5, 10, 14, 19),
    "7b9": (4, 10, 13, 19),
    "7b13": (4, 10, 12, 20),
}

GUITAR, BASS, LEAD, SECOND, PIANO, PAD, SOLO = range(7)
KICK, RIM, SNARE, HAT, PEDAL, RIDE, SHAKER = 36, 37, 38, 42, 44, 51, 70


def key_of(name):
    pitch, octave = re.fullmatch(r"([A-G][b#]?)(\d)", name).groups()
    return 12 * (int(octave) + 1) + PITCHES[pitch]


def chords_of(text):
    """Chords as (beat, root, colour, beats), from bars between "|" with one or two names each."""
    result = []
    for bar, names in enumerate(text.split("|")):
        names = names.split()
        beats = 4 / len(names)
        for i, name in enumerate(names):
            root, colour = re.fullmatch(r"([A-G][b#]?)(.+)", name).groups()
            result.append((4 * bar + i * beats, PITCHES[root], COLOURS[colour], beats))
    return result


def melody(text, channel, start=0, velocity=80, shift=0):
    """Notes as "C5:1.5", rests as "r:1", in beats."""
    notes, at = [], start
    for bar in text.split("|"):
        lengths = 0
        for token in bar.split():
            name, length = token.split(":")
            length = float(length)
            if name != "r":
                accent = 6 if at % 1 == 0 else 0
                notes.append((at, channel, key_of(name) + shift, velocity + accent, length * 0.95))
            at += length
            lengths += length
        assert lengths == 4, bar
    return notes


def voicings(chords, low=52):
    """The keys of each chord, chosen so that the hand moves least."""
    hand, result = None, []
    for at, root, colour, beats in chords:
        classes = sorted({(root + step) % 12 for step in colour})
        layouts = []
        for turn in range(len(classes)):
            keys = [low + (classes[turn] - low) % 12]
            for step in classes[turn + 1 :] + classes[:turn]:
                keys.append(keys[-1] + (step - keys[-1]) % 12)
            layouts.append(keys)
        centre = np.mean(hand) if hand else low + 8
        hand = min(
            layouts, key=lambda keys: abs(np.mean(keys) - centre) + 0.2 * (keys[-1] - keys[0])
        )
        result.append((at, hand, beats))
    return result


def at_beat(changes, beat):
    """The chord that sounds at a beat."""
    return [change for change in changes if change[0] <= beat][-1]


def comping(chords, channel, hits, velocity, low=52):
    """Chords struck at the (beat, length) of a pattern of two bars; a hit right before a bar line
    already has the next chord."""
    hands = voicings(chords, low)
    bars = int(chords[-1][0] // 4) + 1
    notes = []
    for pair in range(0, bars, 2):
        for beat, length in hits:
            at = 4 * pair + beat
            if at >= 4 * bars:
                continue
            ahead = at + 0.5 if at % 4 == 3.5 and at + 0.5 < 4 * bars else at
            _, keys, _ = at_beat(hands, ahead)
            notes += [
                (at + 0.012 * i, channel, key, velocity, length) for i, key in enumerate(keys)
            ]
    return notes


def bass_key(pitch, low=33):
    return low + (pitch - low) % 12


def bossa_bass(chords):
    notes = []
    for at, root, _, beats in chords:
        key = bass_key(root)
        fifth = key + 7 if key < 39 else key - 5
        notes.append((at, BASS, key, 92, 1.4))
        if beats == 4:
            notes += [
                (at + 1.5, BASS, key, 70, 0.45),
                (at + 2, BASS, fifth, 86, 1.4),
                (at + 3.5, BASS, fifth, 68, 0.45),
            ]
        else:
            notes.append((at + 1.5, BASS, fifth, 70, 0.45))
    return notes


def walking_bass(chords):
    """Quarters: root, two notes of the chord, and a half step into the next root."""
    notes = []
    for i, (at, root, colour, beats) in enumerate(chords):
        key = bass_key(root)
        target = bass_key(chords[(i + 1) % len(chords)][1])
        third, fifth = key + colour[0], key + (7 if 7 in colour or 6 not in colour else 6)
        line = [key, third, fifth, target + (1 if fifth > target else -1)]
        if target == key:
            line[3] = key + 9 - 12 * (key > 40)
        line = line if beats == 4 else [line[0], line[3]]
        notes += [
            (at + beat, BASS, step, 88 - 8 * (beat % 2), 0.9) for beat, step in enumerate(line)
        ]
    return notes


def beats_of(bars, pattern):
    """Drum notes; the pattern gives each drum its (beat, velocity) within two bars."""
    return [
        (8 * pair + beat, DRUMS, drum, velocity, 0.1)
        for pair in range((bars + 1) // 2)
        for drum, hits in pattern.items()
        for beat, velocity in hits
        if 8 * pair + beat < 4 * bars
    ]


def moved(notes, bars):
    return [(at + 4 * bars, *rest) for at, *rest in notes]


def played(notes, swing):
    """The notes as people play them: late off-beats in swing, and no two notes alike."""
    result = []
    for at, channel, key, velocity, length in notes:
        if at % 1 == 0.5:
            at += swing
        result.append(
            (
                at + abs(random.normal(0, 0.008)),
                channel,
                key,
                velocity + random.normal(0, 4),
                length,
            )
        )
    return result


def balanced(notes, tempo, levels, **sound):
    """Mixes the instruments; `levels` are the LUFS of each one's loudest three seconds."""
    parts = []
    for channel, level in levels.items():
        part = play(
            [note for note in notes if note[1] == channel], tempo=tempo, stereo=True, **sound
        )
        parts.append(part * 10 ** ((level - loudness(part, 3)) / 20))
    return mix(*parts)


def looped(notes, bars, tempo, swing=0.0, **sound):
    """A loop without a gap: the second of two passes, which begins in the echo of the first."""
    notes = played(notes, swing)
    music = balanced(notes + moved(notes, bars), tempo, **sound)
    length = round(bars * 4 * 60 / tempo * RATE)
    result = music[length : 2 * length].copy()
    # The last moment blends into what came before the loop's beginning.
    blend = np.linspace(0, 1, RATE // 50)[:, None]
    result[-len(blend) :] = (
        result[-len(blend) :] * (1 - blend) + music[length - len(blend) : length] * blend
    )
    return result


def lobby_music():
    theme_chords = "Fmaj9 | Em7b5 A7b9 | Dm9 | G13 | Gm9 | C13 | Am7 D7b9 | Gm9 C13"
    close_chords = "Fmaj9 | Em7b5 A7b9 | Dm9 | G13 | Gm9 | C13 | F69 | Cm9 F13"
    bridge_chords = "Bbmaj9 | Bbm6 Eb13 | Am7 | Ab13 | Gm9 | C9sus | Fmaj9 | Gm9 C13"
    rest_chords = "Fmaj9 | Dm9 | Gm9 | C9sus | Fmaj9 | Dm9 | Bbm6 | C13"
    chords = chords_of(
        "|".join(
            [
                theme_chords,
                close_chords,
                bridge_chords,
                theme_chords,
                close_chords,
                rest_chords,
                theme_chords,
                close_chords,
                bridge_chords,
                close_chords,
                "Fmaj9 | Dm9 | Gm9 | C9sus",
            ]
        )
    )
    theme = (
        "r:1 C5:0.5 D5:0.5 E5:1.5 C5:0.5 | D5:1 Bb4:1 C#5:1.5 A4:0.5 | A4:2.5 r:0.5 F4:0.5 A4:0.5 |"
        "E5:1.5 D5:0.5 B4:2 | r:1 Bb4:0.5 C5:0.5 D5:1.5 Bb4:0.5 | A4:1.5 G4:0.5 E4:2 |"
    )
    turn = "G4:1 C5:1 Eb5:1 D5:1 | D5:1.5 Bb4:0.5 A4:2"
    close = "A4:1 C5:0.5 G4:2.5 | r:4"
    bridge = (
        "D5:2 C5:1 A4:1 | Db5:1.5 C5:0.5 C5:2 | C5:2 G4:1 A4:1 | Bb4:1.5 C5:0.5 F5:2 |"
        "D5:1.5 Bb4:0.5 A4:1 C5:1 | C5:1 D5:1 Bb4:2 | A4:3 r:1 | r:4"
    )
    solo = (
        "r:0.5 A4:0.5 C5:0.5 E5:0.5 G5:0.5 E5:0.5 D5:0.5 C5:0.5 |"
        "D5:0.5 Bb4:0.5 G4:0.5 E4:0.5 C#5:0.5 Bb4:0.5 A4:1 | r:1 F4:0.5 A4:0.5 C5:0.5 E5:1 D5:0.5 |"
        "B4:0.5 D5:0.5 F5:0.5 E5:1.5 r:1 |"
        "r:0.5 Bb4:0.5 D5:0.5 F5:0.5 A5:0.5 G5:0.5 F5:0.5 D5:0.5 |"
        "E5:0.5 D5:0.5 C5:0.5 Bb4:0.5 A4:1 G4:1 |"
        "C5:0.5 E5:0.5 G5:0.5 E5:0.5 Eb5:0.5 C5:0.5 A4:0.5 F#4:0.5 |"
        "G4:0.5 Bb4:0.5 D5:0.5 F5:0.5 E5:1 r:1"
    )
    guitar_solo = (
        "r:1 A4:0.5 C5:0.5 G5:1.5 E5:0.5 | D5:0.5 E5:0.5 G5:0.5 Bb4:0.5 C#5:1 E5:1 |"
        "F5:2 r:0.5 A4:0.5 C5:0.5 D5:0.5 | E5:1 D5:0.5 B4:0.5 F4:0.5 A4:0.5 B4:1 |"
        "r:0.5 D5:0.5 F5:0.5 A5:0.5 Bb5:1 A5:0.5 F5:0.5 | G5:0.5 E5:0.5 D5:0.5 Bb4:0.5 A4:2 |"
        "C5:1 E5:0.5 C5:0.5 Eb5:1 D5:0.5 C5:0.5 | Bb4:1 D5:1 E5:0.5 D5:0.5 r:1"
    )
    flute_solo = (
        "C5:1.5 A4:0.5 G4:0.5 A4:0.5 C5:1 | D5:1.5 E5:0.5 C#5:0.5 E5:0.5 G5:1 |"
        "F5:1 E5:0.5 D5:0.5 A5:2 | r:0.5 B4:0.5 D5:0.5 F5:0.5 E5:1 D5:1 |"
        "D5:0.5 F5:0.5 A5:0.5 C6:0.5 Bb5:1.5 A5:0.5 | G5:1 E5:1 D5:0.5 C5:0.5 Bb4:1 |"
        "A4:0.5 C5:0.5 D5:0.5 F5:0.5 G5:2 | r:0.5 Eb5:0.5 G5:0.5 Bb5:0.5 A5:1 r:1"
    )
    clave = {RIM: [(0, 58), (1.5, 50), (3, 54), (5, 50), (6.5, 54)]}
    shaker = {SHAKER: [(i / 2, 46 if i % 2 else 30) for i in range(16)]}
    full = {
        **clave,
        **shaker,
        KICK: [(0, 46), (1.5, 30), (2, 44), (3.5, 30), (4, 46), (5.5, 30), (6, 44), (7.5, 30)],
    }
    ride = {
        RIDE: [(i, 36 + 8 * (i % 2)) for i in range(8)],
        PEDAL: [(i, 40) for i in (1, 3, 5, 7)],
        KICK: full[KICK],
        RIM: clave[RIM],
    }
    notes = (
        comping(
            chords, GUITAR, [(0, 0.9), (1.5, 0.9), (3, 0.4), (4.5, 0.9), (6, 0.4), (7, 0.4)], 66
        )
        + moved(comping(chords_of(rest_chords), PIANO, [(1, 0.5), (2.5, 1), (5, 0.5), (6.5, 1)], 92), 40)
        + moved(comping(chords_of(rest_chords)[:4], PIANO, [(1, 0.5), (2.5, 1), (5, 0.5)], 92), 80)
        + bossa_bass(chords)
        + melody(theme + turn, LEAD, 0, 74)
        + melody(theme + close, LEAD, 32, 78)
        + melody(bridge, SECOND, 64, 76)
        + melody(solo, PIANO, 96, 74)
        + melody(theme + close, LEAD, 128, 76)
        + melody(theme + close, SECOND, 128, 60)
        + melody(guitar_solo, SOLO, 192, 76)
        + melody(flute_solo, SECOND, 224, 72)
        + melody(bridge, LEAD, 256, 74)
        + melody(theme + close, LEAD, 288, 78)
        + [
            (at, PAD, key, 52, beats)
            for at, keys, beats in voicings(chords, 57)
            if 64 <= at < 96 or 128 <= at < 192 or at >= 256
            for key in keys[1:]
        ]
        + beats_of(8, shaker)
        + moved(beats_of(8, full), 8)
        + moved(beats_of(8, ride), 16)
        + moved(beats_of(8, full), 24)
        + moved(beats_of(8, full), 32)
        + moved(beats_of(8, shaker), 40)
        + moved(beats_of(16, ride), 48)
        + moved(beats_of(16, full), 64)
        + moved(beats_of(4, shaker), 80)
    )
    return looped(
        notes,
        84,
        116,
        programs={
            GUITAR: 24,
            BASS: 32,
            LEAD: 11,
            SECOND: 73,
            PIANO: 4,
            PAD: 89,
            SOLO: 26,
            DRUMS: 40,
        },
        levels={
            GUITAR: -29,
            BASS: -30,
            LEAD: -25,
            SECOND: -27,
            PIANO: -24,
            PAD: -38,
            SOLO: -27,
            DRUMS: -32,
        },
        pans={GUITAR: 44, LEAD: 78, SECOND: 54, PIANO: 84, SOLO: 72, DRUMS: 70},
        room=0.5,
    )


def game_music():
    theme_chords = "Dm6 | Dm6 | Gm9 | Dm6 | Bb13 | A7b13 | Dm6 | Em7b5 A7b13"
    bridge_chords = "Gm9 | C13 | Fmaj9 | Bbmaj9 | Em7b5 | A7b13 | Dm6 | Dm6"
    rest_chords = "Dm6 | Dm6 | Bb13 | A7b13"
    chords = chords_of(
        "|".join(
            [
                theme_chords,
                theme_chords,
                bridge_chords,
                theme_chords,
                rest_chords,
                rest_chords,
                theme_chords,
                theme_chords,
                bridge_chords,
                theme_chords,
                rest_chords,
            ]
        )
    )
    theme = (
        "r:1.5 A4:0.5 D5:1 E5:1 | F5:1.5 E5:0.5 B4:2 | r:1.5 A4:0.5 C5:1 D5:1 | A4:3 r:1 |"
        "r:1 G4:1 Ab4:0.5 C5:1.5 | C#5:1 F5:1 E5:1 r:1 | D5:1.5 A4:0.5 F4:2 | r:4"
    )
    answer = (
        "r:4 | r:2 A4:0.5 B4:0.5 D5:1 | r:4 | r:1 F5:0.5 E5:0.5 D5:0.5 B4:1.5 | r:4 |"
        "r:1 G4:0.5 A4:0.5 C#5:2 | r:4 | r:2 G4:0.5 F4:0.5 C#4:1"
    )
    bridge = (
        "D5:2 C5:1 A4:1 | C5:1.5 A4:0.5 E4:2 | C5:2 A4:1 G4:1 | A4:1.5 F4:0.5 D4:2 |"
        "Bb4:2 G4:1 E4:1 | F4:1.5 E4:0.5 C#4:2 | D4:3 r:1 | r:4"
    )
    piano_solo = (
        "r:1 D5:0.5 F5:0.5 E5:1 B4:1 | r:0.5 A4:0.5 B4:0.5 D5:0.5 F5:2 |"
        "G5:1 F5:0.5 D5:0.5 Bb4:1 A4:1 | B4:0.5 D5:0.5 A4:2 r:1 | r:1 D5:0.5 F5:0.5 G5:1 Ab5:1 |"
        "G5:0.5 F5:0.5 E5:0.5 C#5:0.5 A4:1 r:1 | D5:1.5 E5:0.5 F5:1 A5:1 |"
        "G5:0.5 E5:0.5 D5:0.5 Bb4:0.5 C#5:1 r:1"
    )
    trumpet_solo = (
        "A4:2 F4:0.5 A4:0.5 B4:1 | D5:3 r:1 | r:0.5 Bb4:0.5 D5:0.5 F5:0.5 A5:1.5 G5:0.5 |"
        "F5:1 E5:0.5 D5:0.5 B4:2 | r:0.5 D5:0.5 C5:0.5 Ab4:0.5 G4:2 |"
        "A4:0.5 C#5:0.5 F5:1 E5:1 C#5:1 | D5:1 A4:0.5 B4:0.5 F4:2 | G4:0.5 Bb4:0.5 D5:0.5 E5:0.5 C#5:2"
    )
    brushes = {
        RIDE: [(at, 38 if at % 1 else 44) for at in (0, 1, 1.5, 2, 3, 3.5, 4, 5, 5.5, 6, 7, 7.5)],
        PEDAL: [(at, 46) for at in (1, 3, 5, 7)],
        SNARE: [(3.5, 26), (5, 30), (7.5, 26)],
    }
    waiting = [(1.5, 0.3), (2, 0.8), (5.5, 0.3), (6, 0.8)]
    clock = {PEDAL: [(at, 46) for at in (1, 3, 5, 7)], RIM: [(1, 34), (3, 34), (5, 34), (7, 34)]}
    notes = (
        comping(chords, PIANO, [(0, 0.8), (1.5, 0.4), (4.5, 1.2), (7.5, 0.4)], 58, low=53)
        + moved(comping(chords_of(f"{rest_chords} | {rest_chords}"), GUITAR, waiting, 72, low=57), 32)
        + moved(comping(chords_of(rest_chords), GUITAR, waiting, 72, low=57), 72)
        + walking_bass(chords)
        + melody(theme, LEAD, 0, 66)
        + melody(answer, GUITAR, 32, 64)
        + melody(bridge, SECOND, 64, 64)
        + melody(theme, LEAD, 96, 68)
        + melody(answer, GUITAR, 96, 54)
        + melody(piano_solo, SOLO, 160, 66)
        + melody(trumpet_solo, SECOND, 192, 62)
        + melody(bridge, LEAD, 224, 64)
        + melody(theme, LEAD, 256, 68)
        + [
            (at, PAD, key, 50, beats)
            for at, keys, beats in voicings(chords, 50)
            if 64 <= at < 128 or at >= 192
            for key in keys[:3]
        ]
        + beats_of(8, clock)
        + moved(beats_of(24, brushes), 8)
        + moved(beats_of(8, clock), 32)
        + moved(beats_of(32, brushes), 40)
        + moved(beats_of(4, clock), 72)
    )
    return looped(
        notes,
        76,
        96,
        swing=0.14,
        programs={
            GUITAR: 26,
            BASS: 32,
            LEAD: 11,
            SECOND: 59,
            PIANO: 4,
            PAD: 49,
            SOLO: 4,
            DRUMS: 40,
        },
        levels={
            GUITAR: -29,
            BASS: -30,
            LEAD: -26,
            SECOND: -28,
            PIANO: -30,
            PAD: -37,
            SOLO: -27,
            DRUMS: -33,
        },
        pans={GUITAR: 42, LEAD: 80, SECOND: 58, PIANO: 50, SOLO: 74, DRUMS: 70},
        room=0.6,
    )


# Loudness through a phone's speaker, in LUFS.
MUSIC = {lobby_music: -23, game_music: -21}
