"""Two Greenhouses: the tomatoes and the cucumbers have both ordered an apple, and will plant a tree for whoever brings two."""
from itertools import product
from math import cos, pi, sin

from mathutils import Vector

from mars import kit, plants
from mars.plants import leaf, rosette

from . import halves
from .halves import SEAM, pane, plate

HOUSE_X, MIDDLE_X, HALF_Z = (-34, -14), (-14, 0), 13
HOUSE_HEIGHT, COURT_HEIGHT = 10, 12
BRIDGE_Y, BRIDGE_Z = 2.5, (3, 6)
DOOR_HEIGHT = 2.6
BUSHES = (((-11.5, -10), (-7.4, -4.4)), ((-11.5, -10), (-1.5, 1.5)), ((-11.5, -10), (9.7, 12.3)), ((-4.5, -3), (7.5, 10.5)),
          ((-18.5, -17), (-6.4, -3.4)), ((-18, -16.5), (-1.5, 1)))
FRUIT = (((-23, -11.7), 1.1), ((-22, 11.5), 1.3), ((-32.8, -4), 0.9), ((-32.8, 4), 1))


def build(m):
    with m.group("Court", 1.8, cell="Outside", shadow=0):
        _tree(m)
    halves.build(m, _half)


def _half(m, side):
    with side.group(m, "House", grid=1.8):
        m.floor(HOUSE_X, 0, (-HALF_Z, HALF_Z), f"turf:{side.pick('rose', 'sky')}", solid="Grass")
        _leaf_wall(m, side)
        plate(m, side, -25, -2)
        m.glow((-25, 1.6, -2), side.lamp, 7, 1.5)
        for way in (((-23.2, -2.6), (-19.6, -7), (-15, -8.5)), ((-23.4, -1), (-21, 1.6), (-19.6, 7.6), (-15, 8.5)), ((-26, -0.4), (-28.4, 8.6))):
            kit.stepping_stones(m, way, side.pick("peach", "ice"), 1.15)
        for (x, z), size in FRUIT:
            _fruit(m, side, x, z, size)
        _ramp(m)
    with side.group(m, "Court", grid=1.8):
        m.floor(MIDDLE_X, 0, (-HALF_Z, HALF_Z), "cobbles:lilac", solid="Stone")
        kit.disc(m, 0, 0, (5.6, 6.1), side.cloth, 0.014, 14, (180, 360))
        _hedge(m, side)
        _bridge(m, side)
        for x, z in BUSHES:
            _bush(m, side, x, z)
        _frost(m, side)
    with side.group(m, "Glass", grid=99, fill=(0.1, 0.13, 0.18)):
        _dome(m, HOUSE_X, HOUSE_HEIGHT, 7, is_closed=True)
        _dome(m, (-14, 0), COURT_HEIGHT, 6)
        _edge(m)
    with side.group(m, "Plants", grid=99, reach=26):
        for index in range(16):
            place = (m.random.uniform(-27.5, -15), 0, (12.3, -12.3)[index % 2] + m.random.uniform(-0.3, 0.3))
            plants.plant(m, plants.LUSH[index * 4 % len(plants.LUSH)], place, m.random.uniform(0.9, 1.4))
        for index in range(9):
            plants.plant(m, plants.LUSH[index * 5 % len(plants.LUSH)], (m.random.uniform(-13, -1), 0, (12.4, -12.4)[index % 2]),
                         m.random.uniform(0.8, 1.2))
    with side.group(m, "Lamps", grid=9):
        for number, (x, z, yaw) in enumerate(((-32.8, 9, 120), (-32.8, -9, 60), (-20.5, -11.8, 20), (-15.4, 11.8, 200), (-9, -11.8, 0), (-8, 11.9, 180))):
            kit.lamp_bud(m, x, z, yaw, lamp=f"{side.name}{number}" if number in (0, 2, 4) else None)
        for z, yaw in ((11.8, 215), (-11.8, 325)):
            with m.at((-26, 0, z), scale=1.6):
                kit.sign(m, 0, 0, yaw, side.pick("CUCUMBERS", "TOMATOES"), 0.26)
            m.glow((-15, 3, z * 0.72), "amber", 6, 2)
    # Whoever comes in has a door before him, and nothing on the way there.
    halves.chalk(m, side, [(-26.6, 9.4, 92), (-26.6, -9.4, 88), (-20.4, 9, 91), (-20.4, -9, 89)])
    halves.anchors(
        m, side, (-32, 0, 0, 0), [(-31.2, 0, 9.1, 92), (-31.2, 0, -9.1, 89), (-31.2, 0, 10.6, 98), (-31.2, 0, -10.6, 82)],
        [(-16, 0, -9.3, 0), (-17.3, 0, -9.6, 14), (-17.3, 0, -11.2, 12), (-16, 0, -10.7, 0)],
        [(-31.7, 0, 6.7, 40), (-31.7, 0, -6.7, 140), (-16, 0, -11.7, 300), (-8.5, 0, 10.5, 80), (-6.5, 0, 2.5, 90), (-5.5, 0, -9.5, 70)], (-25, 0, -2),
        ((-29, -21), (-6, 2)), [(-17.5, 0, 11.5), (-1.6, BRIDGE_Y, 0), (-8, 0, -12), (-8, 0, 4.5)])
    for name, x, y, z, yaw in (("House", -31, 0, 10, 100), ("Corner", -27, 0, -11, 65), ("Bridge", -15.5, BRIDGE_Y, 4.5, 90),
                               ("Door", -12.8, 0, -11.5, 60), ("Tree", 0, BRIDGE_Y, 4.5, 120)):
        m.view(f"{name}{side.letter}", (x, y, z), yaw)


def _leaf_wall(m, side):
    """One leaf behind another. It hides who has just arrived."""
    m.solid((-30, -29), (0, 3), (-7, 7), "Grass")
    m.block((-30, -29), (0, 2.75), (-7, 7), side.pick("wine", "navy"), skip="-y")
    for index in range(9):
        z = -6 + index * 1.5
        for x, yaw in ((-28.98 + index % 2 * 0.03, 90), (-30.02 - index % 2 * 0.03, 270)):
            leaf(m, (x, 0, z), 3.3, 2.3, side.pick(("wine", "plum", "rust"), ("blue", "navy", "steel"))[index % 3], yaw, rise=89, curl=6, pieces=2, fold=0.08)


def _hedge(m, side):
    """A wall of foliage between house and court, as dense as stone."""
    holes = [((3, 6), (0, DOOR_HEIGHT)), ((11.5, 14.5), (0.5, 2.5)), ((16, 19), (BRIDGE_Y - SEAM, BRIDGE_Y + DOOR_HEIGHT)), ((20, 23), (0, DOOR_HEIGHT))]
    m.wall((-14, -HALF_Z), (-14, HALF_Z), (0, HOUSE_HEIGHT), f"turf:{side.pick('wine', 'blue')}", 0.6, holes, solid="Grass")
    _ivy(m, side, holes)
    with m.fineness(9):
        for (start, end), (low, high) in holes:
            for z in (start - HALF_Z, end - HALF_Z):
                m.box((-14, low, z), (0.8, high - low, 0.24), "ivory", skip="-y +y")
            m.block((-14.42, -13.58), (high - SEAM, high + 0.26), (start - HALF_Z - 0.15, end - HALF_Z + 0.15), side.cloth)
    pane(m, side, 1, (-14.04, -13.96), (0.5, 2.5), (-1.5, 1.5))


def _ivy(m, side, holes):
    """Leaves that hang over each other in rows, none in a neighbour's plane, and here and there a flower."""
    paints = side.pick(("wine", "plum", "rust", "wine", "coral"), ("blue", "navy", "dusk", "blue", "sky"))
    for row, column, face in product(range(11), range(24), (-1, 1)):
        along = 0.8 + column * 1.06 + row % 2 * 0.5 + m.random.uniform(-0.15, 0.15)
        top = 1.3 + row * 0.78
        if any(start - 0.6 < along < end + 0.6 and low - 0.1 < top < high + 1.4 for (start, end), (low, high) in holes):
            continue
        place = (-14 + face * (0.28 + row % 2 * 0.02 + column % 2 * 0.05), top, along - HALF_Z)
        leaf(m, place, 1.25, 1.15, m.random.choice(paints), 90 * face, rise=-55, curl=28, pieces=2, fold=0)
        if m.random.random() < 0.05:
            with m.at(place, 90 * face, pitch=60):
                rosette(m, (0, 0.2, 0), 5, 0.42, 0.34, side.pick("rose", "cream"), rise=20, curl=10, pieces=2, fold=0)


def _ramp(m):
    with m.at((-24, 0, sum(BRIDGE_Z) / 2), 90):
        m.ramp((0, 0, 0), 0, 3, BRIDGE_Y, 8, "planks:pine", "Wood")
        for x in (-1.5 - SEAM, 1.5 + SEAM):
            m.face([(x, 0, 0), (x, 0, 8), (x, BRIDGE_Y, 8)], "boards:ivory", (x, 0, 0))
        for step in range(1, 5):
            m.solid((-1.5, 1.5), (0, BRIDGE_Y * step / 5 - 0.1), (8 * step / 5, 8 * (step + 1) / 5), "Wood")
    # The end of the way up is solid too, as far as the hedge.
    m.block((-16, -14), (0, BRIDGE_Y), BRIDGE_Z, "boards:ivory", skip="-y +y", solid="Wood")
    m.floor((-16, -14), BRIDGE_Y, BRIDGE_Z, "planks:pine")


def _deck(m, x, z):
    m.block(x, (BRIDGE_Y - 0.25, BRIDGE_Y), z, "ivory", skip="+y", solid="Wood")
    m.floor(x, BRIDGE_Y, z, "planks:pine")


def _bridge(m, side):
    _deck(m, (-14, -2.5), BRIDGE_Z)
    _deck(m, (-2.5, 0), (-6, 6))
    with m.fineness(9):
        for x in (-12.6, -7.4):
            for z in BRIDGE_Z:
                m.pipe([(x, 0, z), (x + 0.2, 1.2, z), (x, BRIDGE_Y - 0.2, z)], [0.16, 0.1, 0.16], "verdigris", 5)
        m.block((-6, -4.75), (BRIDGE_Y, BRIDGE_Y + 1.25), (3, 4.25), "ivory", bevel=0.12, skip="-y", solid="Wood")
        m.block((-5.9, -4.85), (BRIDGE_Y + 1.22, BRIDGE_Y + 1.27), (3.1, 4.15), side.cloth, skip="-y")


def _bush(m, side, x, z):
    """Clipped to a box, as the gardeners had seen it done on a photograph."""
    m.solid(x, (0, 2.5), z, "Grass")
    width, depth = x[1] - x[0], z[1] - z[0]
    with m.at(((x[0] + x[1]) / 2, 0, (z[0] + z[1]) / 2)), m.fineness(9):
        m.box((0, 0, 0), (width, 0.5, depth), "ivory", bevel=0.08, skip="-y")
        m.box((0, 0.45, 0), (width - 0.08, 2.05, depth - 0.08), side.pick("wine", "blue"), bevel=0.28, skip="-y")
        for index in range(10):
            way = m.random.choice((-1, 1))
            place = ((way * width / 2, m.random.uniform(0.9, 2.2), m.random.uniform(-0.4, 0.4) * depth) if index % 2 else
                     (m.random.uniform(-0.4, 0.4) * width, m.random.uniform(0.9, 2.2), way * depth / 2))
            m.ball(place, m.random.uniform(0.15, 0.2), "gloss:lime" if side.twin else "gloss:red", 6)


def _frost(m, side):
    """A sheet of ice that stands by itself: cover for one shot."""
    pane(m, side, 2, (-7.04, -6.96), (0, 2.5), (-6, -3))
    with m.fineness(9):
        m.block((-7.2, -6.8), (0, 0.1), (-6.1, -2.9), "ice", skip="-y")


def _fruit(m, side, x, z, size):
    m.solid((x - size, x + size), (0, size * 1.6), (z - size, z + size), "Grass")
    with m.at((x, 0, z), m.random.choice((0, 90))), m.fineness(9):
        if side.twin:
            # As thick as what stops a player, who would stick at nothing.
            m.ball((0, size * 0.8, 0), (size * 1.02, size * 0.82, size * 1.2), "gloss:leaf", 10)
            for bump in range(7):
                m.ball((size * 0.6 * sin(bump * 2.2), size * (1.25 + 0.2 * cos(bump * 2.2)), size * (bump - 3) * 0.28), 0.07 * size, "lime", 5)
        else:
            m.ball((0, size * 0.8, 0), (size * 1.12, size * 0.86, size * 1.12), "gloss:red", 12)
            rosette(m, (0, size * 1.6, 0), 5, size * 0.7, size * 0.3, "leaf", rise=18, curl=50, pieces=2, fold=0)
            m.pipe([(0, size * 1.6, 0), (0.05, size * 1.95, 0.05)], 0.06 * size, "moss", 4)


def _dome(m, x, height, count, is_closed=False):
    """Ribs over the width, an arch each, and hoops that run along them."""
    def arch(share):
        return [Vector((x[0] + (x[1] - x[0]) * share, height * sin(pi * i / 8) ** 0.7 if 0 < i < 8 else 0, -HALF_Z * cos(pi * i / 8))) for i in range(9)]

    arches = [arch(i / count) for i in range(count + 1)]
    for number, points in enumerate(arches):
        m.pipe(points, 0.2 if number in (0, count) and is_closed else 0.13, "ivory", 4)
    for level in (2, 4, 6):
        m.pipe([arches[0][level], arches[-1][level]], 0.08, "ivory", 3)
    for left, right in zip(arches, arches[1:]):
        for level in (2, 6):
            root = left[level].lerp(right[level], m.random.uniform(0.2, 0.7))
            m.face([root, root + Vector((0.5, 0, 0)), root + Vector((0.25, -m.random.uniform(0.4, 1.1), 0))], "ice")


def _edge(m):
    """Glass that nobody gets through, with a kerb and bars, so that everybody sees it."""
    walls = [((-34, -34), (-HALF_Z, HALF_Z), 90)]
    m.solid((-35, -34), (0, 12), (-HALF_Z - 1, HALF_Z + 1))
    for z, yaw in ((-HALF_Z, 0), (HALF_Z, 180)):
        m.solid((-34, 0), (0, 12), (min(z, z * 14 / 13), max(z, z * 14 / 13)))
        for number in range(17):
            x = -33 + number * 2
            m.pipe([(x, 0.4, z), (x, 2.6, z)], 0.04, "ivory", 3)
            if number % 3 == 0:
                m.glint((x + 1, 1.6, z * 0.998), yaw, 1.6, 1.6)
        m.block((-34, 0), (0, 0.5), (z - 0.2, z + 0.2), "ivory", skip="-y")
        m.pipe([(-34, 2.6, z), (0, 2.6, z)], 0.06, "ivory", 4)
    for x, span, _ in walls:
        m.block((x[0] - 0.2, x[0] + 0.2), (0, 0.5), span, "ivory", skip="-y")
        m.pipe([(x[0], 2.6, span[0]), (x[0], 2.6, span[1])], 0.06, "ivory", 4)
        for number in range(13):
            m.pipe([(x[0], 0.4, -12 + number * 2), (x[0], 2.6, -12 + number * 2)], 0.04, "ivory", 3)


def _tree(m):
    """It waits for two apples. Below the bridge its foot is as wide as three people."""
    m.solid((-1.5, 1.5), (0, BRIDGE_Y), (-1.5, 1.5), "Wood")
    m.solid((-0.75, 0.75), (BRIDGE_Y, COURT_HEIGHT), (-0.75, 0.75), "Wood")
    with m.fineness(9):
        m.lathe((0, 0, 0), [(2, 0), (1.5, 0.5), (1.35, BRIDGE_Y)], "walnut", 9, smooth=False)
        m.pipe([(0, BRIDGE_Y - 0.3, 0), (0.1, 5, 0), (-0.2, 7.6, 0.1), (0.1, 9.4, 0)], [0.95, 0.66, 0.55, 0.3], "walnut", 8)
        for yaw, rise in ((20, 6.8), (140, 6.2), (200, 6.8), (320, 6.2)):
            with m.at(yaw=yaw):
                m.pipe([(0, rise - 0.6, 0), (0, rise + 0.6, 1.6), (0, rise + 1.9, 2.7)], [0.3, 0.2, 0.1], "walnut", 5)
                m.ball((0, rise + 2.3, 2.9), (1.8, 1.2, 1.8), "pink", 7, smooth=False)
        m.ball((0, 10, 0), (2.4, 1.5, 2.4), "rose", 8, smooth=False)
    for yaw in (0, 180):
        with m.at(yaw=yaw), m.at((0, 3.9, 0.72), pitch=0):
            m.ball((-0.2, 0.3, 0), (0.09, 0.13, 0.05), "ink", 6)
            m.ball((0.2, 0.3, 0), (0.09, 0.13, 0.05), "ink", 6)
            m.pipe([(-0.2, 0.02, 0.02), (0, -0.07, 0.05), (0.2, 0.02, 0.02)], 0.03, "ink", 4)
    m.lamp("Tree", (0, 5.6, 0), "peach", 9, 1.6)
