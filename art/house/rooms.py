"""The bare rooms: linings, collision, cells, and the stairs."""
from collections import defaultdict

from lib.building import remainder

from . import openings
from .plan import CELLAR, FIRST, OPENINGS, ROOMS, SECOND, STAIRS, STAIRWELL, STOREY, THIRD
from .props import spread
from .walls import HALF_WALL, Wall, rectangle

DADO, RAIL, SKIRTING = 1.0, 0.04, 0.16
BEAM_SPACING = 2.09
LANDING = 1.5


def build(m):
    for room in ROOMS:
        with room.group(m):
            _line(m, room)
        for x, z in remainder(room.x, room.z, room.notches):
            m.cell(room.cell, x, (room.y - 0.25, room.y + room.height + (0 if room.part_of else 0.25)), z)
    _wall_collision(m)
    with STAIRWELL.group(m), m.fineness(2.2):
        _stairs(m)


def _line(m, room):
    style, top = room.style, room.y + room.height
    m.floor(room.x, room.y, room.z, style.floor, [*room.notches, *room.floor_holes], solid=style.surface)
    for wall in room.walls:
        # The faces end where the mouldings begin: a corner hidden behind one would be baked black.
        wall.cover(m, (room.y + SKIRTING, room.y + DADO - RAIL), style.dado, OPENINGS)
        wall.cover(m, (room.y + DADO + RAIL, top if room.part_of else top - SKIRTING), style.wall, OPENINGS)
        with m.fineness(3):
            wall.band(m, (room.y, room.y + SKIRTING), 0.04, style.trim, OPENINGS, skip="-y")
            wall.band(m, (room.y + DADO - RAIL, room.y + DADO + RAIL), 0.045, style.trim, OPENINGS)
            if not room.part_of:
                wall.band(m, (top - SKIRTING - (0.01 if wall.along == "x" else 0), top), 0.08, style.trim, skip="+y")
        openings.frames(m, wall, (room.y, top), style.trim)
    if room.part_of:
        return
    with m.fineness(1.4):
        m.ceiling(room.x, top, room.z, style.ceiling, [*room.notches, *room.ceiling_holes])
    if room.y < CELLAR or top > THIRD:
        for x, z in remainder(room.x, room.z, room.ceiling_holes):
            m.solid(x, (top, top + 0.25), z, nav=0)
    with m.fineness(2.5):
        CEILINGS.get(room.name, _ceiling_beams)(m, room)


def _ceiling_beams(m, room):
    (south, north), top = room.z, room.y + room.height
    inside = room.x[0] + HALF_WALL, room.x[1] - HALF_WALL
    count = int((north - south) / BEAM_SPACING)
    for z in (south + (beam + 0.5) * (north - south) / count for beam in range(count)):
        for (west, east), _ in remainder(inside, (z - 0.01, z + 0.01), [*room.notches, *room.ceiling_holes]):
            m.box(((west + east) / 2, top - 0.19, z), (east - west + 0.04, 0.22, 0.2), room.style.trim, yaw=m.random.uniform(-1.5, 1.5),
                  skip="+y")


def _coffers(m, room):
    (west, east), (south, north), top = room.x, room.z, room.y + room.height
    for x in spread(round((east - west) / 1.6), east - west):
        m.box(((west + east) / 2 + x, top - 0.1, (south + north) / 2), (0.14, 0.1, north - south - 0.26), room.style.trim, skip="+y")
    for z in spread(round((north - south) / 1.6), north - south):
        m.box(((west + east) / 2, top - 0.12, (south + north) / 2 + z), (east - west - 0.26, 0.12, 0.14), room.style.trim, skip="+y")


def _stucco(m, room):
    (west, east), (south, north), y = room.x, room.z, room.y + room.height - 0.02
    for inset, radius in ((0.6, 0.06), (0.85, 0.03)):
        corners = rectangle((west + inset, east - inset), (south + inset, north - inset))
        for (x0, z0), (x1, z1) in zip(corners, [*corners[1:], corners[0]]):
            m.pipe([(x0, y, z0), (x1, y, z1)], radius, "cream", 4)


def _braced_beams(m, room):
    _ceiling_beams(m, room)
    (south, north), top = room.z, room.y + room.height
    for z in spread(int((north - south) / BEAM_SPACING), north - south):
        for x, inward in zip(room.x, (1, -1)):
            m.beam((x + inward * 0.1, top - 0.62, (south + north) / 2 + z), (x + inward * 0.75, top - 0.1, (south + north) / 2 + z), 0.13,
                   room.style.trim, skip="-y +y")


CEILINGS = {"Study": _coffers, "TrophyRoom": _coffers, "Bedroom": _stucco, "Bath": _stucco, "Gallery": _stucco,
            "MaryBasement": _stucco, "Workshop": _braced_beams, "Store": _braced_beams}


def _wall_collision(m):
    """Neighbouring rooms share one box for each stretch of wall."""
    lines = defaultdict(list)
    for room in ROOMS:
        y = room.y - 0.25, room.y + room.height + (-0.05 if room.part_of else 0.25)
        for a, b in zip(room.outline, [*room.outline[1:], room.outline[0]]):
            axis = 0 if a[1] == b[1] else 1
            lines["xz"[axis], a[1 - axis], y].append((min(a[axis], b[axis]) - HALF_WALL, max(a[axis], b[axis]) + HALF_WALL))
    for (along, line, y), spans in lines.items():
        for span in _joined(spans):
            holes = Wall(along, line, span, 1).holes(opening for opening in OPENINGS if opening.is_way)
            for u, height in remainder(span, y, holes):
                across = line - HALF_WALL, line + HALF_WALL
                m.solid(*((u, height, across) if along == "x" else (across, height, u)))


def _joined(spans):
    joined = []
    for start, end in sorted(spans):
        if joined and start <= joined[-1][1]:
            start, end = joined[-1][0], max(end, joined.pop()[1])
        joined.append((start, end))
    return joined


def _stairs(m):
    (west, east), (south, north) = STAIRS
    middle, foot, turn = (west + east) / 2, south + LANDING, north - LANDING
    width, rise, inside = middle - west - HALF_WALL, STOREY / 2, (west + HALF_WALL, east - HALF_WALL)
    for y in (CELLAR, FIRST, SECOND):
        m.stairs((middle - width / 2, y, foot), 0, width, rise, turn - foot, "oak", stringer="bark")
        m.stairs((middle + width / 2, y + rise, turn), 180, width, rise, turn - foot, "oak", stringer="bark")
        m.block(inside, (y + rise - 0.25, y + rise), (turn, north), "planks:oak", solid="Wood")
        m.block((inside[0], east), (y + STOREY - 0.25, y + STOREY), (south, foot), "planks:oak", solid="Wood")
        m.railing((middle, y, foot), (middle, y + rise, turn), "walnut", spacing=0.7, solid=None)
        m.railing((middle, y + rise, turn), (middle, y + STOREY, foot), "walnut", spacing=0.7, solid=None)
    m.solid((middle - 0.05, middle + 0.05), (CELLAR, THIRD + 1), (foot, turn), "Wood", nav=0)
    m.railing((inside[0], THIRD, foot), (middle, THIRD, foot), "walnut", spacing=0.4)
    m.block((middle, inside[1]), (CELLAR, CELLAR + 3), (foot, foot + 0.1), "boards:walnut", solid="Wood")
    m.pipe([(middle, CELLAR, turn), (middle, THIRD + 3, turn)], 0.1, "copper")
