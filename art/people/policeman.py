"""The policeman: a pear on short legs, with a moustache that shows his mood and a lamp on his helmet."""
from mathutils import Vector

from . import face, policeman_clips, props
from .figure import CHEST, HEAD, Figure
from .shape import stripes
from .skeleton import SIDES, Build, Face

FACE = Face(skull=((-0.085, 0.08, 0.08, 0.05), (-0.05, 0.145, 0.14, 0.045), (0.03, 0.182, 0.168, 0.035), (0.11, 0.178, 0.165, 0.03),
                   (0.2, 0.155, 0.148, 0.025), (0.28, 0.115, 0.11, 0.02), (0.315, 0.04, 0.04, 0.02)),
            eye=(0.058, 0.15, 0.17), eye_radii=(0.041, 0.041), brow=(0.066, 0.178, 0.226), mouth=(0.005, 0.068), crown=0.27)
BUILD = Build(hip_height=0.66, hip_width=0.34, shoulder_height=1.32, shoulder_width=0.6, head_height=1.42,
              arm=0.56, hand=0.21, foot=0.27, arm_spread=0.55, face=FACE, gauge=("Hat", (0, -0.02, 1.96)))
# Rows of (height, half width, half depth, ahead): whatever he wears has to go round this.
BELLY = [(0.56, 0.37, 0.33, 0.03), (0.68, 0.41, 0.38, 0.04), (0.84, 0.42, 0.4, 0.05), (1.02, 0.38, 0.35, 0.04),
         (1.2, 0.31, 0.26, 0.02), (1.32, 0.24, 0.19, 0), (1.38, 0.12, 0.11, 0)]

TUNIC, TROUSERS, LEATHER, BRASS, GLOVE = "3d58a8", "2a3568", "221f2e", "efc356", "f2eee4"
SKIN, ROSY, GINGER, LAMP = "eebb98", "e5927e", "c8702c", "8fdcff"


def make():
    return dressed("Policeman", _uniform, trousers, helmet, lamp), policeman_clips.clips(BUILD)


def dressed(name, *parts, hands=GLOVE):
    """His head, his hands and his props, in any clothes."""
    figure = Figure(name, BUILD)
    for part in (_head, *parts, props.for_policeman):
        part(figure)
    figure.hands(hands)
    return figure


def _head(figure):
    head = figure.on(HEAD)
    figure.neck(SKIN, 0.09)
    face.head(head, FACE, SKIN, SKIN)
    face.brows(head, GINGER, 0.105, 0.019)
    face.ears(head, ROSY, (0.18, 0.02, 0.12), 0.043)
    head.ball(ROSY, (0, 0.208, 0.115), (0.048, 0.048, 0.042))
    whisker = ((0, 0.2, 0.075, 0.018, 0), (0.065, 0.198, 0.062, 0.036, 0.2), (0.145, 0.175, 0.05, 0.03, 0.8), (0.215, 0.15, 0.08, 0.016, 1),
               (0.228, 0.15, 0.13, 0, 1))
    for side, out in SIDES.items():
        rings = [(Vector((out * x, y, z)), radius, {HEAD: 1 - loose, "Lip" + side: loose}) for x, y, z, radius, loose in whisker]
        head.tube(GINGER, rings, sides=6)


def _uniform(figure):
    figure.trunk(TUNIC, BELLY, sides=16)
    figure.trunk(LEATHER, [(0.76, 0.43, 0.405, 0.045), (0.86, 0.432, 0.412, 0.05)], sides=16)
    figure.back(0.81).hoop(BRASS, (0, 0.465, 0.81), 0.06, 0.018, steps=8)
    buttons(figure, BRASS)
    for side in figure.both():
        side.ball(BRASS, (0.27, 0, 1.385), (0.105, 0.07, 0.028), CHEST, 6)
    figure.tube(LEATHER, [((-0.44, 0.12, 0.86), 0.02), ((-0.47, 0.08, 0.7), 0.024), ((-0.51, 0.02, 0.44), 0.038)], "BipRoot", 6)
    figure.arms(TUNIC, (0.1, 0.075, 0.06))
    figure.cuffs(GLOVE, "Forearm", 0.78, 1, 0.074)


def buttons(figure, colour):
    for height, ahead, lean in ((0.96, 0.397, -16), (1.08, 0.345, -28), (1.2, 0.268, -34)):
        for side in figure.back(height).both():
            side.at((0.09, ahead, height), (lean, -10, 0)).stud(colour, (0, 0, 0), 0.027, height=0.7)


def trousers(figure, colour=TROUSERS, shoes=LEATHER):
    figure.legs(colour, (0.14, 0.085, 0.065))
    figure.shoes(shoes, colour, 0.085)


def hat(figure):
    return figure.on("Hat").at((0, 0.02, -0.015), (-9, 0, 0))


def helmet(figure, colour=TROUSERS):
    hat(figure).lathe(colour, ((-0.008, 0.205), (0.005, 0.205), (0.035, 0.158), (0.135, 0.145), (0.22, 0.108), (0.26, 0.05)), 14)
    hat(figure).at((0, 0.148, 0.115), (-8, 0, 0), (1, 1, 1.2)).stud(BRASS, (0, 0, 0), 0.05, height=0.3)


def lamp(figure):
    hat(figure).lathe(BRASS, [(0.245, 0.068), (0.285, 0.06)], 8)
    beacon(figure)


def beacon(figure):
    figure.on("Gauge").at(angles=(-9, 0, 0)).lathe(stripes(LAMP, BRASS, BRASS), [(-0.005, 0.044), (0.08, 0.07), (0.082, 0.088), (0.125, 0)],
                                                   6)
