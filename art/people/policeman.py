"""The policeman: a pear on short legs, most of his face under a helmet with a lamp on top."""
from mathutils import Vector

from . import body_clips
from .body_clips import Gait
from .figure import Figure
from .posing import keyed, pose
from .skeleton import SIDES, Build

BUILD = Build(hip_height=0.66, hip_width=0.34, shoulder_height=1.32, shoulder_width=0.6, head_height=1.38,
              arm=0.56, hand=0.21, foot=0.27, arm_spread=0.55)
WALK = Gait(seconds=0.8, speed=1.2, planted=0.52, lift=0.22, crouch=0.09, bounce=0.04, lean=-5, waddle=5,
            swing=0.4, hand=(0.52, 0.05, -0.78), grip=(0, 10, 0.9))
RUN = Gait(seconds=0.5, speed=3.5, planted=0.32, lift=0.42, crouch=0.12, bounce=0.07, lean=10, waddle=5,
           swing=0.35, hand=(0.48, 0.25, -0.45), grip=(0, 0, 1))

TUNIC, TROUSERS, LEATHER, BRASS, GLOVE = "3d58a8", "2a3568", "221f2e", "efc356", "f2eee4"
SKIN, ROSY, GINGER, LAMP = "eebb98", "e5927e", "c8702c", "8fdcff"
HEAD = "BipHead"


def make():
    figure = Figure("Policeman", BUILD)
    for part in (_uniform, _head, _helmet):
        part(figure)
    figure.hands(GLOVE)
    return figure, body_clips.clips(BUILD, WALK, RUN, _idle())


def _idle():
    """Hands behind his back, he looks up and down the street and bobs at the knees."""
    easy = pose(back=(-6, 0, 0), hand=(0.2, -0.55, -0.68), grip=(20, 60, 0.5))
    left, right = pose(easy, head=(0, 40, 0), back=(-6, 10, 0)), pose(easy, head=(0, -40, 0), back=(-6, -10, 0))
    bobbed = pose(easy, shift=(0, 0, -0.22), head=(-8, 0, 0))
    return body_clips.breathing(keyed((0, easy), (0.12, left), (0.28, left), (0.42, right), (0.58, right), (0.7, easy),
                                      (0.78, bobbed), (0.86, easy), (1, easy)))


def _uniform(figure):
    figure.trunk(TUNIC, [(0.56, 0.37, 0.33, 0.03), (0.68, 0.41, 0.38, 0.04), (0.84, 0.42, 0.4, 0.05), (1.02, 0.38, 0.35, 0.04),
                         (1.2, 0.31, 0.26, 0.02), (1.32, 0.24, 0.19, 0), (1.38, 0.12, 0.11, 0)], sides=16)
    figure.trunk(LEATHER, [(0.76, 0.43, 0.405, 0.045), (0.86, 0.432, 0.412, 0.05)], sides=16)
    figure.hoop(BRASS, (0, 0.465, 0.81), 0.06, 0.018, figure.back_weights(0.81), steps=8)
    for out in SIDES.values():
        for height, ahead in ((0.96, 0.4), (1.08, 0.345), (1.2, 0.275)):
            figure.ball(BRASS, (out * 0.09, ahead, height), 0.026, figure.back_weights(height), 6)
        figure.ball(BRASS, (out * 0.27, 0, 1.345), (0.1, 0.065, 0.028), "BipSpine4")
    figure.tube(LEATHER, [((-0.44, 0.12, 0.86), 0.02), ((-0.47, 0.08, 0.7), 0.024), ((-0.51, 0.02, 0.44), 0.038)], "BipRoot", 6)
    for side in SIDES:
        figure.limb(TUNIC, f"Bip{side}UpperArm", f"Bip{side}Forearm", (0.1, 0.075, 0.06))
        figure.cuff(GLOVE, f"Bip{side}Forearm", 0.78, 1, 0.074)
        figure.limb(TROUSERS, f"Bip{side}Thigh", f"Bip{side}Calf", (0.14, 0.085, 0.065))
        figure.shoe(LEATHER, TROUSERS, side, 0.085)


def _head(figure):
    at = figure.joint(HEAD)
    figure.ball(SKIN, at + Vector((0, 0.03, 0.09)), (0.175, 0.165, 0.17), HEAD, 12)
    figure.ball(ROSY, at + Vector((0, 0.205, 0.11)), (0.048, 0.048, 0.042), HEAD)
    for out in SIDES.values():
        figure.ball(GLOVE, at + Vector((out * 0.058, 0.17, 0.16)), (0.03, 0.018, 0.028), HEAD)
        figure.ball(LEATHER, at + Vector((out * 0.055, 0.186, 0.158)), 0.012, HEAD, 6)
        figure.ball(ROSY, at + Vector((out * 0.175, 0.02, 0.11)), (0.028, 0.022, 0.04), HEAD, 6)
        whisker = ((0, 0.2, 0.07, 0.02), (0.07, 0.195, 0.045, 0.045), (0.15, 0.17, 0.035, 0.035), (0.22, 0.15, 0.07, 0.018),
                   (0.23, 0.15, 0.12, 0.004))
        figure.tube(GINGER, [(at + Vector((out * x, y, z)), radius) for x, y, z, radius in whisker], HEAD, 6)


def _helmet(figure):
    at = figure.joint(HEAD) + Vector((0, 0.025, 0))
    shell = ((0.185, 0.22), (0.2, 0.22), (0.23, 0.168), (0.34, 0.155), (0.43, 0.115), (0.47, 0.05))
    figure.tube(TROUSERS, [(at + Vector((0, 0, z)), radius) for z, radius in shell], HEAD, 14)
    figure.ball(BRASS, at + Vector((0, 0.155, 0.32)), (0.052, 0.018, 0.062), HEAD, 6)
    figure.tube(BRASS, [(at + Vector((0, 0, z)), 0.058) for z in (0.46, 0.495)], HEAD, 8)
    figure.ball(LAMP, at + Vector((0, 0, 0.53)), (0.052, 0.052, 0.07), HEAD)
