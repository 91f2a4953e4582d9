"""Things moved about on the belt and in the backpack."""
from synth import METAL, WOOD, bubble, dice, hiss, mix, ring, thud, write_effect


def belt(rng):
    return mix((0, 0.4, hiss(rng, 900, 4500, 0.02, 0.02)), (0.05, 0.8, ring(rng, 1568, 0.02, METAL)), (0.09, 1, ring(rng, 784, 0.03, WOOD)))


def stow(rng):
    return mix((0, 0.6, hiss(rng, 400, 2600, 0.04, 0.03)), (0.07, 1, thud(140, 0.025)), (0.07, 0.3, bubble(294, 0.02)))


def toss(rng):
    return mix((0, 1, hiss(rng, 500, 3200, 0.06, 0.07)), (0.02, 0.3, bubble(392, 0.04)))


def build():
    for name, make in {"Interface/Belt": belt, "Interface/Stow": stow, "Interface/Toss": toss}.items():
        write_effect(name, make(dice(name)))
