"""Turns a pose, which says where hands and feet go, into a rotation for every bone.

A pose is a dict of triples. Angles are (forward, to the left, sideways) in degrees.
  shift          the hips' offset, in leg lengths
  hips, back, head   angles
  footL, footR   (ahead, up) in leg lengths, and how far the toes point down in degrees
  handL, handR   (outward, ahead, up) from the shoulder, in arm lengths, turning with the chest
  gripL, gripR   (wrist bent towards the palm, palm turned down, fingers curled 0..1)
"""
from math import radians, sqrt

from mathutils import Euler, Matrix, Quaternion, Vector

from .skeleton import SIDES, SPINE, finger_bones

FIST = (75, 90, 55)
THUMB_IN = (20, 35, 35)
STANDING = dict(shift=(0, 0, -0.02), hips=(0, 0, 0), back=(0, 0, 0), head=(0, 0, 0), footL=(0, 0, 0), footR=(0, 0, 0),
                handL=(0.25, 0.1, -0.92), handR=(0.25, 0.1, -0.92), gripL=(0, 20, 0.25), gripR=(0, 20, 0.25))


def pose(base=STANDING, **changes):
    """`hand`, `grip` and `foot` set both sides at once."""
    both = {part + side: changes[part] for part in ("hand", "grip", "foot") if part in changes for side in SIDES}
    return {**base, **both, **{part: value for part, value in changes.items() if part in base}}


def keyed(*keys):
    """A motion that eases through (share of the clip, pose) pairs."""
    def motion(time):
        (start, before), (end, after) = next(pair for pair in zip(keys, keys[1:]) if time <= pair[1][0])
        share = ease((time - start) / (end - start))
        return {part: Vector(before[part]).lerp(Vector(after[part]), share) for part in before}
    return motion


def ease(share):
    return share * share * (3 - 2 * share)


def solve(figure, wanted):
    """Each bone's rotation away from its rest, in the body's axes, and the offset of the hips."""
    bones, build = figure.bones, figure.build
    leg = build.hip_height - build.ankle_height
    shift = Vector(wanted["shift"]) * leg
    turns = {"BipRoot": _turn(wanted["hips"])}

    def follow(name, own=Quaternion()):
        turns[name] = turns[bones[name].parent] @ own

    def place(name):
        parent = bones[name].parent
        return place(parent) + turns[parent] @ (bones[name].head - bones[parent].head) if parent else bones[name].head + shift

    def reach(upper, lower, target, pole, rest_pole):
        turns[upper], turns[lower] = _reach(bones[upper], bones[lower], target - place(upper), pole, rest_pole)

    for name in SPINE:
        follow(name, _turn(Vector(wanted["back"]) / len(SPINE)))
    for name in ("BipNeck", "BipHead"):
        follow(name, _turn(Vector(wanted["head"]) / 2))
    chest = turns[SPINE[-1]]
    for side, out in SIDES.items():
        bip = "Bip" + side
        follow(bip + "Clavicle")
        hand = Vector(wanted["hand" + side]) * Vector((out, 1, 1)) * build.arm
        elbow = chest @ Vector((out * 0.6, -0.7, -0.5))
        reach(bip + "UpperArm", bip + "Forearm", place(bip + "UpperArm") + chest @ hand, elbow, Vector((0, -1, 0)))
        bend, twist, curl = wanted["grip" + side]
        follow(bip + "Hand", Quaternion((0, 0, out), radians(twist)) @ Quaternion((0, out, 0), radians(bend)))
        for finger in range(5):
            axis, angles = ((-0.6, out * 0.3, out * 0.7), THUMB_IN) if finger == 0 else ((0, out, 0), FIST)
            for name, angle in zip(finger_bones(side, finger), angles):
                follow(name, Quaternion(axis, radians(angle * curl + finger * 3 * (1 - curl))))
        ahead, up, toes = wanted["foot" + side]
        target = bones[bip + "Foot"].head + Vector((0, ahead, up)) * leg
        reach(bip + "Thigh", bip + "Calf", target, Vector((out * 0.25, 1, 0.2)), Vector((0, 1, 0)))
        turns[bip + "Foot"] = _turn((toes, -out * 12, 0))
    return turns, shift


def _turn(angles):
    forward, left, sideways = map(radians, angles)
    return Euler((-forward, sideways, left), "YXZ").to_quaternion()


def _reach(upper, lower, target, pole, rest_pole):
    first, second = upper.tail - upper.head, lower.tail - lower.head
    distance = min(target.length, (first.length + second.length) * 0.999)
    along = target.normalized()
    hinge = along.cross(pole).normalized()
    near = (first.length_squared - second.length_squared + distance ** 2) / (2 * distance)
    joint = along * near + hinge.cross(along) * sqrt(max(0, first.length_squared - near ** 2))
    rest_hinge = (first + second).cross(rest_pole)
    return [_frame(now, hinge) @ _frame(rest, rest_hinge).inverted() for now, rest in ((joint, first), (along * distance - joint, second))]


def _frame(along, hinge):
    along = along.normalized()
    third = along.cross(hinge).normalized()
    return Matrix((along, third.cross(along), third)).transposed().to_quaternion()
