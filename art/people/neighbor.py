"""The neighbour: a heron of a man in oilskins, with a boiler on his back and one foot stuck in a bucket."""
from mathutils import Vector

from . import body_clips
from .body_clips import Gait
from .figure import Figure
from .posing import keyed, pose
from .skeleton import SIDES, Build

BUILD = Build(hip_height=1.1, hip_width=0.26, shoulder_height=1.72, shoulder_width=0.42, head_height=1.82,
              arm=0.8, hand=0.27, foot=0.3, stoop=0.2, arm_spread=0.3)
WALK = Gait(seconds=1.2, speed=1.5, planted=0.55, lift=0.36, crouch=0.11, bounce=0.04, lean=10, waddle=3,
            swing=0.1, hand=(0.16, 0.42, -0.36), grip=(65, 80, 0.15))
RUN = Gait(seconds=0.7, speed=4.5, planted=0.32, lift=0.55, crouch=0.13, bounce=0.05, lean=24, waddle=3,
           swing=0.16, hand=(0.22, 0.72, 0.22), grip=(10, 80, 0.3))

OILSKIN, OILSKIN_DARK, WADERS, RUBBER = "e8ae2c", "b97d1e", "35636a", "26383f"
SKIN, NOSE, HAIR, INK, LENS = "e6b595", "dc8f78", "f0ece2", "241c28", "fff6cf"
COPPER, BRASS, TIN, TIN_DARK, DANGER = "b9683c", "d9b25a", "b4bfc8", "76828f", "d8322c"
HEAD, CHEST = "BipHead", "BipSpine4"


def make():
    figure = Figure("Neighbor", BUILD)
    for part in (_coat, _legs, _head, _hat, _boiler):
        part(figure)
    figure.hands(SKIN)
    return figure, body_clips.clips(BUILD, WALK, RUN, _idle())


def _idle():
    """He rubs his hands and peers about."""
    lurking = pose(back=(6, 0, 0), hand=(-0.08, 0.42, -0.36), grip=(35, 45, 0.3))
    left = pose(lurking, shift=(-0.04, 0, -0.04), back=(14, 18, -5), head=(-12, 48, -12), gripL=(50, 60, 0.6))
    right = pose(lurking, shift=(0.04, 0, -0.04), back=(14, -18, 5), head=(-12, -48, 12), gripR=(50, 60, 0.6))
    return body_clips.breathing(keyed((0, lurking), (0.15, lurking), (0.24, left), (0.46, left), (0.56, right),
                                      (0.82, right), (1, lurking)))


def _coat(figure):
    figure.trunk(OILSKIN, [(0.94, 0.3, 0.27, -0.03), (1.1, 0.26, 0.235, 0), (1.27, 0.2, 0.19, 0.02), (1.45, 0.18, 0.16, 0.04),
                           (1.62, 0.2, 0.16, 0.07), (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)])
    figure.trunk(OILSKIN_DARK, [(0.91, 0.315, 0.285, -0.035), (0.97, 0.305, 0.275, -0.025)])
    figure.trunk(RUBBER, [(1.24, 0.22, 0.21, 0.017), (1.31, 0.205, 0.195, 0.025)])
    figure.tube(OILSKIN_DARK, [((0, 0.09, 1.71), 0.11), ((0, 0.11, 1.8), 0.15)], CHEST)
    figure.hoop(BRASS, (0, 0.228, 1.275), 0.04, 0.012, figure.back_weights(1.275), steps=6)
    for height, ahead in ((1.08, 0.24), (1.42, 0.205), (1.54, 0.22), (1.65, 0.225)):
        figure.ball(RUBBER, (0, ahead, height), 0.022, figure.back_weights(height), 6)
    for side in SIDES:
        figure.limb(OILSKIN, f"Bip{side}UpperArm", f"Bip{side}Forearm", (0.07, 0.048, 0.055))
        figure.cuff(OILSKIN_DARK, f"Bip{side}Forearm", 0.78, 0.98, 0.07)


def _legs(figure):
    for side in SIDES:
        figure.limb(WADERS, f"Bip{side}Thigh", f"Bip{side}Calf", (0.085, 0.052, 0.042))
    figure.cuff(RUBBER, "BipLCalf", 0.45, 1.02, 0.068)
    figure.cuff(OILSKIN_DARK, "BipLCalf", 0.4, 0.5, 0.085)
    figure.shoe(RUBBER, OILSKIN_DARK, "L", 0.08)
    x, foot = figure.joint("BipRFoot").x + 0.02, "BipRFoot"
    figure.tube(TIN, [((x, 0.02, z), radius) for z, radius in ((0, 0.125), (0.02, 0.128), (0.28, 0.17), (0.29, 0.17))], foot, 12)
    for z, radius in ((0.08, 0.143), (0.275, 0.182)):
        figure.tube(TIN_DARK, [((x, 0.02, z), radius), ((x, 0.02, z + 0.025), radius + 0.003)], foot, 12)
    handle = ((-0.18, 0.02, 0.27), (-0.14, 0.15, 0.21), (0, 0.22, 0.17), (0.14, 0.15, 0.21), (0.18, 0.02, 0.27))
    figure.tube(RUBBER, [((x + dx, y, z), 0.01) for dx, y, z in handle], foot, 4)


def _head(figure):
    at = figure.joint(HEAD)

    def part(colour, rings, sides):
        figure.tube(colour, [(at + Vector(centre), radius) for centre, radius in rings], HEAD, sides)

    figure.tube(SKIN, [((0, 0.09, 1.72), 0.05, CHEST), ((0, 0.16, 1.8), 0.042, "BipNeck"), (at + Vector((0, 0, 0.08)), 0.05, HEAD)],
                sides=8)
    part(SKIN, [((0, 0.11, -0.1), 0.025), ((0, 0.085, -0.07), (0.055, 0.06)), ((0, 0.05, 0), (0.09, 0.095)),
                ((0, 0.035, 0.09), (0.118, 0.118)), ((0, 0.03, 0.18), 0.12), ((0, 0.03, 0.26), 0.09)], 12)
    # The nose is a tap, and has a drop on it.
    part(NOSE, [((0, 0.12, 0.11), 0.03), ((0, 0.22, 0.105), 0.034), ((0, 0.3, 0.085), 0.04), ((0, 0.335, 0.04), 0.04),
                ((0, 0.335, 0.005), 0.026)], 8)
    figure.ball("a8dcec", at + Vector((0, 0.335, -0.022)), (0.013, 0.013, 0.022), HEAD, 6)
    part(INK, [((-0.058, 0.122, -0.025), 0.006), ((-0.03, 0.143, 0), 0.008), ((0.03, 0.143, 0), 0.008), ((0.058, 0.122, -0.025), 0.006)], 4)
    for out, lens in ((-1, 0.046), (1, 0.06)):
        eye = at + Vector((out * 0.066, 0.148, 0.145))
        figure.ball(LENS, eye, (lens, 0.022, lens), HEAD)
        figure.hoop(COPPER, eye + Vector((0, 0.006, 0)), lens, 0.01, HEAD)
        figure.ball(INK, eye + Vector((-out * 0.008, 0.02, -0.004)), (0.015, 0.008, 0.015), HEAD, 6)
        part(HAIR, [((out * 0.015, 0.175, 0.178), 0.012), ((out * 0.08, 0.17, 0.16 + lens), 0.022),
                    ((out * 0.17, 0.15, 0.19 + lens), 0.004)], 5)
        figure.ball(NOSE, at + Vector((out * 0.13, 0.03, 0.11)), (0.03, 0.02, 0.048), HEAD, 6)
        for drop in (0.12, 0.05, -0.02):
            part(HAIR, [((out * 0.06, -0.02, 0.12), 0.04), ((out * 0.14, -0.04, 0.06 + drop / 2), 0.034),
                        ((out * 0.24, -0.05, drop), 0.004)], 5)


def _hat(figure):
    at = figure.joint(HEAD)
    brim = [((0, -0.035, 0.195), (0.22, 0.26)), ((0, -0.04, 0.21), (0.22, 0.26)), ((0, 0, 0.275), (0.13, 0.14))]
    crown = [((0, 0.005, 0.24), 0.135), ((0, 0, 0.31), 0.122), ((0, -0.015, 0.37), 0.085), ((0, -0.025, 0.39), 0.03)]
    tipped_back = Vector((0, -0.33, 1)).normalized()
    for colour, rings in ((OILSKIN_DARK, brim), (OILSKIN, crown)):
        figure.tube(colour, [(at + Vector(centre), radius) for centre, radius in rings], HEAD, 12, tipped_back)


def _boiler(figure):
    behind = -0.25
    tank = ((1.26, 0.06), (1.3, 0.14), (1.37, 0.165), (1.68, 0.165), (1.76, 0.13), (1.8, 0.05))
    figure.tube(COPPER, [((0, behind, z), radius) for z, radius in tank], CHEST, 12)
    for z in (1.38, 1.64):
        figure.tube(BRASS, [((0, behind, z), 0.174), ((0, behind, z + 0.035), 0.174)], CHEST, 12)
    flue = ((-0.06, 1.74, 0.035), (-0.1, 1.88, 0.035), (-0.24, 1.93, 0.035), (-0.29, 2.02, 0.035), (-0.29, 2.12, 0.04), (-0.3, 2.2, 0.085))
    figure.tube(TIN_DARK, [((x, behind, z), radius) for x, z, radius in flue], CHEST, 8)
    valve = Vector((0, behind - 0.21, 1.53))
    figure.hoop(DANGER, valve, 0.1, 0.018, CHEST)
    for spoke in (Vector((0.1, 0, 0)), Vector((0, 0, 0.1)), Vector((0, 0.05, 0))):
        figure.tube(DANGER, [(valve - spoke, 0.014), (valve + spoke, 0.014)], CHEST, 4)
    figure.tube(BRASS, [((0.08, behind, 1.74), 0.016), ((0.2, behind, 1.86), 0.016)], CHEST, 5)
    figure.ball(DANGER, (0.23, behind, 1.9), (0.06, 0.06, 0.075), CHEST)
