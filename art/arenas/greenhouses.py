"""Two Greenhouses: the tomatoes and the cucumbers have both ordered an apple, and will plant a tree for whoever brings two."""
from itertools import product
from math import cos, pi, sin

from mathutils import Vector

from mars import kit, plants
from mars.plants import leaf, rosette
from town.props import garland

from . import halves
from .halves import SEAM, pane, plate

HOUSE_X, MIDDLE_X, HALF_Z = (-34, -14), (-14, 0), 13
HOUSE_HEIGHT, COURT_HEIGHT = 10, 12
BRIDGE_Y, BRIDGE_Z = 2.5, (3, 6)
DOOR_HEIGHT = 2.6
# What one hides behind: (x range, z range, what stands there).
COVERS = (((-11.5, -10), (-7.4, -4.4), "bush"), ((-11.5, -10), (-1.5, 1.5), "tank"), ((-11.5, -10), (9.7, 12.3), "bush"),
          ((-4.5, -3), (7.5, 10.5), "crates"), ((-18.5, -17), (-6.4, -3.4), "crates"), ((-18, -16.5), (-1.5, 1), "bush"))
FRUIT = (((-23, -11.7), 1.1), ((-22, 11.5), 1.3), ((-32.8, -4), 0.9), ((-32.8, 4), 1))
LETTER_WIDTH = 4.4
# Beyond the glass: rows to be picked, and what has outgrown its row.
ROWS = 16, 19.4
GIANTS = ((-30, -23, 5.5), (-20.5, -24, 4.2), (-8, -22.5, 6), (-29, 24, 4.6), (-17, 22.5, 6), (-5, 25, 4.4))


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
        _ramp(m, side)
        _emblem(m, side, (-15.05, 7.5, 0), 270, 1.25)
    with side.group(m, "Court", grid=1.8):
        m.floor(MIDDLE_X, 0, (-HALF_Z, HALF_Z), "cobbles:lilac", solid="Stone")
        kit.disc(m, 0, 0, (5.6, 6.1), side.cloth, 0.014, 14, (180, 360))
        _petals(m, side)
        _hedge(m, side)
        _emblem(m, side, (-12.95, 7.5, 0), 90, 1.7)
        _bridge(m, side)
        for x, z, kind in COVERS:
            _cover(m, side, x, z, {"bush": _bush, "tank": _tank, "crates": _crates}[kind])
        _frost(m, side)
    with side.group(m, "Words", grid=99, reach=34):
        _words(m, side)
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
    with side.group(m, "Field", grid=99, fill=(0.16, 0.07, 0.08)):
        _field(m, side)
        _water_tower(m, side)
    with side.group(m, "Lamps", grid=9):
        _hangings(m, side)
        for number, (x, z, yaw) in enumerate(((-32.8, 9, 120), (-32.8, -9, 60), (-20.5, -11.8, 20), (-15.4, 11.8, 200), (-9, -11.8, 0), (-8, 11.9, 180))):
            kit.lamp_bud(m, x, z, yaw, lamp=f"{side.name}{number}" if number in (0, 2, 4) else None)
        for z, yaw in ((11.8, 215), (-11.8, 325)):
            with m.at((-26, 0, z), scale=1.6):
                kit.sign(m, 0, 0, yaw, side.pick("CUCUMBERS", "TOMATOES"), 0.26)
            m.glow((-15, 3, z * 0.72), "amber", 6, 2)
    # Whoever comes in runs out from behind the wall of leaves, where nobody can wait for him unseen, and has a door before him.
    halves.chalk(m, side, [(-26.6, 9.4, 92), (-26.6, -9.4, 88), (-20.4, 9, 91), (-20.4, -9, 89)])
    halves.anchors(
        m, side, (-32, 0, 0, 0), halves.in_one_lane(side, [(-31.7, 0, 6.7, 40), (-31.7, 0, -6.7, 140), (-33, 0, 5.7, 40), (-33, 0, -5.7, 140)]), (-25, 0, -2),
        ((-29, -21), (-6, 2)), [(-17.5, 0, 11.5), (-1.6, BRIDGE_Y, 0), (-8, 0, -12), (-8, 0, 4.5)])
    for name, x, y, z, yaw in (("House", -31, 0, 10, 100), ("Corner", -27, 0, -11, 65), ("Bridge", -15.5, BRIDGE_Y, 4.5, 90),
                               ("Door", -12.8, 0, -11.5, 60), ("Tree", 0, BRIDGE_Y, 4.5, 120)):
        m.view(f"{name}{side.letter}", (x, y, z), yaw)


def _leaf_wall(m, side):
    """A bed that stands on its edge, which saves room. It hides who has just arrived."""
    m.solid((-30, -29), (0, 3), (-7, 7), "Grass")
    m.block((-30, -29), (0, 2.75), (-7, 7), f"turf:{side.pick('wine', 'navy')}", skip="-y")
    paints = side.pick(("wine", "plum", "rust", "coral"), ("blue", "navy", "steel", "sky"))
    for face, row, column in product((-1, 1), range(4), range(13)):
        place = (-29.5 + face * (0.52 + row * 0.015 + column % 2 * 0.03), 0.95 + row * 0.68, -6.5 + column * 1.06 + row % 2 * 0.4)
        if face < 0 and abs(place[2]) < LETTER_WIDTH / 2 + 0.2:
            continue
        leaf(m, place, 1.2, 1.1, m.random.choice(paints), 90 * face, rise=-62, curl=22, pieces=2, fold=0)
        if (column + row * 2) % 7 == 3:
            _small_fruit(m, side, (place[0] + face * 0.16, place[1] - 0.3, place[2] + 0.5), 0.2)
    for z, yaw in ((-7.02, 180), (7.02, 0)):
        for row, column in product(range(6), range(3)):
            place = (-29.88 + column * 0.32 + row % 2 * 0.12, 0.62 + row * 0.45, z + (0.012 * row + 0.03 * (column % 2)) * (1 if z > 0 else -1))
            leaf(m, place, 0.66, 0.5, m.random.choice(paints), yaw, rise=-65, curl=20, pieces=2, fold=0)


def _small_fruit(m, side, middle, size):
    if side.twin:
        m.ball(middle, (size * 0.7, size * 1.5, size * 0.7), "gloss:leaf", 5)
    else:
        m.ball(middle, size, "gloss:red", 6)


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


def _ramp(m, side):
    with m.at((-24, 0, sum(BRIDGE_Z) / 2), 90):
        m.ramp((0, 0, 0), 0, 3, BRIDGE_Y, 8, "planks:pine", "Wood")
        for x in (-1.5 - SEAM, 1.5 + SEAM):
            m.face([(x, 0, 0), (x, 0, 8), (x, BRIDGE_Y, 8)], f"boards:{side.walls}", (x, 0, 0))
        for step in range(1, 5):
            m.solid((-1.5, 1.5), (0, BRIDGE_Y * step / 5 - 0.1), (8 * step / 5, 8 * (step + 1) / 5), "Wood")
    # The end of the way up is solid too, as far as the hedge.
    m.block((-16, -14), (0, BRIDGE_Y), BRIDGE_Z, f"boards:{side.walls}", skip="-y +y", solid="Wood")
    m.floor((-16, -14), BRIDGE_Y, BRIDGE_Z, "planks:pine")


def _deck(m, x, z):
    m.block(x, (BRIDGE_Y - 0.25, BRIDGE_Y), z, "ivory", skip="+y -y", solid="Wood")
    m.ceiling(x, BRIDGE_Y - 0.25, z, "planks:pine")
    m.floor(x, BRIDGE_Y, z, "planks:pine")


def _bridge(m, side):
    _deck(m, (-14, -2.5), BRIDGE_Z)
    _deck(m, (-2.5, 0), (-6, 6))
    with m.fineness(9):
        for x in (-12.6, -7.4):
            for z in BRIDGE_Z:
                m.pipe([(x, 0, z), (x + 0.2, 1.2, z), (x, BRIDGE_Y - 0.2, z)], [0.16, 0.1, 0.16], "verdigris", 5)
        m.block((-6, -4.75), (BRIDGE_Y, BRIDGE_Y + 1.25), (3, 4.25), "planks:oak", bevel=0.05, skip="-y", solid="Wood")
        for low in (0.03, 1.07):
            m.block((-6.03, -4.72), (BRIDGE_Y + low, BRIDGE_Y + low + 0.16), (2.97, 4.28), side.cloth, skip="-y +y")


def _cover(m, side, x, z, draw):
    """As high as a man and as wide as its box."""
    m.solid(x, (0, 2.5), z, "Grass")
    with m.at(((x[0] + x[1]) / 2, 0, (z[0] + z[1]) / 2)), m.fineness(9):
        draw(m, side, x[1] - x[0], z[1] - z[0])


def _bush(m, side, width, depth):
    """Clipped to a box, as the gardeners had seen it done on a photograph."""
    m.box((0, 0, 0), (width, 0.55, depth), "planks:pine", bevel=0.06, skip="-y")
    m.box((0, 0.5, 0), (width - 0.16, 1.94, depth - 0.16), f"turf:{side.pick('wine', 'blue')}", bevel=0.2, skip="-y")
    paints = side.pick(("wine", "plum", "coral"), ("blue", "navy", "sky"))
    for yaw, across, along in ((0, width, depth), (90, depth, width), (180, width, depth), (270, depth, width)):
        with m.at(yaw=yaw):
            columns = round(across / 0.72)
            for row, column in product(range(3), range(columns)):
                place = (across * ((column + 0.5 + row % 2 * 0.25) / columns - 0.5) * 0.86, 1.2 + row * 0.56, along / 2 - 0.1 + row * 0.01 + column % 2 * 0.035)
                leaf(m, place, 0.72, 0.8, paints[(row + column) % 3], 0, rise=-66, curl=20, pieces=2, fold=0)
            for number in range(columns - 1):
                _small_fruit(m, side, (across * ((number + 1) / columns - 0.5), 1 + number * 7 % 3 * 0.45, along / 2 + 0.02), 0.17)


def _crates(m, side, width, depth):
    """The harvest, two boxes high. It says what it thinks of the neighbours'."""
    for low, paint in ((0, "pine"), (1.1, "oak")):
        m.box((0, low, 0), (width - 0.03, 1.06, depth - 0.03), f"planks:{paint}", skip="-y")
        for x, z in product((-1, 1), repeat=2):
            m.box((x * (width / 2 - 0.08), low, z * (depth / 2 - 0.08)), (0.2, 1.1, 0.2), side.trim, skip="-y")
    for place in range(5):
        _small_fruit(m, side, (m.random.uniform(-0.3, 0.3) * width, 2.26, ((place + 0.5) / 5 - 0.5) * depth * 0.86), 0.24)
    with m.detail(26):
        for yaw in (90, 270):
            m.text((width / 2 * (1 if yaw == 90 else -1) * 1.01, 1.62, 0), side.pick("RIPE", "FRESH"), 0.62, "cream", yaw=yaw)


def _tank(m, side, width, depth):
    """For rain. They have read about it."""
    m.box((0, 0, 0), (width, 0.3, depth), "walnut", bevel=0.05, skip="-y")
    m.box((0, 0.28, 0), (width - 0.06, 2.2, depth - 0.06), "gloss:verdigris", bevel=0.3, skip="-y")
    for y in (0.75, 1.95):
        m.block((-width / 2, width / 2), (y, y + 0.12), (-depth / 2, depth / 2), "brass", bevel=0.05, skip="-y +y")
    for yaw in (90, 270):
        with m.at(yaw=yaw), m.at((0, 0, width / 2)):
            m.pipe([(0.9, 0.5, -0.02), (0.9, 0.5, 0.2), (0.9, 0.3, 0.24)], 0.07, "brass", 5)
            with m.detail(26):
                m.text((0, 1.42, 0.01), "RAIN\n(ordered)", 0.42, "cream")


def _face(m, size, ink="ink"):
    """Everything that grows here has one, and is content."""
    for x in (-0.2, 0.2):
        m.ball((x * size, 0.3 * size, 0), (0.09 * size, 0.13 * size, 0.05 * size), ink, 6)
    m.pipe([(-0.2 * size, 0.02 * size, 0.02), (0, -0.07 * size, 0.05), (0.2 * size, 0.02 * size, 0.02)], 0.03 * size, ink, 4)


def _emblem(m, side, middle, yaw, size):
    """Whose house it is, for everybody who comes from the other one. It hangs higher than anybody jumps."""
    with m.at(middle, yaw), m.fineness(9):
        m.lathe((0, 0, -0.54), [(size * 1.36, 0), (size * 1.28, 0.6), (0, 0.6)], ["ivory", side.pick("peach", "ice")], 12, pitch=90)
        for angle in range(0, 360, 45):
            m.lathe((size * 1.3 * sin(angle * pi / 180), size * 1.3 * cos(angle * pi / 180), 0.05), [(0.14, 0), (0, 0.2)], "glow:amber", 5, pitch=90)
        if side.twin:
            m.ball((0, 0, 0.1), (size * 0.52, size * 1.04, size * 0.42), "gloss:leaf", 10, roll=-24)
            for bump in range(6):
                along = (bump - 2.5) * 0.3 * size
                m.ball((along * 0.42 + (0.3 if bump % 2 else -0.3) * size, along * 0.95, 0.1 + size * 0.3), 0.08 * size, "lime", 5)
        else:
            m.ball((0, -0.08 * size, 0.1), (size * 0.96, size * 0.8, size * 0.5), "gloss:red", 12)
            for angle in range(-80, 81, 40):
                leaf(m, (0, size * 0.64, 0.15 + size * 0.2), size * 0.56, size * 0.24, "leaf", 0, rise=20, curl=50, pieces=2, fold=0) if not angle else \
                    leaf(m, (0, size * 0.66, 0.12), size * 0.6, size * 0.26, "leaf", angle, rise=14, curl=46, pieces=2, fold=0)
            m.pipe([(0, size * 0.6, 0.1), (0.06, size * 0.94, 0.1)], 0.07 * size, "moss", 4)
        with m.at((0, -0.12 * size, 0.1 + size * side.pick(0.5, 0.42))):
            _face(m, size * side.pick(1.1, 0.8))
        m.glow((0, 0, 2.2), "peach", 6.5, 1.7)


def _petals(m, side):
    """The square's pavement is a flower, and the tree its middle."""
    for angle in range(195, 360, 30):
        way = Vector((sin(angle * pi / 180), 0, cos(angle * pi / 180)))
        across = Vector((way.z, 0, -way.x))
        points = [way * along + across * wide + Vector((0, 0.013, 0)) for along, wide in
                  ((2.1, 0), (3.1, 0.62), (4.4, 0.78), (5.3, 0.34), (5.3, -0.34), (4.4, -0.78), (3.1, -0.62))]
        m.face(points, f"cobbles:{side.pick('pink', 'ice')}", (0, 1, 0))


def _words(m, side):
    """The garden writes to itself, and is polite about it."""
    with m.at((-30.06, 1.75, 0), 270):
        m.box((0, -0.85, 0), (LETTER_WIDTH, 1.7, 0.1), f"planks:{side.trim}", bevel=0.03, skip="-z")
        m.text((0, 0, 0.07), side.pick("DEAR TOMATO,\nplease fetch an apple.\nRunning is polite.", "DEAR CUCUMBER,\nplease fetch an apple.\nStay cool. But run."), 0.4, "glow:ivory")
    for z in (-8.5, 8.5):
        m.block((-13.6, -13.2), (2.86, 3.56), (z - 2.1, z + 2.1), f"planks:{side.trim}", skip="-x")
        m.text((-13.18, 3.2, z), side.pick("TOMATOES", "CUCUMBERS"), 0.6, "glow:ivory", yaw=90)
    with m.at((-1.9, BRIDGE_Y, -5.3)):
        kit.sign(m, 0, 0, 200, "1 TREE ordered\n2 APPLES missing", 0.2)


def _field(m, side):
    """The glass keeps the wind out. What grows outside is proud of it."""
    for z, way in product(ROWS, (-1, 1)):
        m.box((-17, -0.05, z * way), (32, 0.4, 1.7), "turf:plum", taper=(1, 0.55), skip="-y")
        for number in range(8):
            x = -31.5 + number * 4 + m.random.uniform(-0.5, 0.5)
            with m.at((x, 0.3, z * way), m.random.uniform(0, 360)):
                m.pipe([(0, 0, 0), (0.05, 1.9, 0)], 0.05, "pine", 3)
                for y in (0.1, 0.85):
                    rosette(m, (0, y, 0), 4, 0.95, 0.5, side.pick("moss", "teal"), rise=38, curl=45, pieces=2, fold=0)
                _small_fruit(m, side, (0.3, 1, 0.22), 0.3)
    for number, (x, z, size) in enumerate(GIANTS):
        plants.plant(m, plants.LUSH[(number * 4 + 2) % len(plants.LUSH)], (x, -0.05, z), size)
    for x, z in ((-24, 29), (-11, -30)):
        m.lathe((x, -0.05, z), [(3, 0), (2.8, 1.3), (1.7, 2.5), (0, 3)], "glow:peach", 8)
        m.ring((x, 0.1, z), 3.05, 0.16, "ivory", 8, 4)
        for yaw in (0, 60, 120):
            with m.at((x, 0, z), yaw):
                m.pipe([(-3, 0, 0), (-2.85, 1.35, 0), (-1.75, 2.58, 0), (0, 3.1, 0), (1.75, 2.58, 0), (2.85, 1.35, 0), (3, 0, 0)], 0.09, "ivory", 3)
        m.halo((x, 1.6, z), "peach", 9)


def _water_tower(m, side):
    """Behind each house, so that one knows from afar where home is."""
    with m.at((-52, 0, 6), 90):
        for x, z in product((-2.6, 2.6), repeat=2):
            m.pipe([(x * 1.25, 0, z * 1.25), (x * 0.8, 9.5, z * 0.8)], 0.32, "ivory", 5)
        for y in (3.2, 6.6):
            m.ring((0, y, 0), 3.9 - y * 0.13, 0.14, "verdigris", 8, 3)
        with m.at((0, 13.2, 0)):
            if side.twin:
                m.ball((0, 1, 0), (3, 5.4, 3), "gloss:leaf", 12)
                for bump in range(9):
                    m.ball((2.7 * sin(bump * 2.2), 3.6 - bump * 0.7, 2.7 * cos(bump * 2.2)), 0.3, "lime", 5)
            else:
                m.ball((0, 0, 0), (5, 4.2, 5), "gloss:red", 14)
                rosette(m, (0, 4, 0), 6, 3.6, 1.5, "leaf", rise=16, curl=46, pieces=2, fold=0)
                m.pipe([(0, 3.8, 0), (0.3, 5.9, 0.2)], 0.3, "moss", 5)
            with m.at((0, 0, side.pick(4.95, 3))):
                _face(m, side.pick(4.4, 3.4))
        m.halo((0, 9, 5.4), side.pick("coral", "sky"), 8)


def _hangings(m, side):
    """What has no room on the ground hangs from the ribs and hoops."""
    for x, top in ((-30.5, 7.8), (-17, 7.8), (-7.5, 9.35)):
        for z in (-9.19, 9.19):
            y = top - 2.5
            m.pipe([(x, top, z), (x, y, z)], 0.025, "ivory", 3)
            m.lathe((x, y - 0.5, z), [(0.2, 0), (0.52, 0.2), (0.6, 0.55), (0, 0.5)], "walnut", 7)
            rosette(m, (x, y, z), 7, 1.15, 0.5, side.pick("coral", "turquoise"), rise=35, curl=95, pieces=3, fold=0)
            for turn in range(3):
                _small_fruit(m, side, (x + 0.62 * sin(turn * 2.1), y - 0.5 - turn * 0.16, z + 0.62 * cos(turn * 2.1)), 0.17)
    lights = ("amber", "peach", side.pick("coral", "sky"))
    for way in (-1, 1):
        garland(m, [(-14.3, 5.4, 11 * way), (-19.7, 7.7, 9.1 * way), (-25.4, 5, 11.9 * way), (-31.1, 7.7, 9.1 * way)], lights)
        garland(m, [(-13.3, 6, 10.6 * way), (-7, 6, 11.9 * way), (0, 9.3, 9.1 * way)], lights)
        for x, z in ((-21, 9), (-7, 10.5)):
            m.glow((x, 4.6, z * way), "amber", 8, 1.3, shaded=True)
    m.pipe([(-25.4, 9.8, -2), (-25.4, 7, -2)], 0.05, "verdigris", 4)
    kit.bud(m, (-25.4, 7, -2), 2.6, 10)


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
        with m.fineness(0.8):
            m.pipe([(0, BRIDGE_Y - 0.3, 0), (0.1, 5, 0), (-0.2, 7.6, 0.1), (0.1, 9.4, 0)], [0.95, 0.7, 0.55, 0.3], "walnut", 9)
        for yaw in range(15, 360, 60):
            with m.at(yaw=yaw):
                m.pipe([(0, 0.5, 1.3), (0.2, 0.16, 2.2), (-0.1, -0.05, 3.3)], [0.4, 0.22, 0.08], "walnut", 5)
        for yaw, rise, reach in ((20, 6.8, 3), (85, 7.3, 3.4), (140, 6.2, 3), (200, 6.8, 3), (265, 7.3, 3.4), (320, 6.2, 3)):
            with m.at(yaw=yaw):
                m.pipe([(0, rise - 0.6, 0), (0, rise + 0.6, 1.6), (0, rise + 1.7, reach - 0.2)], [0.3, 0.2, 0.1], "walnut", 5)
                _blossom(m, (0, rise + 2.1, reach), 2.1, yaw)
                m.pipe([(0, rise + 1.7, reach + 0.3), (0, rise + 0.4, reach + 0.3)], 0.03, "plum", 3)
                kit.bud(m, (0, rise + 0.4, reach + 0.3), 1, 6)
        _blossom(m, (0, 10.2, 0), 2.9, 0)
    for yaw in (0, 180):
        with m.at(yaw=yaw), m.at((0, 3.9, 0.78)):
            _face(m, 1.25)
            for x in (-0.42, 0.42):
                m.ball((x, 0.1, -0.12), (0.13, 0.08, 0.05), "coral", 5)
    kit.scarf(m, (0.02, 3.35, 0), 0.86, 35)
    m.lamp("Tree", (0, 5.6, 0), "peach", 9, 1.6)
    m.nodes["Lamp_Tree"].extras["halo"] = 0


def _blossom(m, middle, radius, turn):
    m.lathe(middle, [(0, -0.3), (0.8, -0.42), (1, -0.12), (0.82, 0.32), (0.45, 0.6), (0, 0.68)], ["wine", "rose", "coral", "pink", "pink"], 9, scale=radius,
            yaw=turn)
    for angle in range(0, 360, 45):
        place = kit.around(middle[0], middle[2], radius * 0.9, angle + turn, middle[1] - radius * 0.15)
        leaf(m, place, 1.1, 0.66, ("coral", "pink")[angle % 2], angle + turn, -25, 55, 2, fold=0)
