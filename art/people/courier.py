"""The courier: late, under a tower of parcels, and never standing still."""
from mathutils import Vector

from . import townsfolk
from .acting import STARTLED, act, wave
from .figure import CHEST, Figure
from .posing import pose
from .shape import stripes
from .skeleton import Build

FACE = townsfolk.oval(0.135, 0.34, eye=0.04, chin=0.82)
BUILD = Build(hip_height=0.92, hip_width=0.2, shoulder_height=1.43, shoulder_width=0.4, head_height=1.55, arm=0.6, hand=0.19, foot=0.26,
              stoop=0.08, arm_spread=0.3, face=FACE)
SKIN, BLUSH, HAIR = "cf9468", "c07a58", "4a2c20"
JACKET, SHORTS, WHITE, CARD, CARD_DARK, STRING = "f07e2e", "2c5a66", "f4efe2", "c89b6a", "a87848", "f0e2c4"
REST = pose(brows=(0.7, -12, 0), lids=(0.1, 0, 0), mouth=(0, 0.6, 0), back=(8, 0, 0), head=(-8, 0, 0), hand=(-0.03, 0.3, -0.32),
            grip=(40, 0, 0.9),
            shift=(0, 0, -0.06))


def make():
    figure = Figure("Courier", BUILD)
    for part in (_head, _clothes, _parcels):
        part(figure)
    figure.hands(SKIN)
    return figure, townsfolk.clips(BUILD, REST, _idle())


def _head(figure):
    head = townsfolk.head(figure, SKIN, BLUSH, HAIR, nose=(0.022, 0.04, 0.026), brow_size=0.013)
    townsfolk.hair(head, FACE, HAIR, tilt=50)
    cap = figure.on("Hat").at((0, -0.005, -0.02), (-16, 0, 0))
    cap.lathe(stripes(WHITE, JACKET, JACKET, JACKET), [(0, 0.148), (0.03, 0.146), (0.08, 0.12), (0.115, 0.065), (0.125, 0)], 12)
    cap.at((0, 0.14, 0.012), (-14, 0, 0)).ball(SHORTS, (0, 0.02, 0), (0.11, 0.1, 0.012))
    for side in cap.both():
        for back, high in ((0.04, 0.2), (0.11, 0.16), (0.15, 0.09)):
            side.tube(WHITE, [((0.14, 0.02, 0.03), 0.012), ((0.18, 0.01 - back / 2, high * 0.65), (0.014, 0.03)), ((0.22, -back, high), 0)],
                      sides=5)


def _clothes(figure):
    rows = [(0.84, 0.15, 0.11, 0), (0.95, 0.18, 0.14, 0), (0.96, 0.19, 0.15, 0), (1.12, 0.175, 0.14, 0.015), (1.17, 0.175, 0.14, 0.02),
            (1.3, 0.185, 0.135, 0.03), (1.41, 0.17, 0.11, 0.04), (1.465, 0.06, 0.055, 0.04)]
    figure.trunk(stripes(SHORTS, JACKET, JACKET, WHITE, JACKET, JACKET, JACKET), rows)
    figure.tube(SHORTS, [((0, 0.04, 1.44), 0.075), ((0, 0.045, 1.49), 0.08)], CHEST)
    for side in figure.both():
        strap = ((0.16, -0.08, 1.05), (0.14, 0.11, 1.14), (0.11, 0.15, 1.31), (0.11, 0.06, 1.45), (0.1, -0.14, 1.42))
        side.tube(SHORTS, [(point, 0.02, figure.back_weights(point[2])) for point in strap], sides=4)
    figure.arms(stripes(JACKET, *[SKIN] * 4), (0.052, 0.038, 0.032), shoulders=JACKET)
    figure.cuffs(JACKET, "UpperArm", 0, 0.55, 0.056)
    figure.cuff(SHORTS, "BipLForearm", 0.78, 0.92, 0.04)
    figure.on("BipLHand").ball(WHITE, (-0.03, 0, 0.05), (0.02, 0.042, 0.042))
    figure.legs(SKIN, (0.06, 0.044, 0.034))
    figure.cuffs(SHORTS, "Thigh", 0, 0.6, 0.085)
    figure.cuffs(WHITE, "Calf", 0.4, 1.02, 0.044)
    figure.cuffs(JACKET, "Calf", 0.44, 0.52, 0.047)
    figure.shoes(JACKET, WHITE, 0.066)


def _parcels(figure):
    stack = figure.on(CHEST).at((0, -0.33, 0.14))
    for colour, height, size, turn in ((CARD, -0.25, (0.5, 0.38, 0.44), 0), (CARD_DARK, 0.1, (0.58, 0.34, 0.26), 8),
                                       ("6fa8c8", 0.35, (0.34, 0.3, 0.24), -14),
                                       (CARD, 0.54, (0.46, 0.26, 0.14), 12), ("f58fc6", 0.69, (0.16, 0.16, 0.16), 35)):
        parcel = stack.at((turn * 0.002, 0, height), (0, turn, 0))
        x, y, z = size
        parcel.box(colour, (0, 0, 0), size)
        parcel.box(STRING, (0, 0, 0), (0.022, y + 0.01, z + 0.01))
        parcel.box(STRING, (0, 0, 0), (x + 0.012, 0.022, z + 0.012))
        parcel.patch(WHITE, (x * 0.28, y / 2 + 0.004, 0), x * 0.25, z * 0.4)


def _idle():
    """Jogs on the spot, looks at his watch, and doesn't like it."""
    checking = pose(REST, handL=(-0.15, 0.55, -0.08), gripL=(0, 80, 0.9), head=(16, 10, 0), eyes=(6, -14, 0), elbows=0.4,
                    mouth=(0, -0.3, 0))
    late = pose(checking, **STARTLED, head=(-8, 0, 0), eyes=(0, 0, 0), hat=(0.08, -8, 0))

    def knees(now, second, _):
        share = second * 2 % 1 * 2
        now["footL" if share < 1 else "footR"] += Vector((0.06, 0.26, 30)) * (4 * (share % 1) * (1 - share % 1))

    return act((0, 1.6, REST), (2, 3, checking), (3.2, 3.7, late), (4.2, 5, REST), loops=True, StartAnimation=0.1, EndAnimation=4.2,
               waves=[knees, wave(20, phase=0.75, shift=(0, 0, 0.018)), wave(10, back=(0, 5, 2))])
