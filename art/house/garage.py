"""The garage, with the truck tipped into its pit: the bed is the ramp to the sewers."""
import math

from .plan import CELLAR, GARAGE, PIT, TRUCK_PIT
from .props import clutter, fittings, furniture, noisy, prop, spread
from .props.clutter import duck
from .props.furniture import TABLE_TOP, row_of
from .props.motors import cabin, grille, headlamp, mudguard, wheel
from .walls import at

DEPTH, RAMP_RUN = CELLAR - PIT, 4.6
TRUCK_ROLLS = 2


def build(m):
    with GARAGE.furnishing(m) as room:
        fittings.pendant(m, at(15, 1), "Garage", shade="mustard", power=2.6, drop=0.35)
        fittings.pendant(m, at(15, 6.6), shade="mustard", power=2.0, drop=0.35)
        for x in (12.3, 18.4):
            fittings.sconce(m, room.south(x, 2.2), "amber", 1.4, 4)
        m.glow((18.6, 2, 2.5), "flame", 4, 1.2)
        fittings.sconce(m, at(16.85, 0, 270, -0.8), "amber")
        _stripes(m)
        _truck(m)
        furniture.workbench(m, room.east(2.5), 2.8)
        noisy(m, "PaintTin", at(19.4, 3.2, y=TABLE_TOP), clutter.tin, scale=1.6)
        furniture.shelves(m, room.north(11.9), 2.2,
                          (row_of(clutter.bucket, 0.5), row_of(clutter.tin), row_of(clutter.bottle, paint="amber")), "steel", 0.6)
        _washing_machine(m, room.east(6))
        for x, z, count in ((10.8, -2.2, 4), (19.2, -2.2, 3), (19.2, -1.2, 1)):
            for tyre in range(count):
                m.ring((x + m.random.uniform(-0.05, 0.05), 0.13 + tyre * 0.25, z), 0.33, 0.14, "coal", 10, 5)
            m.solid((x - 0.4, x + 0.4), (0, count * 0.25), (z - 0.4, z + 0.4))
        clutter.barrel(m, at(10.7, 0.9), "blue")
        clutter.oil_stain(m, at(11.8, 0.3), 0.6)
        for x, radius in ((16.9, 0.34), (17.7, 0.42)):
            wheel(m, (x, 0.55, 7.86), radius, 0.2, "cream", yaw=90)
        fittings.pinboard(m, room.north(18.8, 1.75), 1.5, 1.1, "navy", 8)
        clutter.crate(m, at(19.3, 7.4, 8), 0.7, "pine")
        clutter.sack(m, at(18.5, 7.45, 20))
        fittings.lost_boot_poster(m, room.west(0.9, 1.7))
        fittings.picture(m, room.west(-1.2, 1.75), fittings.duck_portrait)
        fittings.lever(m, room.south(18.4, 1.3), "GarageLever", 45)
        fittings.lever(m, room.south(12.3, 1.3), "TruckLever", 90)
        fittings.button(m, room.west(2.6, 1.3), "ElectricFieldButton")
        fittings.sign(m, room.west(5.9, 1.9), "HIGH\nVOLTAGE", 1.2, 0.22, "red", "white")
        fittings.sign(m, room.north(15, 2), "MIND THE PIT", 2.4, 0.3, "mustard")
        with m.thing("GarageDoor", (15.5, 2.72, -2.8), pitch=-90, shut=90):
            m.box((0, -2.7, 0), (4, 2.7, 0.08), "planks:teal", solid="Metal")


def _stripes(m):
    (west, east), (south, north) = TRUCK_PIT
    for (x, z), yaw, length in (((west, south), 0, north - south), ((east, north), 180, north - south), ((east, south), 270, east - west)):
        count = round(length / 0.35)
        with m.at((x, 0.012, z), yaw):
            for stripe in range(count):
                m.floor((-0.25, 0), 0, (length * stripe / count, length * (stripe + 1) / count), ("mustard", "coal")[stripe % 2])


def _truck(m):
    """Five metres long along its own x; the cab is half as wide as the bed, to leave a way past it."""
    north, length = TRUCK_PIT[1][1], math.hypot(DEPTH, RAMP_RUN)
    tipped = 15, -DEPTH / 2, north - RAMP_RUN / 2
    m.point("TruckParked", (tipped[0], tipped[1] + DEPTH, tipped[2] - TRUCK_ROLLS))
    with m.thing("Truck", tipped, 90, roll=-math.degrees(math.atan2(DEPTH, RAMP_RUN))):
        front = -length / 2
        m.block((front, -front), (-0.2, 0), (-1.4, 1.4), "planks:oak", solid="Wood")
        m.block((front + 0.3, -front), (-0.45, -0.2), (-1, 1), "coal")
        m.solid((front + 1, front + 2.3), (0, 1.6), (0.325, 1.475), "Metal")
        m.solid((front + 0.05, front + 1.15), (0, 0.8), (0.375, 1.425), "Metal")
        _cab(m, at(front + 1.15, 0.9, 270))
        for z, start in ((-1.43, front + 0.1), (1.43, front + 2.4)):
            for y in (0.08, 0.36):
                m.block((start, -front - 0.3), (y, y + 0.18), (z - 0.03, z + 0.03), "pine", crooked=0.015)
            for x in spread(round(-front - start), -front - start):
                m.box((x + (start - front - 0.3) / 2, -0.2, z * 1.03), (0.09, 0.85, 0.07), "gloss:teal")
        for x in (front + 0.75, -front - 1.7):
            m.pipe([(x, -0.3, -1.5), (x, -0.3, 1.5)], 0.07, "iron", 5)
            for z in (-1.66, 1.66):
                wheel(m, (x, -0.1, z), 0.58, 0.28, "cream", yaw=90)
                mudguard(m, (x, -0.1, z), 0.68, 0.34, "gloss:teal", yaw=90)


@prop
def _cab(m):
    paint = "gloss:teal"
    m.box((0, 0, -0.5), (1.15, 0.85, 1.3), paint, bevel=0.08)
    cabin(m, (0, 0.82, -0.55), (1.1, 0.72, 1.15), paint, "cream")
    m.box((0, 0, 0.6), (0.9, 0.82, 1.05), paint, bevel=0.2, taper=(0.85, 1))
    grille(m, (0, 0.08, 1.13), 0.5, 0.58)
    m.box((0, -0.14, 1.2), (1.2, 0.14, 0.1), "silver", bevel=0.04)
    duck(m, at(0, 0.95, y=0.8), "silver", scale=0.16)
    for side in (-1, 1):
        headlamp(m, (side * 0.46, 0.62, 1.0), 0.16, "glow:flame")
        m.text((side * 0.585, 0.45, -0.5), "WATER\nWORKS", 0.2, "cream", yaw=side * 90)
    m.pipe([(0.5, 0.1, -1.2), (0.5, 1.75, -1.2), (0.5, 1.9, -1.35)], 0.06, "silver", 6)
    m.glow((0, 0.7, 1.7), "flame", 4, 1.2)


@prop
def _washing_machine(m):
    with m.thing("WashingMachine"):
        m.box((0, 0, 0.45), (1.0, 1.15, 0.85), "white", bevel=0.08, solid="Metal")
        m.rim((0, 0.52, 0.89), 0.3, 0.05, "silver")
        with m.at((0, 0.52, 0.885)):
            m.dial(0.29, "glow:blue")
        for x in (-0.3, -0.1):
            m.cylinder((x, 0.98, 0.87), 0.05, 0.04, "orange", pitch=90, sides=6)
    fittings.plumbing(m, [(0.3, 1.1, 0.15), (0.3, 3, 0.15)], 0.05)
