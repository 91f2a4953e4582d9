"""The alien cat: mint, with a third eye on a stalk. It purrs a little way off the ground."""
from dataclasses import replace

from . import face, townsfolk
from .acting import BLISS, act, loop, wave
from .creature import Creature, at_rest
from .posing import pose
from .shape import stripes
from .skeleton import SIDES

FACE = replace(townsfolk.oval(0.14, 0.22, eye=0.042), mouth=(0, 0.04))
PAWS = {f"{end}{side}": ("Root", (out * 0.065, ahead, 0.025)) for end, ahead in (("Fore", 0.12), ("Hind", -0.14))
        for side, out in SIDES.items()}
JOINTS = {"Hips": ("Root", (0, -0.13, 0.22)), "Chest": ("Hips", (0, 0.1, 0.23)), "Head": ("Chest", (0, 0.19, 0.31)),
          "Stalk": ("Head", (0, 0.19, 0.47)), "EarL": ("Head", (-0.085, 0.18, 0.44)), "EarR": ("Head", (0.085, 0.18, 0.44)),
          "Tail": ("Hips", (0, -0.21, 0.26)), "Tail2": ("Tail", (0, -0.29, 0.36)), "Tail3": ("Tail2", (0, -0.3, 0.49)), **PAWS}
FUR, STRIPE, PALE, PINK, EYE = "86dcb4", "7a5cb8", "e4f8e4", "f58fc6", "f4f08a"

STANDING = {**at_rest(JOINTS), **face.PLAIN}
SITTING = pose(STANDING, Hips=(-44, 0, 0), HipsAt=(0, 0.04, -0.11), Head=(42, 0, 0), Tail=(10, 0, 50), Tail2=(10, 0, -10),
               Tail3=(0, 0, -25),
               HindLAt=(-0.04, 0.13, 0), HindRAt=(0.04, 0.13, 0), ForeLAt=(0.02, 0, 0), ForeRAt=(-0.02, 0, 0), lids=(0.42, 0, 0),
               mouth=(0, 0.7, 0))
WARY = pose(STANDING, HipsAt=(0, 0, 0.05), Hips=(10, 0, 0), Head=(-10, 0, 0), Tail=(22, 0, 0), EarL=(-20, 0, -22), EarR=(-20, 0, 22),
            StalkAt=(0, 0, 0.02), Stalk=(14, 0, 0), lids=(0.15, 0, 0.15), brows=(0, 22, 0), mouth=(0.1, -0.8, 0))


def make():
    cat = Creature("AlienCat", JOINTS, FACE)
    _body(cat)
    _head(cat)
    return cat, {"sit": _sit(), "idle": loop(1.2, WARY, *_tail(2, 14), wave(1, Head=(0, 0, 5), HipsAt=(0, 0, 0.008))),
                 "pounce": _pounce(), "purr": _purr()}


def _body(cat):
    rows = ((-0.245, 0.03, 0), (-0.21, 0.085, 0), (-0.15, 0.112, 0), (-0.11, 0.114, 0.1), (-0.05, 0.108, 0.35), (-0.01, 0.104, 0.5),
            (0.05, 0.1, 0.8),
            (0.09, 0.098, 1), (0.16, 0.08, 1), (0.2, 0.03, 1))
    cat.tube(lambda band, step: STRIPE if band in (2, 4, 6) and step not in (2, 3, 4, 5) else FUR,
             [((0, y, 0.225), radius, {"Hips": 1 - fore, "Chest": fore}) for y, radius, fore in rows], sides=12)
    cat.on("Chest").ball(PALE, (0, 0.065, -0.005), (0.068, 0.06, 0.078))
    for paw, (_, place) in PAWS.items():
        top, thick = ("Chest", 0.036) if paw.startswith("Fore") else ("Hips", 0.058)
        x, y, z = place
        cat.tube(FUR, [((x * 0.7, y, 0.26), thick * 0.6, top), ((x, y, 0.21), thick, top),
                       ((x, y, 0.13), thick * 0.85, {top: 0.55, paw: 0.45}), ((x, y, z), 0.025, paw)], sides=7)
        cat.on(paw).ball(PALE, (0, 0.014, 0), (0.036, 0.048, 0.028))
    tail = (((0, -0.2, 0.25), 0.028, "Hips"), ((0, -0.255, 0.3), 0.026, "Tail"), ((0, -0.29, 0.36), 0.026, {"Tail": 0.5, "Tail2": 0.5}),
            ((0, -0.3, 0.425), 0.026, "Tail2"), ((0, -0.3, 0.49), 0.024, {"Tail2": 0.5, "Tail3": 0.5}), ((0, -0.28, 0.56), 0.018, "Tail3"))
    cat.tube(stripes(FUR, STRIPE), tail, sides=7)
    tip = cat.on("Tail3").at((0, 0.03, 0.1))
    tip.ball(EYE, (0, 0, 0), 0.04)
    tip.at(angles=(70, 0, 20)).hoop(PINK, (0, 0, 0), 0.062, 0.007, sides=3)


def _head(cat):
    head = cat.on("Head")
    face.head(head, FACE, FUR, FUR, iris="241c28", white=EYE, sides=14)
    head.stud(PINK, (0, 0.15, 0.032), 0.015, sides=5, height=0.9)
    for side in head.both():
        side.ball(PALE, (0.022, 0.138, 0.016), (0.028, 0.018, 0.016), sides=6)
        side.pipe(FUR, [(0.1, 0.02, 0.03, 0.045), (0.19, 0.02, 0.01, 0)], 5)
        for height in (0.045, 0.015, -0.015):
            side.pipe(PALE, [(0.04, 0.142, 0.018, 0.003), (0.2, 0.14, height, 0.0015)], 3)
    for side, out in SIDES.items():
        ear = cat.on("Ear" + side).at(angles=(0, 0, out * 26))
        ear.lathe(STRIPE, [(-0.02, (0.055, 0.028)), (0.05, (0.046, 0.022)), (0.14, 0)], 6)
        ear.at((0, 0.014, 0)).lathe(PINK, [(0, (0.034, 0.016)), (0.05, (0.028, 0.013)), (0.105, 0, -0.008)], 6)
    stalk = cat.on("Stalk")
    stalk.pipe(FUR, [(0, 0, -0.04, 0.018), (0, -0.005, 0.06, 0.011), (0, 0.01, 0.12, 0.012)])
    stalk.ball(STRIPE, (0, 0.008, 0.145), 0.04)
    stalk.ball(EYE, (0, 0.02, 0.142), 0.035)
    stalk.stud(face.INK, (0, 0.053, 0.142), 0.016, height=0.3)


def _tail(beats, degrees):
    return [wave(beats, phase=-0.15 * index, **{bone: (0, 0, degrees)}) for index, bone in enumerate(("Tail", "Tail2", "Tail3"))]


def _sit():
    """It washes a paw, while the third eye keeps watch."""
    washing = pose(SITTING, ForeRAt=(-0.03, 0.1, 0.27), ForeR=(-70, 0, 0), Head=(58, -12, 8), Stalk=(-20, 0, 0), lids=(1, 0, 0),
                   mouth=(0.5, 0.5, 0))
    return act((0, 2.6, SITTING), (3, 4.6, washing), (5, 6, SITTING), loops=True,
               waves=[*_tail(3, 12), wave(2, Stalk=(0, 55, 6)), wave(4, 3, 4.6, Head=(7, 0, 0), ForeRAt=(0, 0, 0.012)),
                      wave(2, 1, 1.4, EarL=(0, 0, 20))])


def _pounce():
    """It wiggles, leaps on the spot, fills its lungs and yells."""
    low = pose(WARY, Hips=(24, 0, 0), HipsAt=(0, -0.03, 0), Head=(-26, 0, 0))
    aloft = pose(WARY, RootAt=(0, 0.05, 0.36), Hips=(-34, 0, 0), Head=(24, 0, 0), ForeLAt=(-0.1, 0.14, 0.3), ForeRAt=(0.1, 0.14, 0.3),
                 HindLAt=(-0.04, -0.08, 0.03), HindRAt=(0.04, -0.08, 0.03), mouth=(0.9, -0.6, 0))
    filling = pose(WARY, Hips=(-14, 0, 0), HipsAt=(0, -0.03, -0.03), Head=(-12, 0, 0), lids=(1, 0, 0), mouth=(0.2, 0, 0))
    yelling = pose(WARY, HipsAt=(0, 0.04, 0.03), Head=(-24, 0, 0), HeadAt=(0, 0.02, 0.02), mouth=(1.7, 0, 0), lids=(0, 0, 0.3),
                   StalkAt=(0, 0, 0.035))
    return act((0, WARY), (0.2, 0.7, low), (0.95, aloft), (1.2, low), (1.45, WARY), (1.85, filling), (2, 2.7, yelling), (3, WARY), Land=1.2,
               Meow=2,
               waves=[wave(3, 0.15, 0.75, HipsAt=(0.02, 0, 0), Hips=(0, 6, 0)), wave(7, 2, 2.75, Head=(0, 0, 5), Stalk=(0, 0, 12)),
                      *_tail(5, 12)])


def _purr():
    petted = pose(SITTING, **BLISS, Head=(26, 0, 18), EarL=(0, 0, -25), EarR=(0, 0, 25), Stalk=(0, 0, 30))
    afloat = pose(petted, RootAt=(0, 0, 0.28), Root=(-18, 0, -12), Head=(34, 0, -16), ForeLAt=(0.01, 0.05, 0.14),
                  ForeRAt=(-0.01, 0.05, 0.14),
                  ForeL=(40, 0, 0), ForeR=(40, 0, 0), Stalk=(0, 0, -30))
    return act((0, SITTING), (0.6, 1.2, petted), (2.4, afloat), (3.6, pose(afloat, RootAt=(0, 0, 0.33), Root=(-18, 0, 12))), (4.6, petted),
               (5, SITTING),
               waves=[*_tail(3, 20), wave(6, 2, 4, ForeLAt=(0, 0, 0.02), ForeRAt=(0, 0, -0.02))], Purr=0.5)
