"""The one safe place at the top: where the neighbour hangs up his coat."""
import math

from house.props import rugs
from house.props.clutter import boot, card, crate, parcel, plant
from house.props.fittings import plumbing, sign, wheel
from house.props.furniture import bench, table
from house.walls import at

from .appliances import kettle
from .kit import bulkhead, circle, hanging_lamp, note, stroke
from .plan import LANDING, NAVE, UP


def build(m):
    with LANDING.group(m):
        hanging_lamp(m, at(18.4, 0), 5, 3.5, "Landing", "mint", 1.7, shade="brass")
        for z, yaw in ((3.75, 180), (-3.75, 0)):
            bulkhead(m, at(16, z, yaw, 2.4), "mint", 1.1)
            plumbing(m, [(14.5, 3.5, z * 0.95), (21.5, 3.5, z * 0.95), (21.5, 0, z * 0.95)], 0.12)
        rugs.oblong(m, at(19.8, 0), 2.2, 1.6, ("forest", "gold", "moss"), rugs.zigzag)
        m.point("Chest", (19, 0, 3.3), 180)
        bench(m, at(16.6, 3.35, 180), paint="sage")
        plant(m, at(20.6, 3.1), 0.5)
        table(m, at(18, -3.2), 2, 0.9, "pine")
        kettle(m, at(18.6, -3.3, 20, 0.8))
        note(m, "NoteLanding", (17.7, 1.55, -3.73), 0)
        crate(m, at(20.4, -3.1, 12))
        parcel(m, at(20.4, -3.1, 40, 0.8))
        for x in (15.3, 15.6):
            boot(m, at(x, -3.3, x * 90))
        sign(m, at(21.75, 2.4, 270, 2), "days without\nlosing a child:\n412", 1.7, 0.22)
        with m.at((21.68, 0, 0), 270):
            m.box((0, 0, -0.04), (2.2, 2.9, 0.1), "coal", bevel=0.03)
            card(m, at(0, 0.014, y=1.28), 1.6, 2.5, "glow:amber")
            with m.thing("IronDoor", (-0.85, 0, 0.1)):
                m.box((0.85, 0, 0), (1.7, 2.6, 0.14), "slate", bevel=0.05)
                wheel(m, at(0.85, 0.2, y=1.2), 0.36, "orange", 3)
                m.text((0.85, 2.05, 0.075), "UPSTAIRS", 0.26, "cream")
    with NAVE.group(m), m.at((13, UP, 3.6), 232):
        _easel(m)
    # Earlier attempts fill the corner behind it, in which one would stick.
    with NAVE.group(m), m.at((13.22, UP, 4.75), 32):
        for number, (paint, height) in enumerate((("bone", 1.0), ("white", 1.25), ("pine", 1.4))):
            m.box((0.07 * number - 0.05, 0, 0.1 * number - 0.1), (0.04, height, 1.5), paint, roll=-8)
        m.solid((-0.05, 0.3), (0, 1.3), (-0.95, 0.95), "Wood", nav=0)


def _easel(m):
    for x, z in ((-0.5, 0.15), (0.5, 0.15), (0, -0.5)):
        m.beam((x, 0, z), (x * 0.3, 2.1, -0.1), 0.06, "pine")
    m.solid((-0.35, 0.35), (0, 0.9), (-0.3, 0.1), "Wood", nav=0)
    m.glow((0, 2.0, 1.0), "flame", 4, 1.5)
    with m.thing("Easel", (0, 1.4, 0.06), pitch=-7), m.at((0, 0, 0.03)):
        m.box((0, -0.5, -0.03), (1.3, 1.0, 0.04), "white")
        stroke(m, circle(0, 0.22, 0.2), "violet", 0.05)
        stroke(m, [(-0.42 + 0.1 * math.sin(i * math.tau * 0.4), -0.2 + 0.1 * math.cos(i * math.tau * 0.4)) for i in range(6)], "violet")
        stroke(m, [(-0.24, -0.08), (-0.3, -0.2), (-0.22, -0.2), (-0.28, -0.34)], "gold")
        card(m, at(0, 0, y=-0.22), 0.22, 0.15, "red", roll=8)
        stroke(m, circle(0.4, -0.22, 0.05, 7), "red", 0.1)
        for x in (-0.36, 0, 0.36):
            stroke(m, [(x, -0.08), (x * 0.6, 0.04 - 0.06 * (x == 0))], "orange")
