"""The game's short sounds: what each is, how long it lasts and how loud it is."""

import numpy as np

from synth import (
    band,
    chip,
    coin,
    drums,
    full,
    knock,
    mix,
    random,
    rubbed,
    seconds,
    struck,
    swept,
    tune,
)

GUITAR, PIZZICATO, HARP, TIMPANI, STRINGS, BRASS = 25, 45, 46, 47, 48, 61
CELESTA, GLOCKENSPIEL, VIBRAPHONE, MARIMBA, TUBULAR, APPLAUSE = 8, 9, 11, 12, 14, 126


def felt_thud(pitch=140, volume=0.6):
    return volume * struck([(pitch, 1.0, 0.018), (pitch * 1.6, 0.4, 0.012)], noise=0)


def card(length=0.12, brightness=1.0):
    """A card that glides over felt and comes to rest."""
    slide = rubbed(length, 1400 * brightness, 6500 * brightness, peak=0.25)
    return mix(slide, (length * 0.6, felt_thud(170, 0.5)))


def slap(length):
    """A thing that falls flat, without the thud: a phone's speaker does not play that."""
    return rubbed(length, 1500, 3000, peak=0.06)


def spread(make, count, length, lean=1.0):
    """Many sounds at random times within `length`; a `lean` above 1 makes more of them early."""
    times = np.sort(random.uniform(0, 1, count)) ** lean * length
    return full(mix(*((at, make()) for at in times)))


def chord(program, keys, velocity, length, apart=0.0, at=0.0):
    return tune(program, [(at + i * apart, key, velocity, length) for i, key in enumerate(keys)])


def button_click():
    return knock(1050, 0.012)


def change_cube():
    return mix(rubbed(0.26, 900, 5200, peak=0.35), (0.19, felt_thud(150, 0.7)))


def cube_click():
    return mix(
        0.35 * struck([(88, 1.0, 0.06), (176, 0.35, 0.04), (420, 0.3, 0.02)], noise=0.05),
        struck([(720, 0.7, 0.028), (1180, 1.0, 0.024), (1900, 0.25, 0.01)], noise=0.1),
    )


def change_leaderboard():
    return mix(rubbed(0.2, 1800, 9000, peak=0.6), (0.15, 0.7 * rubbed(0.12, 700, 4000, peak=0.1)))


def popup():
    chime = chord(CELESTA, (76, 83), 82, 0.5, apart=0.06)
    return mix(0.35 * swept(0.26, 500, 3800), (0.14, 0.9 * chime))


def wof_spin_tick():
    return struck([(1900, 1.0, 0.004), (3300, 0.6, 0.003), (760, 0.5, 0.006)], noise=0.35)


def wof_big_prize():
    calls = [(0, 0.13), (0.14, 0.13), (0.28, 0.13), (0.42, 1.2)]
    brass = [
        (at, key + (5 if i == 3 else 0), 104, length)
        for i, (at, length) in enumerate(calls)
        for key in (60, 64, 67)
    ]
    bells = [(0.42 + i * 0.07, key, 92, 0.6) for i, key in enumerate((77, 81, 84, 89, 93, 96))]
    return mix(
        tune(BRASS, brass),
        0.5 * tune(GLOCKENSPIEL, bells),
        0.5 * tune(TIMPANI, [(0.42, 41, 100, 1)]),
        (0.5, 0.4 * spread(coin, 34, 1.2)),
    )


def wof_small_prize():
    keys = (72, 76, 79, 84)
    return mix(
        0.6 * chord(GLOCKENSPIEL, keys, 88, 0.7, apart=0.09),
        chord(VIBRAPHONE, keys, 90, 0.7, apart=0.09),
    )


def table_cards_dealing():
    return card(0.11, 1.1)


def table_play():
    snap = struck([(620, 0.8, 0.016), (1480, 0.8, 0.014), (2300, 0.7, 0.01)], noise=0.3)
    return mix(
        0.4 * rubbed(0.09, 1500, 7000, peak=0.7),
        (0.07, 0.4 * snap),
        (0.07, 0.8 * slap(0.1)),
        (0.078, felt_thud(125, 0.45)),
    )


def table_pass():
    def knuckle(pitch):
        return mix(0.5 * knock(pitch, 0.03), 0.9 * knock(4.8 * pitch, 0.018))

    return mix(knuckle(260), (0.15, knuckle(245), 0.8))


def table_ante_charged():
    pushed = 0.25 * rubbed(0.4, 700, 3500, peak=0.5)
    return mix(pushed, (0.02, spread(chip, 9, 0.38)))


def table_last_seconds():
    tick = struck([(2100, 1.0, 0.012), (1400, 0.8, 0.02), (3400, 0.4, 0.006)], noise=0.5)
    tock = struck([(1650, 1.0, 0.012), (1100, 0.8, 0.02), (2700, 0.4, 0.006)], noise=0.4)
    return mix(tick, (0.14, tock, 0.7))


def table_end():
    notes = [(0, 76, 78, 0.35), (0.16, 72, 74, 0.35), (0.32, 69, 72, 0.35), (0.48, 64, 70, 0.9)]
    low = [(0.48, 45, 66, 0.8), (0.48, 60, 56, 0.8)]
    return mix(tune(VIBRAPHONE, notes + low), 0.6 * tune(MARIMBA, notes))


def table_end_winner():
    melody = [
        (0, 67, 0.14),
        (0.15, 72, 0.14),
        (0.3, 76, 0.14),
        (0.45, 79, 0.28),
        (0.75, 76, 0.14),
        (0.9, 79, 1.0),
    ]
    lead = [(at, key, 108, length) for at, key, length in melody]
    below = [(at, key - 5 if key > 67 else 64, 92, length) for at, key, length in melody]
    final = [(0.9, key, 96, 1.0) for key in (48, 60, 64, 67, 72)]
    sparkle = [(0.95 + i * 0.05, key, 84, 0.5) for i, key in enumerate((84, 88, 91, 96, 100))]
    beats = drums([(0, 38, 70), (0.45, 38, 85), (0.9, 49, 80), (0.9, 36, 110)])
    return mix(
        tune(BRASS, lead + below + final),
        0.4 * tune(GLOCKENSPIEL, sparkle),
        0.5 * tune(TIMPANI, [(0.9, 36, 100, 1)]),
        0.45 * beats,
    )


def table_chips_on_table():
    return mix(0.3 * rubbed(0.8, 600, 3200, peak=0.35), spread(chip, 30, 0.8, lean=1.2))


def table_chips_on_stacks():
    # Stack after stack, each chip a little higher in pitch than the one below it.
    stacks = []
    for stack in range(4):
        for i in range(6):
            stacks.append((stack * 0.33 + i * 0.042, chip(1.12 - 0.035 * i), 0.7 + 0.05 * i))
    return mix(*stacks)


def boost_show_two_spades():
    keys = (79, 83, 86, 90, 91, 95, 98)
    return mix(
        chord(CELESTA, keys, 80, 0.5, apart=0.055),
        0.5 * chord(HARP, keys, 80, 0.5, apart=0.055),
        (0.05, 0.12 * swept(0.7, 5000, 12000)),
    )


def boost_xp_mul():
    keys = (67, 71, 74, 79, 83, 86, 91)
    fire = swept(0.85, 250, 2600, width=0.7)
    return mix(
        0.4 * fire,
        (0.1, 0.8 * chord(GLOCKENSPIEL, keys, 88, 0.5, apart=0.07)),
        (0.1, 0.7 * chord(HARP, keys, 92, 0.5, apart=0.07)),
    )


def boost_card_explosion():
    time = seconds(1)
    boom = np.sin(2 * np.pi * np.cumsum(45 + 130 * np.exp(-time * 14)) / 44100) * np.exp(-time * 6)
    burst = band(random.standard_normal(len(time)), 90, 2400) * np.exp(-time * 9)
    crackle = spread(lambda: rubbed(0.05, 800, 3000, peak=0.1) * random.uniform(0.3, 1), 34, 0.7, 1.6)
    scraps = spread(lambda: rubbed(0.07, 1500, 6000), 9, 0.6)
    return mix(
        0.45 * boom,
        0.9 * full(burst),
        0.8 * slap(0.12),
        (0.02, 0.9 * crackle),
        (0.22, 0.25 * scraps),
    )


def show_boost_unlock():
    spring = struck([(1250, 0.7, 0.03), (2780, 0.8, 0.05), (4460, 0.5, 0.03)], noise=0.6)
    latch = mix(0.6 * knock(700, 0.012), (0.13, spring))
    bright = chord(HARP, (67, 72, 76, 79, 84, 88), 100, 1, apart=0.03)
    return mix(
        0.7 * latch,
        (0.32, 0.9 * bright),
        (0.32, 0.5 * chord(GLOCKENSPIEL, (84, 88, 91), 84, 1, apart=0.03)),
        (0.32, 0.35 * chord(STRINGS, (67, 72, 76, 79), 90, 0.9)),
    )


def show_table_unlock():
    time = seconds(0.55)
    # A hinge: one note that creeps upwards in small jerks.
    jerks = 1 + 0.5 * np.sign(np.sin(2 * np.pi * np.cumsum(28 + 20 * time) / 44100))
    hinge = band(np.sign(np.sin(2 * np.pi * np.cumsum(190 + 90 * time) / 44100)), 300, 1800)
    door = 0.25 * full(hinge * jerks * np.sin(np.pi * time / 0.55))
    bolt = struck([(95, 1.0, 0.08), (210, 0.6, 0.05), (540, 0.3, 0.02)], noise=0.3)
    return mix(
        0.8 * bolt, (0.1, door), (0.5, 0.9 * tune(APPLAUSE, [(0, 60, 110, 1.6), (0, 64, 100, 1.6)]))
    )


def show_special_offer():
    drawer = mix(0.5 * knock(480, 0.02), (0.05, 0.4 * chip(1.3)))
    bell = struck(
        [(2093, 0.8, 0.22), (4190, 0.6, 0.16), (6270, 0.3, 0.09), (8800, 0.2, 0.05)],
        noise=0.1,
        length=0.8,
    )
    return mix(drawer, (0.09, 0.6 * bell), (0.16, 0.45 * bell))


# Length in seconds, and loudness through a phone's speaker in LUFS. What is heard often is quieter.
EFFECTS = {
    button_click: (0.1, -26),
    change_cube: (0.3, -24),
    cube_click: (0.3, -23),
    change_leaderboard: (0.3, -24),
    popup: (0.7, -20),
    wof_spin_tick: (0.05, -28),
    wof_big_prize: (2.2, -15),
    wof_small_prize: (1.2, -17),
    table_cards_dealing: (0.15, -25),
    table_play: (0.3, -20.5),
    table_pass: (0.3, -23),
    table_ante_charged: (0.6, -21),
    table_last_seconds: (0.3, -20),
    table_end: (1.4, -19),
    table_end_winner: (2.2, -15),
    table_chips_on_table: (1.0, -20),
    table_chips_on_stacks: (1.5, -20),
    boost_show_two_spades: (0.9, -18),
    boost_xp_mul: (1.2, -17),
    boost_card_explosion: (1.0, -17),
    show_boost_unlock: (1.6, -17),
    show_table_unlock: (2.2, -18),
    show_special_offer: (0.8, -19),
}
