"""The Greenhouse: the tree, the pool, the ferry, and where Mary has been living."""
from math import atan2, cos, degrees, pi, sin

from mathutils import Vector

from town.houses import disc as circle

from . import kit, plants
from .kit import around
from .plan import GREENHOUSE, POOL, SKYWALK_Y
from .plants import leaf, rosette

TREE = Vector((-30, 0, 18))
# Clouds of leaves: (middle, radius). They keep clear of the ferry, which passes in the north-west.
CROWN = (((-29.5, 12.6, 17.5), 3.3), ((-26, 10, 15.2), 2.6), ((-31.5, 9.6, 13.8), 2.5), ((-26.2, 11, 20), 2.3), ((-32, 10.4, 18.2), 2),
         ((-28.6, 8.2, 12.4), 1.6))
FERRY_HOME, FERRY_FAR, NEST = Vector((-30, SKYWALK_Y, 26)), Vector((-44, 10, 14)), Vector((-45.5, 10.7, 12.7))
TENT = (-47, -41), (7, 13)
ICE_SOUTH = POOL[1][0] + 2


def build(m):
    with m.group("GreenhouseFloor", grid=1.6):
        m.floor(GREENHOUSE.x, 0, GREENHOUSE.z, "turf:teal", holes=[POOL, TENT], solid="Grass")
        m.floor(TENT[0], 0, TENT[1], "turf:teal", solid="Grass", nav=0)
        kit.disc(m, -44, 10, (0, 1.5), "verdigris", 0.015, 14)
        kit.disc(m, -44, 10, (1.5, 1.7), "mint", 0.015, 14)
        kit.stepping_stones(m, [(-21, 10), (-28, 10.6), (-35, 12), (-41, 11.4)], "pink")
        kit.stepping_stones(m, [(-21, 30), (-28, 30), (-33, 26), (-35, 19), (-36, 13)], "pink")
        _pool(m)
    with m.group("Furnishings", grid=99):
        _tree(m)
        _ferry(m)
        _tent(m)
        with m.at((-36.5, 0, 7.4)):
            _mural(m)
        kit.lift(m, "Greenhouse", -24, 24, SKYWALK_Y)
        for x, z, yaw in ((-22.5, 11, -90), (-29, 11.6, -85), (-36, 13, -100)):
            kit.chalk_arrow(m, x, z, yaw)
        for x, z, across, along, count in ((-27, 7.6, 4, 1, 8), (-22, 18, 1.2, 4, 8), (-45.6, 18.5, 1.6, 3.4, 8), (-28, 32.6, 4.4, 0.9, 7),
                                           (-40, 20.8, 3, 1.2, 6)):
            kit.bed(m, "Greenhouse", x, z, across, along, count, paint="wine")
        for x, z, yaw, lamp in ((-33.5, 9, 0, None), (-33.6, 29.5, -90, "Pool"), (-24.5, 13, -150, None), (-38.5, 17, 120, None)):
            kit.lamp_bud(m, x, z, yaw, lamp=lamp)
        kit.hedge(m, [Vector((-25.5 - i * 0.3, 0, 27.8 + i * 0.01)) - Vector((i * 1.1, 0, 0)) for i in range(4)], "plum")
        kit.sign(m, -34.4, 32.6, 120, "SKATING\nALLOWED")
        _scarved_plant(m, -23, 14.5)
    for kind, x, z, size in (((plants.parasol, "coral"), -46, 21, 5), ((plants.paddles, "pink"), -22.2, 20.5, 3.2),
                             ((plants.fiddlehead,), -39.5, 20.6, 3.6), ((plants.fern, "turquoise"), -31.5, 8, 2.4),
                             ((plants.puffball,), -32.5, 32.6, 3.8), ((plants.bell,), -46, 15.8, 3)):
        plants.giant(m, kind, x, z, size)


def _scarved_plant(m, x, z):
    plants.giant(m, (plants.parasol, "coral"), x, z, 2.4)
    kit.scarf(m, (x, 1.05, z), 0.2, -90)


def _pool(m):
    """Its ramp lies in a warm inlet that never freezes, so the ice traps nobody."""
    (west, east), (south, north) = POOL
    m.floor(POOL[0], -2, POOL[1], "cobbles:turquoise", solid="Water", nav=0)
    for start, end in (((west, south), (east, south)), ((east, south), (east, north)), ((east, north), (west, north)),
                       ((west, north), (west, south))):
        a, b = Vector((start[0], 0, start[1])), Vector((end[0], 0, end[1]))
        inward = Vector((0, 1, 0)).cross(b - a).normalized() * -1
        with m.fineness(2):
            m.face([a, b, b - Vector((0, 2, 0)), a - Vector((0, 2, 0))], "cobbles:teal", inward)
        out = [a - inward * 0.5, b]
        m.solid(*((min(c), max(c)) if i != 1 else (-2.5, -0.5) for i, c in enumerate(zip(*out))), nav=0)
        with m.fineness(3):
            m.pipe([a, b], 0.14, "ivory", 5)
    m.ramp((east - 7, -2, south + 1), 90, 2, 2, 7, "cobbles:pink", "Water", nav=0)
    for z in (south + 0.06, south + 1.94):
        m.pipe([(east - 7, -1.96, z), (east, 0.04, z)], 0.06, "glow:mint", 4)
    for x in (west + 3, east - 3):
        for z in (north - 2.5, south + 4):
            _pool_arrow(m, x, z, (east - 7.5, south + 1))

    # Two jumps from the floor to the rim, for whoever misses the ramp.
    m.block((west, east - 7.6), (-2, -1), (south, south + 1.1), "cobbles:pink")
    m.solid((west, east - 7.6), (-2, -1), (south, south + 1.1), "Water", nav=0)
    m.lathe((-41, -2, 28), [(1.3, 0), (0.9, 1.4), (1.25, 2.4), (1.15, 2.7), (0, 2.78)], ["deep", "rust", "clay", "mint"], 9, False)
    m.solid((-42, -40), (-2, 0.75), (27, 29), "Grass", nav=0)
    rosette(m, (-41, 0.75, 28), 7, 0.8, 0.45, "pink", rise=12, curl=-30, fold=0)
    m.point("Cell_08", (-41, 1, 28))
    m.glow((-41, -0.8, 31), "turquoise", 8, 0.8)
    for name, z in (("Pool", (ICE_SOUTH, north)), ("Inlet", (south, ICE_SOUTH))):
        with m.thing(f"{name}Water", shadow=0), m.fineness(99):
            m.floor(POOL[0], -0.04, z, "water:turquoise")
    m.zone("Pool", POOL[0], (-0.25, 0), (ICE_SOUTH, north))
    m.zone("UnderWater", POOL[0], (-2, -0.04), POOL[1], layer="Water")
    with m.detail(30):
        for x in range(west + 1, east, 1):
            _lily(m, x - 0.3, ICE_SOUTH + 0.2 * sin(x * 2.6), m.random.uniform(0.2, 0.32), x * 77, x % 3 == 0)


def _lily(m, x, z, size, yaw, blooms):
    """Its rim is torn and wavy, lest somebody takes it for a stepping stone."""
    with m.at((x, -0.02, z), yaw):
        rim = [around(0, 0, size, 25 + i * 31, 0.02) for i in range(11)]
        curl = [around(0, 0, size * 1.18, 25 + i * 31, (0.03, 0.13)[i % 2]) for i in range(11)]
        for i in range(10):
            m.face([(0, 0, 0), rim[i], rim[i + 1]], ("grass", "lime")[i % 2], (0, 1, 0))
            m.face([rim[i], curl[i], curl[i + 1], rim[i + 1]], "lime")
        for petal in range(6 * blooms):
            leaf(m, (0, 0.02, 0), 0.2, 0.1, "pink", petal * 60, 68, 40, 2, fold=0)


def _tree(m):
    m.pipe([TREE + Vector(point) for point in ((0, -0.2, 0), (0.1, 1, 0), (-0.3, 3.2, -0.2), (0.3, 6, -0.6), (0.4, 10.5, -0.5))],
           [1.5, 0.95, 0.75, 0.62, 0.3], "ivory", 8)
    m.solid((-30.85, -29.15), (0, 6), (17.15, 18.85), "Wood", nav=0)
    for angle in range(10, 360, 60):
        m.pipe([around(-30, 18, radius, angle + radius * 9, y) for radius, y in ((0.6, 1.1), (1.4, 0.25), (2.7, -0.1))], [0.4, 0.3, 0.1],
               "ivory", 5)
    kit.scarf(m, (-30.05, 1.75, 17.95), 0.92, 150)
    for middle, radius in CROWN:
        middle, fork = Vector(middle), TREE + Vector((0.2, 5.2, -0.5))
        m.pipe([fork, fork.lerp(middle, 0.65) - Vector((0, 0.9, 0)), middle], [0.42, 0.25, 0.12], "ivory", 5)
        with m.group("TreeCrown", grid=99, fill=(0.3, 0.16, 0.2)):
            m.lathe(middle, [(0, -0.3), (0.8, -0.42), (1, -0.12), (0.82, 0.32), (0.45, 0.6), (0, 0.68)],
                    ["wine", "rose", "coral", "pink", "pink"],
                    9, scale=radius, yaw=radius * 50)
            for angle in range(0, 360, 45):
                leaf(m, around(middle.x, middle.z, radius * 0.88, angle, middle.y - radius * 0.15), 1.5, 0.8, "coral", angle, -25, 55, 2,
                     fold=0)
        for i in range(9):
            tilt = (0.15, 0.7, 1.2)[i % 3]
            m.points("Blossom", [(*around(middle.x, middle.z, radius * cos(tilt) * 1.08, i * 40, middle.y + radius * 0.76 * sin(tilt)),
                                  i * 40, 90 - tilt * 57)])
    for top in ((-26.6, 8.6, 17), (-32, 8.3, 13), (-26, 9.6, 20.5)):
        m.pipe([top, Vector(top) - Vector((0, 3.2, 0))], 0.025, "rose", 3)
        kit.bud(m, Vector(top) - Vector((0, 3.2, 0)), 1.1, 9, "Tree" if top[2] == 17 else None)
    _vine(m, 1, Vector((-27, 9, 15)), Vector((-27, 1.2, 15)))
    m.point("Cell_06", (-27, 2.9, 14.72))


def _vine(m, number, top, end):
    """Its origin is where it grows from. It is cut near its other end."""
    with m.thing(f"Vine{number}", top, reach=40, shadow=0):
        way = end - top
        path = [way * (i / 5) + Vector((0.13 * sin(i * 2.2), 0, 0.13 * cos(i * 2.2))) * (0 < i < 5) for i in range(6)]
        m.pipe(path, 0.075, "lime", 5)
        for i, point in enumerate(path[1:]):
            leaf(m, point, 0.6, 0.34, "lime", i * 140, 20, 60, 2, fold=0)
        cut = way - way.normalized() * 0.7
        m.ring(cut, 0.1, 0.05, "glow:peach", 6)
    m.zone(f"Vine{number}", *((at - half, at + half) for at, half in zip(top + cut, (0.35, 0.8, 0.35))))


def _ferry(m):
    with m.thing("Ferry", FERRY_HOME):
        m.lathe((0, 0, 0), [(0, -0.7), (0.4, -0.3), (1.6, -0.12), (1.72, 0.14), (1.55, 0.01), (0, 0.01)],
                ["glow:mint", "teal", "coral", "pink", "turquoise"], 14)
        for angle in range(0, 360, 45):
            m.face([around(0, 0, 0.15, angle, 0.02), around(0, 0, 1.4, angle - 1.5, 0.02), around(0, 0, 1.4, angle + 1.5, 0.02)], "mint",
                   (0, 1, 0))
        for yaw in (0, 45):
            with m.at(yaw=yaw):
                m.solid((-1.5, 1.5), (-0.25, 0), (-0.8, 0.8), "Grass")
                m.solid((-0.8, 0.8), (-0.25, 0), (-1.5, 1.5), "Grass")
    m.points("FerryStop", [FERRY_HOME[:], FERRY_FAR[:]])
    _vine(m, 2, Vector((-30, 16, 24)), FERRY_HOME + Vector((-0.7, 0.1, -1.4)))
    _vine(m, 3, Vector((-31.4, 15.6, 27.5)), FERRY_HOME + Vector((-0.9, 0.1, 1.3)))
    m.point("VineHint", FERRY_HOME + Vector((-0.7, 0.6, -1.4)))
    m.pipe([(-47.3, 0, 14), (-47.2, 6, 13.6), (-46.2, 9.4, 12.6), NEST - Vector((0, 0.3, 0))], [0.25, 0.16, 0.1, 0.08], "verdigris", 5)
    m.lathe(NEST, [(0, -0.35), (0.45, -0.2), (0.55, 0), (0.4, -0.02), (0, -0.08)], ["oak", "pine", "sand", "walnut"], 8, False)
    m.point("Cell_07", NEST + Vector((0, 0.22, 0)))


def _pool_arrow(m, x, z, way_out):
    """Out of the water."""
    with m.at((x, -1.97, z), degrees(atan2(way_out[0] - x, way_out[1] - z))):
        for side in (-0.45, 0.45):
            m.face([(0, 0, 0.15), (side, 0, -0.1), (0, 0, 0.7)], "glow:mint", (0, 1, 0))


def _tent(m):
    """One big leaf, and everything that a sensible person needs."""
    with m.group("Tent", grid=99, fill=(0.1, 0.07, 0.02)):
        leaf(m, (-46.9, 0, 7.6), 8.8, 6.4, "turquoise", 50, 78, 108, 8, "verdigris", fold=-0.7)
    kit.bud(m, (-44.2, 3.3, 9.8), 0.8, 7, "Tent")
    m.solid((-47.4, -46), (0, 3), (6.6, 8.4), "Grass", nav=0)
    with m.at((-42.6, 0, 8.4)):
        m.lathe((0, 0, 0), [(0.3, 0), (0.16, 0.55), (0.85, 0.68), (0.8, 0.8), (0, 0.82)], ["ivory", "peach", "coral", "pink"], 10)
        m.solid((-0.68, 0.68), (0, 0.82), (-0.68, 0.68), "Wood", nav=0)
    with m.detail(20):
        with m.at((-45.9, 0, 10.8), yaw=10):
            m.box((0, 0, 0), (0.85, 0.2, 1.7), "lilac", bevel=0.08)
            m.ball((0, 0.26, -0.62), (0.32, 0.12, 0.22), "white", 7)
        for i in range(5):
            m.lathe((-44.9 + i * 0.36, 0, 7.7), [(0.1, 0), (0.15, 0.24), (0, 0.2)], ["clay", "wine"], 6)
            rosette(m, (-44.9 + i * 0.36, 0.2, 7.7), 2, 0.16 + i * 0.05, 0.12, "mint", i * 40, pieces=2, fold=0)
    kit.sign(m, -40.2, 8.6, 70, "KNOCK, AND\nWIPE YOUR FEET", 0.15)


def _mural(m):
    """Three pictures, from the left: the gardeners leave, the garden shivers, a ring falls on a town."""
    m.solid((-3, 3), (0, 3), (-0.2, 0.2), nav=0)
    m.point("Mural", (0, 1.7, 0.2))
    m.glow((0, 2, 2), "peach", 5, 1)
    for x, sky in ((2, "peach"), (0, "navy"), (-2, "violet")):
        m.prism((x, 1.6, 0), [(u, v * 1.45) for u, v in circle(1.08, 14)], 0.3, "ivory")
        m.prism((x, 1.65, 0.16), [(u, v * 1.4) for u, v in circle(0.92, 14)], 0, sky)

    def paint(x, y, outline, colour, layer=1):
        m.prism((x, y, 0.16 + 0.008 * layer), outline, 0, f"glow:{colour}")

    def stroke(x, y, dx, dy, colour, width=0.02):
        paint(x, y, [(-width, -width), (width, -width), (dx + width, dy + width), (dx - width, dy + width)], colour)

    with m.detail(26):
        for x, y in ((2.35, 1), (1.95, 1.5), (1.6, 2), (2.3, 2.15)):
            stroke(x, y, 0, 0.32, "white", 0.01)
            paint(x, y + 0.3, [(0, 0), (0.24, 0.17), (0, 0.23), (-0.24, 0.17)], "white", 2)
            paint(x, y, circle(0.085, 7), "teal", 2)
        stroke(0, 0.65, 0.08, 0.75, "verdigris", 0.03)
        for petal in range(6):
            paint(0.08 + 0.22 * sin(petal * pi / 3), 1.5 + 0.22 * cos(petal * pi / 3), circle(0.13, 6), "sky", 2)
        paint(0.08, 1.5, circle(0.16, 8), "ice", 3)
        paint(0.08, 1.42, [(-0.08, 0), (0, 0.03), (0.08, 0), (0, 0.06)], "navy", 4)
        for x in (0.02, 0.14):
            paint(x, 1.55, circle(0.022, 5), "navy", 4)
        for x, y in ((-0.5, 2), (0.1, 2.5), (0.55, 2.1), (-0.6, 1.3), (0.6, 1.2), (-0.25, 2.35)):
            paint(x, y, circle(0.05, 6), "white")
        paint(-2, 2.2, circle(0.4, 12), "turquoise")
        paint(-2, 2.2, circle(0.27, 12), "dusk", 2)
        for x, height in ((-2.45, 0.3), (-2, 0.6), (-1.55, 0.35)):
            paint(x, 0.8, [(-0.17, 0), (0.17, 0), (0.17, height), (0, height + 0.22), (-0.17, height)], "navy")
            paint(x, 0.95, circle(0.055, 4), "amber", 2)
