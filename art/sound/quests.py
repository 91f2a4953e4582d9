"""The journal, its tasks, and speech without words."""
import numpy as np

from synth import GLASS, band, clock, curve, dice, echo, hiss, mix, noise, ring, tone, unit, write_effect

VOWELS = ((730, 1090), (530, 1840), (390, 1990), (570, 840), (440, 1020))


def bell(rng, hertz, decay=0.12):
    return ring(rng, hertz, decay, GLASS, spread=0)


def pencil(rng, seconds):
    return noise(rng, seconds, 1800, 6500) * curve(seconds, 0, 1, 0.6, 0.9, 0)


def task_new(rng):
    scribble = [(0.07 * i, 0.22, pencil(rng, 0.055)) for i in range(4)]
    return echo(rng, mix(*scribble, (0.1, 0.8, bell(rng, 698)), (0.24, 1, bell(rng, 932, 0.16))), 0.12, 0.2)


def task_done(rng):
    notes = [(0.16 + 0.075 * i, 0.7 + 0.1 * i, bell(rng, hertz, 0.1 + 0.04 * i)) for i, hertz in enumerate((932, 1175, 1397))]
    return echo(rng, mix((0, 0.5, pencil(rng, 0.05)), (0.07, 0.6, pencil(rng, 0.12)), *notes), 0.12, 0.2)


def reward(rng):
    run = [(0.09 * i, 0.7, bell(rng, hertz)) for i, hertz in enumerate((466, 587, 698, 932))]
    chord = [(0.48, 0.6, bell(rng, hertz, 0.35)) for hertz in (587, 932, 1175, 1397)]
    return echo(rng, mix(*run, *chord), 0.2, 0.25)


def page(rng):
    return mix((0, 0.7, hiss(rng, 1200, 7000, 0.03, 0.06)), (0.13, 1, hiss(rng, 600, 4500, 0.025, 0.02)), (0.2, 0.4, hiss(rng, 200, 1200, 0.015)))


def mumble(rng, pitch=130, syllables=7, pace=0.13):
    """A sentence of vowels. Give each person a pitch and a pace of his own."""
    layers, start = [], 0
    for index in range(syllables):
        seconds = pace * rng.uniform(0.7, 1.4) * (1.8 if index == syllables - 1 else 1)
        hertz = pitch * rng.uniform(0.88, 1.25) * (1.1 - 0.2 * index / syllables)
        voice = tone(hertz * curve(seconds, 0.95, 1.03, rng.uniform(0.85, 1.1)), [1 / n for n in range(1, 20)])
        first, second = VOWELS[rng.integers(len(VOWELS))]
        vowel = 0.35 * unit(band(voice, 60, 300)) + unit(band(voice, 0.8 * first, 1.2 * first)) + 0.3 * unit(band(voice, 0.9 * second, 1.1 * second))
        layers.append((start, rng.uniform(0.6, 1), vowel * np.sin(np.pi * clock(seconds) / seconds).clip(0) ** 0.7))
        start += seconds + pace * rng.choice((0, 0.1, 0.6))
    return mix(*layers)


def build():
    sounds = {"TaskNew": task_new, "TaskDone": task_done, "Reward": reward, "Page1": page, "Page2": page}
    for name, make in (sounds | {f"Mumble{take}": mumble for take in range(1, 5)}).items():
        write_effect(f"Quests/{name}", make(dice(f"Quests/{name}")))
