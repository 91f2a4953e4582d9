"""Feet: a step is a heel and, a moment later, a sole."""
from synth import GLASS, METAL, WOOD, bubble, creak, curve, dice, hiss, mix, ring, scatter, thud, tone, write_effect


def grass(rng):
    blades = scatter(rng, 40, 0.14, lambda: hiss(rng, 2000, 7000, 0.002))
    return mix((0, 0.5, thud(85, 0.02)), (0, 0.5, hiss(rng, 500, 3200, 0.04, 0.02)), (0.01, 0.25, blades))


def gravel(rng):
    stones = scatter(rng, 90, 0.17, lambda: ring(rng, rng.uniform(700, 2800), 0.002, GLASS))
    return mix((0, 0.35, thud(95, 0.018)), (0, 0.3, hiss(rng, 400, 4000, 0.035, 0.006)), (0, 0.9, stones))


def stone(rng):
    return mix((0, 0.5, thud(120, 0.012)), (0, 0.9, hiss(rng, 350, 2200, 0.009)), (0.008, 0.14, hiss(rng, 2000, 7000, 0.03, 0.008)))


def wood(rng):
    board = ring(rng, rng.uniform(135, 175), 0.04, WOOD, 0.05)
    return mix((0, 0.5, thud(80, 0.03)), (0, 1, board), (0, 0.3, hiss(rng, 600, 3000, 0.006)))


def tiles(rng):
    tile = ring(rng, rng.uniform(1050, 1350), 0.012, WOOD, 0.05)
    return mix((0, 0.35, thud(150, 0.01)), (0, 0.8, tile), (0, 0.6, hiss(rng, 1200, 7000, 0.004)))


def metal(rng):
    plate = ring(rng, rng.uniform(220, 270), 0.11, METAL, 0.04)
    return mix((0, 0.5, thud(90, 0.025)), (0, 0.8, plate), (0, 0.35, hiss(rng, 1500, 6000, 0.012)))


def water(rng):
    drops = scatter(rng, 26, 0.32, lambda: bubble(rng.uniform(450, 2000), rng.uniform(0.004, 0.012)))
    return mix((0, 0.35, bubble(190, 0.03)), (0, 0.7, hiss(rng, 700, 5500, 0.06, 0.012)), (0.03, 0.5, drops))


SURFACES = {"Grass": grass, "Gravel": gravel, "Stone": stone, "Wood": wood, "Tiles": tiles, "Metal": metal, "Water": water}


def neighbour(rng, left):
    """His left foot is in a rubber boot, his right one is stuck in a tin bucket."""
    weight = mix((0, 1, thud(60, 0.055)), (0, 0.6, ring(rng, 115, 0.04, WOOD)), (0, 0.4, hiss(rng, 250, 1500, 0.015)))
    if left:
        top = rng.uniform(620, 720)
        squeak = tone(curve(0.2, 380, top * 0.9, top, top * 0.75), (0.6, 1, 0.7, 0.4, 0.2)) * curve(0.2, 0, 0.6, 1, 0.7, 0)
        squelch = scatter(rng, 30, 0.16, lambda: bubble(rng.uniform(300, 1300), 0.008))
        return mix((0, 1, weight), (0.02, 0.8, squelch), (0.14, 0.14, squeak), (0.08, 0.3, creak(rng, curve(0.24, 60, 150, 90), 800)))
    handle = scatter(rng, 5, 0.16, lambda: ring(rng, rng.uniform(1300, 1600), 0.02, METAL))
    return mix((0, 0.8, weight), (0, 1.2, ring(rng, 415, 0.085, METAL, 0.01)), (0.05, 0.6, ring(rng, 440, 0.06, METAL, 0.01)),
               (0, 0.4, hiss(rng, 1200, 5000, 0.02)), (0.12, 0.35, handle))


def policeman(rng):
    """A parade heel with an iron on it."""
    heel = mix((0, 0.6, thud(125, 0.018)), (0, 1, ring(rng, rng.uniform(560, 640), 0.016, WOOD)), (0, 0.3, ring(rng, 3100, 0.02, GLASS)))
    return mix((0, 1, heel), (0.085, 0.5, ring(rng, 850, 0.009, WOOD)), (0.085, 0.25, hiss(rng, 900, 5000, 0.012)))


def build():
    for surface, touch in SURFACES.items():
        for variant in range(1, 6):
            rng = dice(f"{surface}{variant}")
            step = mix((0, 1, touch(rng)), (rng.uniform(0.055, 0.09), rng.uniform(0.3, 0.5), touch(rng)))
            write_effect(f"Steps/{surface}{variant}", step)
    for variant in range(1, 5):
        write_effect(f"Steps/Neighbour{variant}", neighbour(dice(f"Neighbour{variant}"), left=variant % 2 == 1))
        write_effect(f"Steps/Policeman{variant}", policeman(dice(f"Policeman{variant}")))
    for variant in (1, 2):
        rng = dice(f"Jump{variant}")
        write_effect(f"Steps/Jump{variant}", mix((0, 0.5, stone(rng)), (0.02, 0.6, hiss(rng, 350, 1800, 0.06, 0.08))))
        write_effect(f"Steps/Land{variant}", mix((0, 1, thud(68, 0.045)), (0, 0.6, stone(rng)), (0.035, 0.5, stone(rng)),
                                                 (0.02, 0.25, hiss(rng, 500, 3000, 0.06, 0.015))))
