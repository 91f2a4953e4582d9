"""The parts that cars, the van and the truck are put together from. They drive along +z."""
import math


def wheel(m, middle, radius, width=0.26, wall="coal", **pose):
    """Its axle lies along x. `wall` paints the ring around the hub cap."""
    half = width / 2
    side = [(0, half * 1.25), (radius * 0.4, half * 0.9), (radius * 0.68, half), (radius, half * 0.75)]
    with m.at(middle, **pose):
        m.lathe((0, 0, 0), [(r, -y) for r, y in side] + side[::-1], ["silver", wall, "coal", "ink", "coal", wall, "silver"], 10, roll=90)


def mudguard(m, axle, radius, width, paint, **pose):
    """An arch over a wheel, with a tail."""
    arch = [(math.cos(turn), math.sin(turn)) for turn in (math.radians(5 + step * 33) for step in range(6))]
    outline = [(z * (radius + 0.1), y * (radius + 0.1)) for z, y in arch] + [(-radius - 0.3, -0.08)]
    with m.at(axle, **pose):
        m.prism((0, 0, 0), outline + [(z * radius * 0.92, y * radius * 0.92) for z, y in arch[::-1]], width, paint, yaw=-90)


def cabin(m, foot, size, paint, roof=None, pane="gloss:navy", streak="sky"):
    """Windows all round between leaning pillars, under a domed roof."""
    width, height, depth = size
    with m.at(foot):
        m.box((0, 0, 0), (width - 0.04, height - 0.1, depth - 0.04), pane, taper=0.84, skip="-y +y")
        m.box((0, height - 0.14, 0), (width * 0.9, 0.2, depth * 0.92), roof or paint, bevel=0.09, taper=0.88, skip="-y")
        for x in (-width / 2 + 0.03, width / 2 - 0.03):
            for z in (-depth / 2 + 0.03, -0.08, depth / 2 - 0.03):
                m.beam((x, 0, z), (x * 0.84, height - 0.08, z * 0.84), 0.09, paint, skip="-y +y")
        for yaw, out, wide in ((0, depth, width), (90, width, depth), (270, width, depth)) if streak else ():
            with m.at(yaw=yaw), m.at((0, 0, out / 2 - 0.01), pitch=-math.degrees(math.atan2(out * 0.08, height - 0.1))):
                m.glint((0, height * 0.43, 0), 0, wide * 0.6, height * 0.7, streak)


def grille(m, foot, width, height):
    with m.at(foot):
        half = width / 2
        m.prism((0, 0, 0), [(-half, 0), (half, 0), (half, height * 0.75), (0, height), (-half, height * 0.75)], 0.08, "ink", "silver")
        for bar in range(5):
            x = (bar - 2) * width / 5.5
            m.face([(x + dx, y, 0.05) for dx, y in ((-0.02, 0), (0.02, 0), (0.02, height - abs(x) * 0.7), (-0.02, height - abs(x) * 0.7))],
                   "silver", (0, 0, 1))


def headlamp(m, middle, radius, glass):
    m.lathe(middle, [(0, -radius * 1.5), (radius, -radius * 0.3), (radius, 0), (radius * 0.8, 0.02), (0, radius * 0.3)],
            ["silver"] * 3 + [glass], 7, pitch=90)
