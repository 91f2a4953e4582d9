"""The player as others see him: green jumper, bobble hat, and a lever that is too big for him."""
from math import cos, radians, sin

from . import townsfolk
from .acting import FURIOUS, GLAD, act, breath, loop, wave
from .figure import Figure
from .player_hands import JUMPER, RIB, SKIN, STRIPE
from .posing import pose
from .shape import stripes
from .skeleton import Build

FACE = townsfolk.oval(0.15, 0.32, eye=0.042, chin=0.86)
BUILD = Build(hip_height=0.78, hip_width=0.18, shoulder_height=1.25, shoulder_width=0.34, head_height=1.35,
              arm=0.56, hand=0.16, foot=0.22, arm_spread=0.32, face=FACE)
BLUSH, HAIR, JEANS, SHOE, WHITE, LEATHER = "e89c84", "5a3624", "44548c", "c9485b", "f4efe2", "8a5630"
REST = pose(brows=(0.3, 6, 0.3), lids=(0.15, 0, 0), mouth=(0, 0.5, 0.3), hand=(0.3, 0.1, -0.88))

# The lever's pivot as he stands before it, the length of its handle, and the degrees that it rises at rest.
PIVOT_AHEAD, PIVOT_HEIGHT, HANDLE, SWING = 0.9, 1.2, 0.48, 45


def make():
    figure = Figure("Sleuth", BUILD)
    _head(figure)
    _clothes(figure)
    figure.hands(SKIN)
    pull = act(*((step / 6, _gripping(step / 6)) for step in range(7)))
    shared = townsfolk.clips(BUILD, REST, None)
    return figure, {"pull": pull, "Start": _start(), "End": shared["happy"], "sad": shared["sad"], "shocked": shared["shocked"],
                    "idle": loop(4, REST, breath(2), wave(1, head=(0, 8, 3))), "happy": shared["happy"], "waving": townsfolk.waving(REST),
                    "sit": townsfolk.seated(BUILD, 0.3), "marvel": townsfolk.marvelling(BUILD, 0.3)}


def _head(figure):
    head = townsfolk.head(figure, SKIN, BLUSH, HAIR, iris="5a7ab0", nose=(0.02, 0.024, 0.018), brow_size=0.01)
    townsfolk.hair(head, FACE, HAIR, tilt=46)
    hat = figure.on("Hat").at((0, -0.02, -0.012), (-18, 0, 0))
    hat.lathe(stripes(RIB, RIB, STRIPE, JUMPER, STRIPE, STRIPE),
              [(0, 0.155), (0.01, 0.172), (0.05, 0.168), (0.055, 0.155), (0.1, 0.135), (0.14, 0.09), (0.16, 0)], 14)
    hat.ball(WHITE, (0, 0, 0.19), (0.05, 0.05, 0.05))


def _clothes(figure):
    rows = [(0.69, 0.13, 0.1, 0), (0.78, 0.165, 0.125, 0), (0.83, 0.175, 0.135, 0), (1, 0.165, 0.13, 0), (1.07, 0.165, 0.13, 0),
            (1.15, 0.165, 0.125, 0), (1.235, 0.145, 0.1, 0), (1.285, 0.06, 0.055, 0)]
    figure.trunk(stripes(JEANS, RIB, JUMPER, STRIPE, JUMPER, JUMPER, JUMPER), rows)
    back = figure.back(1.1)
    back.ball(LEATHER, (0, -0.18, 1.03), (0.135, 0.095, 0.17), sides=10)
    back.ball(STRIPE, (0, -0.255, 0.98), (0.085, 0.04, 0.07))
    for side in figure.both():
        # All the way round the trunk, into which a shorter way would cut.
        strap = ((0.12, -0.115, 0.93), (0.178, -0.04, 0.95), (0.177, 0.05, 0.99), (0.135, 0.115, 1.05), (0.108, 0.125, 1.13),
                 (0.1, 0.09, 1.22), (0.1, 0.05, 1.265), (0.1, 0, 1.282), (0.1, -0.06, 1.265), (0.08, -0.15, 1.18))
        side.tube(LEATHER, [(point, 0.016, figure.back_weights(point[2])) for point in strap], sides=4)
    figure.arms(JUMPER, (0.054, 0.046, 0.042))
    figure.cuffs(STRIPE, "Forearm", 0.55, 0.68, 0.049)
    figure.cuffs(RIB, "Forearm", 0.8, 0.98, 0.048)
    figure.legs(JEANS, (0.072, 0.054, 0.048))
    figure.cuffs(WHITE, "Calf", 0.8, 0.93, 0.056)
    figure.shoes(SHOE, WHITE, 0.062)


def _gripping(share):
    """Both hands on the bar, when it has come so far. He sinks as it does, and pulls a worse face."""
    angle, sink = radians(SWING * (1 - 2 * share)), 0.03 + 0.27 * share
    ahead, height = PIVOT_AHEAD - HANDLE * cos(angle), PIVOT_HEIGHT + HANDLE * sin(angle)
    strain = {**FURIOUS, "lids": (0.2 + 0.6 * share, 0, 0), "mouth": (0.2 + 0.6 * share, -0.8, 0.3), "temper": 0}
    return pose(**strain, shift=(0, 0, -sink), head=(-14 + 22 * share, 0, 0), stance=(0.14, 0.14, 14), footL=(0.2, 0, 0),
                hand=BUILD.hand_at(0.14, ahead - 0.1, height + 0.02 + sink * BUILD.leg), grip=(0, 0, 0.85), aim=(0, 1, 0.2),
                footR=(-0.22, 0, 0), palm=(0, 0, -1), elbows=0.3)


def _start():
    """He rubs his hands, and takes hold."""
    def rubbing(ahead):
        return pose(REST, **GLAD, handL=(-0.22, 0.5 + ahead, -0.3), handR=(-0.22, 0.5 - ahead, -0.3), grip=(0, 0, 0), aim=(0, 0.8, 0.6),
                    palm=(-1, 0, 0))
    return act((0, REST), *((0.3 + 0.12 * i, rubbing(0.07 * (-1) ** i)) for i in range(6)), (1.35, 1.5, _gripping(0)))
