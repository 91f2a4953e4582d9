"""Straight walls on the grid, and poses along them."""
from dataclasses import dataclass
from typing import NamedTuple

from lib.building import remainder

HALF_WALL = 0.15


class Pose(NamedTuple):
    position: tuple
    yaw: float = 0


def at(x, z, yaw=0, y=0):
    return Pose((x, y, z), yaw)


@dataclass(frozen=True)
class Wall:
    """One face of a wall whose middle runs `along` "x" or "z" at `line`. It looks to the `facing` side, 1 or -1."""
    along: str
    line: float
    span: tuple
    facing: int

    @property
    def yaw(self):
        return (90 if self.along == "z" else 0) + (180 if self.facing < 0 else 0)

    @property
    def outward(self):
        return (0, 0, self.facing) if self.along == "x" else (self.facing, 0, 0)

    def place(self, u, y, out=0.0):
        across = self.line + self.facing * (HALF_WALL + out)
        return (u, y, across) if self.along == "x" else (across, y, u)

    def pose(self, u, y=0, out=0.0):
        return Pose(self.place(u, y, out), self.yaw)

    def holds(self, opening):
        u, across = (opening.x, opening.z) if self.along == "x" else (opening.z, opening.x)
        return across == self.line and self.span[0] < u < self.span[1]

    def u_of(self, opening):
        return opening.x if self.along == "x" else opening.z

    def holes(self, openings):
        return [((self.u_of(o) - o.width / 2, self.u_of(o) + o.width / 2), (o.bottom, o.top)) for o in openings if self.holds(o)]

    def cover(self, m, y, paint, openings):
        """The wall's face over the range y. It runs on into the corners, so that they are tight."""
        m.sheet(self.place, self.span, y, paint, self.outward, self.holes(o for o in openings if o.is_hole))

    def band(self, m, y, depth, paint, openings=(), skip=""):
        """A moulding that stops at openings."""
        back = ("-" if self.facing > 0 else "+") + ("z" if self.along == "x" else "x")
        for (start, end), height in remainder(self.span, y, [(u, y) for u, v in self.holes(openings) if v[0] < y[1] and v[1] > y[0]]):
            (x0, _, z0), (x1, _, z1) = self.place(start, 0, -0.02), self.place(end, 0, depth)
            m.block((x0, x1), height, (z0, z1), paint, skip=f"{back} {skip}")


def walls_around(outline, inward=True):
    """The walls of an outline of (x, z) that runs anticlockwise on the map. Spans end where the faces meet."""
    walls = []
    side = 1 if inward else -1
    for i, (x0, z0) in enumerate(outline):
        before, (x1, z1), after = outline[i - 1], outline[(i + 1) % len(outline)], outline[(i + 2) % len(outline)]
        axis = 0 if z0 == z1 else 1
        start, end = (x0, z0)[axis], (x1, z1)[axis]
        way = 1 if end > start else -1
        start += way * side * HALF_WALL * _turn(before, (x0, z0), (x1, z1))
        end -= way * side * HALF_WALL * _turn((x0, z0), (x1, z1), after)
        walls.append(Wall("xz"[axis], (z0, x0)[axis], tuple(sorted((start, end))), side * (way, -way)[axis]))
    return walls


def rectangle(x, z):
    return [(x[0], z[0]), (x[1], z[0]), (x[1], z[1]), (x[0], z[1])]


def _turn(a, b, c):
    return 1 if (b[0] - a[0]) * (c[1] - b[1]) > (b[1] - a[1]) * (c[0] - b[0]) else -1
