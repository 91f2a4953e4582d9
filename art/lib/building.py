"""Floors, walls with openings, ramps, stairs and roofs."""
import math
from itertools import pairwise

from mathutils import Vector

from .shapes import Shapes

STEP_HEIGHT = 0.22


def _lattice(u, v, holes):
    """Cuts a rectangle along every edge of its holes: columns of (u range, [v ranges that remain])."""
    def cuts(span, axis):
        return sorted({*span, *(edge for hole in holes for edge in hole[axis] if min(span) < edge < max(span))})

    def is_open(column, row):
        return any(min(a) < sum(column) / 2 < max(a) and min(b) < sum(row) / 2 < max(b) for a, b in holes)

    return [(column, [row for row in pairwise(cuts(v, 1)) if not is_open(column, row)]) for column in pairwise(cuts(u, 0))]


def remainder(u, v, holes):
    """A few rectangles (u range, v range) that cover a rectangle without its holes."""
    pieces = []
    for column, rows in _lattice(u, v, holes):
        runs = []
        for row in rows:
            runs.append((runs.pop()[0], row[1]) if runs and runs[-1][1] == row[0] else row)
        for run in runs:
            left = next((piece for piece in pieces if piece[0][1] == column[0] and piece[1] == run), None)
            if left:
                pieces.remove(left)
            pieces.append(((left[0][0] if left else column[0], column[1]), run))
    return pieces


class Building(Shapes):
    def backdrop(self, draw, width, height):
        """What `draw(model, width, height)` paints behind a window that is no hole, unless the town has other surroundings."""
        draw(self, width, height)

    def sheet(self, place, u, v, paint, toward, holes=()):
        """A one-sided rectangle with holes of (u range, v range); `place(u, v)` gives its points."""
        for (u0, u1), rows in _lattice(u, v, holes):
            for v0, v1 in rows:
                self.face([place(u0, v0), place(u1, v0), place(u1, v1), place(u0, v1)], paint, toward)

    def floor(self, x, y, z, paint, holes=(), solid=None, thickness=0.5, **extras):
        """Ground at height y, with holes of (x range, z range)."""
        self.sheet(lambda u, v: (u, y, v), x, z, paint, (0, 1, 0), holes)
        for piece_x, piece_z in remainder(x, z, holes) if solid else ():
            self.solid(piece_x, (y - thickness, y), piece_z, solid, **extras)

    def ceiling(self, x, y, z, paint, holes=()):
        self.sheet(lambda u, v: (u, y, v), x, z, paint, (0, -1, 0), holes)

    def wall(self, start, end, y, paint, thickness=0.3, openings=(), right=None, solid="Stone"):
        """A wall between two (x, z) over the range y. Openings are ((from, to) metres from `start`, (bottom, top)).

        `right` paints the side on the right hand of somebody who walks from start to end.
        """
        way = Vector(end) - Vector(start)
        half, length = thickness / 2, round(way.length, 4)
        with self.at((start[0], 0, start[1]), yaw=math.degrees(math.atan2(way.x, way.y))):
            for side, colour in ((-1, paint), (1, right or paint)):
                self.sheet(lambda u, v: (side * half, v, u), (0, length), y, colour, (side, 0, 0), openings)
            self.block((-half, half), y, (0, length), paint, skip="-x +x -y")
            for along, (bottom, top) in openings:
                for edge, facing in zip(along, (1, -1)):
                    self.sheet(lambda u, v: (u, v, edge), (-half, half), (bottom, top), paint, (0, 0, facing))
                self.ceiling((-half, half), top, along, paint)
                if bottom > y[0]:
                    self.floor((-half, half), bottom, along, paint)
            for along, height in remainder((0, length), y, openings) if solid else ():
                self.solid((-half, half), height, along, solid)

    def ramp(self, foot, yaw, width, rise, run, paint=None, solid="Stone", thickness=0.25, **extras):
        """A slab that climbs from the middle of its lower edge towards `yaw`. Without paint it is only collision."""
        with self.at(foot, yaw, -math.degrees(math.atan2(rise, run))):
            slab = (-width / 2, width / 2), (-thickness, 0), (0, math.hypot(rise, run))
            if paint:
                self.block(*slab, paint)
            if solid:
                self.solid(*slab, solid, **extras)

    def stairs(self, foot, yaw, width, rise, run, paint, solid="Wood", stringer=None, crooked=0.012):
        """Open treads over a collision ramp, placed like a ramp. `stringer` paints a beam under each side."""
        count = max(1, round(rise / STEP_HEIGHT))
        self.ramp(foot, yaw, width, rise, run, solid=solid)
        with self.at(foot, yaw):
            for step in range(count):
                top, front = (step + 0.5) * rise / count, step * run / count
                self.block((-width / 2, width / 2), (top - rise / count - 0.04, top), (front - 0.02, front + run / count + 0.04), paint,
                           crooked=crooked, taper=(1, 1.15))
            for side in (-1, 1) if stringer else ():
                x = side * (width / 2 - 0.03)
                self.beam((x, -0.1, 0), (x, rise - 0.1, run), (0.12, 0.4), stringer)

    def railing(self, start, end, paint, height=1.0, spacing=1.0, solid="Wood"):
        """Posts and two rails between two points on the floor; it may slope."""
        start, end, up = Vector(start), Vector(end), Vector((0, height, 0))
        count = max(1, round((end - start).length / spacing))
        for post in range(count + 1):
            self.box(start.lerp(end, post / count), (0.1, height - 0.02, 0.1), paint, crooked=0.015, skip="-y +y")
        self.beam(start + up * 0.96, end + up * 0.96, (0.15, 0.09), paint)
        self.beam(start + up * 0.5, end + up * 0.5, (0.05, 0.08), paint)
        if solid:
            way = end - start
            with self.at(start, math.degrees(math.atan2(way.x, way.z)), -math.degrees(math.atan2(way.y, way.xz.length))):
                self.solid((-0.06, 0.06), (0, height * way.xz.length / way.length), (0, way.length), solid, nav=0)

    def roof(self, foot, size, paint, gable=None, trim="bark", overhang=0.5, sag=0.25, flare=0.25, yaw=0, solid=None, pieces=(4, 6)):
        """A gabled roof over `size` (width, height, length) with its ridge along z. The ridge sags, the eaves flare.

        Each side is bent in `pieces` (down, along).
        """
        width, height, length = size
        reach, half = width / 2 + overhang, length / 2 + overhang
        down, along = [i / pieces[0] for i in range(pieces[0] + 1)], [2 * i / pieces[1] - 1 for i in range(pieces[1] + 1)]
        lift, knee = Vector((0, 0.22, 0)), max(flare, 0) * 0.4 + 0.05

        def place(side, t, s):
            straight = height * (1 - t * reach / (width / 2))
            return Vector((side * t * reach, straight + flare * (2 * t - 1) ** 2 - sag * (1 - s * s) * (1 - t), s * half))

        with self.at(foot, yaw):
            for side in (-1, 1):
                for t0, t1 in pairwise(down):
                    for s0, s1 in pairwise(along):
                        quad = [place(side, t0, s0), place(side, t0, s1), place(side, t1, s1), place(side, t1, s0)]
                        self.face([point + lift for point in quad], paint, (0, 1, 0))
                        self.face(quad, trim, (0, -1, 0))
                self.spot("eave", *(place(side, 1, s) + lift / 2 for s in along), facing=(side, 0, 0))
                rim = [(t, -1) for t in down] + [(1, s) for s in along[1:-1]] + [(t, 1) for t in reversed(down)]
                self.pipe([place(side, t, s) + lift / 2 for t, s in rim], 0.19, trim, sides=4)
                if gable:
                    edge = [place(1, t, length / 2 / half) + lift / 2 for t in down if t * reach < width / 2]
                    slope = [point.xy[:] for point in edge] + [(width / 2, knee), (width / 2, 0)]
                    self.prism((0, 0, side * length / 2), slope + [(-x, y) for x, y in slope[:0:-1]], 0, gable, yaw=90 - side * 90)
                    self.block((side * (width / 2 - 0.05), side * width / 2), (0, knee + 0.05), (-length / 2, length / 2), gable,
                               skip="-z +z")
                if solid:
                    self.ramp((side * width / 2, 0.2, 0), -90 * side, length, height, width / 2, solid=solid, nav=0)
            self.pipe([place(1, 0, s) + lift for s in along], 0.17, trim, sides=5)
            self.spot("ridge", *(place(1, 0, s) + lift for s in along), facing=(1, 0, 0))
            for end in (-1, 1):
                verge = [place(side, t, end) + lift / 2 for side, slope in ((-1, down[::-1]), (1, down[1:])) for t in slope]
                self.spot("verge", *verge, facing=(0, 0, end))
