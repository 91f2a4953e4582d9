"""Colour Day: powder lies on all but the clean shape of whoever stood there."""
from itertools import chain, islice
from math import cos, sin, tau

from mathutils import Vector

from .blocks import disc
from .looks import Look

LOOK = Look(("orange", "rose", "violet"), ("orange", "white", "turquoise"), "white", "grass", "cream", "leaf",
            ("pink", "gold", "turquoise", "lilac", "lime", "orange"))
POWDERS = ("pink", "gold", "turquoise", "violet", "lime", "rose")
WORDS = {
    "Neighbor": "IT WASN'T\nME", "BoyHome": "SORRY,\nMUM", "Piter": "THE COW IS\nPINK NOW", "Agata": "A MINOR\nBANG",
    "Shop": "ALL SHADES\nSOLD", "PetShop": "BATH\nAT 8", "Bank": "IN THE\nPINK", "Mary": "ONE IS\nMISSING",
    "ServiceStation": "OPEN\nTOMORROW", "Cafe": "NOT\nSUGAR", "PoliceStation": "I SAW\nCOLOURS",
}


def building(m, quarter, most):
    # Garlands of marigolds.
    m.fill(most * 0.6, quarter.spots("verge", "eave"), lambda spot: m.fringe(spot, ("orange", "gold"), 0.55, 0.42, "scallop", band=0.16))
    if quarter.name == "Neighbor":
        m.fill(most, islice(quarter.free_walls(0.9, 1.8, 0.5, 2.5), 2), lambda frame: _clean_shape(m, frame, quarter, 0.72))
    m.fill(most, islice(quarter.free_walls(1.4, 1.95, 0.5, 3.2), 2), lambda frame: _clean_shape(m, frame, quarter))


def _clean_shape(m, frame, quarter, scale=0.95):
    """He stood here, with his arms up."""
    powder = POWDERS[quarter.number % 6]
    with m.within(frame), m.at(scale=scale):
        m.panel([(x * r, 1.05 + y * r * 1.15) for (x, y), r in zip(disc(0.95, 22), (1, 0.8, 0.95, 0.72, 1.05, 0.85) * 4)], powder, 0.03)
        m.panel([(-0.27, 0), (-0.07, 0), (0, 0.5), (0.07, 0), (0.27, 0), (0.24, 0.7), (0.24, 1.15), (-0.24, 1.15), (-0.24, 0.7)], "white",
                0.04)
        for side in (-1, 1):
            m.panel([(side * 0.2, 0.95), (side * 0.24, 1.15), (side * 0.62, 1.72), (side * 0.74, 1.62)], "white", 0.04)
        m.panel(disc(0.2, 9), "white", 0.04, (0, 1.36))
        m.panel(_hat_of(quarter.name), "white", 0.042, (0, 1.5))


def _hat_of(owner):
    """The outline of the hats in `blocks`."""
    brim, crown, height = {"Piter": (0.42, 0.2, 0.2), "Bank": (0.3, 0.18, 0.4), "Cafe": (0.17, 0.26, 0.36), "Agata": (0.27, 0.05, 0.42),
                           "PoliceStation": (0.28, 0.14, 0.28), "Neighbor": (0.24, 0.19, 0.32)}.get(owner, (0.28, 0.18, 0.18))
    return [(-brim, 0), (brim, 0), (crown, 0.08), (crown, height), (-crown, height), (-crown, 0.08)]


def territory(m, quarter, most):
    places = chain(quarter.along("path", 5.2, start=0.6), quarter.along("fence", 5, 1.6))
    m.fill(most, places, lambda place: _pattern(m, place[0], quarter.level))


def _pattern(m, middle, level):
    """Drawn on the path with powder: petals around petals."""
    y, turn = level.ground(middle.x, middle.z), m.random.uniform(0, 1)
    paints = m.random.sample(POWDERS, 3)
    for layer, (radius, inner, count) in enumerate(((0.95, 0.62, 8), (0.6, 0.34, 8), (0.3, 0.3, 3))):
        outline = [Vector((cos(tau * (i + turn) / count / 2) * r, 0, sin(tau * (i + turn) / count / 2) * r)) for i,
                   r in enumerate((radius, inner) * count)]
        m.prism((middle.x, y + 0.02 + layer * 0.012, middle.z), [(point.x, point.z) for point in outline], 0, paints[layer], pitch=-90)


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _powder(m, quarter)
        m.notice(quarter, WORDS[quarter.name], "white", "violet")
    m.fill(most, islice(chain(quarter.along("fence", 4, 0.3), quarter.along("hedge", 4, 0.6)), 6), lambda place: _bowl(m, place[0]))


def _bowl(m, foot, size=0.26, paint=None):
    m.lathe(foot, [(size * 0.6, 0), (size, size * 0.5), (size * 0.9, size * 0.55), (0, size * 1.5)],
            ["brass", "brass", paint or m.random.choice(POWDERS)], 7)


def _powder(m, quarter):
    """Three heaps, and the hat of who ducked."""
    first = quarter.number
    for layer, (y, radius, height) in enumerate(((0, 0.42, 0.5), (0.38, 0.33, 0.42), (0.7, 0.25, 0.36))):
        m.lathe((0, y, 0), [(radius, 0), (radius * 0.92, height * 0.45), (radius * 0.5, height)], POWDERS[(first + layer * 2) % 6], 8)
    for side in (-1, 1):
        _bowl(m, Vector((side * 0.52, 0, 0.12)), 0.15, POWDERS[(first + side) % 6])
    m.hat(quarter.name, position=(0, 1.03, 0), roll=6)
