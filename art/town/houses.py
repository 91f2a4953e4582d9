"""What the town's buildings are made of. A building's frame stands in the middle of its floor, with its front towards +z."""
from contextlib import contextmanager
from math import cos, pi, sin

from mathutils import Vector

SIDE_YAWS = {"+z": 0, "+x": 90, "-z": 180, "-x": 270}
FLARE = 0.0018
EYE_LEVEL = 2


@contextmanager
def crooked(m, foot, yaw=0, lean=(0, 0), flare=FLARE):
    """A building's frame. What is drawn in it swells towards the top, and leans by `lean` (east, north) metres at 10 m."""
    with m.at(foot, yaw):
        stand = m.origin

        def bend(point):
            x, y, z = point - stand
            return point + Vector((x * flare + lean[0] / 100, 0, z * flare + lean[1] / 100)) * y * y

        with m.bent(bend):
            yield


def facade(m, size, side):
    """The frame of one outer wall: at the middle of its foot, looking out."""
    width, _, depth = size
    across = {"+z": (0, 0, depth / 2), "-z": (0, 0, -depth / 2), "+x": (width / 2, 0, 0), "-x": (-width / 2, 0, 0)}
    return m.at(across[side], SIDE_YAWS[side])


def facade_width(size, side):
    return size[0] if "z" in side else size[2]


def closed_body(m, size, paint, trim, plinth="stone"):
    width, height, depth = size
    with m.fineness(min(2.5, height / 3)):
        m.box((0, 0, 0), size, paint, skip="-y +y", solid="Stone")
    walls(m, size)
    with m.fineness(6):
        m.box((0, 0, 0), (width + 0.24, 0.6, depth + 0.24), plinth, crooked=0.04, skip="-y")
    corner_posts(m, size, trim)
    if height > 5:
        band(m, size, height / 2, trim)


def walls(m, size):
    for side in SIDE_YAWS:
        with facade(m, size, side):
            m.spot("wall", (0, 0, 0), size=(facade_width(size, side), size[1]))


def flat_eaves(m, size, y, out=0.35):
    """The edges of a flat roof."""
    for side in SIDE_YAWS:
        with facade(m, size, side):
            half = facade_width(size, side) / 2 + out
            m.spot("eave", (-half, y, out), (half, y, out))


def corner_posts(m, size, paint):
    width, height, depth = size
    for x in (-width / 2, width / 2):
        for z in (-depth / 2, depth / 2):
            with m.fineness(4):
                m.box((x, 0, z), (0.4, height, 0.4), paint, skip="-y +y", solid="Wood")


def band(m, size, height, paint, thickness=0.3):
    """A beam around the walls."""
    for side in SIDE_YAWS:
        with facade(m, size, side), m.fineness(12):
            m.box((0, height, 0.05), (facade_width(size, side), thickness, 0.2), paint, skip="-z -x +x")


def gabled(m, size, rise, paint, gable, trim="bark", yaw=0, **options):
    """A roof on the walls of `size`. With yaw 0 a gable looks to the front, with 90 the eaves do."""
    width, height, depth = size
    span = (depth, rise, width) if yaw else (width, rise, depth)
    with m.fineness(9):
        m.roof((0, height, 0), span, paint, gable, trim, yaw=yaw,
               **{"sag": 0.45, "flare": 0.35, "solid": "Wood", "pieces": (3, 3), **options})


def spire(m, foot, radius, height, paint, sides=8, tip="brass"):
    """A roof like a pointed hat."""
    profile = [(0, 0), (1, 0), (1, 0.04), (0.58, 0.2), (0.28, 0.52), (0, 1)]
    with m.fineness(9):
        m.lathe(foot, [(r * radius, y * height) for r, y in profile], ["bark", "bark", paint, paint, paint], sides, smooth=False)
    m.ball((foot[0], foot[1] + height * 0.97, foot[2]), 0.2, tip, 5)
    with m.at(foot):
        m.spots_around("eave", 0.02, radius, sides)


def chimney(m, foot, height, lean=0.3, paint="brick"):
    x, y, z = foot
    with m.fineness(9):
        m.box(foot, (0.8, height, 0.8), paint, taper=1.25, lean=(lean, 0), skip="-y +y")
    m.box((x + lean, y + height - 0.05, z), (1.25, 0.28, 1.25), "ash", roll=-lean * 14)
    m.lathe((x + lean, y + height, z), [(0.28, 0), (0.2, 0.85)], "clay", 5, roll=lean * 30)
    m.spot("chimney", (x + lean, y + height + 0.25, z))


def disc(radius, sides=12):
    return [(radius * cos(2 * pi * step / sides), radius * sin(2 * pi * step / sides)) for step in range(sides)]


def arch(width, height):
    half = width / 2
    return [(-half, 0), (half, 0), *((half * cos(pi * step / 5), height - half + half * sin(pi * step / 5)) for step in range(6))]


def patch(m, x, y, z, paint):
    """A flat rectangle that looks towards +z."""
    m.face([(x[0], y[0], z), (x[1], y[0], z), (x[1], y[1], z), (x[0], y[1], z)], paint, (0, 0, 1))


def window(m, x, y, trim="cream", shutters=None, light="amber", glass=(1.1, 1.4)):
    """A closed window on a facade, with its sill at y. `light` None leaves it dark."""
    width, height = glass
    half = width / 2
    if y < EYE_LEVEL:
        # Nobody gets so close that there is nothing but light before his eyes.
        with m.at((x, y, 0)):
            m.solid((-half - 0.1, half + 0.1), (-0.2, height), (0, 0.42), "Wood", nav=0)
    with m.at((x, y, 0), roll=m.random.uniform(-3, 3)):
        m.spot("window", (0, 0, 0.15), size=glass)
        m.box((0, -0.1, 0.04), (width + 0.2, height + 0.24, 0.16), trim, taper=(1.1, 1), skip="-z -y")
        if light == "amber":
            patch(m, (-half, half), (0.04, height * 0.4), 0.135, "glow:flame")
            patch(m, (-half, half), (height * 0.4, height), 0.135, "glow:amber")
        else:
            patch(m, (-half, half), (0.04, height), 0.135, f"glow:{light}" if light else "navy")
        for side in (-1, 1) if shutters else ():
            with m.at((side * (half + 0.42), 0, 0), roll=-side * m.random.uniform(0, 6)):
                patch(m, (-0.25, 0.25), (0, height), 0.07, shutters)
        with m.detail():
            if light == "amber" and y < EYE_LEVEL:
                _behind_the_glass(m, width, height)
            patch(m, (-0.04, 0.04), (0, height), 0.155, "bark")
            patch(m, (-half, half), (height * 0.58, height * 0.58 + 0.08), 0.165, "bark")
            m.box((0, -0.16, 0.12), (width + 0.45, 0.14, 0.3), trim, skip="-z")
            if light and shutters and m.random.random() < 0.6:
                _flower_box(m, width)
        if light and y < 3:
            m.glow((0, 0.8, 1.0), light, reach=4, power=0.55)


def _behind_the_glass(m, width, height):
    """Curtains, and what stands on the sill, with the light behind them."""
    half, kind = width / 2, round(m.origin.x + m.origin.z) % 3
    curtain, shade = ("clay", "copper") if kind else ("pink", "rose")
    for side in (-1, 1):
        folds = [(half, height), (half * 0.3, height), (half * 0.42, height * 0.62), (half * 0.78, height * 0.3), (half * 0.6, 0), (half, 0)]
        m.prism((0, 0, 0.14), [(side * x, y) for x, y in folds], 0, f"glow:{curtain}")
        for x in (0.9, 0.66):
            m.prism((0, 0, 0.143), [(side * half * x, height), (side * half * (x - 0.08), height), (side * half * 0.84, height * 0.3)], 0,
                    f"glow:{shade}")
        m.prism((side * half * 0.86, height * 0.3, 0.146), [(-0.09, -0.03), (0.08, -0.03), (0.08, 0.03), (-0.09, 0.03)], 0, "glow:gold")
    with m.at((-0.22 if kind else 0.2, 0, 0.146)):
        if kind == 2:
            _cat(m)
        else:
            m.prism((0, 0, 0), [(-0.08, 0), (0.08, 0), (0.11, 0.17), (-0.11, 0.17)], 0, "glow:rust")
            for lean in (-0.16, -0.06, 0.07, 0.15):
                m.prism((0, 0.17, 0), [(-0.02, 0), (0.02, 0), (lean + 0.04, 0.16), (lean * 1.3, 0.3), (lean - 0.04, 0.16)], 0, "glow:olive")


def _cat(m):
    """It sits with its back to the street."""
    body = [(-0.13, 0), (0.13, 0), (0.12, 0.12), (0.07, 0.24), (0.09, 0.32), (0.08, 0.43), (0.04, 0.38), (-0.04, 0.38), (-0.08, 0.43),
            (-0.09, 0.32), (-0.07, 0.24), (-0.12, 0.12)]
    m.prism((0, 0, 0), body, 0, "glow:walnut")
    m.pipe([(-0.1, 0.03, 0), (-0.2, 0.03, 0), (-0.25, 0.09, 0)], 0.018, "glow:walnut", 3)


def _flower_box(m, width):
    m.box((0, -0.42, 0.28), (width, 0.28, 0.3), "clay", taper=1.12, skip="-z +y")
    m.box((0, -0.16, 0.28), (width * 1.1, 0.2, 0.34), "leaf", taper=(0.9, 0.6), crooked=0.04, skip="-y -z")
    petals = m.random.choice(("pink", "lemon", "white"))
    for step in range(4):
        m.prism((width * (step - 1.5) / 4, m.random.uniform(-0.08, 0.06), 0.44), disc(0.09, 5), 0, petals)


def windows(m, size, places, dark=0.25, **looks):
    """Windows at (x, y) on each side that `places` names. The share `dark` of them is unlit."""
    for side, spots in places.items():
        with facade(m, size, side):
            for x, y in spots:
                window(m, x, y, **{"light": None if m.random.random() < dark else "amber", **looks})


def round_window(m, middle, radius, trim="cream", light="amber"):
    with m.at(middle):
        m.lathe((0, 0, 0), [(radius + 0.16, -0.1), (radius + 0.12, 0.18), (radius, 0.18), (0, 0.14)],
                [trim, trim, f"glow:{light}"], 8, pitch=90)
        patch(m, (-0.04, 0.04), (-radius, radius), 0.2, "bark")
        patch(m, (-radius, radius), (-0.04, 0.04), 0.2, "bark")


def shut_door(m, x, paint, trim="cream", width=1.3):
    m.spot("door", (x, 0, 0), size=(width, 2.4))
    m.prism((x, 0, 0.06), arch(width + 0.4, 2.6), 0.24, trim)
    m.prism((x, 0, 0.2), arch(width, 2.38), 0, paint)
    m.prism((x, 1.8, 0.215), disc(0.22, 8), 0, "glow:amber")
    with m.detail():
        m.ball((x - width * 0.33, 1.05, 0.24), 0.07, "brass", 5)


def lantern(m, position, colour="amber", reach=6):
    """A lantern that hangs on a wall behind it."""
    with m.at(position):
        with m.detail():
            m.box((0, 0.5, 0.2), (0.06, 0.06, 0.5), "coal")
        m.lathe((0, 0, 0.4), [(0, 0), (0.11, 0), (0.19, 0.34), (0.27, 0.34), (0, 0.54)], ["coal", f"glow:{colour}", "coal", "coal"],
                4, False)
        m.glow((0, -0.2, 1.4), colour, reach, 1.7)
        m.halo((0, 0.2, 0.4), colour, 1.4)


def sign(m, middle, words, size, board, ink="cream", letters=0.6, roll=0):
    width, height = size
    with m.at(middle, roll=roll):
        m.box((0, -height / 2, 0), (width, height, 0.16), board, taper=(1.04, 1))
        with m.detail():
            m.text((0, 0, 0.1), words, letters, ink)


def awning(m, x, y, width, stripe, depth=1.4):
    count = round(width / 0.55)
    for index in range(count):
        left, right = (x - width / 2 + width * edge / count for edge in (index, index + 1))
        paint, low = "cream" if index % 2 else stripe, y - depth * 0.45
        m.face([(left, y, 0), (right, y, 0), (right, low, depth), (left, low, depth)], paint)
        m.face([(left, low, depth), (right, low, depth), (right, low - 0.18, depth), ((left + right) / 2, low - 0.3, depth),
                (left, low - 0.18, depth)], paint)
