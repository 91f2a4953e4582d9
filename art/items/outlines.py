"""Flat figures, as lists of (x, y)."""
import math


def polar(radius, degrees, x=0, y=0):
    """Angles start at the top."""
    return x + radius * math.sin(math.radians(degrees)), y + radius * math.cos(math.radians(degrees))


def oval(x, y, width, height=None, corners=12):
    """`width` and `height` are radii."""
    return [(x + a * width, y + b * (height or width)) for a, b in (polar(1, i * 360 / corners) for i in range(corners))]


def rect(x, y, width, height, corner=0):
    steps = (0, 30, 60, 90) if corner else (0,)
    return [polar(corner, quarter * 90 + step, x + a * (width / 2 - corner), y + b * (height / 2 - corner))
            for quarter, (a, b) in enumerate(((1, 1), (1, -1), (-1, -1), (-1, 1))) for step in steps]


def star(x, y, radius, points=5, waist=0.48):
    return [polar(radius * (waist if i % 2 else 1), i * 180 / points, x, y) for i in range(points * 2)]


def cog(radius, teeth, depth):
    tooth = ((-0.3, depth), (-0.17, 0), (0.17, 0), (0.3, depth))
    return [polar(radius - sunk, (i + share) * 360 / teeth) for i in range(teeth) for share, sunk in tooth]


def placed(figure, x, y, size):
    return [(x + a * size, y + b * size) for a, b in figure]


def symmetric(half):
    """The whole of a figure from its right half."""
    return [*half, *((-x, y) for x, y in reversed(half) if x)]


def softened(figure):
    """Cuts every corner once."""
    return [(a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t) for a, b in zip(figure, [*figure[1:], figure[0]]) for t in (0.25, 0.75)]


BOLT = [(-0.35, 1), (0.55, -0.15), (0.08, -0.15), (0.35, -1), (-0.55, 0.2), (-0.08, 0.2)]
DROP = symmetric([(0, 1), (0.45, 0.2), (0.62, -0.3), (0.52, -0.7), (0.22, -0.95)])
HEART = symmetric([(0, 0.45), (0.25, 0.82), (0.62, 0.88), (0.95, 0.55), (0.9, 0.05), (0, -0.9)])
LEAF = symmetric([(0, 1), (0.2, 0.74), (0.28, 0.45), (0.2, 0.16), (0, 0)])
FLAME = [(0, 1), (0.25, 0.35), (0.45, 0.55), (0.7, -0.3), (0.4, -0.9), (-0.4, -0.9), (-0.7, -0.3), (-0.45, 0.3)]
_FLAKE_ARM = ((0.2, -30), (0.48, -12), (0.76, -24), (0.84, -16), (0.7, -7), (1, -5), (1, 5), (0.7, 7), (0.84, 16), (0.76, 24), (0.48, 12))
SNOWFLAKE = [polar(radius, arm * 60 + angle) for arm in range(6) for radius, angle in _FLAKE_ARM]
