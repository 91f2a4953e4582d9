"""Ground, paths, fences and what grows. Places on the ground are (x, z); `y` is the ground's height."""
from itertools import pairwise
from math import atan2, cos, degrees, sin, tau

from mathutils import Vector

AUTUMN = ("orange", "mustard", "plum")
PETALS = ("lemon", "pink", "white", "lilac", "orange")


def ground(m, x, z, paint="turf:grass", surface="Grass", y=0, holes=(), paved=()):
    """`paved` are patches of cobbles, as (x range, z range)."""
    m.floor(x, y, z, paint, [*holes, *paved], solid=surface)
    for patch_x, patch_z in paved:
        m.floor(patch_x, y, patch_z, "cobbles:pebble", solid="Stone")


def footprint(middle, across_x, across_z):
    x, _, z = middle
    return (x - across_x / 2, x + across_x / 2), (z - across_z / 2, z + across_z / 2)


def path(m, places, width=2.0, y=0):
    """A gravel path with rounded bends and ragged edges."""
    # Where two paths meet, the narrower one lies on top.
    corners = [Vector((x, y + 0.036 - width * 0.01, z)) for x, z in places]
    m.spot("path", *corners, size=(width,))
    for start, end in pairwise(corners):
        with m.at((start.x, y, start.z), _heading(end - start)):
            m.solid((-width / 2, width / 2), (-0.2, 0.004), (0, (end - start).length), "Gravel")
    line = [corners[0]]
    for start, end in pairwise(corners):
        steps = max(1, round((end - start).length / 2.2))
        line += [start.lerp(end, (step + 0.5) / steps) for step in range(steps)]
    line.append(corners[-1])
    edges = []
    for before, point, after in zip([line[0], *line], line, [*line[1:], line[-1]]):
        across = (after - before).cross((0, 1, 0)).normalized() * width / 2
        edges.append([point + across * side * m.random.uniform(0.85, 1.2) for side in (-1, 1)])
    with m.detail():
        for near, far in pairwise(edges):
            m.face([*near, *far[::-1]], "gravel:sand", (0, 1, 0))


def along(m, start, end, y=0):
    """The frame at `start` whose x axis runs to `end`, and the distance between them."""
    way = Vector((end[0] - start[0], 0, end[1] - start[1]))
    return m.at((start[0], y, start[1]), _heading(way) - 90), way.length


def _heading(way):
    return degrees(atan2(way.x, way.z))


def picket_fence(m, places, paint, height=1.1, slat=0.24, gap=0.2, y=0, surface="Wood"):
    for start, end in pairwise(places):
        frame, length = along(m, start, end, y)
        with frame, m.detail():
            m.solid((0, length), (0, height), (-0.08, 0.08), surface, nav=0)
            m.spot("fence", (0, height, 0), (length, height, 0))
            for rail in (0.25, 0.68):
                m.block((0, length), (height * rail, height * rail + 0.1), (-0.08, -0.02), paint, skip="-y -x +x")
            m.box((0, 0, 0), (0.2, height + 0.15, 0.2), paint, crooked=0.02, skip="-y")
            m.box((length, 0, 0), (0.19, height + 0.1, 0.19), paint, crooked=0.02, skip="-y")
            count = round(length / (slat + gap))
            for index in range(count):
                x, top, tilt = length * (index + 0.5) / count, height * m.random.uniform(0.88, 1.05), m.random.uniform(-0.07, 0.07)
                outline = [(x - slat / 2, 0), (x + slat / 2, 0), (x + tilt + slat / 2, top), (x + tilt - slat / 2, top + 0.12)]
                m.face([(*corner, index % 2 * 0.015) for corner in outline], paint)


def ranch_fence(m, places, paint="oak", y=0):
    for start, end in pairwise(places):
        frame, length = along(m, start, end, y)
        with frame, m.detail():
            m.solid((0, length), (0, 1.1), (-0.08, 0.08), "Wood", nav=0)
            m.spot("fence", (0, 1.15, 0), (length, 1.15, 0))
            count = max(1, round(length / 2.8))
            posts = [length * index / count for index in range(count + 1)]
            for x in posts:
                m.box((x, 0, 0), (0.2, 1.25, 0.2), paint, crooked=0.04, skip="-y")
            for left, right in pairwise(posts):
                for height in (0.45, 0.95):
                    ends = [(x, height + m.random.uniform(-0.1, 0.1), 0) for x in (left, right)]
                    m.beam(*ends, (0.07, 0.16), paint, skip="-y +y")


def railing(m, places, paint, surface="Wood"):
    """Along points (x, y, z) on a floor or a slope."""
    with m.detail():
        for start, end in pairwise(places):
            m.railing(start, end, paint, spacing=2.2, solid=surface)


def hedge(m, start, end, paint="leaf", height=1.4, y=0):
    frame, length = along(m, start, end, y)
    with frame, m.detail():
        m.solid((0, length), (0, height), (-0.45, 0.45), "Grass", nav=0)
        m.spot("hedge", (0, height, 0), (length, height, 0))
        count = max(1, round(length / 3.5))
        for index in range(count):
            size = (length / count + 0.3, height * m.random.uniform(0.92, 1.15) + 0.3, 1.1)
            m.box((length * (index + 0.5) / count, -0.3, 0), size, paint, bevel=0.3, crooked=0.1, skip="-y")


def leafy(m, paint):
    with m.fineness(9):
        m.pipe([(0, -0.2, 0), (0.05, 0.7, 0), (-0.15, 2.2, 0.1), (0.2, 4, 0)], [0.5, 0.27, 0.22, 0.16], "bark", 5)
        m.ball((0.2, 4.9, 0), (2.1, 1.8, 2.1), paint, 7, smooth=False, roll=12)
        m.ball((-1.3, 3.6, 0.5), (1.5, 1.15, 1.5), paint, 6, smooth=False, roll=-15)
        m.ball((1.3, 3.5, -0.7), (1.3, 1.05, 1.3), paint, 6, smooth=False, pitch=20)


def fir(m):
    with m.fineness(9):
        m.lathe((0, -0.2, 0), [(0.35, 0), (0.2, 2.2)], "bark", 5)
        for tier, (y, radius, height) in enumerate(((1.9, 2.1, 3.2), (3.7, 1.6, 2.9), (5.5, 1.05, 3))):
            m.cylinder((0.12 * tier * tier, y, 0), radius, height, "forest", top=0, sides=6, smooth=False, roll=-5 * tier)


def trees(m, kind, places, y=0, size=1.0):
    """`kind` is "fir" or the colour of the leaves. They share no mesh, since each quarter's are painted for themselves."""
    for x, z in places:
        draw, args = (fir, ()) if kind == "fir" else (leafy, (kind,))
        with m.at((x, y, z), yaw=m.random.uniform(0, 360), scale=size * m.random.uniform(0.9, 1.25)):
            draw(m, *args)
            m.spot("tree", (0, 0, 0))
        m.solid((x - 0.3 * size, x + 0.3 * size), (y, y + 3 * size), (z - 0.3 * size, z + 0.3 * size), "Wood", nav=0)
        if kind in AUTUMN:
            _fallen_leaves(m, (x, y, z), kind)


def _fallen_leaves(m, foot, paint):
    with m.detail():
        for index in range(22):
            with m.at(foot, m.random.uniform(0, 360)), m.at((m.random.uniform(0.5, 2.8), 0.025 + index / 1500, 0),
                                                            m.random.uniform(0, 360)):
                m.face([(-0.16, 0, 0), (0, 0, 0.09), (0.16, 0, 0), (0, 0, -0.09)], paint, (0, 1, 0))


def bushes(m, places, paint="leaf", y=0):
    for x, z in places:
        size = m.random.uniform(0.7, 1.0)
        with m.at((x, y, z), m.random.uniform(0, 360)), m.fineness(9):
            m.ball((0, size * 0.5, 0), (size, size * 0.85, size), paint, 7, smooth=False, roll=m.random.uniform(10, 40))
            m.ball((size * 0.8, size * 0.25, 0), size * 0.6, "moss", 5, smooth=False)
            m.solid((-0.7 * size, size), (0, size), (-0.7 * size, 0.7 * size), "Grass", nav=0)
            m.spot("bush", (0, size * 1.3, 0))


def meadow(m, x, z, count, y=0, petals=PETALS):
    """Tufts of long grass over a rectangle, every second one in flower."""
    for index in range(count):
        with m.at((m.random.uniform(*x), y, m.random.uniform(*z)), m.random.uniform(0, 360), scale=m.random.uniform(0.8, 1.4)):
            for dx, dz, height in ((-0.16, 0.05, 0.3), (0.02, -0.08, 0.44), (0.17, 0.1, 0.34)):
                m.face([(dx / 3 - 0.05, 0, dz), (dx / 3 + 0.05, 0, -dz), (dx, height, dz)], "lime")
            if index % 2:
                with m.at((0.02, 0.42, -0.08), pitch=30):
                    m.face([(0.09 * cos(tau * i / 5), 0, 0.09 * sin(tau * i / 5)) for i in range(5)], m.random.choice(petals))


def pumpkins(m, places, y=0):
    for x, z in places:
        size = m.random.uniform(0.25, 0.42)
        m.ball((x, y + size * 0.65, z), (size, size * 0.75, size), "orange", 7, smooth=False, solid="Grass")
        m.box((x, y + size * 1.3, z), (0.07, 0.18, 0.07), "moss", lean=(0.05, 0), skip="-y")
