"""Everything that the town has missed, sorted by somebody who gave up."""
from house.props import spread
from house.props.clutter import boot, parcel
from house.props.fittings import sign
from house.walls import at

from .appliances import ENAMELS, any_small, fridge, television, washer
from .kit import balustrade, bulkhead, cord, hanging_lamp, lift, push_button, watcher
from .plan import LOST, UP

SHELF = -23
# Counted from the door.
CUPBOARDS = [(5.2, 0, -14.25, 180), (2.25, 0, -16.2, 90), (4.6, 0, -25.75, 0), (9, 0, -25.75, 0), (6.5, UP, -25.75, 0)]


def build(m):
    with LOST.group(m):
        _shelf(m)
        _heap(m)
        _mattresses(m)
        for number, (x, y, z, yaw) in enumerate(CUPBOARDS, 1):
            with m.at((x, y, z), yaw):
                _cupboard(m, number)
        hanging_lamp(m, at(6, -16.4), 7.3, 3.4, "Lost", power=1.6)
        hanging_lamp(m, at(7, -24.6), UP, 2.8, power=1.2, reach=6)
        hanging_lamp(m, at(9, -24.2), 7.2, 6.1, power=1.2, reach=6)
        bulkhead(m, at(13.75, -20, 270, 2.8))
        m.glow((8, 5.8, -17), "aura", 8, 1.0)
        watcher(m, "LostCamera", (2.25, 3.6, -17.9), 70, ((3, 6), (0, 2.5), (-18.8, -16.4)))
        cord(m, [(8.6, 0, -14), (7.4, 0, -16.2), (4.4, 0, -17.8), (2, 0, -20.3)])
        for y in (3.9, 5.1):
            m.block((3, 11), (y - 0.08, y), (-14.85, -14.25), "walnut")
            for number, x in enumerate(spread(9, 7.6)):
                any_small(m, at(7 + x, -14.55, 180 + m.random.uniform(-30, 30), y), number + int(y), scale=1.25)
        for number, z in enumerate(spread(7, 3.4)):
            with m.at((13.6, 4.2 + 0.2 * (number % 3), z - 17), roll=m.random.uniform(-8, 8)):
                m.lathe((0, 0, 0), [(0, 0), (0.13, 0.75), (0.015, 0.7), (0.015, 1.1)], ENAMELS[number], 5)


def _shelf(m):
    m.block((2.25, 13.75), (UP - 0.25, UP), (-25.75, SHELF), "planks:ash", solid="Wood")
    for x in (2.5, 6.8, 11.3):
        m.box((x, 0, SHELF - 0.2), (0.25, UP - 0.25, 0.25), "walnut", solid="Wood")
    balustrade(m, (2.25, UP, SHELF), (11.6, UP, SHELF))
    lift(m, LOST, "LostLift", 12.7, SHELF + 1.02, has_rail=True)
    push_button(m, "LostLiftButton1", (13.45, 1.6, SHELF + 1), 270, post=True)
    push_button(m, "LostLiftButton2", (11.3, 1.3, SHELF), 0)
    sign(m, at(7, SHELF, 0, UP - 0.2), "MINE NOW", 2, 0.3)
    for x, y in ((11.6, 0), (12.6, 0), (12.1, 1.05), (10.2, UP), (3.9, UP)):
        washer(m, at(x, -25.3, m.random.uniform(-8, 8), y), m.random.choice(ENAMELS), "glow:navy")
        m.solid((x - 0.46, x + 0.46), (y, y + 1.05), (-25.75, -24.9), "Metal", nav=0)
    for x in (6.2, 6.7, 7.4):
        boot(m, at(x, -25.3, x * 200), m.random.choice(("moss", "lemon", "sky")))


def _heap(m):
    with m.at((7.8, 0, -19.6)):
        for x, y, z, yaw, roll, ajar in ((-0.9, 0, 0.6, -20, 0, False), (0.1, 0, 0.75, 5, 0, True), (1.0, 0, 0.4, 60, 0, False),
                                         (0.8, 0, -0.6, 140, 0, False), (-0.2, 0, -0.7, 185, 0, False), (-1.0, 0, -0.4, 262, 0, True),
                                         (0.9, 2.2, 0.4, 5, 88, False), (0.9, 2.2, -0.45, -8, 93, False), (-0.4, 2.6, 0, -25, 7, False),
                                         (0.5, 2.6, 0, 30, -9, True)):
            fridge(m, at(x, z, yaw, y), m.random.choice(ENAMELS), ajar=ajar, roll=roll)
        television(m, at(0, 0, -15, 4.38), roll=6, scale=1.3)
        m.solid((-1.4, 1.4), (0, 5), (-1.05, 1.1), "Metal", nav=0)


def _mattresses(m):
    """A ramp to a hole, through which one drops into the hall."""
    m.ramp((12.6, 0, -19.2), 0, 2.3, 2, 4, solid="Wood", thickness=2, nav=0)
    m.solid((11.45, 13.75), (0, 2), (-15.2, -14.25), "Wood", nav=0)
    for layer in range(6):
        m.block((11.5, 13.7), (layer * 0.33, layer * 0.33 + 0.32), (-18.2 + layer * 0.62, -14.25), ENAMELS[layer], bevel=0.1, crooked=0.03)
    for number in range(2):
        with m.at((12.6, number, -19.2 + number * 2), pitch=-26.6):
            m.box((0, -0.22, 1.12), (2.2, 0.24, 2.2), ("wallpaper:bone", "wallpaper:sky")[number], bevel=0.1)
    parcel(m, at(10.9, -14.8, 15))


def _cupboard(m, number):
    paint = ("oak", "teal", "rust", "plum", "moss")[number - 1]
    half, height, depth = 0.7, 2.2, 0.65
    # A little narrower than the sides, in whose faces theirs would flicker.
    inner = half - 0.01
    for x, y, z in (((-half, 0.06 - half), (0, height), (0, depth)), ((half - 0.06, half), (0, height), (0, depth)),
                    ((-inner, inner), (0, 0.95), (0, depth - 0.01)), ((-inner, inner), (0, height - 0.01), (0.01, 0.09))):
        m.block(x, y, z, paint, solid="Wood")
    m.box((0, height - 0.02, depth / 2), (1.55, 0.16, depth + 0.1), paint, bevel=0.04, taper=1.08, roll=2, solid="Wood")
    m.box((0, 0.2, depth), (1.1, 0.55, 0.04), "pine", bevel=0.015)
    m.text((0, 0.48, depth + 0.025), str(number), 0.5, "ink")
    any_small(m, at(0.36, 0.27, -20, 0.95), number, scale=0.8)
    m.glow((0, 1.9, 0.4), "flame", 2, 1.6)
    m.point(f"Cupboard{number}", (-0.15, 0.97, 0.36))
    for side, name in ((-1, "Left"), (1, "Right")):
        with m.thing(f"Cupboard{number}{name}", (side * half, 0.95, depth + 0.03), reach=18):
            m.box((-side * half / 2, 0, 0), (half - 0.01, height - 0.97, 0.05), "pine", bevel=0.02)
            m.box((-side * half / 2, 0.16, 0.02), (half - 0.26, height - 1.3, 0.04), paint, crooked=0.015)
            m.ball((-side * (half - 0.08), 0.4, 0.06), 0.045, "gold", 5)
