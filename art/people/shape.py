"""A skinned mesh, put together from tubes, balls and boxes that each hang on bones."""
from copy import copy
from dataclasses import dataclass
from math import cos, pi, sin, tau

from mathutils import Matrix, Vector

from .skeleton import SIDES, Bone, turn

RIGHT, AHEAD, UP = Vector((1, 0, 0)), Vector((0, 1, 0)), Vector((0, 0, 1))


@dataclass
class Piece:
    points: list
    weights: list  # for each point, {bone: share}
    faces: list
    colours: list  # for each face
    closed: bool = True
    normals: list = None  # for each point, if it shall be lit as the skin around it is and not by its own shape


def stripes(*colours):
    """A paint that changes from ring to ring."""
    return lambda band, step: colours[band % len(colours)]


def gores(*colours):
    """A paint that changes on the way round."""
    return lambda band, step: colours[step % len(colours)]


class Shape:
    """`on`, `at` and `both` give views of the same shape, with an origin and a bone of their own."""

    def __init__(self, name, bones):
        self.name = name
        self.bones = bones
        self.pieces = []
        self.meshes = {"Body": self.pieces}
        self.bone = None
        self.space = Matrix()

    def joint(self, bone):
        return self.bones[bone].head

    def on(self, bone, origin=None):
        """Its origin is the bone's joint, or that of the bone `origin`."""
        view = copy(self)
        view.bone, view.space = bone, Matrix.Translation(self.joint(origin or bone))
        return view

    def at(self, offset=(0, 0, 0), angles=(0, 0, 0), scale=(1, 1, 1)):
        view = copy(self)
        view.space = self.space @ Matrix.LocRotScale(Vector(offset), turn(angles), Vector(scale))
        return view

    def both(self):
        """What is built for the right side in each of the two also appears on the left."""
        return [self.at(scale=(out, 1, 1)) for out in SIDES.values()]

    def around(self, count, start=0):
        return [self.at(angles=(0, start + 360 * index / count, 0)) for index in range(count)]

    def prop(self, name, parent, origin):
        """A mesh of its own that has no size until a clip shows it."""
        self.bones["Prop" + name] = Bone(parent, Vector(origin), hidden=True)
        view = self.on("Prop" + name)
        view.pieces = self.meshes[name] = []
        return view

    def add(self, points, weights, faces, colours, closed=True, normals=None):
        weights = [{hold: 1} if isinstance(hold, str) else hold for hold in weights]
        faces = [face[::-1] if self.space.is_negative else face for face in faces]
        self.pieces.append(Piece([self.space @ Vector(point) for point in points], weights, faces, colours, closed, normals))

    def tube(self, colour, rings, bone=None, sides=10, axis=None):
        """Skins rings of (centre, radius or (across, deep)[, bone or weights]) and closes both ends; radius 0 is a tip.

        The rings stand across the path, or all across `axis`. A colour may be a function of (band, step).
        """
        centres = [Vector(ring[0]) for ring in rings]
        whole = (centres[-1] - centres[0]).normalized()
        across = RIGHT if axis == UP or abs(whole.y) >= 0.9 else AHEAD.cross(whole)
        points, weights, loops = [], [], []
        for index, (_, radius, *own) in enumerate(rings):
            along = axis or (centres[min(index + 1, len(rings) - 1)] - centres[max(index - 1, 0)]).normalized()
            across = (across - along * across.dot(along)).normalized()
            wide, deep = radius if isinstance(radius, tuple) else (radius, radius)
            count = sides if wide else 1
            loops.append([len(points) + step % count for step in range(sides)])
            points += [centres[index] + across * wide * cos(a) + along.cross(across) * deep * sin(a) for a in _circle(count)]
            weights += [own[0] if own else bone or self.bone] * count
        painted = [((a[i - 1], a[i], b[i], b[i - 1]), band, i) for band, (a, b) in enumerate(zip(loops, loops[1:])) for i in range(sides)]
        painted += [(loops[0][::-1], 0, 0), (loops[-1], len(loops) - 2, 0)]
        painted = [(tuple(dict.fromkeys(face)), band, step) for face, band, step in painted if len(set(face)) > 2]
        colours = [colour(band, step) if callable(colour) else colour for _, band, step in painted]
        self.add(points, weights, [face for face, _, _ in painted], colours)

    def pipe(self, colour, path, sides=6):
        """A tube through (x, y, z, radius)."""
        self.tube(colour, [(point[:3], point[3]) for point in path], sides=sides)

    def lathe(self, colour, rows, sides=10):
        """Upright, from rows of (height, radius[, ahead])."""
        self.tube(colour, [((0, sum(ahead), z), radius) for z, radius, *ahead in rows], sides=sides, axis=UP)

    def ball(self, colour, centre, radii, bone=None, sides=8):
        x, y, z = radii if isinstance(radii, tuple) else (radii,) * 3
        count = sides // 2 + 1
        angles = [pi * (index + 0.5) / count for index in range(count)]
        self.tube(colour, [(Vector(centre) - UP * z * cos(a), (x * sin(a), y * sin(a))) for a in angles], bone, sides)

    def stud(self, colour, centre, radius, bone=None, sides=8, height=0.5):
        """A low dome that faces ahead: a button, a pupil, a badge."""
        rows = ((-0.6, 1), (0.6, 0.85), (1, 0))
        self.tube(colour, [(Vector(centre) + AHEAD * radius * height * y, radius * size) for y, size in rows], bone, sides)

    def box(self, colour, centre, size, bone=None):
        corners = [Vector(centre) + Vector((x, y, z)) * Vector(size) / 2 for x in (-1, 1) for y in (-1, 1) for z in (-1, 1)]
        faces = [(0, 1, 3, 2), (4, 6, 7, 5), (0, 4, 5, 1), (2, 3, 7, 6), (0, 2, 6, 4), (1, 5, 7, 3)]
        self.add(corners, [bone or self.bone] * 8, faces, [colour] * 6)

    def patch(self, colour, centre, wide, high, bone=None):
        """A rectangle that is seen from ahead only."""
        corners = [Vector(centre) + Vector((x * wide, 0, z * high)) / 2 for x, z in ((-1, -1), (-1, 1), (1, 1), (1, -1))]
        self.add(corners, [bone or self.bone] * 4, [(0, 1, 2, 3)], [colour], closed=False)

    def hoop(self, colour, centre, radius, thickness, bone=None, steps=10, sides=4):
        """A ring that faces ahead."""
        points = [Vector(centre) + Vector((cos(a), 0, sin(a))) * (radius + thickness * cos(b)) + AHEAD * thickness * sin(b)
                  for a in _circle(steps) for b in _circle(sides)]
        faces = [tuple((step + a) % steps * sides + (side + b) % sides for a, b in ((0, 0), (0, 1), (1, 1), (1, 0)))
                 for step in range(steps) for side in range(sides)]
        colours = [colour(index // sides, index % sides) if callable(colour) else colour for index in range(len(faces))]
        self.add(points, [bone or self.bone] * len(points), faces, colours)


def _circle(count):
    return [tau * step / count for step in range(count)]
