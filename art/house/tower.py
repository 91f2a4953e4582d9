"""The water tower, with the red lamp that every street sees."""
import math
from dataclasses import replace

from . import openings
from .plan import TOWER, outdoors
from .props import fittings
from .props.clutter import clock_face
from .walls import at, rectangle, walls_around

SHAFT_TOP, TANK_FOOT, TANK_TOP, LAMP = 14.5, 16.6, 20.2, 24.1
TANK_MIDDLE = (TANK_FOOT + TANK_TOP) / 2
LEAN, BAND = 0.013, 0.14
MIDDLE = sum(TOWER[0]) / 2, sum(TOWER[1]) / 2


def build(m):
    with outdoors(m, "Rear", "Building", grid=3.0):
        _shaft(m)
        with m.bent(lambda p: (p.x + max(0, p.y - SHAFT_TOP) ** 2 * LEAN, p.y, p.z)), m.at((MIDDLE[0], 0, MIDDLE[1])):
            _tank(m)
            _beacon(m)


def _shaft(m):
    (west, east), (south, north) = TOWER
    m.solid((west - 0.15, east + 0.15), (0, 3), (south + 0.15, north + 0.15))
    m.solid((west - 0.15, east + 0.15), (3, 3.3), (south + 0.15, north + 0.15), nav=0)
    for wall in walls_around(rectangle(*TOWER), inward=False):
        faces_house = wall.along == "x" and wall.facing < 0
        wall.cover(m, (7 if faces_house else 0, SHAFT_TOP), "bricks:brick", ())
        # The bands of two sides run on around the corners; the others end just clear of the next wall's face.
        beyond = BAND if wall.along == "x" else 0.01
        banded = replace(wall, span=(wall.span[0] - beyond, wall.span[1] + beyond))
        for y in (SHAFT_TOP - 0.4,) if faces_house else (0, 3.2, 6.8, 10.6, SHAFT_TOP - 0.4):
            with m.fineness(8):
                banded.band(m, (y, y + 0.4), BAND, "pebble")
        for y in (9.1, 12) if faces_house else (4.8, 8.2, 12):
            with m.at(*wall.pose(sum(wall.span) / 2 + m.random.uniform(-1, 1), y)):
                openings.frame(m, 0.6, 1.3, "pebble", has_sill=True, bevel=0)
                fittings.card(m, at(0, 0.03, y=0.65), 0.6, 1.3, "glow:amber")
    for x, z in ((west, north), (east, north)):
        m.box((x + (0.1 if x == east else -0.1), 0, z + 0.1), (1.1, 3.2, 1.1), "bricks:stone", taper=0.4, solid="Stone")
    fittings.plumbing(m, [(10.6, -0.2, 18.5), (10.6, 12.3, 18.5), (11.5, 13.3, 18.5), (11.5, 18, 18.5), (10, 18, 18.5)], 0.28, "copper", 7)
    m.solid((10.15, 10.9), (0, 4), (18.2, 18.8), "Metal")
    fittings.wheel(m, at(11.05, 18.5, 90, 1.3), 0.4)
    fittings.wall_lantern(m, at(7, 21.15, 0, 2.5))


def _tank(m):
    m.box((0, SHAFT_TOP, 0), (6.7, 0.9, 6.7), "shingles:violet", taper=0.6)
    m.lathe((0, SHAFT_TOP, 0), [(2.3, 0.5), (2.3, 1.3), (3.3, TANK_FOOT - SHAFT_TOP)], ["bricks:brick", "bark"], 12)
    m.cylinder((0, TANK_FOOT - 0.1, 0), 3.6, 0.2, "bark", sides=12)
    m.lathe((0, 0, 0), [(2.8, TANK_FOOT), (3.1, TANK_MIDDLE), (3.05, TANK_TOP)], "boards:verdigris", 12)
    for y, radius in ((TANK_FOOT + 0.6, 2.93), (TANK_TOP - 0.5, 3.1)):
        m.ring((0, y, 0), radius, 0.1, "copper", yaw=15)
    with m.around(210), m.at((0, TANK_MIDDLE, 3.0)):
        m.cylinder((0, 0, -0.2), 1.15, 0.35, "brass", pitch=90, sides=14)
        clock_face(m, at(0, 0.17), 0.98, "glow:flame")
    for yaw in (0, 90, 300):
        with m.around(yaw), m.at((0, TANK_MIDDLE, 3.04)):
            m.dial(0.42, "glow:amber")
            m.rim((0, 0, 0), 0.45, 0.08, "copper", 10)
    m.lathe((0, TANK_TOP, 0), [(3, 0), (3.9, -0.2), (3.9, 0), (2.3, 0.9), (1.1, 2.1), (0.55, 3.2), (0, 3.2)],
            ["bark", "bark", *["shingles:plum"] * 4], 12)
    m.spots_around("eave", TANK_TOP - 0.2, 3.9, 12)


def _beacon(m):
    m.ball((0, LAMP, 0), 0.68, "glow:red", 8)
    for bar in range(5):
        x, z = math.sin(bar * math.tau / 5), math.cos(bar * math.tau / 5)
        m.pipe([(x * 0.5, LAMP - 0.75, z * 0.5), (x * 0.78, LAMP, z * 0.78), (x * 0.6, LAMP + 0.6, z * 0.6)], 0.04, "ink", 3)
    m.cylinder((0, LAMP + 0.55, 0), 0.85, 0.7, "coal", top=0, sides=6)
    flame = (LAMP - SHAFT_TOP) ** 2 * LEAN, LAMP, 0
    m.glow((flame[0], LAMP, -1.2), "red", 6, 2.5)
    m.halo(flame, "red", 7)
    m.point("TowerLamp", flame)
