"""What is not a person. A pose has the angles of each bone under its name, and its offset under that name with "At".

Feet hang on the root and are put in place directly; the legs stretch between them and the body.
"""
from mathutils import Vector

from . import face
from .shape import Shape
from .skeleton import Bone, Move, turn


class Creature(Shape):
    def __init__(self, name, joints, its_face=None):
        """`joints` gives the parent and place of each bone."""
        super().__init__(name, {"Root": Bone(None, Vector()), **{bone: Bone(parent, Vector(at)) for bone, (parent, at) in joints.items()}})
        self.face = its_face
        if its_face:
            self.bones.update(face.bones(its_face, "Head", self.joint("Head")))

    def moves(self, pose):
        moves = {bone: Move(turn(pose[bone]), pose[bone + "At"]) for bone in self.bones if bone in pose}
        return {**moves, **face.moves(self.face, pose)} if self.face else moves


def at_rest(joints):
    return {bone + part: (0, 0, 0) for bone in ("Root", *joints) for part in ("", "At")}
