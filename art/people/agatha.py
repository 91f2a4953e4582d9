"""Agatha, the inventor: seventy, singed, and on one roller skate."""
from . import townsfolk
from .acting import GLAD, STARTLED, act, wave
from .figure import CHEST, Figure
from .posing import pose
from .shape import stripes
from .skeleton import Build

FACE = townsfolk.oval(0.145, 0.32, eye=0.04, chin=0.8)
BUILD = Build(hip_height=0.78, hip_width=0.24, shoulder_height=1.25, shoulder_width=0.38, head_height=1.35,
              arm=0.52, hand=0.19, foot=0.2, stoop=0.08, arm_spread=0.42, ankle_height=0.19, face=FACE)
SKIN, BLUSH, HAIR, SOOT = "f0c4a8", "e59c90", "e8e4f4", "5a5468"
COAT, DRESS, LEATHER, BRASS, TIN, GLOVE, LENS = "dfe8e4", "7a4a9c", "7a4a2a", "d9b25a", "b4bfc8", "ee8a34", "7fe0d8"
REST = pose(brows=(0.6, -4, 0.3), lids=(0.1, 0, 0), mouth=(0, 0.9, 0), back=(6, 0, 0), head=(-8, 0, 0), hand=(0.2, 0.02, -0.52),
            grip=(70, 40, 0.9), aim=(-0.6, 0.3, -0.8), palm=(0, -1, 0), elbows=0.6)


def make():
    figure = Figure("Agatha", BUILD)
    for part in (_head, _clothes, _feet):
        part(figure)
    figure.hands(GLOVE)
    return figure, townsfolk.clips(BUILD, REST, _idle())


def _head(figure):
    head = townsfolk.head(figure, SKIN, BLUSH, "9a94b0", iris="4f9e8a", nose=(0.02, 0.042, 0.022), brow_size=0.013)
    townsfolk.hair(head, FACE, HAIR, tilt=44)
    for side in head.both():
        for height, reach in ((0.2, 0.27), (0.12, 0.29), (0.04, 0.24)):
            side.pipe(stripes(HAIR, HAIR, SOOT),
                      [(0.1, -0.04, 0.13, 0.05), (0.18, -0.04, (0.13 + height) / 2, 0.048), (reach - 0.03, -0.04, height, 0.022),
                                                  (reach + 0.01, -0.04, height + 0.04, 0)], 6)
        side.at((0.058, 0.098, 0.245), (-42, -10, 0)).pipe(stripes(LEATHER, BRASS, BRASS, LENS), [
            (0, -0.03, 0, 0.046), (0, 0.025, 0, 0.046), (0, 0.05, 0, 0.052), (0, 0.05, 0, 0.038), (0, 0.06, 0, 0)], 10)
    head.at((0, -0.02, 0.185), (-116, 0, 0)).hoop(LEATHER, (0, 0, 0), 0.146, 0.016, steps=14)
    bun = figure.on("Hat").at((0, -0.05, 0.12))
    bun.ball(HAIR, (0, 0, 0), (0.085, 0.085, 0.075), sides=10)
    spanner = bun.at((0, 0, 0.02), (0, 0, 68))
    spanner.box(TIN, (0, 0, 0), (0.026, 0.012, 0.3))
    spanner.hoop(TIN, (0, 0, -0.17), 0.026, 0.01, steps=6)
    for jaw in spanner.both():
        jaw.pipe(TIN, [(0, 0, 0.14, 0.014), (0.03, 0, 0.165, 0.014), (0.024, 0, 0.21, 0.008)], 4)


def _open_coat(band, step):
    if band == 3:
        return LEATHER
    if step in (4, 5) and band < 6:
        return DRESS
    return SOOT if band == 0 else COAT


def _clothes(figure):
    rows = [(0.5, 0.29, 0.25, -0.01), (0.56, 0.28, 0.245, -0.01), (0.74, 0.25, 0.215, 0), (0.86, 0.2, 0.175, 0.01),
            (0.92, 0.195, 0.172, 0.015),
            (1.08, 0.195, 0.175, 0.035), (1.22, 0.165, 0.12, 0.035), (1.285, 0.07, 0.06, 0.04)]
    figure.skirt(_open_coat, rows, 16)
    figure.back(0.89).hoop(BRASS, (0, 0.19, 0.89), 0.032, 0.011, steps=6)
    for side in figure.back(1.2).both():
        side.tube(COAT, [((0.06, 0.205, 1.04), 0), ((0.09, 0.175, 1.17), (0.045, 0.014)), ((0.06, 0.09, 1.28), (0.025, 0.014))], sides=4)
    for turn, colour in ((-40, "9be36a"), (-56, "f58fc6"), (-72, LENS)):
        figure.back(0.86).at((0, 0.01, 0.78), (0, turn, 0)).at((0, 0.225, 0), (-16, 0, 0)).lathe(
            stripes(colour, colour, LEATHER), [(0, 0), (0.015, 0.021), (0.12, 0.021), (0.145, 0.015)], 6)
    figure.back(0.8).at((-0.17, 0.15, 0.79), (-14, 48, 0)).box(LEATHER, (0, 0, 0), (0.13, 0.07, 0.12))
    key = figure.on(CHEST).at((0, -0.16, -0.06), (0, 70, 0))
    figure.on(CHEST).pipe(BRASS, [(0, -0.08, -0.06, 0.016), (0, -0.2, -0.06, 0.016)], 5)
    for height in (-0.055, 0.055):
        key.hoop(BRASS, (-0.07, 0, height), 0.045, 0.014, steps=8)
    figure.arms(COAT, (0.06, 0.048, 0.042))
    figure.cuffs(GLOVE, "Forearm", 0.55, 1, 0.056)


def _feet(figure):
    figure.legs(stripes(DRESS, DRESS, "f2c53d", DRESS, "f2c53d"), (0.07, 0.046, 0.036))
    raised = figure.at((0, 0, 0.09))
    raised.shoe(LEATHER, SOOT, "L", 0.06)
    raised.shoe("f4efe2", TIN, "R", 0.06)
    figure.cuff(LEATHER, "BipLCalf", 0.65, 1.04, 0.052)
    figure.cuff("f4efe2", "BipRCalf", 0.65, 1.04, 0.052)
    # A book under the other shoe keeps her level.
    book = figure.on("BipLFoot").at((0, 0.07, -0.145))
    book.box("f4ecd6", (0, 0, 0), (0.15, 0.26, 0.07))
    for height in (-0.038, 0.038):
        book.box("35636a", (0, 0, height), (0.17, 0.28, 0.014))
    for side in figure.on("BipRFoot").both():
        for ahead in (-0.02, 0.15):
            side.pipe(GLOVE, [(0.03, ahead, -0.145, 0.045), (0.075, ahead, -0.145, 0.045)], 8)


def _idle():
    """She thinks, has an idea, and her skate has one too."""
    thinking = pose(REST, handR=BUILD.hand_by_head(0.08, 0.17, -0.2), gripR=(0, 0, 0.9), pointR=1, aimR=(-0.3, 0, 1), palmR=(0, -1, 0),
                    elbows=0.2,
                    eyes=(16, 18, 0), head=(-8, 10, -8), mouth=(0, -0.2, 0.6))
    idea = pose(REST, **GLAD, **townsfolk.FOREFINGER, handR=(0.45, 0.3, 0.7), back=(-6, 0, 0), hat=(0.06, 0, 0), elbows=0.2)
    slipping = pose(**STARTLED, footR=(0.62, 0.001, 0), shift=(0, 0.12, -0.2), back=(-24, 0, 0), head=(20, 0, 0), hand=(0.85, 0, 0.2),
                    grip=(-20, 60, 0))
    return act((0, 0.6, REST), (1, 2.4, thinking), (2.65, 3.2, idea), (3.5, 4.3, slipping), (4.8, 6, REST), loops=True,
               waves=[wave(6, footR=(0.05, 0, 0)), wave(5, 1, 2.4, aimR=(0, 0.2, 0)),
                      wave(3, 3.4, 4.5, handL=(0, 0.35, 0), handR=(0, -0.35, 0)),
                      wave(3, 3.4, 4.5, 0.25, handL=(0, 0, 0.35), handR=(0, 0, -0.35))], StartAnimation=1, EndAnimation=4.5)
