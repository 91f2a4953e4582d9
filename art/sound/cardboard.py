"""The town of parcels: hollow steps, tape for locks, and its theme on a comb with paper, a rubber band and a box."""
import numpy as np

from music import TIPTOE, TIPTOE_CHORDS, TIPTOE_HOME, TIPTOE_HOME_CHORDS
from score import chord_notes, pitch_class
from synth import (RATE, WOOD, band, clock, curve, dice, fold, hiss, mix, noise, ring, scatter, strike, thud, tone, unit, write_bed,
                   write_effect)

TEMPO = 102
BEAT = 60 / TEMPO


def card(rng, hertz, decay=0.05):
    """A knock on an empty parcel."""
    board = ring(rng, hertz * 2.1, decay * 0.5, WOOD, 0.06)
    return mix((0, 1, thud(hertz, decay)), (0, 0.5, board), (0, 0.22, hiss(rng, 500, 2600, 0.012)))


def step(rng):
    flutes = scatter(rng, 14, 0.09, lambda: ring(rng, rng.uniform(500, 1100), 0.004, WOOD))
    return mix((0, 1, card(rng, rng.uniform(88, 108))), (0.01, 0.2, flutes), (rng.uniform(0.06, 0.09), 0.35, card(rng, 130, 0.03)))


def tape(rng, seconds, rising=True):
    """Torn off the roll: it sticks and lets go some hundred times a second, higher and higher."""
    rate = curve(seconds, *((70, 150, 320, 520) if rising else (420, 300, 160, 60)))
    slips = np.diff(np.floor(np.cumsum(rate * (1 + 0.3 * noise(rng, seconds, 4, 80))) / RATE), prepend=0) * rng.uniform(0.5, 1, len(rate))
    crackle = band(np.convolve(slips, hiss(rng, 1200, 7500, 0.002), "same"), 700, 8000)
    return unit(crackle) * curve(seconds, 0.5, 0.9, 1, 0.85)


def flap(rng, seconds):
    """A sheet of card is swung."""
    return unit(noise(rng, seconds, 180, 900) * curve(seconds, 0, 0.7, 1, 0.4, 0)) * 0.6


def comb(hertz, seconds, rng):
    """Hummed through paper: each note is reached from below, and held none too steadily."""
    t = clock(seconds)
    slide = -0.9 * np.exp(-t / 0.035) + 0.22 * np.sin(2 * np.pi * 5.4 * t) * np.clip(t / 0.3 - 0.4, 0, 1) + rng.normal(0, 0.09)
    hum = tone(hertz * 2 ** (slide / 12), (1, 0.45, 0.2))
    # The paper can only move so far, and rattles on the comb's teeth when it does.
    buzz = np.tanh(6 * hum + 1.6) + 0.5 * np.abs(np.tanh(3 * hum)) * noise(rng, seconds, 800, 5000)
    envelope = np.minimum(1, t / 0.03) * np.minimum(1, (seconds - t) / 0.05) * (0.85 + 0.15 * noise(rng, seconds, 2, 9))
    return (band(buzz, 420, 4200, 1) + 0.9 * band(buzz, 1100, 2600, 2)) * envelope


def rubber_band(hertz, rng):
    seconds = 0.5
    pitch = hertz * (1 + 0.05 * np.exp(-clock(seconds) / 0.03))
    twang = unit(tone(pitch, (1, 0.6, 0.5, 0.3, 0.2, 0.12)) * strike(seconds, 0.002, 0.13))
    return mix((0, 1, twang), (0, 0.1, hiss(rng, 900, 3000, 0.004)))


def notes(line):
    """(beat, length in beats, hertz) of a line in the notation of score.py."""
    beat, length = 0, 1
    for sign in line.replace("|", " ").split():
        name, _, beats = sign.partition(":")
        length = float(beats or length)
        if name != "r":
            yield beat, length, 440 * 2 ** ((pitch_class(name[:-1]) + 12 * (int(name[-1]) + 1) - 69) / 12)
        beat += length


def bass(chords, bar, rng, level=0.5):
    for index, name in enumerate(chords.split()):
        root, fifth = chord_notes(name, 38)[0], chord_notes(name, 38)[2]
        for beat, key in ((0, root), (2, fifth)):
            yield ((bar + index) * 4 + beat) * BEAT, level, rubber_band(440 * 2 ** ((key - 69) / 12), rng)


def box_drum(bars, rng, level=0.3):
    for bar in bars:
        for beat, hertz, force in ((1, 170, 0.8), (3, 170, 0.8), (3.5, 210, 0.5), *(((2.5, 120, 0.6),) if bar % 4 == 3 else ())):
            yield (bar * 4 + beat) * BEAT + rng.uniform(0, 0.012), level * force, card(rng, hertz, 0.035)


def town(rng):
    """She plays it twice, has to breathe between the two, and then listens whether anybody has woken up."""
    layers = [*bass(f"Dm Dm {TIPTOE_CHORDS} Dm A7 {TIPTOE_HOME_CHORDS} Dm Dm", 0, rng), *box_drum([*range(2, 10), *range(12, 20)], rng)]
    for bar, line in ((2, TIPTOE), (12, TIPTOE_HOME)):
        for beat, length, hertz in notes(line):
            layers.append(((bar * 4 + beat) * BEAT + rng.uniform(0, 0.02), 0.34, comb(hertz * 2, max(0.14, length * BEAT * 0.88), rng)))
    breath = noise(rng, 0.7, 900, 4500) * curve(0.7, 0, 0.5, 1, 0)
    layers += [((10 * 4 + 1) * BEAT, 0.09, breath), ((21 * 4 + 2.5) * BEAT, 0.07, breath)]
    return fold(mix(*layers), 30 * 4 * BEAT)


def house(rng):
    """Nobody dares to hum in there."""
    layers = [*bass("Dm Dm Eb A7 Dm Gm E7 A7", 0, rng, 0.4), *box_drum(range(1, 8, 2), rng, 0.2)]
    for bar, line in ((1, "r:2 G#4:.5 A4 r:1"), (5, "r:2 G#4:.5 A4 r:1"), (7, "r:1 C#4 E4:2")):
        layers += [((bar * 4 + beat) * BEAT, 0.12, comb(hertz, length * BEAT * 0.8, rng)) for beat, length, hertz in notes(line)]
    return fold(mix(*layers), 18 * 4 * BEAT)


def build():
    for variant in range(1, 6):
        write_effect(f"Cardboard/Step{variant}", step(dice(f"CardStep{variant}")))
    for name, sound in {
        "Jump": lambda rng: mix((0, 0.6, card(rng, 120, 0.04)), (0.02, 0.5, flap(rng, 0.18))),
        "Land": lambda rng: mix((0, 1, card(rng, 66, 0.09)), (0.03, 0.6, card(rng, 95)), (0.02, 0.2, flap(rng, 0.2))),
        "Unlock": lambda rng: mix((0, 1, tape(rng, 0.62)), (0.64, 0.8, card(rng, 150))),
        "Latch": lambda rng: mix((0, 0.8, tape(rng, 0.2, rising=False)), (0.2, 0.8, card(rng, 210, 0.03))),
        "Locked": lambda rng: mix(*((at, level, card(rng, hertz, 0.035)) for at, level, hertz in
                                    ((0, 0.8, 150), (0.11, 1, 135), (0.24, 0.7, 155), (0.35, 0.5, 140)))),
        "Open": lambda rng: mix((0, 0.5, card(rng, 180, 0.03)), (0.03, 0.8, flap(rng, 0.5)), (0.1, 0.12, tape(rng, 0.3))),
        "Close": lambda rng: mix((0, 0.7, flap(rng, 0.3)), (0.26, 1, card(rng, 90, 0.07))),
        "Gate": lambda rng: mix((0, 0.8, flap(rng, 0.9)), (0.1, 0.25, tape(rng, 0.7, rising=False)), (0.85, 0.9, card(rng, 75, 0.08))),
    }.items():
        write_effect(f"Cardboard/{name}", sound(dice(f"Card{name}")))
    write_bed("Cardboard/Town", town(dice("CardTown")))
    write_bed("Cardboard/House", house(dice("CardHouse")))
