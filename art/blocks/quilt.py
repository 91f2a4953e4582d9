"""What lies around Mary's town: her quilt for hills, a blanket for the sky, a torch for the sun, and what else she had in bed."""
from math import atan2, cos, degrees, radians, sin, tau

from mathutils import Vector

from lib.mesh import placement
from lib.shapes import Shapes
from town import hills

from .hidden import tree_of

REPLACED = [f"Vis_Hills{sector + 1}" for sector in range(hills.SECTORS)] + ["Vis_Farms", "Vis_Windmill", "Vis_Viaduct"]
# Patches are so many steps of the hills' net wide.
STEPS, RINGS = 3, range(2, 8)
CLOTHS = ("rose", "cream", "teal", "mustard", "lilac", "navy", "peach", "wine", "mint", "blue")
STITCHED = 5
PUFF = 0.16
# Where the viaduct stands: the height of the ground, its length along the viaduct, and how far it reaches behind and before it.
VALLEY, VALLEY_LENGTH, VALLEY_WIDTH = 4, 112, (-14, 22)
# (foot, height, width, turn, cover), up to the viaduct's rails.
BOOKS = ((4, 5, 21, -2, "navy"), (9, 4.6, 19, 5, "lilac"), (13.6, 3.4, 17, -7, "teal"), (17, 4, 19, 3, "wine"),
         (21, 3.3, 16, -4, "mustard"))
REEL, PENCIL = 4, 48
THREADS = "rose", "teal", "lilac", "mint", "orange"
# The blanket hangs in folds between its highest point and the quilt's edge: shares of its width and height.
BLANKET, PEAK, FOLDS = 225, 165, 20
DRAPE = ((1, 0.02), (0.99, 0.22), (0.92, 0.48), (0.76, 0.72), (0.5, 0.89), (0.22, 0.98), (0, 1))
HOLES = 110
# Where the light comes from: the bearing from +z towards +x, and the height above the horizon. From higher up, the shadows of thin
# boards on walls would have teeth.
TORCH, TORCH_AWAY = (232, 20), 160
LIGHTS = ["Halo_Blanket_01"]


def build(m):
    for name in REPLACED:
        del m.nodes[name]
    for sector in range(hills.SECTORS):
        with m.group(f"Hills{sector + 1}", 999, cell="Outside", shadow=0):
            steps = range(sector * hills.STEPS_A_SECTOR, (sector + 1) * hills.STEPS_A_SECTOR, STEPS)
            for step in steps:
                _bank(m, step)
                for ring in RINGS:
                    _patch(m, step, ring)
    with m.group("Blanket", 999, cell="Outside", shadow=0):
        _blanket(m)
        _torch(m)
    quilt = tree_of([(node.mesh, None) for name, node in m.nodes.items() if name.startswith("Vis_Hills")])
    with m.group("Farms", 999, cell="Outside", shadow=0):
        _bedside(m, quilt)
    with m.group("Viaduct", 999, cell="Outside", shadow=0):
        hills._viaduct(m, _books, lambda m: _reel(m, quilt))


def _corner(step, contour):
    """The hills' net, with a valley for the viaduct: on a slope its piers would seem to hang."""
    corner = hills._corner(step, contour)
    along, _, before = placement(**hills.VIADUCT).inverted() @ corner
    if contour > RINGS[0] and abs(along) < VALLEY_LENGTH / 2 and VALLEY_WIDTH[0] < before < VALLEY_WIDTH[1]:
        corner.y = VALLEY
    return corner


def _bank(m, step):
    """The edge of the town's base, which is card, and a first soft fold up to the straight edge of the patches."""
    start, end = (_corner(corner, RINGS[0]) for corner in (step, step + STEPS))
    for near in range(STEPS):
        rows = [[_corner(step + near + dx, contour) for dx in (0, 1)] for contour in (0, 1)]
        rows.append([start.lerp(end, (near + dx) / STEPS) for dx in (0, 1)])
        for (a, b), (d, c), paint in zip(rows, rows[1:], ("pine", "cloth:cream")):
            m.face([a, b, c, d], paint, _inward(a))


def _inward(point):
    return hills.MIDDLE + Vector((0, 400, 0)) - point


def _patch(m, step, ring):
    """A cushion with a hem, and with long stitches where one can see them."""
    a, b, c, d = (_corner(*corner) for corner in ((step, ring), (step + STEPS, ring), (step + STEPS, ring + 1), (step, ring + 1)))
    cloth, up = CLOTHS[(step // STEPS * 3 + ring * 7) % len(CLOTHS)], _inward(a)
    middle = (a + b + c + d) / 4
    puff = Vector((0, PUFF * (a - c).length * 0.4, 0))
    rim = [corner.lerp(middle, 0.06) for corner in (a, b, c, d)]
    top = [corner.lerp(middle, 0.3) + puff for corner in (a, b, c, d)]
    for outer, inner in (((a, b, c, d), rim), (rim, top)):
        for side in range(4):
            m.face([outer[side - 1], outer[side], inner[side], inner[side - 1]], f"cloth:{cloth}", up)
    m.face(top, f"cloth:{cloth}", up)
    if ring < STITCHED:
        thread = "white" if cloth not in ("cream", "mint", "peach") else "wine"
        for start, end in zip(rim, rim[1:] + rim[:1]):
            count = max(2, round((end - start).length / 2.4))
            for stitch in range(count):
                near, far = start.lerp(end, (stitch + 0.2) / count), start.lerp(end, (stitch + 0.75) / count)
                lift, width = (top[0] - rim[0]).normalized() * 0.05 + Vector((0, 0.12, 0)), (middle - near).normalized() * 0.3
                m.face([near + lift, far + lift, far + width + lift * 2, near + width + lift * 2], f"cloth:{thread}", up)


def _hanging(turn, level):
    """A point of the blanket; every second fold hangs inwards."""
    share, height = DRAPE[level]
    sag = 0.93 if round(turn) % 2 and 0 < level < len(DRAPE) - 1 else 1
    angle = turn * tau / FOLDS
    return hills.MIDDLE + Vector((sin(angle) * share * BLANKET * sag, height * PEAK * (sag + 1) / 2, cos(angle) * share * BLANKET * sag))


def _blanket(m):
    for turn in range(FOLDS):
        for low in range(len(DRAPE) - 1):
            corners = [_hanging(turn, low), _hanging(turn + 1, low), _hanging(turn + 1, low + 1), _hanging(turn, low + 1)]
            if low == len(DRAPE) - 2:
                del corners[2]
            paint = ("violet", "dusk", "plum", "dusk")[(turn // 2 + low) % 4]
            m.face(corners, f"cloth:{paint}", hills.MIDDLE + Vector((0, 20, 0)) - corners[0])
    for _ in range(HOLES):
        turn, level = m.random.uniform(0, FOLDS), m.random.uniform(1.2, len(DRAPE) - 1.3)
        _hole(m, turn, level)


def _hole(m, turn, level):
    """The moths were here, and the landing's light shines in."""
    edge = [_hanging(int(turn) + dx, int(level) + dy) for dx, dy in ((0, 0), (1, 0), (1, 1), (0, 1))]
    u, v = turn % 1, level % 1
    place = edge[0].lerp(edge[1], u).lerp(edge[3].lerp(edge[2], u), v)
    way = (hills.MIDDLE + Vector((0, 10, 0)) - place).normalized()
    across, up = way.cross((0, 1, 0)).normalized(), way.cross((0, 1, 0)).cross(way).normalized()
    size, corners = m.random.uniform(0.35, 1.0) ** 2 * 1.5 + 0.3, 6
    rim = [place + way * 5 + (across * cos(i * tau / corners) + up * sin(i * tau / corners)) * size * m.random.uniform(0.7, 1.1)
           for i in range(corners)]
    m.face(rim, m.random.choice(("glow:cream", "glow:flame", "glow:cream", "glow:ice")), way)


def _torch(m):
    """It hangs from the blanket's seam and looks at the town."""
    bearing, height = map(radians, TORCH)
    way = Vector((sin(bearing) * cos(height), sin(height), cos(bearing) * cos(height)))
    body = [(0, -50), (6, -48), (6.5, -18), (10, -12), (11.3, -3), (10.5, 0), (8, -1.5), (0, -1.5)]
    paints = ["cloth:coal", "cloth:coal", "cloth:orange", "cloth:orange", "cloth:orange", "cloth:brass", "glow:flame", "glow:cream"]
    with m.at(way * TORCH_AWAY, TORCH[0] + 180, 68, scale=1.35):
        Shapes.lathe(m.flat, (0, 0, 0), body, paints, 16, False, pitch=90)
    m.halo(way * (TORCH_AWAY - 4), "flame", 75)


def _books(m, place):
    """What an end of the viaduct rests on."""
    for y, height, width, yaw, cover in BOOKS:
        with m.at((place, y, -3), yaw):
            Shapes.box(m.flat, (0, 0, 0), (width, height, 12), f"cloth:{cover}", skip="-y")
            for x in (-0.38, 0.38):
                Shapes.box(m.flat, (x * width, 0, 6), (0.7, height, 0.2), "cloth:sand", skip="-y -z")


def _ground(m, quilt, half):
    """The quilt's lowest height, seen from the frame's origin, under something so wide."""
    corners = (m.origin + Vector((x, 0, z)) for x in (-half, half) for z in (-half, half))
    return min(quilt.ray_cast(Vector((x, 200, z)), Vector((0, -1, 0)))[0].y for x, _, z in corners) - m.origin.y


def _reel(m, quilt):
    """One stands under each pier."""
    ground = _ground(m, quilt, 2)
    reel = [(0, -0.3), (2.3, -0.3), (2.3, 0.5), (1.5, 0.8), (1.5, REEL - 0.8), (2.3, REEL - 0.5), (2.3, REEL), (0, REEL)]
    paints = [f"cloth:{paint}" for paint in ("oak", "oak", "sand", m.random.choice(THREADS), "sand", "oak", "sand")]
    Shapes.lathe(m.flat, (0, ground, 0), reel, paints, 12, False)


def _bedside(m, quilt):
    """Things of their real size, which is enormous. They sink into the quilt, or they would seem to hang before it."""
    shapes = m.flat
    with hills._facing_town(m, hills._surface(31, 5.2)), m.at((20, 0, 0), 280):
        heights = []
        for along in (0, PENCIL):
            with m.at((0, 0, along)):
                heights.append(_ground(m, quilt, 2))
        rise = degrees(atan2(heights[1] - heights[0], PENCIL))
        pencil = [(0, -7), (1.1, -4.6), (3.2, 0), (3.2, 44), (3.4, 44), (3.4, 48), (3, 48), (3, 53), (0, 54)]
        paints = ["ink", "sand", "orange", "silver", "silver", "silver", "rose", "rose"]
        Shapes.lathe(shapes, (0, heights[0] + 2, 0), pencil, [f"cloth:{paint}" for paint in paints], 6, False, pitch=90 - rise)
    with hills._facing_town(m, hills._surface(9, 5.2)), m.at((0, 9, 0)):
        roll = [(5.5, -4), (11, -4), (11, 4), (5.5, 4), (5.5, -4)]
        Shapes.lathe(shapes, (0, 0, 0), roll, ["cloth:oak", "cloth:pine", "cloth:sand", "cloth:oak"], 18, False, pitch=90)
    with hills._facing_town(m, hills._surface(22, 5.6)), m.at((0, _ground(m, quilt, 9) - 2, 0)):
        mug = [(8, 0), (9, 1), (9.5, 20), (8.7, 20), (8.3, 16), (0, 16)]
        Shapes.lathe(shapes, (0, 0, 0), mug, [*["cloth:white"] * 4, "cloth:walnut"], 16, False)
        Shapes.pipe(shapes, [(9, 16, 0), (15, 15, 0), (15, 6, 0), (8.8, 4.5, 0)], 1.1, "cloth:white", 6, 3)
        with m.at((0, 10, 9.6)):
            m.text((0, 0, 0), "MARY", 5, "cloth:wine")


def behind_window(m, width, height):
    """The blanket, the quilt and the next houses, painted for whoever looks out."""
    columns = max(2, round(width / 0.45))
    half = width / columns / 2
    for column in range(columns):
        with m.at((half * (2 * column + 1) - width / 2, 0, 0)):
            for row, paint in enumerate(("dusk", "coal") if column % 2 else ("coal", "dusk")):
                m.prism((0, height * row / 2, 0.03), [(-half, 0), (half, 0), (half, height / 2), (-half, height / 2)], 0, f"glow:{paint}")
            for z, top, paints in ((0.036, 0.62, ("wine", "deep", "rust")), (0.04, 0.42, ("navy", "plum", "forest"))):
                cushion = [(-half, 0), (half, 0), (half, top - 0.1), (half * 0.7, top), (-half * 0.7, top), (-half, top - 0.1)]
                m.prism((0, 0, z), cushion, 0, f"glow:{paints[column % 3]}")
            wall, eaves = half * 0.7, (0.2, 0.14, 0.24)[column % 3]
            gable = [(wall * share, eaves + y) for share, y in ((1, 0.05), (0.6, 0.05), (0.6, 0.1), (0.25, 0.1), (0.25, 0.15))]
            m.prism((0, 0, 0.046), [(-wall, 0), (wall, 0), *gable, *((-x, y) for x, y in reversed(gable))], 0,
                    ("glow:walnut", "glow:earth")[column % 2])
            for x in (-0.45, 0.45):
                m.prism((x * wall, eaves * 0.45, 0.05), [(-0.025, 0), (0.025, 0), (0.025, 0.06), (-0.025, 0.06)], 0, "glow:amber")
