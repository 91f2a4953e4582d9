"""The neighbour: a heron of a man in oilskins, with a boiler on his back and one foot stuck in a bucket."""
from mathutils import Vector

from . import face, neighbor_clips, props
from .figure import CHEST, HEAD, Figure
from .shape import stripes
from .skeleton import Build, Face

FACE = Face(skull=((-0.125, 0.025, 0.025, 0.11), (-0.09, 0.062, 0.062, 0.088), (-0.02, 0.095, 0.095, 0.055), (0.09, 0.118, 0.118, 0.035),
                   (0.18, 0.12, 0.12, 0.03), (0.26, 0.095, 0.095, 0.03), (0.3, 0.04, 0.04, 0.03)),
            eye=(0.062, 0.122, 0.145), eye_radii=(0.045, 0.055), brow=(0.072, 0.172, 0.212), mouth=(-0.025, 0.064), crown=0.26)
BUILD = Build(hip_height=1.1, hip_width=0.26, shoulder_height=1.72, shoulder_width=0.42, head_height=1.82,
              arm=0.8, hand=0.27, foot=0.3, stoop=0.2, arm_spread=0.3, face=FACE, gauge=(CHEST, (0.2, -0.25, 1.85)))

OILSKIN, OILSKIN_DARK, WADERS, RUBBER = "e8ae2c", "b97d1e", "35636a", "26383f"
SKIN, NOSE, LID, HAIR, LENS = "e6b595", "dc8f78", "d9a08c", "f0ece2", "fff6cf"
COPPER, BRASS, TIN, TIN_DARK, DANGER = "b9683c", "d9b25a", "b4bfc8", "76828f", "d8322c"


def make():
    return dressed("Neighbor", _coat, _legs, bucket, _hat, _boiler, whiskers), neighbor_clips.clips(BUILD)


def dressed(name, *parts, hands=SKIN):
    """His head, his hands and his props, in any clothes."""
    figure = Figure(name, BUILD)
    for part in (_head, *parts, props.for_neighbor):
        part(figure)
    figure.hands(hands)
    return figure


def _head(figure):
    head = figure.on(HEAD)
    figure.neck(SKIN, 0.043)
    face.head(head, FACE, SKIN, LID, white=LENS)
    face.brows(head, HAIR, 0.15, 0.023)
    face.ears(head, NOSE, (0.13, 0.03, 0.11), 0.048)
    # The nose is a tap, and has a drop on it.
    head.pipe(NOSE, [(0, 0.12, 0.1, 0.028), (0, 0.22, 0.105, 0.032), (0, 0.3, 0.095, 0.038), (0, 0.335, 0.06, 0.038),
                     (0, 0.335, 0.03, 0.025)], 7)
    head.at((0, 0.335, 0)).lathe("a8dcec", [(-0.012, 0), (0, 0.013), (0.035, 0)], 5)
    for out, radius in zip((-1, 1), FACE.eye_radii):
        head.at((out * 0.064, 0.142, 0.145), (0, -out * 14, 0)).hoop(COPPER, (0, 0, 0), radius + 0.01, 0.009, steps=12, sides=3)


def whiskers(figure):
    for side in figure.on(HEAD).both():
        for drop in (0.12, 0.05, -0.02):
            side.pipe(HAIR, [(0.06, -0.02, 0.12, 0.04), (0.14, -0.04, 0.06 + drop / 2, 0.034), (0.24, -0.05, drop, 0)], 5)


def _coat(figure):
    rows = [(0.91, 0.315, 0.285, -0.035), (0.97, 0.3, 0.272, -0.025), (1.1, 0.26, 0.235, 0), (1.24, 0.215, 0.205, 0.017),
            (1.31, 0.2, 0.19, 0.025), (1.45, 0.18, 0.16, 0.04), (1.62, 0.2, 0.16, 0.07), (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(stripes(OILSKIN_DARK, OILSKIN, OILSKIN, RUBBER, *[OILSKIN] * 4), rows)
    figure.tube(OILSKIN_DARK, [((0, 0.08, 1.71), 0.11), ((0, 0.08, 1.78), 0.14)], CHEST)
    figure.back(1.275).hoop(BRASS, (0, 0.222, 1.275), 0.04, 0.012, steps=6, sides=3)
    for height, ahead in ((1.08, 0.236), (1.42, 0.202), (1.54, 0.215), (1.65, 0.224)):
        figure.back(height).stud(RUBBER, (0, ahead, height), 0.023)
    figure.arms(OILSKIN, (0.07, 0.048, 0.055))
    figure.cuffs(OILSKIN_DARK, "Forearm", 0.78, 0.98, 0.07)


def _legs(figure):
    figure.legs(WADERS, (0.085, 0.052, 0.042))
    figure.cuff(RUBBER, "BipLCalf", 0.45, 1.02, 0.068)
    figure.cuff(OILSKIN_DARK, "BipLCalf", 0.4, 0.5, 0.085)
    figure.shoe(RUBBER, OILSKIN_DARK, "L", 0.08)


def foot(figure):
    """A view from the ground under the right foot. Whatever he wears, it is stuck in something."""
    return figure.on("BipRFoot").at((0.02, 0.02, -BUILD.ankle_height))


def bucket(figure, paint=TIN, band=TIN_DARK, inside=RUBBER):
    rows = [(0, 0.125), (0.08, 0.139), (0.105, 0.143), (0.27, 0.168), (0.275, 0.183), (0.3, 0.183), (0.24, 0)]
    foot(figure).lathe(stripes(paint, band, paint, band, band, inside), rows, 11)
    handle = ((-0.18, 0, 0.27), (-0.14, 0.13, 0.21), (0, 0.2, 0.17), (0.14, 0.13, 0.21), (0.18, 0, 0.27))
    foot(figure).pipe(RUBBER, [(*point, 0.011) for point in handle], 3)


def _hat(figure):
    rows = [(-0.03, (0.22, 0.25), -0.03), (-0.015, (0.22, 0.25), -0.03), (0.035, 0.135), (0.085, 0.122), (0.14, 0.085), (0.16, 0)]
    figure.on("Hat").at((0, 0.005, 0), (-20, 0, 0)).lathe(stripes(OILSKIN_DARK, OILSKIN_DARK, OILSKIN, OILSKIN, OILSKIN), rows, 12)


def _boiler(figure):
    boiler = figure.on(CHEST).at(Vector((0, -0.25, 0)) - figure.joint(CHEST))
    tank = ((1.26, 0.06), (1.3, 0.14), (1.37, 0.17), (1.41, 0.17), (1.64, 0.17), (1.68, 0.17), (1.76, 0.13), (1.8, 0.05))
    boiler.lathe(stripes(COPPER, COPPER, BRASS, COPPER, BRASS, COPPER, COPPER), tank, 11)
    flue = ((-0.06, 1.74, 0.035), (-0.1, 1.88, 0.035), (-0.24, 1.93, 0.035), (-0.29, 2.02, 0.035), (-0.29, 2.12, 0.04), (-0.3, 2.2, 0.085))
    boiler.pipe(TIN_DARK, [(x, 0, z, radius) for x, z, radius in flue], 7)
    valve = Vector((0, -0.21, 1.53))
    boiler.hoop(DANGER, valve, 0.1, 0.02, sides=3)
    for spoke in (Vector((0.1, 0, 0)), Vector((0, 0, 0.1)), Vector((0, 0.05, 0))):
        boiler.tube(DANGER, [(valve - spoke, 0.014), (valve + spoke, 0.014)], sides=3)
    boiler.pipe(BRASS, [(0.08, 0, 1.74, 0.016), (0.21, 0, 1.87, 0.016)], 5)
    figure.on("Gauge").ball(DANGER, (0.04, 0, 0.05), (0.065, 0.065, 0.078))
