"""The witch who flies over the town of gingerbread, and is of gingerbread herself: `art/make witch`. She faces +z."""
from lib.model import Model

ICING = "white"


def broom(m):
    m.pipe([(0, 0, 1.3), (0, 0.03, 0.3), (0, 0, -0.9)], [0.03, 0.038, 0.034], "bark", 6)
    for number in range(9):
        with m.at((0, 0, -0.85), pitch=-90, yaw=m.random.uniform(-5, 5)):
            m.cylinder((0, 0, 0), 0.05, m.random.uniform(0.6, 0.85), ("mustard", "pine", "gold")[number % 3], top=0.012, sides=4,
                       pitch=m.random.uniform(-13, 13), roll=m.random.uniform(-13, 13))
    m.ring((0, 0, -0.93), 0.07, 0.022, "pink", pitch=90)


def legs(m):
    for side in (-1, 1):
        m.pipe([(side * 0.12, 0.12, 0.05), (side * 0.16, 0.05, 0.42), (side * 0.15, -0.4, 0.5)], 0.055, "clay", 6)
        for height in (-0.08, -0.2, -0.32):
            m.ring((side * 0.155, height, 0.475), 0.058, 0.016, ICING)
        m.box((side * 0.15, -0.5, 0.56), (0.12, 0.11, 0.28), "ink", bevel=0.035)
        m.cylinder((side * 0.15, -0.42, 0.7), 0.03, 0.14, "ink", top=0, sides=5, pitch=20)


def body(m):
    m.lathe((0, 0.02, 0), [(0, 0.06), (0.32, 0), (0.34, 0.1), (0.2, 0.5), (0.15, 0.72), (0.06, 0.78)], "plum", 9)
    m.ring((0, 0.09, 0), 0.335, 0.028, ICING, 9)
    for height in (0.3, 0.44, 0.58):
        m.ball((0, height, 0.29 - height * 0.2), 0.035, ("lemon", "mint", "pink")[round(height * 7) % 3], 5)
    for side in (-1, 1):
        m.pipe([(side * 0.15, 0.66, 0), (side * 0.3, 0.42, 0.25), (side * 0.05, 0.08, 0.62)], [0.065, 0.06, 0.045], "plum", 6)
        m.ball((side * 0.04, 0.07, 0.64), 0.06, "clay", 6)
    # Her cloak stands in the wind.
    for left, right, paint in ((-0.17, 0.02, "wine"), (-0.02, 0.17, "plum")):
        m.face([(left, 0.74, -0.1), (right, 0.74, -0.1), (right * 2.6, 0.42, -0.95), (left * 2.6, 0.35, -1.02)], paint, (0, 1, 0))
        m.face([(left * 2.6, 0.35, -1.02), (right * 2.6, 0.42, -0.95), (right, 0.74, -0.1), (left, 0.74, -0.1)], "violet", (0, -1, 0))


def head(m):
    with m.at((0, 0.96, 0.05), pitch=8):
        m.ball((0, 0, 0), (0.2, 0.22, 0.19), "clay", 9)
        m.lathe((0, -0.02, 0.16), [(0.045, 0), (0.03, 0.12), (0, 0.24)], "rust", 6, pitch=100)
        for side in (-1, 1):
            m.ball((side * 0.08, 0.05, 0.16), (0.045, 0.05, 0.03), ICING, 7)
            m.ball((side * 0.075, 0.045, 0.185), 0.02, "ink", 5)
            m.beam((side * 0.03, 0.1, 0.185), (side * 0.13, 0.14, 0.15), 0.02, ICING)
            m.pipe([(side * 0.17, 0.05, -0.02), (side * 0.25, -0.12, -0.16), (side * 0.2, -0.24, -0.42)], [0.05, 0.045, 0.01], "orange", 5)
        # A grin with one tooth.
        m.pipe([(-0.09, -0.09, 0.16), (0, -0.13, 0.175), (0.09, -0.08, 0.16)], 0.014, ICING, 4)
        m.box((0.03, -0.155, 0.18), (0.025, 0.035, 0.015), ICING)
        m.lathe((0, 0.13, -0.01), [(0, 0), (0.38, 0), (0.36, 0.03), (0.19, 0.05), (0.13, 0.28), (0.07, 0.5)], "violet", 10, pitch=-8)
        m.pipe([(0, 0.6, -0.08), (0, 0.76, -0.16), (0, 0.78, -0.32)], [0.072, 0.045, 0.008], "violet", 7)
        m.ring((0, 0.2, -0.02), 0.17, 0.03, "pink", 10, pitch=-8)


def main():
    m = Model()
    with m.group("WitchOnABroom"):
        m.glow((0.8, 2.2, 1.8), "cream", 6, 0.8)
        with m.thing("Witch", (0, 0, 0)):
            broom(m)
            legs(m)
            body(m)
            head(m)
    m.save("Models/Level1/Witch")


main()
