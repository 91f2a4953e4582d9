"""Small things that stand on furniture and floors."""
import math

from ..walls import at
from . import prop, small

BOOK_COLOURS = ("wine", "teal", "mustard", "navy", "moss", "rust", "plum", "bone")
TOY_COLOURS = ("orange", "sky", "lemon", "rose", "lime", "white", "violet")


@prop
def duck(m, paint="gold", crown=False, sides=7):
    """A bath duck, one metre long before scaling."""
    m.ball((0, 0.27, -0.03), (0.36, 0.29, 0.46), paint, sides)
    m.ball((0, 0.68, 0.2), 0.24, paint, sides)
    m.cylinder((0, 0.34, -0.3), 0.17, 0.34, paint, top=0, pitch=-50, sides=5)
    m.box((0, 0.64, 0.36), (0.26, 0.22, 0.1), "orange", pitch=90, taper=(0.75, 0.5))
    for side in (-1, 1):
        m.box((side * 0.12, 0.72, 0.365), (0.06, 0.08, 0.06), "ink")
        if sides > 7:
            m.ball((side * 0.32, 0.3, -0.08), (0.08, 0.16, 0.27), paint, 6, pitch=15)
    if crown:
        m.cylinder((0, 0.88, 0.19), 0.1, 0.17, "brass", top=0.17, sides=5, smooth=False, roll=10)


@small
def books(m, width=0.8):
    x = -width / 2
    while x < width / 2 - 0.08:
        thick, tall = m.random.uniform(0.06, 0.13), m.random.uniform(0.22, 0.36)
        m.box((x + thick / 2, 0, 0), (thick, tall, m.random.uniform(0.18, 0.24)), m.random.choice(BOOK_COLOURS),
              lean=(m.random.uniform(-0.02, 0.02), 0), skip="-y -z")
        x += thick + m.random.choice((0.005, 0.005, 0.005, 0.1))


@small
def pile(m, count=4, size=(0.34, 0.07, 0.26), colours=BOOK_COLOURS):
    for layer in range(count):
        m.box((math.sin(layer * 0.5) * 0.04, layer * size[1], 0), size, m.random.choice(colours), yaw=m.random.uniform(-25, 25), skip="-y")


@small
def plates(m, count=1, paint="white", radius=0.17):
    for layer in range(count):
        m.lathe((math.sin(layer * 0.4) * 0.05, layer * 0.05, 0), [(radius * 0.6, 0), (radius, 0.05), (0, 0.02)],
                "sky" if layer % 4 == 3 else paint, 8)


@small
def jar(m, paint=None):
    paint, tall = paint or m.random.choice(("orange", "lime", "plum", "amber", "moss")), m.random.uniform(0.16, 0.28)
    m.lathe((0, 0, 0), [(0.085, 0), (0.095, tall), (0.07, tall + 0.06), (0, tall + 0.06)], [paint, "bone", "bone"], 6)


@small
def bottle(m, paint="leaf"):
    m.lathe((0, 0, 0), [(0.06, 0), (0.065, 0.19), (0.025, 0.26), (0.025, 0.36), (0, 0.36)], paint, 6)


@small
def tin(m):
    m.lathe((0, 0, 0), [(0.08, 0), (0.08, 0.16), (0, 0.2)], ["teal", "silver"], 6)


@small
def vase(m, paint="sky"):
    m.lathe((0, 0, 0), [(0.08, 0), (0.16, 0.16), (0.15, 0.24), (0.06, 0.38), (0.1, 0.46), (0, 0.42)], [paint, "cream", paint, paint, "ink"],
            8)


@small
def teapot(m, paint="copper"):
    m.ball((0, 0.12, 0), (0.16, 0.13, 0.16), paint, 7)
    m.pipe([(0.12, 0.08, 0), (0.22, 0.14, 0), (0.27, 0.25, 0)], [0.04, 0.03, 0.02], paint, 4)
    m.ring((0, 0.24, 0), 0.11, 0.014, "ink", 7, 3, pitch=90)


@small
def cup(m, paint="gold"):
    """A trophy."""
    m.box((0, 0, 0), (0.16, 0.06, 0.16), "bark", skip="-y")
    m.lathe((0, 0.06, 0), [(0.06, 0), (0.02, 0.05), (0.02, 0.12), (0.1, 0.19), (0.12, 0.32), (0, 0.26)], paint, 7)


@small
def candle(m, tall=0.2):
    m.lathe((0, 0, 0), [(0.09, 0), (0.04, 0.03), (0.035, tall), (0, tall)], "cream", 5)
    m.lathe((0, tall, 0), [(0, 0), (0.03, 0.04), (0, 0.13)], "glow:flame", 4)


@small
def alarm_clock(m, paint="copper"):
    m.cylinder((0, 0.12, -0.04), 0.11, 0.08, paint, pitch=90, sides=8)
    clock_face(m, at(0, 0.045, y=0.12), 0.085)
    for side in (-1, 1):
        m.ball((side * 0.07, 0.24, 0), 0.045, "brass", 5)


@prop
def clock_face(m, radius, paint="cream"):
    m.dial(radius, paint)
    for length in (0.55, 0.85):
        m.prism((0, 0, 0.008), [(-radius * 0.08, 0), (radius * 0.08, 0), (0, radius * length)], 0, "ink", roll=m.random.uniform(0, 360))


@prop
def disc(m, radius, paint, corners=10):
    """Flat and upright; `radius` is one number or (across, up)."""
    across, up = radius if isinstance(radius, tuple) else (radius, radius)
    m.face([(across * math.sin(i * math.tau / corners), up * math.cos(i * math.tau / corners), 0) for i in range(corners)], paint,
           (0, 0, 1))


@prop
def card(m, width, height, paint):
    m.face([(x * width / 2, y * height / 2, 0) for x, y in ((-1, -1), (1, -1), (1, 1), (-1, 1))], paint, (0, 0, 1))


@small
def papers(m, count=5, radius=0.5):
    for sheet in range(count):
        place = at(m.random.uniform(-radius, radius), m.random.uniform(-radius, radius), m.random.uniform(0, 180), 0.012 + sheet * 0.003)
        card(m, place, 0.22, 0.3, m.random.choice(("cream", "white", "bone")), pitch=-90)


@prop
def bucket(m, paint="steel", content="deep"):
    m.lathe((0, 0, 0), [(0, 0), (0.15, 0), (0.2, 0.34), (0.18, 0.34), (0.17, 0.24), (0, 0.24)], [paint] * 4 + [content], 8)
    m.pipe([(-0.2, 0.32, 0), (-0.13, 0.46, 0.1), (0.13, 0.46, 0.1), (0.2, 0.32, 0)], 0.012, "iron", 3)


@small
def boot(m, paint="moss"):
    m.lathe((0, 0.04, -0.07), [(0.085, 0), (0.08, 0.2), (0.105, 0.42), (0, 0.38)], [paint, paint, "ink"], 6)
    m.ball((0, 0.08, 0.07), (0.095, 0.08, 0.16), paint, 6)
    m.box((0, 0, 0.03), (0.17, 0.04, 0.38), "coal", skip="-y")


@small
def toy_ball(m, radius=0.16):
    paint = m.random.choice(TOY_COLOURS)
    m.ball((0, radius, 0), radius, [paint, paint, "cream", paint, paint], 8, roll=m.random.uniform(-60, 60))


@prop
def crate(m, size=0.8, paint="oak", height=None):
    height = height or size
    m.box((0, 0, 0), (size - 0.06, height - 0.02, size - 0.06), f"planks:{paint}", skip="-y")
    m.solid((-size / 2, size / 2), (0, height), (-size / 2, size / 2), "Wood")
    for turn in range(4):
        with m.at(yaw=turn * 90):
            m.box((size / 2 - 0.05, 0, size / 2 - 0.05), (0.11, height, 0.11), "walnut", skip="-y")
            m.beam((0.08 - size / 2, 0.08, size / 2 - 0.03), (size / 2 - 0.08, height - 0.08, size / 2 - 0.03), (0.04, 0.1), "walnut",
                   skip="-y +y")


@prop
def barrel(m, paint="oak", height=0.95, radius=0.4):
    profile = [(0.8, 0), (0.92, 0.17), (0.96, 0.25), (1, 0.5), (0.96, 0.75), (0.92, 0.83), (0.8, 1), (0, 0.98)]
    m.lathe((0, 0, 0), [(r * radius, y * height) for r, y in profile], [paint, "iron", paint, paint, "iron", paint, "walnut"], 9,
            solid="Wood")


@prop
def sack(m, paint="sand"):
    m.lathe((0, 0, 0), [(0.24, 0), (0.33, 0.16), (0.28, 0.45), (0.07, 0.62), (0.14, 0.74), (0, 0.68)], paint, 7,
            roll=m.random.uniform(-6, 6))
    m.solid((-0.26, 0.26), (0, 0.6), (-0.26, 0.26), "Grass")


@prop
def parcel(m, size=(0.5, 0.35, 0.4), paint="sand"):
    m.box((0, 0, 0), size, paint, bevel=0.02, crooked=0.015, skip="-y")
    m.box((0, 0, 0), (0.04, size[1] + 0.02, size[2] + 0.04), "wine", skip="-y")
    m.box((0, 0, 0), (size[0] + 0.04, size[1] + 0.018, 0.04), "wine", skip="-y")


@prop
def leaves(m, count=7, length=0.7, paint="leaf", droop=0.5):
    """A rosette of broad leaves."""
    for leaf in range(count):
        size = length * m.random.uniform(0.75, 1.1)
        with m.at(yaw=leaf * 137.5, pitch=m.random.uniform(-30, 10), scale=size):
            left, right = (-0.16, 0.55, 0.42), (0.16, 0.55, 0.42)
            m.face([(0, 0, 0), left, right], paint)
            m.face([left, (0, 0.95 - droop, 0.95), right], paint)


@prop
def plant(m, stem=0.0, paint="leaf", pot="clay", length=0.7):
    m.lathe((0, 0, 0), [(0.16, 0), (0.23, 0.32), (0.27, 0.33), (0.27, 0.41), (0.21, 0.41), (0, 0.36)], [pot] * 4 + ["bark"], 7)
    if stem:
        m.pipe([(0, 0.35, 0), (0.07, 0.35 + stem / 2, 0.03), (0, 0.38 + stem, 0)], [0.06, 0.05, 0.035], "walnut", 5)
        m.solid((-0.22, 0.22), (0, 0.4 + stem), (-0.22, 0.22), "Wood")
    leaves(m, at(0, 0, y=0.36 + stem), 10, length, paint, 0.8 if stem else 0.4)


def _splash(m, radius, y, paint):
    waves = [(lobes, m.random.uniform(0, math.tau)) for lobes in (2, 3, 5)]
    turns = [i * math.tau / 18 for i in range(18)]
    reaches = [radius * (0.85 + sum(0.3 / lobes * math.sin(lobes * turn + phase) for lobes, phase in waves)) for turn in turns]
    m.prism((0, y, 0), [(r * math.sin(turn), r * math.cos(turn)) for r, turn in zip(reaches, turns)], 0, paint, pitch=-90)


@prop
def puddle(m, radius=0.6, paint="deep"):
    _splash(m, radius, 0.012, f"gloss:{paint}")
    for x, z, long in ((-0.15, 0.2, 0.4), (0.1, 0.02, 0.22)):
        disc(m, at(x * radius, z * radius, 30, 0.02), (long * radius, 0.035 * radius), "ice", 4, pitch=-90)


@prop
def oil_stain(m, radius=0.7):
    """The ground shows through it, or it would be taken for a hole."""
    for layer, (share, paint) in enumerate(((1, "ink"), (0.72, "ink"), (0.5, "violet"), (0.28, "teal"))):
        _splash(m, radius * share, 0.012 + layer * 0.004, f"glass:{paint}")
    for drop in range(4):
        with m.at(yaw=drop * 67):
            disc(m, at(0, radius * m.random.uniform(1.15, 1.6), y=0.012), m.random.uniform(0.05, 0.13), "glass:ink", 6, pitch=-90)


@prop
def mushrooms(m, paint="glow:toxic"):
    for x, z, tall in ((0, 0, 0.3), (0.17, 0.06, 0.18), (-0.13, 0.1, 0.13)):
        m.lathe((x, 0, z), [(0.03, 0), (0.02, tall), (tall * 0.42, tall * 0.9), (0, tall * 1.3)], ["bone", "bone", paint], 5)
