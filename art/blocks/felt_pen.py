"""What Mary wrote on the card: signs, a door that was too hard to cut, and the way of her raid."""
from itertools import pairwise
from math import atan2, cos, degrees, sin, tau

from mathutils import Vector

from house.plan import FIRST, OUTSIDE
from house.yard import GATE

INK, BLUE = "ink", "blue"
GATE_LINE = -15.65
LETTERS = {
    "I": [[(0.05, 0), (0, 1)]],
    "R": [[(0, 0), (0.04, 1)], [(0, 0.95), (0.38, 1), (0.5, 0.78), (0.36, 0.56), (0.02, 0.5)], [(0.2, 0.52), (0.56, -0.03)]],
    "O": [[(0.3 + 0.3 * cos(i * tau / 9 + 1.2) * (1 + i * 0.01), 0.5 + 0.5 * sin(i * tau / 9 + 1.2)) for i in range(11)]],
    "N": [[(0, 0.03), (0.02, 1)], [(0.02, 1), (0.5, 0)], [(0.5, -0.03), (0.55, 1.03)]],
}
# From home over the street to his front door, and what she thought on the way.
RAID = [(-6, -25.5), (-6.2, -17), (-5.6, -9), (-3.4, -6), (-0.2, -4.2), (0, -1.3)]


def build(m):
    with m.redrawn("Vis_Door_Iron"):
        _iron_door(m)
    with m.group("MarysSigns", cell=OUTSIDE):
        _gate_sign(m)
        _raid(m)


def _stroke(m, points, width, paint=INK):
    """A line of felt pen on the plane z = 0."""
    for start, end in pairwise(map(Vector, ((x, y, 0) for x, y in points))):
        across = (end - start).normalized().cross((0, 0, 1)) * width / 2
        along = (end - start).normalized() * width * 0.3
        m.face([start - across - along, end - across + along, end + across + along, start + across - along], paint, (0, 0, 1))


def _write(m, words, size, paint=INK):
    """By hand, from the left as one reads it, with each letter a little off the line."""
    x = -0.78 * size * (len(words) - 1) / 2 - 0.25 * size
    for index, letter in enumerate(words):
        for line in LETTERS[letter]:
            _stroke(m, [(-(x + u * size), v * size + index % 2 * size * 0.07) for u, v in line], size * 0.13, paint)
        x += (0.5 if letter == "I" else 0.85) * size


def _iron_door(m):
    """The real one's leaf hangs on the same hinge."""
    with m.at((1.1, 0, 0)):
        m.block((-1.15, 1.15), (0.03, 2.68), (-0.02, 0.1), "pine")
        for x in (-1.12, 1.0):
            m.block((x, x + 0.12), (0.03, 2.68), (0.1, 0.115), "sand", skip="-z")
        # Locks hang on its other half.
        m.block((-0.96, 0.56), (1.4, 2.2), (0.1, 0.118), "white", skip="-z")
        with m.at((-0.24, 1.56, 0.122)):
            _write(m, "IRON", 0.47)
        with m.at((0, 0, 0.12)):
            # Wheel and rivets are drawn, too.
            circle = [(0.34 * cos(i * tau / 14), 0.85 + 0.34 * sin(i * tau / 14)) for i in range(15)]
            _stroke(m, circle, 0.05)
            for turn in range(3):
                x, y = 0.34 * cos(turn * tau / 6 + 0.3), 0.34 * sin(turn * tau / 6 + 0.3)
                _stroke(m, [(-x, 0.85 - y), (x, 0.85 + y)], 0.04)
            for x in (-0.85, 0.85):
                for y in (0.2, 0.75, 1.3, 2.45):
                    _stroke(m, [(x - 0.03, y), (x + 0.03, y)], 0.07)


def _gate_sign(m):
    """Whoever stuck it there didn't read it."""
    with m.at((sum(GATE) / 2, 3.02, GATE_LINE)):
        m.block((-2.05, 2.05), (0, 0.85), (-0.05, 0.05), "pine")
        for side in (0, 180):
            with m.at(yaw=side):
                for x in (-1.75, 1.75):
                    m.block((x - 0.13, x + 0.13), (-0.25, 0.3), (0.05, 0.06), "sand", skip="-z")
                with m.at((0, 0.42, 0.065), roll=180):
                    m.text((0, 0, 0), "THIS WAY UP", 0.46, INK)
                    for x in (-1.72, 1.72):
                        _stroke(m, [(x, -0.22), (x, 0.2)], 0.07)
                        _stroke(m, [(x - 0.13, 0.06), (x, 0.24), (x + 0.13, 0.06)], 0.07)


def _raid(m):
    for start, end in pairwise(RAID):
        way = Vector((end[0] - start[0], end[1] - start[1], 0))
        with m.at((start[0], FIRST + 0.05, start[1]), degrees(atan2(way.x, way.y))):
            count = round(way.length / 1.1)
            for dash in range(count):
                z = way.length * dash / count
                m.face([(-0.06, 0, z), (0.06, 0, z), (0.05, 0, z + 0.6), (-0.07, 0, z + 0.6)], BLUE, (0, 1, 0))
    x, z = RAID[-1]
    for side in (-1, 1):
        m.face([(x - 0.4 * side - 0.08, 0.055, z - 0.4), (x - 0.4 * side + 0.08, 0.055, z - 0.4), (x + 0.4 * side + 0.08, 0.055, z + 0.4),
                (x + 0.4 * side - 0.08, 0.055, z + 0.4)], BLUE, (0, 1, 0))
    for (x, z), yaw, words in (((-8.2, -22.3), 180, "BE QUICK"), ((-8, -12.5), 180, "BE QUIET"), ((1.9, -3.2), 180, "BE BRAVE")):
        with m.at((x, 0.05, z), yaw, pitch=-90):
            m.text((0, 0, 0), words, 0.5, BLUE)
