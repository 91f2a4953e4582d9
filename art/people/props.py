"""What the two men take out of nowhere. Each is a mesh of its own, and is drawn only while a clip shows it."""
from mathutils import Vector

from .figure import CHEST, HEAD
from .shape import UP, stripes

TIN, IRON, BRASS, WOOD, PAPER, INK, LEAF = "b4bfc8", "4a5160", "d9b25a", "9a6238", "f4ecd6", "3a3444", "6fb04e"


def for_stuns(figure):
    face, at = figure.build.face, figure.joint(HEAD)
    horn = figure.prop("Horn", HEAD, at + Vector((0, face.brow[1] - 0.04, face.brow[2]))).at(angles=(58, 0, 0))
    horn.lathe(stripes("fff2f8", "f58fc6", "8fdcff", "ffe27a"), [(0.11 * ring, 0.014 * (4 - ring)) for ring in range(5)], 7)
    comb = figure.prop("Comb", "Hat", at + UP * (face.crown + 0.1))
    for lean, size in ((-42, 0.26), (0, 0.32), (42, 0.27)):
        comb.at(angles=(lean, 0, 0)).ball("e8443a", (0, 0, size * 0.7), (0.03, 0.075, size * 0.55), sides=6)
    bill = figure.prop("Bill", HEAD, figure.joint("Mouth"))
    for lift, droop in ((0.012, -6), (-0.03, 16)):
        rows = ((-0.04, 0.075, 0.03), (0.1, 0.08, 0.02), (0.2, 0.1, 0.016), (0.25, 0.06, 0.008))
        bill.at((0, 0, lift), (droop, 0, 0)).tube("ff9a2a", [((0, y, 0), (wide, high)) for y, wide, high in rows], sides=6)


def for_neighbor(figure):
    for_stuns(figure)
    ladle = figure.hold("Ladle")
    ladle.pipe(TIN, [(0, 0, -0.1, 0.016), (0, 0, 0.42, 0.012)], 5)
    ladle.at((0, 0, 0.47), (90, 0, 0)).lathe(stripes(TIN, TIN, IRON), [(-0.06, 0.03), (-0.03, 0.07), (0.02, 0.08), (-0.02, 0)], 8)
    pot = figure.hold("Pot", "L")
    pot.pipe(WOOD, [(-0.05, -0.05, 0, 0.02), (0.1, 0.1, 0, 0.02)], 5)
    pot.at((0.2, 0.2, 0)).lathe(stripes("b9683c", BRASS, IRON, "9be36a"), [(-0.15, 0.14), (0.01, 0.16), (0.03, 0.175), (0, 0.145), (0, 0)],
                                9)

    can = figure.hold("WateringCan")
    can.at((0, 0.04, 0)).lathe("4f9e8a", [(-0.32, 0.125), (-0.1, 0.11), (-0.07, 0.06)], 9)
    can.pipe(IRON, [(0, -0.07, -0.15, 0.013), (0, -0.07, 0, 0.013), (0, 0.06, 0.02, 0.013), (0, 0.12, -0.1, 0.013)], 4)
    can.pipe(stripes("4f9e8a", BRASS), [(0, 0.12, -0.28, 0.03), (0, 0.42, -0.08, 0.018), (0, 0.48, -0.04, 0.06)], 6)

    paper = figure.hold("Newspaper").at((-0.31, 0.1, 0.1))
    for page in paper.both():
        page = page.at(angles=(0, -14, 0))
        page.box(PAPER, (0.17, 0, 0), (0.34, 0.008, 0.46))
        for face in (page, page.at((0.34, 0, 0), (0, 180, 0))):
            face.patch(INK, (0.17, 0.007, 0.17), 0.27, 0.055)
            face.patch("8a86a0", (0.1, 0.007, 0.04), 0.13, 0.14)
            for x, z, wide in ((0.25, 0.09, 0.11), (0.25, 0.04, 0.11), (0.25, -0.01, 0.11), (0.17, -0.09, 0.27), (0.17, -0.15, 0.27)):
                face.patch("8a86a0", (x, 0.007, z), wide, 0.018)

    scarf = figure.prop("Scarf", CHEST, figure.joint("BipNeck") + Vector((0, 0.03, 0.02)))
    wool = stripes("3f8a6a", "f4ecd6")
    scarf.at(angles=(-72, 0, 0)).hoop(wool, (0, 0, 0), 0.14, 0.06, steps=8, sides=5)
    scarf.tube(wool, [((0.09, 0.15 + 0.012 * ring, -0.04 - 0.11 * ring), (0.06, 0.018)) for ring in range(5)], sides=4)
    flowerpot(figure.hold("Flowerpot").at((-0.09, 0.02, 0)))


def flowerpot(shape):
    shape.lathe(stripes("c9683e", "dd7c4c", "4a3328"), [(-0.08, 0.06), (0.04, 0.085), (0.08, 0.1), (0.06, 0)], 7)
    shape.pipe(LEAF, [(0, 0, 0.05, 0.009), (0, 0, 0.2, 0.007)], 4)
    for side in shape.both():
        side.tube(LEAF, [((0, 0, 0.19), 0), ((0.06, 0, 0.25), (0.012, 0.035)), ((0.13, 0, 0.26), 0)], sides=4)


def for_policeman(figure):
    for_stuns(figure)
    face, at = figure.build.face, figure.joint(HEAD)
    for side in figure.prop("Binoculars", HEAD, at + Vector((0, face.eye[1] + 0.04, face.eye[2]))).both():
        side.pipe(stripes(INK, BRASS, INK, "8fdcff"), [(0.065, 0, 0, 0.048), (0.068, 0.08, 0, 0.05), (0.07, 0.1, 0, 0.066),
                                                       (0.075, 0.22, 0, 0.074), (0.075, 0.225, 0, 0)], 7)
    whistle = figure.prop("Whistle", HEAD, figure.joint("Mouth"))
    whistle.box(TIN, (0, 0.05, -0.01), (0.04, 0.12, 0.022))
    whistle.pipe(TIN, [(-0.025, 0.11, -0.035, 0.04), (0.025, 0.11, -0.035, 0.04)], 7)

    notebook(figure)
    figure.hold("Doughnut").at((-0.04, 0.02, 0.07), (0, 20, 0)).hoop(
        lambda band, step: "f58fc6" if step < 3 else "d9a05a", (0, 0, 0), 0.07, 0.04, steps=9, sides=6)
    torch = figure.hold("Torch")
    torch.pipe(stripes(INK, BRASS, BRASS, "fff6b0"), [(0, -0.08, 0, 0.026), (0, 0.13, 0, 0.026), (0, 0.18, 0, 0.065), (0, 0.22, 0, 0.065),
                                                      (0, 0.23, 0, 0)], 7)
    figure.hold("Mug").at((-0.06, 0.03, 0)).lathe(
        stripes(PAPER, "d8322c", PAPER, PAPER, "7a4a2a"),
        [(-0.06, 0.055), (-0.01, 0.06), (0.02, 0.062), (0.07, 0.065), (0.05, 0.052), (0.05, 0)], 8)


def notebook(figure):
    book = figure.hold("Notebook", "L").at((0.05, 0.04, 0.04))
    book.box(INK, (0, 0, 0), (0.19, 0.25, 0.016))
    book.box(PAPER, (0, 0, 0.014), (0.17, 0.23, 0.016))
    figure.hold("Pencil").pipe(stripes(PAPER, "f2c53d", "e5927e"),
                               [(0, 0, -0.14, 0), (0, 0, -0.1, 0.014), (0, 0, 0.1, 0.014), (0, 0, 0.13, 0.014)], 5)
