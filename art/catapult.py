"""The slingshot and the neighbour's catapults, in the parts that the game moves: `art/make catapult`. All face +z."""
from lib.model import Model

APART = 12


def slingshot(m):
    m.pipe([(0, -0.3, 0), (0, 1.1, 0)], [0.26, 0.17], "oak", 10)
    for y in (0.75, 0.85, 0.95):
        m.ring((0, y, 0), 0.2, 0.045, "sand")
    for side in (-1, 1):
        m.pipe([(0, 0.95, 0), (side * 0.6, 1.5, 0), (side * 0.75, 2.4, 0)], [0.16, 0.13, 0.11], "oak", 10)
        m.ball((side * 0.75, 2.4, 0), (0.11, 0.04, 0.11), "pine", 10)
        for y in (2.14, 2.2, 2.26):
            m.ring((side * (0.75 - (2.4 - y) / 6), y, 0), 0.125, 0.028, "orange")
        m.ring((side * 0.65, 1.8, 0), 0.125, 0.035, "leaf")
    m.pipe([(-0.68, 1.95, 0), (-0.95, 2.12, 0), (-1.02, 2.3, 0)], [0.04, 0.03, 0.015], "oak", 5)
    m.ball((-1.06, 2.36, 0), (0.07, 0.11, 0.02), "lime", 6, roll=25)
    m.pipe([(0.75, 2.4, 0), (0.78, 2.85, 0)], 0.012, "pine", 4)
    m.prism((0.775, 2.7, 0), [(0, 0), (0.17, 0.06), (0, 0.12)], 0.01, "gold")


def sling(m):
    """It hangs from the fork's tips, and is drawn by stretching it along z."""
    for side in (-1, 1):
        m.beam((side * 0.7, 0, -0.08), (side * 0.2, -0.6, -0.7), (0.03, 0.08), "orange")
    m.box((0, -0.76, -0.74), (0.44, 0.2, 0.06), "walnut", bevel=0.025)
    for x in (-0.16, 0.16):
        m.ball((x, -0.66, -0.775), 0.018, "brass", 5)


def shield(m):
    """A garden gate. It lies along -z from its hinge until it is tipped up."""
    for number in range(7):
        x = (number - 3) * 0.42
        with m.at((x, 0, 0), pitch=-90, yaw=m.random.uniform(-2, 2)):
            m.prism((0, 0, 0), [(-0.13, 0), (0.13, 0), (0.13, 1.3), (0, 1.5), (-0.13, 1.3)], 0.05,
                    ("leaf", "verdigris")[number % 2], "forest")
        for z in (-0.55, -1.2):
            m.ball((x, -0.085, z), 0.02, "brass", 5)
    for z in (-0.55, -1.2):
        m.box((0, -0.08, z), (2.9, 0.05, 0.13), "pine", bevel=0.012)


def cat_stone(m):
    """A pebble that Mary has painted. It looks back at whoever shoots it."""
    m.ball((0, 0, 0), (0.2, 0.18, 0.19), "pebble", 12)
    for side in (-1, 1):
        m.cylinder((side * 0.11, 0.11, 0), 0.07, 0.14, "pebble", top=0, sides=5, roll=-side * 20)
        m.ball((side * 0.07, 0.07, -0.155), (0.035, 0.04, 0.02), "lemon", 6)
        m.ball((side * 0.07, 0.07, -0.172), (0.01, 0.03, 0.008), "ink", 5)
    m.ball((0, 0.02, -0.187), 0.018, "rose", 5)


def boulder(m):
    m.ball((0, 0, 0), 0.3, "coal", 8)
    for pitch in (0, 90):
        m.ring((0, 0, 0), 0.29, 0.045, "glow:red", pitch=pitch)


def catapult(m):
    for side in (-1, 1):
        m.box((side * 0.75, 0.35, 0), (0.2, 0.25, 2.3), "planks:oak", bevel=0.03)
        m.beam((side * 0.75, 0.5, 0.45), (side * 0.7, 2.1, 0.35), 0.2, "oak")
        m.beam((side * 0.75, 0.5, -0.7), (side * 0.7, 1.8, 0.3), 0.14, "walnut")
        for z in (-0.75, 0.75):
            m.cylinder((side * 0.88, 0.45, z), 0.45, 0.16, "plum", sides=10, roll=-side * 90)
            m.ball((side * 1.05, 0.45, z), 0.12, "brass", 6)
        m.ball((side * 0.7, 2.3, 0.35), 0.17, "glow:amber", 6)
    for z in (-1, 0, 1):
        m.box((0, 0.4, z), (1.5, 0.16, 0.2), "walnut")
    m.pipe([(-0.85, 1.95, 0.35), (0.85, 1.95, 0.35)], 0.12, "pine")
    m.ball((0, 1.95, 0.3), (0.4, 0.22, 0.22), "cream", 8)
    m.cylinder((0.45, 0.6, -0.6), 0.28, 0.8, "copper", bevel=0.08)
    m.pipe([(0.45, 1.4, -0.6), (0.45, 1.9, -0.6), (0.62, 2.2, -0.75)], [0.07, 0.07, 0.13], "iron")
    m.pipe([(-0.75, 0.6, -1), (-0.85, 3.2, -1)], 0.035, "iron", 4)
    m.prism((-0.85, 2.6, -1), [(0, 0), (0, 0.6), (-0.9, 0.3)], 0.03, "red")


def arm(m):
    """His largest spoon, upright on its pivot."""
    m.pipe([(0, -0.2, 0), (0, 2.1, 0)], [0.13, 0.07], "silver")
    m.ball((0, 2.4, 0), (0.4, 0.52, 0.13), "silver", 10)
    m.pipe([(-0.7, 0, 0), (0.7, 0, 0)], 0.14, "sand")


def plate(paint, trim):
    def draw(m):
        m.box((0, 0, 0), (0.78, 1.35, 0.1), paint, bevel=0.04, crooked=0.04)
        m.ring((0, 0.75, 0.06), 0.22, 0.05, trim, pitch=90)
        m.ball((0, 0.75, 0.06), 0.1, trim, 6)
    return draw


def arrow(m):
    m.prism((0, 0, 0), [(0, 0), (0.6, 0.65), (0.24, 0.65), (0.24, 1.2), (-0.24, 1.2), (-0.24, 0.65), (-0.6, 0.65)], 0.15, "glow:white")


PARTS = {
    "Slingshot": slingshot, "Sling": sling, "Shield": shield, "CatStone": cat_stone, "Boulder": boulder, "Catapult": catapult, "Arm": arm,
    "Plate1": plate("mustard", "cream"), "Plate2": plate("sky", "navy"), "Plate3": plate("rose", "wine"), "Arrow": arrow,
}


def main():
    m = Model()
    with m.group("Parts"):
        for number, (name, draw) in enumerate(PARTS.items()):
            # Far apart, so that none shades another; each has a warm light before it and behind it.
            x = number * APART
            for z, y in ((2.5, 2.2), (-2.5, -1.2 if name == "Shield" else 2.2)):
                m.glow((x - 0.7, y, z), "cream", 5.5, 0.7)
            with m.thing(name, (x, 0, 0)):
                draw(m)
    m.save("Models/Minigames/Catapult")


main()
