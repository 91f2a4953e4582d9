"""Lantern Night: one paper dragon lies over eleven roofs, and only who has them all sees it whole."""
from itertools import chain
from math import cos, pi, sin, tau

from mathutils import Vector

from .blocks import disc
from .looks import Look
from .places import UP, evenly, length_of

LOOK = Look(("deep", "deep", "deep"), ("clay", "peach", "amber"), "gold", "moss", "bone", "verdigris")
WORDS = {
    "Neighbor": "THE HEAD\nIS MINE", "BoyHome": "NECK", "Piter": "LEFT\nSHOULDER", "Agata": "ENGINE", "Shop": "HALF\nFOR HALF",
    "PetShop": "HIS\nTUMMY", "Bank": "GOLDEN\nSCALES", "Mary": "THE QUIET\nPART", "ServiceStation": "SPARE\nPART", "Cafe": "HOT\nPART",
    "PoliceStation": "THE END",
}
SKIN = ("glow:amber", "turquoise")
# Over the attic and along its eave, where he looks at whoever comes through the gate, and leaves the tower's lamp in view.
HEAD_WAY = [(0.3, 13.1, 8.7), (0.5, 13.4, 7.3), (0.8, 12.6, 5.7), (0.8, 11.9, 4.1), (1.3, 11.4, 2.6), (2.5, 11.1, 1.9), (3.8, 11.6, 1.7),
            (5.1, 11.2, 1.8), (6.3, 11.7, 1.5), (7, 12.2, 1.1)]


def building(m, quarter, most):
    if quarter.name == "Neighbor":
        _dragon(m, [Vector(point) for point in HEAD_WAY], lambda share: 0.25 + 0.35 * min(1, share * 2), 0)
        _head(m)
        for spot in quarter.spots("eave"):
            m.fill(most * 0.93, [spot], lambda spot: m.string([point + spot.facing * 0.25 - UP * 0.1
                                                               for point in (spot.points[0], spot.points[-1])],
                                                       lambda point, number: _lantern(m, point, 0.17), 1.6, 0.25))
        return
    line = max(quarter.spots("ridge")[:3], key=length_of, default=None) or quarter.spots("verge", "eave")[0]
    points = evenly(line, max(7, round(length_of(line) / 0.9)))
    aside = (points[-1] - points[0]).cross(UP).normalized()
    # The café's sign stands on its ridge, so there he creeps behind it.
    behind = aside * (-1 if aside.dot(quarter.eye - points[0]) > 0 else 1) if quarter.name == "Cafe" else Vector()
    way = [point + UP * (0.5 + 0.28 * sin(i * 1.25)) + aside * 0.25 * cos(i * 1.25) + behind for i, point in enumerate(points)]
    is_tail = quarter.name == "PoliceStation"
    _dragon(m, way, lambda share: 0.42 * (1 - share) + 0.04 if is_tail else 0.42, quarter.number)
    edges = sorted(quarter.spots("verge", "eave")[:3], key=length_of, reverse=True)
    places = (point + spot.facing * 0.25 - UP * 0.1 for spot in edges for point in evenly(spot, 7)[1:-1])
    m.fill(most, places, lambda point: _lantern(m, point, 0.2))


def _dragon(m, way, girth, turn):
    """A paper tube on hoops, lit from within."""
    rings = []
    for i, middle in enumerate(way):
        along = (way[min(i + 1, len(way) - 1)] - way[max(i - 1, 0)]).normalized()
        side, radius = along.cross(UP).normalized(), girth(i / (len(way) - 1))
        up = side.cross(along)
        rings.append([middle + (side * cos(tau * k / 6) + up * sin(tau * k / 6)) * radius for k in range(6)])
        if i < len(way) - 1:
            m.face([middle + up * radius * 0.9, middle + up * (radius + 0.34) - along * 0.1, middle + up * radius * 0.9 + along * 0.6],
                   "turquoise")
    for number, (near, far) in enumerate(zip(rings, rings[1:])):
        for k in range(6):
            points = [near[k - 1], near[k], far[k], far[k - 1]]
            m.face(points, SKIN[(number + turn) % 2], sum(points, Vector()) / 4 - (way[number] + way[number + 1]) / 2)


def _head(m):
    with m.at((7.1, 12.3, 0.6), 208, 10, scale=1.5):
        m.box((0, -0.5, 0.1), (1.1, 0.95, 1.1), "turquoise", bevel=0.2, skip="-z")
        m.box((0, -0.22, 1.0), (0.8, 0.42, 1.0), "turquoise", bevel=0.12, taper=0.85, skip="-z")
        m.box((0, -0.62, 0.9), (0.66, 0.2, 0.9), "gold", skip="-z", pitch=14)
        for side in (-1, 1):
            m.bead((side * 0.34, 0.42, 0.72), 0.22, "white", 6)
            m.prism((side * 0.34, 0.42, 0.95), disc(0.09, 6), 0, "ink")
            m.pipe([(side * 0.3, 0.4, 0.1), (side * 0.55, 1, -0.3), (side * 0.5, 1.4, -0.2)], [0.1, 0.07, 0.02], "gold", 4)
            m.bead((side * 0.2, 0.2, 1.75), 0.13, "gold", 5)
            m.pipe([(side * 0.3, 0, 1.8), (side * 0.9, 0.25, 2.1), (side * 1.3, -0.15, 2.0)], [0.05, 0.04, 0.01], "orange", 3)
            for tooth in (0.55, 0.9):
                m.face([(side * 0.3, -0.2, tooth + 0.55), (side * 0.3, -0.2, tooth + 0.75), (side * 0.3, -0.42, tooth + 0.65)], "white")
        for turn in range(7):
            angle = pi * turn / 6
            m.face([(cos(angle) * 0.45, sin(angle) * 0.35, 0), (cos(angle + 0.35) * 0.45, sin(angle + 0.35) * 0.35, 0),
                    (cos(angle + 0.17) * 1.15, sin(angle + 0.17) * 0.95, -0.35)], ("orange", "gold")[turn % 2])


def _lantern(m, top, radius, paint="glow:amber"):
    m.lathe(top - UP * radius * 2.1, [(0, 0), (radius * 0.6, 0), (radius, radius), (radius * 0.6, radius * 2), (0, radius * 2.1)],
            ["gold", paint, paint, "gold"], 5)


def territory(m, quarter, most):
    places = chain(quarter.along("fence", 2.7), quarter.along("hedge", 2.7), (place for place in quarter.along("path", 3.4, 0.4)))
    m.fill(most, places, lambda place: _lantern(m, place[0] + UP * 0.4, 0.2, m.random.choice(("glow:amber", "glow:flame", "glow:orange"))))


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _owners_lantern(m, quarter.name)
        m.notice(quarter, WORDS[quarter.name], "deep", "gold")
    crowns = [spot.points[0] + UP * 2.9 for spot in quarter.spots("tree")[:2]]
    m.fill(most, (crown + Vector((dx, -0.2 * dx, dz)) for crown in crowns for dx, dz in ((1.5, 0.4), (-1.3, 0.7), (0.2, -1.5), (0.4, 1.6))),
           lambda point: _lantern(m, point, 0.2))


def _owners_lantern(m, owner):
    m.lathe((0, 0, 0), [(0.2, 0), (0.2, 0.07), (0.42, 0.34), (0.46, 0.6), (0.36, 0.88), (0.2, 1.0), (0.2, 1.07), (0, 1.07)],
            ["gold", "glow:orange", "glow:amber", "glow:orange", "glow:amber", "gold", "gold"], 8)
    for x in (-0.12, 0, 0.12):
        m.face([(x - 0.03, 0.03, 0.2), (x + 0.03, 0.03, 0.2), (x, -0.3, 0.34)], "gold")
    m.hat(owner, position=(0, 1.08, 0), roll=-6)
