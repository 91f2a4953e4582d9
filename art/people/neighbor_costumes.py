"""The neighbour's costumes. They have his bones and props, and play his clips."""
from mathutils import Vector

from . import neighbor
from .figure import CHEST, HEAD
from .neighbor import BRASS, COPPER, HAIR, RUBBER, SKIN, TIN_DARK, foot
from .shape import gores, stripes

WHITE, INK, ORANGE, LEAF, WOOD = "fffaf0", "241c28", "ff9a2a", "6fb04e", "9a6238"


def bath_night():
    """Called out of the bath, he has brought the shower along."""
    return neighbor.dressed("NeighborUncommon", _gown, _shower, _suds), {}


def garden_gnome():
    """The tallest garden gnome in the world."""
    return neighbor.dressed("NeighborRare", _smock, _gnome_head, _toadstool), {}


def deep_sea_diver():
    """He has been down the drain, and not all of it has let go of him."""
    return neighbor.dressed("NeighborEpic", _diving_suit, _diving_helmet, _sea_life, hands="d9824e"), {}


def behind(figure):
    """A view from the ground under what he carries on his back."""
    return figure.on(CHEST).at(Vector((0, -0.25, 0)) - figure.joint(CHEST))


def eyes(shape, x, y, z, radius):
    for side in shape.both():
        side.stud(WHITE, (x, y, z), radius, sides=6, height=0.7)
        side.stud(INK, (x, y + radius * 0.6, z), radius * 0.45, sides=5)


def _gown(figure):
    pink, pale = "f08cb0", "ffe0ea"
    rows = [(0.78, 0.3, 0.28, -0.02), (0.85, 0.295, 0.275, -0.02), (1.1, 0.25, 0.23, 0), (1.25, 0.195, 0.185, 0.017),
            (1.3, 0.195, 0.185, 0.025),
            (1.45, 0.19, 0.17, 0.04), (1.62, 0.2, 0.16, 0.07), (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(stripes(pale, pink, pink, pale, *[pink] * 4), rows)
    for side in figure.both():
        lapel = ((0, 0.205, 1.32, 0.02), (0.06, 0.215, 1.55, 0.04), (0.11, 0.17, 1.73, 0.05), (0.08, 0.02, 1.77, 0.045),
                 (0, -0.01, 1.77, 0.04))
        side.tube(pale, [(point[:3], point[3], figure.back_weights(point[2])) for point in lapel], sides=5)
        side.tube(pale, [((0, 0.21, 1.28), 0.025), ((0.05, 0.25, 1.15), 0.02), ((0.06, 0.27, 1.03), 0.028)], figure.back_weights(1.2), 4)
    figure.arms(pink, (0.075, 0.058, 0.075))
    figure.cuffs(pale, "Forearm", 0.78, 0.98, 0.085)
    figure.legs(SKIN, (0.07, 0.042, 0.03))
    figure.shoe(WHITE, pink, "L", 0.085)
    rabbit = figure.on("BipLFoot").at((0, 0.24, 0))
    rabbit.stud(pink, (0, 0.072, -0.01), 0.02, sides=5)
    for side in rabbit.both():
        side.tube(WHITE, [((0.035, -0.02, 0.02), 0.014), ((0.06, -0.03, 0.13), (0.032, 0.014)), ((0.085, -0.02, 0.21), 0)], sides=4)
        side.at((0.04, 0.04, 0.028), (-40, 0, 0)).stud(INK, (0, 0, 0), 0.012, sides=5)
    foot(figure).lathe(stripes(WHITE, "4f86d0", WHITE, WHITE, "a8dcec"),
                       [(0, 0.11), (0.07, 0.17), (0.11, 0.18), (0.19, 0.15), (0.22, 0.2), (0.18, 0)])
    foot(figure).at((0.2, 0, 0.12)).hoop(WHITE, (0, 0, 0), 0.055, 0.016, steps=6, sides=3)


def _shower(figure):
    cap = [(-0.035, 0.17), (0, 0.128), (0.045, 0.185), (0.12, 0.17), (0.17, 0.09), (0.18, 0)]
    figure.on("Hat").at((0, 0.01, 0), (-18, 0, 0)).lathe(lambda band, step: WHITE if band == 0 or (band + step) % 3 == 0 else "6fc8e0", cap,
                                                         12)
    back = behind(figure)
    back.at((0, 0.03, 0)).lathe(stripes(WHITE, WHITE, "4f86d0", WHITE),
                                [(1.33, 0.08), (1.38, 0.15), (1.6, 0.15), (1.66, 0.15), (1.74, 0.08)], 9)
    back.pipe(BRASS, [(-0.06, 0, 1.7, 0.02), (-0.24, 0.02, 1.9, 0.02), (-0.3, 0.06, 2.22, 0.02), (-0.26, 0.16, 2.3, 0.02),
                      (-0.22, 0.22, 2.27, 0.025),
                      (-0.19, 0.26, 2.22, 0.09)], 6)
    back.pipe(BRASS, [(0.08, 0, 1.7, 0.016), (0.21, 0, 1.86, 0.016)], 5)
    duck = figure.on("Gauge").at((0.05, 0, 0.04), (0, -20, 0))
    duck.ball("ffdc3c", (0, 0, 0), (0.07, 0.095, 0.055), sides=7)
    duck.ball("ffdc3c", (0, 0.045, 0.085), 0.05, sides=7)
    duck.tube(ORANGE, [((0, 0.08, 0.078), (0.028, 0.014)), ((0, 0.135, 0.078), (0.024, 0.006))], sides=4)
    eyes(duck, 0.022, 0.084, 0.103, 0.012)


def _suds(figure):
    for x, y, z, radius in ((0.11, -0.03, 0.05, 0.055), (-0.115, -0.02, 0.04, 0.06), (-0.16, -0.04, 0.11, 0.04)):
        figure.on(HEAD).ball(WHITE, (x, y, z), radius, sides=6)
    for x, y, radius in ((0.07, 0.08, 0.07), (-0.08, 0.05, 0.06)):
        foot(figure).ball(WHITE, (x, y, 0.23), radius, sides=6)


def _smock(figure):
    blue, brown = "3f78c0", "6a4228"
    rows = [(0.95, 0.29, 0.27, 0), (1.1, 0.29, 0.28, 0.03), (1.18, 0.29, 0.285, 0.04), (1.27, 0.28, 0.275, 0.045), (1.45, 0.23, 0.22, 0.05),
            (1.62, 0.2, 0.16, 0.07), (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(stripes(blue, blue, INK, *[blue] * 4), rows)
    figure.back(1.22).at((0, 0.325, 1.225), (0, 0, 45)).hoop(BRASS, (0, 0, 0), 0.07, 0.018, steps=4)
    figure.arms(blue, (0.07, 0.05, 0.055))
    figure.cuffs(WHITE, "Forearm", 0.82, 0.98, 0.066)
    figure.legs(stripes(LEAF, LEAF, WHITE, LEAF, WHITE), (0.085, 0.052, 0.042))
    figure.cuff(brown, "BipLCalf", 0.6, 1.02, 0.07)
    figure.shoe(brown, INK, "L", 0.08)
    figure.on("BipLFoot").pipe(brown, [(0, 0.26, -0.02, 0.045), (0, 0.37, 0.02, 0.028), (0, 0.37, 0.1, 0.014), (0, 0.32, 0.11, 0)], 5)
    foot(figure).lathe(stripes("c9683e", "dd7c4c", "dd7c4c", "4a3328"), [(0, 0.115), (0.21, 0.16), (0.215, 0.185), (0.29, 0.19), (0.25, 0)])
    foot(figure).pipe(LEAF, [(0.1, 0.08, 0.25, 0.008), (0.15, 0.12, 0.46, 0.008)], 3)
    daisy = foot(figure).at((0.15, 0.13, 0.48), (-20, -15, 0))
    daisy.hoop(WHITE, (0, 0, 0), 0.045, 0.022, steps=7, sides=3)
    daisy.stud("ffdc3c", (0, 0.005, 0), 0.032, sides=6)


def _gnome_head(figure):
    cone = [(0, 0.01, -0.03, 0.15), (0, 0, 0.02, 0.145), (0, -0.04, 0.16, 0.1), (0, -0.11, 0.28, 0.06), (0.04, -0.22, 0.33, 0.03),
            (0.09, -0.31, 0.27, 0)]
    figure.on("Hat").at((0, 0.01, 0.005), (-10, 0, 0)).pipe("d8503c", cone, 10)
    beard = figure.on("Jaw", HEAD)
    beard.tube(gores(HAIR, "dcd8d4"), [((0, y, z), size) for y, z, size in (
        (0.16, -0.5, 0), (0.13, -0.36, (0.075, 0.05)), (0.11, -0.2, (0.14, 0.085)), (0.085, -0.1, (0.13, 0.09)),
        (0.06, -0.06, (0.09, 0.07)))])
    for side in figure.on(HEAD).both():
        side.pipe(HAIR, [(0.11, 0, 0.14, 0.02), (0.115, 0.035, 0.02, 0.045), (0.09, 0.07, -0.13, 0.05)])
        side.pipe(neighbor.NOSE, [(0.13, 0.03, 0.12, 0.028), (0.22, 0, 0.2, 0)], 5)


def _toadstool(figure):
    back = behind(figure)
    back.lathe(gores(WOOD, "b8804a"), [(1.25, 0.12), (1.62, 0.18), (1.6, 0)], 12)
    back.pipe(WOOD, [(-0.08, 0, 1.5, 0.014), (-0.3, 0, 2, 0.011), (-0.5, 0.05, 2.2, 0.006)], 4)
    back.pipe(WHITE, [(-0.5, 0.05, 2.2, 0.003), (-0.5, 0.05, 1.98, 0.003)], 3)
    fish = back.at((-0.5, 0.05, 1.98))
    fish.lathe(ORANGE, [(-0.25, (0.06, 0.008)), (-0.18, (0.014, 0.01)), (-0.08, (0.055, 0.028)), (0, 0)], 6)
    fish.stud(INK, (0.012, 0.02, -0.05), 0.009, sides=5)
    back.pipe(WHITE, [(0.06, 0, 1.58, 0.055), (0.2, 0, 1.87, 0.035)])
    cap = figure.on("Gauge").at(angles=(0, 0, 22))
    cap.lathe(stripes(WHITE, *["d8322c"] * 3), [(0.01, 0.03), (0, 0.13), (0.05, 0.11), (0.09, 0.06), (0.1, 0)], 9)
    for spot in cap.around(5):
        spot.at((0, 0.092, 0.06), (-45, 0, 0)).stud(WHITE, (0, 0, 0), 0.024, sides=5, height=0.3)


def _diving_suit(figure):
    canvas = "4f8e92"
    figure.trunk(stripes(canvas, canvas, RUBBER, canvas, canvas), [
        (0.98, 0.15, 0.13, 0), (1.1, 0.24, 0.2, 0), (1.24, 0.225, 0.2, 0.017), (1.31, 0.225, 0.2, 0.025), (1.55, 0.23, 0.2, 0.06),
        (1.7, 0.19, 0.15, 0.09)], 12)
    figure.trunk(stripes(BRASS, COPPER, COPPER),
                 [(1.58, 0.24, 0.215, 0.065), (1.61, 0.245, 0.215, 0.07), (1.72, 0.21, 0.17, 0.09), (1.78, 0.12, 0.11, 0.11)], 12)
    figure.arms(canvas, (0.085, 0.066, 0.06))
    figure.cuffs(BRASS, "Forearm", 0.85, 1, 0.07)
    figure.legs(canvas, (0.11, 0.075, 0.06))
    figure.cuff(BRASS, "BipLCalf", 0.8, 1, 0.082)
    figure.shoe(TIN_DARK, BRASS, "L", 0.095)
    for side in behind(figure).both():
        side.at((0.1, 0.02, 0)).lathe(stripes("f2c53d", RUBBER, "f2c53d", "f2c53d"),
                                      [(1.2, 0.095), (1.45, 0.095), (1.52, 0.095), (1.72, 0.095), (1.8, 0.03)], 7)
    chest = foot(figure)
    chest.box(WOOD, (0, 0, 0.1), (0.32, 0.3, 0.2))
    chest.box("ffdc3c", (0, 0, 0.2), (0.27, 0.25, 0.03))
    chest.at((0, -0.16, 0.2), (-15, 0, 0)).box(WOOD, (0, -0.02, 0.12), (0.32, 0.05, 0.25))
    for x in (-0.11, 0, 0.11):
        chest.box(BRASS, (x, 0, 0.1 if x else 0.15), (0.04, 0.315, 0.205 if x else 0.07))


def _diving_helmet(figure):
    """The front glass had to go, for the nose."""
    shell = ((-0.21, 0), (-0.17, 0.13), (-0.07, 0.225), (0.04, 0.24), (0.11, 0.215), (0.115, 0.232), (0.15, 0.225), (0.15, 0.195),
             (-0.02, 0.19), (-0.12, 0))
    figure.on(HEAD).tube(stripes(COPPER, COPPER, COPPER, COPPER, BRASS, BRASS, BRASS, RUBBER, RUBBER),
                         [((0, y, 0.075), (radius * 0.9, radius * 1.06)) for y, radius in shell], sides=12, axis=Vector((0, 1, 0)))
    for side in figure.on(HEAD).both():
        side.pipe(stripes(BRASS, BRASS, "7fe0d8"),
                  [(0.18, -0.01, 0.08, 0.08), (0.235, -0.01, 0.08, 0.075), (0.236, -0.01, 0.08, 0.055), (0.25, -0.01, 0.08, 0)], 7)


def _sea_life(figure):
    purple = "b060c0"
    octopus = figure.on("Hat").at((0, -0.01, 0.055))
    octopus.ball(purple, (0, -0.02, 0.085), (0.11, 0.12, 0.1))
    eyes(octopus, 0.045, 0.085, 0.075, 0.032)
    for arm in octopus.around(5, start=-54):
        arm.pipe(purple, [(0.04, 0, 0.03, 0.04), (0.15, 0, -0.02, 0.032), (0.23, 0, -0.09, 0.022), (0.29, 0, -0.04, 0)], 4)
    star = figure.back(1.43).at((0.07, 0.235, 1.43), (0, -15, 0))
    for turn in range(10, 370, 72):
        star.at(angles=(0, 0, turn)).pipe(ORANGE, [(0, 0, 0, 0.028), (0, 0, 0.09, 0)], 4)
    puffer = figure.on("Gauge").at((0.1, 0, 0.04), (0, -20, 0))
    puffer.ball("f2d86a", (0, 0, 0), 0.08, sides=7)
    eyes(puffer, 0.035, 0.066, 0.022, 0.022)
    puffer.stud(ORANGE, (0, 0.078, -0.02), 0.016, sides=5, height=1)
    for turn in range(0, 360, 45):
        puffer.at(angles=(-15 * (turn % 90 == 0), 0, turn)).pipe(WOOD, [(0, 0, 0.07, 0.014), (0, 0, 0.115, 0)], 3)
