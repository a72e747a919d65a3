"""What the sounds are made of: struck things, noise and instruments, and how they become files."""

import struct
import subprocess
import tempfile
import warnings
from pathlib import Path

import numpy as np
from scipy import signal
from scipy.io import wavfile

RATE = 44100
SOUNDFONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
DRUMS = 9

random = np.random.default_rng()


def reseed(name):
    """Makes a sound's random numbers the same each time, whichever sounds are made."""
    random.bit_generator.state = np.random.default_rng(list(name.encode())).bit_generator.state


def seconds(count):
    """The times of all samples within `count` seconds."""
    return np.arange(int(count * RATE)) / RATE


def full(sound):
    """Scales the highest peak to 1, so that the volumes in a mix can be compared."""
    return sound / np.abs(sound).max()


def mix(*parts):
    """Mixes sounds; a part is a sound or (start in seconds, sound[, volume])."""
    placed = [part if isinstance(part, tuple) else (0, part) for part in parts]
    length = max(int(start * RATE) + len(sound) for start, sound, *_ in placed)
    result = np.zeros((length,) + placed[0][1].shape[1:])
    for start, sound, *volume in placed:
        at = int(start * RATE)
        result[at : at + len(sound)] += sound * (volume[0] if volume else 1)
    return result


# Struck and rubbed things


def struck(modes, noise=0.3, length=None):
    """A hit; modes are (frequency, volume, decay time)."""
    time = seconds(length or 6 * max(decay for _, _, decay in modes))
    tone = sum(
        volume * np.exp(-time / decay) * np.sin(2 * np.pi * frequency * time)
        for frequency, volume, decay in modes
    )
    contact = random.standard_normal(len(time)) * np.exp(-time / 0.0015)
    return full(full(tone) + noise * contact)


def band(sound, low, high):
    return signal.sosfilt(signal.butter(2, (low, high), "band", fs=RATE, output="sos"), sound)


def rubbed(length, low, high, peak=0.3):
    """Noise that swells until `peak`, a fraction of its length, and dies away."""
    time = seconds(length) / length
    shape = np.where(time < peak, (time / peak) ** 2, ((1 - time) / (1 - peak)) ** 1.6)
    grain = 1 + 0.35 * signal.lfilter([0.02], [1, -0.98], random.standard_normal(len(time))) * 8
    return full(band(random.standard_normal(len(time)), low, high) * shape * np.clip(grain, 0.2, 2))


def swept(length, start, end, width=0.5):
    """Noise whose pitch moves, like something that flies past."""
    noise = random.standard_normal(int(length * RATE))
    result = np.zeros(len(noise))
    block = 512
    window = signal.windows.hann(2 * block, sym=False)
    for at in range(0, len(noise) - 2 * block, block):
        centre = start * (end / start) ** (at / len(noise))
        part = band(
            noise[at : at + 2 * block], centre * (1 - width), min(centre * (1 + width), 20000)
        )
        result[at : at + 2 * block] += part * window
    time = np.linspace(0, 1, len(noise))
    return full(result * np.sin(np.pi * time) ** 1.5)


def chip(weight=1.0):
    """Two clay chips that meet, a little different each time."""
    pitch = random.uniform(0.92, 1.1) / weight
    return struck(
        [
            (2350 * pitch, 0.7, 0.011),
            (3900 * pitch, 1.0, 0.009),
            (5600 * pitch, 0.5, 0.006),
            (8100 * pitch, 0.3, 0.004),
        ],
        noise=0.5,
    ) * random.uniform(0.6, 1)


def coin():
    pitch = random.uniform(0.85, 1.25)
    return struck(
        [
            (3100 * pitch, 0.6, 0.10),
            (5230 * pitch, 1.0, 0.13),
            (7870 * pitch, 0.6, 0.08),
            (11100 * pitch, 0.3, 0.05),
        ],
        noise=0.4,
    ) * random.uniform(0.4, 1)


def knock(pitch, decay=0.022):
    return struck(
        [(pitch, 1.0, decay), (pitch * 2.3, 0.5, decay * 0.6), (pitch * 4.1, 0.25, decay * 0.3)],
        noise=0.25,
    )


# Instruments


def number(value):
    """The number in MIDI's variable-length form."""
    data = [value & 0x7F]
    while value := value >> 7:
        data.insert(0, value & 0x7F | 0x80)
    return bytes(data)


def midi(notes, programs, tempo, pans):
    """A MIDI file; notes are (start in beats, channel, key, velocity 0 to 127, length in beats)."""
    ticks = 480
    events = [(0, bytes([0xFF, 0x51, 3]) + struct.pack(">I", round(60e6 / tempo))[1:])]
    for channel, program in programs.items():
        events.append((0, bytes([0xC0 | channel, program])))
        events.append((0, bytes([0xB0 | channel, 10, pans.get(channel, 64)])))
    for beat, channel, key, velocity, beats in notes:
        start = max(0, round(beat * ticks))
        end = max(start + 1, round((beat + beats) * ticks))
        events.append((start, bytes([0x90 | channel, key, int(np.clip(velocity, 1, 127))])))
        events.append((end, bytes([0x80 | channel, key, 0])))
    # At the same time, settings and ends of notes come before new notes.
    events.sort(key=lambda event: (event[0], event[1][0] & 0xF0 == 0x90))
    track, now = b"", 0
    for tick, event in events:
        track += number(tick - now) + event
        now = tick
    track += b"\x00\xff\x2f\x00"
    return (
        b"MThd"
        + struct.pack(">IHHH", 6, 0, 1, ticks)
        + b"MTrk"
        + struct.pack(">I", len(track))
        + track
    )


def play(notes, programs, tempo=60, pans={}, room=0.4, stereo=False):
    """Plays notes on General MIDI instruments; at tempo 60, beats are seconds."""
    with tempfile.TemporaryDirectory() as folder:
        score, wave = Path(folder, "score.mid"), Path(folder, "wave.wav")
        score.write_bytes(midi(notes, programs, tempo, pans))
        subprocess.run(
            [
                "fluidsynth",
                "-niq",
                "-r",
                str(RATE),
                "-g",
                "0.5",
                "-T",
                "wav",
                "-O",
                "float",
                "-o",
                f"synth.reverb.room-size={room}",
                "-o",
                "synth.reverb.level=0.5",
                "-o",
                "synth.chorus.active=0",
                "-F",
                wave,
                SOUNDFONT,
                score,
            ],
            check=True,
        )
        with warnings.catch_warnings():
            warnings.simplefilter("ignore")
            sound = wavfile.read(wave)[1].astype(float)
    return sound if stereo else sound.mean(axis=1)


def tune(program, notes, room=0.4):
    """Plays one instrument; notes are (start, key, velocity, length), in seconds."""
    return full(
        play(
            [(at, 0, key, velocity, length) for at, key, velocity, length in notes],
            {0: program},
            room=room,
        )
    )


def drums(notes, kit=0):
    return full(
        play([(at, DRUMS, key, velocity, 0.2) for at, key, velocity in notes], {DRUMS: kit})
    )


# Into a file


def loudness(sound, window=0.4):
    """The loudness of the loudest `window` seconds, in LUFS (ITU-R BS.1770)."""
    shelf = (
        [1.53512485958697, -2.69169618940638, 1.19839281085285],
        [1, -1.69065929318241, 0.73248077421585],
    )
    high = ([1, -2, 1], [1, -1.99004745483398, 0.99007225036621])
    heard = signal.lfilter(*high, signal.lfilter(*shelf, sound, axis=0), axis=0)
    power = (heard**2).reshape(len(sound), -1).sum(axis=1) * (2 if sound.ndim == 1 else 1)
    size = int(window * RATE)
    sums = np.concatenate([[0], np.cumsum(np.concatenate([power, np.zeros(size)]))])
    return -0.691 + 10 * np.log10((sums[size:] - sums[:-size]).max() / size + 1e-12)


def by_phone(sound):
    """The sound from a phone's small speaker, which plays no low frequencies."""
    return signal.sosfilt(signal.butter(6, 500, "high", fs=RATE, output="sos"), sound, axis=0)


def trimmed(sound, length):
    """Cuts the sound to its length, from where it can first be heard, and fades both ends."""
    start = np.argmax(np.abs(sound) > 0.05 * np.abs(sound).max())
    sound = sound[max(0, start - 20) :][: int(length * RATE)].copy()
    fade = min(len(sound) // 4, int(0.25 * length * RATE))
    sound[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade)) ** 2
    sound[:20] *= np.linspace(0, 1, 20)
    return sound


def levelled(sound, target, ceiling=0.84):
    """Sets the loudness through a phone's speaker, and softly limits peaks to the ceiling."""
    sound = sound * 10 ** ((target - loudness(by_phone(sound))) / 20)
    knee = 0.6 * ceiling
    over = np.abs(sound) > knee
    pressed = knee + (ceiling - knee) * np.tanh((np.abs(sound) - knee) / (ceiling - knee))
    return np.where(over, np.sign(sound) * pressed, sound)


def save(sound, path, bitrate):
    with tempfile.NamedTemporaryFile(suffix=".wav") as wave:
        wavfile.write(wave.name, RATE, np.round(sound * 32767).astype(np.int16))
        subprocess.run(
            [
                "lame",
                "--quiet",
                "-q",
                "0",
                "--cbr",
                "-b",
                str(bitrate),
                "--noreplaygain",
                wave.name,
                path,
            ],
            check=True,
        )
