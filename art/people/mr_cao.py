"""Mr Cao, the shop keeper: everything about him is straight, and counted."""
from . import props, townsfolk
from .acting import CONTENT, GLAD, STARTLED, act, breath, wave
from .figure import CHEST, Figure
from .posing import pose
from .shape import gores, stripes
from .skeleton import Build

FACE = townsfolk.oval(0.15, 0.35, eye=0.037)
BUILD = Build(hip_height=0.86, hip_width=0.22, shoulder_height=1.42, shoulder_width=0.46, head_height=1.53,
              arm=0.58, hand=0.19, foot=0.22, arm_spread=0.3, face=FACE)
SKIN, BLUSH, HAIR, GREY = "e6b88c", "d99c78", "2c2a38", "b9b8c4"
SHIRT, APRON, STRIPE, TROUSERS, PLUM, BRASS, PENCIL = "f4efe2", "2f8466", "e2ecd0", "4a4660", "8c3a68", "d9b25a", "f2c53d"
REST = pose(**townsfolk.FRIENDLY, back=(-3, 0, 0), hand=(-0.2, 0.45, -0.55), grip=(30, 20, 0.4))


def make():
    figure = Figure("MrCao", BUILD)
    _head(figure)
    _clothes(figure)
    figure.hands(SKIN)
    props.notebook(figure)
    return figure, {**townsfolk.clips(BUILD, REST, _stocktaking()), "greet": _greet(), "disbelief": _disbelief()}


def _head(figure):
    head = townsfolk.head(figure, SKIN, BLUSH, HAIR, nose=(0.026, 0.028, 0.026), brow_size=0.013)
    townsfolk.hair(head, FACE, HAIR, tilt=42)
    # The parting is ruled.
    head.at((0.035, 0.06, 0.262), (14, 0, 14)).ball(HAIR, (0, 0, 0), (0.105, 0.085, 0.045), sides=10)
    for side in head.both():
        side.ball(GREY, (0.145, 0.01, 0.165), (0.024, 0.06, 0.04))
        side.at((0.06, 0.166, 0.112), (0, -8, 0)).hoop(BRASS, (0, 0, 0), 0.05, 0.005, steps=12, sides=3)
        side.pipe(BRASS, [(0.108, 0.158, 0.12, 0.004), (0.152, 0.08, 0.125, 0.004), (0.155, 0, 0.12, 0.004)], 3)
        side.pipe(GREY, [(0.003, 0.162, 0.04, 0.009), (0.03, 0.158, 0.037, 0.012), (0.058, 0.148, 0.03, 0)], 5)
    head.at((0.17, 0, 0.15), (66, 0, 0)).lathe(
        stripes("e5927e", BRASS, PENCIL, "f0d8b0", HAIR),
        [(-0.15, 0.015), (-0.12, 0.015), (-0.1, 0.015), (0.12, 0.015), (0.155, 0.006), (0.175, 0)], 6)


def _clothes(figure):
    rows = [(0.78, 0.19, 0.15, 0), (0.95, 0.225, 0.19, 0.015), (1.1, 0.225, 0.195, 0.02), (1.28, 0.21, 0.16, 0.01), (1.4, 0.19, 0.12, 0),
            (1.45, 0.08, 0.07, 0)]
    figure.trunk(stripes(TROUSERS, SHIRT, SHIRT, SHIRT, SHIRT), rows, 16)
    figure.skirt(gores(APRON, APRON, STRIPE), [(0.46, 0.25, 0.21, 0.02), (0.8, 0.24, 0.205, 0.02), (1.02, 0.236, 0.205, 0.02)], 30)
    figure.trunk(APRON, [(1, 0.243, 0.212, 0.02), (1.045, 0.24, 0.21, 0.02)], 16)
    figure.trunk(APRON, [(1.03, 0.16, 0.09, 0.135), (1.12, 0.155, 0.09, 0.135), (1.3, 0.125, 0.07, 0.11)], 12)
    figure.back(1.2).at((0, 0.206, 1.2), (-11, 0, 0)).box(STRIPE, (0, 0, 0), (0.11, 0.014, 0.08))
    for x, colour in ((-0.03, PLUM), (0, PENCIL), (0.03, "4f86d0")):
        figure.back(1.2).pipe(colour, [(x, 0.204, 1.22, 0.008), (x, 0.194, 1.29, 0.008)], 5)
    chest = figure.back(1.4)
    for side in chest.both():
        side.pipe(APRON, [(0.1, 0.15, 1.28, 0.013), (0.1, 0.1, 1.41, 0.013), (0.09, 0, 1.448, 0.013), (0.08, -0.115, 1.4, 0.013),
                          (0.06, -0.15, 1.28, 0.013), (0.03, -0.18, 1.04, 0.013)], 4)
        side.tube(PLUM, [((0, 0.105, 1.435), 0.01), ((0.065, 0.105, 1.435), (0.036, 0.014))], sides=6)
    for side in figure.back(1.02).both():
        side.tube(APRON, [((0, -0.195, 1.02), 0.012), ((0.11, -0.2, 1.02), (0.05, 0.015))], sides=6)
    chest.ball(PLUM, (0, 0.11, 1.435), 0.017, sides=6)
    figure.tube(SHIRT, [((0, 0, 1.42), 0.085), ((0, 0, 1.475), 0.075)], CHEST)
    figure.arms(SHIRT, (0.066, 0.052, 0.042))
    figure.cuffs(PLUM, "UpperArm", 0.45, 0.56, 0.063)
    figure.cuffs(HAIR, "Forearm", 0.35, 0.95, 0.056)
    figure.legs(TROUSERS, (0.095, 0.066, 0.055))
    figure.shoes("5a3426", HAIR, 0.062)


def _stocktaking():
    """He counts a shelf with his pencil, and ticks it off."""
    ready = pose(REST, handL=(-0.05, 0.6, -0.25), gripL=(0, -70, 0.3), propL=(-42, 0, 0), handR=(0.1, 0.55, -0.25), gripR=(10, 40, 0.8),
                 propR=(-20, 0, 25))
    first = pose(ready, head=(-8, -40, 0), back=(-3, -14, 0), eyes=(-14, 8, 0), handR=(0.55, 0.62, 0.25), propR=(-110, -45, 0),
                 mouth=(0.2, 0.2, 0))
    last = pose(first, head=(-8, -12, 0), back=(-3, -4, 0), handR=(0.25, 0.8, 0.25), propR=(-110, -15, 0))
    ticking = pose(ready, **CONTENT, head=(16, 6, 0), eyes=(0, -16, 0), handR=(-0.25, 0.62, 0.02))
    return act((0, 0.5, ready), (1, first), (2.8, last), (3.3, 4.3, ticking), (4.8, 6, ready), loops=True, props=("Notebook", "Pencil"),
               waves=[breath(3), wave(5, 1, 2.8, handR=(0, 0.04, 0.03), head=(2.5, 0, 0), mouth=(0.2, 0, 0)),
                      wave(3, 3.3, 4.3, handR=(0.05, 0, 0.02))],
               StartAnimation=1, EndAnimation=4.3)


def _greet():
    waving = pose(REST, **GLAD, head=(0, 0, -8), handR=(0.5, 0.3, 0.35), gripR=(0, 0, 0), aimR=(0.1, 0, 1), palmR=(0, 1, 0))
    offering = pose(REST, **CONTENT, back=(8, -10, 0), head=(4, 10, 6), handR=(0.75, 0.45, -0.25), gripR=(-15, -70, 0.05))
    return act((0, REST), (0.3, 1.1, waving), (1.45, 1.7, offering), (2, REST),
               waves=[wave(3, 0.25, 1.15, aimR=(0.45, 0, 0), handR=(0.08, 0, 0))])


def _disbelief():
    """Both hands to his head: that was not on the list."""
    aghast = pose(REST, **STARTLED, back=(-12, 0, 0), hand=BUILD.hand_by_head(0.2, 0.04, 0.02), grip=(0, 0, 0.15), aim=(0, 0, 1),
                  palm=(-1, 0, 0),
                  shift=(0, -0.03, -0.05))
    asking = pose(REST, brows=(1, -20, 0), mouth=(0.4, -0.9, 0), back=(8, 0, 0), head=(-8, 0, 8), hand=(0.45, 0.6, -0.25),
                  grip=(-20, -70, 0.05))
    return act((0, REST), (0.25, 1.3, aghast), (1.6, 2.1, asking), (2.5, REST), waves=[wave(2, 0.5, 1.35, back=(0, 16, 0), head=(0, 8, 0))])
