"""Loops that belong to places, and single sounds that the game scatters over them.

Those heard all around are stereo, those that stand somewhere are mono.
"""
import numpy as np

from synth import (METAL, band, bubble, clock, curve, dice, echo, fold, hiss, mix, noise, ring, tone, unit, wander, write_bed,
                   write_effect)


def wind(rng, seconds=32):
    gust = wander(rng, seconds, 0.16)

    def ear():
        leaves = noise(rng, seconds, 1800, 5000) * gust ** 3 * (0.4 + wander(rng, seconds, 5))
        howls = sum(noise(rng, seconds, hertz, hertz * 1.04, 30) * np.exp(-((gust - at) / 0.16) ** 2)
                    for hertz, at in ((294, 0.45), (349, 0.65), (415, 0.82), (440, 1)))
        rumble = noise(rng, seconds, 70, 380) * (0.35 + gust)
        return rumble + 0.6 * noise(rng, seconds, 350, 1000) * gust ** 2 + 0.14 * leaves + 0.17 * howls

    return np.stack([ear(), ear()], axis=1)


def crickets(rng, seconds=18):
    """The far chorus, in which no single one stands out: the ear would know him again."""
    t = clock(seconds)
    return sum(noise(rng, seconds, hertz, hertz * 1.03, 20) * (1 + np.sin(2 * np.pi * round(trill * seconds) / seconds * t)) ** 2
               for hertz, trill in ((3600, 27), (3950, 31), (4300, 34.5), (4750, 41)))


def cricket(rng):
    hertz, pulses, gap = rng.uniform(3500, 4800), rng.integers(3, 7), rng.uniform(0.36, 0.6)
    pulse = tone(hertz * curve(0.02, 1.02, 0.97), (1, 0.04)) * curve(0.02, 0, 1, 0.8, 0)
    chirp = mix(*[(n * 0.031, 0.7 + 0.3 * n / pulses, pulse) for n in range(pulses)])
    song = mix(*[(n * gap + rng.uniform(0, 0.04), rng.uniform(0.6, 1), chirp) for n in range(rng.integers(2, 8))])
    return echo(rng, song, 0.12, 0.35, 6000)


def pipes(rng, seconds=24):
    return noise(rng, seconds, 150, 700) * (2 + wander(rng, seconds, 3))


def knocking(rng):
    hertz = rng.uniform(170, 260)
    knocks = [(0.3 * n ** 0.85, 0.8 ** n, ring(rng, hertz, 0.12, METAL, 0.004)) for n in range(rng.integers(2, 7))]
    return echo(rng, mix(*knocks), 0.15, 0.3)


def gurgle(rng):
    return echo(rng, mix(*[(rng.uniform(0, 1.8), rng.uniform(0.3, 1), bubble(rng.uniform(140, 480), 0.025)) for _ in range(26)]), 0.15, 0.3)


def groan(rng):
    return echo(rng, tone(curve(2, *rng.uniform(78, 112, 4)), (1, 0.8, 0.9, 0.3, 0.4)) * curve(2, 0, 1, 0.7, 0), 0.15, 0.3)


def drips(rng, seconds=20):
    layers = []
    for hertz, count, level in ((950, 13, 1), (1500, 8, 0.6), (620, 5, 0.8), (2100, 17, 0.2)):
        layers += [((n + rng.uniform(0, 0.5)) * seconds / count, level, bubble(hertz * rng.normal(1, 0.06), 0.016)) for n in range(count)]
    layers += [(rng.uniform(0, seconds), rng.uniform(0.01, 0.05), bubble(rng.uniform(400, 1800), 0.008)) for _ in range(900)]
    return fold(echo(rng, mix(*layers), 0.4, 0.55), seconds) + 0.12 * noise(rng, seconds, 55, 200)


def train(rng, seconds=60):
    """Passes once a minute, far across the valley, and whistles the town's minor chord."""
    passing = 26
    chuffs = [(n * 0.21, 1 if n % 4 == 0 else 0.55, hiss(rng, 160, 900, 0.05, 0.012)) for n in range(int(passing / 0.21))]
    joints = [(n * 0.84 + gap, 0.3, ring(rng, 210, 0.025, METAL)) for n in range(int(passing / 0.84)) for gap in (0, 0.13)]
    wheels = mix(*chuffs, *joints, (0, 0.6, noise(rng, passing, 45, 180)))

    def whistle(length, pitch):
        t = clock(length)
        breath = np.minimum(1, np.minimum(t / 0.15, (length - t) / 0.3))
        return breath * unit(sum(tone(hertz * pitch * (0.95 + 0.05 * breath), (1, 0.3, 0.2)) for hertz in (294, 349, 440))
                             + 0.6 * noise(rng, length, 400, 1200))

    whole = mix((3, 1, wheels * np.hanning(len(wheels))), (9, 0.6, whistle(0.7, 1.01)), (10, 0.7, whistle(2.2, 1.01)),
                (20, 0.4, whistle(1.8, 0.97)))
    return band(fold(echo(rng, whole, 0.6, 0.6), seconds), 40, 1300)


def build():
    for name, make in {"Wind": wind, "Crickets": crickets, "Pipes": pipes, "SewerDrips": drips, "Train": train}.items():
        write_bed(f"Ambience/{name}", make(dice(name)))
    for name, makers in {"Cricket": [cricket] * 6, "PipeNoise": [knocking, gurgle] * 3 + [groan]}.items():
        for number, make in enumerate(makers, 1):
            write_effect(f"Ambience/{name}{number}", make(dice(f"{name}{number}")))
