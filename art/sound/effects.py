"""Things in the world and the interface. Whatever has a pitch is in the key of the music."""
from synth import GLASS, METAL, WOOD, bubble, creak, curve, dice, echo, hiss, mix, ring, scatter, thud, write_effect

BELL = ((0.5, 0.5), (1, 0.8), (1.003, 0.4), (1.19, 0.7), (1.5, 0.3), (2, 1), (2.006, 0.4), (2.51, 0.3), (3, 0.5), (4.1, 0.3), (5.4, 0.15))
BAR = ((1, 1), (3.9, 0.3), (9.2, 0.08))


def bell(rng):
    return mix((0, 1, ring(rng, 587.3, 0.8, BELL, 0)), (0, 0.25, hiss(rng, 1500, 7000, 0.005)))


def crate(rng):
    knock = ring(rng, rng.uniform(105, 140), 0.06, WOOD, 0.06)
    slats = scatter(rng, 5, 0.12, lambda: ring(rng, rng.uniform(300, 600), 0.015, WOOD))
    return mix((0, 0.6, thud(70, 0.04)), (0, 1, knock), (0, 0.35, hiss(rng, 400, 3000, 0.01)), (0.03, 0.3, slats))


def cupboard(rng):
    hinge = creak(rng, curve(0.9, 22, 60, rng.uniform(150, 210), 170, rng.uniform(280, 360), 110, 30), 520)
    return mix((0, 0.6, ring(rng, 420, 0.014, WOOD)), (0.04, 0.8, hinge))


def switch(rng):
    return mix((0, 0.45, ring(rng, 1500, 0.004, METAL)), (0.035, 1, ring(rng, 880, 0.008, METAL)), (0.035, 0.4, thud(190, 0.008)))


def button(rng):
    return mix((0, 1, ring(rng, 587.3, 0.035, BAR, 0)), (0, 0.4, bubble(294, 0.014)), (0, 0.15, hiss(rng, 1500, 6000, 0.002)))


def slider(rng):
    return mix(*[(n * 0.04, 0.6 + 0.2 * n, ring(rng, hertz, 0.018, BAR, 0)) for n, hertz in enumerate((698.5, 784, 880))])


def unzip(rng):
    return mix((0, 0.6, creak(rng, curve(0.22, 70, 190, 260), 1500)), (0.1, 0.5, hiss(rng, 300, 1800, 0.05, 0.05)),
               (0.2, 0.5, bubble(330, 0.025)))


def backpack(rng):
    return mix((0, 0.6, hiss(rng, 500, 3500, 0.05, 0.05)), (0.13, 0.8, thud(110, 0.03)), (0.16, 0.25, ring(rng, 1900, 0.025, METAL)))


def show_coins(rng):
    return echo(rng, mix(*[(n * 0.07, 1, ring(rng, hertz, 0.18, GLASS, 0)) for n, hertz in enumerate((1175, 1480, 1760, 2349))]), 0.15, 0.2)


def add_coins(rng):
    return scatter(rng, 18, 0.7, lambda: ring(rng, rng.choice((2349, 2637, 2960, 3520)), 0.06, GLASS, 0.004))


def freeze(rng):
    cracks = scatter(rng, 70, 1.1, lambda: ring(rng, rng.uniform(1500, 4800), rng.uniform(0.003, 0.05), GLASS))
    return echo(rng, mix((0, 0.5, hiss(rng, 2500, 9000, 0.25, 0.1)), (0, 0.6, creak(rng, curve(0.8, 140, 50, 14), 900)), (0.1, 1, cracks)),
                0.2, 0.3, 9000)


SOUNDS = {
    "Things/Bell": bell, "Things/Switch": switch, "Things/Freeze": freeze,
    "Things/Crate1": crate, "Things/Crate2": crate, "Things/Crate3": crate, "Things/Cupboard1": cupboard, "Things/Cupboard2": cupboard,
    "Interface/Button": button, "Interface/Slider": slider, "Interface/Unzip": unzip, "Interface/Backpack": backpack,
    "Interface/ShowCoins": show_coins, "Interface/AddCoins": add_coins,
}


def build():
    for name, make in SOUNDS.items():
        write_effect(name, make(dice(name)))
