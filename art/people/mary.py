"""Mary, eleven, in a yellow raincoat, with a firefly in a jar."""
from dataclasses import replace

from . import face, props, townsfolk
from .acting import GLAD, act, breath, wave
from .figure import Figure
from .gait import Gait, stride
from .posing import pose
from .shape import stripes
from .skeleton import Build

FACE = townsfolk.oval(0.155, 0.32, eye=0.045, chin=0.86)
# Her brows rise in front of her fringe.
FACE = replace(FACE, brow=(FACE.brow[0], FACE.brow[1] + 0.014, FACE.brow[2] - 0.006))
BUILD = Build(hip_height=0.62, hip_width=0.17, shoulder_height=1.03, shoulder_width=0.31, head_height=1.12,
              arm=0.45, hand=0.14, foot=0.18, arm_spread=0.42, face=FACE)
RUN = Gait(seconds=0.533, speed=3, planted=0.32, lift=0.45, crouch=0.13, bounce=0.06, lean=14, waddle=3, swing=0.4)
SKIN, BLUSH, HAIR, BROW, FRECKLE = "f4c8a4", "eda48c", "8a4424", "5e2a16", "c47c54"
COAT, COAT_DARK, BOOT, TIGHTS, LEATHER, GLASS, GLOW = "ffdc3c", "e0b020", "2fa08a", "3c3a68", "7a4a2a", "b4e8e0", "f0ff7a"
REST = pose(brows=(0.45, 0, 0.15), lids=(0.08, 0, 0), mouth=(0, 0.8, 0.15), hand=(0.42, 0.08, -0.85))


def make():
    figure = Figure("Mary", BUILD)
    _head(figure)
    _clothes(figure)
    figure.hands(SKIN)
    _jar(figure.hold("Jar", "L").at((0.03, 0.02, 0.03)))
    props.flowerpot(figure.hold("Flowerpot").at((-0.08, 0.03, 0)))
    running = pose(REST, **GLAD, hand=(0.35, 0.2, -0.45), grip=(0, 0, 1))
    carrying = pose(running, hand=(-0.02, 0.7, -0.35), grip=(10, 0, 0.4))
    return figure, {**townsfolk.clips(BUILD, REST, _idle()), "run": stride(BUILD, RUN, running),
                    "runWithPot": stride(BUILD, RUN, carrying, props=("Flowerpot",), still="LR"),
                    "point": _point(), "sit": townsfolk.seated(BUILD, 0.3), "salute": _salute(), "pat": _pat(), "toss": _toss(),
                    "waving": townsfolk.waving(REST)}


def _head(figure):
    head = townsfolk.head(figure, SKIN, BLUSH, BROW, iris="4f8e4a", nose=(0.02, 0.02, 0.016), brow_size=0.009)
    for x, height in ((0.075, 0.05), (0.097, 0.056), (0.092, 0.036)):
        face.spots(head, FACE, FRECKLE, x, height, 0.006)
    townsfolk.hair(head, FACE, HAIR, tilt=44)
    for x, reach in ((-0.085, -0.05), (-0.03, -0.045), (0.03, -0.03), (0.085, 0.045)):
        head.pipe(HAIR, [(x * 0.4, 0.04, 0.27, 0.03), (x, 0.11 - abs(x) * 0.3, 0.25, 0.038), (x + reach, 0.15 - abs(x) * 0.6, 0.205, 0)], 6)
    for side in head.both():
        plait = ((0.13, 0.1, 0.04), (0.18, 0.06, 0.046), (0.2, 0.025, 0.028), (0.22, -0.005, 0.04), (0.24, -0.035, 0.022),
                 (0.255, -0.048, 0.024),
                 (0.29, -0.055, 0.036), (0.35, -0.03, 0))
        side.pipe(stripes(HAIR, HAIR, HAIR, HAIR, BOOT, HAIR, HAIR), [(x, -0.05, z, radius) for x, z, radius in plait], 7)
    head.at((0.118, 0.095, 0.225), (-30, -45, 30)).box(BOOT, (0, 0, 0), (0.06, 0.02, 0.018))


def _clothes(figure):
    rows = [(0.44, 0.245, 0.21, 0), (0.475, 0.24, 0.205, 0), (0.62, 0.2, 0.17, 0), (0.8, 0.16, 0.135, 0), (0.94, 0.15, 0.12, 0),
            (1.015, 0.135, 0.095, 0),
            (1.06, 0.06, 0.05, 0)]
    figure.skirt(stripes(COAT_DARK, *[COAT] * 5), rows, 16)
    chest = figure.back(1.03)
    chest.at((0, -0.01, 1.055), (-76, 0, 0)).hoop(COAT_DARK, (0, 0, 0), 0.08, 0.028, sides=5)
    chest.ball(COAT, (0, -0.14, 0.98), (0.125, 0.07, 0.1), sides=10)
    for height, ahead in ((0.6, 0.178), (0.72, 0.153), (0.84, 0.133), (0.95, 0.12)):
        figure.back(height).pipe(LEATHER, [(-0.026, ahead, height, 0.009), (0.026, ahead, height, 0.009)], 5)
    figure.back(0.58).at((0.125, 0.14, 0.57), (-12, -38, 0)).box(COAT_DARK, (0, 0, 0), (0.095, 0.022, 0.08))
    strap = ((-0.19, 0.1, 0.66), (-0.08, 0.14, 0.76), (0.03, 0.128, 0.9), (0.095, 0.07, 1.02), (0.095, -0.04, 1.035), (0, -0.14, 0.88),
             (-0.12, -0.125, 0.74), (-0.2, -0.04, 0.66))
    figure.tube(BOOT, [(point, 0.011, figure.back_weights(point[2])) for point in strap], sides=4)
    figure.back(0.62).at((-0.215, 0.04, 0.6), (0, 0, 14)).box(BOOT, (0, 0, 0), (0.06, 0.17, 0.14))
    figure.arms(COAT, (0.052, 0.044, 0.046))
    figure.cuffs(COAT_DARK, "Forearm", 0.8, 0.98, 0.054)
    figure.legs(TIGHTS, (0.055, 0.04, 0.034))
    figure.cuffs(BOOT, "Calf", 0.35, 1.05, 0.056)
    figure.shoes(BOOT, "f4efe2", 0.058)


def _jar(jar):
    jar.lathe(stripes(GLASS, GLASS, GLASS, "d9b25a", "d9b25a"),
              [(-0.07, 0.045), (-0.055, 0.058), (0.04, 0.058), (0.06, 0.044), (0.085, 0.048), (0.087, 0)])
    for side in jar.around(3):
        side.stud(GLOW, (0, 0.056, -0.01), 0.022, height=0.25)
        side.stud("3a3444", (0, 0.057, 0.016), 0.01, sides=6)


def _idle():
    """She holds the jar to her eye, taps it, and rocks on her boots."""
    holding = pose(REST, handL=(0.15, 0.55, -0.45), gripL=(0, 0, 0.6))
    studying = pose(holding, handL=(0.4, 0.72, 0.25), head=(0, 30, -8), eyes=(10, 0, 8), brows=(0.5, 0, 0.6), mouth=(0.25, 0.2, 0))
    tapping = pose(studying, handR=(-0.5, 0.7, 0.15), gripR=(30, 0, 1), pointR=1, mouth=(0.4, 1, 0))
    return act((0, 1.2, holding), (1.7, 2.7, studying), (3, 4, tapping), (4.5, 5, holding), loops=True, props=("Jar",),
               waves=[breath(2), wave(2, shift=(0, 0.025, 0)), wave(3, 3, 4, handR=(0.05, 0, 0))], StartAnimation=1.7, EndAnimation=4)


def _point():
    drawn = pose(REST, handR=(0.3, 0.3, 0.1), gripR=(0, 0, 1), back=(-4, -10, 0))
    pointing = pose(REST, **GLAD, handR=(0.3, 0.88, 0.35), gripR=(0, 60, 1), pointR=1, back=(4, 14, 0), head=(-10, -14, 0),
                    handL=(0.5, -0.3, -0.7))
    return act((0, REST), (0.25, drawn), (0.5, 2, pointing), waves=[wave(2, 0.6, 1.4, handR=(0, -0.05, 0), shift=(0, 0, 0.015))])


def _salute():
    smart = pose(REST, brows=(0.2, 12, 0), mouth=(0.15, 1, 0.3), back=(-8, 0, 0), head=(2, 0, 6), elbows=0.5, handL=(0.36, 0, -0.92),
                 handR=BUILD.hand_by_head(0.235, 0.12, 0.1), gripR=(0, 0, 0), aimR=(-0.8, 0.2, 0.7), palmR=(-0.3, 0.6, -1))
    winking = pose(smart, lids=(0.5, 0.5, 0))
    flung = pose(smart, **GLAD, handR=(0.75, 0.35, 0.5), aimR=(0.6, 0.3, 0.8))
    return act((0, REST), (0.3, 0.7, smart), (0.85, 1.1, winking), (1.3, 1.5, flung), (2, REST))


def _pat():
    """From her seat she pats the one on her right."""
    sitting = townsfolk.seated(BUILD, 0.3).motion(0)
    inviting = pose(sitting, **GLAD, back=(0, -14, 16), head=(0, -8, 8), handR=(0.9, 0.1, -0.35), gripR=(0, 80, 0))
    return act((0, sitting), (0.4, 2.4, inviting), waves=[wave(4, 0.4, 2.2, handR=(0, 0, 0.16))])


def _toss():
    """From her lap to whoever sits on her right. It leaves her hands at one second."""
    sitting = townsfolk.seated(BUILD, 0.3).motion(0)
    holding = pose(sitting, head=(0, -40, 0), eyes=(-14, 0, 0), hand=(-0.05, 0.62, -0.5), grip=(10, 0, 0.4))
    drawn = pose(holding, back=(8, 10, 0), hand=(-0.05, 0.6, -0.6))
    flung = pose(holding, **GLAD, back=(-6, -28, 0), head=(-8, -22, 0), hand=(0.15, 0.8, 0.3), grip=(0, 0, 0))
    return act((0, 0.6, holding), (0.9, drawn), (1.1, 1.6, flung), (2.2, 3.6, pose(sitting, **GLAD, head=(0, -36, 8), eyes=(-14, 6, 0))))
