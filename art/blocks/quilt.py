"""What lies around Mary's town: her quilt for hills, a blanket for the sky, a torch for the sun, and what else she had in bed."""
from math import cos, radians, sin, tau

from mathutils import Vector

from lib.shapes import Shapes
from town import hills


REPLACED = [f"Vis_Hills{sector + 1}" for sector in range(hills.SECTORS)] + ["Vis_Farms", "Vis_Windmill"]
# Patches are so many steps of the hills' net wide.
STEPS, RINGS = 3, range(2, 8)
CLOTHS = ("rose", "cream", "teal", "mustard", "lilac", "navy", "peach", "wine", "mint", "blue")
STITCHED = 5
PUFF = 0.16
# The blanket hangs in folds between its highest point and the quilt's edge: shares of its width and height.
BLANKET, PEAK, FOLDS = 225, 165, 20
DRAPE = ((1, 0.02), (0.99, 0.22), (0.92, 0.48), (0.76, 0.72), (0.5, 0.89), (0.22, 0.98), (0, 1))
HOLES = 110
# Where the light comes from: the bearing from +z towards +x, and the height above the horizon.
TORCH, TORCH_AWAY = (232, 40), 160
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
    with m.group("Farms", 999, cell="Outside", shadow=0):
        _bedside(m)


def _bank(m, step):
    """The edge of the town's base, which is card, and a first soft fold."""
    for near in range(step, step + STEPS):
        for inner, cloth in ((0, "pine"), (1, "cloth:cream")):
            corners = [hills._corner(near + dx, inner + dy) for dx, dy in ((0, 0), (1, 0), (1, 1), (0, 1))]
            m.face(corners, cloth, _inward(corners[0]))


def _inward(point):
    return hills.MIDDLE + Vector((0, 400, 0)) - point


def _patch(m, step, ring):
    """A cushion with a hem, and with long stitches where one can see them."""
    a, b, c, d = (hills._corner(*corner) for corner in ((step, ring), (step + STEPS, ring), (step + STEPS, ring + 1), (step, ring + 1)))
    cloth, up = CLOTHS[(step // STEPS * 3 + ring * 7) % len(CLOTHS)], _inward(a)
    middle = (a + b + c + d) / 4
    puff = Vector((0, PUFF * (a - c).length * 0.4, 0))
    rim = [corner.lerp(middle, 0.06) for corner in (a, b, c, d)]
    top = [corner.lerp(middle, 0.3) + puff for corner in (a, b, c, d)]
    for outer, inner, paint in (((a, b, c, d), rim, "cream"), (rim, top, cloth)):
        for side in range(4):
            m.face([outer[side - 1], outer[side], inner[side], inner[side - 1]], f"cloth:{paint}", up)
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
    with m.at(way * TORCH_AWAY, TORCH[0] + 180, TORCH[1] + 28, scale=1.35):
        Shapes.lathe(m.flat, (0, 0, 0), body, paints, 16, False, pitch=90)
    m.halo(way * (TORCH_AWAY - 4), "flame", 75)


def _bedside(m):
    """Things of their real size, which is enormous."""
    shapes = m.flat
    with hills._facing_town(m, hills._surface(31, 5.2) + Vector((0, 5, 0))), m.at((20, 0, 0), 280):
        pencil = [(0, -7), (1.1, -4.6), (3.2, 0), (3.2, 44), (3.4, 44), (3.4, 48), (3, 48), (3, 53), (0, 54)]
        paints = ["ink", "sand", "orange", "silver", "silver", "silver", "rose", "rose"]
        Shapes.lathe(shapes, (0, 0, 0), pencil, [f"cloth:{paint}" for paint in paints], 6, False, pitch=90)
    with hills._facing_town(m, hills._surface(9, 5.2)), m.at((0, 9, 0)):
        roll = [(5.5, -4), (11, -4), (11, 4), (5.5, 4), (5.5, -4)]
        Shapes.lathe(shapes, (0, 0, 0), roll, ["cloth:oak", "cloth:pine", "cloth:sand", "cloth:oak"], 18, False, pitch=90)
    with hills._facing_town(m, hills._surface(22, 5.6) + Vector((0, -2, 0))):
        mug = [(8, 0), (9, 1), (9.5, 20), (8.7, 20), (8.3, 16), (0, 16)]
        Shapes.lathe(shapes, (0, 0, 0), mug, [*["cloth:white"] * 4, "cloth:walnut"], 16, False)
        Shapes.pipe(shapes, [(9, 16, 0), (15, 15, 0), (15, 6, 0), (8.8, 4.5, 0)], 1.1, "cloth:white", 6, 3)
        with m.at((0, 10, 9.6)):
            m.text((0, 0, 0), "MARY", 5, "cloth:wine")
