"""Walking and running, with feet that hold the ground."""
from dataclasses import dataclass
from math import cos, pi, sin, tau

from mathutils import Vector

from .acting import Clip
from .posing import ease, pose
from .skeleton import SIDES


@dataclass(frozen=True)
class Gait:
    """The left foot lands at the start of a stride, the right one in its middle."""
    seconds: float
    speed: float  # metres a second at which the feet do not slide
    planted: float  # share of the stride for which a foot is on the ground
    lift: float
    crouch: float
    bounce: float
    lean: float
    waddle: float
    swing: float  # of the arms


def stride(build, gait, held, *waves, strides=1, props=(), still=""):
    """Moves the pose `held` along. The arms of the sides in `still` don't swing."""
    sweep = gait.speed * gait.seconds * gait.planted / build.leg
    seconds = gait.seconds * strides

    def foot(time):
        if time < gait.planted:
            return sweep * (0.5 - time / gait.planted), 0, 0
        share = (time - gait.planted) / (1 - gait.planted)
        return sweep * (ease(share) - 0.5), gait.lift * sin(pi * share) ** 0.8 if share < 1 else 0, 38 * sin(tau * share) * (1.2 - share)

    def motion(whole):
        time = whole * strides % 1
        step, sway = cos(time * tau), sin(time * tau)
        # A walker is highest over the planted foot, a runner lowest.
        rise = cos((time - gait.planted / 2) * tau * 2) * (1 if gait.planted >= 0.5 else -1)
        added = dict(shift=(-0.03 * sway, 0, gait.bounce * rise - gait.crouch + 0.02), hips=(gait.lean / 2, -8 * step, gait.waddle * sway),
                     back=(gait.lean / 2 - 3 * rise, 18 * step, -2 * gait.waddle * sway), hat=(0, 3 * sin(time * tau * 2 - 1), 0),
                     head=(-gait.lean + 6 * sin(time * tau * 2), -10 * step, gait.waddle * sway))
        for side, out in SIDES.items():
            swing = 0 if side in still else out * gait.swing * cos((time - 0.05) * tau)
            added["foot" + side] = foot((time + (0.5 if side == "R" else 0)) % 1)
            added["hand" + side] = (0, swing, 0.5 * swing * swing + 0.2 * swing)
        now = pose(held, **{part: Vector(held[part]) + Vector(more) for part, more in added.items()})
        for add in waves:
            add(now, whole * seconds, seconds)
        return now

    starts = [gait.seconds * index for index in range(strides)]
    return Clip(seconds, motion, True, dict(StepLeft=starts, StepRight=[start + gait.seconds / 2 for start in starts]), props)
