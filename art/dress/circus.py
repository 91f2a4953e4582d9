"""Roll Up!: tickets for what is always there."""
from itertools import chain

from mathutils import Vector

from .looks import Look
from .places import UP

LOOK = Look(("gold", "gold", "gold"), ("violet", "cream", "teal"), "gold", "sand", "sand", "teal")
BALLOONS = ("orange", "gold", "turquoise", "pink", "lime", "violet")
WORDS = {
    "Neighbor": "THE MAN WHO\nSAYS NO", "BoyHome": "SEE THE\nLETTERBOX", "Piter": "A BARN!\nLIVE!", "Agata": "DO NOT FEED\nTHE CAT",
    "Shop": "THE GREAT\nSHELF", "PetShop": "FISH!\nSWIMMING!", "Bank": "THE SHUT\nDOOR", "Mary": "NOBODY,\n2 x DAILY",
    "ServiceStation": "SEE A CAR\nGET WET", "Cafe": "TEA, WITH\nNO NET", "PoliceStation": "HE STANDS!\nHE LOOKS!",
}


def building(m, quarter, most):
    m.fill(most * 0.85, quarter.spots("eave", "verge"), lambda spot: m.fringe(spot, ("cream", "violet"), 0.7, 0.55, "scallop", band=0.2))
    ends = (point for spot in quarter.spots("ridge", "verge") for point in (spot.points[0], spot.points[-1]))
    m.fill(most, ends, lambda point: _pennant(m, point))


def _pennant(m, foot):
    m.pipe([foot, foot + UP * 1.5], 0.04, "walnut", 3)
    m.face([foot + Vector((0, 1.5, 0)), foot + Vector((0, 1.0, 0)), foot + Vector((0.9, 1.32, 0.25))],
           m.random.choice(("orange", "turquoise")))


def territory(m, quarter, most):
    tops = [spot.points[0] for spot in quarter.spots("lamp", "letterbox", "bush")[:2]]
    posts = (point for point, _ in chain(quarter.along("fence", 4.5), quarter.along("hedge", 4.5)))
    m.fill(most, chain(tops, posts, (spot.points[0] + UP * 1.6 for spot in quarter.spots("tree"))), lambda point: _balloons(m, point))


def _balloons(m, knot):
    for turn in (0, 2, 4):
        middle = knot + Vector((m.random.uniform(-0.3, 0.3), 0.95 + turn * 0.13, m.random.uniform(-0.3, 0.3)))
        m.lathe(middle, [(0, -0.3), (0.21, -0.08), (0.22, 0.1), (0, 0.26)], m.random.choice(BALLOONS), 6)
        m.face([knot, middle - UP * 0.25, knot + Vector((0.025, 0, 0.025))], "cream")


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _booth(m, quarter.name)
        m.notice(quarter, WORDS[quarter.name], "cream", "violet")


def _booth(m, owner):
    """Whoever sells the tickets has gone to see it himself."""
    for stripe in range(7):
        x = stripe * 0.12 - 0.36
        m.panel([(x, 0), (x + 0.12, 0), (x + 0.12, 0.5), (x, 0.5)], ("cream", "orange")[stripe % 2], 0.305)
    m.box((0.06, 0, 0), (0.84, 0.5, 0.6), "orange", skip="-y +z")
    m.box((0.06, 0.5, 0), (0.94, 0.07, 0.7), "gold", skip="-y")
    for side in (-1, 1):
        m.box((0.06 + side * 0.38, 0.57, 0), (0.06, 0.55, 0.5), "cream", skip="-y +y")
    m.panel([(-0.32, 0.57), (0.44, 0.57), (0.44, 1.12), (-0.32, 1.12)], "violet", -0.2)
    for stripe in range(6):
        x, paint = stripe * 0.18 - 0.48, ("orange", "cream")[stripe % 2]
        m.face([(x, 1.06, 0.42), (x + 0.18, 1.06, 0.42), (x / 2 + 0.15, 1.42, 0), (x / 2 + 0.03, 1.42, 0)], paint, (0, 1, 1))
        m.face([(x, 1.06, 0.42), (x + 0.18, 1.06, 0.42), (x + 0.09, 0.92, 0.42)], paint, (0, 0, 1))
    m.face([(-0.48, 1.06, -0.36), (0.6, 1.06, -0.36), (0.3, 1.42, 0), (-0.2, 1.42, 0)], "orange", (0, 1, -1))
    for side in (-1, 1):
        m.face([(0.06 + side * 0.54, 1.06, 0.42), (0.06 + side * 0.54, 1.06, -0.36), (0.05 + side * 0.25, 1.42, 0)], "cream",
               (side, 0.5, 0))
    m.hat(owner, position=(0.05, 1.42, 0), roll=-5)
