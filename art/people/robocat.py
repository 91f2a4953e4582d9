"""Agatha's robot cats: tin toys on their hind legs, with a key in the back. One throws; the other wears boxing gloves."""
from dataclasses import replace

from . import face, stomper, townsfolk
from .creature import Creature
from .shape import stripes
from .skeleton import SIDES

JOINTS = stomper.joints(neck=1.2, shoulder=(0.33, 1.02), arms_on="Hips")
FACE = replace(townsfolk.oval(0.35, 0.54, eye=0.105), mouth=(0.01, 0.12))
IRON, BRASS, LAMP, PINK = "3c4252", "e0b24e", "9cffb4", "f58fa6"
KINDS = {"RobocatRanged": ("cfd6e6", "3fa8b0", False), "RobocatMelee": ("f09a48", "fff0d4", True)}


def make(name, tin, trim, boxes):
    cat = Creature(name, JOINTS, FACE)
    _body(cat.on("Hips"), tin, trim)
    _head(cat.on("Head"), cat.on("Hat"), tin, trim)
    _limbs(cat, tin, trim, boxes)
    tail = cat.on("Tail")
    tail.pipe(stripes(IRON, tin), [(0, 0.04, 0, 0.05), (0, -0.16, 0.02, 0.05), (0.08, -0.3, 0.14, 0.05), (0.2, -0.34, 0.32, 0.05),
                                   (0.3, -0.3, 0.5, 0.045), (0.42, -0.3, 0.62, 0.04)])
    tail.ball(LAMP, (0.46, -0.3, 0.67), 0.085)
    return cat, stomper.clips(JOINTS)


def _body(body, tin, trim):
    body.lathe(stripes(IRON, tin, trim, tin, tin, IRON, "d8453c", IRON),
               [(-0.17, 0.16), (-0.1, 0.29), (0.04, 0.335), (0.1, 0.335), (0.36, 0.29), (0.52, 0.2), (0.53, 0.235),
                (0.59, 0.225), (0.62, 0.1)], 12)
    body.hoop(BRASS, (0, 0.3, 0.24), 0.125, 0.025)
    body.stud("fffaf0", (0, 0.3, 0.24), 0.12, sides=10, height=0.25)
    body.at((0, 0.335, 0.24), (0, 0, 50)).box("d8453c", (0, 0, 0.04), (0.02, 0.01, 0.11))
    body.ball(BRASS, (0, 0.26, 0.49), 0.06, sides=6)
    body.pipe(BRASS, [(0, -0.25, 0.3, 0.03), (0, -0.5, 0.3, 0.03)], 5)
    for side in body.both():
        side.hoop(BRASS, (0.12, -0.5, 0.3), 0.1, 0.028, steps=8)


def _head(head, top, tin, trim):
    face.head(head, FACE, tin, trim, iris="241c28", white=LAMP, sides=14)
    face.brows(head, IRON, 0.21, 0.026)
    head.stud(PINK, (0, 0.375, 0.09), 0.04, sides=3, height=0.9)
    for side in head.both():
        side.pipe(BRASS, [(0.32, 0.02, 0.14, 0.085), (0.385, 0.02, 0.14, 0.07)])
        for height in (0.14, 0.05, -0.04):
            side.pipe(IRON, [(0.14, 0.34, 0.065, 0.009), (0.36, 0.36, height, 0.008), (0.54, 0.33, height * 1.5 - 0.02, 0.006)], 3)
    for side in top.both():
        ear = side.at((0.2, 0, -0.04), (0, 0, 24))
        ear.lathe(trim, [(-0.03, (0.14, 0.07)), (0.12, (0.11, 0.05)), (0.33, 0)], 6)
        ear.at((0, 0.035, 0)).lathe(PINK, [(0.02, (0.085, 0.04)), (0.12, (0.068, 0.03)), (0.26, 0, -0.02)], 6)
    top.pipe(IRON, [(0, 0, 0.04, 0.014), (0.03, 0, 0.17, 0.012), (-0.02, 0, 0.28, 0.012)], 4)
    top.ball("ff5a48", (-0.02, 0, 0.31), 0.045, sides=6)


def _limbs(cat, tin, trim, boxes):
    for side, out in SIDES.items():
        arm, fore, hand = (cat.on(part + side) for part in ("Arm", "Fore", "Hand"))
        arm.ball(trim, (0, 0, 0), 0.11)
        arm.pipe(stripes(IRON, "8b93ab"), [(0, 0, -0.068 * ring, 0.048) for ring in range(6)])
        fore.ball(BRASS, (0, 0, 0), 0.066, sides=6)
        fore.pipe(stripes(tin, trim), [(0, 0, -0.02, 0.055), (0, 0, -0.22, 0.085), (0, 0, -0.28, 0.095)], 7)
        if boxes:
            hand.ball("d8453c", (0, 0, -0.02), (0.16, 0.17, 0.18))
            hand.ball("d8453c", (-out * 0.12, 0.07, 0.03), 0.07, sides=6)
        else:
            for claw in hand.around(3):
                claw.pipe(BRASS, [(0, 0.03, 0.11, 0.035), (0, 0.13, 0, 0.03), (0, 0.08, -0.15, 0)], 4)
        foot = "Foot" + side
        cat.tube(stripes(IRON, "8b93ab"),
                 [((out * (0.16 + 0.008 * ring), 0, 0.46 - 0.072 * ring), 0.065, {"Hips": 1 - ring / 5, foot: ring / 5})
                  for ring in range(6)], sides=6)
        cat.on(foot).ball(tin, (0, 0.06, 0.08), (0.14, 0.21, 0.095))
        for toe in (-0.07, 0, 0.07):
            cat.on(foot).pipe(BRASS, [(toe, 0.21, 0.07, 0.028), (toe * 1.2, 0.33, 0.02, 0)], 4)
