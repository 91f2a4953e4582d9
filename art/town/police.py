"""The police station with its clock tower, the square and the van."""
from math import cos, pi, sin

from house.props import motors

from .gardens import bushes, ground, meadow, path, picket_fence, trees
from .houses import (band, chimney, closed_body, crooked, disc, facade, gabled, lantern, patch, shut_door, sign, spire, windows)
from .plan import EAST, NORTH, RING_X, Quarter
from .props import barrel, bench, crate, street_lamp, table

POLICE = Quarter("PoliceStation")
STATION, STATION_SIZE = (42.5, 0, 42), (11, 6.2, 8)
TOWER, TOWER_SIZE = (35, 0, 40.5), (4, 15, 4)
VAN = (32, 0, 32)  # the middle of its box: the cab must clear the ramp's wall
VAN_FLOOR, VAN_ROOF, VAN_HALF_WIDTH, VAN_HALF_LENGTH = 0.4, 2.75, 1.25, 2
YARD = (46, 53), (28, 37)


def build(m):
    with POLICE.territory(m):
        ground(m, (RING_X[1], EAST), (26, 46), paved=[((28, 46), (26, 38))])
        with m.fineness(5):
            ground(m, (RING_X[1], EAST), (46, NORTH), "turf:moss")
        path(m, [(30.3, 38), (30.5, 47), (36, 50), (48, 49.5), (51, 45), (50.5, 36)], 1.8)
        (west, east), (south, north) = YARD
        for run in ([(west, 31), (west, south), (east, south), (east, north), (52, north)], [(west, 34), (west, north), (49, north)]):
            picket_fence(m, run, "coal", 1.9, 0.07, 0.35, surface="Metal")
        trees(m, "fir", [(32, 56), (40, 58), (50, 55), (45, 53.5)], size=1.2)
        trees(m, "mustard", [(36, 54)])
        street_lamp(m, (45, 0, 27), -45)
    with POLICE.building(m):
        _station(m)
        _tower(m)
        with m.at(VAN, -90):
            _van(m)
    with POLICE.decor(m):
        bench(m, (46, 0, 37.4), 180)
        for x, z, yaw in ((51.8, 29.3, 0), (50.8, 29.2, 20), (51.9, 30.4, -10)):
            crate(m, (x, 0, z), yaw=yaw, paint="slate")
        barrel(m, (47.2, 0, 29), "navy")
        for x, z in ((35.5, 29.6), (36, 34.2), (28.6, 35.5)):
            m.lathe((x, 0, z), [(0.28, 0), (0.17, 0.05), (0.12, 0.28), (0.08, 0.42), (0, 0.65)], ["coal", "orange", "white", "orange"], 6,
                    solid="Wood")
        bushes(m, [(32.2, 43), (39, 47), (52.8, 42)], "forest")
        meadow(m, (30, 52), (51, 60), 40)
    m.zone("Dangerous_PoliceYard", YARD[0], (0, 3), YARD[1], "DangerousZone")
    m.view("PoliceSquare", (29, 0, 23.5), 30, -14)
    m.view("PoliceVan", (38, 0, 30.5), 285, 0)


def _station(m):
    with crooked(m, STATION, 180, lean=(0.4, 0)):
        closed_body(m, STATION_SIZE, "bricks:slate", "bone")
        gabled(m, STATION_SIZE, 3.6, "shingles:navy", "bricks:slate", "bone", yaw=90)
        chimney(m, (-3.5, 7.5, -1), 3.2, -0.3)
        places = {"+z": [(-3.4, 1.2), (3.2, 1.2), (-3.4, 4.2), (3.2, 4.2)], "-z": [(-3, 1.2), (0, 4.2), (3, 4.2)],
                  "-x": [(0, 1.2), (0, 4.2)]}
        windows(m, STATION_SIZE, places, trim="bone")
        with facade(m, STATION_SIZE, "+z"):
            shut_door(m, 0, "blue", "bone", 1.7)
            sign(m, (0, 4.2, 0.09), "POLICE", (4, 1.1), "navy", "glow:ice", 0.95, roll=2)
            for x in (-1.6, 1.6):
                lantern(m, (x, 2.2, 0), "sky")


def _tower(m):
    width, height, _ = TOWER_SIZE
    with crooked(m, TOWER, 180, lean=(-0.5, -0.2), flare=0.0013):
        with m.fineness(3):
            closed_body(m, TOWER_SIZE, "bricks:steel", "bone")
        band(m, TOWER_SIZE, height - 4.4, "bone")
        windows(m, TOWER_SIZE, {"+z": [(0, 2), (0, 8.3)], "+x": [(0, 5)]}, dark=0, trim="bone", glass=(0.7, 1.5))
        spire(m, (0, height, 0), width * 0.92, 5.5, "shingles:navy", 4)
        for side in ("+z", "+x"):
            with facade(m, TOWER_SIZE, side), m.at((0, height - 2.1, 0.1)):
                _clock(m)


def _clock(m):
    m.prism((0, 0, 0), disc(1.7, 14), 0.3, "brass")
    m.prism((0, 0, 0.19), disc(1.48, 14), 0, "glow:cream")
    for hour in range(12):
        with m.at(roll=30 * hour):
            patch(m, (-0.06, 0.06), (1.1 if hour % 3 else 0.95, 1.35), 0.22, "ink")
    for roll, length, z in ((232, 0.8, 0.22), (300, 1.2, 0.24)):
        m.prism((0, 0, z), [(0, -0.25), (0.13, 0.1), (0, length), (-0.13, 0.1)], 0, "ink", roll=roll)


def _van(m):
    """Its back is open, with a ramp up to the watchers' desk."""
    x, z, floor, roof = VAN_HALF_WIDTH, VAN_HALF_LENGTH, VAN_FLOOR, VAN_ROOF
    m.block((-x, x), (0.2, floor), (-z, z), "iron")
    m.solid((-x, x), (0, floor), (-z, z), "Metal")
    m.ramp((0, 0, -z - 1), 0, 2 * x - 0.4, floor, 1, "steel", "Metal", thickness=0.06)
    m.block((-x - 0.15, x + 0.15), (roof, roof + 0.3), (-z - 0.1, z + 0.1), "gloss:white", bevel=0.12, solid="Metal")
    m.block((-x, x), (floor, roof), (z - 0.1, z), "blue", solid="Metal")
    m.solid((-1.2, 1.2), (0.35, 1.45), (z - 0.05, z + 1.65), "Metal")
    m.solid((-1.1, 1.1), (1.4, 2.3), (z, z + 1.1), "Metal")
    with m.fineness(9):
        m.box((0, roof + 0.25, 0), (2 * x + 0.1, 0.3, 2 * z), "gloss:white", taper=(0.6, 0.85), skip="-y")
        m.box((0, 0.35, z + 0.45), (2.3, 1.15, 1.0), "gloss:blue", bevel=0.12)
        m.box((0, 0.4, z + 1.2), (1.4, 1.05, 0.9), "gloss:blue", bevel=0.3, taper=(0.85, 1))
        motors.cabin(m, (0, 1.45, z + 0.4), (2.2, 0.9, 1.1), "gloss:blue", "gloss:white")
        m.lathe((0, 2.4, z + 0.45), [(0.26, 0), (0.24, 0.08), (0.2, 0.34), (0, 0.46)], ["silver", "glow:sky", "glow:ice"], 6)
        m.halo((0, 2.65, z + 0.45), "sky", 1.6)
    for side in (-1, 1):
        m.block((side * x, side * (x + 0.1)), (0.25, roof), (-z, z), "blue", solid="Metal")
        with m.at((side * (x + 0.11), 0, 0), side * 90):
            patch(m, (-z, z), (1.45, 2.2), 0, "white")
    with m.detail():
        _van_trimmings(m, x, z)
        for side in (-1, 1):
            m.box((side * (x + 0.24), floor, -z - 0.5), (0.08, roof - floor - 0.02, 1.1), "blue", yaw=-side * 20, solid="Metal")
            with m.at((side * (x + 0.24), 1.85, -z - 0.5), 90 - side * 20):
                m.prism((0, 0, 0), disc(0.3, 8), 0.11, "gloss:navy", "silver")
                m.box((0, -0.75, 0), (1.11, 0.2, 0.1), "white")
    with POLICE.decor(m), m.at((0, floor, 0)), m.fineness(1.2):
        _stakeout(m, x - 0.02, roof - floor, z - 0.12)
    m.point("PoliceVanConsole", (0, floor + 0.75, z - 0.6), 180)
    m.zone("PoliceVan_Safe", (-x, x), (floor, roof), (-z, z))
    m.zone("PoliceVan_Danger", (-7, 7), (0, 3), (-8, 8))


def _van_trimmings(m, x, z):
    motors.grille(m, (0, 0.5, z + 1.66), 0.75, 0.8)
    m.box((0, 0.3, z + 1.72), (2.5, 0.2, 0.16), "silver", bevel=0.06)
    m.lathe((0, VAN_ROOF + 0.95, -0.8), [(0, 0), (0.4, 0.06), (0.7, 0.3), (0, 0.12)], "silver", 8, roll=-40)
    m.box((0, VAN_ROOF + 0.5, -0.8), (0.1, 0.5, 0.1), "iron")
    star = [(r * sin(i * pi / 5), r * cos(i * pi / 5)) for i, r in enumerate((0.3, 0.14) * 5)]
    for side in (-1, 1):
        motors.headlamp(m, (side * 0.82, 1.25, z + 1.55), 0.22, "glow:lemon")
        m.lathe((side * 0.6, VAN_ROOF + 0.62, 1.3), [(0, -0.1), (0.08, 0), (0.1, 0.3), (0.26, 0.55), (0, 0.35)], "brass", 7, pitch=90)
        m.pipe([(side * 1.1, 1.5, z + 0.85), (side * 1.42, 1.6, z + 0.9)], 0.02, "iron", 3)
        m.ball((side * 1.44, 1.75, z + 0.9), (0.1, 0.17, 0.04), "silver", 5)
        m.prism((side * 1.16, 1.05, z + 0.35), star, 0, "gold", yaw=side * 90)
        for across, axle in ((x + 0.24, -1.1), (x - 0.2, z + 1.1)):
            motors.wheel(m, (side * across, 0.45, axle), 0.45, 0.3, "white")
            motors.mudguard(m, (side * across, 0.45, axle), 0.53, 0.46, "gloss:navy")
        for corner in (-z, z):
            m.pipe([(side * (x + 0.05), 0.25, corner), (side * (x + 0.05), VAN_ROOF, corner)], 0.11, "gloss:navy")
        with m.at((side * (x + 0.11), 0, 0), side * 90):
            m.text((0, 1.82, 0.012), "POLICE", 0.75, "navy")
            for square in range(20):
                left, low = square * 0.2 - z, 1.15 + square % 2 * 0.15
                patch(m, (left, left + 0.2), (low, low + 0.15), 0, "white")
            for vent in (-1.2, 0, 1.2):
                m.prism((vent, 2.47, 0.02), disc(0.17, 8), 0.06, "glow:verdigris", "silver")


def _stakeout(m, x, height, z):
    """Weeks of watching: a screen for each camera, a plan full of string, and nothing to show for it but empty cups."""
    m.floor((-x, x), 0.01, (-z, z), "planks:oak")
    for foot, yaw, half in (((-x, 0, 0), 90, z), ((x, 0, 0), -90, z), ((0, 0, z), 180, x)):
        with m.at(foot, yaw):
            patch(m, (-half, half), (0, 0.9), 0, "boards:walnut")
            patch(m, (-half, half), (0.9, height), 0, "bone")
    table(m, (0, 0, z - 0.4), (2.3, 0.75, 0.7), "slate")
    for screen in range(6):
        with m.at((screen % 3 * 0.75 - 0.75, 0.75 + screen // 3 * 0.58, z - 0.22), 180 + m.random.uniform(-4, 4)):
            m.box((0, 0, 0), (0.68, 0.58, 0.4), "coal", skip="-z -y")
            patch(m, (-0.28, 0.28), (0.08, 0.24), 0.21, "glow:teal")
            patch(m, (-0.28, 0.28), (0.24, 0.5), 0.21, "glow:verdigris")
            doorway = m.random.uniform(-0.22, 0.1)
            patch(m, (doorway, doorway + 0.12), (0.24, 0.44), 0.22, "glow:mint")
    m.box((0, 0.75, z - 0.6), (0.7, 0.04, 0.22), "gold", skip="-y")
    for cup_x, y in ((-0.95, 0.75), (-0.7, 0.75), (0.8, 0.75), (0.8, 0.83), (0.8, 0.91)):
        m.lathe((cup_x, y, z - 0.62), [(0.04, 0), (0.065, 0.12), (0, 0.1)], ["white", "bark"], 5)
    with m.at((-x, 1.55, -0.3), 90):
        _plan_of_the_house(m)
    with m.at((x, 0, -0.5), -90):
        sign(m, (0, 1.7, 0), "DAYS WITHOUT\nA CLUE: 212", (1.7, 0.6), "navy", letters=0.19, roll=-3)
        m.box((0, 0, 0.2), (1.6, 0.45, 0.4), "navy", bevel=0.05, solid="Wood")
        m.box((0.3, 0.45, 0.2), (0.6, 0.04, 0.32), "pink", skip="-y")
        for ring_x, icing in ((0.16, "rose"), (0.44, "walnut")):
            m.ring((ring_x, 0.52, 0.2), 0.07, 0.04, icing, 6)
    m.lathe((0, height - 0.1, -0.3), [(0, 0), (0.2, 0.1)], "glow:flame", 6)
    m.glow((0, height - 0.5, -0.3), "flame", reach=4, power=1.1)
    m.glow((0, 1.3, z - 1), "mint", reach=2.5, power=0.7)


def _plan_of_the_house(m):
    m.box((0, -0.5, 0.01), (2, 1, 0.03), "clay", skip="-z")
    m.prism((0, -0.3, 0.035), [(-0.35, 0), (0.35, 0), (0.35, 0.35), (0.1, 0.62), (-0.35, 0.35)], 0, "teal")
    pins = [(-0.75, 0.35), (0, 0.05), (0.7, 0.38), (0.75, -0.1), (0, -0.15), (-0.7, -0.1)]
    for (x, y), paper in zip(pins, ("cream", None, "lemon", "white", None, "ice")):
        if paper:
            patch(m, (x - 0.14, x + 0.14), (y - 0.3, y + 0.05), 0.035, paper)
    m.pipe([(x, y, 0.05) for x, y in pins], 0.008, "wine", 3)
