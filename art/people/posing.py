"""Turns a pose, which says where hands and feet go, into a move for every bone.

A pose is a dict of triples and numbers. Angles are (forward, to the left, sideways) in degrees.
  shift          the hips' offset, in leg lengths
  hips, back, head   angles
  footL, footR   (ahead, up) in leg lengths, and how far the toes point down in degrees
  handL, handR   (outward, ahead, up) from the shoulder, in arm lengths, turning with the chest
  gripL, gripR   (wrist bent towards the palm, palm turned down, fingers curled 0..1)
  aimL, aimR     where the fingers point, told as a hand is; as far as it has a length of 1, it overrules the wrist
  palmL, palmR   where the palm then faces
  pointL, pointR how straight the first finger stays, 0..1
  propL, propR   the angles of what the hand holds
  stance         (left foot outward, right foot outward) in leg lengths, and the toes turned out in degrees
  elbows         how far they are lifted, 0..1
  neck           the head's offset in metres
  temper         how much the gauge swells
The face's parts are told in face.py.
"""
from math import pi, radians, sin, sqrt

from mathutils import Matrix, Quaternion, Vector

from . import face
from .skeleton import SIDES, SPINE, Move, finger_bones, turn

FIST = (75, 90, 55)
THUMB_IN = (20, 35, 35)
STANDING = dict(shift=(0, 0, -0.02), hips=(0, 0, 0), back=(0, 0, 0), head=(0, 0, 0), footL=(0, 0, 0), footR=(0, 0, 0),
                handL=(0.25, 0.1, -0.92), handR=(0.25, 0.1, -0.92), gripL=(0, 20, 0.25), gripR=(0, 20, 0.25),
                aimL=(0, 0, 0), aimR=(0, 0, 0), palmL=(0, 1, 0), palmR=(0, 1, 0), pointL=0, pointR=0, propL=(0, 0, 0), propR=(0, 0, 0),
                stance=(0, 0, 0), elbows=0, neck=(0, 0, 0), temper=0, **face.PLAIN)


def pose(base=STANDING, **changes):
    """`hand`, `grip`, `aim`, `palm` and `foot` set both sides at once."""
    both = {part + side: changes[part] for part in ("hand", "grip", "aim", "palm", "foot") if part in changes for side in SIDES}
    return {**base, **both, **{part: value for part, value in changes.items() if part in base}}


def keyed(*keys):
    """A motion that eases through (share of the clip, pose) pairs."""
    def motion(time):
        (start, before), (end, after) = next(pair for pair in zip(keys, keys[1:]) if time <= pair[1][0])
        share = ease((time - start) / (end - start))
        now = {part: amount(before[part]) * (1 - share) + amount(after[part]) * share for part in before}
        if "stance" in now:
            _step(now, before, after, share)
        return now
    return motion


def amount(value):
    return value if isinstance(value, (int, float)) else Vector(value)


def _step(now, before, after, share):
    """A foot that goes from one place on the ground to another is lifted on the way."""
    for index, foot in enumerate(("footL", "footR")):
        way = abs(after[foot][0] - before[foot][0]) + abs(after["stance"][index] - before["stance"][index])
        if max(before[foot][1], after[foot][1]) == 0:
            now[foot].y += min(0.14, way * 0.6) * sin(pi * share) ** 0.6 if 0 < share < 1 else 0


def ease(share):
    return share * share * (3 - 2 * share)


def solve(figure, wanted):
    bones, build = figure.bones, figure.build
    turns, shift = _turns(bones, build, wanted)
    turns.update({prop: turn(wanted["prop" + side]) for prop, side in figure.held.items()})
    shifts = {"BipRoot": shift, "BipHead": wanted["neck"]}
    moves = {name: Move(turns.get(bones[name].parent, Quaternion()).inverted() @ own, shifts.get(name, (0, 0, 0)))
             for name, own in turns.items()}
    moves["Gauge"] = Move(scale=(1 + wanted["temper"],) * 3)
    return {**moves, **face.moves(build.face, wanted)} if build.face else moves


def _turns(bones, build, wanted):
    """Each bone's whole rotation away from its rest, and the offset of the hips."""
    leg = build.leg
    shift = Vector(wanted["shift"]) * leg
    turns = {"BipRoot": turn(wanted["hips"])}

    def follow(name, own=Quaternion()):
        turns[name] = turns[bones[name].parent] @ own

    def place(name):
        parent = bones[name].parent
        return place(parent) + turns[parent] @ (bones[name].head - bones[parent].head) if parent else bones[name].head + shift

    def reach(upper, lower, target, pole, rest_pole):
        turns[upper], turns[lower] = _reach(bones[upper], bones[lower], target - place(upper), pole, rest_pole)

    for name in SPINE:
        follow(name, turn(Vector(wanted["back"]) / len(SPINE)))
    for name in ("BipNeck", "BipHead"):
        follow(name, turn(Vector(wanted["head"]) / 2))
    chest = turns[SPINE[-1]]
    for index, (side, out) in enumerate(SIDES.items()):
        bip = "Bip" + side
        follow(bip + "Clavicle")
        hand = Vector(wanted["hand" + side]) * Vector((out, 1, 1)) * build.arm
        elbow = chest @ Vector((out * 0.6, -0.7, -0.5)).lerp(Vector((out, -0.1, 0.6)), wanted["elbows"])
        reach(bip + "UpperArm", bip + "Forearm", place(bip + "UpperArm") + chest @ hand, elbow, Vector((0, -1, 0)))
        bend, twist, curl = wanted["grip" + side]
        follow(bip + "Hand", Quaternion((0, 0, out), radians(twist)) @ Quaternion((0, out, 0), radians(bend)))
        aim, palm = (chest @ (Vector(wanted[part + side]) * Vector((out, 1, 1))) for part in ("aim", "palm"))
        if aim.length > 0.01:
            aimed = _frame(aim, palm) @ _frame(Vector((0, 0, -1)), Vector((-out, 0, 0))).inverted()
            turns[bip + "Hand"] = turns[bip + "Hand"].slerp(aimed, min(1, aim.length))
        for finger in range(5):
            axis, angles = ((-0.6, out * 0.3, out * 0.7), THUMB_IN) if finger == 0 else ((0, out, 0), FIST)
            own = curl * (1 - wanted["point" + side]) if finger == 1 else curl
            for name, angle in zip(finger_bones(side, finger), angles):
                follow(name, Quaternion(axis, radians(angle * own + finger * 3 * (1 - own))))
        ahead, up, toes = wanted["foot" + side]
        target = bones[bip + "Foot"].head + Vector((out * wanted["stance"][index], ahead, up)) * leg
        splay = wanted["stance"][2]
        knee = turn((wanted["hips"][0] / 2, -out * splay, 0)) @ Vector((out * 0.25, 1, 0.2))
        reach(bip + "Thigh", bip + "Calf", target, knee, Vector((0, 1, 0)))
        turns[bip + "Foot"] = turn((toes, -out * (12 + splay), 0))
    return turns, shift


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
