"""The first level's main story: the hum in the pipes, its films, and the machines of the garage and the sewers."""
import numpy as np

from synth import (GLASS, METAL, WOOD, bubble, clock, curve, dice, echo, hiss, mix, noise, ring, scatter, thud, tone, wander, write_effect,
                   write_loop)

# B flat, as every tap in town hums it.
HUM = 116.5
LULLABY = (4, 7, 0, 7, 5)


def swell(seconds):
    return curve(seconds, 0, 0.8, 1, 0.9, 0.5, 0)


def hum(rng, seconds=3.5):
    flutter = 0.75 + 0.25 * np.sin(2 * np.pi * 5.5 * clock(seconds))
    voices = [(0, level, tone(curve(seconds, hertz * 0.97, hertz, hertz, hertz * 1.01), (1, 0.6, 0.45, 0.15)) * swell(seconds) * flutter)
              for hertz, level in ((HUM, 1), (HUM * 2.01, 0.5), (HUM * 3, 0.2))]
    rattle = [(rng.uniform(0.6, seconds - 1), 0.25, ring(rng, rng.uniform(500, 800), 0.03, METAL)) for _ in range(5)]
    return echo(rng, mix(*voices, *rattle), 0.3, 0.3)


def music_box(rng):
    tune = [(0.6 * i, 1, ring(rng, HUM * 8 * 2 ** (step / 12), 0.45, GLASS, spread=0)) for i, step in enumerate((*LULLABY, 4, 2, 0))]
    return echo(rng, mix(*tune, (0, 0.12, hum(rng, 5.5))), 0.4, 0.35)


def star(rng):
    fall = tone(curve(3.6, 2600, 2000, 1300, 500), (1, 0.2)) * curve(3.6, 0, 0.4, 0.7, 1, 0.8)
    wind = noise(rng, 3.6, 500, 4000) * curve(3.6, 0, 0.2, 0.5, 1)
    glitter = [(rng.uniform(0, 3.3), 0.2, ring(rng, rng.uniform(2000, 4200), 0.1, GLASS)) for _ in range(18)]
    return echo(rng, mix((0, 0.2, fall), (0, 0.3, wind), *glitter, (3.6, 1, thud(52, 0.3)), (3.6, 0.7, hiss(rng, 50, 500, 0.35))), 0.4, 0.3)


def sting(rng):
    chord = [(0, 0.5, tone(curve(2.6, hertz, hertz * 0.985), (1, 0.7, 0.5, 0.35, 0.2)) * curve(2.6, 1, 0.6, 0.35, 0.15, 0))
             for hertz in (HUM, HUM * 1.41, HUM * 2.12)]
    return echo(rng, mix(*chord, (0, 1, thud(58, 0.2))), 0.35, 0.3)


def pop(rng):
    spring = tone(330 + 90 * np.sin(2 * np.pi * 17 * clock(0.45)), (1, 0.4)) * curve(0.45, 1, 0.4, 0.15, 0)
    return mix((0, 1, ring(rng, 900, 0.02, METAL)), (0.02, 0.6, spring))


def drone(rng):
    buzz = tone(curve(2.1, 300, 380, 340, 460, 430), (1, 0.8, 0.6, 0.5, 0.4, 0.3)) * curve(2.1, 0, 0.6, 0.8, 1, 1)
    dying = tone(curve(1.2, 420, 240, 90), (1, 0.8, 0.6)) * curve(1.2, 0.8, 0.4, 0)
    return mix((0, 0.3, buzz), (2, 1, ring(rng, 410, 0.16, METAL)), (2.05, 0.3, dying))


def clatter(rng, hertz=620):
    return echo(rng, mix(*[(start, 0.75 ** i, ring(rng, hertz * rng.uniform(0.95, 1.1), 0.09, METAL))
                           for i, start in enumerate((0, 0.26, 0.44, 0.56, 0.64, 0.69))]), 0.15, 0.2)


def radio(rng):
    whistle = tone(curve(1.8, 900, 2400, 1100, 2900, 1500, 2100), (1, 0.3)) * swell(1.8)
    return mix((0, 0.5, whistle), (0, 0.7, noise(rng, 2.4, 700, 4500) * wander(rng, 2.4, 14) * swell(2.4)))


def knock(rng):
    near = [(0.22 * i, 1, ring(rng, 190, 0.03, WOOD)) for i in range(3)]
    below = mix(*[(0.45 * i, 1, thud(75, 0.07)) for i in range(3)])
    return mix(*near, (1.7, 0.9, echo(rng, below, 0.25, 0.4, 600)))


def burp(rng):
    voice = tone(curve(1.1, 70, 96, 82, 55) * (1 + 0.12 * np.sin(2 * np.pi * 27 * clock(1.1))), (0.6, 0.8, 1, 1, 0.8, 0.6, 0.5, 0.3))
    return echo(rng, mix((0, 1, voice * swell(1.1)), *[(1.1 + 0.13 * i, 0.4, bubble(300 + 90 * i, 0.03)) for i in range(4)]), 0.3, 0.3)


def power_down(rng):
    whine = tone(curve(2.2, HUM * 4, HUM * 2, HUM, 35), (1, 0.6, 0.4)) * curve(2.2, 1, 0.8, 0.5, 0)
    return echo(rng, mix((0, 1, ring(rng, 160, 0.1, METAL)), (0.05, 0.5, whine)), 0.3, 0.25)


def sigh(rng):
    return echo(rng, mix((0, 1, ring(rng, 110, 0.16, METAL)), (0.2, 0.6, noise(rng, 2, 500, 3500) * curve(2, 0, 1, 0.6, 0.3, 0))), 0.3, 0.3)


def rumble(rng, seconds=1.8):
    slats = [(start, 0.5, ring(rng, rng.uniform(200, 330), 0.03, WOOD)) for start in np.arange(0, seconds - 0.2, 0.09)]
    return mix((0, 0.8, noise(rng, seconds, 70, 600) * swell(seconds)), *slats, (seconds - 0.15, 1, thud(80, 0.06)))


def mind_reader(rng):
    blips = [(0.25 * i, 0.6, ring(rng, HUM * 4 * 2 ** (step / 12), 0.14, GLASS)) for i, step in enumerate((0, 2, 4, 5, 7, 9, 11, 12))]
    return echo(rng, mix(*blips, (0, 0.4, tone(curve(3, 40, HUM, HUM * 2, HUM * 2), (1, 0.6, 0.4)) * swell(3))), 0.3, 0.3)


def washing(rng):
    bangs = [(4.6 * (i / 22) ** 0.7, 0.8, mix((0, 1, thud(85, 0.04)), (0, 0.5, ring(rng, 260, 0.04, METAL)))) for i in range(22)]
    spin = tone(curve(5, 60, 130, 260, 420, 150), (1, 0.5, 0.3)) * swell(5)
    drain = scatter(rng, 14, 1, lambda: bubble(rng.uniform(250, 700), 0.03))
    return mix(*bangs, (0, 0.4, spin), (4.8, 0.7, drain))


def stream(rng):
    return 0.8 * noise(rng, 4, 120, 1400) * (0.7 + 0.3 * wander(rng, 4, 3)) + 0.3 * noise(rng, 4, 1500, 6000) * wander(rng, 4, 9)


def build():
    sounds = {"Hum": hum, "MusicBox": music_box, "Star": star, "Sting": sting, "Pop": pop, "Drone": drone, "Clatter": clatter,
              "KeyFall": lambda rng: clatter(rng, 2300), "Radio": radio, "Knock": knock, "Burp": burp, "PowerDown": power_down,
              "Sigh": sigh, "Rumble": rumble, "MindReader": mind_reader, "Washing": washing}
    drops = {f"Drop{take}": lambda rng: echo(rng, bubble(rng.uniform(600, 1300), 0.025), 0.2, 0.4) for take in range(1, 4)}
    for name, make in (sounds | drops).items():
        write_effect(f"MainRoad/{name}", make(dice(f"MainRoad/{name}")))
    write_loop("MainRoad/Stream", stream(dice("MainRoad/Stream")))
