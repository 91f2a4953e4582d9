"""Peter, the farmer: as long as a beanpole, and so calm that a bird has nested on him."""
from . import townsfolk
from .acting import act, breath, wave
from .figure import Figure
from .posing import pose
from .shape import gores, stripes
from .skeleton import Build

FACE = townsfolk.oval(0.125, 0.42, eye=0.036, chin=1.08)
BUILD = Build(hip_height=1.1, hip_width=0.22, shoulder_height=1.72, shoulder_width=0.42, head_height=1.87,
              arm=0.76, hand=0.24, foot=0.29, stoop=0.05, arm_spread=0.25, face=FACE)
SKIN, BLUSH, HAIR = "e0a47c", "d6806a", "a8602c"
DENIM, PATCH, BOOT, STRAW, STRAW_DARK, BRASS = "4470a8", "d8a04a", "3d6a44", "ecd07a", "cfa850", "d9b25a"
CHECKS = ("f0e2c4", "d9824e", "a8482e")
REST = pose(brows=(0.3, -8, 0), lids=(0.45, 0, 0), mouth=(0, 0.55, 0.3), back=(-5, 0, 0), head=(5, 0, 0), hand=(-0.04, 0.27, -0.26),
            grip=(50, 0, 0.8), elbows=0.2)


def make():
    figure = Figure("Peter", BUILD)
    for part in (_head, _hat, _clothes):
        part(figure)
    figure.hands(SKIN)
    return figure, townsfolk.clips(BUILD, REST, _idle())


def _checked(band, step):
    return CHECKS[band % 2 + step % 2]


def _head(figure):
    head = townsfolk.head(figure, SKIN, BLUSH, HAIR, nose=(0.03, 0.05, 0.042), brow_size=0.016)
    townsfolk.hair(head, FACE, HAIR, tilt=48)
    beard = figure.on("Jaw", "BipHead")
    for turn in range(-75, 76, 25):
        beard.at((0, 0.02, -0.05 + abs(turn) * 0.0006),
                 (0, turn, 0)).pipe(HAIR, [(0, 0.07, 0.03, 0.025), (0, 0.105, -0.015, 0.034), (0, 0.125, -0.1, 0)], 5)
    figure.on("LipR").pipe(stripes("a8b858", STRAW, STRAW), [(-0.02, -0.01, 0, 0.004), (0.12, 0.09, 0.02, 0.004), (0.16, 0.11, 0.01, 0.015),
                                                            (0.22, 0.13, -0.03, 0)], 5)


def _hat(figure):
    hat = figure.on("Hat").at((0, 0, -0.005), (-12, 0, 3))
    hat.lathe(gores(STRAW, STRAW_DARK), [(-0.005, 0.12), (-0.02, 0.33), (-0.008, 0.33), (0.02, 0.13)], 22)
    hat.lathe(stripes(BOOT, STRAW, STRAW), [(0, 0.138), (0.055, 0.13), (0.14, 0.115), (0.15, 0)], 12)
    nest = hat.at((0.2, 0.09, 0.03), (0, -20, 0))
    nest.at(angles=(90, 0, 0)).hoop("7a5230", (0, 0, 0), 0.06, 0.026, steps=8)
    bird(nest.at((0, 0, 0.04)), "6fb4e8")


def bird(shape, colour):
    shape.ball(colour, (0, 0, 0), (0.048, 0.06, 0.045))
    shape.ball(colour, (0, 0.035, 0.058), 0.036)
    shape.pipe("f2a53d", [(0, 0.06, 0.055, 0.013), (0, 0.105, 0.05, 0)], 4)
    shape.tube(colour, [((0, -0.04, 0.01), 0.015), ((0, -0.11, 0.06), (0.03, 0.006))], sides=4)
    for side in shape.both():
        side.at((0.018, 0.063, 0.069), (0, -30, 0)).stud("241c28", (0, 0, 0), 0.007, sides=5)


def _clothes(figure):
    figure.trunk(_checked, [(1.25, 0.165, 0.135, 0), (1.34, 0.165, 0.135, 0.005), (1.43, 0.17, 0.135, 0.01), (1.52, 0.175, 0.135, 0.015),
                            (1.61, 0.185, 0.13, 0.02), (1.7, 0.18, 0.11, 0.025), (1.755, 0.06, 0.055, 0.025)], 16)
    figure.trunk(DENIM, [(1, 0.15, 0.11, 0), (1.08, 0.205, 0.16, 0), (1.22, 0.195, 0.16, 0), (1.34, 0.18, 0.15, 0.005)])
    figure.trunk(DENIM, [(1.32, 0.13, 0.07, 0.09), (1.55, 0.115, 0.065, 0.098)], 10)
    figure.back(1.44).box(PATCH, (0, 0.162, 1.43), (0.1, 0.014, 0.085))
    carrot = figure.back(1.44).at((0.015, 0.172, 1.46), (0, 0, 12))
    carrot.lathe("f08a2a", [(-0.03, 0.01), (0.05, 0.02), (0.06, 0)], 6)
    for leaf in carrot.around(3):
        leaf.pipe("6fb04e", [(0, 0, 0.05, 0.004), (0.015, 0, 0.09, 0.011), (0.035, 0, 0.13, 0)], 4)
    for side in figure.both():
        braces = ((0.085, 0.145, 1.53), (0.1, 0.125, 1.68), (0.1, 0.025, 1.745), (0.09, -0.09, 1.68), (0.05, -0.14, 1.33))
        side.tube(DENIM, [(point, 0.018, figure.back_weights(point[2])) for point in braces], sides=4)
        side.stud(BRASS, (0.085, 0.162, 1.535), 0.018, figure.back_weights(1.53))
    figure.back(1.75).at((0, 0.03, 1.76), (-80, 0, 0)).hoop(BOOT, (0, 0, 0), 0.058, 0.022, steps=8)
    figure.arms(SKIN, (0.052, 0.04, 0.036), shoulders=CHECKS[1])
    for side in "LR":
        top, elbow = figure.joint(f"Bip{side}UpperArm"), figure.joint(f"Bip{side}Forearm")
        sleeve = ((-0.14, 0.035), (0, 0.066), (0.25, 0.064), (0.5, 0.06), (0.75, 0.058))
        figure.tube(_checked, [(top.lerp(elbow, share), radius) for share, radius in sleeve], f"Bip{side}UpperArm", 8)
    figure.cuffs(CHECKS[0], "UpperArm", 0.72, 0.9, 0.066)
    figure.legs(DENIM, (0.098, 0.064, 0.055))
    figure.cuff(PATCH, "BipLThigh", 0.66, 0.82, 0.069)
    figure.cuffs(BOOT, "Calf", 0.4, 1.04, 0.074)
    figure.shoes(BOOT, "4a3328", 0.078)


def _idle():
    """Thumbs in his braces, he chews his straw, rocks on his heels and reads the weather."""
    sky = pose(REST, head=(-22, 24, 0), eyes=(8, 18, 0), brows=(0.5, 0, 0.6), back=(-9, 6, 0))
    field = pose(REST, head=(0, -38, 0), eyes=(-16, 0, 0), brows=(0, 8, -0.4))
    return act((0, 1, REST), (1.8, 2.8, sky), (3.8, 4.8, field), (5.5, 6, REST), loops=True, StartAnimation=1, EndAnimation=4.8,
               waves=[breath(2), wave(2, shift=(0, 0.03, 0), hips=(-2, 0, 0)), wave(7, mouth=(0.14, 0, 0.4))])
