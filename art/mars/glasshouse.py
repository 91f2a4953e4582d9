"""Domes, walls and doors. Glass has no pane: ribs and bars show it, the frost along them, and glints."""
from math import atan2, degrees, hypot

from mathutils import Vector

from lib.building import remainder

from .kit import around
from .plan import DOMES, DOOR_FRAME, DOOR_MIDDLE, DOOR_RADIUS, DOORS, HUB, SKYWALK_X, SKYWALK_Y, SKYWALK_Z
from .plants import leaf

UP = Vector((0, 1, 0))
# A rib from the ground up: (share of the way still to go to the eye, share of the height, how round the plan has become).
RIB = ((1, 0, 0), (1.012, 0.25, 0), (0.99, 0.48, 0.05), (0.92, 0.68, 0.25), (0.77, 0.83, 0.55), (0.53, 0.925, 0.85), (0.25, 0.975, 1),
       (0, 1, 1))
HOOPS = 2, 4
BARS = 2.3
KERB = ((-0.3, 0), (-0.22, 0.42), (0, 0.56), (0.22, 0.42), (0.3, 0))


def build(m):
    for dome in DOMES:
        with m.group("Domes", grid=99, fill=(0.1, 0.13, 0.18)):
            _dome(m, dome)
    for name, (x, z, yaw) in DOORS.items():
        with m.group("Doors", grid=99), m.at((x, 0, z), yaw):
            _door(m, name)


def frost(m):
    """It is apart from the rest, because it melts in the end."""
    return m.group("Frost", grid=99, fill=(0.25, 0.3, 0.4), shadow=0)


def wall(m, a, b, height, girth=1):
    """A kerb with frost ferns on it, under collision up to the roof. It leaves out the doors and the Skywalk that it meets.

    Where two meet in line, give them different girths, or they flicker.
    """
    length = (b - a).length
    way = (b - a) / length
    doors = sorted(along for x, z, _ in DOORS.values() if (along := _along(a, way, length, x, z)) is not None)
    openings = [((at - DOOR_RADIUS + 0.15, at + DOOR_RADIUS - 0.15), (0, 2.6)) for at in doors]
    if SKYWALK_X[0] < a.x < SKYWALK_X[1] and height > SKYWALK_Y and (at := _along(a, way, length, a.x, sum(SKYWALK_Z) / 2)):
        openings.append(((at - 1, at + 1), (SKYWALK_Y - 0.2, SKYWALK_Y + 2.6)))
    with m.at(a, degrees(atan2(way.x, way.z))):
        from_ends = [0, *(edge for at in doors for edge in (at - DOOR_FRAME + 0.3, at + DOOR_FRAME - 0.3)), length]
        for start, end in zip(from_ends[::2], from_ends[1::2]):
            if end > start:
                _kerb(m, start, end, girth)
        for along, up in remainder((0, length), (0, height), openings):
            m.solid((-0.2, 0.2), up, along, nav=0)


def _along(a, way, length, x, z):
    offset = Vector((x, 0, z)) - a
    return offset.dot(way) if abs(offset.cross(way).y) < 0.1 and 0 < offset.dot(way) < length else None


def _kerb(m, start, end, girth):
    profile = [(x * girth, y * girth) for x, y in KERB]
    pieces = max(1, round((end - start) / 4.5))
    # Only its ends reach into the next wall, round the corner.
    edges = [start - 0.04, *(start + (end - start) * i / pieces for i in range(1, pieces)), end + 0.04]
    for near, far in zip(edges, edges[1:]):
        for (x0, y0), (x1, y1) in zip(profile, profile[1:]):
            normals = [(x, y - 0.2, 0) for x, y in ((x0, y0), (x0, y0), (x1, y1), (x1, y1))]
            m.face([(x0, y0, near), (x0, y0, far), (x1, y1, far), (x1, y1, near)], "ivory",
                   (x0 + x1, y0 + y1 - 0.4, 0), normals)
    # Glazing bars, higher than anybody jumps, so that nobody takes the kerb for a way out.
    panes = max(1, round((end - start) / 1.5))
    for pane in range(panes + 1):
        along = start + (end - start) * pane / panes
        m.pipe([(0, 0.5, along), (0, BARS, along)], 0.035 * girth, "ivory", 3)
    m.pipe([(0, BARS, start), (0, BARS, end)], 0.05 * girth, "ivory", 4)
    for pane in range(panes):
        _pane(m, *(start + (end - start) * (pane + edge) / panes for edge in (0, 1)), girth)
    with frost(m):
        at = start
        while at < end - 0.3:
            width = min(m.random.uniform(0.4, 0.9), end - at)
            height = 0.62 + m.random.random() ** 3 * 0.45
            m.face([(0, 0.5, at), (0, 0.5, at + width), (0, height, at + width * m.random.uniform(0.1, 0.9))], "ice")
            at += width * 0.9


def _pane(m, near, far, girth):
    """Frosted and gleaming up to the eyes, so that nobody runs against it, and clear enough to watch somebody behind it."""
    middle, width = (near + far) / 2, far - near
    with m.group("Glints", grid=99, reach=12, shadow=0):
        for yaw in (90, 270):
            m.glint((0, 1.6, middle), yaw, width, 1.3)
    with frost(m):
        low = m.random.uniform(0.9, 1.2)
        for bar in (near, far):
            high = m.random.uniform(1.7, BARS)
            for side in (-0.03 * girth, 0.03 * girth):
                m.face([(side, 0.5, bar), (side, 0.5, middle), (side, low, middle), (side, high, bar)], "glass:white", (side, 0, 0))
            for edge, reach in ((0.5, m.random.uniform(0.5, 0.9)), (BARS, -m.random.uniform(0.3, 0.6))):
                tip = bar + (middle - bar) * m.random.uniform(0.3, 0.6)
                m.face([(0.01 * girth, edge, bar), (0.01 * girth, edge + reach, bar), (0.01 * girth, edge, tip)], "ice")


def _outline(dome):
    """Clockwise from the north-east corner."""
    (west, east), (south, north) = dome.x, dome.z
    points = []
    for corner, ((x, z), radius) in enumerate(zip(((east, north), (east, south), (west, south), (west, north)), dome.corners)):
        middle = x - radius * (1 if x == east else -1), z - radius * (1 if z == north else -1)
        pieces = 3 if radius > 1 else 1
        points += [around(*middle, radius, 90 * (corner + i / pieces)) for i in range(pieces + 1)]
    return points


def _rib(dome, outline, angle):
    """The rib whose foot lies in that direction from the dome's middle."""
    middle = Vector((sum(dome.x) / 2, 0, sum(dome.z) / 2))
    half_x, half_z = dome.x[1] - middle.x, dome.z[1] - middle.z
    out = around(0, 0, 1, angle)
    oval = Vector((out.x * half_x, 0, out.z * half_z))
    foot = middle + oval * min((a - middle).cross(b - a).y / oval.cross(b - a).y for a, b in zip(outline, outline[1:] + outline[:1])
                               if oval.cross(b - a).y > 1e-6)
    eye = around(*dome.eye, angle)
    return [eye.lerp(foot.lerp(middle + oval, round_), share) + UP * (dome.height * height) for share, height, round_ in RIB]


def _is_in_the_way(rib):
    foot = rib[0]
    if any(hypot(foot.x - x, foot.z - z) < DOOR_FRAME - 0.5 for x, z, _ in DOORS.values()):
        return True
    return any(SKYWALK_X[0] < point.x < SKYWALK_X[1] and abs(point.z - sum(SKYWALK_Z) / 2) < 1.5 and -0.5 < point.y - SKYWALK_Y < 2.6
               for a, b in zip(rib, rib[1:]) for point in (a.lerp(b, i / 4) for i in range(4)))


def _dome(m, dome):
    outline = _outline(dome)
    for a, b in zip(outline, outline[1:] + outline[:1]):
        # The Court's wall stands between the two.
        if dome is not HUB or not a.z == b.z == HUB.z[1]:
            wall(m, a, b, dome.height)
    m.solid(dome.x, (dome.height, dome.height + 0.5), dome.z, nav=0)

    ribs = []
    for angle in ((i + 0.5) * 360 / dome.ribs for i in range(dome.ribs)):
        # The Hub's north wall is one great window.
        angle += {18: 14, 342: -14}.get(round(angle), 0) if dome is HUB else 0
        tries = (_rib(dome, outline, angle + nudge * (1 if angle < 180 else -1)) for nudge in (0, 3, -3, 6, -6, 9, -9, 12, -12))
        ribs += [rib for rib in tries if not _is_in_the_way(rib)][:1]
    for rib in ribs:
        m.pipe(rib, [0.36, 0.2, 0.17, 0.15, 0.13, 0.11, 0.1, 0.1], "ivory", 4)
    for index, (left, right) in enumerate(zip(ribs[-1:] + ribs, ribs)):
        for level in HOOPS:
            if dome is not HUB or index or level != HOOPS[0]:
                _arch(m, left, right, level)
    x, z, radius = dome.eye
    m.ring((x, dome.height, z), radius, 0.16, "ivory", dome.ribs // 2 + 3)
    if radius < 3:
        for petal in range(6):
            leaf(m, around(x, z, radius, petal * 60, dome.height), radius * 1.5, radius, "turquoise", petal * 60 + 180, 15, -55, fold=0)


def _arch(m, left, right, level):
    """A pointed arch between two ribs, with icicles."""
    a, b = left[level], right[level]
    top = (left[level] + right[level]).lerp(left[level + 1] + right[level + 1], 0.6) / 2
    path = [a, a.lerp(top, 0.42).lerp(left[level + 1], 0.16), top, b.lerp(top, 0.42).lerp(right[level + 1], 0.16), b]
    if _is_in_the_way(path):
        return
    m.pipe(path, 0.07, "ivory", 3)
    with frost(m):
        for start, end in zip(path, path[1:]):
            for share in (0.2, 0.6) if level == HOOPS[0] else ():
                root, other = start.lerp(end, share), start.lerp(end, share + 0.2 / (end - start).length)
                m.face([root, other, (root + other) / 2 - UP * m.random.uniform(0.3, 1)], "ice")


def _door(m, name):
    """A seed case with a round mouth. The game puts four petals into it."""
    m.point(f"Door_{name}", (0, 0, 0))
    profile = [(DOOR_RADIUS, 0), (DOOR_RADIUS + 0.06, 0.34), (DOOR_RADIUS + 0.32, 0.3), (DOOR_FRAME - 0.3, 0.2), (DOOR_FRAME + 0.05, 0)]
    paints = ["wine", "coral", "ivory", "turquoise"]
    m.lathe((0, DOOR_MIDDLE, 0), profile[::-1], paints[::-1], 12, pitch=90)
    m.lathe((0, DOOR_MIDDLE, 0), profile[::-1], paints[::-1], 12, pitch=-90)
    for side in (-1, 1):
        m.glow((0, 3.1, side * 1.3), "peach", 5, 0.7)
