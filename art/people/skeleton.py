"""The one skeleton of all people. Blender's axes: +X is the person's right, +Y ahead, +Z up."""
from dataclasses import dataclass
from math import radians
from typing import NamedTuple

from mathutils import Euler, Quaternion, Vector

SIDES = {"L": -1, "R": 1}
SPINE = ("BipSpine", "BipSpine2", "BipSpine3", "BipSpine4")
FINGER_LENGTHS = (0.40, 0.46, 0.50, 0.46, 0.37)  # thumb first, in hand lengths


@dataclass(frozen=True)
class Face:
    """Measured from the head's joint."""
    skull: tuple  # rows of (height, half width, half depth, ahead)
    eye: tuple  # the middle of the right eyeball
    eye_radii: tuple  # left, right
    brow: tuple  # the middle of the right brow
    mouth: tuple  # height, half width
    crown: float  # the height at which a hat sits


@dataclass(frozen=True)
class Build:
    """The measures that tell one body from another, in metres."""
    hip_height: float
    hip_width: float
    shoulder_height: float
    shoulder_width: float
    head_height: float
    arm: float
    hand: float
    foot: float
    stoop: float = 0.0  # how far the head is carried ahead of the hips
    arm_spread: float = 0.15  # sideways for each metre that the resting arm falls
    ankle_height: float = 0.1
    face: Face = None
    gauge: tuple = None  # the bone and place of the thing that swells with his temper

    @property
    def leg(self):
        return self.hip_height - self.ankle_height

    def hand_at(self, out, ahead, height):
        """What a pose says to put the wrist at this place of the upright body."""
        return Vector((out - self.shoulder_width / 2, ahead - self.stoop / 2, height - self.shoulder_height + 0.04)) / self.arm

    def hand_by_head(self, out, ahead, up):
        return self.hand_at(out, self.stoop + ahead, self.head_height + up)


@dataclass(frozen=True)
class Bone:
    parent: str
    head: Vector
    tail: Vector = None  # without one, it has the game's axes
    hidden: bool = False


class Move(NamedTuple):
    """What a pose does to a bone, in the axes that the body has at rest."""
    turn: Quaternion = Quaternion()
    shift: tuple = (0, 0, 0)
    scale: tuple = (1, 1, 1)


def turn(angles):
    """Degrees forward, to the left, and sideways to the right."""
    forward, left, sideways = map(radians, angles)
    return Euler((-forward, sideways, left), "YXZ").to_quaternion()


def finger_bones(side, finger):
    stem = f"Bip{side}Finger{finger}"
    return [stem, stem + "1", stem + "2"]


def bones_of(build):
    """All bones by name, parents before their children."""
    hips = Vector((0, 0, build.hip_height))
    neck = Vector((0, build.stoop * 0.5, build.shoulder_height + 0.03))
    head = Vector((0, build.stoop, build.head_height))
    bones = {"BipRoot": Bone(None, hips, hips + Vector((0, 0, 0.05)))}
    back = [hips.lerp(neck, share) for share in (0.08, 0.3, 0.55, 0.8, 1)]
    _chain(bones, "BipRoot", [*SPINE, "BipNeck", "BipHead"], [*back, head, head + Vector((0, 0, 0.25))])
    for side in SIDES:
        _arm(bones, build, side, neck)
        _leg(bones, build, side)
    return bones


def _chain(bones, parent, names, points):
    for name, head, tail in zip(names, points, points[1:]):
        bones[name] = Bone(parent, head, tail)
        parent = name


def _arm(bones, build, side, neck):
    out = SIDES[side]
    shoulder = Vector((out * build.shoulder_width / 2, neck.y, build.shoulder_height - 0.04))
    wrist = shoulder + Vector((out * build.arm_spread, 0, -1)).normalized() * build.arm
    elbow = shoulder.lerp(wrist, 0.5) + Vector((0, -0.02, 0))
    knuckles = wrist + Vector((0, 0, -build.hand / 2))
    names = [f"Bip{side}{part}" for part in ("Clavicle", "UpperArm", "Forearm", "Hand")]
    _chain(bones, SPINE[-1], names, [neck.lerp(shoulder, 0.25), shoulder, elbow, wrist, knuckles])
    for finger, length in enumerate(FINGER_LENGTHS):
        if finger == 0:
            root = wrist + Vector((-out * 0.04, 0.15, -0.18)) * build.hand
            along = Vector((-out * 0.25, 0.7, -0.7)).normalized()
        else:
            across = 2.5 - finger
            root = knuckles + Vector((0, across * 0.125 * build.hand, 0))
            along = Vector((0, across * 0.07, -1)).normalized()
        joints = [root + along * length * build.hand * share for share in (0, 0.4, 0.72, 1)]
        _chain(bones, names[-1], finger_bones(side, finger), joints)


def _leg(bones, build, side):
    x = SIDES[side] * build.hip_width / 2
    hip, ankle = Vector((x, 0, build.hip_height)), Vector((x, 0, build.ankle_height))
    knee = hip.lerp(ankle, 0.5) + Vector((0, 0.02, 0))
    names = [f"Bip{side}{part}" for part in ("Thigh", "Calf", "Foot")]
    _chain(bones, "BipRoot", names, [hip, knee, ankle, Vector((x, build.foot, build.ankle_height))])
