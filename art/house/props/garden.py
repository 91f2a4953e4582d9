"""What grows and stands outdoors. The undecorated functions draw shared meshes for `Model.instance`."""
import math

from ..walls import at
from . import prop
from .clutter import disc, leaves

FENCE_HEIGHT, FENCE_PANEL = 2.25, 2.0


def fence_panel(m, paint):
    with m.fineness(3):
        for plank in range(5):
            tall, half = FENCE_HEIGHT + m.random.uniform(-0.2, 0.05), 0.195
            outline = [(-half, 0), (half, 0), (half, tall), (m.random.uniform(-0.08, 0.08), tall + 0.28), (-half, tall)]
            with m.at((plank * 0.4 - 0.8, 0, 0.012 * (plank % 2)), roll=m.random.uniform(-2, 2)):
                m.face([(x, y, 0) for x, y in outline], "slate" if plank == 3 else paint)
        for y in (0.5, 1.65):
            m.box((0, y, 0), (FENCE_PANEL, 0.14, 0.14), "bark", roll=m.random.uniform(-2.5, 2.5), skip="-x +x")
        m.box((-1, 0, 0), (0.18, FENCE_HEIGHT + 0.25, 0.2), "bark", taper=1.3, skip="-y")


def bush(m, paint, blossom=None):
    for x, z, radius in ((0, 0, 0.62), (0.48, 0.15, 0.42), (-0.4, -0.2, 0.46)):
        m.ball((x, radius * 0.7, z), radius, paint, 6, yaw=x * 90, smooth=False)
    for number in range(12) if blossom else ():
        with m.at((0, 0.43, 0), number * 137, -5 - number * 6):
            m.lathe((0, 0, 0.48), [(0.13, 0), (0, 0.2)], blossom, 4, pitch=90)


def tuft(m, paint):
    for blade in range(3):
        with m.at(yaw=blade * 120):
            m.face([(-0.05, 0, 0.04), (0.05, 0, 0.04), (0, m.random.uniform(0.25, 0.45), 0.2)], paint)


def cypress(m):
    with m.bent(lambda p: (p.x + p.y ** 2 * 0.025, p.y, p.z)), m.fineness(3):
        m.lathe((0, 0, 0), [(0.14, 0), (0.12, 0.5), (0.7, 0.8), (0.8, 1.7), (0.55, 3), (0.25, 4.2), (0, 5)], ["bark", *["forest"] * 5], 6,
                smooth=False)


def pumpkin(m):
    m.ball((0, 0.22, 0), (0.36, 0.26, 0.36), "orange", 7, smooth=False)
    m.box((0, 0.44, 0), (0.07, 0.14, 0.07), "moss", lean=(0.04, 0), skip="-y")
    leaves(m, at(0.3, 0.2), 3, 0.45, "moss", 0.9)


def ivy(m, wall, u, height):
    for leaf in range(int(height * 11)):
        y = m.random.uniform(0, 1) ** 1.3 * height
        place = wall.pose(u + math.sin(y * 1.3) * 0.3 + m.random.uniform(-0.6, 0.6) * (1.2 - y / height), y, 0.06 + leaf * 0.001)
        with m.at(*place):
            disc(m, at(0, 0, m.random.uniform(-15, 15)), m.random.uniform(0.16, 0.3), m.random.choice(("forest", "leaf", "moss")), 4,
                 roll=m.random.uniform(0, 90), pitch=m.random.uniform(-25, -5))


@prop
def tree(m, crown="leaf", fruit=None):
    m.pipe([(0, -0.1, 0), (0.1, 0.5, 0), (-0.2, 1.6, 0.1), (0.15, 2.7, 0), (0, 3.6, 0)], [0.5, 0.3, 0.25, 0.22, 0.12], "walnut", 6)
    m.solid((-0.3, 0.3), (0, 2.8), (-0.3, 0.3), "Wood")
    for number, (reach, y, radius) in enumerate(((0, 4.6, 1.5), (1.5, 3.6, 1.15), (1.4, 3.9, 1.2), (1.6, 3.5, 1.05))):
        with m.at(yaw=number * 120):
            m.ball((0, y, reach), (radius, radius * 0.78, radius), crown, 7, smooth=False)
            m.pipe([(0, 2.2, 0), (0, 2.7, reach * 0.7), (0, y, reach + 0.01)], [0.14, 0.1, 0.06], "walnut", 4)
            for apple in range(3) if fruit else ():
                with m.at((0, y, reach), apple * 75 - 75, 8 + apple * 12):
                    m.ball((0, 0, radius * 0.92), 0.13, fruit, 5)


@prop
def gnome(m):
    m.lathe((0, 0, 0), [(0.2, 0), (0.17, 0.3), (0.12, 0.36), (0.13, 0.5), (0.16, 0.5), (0, 0.9)], ["blue", "blue", "skin", "plum", "plum"],
            6, solid="Stone")
    m.cylinder((0, 0.42, 0.1), 0.11, 0.28, "white", top=0, pitch=165, sides=4)
    for side in (-1, 1):
        m.cylinder((side * 0.05, 0.46, 0.1), 0.04, 0.16, "ink", pitch=90, sides=5)
