"""A skinned body, put together from tubes and balls that each hang on bones."""
from math import cos, pi, sin, tau

from mathutils import Vector

from .skeleton import SIDES, SPINE, bones_of, finger_bones

AHEAD, UP = Vector((0, 1, 0)), Vector((0, 0, 1))


class Figure:
    def __init__(self, name, build):
        self.name = name
        self.build = build
        self.bones = bones_of(build)
        self.points = []
        self.weights = []
        self.faces = []
        self.colours = []

    def joint(self, bone):
        return self.bones[bone].head

    def tube(self, colour, rings, bone=None, sides=10, axis=None):
        """Skins rings of (centre, radius or (across, deep)[, bone or weights]) and closes both ends.

        The rings stand across the path, or all across `axis`.
        """
        centres = [Vector(ring[0]) for ring in rings]
        whole = (centres[-1] - centres[0]).normalized()
        across = AHEAD.cross(whole) if abs(whole.y) < 0.9 else Vector((1, 0, 0))
        first = len(self.points)
        for index, (_, radius, *own) in enumerate(rings):
            along = axis or (centres[min(index + 1, len(rings) - 1)] - centres[max(index - 1, 0)]).normalized()
            across = (across - along * across.dot(along)).normalized()
            wide, deep = radius if isinstance(radius, tuple) else (radius, radius)
            hold = own[0] if own else bone
            for step in range(sides):
                angle = tau * step / sides
                self.points.append(centres[index] + across * wide * cos(angle) + along.cross(across) * deep * sin(angle))
                self.weights.append({hold: 1} if isinstance(hold, str) else hold)
        loops = [[first + ring * sides + step for step in range(sides)] for ring in range(len(rings))]
        self.faces += [(a[i - 1], a[i], b[i], b[i - 1]) for a, b in zip(loops, loops[1:]) for i in range(sides)]
        self.faces += [loops[0][::-1], loops[-1]]
        self.colours += [colour] * (len(self.points) - first)

    def ball(self, colour, centre, radii, bone, sides=8):
        x, y, z = radii if isinstance(radii, tuple) else (radii,) * 3
        count = sides // 2 + 1
        angles = [pi * (index + 0.5) / count for index in range(count)]
        self.tube(colour, [(Vector(centre) - Vector((0, 0, z * cos(a))), (x * sin(a), y * sin(a))) for a in angles], bone, sides)

    def hoop(self, colour, centre, radius, thickness, bone, steps=10):
        """A ring that faces ahead."""
        path = [Vector(centre) + Vector((cos(a), 0, sin(a))) * radius for a in (tau * 1.04 * i / steps for i in range(steps + 1))]
        self.tube(colour, [(point, thickness) for point in path], bone, 4)

    def trunk(self, colour, rows, sides=14):
        """The body, from rows of (height, half width, half depth, ahead)."""
        self.tube(colour, [((0, y, z), (wide, deep), self.back_weights(z)) for z, wide, deep, y in rows], sides=sides, axis=UP)

    def back_weights(self, height):
        names = ("BipRoot", *SPINE[1:])
        for lower, upper in zip(names, names[1:]):
            bottom, top = self.joint(lower).z, self.joint(upper).z
            if height < top:
                share = max(0, (height - bottom) / (top - bottom))
                return {lower: 1 - share, upper: share}
        return {names[-1]: 1}

    def limb(self, colour, upper, lower, radii, sides=8):
        """A sleeve or trouser leg, with radii at its root, its joint and its end."""
        root, bend, end = self.joint(upper), self.joint(lower), self.bones[lower].tail
        top, middle, bottom = radii
        self.tube(colour, [
            (root.lerp(bend, -0.14), top * 0.55, upper), (root, top, upper), (root.lerp(bend, 0.82), middle, upper),
            (bend, middle * 1.12, {upper: 0.5, lower: 0.5}), (bend.lerp(end, 0.18), middle, lower),
            (bend.lerp(end, 0.97), bottom, lower)], sides=sides)

    def cuff(self, colour, bone, start, end, radius, sides=8):
        head, tail = self.joint(bone), self.bones[bone].tail
        self.tube(colour, [(head.lerp(tail, start), radius), (head.lerp(tail, end), radius * 1.05)], bone, sides)

    def hands(self, colour, sides=5):
        size = self.build.hand
        for side in SIDES:
            palm = f"Bip{side}Hand"
            wrist, knuckles = self.joint(palm), self.bones[palm].tail
            rows = ((-0.35, 0.12, 0.13), (0, 0.11, 0.14), (0.35, 0.125, 0.235), (0.9, 0.1, 0.265), (1.12, 0.055, 0.23))
            self.tube(colour, [(wrist.lerp(knuckles, at), (thick * size, wide * size), palm if at >= 0 else f"Bip{side}Forearm")
                               for at, thick, wide in rows], sides=sides * 2)
            for finger in range(5):
                self._finger(colour, finger_bones(side, finger), size * (0.085 if finger == 0 else 0.068), sides)

    def _finger(self, colour, names, radius, sides):
        palm = self.bones[names[0]].parent
        last = self.bones[names[-1]]
        rings = [(self.joint(names[0]).lerp(self.joint(names[1]), -0.4), radius, palm)]
        rings += [(self.joint(name), radius, {before: 0.5, name: 0.5}) for before, name in zip([palm, *names], names)]
        rings += [(last.head.lerp(last.tail, 0.8), radius * 0.92, names[-1]), (last.head.lerp(last.tail, 1.1), radius * 0.45, names[-1])]
        self.tube(colour, rings, sides=sides)

    def shoe(self, colour, sole, side, width):
        foot = f"Bip{side}Foot"
        x, length = self.joint(foot).x, self.build.foot
        rows = ((-0.36, 0.5, 0.05), (-0.2, 0.9, 0.075), (0.3, 0.9, 0.06), (0.72, 1.15, 0.072), (0.95, 0.85, 0.055), (1.04, 0.4, 0.03))
        self.tube(colour, [((x, at * length, 0.08), (wide * width, high)) for at, wide, high in rows], foot, 8)
        self.tube(sole, [((x, at * length, 0.02), (wide * width * 1.1, 0.02)) for at, wide, _ in rows], foot, 6)
