"""The player's arms as he sees them, in a knitted jumper. The model's origin is the eye."""
from math import cos, sin, tau

from .figure import Figure
from .posing import keyed, pose
from .skeleton import SIDES, Build

# The skeleton is sunk until the eye lies at the origin.
BUILD = Build(hip_height=-0.7, hip_width=0.2, shoulder_height=-0.18, shoulder_width=0.4, head_height=-0.1,
              arm=0.56, hand=0.16, foot=0.2, ankle_height=-1.5)
JUMPER, RIB, STRIPE, SKIN, PLASTER = "3f8a6a", "2f6b55", "ecc55e", "eeb692", "f6e8cc"

READY = pose(shift=(0, 0, 0), hand=(0.03, 0.72, -0.02), grip=(-8, 48, 0.3))
LOWERED = pose(READY, hand=(0.1, 0.4, -0.5))
CARRYING = pose(READY, handR=(0, 0.74, 0.04), gripR=(-10, -10, 0.55))
CARRYING_BIG = pose(READY, hand=(0.02, 0.78, 0), grip=(-12, -8, 0.2))


def make():
    figure = Figure("PlayerHands", BUILD)
    figure.hands(SKIN, sides=8)
    for side in SIDES:
        forearm = f"Bip{side}Forearm"
        figure.limb(JUMPER, f"Bip{side}UpperArm", forearm, (0.05, 0.046, 0.03), sides=14)
        figure.cuff(RIB, forearm, 0.84, 0.99, 0.034, sides=14)
        figure.cuff(STRIPE, forearm, 0.7, 0.76, 0.038, sides=14)
    figure.cuff(PLASTER, "BipLFinger1", 0.35, 0.8, 0.012)
    return figure, {
        "idle": (3.0, _swaying(READY, 0.006, 0.008)),
        "walk": (0.8, _swaying(READY, 0.04, 0.014)),
        "run": (0.6, _swaying(pose(READY, grip=(0, 20, 0.9)), 0.16, 0.02)),
        "carry": (3.0, _swaying(CARRYING, 0.004, 0.006)),
        "carry_big": (3.0, _swaying(CARRYING_BIG, 0, 0.006)),
        "take": (0.5, _take()),
        "take_inventory": (0.3, keyed((0, LOWERED), (1, CARRYING))),
        "hide": (0.2, keyed((0, CARRYING), (1, LOWERED))),
        "throw": (0.6, _throw()),
        "interact": (0.5, keyed((0, CARRYING), (0.4, pose(CARRYING, handR=(-0.22, 0.94, 0.18))), (1, CARRYING))),
    }


def _swaying(base, swing, bob):
    def motion(time):
        hands = {}
        for side, out in SIDES.items():
            x, y, z = base["hand" + side]
            ahead = out * swing * cos(time * tau)
            hands["hand" + side] = (x - 0.4 * ahead, y + ahead, z + 0.6 * ahead + bob * sin(time * tau * 2))
        return pose(base, **hands)
    return motion


def _take():
    reaching = pose(READY, back=(0, 10, 0), handR=(-0.1, 0.96, 0.16), gripR=(-25, 70, 0))
    return keyed((0, READY), (0.4, reaching), (0.55, pose(reaching, gripR=(5, 55, 0.7))), (1, CARRYING))


def _throw():
    """The hand opens in the middle of the clip."""
    drawn = pose(CARRYING, back=(0, -8, 0), handR=(0.16, 0.45, 0.42), gripR=(-35, 60, 0.6))
    released = pose(READY, back=(0, 10, 0), handR=(-0.08, 0.93, 0.28), gripR=(0, 80, 0))
    spent = pose(released, handR=(-0.2, 0.9, -0.05), gripR=(35, 80, 0.1))
    return keyed((0, CARRYING), (0.33, drawn), (0.5, released), (0.68, spent), (1, READY))
