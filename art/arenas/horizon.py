"""What is seen beyond the houses: hills, and one landmark at each end of the valley."""
from itertools import pairwise
from math import cos, sin, tau

from mathutils import Vector, noise

from mars.land import moon
from town.houses import patch, spire

SPOKES = 32
# (metres from the middle, height, paint up to there)
CONTOURS = ((15, -0.4, None), (44, -0.2, "moss"), (60, 6, "moss"), (85, 13, "forest"), (120, 22, "deep"), (180, 44, "dusk"))


def valley(m):
    with m.group("Hills", 999, cell="Outside", shadow=0):
        _hills(m)
    with m.group("Landmarks", 9, cell="Outside", shadow=0):
        _waterworks(m, (-31, 0, 47))
        _silo(m, (31, 0, -47))


def _hills(m):
    def corner(spoke, contour):
        radius, height, _ = CONTOURS[contour]
        place = Vector((sin(spoke * tau / SPOKES) * 1.2, 0, cos(spoke * tau / SPOKES))) * radius
        return place + Vector((0, height * (1 + 0.8 * noise.noise(place / (radius * 0.3) + Vector((0, contour * 3.3, 0)))), 0))

    for spoke in range(SPOKES):
        for inner, outer in pairwise(range(len(CONTOURS))):
            a, b, c, d = corner(spoke, inner), corner(spoke + 1, inner), corner(spoke + 1, outer), corner(spoke, outer)
            for triangle in ((a, b, c), (a, c, d)):
                m.face(triangle, CONTOURS[outer][2], (0, 1, 0))
        for inner in (2, 3):
            foot = corner(spoke, inner).lerp(corner(spoke + 1, inner + 1), m.random.random())
            m.lathe(foot, [(2.4, -1), (0, 8)], m.random.choice(("forest", "deep", "dusk")), 4, smooth=False, scale=m.random.uniform(0.8, 1.5))


def _waterworks(m, foot):
    """His tower. The red lamp is the first thing that one looks for."""
    with m.at(foot):
        m.lathe((0, 0, 0), [(3.4, 0), (2.5, 15), (3.4, 16), (3.6, 20), (3.2, 21)], ["plum", "walnut", "verdigris", "copper"], 10, False)
        spire(m, (0, 21, 0), 4, 6, "wine", 10)
        m.ball((0, 17.9, -3.4), (0.9, 0.9, 0.5), "glow:red", 8)
        for y in (6, 10, 14):
            with m.at((0, y, -2.9 + y * 0.04), 180):
                patch(m, (-0.45, 0.45), (0, 1.3), 0.1, "glow:amber")
        m.halo((0, 17.9, -4), "red", 7)


def _silo(m, foot):
    with m.at(foot):
        m.lathe((0, 0, 0), [(3.6, 0), (3.6, 18), (3.4, 19), (2, 21.5), (0, 22.5)], ["sage", "steel", "steel", "steel"], 12)
        for y in (4, 9, 14):
            m.ring((0, y, 0), 3.64, 0.09, "iron", 12, 3)
        m.box((-4.2, 0, 1), (1.2, 20, 1.2), "boards:forest", skip="-y")
        m.ball((0, 17, 3.7), (0.9, 0.9, 0.4), "glow:sky", 8)
        m.halo((0, 17, 4.3), "sky", 7)


def mars(m):
    """The plain, with a seed ship in the north and two moons in the south."""
    _plain(m)
    with m.group("Landmarks", 9, cell="Outside", shadow=0):
        _seed_ship(m, (0, 0, 48))


def mars_behind_houses(m):
    """The same plain, and what the garden took for a tower and a silo."""
    _plain(m)
    with m.group("Landmarks", 9, cell="Outside", shadow=0):
        with m.at((-31, 0, -47)):
            m.pipe([(0, 0, 0), (1, 9, 0), (-0.5, 17, 1), (0, 22, 3), (0, 21, 5.5)], [2.4, 1.6, 1.3, 0.9, 0.6], "verdigris", 8)
            m.lathe((0, 21, 5.8), [(0, 0), (1.9, 0.9), (2.5, 2.7), (1.5, 5), (0, 6)], "glow:coral", 8, pitch=180)
            m.halo((0, 17.5, 5.8), "coral", 9)
        with m.at((31, 0, 47)):
            m.lathe((0, 0, 0), [(3, 0), (3.6, 8), (3.4, 17), (2, 20.5), (0, 21.5)], "sage", 10)
            for side in (-1, 1):
                m.pipe([(side * 3, 8 + side, 0), (side * 6.5, 8.5 + side, 0), (side * 6.8, 14 + side, 0)], [1.2, 1.2, 1], "sage", 7, elbow=1.4)
            m.ball((0, 21.8, 0), (1.4, 0.9, 1.4), "glow:sky", 8)
            m.halo((0, 22, -1), "sky", 8)


def _plain(m):
    with m.group("Plain", 999, fill=(0.14, 0.04, 0), cell="Outside", shadow=0):
        m.floor((-220, 220), -0.05, (-200, 200), "gravel:apricot")
    with m.group("Mesas", 999, fill=(0.25, 0.08, 0.03), cell="Outside", shadow=0):
        for angle in range(0, 360, 20):
            place = Vector((sin(angle * tau / 360), 0, cos(angle * tau / 360))) * m.random.uniform(110, 180)
            m.lathe(place, [(1.5, 0), (1, 0.35), (0.92, 0.62), (0.8, 0.66), (0.74, 1), (0, 1.04)], ["clay", "rust", "peach", "brick", "clay"], 6,
                    False, m.random.uniform(0, 60), scale=(m.random.uniform(14, 28), m.random.uniform(10, 26), m.random.uniform(14, 26)))
        for middle, radius, paint in (((-60, 95, -200), 14, "pink"), ((50, 120, -210), 8, "ice")):
            moon(m, Vector(middle), radius, paint)


def _seed_ship(m, foot):
    with m.at(foot):
        m.lathe((0, 0, 0), [(1.5, 0), (4.5, 5), (5, 11), (3, 18), (0, 24)], ["wine", "coral", "ivory", "turquoise"], 12)
        for yaw in range(0, 360, 72):
            with m.at(yaw=yaw):
                m.pipe([(0, 4, 4), (0, 3, 7), (0, 0, 8)], [0.5, 0.35, 0.5], "verdigris", 5)
        m.ball((0, 12.5, -4.6), (1.3, 1.3, 0.5), "glow:peach", 9)
