"""The bug in Mary's computer: a fat beetle with a microchip on its back, which flies worse than it thinks."""
from . import face, townsfolk
from .acting import loop, wave
from .creature import Creature, at_rest
from .posing import pose
from .shape import stripes
from .skeleton import SIDES

FACE = townsfolk.oval(0.125, 0.2, eye=0.056)
JOINTS = {"Belly": ("Root", (0, 0, 0)), "Head": ("Belly", (0, 0.15, 0.04)),
          **{part + side: ("Belly", (out * 0.05, 0.04, 0.12)) for part in ("Wing", "Case") for side, out in SIDES.items()},
          **{"Legs" + side: ("Belly", (out * 0.08, 0, -0.08)) for side, out in SIDES.items()}}
SKIN, SHELL, DARK, GLOW, GOLD = "b6e85a", "e84fa0", "3a2c58", "f4ff9a", "f2c14e"


def make():
    bug = Creature("Bug", JOINTS, FACE)
    belly, head = bug.on("Belly"), bug.on("Head")
    belly.pipe(stripes(GLOW, GLOW, DARK, SKIN, DARK, SKIN), [
        (0, -0.31, -0.09, 0), (0, -0.26, -0.07, 0.085), (0, -0.18, -0.04, 0.14), (0, -0.12, -0.02, 0.158), (0, -0.05, 0, 0.16),
        (0, 0.02, 0, 0.145), (0, 0.12, 0.02, 0.08)], 10)
    belly.box(DARK, (0, -0.09, 0.15), (0.12, 0.14, 0.035))
    for pin in range(4):
        belly.box(GOLD, (0, -0.14 + pin * 0.033, 0.142), (0.165, 0.014, 0.025))
    face.head(head, FACE, SKIN, "7ab83c", iris="241c28")
    face.brows(head, DARK, 0.08, 0.011)
    for side in bug.on("Hat").both():
        side.pipe(DARK, [(0.03, 0, 0, 0.01), (0.06, 0, 0.12, 0.007), (0.12, 0.05, 0.17, 0.007)], 4)
        side.ball(GLOW, (0.13, 0.06, 0.175), 0.028, sides=6)
    for side, out in SIDES.items():
        wing, case, legs = (bug.on(part + side).at(scale=(out, 1, 1)) for part in ("Wing", "Case", "Legs"))
        wing.at(angles=(0, -22, 0)).ball("dff4ff", (0.2, 0, 0), (0.2, 0.075, 0.01))
        lifted = case.at(angles=(25, 25, -35))
        lifted.ball(SHELL, (0.08, -0.1, 0.02), (0.095, 0.16, 0.04))
        for x, y in ((0.06, -0.04), (0.1, -0.15)):
            lifted.ball(DARK, (x, y, 0.05), (0.03, 0.03, 0.012), sides=6)
        for y in (0.06, -0.02, -0.1):
            legs.pipe(DARK, [(0, y, 0, 0.015), (0.1, y + 0.03, -0.06, 0.013), (0.07, y, -0.16, 0.011)], 4)
            legs.ball(SHELL, (0.07, y + 0.012, -0.17), (0.022, 0.034, 0.018), sides=6)
    flying = pose({**at_rest(JOINTS), **face.PLAIN}, Belly=(-22, 0, 0), Head=(14, 0, 0), lids=(0.12, 0.08, 0.1), brows=(0.5, 18, 0.4),
                  mouth=(0.6, 1, 0.2))
    return bug, {"idle": loop(1.2, flying, wave(9, WingL=(0, 0, 42), WingR=(0, 0, -42), CaseL=(0, 0, 4), CaseR=(0, 0, -4)),
                              wave(2, BellyAt=(0, 0, 0.025), LegsL=(22, 0, 0), LegsR=(-22, 0, 0), hat=(0, 12, 0)),
                              wave(1, Head=(0, 14, 9), eyes=(14, 0, 0), Belly=(0, 0, 8)))}
