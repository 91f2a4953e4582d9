"""Lamps, pipes, levers, and whatever hangs on a wall."""
from mathutils import Vector

from ..plan import LIFT, NEAR
from ..walls import at
from . import prop
from .clutter import card, clock_face, disc


def shine(m, name, position, colour, reach, power, shaded=False):
    """Only a light with a name also falls on people."""
    if name:
        m.lamp(name, position, colour, reach, power, shaded)
    else:
        m.glow(position, colour, reach, power, shaded)


def enamel(m, paint):
    m.lathe((0, 0, 0), [(0, 0.1), (0.34, -0.06), (0.2, 0.12), (0.05, 0.2), (0, 0.2)], ["glow:amber", *[f"gloss:{paint}"] * 3], 8, roll=4)
    m.ball((0, -0.04, 0), 0.1, "glow:cream", 6)


def globe(m, paint):
    m.ball((0, 0, 0), 0.19, "glow:cream", 8)
    m.cylinder((0, 0.12, 0), 0.16, 0.12, paint, top=0.04, sides=8)


def fringed(m, paint):
    m.lathe((0, -0.08, 0), [(0, 0.12), (0.36, 0), (0.36, 0.05), (0.22, 0.18), (0.16, 0.36), (0, 0.36)],
            ["glow:flame", "glow:amber", f"glow:{paint}", f"glow:{paint}", paint], 8, roll=-5)
    for tassel in range(8):
        with m.at(yaw=tassel * 45 + 22):
            m.cylinder((0, -0.2, 0.35), 0.025, 0.14, "glow:orange", top=0, sides=3)


def hall_lantern(m, paint):
    m.lathe((0, -0.14, 0), [(0, -0.06), (0.12, 0), (0.19, 0.3), (0.25, 0.3), (0, 0.46)], [paint, "glow:flame", paint, paint], 6, False)
    for bar in range(6):
        with m.at(yaw=bar * 60 + 30):
            m.beam((0, -0.14, 0.12), (0, 0.16, 0.19), 0.025, paint, skip="-y +y")


def chandelier(m, paint):
    m.lathe((0, -0.15, 0), [(0, 0), (0.08, 0.08), (0.02, 0.3)], paint, 6)
    for arm in range(5):
        with m.at(yaw=arm * 72):
            m.pipe([(0, -0.02, 0), (0, -0.12, 0.24), (0, 0, 0.42)], 0.02, paint, 3)
            m.lathe((0, 0, 0.42), [(0.03, 0), (0.025, 0.13), (0.04, 0.17), (0, 0.28)], ["glow:bone", "glow:flame", "glow:flame"], 4)


def caged(m, paint):
    m.cylinder((0, 0.08, 0), 0.17, 0.12, paint, top=0.05, sides=6)
    m.ball((0, -0.02, 0), (0.1, 0.13, 0.1), "glow:flame", 6)
    for turn in (0, 60, 120):
        with m.at(yaw=turn):
            m.pipe([(-0.15, 0.08, 0), (-0.13, -0.1, 0), (0, -0.2, 0), (0.13, -0.1, 0), (0.15, 0.08, 0)], 0.01, "ink", 3)


def saucepan(m, paint):
    """Upside down, and hung with spoons."""
    m.lathe((0, -0.04, 0), [(0, 0.1), (0.3, 0), (0.27, 0.22), (0, 0.24)], ["glow:amber", paint, paint], 9, roll=6)
    m.beam((0.26, 0.06, 0), (0.7, 0.14, 0), (0.07, 0.03), "bark")
    m.ball((0, -0.02, 0), 0.09, "glow:cream", 6)
    for spoon in range(5):
        with m.at(yaw=spoon * 72 + 20):
            m.pipe([(0, -0.02, 0.28), (0, -0.16, 0.28), (0, -0.21, 0.28), (0, -0.26, 0.28)], [0.006, 0.008, 0.03, 0.008], "silver", 3)


@prop
def pendant(m, name=None, shade="teal", ceiling=3.0, colour="flame", power=1.5, drop=0.5, kind=enamel):
    """`kind` draws the shade about its bulb."""
    y = ceiling - drop
    m.pipe([(0, ceiling, 0), (0, y + 0.1, 0)], 0.015, "ink", 3)
    with m.at((0, y, 0)):
        kind(m, shade)
    shine(m, name, (0, y - 0.28, 0), colour, 7, power, shaded=True)


@prop
def sconce(m, colour="flame", power=1.1, reach=4.5):
    m.box((0, -0.22, 0.02), (0.12, 0.24, 0.05), "brass", skip="-z")
    m.pipe([(0, -0.12, 0), (0, -0.18, 0.2), (0, 0, 0.22)], 0.02, "brass", 4)
    m.lathe((0, 0, 0.22), [(0, 0), (0.14, 0), (0.08, 0.22), (0, 0.22)], f"glow:{colour}", 6)
    m.glow((0, 0.05, 0.45), colour, reach, power)


@prop
def lantern(m, name=None, colour="amber", power=1.5, reach=6.5):
    """Its origin is the flame."""
    m.box((0, -0.17, 0), (0.19, 0.34, 0.19), f"glow:{'flame' if colour == 'amber' else colour}", taper=1.45, skip="+y")
    m.cylinder((0, 0.17, 0), 0.26, 0.2, "coal", top=0, sides=4, smooth=False)
    m.box((0, -0.22, 0), (0.23, 0.05, 0.23), "coal")
    shine(m, name, (0, -0.05, 0), colour, reach, power)
    if not name:
        m.halo((0, 0, 0), colour, 1.8)


@prop
def wall_lantern(m, name=None, **options):
    m.pipe([(0, 0.2, 0), (0, 0.5, 0.25), (0, 0.48, 0.5), (0, 0.33, 0.5)], 0.025, "coal", 4)
    lantern(m, at(0, 0.5), name, **options)


@prop
def standard_lamp(m, height=1.7, colour="amber"):
    m.lathe((0, 0, 0), [(0.11 * height, 0), (0.03, 0.08), (0.025, height - 0.2)], "brass", 6)
    m.lathe((0, height - 0.3, 0), [(0, 0.05), (0.3, 0), (0.15, 0.34), (0, 0.34)], f"glow:{colour}", 8, roll=6)
    m.solid((-0.12, 0.12), (0, height), (-0.12, 0.12), "Metal")
    m.glow((0, height - 0.15, 0), "flame", 4, 1.2)


@prop
def frame(m, width, height, ground, rim="brass"):
    m.box((0, -height / 2 - 0.07, 0.03), (width + 0.14, height + 0.14, 0.07), rim, skip="-z")
    card(m, at(0, 0.072), width, height, ground)


@prop
def picture(m, subject, size=0.8, ground="navy", rim="brass"):
    """`subject` paints on a canvas one metre square."""
    with m.at(roll=m.random.uniform(-6, 6)):
        frame(m, at(0, 0), size, size * 1.15, ground, rim)
        with m.at((0, 0, 0.08), scale=(size, size * 1.15, 1)):
            subject(m)


def ancestor(m):
    coat, hair = m.random.choice(("wine", "coal", "forest", "plum")), m.random.choice(("silver", "rust", "ink"))
    m.prism((0, 0, 0), [(-0.42, -0.5), (0.42, -0.5), (0.25, -0.2), (-0.25, -0.2)], 0, coat)
    disc(m, at(0, 0.004, y=0.03), (0.17, 0.3), "skin")
    m.prism((0, 0, 0.008), [(-0.3, 0.22), (0.3, 0.25), (0.15, 0.3), (0.17, 0.47), (-0.14, 0.46), (-0.14, 0.28)], 0, "ink")
    m.prism((0, 0, 0.008), [(0, -0.04), (0.28, -0.16), (0, -0.12), (-0.28, -0.16)], 0, hair)
    m.prism((0, 0, 0.012), [(0, 0.12), (0.13, -0.05), (-0.03, -0.05)], 0, "clay")
    for x in (-0.08, 0.08):
        disc(m, at(x, 0.008, y=0.12), 0.05, "white", 6)
        disc(m, at(x + 0.015, 0.014, y=0.12), 0.022, "ink", 5)


def duck_portrait(m, paint="gold"):
    disc(m, at(0.05, 0, y=-0.18), (0.33, 0.2), paint)
    disc(m, at(-0.12, 0.004, y=0.12), 0.17, paint)
    m.prism((0, 0, 0.002), [(0.25, -0.1), (0.45, 0.08), (0.37, -0.22)], 0, paint)
    m.prism((0, 0, 0.008), [(-0.25, 0.15), (-0.43, 0.08), (-0.25, 0.03)], 0, "orange")
    disc(m, at(-0.16, 0.01, y=0.17), 0.03, "ink", 6)


def boot_portrait(m, paint="moss"):
    m.prism((0, 0, 0), [(0.22, 0.32), (-0.06, 0.32), (-0.03, -0.05), (-0.3, -0.14), (-0.32, -0.28), (0.2, -0.28)], 0, paint)


def landscape(m):
    disc(m, at(0.15, 0, y=0.12), 0.16, "amber")
    m.prism((0, 0, 0.004), [(-0.5, -0.5), (0.5, -0.5), (0.5, 0), (0.25, -0.08), (-0.15, 0.15), (-0.5, -0.1)], 0, "dusk")
    m.prism((0, 0, 0.008), [(-0.5, -0.5), (0.5, -0.5), (0.5, -0.3), (0.1, -0.17), (-0.5, -0.32)], 0, "forest")


def sock_portrait(m, paint="rose"):
    m.prism((0, 0, 0), [(0.16, 0.36), (-0.08, 0.36), (-0.08, 0), (-0.34, -0.16), (-0.26, -0.34), (0.16, -0.12)], 0, paint)
    for y, paint in ((0.27, "lemon"), (0.14, "sky")):
        m.prism((0, 0, 0.004), [(0.16, y), (-0.08, y), (-0.08, y - 0.06), (0.16, y - 0.06)], 0, paint)


def constellation(m, lines):
    """Stars with lines between them, each line a list of points."""
    for line in lines:
        m.pipe([(x, y, 0.004) for x, y in line], 0.006, "glow:sky", 3)
        for x, y in line:
            disc(m, at(x, 0.012, y=y), m.random.uniform(0.018, 0.034), "glow:cream", 4)


def duck_stars(m):
    constellation(m, [[(-0.42, 0.1), (-0.25, 0.2), (-0.12, 0.32), (0.02, 0.2), (-0.02, 0.02), (0.2, -0.02), (0.42, 0.14), (0.3, -0.28),
                       (-0.1, -0.34), (-0.28, -0.16), (-0.2, 0.06), (-0.42, 0.1)]])


def boot_stars(m):
    constellation(m, [[(0.2, 0.36), (-0.08, 0.34), (-0.06, -0.04), (-0.34, -0.14), (-0.34, -0.3), (0.2, -0.28), (0.2, 0.36)]])


@prop
def garland(m, width, paints=("orange", "coal", "teal"), sag=0.3):
    """Cables from hook to hook."""
    hooks = [width * (i / 3 - 0.5) for i in range(4)]
    for number, paint in enumerate(paints):
        low = -sag * (0.5 + number * 0.35)
        path = [(hooks[0], -number * 0.05, 0.05)]
        for left, right in zip(hooks, hooks[1:]):
            path += [((left * 2 + right) / 3, low, 0.05), ((left + right * 2) / 3, low, 0.05), (right, -number * 0.05, 0.05)]
        m.pipe(path, 0.022, paint, 4)
    for x in hooks:
        m.box((x, -0.14, 0.04), (0.05, 0.2, 0.09), "steel")


@prop
def lost_boot_poster(m):
    with m.at((0, 0, 0.015), roll=m.random.uniform(-7, 7)):
        card(m, at(0, 0), 0.6, 0.85, "cream")
        m.text((0, 0.31, 0.01), "LOST", 0.2, "ink")
        with m.at((0, -0.08, 0.01), scale=0.8):
            boot_portrait(m)


@prop
def sign(m, words, width, size=0.25, paint="bone", ink="ink"):
    height = size * (words.count("\n") + 1.5)
    with m.at(roll=m.random.uniform(-4, 4)):
        m.box((0, -height / 2, 0.03), (width, height, 0.06), paint, crooked=0.006)
        with m.detail():
            m.text((0, 0, 0.08), words, size, ink)


@prop
def pinboard(m, width=2.0, height=1.2, ground="oak", notes=12):
    frame(m, at(0, 0), width, height, ground, "walnut")
    pins = []
    for note in range(notes):
        x = (note // 2 + m.random.uniform(0.3, 0.7)) / (notes // 2) * (width - 0.2) - width / 2 + 0.1
        y = (note % 2 - 0.5) * height * 0.45 + m.random.uniform(-0.1, 0.1)
        with m.at((x, y, 0.08 + note * 0.001), roll=m.random.uniform(-14, 14)):
            card(m, at(0, 0), 0.22, 0.28, m.random.choice(("white", "cream", "lemon")))
            with m.at((0, 0, 0.005)):
                m.random.choice((_mugshot, _scribble, _footprint))(m)
        pins.append((x, y + 0.11, 0.11))
    m.pipe(m.random.sample(pins, notes * 2 // 3), 0.008, "orange", 3)


def _mugshot(m):
    disc(m, at(0, 0, y=0.03), (0.045, 0.06), "skin", 8)
    m.prism((0, 0, 0), [(-0.08, -0.1), (0.08, -0.1), (0.05, -0.04), (-0.05, -0.04)], 0, "slate")


def _scribble(m):
    for line, width in enumerate((0.15, 0.13, 0.15, 0.08)):
        card(m, at(width / 2 - 0.075, 0, y=0.07 - line * 0.045), width, 0.014, "slate")


def _footprint(m):
    with m.at(scale=0.3):
        boot_portrait(m, "clay")


@prop
def tallies(m, bundles=8, paint="bone"):
    """Chalk strokes, counted in fives."""
    for bundle in range(bundles):
        with m.at((-(bundle % 4) * 0.4 + 0.6, -(bundle // 4) * 0.32, 0.012), roll=m.random.uniform(-8, 8)):
            for stroke in range(4):
                card(m, at(stroke * 0.06 - 0.09, 0), 0.018, 0.22, paint, roll=m.random.uniform(-6, 6))
            card(m, at(0, 0.003), 0.018, 0.32, paint, roll=62)


def plumbing(m, path, radius=0.09, paint="copper", sides=6):
    """A pipe with elbows, and a flange on each straight run."""
    with m.fineness(3.5):
        m.pipe(path, radius, paint, sides, elbow=radius * 3)
    for start, end in zip(map(Vector, path), map(Vector, path[1:])):
        count, way = int((end - start).length / 2.5 + 0.6), (end - start).normalized() * radius * 0.5
        for flange in range(count):
            middle = start.lerp(end, (flange + 0.5) / count)
            m.pipe([middle - way, middle + way], radius * 1.35, "brass" if paint == "copper" else "iron", sides)


@prop
def wheel(m, radius=0.25, paint="orange", spokes=2):
    """Upright, about its hub."""
    m.ring((0, 0, 0), radius, radius * 0.12, paint, 10 if radius < 0.5 else 16, pitch=90)
    for spoke in range(spokes):
        with m.at(roll=20 + spoke * 180 / spokes):
            m.box((0, -radius, 0), (radius * 0.13, radius * 2, radius * 0.1), paint, skip="-y +y")
    m.cylinder((0, 0, -radius * 0.6), radius * 0.18, radius * 0.75, "brass", pitch=90, sides=6)


@prop
def gauge(m, radius=0.16):
    m.cylinder((0, 0, 0), radius, 0.09, "brass", pitch=90, sides=10)
    clock_face(m, at(0, 0.095), radius * 0.8, "glow:bone")


@prop
def lever(m, name, rest=-45, handle=None):
    """The handle points along +z at pitch 0."""
    m.point(name, (0, 0, 0))
    m.box((0, -0.3, 0.05), (0.34, 0.6, 0.12), "mustard", bevel=0.03)
    card(m, at(0, 0.115), 0.07, 0.42, "ink")
    with m.thing(handle or f"{name}Handle", (0, 0, 0.1), pitch=rest):
        m.cylinder((0, 0, 0), 0.028, 0.45, "silver", pitch=90, sides=5)
        m.ball((0, 0, 0.48), 0.08, "orange", 6)


@prop
def button(m, name):
    m.point(name, (0, 0, 0.1))
    m.box((0, -0.15, 0.04), (0.22, 0.3, 0.09), "iron", bevel=0.02)
    m.cylinder((0, 0, 0.08), 0.065, 0.04, "glow:amber", pitch=90, sides=8)


@prop
def camera(m, name, turn=0):
    m.pipe([(0, 0.2, 0), (0, 0.25, 0.3), (0, 0.05, 0.35)], 0.03, "iron", 4)
    with m.thing(name, (0, 0, 0.35), turn, 25, reach=NEAR):
        m.box((0, -0.1, 0.05), (0.22, 0.2, 0.45), "bone", bevel=0.04)
        m.cylinder((0, 0, 0.27), 0.08, 0.1, "ink", pitch=90, sides=7)
        disc(m, at(0, 0.375), 0.035, "glow:red", 6)


@prop
def curtains(m, width, paint="wine", top=2.75, bottom=0.9):
    m.pipe([(-width / 2 - 0.55, top, 0.2), (width / 2 + 0.55, top + 0.04, 0.2)], 0.03, "brass", 5)
    for side in (-1, 1):
        for fold in range(3):
            edge = side * (width / 2 + 0.36)
            m.pipe([(edge - side * fold * 0.19, top, 0.2), (edge - side * fold * 0.06, bottom + 0.55, 0.18),
                    (edge - side * fold * 0.11, bottom, 0.18)],
                   [0.11, 0.05, 0.08], paint, 5)


@prop
def cobweb(m, size=0.9):
    """Hangs from the ceiling, across the corner behind it."""
    for share in (0.35, 0.68, 1):
        m.pipe([(-size * share, 0, size * share), (0, -size * share * 0.55, size * share * 0.7), (size * share, 0, size * share)], 0.006,
               "silver", 3)
    m.pipe([(0, 0, 0), (0, -size * 0.55, size * 0.7), (0, -size, size * 0.7)], 0.006, "silver", 3)
    m.ball((0, -size, size * 0.7), 0.045, "ink", 5)


def lift_frame(m):
    (west, east), (south, north) = LIFT
    for x, z in ((west - 0.06, south - 0.06), (west - 0.06, north - 0.06), (east - 0.06, south - 0.06)):
        m.box((x, 0, z), (0.14, 3, 0.14), "iron", solid="Metal")
    m.block((west - 0.1, east), (2.35, 2.55), (south - 0.14, south), "mustard")
    m.block((west - 0.14, west), (2.35, 2.55), (south, north), "mustard")
    wheel(m, at((west + east) / 2, north - 0.15, 180, 2.3), 0.35, "iron", 3)
    m.pipe([((west + east) / 2 + 0.35, 0, north - 0.15), ((west + east) / 2 + 0.35, 2.3, north - 0.15)], 0.02, "sand", 4)


def washing_line(m, start, end, count=7, colours=("orange", "sky", "lemon", "rose", "lime", "white")):
    """Socks, no two alike."""
    start, end = Vector(start), Vector(end)
    points = [start.lerp(end, i / (count + 1)) - Vector((0, 1 - (2 * i / (count + 1) - 1) ** 2, 0)) * 0.22 for i in range(count + 2)]
    with m.detail():
        _socks(m, points, colours)


def _socks(m, points, colours):
    way = points[-1] - points[0]
    m.pipe(points, 0.01, "bone", 3)
    for number, point in enumerate(points[1:-1]):
        long = m.random.uniform(0.3, 0.5)
        m.prism(point, [(-0.06, 0), (0.06, 0), (0.06, 0.1 - long), (0.2, 0.05 - long), (0.18, -long - 0.04), (-0.06, -long)], 0.02,
                colours[number % len(colours)], yaw=90 * (abs(way.z) > abs(way.x)) + m.random.uniform(-20, 20))
