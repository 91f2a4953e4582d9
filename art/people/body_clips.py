"""What a whole person does. A clip is (seconds, motion); a motion gives the pose at a share 0..1 of the clip."""
from dataclasses import dataclass
from math import cos, pi, sin, tau

from .posing import STANDING, ease, keyed, pose
from .skeleton import SIDES


@dataclass(frozen=True)
class Gait:
    """The left foot lands at the start of the clip, the right one in its middle."""
    seconds: float
    speed: float  # metres a second at which the feet do not slide
    planted: float  # share of the clip for which a foot is on the ground
    lift: float
    crouch: float
    bounce: float
    lean: float
    waddle: float
    swing: float  # of the arms
    hand: tuple
    grip: tuple


def clips(build, walk, run, idle):
    return {"idle": (4.0, idle), "walk": _stride(build, walk), "run": _stride(build, run), "jump": (0.9, _jump()),
            "stunned": (2.0, _stunned), "caught": (1.6, _caught()), "angry": (2.0, _angry())}


def breathing(motion):
    def breathe(time):
        now = motion(time)
        breath = sin(time * tau * 2)
        x, y, z = now["shift"]
        forward, left, sideways = now["back"]
        return pose(now, shift=(x, y, z + 0.006 * breath), back=(forward - 2 * breath, left, sideways))
    return breathe


def _stride(build, gait):
    sweep = gait.speed * gait.seconds * gait.planted / (build.hip_height - build.ankle_height)

    def foot(time):
        if time < gait.planted:
            return sweep * (0.5 - time / gait.planted), 0, 0
        share = (time - gait.planted) / (1 - gait.planted)
        return sweep * (ease(share) - 0.5), gait.lift * sin(pi * share) ** 0.8 if share < 1 else 0, 38 * sin(tau * share) * (1.2 - share)

    def motion(time):
        step, sway = cos(time * tau), sin(time * tau)
        # A walker is highest over the planted foot, a runner lowest.
        rise = cos((time - gait.planted / 2) * tau * 2) * (1 if gait.planted >= 0.5 else -1)
        limbs = {}
        for side, out in SIDES.items():
            swing = out * gait.swing * cos((time - 0.05) * tau)
            limbs["foot" + side] = foot((time + (0.5 if side == "R" else 0)) % 1)
            limbs["hand" + side] = (gait.hand[0], gait.hand[1] + swing, gait.hand[2] + 0.5 * swing * swing + 0.2 * swing)
        return pose(shift=(-0.03 * sway, 0, gait.bounce * rise - gait.crouch), hips=(gait.lean / 2, -8 * step, gait.waddle * sway),
                    back=(gait.lean / 2 - 3 * rise, 18 * step, -2 * gait.waddle * sway), grip=gait.grip,
                    head=(-gait.lean + 6 * sin(time * tau * 2), -10 * step, gait.waddle * sway), **limbs)
    return gait.seconds, motion


def _jump():
    crouched = pose(shift=(0, -0.08, -0.3), hips=(20, 0, 0), back=(20, 0, 0), head=(-30, 0, 0), hand=(0.35, -0.5, -0.7))
    stretched = pose(shift=(0, 0, 0.04), back=(-12, 0, 0), foot=(-0.08, 0.06, 45), hand=(0.4, 0.4, 0.75), grip=(0, 60, 0))
    tucked = pose(back=(15, 0, 0), footL=(0.35, 0.5, -10), footR=(-0.2, 0.42, 50), hand=(0.85, 0.1, 0.3), grip=(20, 20, 0))
    landed = pose(crouched, hand=(0.5, 0.55, -0.3))
    return keyed((0, STANDING), (0.15, crouched), (0.3, stretched), (0.52, tucked), (0.78, landed), (1, STANDING))


def _stunned(time):
    angle = time * tau
    return pose(shift=(0.08 * cos(angle), 0.06 * sin(angle), -0.14), back=(12 + 14 * sin(angle - 0.7), 0, 16 * cos(angle - 0.7)),
                head=(20 * sin(angle * 2), 0, 26 * cos(angle * 2)), footL=(0.12, 0, 0), footR=(-0.1, 0, 0), grip=(35, 40, 0.1),
                handL=(0.35 + 0.2 * cos(angle - 1.4), 0.25, -0.85), handR=(0.35 - 0.2 * cos(angle - 1.4), 0.25, -0.85))


def _caught():
    """He rears up, pounces, and holds the catch before his face."""
    reared = pose(back=(-18, 0, 0), head=(20, 0, 0), hand=(0.7, 0.1, 0.55), grip=(10, 70, 0.15), footL=(0.2, 0.25, 0))
    pounced = pose(shift=(0, 0.2, -0.2), hips=(15, 0, 0), back=(20, 0, 0), head=(-30, 0, 0), footL=(0.45, 0, 0),
                   hand=(-0.08, 0.88, 0.2), grip=(15, 0, 0.75))
    held = pose(pounced, shift=(0, 0.12, -0.12), hips=(5, 0, 0), back=(6, 0, 0), head=(-4, 0, 18), hand=(-0.1, 0.62, 0.02))
    return keyed((0, STANDING), (0.18, reared), (0.31, pounced), (0.42, pounced), (0.65, held), (1, pose(held, head=(0, 0, -16))))


def _angry():
    """Two stamps of the right foot, then a fist shaken at the sky."""
    raised = pose(shift=(-0.06, 0, -0.03), back=(-12, 0, -8), footR=(0.25, 0.45, -15), hand=(0.45, 0.3, -0.1), grip=(0, 0, 1))
    stamped = pose(shift=(0, 0, -0.14), back=(26, 0, 4), head=(-28, 0, 0), hand=(0.4, -0.2, -0.85), grip=(-30, 0, 1))
    fist = pose(back=(-10, 12, -8), head=(-14, -10, 0), handR=(0.3, 0.15, 0.8), handL=(0.25, 0, -0.6), grip=(10, 0, 1))
    shaken = pose(fist, back=(0, 16, -6), head=(-8, -22, 0), handR=(0.3, 0.5, 0.6))
    shakes = [(0.55 + 0.06 * beat, shaken if beat % 2 else fist) for beat in range(6)]
    return keyed((0, STANDING), (0.14, raised), (0.2, stamped), (0.34, raised), (0.4, stamped), *shakes, (1, STANDING))
