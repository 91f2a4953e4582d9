"""The gardeners' furniture. They grew it, so nothing has a corner."""
from math import atan2, cos, degrees, radians, sin

from mathutils import Vector

from . import plants
from .plants import leaf, rosette

BUD = [(0, 0), (0.2, 0.08), (0.27, 0.28), (0.16, 0.52), (0, 0.62)]


def around(x, z, radius, angle, y=0):
    return Vector((x + radius * sin(radians(angle)), y, z + radius * cos(radians(angle))))


def bud(m, top, size=1.0, reach=7.0, lamp=None):
    """A lamp that hangs from `top`."""
    middle = Vector(top) - Vector((0, 0.4 * size, 0))
    m.lathe(top, BUD, "glow:peach", 6, pitch=180, scale=size)
    m.lathe(top, [(0.27, -0.16), (0, 0.08)], "teal", 6, scale=size)
    m.halo(middle, "peach", 2.2 * size)
    light = middle - Vector((0, 0.35 * size, 0))
    if lamp:
        m.lamp(lamp, light, "amber", reach, 1.5, shaded=True)
        m.nodes[f"Lamp_{lamp}"].extras["halo"] = 0
    else:
        m.glow(light, "amber", reach, 1.5, shaded=True)


def lamp_bud(m, x, z, yaw, height=3.4, y=0, lamp=None):
    with m.at((x, y, z), yaw):
        stem = [(0, 0, 0), (0, height * 0.55, -0.15), (0, height * 0.92, 0.05), (0, height + 0.1, 0.5), (0, height - 0.1, 0.95)]
        m.pipe(stem, [0.13, 0.08, 0.06, 0.05, 0.04], "verdigris", 4)
        rosette(m, (0, 0, 0), 3, 0.9, 0.4, "teal", rise=55, curl=50, pieces=2, fold=0)
        bud(m, stem[-1], 1.1, height + 4.5, lamp)
        m.solid((-0.12, 0.12), (0, 2.2), (-0.12, 0.12), "Wood", nav=0)


def planter(m, room, x, z, width, length, yaw=0, kinds=plants.LUSH, count=3):
    """A trough to crouch behind."""
    with m.at((x, 0, z), yaw):
        m.lathe((0, 0, 0), [(0.72, 0), (1, 0.5), (0.96, 0.95), (1.06, 1.1), (0.86, 1.1), (0, 1.02)],
                ["bone", "ivory", "turquoise", "ivory", "wine"], 8, scale=(width * 0.56, 1, length * 0.56))
        m.solid((-width / 2, width / 2), (0, 1.15), (-length / 2, length / 2), nav=0)
        plants.scatter(m, room, (-0.05, 0.05), (-length * 0.36, length * 0.36), count, kinds, 1.03, (0.55, 0.85))


def bed(m, room, x, z, across, along, count, kinds=plants.LUSH, paint="plum"):
    """An oval of earth that can be walked through, and too low to hide a cell."""
    m.lathe((x, 0, z), [(1, 0), (0.95, 0.05), (0.88, 0.02), (0, 0.03)], ["ivory", "ivory", paint], 12, scale=(across, 1, along))
    plants.scatter(m, room, (x - across * 0.68, x + across * 0.68), (z - along * 0.68, z + along * 0.68), count, kinds, 0.05)


def hedge(m, path, paint="teal"):
    """A caterpillar of foliage, 1.25 m high, with frost on its back."""
    for i, (a, b) in enumerate(zip(path, path[1:])):
        way = b - a
        with m.at((a + b) / 2, degrees(atan2(way.x, way.z))):
            m.lathe((0, 0, 0), [(0.75, 0), (1, 0.5), (0.85, 1), (0.5, 1.24), (0, 1.33)], [paint, paint, "turquoise", "ice"], 7,
                    scale=(0.68, 1 + 0.06 * (i % 2), way.length * 0.72))
            m.solid((-0.5, 0.5), (0, 1.25), (-way.length / 2 - 0.1, way.length / 2 + 0.1), "Grass", nav=0)
            with m.detail(24):
                for side in (-1, 1):
                    m.ball((side * 0.62, m.random.uniform(0.6, 0.9), m.random.uniform(-0.3, 0.3)), 0.1, "coral", 4)


def rock(m, x, z, size, shape=0, y=0, solid=True):
    """Wind has turned them: a boulder, a mushroom and a stack."""
    profile = ([(1, -0.3), (1.1, 0.35), (0.85, 0.85), (0.45, 1.1), (0, 1.15)],
               [(0.9, -0.3), (0.62, 0.6), (0.7, 1.2), (1.15, 1.45), (0.9, 1.8), (0, 1.9)],
               [(1, -0.3), (0.9, 0.7), (0.66, 0.8), (0.62, 1.6), (0.4, 1.7), (0, 2.2)])[shape]
    m.lathe((x, y, z), profile, ["rust", "brick", "clay", "brick", "peach"][:len(profile) - 1], 7, False, m.random.uniform(0, 50),
            roll=m.random.uniform(-5, 5), scale=size)
    if solid:
        half = size * 0.75
        m.solid((x - half, x + half), (y - 0.3, y + size * profile[-2][1]), (z - half, z + half), nav=0)


def disc(m, x, z, radii, paint, y=0.012, sides=24, angles=(0, 360)):
    """A flat ring or a piece of one, laid on the floor."""
    step = (angles[1] - angles[0]) / sides
    for angle in (angles[0] + i * step for i in range(sides)):
        corners = [around(x, z, radii[1], angle, y), around(x, z, radii[1], angle + step, y), around(x, z, radii[0], angle + step, y)]
        m.face(corners + ([around(x, z, radii[0], angle, y)] if radii[0] else []), paint, (0, 1, 0))


def stepping_stones(m, path, paint="ivory", spacing=1.25):
    for a, b in zip(path, path[1:]):
        a, b = Vector(a), Vector(b)
        count = max(1, round((b - a).length / spacing))
        for i in range(count):
            x, z = a.lerp(b, i / count) + Vector((m.random.uniform(-0.2, 0.2), m.random.uniform(-0.2, 0.2)))
            m.lathe((x, 0, z), [(m.random.uniform(0.44, 0.56), 0.02), (0, 0.05)], paint, 7, yaw=m.random.uniform(0, 50))


def sign(m, x, z, yaw, words, size=0.17):
    """A leaf on a stalk. The garden has learnt its English from the town's notices, and improved on their manners."""
    with m.at((x, 0, z), yaw, scale=0.8), m.detail(14):
        m.pipe([(0, 0, -0.06), (0.06, 0.7, -0.06), (0, 1.4, -0.06)], 0.04, "verdigris", 4)
        blade = [(-1, 0), (-0.72, -0.33), (0, -0.45), (0.7, -0.3), (1.1, 0.1), (0.66, 0.36), (0, 0.46), (-0.7, 0.34)]
        m.prism((0, 1.55, 0), blade, 0.05, "deep", "mint")
        m.text((0, 1.55, 0.035), words, size, "glow:ivory")


def scarf(m, middle, radius, yaw=0):
    """The neighbour's knitting."""
    with m.at(middle, yaw):
        m.ring((0, 0, 0), radius, 0.06 + radius * 0.12, "wine", 7, roll=8)
        for stripe in range(4):
            m.box((0.05, -0.13 * (stripe + 1), radius + 0.07), (0.17, 0.13, 0.04), ("orange", "wine")[stripe % 2], skip="-y +y")


def chalk_arrow(m, x, z, yaw):
    with m.at((x, 0.03, z), yaw + m.random.uniform(-6, 6)), m.group("Chalk", 30, reach=22, shadow=0):
        for (x0, z0), (x1, z1) in (((0.03, -0.6), (0, 0.55)), ((-0.36, 0.12), (0.02, 0.6)), ((0.34, 0.18), (-0.02, 0.6))):
            m.face([(x0 - 0.06, 0, z0), (x0 + 0.06, 0, z0), (x1 + 0.05, 0, z1), (x1 - 0.05, 0, z1)], "glow:white", (0, 1, 0))


def surprise_box(m, name, x, z, yaw):
    """A pod on a stump. Its lid is hinged at the back, and Pt_<name> is inside."""
    with m.at((x, 0, z), yaw):
        m.lathe((0, 0, 0), [(0.4, 0), (0.24, 0.2), (0.5, 0.42), (0.58, 0.7), (0.5, 0.7), (0, 0.62)],
                ["teal", "coral", "coral", "ivory", "glow:wine"], 10)
        m.solid((-0.48, 0.48), (0, 0.66), (-0.48, 0.48), "Wood", name=f"{name}Body", nav=0)
        m.point(name, (0, 0.68, 0))
        m.glow((0, 1.6, 0.9), "peach", 2.5, 0.7)
        with m.thing(f"{name}Lid", (0, 0.7, -0.55), kind="SurpriseLid", reach=32, shadow=0):
            m.lathe((0, 0, 0.55), [(0, 0.5), (0.5, 0.02), (0.6, 0), (0.55, 0.25), (0.34, 0.52), (0, 0.64)],
                    ["glow:rose", "ivory", "coral", "pink", "coral"], 10)
            leaf(m, (0, 0.62, 0.55), 0.45, 0.24, "turquoise", 40)
            m.ball((0, 0.08, 1.15), 0.09, "glow:peach", 6)
            m.solid((-0.48, 0.48), (0, 0.58), (0.07, 1.03), "Wood", name=f"{name}Lid")


def lift(m, name, x, z, top):
    """A flower whose pollen carries. The column ends a metre above the upper floor."""
    down = name.endswith("Down")
    rosette(m, (x, 0.03, z), 9, 1.5, 0.8, "lilac" if down else "pink", rise=6, curl=-14, fold=0)
    m.lathe((x, 0, z), [(0.75, 0.1), (0.6, 0.17), (0, 0.19)], "glow:lilac" if down else "glow:mint", 10)
    m.glow((x, 1, z), "lilac" if down else "mint", 4.5, 0.9)
    for y in (*range(3, int(top), 2), top):
        m.ring((x, y - 0.1, z - 0.05), 0.95, 0.03, "glow:lilac" if down else "glow:mint", 10, 3)
    m.zone(f"Lift_{name}", (x - 0.9, x + 0.9), (0, top + 1), (z - 0.9, z + 0.9))
