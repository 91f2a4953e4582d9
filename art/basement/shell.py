"""The bare rooms: floors, walls, vaults, collision, cells and portals."""
import math
from itertools import pairwise

from lib.building import remainder

from .plan import HALF_WALL, OPENINGS, ROOMS

DADO = 1.15
VAULT_STEPS = 8


def build(m):
    for room in ROOMS:
        with room.group(m):
            with m.fineness(0.95 if room.rise else 1.2):
                m.floor(room.x, 0, room.z, room.floor, room.holes, room.surface, 0.25, nav=0 if room.is_closed else None)
            for wall in room.walls:
                _wall(m, room, *wall)
            if room.rise:
                _vault(m, room)
            m.solid(room.x, (room.height - room.rise * 0.4, room.height + 0.04), room.z, nav=0, ceiling=1)
            m.cell(room.name, room.x, (-0.15, room.height + (0.15 if room.rise else 2)), room.z)
    for opening in OPENINGS.values():
        _opening(m, opening)


def _wall(m, room, along, line, span, inward):
    face = line + inward * HALF_WALL
    holes = [(u, (v[0] - room.y, v[1] - room.y)) for u, v in
             (opening.hole for opening in OPENINGS.values() if room in (opening.front, opening.back) and opening.wall[:2] == (along, line))]

    def place(u, y):
        return (u, y, face) if along == "x" else (face, y, u)

    def ranges(u, y, across):
        return (u, y, across) if along == "x" else (across, y, u)

    toward, inside = (0, 0, inward) if along == "x" else (inward, 0, 0), (span[0] + HALF_WALL, span[1] - HALF_WALL)
    m.sheet(place, inside, (0, DADO), room.dado, toward, holes)
    with m.fineness(1.3 if room.rise else 1.75):
        m.sheet(place, inside, (DADO, room.height), room.wall, toward, holes)
    for u, y in remainder(inside, (DADO - 0.05, DADO + 0.05), holes):
        with m.fineness(2.4):
            m.block(*ranges(u, y, (face, face + inward * 0.06)), "iron",
                    skip=f"-y {'-' if inward > 0 else '+'}{'z' if along == 'x' else 'x'}")
    for u, y in remainder(span, (0, room.height), holes):
        m.solid(*ranges(u, y, (line, face)), nav=0)


def _vault(m, room):
    """A flat barrel along the room's longer side, with a rib every few metres."""
    runs_east = room.x[1] - room.x[0] > room.z[1] - room.z[0]
    length, width = (room.x, room.z) if runs_east else (room.z, room.x)
    curve = [(width[0] + (width[1] - width[0]) * i / VAULT_STEPS, room.height - room.rise * (2 * i / VAULT_STEPS - 1) ** 2)
             for i in range(VAULT_STEPS + 1)]

    def place(along, across, y):
        return (along, y, across) if runs_east else (across, y, along)

    with m.fineness(1.7):
        for a, b in pairwise(curve):
            m.face([place(length[0], *a), place(length[1], *a), place(length[1], *b), place(length[0], *b)], "bricks:slate", (0, -1, 0))
    count = round((length[1] - length[0]) / 4)
    with m.fineness(3):
        for rib in range(1, count):
            along = length[0] + (length[1] - length[0]) * rib / count
            m.pipe([place(along, *point) for point in curve], 0.12 + room.rise * 0.1, "iron", 4)


def _opening(m, opening):
    half, height, depth = opening.width / 2, opening.height, (-HALF_WALL, HALF_WALL)
    rise = min(half, 1.1) if opening.is_arch else 0
    curve = [(-half * math.cos(i * math.pi / 8), height - rise + rise * math.sin(i * math.pi / 8)) for i in range(9)] if rise else \
        [(-half, height), (half, height)]
    with opening.frame(m):
        m.portal(opening.name, opening.front.name, opening.back.name, (-half, half), (0, height), depth)
    for room, turn in ((opening.front, 0), (opening.back, 180)):
        with room.group(m), m.at((opening.x, opening.y - room.y, opening.z), opening.yaw + turn), m.fineness(1.6):
            for (x0, y0), (x1, y1) in pairwise([(-half, 0), *curve, (half, 0)]):
                m.face([(x0, y0, 0), (x1, y1, 0), (x1, y1, HALF_WALL), (x0, y0, HALF_WALL)], "iron", (y1 - y0, x0 - x1, 0))
            if opening.y > room.y:
                m.floor((-half, half), 0.006, (0, HALF_WALL), "iron")
            if rise:
                _arch_stones(m, curve, half, height, room.wall)
            for side in (-1, 1):
                for course in range(count := max(1, round((height - rise) / 0.5))):
                    wide, tall = 0.26 + 0.14 * (course % 2), (height - rise) / count
                    m.box((side * (half + wide / 2 - 0.01), course * tall, HALF_WALL + 0.02), (wide, tall - 0.025, 0.12), "slate",
                          crooked=0.012, skip="-z")
            if not rise and opening.name != "Hole":
                m.box((0, height - 0.01, HALF_WALL + 0.03), (opening.width + 0.8, 0.3, 0.16), "slate", taper=(1.06, 1), skip="-z")


def _arch_stones(m, curve, half, height, paint):
    for side, points in ((-1, curve[:5]), (1, curve[4:])):
        for a, b in pairwise(points):
            m.face([(*a, HALF_WALL), (*b, HALF_WALL), (side * half, height, HALF_WALL)], paint, (0, 0, 1))
    voussoirs(m, curve, HALF_WALL + 0.02, 0.14)


def voussoirs(m, curve, z, depth, paint="slate"):
    """A stone on each stretch of a curve of (x, y) that runs from left to right."""
    for number, ((x0, y0), (x1, y1)) in enumerate(pairwise(curve)):
        m.box(((x0 + x1) / 2, (y0 + y1) / 2 - 0.01, z), (math.hypot(x1 - x0, y1 - y0) - 0.02, 0.3 + 0.1 * (number % 2), depth), paint,
              taper=(1.12, 1), roll=math.degrees(math.atan2(y1 - y0, x1 - x0)), skip="-x +x")
