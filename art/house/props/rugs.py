"""Rugs. A pattern chooses one of three colours for each patch; patches lie side by side, so nothing is drawn twice."""
import math
from itertools import pairwise

from . import prop

LIFT = 0.02
BORDER = 0.14
SPOKES = 16


def stripes(column, row, half):
    return (2, 1, 2, 0)[row % 4]


def checks(column, row, half):
    return 1 + (column + row) % 2


def tartan(column, row, half):
    return (2, 0, 1)[column % 2 + row % 2]


def zigzag(column, row, half):
    return (2, 2, 1, 2, 0)[(row + half) % 5]


def pinwheels(column, row, half):
    return 2 if (half + column + row) % 2 else (column // 2 + row // 2) % 2


def diamonds(column, row, half):
    return 2 if half != row % 2 else row // 2 % 2


@prop
def oblong(m, width, depth, colours, pattern, patch=0.45):
    x, z = ((-size / 2, size / 2) for size in (width, depth))
    inner = [(low + BORDER, high - BORDER) for low, high in (x, z)]
    m.floor(x, LIFT, z, colours[0], [inner])
    columns, rows = (_steps(low, high, max(1, round((high - low) / patch / 2)) * 2) for low, high in inner)
    for row, (z0, z1) in enumerate(rows):
        for column, (x0, x1) in enumerate(columns):
            near, far = (x0, x1) if (column + (row if pattern is diamonds else 0)) % 2 else (x1, x0)
            for half, corners in enumerate((((near, z0), (far, z0), (far, z1)), ((near, z0), (far, z1), (near, z1)))):
                m.face([(u, LIFT, v) for u, v in corners], colours[pattern(column, row, half)], (0, 1, 0))
    for end in (-1, 1):
        for u, _ in _steps(x[0] + 0.06, x[1], int(width / 0.2)):
            m.face([(u, LIFT, end * depth / 2), (u + 0.1, LIFT, end * depth / 2), (u + 0.05, LIFT, end * (depth / 2 + 0.14))], "bone",
                   (0, 1, 0))


# A round rug is rings from the rim inwards: (radius at even spokes, at odd spokes, colours of the band inside it, in turn).
BRAID = ((1, 1, (0, 1)), (0.86, 0.86, (2,)), (0.68, 0.68, (1, 0)), (0.56, 0.56, (2,)), (0.3, 0.3, (0, 1)))
STAR = ((1, 1, (0,)), (0.93, 0.93, (2,)), (0.86, 0.36, (1, 0)))
FLOWER = ((1, 0.86, (0,)), (0.88, 0.66, (2,)), (0.3, 0.3, (1,)))
DARTBOARD = ((1, 1, (0,)), (0.9, 0.9, (1, 2)), (0.58, 0.58, (0,)), (0.5, 0.5, (2, 1)), (0.14, 0.14, (0,)))
SUN = ((1, 1, (0,)), (0.95, 0.95, (2,)), (0.9, 0.62, (1,)), (0.56, 0.56, (0,)), (0.48, 0.48, (1,)))
COG = ((1, 1, (0, 0, 2, 2)), (0.8, 0.8, (0,)), (0.62, 0.62, (1, 2, 2, 2)), (0.22, 0.22, (0,)))


@prop
def round_rug(m, width, depth, colours, rings):
    def corner(ring, spoke):
        radius, turn = ring[spoke % 2] / 2, spoke * math.tau / SPOKES
        return radius * width * math.sin(turn), LIFT, radius * depth * math.cos(turn)

    for outer, inner in pairwise((*rings, (0, 0))):
        for spoke in range(SPOKES):
            a, b, c, d = corner(outer, spoke), corner(outer, spoke + 1), corner(inner, spoke + 1), corner(inner, spoke)
            # Cut from the inner ring's point, or the pieces beside a star's ray would overlap it.
            for triangle in ((a, b, c), (a, c, d)) if spoke % 2 else ((a, b, d), (b, c, d)):
                m.face(triangle, colours[outer[2][spoke % len(outer[2])]], (0, 1, 0))


def _steps(low, high, count):
    return list(pairwise(low + (high - low) * step / count for step in range(count + 1)))
