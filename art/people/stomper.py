"""What the walking trees and the robot cats share: two stumpy legs, two long arms and a bad temper."""
from math import cos, pi, sin, tau

from . import face
from .acting import DAZED, FURIOUS, GLOATING, STARTLED, Clip, act, loop, wave
from .creature import at_rest
from .posing import ease, pose
from .skeleton import SIDES

HIPS = 0.55
SCOWL = dict(brows=(-0.2, 24, 0.2), lids=(0.28, 0, 0.05), mouth=(0.25, -0.8, 0.2))


def joints(neck, shoulder, arms_on):
    """`shoulder` is (outward, height). The arms hang straight down from there."""
    x, z = shoulder
    made = {"Hips": ("Root", (0, 0, HIPS)), "Head": ("Hips", (0, 0, neck)), "Tail": ("Hips", (0, -0.24, HIPS))}
    for side, out in SIDES.items():
        made["Arm" + side] = (arms_on, (out * x, 0, z))
        made["Fore" + side] = ("Arm" + side, (out * x, 0, z - 0.34))
        made["Hand" + side] = ("Fore" + side, (out * x, 0, z - 0.72))
        made["Foot" + side] = ("Root", (out * 0.2, 0, 0))
    return made


def _arms(forward, outward, elbow):
    return dict(ArmL=(forward, 0, outward), ArmR=(forward, 0, -outward), ForeL=(elbow, 0, 0), ForeR=(elbow, 0, 0))


def clips(its_joints):
    rest = pose({**at_rest(its_joints), **face.PLAIN}, **SCOWL, **_arms(-5, 42, -55))
    return {"idle": _idle(rest), "appear": _appear(rest), "throw": _throw(rest), "strike": _strike(rest), "hit": _hit(rest),
            "die": _die(rest), "stunned": _stunned(rest), "walk": _gait(rest, 0.8, 1.3, 4),
            "run": _gait(pose(rest, **FURIOUS, **_arms(-95, 22, -30)), 0.467, 3.2, 14)}


def _idle(rest):
    """It sways, and shakes a fist."""
    shaking = pose(rest, **FURIOUS, ArmL=(-115, 0, 35), ForeL=(-55, 0, 0), Head=(4, -10, 5))
    return act((0, 2.4, rest), (2.8, 3.8, shaking), (4.3, 5, rest), loops=True, IdleAnim=2.8,
               waves=[wave(2, Hips=(0, 4, 4), hat=(0, 0, -5), Tail=(0, 0, 22)), wave(4, HipsAt=(0, 0, 0.02), ForeR=(6, 0, 0)),
                      wave(4, 2.8, 3.8, ForeL=(24, 0, 0), mouth=(0.25, 0, 0))])


def _appear(rest):
    """It screws itself out of the ground, and roars."""
    buried = pose(rest, **_arms(-175, 8, 0), RootAt=(0, 0, -2.3), Root=(0, 170, 0), lids=(1, 0, 0))
    aloft = pose(rest, **STARTLED, **_arms(-150, 40, -10), RootAt=(0, 0, 0.4), hat=(0.15, 0, 0))
    landed = pose(rest, HipsAt=(0, 0, -0.18), Hips=(14, 0, 0), hat=(-0.08, 8, 0))
    roaring = pose(rest, **FURIOUS, **_arms(-20, 115, -40), Hips=(-10, 0, 0))
    return act((0, buried), (0.35, aloft), (0.55, landed), (0.75, 1, roaring), (1.3, rest), waves=[wave(3, 0.7, 1.1, Head=(0, 0, 6))])


def _throw(rest):
    """The long wind-up is the player's warning."""
    wound = pose(rest, **GLOATING, Hips=(-16, -28, -6), ArmR=(-205, 0, -22), ForeR=(-35, 0, 0), ArmL=(-85, 0, 15), ForeL=(0, 0, 0),
                 FootLAt=(0, 0.15, 0.22), hat=(0, -8, 0))
    thrown = pose(rest, **FURIOUS, Hips=(26, 26, 4), ArmR=(-95, 0, -8), ForeR=(0, 0, 0), ArmL=(35, 0, 35), FootLAt=(0, 0.25, 0),
                  hat=(0.05, 14, 0))
    return act((0, rest), (0.4, 0.85, wound), (1.02, 1.15, thrown), (1.5, rest), waves=[wave(2, 0.4, 0.85, ForeR=(14, 0, 0))], Throw=0.94)


def _strike(rest):
    reared = pose(rest, **GLOATING, **_arms(-185, 25, -25), Hips=(-18, 0, 0), RootAt=(0, 0, 0.3))
    struck = pose(rest, **FURIOUS, **_arms(-85, 4, 0), Hips=(30, 0, 0), HipsAt=(0, 0.15, -0.1), hat=(0.06, 16, 0))
    return act((0, rest), (0.15, pose(rest, HipsAt=(0, 0, -0.15))), (0.42, reared), (0.58, 0.7, struck), (1.1, rest), Attack=0.56)


def _hit(rest):
    reeling = pose(rest, **STARTLED, **_arms(-55, 85, -20), Hips=(-22, 8, 5), HipsAt=(0, -0.08, 0), hat=(0.18, 12, 0),
                   FootRAt=(0, 0.18, 0.18))
    return act((0, rest), (0.08, 0.16, reeling), (0.5, rest))


def _die(rest):
    """A pirouette, and over it goes like a plank."""
    stiff = pose(rest, **STARTLED, **_arms(0, 120, 0), RootAt=(0, 0, 0.3), hat=(0.25, 0, 0))
    spun = pose(rest, **DAZED, **_arms(-20, 80, -10), Root=(0, 360, 0))
    down = pose(spun, **_arms(-120, 50, 0), Root=(-86, 360, 0), RootAt=(0, 0, 0.25), hat=(0.3, 0, 0), FootLAt=(0, 0.3, 0))
    return act((0, rest), (0.12, stiff), (0.65, spun), (1, down), (1.1, pose(down, Root=(-76, 360, 0))), (1.2, 1.3, down), DieEnd=1.3)


def _stunned(rest):
    limp = pose(rest, **DAZED, **_arms(0, 16, -8), HipsAt=(0, 0, -0.12), Tail=(-40, 0, 0))
    return loop(2, limp, wave(1, Hips=(0, 0, 11), hat=(0, 0, 10)), wave(1, phase=0.25, Hips=(10, 0, 0)), wave(3, eyes=(16, 0, 0)), Stun=0.1)


def _gait(held, seconds, speed, lean):
    sweep = speed * seconds / 2

    def foot(time):
        share = time * 2 % 1
        return (0, sweep * (0.5 - share), 0) if time < 0.5 else (0, sweep * (ease(share) - 0.5), 0.2 * sin(pi * share))

    def motion(time):
        swing, sway = cos(time * tau), sin(time * tau)
        arms = {"Arm" + side: (held["Arm" + side][0] - out * 28 * swing, 0, held["Arm" + side][2]) for side, out in SIDES.items()}
        return pose(held, **arms, FootLAt=foot(time % 1), FootRAt=foot((time + 0.5) % 1), HipsAt=(0, 0, 0.07 * abs(sway) - 0.05),
                    Hips=(lean, 9 * swing, -6 * sway), Head=(-lean / 2, -6 * swing, 0), hat=(0, 0, 7 * swing), Tail=(0, 0, 20 * sway))

    return Clip(seconds, motion, True, dict(Step=(0, seconds / 2)))
