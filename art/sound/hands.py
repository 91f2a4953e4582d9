"""The player's hands, and the things that they let go of."""
from synth import GLASS, WOOD, bubble, creak, curve, dice, echo, hiss, mix, noise, ring, scatter, thud, write_effect


def _cloth(rng, seconds):
    return noise(rng, seconds, 500, 3800) * curve(seconds, 0, 1, 0.45, 0.7, 0) ** 2


def take(rng):
    return mix((0, 0.45, _cloth(rng, 0.13)), (0.03, 0.6, thud(170, 0.014)), (0.04, 0.8, bubble(rng.choice((392, 440)), 0.022)))


def pocket(rng):
    return mix((0, 0.5, _cloth(rng, 0.2)), (0.02, 0.7, bubble(440, 0.02)), (0.1, 0.7, bubble(587.3, 0.024)), (0.17, 0.4, thud(120, 0.02)))


def refused(rng):
    return mix((0, 1, ring(rng, 293.7, 0.035, WOOD, 0)), (0.11, 0.9, ring(rng, 220, 0.05, WOOD, 0)), (0, 0.2, _cloth(rng, 0.15)))


def wind_up(rng):
    rising = curve(0.6, 0, 0.5, 0.7, 0.9, 1, 0)
    return mix((0, 0.7, noise(rng, 0.6, 400, 2200) * rising ** 2), (0, 0.25, creak(rng, curve(0.6, 25, 45, 90), 620)))


def throw(rng):
    swell = curve(0.3, 0, 0.5, 1, 0.5, 0.15, 0) ** 2
    return mix((0, 1, noise(rng, 0.3, 250, 900, 3) * swell), (0.03, 0.5, noise(rng, 0.2, 900, 3200, 3) * curve(0.2, 0, 1, 0.3, 0) ** 2))


def drop(rng):
    return _cloth(rng, 0.17)


def tap(rng):
    return mix((0, 1, ring(rng, rng.uniform(260, 380), 0.014, WOOD, 0.06)), (0, 0.6, thud(130, 0.014)),
               (0, 0.15, hiss(rng, 600, 3000, 0.004)))


def knock(rng):
    return mix((0, 1, ring(rng, rng.uniform(190, 260), 0.03, WOOD, 0.06)), (0, 0.8, thud(100, 0.025)),
               (0, 0.4, hiss(rng, 700, 4500, 0.006)))


def heavy(rng):
    rattle = scatter(rng, 4, 0.1, lambda: ring(rng, rng.uniform(240, 480), 0.014, WOOD))
    return mix((0, 1, thud(72, 0.045)), (0, 0.7, ring(rng, rng.uniform(120, 160), 0.045, WOOD, 0.06)), (0.02, 0.25, rattle))


def splat(rng):
    drops = scatter(rng, 12, 0.28, lambda: bubble(rng.uniform(500, 1500), 0.008))
    return mix((0, 0.8, thud(120, 0.022)), (0, 1, hiss(rng, 700, 5200, 0.03)), (0.03, 0.45, drops))


def shatter(rng):
    shards = scatter(rng, 36, 0.5, lambda: ring(rng, rng.uniform(1700, 4800), rng.uniform(0.006, 0.05), GLASS))
    return echo(rng, mix((0, 0.6, thud(150, 0.02)), (0, 0.6, hiss(rng, 2500, 9000, 0.09)), (0.01, 1, shards)), 0.15, 0.2, 9000)


def bang(rng):
    blast = mix((0, 1, thud(58, 0.11)), (0, 0.9, hiss(rng, 120, 2600, 0.08)), (0, 0.5, hiss(rng, 1500, 8000, 0.012)))
    return echo(rng, mix((0, 1, blast), (0.08, 0.25, splat(rng))), 0.22, 0.3)


SOUNDS = {
    "Hands/Take1": take, "Hands/Take2": take, "Hands/Pocket": pocket, "Hands/Refused": refused, "Hands/WindUp": wind_up,
    "Hands/Throw1": throw, "Hands/Throw2": throw, "Hands/Drop": drop,
    "Hands/Tap1": tap, "Hands/Tap2": tap, "Hands/Tap3": tap, "Hands/Knock1": knock, "Hands/Knock2": knock,
    "Hands/Thud1": heavy, "Hands/Thud2": heavy, "Hands/Splat": splat, "Hands/Shatter": shatter, "Hands/Bang": bang,
}


def build():
    for name, make in SOUNDS.items():
        write_effect(name, make(dice(name)))
