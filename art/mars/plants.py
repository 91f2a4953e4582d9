"""What grows here. The plants are shared meshes about a metre high; nothing but the cells and Mary's coat is yellow."""
from math import cos, radians, sin

from mathutils import Vector


def leaf(m, foot, length, width, paint, yaw=0, rise=60, curl=70, pieces=3, under=None, fold=0.25):
    """A blade that leaves its foot `rise` degrees above level and bends down by `curl`. With a fold it has a keel."""
    spine = [Vector()]
    for piece in range(pieces):
        angle = radians(rise - curl * piece / max(1, pieces - 1))
        spine.append(spine[-1] + Vector((0, sin(angle), cos(angle))) * length / pieces)
    halves = [width / 2 * sin(radians(180 * (i / pieces) ** 1.15)) ** 0.7 if 0 < i < pieces else 0 for i in range(pieces + 1)]
    with m.at(foot, yaw):
        for a, b, near, far in zip(spine, spine[1:], halves, halves[1:]):
            up = (b - a).cross(Vector((1, 0, 0))).normalized()
            if fold:
                blades = [[a, b, b + Vector((side * far, fold * far, 0)), a + Vector((side * near, fold * near, 0))] for side in (-1, 1)]
            else:
                blades = [[a - Vector((near, 0, 0)), a + Vector((near, 0, 0)), b + Vector((far, 0, 0)), b - Vector((far, 0, 0))]]
            for blade in blades:
                corners = [corner for i, corner in enumerate(blade) if (corner - blade[i - 1]).length > 1e-5]
                m.face(corners, paint, up)
                m.face(corners, under or paint, -up)


def rosette(m, foot, count, length, width, paint, turn=0, **shape):
    for i in range(count):
        leaf(m, foot, length * m.random.uniform(0.88, 1.1), width, paint, turn + i * 360 / count + m.random.uniform(-8, 8), **shape)


def fern(m, paint):
    rosette(m, (0, 0, 0), 5, 1.1, 0.42, paint, rise=62, curl=85, fold=0)
    rosette(m, (0, 0, 0), 3, 1.15, 0.34, "mint" if paint == "turquoise" else "pink", 30, rise=84, curl=50, fold=0)


def paddles(m, paint):
    for yaw, length in ((0, 1.5), (125, 1.2), (235, 0.95)):
        leaf(m, (0, 0, 0), length, 0.62, paint, yaw, rise=86, curl=50, pieces=5, under="rose" if paint == "pink" else "teal")


def fiddlehead(m):
    coil = [(0, 0, 0), (0, 0.55, -0.08)] + [(0, 1.05 + r * sin(a), 0.18 - r * cos(a)) for a, r in
                                           ((i * 1.15, 0.3 - i * 0.035) for i in range(7))]
    m.pipe(coil, [0.07, 0.06, 0.06, 0.06, 0.06, 0.055, 0.055, 0.05, 0.07], "turquoise", 4)
    rosette(m, (0, 0, 0), 3, 0.5, 0.25, "teal", rise=35, curl=30, pieces=2, fold=0)


def bell(m):
    m.pipe([(0, 0, 0), (0, 0.9, 0.05), (0, 1.3, 0.25), (0, 1.25, 0.5)], 0.03, "verdigris", 3)
    m.lathe((0, 0.85, 0.55), [(0, 0.15), (0.26, 0), (0.15, 0.18), (0.13, 0.34), (0, 0.42)], ["plum", "lilac", "lilac", "violet"], 6)
    rosette(m, (0, 0, 0), 3, 0.6, 0.24, "verdigris", rise=50, curl=40, pieces=2, fold=0)


def puffball(m):
    for x, z, height, size in ((0, 0, 1.15, 0.2), (0.3, 0.12, 0.75, 0.14)):
        m.pipe([(0, 0, 0), (x, height, z)], 0.02, "mint", 3)
        m.ball((x, height, z), size, "white", 6)
    rosette(m, (0, 0, 0), 4, 0.45, 0.2, "turquoise", rise=30, curl=20, pieces=2, fold=0)


def parasol(m, paint):
    m.lathe((0, 0, 0), [(0.13, 0), (0.06, 0.3), (0.08, 0.82), (0.55, 0.78), (0.42, 0.98), (0, 1.1)],
            ["ivory", "ivory", "peach", paint, paint], 8, roll=5)


def pebbles(m):
    """A succulent that stacks itself."""
    for x, y, size, paint in ((0, 0.22, 0.36, "teal"), (0.06, 0.62, 0.26, "turquoise"), (-0.02, 0.92, 0.17, "mint")):
        m.ball((x, y, 0), (size, size * 0.75, size), paint, 6)
    rosette(m, (-0.02, 1.02, 0), 3, 0.2, 0.14, "coral", rise=50, curl=0, pieces=2, fold=0)


def reeds(m):
    for i in range(5):
        with m.at(yaw=i * 72, pitch=6 + i * 2.5):
            height = 0.9 + 0.13 * i
            m.lathe((0, 0, 0.05), [(0.025, 0), (0.015, height), (0.075, height + 0.1), (0, height + 0.42)], ["mint", "coral", "coral"], 3)


LUSH = ((fern, "turquoise"), (fern, "coral"), (paddles, "pink"), (paddles, "turquoise"), (fiddlehead,), (bell,), (puffball,),
        (parasol, "coral"), (reeds,))
DRY = ((pebbles,), (reeds,), (puffball,), (fern, "coral"))


def plant(m, kind, foot, size=1.0):
    m.instance(kind[0], foot, m.random.uniform(0, 360), scale=size, args=kind[1:], fill=(0.3, 0.24, 0.26))


def small(m, room):
    """The group for what is only drawn from nearby."""
    return m.group(f"{room}Plants", reach=21, shadow=0)


def scatter(m, room, x, z, count, kinds=LUSH, y=0, size=(0.8, 1.35)):
    with small(m, room):
        for i in range(count):
            along, across = (i + m.random.uniform(0.2, 0.8)) / count, m.random.random()
            u, v = (along, across) if abs(x[1] - x[0]) > abs(z[1] - z[0]) else (across, along)
            place = x[0] + (x[1] - x[0]) * u, y, z[0] + (z[1] - z[0]) * v
            plant(m, kinds[(i * 4 + round(abs(x[0] + z[0]))) % len(kinds) if len(kinds) % 2 else i % len(kinds)], place,
                  m.random.uniform(*size))


def giant(m, kind, x, z, size):
    """Seen from everywhere, and in the way."""
    with m.group("Giants"):
        plant(m, kind, (x, 0, z), size)
        m.solid((x - 0.25, x + 0.25), (0, size * 0.7), (z - 0.25, z + 0.25), "Wood", nav=0)
