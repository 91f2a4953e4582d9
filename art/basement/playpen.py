"""The ring in its crater, the shoal that circles it, and the pen that the neighbour built around it."""
import math

from house.props.clutter import disc, duck, toy_ball
from house.props.fittings import sign
from house.walls import at

from .appliances import any_small, bed_end, television
from .kit import CORD, slack
from .plan import NAVE
from .ring import OUTER, ring

# The ring looks south-east, a little more east than south, so that the first picture shows its face.
YAW, LEAN, MIDDLE = 120, -7, 4.5
SILL, GANGWAY = 1.5, 3.4
PEN, PEN_HEIGHT, GATE = 5, 2.3, 1.1
# The gate stands before the gangway's foot, so that whoever runs in runs up.
GATE_Z = -2.4


def build(m):
    with NAVE.group(m, "Ring", category="Ring"):
        with m.at(yaw=YAW), m.fineness(3):
            _crater(m)
            _gangway(m)
            with m.at((0, MIDDLE, -0.35), pitch=LEAN):
                ring(m)
                _scarf(m)
                _clamps(m)
            m.lamp("Ring", (0, MIDDLE, 2), "aura", 19, 2.0)
            m.lamp("RingBack", (0, MIDDLE, -2.6), "aura", 18, 1.8)
        _pen(m)
        _dragon(m)
        for number, (radius, y, count, scale) in enumerate(((6.3, 4.6, 8, 1.5), (7.4, 6.6, 9, 1.8), (5.6, 9.0, 6, 1.7)), 1):
            with m.thing(f"Shoal{number}", (0, y, 0)), m.fineness(9):
                _shoal(m, radius, count, scale, 1 if number % 2 else -1, number * 2)


def _crater(m):
    m.lathe((0, 0.02, 0), [(3.9, 0), (3.2, 0.14), (2.5, 0.04), (0, 0.03)], "gravel:dusk", 14, smooth=False)
    for crack in range(11):
        with m.at(yaw=crack * 33 + m.random.uniform(-8, 8)):
            points = [((i % 2 - 0.5) * m.random.uniform(0.2, 0.6), 0.05, 3.6 + i * m.random.uniform(0.5, 0.62)) for i in range(6)]
            m.pipe([(x, 0, z) for x, _, z in points], [0.08, 0.07, 0.055, 0.04, 0.03, 0.01], "glow:aura", 4)
    for side in (-1, 1):
        for x, z, size in ((1.7, 0.5, 1.0), (2.6, -0.2, 1.35), (1.5, -0.9, 1.1), (3.1, 0.7, 0.6), (0.5, -1.2, 0.8)):
            m.box((side * x, -0.15, z), (size, size, size * 0.9), "slate", bevel=0.1, crooked=0.12, taper=0.7, roll=-side * 18,
                  yaw=m.random.uniform(0, 90))
        m.solid((side * 0.9, side * 3.3), (0, 6), (-1.3, 0.6), nav=0)
    m.solid((-0.9, 0.9), (0, SILL), (-1.3, 0.85), nav=0)
    m.solid((-0.9, 0.9), (SILL, 6), (-1.3, -1.0), nav=0)
    m.box((0, 0, 0), (1.7, SILL + 0.01, 1.7), "gloss:dusk", bevel=0.08)
    m.zone("Sill", (-0.9, 0.9), (SILL - 0.2, 4), (-0.9, 0.5))
    m.zone("EndGame", (-0.9, 0.9), (SILL, 4), (-1, -0.35))


def _gangway(m):
    """It lies flat until the red card lifts its far end to the sill."""
    run = math.sqrt(GANGWAY ** 2 - SILL ** 2)
    with m.thing("Gangway", (0, 0, 0.85 + run), 180, raised=-round(math.degrees(math.asin(SILL / GANGWAY)), 1)):
        for plank in range(9):
            m.box((0, -0.02, (plank + 0.5) * GANGWAY / 9), (1.5, 0.1, GANGWAY / 9 - 0.03), ("mustard", "pine")[plank % 2], crooked=0.012)
        for side in (-1, 1):
            m.box((side * 0.75, -0.08, GANGWAY / 2), (0.1, 0.2, GANGWAY), "copper")
            for post in range(4):
                m.box((side * 0.78, 0, 0.35 + post * (GANGWAY - 0.5) / 3), (0.07, 0.6, 0.07), "copper", skip="-y")
            m.pipe([(side * 0.78, 0.6, 0.3), (side * 0.78, 0.6, GANGWAY - 0.1)], 0.05, "mustard", 5)
            m.solid((side * 0.78 - 0.05, side * 0.78 + 0.05), (0, 0.62), (0.3, GANGWAY - 0.1), "Metal", nav=0, layer="Ignore Raycast")
        m.solid((-0.8, 0.8), (-0.2, 0.03), (0, GANGWAY), "Wood")


def _scarf(m):
    with m.at(roll=-58):
        m.box((0, 2.93, 0), (0.42, OUTER - 2.75, 1.34), "leaf", bevel=0.08, taper=(1, 0.85))
    m.point("Scarf", (3.1, 1.2, 0.75))
    for x, long in ((2.85, 7), (3.25, 5)):
        for band in range(long):
            m.box((x + 0.07 * math.sin(band * 1.1), 1.9 - (band + 1) * 0.26, 0.72), (0.34, 0.27, 0.05), ("cream", "leaf")[band % 2],
                  roll=7 * math.cos(band * 1.1))
    m.glow((3.0, 1.2, 1.8), "flame", 3, 1.6)


def _clamps(m):
    for turn in (-103, 77, 128, -129):
        with m.at(roll=turn):
            m.box((0, OUTER - 0.35, 0), (0.3, 0.6, 1.3), "copper", bevel=0.05)
        x, y = -(OUTER + 0.2) * math.sin(math.radians(turn)), (OUTER + 0.2) * math.cos(math.radians(turn))
        for z in (-0.3, 0.3):
            m.pipe([(x, y, z), (x * 1.08, y - 0.5, z * 2), (x * 1.02, -3.6, z * 3), (x * 0.9, -4.45, z * 5)], 0.035, CORD, 3, elbow=0.6)


def _pen(m):
    paints = ("white", "brass", "sky", "rose", "bone", "verdigris")
    for turn in (0, 90, 180, 270):
        with m.at(yaw=turn), m.fineness(3):
            spans = [(-PEN, -GATE_Z - GATE), (GATE - GATE_Z, PEN)] if turn == 90 else [(-PEN, PEN)]
            for west, east in spans:
                count = round((east - west) / 1.95)
                for number in range(count):
                    bed_end(m, at(west + (number + 0.5) * (east - west) / count, PEN + m.random.uniform(-0.05, 0.05)),
                            (east - west) / count,
                            PEN_HEIGHT + m.random.uniform(-0.35, 0.3), m.random.choice(paints), 6, roll=m.random.uniform(-2, 2))
                m.solid((west, east), (0, 7), (PEN - 0.08, PEN + 0.08), "Metal", nav=0, layer="Ignore Raycast")
            if turn != 90:
                _quilts(m, turn)
            m.lathe((PEN, 0, PEN), [(0.14, 0), (0.08, 0.3), (0.08, 2.9), (0.17, 3.05), (0, 3.25)], "brass", 6)
            _bunting(m, slack((-PEN, 2.95, PEN), (PEN, 2.95, PEN), 0.35, 14))
    m.solid((PEN - 0.08, PEN + 0.08), (2.5, 7), (GATE_Z - GATE, GATE_Z + GATE), "Metal", nav=0, layer="Ignore Raycast")
    sign(m, at(PEN + 0.1, 1.8, 90, 1.35), "DO NOT FEED\n(I do that)", 1.7, 0.24)
    duck(m, at(3.6, 3.7, 120), scale=0.7)
    toy_ball(m, at(-3.6, -3.9), 0.3)
    m.lathe((1.2, 0, 4), [(0.7, 0), (0.6, 0.3), (0.5, 0.3), (0.45, 0.12), (0, 0.12)], "sky", 10)
    for number in range(4):
        m.ball((1.2 + 0.22 * math.sin(number * 1.6), 0.25, 4 + 0.22 * math.cos(number * 1.6)), 0.13, "glow:flame", 5)


def _quilts(m, turn):
    """Whoever crouches behind one is hidden from the probe outside."""
    for x, paint, patch in ((-2.9, "rose", "cream"), (2.9, "teal", "lemon")) if turn else ((-2.9, "plum", "peach"),):
        m.box((x, 0.06, PEN), (2.5, 1.3, 0.14), paint, bevel=0.05)
        for column, row in ((-2, 0), (0, 0), (2, 0), (-1, 1), (1, 1), (-2, 2), (0, 2), (2, 2)):
            for side in (-1, 1):
                m.box((x + column * 0.47, 0.16 + row * 0.38, PEN + side * 0.07), (0.4, 0.33, 0.03), patch, crooked=0.02)
        m.solid((x - 1.25, x + 1.25), (0, 1.35), (PEN - 0.1, PEN + 0.1), "Wood", nav=0)


def _bunting(m, points):
    m.pipe(points, 0.012, "bone", 3)
    for number, (a, b) in enumerate(zip(points, points[1:])):
        m.face([a.lerp(b, 0.2), a.lerp(b, 0.8), ((a.x + b.x) / 2, a.y - 0.4, a.z)], ("lemon", "rose", "sky", "peach")[number % 4])


def _dragon(m):
    """A nursery dragon. Its jaws are the gate, and it eats green cards."""
    with m.at((PEN, 0, GATE_Z), 90):
        m.point("Dragon", (0, 0, 0))
        for side in (-1, 1):
            m.box((side * (GATE + 0.22), 0, 0), (0.5, 2.6, 0.6), "leaf", bevel=0.14, taper=0.85, solid="Wood")
            m.ball((side * (GATE + 0.25), 0.18, 0.35), (0.36, 0.24, 0.42), "lime", 7)
            m.prism((side * (GATE + 0.3), 1.7, -0.1), [(0, 0), (side * 0.5, 0.2), (side * 0.7, -0.05), (side * 0.9, 0.4),
                                                       (side * 1.25, 0.3),
                                                       (side * 1.0, 1.15), (0, 0.7)], 0.08, "lime")
            m.ball((side * 0.55, 3.2, 0.2), 0.3, "white", 8)
            m.ball((side * 0.5, 3.22, 0.44), 0.11, "ink", 6)
            m.cylinder((side * 1.0, 3.0, -0.1), 0.16, 0.55, "lemon", top=0, sides=6, roll=-side * 25)
            disc(m, at(side * 0.3, 0.757, y=2.72), 0.08, "ink", 6)
        m.box((0, 2.42, 0.1), (2.9, 0.68, 1.3), "leaf", bevel=0.26, taper=(0.85, 1))
        for name, y, tip, z in (("Upper", (1.9, 2.5), -1, 0), ("Lower", (0, 1.3), 1, 0.02)):
            with m.thing(f"Dragon{name}"):
                edge = y[0] if tip < 0 else y[1]
                m.block((-GATE, GATE), y, (z - 0.08, z + 0.08), "rose" if tip < 0 else "lime", bevel=0.04)
                for tooth in range(4 if tip < 0 else 5):
                    x = (tooth - (1.5 if tip < 0 else 2)) * 0.44
                    m.prism((x, edge - tip * 0.16, 0.12), [(-0.19, 0), (0.19, 0), (0, tip * 0.36)], 0.06, "white")
                m.solid((-GATE, GATE), (y[0], y[1] + 0.25 * (tip > 0)), (-0.08, 0.08), "Wood")
        with m.thing("DragonLock", (0, 0.95, 0.2), reach=24):
            m.box((0, -0.17, 0), (0.55, 0.34, 0.16), "gold", bevel=0.05)
            m.box((0, -0.1, 0.04), (0.4, 0.2, 0.1), "grass")
            m.box((0, -0.02, 0.05), (0.3, 0.04, 0.1), "ink")
        m.glow((0, 2.2, 2.2), "flame", 6, 1.3)


def _shoal(m, radius, count, scale, way, first):
    """They swim nose first, and their cords ripple behind them."""
    for number in range(count):
        angle, far, y = (number + m.random.uniform(-0.2, 0.2)) * 360 / count, radius + m.random.uniform(-0.5, 0.5), m.random.uniform(-0.6,
                                                                                                                                     0.6)
        with m.at(yaw=angle), m.at((0, y, far), 90 * way, m.random.uniform(-14, 14), m.random.uniform(-18, 18), scale):
            if number == 4:
                television(m, at(0, 0, y=-0.1), scale=0.8)
            else:
                any_small(m, at(0, 0), first + number)
            tail = [(way * 0.013 * i * i, 0.1 + 0.1 * math.sin(i * 1.3), -0.15 - i * 0.19) for i in range(8)]
            m.pipe(tail, 0.015, CORD, 3)
            m.box(tail[-1], (0.09, 0.12, 0.06), "bone", pitch=-90)
