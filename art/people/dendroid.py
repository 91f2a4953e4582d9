"""The walking trees: a face in the trunk, roots for feet, and a crown that bobs like a wig."""
from random import Random

from . import face, stomper
from .creature import Creature
from .shape import gores, stripes
from .skeleton import SIDES, Face

JOINTS = stomper.joints(neck=0.75, shoulder=(0.31, 1.22), arms_on="Head")
TRUNK = ((-0.26, 0.27, 0.25, 0), (-0.08, 0.32, 0.29, 0), (0.08, 0.31, 0.28, 0), (0.35, 0.28, 0.26, 0), (0.6, 0.27, 0.25, 0),
         (0.85, 0.3, 0.28, 0), (0.95, 0.2, 0.2, 0))
FACE = Face(TRUNK, eye=(0.118, 0.205, 0.53), eye_radii=(0.078, 0.098), brow=(0.13, 0.275, 0.68), mouth=(0.21, 0.16), crown=0.85)
OAK, BIRCH = ("9a6a44", "7a5036"), ("e6dcc8", "b8aa9a")
STRAW, EYE = "e8c468", "fff0a0"


def make(name, bark, crown):
    tree = Creature(name, JOINTS, FACE)
    light, dark = bark
    streaked = gores(light, light, dark, light, light, light, dark)
    head = tree.on("Head")
    face.head(head, FACE, streaked, dark, iris="c8501e", white=EYE, sides=14)
    face.brows(head, "3d5a2c", 0.22, 0.036)
    head.pipe(stripes(dark, dark, STRAW),
              [(0, 0.2, 0.39, 0.06), (0.01, 0.36, 0.4, 0.04), (0.02, 0.44, 0.45, 0.036), (0.02, 0.445, 0.455, 0)])
    tree.on("Hips").lathe(streaked, [(-0.2, 0.17), (-0.08, 0.3), (0.1, 0.27)], 14)
    tree.on("Tail").pipe(dark, [(0, 0.05, 0, 0.05), (0, -0.15, 0.08, 0.03), (0.04, -0.24, 0.24, 0)], 5)
    _limbs(tree, light, dark)
    crown(tree.on("Hat"), dark)
    return tree, stomper.clips(JOINTS)


def _limbs(tree, light, dark):
    for side, out in SIDES.items():
        arm, fore, hand, foot = (part + side for part in ("Arm", "Fore", "Hand", "Foot"))
        x, _, z = tree.joint(arm)
        tree.tube(light, [((x * 0.7, 0, z + 0.03), 0.1, "Head"), ((x, 0, z - 0.04), 0.085, arm), ((x, 0, z - 0.27), 0.058, arm),
                          ((x, 0, z - 0.34), 0.075, {arm: 0.5, fore: 0.5}), ((x, 0, z - 0.42), 0.052, fore),
                          ((x, 0, z - 0.66), 0.062, fore)], sides=7)
        for finger in tree.on(hand).around(4, 20):
            finger.pipe(dark, [(0.02, 0, 0.09, 0.035), (0.12, 0, -0.03, 0.028), (0.1, 0, -0.19, 0)], 4)
        tree.on(fore).ball("6fa84a", (out * 0.11, -0.03, 0), (0.1, 0.05, 0.03), sides=6)
        tree.tube(light, [((out * 0.13, 0, 0.52), 0.14, "Hips"), ((out * 0.19, 0.02, 0.28), 0.1, {"Hips": 0.45, foot: 0.55}),
                          ((out * 0.2, 0, 0.03), 0.135, foot)], sides=7)
        for root in tree.on(foot).around(4, out * 12):
            root.pipe(dark, [(0, 0.03, 0.13, 0.065), (0, 0.18, 0.07, 0.05), (0.03, 0.33, 0.01, 0)], 5)


def leafy(shade, leaf, fruit):
    def crown(hat, bark):
        chance = Random(leaf)
        hat.ball(leaf, (0, -0.02, 0.5), (0.46, 0.44, 0.36), sides=10)
        for number, bough in enumerate(hat.around(6, 30)):
            size, height = chance.uniform(0.27, 0.34), chance.uniform(0.24, 0.36)
            bough.pipe(bark, [(0, 0.15, -0.05, 0.07), (0, 0.4, 0.2, 0.04)], 5)
            bough.ball(shade if number % 2 else leaf, (0, 0.44, height), (size, size, size * 0.78))
            bough.ball(fruit, (chance.uniform(-0.12, 0.12), 0.44 + size * 0.9, height - 0.07), 0.065, sides=6)
    return crown


def fir(hat, _):
    for tier, radius in enumerate((0.68, 0.54, 0.38)):
        hat.at((0, 0, tier * 0.29), (0, tier * 20, 4 - tier * 5)).lathe(
            stripes("2f5f8a", "4f93c4", "bfe4f2"), [(0.06, 0.2), (0, radius), (0.3, radius * 0.42), (0.5, 0)], 9)


def scarecrow(hat, _):
    """It has helped itself to the farmer's hat."""
    tipped = hat.at(angles=(-8, 0, 7))
    tipped.lathe(stripes(STRAW, STRAW, "b8483c", STRAW, STRAW),
                 [(0, 0.3), (0.03, 0.72), (0.09, 0.33), (0.2, 0.31), (0.48, 0.24), (0.54, 0)], 12)
    for wisp in hat.around(11, 50)[:9]:
        wisp.pipe("f2dc8c", [(0, 0.25, 0.03, 0.055), (0, 0.38, -0.08, 0.035), (0.03, 0.41, -0.24, 0)], 4)
    tipped.ball("ee8a35", (0.42, 0.1, 0.19), (0.15, 0.15, 0.12))


def thorny(hat, bark):
    for number, bough in enumerate(hat.around(7)):
        top = 0.4 + 0.14 * (number % 3)
        bough.pipe(bark, [(0, 0.14, 0, 0.08), (0.04, 0.3, top * 0.5, 0.05), (-0.04, 0.28, top * 0.8, 0.03), (0, 0.42, top, 0)], 5)
        bough.ball("9a5cc0", (0.04, 0.35, top * 0.55), (0.11, 0.11, 0.07), sides=6)


KINDS = {
    "DendroidPeter": (OAK, scarecrow),
    "DendroidRed": (OAK, leafy("b03a30", "e05a3a", "ffd25a")),
    "DendroidGreen": (OAK, leafy("4c8a4c", "86c050", "e8483c")),
    "DendroidBlue": (OAK, fir),
    "DendroidYellow": (BIRCH, leafy("d89a2c", "f7d24e", "9c5636")),
    "DendroidRunner": (BIRCH, thorny),
}
