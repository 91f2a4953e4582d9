"""Brancy, fourteen, who runs the arcade from between two enormous ear cups."""
from math import cos, pi, sin

from . import townsfolk
from .acting import BLISS, act, wave
from .figure import Figure
from .posing import pose
from .shape import stripes
from .skeleton import Build

FACE = townsfolk.oval(0.15, 0.33, eye=0.042, chin=0.88)
BUILD = Build(hip_height=0.76, hip_width=0.2, shoulder_height=1.25, shoulder_width=0.38, head_height=1.35,
              arm=0.54, hand=0.17, foot=0.25, stoop=0.03, arm_spread=0.38, face=FACE)
SKIN, BLUSH, HAIR = "a86c48", "96583c", "2e2030"
HOODIE, HOODIE_DARK, CUP, LIME, JEANS, WHITE, INK = "c4489a", "96347a", "2fc0c0", "d4f05a", "38406e", "f4efe2", "241c28"
REST = pose(brows=(0.4, -4, 0.2), lids=(0.32, 0, 0), mouth=(0, 0.9, 0.25), hand=(-0.04, 0.36, -0.68), grip=(60, 0, 0.5), elbows=0.3,
            shift=(0, 0, -0.05), stance=(0.05, 0.05, 6))


def make():
    figure = Figure("Brancy", BUILD)
    _head(figure)
    _clothes(figure)
    figure.hands(SKIN)
    return figure, townsfolk.clips(BUILD, REST, _idle())


def _head(figure):
    head = townsfolk.head(figure, SKIN, BLUSH, HAIR, iris="6a3c20", nose=(0.028, 0.022, 0.02), brow_size=0.012)
    townsfolk.hair(head, FACE, HAIR, tilt=46)
    for x, y, z in ((0, 0.09, 0.28), (0.075, 0.07, 0.265), (-0.075, 0.07, 0.27), (0.04, 0.06, 0.32), (-0.04, 0.07, 0.325),
                    (0.06, -0.09, 0.25),
                    (-0.06, -0.09, 0.25), (0, -0.14, 0.17)):
        head.ball(HAIR, (x, y, z), 0.058, sides=6)
    phones = figure.on("Hat", "BipHead")
    phones.tube(CUP, [((0.215 * cos(a), -0.01, 0.13 + 0.22 * sin(a)), (0.016, 0.036)) for a in (pi * step / 8 for step in range(9))],
                sides=6)
    for side in phones.both():
        cup = ((0.135, 0.085), (0.16, 0.118), (0.195, 0.118), (0.2, 0.13), (0.255, 0.122), (0.28, 0.085), (0.284, 0.05), (0.29, 0))
        side.pipe(stripes(INK, INK, CUP, CUP, CUP, LIME, INK), [(x, 0, 0.09, radius) for x, radius in cup], 12)
    phones.pipe(LIME, [(0.24, -0.02, 0.2, 0.006), (0.29, -0.03, 0.4, 0.005)], 4)
    phones.ball(LIME, (0.29, -0.03, 0.41), 0.02, sides=6)


def _clothes(figure):
    rows = [(0.68, 0.19, 0.15, 0), (0.73, 0.195, 0.155, 0), (0.77, 0.22, 0.18, 0.005), (0.95, 0.205, 0.17, 0.01), (1.12, 0.19, 0.15, 0.015),
            (1.23, 0.17, 0.115, 0.015), (1.28, 0.07, 0.06, 0.015)]
    figure.trunk(stripes(HOODIE_DARK, *[HOODIE] * 5), rows, 16)
    chest = figure.back(1.25)
    chest.at((0, 0, 1.275), (-75, 0, 0)).hoop(HOODIE_DARK, (0, 0, 0), 0.09, 0.036, sides=5)
    chest.ball(HOODIE_DARK, (0, -0.14, 1.2), (0.12, 0.065, 0.1))
    for side in chest.both():
        side.pipe(WHITE, [(0.06, 0.11, 1.25, 0.006), (0.085, 0.15, 1.17, 0.006), (0.09, 0.156, 1.1, 0.009)], 4)
    note = figure.back(1.03).at((0, 0.178, 1.03), (-7, 0, 0))
    for x, z in ((-0.04, -0.05), (0.035, -0.035)):
        note.stud(LIME, (x, 0, z), 0.026, height=0.25)
        note.box(LIME, (x + 0.019, 0, z + 0.055), (0.012, 0.01, 0.11))
    note.at((0.017, 0, 0.062), (0, 0, -11)).box(LIME, (0, 0, 0), (0.088, 0.01, 0.024))
    figure.arms(HOODIE, (0.066, 0.058, 0.058))
    figure.cuffs(HOODIE_DARK, "Forearm", 0.88, 1.03, 0.042)
    figure.legs(SKIN, (0.055, 0.042, 0.032))
    figure.cuffs(JEANS, "Thigh", 0, 0.92, 0.088)
    figure.cuffs(WHITE, "Calf", 0.45, 0.85, 0.042)
    figure.cuff(LIME, "BipLCalf", 0.48, 0.56, 0.045)
    figure.cuffs(CUP, "Calf", 0.78, 1.04, 0.06)
    figure.shoes(CUP, WHITE, 0.075)


def _idle():
    """Nods to the beat, and drums the fill on thin air."""
    listening = pose(REST, **BLISS, handL=BUILD.hand_by_head(0.33, 0.03, -0.03), gripL=(0, 0, 0.2), aimL=(0, 0, 1), palmL=(-1, 0, 0),
                     head=(0, 0, -6))
    drumming = pose(REST, brows=(0, 12, 0), mouth=(0.5, 0.9, 0), hand=(0.2, 0.62, -0.25), grip=(0, 50, 1), pointL=1, pointR=1, elbows=0.1)
    return act((0, 0.8, REST), (1.2, 3, listening), (3.4, pose(drumming, back=(4, 22, 0))), (5, pose(drumming, back=(4, -22, 0))),
               (5.5, 6, REST),
               waves=[wave(12, shift=(0, 0, 0.022), head=(7, 0, 0)), wave(6, shift=(0.03, 0, 0), back=(0, 0, -4)),
                      wave(7, 3.3, 5.1, handL=(0, 0, 0.16), handR=(0, 0, -0.16), gripL=(-25, 0, 0), gripR=(25, 0, 0))],
               loops=True, StartAnimation=1, EndAnimation=5.1)
