"""The house from outside: brick waterworks below, the neighbour's own carpentry above."""
import math
from itertools import pairwise

from . import openings
from .plan import ATTIC, CLEAR, FIRST, HOUSE, OPENINGS, SECOND, THIRD, TOWER, outdoors
from .props import fittings, garden
from .props.clutter import duck, leaves
from .walls import HALF_WALL, Wall, at, rectangle, walls_around

EAVES = THIRD + CLEAR + 0.3
SOUTH, _, _, WEST = walls_around(rectangle(*HOUSE), inward=False)
# These two end at the tower.
EAST = Wall("z", HOUSE[0][1], (HOUSE[1][0] - HALF_WALL, TOWER[1][0] - HALF_WALL), 1)
NORTH = Wall("x", HOUSE[1][1], (HOUSE[0][0] - HALF_WALL, TOWER[0][0] - HALF_WALL), 1)


def build(m):
    # Each side is a mesh of its own, so that whoever looks out of a window doesn't pay for the other three.
    with outdoors(m, "Front", "Building", grid=1.7):
        _storeys(m, SOUTH)
        _corner(m, 10, 0)
        _porch(m)
        _downpipes(m)
        _front_details(m)
        with m.fineness(3):
            _turret(m)
            _front_gable(m)
    with outdoors(m, "West", "Building", grid=1.7):
        _storeys(m, WEST)
        _corner(m, -10, 0)
        _corner(m, -10, 15)
        garden.ivy(m, WEST, 14.2, 5.5)
        fittings.wall_lantern(m, WEST.pose(9.4, SECOND + 2.2))
    with outdoors(m, "Rear", "Building", grid=1.7):
        _storeys(m, NORTH)
        garden.ivy(m, NORTH, 2.6, 6)
        fittings.plumbing(m, [(-3, -0.2, 15.4), (-3, 2.9, 15.4), (-8, 2.9, 15.4), (-8.6, 2.6, 16.6)], 0.13, "copper")
        for y in (FIRST, SECOND):
            fittings.wall_lantern(m, NORTH.pose(-1.25, y + 2.2))
    with outdoors(m, "East", "Building", grid=1.7):
        _storeys(m, EAST)
        fittings.wall_lantern(m, EAST.pose(12.3, 2.3))
    with outdoors(m, "Roof", "Building", grid=2.6):
        _attic(m)
        _roof_walk(m)


def _front_details(m):
    for u in (4.25, 7.75):
        _window_box(m, SOUTH.pose(u, SECOND + 0.85))
    for bar in range(6):
        m.box((-6.85 + bar * 0.34, 1.15, -0.27), (0.04, 1.5, 0.04), "coal", lean=(m.random.uniform(-0.06, 0.06), 0), skip="-y +y")
    garden.ivy(m, SOUTH, -2.9, 5.8)
    garden.ivy(m, SOUTH, 8.1, 3.2)


def _storeys(m, wall):
    m.spot("wall", wall.place(sum(wall.span) / 2, FIRST), facing=wall.outward, size=(wall.span[1] - wall.span[0], THIRD))
    wall.cover(m, (FIRST, 0.5), "bricks:stone", OPENINGS)
    wall.cover(m, (0.5, SECOND), "bricks:brick", OPENINGS)
    wall.cover(m, (SECOND, THIRD), "planks:teal", OPENINGS)
    openings.frames(m, wall, (FIRST, THIRD), "bone", outdoors=True)
    with m.fineness(3):
        wall.band(m, (0.38, 0.5), 0.07, "pebble", OPENINGS)
        wall.band(m, (SECOND - 0.4, SECOND - 0.03), 0.14, "bark")
        wall.band(m, (THIRD - 0.35, THIRD - 0.01), 0.22, "bark")
        start, end = wall.span
        taken = [u for u, v in wall.holes(OPENINGS) if v[0] >= SECOND]
        for u in (start + step for step in range(2, int(end - start), 2)):
            if not any(a - 0.8 < u < b + 0.8 for a, b in taken):
                m.beam(wall.place(u, SECOND - 0.05), wall.place(u + m.random.uniform(-0.45, 0.45), THIRD - 0.3), 0.2, "bark", skip="-y +y")


def _mansard(m, wall, span):
    """A skirt of shingles below the roof walk's rail. It has sagged over the years."""
    count = round((span[1] - span[0]) / 1.7)
    ribs = []
    for u in (span[0] + (span[1] - span[0]) * i / count for i in range(count + 1)):
        droop = math.sin(u * 0.62 + wall.line) * 0.17
        ribs.append([wall.place(u, THIRD + 0.55 + droop / 2, -0.08), wall.place(u, THIRD - 0.1 + droop, 0.35),
                     wall.place(u, THIRD - 0.42 + droop, 0.95)])
    for near, far in pairwise(ribs):
        for band in range(2):
            m.face([near[band], far[band], far[band + 1], near[band + 1]], "shingles:plum", (0, 1, 0))
        soffit = [(rib[0][0], THIRD - 0.6, rib[0][2]) for rib in (far, near)]
        m.face([near[2], far[2], *soffit], "walnut", (0, -1, 0))
        m.face([near[0], far[0], *soffit], "boards:walnut", [a - b for a, b in zip(wall.place(0, 0), wall.place(0, 0, 1))])
    m.spot("eave", *(rib[2] for rib in ribs), facing=wall.outward)
    for rib in (ribs[0], ribs[-1]):
        m.face([*rib, (rib[0][0], THIRD - 0.6, rib[0][2])], "bark")
    m.pipe([rib[2] for rib in ribs], 0.1, "bark", 4)


def _turret(m):
    """It hangs on the south-west corner and leans away from the house."""
    with m.bent(lambda p: (p.x - max(0, p.y - 6) ** 2 * 0.022, p.y, p.z)), m.at((-10.7, 0, -0.7)):
        m.lathe((0, 0, 0), [(0.1, 2.3), (0.5, 2.6), (1.12, 3.5), (1.0, 3.55), (1.12, 6.4), (1.25, 6.5), (1.2, 6.7), (1.3, 8.7)],
                ["pebble", "bark", "bark", "boards:mustard", "bark", "bark", "boards:mustard"], 8, smooth=False)
        m.lathe((0, 8.7, 0), [(1.2, 0), (1.9, -0.2), (1.05, 0.7), (0.5, 2), (0.2, 3.2), (0, 4.2)], ["bark", *["shingles:violet"] * 4], 8)
        m.spots_around("eave", 8.5, 1.9, 8)
        m.ball((0, 12.8, 0), 0.18, "brass", 5)
        for yaw in (180, 270):
            with m.at(yaw=yaw):
                _round_window(m, at(0, 1.17, y=7.7), 0.3)
        with m.at(yaw=225), m.at((0, 4.5, 1.03)):
            openings.frame(m, 0.45, 1.2, "bone", has_sill=True, bevel=0)
            fittings.card(m, at(0, 0.03, y=0.6), 0.45, 1.2, "glow:amber")


def _front_gable(m):
    with m.at((6, THIRD - 0.35, -0.55), roll=-3):
        m.roof((0, 0, 0), (5.6, 3.1, 0.7), "shingles:violet", "planks:teal", overhang=0.3, sag=0, flare=0.45, pieces=(4, 1))
        m.box((0, -0.2, -0.05), (5.9, 0.26, 0.85), "bark")
        _round_window(m, at(0, -0.37, 180, 1.2), 0.45)


def _corner(m, x, z):
    out_x, out_z = (1 if x > 0 else -1), (1 if z > 0 else -1)
    for course in range(6):
        size = (0.75, 0.5, 0.34) if course % 2 else (0.34, 0.5, 0.75)
        m.box((x + out_x * (0.25 - size[0] / 2), course * 0.52, z + out_z * (0.25 - size[2] / 2)), size, "pebble", crooked=0.02)
    m.box((x + out_x * 0.12, SECOND - 0.4, z + out_z * 0.12), (0.36, 3.85, 0.36), "bark", taper=1.3, lean=(out_x * 0.14, out_z * 0.14))


def _porch(m):
    for side in (-1, 1):
        m.box((side * 1.6, 0, -1.9), (0.42, 0.7, 0.42), "bricks:brick", taper=0.85, solid="Stone")
        m.box((side * 1.6, 0.7, -1.9), (0.18, 2.1, 0.18), "cream", taper=1.4, lean=(side * 0.16, 0), solid="Wood")
        m.beam((side * 1.75, 2.75, -2.1), (side * 1.75, 2.75, -0.15), 0.2, "bark")
    with m.at((0, 2.8, -1.2), roll=2.5):
        m.roof((0, 0, 0), (3.7, 1.35, 1.7), "shingles:plum", gable="boards:mustard", overhang=0.25, sag=0.1, flare=0.2, pieces=(3, 1))
        m.ceiling((-1.85, 1.85), -0.01, (-0.85, 1.05), "boards:oak")
        fittings.sign(m, at(0, -0.87, 180, 0.36), "GO AWAY", 1.7, 0.32, "cream")
    fittings.wall_lantern(m, SOUTH.pose(1.15, 2.1), "Porch", power=1.8, reach=8)
    fittings.camera(m, SOUTH.pose(-4.1, 2.7), "SecurityCamera_Front", 20)
    fittings.lost_boot_poster(m, SOUTH.pose(3.2, 1.7))
    for number in range(3):
        m.box((7.2 + number * 0.3, 0, -0.6 - number * 0.02), (0.22, 1.7, 0.05), "pine", pitch=13, roll=number * 7 - 6)


def _window_box(m, pose):
    with m.at(*pose):
        m.box((0, 0, 0.22), (1.3, 0.26, 0.3), "rust", taper=1.1, roll=m.random.uniform(-4, 4))
        for x in (-0.4, 0, 0.4):
            leaves(m, at(x, 0.25, y=0.22), 4, 0.45, "olive", 1.1)


def _downpipes(m):
    fittings.plumbing(m, [(9, -0.2, -0.55), (9, 2.9, -0.55), (9.5, 2.9, -0.55), (9.5, 6.2, -0.55), (9.5, 6.2, 0)], 0.2, "copper")
    m.solid((8.8, 9.2), (0, 3), (-0.75, -0.15), "Metal")
    fittings.wheel(m, at(9, -0.9, 180, 1.3), 0.32)
    fittings.plumbing(m, [(-8.9, -0.2, -0.4), (-8.9, 3.7, -0.4), (-8.3, 4.2, -0.4), (-8.3, 6.7, -0.4)], 0.11, "verdigris")
    m.solid((-9.05, -8.75), (0, 3), (-0.55, -0.15), "Metal")


def _attic(m):
    for wall in walls_around(ATTIC, inward=False):
        wall.cover(m, (THIRD, EAVES), "boards:mustard", OPENINGS)
        openings.frames(m, wall, (THIRD, EAVES), "cream", outdoors=True)
        wall.band(m, (EAVES - 0.25, EAVES + 0.02), 0.1, "bark")
    for x, z in ATTIC[:4]:
        m.box((x * 1.02, THIRD, z + (0.12 if z > 7 else -0.12)), (0.26, EAVES - THIRD, 0.26), "bark", taper=1.4, lean=(x * 0.02, 0))
    m.ceiling((-6.15, -5), EAVES - 0.02, (4.5, 11), "bark")
    with m.fineness(4):
        m.roof((1.5, EAVES, 7.5), (11.3, 2.3, 9.3), "shingles:violet", "boards:mustard", yaw=90, sag=0.45, flare=0.3, pieces=(3, 4))
        with m.bent(_leaning_gable):
            m.roof((-3.7, EAVES, 7.5), (4.9, 4.4, 11.36), "shingles:plum", "boards:mustard", overhang=0.25, sag=0.7, flare=0.4,
                   pieces=(4, 4))
            for z, yaw in ((1.8, 180), (13.2, 0)):
                _round_window(m, at(-3.7, z, yaw, EAVES + 1.45), 0.62)
        with m.at((2.4, EAVES + 0.35, 4.1), roll=-5):
            m.box((0, 0, 0), (1.7, 1.0, 2.4), "boards:teal")
            m.roof((0, 1.0, 0), (1.7, 0.8, 2.4), "shingles:plum", "boards:teal", overhang=0.2, sag=0.1, flare=0.1, pieces=(2, 1))
            _round_window(m, at(0, -1.23, 180, 0.8), 0.36)
        _chimney(m, (-6.6, THIRD, 8.9), 7.0, -0.022)
        _chimney(m, (-0.2, EAVES + 1.6, 8.2), 3.0, 0.05)
    _round_window(m, at(6.15, 7.5, 90, EAVES + 0.8), 0.5)
    m.solid((-7.1, -6.1), (THIRD, EAVES), (8.4, 9.4))
    with m.bent(_leaning_gable):
        m.pipe([(-3.7, EAVES + 4.3, 1.8), (-3.5, EAVES + 5.7, 1.8)], 0.035, "coal", 4)
        duck(m, at(-3.5, 1.8, 70, EAVES + 5.6), "brass", scale=0.9)
    fittings.wall_lantern(m, at(-6.15, 2.3, 270, THIRD + 2.3))
    fittings.wall_lantern(m, at(6.15, 11.8, 90, THIRD + 2.3), "RoofWalk")


def _leaning_gable(point):
    return point.x - max(0, point.y - EAVES) ** 2 * 0.035, point.y, point.z


def _round_window(m, pose, radius):
    with m.at(*pose):
        with m.at((0, 0, 0.02)):
            m.dial(radius, "glow:amber", 12)
        m.rim((0, 0, 0.03), radius, 0.09, "bone", 10, 3)
        for roll in (10, 100):
            with m.at(roll=roll):
                m.box((0, -radius, 0.05), (0.07, radius * 2, 0.04), "bark")


def _chimney(m, foot, height, lean):
    with m.bent(lambda p: (p.x + (p.y - foot[1]) ** 2 * lean, p.y, p.z)), m.fineness(1.6), m.at(foot):
        m.box((0, 0, 0), (1.0, height, 1.0), "bricks:brick", taper=0.75, skip="-y")
        m.box((0, height, 0), (0.9, 0.3, 0.9), "pebble", bevel=0.05, taper=1.25)
        for x, tall in ((-0.2, 0.7), (0.22, 0.45)):
            m.cylinder((x, height + 0.3, 0), 0.17, tall, "clay", top=0.13, sides=6)
        m.points("Smoke", [(height ** 2 * lean, height + 1, 0)])
        m.spot("chimney", (0, height + 0.3, 0))


def _roof_walk(m):
    under_attic = [((-5, 6), (2, 13)), ((-6, -5), (2, 4.5)), ((-6, -5), (11, 13))]
    m.floor((-10.15, 10.15), THIRD, (-0.15, 15.15), "planks:ash", [*under_attic, ((TOWER[0][0], 10.15), (15, 15.15))], solid="Wood")
    # The gaps are the scaffold's landing and the drop to the pergola.
    runs = [((10, 0), (-10, 0)), ((-10, 0), (-10, 15)), ((-10, 15), (-0.75, 15)), ((0.75, 15), (3.8, 15)), ((10, 14.8), (10, 1.6))]
    with m.fineness(8):
        for (x0, z0), (x1, z1) in runs:
            m.railing((x0, THIRD, z0), (x1, THIRD, z1), "walnut", spacing=1.7)
    for wall, span in ((SOUTH, (-10.2, 10.1)), (WEST, (-0.2, 15.5)), (NORTH, (-10.5, -0.8)), (NORTH, (0.8, 3.82))):
        _mansard(m, wall, span)
