"""The slingshot duel: wood, rubber and stones."""
from synth import METAL, WOOD, creak, curve, dice, fold, hiss, mix, ring, scatter, thud, write_effect, write_loop
from weapons import BUZZ, NASAL, boom, glide, whoosh


def splinters(rng, count):
    return scatter(rng, count, 0.45, lambda: ring(rng, rng.uniform(250, 1100), 0.015, WOOD))


def bugle(gap, *pitches):
    last = len(pitches) - 1
    return mix(*[(n * gap, 1, glide(gap * (5 if n == last else 1.8), (hertz, hertz), BUZZ, 0.02)) for n, hertz in enumerate(pitches)])


def gate(rng, *rate):
    return mix((0, 0.6, creak(rng, curve(0.42, *rate), 700)), (0.45, 1, ring(rng, 170, 0.04, WOOD)))


def earth(rng, hertz):
    return mix((0, 1, thud(hertz, 0.07)), (0, 0.5, hiss(rng, 150, 1600, 0.07)))


SOUNDS = {
    "CatapultStart": lambda rng: bugle(0.14, 392, 392, 523, 659),
    "CatapultWin": lambda rng: bugle(0.13, 392, 523, 659, 784, 659, 784),
    "CatapultLose": lambda rng: bugle(0.28, 294, 277, 262, 233),
    "CatapultFire": lambda rng: mix((0, 1, glide(0.4, (210, 120, 150, 125, 135), BUZZ)), (0, 0.7, whoosh(rng, 500, 3500))),
    "CatapultProjectileMiss": lambda rng: earth(rng, 110),
    "CatapultProjectileTarget": lambda rng: mix(
        (0, 1, boom(rng, 80)), (0.02, 0.8, splinters(rng, 22)), (0, 0.4, ring(rng, 620, 0.15, METAL))),
    "CatapultShieldGoesUp": lambda rng: gate(rng, 40, 110),
    "CatapultShieldGoesDown": lambda rng: gate(rng, 100, 35),
    "NeighborScream": lambda rng: mix(
        (0, 0.8, glide(0.25, (150, 190), NASAL, 0.03)), (0.2, 1, glide(0.9, (180, 270, 250, 150), NASAL, 0.06))),
    "NeighborFire": lambda rng: mix(
        (0, 1, ring(rng, 110, 0.07, WOOD)), (0, 0.3, ring(rng, 480, 0.2, METAL)), (0.1, 0.3, glide(1, (1500, 900)))),
    "NeighborProjectileMiss": lambda rng: mix((0, 0.8, whoosh(rng, 300, 2000)), (0.2, 1, earth(rng, 70))),
    "NeighborProjectileCatapult": lambda rng: mix((0, 1, boom(rng, 55)), (0.02, 0.6, splinters(rng, 12))),
    "NeighborProjectileShield": lambda rng: mix(
        (0, 1, ring(rng, 190, 0.06, WOOD)), (0, 0.7, thud(90, 0.05)), (0.05, 0.3, splinters(rng, 6))),
}


def build():
    for name, make in SOUNDS.items():
        write_effect(f"Catapult/{name}", make(dice(name)))
    write_loop("Catapult/CatapultTurn", fold(creak(dice("CatapultTurn"), curve(2, 22, 30, 24, 33, 22), 420), 2))
