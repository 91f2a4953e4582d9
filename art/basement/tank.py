"""The float in its basin, and the grotto that it hides."""
import math
from itertools import product

from house.props.clutter import barrel, disc, mushrooms
from house.props.fittings import gauge, plumbing, sign
from house.walls import at

from .kit import balustrade, bulkhead, cord, grating, hanging_lamp, lift, pool, push_button, valve_panel
from .plan import BASIN, GROTTO, OPENINGS, TANK, TANK_STAIR, UP

FROG = (-25, 0, -15)


def build(m):
    with TANK.group(m):
        _basin(m)
        _float(m)
        # Before the float, where it is seen from the arch.
        valve_panel(m, "FloatPanel", (-15.72, 0, 1.3), 90, "FLOAT")
        cord(m, [(-14, 0, -1.1), (-14.9, 0, 0.2), (-15.6, 0, 1)])
        push_button(m, "FieldButton", (-14.32, 1.3, 5), 270)
        sign(m, at(-14.25, 5, 270, 2), "ELECTRIC FIELD\nON THE PORCH:\noff for 15 seconds", 1.9, 0.18)
        sign(m, at(-17, 5.75, 180, 1.75), "TO THE FROG\nonce the float is down", 2, 0.2)
        hanging_lamp(m, at(-17, -1), 7, 4.6, "Tank", power=1.7, reach=10)
        for x in (-17, -23):
            bulkhead(m, at(x, 5.75, 180, 2.4), "amber" if x > -20 else "verdigris")
        m.glow((-22, 5, -2), "verdigris", 9, 2)
        for x in (-23, -17):
            plumbing(m, [(x, 1, -5.85), (x, 1, -5.5), (x, 5, -5.5), (-20, 5, -5.5)], 0.22, "verdigris", 8)
        gauge(m, at(-20, -5.3, 0, 5), 0.6)
        plumbing(m, [(-25.45, 0, 4.5), (-25.45, 4.2, 4.5), (-25.45, 4.2, -5.6)], 0.25, "copper", 8)
        barrel(m, at(-25.2, -5.1), "teal")
    with GROTTO.group(m):
        _grotto(m)
        _frog(m)


def _basin(m):
    (west, east), (south, north) = BASIN[0], (BASIN[1][0], TANK_STAIR[1][1])
    m.cell("Tank", (west, east), (-UP - 0.15, 0), (-6, north))
    m.floor((west, east), -UP - 0.03, (-6, north), "cobbles:deep", solid="Stone")
    arch = OPENINGS["GrottoArch"].hole
    m.sheet(lambda u, v: (u, v, south), (west, east), (-UP, 0), "bricks:deep", (0, 0, 1), [arch])
    m.sheet(lambda u, v: (u, v, north), (west, east), (-UP - 0.03, 0), "bricks:deep", (0, 0, -1))
    for x, side in ((west, 1), (east, -1)):
        m.sheet(lambda u, v: (x, v, u), (south, north), (-UP - 0.03, 0), "bricks:deep", (side, 0, 0))
        m.solid((x - side * 0.3, x), (-UP, -0.25), (-6, north), nav=0)
    m.solid((west, east), (-UP, -0.25), (north, north + 0.3), nav=0)
    for x in ((west, arch[0][0]), (arch[0][1], east)):
        m.solid(x, (-UP, -0.25), (-6, south), nav=0)
    with m.fineness(2.2):
        m.stairs((-22.5, -UP, 3), 90, 2, UP, 6.5, "slate", "Stone")
    m.face([(-22.5, -UP, 2.02), (-16, -UP, 2.02), (-16, -0.2, 2.02)], "bricks:deep", (0, 0, -1))
    m.ramp((-22.1, -UP, 3), 90, 1.96, UP - 0.25, 6.05, thickness=3.2, nav=0)
    balustrade(m, (east, 0, north), (west, 0, north))
    balustrade(m, (west, 0, north), (west, 0, 2))
    balustrade(m, (east, 0, 2), (-22.5, -UP, 2.06))
    # Whoever runs along the brink is kept from it; the gap in the south leads onto the float.
    balustrade(m, (east + 0.06, 0, -2.6), (east + 0.06, 0, 2), nav=1)
    bulkhead(m, at(-22.6, north, 180, -1.5), "verdigris", 2.2, 8)


def _deck(m, x, z):
    """Bars over shining water, within a rim of planks."""
    inner = [(low + 0.4, high - 0.4) for low, high in (x, z)]
    with m.fineness(2.5):
        m.floor(x, 0.01, z, "planks:verdigris", [inner])
        m.floor(x, -0.2, z, "glow:verdigris")
        m.floor(x, -0.12, z, "water:teal")
        for radius in (1.7, 2.2, 2.8, 3.3):
            m.ring((-20.4, -0.11, -1.6), radius, 0.03, "glow:mint", 16, 3)
        for bar in range(1, 16):
            across, along = (low + (high - low) * bar / 16 for low, high in inner)
            m.floor((across - 0.03, across + 0.03), 0.008, inner[1], "coal")
            if bar % 4 == 0:
                m.floor(inner[0], 0.002, (along - 0.06, along + 0.06), "coal")


def _float(m):
    """The largest ballcock in the world. Its deck is a floor at either end of its way."""
    (west, east), (south, north) = BASIN
    x, z = (west + 0.03, east - 0.03), (south + 0.06, north - 0.03)
    m.zone("FloatDeck", (west + 0.3, east - 0.3), (-0.4, 1.6), (south, north - 0.3))
    with m.thing("Float"):
        _deck(m, x, z)
        m.block(x, (-UP, 0), z, "planks:copper", skip="+y -y")
        m.solid(BASIN[0], (-0.3, 0), BASIN[1], "Metal", nav=1)
        m.solid(x, (-UP, -0.3), z, "Metal")
        with m.at((-20.4, 0, -1.6)):
            m.lathe((0, 0, 0), [(1.3, 0), (1.2, 0.25), (0.8, 0.4)], "verdigris", 12)
            m.ball((0, 1.95, 0), 1.75, "copper", 16)
            m.ring((0, 1.95, 0), 1.76, 0.09, "verdigris", 16)
            for rivet in range(16):
                with m.at(yaw=rivet * 22.5):
                    m.ball((0, 2.2, 1.72), 0.06, "brass", 4)
            m.pipe([(0, 3.6, 0), (0, 4.0, 0), (-1.5, 4.9, 0), (-1.5, 11, 0)], 0.13, "brass", 6, elbow=0.4)
            m.solid((-1.3, 1.3), (0, 3.5), (-1.3, 1.3), "Metal", name="FloatBall", nav=1)
            for turn in (0, 45, 90, 135):
                with m.at(yaw=turn):
                    m.solid((-1.76, 1.76), (0.3, 3.4), (-0.73, 0.73), "Metal", nav=0)
        m.cylinder((-25.3, -0.5, -1.5), 0.32, 4.2, "glow:teal", sides=8)
    m.cylinder((-25.3, 0, -1.5), 0.4, 4, "glass:ice", sides=8, solid="Metal")
    m.cylinder((-25.3, 0, -1.5), 0.48, 0.25, "brass", sides=8)
    m.solid((-21.7, -19.1), (-UP, -1), (-2.9, -0.3), "Metal", name="FloatBallBelow", nav=0)


def _grotto(m):
    rocks = [(-28.6, -7.6, 2.2), (-28.8, -12, 1.6), (-28.4, -18.5, 2.6), (-23.6, -19, 1.5), (-16, -18.6, 2.3), (-24.6, -7.2, 1.4),
             (-20.6, -11.6, 1.5), (-19.6, -16.4, 1.3)]
    for x, z, size in rocks:
        m.lathe((x, 0, z), [(size * 0.62, 0), (size * 0.42, size * 0.7), (size * 0.2, 2.9), (size * 0.3, 4.6), (size * 0.8, 7.4)],
                "cobbles:deep", 6, smooth=False, yaw=x * 40)
        m.solid((x - size * 0.45, x + size * 0.45), (0, 6.5), (z - size * 0.45, z + size * 0.45), nav=0)
        for turn in (x * 30, x * 30 + 150):
            with m.at((x, 0, z), turn):
                colour = m.random.choice(("sky", "aura", "ice"))
                mushrooms(m, at(0, size * 0.7), f"glow:{colour}", scale=m.random.uniform(1.4, 2.8))
                m.glow((0, 0.9, size * 0.7 + 0.5), colour, 5, 1.7)
    for x, z in product(range(-28, -16, 2), range(-18, -7, 3)):
        m.cylinder((x + m.random.uniform(-1, 1), 7.4, z + m.random.uniform(-1, 1)), 0.35, m.random.uniform(1.5, 3.2), "deep", top=0,
                   sides=5,
                   roll=180)
    for x, z, radius in ((-25, -15, 2.9), (-22, -9, 1.3), (-17.6, -15, 1.2)):
        pool(m, x, z, radius, "teal")
    for x, z in ((-26.8, -13.6), (-23.4, -16.8), (-26.6, -16.6), (-22.2, -9.2)):
        disc(m, at(x, z, y=0.03), 0.42, "leaf", 8, pitch=-90)
    grating(m, (-20.4, -19.6), (-10.4, -6.3))
    m.lamp("Grotto", (-23, 3.2, -13.6), "verdigris", 9, 2.0)
    m.point("Fog", (-23, 0.4, -13))
    _lift_pier(m)
    lift(m, GROTTO, "GrottoLift", -16.57, -12)
    push_button(m, "GrottoLiftButton1", (-16.6, 1.6, -12.85), 0, post=True)
    push_button(m, "GrottoLiftButton2", (-14.32, 1.3, -10.2), 270)
    sign(m, at(-14.25, -10.2, 270, 1.85), "LIFT to the hall\nGet on first", 1.5, 0.18)
    push_button(m, "GrottoLiftButton3", (-14.32, UP + 1.3, -10.55), 270)
    for y in (2.3, UP + 2.3):
        bulkhead(m, at(-14.25, -10.2, 270, y))
    m.point("StarKey", (-23.6, 0.02, -14.2))


def _lift_pier(m):
    """The door above swings out over it. Over the lift, its leaf would hold back whoever rides up."""
    x, z = (-15.55, -14.25), (-13, -11)
    m.block(x, (0, UP), z, "bricks:deep", skip="-y")
    m.solid(x, (0, UP), z, nav=0)
    for side in (z[0] + 0.06, z[1] - 0.06):
        balustrade(m, (x[1], UP, side), (x[0] + 0.05, UP, side))


def _frog(m):
    with m.at(FROG, 55):
        with m.thing("Frog"):
            m.ball((0, 0.75, -0.35), (1.15, 0.85, 1.1), "gloss:leaf", 12, pitch=-15)
            m.ball((0, 1.3, 0.2), (0.98, 0.48, 0.78), "gloss:leaf", 12)
            m.pipe([(0.93 * math.sin(a / 4), 1.2 + 0.006 * a * a, 0.2 + 0.76 * math.cos(a / 4)) for a in range(-5, 6)], 0.03, "ink", 3)
            for side in (-1, 1):
                m.ball((side * 0.52, 1.78, 0.35), 0.3, "glow:lemon", 8)
                m.ball((side * 0.52, 1.88, 0.3), (0.34, 0.26, 0.34), "leaf", 8, pitch=-15)
                m.ball((side * 0.54, 1.74, 0.61), (0.15, 0.06, 0.05), "glow:ink", 6)
                m.ball((side * 1.1, 0.45, -0.5), (0.42, 0.52, 0.75), "gloss:moss", 8)
                m.pipe([(side * 0.7, 0.9, 0.2), (side * 0.95, 0.5, 0.45), (side * 0.7, 0.08, 0.65)], [0.2, 0.15, 0.12], "leaf", 6)
                for toe in (-1, 0, 1):
                    m.ball((side * 0.7 + toe * 0.17, 0.07, 0.85), (0.09, 0.08, 0.2), "lime", 5, yaw=toe * 25)
            m.lathe((0.05, 1.74, -0.1), [(0.26, 0), (0.24, 0.34), (0, 0.34)], "copper", 8, roll=-10)
            m.beam((0.2, 1.85, -0.2), (0.7, 1.8, -0.6), 0.05, "coal")
            with m.thing("FrogThroat", (0, 0.8, 0.4)):
                m.ball((0, 0, 0), (0.68, 0.42, 0.48), "lemon", 10)
            with m.thing("FrogLids"):
                for side in (-1, 1):
                    m.ball((side * 0.52, 1.79, 0.36), 0.36, "leaf", 8)
                    m.pipe([(side * 0.52 + 0.35 * math.sin(a / 3), 1.72 - 0.1 * math.cos(a / 2), 0.36 + 0.36 * math.cos(a / 3))
                            for a in range(-3, 4)], 0.022, "ink", 3)
        m.solid((-0.8, 0.8), (0, 1.2), (-1.1, 0.5), "Water", nav=0)
