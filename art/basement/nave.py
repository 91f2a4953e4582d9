"""The great hall: columns and vault, the gallery on its arcade, stairs, pipes and what lies about."""
import math
from itertools import pairwise, product

from house.props.clutter import barrel, bucket, card
from house.props.fittings import gauge, plumbing, sign, tallies, washing_line, wheel
from house.walls import at

from .appliances import ENAMELS, fridge, lamp_head, television, washer
from .kit import balustrade, bulkhead, cord, grating, pool, slack, stroke, valve_panel
from .plan import NAVE, UP
from .shell import voussoirs

WALL, EDGE, COLUMN = 13.75, 11.5, 7.5
SPRING, RISE, DOME = 7.6, 3.9, 1.5
PIERS = (-11.5, -6.9, -2.3, 2.3, 6.9, 11.5)
OCULUS = 1.5


def build(m):
    with NAVE.group(m):
        vault(m)
        for x, z in product((-COLUMN, COLUMN), repeat=2):
            column(m, x, z)
        for turn in (0, 90, 180, 270):
            with m.at(yaw=turn), m.fineness(1.5):
                _side(m, turn)
        for turn in (0, 180):
            with m.at(yaw=turn):
                _stairs(m)
        _pulpit(m)
        _levers(m)
        with m.fineness(2.5):
            _landmarks(m)
        _floor(m)
        _cords(m)
        _watching_lamps(m)


def _bow(t):
    return math.sqrt(max(0, 1 - t * t))


def vault(m):
    """Nine sails. The middle one swells to a dome, with a hole for the moon."""
    bays = list(pairwise((-14, -COLUMN, COLUMN, 14)))
    for (bay_x, bay_z) in product(bays, repeat=2):
        is_middle = bay_x == bay_z == bays[1]

        def place(u, v):
            a, b = _bow(u), _bow(v)
            return (sum(bay_x) / 2 + u * (bay_x[1] - bay_x[0]) / 2, SPRING + RISE * (a + b - a * b) + DOME * a * b * is_middle,
                    sum(bay_z) / 2 + v * (bay_z[1] - bay_z[0]) / 2)

        across, along = ([-math.cos(i * math.pi / n) for i in range(n + 1)] for n in (14 if bay == bays[1] else 8
                                                                                      for bay in (bay_x, bay_z)))
        with m.fineness(9):
            for (u0, u1), (v0, v1) in product(pairwise(across), pairwise(along)):
                m.face([place(u0, v0), place(u1, v0), place(u1, v1), place(u0, v1)], "bricks:slate", (-u0 - u1, -1, -v0 - v1))
            ribs = [[place(u, -1) for u in across]] * (bay_z[0] > -14) + [[place(-1, v) for v in along]] * (bay_x[0] > -14)
            for rib in ribs:
                m.pipe(rib, 0.36, "slate", 4)
            for side, end in product((-1, 1), repeat=2) if is_middle else ():
                m.pipe([place(u * end, u * side) for u in across[:7]], 0.22, "verdigris", 4)
    top = SPRING + RISE + DOME - 0.25
    m.ring((0, top, 0), OCULUS + 0.25, 0.35, "verdigris", 14)
    m.cylinder((0, top - 0.02, 0), OCULUS, 0.02, "glow:ice", sides=14)
    for offset, turn in product((-0.55, 0.55), (0, 90)):
        with m.at(yaw=turn):
            m.box((offset, top - 0.12, 0), (0.08, 0.08, OCULUS * 2), "ink")
    m.point("Moon", (0, top, 0))
    m.glow((0, top - 2.2, 0), "sky", 11, 1.3)
    m.lamp("Moon", (1.5, 10.5, -1.5), "ice", 17, 1.4, shaded=True)


def column(m, x, z):
    with m.fineness(1.8):
        m.lathe((x, 0, z), [(1.15, 0), (1.15, 0.55), (0.95, 0.75)], "slate", 8, smooth=False)
        m.lathe((x, 0.75, z), [(0.85, 0), (0.72, SPRING - 1.5)], "bricks:slate", 8, smooth=False)
        m.lathe((x, SPRING - 0.8, z), [(0.72, 0), (0.85, 0.1), (0.78, 0.25), (1.25, 0.85), (1.25, 1.15), (0, 1.15)], "slate", 8,
                smooth=False)
    for y in (2.6, 5):
        m.lathe((x, y, z), [(0.78, 0), (0.92, 0.05), (0.92, 0.28), (0.76, 0.33)], "verdigris", 8, smooth=False)
    m.solid((x - 0.85, x + 0.85), (0, SPRING), (z - 0.85, z + 0.85), nav=0)
    turns = [(x + 0.92 * math.sin(i * 0.8), 0.1 + i * 0.27, z + 0.92 * math.cos(i * 0.8)) for i in range(25)]
    with m.fineness(9):
        m.pipe(turns, 0.028, "glow:orange", 3)


def _side(m, turn):
    """The north side, turned: gallery, arcade, and the blind windows above."""
    m.floor((-14, EDGE), UP, (EDGE, 14), "planks:slate", solid="Wood", thickness=0.2)
    with m.fineness(1.6):
        m.ceiling((-14, EDGE), UP - 0.2, (EDGE, 14), "planks:iron")
    with m.fineness(2.3):
        m.block((-EDGE, EDGE), (UP - 0.22, UP + 0.03), (EDGE - 0.12, EDGE + 0.1), "slate", skip="+z")
    for west, east in pairwise(PIERS):
        half, middle = (east - west) / 2 - 0.3, (west + east) / 2
        curve = [(middle - half * math.cos(i * math.pi / 8), 2.25 + 0.72 * math.sin(i * math.pi / 8)) for i in range(9)]
        m.prism((0, 0, EDGE + 0.2), [(west, 2.25), *curve, (east, 2.25), (east, UP - 0.2), (west, UP - 0.2)], 0.4, "bricks:slate")
        with m.fineness(3):
            voussoirs(m, curve, EDGE + 0.02, 0.12)
    for x in PIERS[:-1]:
        x -= 0.2 * (x == PIERS[0])
        m.box((x, 0, EDGE + 0.2), (0.55, 2.1, 0.55), "bricks:slate", skip="-y +y")
        m.box((x, 2.05, EDGE + 0.2), (0.58, 0.24, 0.58), "slate", taper=1.3, skip="-y")
        m.solid((x - 0.28, x + 0.28), (0, UP - 0.2), (EDGE - 0.08, EDGE + 0.48), nav=0)
    gaps = {0: [(-EDGE, 9.8)], 180: [(-EDGE, -5), (-1, 9.8)], 90: [(-9.5, -1.6), (1.6, EDGE)], 270: [(-9.5, EDGE)]}[turn]
    for west, east in gaps:
        balustrade(m, (west, UP, EDGE), (east, UP, EDGE))
    if turn == 90:
        _lookout(m)
    for x in (-10.7, -4.2, 0, 4.2, 10.7):
        if turn != 90 or abs(x) > 1:
            _outfall(m, x, 8.6 if abs(x) < 5 else 8.2, 0.95 if x == 0 else 0.7)
    plumbing(m, [(-13.4, 6.9, 13.45), (-3.4, 6.9, 13.45), (-3.4, 7.5, 13.45), (3.4, 7.5, 13.45), (3.4, 6.9, 13.45), (13.4, 6.9, 13.45)] if
             turn == 90 else [(-13.4, 6.9, 13.45), (13.4, 6.9, 13.45)], 0.17, "verdigris")
    for x in (-8.6, 8.6):
        bulkhead(m, at(x, WALL, 180, UP + 2.2), "amber", 1.3, 5.5)
    m.glow((-4.6, 2.2, 12.6), "sky", 6, 0.6)
    m.glow((4.6, 2.2, 12.6), "sky", 6, 0.6)


def _lookout(m):
    """Before the gate the rail has given way to a chain, so nothing crosses the first picture."""
    for x in (-1.6, 1.6):
        m.lathe((x, UP, EDGE), [(0.1, 0), (0.06, 0.2), (0.06, 0.95), (0.11, 1.05), (0, 1.18)], "verdigris", 6)
    m.pipe(slack((-1.6, UP + 0.9, EDGE), (1.6, UP + 0.9, EDGE), 0.5), 0.022, "iron", 4)
    m.solid((-1.6, 1.6), (UP, UP + 0.8), (EDGE - 0.06, EDGE + 0.06), "Metal", nav=0, layer="Ignore Raycast")


def _outfall(m, x, y, radius):
    """The mouth of an old conduit, in which night stands."""
    with m.fineness(3):
        m.lathe((x, y, WALL), [(radius + 0.2, 0), (radius, 0.25), (radius - 0.12, 0.03), (0, 0.03)], ["slate", "slate", "glow:navy"], 9,
                pitch=-90)
        for bar in (-0.45, 0, 0.45):
            card(m, at(x + bar * radius, WALL - 0.1, 180, y), 0.07, radius * 1.7, "ink")
    m.glow((x, y - 0.4, WALL - 1.2), "blue", 6, 1.5)


def _stairs(m):
    """Between their foot and the pier one gets in from the aisle."""
    foot, head, middle = 3.6, 9.8, 10.45
    with m.fineness(2.2):
        m.stairs((foot, 0, middle), 90, 1.9, UP, head - foot, "slate", "Stone", stringer="verdigris")
    m.block((head, EDGE), (UP - 0.2, UP), (head, EDGE), "planks:slate", solid="Wood")
    m.box((9.95, 0, 9.62), (0.14, UP - 0.2, 0.14), "verdigris", solid="Metal")
    balustrade(m, (foot, 0, 9.5), (head, UP, 9.5))
    # The lowest steps are open to the aisle. Higher up one would stick between the rail's top and the arcade, so nobody gets over it.
    rail, slope = foot + 0.9, UP / (head - foot)
    balustrade(m, (rail, 0.9 * slope, 11.4), (head, UP, 11.4), is_solid=False)
    for piece in range(10):
        west, east = (rail + (head - rail) * end / 10 for end in (piece, piece + 1))
        m.solid((west, east), ((west - foot) * slope, (west - foot) * slope + 2.4), (11.34, 11.46), "Metal", nav=0, layer="Ignore Raycast")
    balustrade(m, (head, UP, 9.5), (EDGE, UP, 9.5))
    # Masonry, as far as nobody could stand upright under them.
    m.prism((0, 0, middle), [(foot + 0.5, 0), (7.2, 0), (7.2, 1.7), (foot + 0.5, 0)], 1.7, "bricks:slate")
    for west, east in pairwise((4.6, 5.2, 5.8, 6.4, 7.2)):
        m.solid((west, east), (0, (west - foot) * 0.56 - 0.3), (9.6, 11.3), nav=0)


def _pulpit(m):
    m.block((1, 5), (UP - 0.2, UP), (-EDGE, -10), "planks:slate", solid="Wood")
    m.box((3, UP - 0.9, -11.2), (2.4, 0.7, 0.5), "verdigris", taper=(1.65, 2.9), lean=(0, 0.45), skip="+y")
    for start, end in pairwise([(1, UP, -EDGE), (1, UP, -10), (5, UP, -10), (5, UP, -EDGE)]):
        balustrade(m, start, end)
    with m.at((3, UP, -10.4), 180):
        m.box((0, 0, 0), (2.7, 0.8, 0.55), "teal", bevel=0.06, taper=(1.08, 1.15), solid="Metal")
        m.box((0, 0.8, 0), (3.0, 0.1, 0.72), "copper", bevel=0.03)
        for side, key, paint in ((1, "Key", "lilac"), (-1, "Card", "red")):
            m.box((side * 1.0, 0.9, -0.27), (0.75, 0.6, 0.16), "teal", bevel=0.05, yaw=-side * 10)
            with m.thing(f"Portal{key}Slot", (side * 0.95, 0.9, 0.1), reach=20):
                m.box((0, 0, 0), (0.5, 0.12, 0.4), "gold", bevel=0.03, taper=0.85)
                m.box((0, 0.12, 0), (0.3, 0.012, 0.2), paint)
                m.box((0, 0.13, 0), (0.2 if side < 0 else 0.07, 0.008, 0.04 if side < 0 else 0.07), "ink")
            m.point(f"Portal{key}Pivot", (side * 0.95, 1.06, 0.1))
            with m.at((side * 1.0, 1.23, -0.185), -side * 10):
                card(m, at(0, 0.002), 0.58, 0.38, "ink")
                with m.thing(f"Portal{key}Monitor", (0, 0, 0.008), reach=20):
                    stroke(m, [(-0.14, -0.09), (0.14, -0.09), (0.14, 0.09), (-0.14, 0.09), (-0.14, -0.09)] if side < 0 else
                           [(0.15 * math.sin(i * math.tau * 0.4), 0.15 * math.cos(i * math.tau * 0.4)) for i in range(6)], "glow:white")
                with m.thing(f"Portal{key}Lamps", (0, 0.32, -0.08), kind="PortalLamps", reach=20):
                    for x in (-0.24, 0, 0.24):
                        m.ball((x, 0, 0), 0.065, "glow:white", 5)
        m.cylinder((0, 0.9, 0.05), 0.27, 0.06, "mustard", sides=10)
        with m.thing("PortalButton", (0, 0.96, 0.05), reach=20):
            m.lathe((0, 0, 0), [(0.19, -0.05), (0.19, 0.12), (0.13, 0.18), (0, 0.2)], "red", 10)
        with m.thing("PortalGlass", (0, 0.92, -0.24), reach=20):
            m.box((0, 0, 0.29), (0.56, 0.32, 0.56), "glass:ice", bevel=0.04, skip="-y")
        m.glow((0, 2.0, 1.0), "amber", 5, 1.5)
    m.point("PortalStand", (3, UP, -11.7))
    with m.thing("AlarmLamps", (0, 6.2, 0)):
        for x, z in product((-1, 1), repeat=2):
            m.ball((x * (COLUMN - 0.65), 0, z * (COLUMN - 0.65)), (0.2, 0.28, 0.2), "glow:white", 6)


def _levers(m):
    with m.at((WALL, 0, -11), 270):
        m.box((0, 0.7, 0.06), (2.5, 1.75, 0.16), "teal", bevel=0.05)
        m.text((0, 2.27, 0.145), "ALL DOWN = OPEN", 0.2, "cream")
        with m.thing("LeverMonitor", (0, 2.0, 0.15), reach=24):
            card(m, at(0, 0), 1.8, 0.12, "glow:white")
        for number, x in enumerate((-0.8, 0, 0.8), 1):
            m.box((x, 0.9, 0.14), (0.36, 0.8, 0.08), "mustard", bevel=0.02)
            card(m, at(x, 0.183, y=1.3), 0.08, 0.6, "ink")
            with m.thing(f"Lever{number}", (x, 1.3, 0.16), kind="Lever", reach=24):
                m.cylinder((0, 0, 0), 0.035, 0.5, "silver", pitch=90, sides=5)
                m.ball((0, 0, 0.54), 0.1, "orange", 7)
        bulkhead(m, at(0, 0, y=2.85))


def _landmarks(m):
    for x, z, yaw, y, roll, ajar in ((-4.9, -13.3, 5, 0, 0, False), (-3.9, -13.25, -6, 0, 0, True), (-2.9, -13.3, 0, 0, 0, False),
                                     (-0.2, -13.3, 0, 0.43, 90, False), (-0.3, -13.3, 4, 1.28, 90, False), (0.5, -13.25, -8, 0, 0, True),
                                     (-3.2, -13.3, 0, 2.22, 90, False), (1.5, -13.3, 6, 0, -4, False)):
        fridge(m, at(x, z, yaw, y), m.random.choice(ENAMELS), ajar=ajar, roll=roll)
    m.solid((-5.35, 1.95), (0, 3.3), (-13.75, -12.9), "Metal", nav=0)
    for x, z, yaw, y in ((-13.3, 5, 90, 0), (-13.3, 6, 85, 0), (-13.3, 5.5, 95, 1.05)):
        washer(m, at(x, z, yaw, y), suds="glow:navy")
    m.solid((-13.75, -12.9), (0, 2.1), (4.5, 6.5), "Metal", nav=0)
    television(m, at(13.3, -5.5, 262), scale=1.4)
    television(m, at(13.3, -5.4, 280, 0.77), "teal", "glow:lilac")
    m.solid((12.9, 13.75), (0, 1.3), (-6, -5), "Wood", nav=0)
    m.glow((12.3, 0.9, -5.5), "sky", 4, 1.2)
    for x, z in ((-13.1, -6), (-13.1, -5.1), (4.8, 13.2)):
        barrel(m, at(x, z), "teal")
    for y, z in ((6.7, 9.0), (7.4, 10.6)):
        with m.at((0, y, z), scale=2.2):
            washing_line(m, (-6.2, 0, 0), (6.2, 0, 0), 15)
    m.glow((0, 5.2, 7), "amber", 7, 0.9)
    valve_panel(m, "SluicePanel", (-8.5, 0, 13.5), 180, "SLUICE")
    sign(m, at(-6.6, WALL, 180, 1.9), "LAUNDRY\nhold your nose", 1.8, 0.22)
    sign(m, at(-WALL, -3.2, 90, 1.9), "FLOAT\nTANK", 1.2, 0.26)
    tallies(m, at(WALL, 4.5, 270, 2.2), 12)
    wheel(m, at(-WALL + 0.2, 0, 90, 5.3), 1.1, "verdigris", 3)
    for z in (-2.2, 2.2):
        gauge(m, at(-WALL, z, 90, 5.4), 0.45)
    with m.thing("NeighborDoor", (WALL - 0.04, 0, 0), 270):
        m.box((0, 0, 0), (1.5, 2.6, 0.14), "wine", bevel=0.04)
        m.text((0, 1.8, 0.075), "ME ONLY", 0.26, "cream")
        m.ball((0.55, 1.05, 0.12), 0.07, "gold", 5)
    with m.at((WALL, 0, 0), 270):
        _door_frame(m, 1.5, 2.6)
    bulkhead(m, at(WALL, 1.7, 270, 2.3))


def _door_frame(m, width, height):
    for side in (-1, 1):
        for course in range(5):
            wide, tall = 0.26 + 0.14 * (course % 2), height / 5
            m.box((side * (width + wide) / 2, course * tall, 0.08), (wide, tall - 0.025, 0.2), "slate", crooked=0.012, skip="-z")
    m.box((0, height - 0.01, 0.1), (width + 0.8, 0.32, 0.26), "slate", taper=(1.06, 1), skip="-z")
    m.box((0, 0, 0.2), (width + 0.1, 0.05, 0.4), "slate", skip="-y -z")


def _floor(m):
    for x, z in (((-13.7, -5.6), (-0.4, 0.4)), ((-0.4, 0.4), (5.6, 13.7)), ((-0.4, 0.4), (-12.8, -5.6))):
        grating(m, x, z)
    for x, z, radius in ((8, -2.6, 1.3), (6.6, 3.6, 1.0), (-7.4, 3.6, 1.5), (-3.6, -7.2, 1.2), (3.8, 7, 1.1), (9.8, 5.5, 0.8),
                         (-9.6, -4, 1.0), (4.4, -8.2, 0.9), (-5, 9.4, 1.2), (10, -8.6, 0.7)):
        pool(m, x, z, radius)
    for x, z in ((9.3, 1.9), (-6.2, -5.9), (-3, 7.2)):
        bucket(m, at(x, z, y=0.36), roll=180)


def _cords(m):
    """Follow a cord, find a task."""
    for path in (
        [(2, 0, -2), (5, 0, -4.4), (9.5, 0, -6), (13, 0, -9.6), (13.68, 0, -10.4), (13.68, 0.7, -10.4)],
        [(13.68, 0.7, -11.8), (13.68, 0, -11.8), (12.6, 0, -12.9), (9.4, 0, -13.3), (8.6, 0, -14)],
        [(-2, 0, -1), (-6, 0, -1.6), (-14, 0, -1.1)],
        [(-1.5, 0, 2), (-4.4, 0, 6), (-8.4, 0, 10.5), (-8.5, 0, 13.1), (-10.2, 0, 13.4), (-10.2, 0, 14)],
        [(2.5, 0, 2), (6, 0, 4.6), (10.2, 0, 7.2), (12.6, 0, 10), (14, 0, 10.3)],
        [(0.5, 0, 3), (1, 0, 6), (2.3, 0, 11.3), (2.3, UP, 11.35), (2.3, UP, 11.8), (3.6, UP, 13.65), (3.6, UP + 1.1, 13.7)],
        [(3, 0, 1), (5.4, 0, 1.6), (6.4, 0, 1.2)],
    ):
        cord(m, path)
    with m.fineness(9):
        for x in (2.2, 3.8):
            m.pipe(slack((x, UP + 0.5, -10.1), (x - 5, 5.2, -2.9), 1.3), 0.026, "glow:orange", 3)


def _watching_lamps(m):
    for number, (x, z, yaw) in enumerate(((13.3, 6, 270), (13.3, -6, 270), (13.3, -7.2, 270), (9, -13.3, 0), (-2, -13.3, 0)), 1):
        paint = ENAMELS[number]
        with m.at((x, UP, z), yaw):
            m.cylinder((0, 0, 0), 0.26, 0.07, paint, sides=8)
            m.pipe([(0, 0.05, 0), (0, 0.65, -0.25), (0, 1.15, 0)], 0.03, "silver", 4)
            with m.thing(f"GalleryWatcher{number}", (0, 1.2, 0), kind="GalleryWatcher", reach=18), m.at(scale=1.5):
                lamp_head(m, "orange")
                m.lathe((0, 0, 0.15), [(0, 0), (0.065, 0), (0.05, 0.03), (0, 0.035)], "coal", 8, pitch=90)
            m.glow((0, 1.1, 0.7), "flame", 3, 0.9)
    m.zone("GalleryWatchers", (-8, 14), (UP, UP + 3), (-14, 11))
