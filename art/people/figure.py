"""A person: a shape on the one skeleton, with the parts that everybody has."""
from mathutils import Vector

from . import face, posing
from .shape import UP, Shape
from .skeleton import SIDES, SPINE, Bone, bones_of, finger_bones

HEAD, CHEST = "BipHead", "BipSpine4"


class Figure(Shape):
    def __init__(self, name, build):
        super().__init__(name, bones_of(build))
        self.build = build
        self.held = {}
        if build.face:
            self.bones.update(face.bones(build.face, HEAD, self.joint(HEAD)))
        if build.gauge:
            self.bones["Gauge"] = Bone(build.gauge[0], Vector(build.gauge[1]))

    def moves(self, pose):
        return posing.solve(self, pose)

    def hold(self, name, side="R"):
        """A prop in the fist. It doesn't turn with the wrist, but stands as the pose's `propL` or `propR` says."""
        hand = f"Bip{side}Hand"
        self.held["Prop" + name] = side
        return self.prop(name, hand, self.joint(hand) + Vector((-SIDES[side] * 0.2, 0, -0.48)) * self.build.hand)

    def back(self, height):
        """A view from the ground under him, for what is fixed to the body at this height."""
        view = self.at()
        view.bone = self.back_weights(height)
        return view

    def neck(self, colour, radius):
        root, top = self.joint("BipNeck"), self.joint(HEAD)
        self.tube(colour, [(root - UP * 0.04, radius * 1.15, CHEST), (root.lerp(top, 0.6), radius, "BipNeck"),
                           (top + UP * 0.08, radius * 1.15, HEAD)], sides=8)

    def arms(self, colour, radii, shoulders=None):
        for side in SIDES:
            joint = self.joint(f"Bip{side}UpperArm")
            inner = Vector((joint.x * 0.45, joint.y, joint.z))
            self.tube(shoulders or colour, [(inner, radii[0] * 1.1), (joint, radii[0] * 1.02), (joint + (joint - inner) * 0.3, 0)], CHEST,
                      7)
            self.limb(colour, f"Bip{side}UpperArm", f"Bip{side}Forearm", radii)

    def legs(self, colour, radii):
        for side in SIDES:
            self.limb(colour, f"Bip{side}Thigh", f"Bip{side}Calf", radii)

    def cuffs(self, colour, part, start, end, radius):
        for side in SIDES:
            self.cuff(colour, f"Bip{side}{part}", start, end, radius)

    def shoes(self, colour, sole, width):
        for side in SIDES:
            self.shoe(colour, sole, side, width)

    def trunk(self, colour, rows, sides=14):
        """The body, from rows of (height, half width, half depth, ahead)."""
        self.tube(colour, [((0, y, z), (wide, deep), self.back_weights(z)) for z, wide, deep, y in rows], sides=sides, axis=UP)

    def skirt(self, colour, rows, sides=14):
        """A trunk whose hem the thighs push along."""
        self.trunk(colour, rows, sides)
        piece, waist = self.pieces[-1], self.build.hip_height + 0.08
        for index, point in enumerate(piece.points):
            if point.z < waist - 0.1:
                pushed = min(0.75, (waist - point.z) * 2.6)
                right = min(1, max(0, 0.5 + point.x / self.build.hip_width * 0.6))
                piece.weights[index] = {"BipRoot": 1 - pushed, "BipRThigh": pushed * right, "BipLThigh": pushed * (1 - right)}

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
                               for at, thick, wide in rows], sides=sides * 2 if sides > 5 else 8)
            for finger in range(5):
                self._finger(colour, finger_bones(side, finger), size * (0.085 if finger == 0 else 0.068), sides)

    def _finger(self, colour, names, radius, sides):
        palm = self.bones[names[0]].parent
        last = self.bones[names[-1]]
        rings = [(self.joint(names[0]).lerp(self.joint(names[1]), -0.4), radius, palm)]
        rings += [(self.joint(name), radius, {before: 0.5, name: 0.5}) for before, name in zip([palm, *names], names)]
        rings += [(last.head.lerp(last.tail, 0.8), radius * 0.92, names[-1]), (last.head.lerp(last.tail, 1.1), radius * 0.45, names[-1])]
        if sides <= 5:
            # Seen from further away than the player's own, fewer rings will do.
            rings = [(rings[0][0], *rings[1][1:]), *rings[2:]]
        self.tube(colour, rings, sides=sides)

    def shoe(self, colour, sole, side, width):
        foot = f"Bip{side}Foot"
        x, length = self.joint(foot).x, self.build.foot
        rows = ((-0.36, 0.5, 0.05), (-0.2, 0.9, 0.075), (0.3, 0.9, 0.06), (0.72, 1.15, 0.072), (0.95, 0.85, 0.055), (1.04, 0.4, 0.03))
        self.tube(colour, [((x, at * length, 0.08), (wide * width, high)) for at, wide, high in rows], foot, 8)
        self.tube(sole, [((x, at * length, 0.02), (wide * width * 1.1, 0.02)) for at, wide, _ in rows], foot, 6)
