"""What the police have hidden in the house, and what the glyphs leave there: `art/make police_cameras`."""
import math

from lib.model import Model


def camera(m):
    """Its origin is the lens. It wears a very small police cap."""
    m.box((0, -0.09, -0.16), (0.2, 0.18, 0.32), "blue", bevel=0.03)
    m.cylinder((0, 0, -0.02), 0.07, 0.08, "silver", top=0.085, pitch=90)
    m.ball((0, 0, 0.05), (0.06, 0.06, 0.03), "gloss:navy", 8)
    m.ball((0.07, 0.065, 0), 0.015, "glow:toxic", 5)
    m.cylinder((0, 0.09, -0.12), 0.09, 0.06, "navy", top=0.12)
    m.box((0, 0.09, -0.01), (0.14, 0.012, 0.1), "ink")
    m.ball((0, 0.125, -0.015), 0.018, "gold", 5)
    m.pipe([(0, 0, -0.3), (0, 0, -0.42), (0, 0.7, -0.42)], 0.02, "iron", 5, elbow=0.06)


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
