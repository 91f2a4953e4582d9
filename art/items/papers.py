"""Paper: a roll, a plan, and the four photos, each of which shows where the next runaway hides."""
from .catalogue import FLAT, item
from .outlines import cog, oval, placed, rect


@item("PaperRoll", view=(-30, 26, 0))
def paper_roll(m):
    m.lathe((0, 0, 0), [(2.2, 0), (5.6, 0), (6, 0.4), (6, 10.6), (5.6, 11), (2.6, 11), (2.2, 11), (2.2, 0)],
            ["white"] * 5 + ["pine", "oak"], 16)
    m.ring((0, 11, 0), 4.2, 0.1, "pebble", 16, 3)
    m.prism((0, 0, 5.95), [(0, 0.4), (0, 10.6), (-10, 10.6), (-9, 8), (-10.4, 5.5), (-9.2, 3), (-10, 0.4)], 0.15, "white")
    for y in range(1, 11, 2):
        m.cube((-5, y + 0.5, 5.95), (0.2, 1, 0.25), "pebble", 0)


@item("AgathaBlueprint", grip=(0, -8, 0), view=FLAT)
def blueprint(m):
    m.cube((0, 0, 0), (24, 18, 0.2), "blue", 0)
    for x in (-12.5, 12.5):
        m.lathe((x, -9.3, 0), [(0, 0.6), (1, 0), (1.6, 0), (1.6, 18.6), (1, 18.6), (0, 18)], ["navy", "ice", "sky", "ice", "navy"])
    for _ in m.both_faces(0.2):
        for index, (paint, size) in enumerate((("white", 1), ("blue", 0.88))):
            m.mark(placed([(-5, 5.8), (-2, 3.4), (2, 3.4), (5, 5.8), (5.4, -1), (3, -4.4), (-3, -4.4), (-5.4, -1)], 3.6, 0.6, size), paint,
                   1 + index)
        for x in (1.6, 5.6):
            m.mark(oval(x, 0.8, 0.9), "white", 3)
        m.mark([(2.8, -1), (4.4, -1), (3.6, -2)], "white", 3)
        m.mark(placed(cog(3, 8, 0.8), -6.4, 3.6, 1), "ice")
        m.mark(oval(-6.4, 3.6, 1.1), "blue", 2)
        for y, width in ((-1.6, 6), (-3.4, 4.6), (-5.2, 5.4)):
            m.mark(rect(-6.4, y, width, 0.45), "ice")
        m.mark(rect(3.6, -6.4, 10.6, 0.3), "white")


def tree_house():
    return [(rect(0, 0, 11, 11), "sky"), (rect(0, -3, 1.8, 5), "walnut"), (oval(0, 2, 5, 3.3), "leaf"), (rect(0, 0, 5, 3.6), "pine"),
            ([(-3.4, 1.7), (3.4, 1.7), (0, 4.4)], "plum"), (rect(0, 0, 2, 1.8), "lemon"), (rect(0, -1.9, 7, 0.6), "bark")]


def pet_shop():
    toes = [(oval(x, y, 0.5, corners=8), "walnut") for x, y in ((-1.3, -2.7), (-0.5, -1.9), (0.5, -1.9), (1.3, -2.7))]
    awning = [(rect(x * 1.5, -0.2, 1.5, 1.8), "cream" if x % 2 else "orange") for x in range(-3, 4)]
    headset = [(rect(0, 3, 8, 0.8), "iron"), (rect(0, 3, 6, 3.2, 1), "white"), *((oval(x, 3, 0.9), "navy") for x in (-1.3, 1.3))]
    return [(rect(0, 0, 11, 11), "verdigris"), (rect(0, -3.2, 7, 4), "cream"), (oval(0, -3.7, 1.2, 0.9), "walnut"), *toes, *awning,
            *headset]


def living_room():
    return [(rect(0, 0, 11, 11), "rose"), (rect(0, -4.2, 11, 2.6), "oak"), ([(0, 1.6), (-2.6, 4.8), (-2, 4.9), (0, 2.4), (2, 4.9),
                                                                             (2.6, 4.8)], "ink"),
            (rect(0, -0.8, 8, 6, 0.8), "walnut"), (rect(0.7, -0.8, 5.2, 4.4, 0.8), "mint"), (oval(-3, 0.3, 0.5), "gold"),
            (rect(1.7, -0.4, 0.5, 1.2), "ink"), (rect(-0.3, -0.4, 0.5, 1.2), "ink")]


def lent_scarf():
    neighbour = [([(0.8, -5.5), (5.2, -5.5), (4.6, 1.2), (1.4, 1.2)], "teal"), (oval(3, 2.7, 1.7), "skin"),
                 (rect(3, 2.1, 2.4, 0.6), "bark"),
                 (rect(2.4, 3.1, 0.4, 0.4), "ink"), (rect(3.6, 3.1, 0.4, 0.4), "ink")]
    mary = [([(-3.8, -5.5), (0, -5.5), (-1, -1.4), (-2.8, -1.4)], "gold"), (oval(-1.9, 0.1, 1.7), "gold"), (oval(-1.9, 0, 1.15), "skin"),
            (rect(-2.3, 0.2, 0.3, 0.4), "ink"), (rect(-1.5, 0.2, 0.3, 0.4), "ink"), (oval(-1.9, -0.5, 0.4, 0.2, 6), "wine")]
    scarf = [(rect(-1.9, -1.7, 3.2, 1.2, 0.4), "rose"), ([(-3, -1.2), (-5.2, -2.6), (-4.6, -3.6), (-2.6, -2.2)], "rose"),
             (rect(-1.4, -1.7, 0.4, 1.2), "white"), (rect(-2.4, -1.7, 0.4, 1.2), "white")]
    return [(rect(0, 0, 11, 11), "violet"), (oval(-3.6, 3.8, 1), "cream"), *neighbour, *mary, *scarf]


@item("BrancyPhoto1", 1, tree_house, grip=(0, -7, 0), view=FLAT)
@item("BrancyPhoto2", 2, pet_shop, grip=(0, -7, 0), view=FLAT)
@item("BrancyPhoto3", 3, living_room, grip=(0, -7, 0), view=FLAT)
@item("BrancyPhoto4", 4, lent_scarf, grip=(0, -7, 0), view=FLAT)
def photo(m, number, scene):
    m.plate((0, -1, 0), rect(0, 0, 13, 15, 0.4), 0.3, "white")
    for _ in m.both_faces(0.3):
        with m.at(scale=(1, 1, 0.3)):
            for layer, (figure, paint) in enumerate(scene(), 1):
                m.mark(figure, paint, layer)
        m.words(-3.6, -7, f"No. {number}", 1.9, "navy")
