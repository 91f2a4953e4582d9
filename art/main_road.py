"""Props of the first level's main story and of its films: `art/make main_road`. Each is a thing about its own origin."""
import math

from house.props.clutter import card, disc
from house.walls import at
from lib.model import Model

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
    m.box((0, -1, -0.45), (5, 3.5, 0.1), "tiles:mint")
    for x in (-2.5, 2.5):
        m.box((x, -1, 1), (0.1, 3.5, 3), "tiles:mint")
    m.box((0, -0.1, 0.2), (5, 0.1, 1.3), "planks:oak")
    m.box((-0.45, 0, 0.1), (0.7, 0.03, 0.55), "silver", bevel=0.012)
    m.box((-0.45, 0.03, 0.1), (0.58, 0.003, 0.43), "deep")
    m.cylinder((1, 0, -0.2), 0.09, 0.22, "rose", sides=8)
    m.cylinder((1.22, 0, -0.22), 0.07, 0.15, "sky", sides=8)


def tap(m):
    m.pipe([(0, 0, 0), (0, 0.42, 0), (0.05, 0.42, 0.22), (0.05, 0.3, 0.22)], 0.03, "copper", 6, elbow=0.09)
    for x in (-0.11, 0.11):
        m.cylinder((x, 0, 0), 0.022, 0.1, "copper", sides=6)
        m.ball((x, 0.11, 0), (0.055, 0.022, 0.055), "white", 6)


def toaster(m):
    m.box((0, 0, 0), (0.34, 0.31, 0.46), "silver", bevel=0.06, taper=(0.92, 0.96))
    for x in (-0.06, 0.06):
        m.box((x, 0.28, 0), (0.035, 0.13 + x / 2, 0.24), "pine")
    m.box((0, 0.07, 0.24), (0.13, 0.03, 0.06), "coal")


def eyes(m):
    for x in (-0.065, 0.065):
        m.ball((x, 0, 0), (0.05, 0.055, 0.025), "glow:white", 8)
        m.ball((x, 0.018, 0.018), (0.022, 0.022, 0.012), "ink", 6)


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


def main():
    m = Model()
    parts = (tin, tin_lid, stake, crystal, hatch, truck_lift, counter, tap, toaster, eyes, pipe, blanket, chalk_star, chalk_crib,
             chalk_spoon, cable_map, sandwich, ladle)
    with m.group("MainRoad"):
        for number, draw in enumerate(parts):
            # Far apart, so that none shades another; each brings a warm light of its own.
            m.glow((number * APART - 0.5, 1.4, 1.3), "cream", 4.2, 0.9)
            with m.thing(draw.__name__.title().replace("_", ""), (number * APART, 0, 0)):
                draw(m)
    m.save("Models/Level1/MainRoad")


main()
