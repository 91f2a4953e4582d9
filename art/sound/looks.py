"""What one hears in a town that has been dressed up."""
import numpy as np

from enemies import Throat
from synth import GLASS, METAL, RATE, WOOD, clock, curve, dice, echo, hiss, mix, noise, ring, scatter, thud, tone, write_effect

WITCH, COOKIE = Throat(330, 1.22, 0.9), Throat(420, 1.6, 0.1)


def cackle(rng):
    """She draws breath, climbs, and tumbles down her own laughter."""
    count = int(rng.integers(6, 10))
    fall = np.linspace(1.9, 0.95, count) * rng.uniform(0.95, 1.08)
    laugh = WITCH.babble(rng, " ".join(["ea", "ae", "e"][i % 3] for i in range(count)), fall, 0.035, breath=0.3, growl=0.15)
    return echo(rng, mix((0, 0.9, WITCH.say(rng, "ia", 0.5, (0.9, 1.5, 2.1), (0.3, 1, 0.9), breath=0.25)), (0.52, 1, laugh)), 0.2, 0.35)


def sleigh(rng, seconds=5.0):
    """Bells in step with hooves that touch nothing."""
    steps = [at + off for at in np.arange(0, seconds - 0.6, 0.36) for off in (0, 0.11)]
    bells = [(at + rng.uniform(0, 0.02), rng.uniform(0.5, 1), ring(rng, hertz * rng.normal(1, 0.004), 0.09, METAL))
             for at in steps for hertz in (2350, 2790, 3520)]
    rush = noise(rng, seconds, 500, 1800) * curve(seconds, 0, 0.3, 1, 0.3, 0)
    return mix(*bells, (0, 0.25, rush))


def gull(rng):
    def cry(seconds):
        rise = rng.uniform(0.9, 1.12)
        return tone(1150 * rise * curve(seconds, 0.75, 1.25, 1.1, 0.8), (1, 0.6, 0.35, 0.2)) * curve(seconds, 0, 1, 0.8, 0)
    return echo(rng, mix((0, 1, cry(0.5)), *[(0.6 + 0.24 * n, 0.85 - 0.1 * n, cry(0.2)) for n in range(int(rng.integers(2, 6)))]), 0.25, 0.3)


def whisper(rng):
    """Something with a seed in its mouth."""
    def breath(low, high, seconds):
        return noise(rng, seconds, low, high, 4) * curve(seconds, 0, 1, 0.7, 0)
    words = [(0.0, 0.9, breath(3500, 8000, 0.22))]
    for n in range(int(rng.integers(4, 7))):
        words.append((0.28 + 0.17 * n, rng.uniform(0.5, 1), breath(*[(600, 1400), (1500, 3000), (900, 2100)][n % 3], rng.uniform(0.1, 0.2))))
    return mix(*words)


def lantern(rng):
    bowl = ring(rng, 392, 0.5, METAL)
    notes = [(0.25 + 0.13 * n, 0.35, ring(rng, 880 * 2 ** (step / 12), 0.18, GLASS, 0)) for n, step in enumerate((0, 2, 5, 7))]
    return mix((0, 1, bowl * (0.75 + 0.25 * np.sin(2 * np.pi * 3 * clock(len(bowl) / RATE)))), *notes)


def cookie(rng):
    """He checks what is left of him."""
    crumbs = scatter(rng, 14, 0.35, lambda: hiss(rng, 1800, 6500, 0.01))
    return mix((0, 0.6, crumbs), (0.4, 1, COOKIE.babble(rng, "o @o uo", (1.2, 1.05, 0.85), 0.06)))


SOUNDS = {
    "Cackle1": cackle, "Cackle2": cackle, "Cackle3": cackle, "Sleigh": sleigh, "Gull1": gull, "Gull2": gull, "Whisper1": whisper,
    "Whisper2": whisper, "Lantern": lantern, "Cookie": cookie,
    "Joints": lambda rng: mix(*[(0.07 * n + rng.uniform(0, 0.03), rng.uniform(0.5, 1), ring(rng, rng.uniform(420, 1300), 0.03, WOOD))
                                for n in range(11)]),
    "Pots": lambda rng: mix(*[(at, level, mix((0, 1, ring(rng, hertz, 0.09, WOOD)), (0, 0.5, thud(hertz / 3, 0.05))))
                              for at, level, hertz in ((0, 1, 310), (0.16, 0.8, 390), (0.27, 0.6, 262), (0.5, 0.9, 350))]),
}


def build():
    for name, sound in SOUNDS.items():
        write_effect(f"Looks/{name}", sound(dice(f"Looks/{name}")))
