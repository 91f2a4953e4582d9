"""Where and how polygons land: the current mesh, frame and fineness."""
import math
import random
import zlib
from collections import Counter, defaultdict
from contextlib import contextmanager
from dataclasses import dataclass, replace

from mathutils import Matrix, Vector, geometry

from . import paint as paints
from .mesh import Mesh, Node, placement


@dataclass(frozen=True)
class Pen:
    node: Node = None
    frame: Matrix = None
    to_mesh: Matrix = None
    grid: float = 1.5
    bend: object = None
    random: object = None


class Canvas:
    def __init__(self):
        self.nodes = {}
        self.lights = []
        self.kinds = defaultdict(list)
        self._pen = Pen(frame=Matrix(), to_mesh=Matrix(), random=self.dice(""))
        self._shared = {}
        self._numbers = Counter()
        self.spots = []

    @property
    def random(self):
        return self._pen.random

    @property
    def origin(self):
        """Where the current frame stands in the world."""
        return self._pen.frame.translation.copy()

    def dice(self, name):
        """Each mesh rolls its own dice, so a change in one place moves nothing in another."""
        return random.Random(zlib.crc32(name.encode()))

    def paint(self, paint):
        return paints.parse(paint)

    def at(self, position=(0, 0, 0), yaw=0, pitch=0, roll=0, scale=1):
        """Everything inside is measured in this frame. A thing's front is its +z."""
        return self._using(frame=self._pen.frame @ placement(position, yaw, pitch, roll, scale))

    def around(self, yaw):
        """For what sits on the side of something round, about whose middle it turns."""
        return self.at(yaw=yaw)

    def fineness(self, grid):
        """Faces inside are cut into squares of at most `grid` metres: shade is baked at their corners."""
        return self._using(grid=grid)

    def bent(self, bend):
        """What is drawn inside goes through `bend`, from world position to world position. Collision doesn't."""
        return self._using(bend=bend)

    def group(self, name, grid=1.5, daylight=1.0, fill=(0, 0, 0), **extras):
        """What is drawn inside is merged into the node Vis_<name>. A group can be opened again.

        `daylight` is the share of the sky's light that gets there, `fill` a linear colour of light that is everywhere in it.
        """
        node = self.nodes.get(f"Vis_{name}") or self._add(f"Vis_{name}", Matrix(), extras, Mesh(name, daylight, fill))
        return self._using(node=node, to_mesh=Matrix(), grid=grid, random=self.dice(f"{name}{node.mesh.triangle_count}"))

    def detail(self, reach=35):
        """What is drawn inside goes to a twin of the current group, which the game draws only from nearby.

        That is within `reach` metres; in a furnished room the twin gets the layer of small things instead.
        """
        mesh, extras = self._pen.node.mesh, self._pen.node.extras
        if extras.get("layer") == "InteriorCull" and "moving" not in extras:
            return self.group(f"{mesh.name}Stuff", 30, mesh.daylight, mesh.fill, **{**extras, "layer": "InteriorStuff"})
        if extras.keys() & {"reach", "moving", "layer"}:
            return self._using()
        return self.group(f"{mesh.name}Detail", 30, mesh.daylight, mesh.fill, **extras, reach=reach)

    def thing(self, name, position=(0, 0, 0), yaw=0, pitch=0, roll=0, kind=None, **extras):
        """A node with its own origin, for what the game will move, hide or look up. It inherits the group's extras.

        Things of one `kind` look the same, light included, and are saved with one mesh.
        """
        frame = self._pen.frame @ placement(position, yaw, pitch, roll)
        parent = self._pen.node
        mesh = Mesh(name, parent.mesh.daylight, parent.mesh.fill) if parent else Mesh(name)
        node = self._add(f"Vis_{name}", frame, {**(parent.extras if parent else {}), "moving": 1, **extras}, mesh)
        if kind:
            self.kinds[kind].append(node)
        return self._using(node=node, frame=frame, to_mesh=frame.inverted(), bend=None)

    def instance(self, draw, position, yaw=0, pitch=0, roll=0, scale=1, args=(), fill=(0, 0, 0)):
        """Shows the shared mesh that `draw(model, *args)` makes. It takes no lamp light, and its collision is the caller's."""
        name = "".join(word.title() for word in "_".join([draw.__name__, *map(str, args)]).replace(":", "_").split("_"))
        if name not in self._shared:
            self._shared[name] = Mesh(name, fill=fill, shared=True)
            template = Node(name, Matrix(), {}, self._shared[name])
            with self._using(node=template, frame=Matrix(), to_mesh=Matrix(), bend=None, random=self.dice(name)):
                draw(self, *args)
        matrix = self._pen.frame @ placement(position, yaw, pitch, roll, scale)
        self._add(self._numbered(f"Vis_{name}"), matrix, self._pen.node.extras, self._shared[name])

    def face(self, points, paint, toward=None, normals=None):
        """A convex one-sided polygon that looks `toward` a direction. Without one, it is seen from both sides."""
        points = [Vector(point) for point in points]
        if toward is None:
            facing = geometry.normal(points)
            self.face(points, paint, facing)
            self.face(points, paint, -facing)
            return
        pen = self._pen
        turn = pen.frame.to_3x3().inverted().transposed()
        points = [pen.frame @ point for point in points]
        facing = geometry.normal(points)
        if facing.length < 0.5:
            return
        normals = normals and [(turn @ Vector(normal)).normalized() for normal in normals]
        if facing.dot(turn @ Vector(toward)) < 0:
            points, normals, facing = points[::-1], normals and normals[::-1], -facing
        paint = self.paint(paint)
        surface = pen.node.mesh.surface(paint.material)
        to_mesh = pen.to_mesh.to_3x3()
        grid = pen.grid if paints.casts_shade(paint.material) else math.inf
        for corners, corner_normals in _cut(points, normals or [facing] * len(points), grid):
            corners = [pen.to_mesh @ (Vector(pen.bend(corner)) if pen.bend else corner) for corner in corners]
            surface.add(corners, [(to_mesh @ normal).normalized() for normal in corner_normals], (to_mesh @ facing).normalized(), paint)

    @contextmanager
    def _using(self, **changes):
        before = self._pen
        self._pen = replace(before, **changes)
        try:
            yield
        finally:
            self._pen = before

    def _numbered(self, name):
        self._numbers[name] += 1
        return f"{name}_{self._numbers[name]:02}"

    def _add(self, name, matrix, extras, mesh=None):
        if name in self.nodes:
            raise ValueError(f"two nodes are called {name}")
        self.nodes[name] = Node(name, matrix, {key: value for key, value in extras.items() if value is not None}, mesh)
        return self.nodes[name]


def _cut(points, normals, grid):
    """Cuts a quad into smaller ones; other polygons stay whole."""
    if len(points) != 4:
        return [(points, normals)]
    columns, rows = (max(1, math.ceil((points[corner] - points[0]).length / grid - 0.05)) for corner in (1, 3))
    if columns == rows == 1:
        return [(points, normals)]

    def cell(quad, column, row):
        return [quad[0].lerp(quad[1], u / columns).lerp(quad[3].lerp(quad[2], u / columns), v / rows)
                for u, v in ((column, row), (column + 1, row), (column + 1, row + 1), (column, row + 1))]

    return [(cell(points, column, row), cell(normals, column, row)) for row in range(rows) for column in range(columns)]
