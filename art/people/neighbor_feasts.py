"""The neighbour's costumes for feasts, and for two he should have left alone."""
from . import costume_acts, neighbor
from .figure import CHEST, HEAD
from .neighbor import BRASS, COPPER, DANGER, RUBBER, SKIN, TIN, TIN_DARK, foot, whiskers
from .neighbor_costumes import INK, LEAF, ORANGE, WHITE, WOOD, behind, eyes
from .shape import gores, stripes


def cupid_retired():
    """Wings that carry nobody."""
    return neighbor.dressed("CupidRetired", _nightshirt, _wreath, _wings, whiskers, costume_acts.bow), {"idle": costume_acts.bends_his_bow()}


def electricity_bill():
    """It haunts whoever leaves lights on."""
    return neighbor.dressed("ElectricityBill", _bills, _bulbs, _fuse_box, costume_acts.bulb, hands="f4ecd6"), {"idle": costume_acts.haunts()}


def half_a_dragon():
    """The back half has resigned."""
    return neighbor.dressed("HalfADragon", _scales, _dragon_head, _drum), {"idle": costume_acts.hiccups()}


def lamplighter():
    """He lights his own hat."""
    return neighbor.dressed("Lamplighter", _night_coat, _lantern_hat, _pole, whiskers, costume_acts.wick), {"idle": costume_acts.lights_his_hat()}


def ox_with_a_cold():
    """Doormat fur, a scarf, and steam from the nose."""
    return neighbor.dressed("OxWithACold", _doormats, _horns, _foot_bath, whiskers), {"idle": costume_acts.sneezes()}


def _gauge(figure, colour=BRASS):
    behind(figure).pipe(colour, [(0.08, 0, 1.7, 0.016), (0.21, 0, 1.86, 0.016)], 5)
    figure.on("Gauge").ball(DANGER, (0.04, 0, 0.05), (0.065, 0.065, 0.078))


def _nightshirt(figure):
    cloth, trim = "fbe8ee", "e88aa8"
    rows = [(0.62, 0.31, 0.28, -0.03), (0.68, 0.305, 0.275, -0.03), (0.95, 0.27, 0.25, -0.01), (1.25, 0.22, 0.205, 0.017), (1.45, 0.2, 0.175, 0.04),
            (1.62, 0.2, 0.16, 0.07), (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(stripes(trim, *[cloth] * 6), rows)
    for x, z, ahead in ((-0.09, 1.45, 0.2), (0.1, 1.2, 0.215), (-0.09, 0.95, 0.25)):
        _heart(figure.back(z).at((x, ahead, z), (0, x * 120, 0)), 0.034, trim)
    figure.arms(cloth, (0.08, 0.065, 0.08))
    figure.cuffs(trim, "Forearm", 0.86, 1, 0.083)
    figure.legs(SKIN, (0.07, 0.042, 0.034))
    figure.cuff("f4f0e8", "BipLCalf", 0.5, 1, 0.052)
    figure.shoe(trim, WHITE, "L", 0.08)


def _heart(shape, size, paint):
    shape.at((0, 0, -size * 0.35), (0, 45, 0)).box(paint, (0, 0, 0), (size * 1.35, size * 0.6, size * 1.35))
    for side in shape.both():
        side.stud(paint, (size * 0.477, 0, size * 0.127), size * 0.675, sides=7, height=0.55)


def _wreath(figure):
    hat = figure.on("Hat").at((0, 0, -0.02), (-10, 0, 0))
    hat.at(angles=(90, 0, 0)).hoop(LEAF, (0, 0, 0), 0.14, 0.022, steps=12, sides=4)
    for number, rose in enumerate(hat.around(4)):
        rose.ball(("e88aa8", WHITE)[number % 2], (0, 0.15, 0.015), 0.04, sides=6)


def _wings(figure):
    back = behind(figure)
    for side in back.both():
        for reach, high, size in ((0.52, 0.4, 0.1), (0.46, 0.22, 0.08), (0.34, 0.06, 0.06)):
            side.tube(WHITE, [((0.04, 0.05, 1.55), 0.03), ((reach * 0.6, -0.04, 1.55 + high * 0.7), (size, 0.02)), ((reach, -0.08, 1.52 + high), 0)], sides=4)
    # A quiver with his bow over it, and an arrow that is kinder than it looks.
    back.lathe(stripes("e88aa8", WHITE, "e88aa8", "e88aa8", WHITE, "b83c38"),
               [(1.22, 0.07), (1.28, 0.09), (1.32, 0.092), (1.6, 0.105), (1.66, 0.12), (1.72, 0.12), (1.68, 0)], 9)
    back.pipe(WOOD, [(0.02, -0.13, 1.05, 0.012), (-0.15, -0.14, 1.35, 0.02), (0.02, -0.13, 1.65, 0.012)], 5)
    back.pipe(WHITE, [(0.02, -0.13, 1.05, 0.004), (0.02, -0.13, 1.65, 0.004)], 3)
    back.pipe(WOOD, [(-0.02, 0, 1.5, 0.01), (-0.16, -0.02, 1.95, 0.01)], 4)
    back.at((-0.165, -0.02, 1.97), (0, -17, 0)).lathe(stripes("d8504a", "d8504a", "b83c38"), [(-0.02, 0.02), (0.03, 0.05), (0.09, 0.07), (0.04, 0)], 8)
    _gauge(figure)
    box = foot(figure)
    _heart(box.at((0, 0, 0.12), (-90, 0, 0), (1, 1, 1)), 0.17, "d8504a")
    box.lathe("6a3a28", [(0.02, 0.13), (0.19, 0.14)], 10)
    for x, y in ((0.1, 0.09), (-0.1, 0.1), (0.04, -0.12)):
        box.ball("7a4a30", (x, y, 0.22), 0.035, sides=6)


def _bills(figure):
    """A sheet of unpaid ones, each with a red line."""
    paper, line = "f4ecd6", "d8504a"
    rows = [(0.3, 0.36, 0.32, -0.03), (0.5, 0.34, 0.3, -0.03), (0.8, 0.31, 0.28, -0.02), (1.05, 0.275, 0.255, 0), (1.3, 0.24, 0.22, 0.02), (1.6, 0.24, 0.19, 0.06), (1.75, 0.17, 0.14, 0.09)]
    figure.skirt(lambda band, step: ("e4dabc", paper)[(band + step) % 2], rows, 16)
    for x, z, ahead in ((-0.13, 1.45, 0.235), (0.12, 1.28, 0.245), (-0.14, 1.08, 0.25), (0.13, 0.9, 0.275), (-0.1, 0.7, 0.295)):
        bill = figure.back(z).at((x, ahead, z), (0, x * 90, 0))
        bill.box(WHITE, (0, 0, 0), (0.13, 0.01, 0.15))
        for row in range(3):
            bill.box(INK if row else line, (0, 0.007, 0.045 - row * 0.04), (0.09, 0.006, 0.012))
    figure.arms(paper, (0.09, 0.08, 0.1))
    figure.legs("8a86a0", (0.07, 0.045, 0.04))
    figure.shoe("6a6680", INK, "L", 0.08)


def _bulbs(figure):
    """They flash whenever somebody has left a light on."""
    hood = figure.on(HEAD)
    hood.tube(gores("f4ecd6", "e4dabc"), [((0, -0.07, z), radius) for z, radius in ((-0.1, (0.16, 0.11)), (0.1, (0.17, 0.13)), (0.27, (0.13, 0.12)), (0.34, 0))], sides=10)
    for number, cord in enumerate(figure.on("Hat").at((0, 0, 0.02)).around(5, start=20)):
        reach = 0.2 + number % 2 * 0.05
        cord.pipe(INK, [(0, 0.08, 0.05, 0.006), (0, reach, 0.15, 0.006), (0, reach + 0.03, 0.08, 0.006)], 3)
        cord.at((0, reach + 0.03, 0.02)).lathe(stripes("fff0b0", "fff0b0", BRASS), [(-0.06, 0.015), (-0.03, 0.036), (0.03, 0.024), (0.07, 0.022)], 7)


def _fuse_box(figure):
    back = behind(figure)
    back.box("8a8f98", (0, 0, 1.5), (0.3, 0.16, 0.42))
    for row in range(3):
        for side in back.both():
            side.at((0.07, -0.085, 1.62 - row * 0.11), (0, 0, 180)).stud("fff0b0" if row else DANGER, (0, 0, 0), 0.03, sides=7)
    _gauge(figure, TIN)
    box = foot(figure)
    box.box("5a6270", (0, 0, 0.12), (0.32, 0.32, 0.24))
    box.box("ffdc3c", (0, 0.163, 0.13), (0.16, 0.012, 0.13))
    box.at((0, 0.172, 0.14), (0, 20, 0)).box(INK, (0, 0, 0), (0.022, 0.01, 0.1))
    for x in (-0.1, 0, 0.1):
        box.lathe(WHITE, [(0.24, 0.03), (0.3, 0.03)], 6) if x == 0 else box.at((x, 0.08, 0)).lathe(WHITE, [(0.24, 0.025), (0.31, 0.025)], 6)


def _scales(figure):
    green, gold = "3f9a6a", "f2c14e"
    rows = [(0.86, 0.3, 0.28, -0.03), (0.94, 0.29, 0.27, -0.02), (1.1, 0.26, 0.24, 0), (1.26, 0.225, 0.21, 0.02), (1.45, 0.21, 0.185, 0.04), (1.62, 0.21, 0.165, 0.07),
            (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(lambda band, step: gold if band == 0 else ("2f7a56", green)[(band + step) % 2], rows, 16)
    figure.back(1.3).tube(stripes("f8e0a0", "f2c14e"), [((0, ahead, z), (0.09, 0.02)) for z, ahead in ((0.98, 0.265), (1.1, 0.235), (1.25, 0.22), (1.4, 0.215), (1.55, 0.22))], sides=5)
    figure.arms(green, (0.085, 0.068, 0.075))
    figure.cuffs(gold, "Forearm", 0.82, 1, 0.08)
    figure.legs(gold, (0.095, 0.07, 0.06))
    figure.shoe(green, gold, "L", 0.095)
    for x in (-0.05, 0, 0.05):
        figure.on("BipLFoot").pipe(WHITE, [(x, 0.3, -0.05, 0.016), (x, 0.37, -0.07, 0)], 4)


def _dragon_head(figure):
    """Paper on a frame, open in front. It is startled by its own hiccups."""
    green, gold = "3f9a6a", "f2c14e"
    hat = figure.on("Hat").at((0, 0.02, 0.02), (-6, 0, 0))
    hat.tube(stripes(green, green, gold, green), [((0, y, z), radius) for y, z, radius in ((-0.18, 0.05, (0.14, 0.08)), (-0.05, 0.1, (0.2, 0.13)), (0.1, 0.11, (0.19, 0.11)), (0.26, 0.08, (0.16, 0.07)), (0.36, 0.07, (0.12, 0.04)))], sides=10)
    for side in hat.both():
        side.ball(WHITE, (0.11, 0.12, 0.22), 0.06, sides=8)
        side.stud(INK, (0.115, 0.17, 0.225), 0.026, sides=6)
        side.pipe(gold, [(0.1, -0.04, 0.2, 0.026), (0.17, -0.12, 0.34, 0.018), (0.15, -0.2, 0.46, 0)], 5)
        side.stud(INK, (0.05, 0.385, 0.085), 0.014, sides=5)
        side.pipe("d8504a", [(0.1, 0.33, 0.05, 0.014), (0.24, 0.36, 0.02, 0.01), (0.33, 0.3, 0.1, 0)], 4)
        for tooth in (0.04, 0.1):
            side.pipe(WHITE, [(tooth, 0.34, 0.04, 0.014), (tooth, 0.345, -0.02, 0)], 4)
    for number in range(4):
        hat.pipe("d8504a", [(0, -0.12 + number * 0.09, 0.2, 0.03), (0, -0.17 + number * 0.09, 0.32, 0)], 4)


def _drum(figure):
    """What is left of the back half: one rod, and a note."""
    back = behind(figure)
    back.lathe(lambda band, step: ("2f7a56", "3f9a6a")[(band + step) % 2], [(1.2, 0.1), (1.34, 0.15), (1.6, 0.15), (1.72, 0.08)], 10)
    back.tube(stripes("3f9a6a", "2f7a56"), [((0, -0.1, 1.3), 0.13), ((0, -0.3, 1.2), 0.12), ((0, -0.44, 1.12), 0.1)], sides=9)
    back.at((0, -0.45, 1.12)).box(WHITE, (0, 0, 0), (0.12, 0.012, 0.09))
    _gauge(figure)
    drum = foot(figure)
    drum.lathe(stripes(BRASS, "d8504a", "d8504a", BRASS, "f4ecd6"), [(0, 0.17), (0.03, 0.18), (0.13, 0.19), (0.22, 0.18), (0.25, 0.175), (0.24, 0)], 13)
    for number, stud in enumerate(drum.around(8)):
        stud.at((0, 0.19, 0.22 if number % 2 else 0.05)).stud(BRASS, (0, 0, 0), 0.016, sides=5)


def _night_coat(figure):
    blue, gold = "2f3f78", "ffd98a"
    rows = [(0.7, 0.33, 0.3, -0.03), (0.76, 0.325, 0.295, -0.03), (1, 0.28, 0.26, -0.01), (1.26, 0.22, 0.205, 0.017), (1.45, 0.2, 0.175, 0.04), (1.62, 0.2, 0.16, 0.07),
            (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(stripes(gold, *[blue] * 6), rows)
    for x, z, ahead, size in ((-0.1, 1.5, 0.205, 0.02), (0.09, 1.38, 0.2, 0.014), (-0.12, 1.2, 0.21, 0.016), (0.13, 1.06, 0.235, 0.022), (-0.08, 0.9, 0.275, 0.018)):
        star = figure.back(z).at((x, ahead, z))
        for turn in range(0, 360, 72):
            star.at(angles=(0, turn, 0)).pipe(gold, [(0, 0, 0, size * 0.6), (0, 0, size * 2, 0)], 3)
    figure.arms(blue, (0.08, 0.062, 0.075))
    figure.cuffs(gold, "Forearm", 0.86, 1, 0.078)
    figure.legs("4a4a6a", (0.085, 0.055, 0.045))
    figure.shoe("4a3328", INK, "L", 0.085)


def _lantern_hat(figure):
    hat = figure.on("Hat").at((0, 0, 0.01), (-8, 0, 0))
    hat.lathe(stripes("d8504a", BRASS, "ff9a4a", "ffb85a", "ff9a4a", BRASS), [(-0.02, 0.15), (0, 0.15), (0.02, 0.13), (0.1, 0.19), (0.2, 0.19), (0.28, 0.12), (0.31, 0.12)], 12)
    hat.lathe("d8504a", [(0.31, 0.06), (0.36, 0.02)], 8)
    for side in hat.both():
        side.pipe("d8504a", [(0.14, 0, 0.0, 0.008), (0.17, 0, -0.1, 0.014), (0.17, 0, -0.24, 0)], 4)


def _pole(figure):
    back = behind(figure)
    back.pipe(WOOD, [(-0.3, 0, 0.9, 0.016), (0.16, -0.06, 2.35, 0.013)], 5)
    back.pipe(BRASS, [(0.16, -0.06, 2.35, 0.013), (0.2, -0.06, 2.45, 0.01), (0.28, -0.06, 2.43, 0.008)], 4)
    back.at((0.28, -0.06, 2.4)).lathe(stripes("ffd98a", "ff9a4a"), [(-0.03, 0), (0, 0.03), (0.07, 0)], 6)
    _gauge(figure)
    lantern = foot(figure)
    lantern.lathe(stripes(INK, "ffd98a", "ffb85a", INK, INK), [(0, 0.17), (0.04, 0.15), (0.12, 0.17), (0.2, 0.16), (0.24, 0.19), (0.22, 0)], 8)
    for bar in lantern.around(6):
        bar.pipe(INK, [(0, 0.16, 0.03, 0.009), (0, 0.175, 0.2, 0.009)], 3)


def _doormats(figure):
    brown, edge = "8a6238", "6a4828"
    rows = [(0.84, 0.33, 0.3, -0.03), (0.9, 0.32, 0.29, -0.02), (1.08, 0.29, 0.27, 0), (1.26, 0.25, 0.235, 0.02), (1.45, 0.24, 0.215, 0.04), (1.62, 0.24, 0.19, 0.07),
            (1.74, 0.18, 0.14, 0.09)]
    figure.skirt(lambda band, step: (edge, brown, "9a7244")[(band * 2 + step) % 3], rows, 16)
    mat = figure.back(1.2)
    mat.box("a8824e", (0, 0.25, 1.2), (0.3, 0.03, 0.2))
    for row, wide in ((0.035, 0.2), (-0.035, 0.16)):
        mat.box(INK, (0, 0.268, 1.2 + row), (wide, 0.008, 0.03))
    figure.arms(brown, (0.1, 0.08, 0.075))
    figure.legs(brown, (0.115, 0.085, 0.07))
    figure.shoe(INK, edge, "L", 0.1)
    wool = stripes("4fb0c0", WHITE)
    figure.on("BipNeck").at((0, 0.02, 0.03), (-78, 0, 0)).hoop(wool, (0, 0, 0), 0.135, 0.055, steps=10, sides=5)
    figure.tube(wool, [((-0.1, 0.21 + ring * 0.012, 1.67 - ring * 0.09), (0.055, 0.022)) for ring in range(6)], CHEST, 4)


def _horns(figure):
    hat = figure.on("Hat").at((0, 0, 0), (-6, 0, 0))
    hat.lathe(gores("8a6238", "6a4828"), [(-0.03, 0.15), (0.05, 0.15), (0.12, 0.09), (0.15, 0)], 10)
    for side in hat.both():
        side.pipe(stripes("f0e4c8", "f0e4c8", "c8b890"), [(0.11, 0, 0.06, 0.05), (0.25, 0, 0.09, 0.04), (0.33, 0.02, 0.2, 0.026), (0.31, 0.05, 0.33, 0)], 7)
        side.tube("8a6238", [((0.14, -0.03, 0), 0.02), ((0.25, -0.05, -0.03), (0.03, 0.05)), ((0.33, -0.05, -0.1), 0)], sides=5)
    head = figure.on(HEAD)
    head.at((0, 0.36, 0.04), (-70, 0, 0)).hoop(BRASS, (0, 0, 0), 0.045, 0.009, steps=9, sides=4)
    for side in head.both():
        for reach, size in ((0.43, 0.035), (0.54, 0.045)):
            side.ball("eef4fa", (0.05 + (reach - 0.4) * 0.5, reach, 0.1 + (reach - 0.4) * 0.5), size, sides=6)


def _foot_bath(figure):
    _gauge(figure, COPPER)
    bath = foot(figure)
    bath.lathe(stripes("7fc0d8", WHITE, "7fc0d8", "d8f0f8"), [(0, 0.19), (0.09, 0.23), (0.12, 0.235), (0.2, 0.25), (0.16, 0)], 13)
    for x, y, size in ((0.13, 0.1, 0.045), (-0.14, 0.07, 0.055), (0.02, -0.17, 0.05), (-0.08, 0.15, 0.035)):
        bath.ball(WHITE, (x, y, 0.19), size, sides=6)
    behind(figure).lathe(stripes("d8504a", WHITE, "d8504a"), [(1.28, 0.1), (1.36, 0.15), (1.62, 0.15), (1.72, 0.06)], 9)
