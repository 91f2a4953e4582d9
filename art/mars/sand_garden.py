"""The Sand Garden: dunes, rocks, molehills and a scarecrow with nothing to scare."""
from itertools import product
from math import atan, cos, degrees, hypot, pi

from mathutils import Vector

from . import kit, plants
from .plan import SAND_GARDEN, SKYWALK_Y
from .plants import leaf, rosette

# (x, z, radius, height): none is steeper than 25 degrees.
DUNES = ((38, 20, 5.5, 1.6), (29, 11, 3.6, 0.95), (30, 30, 3, 0.7))


def height(x, z):
    return sum(top * cos(min(1, hypot(x - at_x, z - at_z) / radius) * pi / 2) ** 2 for at_x, at_z, radius, top in DUNES)


def build(m):
    with m.group("SandFloor", grid=99):
        _sand(m)
    with m.group("Furnishings", grid=99):
        for x, z, size, shape in ((25, 20, 1.3, 1), (34.5, 25, 1.1, 0), (36, 31.5, 1.2, 2), (33.5, 15, 1, 0), (38, 8.5, 1.3, 2),
                                  (41.8, 26.5, 1.4, 1), (23, 32, 0.8, 0), (41.6, 13.5, 0.9, 0)):
            kit.rock(m, x, z, size, shape, height(x, z))
            with plants.small(m, "Sand"):
                for i in range(2):
                    foot = kit.around(x, z, size + 0.5, x * 40 + i * 80)
                    plants.plant(m, plants.DRY[(i + shape) % 4], (foot.x, height(foot.x, foot.z), foot.z), 0.7 + 0.2 * i)
        for number, (x, z) in enumerate(((26, 16), (41, 9), (40, 31)), 9):
            _molehill(m, number, x, z)
        with m.at((32, height(32, 20), 20), yaw=-100):
            _scarecrow(m)
        kit.lift(m, "SandDown", 24, 24, SKYWALK_Y)
        for x, z, yaw, lamp in ((22.4, 13.5, 90, "SandSouth"), (30, 22.6, 150, "Scarecrow"), (35, 8, 0, None), (34, 32.6, 180, None)):
            kit.lamp_bud(m, x, z, yaw, y=height(x, z), lamp=lamp)
        kit.sign(m, 23.5, 7.6, -50, "PLEASE DO\nDIG HERE")
    for x, z, size in ((42.4, 17, 2.8), (22, 17.5, 2.2), (26.5, 7.4, 1.9)):
        plants.giant(m, (plants.pebbles,), x, z, size)


def _sand(m):
    m.solid(SAND_GARDEN.x, (-0.5, 0), SAND_GARDEN.z, "Gravel")

    def normal(x, z):
        return Vector((height(x - 0.5, z) - height(x + 0.5, z), 1, height(x, z - 0.5) - height(x, z + 0.5)))

    for x, z in product(range(*SAND_GARDEN.x), range(*SAND_GARDEN.z)):
        corners = ((x, z), (x + 1, z), (x + 1, z + 1), (x, z + 1))
        # The sand lies flat in the bake, so that its picture doesn't jump from square to square.
        with m.bent(lambda point: (point.x, height(point.x, point.z), point.z)):
            m.face([(u, 0, v) for u, v in corners], "gravel:apricot", (0, 1, 0), [normal(*corner) for corner in corners])
        if (y := sum(height(*corner) for corner in corners) / 4) > 0.03:
            slope = normal(x + 0.5, z + 0.5)
            with m.at((x + 0.5, y, z + 0.5), pitch=degrees(atan(slope.z)), roll=-degrees(atan(slope.x))):
                m.solid((-0.56, 0.56), (-0.5, 0), (-0.56, 0.56), "Gravel")


def _molehill(m, number, x, z):
    m.glow((x, 1, z), "lemon", 3, 0.7)
    with m.thing(f"Molehill_{number:02}", (x, 0, z), reach=35, shadow=0):
        m.lathe((0, 0, 0), [(0.9, 0), (0.55, 0.3), (0.26, 0.5), (0.14, 0.42)], ["rust", "brick", "earth"], 8, False)
        for angle in range(20, 360, 72):
            m.face([kit.around(0, 0, 0.27, angle - 14, 0.51), kit.around(0, 0, 0.27, angle + 14, 0.51),
                    kit.around(0, 0, 0.66, angle, 0.25)],
                   "glow:lemon", (0, 1, 0))
        m.solid((-0.5, 0.5), (0, 0.65), (-0.5, 0.5), "Gravel", name=f"Molehill_{number:02}")
    m.point(f"Cell_{number:02}", (x, 0.34, z))


def _scarecrow(m):
    """It wears a gardener's old suit, which has four sleeves."""
    m.pipe([(0, 0, 0), (0.05, 2.3, 0)], 0.06, "oak", 5)
    m.solid((-0.25, 0.25), (0, 2.4), (-0.25, 0.25), "Wood", nav=0)
    m.lathe((0.03, 0.85, 0), [(0, 0.1), (0.5, 0), (0.42, 0.6), (0.3, 1.15), (0, 1.25)], ["dusk", "lilac", "lilac", "violet"], 8,
            scale=(1, 1, 0.7))
    for side, y, lift in ((-1, 1.85, 0.3), (1, 1.85, 0.15), (-1, 1.45, -0.25), (1, 1.45, -0.2)):
        m.pipe([(0, y, 0), (side * 0.6, y + lift * 0.3, 0), (side * 1.05, y + lift, 0.1)], [0.14, 0.11, 0.13], "lilac", 5)
        rosette(m, (side * 1.05, y + lift, 0.1), 3, 0.3, 0.1, "sand", side * 90, rise=10, pieces=2, fold=0)
    m.ball((0.05, 2.42, 0), (0.42, 0.36, 0.36), "mint", 9)
    for x, y in ((-0.14, 2.42), (0.06, 2.54), (0.25, 2.42)):
        m.ball((x, y, 0.31), (0.07, 0.07, 0.04), "ink", 6)
    m.lathe((0.05, 2.68, 0), [(0, 0), (0.8, -0.06), (0.3, 0.1), (0.2, 0.4), (0, 0.44)], ["clay", "sand", "coral", "sand"], 9, roll=10)
    leaf(m, (0.1, 3.05, 0), 0.5, 0.2, "turquoise")
    kit.scarf(m, (0.04, 2.08, 0), 0.22)
    m.point("Shovel_01", (1.08, 0.75, 0.22))
