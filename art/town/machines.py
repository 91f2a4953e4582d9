"""Agatha's machines: the giant cat, the crane with its bridge, the generator and the cameras."""
from itertools import pairwise

from .houses import disc, patch
from .plan import DECOR_REACH, PLATEAU

CAT = (-7, 7, 38)
BRIDGE, BRIDGE_RAISED = (0, PLATEAU, 27), 9
MAST, JIB_HEIGHT = (5.5, PLATEAU, 34.5), 15
GENERATOR = (0, PLATEAU, 40)


def build(m):
    with m.thing("AgathaRobocatRaised", CAT, yaw=165), m.fineness(9):
        cat(m)
        m.solid((-1.8, 1.8), (0, 8), (-1.8, 1.8), "Metal", nav=0)
    with m.fineness(30):
        _crane(m)
        _bridge(m)
    with m.thing("AgathaGenerator", GENERATOR, yaw=90, reach=DECOR_REACH):
        m.box((0, 0, 0), (1.8, 1.1, 1.1), "gold", bevel=0.12, solid="Metal")
        m.ring((0.3, 0.65, 0.62), 0.35, 0.06, "iron", 8, pitch=90)
        m.pipe([(-0.5, 1, 0), (-0.5, 1.8, 0), (-0.75, 2.1, 0)], 0.1, "iron", 5)
        m.prism((-0.5, 0.7, 0.56), disc(0.18, 8), 0, "glow:mint")
    with m.thing("AgathaBridgeSwitch", (3, PLATEAU, 31), reach=DECOR_REACH):
        m.box((0, 0, 0), (0.45, 1, 0.35), "gold", taper=1.2, solid="Metal")
        m.beam((0, 1, 0), (0, 1.4, 0.2), 0.06, "iron")
        m.ball((0, 1.42, 0.21), 0.09, "orange", 5)
        m.zone("AgathaBridgeSwitch", (-1, 1), (0, 2.2), (-0.5, 1.5))
    with m.thing("AgathaCameraControl", (-3.3, PLATEAU + 1, 32.85), yaw=180, reach=DECOR_REACH):
        m.box((0, 0, 0), (0.8, 0.9, 0.3), "gold", bevel=0.04, solid="Metal")
        for x in (-0.24, 0, 0.24):
            patch(m, (x - 0.07, x + 0.07), (0.55, 0.7), 0.16, "glow:toxic")
    for number, x in enumerate((-15, -4, 12), 1):
        m.box((x, PLATEAU, 30.6), (0.12, 2.2, 0.12), "iron", skip="-y", solid="Metal")
        with m.thing(f"AgathaCamera{number}", (x, PLATEAU + 2.3, 30.6), yaw=180, pitch=25, reach=DECOR_REACH):
            m.box((0, -0.15, 0.1), (0.32, 0.3, 0.7), "silver", bevel=0.05)
            m.cylinder((0, 0, 0.42), 0.12, 0.12, "copper", pitch=90, sides=8)
            m.prism((0, 0, 0.545), disc(0.09, 8), 0, "ink")
            for side in (-1, 1):
                m.prism((side * 0.1, 0.13, 0.3), [(-0.06, 0), (0.06, 0), (side * 0.03, 0.15)], 0.05, "copper", "steel")
            m.pipe([(0, 0, -0.22), (0, 0.02, -0.4), (0, 0.2, -0.45), (0, 0.3, -0.38)], 0.025, "copper", 5)


def cat(m):
    """A sitting robot cat, nine metres to the tips of its ears, with one paw raised."""
    m.lathe((0, 0, 0), [(1.9, 0), (2.25, 1.2), (1.9, 2.8), (1.2, 4.6), (1.35, 4.7), (1.35, 5.1)],
            ["steel", "silver", "silver", "copper", "copper"],
            9, smooth=False)
    m.lathe((0, 2.9, 1.6), [(0.85, 0), (0.75, 0.3), (0.55, 0.3), (0, 0.36)], ["copper", "copper", "glow:mint"], 8, pitch=72)
    m.pipe([(-1.1, 4, 0.6), (-1.2, 2, 1.8), (-1.1, 0.3, 2)], [0.55, 0.42, 0.5], "steel")
    m.pipe([(1.1, 4, 0.4), (2.6, 4.2, 0.9), (3, 6, 1.2)], [0.55, 0.42, 0.45], "steel")
    for paw in ((-1.1, 0.35, 2.2), (1.4, 0.35, 1.9), (3, 6.3, 1.35)):
        m.ball(paw, (0.7, 0.55, 0.75), "copper", 6, smooth=False)
    m.pipe([(-1.2, 0.5, -1.2), (-3.2, 0.7, -1.4), (-4, 2.4, -1.2), (-3.3, 4, -1), (-3.9, 5.2, -1)], [0.4, 0.36, 0.3, 0.26, 0.2], "steel", 5)
    m.ball((-4, 5.5, -1), 0.42, "glow:mint", 6)
    with m.at((0, 5, 0.2), pitch=8, roll=-7):
        _head(m, "glow:toxic")


def scrap(m):
    """The heads of earlier cats lie about the meadow's edge."""
    for x, z, yaw, roll, size in ((20, 50, 20, 25, 0.55), (-22.5, 49.5, 110, -30, 0.45), (2, 60, 175, 14, 0.5)):
        with m.at((x, PLATEAU - 0.3, z), yaw, roll=roll, scale=size):
            _head(m, "slate")
        m.solid((x - size * 1.8, x + size * 1.8), (PLATEAU, PLATEAU + size * 2.4), (z - size * 1.8, z + size * 1.8), "Metal", nav=0)


def _head(m, eyes):
    m.box((0, 0, 0), (4, 2.8, 2.8), "silver", bevel=0.65, taper=0.92)
    m.prism((0, 0.95, 1.42), [(-0.25, 0.15), (0.25, 0.15), (0, -0.15)], 0.2, "copper")
    for side in (-1, 1):
        m.prism((side * 1.2, 2.5, 0), [(-0.75, 0), (0.75, 0), (side * 0.5, 1.7)], 0.5, "copper", "steel")
        m.prism((side * 0.82, 1.65, 1.36), disc(0.58, 9), 0.2, eyes, "iron")
        m.prism((side * 0.82, 1.65, 1.48), [(0, -0.48), (0.13, 0), (0, 0.48), (-0.13, 0)], 0, "ink")
        for tilt in (-0.25, 0.3):
            m.beam((side * 0.7, 0.8, 1.4), (side * 2.9, 0.8 + tilt * 1.5, 1.6), 0.06, "coal", skip="-y +y")


def _crane(m):
    x, foot, z = MAST
    m.box(MAST, (2.2, 0.7, 2.2), "ash", bevel=0.12)
    m.solid((x - 1.1, x + 1.1), (foot, foot + 0.7), (z - 1.1, z + 1.1), "Stone", nav=0)
    m.solid((x - 0.7, x + 0.7), (foot, JIB_HEIGHT), (z - 0.7, z + 0.7), "Metal", nav=0)
    corners = [(x + dx, z + dz) for dx, dz in ((-0.6, -0.6), (0.6, -0.6), (0.6, 0.6), (-0.6, 0.6), (-0.6, -0.6))]
    levels = [foot + 0.7 + (JIB_HEIGHT - foot - 0.7) * level / 5 for level in range(6)]
    for (x0, z0), (x1, z1) in pairwise(corners):
        m.beam((x0, foot, z0), (x0, JIB_HEIGHT, z0), 0.2, "mustard", skip="-y +y")
        for low, high in pairwise(levels):
            m.beam((x0, low, z0), (x1, high, z1), 0.11, "mustard", skip="-y +y")
    tip, peak = (BRIDGE[0], JIB_HEIGHT + 0.3, BRIDGE[2]), (x, JIB_HEIGHT + 3, z)
    tail = (x + (x - tip[0]) * 0.4, JIB_HEIGHT + 0.3, z + (z - tip[2]) * 0.4)
    m.box((x, JIB_HEIGHT - 0.2, z), (1.7, 3.3, 1.7), "mustard", taper=0.1)
    m.beam(tail, tip, (0.6, 0.5), "mustard")
    m.box((tail[0], tail[1] - 1.3, tail[2]), (1.5, 1.4, 1.5), "ash", yaw=36)
    for end in (tip, tail):
        m.beam(peak, end, 0.07, "coal", skip="-y +y")
    m.ball(peak, 0.25, "glow:amber", 5)
    with m.thing("AgathaCable", tip):
        m.beam((0, 0, 0), (0, BRIDGE[1] + 5 - tip[1], 0), 0.09, "coal", skip="-y +y")


def _bridge(m):
    """It stands lowered until the game can move it."""
    with m.thing("AgathaPlatform", BRIDGE):
        with m.fineness(2):
            m.block((-2, 2), (-0.25, 0), (-3, 3), "planks:pine", solid="Wood")
        m.ball((0, 5, 0), 0.25, "iron", 5)
        for x in (-1.9, 1.9):
            m.block((x - 0.15, x + 0.15), (-0.5, -0.25), (-3, 3), "mustard")
            m.railing((x, 0, -2.9), (x, 0, 2.9), "mustard", spacing=2, solid="Metal")
            for z in (-2.9, 2.9):
                m.beam((x, 1, z), (0, 5, 0), 0.05, "coal", skip="-y +y")
    m.point("AgathaPlatformRaised", (BRIDGE[0], BRIDGE_RAISED, BRIDGE[2]))
    m.point("AgathaPlatformLowered", BRIDGE)
    for name, z in (("South", BRIDGE[2] - 3), ("North", BRIDGE[2] + 3)):
        m.zone(f"BridgeBlock{name}", (-2, 2), (PLATEAU, PLATEAU + 2), (z - 0.25, z + 0.25))
