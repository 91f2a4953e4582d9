"""The town's lost machines. They have woken up, so each has a face. All stand on their foot and look along +z."""
from house.props import prop
from house.props.clutter import card, clock_face, disc
from house.walls import at

ENAMELS = ("cream", "sky", "rose", "lemon", "peach", "ice", "lilac")


def eyes(m, y, z, apart, size=0.05, asleep=False):
    for side in (-1, 1):
        if asleep:
            card(m, at(side * apart, z, y=y), size * 1.8, size * 0.4, "ink", roll=side * 12)
        else:
            disc(m, at(side * apart, z, y=y), (size, size * 1.2), "glow:cream", 7)
            disc(m, at(side * apart * 0.92, z + 0.004, y=y), size * 0.5, "glow:ink", 5)


@prop
def toaster(m, paint="silver", asleep=False, toast=True, bandaged=False):
    """0.5 m long, with its face on the narrow side."""
    m.box((0, 0, 0), (0.3, 0.04, 0.46), "coal", skip="+y")
    m.box((0, 0.03, 0), (0.34, 0.29, 0.5), paint, bevel=0.06, taper=(0.92, 0.96), skip="-y")
    for side in (-1, 1):
        m.floor((side * 0.06 - 0.03, side * 0.06 + 0.03), 0.323, (-0.16, 0.16), "glow:orange" if toast else "ink")
        if toast:
            m.box((side * 0.06, 0.3, 0), (0.035, 0.12 + side * 0.03, 0.24), "pine", taper=(1, 1.12), skip="-y")
    m.box((0, 0.09, 0.26), (0.13, 0.03, 0.06), "coal", skip="-z")
    eyes(m, 0.2, 0.251, 0.065, 0.042, asleep)
    if bandaged:
        m.box((0, 0.02, -0.04), (0.36, 0.315, 0.13), "white", yaw=14, taper=(0.93, 1), skip="-y")


@prop
def desk_lamp(m, paint="orange"):
    m.cylinder((0, 0, 0), 0.16, 0.05, paint, sides=7)
    m.pipe([(0, 0.04, 0), (0, 0.34, -0.16), (0, 0.6, 0.04)], 0.022, "silver", 4)
    with m.at((0, 0.6, 0.02), pitch=12):
        lamp_head(m, paint)


def lamp_head(m, paint):
    m.lathe((0, 0, -0.06), [(0, 0), (0.07, 0.01), (0.08, 0.1), (0.18, 0.26), (0, 0.2)], [paint, paint, paint, "glow:flame"], 8, pitch=90)


@prop
def kettle(m, paint="copper"):
    m.lathe((0, 0, 0), [(0, 0), (0.21, 0), (0.22, 0.12), (0.14, 0.29), (0.03, 0.32), (0, 0.38)], paint, 8)
    m.pipe([(0, 0.1, 0.18), (0, 0.16, 0.3), (0, 0.3, 0.36)], [0.05, 0.04, 0.025], paint, 4)
    m.pipe([(0, 0.26, 0.12), (0, 0.48, 0.08), (0, 0.48, -0.1), (0, 0.24, -0.15)], 0.02, "coal", 3)
    for side in (-1, 1):
        with m.at(yaw=side * 45), m.at((0, 0.2, 0.17), pitch=-23):
            disc(m, at(0, 0.002), 0.042, "glow:cream", 7)
            disc(m, at(0, 0.006), 0.021, "glow:ink", 5)


@prop
def radio(m, paint="oak"):
    m.box((0, 0, 0), (0.5, 0.34, 0.24), paint, bevel=0.06, taper=(0.85, 1))
    eyes(m, 0.22, 0.122, 0.1)
    card(m, at(0, 0.122, y=0.1), 0.26, 0.05, "glow:amber")
    m.pipe([(0.12, 0.33, 0), (0.28, 0.7, -0.15)], 0.01, "silver", 3)


@prop
def flat_iron(m, paint="sky"):
    m.prism((0, 0.07, 0), [(-0.14, -0.22), (0.14, -0.22), (0.14, 0.06), (0, 0.3), (-0.14, 0.06)], 0.14, paint, edge="silver", pitch=90)
    m.pipe([(0, 0.13, 0.12), (0, 0.28, 0.08), (0, 0.28, -0.16), (0, 0.13, -0.19)], 0.03, "coal", 4)
    eyes(m, 0.19, 0.15, 0.055, 0.04)


@prop
def fan(m, paint="verdigris"):
    m.cylinder((0, 0, 0), 0.15, 0.3, paint, top=0.03, sides=6)
    m.ring((0, 0.46, 0.05), 0.26, 0.014, "silver", 10, 3, pitch=90)
    for turn in (0, 120, 240):
        with m.at((0, 0.46, 0.04), roll=turn):
            m.face([(0, 0, 0), (0.11, 0.18, 0.03), (0, 0.24, 0), (-0.08, 0.2, -0.03)], paint)
    m.ball((0, 0.46, 0.02), 0.075, "glow:flame", 5)


@prop
def television(m, paint="walnut", screen="glow:sky"):
    m.box((0, 0, 0), (0.7, 0.55, 0.5), paint, bevel=0.05)
    card(m, at(0, 0.252, y=0.29), 0.54, 0.38, screen)
    eyes(m, 0.32, 0.256, 0.12, 0.07)
    m.pipe([(-0.22, 0.95, 0), (0, 0.55, 0), (0.26, 0.9, 0)], 0.01, "silver", 3)


@prop
def mantel_clock(m, paint="brass"):
    m.cylinder((0, 0.22, -0.07), 0.21, 0.14, paint, pitch=90, sides=9)
    clock_face(m, at(0, 0.075, y=0.22), 0.17, "glow:bone")
    for side in (-1, 1):
        m.ball((side * 0.14, 0.43, 0), (0.08, 0.05, 0.08), paint, 5, roll=-side * 30)


@prop
def fridge(m, paint="cream", height=1.8, ajar=False):
    m.box((0, 0, 0), (0.85, height, 0.7), paint, bevel=0.09)
    card(m, at(0, 0.353, y=height * 0.66), 0.72, 0.025, "ink")
    m.box((0.27, height * 0.42, 0.37), (0.05, 0.3, 0.06), "silver", skip="-z")
    eyes(m, height * 0.82, 0.353, 0.16, 0.07, asleep=not ajar)
    if ajar:
        card(m, at(0, 0.355, y=height * 0.35), 0.62, height * 0.55, "glow:ice")
        m.box((-0.62, 0.1, 0.6), (0.75, height * 0.58, 0.08), paint, yaw=42)
        m.glow((0, height * 0.4, 0.9), "ice", 5, 1.5)


@prop
def washer(m, paint="white", suds="glow:lime"):
    m.box((0, 0, 0), (0.92, 1.05, 0.8), paint, bevel=0.05, skip="-y")
    m.ring((0, 0.44, 0.4), 0.27, 0.04, "silver", 10, 3, pitch=90)
    disc(m, at(0, 0.405, y=0.44), 0.27, suds)
    eyes(m, 0.88, 0.403, 0.2, 0.055, asleep=m.random.random() < 0.4)


@prop
def probe(m):
    """A smoke alarm that has learnt to fly, about its middle."""
    m.lathe((0, -0.14, 0), [(0, 0), (0.2, 0), (0.33, 0.08), (0.36, 0.2), (0.3, 0.26), (0.05, 0.28), (0.025, 0.42)],
            ["bone", "white", "white", "white", "bone", "silver"], 14)
    for slit in range(1, 10):
        with m.at(yaw=slit * 36):
            card(m, at(0, 0.348, y=0), 0.11, 0.04, "ink", pitch=14)
    m.cylinder((0, 0, 0.28), 0.13, 0.11, "coal", pitch=90, sides=10)
    m.ball((0, 0, 0.47), 0.035, "glow:ink", 6)
    m.pipe([(0, -0.1, -0.2), (0.03, -0.35, -0.35), (-0.04, -0.5, -0.6)], 0.012, "glow:orange", 3, elbow=0.15)
    m.box((-0.04, -0.5, -0.58), (0.07, 0.1, 0.05), "bone", pitch=-120)
    with m.thing("Eye", (0, 0, 0.39)):
        m.ball((0, 0, 0), 0.1, "glow:white", 8)
        m.ring((0, -0.14, -0.39), 0.17, 0.025, "glow:white", 10, 3)
    with m.thing("Rotor", (0, 0.28, 0)):
        for turn in (0, 120, 240):
            with m.at(yaw=turn):
                m.face([(0, 0, 0), (0.09, 0.02, 0.36), (0, 0, 0.46), (-0.07, -0.02, 0.36)], "orange")


SMALL = (toaster, desk_lamp, kettle, toaster, radio, flat_iron, toaster, fan, mantel_clock)


def any_small(m, pose, number, **options):
    """The kinds take turns, in enamel of every colour."""
    SMALL[number % len(SMALL)](m, pose, m.random.choice(ENAMELS), **options)


@prop
def bed_end(m, width=1.0, height=1.1, paint="white", bars=4):
    half = width / 2 - 0.04
    m.pipe([(-half, 0, 0), (-half, height * 0.85, 0), (-half * 0.5, height, 0), (half * 0.5, height, 0), (half, height * 0.85, 0),
            (half, 0, 0)], 0.025 + height * 0.011, paint, 4)
    m.pipe([(-half, height * 0.25, 0), (half, height * 0.25, 0)], 0.025, paint, 3)
    for bar in range(1, bars + 1):
        x = half * (2 * bar / (bars + 1) - 1)
        m.pipe([(x, height * 0.25, 0), (x, height * (1 - 0.14 * max(0, abs(x) / half - 0.5) * 2), 0)], 0.018, paint, 3)


@prop
def bed(m, blanket="sky"):
    """Its head stands against a wall at z 0."""
    bed_end(m, at(0, 0.08), 1.1, 1.25)
    bed_end(m, at(0, 2.05), 1.1, 0.85)
    m.box((0, 0.3, 1.06), (1.0, 0.22, 1.9), "bone", bevel=0.06)
    m.box((0, 0.26, 1.42), (1.08, 0.32, 1.15), blanket, bevel=0.08, skip="-y")
    m.box((0, 0.5, 0.38), (0.7, 0.14, 0.42), "white", bevel=0.06, skip="-y")
    m.solid((-0.55, 0.55), (0, 0.58), (0, 2.1), "Wood", nav=0)
