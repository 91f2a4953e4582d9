"""Loops that belong to places. Those heard all around are stereo, those that stand somewhere are mono."""
import numpy as np

from synth import METAL, band, bubble, clock, curve, dice, echo, fold, hiss, mix, noise, ring, tone, unit, wander, write_bed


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
    chirps = []
    for hertz, count, pulses, level in ((4300, 37, 4, 1), (3850, 29, 3, 0.55), (4750, 47, 3, 0.3), (3500, 23, 6, 0.2)):
        pulse = tone(hertz * curve(0.02, 1.02, 0.97), (1, 0.04)) * curve(0.02, 0, 1, 0.8, 0)
        chirp = mix(*[(n * 0.031, 0.7 + 0.3 * n / pulses, pulse) for n in range(pulses)])
        chirps += [((n + rng.uniform(0, 0.1)) * seconds / count, level * rng.uniform(0.6, 1), chirp)
                   for n in range(count) if rng.random() > 0.15]
    return fold(echo(rng, mix(*chirps), 0.12, 0.35, 6000), seconds) + 0.05 * noise(rng, seconds, 4000, 4600, 10)


def pipes(rng, seconds=24):
    """Old plumbing with indigestion."""
    layers = []
    for start, count in ((1.5, 4), (9, 2), (15.5, 6)):
        layers += [(start + 0.3 * n ** 0.85, 0.8 * 0.8 ** n, ring(rng, 170 + 9 * count, 0.12, METAL, 0.004)) for n in range(count)]
    for start in (5, 12, 20):
        layers += [(start + rng.uniform(0, 1.8), rng.uniform(0.1, 0.3), bubble(rng.uniform(140, 480), 0.025)) for _ in range(26)]
    layers.append((17.5, 0.07, tone(curve(2, 82, 98, 104, 87), (1, 0.8, 0.9, 0.3, 0.4)) * curve(2, 0, 1, 0.7, 0)))
    flow = noise(rng, seconds, 150, 700) * (0.5 + wander(rng, seconds, 0.4))
    return fold(echo(rng, mix(*layers), 0.15, 0.3), seconds) + 0.13 * flow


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
