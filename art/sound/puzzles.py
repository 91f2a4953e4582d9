"""The lever, the wires and the jumping course."""
import numpy as np

from quests import bell
from synth import clock, curve, dice, echo, fold, hiss, mix, noise, ring, thud, tone, wander, write_effect, write_loop

IRON = ((1, 1), (2.3, 0.6), (3.9, 0.4), (5.7, 0.2))
SAW = [1 / n for n in range(1, 14)]
REED = (1, 0, 0.4, 0, 0.2)


def note(hertz, seconds, harmonics=REED, bend=1):
    return tone(hertz * curve(seconds, 1, 1, bend), harmonics) * curve(seconds, 0, 1, 1, 0.9, 0.9, 0.8, 0.7, 0.5, 0)


def ticking(rng):
    return fold(mix(*((0.5 * i, 1 - 0.3 * (i % 2), ring(rng, 1250 - 330 * (i % 2), 0.012, IRON)) for i in range(4)), (0, 0, clock(2.1))), 2)


def arc(rng, seconds):
    return (tone(100 * curve(seconds, 1, 1.02), SAW) * 0.6 + noise(rng, seconds, 1500, 8000)) * (0.2 + wander(rng, seconds, 45) ** 2)


def alarm(rng):
    return mix((0, 1, note(233, 0.2, SAW)), (0.22, 1, note(220, 0.3, SAW)), (0, 0.3, arc(rng, 1.2) * curve(1.2, 0, 1, 1, 1, 0)))


def shock(rng):
    return mix((0, 1, hiss(rng, 900, 9000, 0.03)), (0, 0.8, arc(rng, 1.1) * curve(1.1, 1, 1, 0.8, 0.5, 0)))


def fanfare(rng):
    notes = [(0.25 + 0.12 * i, 0.5, note(hertz, 0.14 if i < 3 else 0.7)) for i, hertz in enumerate((349, 466, 587, 698))]
    clunk = [(0, 1, thud(70, 0.09)), (0, 0.6, ring(rng, 190, 0.15, IRON))]
    return echo(rng, mix(*clunk, *notes, (0.61, 0.5, bell(rng, 1397, 0.3))), 0.15, 0.2)


def sigh(rng):
    return echo(rng, mix((0, 1, note(294, 0.28)), (0.3, 1, note(277, 0.28)), (0.6, 1, note(262, 0.8, bend=0.85))), 0.15, 0.15)


def power_up(rng):
    hum = tone(curve(0.8, 70, 160, 230, 233), SAW) * curve(0.8, 0, 0.7, 1, 0)
    return echo(rng, mix((0, 0.5, hum), (0.3, 0.8, bell(rng, 932)), (0.42, 1, bell(rng, 1397, 0.2))), 0.12, 0.2)


SOUNDS = {
    "Lamp": lambda rng: bell(rng, 880, 0.04),
    "Alarm": alarm,
    "Shock": shock,
    "Win": fanfare,
    "Lose": sigh,
    "PowerUp": power_up,
    "Switch": lambda rng: mix((0, 1, thud(90, 0.05)), (0, 0.6, ring(rng, 420, 0.04, IRON))),
    "Count": lambda rng: note(587, 0.18),
    "Go": lambda rng: note(1175, 0.55),
    "Checkpoint": lambda rng: echo(rng, mix((0, 0.8, bell(rng, 932)), (0.1, 1, bell(rng, 1397))), 0.12, 0.2),
    "Fall": lambda rng: tone(curve(0.5, 1100, 420, 330, 700)) * np.sin(np.pi * clock(0.5) / 0.5),
}


def build():
    write_loop("Puzzles/Clock", ticking(dice("Puzzles/Clock")))
    for name, make in SOUNDS.items():
        write_effect(f"Puzzles/{name}", make(dice(f"Puzzles/{name}")))
