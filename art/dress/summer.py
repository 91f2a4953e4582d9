"""The Sea Is Late: everybody waits for it on dry sand."""
from itertools import chain, islice

from mathutils import Vector

from .blocks import disc
from .looks import Look
from .places import UP, evenly, length_of

LOOK = Look(("sky", "orange", "mint"), ("sky", "white", "lemon"), "white", "sand", "cream", "lime")
CLOTH = (("orange", "white"), ("turquoise", "white"), ("lemon", "sky"), ("pink", "white"))
WORDS = {
    "Neighbor": "SEA DUE\n6.15", "BoyHome": "NO WAVES\nYET", "Piter": "SHIP\nAHEM", "Agata": "TIDE:\nBROKEN", "Shop": "SAND\n1 A BAG",
    "PetShop": "FISH ARE\nEARLY", "Bank": "NO\nLIQUIDITY", "Mary": "GONE\nSWIMMING", "ServiceStation": "DRY\nWASH",
    "Cafe": "SEA VIEW\nFROM 7", "PoliceStation": "NO\nDIVING",
}


def building(m, quarter, most):
    if quarter.name == "Neighbor":
        _boat(m)
    places = ((point + spot.facing * 0.22, spot.facing) for spot in quarter.spots("eave") if length_of(spot) > 4
              for point in evenly(spot, round(length_of(spot) / 1.7))[1:-1])
    places = (place for place in places
              if quarter.level.hides_nothing(*place, 0.95, 1.05) and place[0].y > quarter.level.ground(*place[0].xz) + 3)
    m.fill(most * 0.5, quarter.spots("verge", "eave"), lambda spot: m.fringe(spot, ("white", "turquoise"), 0.85, 0.42, "scallop"))
    m.fill(most * 0.72, places, lambda place: _towel(m, *place))
    m.fill(most * 0.88, islice(quarter.free_walls(1.1, 1.1, 1.2, 7), 6 if quarter.name == "Neighbor" else 2),
           lambda frame: _life_ring(m, frame))
    m.fill(most, (spot.points[len(spot.points) // 2] for spot in quarter.spots("ridge", "chimney")),
           lambda point: _gull(m, point + UP * 0.15))


def _towel(m, top, facing):
    across, paints = UP.cross(facing) * 0.19, m.random.choice(CLOTH)
    for stripe in range(5):
        left, right = top + across * (stripe * 2 - 5), top + across * (stripe * 2 - 3)
        m.face([left + UP * 0.2, right + UP * 0.2, right - UP * 1.05, left - UP * 1.05], paints[stripe % 2], facing)


def _life_ring(m, frame):
    with m.within(frame), m.at((0, 0.55, 0.05)):
        outer, inner = disc(0.5, 12), disc(0.29, 12)
        for i in range(12):
            m.panel([outer[i - 1], outer[i], inner[i], inner[i - 1]], "orange" if i // 2 % 2 else "turquoise", 0)


def _gull(m, foot):
    with m.at(foot, m.random.uniform(0, 360)):
        m.lathe((0, 0.2, -0.25), [(0, 0), (0.16, 0.2), (0, 0.6)], "white", 5, pitch=80)
        m.bead((0, 0.4, 0.28), 0.12, "white")
        m.face([(-0.04, 0.38, 0.36), (0.04, 0.38, 0.36), (0, 0.35, 0.54)], "orange")
        for side in (-1, 1):
            m.face([(side * 0.13, 0.32, 0.12), (side * 0.17, 0.2, -0.1), (side * 0.06, 0.26, -0.5)], "steel")


def _boat(m):
    """It has been ready on the roof since spring."""
    with m.at((4.9, 11.55, 2.2), 200, 17, roll=7, scale=1.5):
        ribs = [(-1.9, 0.06, 0.75), (-1.3, 0.62, 0.55), (0, 0.8, 0.5), (1.3, 0.62, 0.55), (2.1, 0.04, 0.85)]
        for (z0, w0, h0), (z1, w1, h1) in zip(ribs, ribs[1:]):
            for side in (-1, 1):
                rim0, rim1, keel0, keel1 = (side * w0, h0, z0), (side * w1, h1, z1), (side * w0 * 0.4, -0.1, z0), (side * w1 * 0.4, -0.1,
                                                                                                                   z1)
                mid0, mid1 = [(a + b) / 2 for a, b in zip(rim0, keel0)], [(a + b) / 2 for a, b in zip(rim1, keel1)]
                m.face([rim0, rim1, mid1, mid0], "white")
                m.face([mid0, mid1, keel1, keel0], "orange")
            m.face([(-w0 * 0.8, h0 * 0.5, z0), (w0 * 0.8, h0 * 0.5, z0), (w1 * 0.8, h1 * 0.5, z1), (-w1 * 0.8, h1 * 0.5, z1)], "oak", UP)
        m.pipe([(0, 0.1, 0.3), (0, 3.3, 0.3)], 0.06, "walnut", 4)
        m.face([(0, 3.1, 0.36), (0, 0.9, 0.36), (0, 0.9, 1.8)], "lemon")
        m.face([(0, 2.8, 0.24), (0, 0.9, 0.24), (0, 0.9, -1.1)], "turquoise")


def territory(m, quarter, most):
    places = chain(quarter.along("path", 5.5, 0.5), quarter.along("fence", 5, 0.5))
    m.fill(most * 0.75, islice(places, 12), lambda place: _castle(m, place[0]))
    m.fill(most, quarter.along("path", 4, -0.5), lambda place: _starfish(m, place[0]))


def _castle(m, foot):
    with m.at(foot, m.random.uniform(0, 360)):
        m.lathe((0, 0, 0), [(0.42, 0), (0.36, 0.16), (0.2, 0.16), (0.16, 0.38), (0, 0.38)], "pine", 6, smooth=False)
        m.face([(0, 0.34, 0), (0, 0.6, 0), (0.22, 0.53, 0.05)], m.random.choice(("orange", "turquoise")))


def _starfish(m, foot):
    with m.at(foot + UP * 0.04, m.random.uniform(0, 360)):
        m.prism((0, 0, 0), [(x * r, y * r) for (x, y), r in zip(disc(0.26, 10), (1, 0.42) * 5)], 0, m.random.choice(("orange", "rose")),
                pitch=-90)


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _deck_chair(m, quarter.name)
        m.notice(quarter, WORDS[quarter.name], "white", "blue")
    shade = (spot.points[0] for spot in quarter.spots("bush"))
    m.fill(most, islice(shade, 3), lambda point: _parasol(m, point))


def _deck_chair(m, owner):
    """He has been waiting for so long that only his hat is left."""
    for side in (-1, 1):
        m.beam((side * 0.36, 0, 0.32), (side * 0.36, 1.1, -0.36), 0.05, "oak", skip="-y +y")
        m.beam((side * 0.4, 0, -0.3), (side * 0.4, 0.5, 0.36), 0.05, "oak", skip="-y +y")
    cloth = [Vector((0, 1.08, -0.33)), Vector((0, 0.6, -0.12)), Vector((0, 0.24, 0.02)), Vector((0, 0.46, 0.33))]
    for stripe in range(5):
        x, paint = stripe * 0.136 - 0.34, ("turquoise", "white")[stripe % 2]
        for upper, lower in zip(cloth, cloth[1:]):
            m.face([upper + Vector((x, 0, 0)), upper + Vector((x + 0.136, 0, 0)), lower + Vector((x + 0.136, 0, 0)),
                    lower + Vector((x, 0, 0))], paint)
    m.hat(owner, position=(0, 0.84, -0.06), pitch=35)


def _parasol(m, foot):
    paints = m.random.choice(CLOTH)
    m.pipe([foot - UP * 0.5, foot + UP * 1.3], 0.035, "white", 3)
    with m.at(foot + UP * 1.1, roll=8):
        rim = [Vector((x, 0, y)) for x, y in disc(1.05, 8)]
        for i in range(8):
            m.face([rim[i - 1], rim[i], (0, 0.45, 0)], paints[i % 2])
