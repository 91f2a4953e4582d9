"""The scorpion drone: a boiler on six legs, with pliers for claws and a ray gun for a sting."""
from math import pi, sin, tau
from typing import NamedTuple

from mathutils import Vector

from .acting import Clip, act, loop, wave
from .creature import Creature, at_rest
from .posing import ease, pose
from .shape import stripes
from .skeleton import SIDES


class Paint(NamedTuple):
    shell: str
    trim: str
    joint: str
    light: str


SCRAP, IVORY = Paint("c8742e", "f2c53d", "3c4252", "ff4a3a"), Paint("f2ead6", "d9b25a", "6a7f88", "5ff0d8")
# For each leg, where it leaves the body and where its foot stands.
LEGS = {f"Foot{side}{index + 1}": ((out * 0.2, ahead, 0.33), (out * 0.58, ahead * 1.9, 0))
        for side, out in SIDES.items() for index, ahead in enumerate((0.15, -0.03, -0.2))}
TAIL = ((0, -0.34, 0.4), (0, -0.55, 0.58), (0, -0.58, 0.86), (0, -0.4, 1.07))
JOINTS = {
    "Hull": ("Root", (0, 0, 0.36)), "Head": ("Hull", (0, 0.28, 0.4)),
    "Tail": ("Hull", TAIL[0]), "Tail2": ("Tail", TAIL[1]), "Tail3": ("Tail2", TAIL[2]), "Sting": ("Tail3", TAIL[3]),
    "FirePoint": ("Sting", (0, 0.02, 1.07)),
    **{"Arm" + side: ("Hull", (out * 0.18, 0.26, 0.33)) for side, out in SIDES.items()},
    **{"Claw" + side: ("Arm" + side, (out * 0.34, 0.62, 0.33)) for side, out in SIDES.items()},
    **{foot: ("Root", place) for foot, (_, place) in LEGS.items()},
}
REST = at_rest(JOINTS)
RAISED = pose(REST, Hull=(-8, 0, 0), ArmL=(-28, 12, 0), ArmR=(-28, -12, 0), ClawL=(0, -25, 0), ClawR=(0, 25, 0), Tail=(12, 0, 0),
              Sting=(-4, 0, 0))


def make(name, paint):
    drone = Creature(name, JOINTS)
    for part in (_hull, _tail, _limbs):
        part(drone, paint)
    return drone, {"idle": _idle(), "walk": _scuttle(REST, 0.4, 1.8), "run": _scuttle(RAISED, 0.267, 3.6), "alert": _alert(),
                   "catch": _fire(),
                   "stunned": _stunned(), "paralyzed": _paralyzed()}


def _hull(drone, paint):
    rows = ((-0.38, 0.08), (-0.3, 0.19), (-0.17, 0.24), (-0.13, 0.255), (0.05, 0.265), (0.09, 0.255), (0.22, 0.22), (0.3, 0.12))
    drone.on("Hull").tube(stripes(paint.joint, paint.shell, paint.trim, paint.shell, paint.trim, paint.shell, paint.joint),
                          [((0, y, 0), (radius, radius * 0.68)) for y, radius in rows], sides=10)
    drone.on("Hull").at((0.1, -0.12, 0.14), (-14, 0, 14)).lathe(paint.joint, [(0, 0.03), (0.12, 0.03), (0.16, 0.05)], 6)
    head = drone.on("Head")
    head.ball(paint.shell, (0, 0.04, 0.01), (0.17, 0.14, 0.12))
    for side in head.both():
        side.at((0.075, 0.1, 0.06), (0, -10, 0)).pipe(stripes(paint.joint, paint.joint, paint.light, "fffaf0"), [
            (0, 0, 0, 0.06), (0, 0.08, 0, 0.072), (0, 0.082, 0, 0.056), (0, 0.105, 0, 0.02), (0, 0.108, 0, 0)], 8)
        side.at((0.08, 0.18, 0.122), (0, -10, -22)).box(paint.trim, (0, 0, 0), (0.16, 0.08, 0.03))
        side.pipe(paint.trim, [(0.06, 0.13, -0.05, 0.024), (0.06, 0.21, -0.08, 0.018), (0.015, 0.25, -0.09, 0)], 4)


def _tail(drone, paint):
    for bone, start, end, radius in zip(("Tail", "Tail2", "Tail3"), TAIL, TAIL[1:], (0.1, 0.088, 0.076)):
        rows = ((-0.12, 0.5), (0.15, 0.6), (0.25, 1), (0.8, 0.9), (1.05, 0.5))
        drone.tube(stripes(paint.joint, paint.trim, paint.shell, paint.joint),
                   [(Vector(start).lerp(Vector(end), share), radius * size) for share, size in rows], bone, 7)
    gun = ((-0.1, 0.04), (-0.04, 0.11), (0.1, 0.115), (0.17, 0.045), (0.27, 0.035), (0.28, 0.085), (0.3, 0.035), (0.35, 0.052), (0.42, 0))
    drone.on("Sting").pipe(stripes(paint.shell, paint.shell, paint.trim, paint.joint, paint.trim, paint.trim, paint.light, paint.light),
                           [(0, y, 0, radius) for y, radius in gun], 8)


def _limbs(drone, paint):
    for side, out in SIDES.items():
        arm, claw = (drone.on(bone + side).at(scale=(out, 1, 1)) for bone in ("Arm", "Claw"))
        arm.pipe(paint.joint, [(0, 0, 0, 0.035), (0.19, 0.1, 0.02, 0.04), (0.19, 0.24, 0, 0.03)], 5)
        arm.tube(stripes(paint.shell, paint.shell, paint.trim, paint.trim), [((x, y, 0), size) for x, y, size in (
            (0.19, 0.2, 0.04), (0.2, 0.29, (0.1, 0.07)), (0.225, 0.4, (0.075, 0.06)), (0.22, 0.52, (0.04, 0.035)), (0.16, 0.63, 0))],
                 sides=6)
        claw.pipe(paint.trim, [(-0.01, -0.03, 0, 0.04), (-0.07, 0.11, 0, 0.034), (-0.03, 0.24, 0, 0)], 5)
    for foot, (hip, place) in LEGS.items():
        hip, place = Vector(hip), Vector(place)
        knee, both = hip.lerp(place, 0.68) + Vector((0, 0, 0.4)), {"Hull": 0.5, foot: 0.5}
        drone.tube(paint.joint, [(hip, 0.03, "Hull"), (knee, 0.026, both)], sides=5)
        drone.tube(stripes(paint.trim, paint.shell, paint.joint), [
            (place.lerp(knee, 1.12), 0.02, both), (place.lerp(knee, 0.95), 0.052, both),
            (place.lerp(knee, 0.3), 0.032, {"Hull": 0.15, foot: 0.85}),
            (place, 0.008, foot)], sides=5)


def _feet(offset, other=None):
    """The two tripods, which step in turn."""
    return {foot + "At": other if other and index % 2 else offset for index, foot in enumerate(LEGS)}


def _scuttle(held, seconds, speed):
    sweep = speed * seconds / 2

    def foot(time):
        share = time * 2 % 1
        return (0, sweep * (0.5 - share), 0) if time < 0.5 else (0, sweep * (ease(share) - 0.5), 0.13 * sin(pi * share))

    def motion(time):
        sway = sin(time * tau)
        return pose(held, **_feet(foot(time % 1), foot((time + 0.5) % 1)), HullAt=(0, 0, 0.012 * sin(time * tau * 2)),
                    Hull=Vector(held["Hull"]) + Vector((0, 3 * sway, 2 * sway)), Tail2=(0, 0, -5 * sway), Tail3=(0, 0, -4 * sway))
    return Clip(seconds, motion, True, dict(Step=(0, seconds / 2)))


def _snapping(beats, *when):
    return wave(beats, *when, ClawL=(0, -20, 0), ClawR=(0, 20, 0))


def _idle():
    return loop(3, REST, wave(2, HullAt=(0, 0, 0.014), Tail=(3, 0, 0)), wave(1, Head=(0, 24, 0), Sting=(0, -30, 0), Tail2=(0, 0, 6)),
                _snapping(3, 1.6, 2.4))


def _alert():
    reared = pose(RAISED, Hull=(-24, 0, 0), HullAt=(0, 0, 0.12), Head=(18, 0, 0), Tail=(26, 0, 0), ArmL=(-34, 24, 0), ArmR=(-34, -24, 0))
    return act((0, REST), (0.15, 0.7, reared), (1, REST), waves=[_snapping(3, 0.1, 0.8)])


def _fire():
    """The shot leaves as the clip begins; this is its kick."""
    lunged = pose(RAISED, Hull=(6, 0, 0), Tail=(20, 0, 0), Tail2=(10, 0, 0), Sting=(-34, 0, 0))
    kicked = pose(RAISED, HullAt=(0, -0.1, -0.04), Tail=(-12, 0, 0), Tail2=(-12, 0, 0), Sting=(-16, 0, 0))
    return act((0, lunged), (0.12, kicked), (0.35, RAISED), (0.6, REST), Fire=0)


def _stunned():
    flat = pose(REST, HullAt=(0, 0, -0.18), Hull=(4, 0, 6), Head=(12, 0, 18), Tail=(-20, 0, 40), Tail2=(0, 0, 35), Tail3=(0, 0, 30),
                Sting=(30, 0, 0),
                ArmL=(8, 30, 0), ArmR=(8, -30, 0), ClawL=(0, -30, 0), ClawR=(0, 30, 0), FootL1At=(0, 0, 0.35))
    return loop(2, flat, wave(1, Head=(0, 16, 0), Tail3=(8, 0, 0)), wave(2, Head=(0, 0, 12)), wave(4, 0.4, 1.2, FootL1At=(0, 0.05, 0.08)))


def _paralyzed():
    stiff = pose(RAISED, HullAt=(0, 0, 0.16), Tail=(0, 0, 0), Tail2=(-14, 0, 0), Tail3=(-30, 0, 0), Sting=(-30, 0, 0),
                 **_feet((0, 0, 0.08)))
    return loop(0.8, stiff, wave(6, phase=0.25, HullAt=(0.025, 0, 0), Head=(0, 0, 14), Tail2=(0, 0, 8)), _snapping(4),
                wave(4, **_feet((0, 0.03, 0.08), (0, -0.03, -0.08))))
