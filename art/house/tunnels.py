"""Vaulted passages along a path of floor points."""
import math
from itertools import pairwise

from mathutils import Vector

UP = Vector((0, 1, 0))
PIECE = 3.0
THICKNESS = 0.25


class Tunnel:
    """Slopes change only on straight stretches; a bend needs level floor for half the width on both sides."""

    def __init__(self, cell, path, width, height):
        self.cell, self.path, self.width, self.height = cell, [Vector(point) for point in path], width, height
        self.ways = [Vector((b.x - a.x, 0, b.z - a.z)).normalized() for a, b in pairwise(self.path)]
        rights = [UP.cross(way) for way in self.ways]
        self.mitres = [(a + b) / (1 + a.dot(b)) for a, b in zip([rights[0], *rights], [*rights, rights[-1]])]

    def build(self, m, wall="bricks:stone", dado="bricks:moss", floor="cobbles:ash", surface="Stone"):
        half, haunch = self.width / 2, self.width * 0.22
        right = [(half, 0), (half, self.height * 0.25), (half, self.height - haunch), (half - haunch, self.height)]
        profile = [*right, *((-x, y) for x, y in reversed(right))]
        paints = [dado, wall, wall, wall, wall, wall, dado, floor]
        for index in range(len(self.ways)):
            for (a, b), paint in zip(pairwise([*profile, profile[0]]), paints):
                quad = [self._point(index, *a), self._point(index, *b), self._point(index + 1, *b), self._point(index + 1, *a)]
                m.face(quad, paint, UP.cross(self.ways[index]) * (a[1] - b[1]) + UP * (b[0] - a[0]))
            self._enclose(m, index, surface)
        for index in (0, len(self.path) - 1):
            for side in (-1, 1):
                corner = ((half, self.height - haunch), (half, self.height), (half - haunch, self.height))
                m.face([self._point(index, side * x, y) for x, y in corner], wall)
        for position, yaw in self.stations(PIECE):
            with m.at(position, yaw), m.fineness(3):
                m.pipe([(x, y, 0) for x, y in profile if y != self.height * 0.25], 0.09, "iron", 4)

    def stations(self, spacing):
        """(floor point, yaw) about every `spacing` metres, clear of the bends."""
        for (start, end), way in zip(pairwise(self.path), self.ways):
            length = (end - start).length
            count = round(length / spacing) if length > self.width + 1 else 0
            for station in range(count):
                yield start.lerp(end, (self.width / 2 + (length - self.width) * (station + 0.5) / count) / length), _yaw(way)

    def line(self, across, up):
        return [self._point(index, across, up) for index in range(len(self.path))]

    def _point(self, index, across, up):
        return self.path[index] + self.mitres[index] * across + UP * up

    def _enclose(self, m, index, surface):
        start, end, way, half = self.path[index], self.path[index + 1], self.ways[index], self.width / 2
        run, rise = (end - start).dot(way), end.y - start.y
        back, on = (abs(self.mitres[i].dot(way)) * half for i in (index, index + 1))
        m.ramp(start - way * back, _yaw(way), self.width, rise, run + back + on, solid=surface, nav=0)
        with m.at(start + UP * self.height, _yaw(way), -math.degrees(math.atan2(rise, run))):
            m.solid((-half, half), (0, THICKNESS), (-back, math.hypot(run, rise) + on), nav=0)
        count = math.ceil(run / PIECE) if rise else 1
        with m.at(start, _yaw(way)):
            for piece in range(count):
                low, high = sorted((rise * piece / count, rise * (piece + 1) / count))
                y, near, far = (low - THICKNESS, high + self.height), run * piece / count, run * (piece + 1) / count
                m.cell(self.cell, (-half - 0.1, half + 0.1), y, (near - back, far + on))
                for side in (-1, 1):
                    first, last = (self.mitres[i].dot(way) * half * side for i in (index, index + 1))
                    # The inside of a tight bend has no length.
                    if far + last - near - first > 0.01:
                        m.solid((side * half, side * (half + THICKNESS)), y, (near + first, far + last), nav=0)


def _yaw(way):
    return math.degrees(math.atan2(way.x, way.z))
