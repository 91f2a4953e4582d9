"""Costumes that the police could just afford."""
from math import cos, radians, sin

from . import policeman
from .policeman import BELLY, BRASS, LAMP, LEATHER, SKIN, TROUSERS, TUNIC, hat
from .shape import gores, stripes

WHITE, INK, ORANGE = "fffaf0", "221f2e", "ff9a2a"


def crossing_duty():
    """Paint was too dear."""
    return policeman.dressed("CrossingDuty", _carpet, _zebra_helmet, policeman.lamp, hands=WHITE), {}


def tea_break():
    """He is the teapot."""
    return policeman.dressed("TeaBreak", _cosy, _lid, policeman.beacon, hands="f0d0a0"), {}


def the_evidence():
    """He has been at it."""
    return policeman.dressed("TheEvidence", _doughnut, policeman.trousers, policeman.helmet, policeman.lamp), {}


def frozen_assets():
    """Caught by the cold."""
    return policeman.dressed("FrozenAssets", _lolly, _ice_hat, policeman.beacon, hands="a8dcec"), {}


def _carpet(figure):
    """A striped carpet wound round him. One end drags."""
    figure.trunk(stripes(INK, WHITE), [(z, wide * 1.06, deep * 1.06, ahead) for z, wide, deep, ahead in BELLY], 16)
    figure.trunk(stripes(WHITE, INK), [(0.4, 0.4, 0.37, 0.03), (0.5, 0.43, 0.4, 0.035), (0.6, 0.44, 0.41, 0.04)], 16)
    figure.tube(stripes(INK, WHITE), [((0.3, -0.3 - ring * 0.16, 0.44 - min(ring, 3) * 0.13), (0.15, 0.02)) for ring in range(6)], "BipRoot", 6)
    for fringe in range(5):
        figure.on("BipRoot").pipe("e8d9b8", [(0.18 + fringe * 0.06, -1.1, -0.6, 0.01), (0.18 + fringe * 0.06, -1.2, -0.62, 0)], 3)
    figure.arms(WHITE, (0.1, 0.08, 0.065))
    figure.cuffs(INK, "UpperArm", 0.35, 0.7, 0.1)
    figure.cuffs(INK, "Forearm", 0.3, 0.65, 0.084)
    policeman.trousers(figure)
    sign = figure.back(1.05).at((0, 0.4, 1.02), (-12, 0, 0))
    sign.stud(ORANGE, (0, 0, 0), 0.11, sides=12, height=0.2)
    sign.box(WHITE, (0, 0.026, 0), (0.13, 0.01, 0.034))


def _zebra_helmet(figure):
    hat(figure).lathe(gores(INK, WHITE), ((-0.008, 0.205), (0.005, 0.205), (0.035, 0.158), (0.135, 0.145), (0.22, 0.108), (0.26, 0.05)), 14)
    for side in hat(figure).both():
        side.tube(WHITE, [((0.13, -0.02, 0.1), 0.03), ((0.19, -0.03, 0.2), (0.035, 0.02)), ((0.2, -0.03, 0.27), 0)], sides=5)


def _cosy(figure):
    wool = ("d88a4a", "f0d0a0", "4f9e8a")
    rows = [(0.48, 0.34, 0.31, 0.03), (0.56, 0.42, 0.39, 0.035), (0.72, 0.47, 0.44, 0.045), (0.9, 0.47, 0.44, 0.05), (1.08, 0.42, 0.39, 0.04), (1.22, 0.33, 0.28, 0.02),
            (1.33, 0.24, 0.19, 0), (1.38, 0.13, 0.12, 0)]
    figure.trunk(lambda band, step: wool[(band + step // 2) % 3], rows, 18)
    spout = figure.back(0.85)
    spout.pipe("f0d0a0", [(0, 0.42, 0.75, 0.12), (0, 0.62, 0.85, 0.08), (0, 0.76, 1.04, 0.055), (0, 0.86, 1.1, 0.06)], 9)
    spout.pipe("a8dcec", [(0, 0.88, 1.09, 0.02), (0, 0.93, 1, 0)], 5)
    spout.pipe("f0d0a0", [(0, -0.36, 1.05, 0.045), (0, -0.62, 1.02, 0.045), (0, -0.66, 0.78, 0.045), (0, -0.38, 0.62, 0.045)], 7)
    figure.arms("d88a4a", (0.1, 0.08, 0.07))
    figure.cuffs("4f9e8a", "Forearm", 0.7, 1, 0.082)
    figure.legs(TROUSERS, (0.13, 0.085, 0.065))
    figure.shoes(LEATHER, BRASS, 0.088)
    tag = figure.back(0.9).at((0.34, 0.32, 0.82), (0, 0, -35))
    tag.pipe(WHITE, [(0, 0, 0.2, 0.005), (0, 0.03, 0.05, 0.005)], 3)
    tag.box("ffdc3c", (0, 0.03, 0), (0.1, 0.012, 0.1))


def _lid(figure):
    lid = hat(figure)
    lid.lathe(stripes("f0d0a0", "4f9e8a", "f0d0a0", "f0d0a0"), [(-0.01, 0.23), (0.02, 0.24), (0.05, 0.22), (0.16, 0.14), (0.2, 0.05)], 14)
    lid.lathe(BRASS, [(0.2, 0.05), (0.285, 0.06)], 8)
    lid.pipe("eef4fa", [(0.15, 0.1, 0.2, 0.02), (0.2, 0.1, 0.32, 0.03), (0.15, 0.1, 0.44, 0)], 5)


def _doughnut(figure):
    figure.trunk(TUNIC, BELLY, sides=16)
    policeman.buttons(figure, BRASS)
    # One bite is gone.
    ring = figure.back(0.78)
    # The icing ends before the dough: in one plane, their cut faces would flicker.
    for paint, first, last, lift, radius in (("e8b06a", 75, 375, 0, 0.15), ("f08cb0", 78, 372, 0.035, 0.141)):
        turns = [radians(min(max(turn, first), last)) for turn in range(75, 376, 25)]
        ring.tube(paint, [((0.46 * cos(turn), 0.045 + 0.44 * sin(turn), 0.78 + lift), radius) for turn in turns], sides=7)
    for number in range(9):
        turn, lift = radians(85 + number * 33), (0.15, 0.11, 0.13)[number % 3]
        reach = 0.46 + (0.1, 0.02, -0.05)[number % 3]
        ring.at((reach * cos(turn), 0.045 + reach * sin(turn), 0.8 + lift), (0, number * 50, number * 70)).box(
            ("ffdc3c", "4fb0c0", WHITE, "7ab84e")[number % 4], (0, 0, 0), (0.05, 0.016, 0.016))
    crumbs = figure.back(1.1)
    for x, z, ahead in ((0.06, 1.08, 0.35), (-0.08, 1.16, 0.31), (0.1, 1.2, 0.27)):
        crumbs.ball("e8b06a", (x, ahead, z), 0.018, sides=5)
    figure.arms(TUNIC, (0.1, 0.075, 0.06))
    figure.cuffs("f2eee4", "Forearm", 0.78, 1, 0.074)


def _lolly(figure):
    """He stands in it up to his neck, and salutes."""
    ice = ("ff8fa8", "ffb3c4", "ffd0a0", "fff0c0")
    rows = [(0.34, 0.4, 0.32, 0.03), (0.4, 0.46, 0.37, 0.03), (0.62, 0.48, 0.4, 0.04), (0.85, 0.48, 0.42, 0.045), (1.05, 0.47, 0.4, 0.04), (1.22, 0.4, 0.31, 0.02), (1.33, 0.27, 0.21, 0), (1.38, 0.14, 0.12, 0)]
    figure.trunk(lambda band, step: ice[min(3, band // 2)], rows, 16)
    for side in figure.both():
        for x in (0.14, 0.34):
            side.tube("fff4f6", [((x, 0.44 - x * 0.35, 0.55), (0.025, 0.02)), ((x, 0.44 - x * 0.35, 1.02), (0.025, 0.02))], figure.back_weights(0.8), 4)
    stick = figure.back(0.4)
    stick.box("e8c89a", (0, 0.03, 0.2), (0.17, 0.06, 0.4))
    figure.arms("ffb3c4", (0.1, 0.08, 0.07))
    figure.legs("e8c89a", (0.11, 0.07, 0.055))
    figure.shoes(LEATHER, "a8dcec", 0.09)
    for number, icicle in enumerate(figure.back(0.36).at((0, 0.03, 0.36)).around(7)):
        icicle.pipe("d8f0f8", [(0, 0.36, 0, 0.03), (0, 0.37, -0.1 - number % 3 * 0.04, 0)], 4)
    bite = figure.back(1.24).at((0.34, 0.1, 1.26))
    bite.ball("fff4f6", (0, 0, 0), (0.09, 0.12, 0.08), sides=7)


def _ice_hat(figure):
    cap = hat(figure)
    cap.lathe(stripes("a8dcec", "a8dcec", "cfeef8", "a8dcec"), [(-0.01, 0.2), (0.02, 0.2), (0.05, 0.16), (0.16, 0.15), (0.24, 0.07), (0.285, 0.06)], 9)
    for number, icicle in enumerate(cap.around(8)):
        icicle.pipe("d8f0f8", [(0, 0.19, 0, 0.02), (0, 0.195, -0.05 - number % 2 * 0.04, 0)], 4)
