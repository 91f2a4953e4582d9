"""Leftover Paint: each owner has painted the house next door, and walked home in his boots."""
from itertools import chain, islice

from .looks import Look
from .places import UP

LOOK = Look(("violet", "turquoise", "orange"), ("turquoise", "lemon", "lime"), "white", "grass", "pebble", "turquoise")
PAINTS = ("orange", "turquoise", "lemon", "violet", "pink", "lime", "sky")
WORDS = {
    "Neighbor": "NOT MY\nCOLOUR", "BoyHome": "WET,\nPROBABLY", "Piter": "THE COW\nHELPED", "Agata": "MIXED BY\nMACHINE",
    "Shop": "SECOND\nCOAT FREE", "PetShop": "FISH LIKE\nLEMON", "Bank": "NO LOANS\nOF BRUSHES", "Mary": "ANYTHING\nBUT BLACK",
    "ServiceStation": "DO NOT\nWASH", "Cafe": "NOT THE\nMENU", "PoliceStation": "WHOSE\nBOOTS?",
}


def building(m, quarter, most):
    fresh = PAINTS[quarter.number % 7], PAINTS[(quarter.number + 3) % 7]
    m.fill(most * 0.55, quarter.spots("eave", "verge"), lambda spot: m.fringe(spot, fresh[0], 0.9, 0.8, "drip"))
    walls = quarter.free_walls(1.2, 1.65, 0.5, 8)
    m.fill(most, islice(walls, 14 if quarter.name == "Neighbor" else 5), lambda frame: _strokes(m, frame, fresh[1]))


def _strokes(m, frame, paint):
    """He reached as far as his arm did."""
    with m.within(frame):
        for column in range(4):
            x, top, low = column * 0.3 - 0.6, 1.62 - abs(column - 1.5) * 0.1 - m.random.uniform(0, 0.25), m.random.uniform(0.1, 0.6)
            m.panel([(x, low), (x + 0.15, low - 0.12), (x + 0.31, low), (x + 0.31, top), (x, top)], paint, 0.035 + column % 2 * 0.006)


def territory(m, quarter, most):
    paint = PAINTS[(quarter.number + 3) % 7]
    steps = enumerate(chain(quarter.along("path", 0.75), quarter.along("fence", 0.75, 0.5)))
    m.fill(most, steps, lambda step: _print(m, step[0], *step[1], quarter.level, paint))


def _print(m, number, point, way, level, paint):
    side = way.cross(UP).normalized() * (0.16 if number % 2 else -0.16)
    x, z = (point + side).xz
    across, y = way.cross(UP).normalized(), level.ground(x, z) + 0.025

    def spot(along, aside):
        place = point + side + way * along + across * aside
        return place.x, y, place.z

    m.face([spot(a, b) for a, b in ((-0.04, -0.08), (0.12, -0.11), (0.26, 0), (0.12, 0.11), (-0.04, 0.08))], paint, UP)
    m.face([spot(a, b) for a, b in ((-0.2, -0.075), (-0.09, -0.075), (-0.09, 0.075), (-0.2, 0.075))], paint, UP)


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _pot_man(m, quarter)
        m.notice(quarter, WORDS[quarter.name], "white", "violet")
    m.fill(most, islice(quarter.free_walls(0.9, 0.7, 0.0, 1.0), 4), lambda frame: _pots(m, frame))


def _pot(m, foot, radius, height, paint, **pose):
    m.lathe(foot, [(radius, 0), (radius, height * 0.62), (radius * 1.04, height), (0, height * 0.94)], ["silver", paint, paint], 7, **pose)


def _pot_man(m, quarter):
    """Three pots, of which the upper one has run over his face."""
    first = quarter.number
    _pot(m, (0, 0, 0), 0.36, 0.5, PAINTS[first % 7])
    _pot(m, (0.03, 0.5, 0), 0.29, 0.36, PAINTS[(first + 2) % 7])
    _pot(m, (0, 0.86, 0), 0.24, 0.34, PAINTS[(first + 4) % 7], roll=5)
    for side in (-1, 1):
        m.panel([(side * 0.09 - 0.035, 0.94), (side * 0.09 + 0.035, 0.94), (side * 0.09 + 0.035, 1.02), (side * 0.09 - 0.035, 1.02)], "ink",
                0.245)
        with m.at((side * 0.28, 0.72, 0.02), roll=-side * 62):
            m.box((0, 0, 0), (0.045, 0.42, 0.045), "pine", skip="-y +y")
            m.box((0, 0.4, 0), (0.15, 0.18, 0.05), PAINTS[(first + 1 + side) % 7], skip="-y")
    m.hat(quarter.name, position=(-0.02, 1.19, 0), roll=7)


def _pots(m, frame):
    with m.within(frame):
        for x, height in ((-0.2, 0.3), (0.18, 0.24)):
            _pot(m, (x, 0, 0.18), 0.15, height, m.random.choice(PAINTS))
