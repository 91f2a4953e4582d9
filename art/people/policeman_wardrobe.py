"""More of the policeman's costumes. Moustache and lamp stay, and the budget never quite sufficed."""
from . import costume_acts, policeman
from .figure import CHEST
from .policeman import BELLY, BRASS, GLOVE, LAMP, LEATHER, SKIN, TROUSERS, hat
from .shape import gores, stripes

CARD, CARD_DARK, TAPE, WHITE, INK = "c99a62", "9c7040", "ead7ae", "fffaf0", "221f2e"


def return_to_sender():
    """Insufficient postage."""
    return policeman.dressed("ReturnToSender", _parcels, _parcel_hat, policeman.beacon, hands=CARD), {}


def retired_since_tuesday():
    """Nobody has told him."""
    return policeman.dressed("RetiredSinceTuesday", _braces, _flat_cap, policeman.beacon, costume_acts.shovel, hands=SKIN), {"OldmanShovel": costume_acts.digs()}


def secret_lighthouse():
    """Undercover, and seen for miles."""
    return policeman.dressed("SecretLighthouse", _tower, _lantern_room, hands=WHITE), {}


def _parcels(figure):
    box = figure.back(0.85)
    for low, high, wide, deep in ((0.5, 0.9, 0.82, 0.76), (0.92, 1.34, 0.72, 0.62)):
        middle = (low + high) / 2
        part = figure.back(middle)
        part.box(CARD, (0, 0.04, middle), (wide, deep, high - low))
        part.box(TAPE, (0, 0.04, middle), (0.09, deep + 0.014, high - low + 0.014))
        for side in part.both():
            side.box(CARD_DARK, (wide / 2 - 0.08, 0.04, high + 0.008), (0.16, deep, 0.014))
    # Stamps in place of medals.
    for x, z, paint in ((-0.24, 1.2, "d8504a"), (-0.14, 1.21, "4fb0c0"), (-0.24, 1.07, "7ab84e"), (0.2, 1.16, "e8c46a")):
        stamp = figure.back(z).at((x, 0.355, z))
        stamp.box(WHITE, (0, 0, 0), (0.085, 0.01, 0.1))
        stamp.box(paint, (0, 0.006, 0), (0.06, 0.01, 0.075))
    box.at((0.12, 0.428, 0.7), (0, -8, 0)).box("d8504a", (0, 0, 0), (0.36, 0.01, 0.1))
    figure.arms(CARD_DARK, (0.07, 0.055, 0.05))
    figure.legs(CARD_DARK, (0.11, 0.075, 0.06))
    for side in "RL":
        for bone, start, end, size in ((f"Bip{side}UpperArm", 0.1, 0.85, 0.13), (f"Bip{side}Forearm", 0.15, 0.95, 0.11), (f"Bip{side}Calf", 0.1, 0.8, 0.13)):
            head, tail = figure.joint(bone), figure.bones[bone].tail
            figure.tube(gores(CARD, CARD_DARK), [(head.lerp(tail, start), size), (head.lerp(tail, end), size)], bone, sides=4)
    figure.shoes(CARD_DARK, INK, 0.09)


def _parcel_hat(figure):
    lid = hat(figure)
    lid.box(CARD, (0, 0, 0.1), (0.33, 0.3, 0.22))
    lid.box(TAPE, (0, 0, 0.1), (0.07, 0.312, 0.232))
    lid.box(CARD_DARK, (0, 0.19, 0), (0.36, 0.12, 0.016))
    lid.at((0, 0.156, 0.12)).box(BRASS, (0, 0, 0), (0.08, 0.012, 0.09))
    lid.lathe(BRASS, [(0.21, 0.06), (0.285, 0.055)], 7)


def _braces(figure):
    """The tunic is at the cleaner's. The slippers are his own."""
    shirt, braces = "f2ead8", "b8463c"
    figure.trunk(stripes(TROUSERS, TROUSERS, *[shirt] * 4), BELLY, 16)
    for side in figure.both():
        path = ((0.15, 0.435, 0.84), (0.15, 0.415, 1), (0.15, 0.32, 1.2), (0.16, 0.14, 1.345), (0.15, -0.1, 1.33), (0.12, -0.3, 1.1), (0.1, -0.37, 0.84))
        side.tube(braces, [(point, (0.028, 0.012), figure.back_weights(point[2])) for point in path], sides=4)
        side.at((0.15, 0.44, 0.84)).stud(BRASS, (0, 0, 0), 0.026, figure.back_weights(0.84), sides=6)
    for height, ahead in ((0.98, 0.435), (1.1, 0.385), (1.21, 0.305)):
        figure.back(height).stud("c8b890", (0, ahead, height), 0.018, sides=6)
    figure.arms(shirt, (0.1, 0.085, 0.08))
    figure.cuffs(SKIN, "Forearm", 0.45, 1, 0.062)
    figure.legs(TROUSERS, (0.14, 0.09, 0.075))
    for side in "RL":
        figure.shoe("8a5a86", "5a3a56", side, 0.1)
        slipper = figure.on(f"Bip{side}Foot")
        slipper.ball("f0d0e0", (0, 0.2, 0.01), 0.045, sides=6)
    watch = figure.back(0.95)
    watch.pipe(BRASS, [(-0.15, 0.44, 0.95, 0.008), (-0.05, 0.47, 0.9, 0.008), (0.05, 0.47, 0.93, 0.008)], 3)
    paper = figure.back(0.78).at((-0.43, 0.06, 0.8), (0, -12, 0))
    paper.lathe(stripes("efe9da", "d8d2c2"), [(-0.16, 0.045), (0, 0.05), (0.2, 0.045)], 7)


def _flat_cap(figure):
    cap = hat(figure)
    cap.lathe(gores("8a7a5a", "9c8b68", "7a6a4c"), [(-0.01, 0.17), (0.03, 0.2), (0.09, 0.19), (0.14, 0.1), (0.15, 0)], 12)
    cap.tube("6a5c42", [((0, 0.13, 0.01), (0.13, 0.02)), ((0, 0.27, -0.005), (0.1, 0.012))], sides=7)
    cap.lathe(BRASS, [(0.13, 0.06), (0.285, 0.05)], 7)


def _tower(figure):
    """White and blue rings from his feet to his collar, with a gull."""
    blue = "3f78c0"
    rows = [(0.3, 0.46, 0.44, 0.03), (0.32, 0.46, 0.44, 0.03), (0.55, 0.44, 0.42, 0.035), (0.78, 0.43, 0.41, 0.045), (1, 0.39, 0.37, 0.04), (1.2, 0.33, 0.29, 0.02),
            (1.33, 0.26, 0.21, 0), (1.38, 0.14, 0.12, 0)]
    figure.trunk(stripes(blue, blue, WHITE, blue, WHITE, blue, WHITE), rows, 14)
    door = figure.back(0.55)
    door.box("7a5230", (0, 0.455, 0.5), (0.17, 0.03, 0.3))
    door.stud(BRASS, (0.05, 0.475, 0.5), 0.014, sides=5)
    for x, z, ahead in ((-0.17, 0.92, 0.4), (0.17, 1.06, 0.35)):
        window = figure.back(z).at((x, ahead, z), (-14, -x * 60, 0))
        window.hoop(BRASS, (0, 0, 0), 0.05, 0.014, steps=6, sides=3)
        window.stud("ffd98a", (0, -0.005, 0), 0.045, sides=8, height=0.3)
    figure.arms(blue, (0.1, 0.075, 0.06))
    figure.cuffs(WHITE, "UpperArm", 0.45, 0.8, 0.096)
    figure.cuffs(WHITE, "Forearm", 0.35, 0.7, 0.08)
    figure.legs(LEATHER, (0.14, 0.085, 0.065))
    figure.shoes(LEATHER, "8a8f98", 0.1)
    gull = figure.on(CHEST).at((0.29, 0.02, 0.1), (0, 0, -25), (1.15, 1.15, 1.15))
    gull.ball(WHITE, (0, 0, 0.03), (0.05, 0.1, 0.05), sides=8)
    gull.ball(WHITE, (0, 0.09, 0.09), 0.038, sides=7)
    gull.pipe("ff9a2a", [(0, 0.12, 0.088, 0.014), (0, 0.175, 0.08, 0)], 4)
    for side in gull.both():
        side.tube("aab4c0", [((0.04, 0.04, 0.05), 0.012), ((0.055, -0.06, 0.05), (0.014, 0.03)), ((0.03, -0.17, 0.06), 0)], sides=4)
        side.stud(INK, (0.022, 0.118, 0.105), 0.008, sides=4)


def _lantern_room(figure):
    """Two beams in place of discretion."""
    top = hat(figure)
    top.lathe(stripes("3f78c0", WHITE, "3f78c0"), [(-0.01, 0.2), (0.03, 0.23), (0.06, 0.23), (0.07, 0.16)], 10)
    top.lathe(LAMP, [(0.07, 0.11), (0.25, 0.11)], 8)
    for bar in top.around(4):
        bar.pipe(BRASS, [(0, 0.14, 0.06, 0.01), (0, 0.14, 0.26, 0.01)], 3)
    top.lathe(stripes("3f78c0", "3f78c0", BRASS), [(0.25, 0.17), (0.27, 0.17), (0.36, 0.05), (0.4, 0.02)], 8)
    for side in top.both():
        side.tube("fff0b0", [((0.1, 0, 0.16), 0.03), ((0.42, 0, 0.17), 0.1)], sides=8)
    policeman.beacon(figure)
