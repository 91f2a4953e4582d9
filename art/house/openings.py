"""Frames, door leaves, panes and portals. Each side of an opening draws its own half of the frame."""
from itertools import pairwise

from .plan import OPENINGS, OUTSIDE, ROOMS
from .walls import HALF_WALL

OPEN_ANGLE = 95
PANE_REACH, DOOR_REACH, ARCH_REACH = 15, 17, 24
LEAF_THICKNESS = 0.08


def build(m):
    for opening in (opening for opening in OPENINGS if opening.is_hole):
        rooms = sorted((room for room in ROOMS if room.wall_with(opening)), key=lambda room: room.name != opening.into)
        room, wall = rooms[0], rooms[0].wall_with(opening)
        beyond = rooms[1].cell if len(rooms) > 1 else opening.beyond
        name = {"door": "Door", "arch": "Arch"}.get(opening.kind, "Pane") + f"_{opening.name}"
        across, up = (-opening.width / 2, opening.width / 2), (0, opening.height)
        with room.group(m), m.at(*wall.pose(wall.u_of(opening), opening.bottom, -HALF_WALL)), m.fineness(3):
            reach = opening.reach or {"door": DOOR_REACH, "arch": ARCH_REACH}.get(opening.kind, PANE_REACH)
            m.portal(name, room.cell, beyond, across, up, (-HALF_WALL, HALF_WALL), reach if beyond == OUTSIDE else None)
            if opening.kind == "door":
                door(m, opening.name, opening.paint, opening.hinge, cell=f"{room.cell},{beyond}")
            elif opening.kind in ("climb", "grate"):
                m.zone(name, across, up, (-0.03, 0.03), layer="Glass")
                m.point(f"PaneNoise_{opening.name}", (0, -opening.sill, 1.25))
            if opening.kind == "climb":
                inside, outside = (0, -opening.sill, 0.9), (0, -opening.sill - opening.drop, -0.9)
                m.link(f"Window_{opening.name}", inside, outside, "Window", pane=f"Zone_{name}", both=None if opening.drop else 1)


def door(m, name, paint, hinge=1, width=1.25, height=2.25, **extras):
    """A leaf that stands open towards +z, with its origin on the hinge. Turning it by `shut` degrees closes it."""
    m.point(f"Door_{name}", (0, 0, 0))
    m.zone(f"Door_{name}", (-width / 2, width / 2), (0, height), (-1.25, 1.25))
    leaf = width - 0.04
    with m.thing(f"Door_{name}", (hinge * (0.02 - width / 2), 0, 0.1), -hinge * OPEN_ANGLE, shut=hinge * OPEN_ANGLE, **extras):
        m.box((hinge * leaf / 2, 0.02, 0), (leaf, height - 0.05, LEAF_THICKNESS), paint, solid="Wood", skip="-y")
        for bottom, tall in ((0.22, 0.62), (1.12, height - 1.36)):
            for share in (0.3, 0.7):
                # Without a dark groove around them, the panels vanish in a room's even light.
                m.box((hinge * leaf * share, bottom - 0.03, 0), (leaf * 0.29 + 0.06, tall + 0.06, 0.1), "bark", skip="-x +x -y +y")
                m.box((hinge * leaf * share, bottom, 0), (leaf * 0.29, tall, 0.12), paint, roll=m.random.uniform(-1.2, 1.2))
        for y in (0.35, height - 0.45):
            m.box((hinge * 0.07, y, 0), (0.18, 0.09, 0.135), "iron")
        for side in (-1, 1):
            m.ball((hinge * (leaf - 0.12), 1.0, side * 0.1), 0.065, "gold", sides=5)


def frames(m, wall, y, paint, outdoors=False):
    """Frames every opening of a wall whose lower edge lies in the range y."""
    for opening in (opening for opening in OPENINGS if wall.holds(opening) and y[0] <= opening.bottom < y[1]):
        with m.at(*wall.pose(wall.u_of(opening), opening.bottom)), m.fineness(3):
            frame(m, opening.width, opening.height, paint, has_sill=opening.sill > 0, bevel=0 if outdoors else 0.025)
            if opening.kind == "lit":
                lit_pane(m, opening.width, opening.height, outdoors)
            if opening.kind in ("lit", "glazed", "grate"):
                glazing_bars(m, opening.width, opening.height, paint, 0.05 if opening.kind == "lit" else -0.12)
            if opening.sill and outdoors:
                _shutters(m, opening.width, opening.height)
                m.glow((0, opening.height / 2, 0.7), "amber", 3.2, 0.7)


def frame(m, width, height, paint, has_sill=False, bevel=0.025):
    depth, middle = HALF_WALL + 0.09, (0.09 - HALF_WALL) / 2
    for side in (-1, 1):
        m.box((side * (width / 2 + 0.05), 0, middle), (0.15, height + 0.08, depth), paint, taper=(1.35, 1), lean=(side * 0.025, 0),
              skip="-y +y")
    # The crooked lintel lies on the wall's face, so that the opening keeps its whole height.
    m.ceiling((-width / 2, width / 2), height, (-HALF_WALL, 0), paint)
    m.box((0, height - 0.02, 0.05), (width + 0.5, 0.27, 0.16), paint, bevel=bevel, taper=(1.05, 1), skip="-z",
          roll=m.random.choice((-2.6, 2.6)) / max(width, 1.25))
    if has_sill:
        m.box((0, -0.1, middle + 0.04), (width + 0.4, 0.12, depth + 0.08), paint, skip="-z")


def lit_pane(m, width, height, outdoors):
    """From outside lamp light behind curtains, from inside the evening over the town's roofs."""
    half = width / 2
    if outdoors:
        for low, high, colour in ((0, height / 2, "flame"), (height / 2, height, "amber")):
            m.prism((0, 0, 0.03), [(-half, low), (half, low), (half, high), (-half, high)], 0, f"glow:{colour}")
        for side in (-1, 1):
            m.prism((side * half, 0, 0.045), [(0, 0), (0, height), (-side * width * 0.4, height), (-side * 0.14, height * 0.35)], 0,
                    "glow:orange")
        return
    m.backdrop(_evening, width, height)
    m.glow((0, height * 0.6, 0.7), "lilac", 3.6, 0.5)


def _evening(m, width, height):
    half = width / 2
    for low, high in pairwise(height * step / 3 for step in range(4)):
        m.face([(-half, low, 0.03), (half, low, 0.03), (half, high, 0.03), (-half, high, 0.03)], "view:white", (0, 0, 1))
    hills = [(width * (i / 4 - 0.5), m.random.uniform(0.3, 0.5)) for i in range(5)]
    m.prism((0, 0, 0.036), [(half, 0), (-half, 0), *hills], 0, "glow:dusk")
    count = round(width / 0.17) * 2
    firs = [(width * (i / count - 0.5), m.random.uniform(0.2, 0.42) if i % 2 else 0.1) for i in range(count + 1)]
    m.prism((0, 0, 0.042), [(half, 0), (-half, 0), *firs], 0, "glow:coal")
    houses = round(width / 0.4)
    for house in range(houses):
        middle, wall, eaves = width * ((house + 0.5) / houses - 0.5), width / houses * 0.36, (0.2, 0.29, 0.16)[house % 3]
        m.prism((middle, 0, 0.046), [(wall, 0), (-wall, 0), (-wall, eaves), (wall, eaves)], 0, ("glow:dusk", "glow:navy")[house % 2])
        m.prism((middle, eaves, 0.05), [(wall * 1.25, 0), (-wall * 1.25, 0), (0, 0.17)], 0, ("glow:wine", "glow:deep")[house % 2])
        for side in (-0.45, 0.45):
            x, y = middle + side * wall, eaves * 0.45
            m.prism((x, y, 0.05), [(0.022, 0), (-0.022, 0), (-0.022, 0.06), (0.022, 0.06)], 0, "glow:amber")


def glazing_bars(m, width, height, paint, z):
    columns = max(2, round(width / 0.7))
    for bar in range(1, columns):
        m.box((width * (bar / columns - 0.5), 0, z), (0.06, height, 0.05), paint, lean=(m.random.uniform(-0.05, 0.05), 0), skip="-y +y")
    m.box((0, height * 0.58, z), (width, 0.06, 0.04), paint, roll=m.random.uniform(-2, 2), skip="-x +x")


def _shutters(m, width, height):
    for side in (-1, 1):
        with m.at((side * (width / 2 + 0.42), 0.05, 0.07), roll=m.random.choice((-7, -2, 2, 5))):
            m.box((0, 0, 0), (0.46, height - 0.1, 0.06), "plum", taper=(1.12, 1), skip="-z")
            m.prism((0, height * 0.68, 0.04), [(0, -0.13), (0.09, 0), (0, 0.13), (-0.09, 0)], 0, "ink")
