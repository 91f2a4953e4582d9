"""Things that stand about in more than one quarter."""
import math
from itertools import pairwise

from mathutils import Vector

from house.props import motors

from .houses import disc, patch


def street_lamp(m, foot, yaw, name=None):
    """It stoops towards `yaw`. With a name it also lights people."""
    with m.at(foot, yaw, roll=m.random.uniform(-3, 3)), m.fineness(9):
        m.lathe((0, 0, 0), [(0.24, 0), (0.07, 0.95)], "coal", 5)
        m.pipe([(0, 0.8, 0), (0, 3.2, -0.15), (0, 4.1, 0.1), (0, 4.35, 0.6), (0, 4.05, 0.95)], 0.075, "coal", 3)
        m.lathe((0, 3.3, 0.95), [(0, 0), (0.17, 0), (0.3, 0.5), (0.42, 0.5), (0, 0.82)],
                ["glow:flame", "glow:flame", "coal", "coal"], 5, False)
        m.solid((-0.15, 0.15), (0, 3.2), (-0.15, 0.15), "Metal", nav=0)
        m.spot("lamp", (0, 4.1, 0.95))
        if name:
            m.lamp(name, (0, 3.5, 0.95), power=3, shaded=True)
        else:
            m.glow((0, 3.5, 0.95), reach=8, power=3, shaded=True)
            m.halo((0, 3.5, 0.95))


def crate(m, foot, size=0.75, yaw=0, paint="pine"):
    with m.at(foot, yaw):
        m.box((0, 0, 0), (size, size, size), paint, skip="-y +y", solid="Wood")
        m.floor((-size / 2, size / 2), size, (-size / 2, size / 2), f"planks:{paint}")
        for turn in range(4):
            with m.at(yaw=90 * turn):
                patch(m, (-size * 0.38, size * 0.38), (size * 0.12, size * 0.88), size / 2 + 0.006, "walnut")
                with m.at((0, size / 2, size / 2 + 0.012), roll=45):
                    patch(m, (-0.06, 0.06), (-size * 0.56, size * 0.56), 0, paint)


def barrel(m, foot, paint="oak"):
    profile = [(0.33, 0), (0.4, 0.22), (0.415, 0.3), (0.415, 0.65), (0.4, 0.73), (0.33, 0.95), (0, 0.93)]
    m.lathe(foot, profile, [paint, "iron", paint, "iron", paint, "bark"], 8, solid="Wood")


def bench(m, foot, yaw, paint="oak"):
    with m.at(foot, yaw):
        m.box((0, 0.4, 0), (1.8, 0.09, 0.5), paint, crooked=0.015)
        m.box((0, 0.62, -0.24), (1.8, 0.34, 0.07), paint, crooked=0.02, pitch=-10)
        for x in (-0.7, 0.7):
            m.prism((x, 0, 0), [(-0.25, 0), (0.3, 0), (0.36, 0.9), (0.29, 0.9), (0.2, 0.4), (-0.2, 0.4)], 0.08, "coal", yaw=90)
        m.solid((-0.9, 0.9), (0, 0.5), (-0.3, 0.25), "Wood", nav=0)
        m.solid((-0.9, 0.9), (0.5, 0.95), (-0.34, -0.2), "Wood", nav=0)


def table(m, foot, size, paint="oak", yaw=0):
    width, height, depth = size
    with m.at(foot, yaw):
        m.box((0, height - 0.1, 0), (width, 0.1, depth), paint, bevel=0.025)
        for x in (0.1 - width / 2, width / 2 - 0.1):
            for z in (0.1 - depth / 2, depth / 2 - 0.1):
                m.box((x, 0, z), (0.08, height - 0.1, 0.08), "walnut", taper=1.5, skip="-y +y")
        m.solid((-width / 2, width / 2), (0, height), (-depth / 2, depth / 2), "Wood", nav=0)


def wheel(m, middle, radius, width=0.3, tyre="coal", hub="silver", **pose):
    """Its axle lies along x."""
    half = width / 2
    profile = [(0, -half), (radius * 0.5, -half), (radius, -half), (radius, half), (radius * 0.5, half), (0, half)]
    m.lathe(middle, profile, [hub, tyre, tyre, tyre, hub], 8, **{"roll": 90, **pose})


def car(m, foot, yaw, paint, wheels=True, roll=0):
    """A round little car; without wheels it is a wreck, and lies on its belly."""
    lacquer = f"gloss:{paint}" if wheels else paint
    with m.at(foot, yaw, roll=roll), m.at((0, 0.3 if wheels else 0, 0)), m.fineness(9):
        m.solid((-0.85, 0.85), (0, 0.7), (-1.7, 1.7), "Metal")
        m.solid((-0.75, 0.75), (0.65, 1.2), (-1.25, 0.65), "Metal")
        m.box((0, 0, -0.5), (1.45, 0.72, 2.3), lacquer, bevel=0.16, taper=(1, 0.9), lean=(0, 0.08))
        m.box((0, 0, 1.05), (1.0, 0.68, 1.15), lacquer, bevel=0.2, taper=(0.85, 0.95))
        motors.cabin(m, (0, 0.68, -0.35), (1.32, 0.56, 1.6), lacquer, "cream" if wheels else None, "gloss:navy" if wheels else "ink",
                     "sky" if wheels else None)
        motors.grille(m, (0, 0.06, 1.63), 0.55, 0.52)
        for z in (-1.7, 1.72):
            m.box((0, 0, z), (1.6, 0.11, 0.08), "silver", roll=0 if wheels else m.random.uniform(-12, 12))
        for side in (-1, 1):
            motors.headlamp(m, (side * 0.56, 0.62, 1.52), 0.14, "lemon" if wheels or side < 0 else "ink")
            m.box((side * 0.78, 0, 0), (0.2, 0.05, 1.1), "coal")
            for z in (-1.05, 1.05):
                motors.mudguard(m, (side * 0.72, 0.08, z), 0.42, 0.36, lacquer if wheels or m.random.random() < 0.6 else "copper")
                if wheels or m.random.random() < 0.5:
                    motors.wheel(m, (side * 0.76, 0.08 if wheels else 0.14, z), 0.38 if wheels else 0.33, wall="cream")
                else:
                    m.cylinder((side * 0.5, 0.15, z), 0.15, 0.34, "iron", sides=6, roll=-side * 90)
            with m.at((side * 0.73, 0.36, 0), side * 90):
                patch(m, (-0.08, 0.08), (0.14, 0.18), 0.005, "silver")
                for x in () if wheels else (-0.3, 0.25):
                    m.prism((x, m.random.uniform(-0.1, 0.02), 0.005), disc(m.random.uniform(0.08, 0.16), 5), 0, "walnut")


def cart(m, foot, yaw):
    """Its bed is a step 0.75 m high."""
    with m.at(foot, yaw):
        m.box((0, 0.58, 0), (1.4, 0.17, 2.6), "planks:walnut", bevel=0.03)
        m.solid((-0.7, 0.7), (0, 0.75), (-1.3, 1.3), "Wood", nav=0)
        for x in (-0.78, 0.78):
            wheel(m, (x, 0.5, -0.3), 0.5, 0.1, "walnut", "oak")
            m.beam((x * 0.6, 0.6, 1.0), (x * 0.5, 0.02, 2.3), 0.09, "oak")


def garland(m, posts, paints, flags=False, sag=0.6):
    """A string between high points, hung with glowing bulbs or with flags."""
    for start, end in pairwise(map(Vector, posts)):
        count = max(3, round((end - start).length / 0.8))
        line = [start.lerp(end, i / count) - Vector((0, sag * 4 * i / count * (1 - i / count), 0)) for i in range(count + 1)]
        for index, (near, far) in enumerate(pairwise(line)):
            paint, drop = paints[index % len(paints)], Vector((0, -1, 0))
            m.face([near, far, far + drop * 0.03, near + drop * 0.03], "coal")
            if flags:
                m.face([near.lerp(far, along) + drop * down for along, down in ((0.15, 0.03), (0.85, 0.03), (0.5, 0.55))], paint)
            elif index:
                m.lathe(near, [(0, -0.24), (0.1, -0.14), (0, 0)], f"glow:{paint}", 4)


def post(m, foot, height, paint="walnut"):
    with m.fineness(9):
        m.box(foot, (0.18, height, 0.18), paint, crooked=0.02, skip="-y", solid="Wood")


def signpost(m, foot, words, yaw, height=2.2, length=1.45, letters=0.5, paint="forest"):
    """An arrow that points towards `yaw`, with its words on both sides."""
    post(m, foot, height - 0.2)
    with m.at(foot, yaw - 90), m.at((0.15, height, 0)):
        m.prism((0, 0, 0), [(0.85 - length, -0.24), (0.45, -0.24), (0.85, 0), (0.45, 0.24), (0.85 - length, 0.24), (1 - length, 0)], 0.1, paint, "pine")
        for side in (1, -1):
            m.text(((1.45 - length) / 2, 0, side * 0.06), words, letters, "gold", yaw=90 - side * 90)


def letterbox(m, foot, yaw, paint):
    with m.at(foot, yaw):
        post(m, (0, 0, 0), 1.05)
        m.spot("letterbox", (0, 1.45, 0.06))
        with m.at((0, 1.05, 0.06), roll=4):
            arch = [(0.18 * math.cos(math.radians(turn)), 0.22 + 0.18 * math.sin(math.radians(turn))) for turn in range(180, -1, -30)]
            m.prism((0, 0, 0), [(0.18, 0), (-0.18, 0), *arch], 0.6, paint)
            m.prism((0, 0.03, 0.301), [(0.145, 0), (-0.145, 0), *((x * 0.8, y - 0.02) for x, y in arch)], 0.02, "cream")
            m.box((0, 0.2, 0.32), (0.2, 0.035, 0.02), "ink")
            m.ball((0, 0.09, 0.335), 0.022, "brass", 6)
            m.beam((0.195, 0.12, -0.05), (0.195, 0.5, -0.05), 0.025, "brass")
            m.box((0.2, 0.42, 0.02), (0.02, 0.1, 0.16), "orange")
            m.box((0.04, 0.215, 0.33), (0.12, 0.02, 0.1), "white", yaw=14)
        m.solid((-0.2, 0.2), (0, 1.5), (-0.3, 0.42), "Metal", nav=0)  # To the ground, or people get caught under it.


def dustbin(m, foot):
    m.lathe(foot, [(0.28, 0), (0.36, 0.8), (0.41, 0.8), (0.38, 0.9), (0, 1)], ["steel", "iron", "slate", "slate"], 7, solid="Metal")
