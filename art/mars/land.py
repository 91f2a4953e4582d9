"""Models/Level3/Land: the plain, the canyon, the volcano that the sun is still behind, the moons and the empty pads."""
from itertools import pairwise

from mathutils import Vector, noise

from lib.building import remainder

from . import kit
from .plan import DOMES, RIM
from .plants import rosette
from .tubes import FLOORS

# Across the canyon: (metres north of the rim, height, how far it wanders, paint up to there).
STRATA = ((0, -0.1, 1.5, None), (3, -9, 4, "brick"), (12, -14, 6, "clay"), (16, -38, 6, "rust"), (60, -46, 10, "wine"),
          (84, -34, 16, "plum"),
          (88, -14, 18, "rust"), (98, -10, 18, "clay"), (101, 0, 19, "brick"), (108, 2, 20, "peach"), (111, 11, 21, "rust"),
          (150, 13, 10, "clay"))
COLUMNS = range(-300, 301, 8)
PLAIN = (-72, 72), (-36, RIM - 3)


def build(m):
    with m.group("Plain", grid=8, fill=(0.14, 0.04, 0), shadow=0):
        built = [(dome.x, dome.z) for dome in DOMES] + [(tuple(side * edge for edge in x), z) for x, z in FLOORS for side in (-1, 1)]
        for x, z in remainder(*PLAIN, built):
            m.floor(x, -0.03, z, "gravel:apricot")
        with m.fineness(999):
            m.floor((-300, 300), -0.03, (-260, RIM - 3), "gravel:apricot", holes=[PLAIN])
    with m.group("Canyon", grid=999, fill=(0.55, 0.2, 0.12), shadow=0):
        _canyon(m)
    with m.group("Volcano", grid=999, shadow=0):
        m.lathe((6, 10, 305), [(150, 0), (95, 20), (52, 47), (27, 68), (19, 66), (0, 60)], ["plum", "plum", "violet", "ice", "dusk"], 13,
                False,
                scale=(1.25, 1, 0.55))
    with m.group("Mesas", grid=999, fill=(0.25, 0.08, 0.03), shadow=0):
        for angle in range(78, 290, 13):
            x, _, z = kit.around(0, 20, m.random.uniform(130, 215), angle)
            size, tall = m.random.uniform(16, 34), m.random.uniform(12, 30)
            m.lathe((x, -0.1, z), [(1.5, 0), (1, 0.35), (0.92, 0.62), (0.8, 0.66), (0.74, 1), (0, 1.04)],
                    ["clay", "rust", "peach", "brick", "clay"], 6, False, m.random.uniform(0, 60), scale=(size, tall, size * 0.8))
    with m.group("Boulders", grid=999, shadow=0):
        for x, z in ((-56, 4), (-58, 30), (-32, -8), (-16, -14), (14, -18), (33, -5), (53, 12), (55, 36), (30, 48), (-27, 46), (-40, 55),
                     (-12, 5), (12.5, 5.2), (44, 58)):
            kit.rock(m, x, z, 0.7 if abs(x) < 13 else m.random.uniform(1.4, 3), abs(int(x)) % 3, solid=False)
    with m.group("Pads", grid=999, shadow=0):
        for side in (-1, 1):
            for i in range(20):
                m.instance(pad, (side * (21 + i * 9.5), 0, RIM - 6 - 3 * (i % 2)), i * 40)
    with m.group("Moons", grid=999, shadow=0):
        for middle, radius, paint in (((-150, 165, 240), 13, "pink"), ((135, 190, 260), 7, "ice")):
            moon(m, Vector(middle), radius, paint)


def pad(m):
    """What is left when a ship has flown."""
    rosette(m, (0, 0, 0), 5, 3.6, 2, "teal", rise=8, curl=-30, pieces=2, fold=0)
    m.lathe((0, 0, 0), [(0.9, 0), (0.35, 1), (0.3, 3), (1.1, 3.8), (0, 3.6)], "ivory", 5)


def moon(m, middle, radius, paint, sides=12):
    """A potato with dimples, which it turns to the origin."""
    m.ball(middle, (radius * 1.15, radius, radius), f"glow:{paint}", sides, roll=25)
    towards = -middle.normalized()
    right = towards.cross(Vector((0, 1, 0))).normalized()
    for x, y, size in ((-0.4, 0.25, 0.26), (0.35, -0.3, 0.18), (0.3, 0.45, 0.12), (-0.15, -0.5, 0.1)):
        m.ball(middle + (towards * 0.88 + right * x + right.cross(towards) * y) * radius, size * radius,
               "glow:rose" if paint == "pink" else "glow:sky", sides * 7 // 12)


def _canyon(m):
    def corner(x, level):
        north, y, wander, _ = STRATA[level]
        far = level > 4
        bend = noise.noise(Vector((x / 47, far * 7.3, 0.5))) + 0.8 * noise.noise(Vector((x / 11, far * 3.1, level * 0.17)))
        lift = 16 * noise.noise(Vector((x / 34, 2.2, 0))) + min(abs(x), 150) / 14 if level > 8 else 0
        return Vector((x, y + lift, RIM + north + bend * wander))

    for left, right in pairwise(COLUMNS):
        m.face([(left, -0.03, RIM - 3), (right, -0.03, RIM - 3), corner(right, 0), corner(left, 0)], "apricot", (0, 1, 0))
        for low, high in pairwise(range(len(STRATA))):
            a, b, c, d = corner(left, low), corner(right, low), corner(right, high), corner(left, high)
            for triangle in ((a, b, c), (a, c, d)):
                m.face(triangle, STRATA[high][3], (0, 1, -1 if high > 4 else 1))
