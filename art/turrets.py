"""The guns of the shooting games, and what is thrown at them: `art/make turrets`. A gun's origin is its pivot; it is seen from behind."""
from lib.model import Model

APART = 12
PIVOT = 1.15


def stand(m):
    m.lathe((0, 0, 0), [(0.5, 0), (0.45, 0.08), (0.12, 0.25), (0.1, PIVOT - 0.3), (0.17, PIVOT - 0.25), (0.1, PIVOT - 0.1)], "iron", 10)


def crab_gun(m):
    m.ball((0, -0.03, 0), (0.46, 0.22, 0.36), "gloss:orange", 14)
    m.lathe((0, 0.05, 0.2), [(0.1, 0), (0.085, 0.4), (0.11, 0.42), (0.11, 0.48), (0.085, 0.5), (0.09, 0.72), (0.17, 0.9), (0, 0.8)],
            "brass", 12, pitch=90)
    for x, z, size in ((0, 0.02, 0.07), (-0.16, -0.05, 0.045), (0.19, 0.03, 0.05), (0.07, 0.17, 0.035)):
        m.ball((x, 0.175 - abs(x) * 0.1 - z * 0.12, z), (size, 0.02, size), "peach", 8)
    for side in (-1, 1):
        m.pipe([(side * 0.17, 0.1, 0.2), (side * 0.22, 0.27, 0.25)], 0.022, "orange", 6)
        m.ball((side * 0.225, 0.31, 0.25), 0.062, "white", 10)
        m.ball((side * 0.25, 0.335, 0.215), 0.028, "ink", 8)
        m.pipe([(side * 0.38, 0, 0.1), (side * 0.62, 0.03, 0.25), (side * 0.64, 0.08, 0.5)], 0.055, "rust", 8)
        m.ball((side * 0.62, 0.03, 0.25), 0.08, "brass", 8)
        m.pipe([(side * 0.64, 0.08, 0.42), (side * 0.66, 0.12, 0.6), (side * 0.62, 0.2, 0.82), (side * 0.48, 0.22, 1.02)],
               [0.06, 0.15, 0.1, 0.01], "gloss:orange", 10)
        m.pipe([(side * 0.58, 0.08, 0.58), (side * 0.45, 0.07, 0.72), (side * 0.42, 0.1, 0.92)], [0.07, 0.06, 0.01], "peach", 8)


def laser_gun(m):
    """A hair dryer with ambitions, and ears."""
    m.lathe((0, 0, -0.3), [(0, 0), (0.17, 0.04), (0.25, 0.2), (0.25, 0.5), (0.17, 0.68), (0.06, 0.76)], "gloss:teal", 14, pitch=90)
    m.cylinder((0, 0, 0.4), 0.045, 0.8, "silver", pitch=90, sides=10)
    m.ring((0, 0, 0.16), 0.25, 0.022, "brass", 16, 6, pitch=90)
    for number, radius in enumerate((0.17, 0.14, 0.11)):
        m.ring((0, 0, 0.62 + number * 0.2), radius, 0.024, "glow:mint", 14, 6, pitch=90)
    m.ball((0, 0, 1.24), 0.075, "glow:pink", 10)
    for side in (-1, 1):
        m.prism((side * 0.17, 0.17, 0.22), [(-0.08, 0), (0.08, 0), (side * 0.07, 0.19)], 0.04, "copper", "brass")
        m.lathe((side * 0.38, -0.02, -0.05),
                [(0, 0), (0.09, 0.03), (0.09, 0.14), (0.08, 0.14), (0.08, 0.42), (0.09, 0.42), (0.09, 0.52), (0, 0.58)],
                ["copper"] * 3 + ["glow:ice"] + ["copper"] * 3, 10, pitch=90)
        m.pipe([(side * 0.38, -0.02, 0.5), (side * 0.33, 0.06, 0.68), (side * 0.05, 0, 0.72)], 0.018, "coal", 5, elbow=0.08)
        m.beam((side * 0.2, -0.02, 0.05), (side * 0.34, -0.02, 0.05), 0.07, "iron")


def bug_zapper(m):
    """Mary's own addition to her camera: a torch, a spring, and two feelers to make the bugs feel at home."""
    m.lathe((0, 0, -0.2), [(0, 0), (0.075, 0.01), (0.075, 0.2), (0.05, 0.24), (0.05, 0.34), (0.085, 0.42), (0.07, 0.43), (0, 0.38)],
            ["gloss:plum"] * 3 + ["brass"] * 2 + ["gloss:plum", "glow:mint"], 12, pitch=90)
    for number in range(3):
        m.ring((0, 0, 0.05 + number * 0.035), 0.056, 0.009, "glow:pink", 12, 5, pitch=90)
    for side in (-1, 1):
        m.pipe([(side * 0.035, 0.06, -0.08), (side * 0.07, 0.14, -0.05), (side * 0.11, 0.17, 0.02)], 0.007, "ink", 5)
        m.ball((side * 0.11, 0.175, 0.025), 0.018, "glow:lemon", 8)


def roof(m):
    """What lies on the workshop around the gun, whose foot is at its front edge. Agatha tiles with what she has."""
    for row in range(10):
        for column in range(8):
            paint = m.random.choice(("deep", "deep", "teal", "teal", "verdigris", "copper" if row % 3 else "teal"))
            m.box(((column - 3.5) * 1.29, 0, 0.25 - row * 0.96), (1.24, m.random.uniform(0.03, 0.06), 1.02), paint,
                  pitch=m.random.uniform(1, 2.5), yaw=m.random.uniform(-1.5, 1.5), skip="-y")
    m.box((0, 0, 0.8), (10.5, 0.16, 0.16), "copper", bevel=0.03)
    with m.at((-3.5, 0, 0.35)):
        _weathercat(m)
    with m.at((3, 0, -0.5), 8):
        m.box((0, 0, 0), (1.5, 0.3, 1.1), "brass", bevel=0.04, taper=0.9)
        m.box((0, 0.3, 0), (1.2, 0.04, 0.85), "glow:mint", skip="-y")
        for x in (-0.2, 0.2):
            m.box((x, 0.3, 0), (0.05, 0.07, 0.9), "brass", skip="-y")
    # Bait.
    m.lathe((1.75, 0.05, 0.3), [(0.16, 0), (0.24, 0.1), (0.21, 0.1), (0.19, 0.07), (0, 0.07)], ["rose", "rose", "rose", "white"], 12)


def _weathercat(m):
    m.lathe((0, 0, 0), [(0.2, 0), (0.16, 0.08), (0.035, 0.14), (0.03, 1.25), (0, 1.28)], "iron", 8)
    for yaw in (0, 90):
        with m.at((0, 0.85, 0), yaw):
            m.beam((-0.3, 0, 0), (0.3, 0, 0), 0.03, "brass")
            for side in (-1, 1):
                m.ball((side * 0.31, 0, 0), 0.045, "brass", 6)
    with m.at((0, 1.25, 0), 114):
        m.beam((-0.55, 0, 0), (0.6, 0, 0), 0.04, "brass")
        m.ball((0, 0.27, 0), (0.3, 0.12, 0.06), "copper", 10)
        m.ball((0.33, 0.42, 0), (0.13, 0.115, 0.07), "copper", 10)
        for x in (0.25, 0.41):
            m.prism((x, 0.5, 0), [(-0.05, 0), (0.05, 0), (0, 0.11)], 0.03, "copper")
        m.pipe([(-0.26, 0.3, 0), (-0.48, 0.42, 0), (-0.42, 0.66, 0), (-0.55, 0.76, 0)], 0.03, "copper", 6, elbow=0.08)
        for x in (-0.2, -0.12, 0.14, 0.22):
            m.beam((x, 0, 0), (x * 0.9, 0.25, 0), 0.045, "copper")


def stone(m):
    m.ball((0, 0, 0), (0.3, 0.24, 0.27), "pebble", 6, smooth=False)
    m.ball((0.08, 0.14, 0.04), (0.2, 0.13, 0.19), "moss", 5, smooth=False)


def tin_fish(m):
    """It flies along +z."""
    m.ball((0, 0, 0), (0.12, 0.2, 0.36), "silver", 8)
    m.prism((0, 0, -0.28), [(0, 0), (0.28, -0.2), (0.2, 0), (0.28, 0.2)], 0.04, "copper", yaw=90)
    for side in (-1, 1):
        m.ball((side * 0.085, 0.05, 0.2), 0.05, "glow:red", 6)


def main():
    m = Model()
    parts = {"Stand": stand, "CrabGun": crab_gun, "LaserGun": laser_gun, "Stone": stone, "TinFish": tin_fish,
             "BugZapper": bug_zapper, "Roof": roof}
    with m.group("Turrets"):
        for number, (name, draw) in enumerate(parts.items()):
            # Far apart, so that none shades another; each brings a warm light of its own.
            m.glow((number * APART - 0.7, 2, -1), "cream", 5, 0.6)
            with m.thing(name, (number * APART, 0, 0)):
                draw(m)
    m.save("Models/Level1/Turrets")


main()
