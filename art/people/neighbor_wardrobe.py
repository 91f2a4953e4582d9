"""More of the neighbour's costumes. His right foot is always stuck in something, and the gauge on his back stays."""
from mathutils import Vector

from . import costume_acts, neighbor
from .figure import CHEST, HEAD
from .neighbor import BRASS, COPPER, DANGER, HAIR, RUBBER, SKIN, TIN, TIN_DARK, foot, whiskers
from .neighbor_costumes import INK, LEAF, ORANGE, WHITE, WOOD, behind, eyes
from .shape import gores, stripes

CARD, CARD_DARK, TAPE = "c99a62", "9c7040", "ead7ae"


def this_way_up():
    """Delivered to the wrong house, and not collected."""
    return neighbor.dressed("ThisWayUp", _parcels, _parcel_head, _postage, hands=CARD), {}


def master_of_the_leek():
    """He draws it with great ceremony."""
    return neighbor.dressed("MasterOfTheLeek", _armour, _colander, _soup, whiskers, costume_acts.leek), {"idle": costume_acts.draws_his_leek()}


def snail_holiday():
    """He can't leave his house, so he has brought it."""
    return neighbor.dressed("SnailHoliday", _snail_skin, _feelers, _shell, hands="e2d0a0"), {"idle": costume_acts.stays_at_home()}


def laundry_day():
    """He has hung himself out to dry."""
    return neighbor.dressed("LaundryDay", _wet_shirt, _line, _basket, whiskers), {}


def admiral():
    """Of the duck pond. He fires on his own duck."""
    return neighbor.dressed("Admiral", _uniform, _paper_hat, _fleet, whiskers, costume_acts.pistol), {"idle": costume_acts.fires_on_his_duck()}


def _gauge_pipe(figure, colour=BRASS):
    behind(figure).pipe(colour, [(0.08, 0, 1.7, 0.016), (0.21, 0, 1.86, 0.016)], 5)
    figure.on("Gauge").ball(DANGER, (0.04, 0, 0.05), (0.065, 0.065, 0.078))


def _parcels(figure):
    """A box for the chest, one for the belly, and one for each arm and leg."""
    for low, high, wide, deep, ahead in ((1.36, 1.76, 0.5, 0.36, 0.05), (1, 1.33, 0.44, 0.34, 0.01)):
        box = figure.back((low + high) / 2)
        box.box(CARD, (0, ahead, (low + high) / 2), (wide, deep, high - low))
        box.box(TAPE, (0, ahead, (low + high) / 2), (0.07, deep + 0.012, high - low + 0.012))
        for side in box.both():
            side.box(CARD_DARK, (wide / 2 - 0.05, ahead + deep / 2 - 0.06, high + 0.012), (0.18, 0.1, 0.018))
    label = figure.back(1.55)
    label.box(WHITE, (-0.13, 0.24, 1.56), (0.16, 0.01, 0.2))
    for up in (-0.045, 0.045):
        for turned in (-1, 1):
            label.at((-0.13 + up, 0.248, 1.56), (0, turned * 35, 0)).box(INK, (0, 0, 0.03), (0.015, 0.006, 0.06))
        label.box(INK, (-0.13 + up, 0.248, 1.52), (0.014, 0.006, 0.09))
    figure.arms(CARD_DARK, (0.05, 0.036, 0.036))
    figure.legs(CARD_DARK, (0.06, 0.04, 0.036))
    for side in "RL":
        for bone, start, end, size in ((f"Bip{side}UpperArm", 0.15, 0.85, 0.1), (f"Bip{side}Forearm", 0.2, 0.95, 0.088),
                                       (f"Bip{side}Thigh", 0.2, 0.85, 0.13), (f"Bip{side}Calf", 0.12, 0.85, 0.115)):
            _sleeve(figure, bone, start, end, size)
    figure.shoe(CARD_DARK, INK, "L", 0.08)
    figure.on("BipLFoot").box(CARD, (0, 0.08, -0.02), (0.17, 0.34, 0.1))


def _sleeve(figure, bone, start, end, size):
    head, tail = figure.joint(bone), figure.bones[bone].tail
    figure.tube(gores(CARD, CARD_DARK), [(head.lerp(tail, start), size), (head.lerp(tail, end), size)], bone, sides=4)


def _parcel_head(figure):
    """Open in front, so that his face gets its air, and below his chin, which would poke through it. The lid is his hat."""
    head = figure.on(HEAD)
    for x in (-0.2, 0.2):
        head.box(CARD, (x, -0.02, 0.1), (0.016, 0.3, 0.4))
    head.box(CARD, (0, -0.165, 0.1), (0.4, 0.016, 0.4))
    head.box(CARD_DARK, (0, -0.065, -0.1), (0.4, 0.21, 0.016))
    lid = figure.on("Hat").at((0, -0.01, 0.03))
    lid.box(CARD, (0, 0, 0), (0.43, 0.33, 0.02))
    lid.box(TAPE, (0, 0, 0.004), (0.07, 0.335, 0.02))
    for x in (-1, 1):
        lid.at((x * 0.215, 0, 0), (0, x * 42, 0)).box(CARD_DARK, (x * 0.08, 0, 0), (0.16, 0.32, 0.014))
    lid.at((0, 0.17, 0), (-38, 0, 0)).box(CARD, (0, 0.07, 0), (0.42, 0.14, 0.014))
    for side in head.both():
        side.pipe(INK, [(0.212, 0.02, 0.16, 0.006), (0.212, 0.07, 0.13, 0.006)], 3)


def _postage(figure):
    back = behind(figure)
    back.box(CARD, (0, 0.02, 1.5), (0.36, 0.22, 0.4))
    back.box(TAPE, (0, 0.02, 1.5), (0.06, 0.232, 0.412))
    back.at((0.02, -0.1, 1.56)).box("d8504a", (0, 0, 0), (0.1, 0.012, 0.12))
    _gauge_pipe(figure, CARD_DARK)
    parcel = foot(figure)
    parcel.box(CARD, (0, 0, 0.13), (0.34, 0.36, 0.26))
    parcel.box(TAPE, (0, 0, 0.13), (0.06, 0.372, 0.272))
    for x in (-1, 1):
        parcel.at((x * 0.17, 0, 0.26), (0, x * 35, 0)).box(CARD_DARK, (x * 0.07, 0, 0), (0.15, 0.35, 0.014))


def _armour(figure):
    """Saucepan lids over a plum dressing gown."""
    plum, cord = "6a4a8c", "e8c46a"
    rows = [(0.9, 0.31, 0.28, -0.03), (1.08, 0.26, 0.235, 0), (1.26, 0.21, 0.2, 0.02), (1.45, 0.2, 0.175, 0.04), (1.62, 0.2, 0.16, 0.07),
            (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(stripes(plum, plum, cord, plum), rows)
    for x, z, ahead, size in ((0, 1.5, 0.225, 0.125), (-0.13, 1.2, 0.2, 0.1), (0.13, 1.2, 0.2, 0.1), (-0.14, 1, 0.225, 0.1), (0.14, 1, 0.225, 0.1)):
        lid = figure.back(z).at((x, ahead, z), (0, -x * 160, 0))
        lid.stud(TIN, (0, 0, 0), size, sides=8, height=0.35)
        lid.stud(INK, (0, size * 0.4, 0), 0.022, sides=5)
    for side in figure.on(CHEST).both():
        side.at((0.27, 0.02, -0.02), (0, 62, 0)).lathe(stripes(COPPER, TIN_DARK), [(-0.01, 0.16), (0.04, 0.11), (0.055, 0)], 10)
    figure.arms(plum, (0.075, 0.06, 0.085))
    figure.legs("efe4d2", (0.085, 0.05, 0.042))
    figure.shoe(WOOD, INK, "L", 0.085)


def _colander(figure):
    pot = figure.on("Hat").at((0, 0.005, 0), (-14, 0, 0))
    pot.lathe(stripes(TIN, TIN, TIN_DARK, TIN), [(-0.03, 0.19), (-0.01, 0.19), (0.06, 0.17), (0.13, 0.12), (0.16, 0)], 11)
    for side in pot.both():
        side.pipe(BRASS, [(0.08, 0.15, 0.06, 0.012), (0.16, 0.2, 0.2, 0.016), (0.13, 0.22, 0.36, 0.004)], 5)
    for hole in pot.around(7):
        hole.at((0, 0.178, 0.03), (10, 0, 0)).stud(INK, (0, 0, 0), 0.012, sides=5, height=0.3)


def _soup(figure):
    """The leek rides in a sheath, and the foot in tomorrow's soup."""
    leek = behind(figure).at((0, 0.02, 1.5), (0, 38, 0))
    leek.lathe(stripes(WHITE, WHITE, "cfe6a0", "7ab84e", LEAF), [(-0.42, 0.05), (-0.38, 0.062), (0, 0.052), (0.2, 0.06), (0.34, 0.07), (0.4, 0.03)], 8)
    leek.lathe("4a3328", [(-0.34, 0.075), (0.06, 0.07)], 8)
    for turn, reach in ((0, 0.34), (70, 0.28), (140, 0.32), (210, 0.26), (290, 0.3)):
        leek.at((0, 0, 0.34), (0, 0, turn)).tube(LEAF, [((0, 0.02, 0), (0.045, 0.015)), ((0, 0.08, reach * 0.7), (0.045, 0.01)), ((0, 0.2, reach), 0)], sides=4)
    for number in range(6):
        leek.at((0, 0, -0.42), (0, 0, number * 60)).pipe("efe4d2", [(0, 0.02, 0, 0.008), (0, 0.05, -0.09, 0)], 3)
    _gauge_pipe(figure)
    pot = foot(figure)
    pot.lathe(stripes("c8463c", "c8463c", WHITE, "f0a04a"), [(0, 0.15), (0.03, 0.17), (0.2, 0.175), (0.22, 0.18), (0.19, 0)], 12)
    for side in pot.both():
        side.pipe(INK, [(0.17, 0.05, 0.16, 0.014), (0.24, 0, 0.17, 0.014), (0.17, -0.05, 0.16, 0.014)], 4)
    pot.ball(LEAF, (0.09, 0.07, 0.2), 0.035, sides=6)


def _snail_skin(figure):
    """A holiday shirt over a snail's soft suit."""
    soft, shirt = "d9c48c", "4fb0c0"
    figure.trunk(stripes(soft, soft, shirt, shirt, shirt), [
        (0.96, 0.2, 0.19, -0.01), (1.08, 0.235, 0.215, 0), (1.14, 0.25, 0.225, 0.01), (1.3, 0.22, 0.2, 0.02), (1.62, 0.21, 0.17, 0.07),
        (1.74, 0.13, 0.1, 0.09)], 12)
    for x, z, ahead, paint in ((-0.09, 1.25, 0.2, "ffdc3c"), (0.1, 1.36, 0.185, "f08cb0"), (-0.11, 1.5, 0.19, WHITE), (0.08, 1.58, 0.21, "ffdc3c")):
        flower = figure.back(z).at((x, ahead, z))
        for turn in range(0, 360, 90):
            flower.at(angles=(0, turn, 0)).stud(paint, (0, 0, 0.026), 0.02, sides=5, height=0.3)
    figure.arms(shirt, (0.085, 0.075, 0.05))
    figure.cuffs(soft, "Forearm", 0.05, 0.98, 0.05)
    figure.legs(soft, (0.1, 0.07, 0.06))
    figure.shoe("8a5a36", "5a3a24", "L", 0.085)
    for strap in (0.06, 0.14):
        figure.on("BipLFoot").pipe("8a5a36", [(-0.07, strap, -0.02, 0.012), (0, strap, 0.05, 0.014), (0.07, strap, -0.02, 0.012)], 4)
    camera = figure.back(1.33).at((0, 0.24, 1.3))
    camera.box(INK, (0, 0, 0), (0.13, 0.06, 0.085))
    camera.stud(TIN, (0, 0.035, 0), 0.034, sides=8)


def _feelers(figure):
    hat = figure.on("Hat").at((0, 0.005, 0.0), (-8, 0, 0))
    hat.lathe(stripes("e8d08c", "e8d08c", "d8504a", "e8d08c"), [(-0.02, 0.25), (0, 0.25), (0.02, 0.13), (0.05, 0.13), (0.14, 0.1), (0.15, 0)], 10)
    for side in hat.both():
        side.pipe("d9c48c", [(0.07, 0.05, 0.1, 0.022), (0.12, 0.07, 0.26, 0.017), (0.16, 0.08, 0.4, 0.02)], 5)
        side.ball(WHITE, (0.165, 0.08, 0.43), 0.045, sides=7)
        side.stud(INK, (0.168, 0.12, 0.435), 0.02, sides=5)


def _shell(figure):
    """A whole house on his back: three turns of wall, a door, and a lit window."""
    house = behind(figure).at((0, -0.12, 1.5))
    house.tube(stripes("b8673c", "c87c48", "b8673c", "d8925c", "b8673c"), [((x, 0, 0), radius) for x, radius in (
        (-0.24, 0.1), (-0.17, 0.27), (-0.06, 0.36), (0.06, 0.36), (0.17, 0.27), (0.24, 0.1))], sides=10, axis=Vector((1, 0, 0)))
    for side in house.both():
        for turn, radius in ((0, 0.17), (0, 0.09)):
            side.at((0.2 if radius > 0.1 else 0.24, 0, 0), (0, 0, -90)).hoop("7a4226", (0, 0, 0), radius, 0.022, steps=12, sides=4)
    door = house.at((0, -0.345, -0.04), (0, 0, 180))
    door.box("4f7a4a", (0, 0, 0), (0.15, 0.03, 0.24))
    door.stud(BRASS, (0.045, 0.018, 0), 0.012, sides=5)
    door.box("ffd98a", (0, 0.012, 0.19), (0.1, 0.03, 0.09))
    house.at((0.02, 0.05, 0.34)).lathe(stripes("9a5a3a", TIN_DARK), [(0, 0.045), (0.13, 0.045), (0.15, 0.06), (0.17, 0.06)], 6)
    _gauge_pipe(figure)
    bath = foot(figure)
    bath.lathe(stripes("b8b0a8", "cfc8c0", "b8b0a8", "cfc8c0", "7fd0e0"),
               [(0, 0.12), (0.05, 0.06), (0.16, 0.07), (0.2, 0.22), (0.27, 0.23), (0.24, 0)], 10)
    bath.ball("4a86c8", (0.15, 0.05, 0.3), (0.035, 0.055, 0.03), sides=6)
    bath.stud("4a86c8", (0.15, 0.1, 0.34), 0.025, sides=5)


def _wet_shirt(figure):
    white, blue = "f4f6f8", "8fb8e0"
    rows = [(0.84, 0.27, 0.25, -0.02), (1, 0.25, 0.23, -0.01), (1.25, 0.21, 0.195, 0.017), (1.45, 0.2, 0.175, 0.04), (1.62, 0.2, 0.16, 0.07),
            (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(gores(white, white, blue), rows, 15)
    for height, ahead in ((1.2, 0.215), (1.38, 0.202), (1.56, 0.22)):
        figure.back(height).stud(blue, (0, ahead, height), 0.018, sides=6)
    figure.arms(white, (0.08, 0.066, 0.075))
    figure.legs(SKIN, (0.07, 0.042, 0.034))
    figure.cuffs("c8d8ec", "Calf", 0.62, 0.98, 0.05)
    figure.shoe("8fb8e0", WHITE, "L", 0.085)
    for x, y in ((-0.1, 0.1), (0.12, 0.02), (0.02, 0.2)):
        drop = figure.on("BipRoot").at((x, y, -0.36))
        drop.lathe("a8dcec", [(-0.04, 0), (-0.02, 0.016), (0.03, 0)], 5)


def _line(figure):
    """It goes in at one sleeve and out at the other, with what else was in the basket."""
    chest = figure.on(CHEST)
    chest.pipe("efe4d2", [(-0.76, -0.06, 0.02, 0.009), (-0.5, -0.1, -0.03, 0.009), (0, -0.12, 0.07, 0.009), (0.5, -0.1, -0.03, 0.009), (0.76, -0.06, 0.02, 0.009)], 4)
    for x, paint, wide, tall in ((-0.7, "d8504a", 0.07, 0.2), (-0.57, "ffdc3c", 0.09, 0.14), (0.58, LEAF, 0.07, 0.2), (0.7, "f08cb0", 0.09, 0.13)):
        sock = chest.at((x, -0.075, 0))
        sock.tube(paint, [((0, 0, 0), (wide / 2, 0.012)), ((0, 0, -tall * 0.7), (wide / 2, 0.012)), ((wide * 0.3, 0.01, -tall), (wide * 0.7, 0.012))], sides=4)
        sock.box(WOOD, (0, 0, 0.005), (0.014, 0.024, 0.06))
    for side in figure.on(HEAD).both():
        side.at((0.155, 0.03, 0.17), (0, 14, 0)).box(WOOD, (0, 0, 0), (0.022, 0.028, 0.12))
    cap = figure.on("Hat").at((0, 0.005, 0), (-12, 0, 0))
    cap.lathe(stripes("8fb8e0", WHITE, "8fb8e0"), [(-0.02, 0.14), (0.03, 0.145), (0.07, 0.13), (0.12, 0.07), (0.14, 0)], 10)
    for corner in cap.around(4, start=45):
        corner.ball(WHITE, (0, 0.145, 0), 0.03, sides=6)


def _basket(figure):
    back = behind(figure)
    back.lathe(stripes("7fc0d8", WHITE, "7fc0d8"), [(1.3, 0.13), (1.36, 0.16), (1.6, 0.16), (1.7, 0.09)], 10)
    back.at((0, -0.15, 1.47)).hoop(TIN, (0, 0, 0), 0.09, 0.018, steps=10, sides=4)
    _gauge_pipe(figure, TIN)
    basket = foot(figure)
    basket.lathe(stripes(WOOD, "c08a52", WOOD, "c08a52", WHITE), [(0, 0.14), (0.07, 0.165), (0.14, 0.18), (0.21, 0.2), (0.23, 0.19), (0.2, 0)], 12)
    for x, y, paint in ((0.08, 0.09, "d8504a"), (-0.1, 0.06, "8fb8e0"), (0.02, -0.13, "ffdc3c")):
        basket.ball(paint, (x, y, 0.23), (0.08, 0.06, 0.05), sides=6)


def _uniform(figure):
    navy = "2f4a86"
    rows = [(0.92, 0.29, 0.27, -0.03), (1.1, 0.25, 0.23, 0), (1.28, 0.205, 0.195, 0.02), (1.45, 0.19, 0.17, 0.04), (1.62, 0.2, 0.16, 0.07),
            (1.72, 0.17, 0.13, 0.09), (1.76, 0.08, 0.07, 0.1)]
    figure.skirt(stripes(BRASS, navy, navy, navy), rows)
    for side in figure.both():
        for height, ahead in ((1.1, 0.232), (1.3, 0.208), (1.5, 0.21)):
            side.at((0.07, ahead, height)).stud(BRASS, (0, 0, 0), 0.02, figure.back_weights(height), sides=6)
    for side in figure.on(CHEST).both():
        side.ball(BRASS, (0.24, 0, 0.03), (0.11, 0.085, 0.03), sides=8)
        for fringe in range(5):
            side.pipe(BRASS, [(0.3, -0.06 + fringe * 0.03, 0.02, 0.009), (0.34, -0.06 + fringe * 0.03, -0.06, 0)], 3)
    figure.arms(navy, (0.075, 0.055, 0.058))
    figure.cuffs(BRASS, "Forearm", 0.82, 0.98, 0.066)
    figure.legs(WHITE, (0.085, 0.055, 0.045))
    figure.cuff(INK, "BipLCalf", 0.35, 1.02, 0.066)
    figure.shoe(INK, BRASS, "L", 0.08)
    # A bath plug on its chain, for bravery.
    figure.back(1.52).pipe(TIN, [(-0.12, 0.215, 1.58, 0.006), (-0.12, 0.222, 1.5, 0.006)], 3)
    figure.back(1.48).at((-0.12, 0.225, 1.47)).stud(RUBBER, (0, 0, 0), 0.034, sides=8)


def _paper_hat(figure):
    """Folded from the Gloamvale Morning."""
    hat = figure.on("Hat").at((0, 0.01, 0.01), (-8, 0, 0))
    for ahead, lean in ((0.09, -20), (-0.09, 20)):
        hat.at((0, ahead, 0), (lean, 0, 0)).tube(gores("f4efe0", "e2dccb"), [((0, 0, -0.02), (0.3, 0.012)), ((0, 0, 0.09), (0.2, 0.012)), ((0, 0, 0.24), (0.01, 0.008))], sides=4)
    for row in range(3):
        hat.at((0, 0.098 - row * 0.013, 0.02 + row * 0.035), (-20, 0, 0)).box(INK, (0, 0, 0), (0.24 - row * 0.06, 0.006, 0.009))
    hat.pipe("d8504a", [(0, 0.02, 0.22, 0.012), (0.05, -0.06, 0.32, 0.03), (0.02, -0.18, 0.34, 0)], 5)


def _fleet(figure):
    duck = behind(figure).at((0, -0.05, 1.56))
    duck.ball("ffdc3c", (0, 0, 0), (0.17, 0.2, 0.15), sides=10)
    duck.ball("ffdc3c", (0, 0.02, 0.2), 0.11, sides=9)
    duck.tube(ORANGE, [((0, -0.08, 0.19), (0.05, 0.025)), ((0, -0.17, 0.185), (0.04, 0.01))], sides=5)
    eyes(duck.at((0, 0, 0.22), (0, 0, 180)), 0.045, 0.095, 0.02, 0.022)
    _gauge_pipe(figure)
    boat = foot(figure)
    boat.tube(stripes("d8504a", "d8504a", WHITE), [((0, 0, z), radius) for z, radius in ((0, (0.1, 0.17)), (0.09, (0.16, 0.26)), (0.17, (0.18, 0.3)), (0.2, (0.18, 0.3)))],
              sides=10, axis=Vector((0, 0, 1)))
    boat.pipe(WOOD, [(0.13, -0.12, 0.18, 0.012), (0.13, -0.12, 0.56, 0.01)], 5)
    boat.at((0.13, -0.12, 0.36)).tube(WHITE, [((0, 0.01, -0.12), (0.008, 0.012)), ((0, 0.1, -0.1), (0.01, 0.1)), ((0, 0.02, 0.17), 0)], sides=4)
