"""Props of the first level's main story and of its films: `art/make main_road`. Each is a thing about its own origin."""
import math

from house.props.clutter import card, disc, jar, plant, plates
from house.walls import at
from lib.model import Model
from town import props as town

APART = 12


def tin(m):
    m.box((0, 0, 0), (0.62, 0.3, 0.4), "gloss:lemon", bevel=0.04)
    m.box((0, 0.3, 0), (0.54, 0.004, 0.32), "dusk")
    m.text((-0.19, 0.15, 0.205), "M", 0.17, "plum")
    for x, y in ((0.15, 0.2), (0.22, 0.11), (0.13, 0.08)):
        disc(m, at(x, 0.205, y=y), 0.028, "leaf", 6)
    m.box((0, 0.14, 0.21), (0.11, 0.13, 0.04), "brass", bevel=0.012)
    disc(m, at(0, 0.232, y=0.21), 0.018, "ink", 6)


def tin_lid(m):
    """About its hinge."""
    m.box((0, 0, 0.21), (0.66, 0.08, 0.44), "gloss:plum", bevel=0.03, taper=0.94)
    m.pipe([(-0.12, 0.07, 0.21), (-0.12, 0.14, 0.21), (0.12, 0.14, 0.21), (0.12, 0.07, 0.21)], 0.014, "brass", 4)
    m.pipe([(-0.24, 0, 0), (0.24, 0, 0)], 0.035, "brass", 6)


def stake(m):
    m.box((0, 0, -0.04), (0.07, 1.2, 0.05), "pine", crooked=0.01)
    with m.at((0, 1.0, 0), roll=5):
        m.box((0, -0.24, 0), (0.4, 0.48, 0.03), "cream")
        m.prism((0, 0.05, 0.02), [(-0.08, 0), (0.08, 0), (0.12, 0.14), (0.04, 0.07), (0, 0.16), (-0.04, 0.07), (-0.12, 0.14)], 0, "gold")
        for line in range(3):
            card(m, at(0, 0.02, y=-0.03 - line * 0.06), 0.28 - line * 0.04, 0.015, "plum")


def crystal(m):
    for yaw, pitch, size in ((0, 0, 1), (40, 34, 0.7), (170, 40, 0.6), (280, 28, 0.75)):
        with m.at((0, -0.16, 0), yaw, pitch, scale=size):
            m.lathe((0, 0, 0), [(0, 0), (0.06, 0.01), (0.085, 0.27), (0, 0.4)], ["glow:leaf", "glow:toxic", "glow:mint"], 5, smooth=False)
    m.ball((0, -0.15, 0), (0.14, 0.06, 0.14), "slate", 6)


def hatch(m):
    m.box((0, 0, 0), (1.6, 2.45, 0.12), "boards:plum")
    for side in (0, 180):
        with m.at(yaw=side):
            for y in (0.3, 2):
                m.box((0, y, 0.07), (1.5, 0.12, 0.03), "iron")
            m.ring((0, 1.25, 0.07), 0.36, 0.04, "verdigris", 12, pitch=90)
            m.text((0, 1.25, 0.075), "M", 0.5, "glow:pink")


def truck_lift(m):
    """From the pit's floor up to the parked truck's axles."""
    for z in (-1.4, 1.4):
        m.cylinder((0, 0, z), 0.22, 1.4, "mustard", sides=8)
        m.cylinder((0, 1.4, z), 0.13, 1.85, "silver", sides=8)
        m.box((0, 3.2, z), (2.6, 0.12, 0.3), "mustard", bevel=0.03)


def counter(m):
    """A corner of anybody's kitchen."""
    m.box((0.4, -0.1, -0.45), (4.2, 2.2, 0.08), "bone")
    for column in range(26):
        for row in range(5):
            paint = m.random.choice(("gloss:mint", "gloss:mint", "gloss:verdigris", "gloss:ice"))
            m.box((-1.6 + column * 0.16, 0.012 + row * 0.16, -0.4), (0.15, 0.15, 0.03), paint, bevel=0.012, skip="-z")
    m.box((0.4, 0.82, -0.39), (4.2, 0.05, 0.08), "gloss:teal", bevel=0.015)
    worktop(m)
    sink(m)
    m.box((0.75, 1.12, -0.29), (1.9, 0.035, 0.22), "oak", bevel=0.01)
    for number, x in enumerate((-0.05, 0.18, 0.42, 0.95, 1.2, 1.45)):
        pose = at(x, -0.29, y=1.155)
        plates(m, pose, 4, radius=0.1) if number == 3 else jar(m, pose)
    for x, paint in ((0.1, "coral"), (0.35, "lemon"), (0.6, "sky")):
        mug(m, (x, 0.97, -0.29), paint)
    mug(m, (1.02, 0, -0.2), "rose")
    mug(m, (1.2, 0, -0.08), "sky")
    plant(m, at(1.45, -0.2), scale=0.5)
    fridge(m)


def worktop(m):
    """Glued from strips, as a chopping board is, around the hole for the sink."""
    for row in range(14):
        z = -0.36 + row * 0.09
        ends = [(-2.2, -0.78), (-0.12, 2.6)] if -0.2 < z < 0.38 else [(-2.2, 2.6)]
        for start, end in ends:
            while start < end:
                stop = min(end, start + m.random.uniform(0.5, 1.1))
                stop = end if end - stop < 0.3 else stop
                m.block((start, stop - 0.003), (-0.07, 0), (z - 0.044, z + 0.044), m.random.choice(("oak", "clay", "pine", "oak")), skip="-y")
                start = stop


def sink(m):
    left, right, back, front, rim = -0.8, -0.1, -0.21, 0.39, 0.045
    m.box((-0.45, -0.24, 0.09), (0.7, 0.02, 0.6), "pebble")
    for x, z, size in (((left, right), (back, back + rim), "z"), ((left, right), (front - rim, front), "z"),
                       ((left, left + rim), (back, front), "x"), ((right - rim, right), (back, front), "x")):
        m.block(x, (-0.24, 0.022), z, "gloss:white", bevel=0.014)
    disc(m, at(-0.45, 0.1, y=-0.218), 0.045, "steel", 12, pitch=-90)


def mug(m, foot, paint):
    m.lathe(foot, [(0, 0), (0.05, 0), (0.055, 0.11), (0.047, 0.11), (0.045, 0.02), (0, 0.02)], f"gloss:{paint}", 14)
    x, y, z = foot
    m.ring((x, y + 0.055, z + 0.068), 0.028, 0.008, f"gloss:{paint}", 10, roll=90)


def fridge(m):
    with m.at((2.12, 0, 0.02)):
        m.box((0, -0.9, 0), (0.75, 2.5, 0.75), "gloss:peach", bevel=0.07)
        m.box((-0.27, 0.35, 0.4), (0.035, 0.34, 0.05), "silver", bevel=0.012)
        m.box((0.06, 0.5, 0.378), (0.2, 0.24, 0.004), "cream", roll=-5)
        disc(m, at(0.06, 0.385, y=0.71), 0.022, "coral", 10)


def tap(m):
    bow = [(0, 0.34 + 0.11 * math.sin(turn), 0.11 - 0.11 * math.cos(turn)) for turn in (i * math.pi / 10 for i in range(11))]
    m.cylinder((0, 0, 0), 0.05, 0.03, "copper", sides=16, bevel=0.01)
    m.pipe([(0, 0.02, 0), *bow, (0, 0.3, 0.22)], 0.026, "copper", 12)
    m.ring((0, 0.3, 0.22), 0.026, 0.008, "brass", 14)
    m.ball((0, 0.275, 0.22), (0.013, 0.022, 0.013), "glass:ice", 10)
    for x, paint in ((-0.13, "coral"), (0.13, "sky")):
        m.cylinder((x, 0, 0), 0.022, 0.09, "copper", sides=12)
        for yaw in (45, 135):
            m.box((x, 0.088, 0), (0.11, 0.018, 0.02), "copper", bevel=0.007, yaw=yaw)
        m.ball((x, 0.108, 0), (0.022, 0.012, 0.022), f"gloss:{paint}", 12)


def toaster(m):
    m.box((0, 0, 0), (0.31, 0.03, 0.42), "coal", bevel=0.01)
    loaf(m, (0, 0.025, 0), 0.34, 0.29, 0.48, "silver")
    for side in (-1, 1):
        m.box((side * 0.065, 0.308, 0), (0.05, 0.01, 0.3), "ink")
        slice_of_toast(m, (side * 0.065, 0.29 + side * 0.03, 0))
    m.box((0, 0.03, 0), (0.35, 0.035, 0.43), "gloss:teal", bevel=0.012)
    m.box((0, 0.085, 0.232), (0.15, 0.028, 0.03), "ink", bevel=0.01)
    m.box((0.035, 0.079, 0.25), (0.05, 0.04, 0.035), "gloss:coral", bevel=0.012)


def slice_of_toast(m, foot):
    side = [(0.1, 0), (0.1, 0.1), (0.118, 0.13), (0.112, 0.165), (0.08, 0.18)]
    m.prism(foot, [*side, *((-x, y) for x, y in reversed(side))], 0.034, "sand", edge="rust", yaw=90)


def loaf(m, foot, width, height, depth, paint, corner=0.1, turns=6):
    """A tin body: round at its upper edges, with softened ends."""
    arc = [(corner * math.cos(turn), corner * math.sin(turn)) for turn in (i * math.pi / 2 / turns for i in range(turns + 1))]
    right = [(width / 2 - corner + x, height - corner + y, x / corner, y / corner) for x, y in arc]
    outline = [(width / 2, 0, 1, 0), *right, *((-x, y, -nx, ny) for x, y, nx, ny in reversed(right)), (-width / 2, 0, -1, 0)]
    soft = 0.035
    # How far in each section lies, and how much it looks along z.
    sections = [(z * (depth / 2 - soft + soft * math.sin(turn)), soft * (1 - math.cos(turn)), z * math.sin(turn))
                for z, turns_of_end in ((-1, (1.3, 0.9, 0.45, 0)), (1, (0, 0.45, 0.9, 1.3))) for turn in turns_of_end]

    def ring(z, inset, along):
        across = math.sqrt(1 - along * along)
        return [((x - nx * inset, y - ny * inset, z), (nx * across, ny * across, along)) for x, y, nx, ny in outline]

    rings = [ring(*section) for section in sections]
    with m.at(foot):
        for near, far in zip(rings, rings[1:]):
            for (a, b), (c, d) in zip(zip(near, near[1:]), zip(far, far[1:])):
                points, normals = zip(a, b, d, c)
                m.face(points, paint, [sum(parts) for parts in zip(*normals)], normals)
        for end, way in ((rings[0], -1), (rings[-1], 1)):
            m.face([point for point, _ in end], paint, (0, 0, way))


def eyes(m):
    for x in (-0.072, 0.072):
        m.ball((x, 0, 0), (0.06, 0.066, 0.028), "glow:white", 20)
        m.ball((x * 0.92, 0.012, 0.02), (0.033, 0.034, 0.014), "teal", 18)
        m.ball((x * 0.92, 0.014, 0.027), (0.02, 0.021, 0.01), "ink", 16)
        m.ball((x * 0.92 + 0.009, 0.025, 0.036), 0.006, "glow:white", 8)


def pipe(m):
    m.pipe([(0, 0, 0), (0, 1.5, 0), (0, 1.5, -0.8), (0, 0, -0.8)], 0.16, "copper", 8, elbow=0.3)
    m.cylinder((0, 0, 0), 0.24, 0.1, "iron", sides=8)


def blanket(m):
    m.lathe((0, 0, 0), [(0.3, 0), (0.27, 0.15), (0.25, 0.3), (0.24, 0.45), (0.22, 0.6), (0.27, 0.66), (0.16, 0.72)],
            ["sky", "cream", "sky", "cream", "rose", "rose"], 9)


def _chalk(m, *strokes):
    m.ball((0, 0, -0.06), (0.56, 0.46, 0.05), "glow:dusk", 12)
    for stroke in strokes:
        m.pipe([(x, y, 0.02) for x, y in stroke], 0.011, "glow:white", 3)


def chalk_star(m):
    points = [(0.2 * math.sin(i * 0.8 * math.pi) + 0.1, 0.2 * math.cos(i * 0.8 * math.pi) - 0.05) for i in range(6)]
    _chalk(m, *zip(points, points[1:]), [(-0.08, 0.08), (-0.33, 0.26)], [(-0.12, -0.03), (-0.38, 0.14)])


def chalk_crib(m):
    bars = [[(x / 10, -0.15), (x / 10, 0.08)] for x in range(-3, 4)]
    feelers = [[(side * 0.04, 0.1), (side * 0.08, 0.22), (side * 0.13, 0.25)] for side in (-1, 1)]
    rocker = [(-0.36, -0.19), (-0.2, -0.27), (0, -0.3), (0.2, -0.27), (0.36, -0.19)]
    _chalk(m, *bars, *feelers, rocker, [(-0.3, 0.08), (0.3, 0.08)], [(-0.3, -0.15), (0.3, -0.15)])


def chalk_spoon(m):
    bowl = [(-0.02, -0.1), (0.04, -0.2), (0.17, -0.24), (0.3, -0.2), (0.36, -0.1)]
    _chalk(m, bowl, [(-0.42, -0.02), (-0.02, -0.1), (0.36, -0.1)])
    m.prism((0.17, -0.08, 0.02), [(0, 0), (0.1, 0.22), (0.03, 0.22), (0.08, 0.38), (-0.08, 0.16), (0, 0.16)], 0, "glow:lemon")


def cable_map(m):
    m.box((0, -0.55, 0), (1.7, 1.1, 0.02), "cream")
    for number, paint in enumerate(("teal", "orange", "violet", "leaf", "rose", "blue", "mustard")):
        x, y = -0.66 + number * 0.22, 0.38 - 0.09 * abs(number - 3)
        m.prism((x, y, 0.02), [(-0.06, -0.05), (0.06, -0.05), (0.06, 0.03), (0, 0.09), (-0.06, 0.03)], 0, paint)
        m.pipe([(x, y - 0.05, 0.02), (x * 0.9, -0.05 - abs(x) / 5, 0.02), (0, -0.26, 0.02)], 0.008, paint, 3)
    card(m, at(0, 0.035, y=-0.35), 0.15, 0.22, "iron")
    m.ring((0, -0.35, 0.035), 0.17, 0.01, "red", 12, pitch=90)


def sandwich(m):
    for y, size, paint in ((0, 0.2, "sand"), (0.035, 0.23, "lime"), (0.05, 0.21, "lemon"), (0.065, 0.2, "sand")):
        m.box((0, y, 0), (size, 0.035 if paint == "sand" else 0.015, size), paint, bevel=0.006, yaw=y * 300)


def ladle(m):
    m.lathe((0, 0, 0), [(0, 0), (0.07, 0.02), (0.1, 0.09), (0.085, 0.09), (0, 0.02)], "silver", 8)
    m.pipe([(0.09, 0.08, 0), (0.2, 0.14, 0), (0.55, 0.1, 0)], 0.014, "silver", 4)


def crate(m):
    """As those on the cart by the neighbour's wall."""
    town.crate(m, (0, 0, 0), paint="oak")


def main():
    m = Model()
    parts = (tin, tin_lid, stake, crystal, hatch, truck_lift, counter, tap, toaster, eyes, pipe, blanket, chalk_star, chalk_crib,
             chalk_spoon, cable_map, sandwich, ladle, crate)
    with m.group("MainRoad"):
        for number, draw in enumerate(parts):
            # Far apart, so that none shades another; each brings a warm light of its own.
            m.glow((number * APART - 0.5, 1.4, 1.3), "cream", 4.2, 0.9)
            with m.thing(draw.__name__.title().replace("_", ""), (number * APART, 0, 0)):
                draw(m)
    m.save("Models/Level1/MainRoad")


if __name__ == "__main__":
    main()
