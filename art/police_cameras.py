"""What the police have hidden in the house, and what the glyphs leave there: `art/make police_cameras`."""
import math

from lib.model import Model


def camera(m):
    """A stuffed owl in a very small police cap, so that nobody takes it for one of his own. Its origin is the eye that sees."""
    with m.at((-0.075, 0, -0.14)):
        m.ball((0, -0.22, 0), (0.16, 0.2, 0.14), "oak", 12)
        m.ball((0, -0.23, 0.05), (0.12, 0.16, 0.115), "sand", 12)
        m.ball((0, 0, 0), (0.16, 0.13, 0.13), "oak", 12)
        for side in (-1, 1):
            m.cylinder((side * 0.075, 0, 0.1), 0.072, 0.03, "cream", pitch=90)
            m.ball((side * 0.16, -0.22, -0.02), (0.045, 0.17, 0.1), "walnut", 8)
            m.ball((side * 0.12, 0.12, 0), (0.03, 0.07, 0.03), "walnut", 6)
            m.ball((side * 0.06, -0.42, 0.06), (0.04, 0.025, 0.06), "mustard", 6)
        m.ball((0.075, 0, 0.135), (0.05, 0.05, 0.03), "gloss:navy", 10)
        m.ball((-0.075, 0, 0.13), (0.036, 0.036, 0.02), "ink", 8)
        m.ball((0, -0.055, 0.14), (0.022, 0.045, 0.03), "mustard", 6)
        m.cylinder((0, 0.11, 0), 0.1, 0.07, "navy", top=0.13)
        m.box((0, 0.115, 0.11), (0.16, 0.014, 0.1), "ink")
        m.ball((0, 0.15, 0.115), 0.022, "gold", 6)
        m.cylinder((0.2, -0.44, 0.04), 0.018, 0.4, "walnut", roll=90)
        m.pipe([(0, -0.44, 0.02), (0, -0.44, -0.2), (0, 0.7, -0.2)], 0.02, "iron", 5, elbow=0.06)


def planet(m):
    m.ball((0, 0, 0), 0.5, "red", 24)
    m.ball((0, 0.43, 0), (0.24, 0.09, 0.24), "ivory", 14)
    for _ in range(16):
        with m.at(yaw=m.random.uniform(0, 360), pitch=m.random.uniform(-40, 55)):
            size = m.random.uniform(0.05, 0.13)
            m.ball((0, 0, 0.48), (size, size, 0.03), m.random.choice(("rust", "brick", "wine")), 12)
    for turn, reach in ((0.6, 0.75), (3.5, 0.9)):
        m.ball((reach * math.cos(turn), 0.1, reach * math.sin(turn)), 0.05, "pebble", 8)


def main():
    m = Model()
    with m.group("Parts"):
        m.glow((-0.7, -0.5, 1.3), "cream", 3.6, 0.75)
        with m.thing("Camera"):
            camera(m)
        for z in (-1.4, 1.4):
            m.glow((7, 0.9, z), "flame", 4, 1.3)
        with m.thing("Planet", (8, 0, 0)):
            planet(m)
    m.save("Models/Minigames/PoliceCameras")


main()
