"""Boxes, turned and extruded shapes, pipes and lettering. `solid` is a surface's name and adds a collision box."""
import math
from functools import cache
from itertools import product

import bpy
from mathutils import Vector, geometry

from .markers import Markers

SIDES = {"-x": (0, 0), "+x": (0, 1), "-y": (1, 0), "+y": (1, 1), "-z": (2, 0), "+z": (2, 1)}
SHARP_TURN = math.radians(62)


class Shapes(Markers):
    def box(self, foot, size, paint, bevel=0.0, crooked=0.0, taper=1.0, lean=(0, 0), yaw=0, pitch=0, roll=0, skip="", solid=None):
        """A box standing on `foot`. Its top is scaled by `taper` and pushed by `lean` (x, z); corners stray by `crooked` metres.

        `skip` names sides that nobody sees, as in "-y -z". A plain box is 12 triangles, a bevelled one 44.
        """
        width, height, depth = size
        taper = taper if isinstance(taper, tuple) else (taper, taper)
        corners = {}
        for i, j, k in product((0, 1), repeat=3):
            corner = Vector(((i - 0.5) * width * taper[0] ** j + lean[0] * j, j * height, (k - 0.5) * depth * taper[1] ** j + lean[1] * j))
            if crooked:
                corner += Vector([self.random.uniform(-crooked, crooked) * share for share in (1, j, 1)])
            corners[i, j, k] = corner
        with self.at(foot, yaw, pitch, roll):
            self._hexahedron(corners, paint, min(bevel, min(size) * 0.45), {SIDES[side] for side in skip.split()})
            if solid:
                self.solid((-width / 2, width / 2), (0, height), (-depth / 2, depth / 2), solid)

    def block(self, x, y, z, paint, **options):
        """A box over three ranges."""
        self.box((sum(x) / 2, min(y), sum(z) / 2), tuple(abs(b - a) for a, b in (x, y, z)), paint, **options)

    def beam(self, start, end, thickness, paint, **options):
        """A box from one point to another; `thickness` is one number or (width, depth)."""
        way = Vector(end) - Vector(start)
        width, depth = thickness if isinstance(thickness, tuple) else (thickness, thickness)
        self.box(start, (width, way.length, depth), paint, yaw=math.degrees(math.atan2(way.x, way.z)),
                 pitch=math.degrees(math.atan2(way.xz.length, way.y)), **options)

    def lathe(self, foot, profile, paint, sides=10, smooth=True, yaw=0, pitch=0, roll=0, scale=1, solid=None):
        """Turns a profile of (radius, height) about the y axis. Going up it faces outwards; `paint` may be a list, one for each band."""
        bands = [Vector((y1 - y0, r0 - r1)).normalized() for (r0, y0), (r1, y1) in zip(profile, profile[1:])]
        spokes = [(math.sin(a), math.cos(a)) for a in ((side + 0.5) * math.tau / sides for side in range(sides + 1))]

        def normal_at(band, other):
            blends = 0 <= other < len(bands) and bands[band].angle(bands[other], 0) < SHARP_TURN
            return bands[band] + bands[other] if blends else bands[band]

        with self.at(foot, yaw, pitch, roll, scale):
            for band in range(len(bands)):
                low, high = (profile[band], normal_at(band, band - 1)), (profile[band + 1], normal_at(band, band + 1))
                for left, right in zip(spokes, spokes[1:]):
                    ring = [(low, left), (low, right), (high, right), (high, left)]
                    if low[0][0] == 0 or high[0][0] == 0:
                        del ring[0 if low[0][0] == 0 else 3]
                    points = [(r * x, y, r * z) for ((r, y), _), (x, z) in ring]
                    normals = [Vector((n.x * x, n.y, n.x * z)) for (_, n), (x, z) in ring]
                    self.face(points, paint[band] if isinstance(paint, list) else paint, sum(normals, Vector()),
                              normals if smooth else None)
            if solid:
                half = max(r for r, _ in profile) * 0.85
                self.solid((-half, half), (min(y for _, y in profile), max(y for _, y in profile)), (-half, half), solid)

    def cylinder(self, foot, radius, height, paint, top=None, bevel=0.0, **options):
        """With `top`, the radius up there: 0 makes a cone."""
        top = radius if top is None else top
        rim = [(top, height - bevel), (top - bevel, height)] if bevel else [(top, height)]
        self.lathe(foot, [(0, 0), (radius, 0), *rim, *([(0, height)] if top else [])], paint, **options)

    def ball(self, middle, radius, paint, sides=8, **options):
        """`radius` is one number or (x, y, z)."""
        rings = max(3, sides * 5 // 8)
        profile = [(round(math.sin(i * math.pi / rings), 6), -math.cos(i * math.pi / rings)) for i in range(rings + 1)]
        self.lathe(middle, profile, paint, sides, scale=radius, **options)

    def pipe(self, path, radius, paint, sides=6, elbow=0.0, closed=False):
        """A tube along points. `radius` may be a list, one for each point; `elbow` rounds the corners."""
        path = _rounded([Vector(point) for point in path], elbow)
        radii = radius if isinstance(radius, list) else [radius] * len(path)
        ways = [(b - a).normalized() for a, b in zip(path, path[1:])]
        before, after = ([ways[-1], *ways], [*ways, ways[0]]) if closed else ([ways[0], *ways], [*ways, ways[-1]])
        side, rings = ways[0].orthogonal(), []
        for middle, size, into, out in zip(path, radii, before, after):
            along = (into + out).normalized()
            side = (side - along * side.dot(along)).normalized()
            spokes = [side * math.cos(i * math.tau / sides) + along.cross(side) * math.sin(i * math.tau / sides) for i in range(sides)]
            rings.append([(middle + spoke * size, spoke) for spoke in spokes])
        for near, far in zip(rings, rings[1:]):
            for i in range(sides):
                points, normals = zip(near[i - 1], near[i], far[i], far[i - 1])
                self.face(points, paint, sum(normals, Vector()), normals)
        if not closed:
            self.face([point for point, _ in rings[0]], paint, -ways[0])
            self.face([point for point, _ in rings[-1]], paint, ways[-1])

    def ring(self, middle, radius, thickness, paint, segments=12, sides=4, **pose):
        """A hoop that lies flat; pitch=90 stands it up."""
        circle = [(radius * math.sin(i * math.tau / segments), 0, radius * math.cos(i * math.tau / segments)) for i in range(segments + 1)]
        with self.at(middle, **pose):
            self.pipe(circle, thickness, paint, sides, closed=True)

    def rim(self, middle, radius, thickness, paint, segments=12, sides=4):
        """A hoop that frames a dial."""
        self.ring(middle, radius, thickness, paint, segments, sides, pitch=90)

    def dial(self, radius, paint, corners=10):
        """A flat circle that looks along +z."""
        self.face([(radius * math.sin(i * math.tau / corners), radius * math.cos(i * math.tau / corners), 0) for i in range(corners)], paint,
                  (0, 0, 1))

    def prism(self, position, outline, depth, paint, edge=None, **pose):
        """Any outline of (x, y), extruded along z about its middle. `edge` paints the rim; depth 0 is only the front."""
        if sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(outline, [*outline[1:], outline[0]])) < 0:
            outline = outline[::-1]
        with self.at(position, **pose):
            for triangle in geometry.tessellate_polygon([[Vector((x, y, 0)) for x, y in outline]]):
                for side in (1, -1) if depth else (1,):
                    self.face([(*outline[i], side * depth / 2) for i in triangle], paint, (0, 0, side))
            for a, b in zip(outline, [*outline[1:], outline[0]]) if depth else ():
                self.face([(*a, -depth / 2), (*b, -depth / 2), (*b, depth / 2), (*a, depth / 2)], edge or paint,
                          (b[1] - a[1], a[0] - b[0], 0))

    def text(self, middle, words, size, paint, **pose):
        """Flat centred lettering, `size` metres a line, read from its front (+z). A letter is about 20 triangles."""
        with self.at(middle, **pose):
            for triangle in _lettering(words):
                self.face([(-x * size, y * size, 0) for x, y in triangle], paint, (0, 0, 1))

    def glint(self, middle, yaw, width, height, paint="glass:white"):
        """Two slanting streaks, as a painter puts on a pane or a mirror of that size."""
        with self.at(middle, yaw):
            for start, wide in ((-0.3, 0.16), (-0.08, 0.05)):
                corners = ((start, -0.42), (start + wide, -0.42), (start + wide + 0.35, 0.42), (start + 0.35, 0.42))
                self.face([(x * width, y * height, 0) for x, y in corners], paint, (0, 0, 1))

    def _hexahedron(self, corners, paint, bevel, skipped):
        def changed(key, axis, value):
            return (*key[:axis], value, *key[axis + 1:])

        def towards(key, axis):
            return (corners[changed(key, axis, 1 - key[axis])] - corners[key]).normalized()

        def emit(ends):
            """Each end is a corner as one of its three sides sees it. Bevels blend the sides' normals, so they look round."""
            if any((axis, key[axis]) not in skipped for key, axis in ends):
                facing = [normals[axis, key[axis]] for key, axis in ends]
                self.face([inset[end] for end in ends], paint, sum(facing, Vector()), facing)

        middle = sum(corners.values(), Vector()) / 8
        inset = {(key, axis): corners[key] + (towards(key, (axis + 1) % 3) + towards(key, (axis + 2) % 3)) * bevel
                 for key in corners for axis in range(3)}
        loops, normals = {}, {}
        for axis, end in SIDES.values():
            loops[axis, end] = [(*pair[:axis], end, *pair[axis:]) for pair in ((0, 0), (1, 0), (1, 1), (0, 1))]
            normal = geometry.normal([corners[key] for key in loops[axis, end]])
            normals[axis, end] = normal if normal.dot(corners[loops[axis, end][0]] - middle) > 0 else -normal
        for (axis, _), loop in loops.items():
            emit([(key, axis) for key in loop])
        for key in corners if bevel else ():
            emit([(key, axis) for axis in range(3)])
            for axis in (axis for axis in range(3) if key[axis] == 0):
                far, one, other = changed(key, axis, 1), (axis + 1) % 3, (axis + 2) % 3
                emit([(key, one), (far, one), (far, other), (key, other)])


def _rounded(path, elbow):
    if not elbow:
        return path
    points = [path[0]]
    for before, corner, after in zip(path, path[1:], path[2:]):
        into, out = (corner + (other - corner).normalized() * min(elbow, (other - corner).length * 0.45) for other in (before, after))
        points += [into, (into + out) / 4 + corner / 2, out]
    return [*points, path[-1]]


@cache
def _lettering(words):
    curve = bpy.data.curves.new("lettering", "FONT")
    curve.body, curve.align_x, curve.align_y = words, "CENTER", "CENTER"
    curve.resolution_u, curve.space_character = 2, 1.04
    mesh = bpy.data.meshes.new_from_object(bpy.data.objects.new("lettering", curve))
    mesh.calc_loop_triangles()
    triangles = [triangle.vertices[:] for triangle in mesh.loop_triangles]
    corners = _bolder([vertex.co.xy for vertex in mesh.vertices], triangles)
    return [[corners[index][:] for index in triangle] for triangle in triangles]


def _bolder(corners, triangles, by=0.016):
    """The font's strokes are so thin that they break up from a few steps away, and its own bold fills the M and the 4 wrongly."""
    edges = {(triangle[i - 2], triangle[i - 1]) for triangle in triangles for i in range(3)}
    outwards = [[] for _ in corners]
    for start, end in sorted(edges - {(end, start) for start, end in edges}):
        for index in (start, end):
            outwards[index].append(-(corners[end] - corners[start]).orthogonal().normalized())
    return [corner + (ways[0] + ways[1]) * by / max(1 + ways[0].dot(ways[1]), 0.3) if len(ways) == 2 else corner
            for corner, ways in zip(corners, outwards)]
