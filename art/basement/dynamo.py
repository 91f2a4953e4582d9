"""A front porch a long way from any street, and behind it the room that takes the town's power."""
import math

from house.props import rugs
from house.props.clutter import disc, plant
from house.props.fittings import gauge, plumbing, sign, wall_lantern
from house.props.furniture import armchair, stool
from house.props.garden import gnome
from house.walls import at

from .kit import CORD, bulkhead, cord, hanging_lamp, slack
from .plan import DYNAMO, PORCH


def build(m):
    with PORCH.group(m):
        _porch(m)
    with DYNAMO.group(m):
        _throne(m)
        for x, yaw in ((15.3, 90), (24.7, 270)):
            with m.at((x, 0, 19.6), yaw):
                _dynamo(m)
        hanging_lamp(m, at(20, 18), 7, 4, "Dynamo", power=1.3, reach=9)
        bulkhead(m, at(22.3, 14.25, 0, 2.4))
        sign(m, at(20, 23.75, 180, 5), "more power!", 3.6, 0.5)
        for x in (-1.2, -0.9, 1.0):
            cord(m, [(17 + x * 0.6, 0, 14), (19 + x, 0, 18), (20 + x * 1.4, 0, 21.8)])
        for x in (17.5, 22.5):
            gauge(m, at(x, 23.75, 180, 4.4), 0.5)
        plumbing(m, [(14.5, 4.9, 14.5), (14.5, 4.9, 23.5), (16, 4.9, 23.5), (16, 0, 23.5)], 0.18)


def _porch(m):
    """He misses the evenings outside, so he has painted some."""
    with m.at((20, 0, 8.27)):
        disc(m, at(-2.2, 0.004, y=3.1), 0.55, "glow:cream", 14)
        disc(m, at(-1.95, 0.008, y=3.2), 0.48, "glow:navy", 14)
        for star in range(26):
            disc(m, at(m.random.uniform(-5.5, 5.5), 0.002, y=m.random.uniform(2.2, 3.9)), m.random.uniform(0.03, 0.08), "glow:lemon", 4)
        m.prism((0, 1.2, 0.01), [(-5.7, 0), (5.7, 0), *((5.7 - i * 0.95, 0.55 + 0.35 * math.sin(i * 1.3)) for i in range(13))], 0, "forest")
        for picket in range(28):
            m.prism((picket * 0.4 - 5.4, 0, 0.2), [(-0.11, 0), (0.11, 0), (0.11, 0.9), (0, 1.08), (-0.11, 0.9)], 0.04, "white",
                    roll=m.random.uniform(-4, 4))
        m.glow((-2, 2.8, 1.2), "ice", 7, 1.5)
        m.glow((3, 2.8, 1.2), "sky", 6, 1.0)
    cord(m, [(14, 0, 10.3), (18.5, 0, 11.6), (18.8, 0, 13.6), (18.85, 1, 13.7)])
    armchair(m, at(21.4, 13, 185), "moss")
    stool(m, at(20.2, 13.1))
    gnome(m, at(24.9, 9.2, 300))
    gnome(m, at(18, 9, 20))
    plant(m, at(25.1, 11), 0.6)
    rugs.oblong(m, at(17, 12.9), 1.7, 1.0, ("walnut", "sand", "pine"), rugs.checks)
    m.text((17, 0.05, 12.9), "NO", 0.45, "ink", yaw=180, pitch=-90)
    wall_lantern(m, at(20.4, 13.75, 180, 2.4), "Porch")


def _dynamo(m):
    m.box((0, 0, 0), (4.2, 0.5, 1.9), "iron", bevel=0.08)
    m.solid((-2.1, 2.1), (0, 3), (-1, 0.95), "Metal", nav=0)
    m.lathe((1.9, 1.5, 0), [(0, 0), (0.6, 0), (1.0, 0.3), *((1.0 - 0.12 * (i % 2), 0.5 + i * 0.28) for i in range(11)), (1.0, 3.5),
                            (0.6, 3.8),
                            (0, 3.8)], ["verdigris"] * 3 + ["copper"] * 10 + ["verdigris"] * 3, 10, roll=90)
    for x in (-1.2, 1.2):
        m.lathe((x, 2.4, 0), [(0.2 - 0.1 * (i % 2), i * 0.14) for i in range(8)], "bone", 6)
        m.ball((x, 3.6, 0), 0.28, "glow:sky", 8)
        m.halo((x, 3.6, 0), "sky", 1.8)
        m.glow((x, 3.4, 1), "sky", 6, 1.4)
        m.pipe(slack((x, 3.4, 0), (x * 0.4, 6.6, 4.6), 0.9), 0.026, CORD, 3)


def _battery(m, x, y, z):
    with m.at((x, y, z), m.random.uniform(-6, 6)):
        m.box((0, 0, 0), (0.56, 0.36, 0.4), m.random.choice(("coal", "navy", "iron", "teal")), skip="-y")
        m.box((0, 0.12, 0.2), (0.36, 0.14, 0.012), m.random.choice(("mustard", "bone")), skip="-z")
        for side, paint in ((-1, "copper"), (1, "silver")):
            m.box((side * 0.18, 0.36, 0.1), (0.06, 0.05, 0.06), paint, skip="-y")


def _throne(m):
    with m.at((20, 0, 23), 180):
        for column, tall in enumerate((3, 5, 7, 9, 7, 5, 3)):
            for row in range(tall):
                _battery(m, (column - 3) * 0.58, row * 0.4, -0.45)
        for x, tall in ((-0.87, 3), (0.87, 3), (-0.29, 2), (0.29, 2)):
            for row in range(tall):
                for z in (0, 0.42):
                    _battery(m, x, row * 0.4, z)
        m.solid((-2, 2), (0, 3.6), (-0.75, -0.25), "Metal", nav=0)
        m.solid((-1.15, 1.15), (0, 0.76), (-0.25, 0.62), "Metal", nav=0)
        with m.thing("Throne", (0, 0.77, 0.22)):
            m.box((0, 0, 0), (1.05, 0.16, 0.75), "plum", bevel=0.07)
            m.lathe((0, 0.15, 0), [(0.24, 0), (0.2, 0.08), (0.08, 0.08), (0, 0.02)], ["gold", "gold", "ink"], 5)
        with m.thing("ThroneJoystick", (0.87, 1.17, 0.35), reach=16):
            m.cylinder((0, 0, 0), 0.03, 0.45, "silver", sides=5)
            m.ball((0, 0.5, 0), 0.09, "orange", 7)
        with m.thing("ThroneLamps", (0, 0, -0.4)):
            for column, tall in enumerate((3, 5, 7, 9, 7, 5, 3)):
                m.ball(((column - 3) * 0.58, tall * 0.4 + 0.14, 0), (0.13, 0.18, 0.13), "glow:white", 6)
        m.point("ThroneKey", (0, 1.15, 0.22))
        m.point("ThroneKeyRest", (0, 1.2, 0.22), 90, 90)
        m.point("ThroneStand", (0, 0, 1.9), 180)
        m.glow((0, 2.2, 1.4), "amber", 6, 1.8)
