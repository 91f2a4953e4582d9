"""Agatha's plateau: retaining wall, ramps, workshop and meadow."""
from house.props import fittings, rugs
from house.walls import at

from . import machines
from .gardens import bushes, footprint, ground, meadow, path, railing, trees
from .houses import band, crooked, disc, facade, flat_eaves, lantern, patch, round_window, sign
from .plan import CULVERT_HEIGHT, CULVERT_X, NORTH, PLATEAU, RING_X, RING_Z, Quarter
from .props import barrel, bench, crate, street_lamp, table
from .rooms import Opening, Room, ceiling_lamp, door, shelf

AGATHA = Quarter("Agata")
WORKSHOP = (-7, PLATEAU, 37.5)
ROOM = Room("AgathaWorkshop", (10, 3.3, 9), (door("AgathaFront", "+x", 1.5), door("AgathaBack", "-x", 2),
                                             Opening("AgathaWindow", "-z", 1.5, 4)),
            outer="bricks:mint", inner="plaster:silver", trim="copper", floor="tiles:steel", surface="Metal")
EDGE, RAMP_TOP, WALL = RING_Z[1], 44, 0.5
WEST_RAMP, EAST_RAMP = (-26, -20), (21, 27)
BRIDGE_GAP = (-2, 2)
STONE = "cobbles:stone"


def build(m):
    with AGATHA.territory(m):
        _plateau(m)
        _ramps(m)
        path(m, [(-23, 44), (-20, 46), (-15, 44), (-14.5, 39.5), (-12, 39.5)], y=PLATEAU)
        path(m, [(-15, 44), (-6, 44.3), (-1, 42), (0, 37)], y=PLATEAU)
        path(m, [(24, 44), (21, 46), (14, 42), (6, 37), (-2, 36)], y=PLATEAU)
        path(m, [(0, 36), (0, 30.5)], 2.6, PLATEAU)
        trees(m, "orange", [(23, 58), (-23, 54)], PLATEAU, 1.15)
        trees(m, "leaf", [(17, 35), (-22, 59.5)], PLATEAU)
        street_lamp(m, (18, PLATEAU, 46.5), 180)
        street_lamp(m, (-18, PLATEAU, 47.5), 180)
    with AGATHA.building(m):
        with crooked(m, WORKSHOP):
            _workshop(m)
            with ROOM.inside(m):
                _laboratory(m)
        machines.build(m)
    with AGATHA.decor(m):
        meadow(m, (-20, 20), (47, 61), 150, PLATEAU)
        meadow(m, (7, 20), (31.5, 37), 24, PLATEAU)
        bushes(m, [(-18.5, 32), (-13.5, 32.5), (19.5, 40), (10, 60.5), (-8, 60.8)], y=PLATEAU)
        bench(m, (3, PLATEAU, 39), 180)
        machines.scrap(m)
        barrel(m, (-1.2, PLATEAU, 33.6), "copper")
        for x, z, yaw in ((8.5, 32.5, 10), (9.5, 33, -15)):
            crate(m, (x, PLATEAU, z), yaw=yaw)
    m.point("Agatha", (-1, PLATEAU, 36), 90)
    m.view("CraneEdge", (0.5, PLATEAU, 31), 182, -6)
    m.view("AgathaWorkshop", (11, PLATEAU, 40), 260, -14)
    m.view("AgathaInside", (-3.6, PLATEAU, 37), 275, 3)
    m.view("Meadow", (25, PLATEAU, 55), 238, -8)
    m.view("NorthLane", (19, 0, 27), 275, -10)


def _plateau(m):
    west, east = WEST_RAMP[1], EAST_RAMP[0]
    ground(m, (west, east), (EDGE + WALL, RAMP_TOP), y=PLATEAU, holes=[footprint(WORKSHOP, 10, 9)])
    with m.fineness(3.5):
        ground(m, RING_X, (RAMP_TOP, NORTH + 1), y=PLATEAU)
    culvert = (CULVERT_X[0] - west, CULVERT_X[1] - west), (0, CULVERT_HEIGHT)
    m.wall((west, EDGE + WALL / 2), (east, EDGE + WALL / 2), (0, PLATEAU), STONE, WALL, [culvert])
    for x in (-17, -11.5, -5, 5, 13.5, 19):
        m.box((x, 0, EDGE - 0.2), (0.9, PLATEAU - 0.2, 0.5), "pebble", taper=(0.8, 0.4), lean=(0, 0.15), skip="-y +z", solid="Stone")
    with m.at((sum(CULVERT_X) / 2 + 1.6, 2.3, EDGE), 180):
        lantern(m, (0, 0, 0), "toxic", 4)
    rim = EDGE + WALL / 2
    for gap, side in zip(BRIDGE_GAP, (west + 0.2, east - 0.2)):
        railing(m, [(gap, PLATEAU, rim), (side, PLATEAU, rim), (side, PLATEAU, RAMP_TOP - 1)], "copper", "Metal")


def _ramps(m):
    run = RAMP_TOP - EDGE
    for west, east in (WEST_RAMP, EAST_RAMP):
        m.ramp(((west + east) / 2, 0, EDGE), 0, east - west, PLATEAU, run, "cobbles:pebble")
    for x in (WEST_RAMP[1] + 0.2, EAST_RAMP[0] - 0.2):
        m.block((x - 0.25, x + 0.25), (0, PLATEAU + 0.02), (EDGE + WALL, RAMP_TOP), STONE, skip="-y")
        m.solid((x - 0.25, x + 0.25), (0, PLATEAU), (EDGE + WALL, RAMP_TOP))
    # The outer walls rise with the ramps and run on as parapets.
    for x in ((RING_X[0] - 0.3, RING_X[0] + 0.2), (EAST_RAMP[1], RING_X[1])):
        middle, thickness, top = sum(x) / 2, x[1] - x[0], PLATEAU + 1
        m.prism((middle, 0, 0), [(EDGE, 0), (RAMP_TOP, 0), (RAMP_TOP, top), (EDGE, 1)], thickness, STONE, "pebble", yaw=-90)
        with m.fineness(5):
            m.block(x, (0, top), (RAMP_TOP, NORTH + 1), STONE, skip="-y -z", solid="Stone")
        steps = 7
        for step in range(steps):
            m.solid(x, (-0.5, 1 + PLATEAU * (step + 0.5) / steps), (EDGE + run * step / steps, EDGE + run * (step + 1) / steps), nav=0)


def _workshop(m):
    width, height, depth = size = ROOM.size
    ROOM.build(m)
    m.box((0, height, 0), (width + 0.6, 0.2, depth + 0.6), "slate", solid="Metal")
    flat_eaves(m, size, height + 0.1, 0.3)
    band(m, size, height - 0.3, "copper")
    for x, z in ((4.5, -4), (4.5, 4), (-4, -4)):
        m.lathe((x, height + 0.2, z), [(0.2, 0), (0.32, 0.4), (0, 0.45)], ["coal", "glow:mint"], 5)
        m.glow((x, height + 2.5, z), "mint", reach=9, power=1.4)
    m.pipe([(-5, 1.5, -3), (-5.7, 1.5, -3), (-5.7, 5, -3), (-6.3, 5.8, -3)], 0.25, "copper", elbow=0.4)
    m.solid((-5.95, -5), (1.25, height), (-3.25, -2.75), "Metal", nav=0)
    with facade(m, size, "+x"):
        sign(m, (-1.5, 2.45, 0.08), "INVENTIONS", (3.6, 0.65), "deep", "glow:mint", 0.52, roll=3)
        lantern(m, (2.8, 2.1, 0))
    with facade(m, size, "+z"):
        for x in (-3, 0, 3):
            round_window(m, (x, 1.8, 0), 0.55, "copper", "mint")
    with facade(m, size, "-x"):
        lantern(m, (0.7, 2.1, 0))


def _laboratory(m):
    table(m, (0, 0, 3.6), (4, 0.8, 1), "steel")
    with m.thing("AgathaComputer", (0, 0.8, 3.8), yaw=180):
        for number, (x, y) in enumerate(((-0.5, 0), (0.5, 0), (-0.48, 0.74), (0.48, 0.74)), 1):
            m.box((x, y, 0), (0.92, 0.72, 0.55), "bone", bevel=0.06)
            patch(m, (x - 0.36, x + 0.36), (y + 0.1, y + 0.62), 0.28, "glow:verdigris")
            m.point(f"AgathaScreen_{number:02}", (x, y + 0.36, 0.29))
        m.solid((-1, 1), (0, 1.46), (-0.3, 0.3), "Metal")
    m.glow((0, 1.6, 2.6), "mint", reach=4)
    shelf(m, (-4.42, 0, -1.6), 90, 3.6, ("copper", "toxic", "steel", "gold"))
    table(m, (-1, 0, -1.2), (2.4, 0.85, 1.2))
    with m.at((-1, 0.85, -1.2), 70, scale=0.16):
        machines.cat(m)
    coil = [(0.5, 0), (0.5, 0.4), (0.18, 0.5), (0.3, 0.8), (0.15, 1), (0.28, 1.25), (0.1, 1.5), (0.32, 1.8), (0, 2.15)]
    m.lathe((3.8, 0, 3.2), coil, ["iron"] * 2 + ["copper"] * 4 + ["glow:ice"] * 2, 8, solid="Metal")
    with m.at((2.7, 1.9, -4.18)):
        _blueprint(m)
    barrel(m, (3.9, 0, -3.5), "teal")
    ceiling_lamp(m, -1.5, -0.6, shade="copper", kind=fittings.caged)
    ceiling_lamp(m, 1.6, -1.6, shade="copper", kind=fittings.caged)
    rugs.round_rug(m, at(-1, -1), 3.8, 3.8, ("deep", "mustard", "slate"), rugs.COG)
    _playthings(m)


def _playthings(m):
    """What a cat of nine metres needs: a ball of copper wire, and a clockwork mouse."""
    with m.at((0.9, 0.72, -3.2)):
        m.ball((0, 0, 0), 0.68, "rust", 8)
        for turn in range(9):
            m.ring((0, 0, 0), 0.7, 0.035, "copper", 12, 3, yaw=turn // 3 * 60, pitch=50 + turn % 3 * 12 + turn // 3 * 25)
        m.solid((-0.6, 0.6), (-0.72, 0.7), (-0.6, 0.6), "Metal")
    m.pipe([(0.9, 0.04, -2.7), (1.3, 0.04, -1.6), (0.7, 0.04, -0.6), (1.1, 0.04, 0.4), (-2.2, 0.04, 2.4)], 0.03, "copper",
           4, elbow=0.5)
    with m.at((-2.9, 0, 3.2), 130):
        m.ball((0, 0.5, 0), (0.48, 0.45, 0.72), "silver", 8)
        m.cylinder((0, 0.5, 0.45), 0.33, 0.6, "silver", top=0.04, sides=7, pitch=97)
        m.ball((0, 0.43, 1.05), 0.08, "rose", 5)
        m.pipe([(0, 0.9, -0.1), (0, 1.25, -0.1)], 0.035, "brass", 5)
        for side in (-1, 1):
            m.prism((side * 0.34, 0.95, 0.42), disc(0.23, 8), 0.04, "pink", "silver")
            m.ball((side * 0.15, 0.62, 0.75), 0.05, "glow:mint", 5)
            m.ring((side * 0.15, 1.33, -0.1), 0.12, 0.03, "brass", 7, 3, pitch=90)
            fittings.wheel(m, at(side * 0.46, -0.1, side * 90, 0.28), 0.25, "iron")
        m.solid((-0.45, 0.45), (0, 0.95), (-0.65, 0.75), "Metal")


def _blueprint(m):
    patch(m, (-0.9, 0.9), (-0.6, 0.6), 0, "blue")
    outline = [(-0.4, -0.35), (0.4, -0.35), (0.5, 0), (0.42, 0.45), (0.18, 0.2), (-0.18, 0.2), (-0.42, 0.45), (-0.5, 0), (-0.4, -0.35)]
    m.pipe([(x, y, 0.01) for x, y in outline], 0.012, "ice", 3)
    m.text((0, -0.08, 0.01), "BIGGER!", 0.17, "ice", roll=8)
