"""The Fountain Court, where the town's water falls out of a small ring."""
from mathutils import Vector

from . import kit, plants
from .kit import around, disc
from .plan import COURT
from .plants import leaf, rosette

X, Z = 0, 18
BASIN, SPOUT = 4, 9


def build(m):
    with m.group("CourtFloor", grid=1.6):
        m.floor(COURT.x, 0, COURT.z, "turf:verdigris", solid="Grass")
        disc(m, X, Z, (BASIN, 6.4), "cobbles:bone")
        kit.stepping_stones(m, [(-15, 14), (-10, 15.5), (-6.2, 17.5)])
        kit.stepping_stones(m, [(15, 14), (10, 14.2), (5.6, 15)])
        kit.stepping_stones(m, [(0, 35), (0.8, 30), (0, 24.4)])
    with m.group("Furnishings", grid=99):
        _fountain(m)
        _levers(m)
        _pipe(m)
        _tall_bud(m)
        for first, last in ((22, 62), (-70, -22), (-160, -124), (132, 160)):
            kit.hedge(m, [around(X, Z, 7.6, first + (last - first) * i / 4) for i in range(5)])
        kit.hedge(m, [Vector((x, 0, 30.5 + (x % 2) * 0.3)) for x in (-9, -7.5, -6, -4.5)])
        kit.hedge(m, [Vector((x, 0, 33)) for x in (4, 5.5, 7)])
        for x, z, across, along, count in ((-6.5, 9.6, 2.6, 1, 5), (8, 9.8, 4, 1.1, 7), (-14.2, 21, 1.2, 3, 6), (14.3, 20, 1.1, 2.4, 5),
                                           (-8, 34.4, 3.6, 1, 6), (13, 33.2, 1.6, 1.6, 4)):
            kit.bed(m, "Court", x, z, across, along, count)
        for x, z, yaw, lamp in ((-4.6, 11, 40, "Levers"), (11.5, 17, -90, None), (-3, 29, 90, "CourtNorth"), (-12.5, 17.5, 120, None),
                                (10.5, 28, -60, None)):
            kit.lamp_bud(m, x, z, yaw, lamp=lamp)
        kit.surprise_box(m, "SurpriseCourt", -13, 31, 120)
        kit.lift(m, "Court", 12, 24, 7)
        kit.sign(m, 3.4, 11.6, 195, "BORROWED WATER\nTHANK YOU!", 0.15)
    for kind, x, z, size in (((plants.parasol, "coral"), 13.4, 10.4, 4.2), ((plants.paddles, "turquoise"), -13.6, 10.2, 3),
                             ((plants.bell,), -14, 34, 3.6), ((plants.fern, "coral"), 13.4, 33.4, 2.6)):
        plants.giant(m, kind, x, z, size)


def _fountain(m):
    """Its rim is low and not solid, so that it holds nobody who runs through the water."""
    m.lathe((X, 0, Z), [(BASIN + 0.1, 0), (BASIN + 0.25, 0.2), (BASIN, 0.3), (BASIN - 0.3, 0.26), (BASIN - 0.4, 0.02), (0, 0.02)],
            ["turquoise", "ivory", "ivory", "teal", "teal"], 20)
    with m.group("Basin", grid=99, shadow=0):
        disc(m, X, Z, (0, BASIN - 0.3), "water:turquoise", 0.16, 20)
    # Eight-sided, like four planks laid across each other.
    for yaw in (0, 45, 90, 135):
        with m.at((X, 0, Z), yaw):
            m.solid((-3.6, 3.6), (-0.1, 0.02), (-1.5, 1.5), "Water", nav=0)
    m.ring((X, SPOUT, Z), 1.45, 0.22, "ivory", 14, 5)
    m.lathe((X, SPOUT, Z), [(0, -0.05), (1.35, 0), (0, 0.05)], "glow:ice", 14)
    for angle in range(0, 360, 45):
        m.ball(around(X, Z, 1.68, angle, SPOUT), 0.17, "glow:turquoise", 5)
    m.glow((X, 2, Z), "turquoise", 9, 0.9)
    m.point("Fountain", (X, 0, Z))
    m.point("Cell_05", (X, 6, Z))


def _levers(m):
    m.lathe((0, 0, 12.5), [(0.7, 0), (0.6, 0.35), (1, 0.72), (0.92, 0.85), (0, 0.88)], ["teal", "ivory", "coral", "bone"], 12,
            scale=(1.75, 1, 0.55))
    m.solid((-1.6, 1.6), (0, 0.85), (12.1, 12.9), nav=0)
    m.point("FountainPanel", (0, 1, 12.5))
    for x, name, word, paint in ((-1, "Off", "OFF", "lilac"), (0, "Low", "LOW", "mint"), (1, "High", "HIGH", "coral")):
        with m.detail(16):
            m.text((x, 0.6, 11.9 + abs(x) * 0.09), word, 0.2, "deep", yaw=180 - x * 10, pitch=14)
        with m.thing(f"Lever{name}", (x, 0.85, 12.5), yaw=180, pitch=-20, reach=30, shadow=0):
            m.pipe([(0, -0.05, 0), (0, 0.5, 0)], 0.04, "verdigris", 5)
            m.lathe((0, 0.45, 0), kit.BUD, f"glow:{paint}", 6, scale=0.5)
            m.solid((-0.2, 0.2), (0, 0.8), (-0.15, 0.15), "Wood", name=f"Lever{name}")


def _pipe(m):
    """Something is stuck in the overflow, which points at a net of leaves."""
    m.pipe([(3.3, 0, Z), (3.2, 1, Z), (3.4, 1.45, Z), (3.8, 1.5, Z)], [0.26, 0.18, 0.18, 0.2], "coral")
    m.lathe((3.75, 1.5, Z), [(0.2, 0), (0.42, 0.3), (0.34, 0.3), (0, 0.1)], ["coral", "pink", "wine"], 8, roll=-90)
    m.solid((3.05, 3.6), (0, 1.7), (Z - 0.25, Z + 0.25), nav=0)
    m.point("Cell_04", (4.08, 1.5, Z))
    m.point("Overflow", (4, 1.5, Z))
    with m.at((9.2, 0, Z), yaw=-90):
        for x in (-1.2, -0.6, 0, 0.6, 1.2):
            leaf(m, (x * 0.7, 0.2, abs(x) * 0.15), 2.9 - abs(x) * 0.5, 1.05, "turquoise", x * 45, 97, 38, 4, "mint")
        m.lathe((0, 0, 0.08), [(1.15, 0), (1.3, 0.42), (1.36, 0.5), (1.2, 0.5), (0, 0.46)], ["clay", "ivory", "ivory", "wine"], 12,
                scale=(1, 1, 0.35))
        m.solid((-1.3, 1.3), (0, 2.4), (-0.5, 0.5), "Grass", nav=0)  # As deep as the pot, in which a cell would be lost.


def _tall_bud(m):
    """It has caught a cell, and lets go when it is hit."""
    m.pipe([(-11.6, 0, 11.2), (-11.9, 3, 11.1), (-11.6, 6.2, 11.2), (-10.8, 7, 11.6), (-10, 6.6, 12)], [0.26, 0.16, 0.11, 0.09, 0.07],
           "verdigris", 5)
    rosette(m, (-11.6, 0, 11.2), 4, 1.6, 0.7, "teal", rise=55, curl=60)
    with m.thing("TallBud", (-10, 6.6, 12)), m.at(pitch=180):
        rosette(m, (0, 0, 0), 5, 0.75, 0.45, "pink", rise=15, curl=-40, fold=0)
    m.solid((-11.85, -11.35), (0, 3), (10.95, 11.45), "Wood", name="TallBud", nav=0)
    m.point("Cell_03", (-10, 6.1, 12))
