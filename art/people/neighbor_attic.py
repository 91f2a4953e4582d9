"""Costumes of what the neighbour found: lost things, a curtain, one bee, and winter."""
from . import costume_acts, neighbor
from .figure import CHEST, HEAD
from .neighbor import BRASS, COPPER, DANGER, RUBBER, SKIN, TIN, TIN_DARK, foot, whiskers
from .neighbor_costumes import INK, LEAF, ORANGE, WHITE, WOOD, behind, eyes
from .shape import gores, stripes


def lost_property():
    """He wears all that the town misses."""
    return neighbor.dressed("LostProperty", _found_coat, _three_hats, _umbrellas, whiskers), {}


def well_hidden():
    """The curtain came along."""
    return neighbor.dressed("WellHidden", _curtain, _rail, _scuttle, whiskers), {}


def keeper_of_one_bee():
    """A full suit for a single bee."""
    return neighbor.dressed("KeeperOfOneBee", _bee_suit, _veil, _honey, costume_acts.spoon, hands=WHITE), {"idle": costume_acts.feeds_his_bee()}


def out_of_season():
    """He is melting, and denies it."""
    return neighbor.dressed("OutOfSeason", _snowballs, _top_hat, _puddle, hands="8fb8e0"), {}


def _gauge(figure, colour=BRASS):
    behind(figure).pipe(colour, [(0.08, 0, 1.7, 0.016), (0.21, 0, 1.86, 0.016)], 5)
    figure.on("Gauge").ball(DANGER, (0.04, 0, 0.05), (0.065, 0.065, 0.078))


def _left_boot(shape, paint):
    shape.lathe(paint, [(0, 0.05), (0.13, 0.055), (0.15, 0.062)], 7)
    shape.tube(paint, [((0, 0, 0.03), 0.048), ((0, 0.13, 0.025), (0.042, 0.03))], sides=7)


def _found_coat(figure):
    patches = ("7a8a4a", "a85a4a", "4a7a8a", "c89a4a", "7a5a8a", "8a6a4a")
    rows = [(0.86, 0.32, 0.29, -0.03), (1, 0.29, 0.265, -0.01), (1.16, 0.25, 0.235, 0.01), (1.3, 0.215, 0.2, 0.025), (1.46, 0.2, 0.175, 0.04),
            (1.62, 0.2, 0.16, 0.07), (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(lambda band, step: patches[(band * 5 + step // 2 * 3) % 6], rows)
    for side, paint in zip(figure.on(CHEST).both(), ("6a4a36", "4a5a78")):
        _left_boot(side.at((0.24, -0.02, 0.02), (0, 0, -30), (1.1, 1.1, 1.1)), paint)
    for x, z, ahead, paint in ((-0.1, 1.52, 0.215, BRASS), (0.09, 1.4, 0.205, "4fb0c0"), (-0.07, 1.26, 0.215, "f08cb0"), (0.12, 1.12, 0.235, LEAF)):
        tag = figure.back(z).at((x, ahead, z), (0, x * 200, 0))
        tag.box("efe4d2", (0, 0, 0), (0.07, 0.008, 0.045))
        tag.stud(paint, (0, 0.006, 0.06), 0.025, sides=6)
    figure.arms("7a8a4a", (0.08, 0.062, 0.07))
    figure.cuff("a85a4a", "BipRForearm", 0.1, 0.95, 0.072)
    figure.legs("4a5a78", (0.09, 0.06, 0.05))
    figure.shoe("c89a4a", INK, "L", 0.085)


def _three_hats(figure):
    hats = figure.on("Hat").at((0, 0.005, 0), (-8, 0, 0))
    hats.lathe(stripes("5a4a3a", "5a4a3a", "a85a4a", "5a4a3a"), [(-0.02, 0.2), (0, 0.2), (0.02, 0.13), (0.05, 0.13), (0.12, 0.11), (0.13, 0)], 12)
    hats.at((0.02, 0, 0.11), (0, 12, 0)).lathe(stripes("4a7a8a", "4a7a8a", WHITE, "4a7a8a"),
                                              [(0, 0.16), (0.015, 0.16), (0.03, 0.1), (0.06, 0.1), (0.14, 0.08), (0.15, 0)], 11)
    top = hats.at((-0.01, 0.01, 0.23), (0, -14, 0))
    top.lathe(gores("d8504a", "ffdc3c", LEAF), [(0, 0.09), (0.05, 0.09), (0.1, 0.05), (0.12, 0)], 9)
    top.pipe(TIN, [(0, 0, 0.12, 0.01), (0, 0, 0.17, 0.01)], 4)
    for turn in (0, 180):
        top.at((0, 0, 0.175), (0, 0, turn)).tube("4a7a8a", [((0, 0, 0), 0.01), ((0.06, 0, 0.01), (0.012, 0.03)), ((0.11, 0, 0), 0)], sides=4)


def _umbrellas(figure):
    back = behind(figure)
    back.box("7a5236", (0, 0, 1.5), (0.32, 0.2, 0.3))
    back.box(BRASS, (0, -0.105, 1.5), (0.06, 0.012, 0.08))
    back.pipe("7a5236", [(-0.07, 0, 1.64, 0.012), (-0.07, 0, 1.7, 0.012), (0.07, 0, 1.7, 0.012), (0.07, 0, 1.64, 0.012)], 4)
    _gauge(figure)
    stand = foot(figure)
    stand.lathe(stripes("4a7a8a", WHITE, "4a7a8a", INK), [(0, 0.13), (0.1, 0.15), (0.18, 0.15), (0.32, 0.16), (0.28, 0)], 11)
    for x, y, lean, paint in ((0.12, 0.06, 16, "d8504a"), (-0.1, 0.08, -18, "ffdc3c"), (0.02, -0.13, 6, LEAF)):
        brolly = stand.at((x, y, 0.2), (0, lean, 0))
        brolly.lathe(gores(paint, paint, WHITE), [(0, 0.022), (0.28, 0.04), (0.32, 0.014)], 6)
        brolly.pipe(WOOD, [(0, 0, 0.3, 0.01), (0, 0, 0.42, 0.01), (0.03, 0, 0.46, 0.01), (0.06, 0, 0.42, 0.01)], 4)


def _curtain(figure):
    """Heavy plum cloth with a golden hem. One is not meant to see him in it."""
    cloth, fold, gold = "8a3f6a", "6a2c50", "e8b84a"
    rows = [(0.2, 0.34, 0.3, -0.03), (0.27, 0.335, 0.295, -0.03), (0.6, 0.31, 0.28, -0.02), (1, 0.27, 0.25, 0), (1.3, 0.235, 0.215, 0.02),
            (1.6, 0.23, 0.18, 0.06), (1.74, 0.2, 0.15, 0.09)]
    figure.skirt(lambda band, step: gold if band == 0 else (cloth, fold)[step % 2], rows, 18)
    figure.arms(cloth, (0.085, 0.07, 0.09))
    figure.cuffs(gold, "Forearm", 0.85, 1, 0.092)
    figure.legs(SKIN, (0.07, 0.042, 0.034))
    figure.shoe("6a2c50", INK, "L", 0.08)
    figure.back(1.2).tube(gold, [((0.2, 0.12, 1.22), 0.018), ((0, 0.235, 1.14), 0.02), ((-0.2, 0.12, 1.22), 0.018)], sides=5)
    tassel = figure.back(1.14).at((0.03, 0.25, 1.13))
    tassel.lathe(stripes(gold, "c8963a"), [(-0.16, 0.035), (-0.03, 0.02), (0, 0.022), (0.02, 0)], 7)


def _rail(figure):
    chest = figure.on(CHEST).at((0, -0.02, 0.1))
    chest.pipe(BRASS, [(-0.62, -0.08, 0, 0.018), (0.62, -0.08, 0, 0.018)], 6)
    for side in chest.both():
        side.ball(BRASS, (0.65, -0.08, 0), 0.045, sides=8)
        for x in (0.2, 0.32, 0.44):
            side.at((x, -0.08, -0.01), (0, 0, 90)).hoop("e8b84a", (0, 0, 0), 0.034, 0.008, steps=8, sides=3)
        side.tube(gores("8a3f6a", "6a2c50"), [((0.36, -0.09, -0.04), (0.17, 0.02)), ((0.4, -0.1, -0.35), (0.1, 0.03)), ((0.42, -0.1, -0.7), (0.13, 0.03))], sides=6)
    cap = figure.on("Hat").at((0, 0, 0), (-10, 0, 0))
    cap.lathe(gores("8a3f6a", "6a2c50"), [(-0.03, 0.15), (0.04, 0.15), (0.12, 0.1), (0.17, 0.02), (0.18, 0)], 10)
    cap.lathe("e8b84a", [(-0.04, 0.155), (-0.01, 0.157)], 10)


def _scuttle(figure):
    """And a spare curtain on his back, rolled up."""
    behind(figure).lathe(stripes(BRASS, "e8b84a", "8a3f6a", "6a2c50", "8a3f6a", "e8b84a", BRASS),
                         [(1.24, 0), (1.26, 0.05), (1.3, 0.13), (1.34, 0.13), (1.5, 0.14), (1.66, 0.13), (1.7, 0.13), (1.74, 0.05)], 10)
    _gauge(figure)
    scuttle = foot(figure)
    scuttle.lathe(stripes("3a3a44", BRASS, "3a3a44", INK), [(0, 0.11), (0.05, 0.13), (0.08, 0.14), (0.25, 0.19), (0.21, 0)], 10)
    for x, y in ((0.08, 0.09), (-0.09, 0.08), (0, -0.13), (0.13, -0.05)):
        scuttle.ball(INK, (x, y, 0.23), 0.05, sides=5)
    scuttle.pipe(BRASS, [(-0.18, 0, 0.24, 0.01), (-0.14, 0, 0.36, 0.01), (0.14, 0, 0.36, 0.01), (0.18, 0, 0.24, 0.01)], 4)


def _bee_suit(figure):
    cloth, band = "f6f0dc", "e8d9a8"
    figure.trunk(stripes(cloth, band, cloth, cloth, cloth), [
        (0.94, 0.22, 0.2, -0.01), (1.1, 0.28, 0.25, 0), (1.16, 0.28, 0.25, 0), (1.4, 0.25, 0.23, 0.03), (1.6, 0.24, 0.2, 0.06), (1.74, 0.17, 0.14, 0.09)], 13)
    for height, ahead in ((1.24, 0.262), (1.38, 0.262), (1.52, 0.262)):
        figure.back(height).stud(BRASS, (0, ahead, height), 0.02, sides=6)
    figure.arms(cloth, (0.1, 0.085, 0.07))
    figure.cuffs("c8a86a", "Forearm", 0.7, 1, 0.082)
    figure.legs(cloth, (0.125, 0.1, 0.085))
    figure.cuff("5a7a4a", "BipLCalf", 0.45, 1.02, 0.092)
    figure.shoe("5a7a4a", INK, "L", 0.095)


def _veil(figure):
    """Bars that one can see his face through, and the bee on its string."""
    hat = figure.on("Hat").at((0, 0.005, 0.01), (-4, 0, 0))
    hat.lathe(stripes("e8c86a", "e8c86a", "5a7a4a", "e8c86a"), [(-0.01, 0.32), (0.01, 0.32), (0.03, 0.15), (0.07, 0.15), (0.15, 0.12), (0.17, 0)], 14)
    for number, bar in enumerate(figure.on(HEAD).at((0, 0, 0.28)).around(14)):
        if number not in (0, 1, 13):
            bar.pipe("c8bfa0", [(0, 0.3, 0, 0.005), (0, 0.27, -0.2, 0.005), (0, 0.14, -0.42, 0.005)], 3)
    head = figure.on("Hat").at((0.17, 0.12, 0.2))
    head.pipe("efe4d2", [(-0.12, -0.08, -0.08, 0.004), (0, 0, 0.1, 0.004), (0.12, 0.06, 0.22, 0.004)], 3)
    bee = head.at((0.16, 0.08, 0.25), (0, 0, 25))
    bee.tube(stripes(INK, "ffdc3c", INK, "ffdc3c"), [((0, y, 0), radius) for y, radius in ((-0.08, 0), (-0.05, 0.035), (-0.015, 0.045), (0.02, 0.045), (0.06, 0.035))], sides=8)
    eyes(bee, 0.018, 0.06, 0.01, 0.014)
    for side in bee.both():
        side.tube("dff0ff", [((0.01, 0, 0.035), 0.005), ((0.05, -0.02, 0.09), (0.01, 0.03)), ((0.07, -0.03, 0.12), 0)], sides=4)


def _honey(figure):
    back = behind(figure)
    back.lathe(stripes("e8a83a", "d8963a", "e8a83a", "d8963a", "e8a83a"), [(1.28, 0.12), (1.36, 0.17), (1.46, 0.19), (1.56, 0.18), (1.66, 0.13), (1.74, 0.04)], 11)
    back.at((0, -0.175, 1.42)).stud(INK, (0, 0, 0), 0.045, sides=8)
    _gauge(figure)
    jar = foot(figure)
    jar.lathe(stripes("ffc84a", "f0b03a", "ffc84a", WHITE, "ffd98a"), [(0, 0.15), (0.04, 0.18), (0.18, 0.18), (0.22, 0.15), (0.26, 0.16), (0.23, 0)], 12)
    jar.at((0, 0.178, 0.11)).box(WHITE, (0, 0, 0), (0.16, 0.02, 0.09))
    jar.pipe("ffc84a", [(0.15, 0.05, 0.25, 0.025), (0.185, 0.06, 0.14, 0.022), (0.19, 0.06, 0.07, 0)], 5)


def _snowballs(figure):
    snow, shade = "f4faff", "d4e6f4"
    figure.trunk(stripes(shade, snow, snow, shade, snow, snow, snow), [
        (0.78, 0.2, 0.19, 0), (0.88, 0.31, 0.29, 0), (1.05, 0.34, 0.32, 0), (1.2, 0.27, 0.25, 0.01), (1.24, 0.23, 0.21, 0.02), (1.45, 0.29, 0.26, 0.04),
        (1.65, 0.22, 0.18, 0.07), (1.74, 0.14, 0.11, 0.09)], 14)
    for height, ahead in ((1, 0.33), (1.13, 0.31), (1.4, 0.305), (1.53, 0.285)):
        figure.back(height).stud(INK, (0, ahead, height), 0.028, sides=6)
    figure.arms(WOOD, (0.04, 0.032, 0.026))
    for side in "RL":
        figure.on(f"Bip{side}Forearm").pipe(WOOD, [(0, 0, 0, 0.02), (0.05, 0.05, 0.09, 0)], 4)
    figure.legs(snow, (0.13, 0.1, 0.085))
    figure.shoe(shade, snow, "L", 0.1)
    scarf = stripes("4a86c8", WHITE)
    figure.on("BipNeck").at((0, 0.02, 0.02), (-80, 0, 0)).hoop(scarf, (0, 0, 0), 0.13, 0.045, steps=10, sides=5)
    figure.tube(scarf, [((0.12, 0.2 + ring * 0.022, 1.68 - ring * 0.09), (0.05, 0.02)) for ring in range(6)], CHEST, 4)
    for x, z in ((-0.25, 0.82), (0.19, 0.74), (0.02, 0.7)):
        figure.on("BipRoot").at((x, 0.16, z - 1.1)).lathe("a8dcec", [(-0.05, 0), (-0.02, 0.02), (0.04, 0)], 5)


def _top_hat(figure):
    head = figure.on(HEAD)
    head.pipe(stripes(ORANGE, "e8801a"), [(0, 0.335, 0.1, 0.046), (0, 0.4, 0.105, 0.034), (0, 0.5, 0.1, 0.018), (0, 0.56, 0.09, 0)], 7)
    hat = figure.on("Hat").at((0, 0, 0.005), (-8, 10, 0))
    hat.lathe(stripes(INK, INK, "4a86c8", INK), [(-0.02, 0.2), (0, 0.2), (0.015, 0.125), (0.06, 0.125), (0.26, 0.13), (0.265, 0)], 12)
    hat.ball("f4faff", (0.03, 0, 0.27), (0.11, 0.11, 0.035), sides=8)


def _puddle(figure):
    back = behind(figure)
    back.pipe(WOOD, [(-0.16, 0, 1.15, 0.016), (0.12, -0.02, 1.95, 0.014)], 5)
    broom = back.at((0.135, -0.02, 1.98), (0, 19, 0))
    broom.lathe(gores("d8b46a", "b8924a"), [(-0.04, 0.02), (0.02, 0.04), (0.26, 0.1)], 8)
    _gauge(figure, TIN)
    tray = foot(figure)
    tray.lathe(stripes(TIN_DARK, TIN, "a8dcec"), [(0, 0.24), (0.06, 0.29), (0.065, 0.27), (0.05, 0)], 14)
    tray.lathe("f4faff", [(0.04, 0.14), (0.12, 0.12), (0.17, 0.05)], 9)
