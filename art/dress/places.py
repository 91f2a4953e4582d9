"""Where ornaments can hang. The whole level is built in memory, and its helpers have reported their places."""
import math
from functools import cached_property
from itertools import pairwise

from mathutils import Matrix, Vector
from mathutils.bvhtree import BVHTree

import house.__main__ as house
import town.__main__ as town
from lib.model import Model

GROUND = ("turf", "gravel", "cobbles")
WALLS = ("planks", "bricks", "plaster")
UP = Vector((0, 1, 0))
SAMPLE = 0.15
# From the middle of a door or pane to an ornament on its wall.
CLEAR = 1.7
FLAT = 0.045
# Points where nobody stands and nothing lies.
NOT_TAKEN = ("Pt_View_", "Pt_Ambient_", "Pt_MiniMap_", "Pt_JumpingPuzzle")
ROOM = 0.8

# Where somebody stands who looks at a quarter; where its owner's likeness does, on something that nobody walks through; and how far in
# front of its feet and below them a board can hang.
QUARTERS = {
    "Neighbor": ((-6, 1.6, -15.5), (-1.75, 0.4, -11.55), 215, (0.62, -0.12)),
    "BoyHome": ((-3, 1.6, -25.5), (-4.2, 0.95, -38.4), 10, (0.46, 0.45)),
    "Piter": ((-30.5, 1.6, -22), (-38.9, 0.75, -35), 50, (0.64, 0.2)),
    "Agata": ((11, 5, 40), (-1.2, 4.45, 33.6), 60, (0.46, 0.45)),
    "Shop": ((22, 1.6, -20), (30.4, 0.95, -20.9), 275, (0.46, 0.45)),
    "PetShop": ((24, 1.6, -2), (32.4, 0.95, 5.4), 260, (0.46, 0.45)),
    "Bank": ((22, 1.6, 12), (32.8, 0.49, 11.3), 270, (0.36, 0.12)),
    "Mary": ((-36, 1.6, 22), (-41.6, 0.9, 32.8), 170, (0.95, 0.3)),
    "ServiceStation": ((29.2, 1.6, -33), (29.3, 0.9, -38), 330, (0.52, 0.45)),
    "Cafe": ((11.6, 1.6, -23.8), (8.3, 0.5, -32), 30, (0.3, 0.2)),
    "PoliceStation": ((29, 1.6, 23.5), (46, 0.49, 37.4), 200, (0.36, 0.12)),
}


class Level:
    def __init__(self):
        parts = []
        for place in (town, house):
            parts.append(Model())
            place.build(parts[-1])
        self.lights = [light for part in parts for light in part.lights]
        self.nodes = [node for part in parts for node in part.nodes.values()]
        self.still = [node for node in self.nodes if node.mesh and node.mesh.triangle_count and not node.extras.get("moving")
                      and node.extras.get("cell", "Outside") == "Outside"]
        self.quarters = [Quarter(self, name, [spot for part in parts for spot in part.spots if spot.quarter == name]) for name in QUARTERS]
        self.doors = [spot.points[0] for part in parts for spot in part.spots if spot.kind == "door"]
        self.doors += [node.matrix.translation for node in self.nodes if node.name.startswith("Pt_Door_")]
        self.doors += [node.matrix @ Vector((0, -1, 0)) for node in self.nodes if node.name.startswith("Zone_Pane_")]
        self.taken = [node.matrix.translation for node in self.nodes if node.name.startswith("Pt_") and not node.name.startswith(NOT_TAKEN)]
        self._look()

    def _look(self):
        positions, triangles, self._materials = [], [], []
        for node in self.still:
            for material, surface in node.mesh.surfaces.items():
                first = len(positions)
                positions += [node.matrix @ Vector(point) for point in surface.positions]
                triangles += [[first + corner for corner in corners] for corners in surface.triangles]
                self._materials += [material] * len(surface.triangles)
        self._tree = BVHTree.FromPolygons(positions, triangles)

    def hit(self, origin, way, reach=3.0):
        """(the point, its material) of what is first met, or None."""
        point, _, triangle, _ = self._tree.ray_cast(Vector(origin), Vector(way).normalized(), reach)
        return None if point is None else (point, self._materials[triangle])

    def hides_nothing(self, top, facing, width, drop):
        """Whether a cloth may hang here: neither before a window nor near a door."""
        across = UP.cross(facing) * width / 2
        corners = [top + across * side - UP * drop * down for side in (-1, 0, 1) for down in (0.35, 0.7, 1)]
        behind = [self.hit(corner, -facing, 1.4) for corner in corners]
        return all(met and met[1] in (*WALLS, "shingles") for met in behind) and self.is_clear(top - UP * drop, width)

    def is_clear(self, foot, width):
        return all(foot.y > door.y + 2.6 or (foot - door).xz.length > CLEAR + width / 2 for door in self.doors)

    def is_free(self, point):
        """Whether nobody stands here, and nothing lies here that a player looks for."""
        return all((point - other).length > ROOM for other in self.taken) and self.is_clear(point, 0)

    def ground(self, x, z):
        """Below whatever stands there."""
        met = self.hit((x, 8, z), (0, -1, 0), 9)
        while met and met[1] not in GROUND:
            met = self.hit(met[0] - UP * 0.01, (0, -1, 0), 9)
        return met[0].y if met else 0


class Quarter:
    def __init__(self, level, name, spots):
        self.level, self.name, self._spots = level, name, spots
        self.number = list(QUARTERS).index(name)
        eye, stage, self.turn, self.sign = QUARTERS[name]
        seats = [spot.points[0] for spot in spots if spot.kind == "seat"]
        self.eye, self.stage = Vector(eye), min(seats, key=lambda seat: (seat - Vector(stage)).length) if seats else Vector(stage)

    def spots(self, *kinds):
        """What is seen best comes first."""
        def rank(spot):
            to_eye = self.eye - _middle(spot)
            is_turned_away = spot.kind in ("eave", "verge", "wall", "window") and to_eye.dot(spot.facing) < 0
            return to_eye.length / (1 + length_of(spot)) ** 0.5 * (3 if is_turned_away else 1)

        return sorted((spot for spot in self._spots if spot.kind in kinds), key=rank)

    def along(self, kind, every, side=0.0, start=0.5):
        """Points on the lines of a kind, or `side` metres to the left of their edge, with the way that the line runs there."""
        for spot in self.spots(kind):
            rest, out = every * start, side and side + math.copysign(spot.size[0] / 2 if spot.size else 0, side)
            for near, far in pairwise(spot.points):
                way, length = (far - near).normalized(), (far - near).length
                while rest < length:
                    point = near + way * rest + way.cross(UP).normalized() * out
                    point.y = self.level.ground(point.x, point.z) if side else point.y
                    if self.level.is_free(point):
                        yield point, way
                    rest += every
                rest -= length

    def free_walls(self, width, height, bottom=0.5, top=9.0):
        """Frames of bare rectangles on the outer walls, at the middle of their foot; what is seen best comes first."""
        for wall in self.spots("wall"):
            yield from _Wall(self.level, wall).free(width, height, bottom, top, self.eye)

    def roofs(self, shares=(0.5,), up=1.7, half=0.7):
        """Frames on the slopes above the eaves, `up` metres from them. What is seen best comes first."""
        for spot in (spot for spot in self.spots("eave") if length_of(spot) > 4):
            for share in shares:
                edge = spot.points[0].lerp(spot.points[-1], share)
                met = [self.level.hit(edge - spot.facing * (up + step * half) + UP * 5, (0, -1, 0), 9) for step in (-1, 0, 1)]
                if all(met) and {material for _, material in met} == {"shingles"} and met[2][0].y > met[0][0].y:
                    yield _frame(met[1][0], UP.cross(spot.facing), met[2][0] - met[0][0])


class _Wall:
    def __init__(self, level, spot):
        self._level, self._spot = level, spot
        self._right = UP.cross(spot.facing).normalized()
        self._depths = {}

    @cached_property
    def _columns(self):
        half = round(self._spot.size[0] / 2 / SAMPLE)
        return range(-half, half + 1)

    def _place(self, column, row):
        return self._spot.points[0] + self._right * column * SAMPLE + UP * row * SAMPLE

    def _depth(self, column, row):
        """How far the bare wall is from a plane before it, or None where something else is in front."""
        if (column, row) not in self._depths:
            met = self._level.hit(self._place(column, row) + self._spot.facing * 1.2, -self._spot.facing, 1.7)
            bare = met and met[1] in WALLS
            self._depths[column, row] = (met[0] - self._place(column, row)).dot(self._spot.facing) if bare else None
        return self._depths[column, row]

    def free(self, width, height, bottom, top, eye):
        across, up = round(width / SAMPLE), round(height / SAMPLE)
        found = []
        for row in range(round(bottom / SAMPLE), round(min(top, self._spot.size[1]) / SAMPLE) - up):
            for column in list(self._columns)[:-across]:
                found.append(((self._place(column, row) - eye).length, column, row))
        taken = set()
        for _, column, row in sorted(found):
            cells = [(x, y) for x in range(column, column + across + 1) for y in range(row, row + up + 1)]
            if taken.isdisjoint(cells) and self._level.is_clear(self._place(column + across / 2, row), width) and self._is_flat(cells):
                taken.update(cells)
                yield self._frame(column, row, across, up)

    def _is_flat(self, cells):
        depths = [self._depth(*cell) for cell in cells]
        if None in depths:
            return False
        # A leaning wall is flat, a beam on it isn't.
        steps = [abs(self._depth(x, y) - self._depth(x, y + 1)) for x,
                 y in cells if (x, y + 1) in self._depths and self._depth(x, y + 1) is not None]
        return max(steps, default=0) < FLAT and max(depths) - min(depths) < 0.3

    def _frame(self, column, row, across, up):
        def corner(x, y):
            return self._place(x, y) + self._spot.facing * self._depth(x, y)

        foot = (corner(column, row) + corner(column + across, row)) / 2
        head = (corner(column, row + up) + corner(column + across, row + up)) / 2
        return _frame(foot, corner(column + across, row) - corner(column, row), head - foot)


def _frame(foot, right, up):
    right, up = right.normalized(), up.normalized()
    return Matrix.Translation(foot) @ Matrix((right, up, right.cross(up))).transposed().to_4x4()


def evenly(spot, steps):
    """`steps` + 1 points along a line."""
    rest, points = length_of(spot) / steps, [spot.points[0]]
    for near, far in pairwise(spot.points):
        done, length = 0, (far - near).length
        while length - done >= rest - 1e-4:
            done += rest
            points.append(near.lerp(far, done / length))
            rest = length_of(spot) / steps
        rest -= length - done
    return points


def length_of(spot):
    return sum((far - near).length for near, far in pairwise(spot.points))


def _middle(spot):
    return sum(spot.points, Vector()) / len(spot.points)
