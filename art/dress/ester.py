"""Egg Strike: the ducks have painted the eggs, and now they picket."""
from itertools import chain, islice

from mathutils import Vector

from .looks import Look
from .places import UP

LOOK = Look(("lilac", "turquoise", "rose"), ("mint", "lemon", "lilac"), "white", "grass", "cream", "mint")
PASTELS = ("pink", "lemon", "sky", "mint", "lilac", "white", "orange")
WORDS = {
    "Neighbor": "NO PAY,\nNO EGGS", "BoyHome": "HALF TERM,\nHALF EGGS", "Piter": "HENS:\nASK THEM", "Agata": "MACHINES\nCAN'T LAY",
    "Shop": "12 IS NOT\n10", "PetShop": "FISH,\nJOIN US!", "Bank": "OUR NEST\nEGG. NOW", "Mary": "WHERE IS\nMARY?",
    "ServiceStation": "NO MORE\nOIL CHANGE", "Cafe": "NOT IN\nTHE CAKE", "PoliceStation": "WE SIT\nHERE",
}


def building(m, quarter, most):
    paints = PASTELS[quarter.number % 3], "white", PASTELS[quarter.number % 3 + 2]
    m.fill(most * 0.6, quarter.spots("verge", "eave"), lambda spot: m.fringe(spot, paints, 0.62, 0.5, "flag"))
    perches = [spot.points[len(spot.points) // 2] for spot in quarter.spots("ridge")[:2]] + [spot.points[0]
                                                                                             for spot in quarter.spots("chimney")]
    if quarter.name == "Neighbor":
        perches = [Vector(perch) for perch in ((0, 4.5, -1.7), (6, 9.9, -0.5), (1.5, 12.9, 7.5))] + perches
    m.fill(most, perches, lambda perch: _egg(m, perch - UP * 0.2, 0.58, 8))


def _egg(m, foot, size, tilt=0):
    """It stands on its blunt end, and is as high as 2.6 times its `size`."""
    a, b, c = m.random.sample(PASTELS, 3)
    m.lathe(foot, [(0, 0), (0.72, 0.3), (1, 0.9), (0.94, 1.3), (0.62, 2.05), (0, 2.6)], [a, a, b, c, a], 7, scale=size,
            roll=m.random.uniform(-1, 1) * tilt, pitch=m.random.uniform(-1, 1) * tilt)


def territory(m, quarter, most):
    places = chain(quarter.along("fence", 3.3, 0.35), quarter.along("hedge", 3.3, 0.6), quarter.along("path", 4, 0.5))
    m.fill(most, places, lambda place: _egg(m, place[0] - UP * 0.03, m.random.uniform(0.14, 0.25), 20))


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _striker(m, quarter.name)
        m.notice(quarter, WORDS[quarter.name], "white", "blue")
    if quarter.name == "Neighbor":
        for x, z, yaw in ((-3.4, -9.2, 215), (-3.9, -10.2, 225), (-2.9, -8.3, 205)):
            with m.at((x, 0, z), yaw, scale=0.55):
                _duck(m)
    m.fill(most, islice(quarter.spots("bush"), 3), lambda spot: _egg(m, spot.points[0] - UP * 0.25, 0.3, 12))


def _duck(m):
    m.ball((0, 0.3, -0.03), (0.38, 0.31, 0.46), "gold", 6)
    m.ball((0, 0.74, 0.2), 0.25, "gold", 6)
    m.cylinder((0, 0.36, -0.3), 0.17, 0.36, "gold", top=0, pitch=-50, sides=4)
    m.box((0, 0.68, 0.38), (0.26, 0.2, 0.09), "orange", pitch=90, taper=(0.75, 0.5), skip="-y")
    for side in (-1, 1):
        m.prism((side * 0.1, 0.8, 0.435), [(-0.035, -0.035), (0.035, -0.035), (0.035, 0.035), (-0.035, 0.035)], 0, "ink")


def _striker(m, owner):
    """He wears the hat of whom he works for."""
    _duck(m)
    m.hat(owner, 0.8, position=(0, 0.95, 0.18), roll=5)
    with m.at((0.42, 0, 0.02), roll=-7):
        m.box((0, 0.2, 0), (0.05, 1.25, 0.05), "pine", skip="-y +y")
        m.box((0, 1.3, 0.03), (0.52, 0.42, 0.04), "white", skip="-y")
        m.lathe((0, 1.36, 0.06), [(0, 0), (0.11, 0.12), (0, 0.3)], "orange", 6, scale=(1, 1, 0.2))
        for roll in (45, -45):
            with m.at((0, 1.5, 0.09), roll=roll):
                m.panel([(-0.2, -0.02), (0.2, -0.02), (0.2, 0.02), (-0.2, 0.02)], "navy", 0)
