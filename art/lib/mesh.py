"""Triangles as they are collected, and the nodes that show them."""
import math
from dataclasses import dataclass, field

from mathutils import Matrix, Vector

UP = Vector((0, 1, 0))


def placement(position=(0, 0, 0), yaw=0, pitch=0, roll=0, scale=1):
    """A matrix with the game's angles: yaw turns +z towards +x, pitch looks down."""
    matrix = Matrix.Translation(position)
    for angle, axis in ((yaw, "Y"), (pitch, "X"), (roll, "Z")):
        if angle:
            matrix = matrix @ Matrix.Rotation(math.radians(angle), 4, axis)
    return matrix @ Matrix.Diagonal((*(scale if isinstance(scale, tuple) else (scale,) * 3), 1))


class Surface:
    """The triangles of one material in one mesh. Equal vertices are shared."""

    def __init__(self):
        self.positions, self.normals, self.uvs, self.tints, self.colours = [], [], [], [], []
        self.inward = []
        self.triangles = []
        self.light = None
        self._known = {}

    def add(self, points, normals, facing, paint):
        """Adds a convex polygon."""
        middle = sum(points, Vector()) / len(points)
        across = facing.cross(UP).normalized() if abs(facing.y) < 0.99 else Vector((1, 0, 0))
        down = facing.cross(across)
        if paint.upright:
            across, down = down, across
        indices = []
        for point, normal in zip(points, normals):
            uv = paint.swatch or (round(point.dot(across) / paint.repeat, 3), round(point.dot(down) / paint.repeat, 3))
            index = self._known.setdefault((point.to_tuple(3), normal.to_tuple(2), uv, paint.tint), len(self.positions))
            if index == len(self.positions):
                self.positions.append(point[:])
                self.normals.append(normal[:])
                self.uvs.append(uv)
                self.tints.append(paint.tint)
                self.colours.append(paint.colour)
                self.inward.append(Vector())
            self.inward[index] += (middle - point).normalized()
            indices.append(index)
        fan = ((indices[0], b, c) for b, c in zip(indices[1:], indices[2:]))
        self.triangles.extend(triangle for triangle in fan if len(set(triangle)) == 3)

    def keep(self, triangles):
        """Drops all other triangles, and the vertices that only they used."""
        used = sorted({corner for corners in triangles for corner in corners})
        places = {index: place for place, index in enumerate(used)}
        for name in ("positions", "normals", "uvs", "tints", "colours", "inward"):
            values = getattr(self, name)
            setattr(self, name, [values[index] for index in used])
        self.triangles = [tuple(places[corner] for corner in corners) for corners in triangles]
        self._known = {}

    def add_between(self, a, b):
        """Adds the vertex halfway between two others, and gives its index."""
        for values in (self.positions, self.normals, self.uvs, self.tints, self.colours):
            values.append(tuple((p + q) / 2 for p, q in zip(values[a], values[b])))
        self.inward.append((self.inward[a] + self.inward[b]) / 2)
        return len(self.positions) - 1


@dataclass(eq=False)
class Mesh:
    name: str
    daylight: float = 1.0
    fill: tuple = (0, 0, 0)
    shared: bool = False
    surfaces: dict = field(default_factory=dict)

    def surface(self, material):
        if material not in self.surfaces:
            self.surfaces[material] = Surface()
        return self.surfaces[material]

    @property
    def is_indoors(self):
        return self.daylight < 1

    @property
    def triangle_count(self):
        return sum(len(surface.triangles) for surface in self.surfaces.values())


@dataclass(eq=False)
class Node:
    name: str
    matrix: Matrix
    extras: dict
    mesh: Mesh = None

    @property
    def middle(self):
        """Of what it shows, in the world."""
        points = [Vector(point) for surface in self.mesh.surfaces.values() for point in surface.positions]
        return self.matrix @ (sum(points, Vector()) / len(points))


@dataclass
class Light:
    position: Vector
    colour: tuple
    reach: float
    power: float
    shaded: bool = False
