"""Buckets, cans and bottles. What has a handle hangs from it."""
from .catalogue import item
from .outlines import DROP, FLAME, oval, placed, rect


def fish(m, middle, **pose):
    with m.at(middle, **pose):
        m.ball((0, 0, 0), (2.4, 3.8, 4.8), "verdigris", 10)
        m.ball((0, -1.6, 2.2), (2.2, 1.9, 3.2), "orange")
        m.eyes((0, 1.5, 3), 3, 1)
        for x in (-1.2, 0, 1.2):
            m.lathe((x, -0.9, 5 - abs(x) * 0.4), [(0.55, 0), (0, 1.7)], "white", 4)
        with m.in_profile():
            m.prism((0, 0, 0), [(-3.6, 0), (-8, 3), (-7, 0), (-8, -3)], 0.5, "teal")
            m.prism((0, 0, 0), [(1.5, 3), (-2, 6), (-3, 2)], 0.5, "teal")


@item("EmptyBucket", None, grip=(0, 34, 0), view=(-20, 26, 0))
@item("BucketOfWater", "blue", grip=(0, 34, 0), view=(-20, 26, 0))
def bucket(m, water):
    wall = [(0, 0), (9, 0), (9.2, 1.6), (10.4, 10), (10.8, 13), (12, 22), (11.4, 22)]
    m.lathe((0, 0, 0), [*wall, *([(11.1, 20), (0, 20)] if water else [(8.6, 1), (0, 1)])],
            ["steel", "steel", "silver", "teal", "silver", "silver", "steel", water or "slate"], 16)
    m.ring((0, 22, 0), 11.8, 0.75, "silver", 16, 4)
    m.hose([(-12.4, 19.5, 0), (-11, 28, 0), (-4, 33.6, 0), (4, 33.6, 0), (11, 28, 0), (12.4, 19.5, 0)], 0.45, "steel", 5)
    m.rod((-4, 33.9, 0), (4, 33.9, 0), 1.2, "oak")
    for x in (-12, 12):
        m.ball((x, 19.5, 0), 1.3, "steel", 6)
    for radius in (3.4, 7.2) if water else ():
        m.ring((0, 20, 0), radius, 0.35, "ice", 12, 3)


@item("PiranhaBucket", grip=(0, 34, 0), view=(-20, 22, 0))
def piranha_bucket(m):
    bucket(m, "blue")
    fish(m, (6, 25, 5), pitch=-12, yaw=65, scale=1.5)
    fish(m, (-6.4, 24, 4), pitch=-16, yaw=-20, scale=1.3)


@item("Pot", view=(-20, 28, 0))
def cooking_pot(m):
    m.lathe((0, 0, 0), [(0, 0), (9, 0), (11, 2), (11.4, 13), (12.2, 14), (11, 14.4), (10.2, 3), (0, 1.6)],
            ["coal", "orange", "orange", "white", "white", "cream", "bone"], 18)
    for _ in m.both_sides():
        m.pipe([(10.6, 11, -3.4), (15.4, 11.6, -3), (15.4, 11.6, 3), (10.6, 11, 3.4)], 0.9, "iron", elbow=2)
    for index in m.around(9):
        with m.at((0, 5.5 + index % 2 * 3.6, 11.15), pitch=2):
            m.mark(oval(0, 0, 1.4), "white")
    m.point("Heating", (0, 8, 0))


@item("AgathaFuelCan", grip=(0, 18, 0), view=(-28, 14, 0))
def fuel_can(m):
    m.cube((0, 0, 0), (22, 27, 10), "orange", bevel=2)
    m.pipe([(8, 13, 0), (7, 18, 0), (-2, 18, 0), (-4, 13, 0)], 1.2, "orange", 8, elbow=2)
    m.lathe((-7.4, 12, 0), [(2.4, 0), (2.4, 3.6), (1.4, 4), (1.1, 9.5), (0, 9.5)], ["iron", "iron", "gold", "ink"], roll=28)
    for _ in m.both_faces(10):
        for roll in (-38, 38):
            m.cube((0, 0, 0), (1.8, 24, 1.2), "copper", roll=roll)
        m.plate((0, 0, 0.3), oval(0, 0, 5, corners=14), 1, "cream")
        m.mark(placed(DROP, 0, 0, 3.2), "coal", 18)


@item("FuelTank", view=(-35, 18, 0))
def fuel_tank(m):
    m.lathe((14, 0, 0), [(0, 0), (5, 0.8), (8, 3.6), (8, 6), (8.3, 6), (8.3, 8), (8, 8), (8, 20), (8.3, 20), (8.3, 22), (8, 22), (8, 24.4),
                         (5, 27.2), (0, 28)], ["leaf"] * 3 + ["iron"] * 3 + ["leaf"] + ["iron"] * 3 + ["leaf"] * 3, 14, roll=90)
    m.lathe((0, 7, 0), [(1.8, 0), (1.8, 2.4), (3, 2.4), (3, 4), (0, 4.6)], "gold")
    m.hose([(-13, -2, 0), (-17, -3, 0), (-17, -8, 3)], 0.8, "copper")
    for x in (-7, 7):
        m.cube((x, -8, 0), (2.4, 2.6, 12), "iron")
    for _ in m.both_faces(16):
        m.plate((0, 0, 0), oval(0, 0, 4), 1.4, "cream", edge="gold")
        m.mark(placed(FLAME, 0, 0, 2.4), "orange", 16)


@item("LighterFluid")
def lighter_fluid(m):
    m.cube((0, 0, 0), (8, 12, 3.8), "gold", bevel=0.9)
    for y in (-5.8, 5.8):
        m.cube((0, y, 0), (8.3, 0.8, 4.1), "silver")
    m.lathe((1.6, 6, 0), [(1.3, 0), (1.3, 1.6), (0.6, 2), (0.3, 5.4), (0, 5.4)], "orange")
    for _ in m.both_faces(3.8):
        m.mark(rect(0, 0, 5.6, 8, 1), "navy")
        m.mark(placed(FLAME, 0, 0, 3), "orange", 2)
        m.mark(placed(DROP, 0, -1.1, 1.5), "lemon", 3)


@item("FlaskOfOil", grip=(8, 5, 0), view=(-12, 14, 0))
def oil_can(m):
    m.lathe((0, 0, 0), [(0, 0), (5.6, 0), (5.6, 1), (5.2, 1.2), (5, 6.6), (3.6, 9), (1.6, 10), (1.6, 11.4), (0, 11.6)],
            ["brass"] * 3 + ["copper"] * 3 + ["brass"] * 2, 14)
    m.hose([(0, 11, 0), (-1, 14.6, 0), (-6, 18.6, 0), (-9, 19, 0)], [1, 0.8, 0.55, 0.35], "brass")
    m.hose([(3.6, 8.4, 0), (7.6, 9, 0), (8.4, 4.6, 0), (5, 2.2, 0)], 0.65, "brass")
    m.lathe((-9.4, 14.6, 0), [(0, 0), (0.9, 0.5), (1.05, 1.4), (0, 4)], "amber", 8)
    for _ in m.both_faces(10.2):
        m.plate((0, 4, 0), oval(0, 0, 2.3), 0.5, "cream")
        m.mark(placed(DROP, 0, 4, 1.5), "coal", 6)


@item("BubbleTank")
def bubble_tank(m):
    m.lathe((0, 0, 0), [(0, 0), (3.6, 0), (4.4, 1), (4.4, 3), (4.5, 3.1), (4.5, 8), (4.4, 8.1), (4.2, 10.4), (2, 12.6), (2, 13.4),
                        (2.6, 13.4),
                        (2.6, 15.4), (0, 15.6)], ["rose"] * 3 + ["white"] * 3 + ["rose"] * 3 + ["teal"] * 3, 14)
    m.hoop((0, 18, 0), 2.4, 0.45, "teal", 12)
    m.ball((0, 18, 0), (2.1, 2.1, 1.2), "ice", 10)
    for _ in m.around(3):
        for x, y, radius, paint in ((0.9, 5.2, 1.5, "sky"), (-1.5, 6.6, 0.9, "pink"), (-1.4, 4.3, 0.6, "lilac")):
            m.ball((x, y, 4.2), (radius, radius, 0.6), paint, 7)
