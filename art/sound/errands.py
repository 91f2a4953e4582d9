"""Peter, Agatha and Brancy: their voices, Agatha's machines, and the band."""
import numpy as np

from quests import bell, mumble
from score import Score
from synth import RATE, band, bubble, clock, curve, dice, echo, hiss, mix, noise, thud, tone, unit, write_bed, write_effect, write_loop

VOICES = {"Peter": (92, 5, 0.2), "Agatha": (265, 11, 0.075), "Brancy": (175, 7, 0.135)}
# General MIDI program and note, in the order in which they stand.
INSTRUMENTS = {"Drum": (47, "Bb2"), "Chimes": (11, "F4"), "Horn": (60, "C4"), "Guitar": (25, "D4")}
LULLABY = (349, 294, 233, 294, 262)
BUZZ = [1 / n for n in range(1, 12)]


def swell(sound):
    return sound * np.sin(np.linspace(0, np.pi, len(sound))).clip(0) ** 0.5


def note(name, program, pitch):
    score = Score(f"Errands/{name}", 100, 2, 1)
    score.player(program, 120).play(0, f"{pitch}:1.5 r:0.5", force=105)
    return score.render().mean(axis=1)[:len(clock(1.6))] * curve(1.6, 1, 1, 1, 0.6, 0)


def party():
    score, chords = Score("Errands/Party", 132, 4, 5, swing=0.12), "Bb Eb Bb F7 Bb"
    tune = "F4:1 D4:0.5 Bb3 D4:1 C4 | G4:1 Eb4:0.5 Bb3 Eb4:1 G4 | F4:1 D4:0.5 Bb3 D4:1 F4 | Eb4:0.5 D4 C4:1 A3 C4 | Bb3:4"
    score.player(11, 110, -20).play(0, tune, octave=1)
    score.player(60, 85, 20).play(0, tune)
    score.player(25, 90, 30).accompany(0, chords, ".C.C", 55)
    score.player(32, 110).accompany(0, chords, "R.F.", 34, 80)
    drums = score.player(None, 90)
    drums.tap(range(4), 36, "x.x.")
    drums.tap(range(4), 38, ".x.x")
    drums.tap([4], 49, "x...")
    return score.render()[:12 * RATE] * curve(12, *[1] * 9, 0)[:, None]


def lullaby(rng):
    notes = [(0.55 * index, 1, swell(tone(hertz / 3 * curve(1.1 if index == 4 else 0.6, 0.96, 1, 1.01, 0.99), (1, 0.5, 0.25, 0.08))))
             for index, hertz in enumerate(LULLABY)]
    return echo(rng, mix(*notes), 0.2, 0.25)


def clank(rng, hertz=140):
    return mix((0, 1, thud(hertz, 0.05)), (0, 0.5, hiss(rng, 900, 5000, 0.015)), (0, 0.3, bell(rng, hertz * 5, 0.07)))


def beeps(*pitches, pace=0.1):
    return mix(*[(pace * index, 1, swell(tone(curve(pace, hertz, hertz), (1, 0, 0.25)))) for index, hertz in enumerate(pitches)])


def chug(rng, beats):
    """The motor, at so many strokes a second from moment to moment."""
    strokes = (0.5 + 0.5 * np.sin(2 * np.pi * np.cumsum(beats) / RATE)) ** 3
    seconds = len(beats) / RATE
    return strokes * (tone(beats * 6, BUZZ) * 0.5 + noise(rng, seconds, 100, 900))


def mew(seconds, hertz):
    voice = tone(hertz * curve(seconds, 0.8, 1.2, 1.25, 1, 0.75), BUZZ)
    return swell(unit(band(voice, hertz, hertz * 5))) * (0.75 + 0.25 * np.sin(380 * clock(seconds)))


def footfall(rng):
    return mix((0, 1, thud(55, 0.09)), (0.02, 0.35, hiss(rng, 2000, 8000, 0.12, 0.04)))


EFFECTS = {
    "Lullaby": lullaby,
    "PlatformKey": lambda rng: mix((0, 0.6, hiss(rng, 1500, 6000, 0.03, 0.05)), (0.2, 1, beeps(660, 880, 1320))),
    "PlatformMove": lambda rng: mix((0, 1, clank(rng)), (0.1, 0.4, swell(tone(curve(3.9, 60, 95, 95, 95, 70), BUZZ))),
                                    *[(0.3 + 0.16 * tooth, 0.2, clank(rng, 260)) for tooth in range(22)], (4, 1, clank(rng, 80))),
    "Mew": lambda rng: mew(0.55, 700),
    "Purr": lambda rng: mix((0, 1, swell(chug(rng, curve(2, 20, 24, 19)))), (1.6, 0.5, mew(1.2, 150))),
    "Fuel": lambda rng: mix(*[(0.16 * gulp, 0.8, bubble(170 + 22 * gulp, 0.04)) for gulp in range(8)],
                            (1.4, 1, chug(rng, curve(1.2, 3, 6, 12)) * curve(1.2, 1, 1, 1, 0.6))),
    "Spark": lambda rng: mix(*[(rng.uniform(0, 0.25), rng.uniform(0.3, 1), hiss(rng, 2500, 9000, 0.006)) for _ in range(9)]),
    "ButtonOpen": lambda rng: mix((0, 0.5, swell(tone(curve(0.5, 220, 420), BUZZ))), (0.5, 1, clank(rng, 220))),
    "ButtonPush": lambda rng: mix((0, 1, clank(rng, 180)), (0.08, 0.5, beeps(523, pace=0.25))),
    "Chip": lambda rng: mix((0, 1, clank(rng, 320)), (0.15, 0.6, beeps(523, 784, 659, 1047, 880, 1319, pace=0.07))),
    "Tiptoe": lambda rng: mix(*[(0.32 * step, 1, footfall(rng)) for step in range(6)]),
    "Footfall": footfall,
    "Cooled": lambda rng: mix((0, 1, hiss(rng, 2500, 9000, 0.35, 0.05)),
                              *[(0.4 + 0.12 * i, 0.4, bell(rng, 2093 / 1.19 ** i)) for i in range(5)]),
}


def build():
    for name, voice in VOICES.items():
        for take in range(1, 4):
            write_effect(f"Errands/{name}{take}", mumble(dice(f"Errands/{name}{take}"), *voice))
    for name, (program, pitch) in INSTRUMENTS.items():
        write_effect(f"Errands/{name}", note(name, program, pitch))
    for name, make in EFFECTS.items():
        write_effect(f"Errands/{name}", make(dice(f"Errands/{name}")))
    write_loop("Errands/Generator", chug(dice("Errands/Generator"), curve(2, 12, 12)))
    write_bed("Errands/Party", party())
