"""What grows, what is eaten, and Peter's scarecrow."""
import math

from .catalogue import FLAT, ORIGIN, item
from .outlines import LEAF, SNOWFLAKE, oval, placed, rect, softened, star, symmetric

APPLE = [(0, -4.5), (1.4, -5.2), (3, -4.8), (4.7, -2.8), (5.8, 0), (5.9, 2.2), (5, 4.2), (3.3, 5.2), (1.5, 4.9), (0, 3.8)]
# Outline, paint, and where the spot is.
WINGS = (([(0, 0), (1.5, 5), (8, 8), (9.6, 4.5), (7, -0.4)], "orange", 6.2, 4.2),
         ([(0, 0.6), (6.6, -0.4), (7, -5), (3, -7), (0.4, -3)], "amber", 4.2, -3.2))


def fruit(m, paint, leaf):
    m.lathe((0, 0, 0), APPLE, paint, 16)
    if leaf:
        m.hose([(0, 3.6, 0), (0.1, 5.8, 0), (0.9, 7.6, 0)], [0.35, 0.35, 0.55], "walnut")
        m.leaf((0, 5.6, 0), 6, leaf, roll=62, pitch=-15)


def fuse(m, foot, length=5):
    with m.at(foot, scale=length / 5):
        m.hose([(0, 0, 0), (0, 2, 0), (-1.4, 3.6, 0), (-3, 3.8, 0)], 0.38, "sand")
        for yaw, paint, radius in ((0, "amber", 2), (90, "lemon", 1.6)):
            m.prism((-3.4, 4, 0), star(0, 0, radius, 6), 0.3, paint, yaw=yaw)


@item("Apple", grip=ORIGIN)
def apple(m):
    fruit(m, "red", "grass")


@item("GoldenApple", grip=ORIGIN, view=None)
def golden_apple(m):
    fruit(m, "gold", "grass")


@item("FrozenApple", grip=ORIGIN)
def frozen_apple(m):
    fruit(m, ["sky"] * 5 + ["ice"] + ["white"] * 3, "ice")
    for index in m.around(7):
        m.shard((0, 2.6, 5.5), 0.95, 4.5 + index % 3 * 1.6, "ice", pitch=176)


@item("ExplodingApple", grip=ORIGIN)
def exploding_apple(m):
    fruit(m, ["iron"] * 3 + ["red", "red"] + ["iron"] * 4, None)
    m.cylinder((0, 4, 0), 1.5, 2, "brass", bevel=0.3)
    m.leaf((0, 5.2, 0), 5.5, "grass", roll=-62)
    fuse(m, (0, 6, 0), 4.5)
    for _ in m.around(8):
        m.ball((0, 1.1, 5.7), 0.6, "gold", 6)


@item("Pumpkin")
def pumpkin(m):
    for _ in m.around(8):
        m.ball((0, 0, 6.5), (6.4, 10.5, 8), "orange", 10)
    m.hose([(0, 7, 0), (0, 12, 0), (2.6, 15, 0)], [2.6, 1.5, 1.3], "moss")
    m.leaf((0, 10, 0), 10, "grass", roll=72, yaw=20)
    m.coil((1, 10.5, 1), 1.1, 7, 2, 0.3, "lime", roll=-70)


@item("Cheese", view=(-62, 28, 0))
def cheese(m):
    with m.at(pitch=90):
        m.plate((0, 0, 0), [(0, 10), (6.5, -5), (3.4, -6.2), (0, -6.6), (-3.4, -6.2), (-6.5, -5)], 8, "gold", bevel=0.5)
    for _ in m.both_sides():
        with m.at((3.25, 0, 2.5), yaw=66.6):
            for x, y, radius in ((4.4, 1, 1.7), (0.2, -1.5, 1.4), (-3.6, 1.4, 1.1), (-5.6, -1.8, 0.8), (5.6, -2.3, 0.6)):
                hole(m, x, y, radius)
    with m.at((0, 4, 0), pitch=-90):
        for x, y, radius in ((-2, 2.8, 1.6), (2.4, 1.6, 1), (0, -3, 1.2)):
            hole(m, x, y, radius)


def hole(m, x, y, radius):
    m.mark(oval(x, y, radius), "copper")
    m.mark(oval(x, y - radius * 0.2, radius * 0.78), "mustard", 2)


@item("Lollipop", grip=(0, -13, 0), view=(-15, 8, 30))
def lollipop(m):
    m.rod((0, -17, 0), (0, 0, 0), 0.5, "white")
    for start, paint in ((0, "rose"), (math.pi, "white")):
        turns = [i * 0.42 for i in range(28)]
        m.pipe([((0.3 + t * 0.46) * math.sin(t + start), (0.3 + t * 0.46) * math.cos(t + start), 0) for t in turns], 0.95, paint)
    m.plate((0, 0, 0), oval(0, 0, 5.6, corners=16), 1, "rose")
    for _ in m.both_sides():
        m.plate((0, -8, 0), [(0, 0), (3, 1.5), (3, -1.5)], 1.2, "verdigris")


@item("CookieMan", grip=(0, -5, 0), view=FLAT)
def gingerbread_man(m):
    half = [(1.8, 10), (3.9, 7.8), (3.4, 4.8), (1.6, 3.6), (7.4, 3.8), (7.8, 0.4), (3, -0.2), (3.4, -3), (6.2, -8), (2.8, -9.8), (0, -4)]
    m.plate((0, 0, 0), softened(symmetric(half)), 1.6, "copper")
    for _ in m.both_faces(1.6):
        m.hose([(-1.5, 6, 0), (0, 5.1, 0), (1.5, 6, 0)], 0.25, "white", 4)
        for y, paint in ((1.8, "rose"), (-0.8, "mint")):
            m.ball((0, y, 0), (0.85, 0.85, 0.6), paint, 6)
        for _ in m.both_sides():
            m.mark(oval(1.3, 7.6, 0.55, corners=8), "bark")
            m.pipe([(5.6, 3.2, 0), (6.1, 2.4, 0), (5.5, 1.6, 0), (6, 0.8, 0)], 0.25, "white", 4)
            m.pipe([(2.2, -7.2, 0), (3.2, -7.3, 0), (3.6, -6.3, 0), (4.7, -6.3, 0)], 0.25, "white", 4)


@item("CookieSleigh", view=(-62, 18, 0))
def gingerbread_sleigh(m):
    top = [(-10, 11), (-7, 11.5), (-4, 7), (2, 6.5), (6, 9), (8.5, 8.5)]
    m.cube((0, 3.4, -0.8), (8, 1.4, 15), "oak")
    m.cube((0, 7, -8), (8, 8, 1.3), "oak", pitch=-12)
    m.cube((0, 7, -3.5), (5, 6, 5), "verdigris", yaw=20)
    for side in m.both_sides():
        with m.at((4.2, 0, 0)), m.in_profile():
            m.plate((0, 0, 0), softened([*top, (7.5, 2.2), (-8.5, 2.2)]), 1.2, "copper")
            m.hose([(x, y, 0) for x, y in top], 0.6, "white", 5, 2)
            m.hose([(-10, 0, 0), (5, 0, 0), (10, 1, 0), (11.6, 4, 0), (9.6, 5, 0)], 0.65, "rose", 5)
            for x, paint in ((-5, "mint"), (-0.5, "lemon"), (4, "pink")):
                m.ball((x, 4.6, 0), 1.1, paint, 6)
                m.rod((x, 0, 0), (x, 2.6, 0), 0.45, "white", 5)


@item("CryoCapsule")
def ice_seed(m):
    m.lathe((0, 0, 0), [(0, -6), (2.4, -5), (4, -2), (4.2, 1), (3, 4.6), (0, 8.5)], "glow:sky", 12)
    for _ in m.around(5):
        m.hose([(0, -6.4, 0.3), (0, -4.8, 3), (0, 0, 4.4), (0, 4.8, 3), (0, 8.8, 0.2)], [0.6, 0.55, 0.45, 0.4, 0.25], "white", 5)
        with m.at(yaw=36):
            m.leaf((0, -6.4, 1.4), 7.5, "blue", pitch=34)
    m.prism((0, 10.6, 0), placed(SNOWFLAKE, 0, 0, 2.6), 0.5, "ice")


@item("CryoPlant", grip=(0, 4, 0))
def frost_plant(m):
    m.lathe((0, 0, 0), [(0, 0), (4, 0), (5.4, 6.5), (6.2, 6.5), (6.2, 8.5), (5, 8.5), (0, 9)], ["clay"] * 5 + ["white"], 12)
    m.hose([(0, 8, 0), (0.8, 14, 0), (0, 20, 0)], 0.55, "teal")
    for index in m.around(5, start=20):
        m.leaf((0, 8.5, 0.6), 10 + index % 2 * 2, "sky", pitch=48)
    with m.at((0, 21.5, 0.6), pitch=-15):
        for _ in m.around(6, axis="roll"):
            m.shard((0, 0, 0), 1.6, 6.8, "ice")
        m.ball((0, 0, 0), 2.1, "blue")


@item("Crystal")
def crystal(m):
    m.ball((0, 0, 0), (5.6, 2.4, 4.6), "dusk", 7, smooth=False)
    m.shard((0, 0, 0), 3.2, 16, "lilac", roll=4)
    for index in m.around(5, start=20):
        m.shard((0, 0, 1.8), 2 - index % 2 * 0.4, 10.5 - index % 3 * 2, "glow:pink" if index % 2 else "violet", pitch=30)


@item("Fertilizer")
def fertiliser(m):
    m.cube((0, 0, 0), (20, 24, 11), "sand", bevel=3.2)
    m.cube((0, 12.6, 0), (20, 3, 2.6), "pine", taper=(1.12, 0.5))
    for x in range(-8, 9, 4):
        m.cube((x, 12.4, 0), (2, 0.5, 2.7), "walnut", 0, roll=30)
    for _ in m.both_faces(11):
        m.mark(oval(0, 2, 6.2, corners=18), "leaf")
        m.mark(rect(0, 0, 0.7, 5), "cream", 2)
        m.words(0, -6.6, "GROW", 4.2, "forest")
        for roll in (-42, 42):
            with m.at((0, 1.6, 0), roll=roll):
                m.mark(placed(LEAF, 0, 0, 5.6), "lime", 3)


@item("Butterfly", view=(-10, 10, 15))
def butterfly(m):
    m.ball((0, -0.6, 0), (0.8, 3.6, 0.8), "dusk")
    m.ball((0, 3.4, 0), 1.1, "dusk")
    for _ in m.both_sides():
        m.hose([(0.3, 4, 0), (0.9, 6.2, 0), (2, 7.2, 0)], [0.14, 0.14, 0.4], "dusk", 4)
        with m.at(yaw=-20):
            for outline, paint, x, y in WINGS:
                m.prism((0, 0, 0), softened(outline), 0.2, "dusk")
                m.prism((0, 0, 0), [(x + (a - x) * 0.82, y + (b - y) * 0.82) for a, b in softened(outline)], 0.35, paint)
                m.prism((0, 0, 0), oval(x, y, 1.3, corners=10), 0.5, "cream")


def straw(m, foot, length=7, **pose):
    with m.at(foot, **pose):
        for index in m.around(6):
            m.lathe((0, 0, 1), [(1.2, 0), (0, length * (1 - index % 3 * 0.15))], "gold" if index % 2 else "flame", 4,
                    pitch=16 + index % 2 * 14)


def patch(m, middle, size, paint, roll):
    m.cube(middle, (size, size, 0.8), paint, 0, roll=roll)
    with m.at(middle, roll=roll):
        for _ in m.around(4, axis="roll"):
            m.cube((0, size / 2, 0), (0.4, 1.8, 1), "cream", 0)


@item("HeadScarecrow", view=(-18, 6, 0))
def scarecrow_head(m):
    m.ball((0, 0, 0), (11, 10.5, 10), "sand", 14)
    m.lathe((0, -14, 0), [(0, 0), (7.5, 0), (4, 4), (5, 6)], "sand", 10)
    m.ring((0, -10, 0), 4.6, 0.8, "walnut")
    with m.at((0, 7, -0.5), roll=10, pitch=-10):
        m.lathe((0, 0, 0), [(0, 0), (16, -0.6), (16, 0.4), (8.6, 1.4), (8, 4), (6, 11), (0, 12)], ["moss"] * 3 + ["rose"] + ["moss"] * 2,
                12)
    m.barrel((0, -1, 9), [(1.8, 0), (0, 7)], "orange", 8)
    m.hose([(-5.5, -3.6, 8), (-2.6, -5.6, 8.2), (2.6, -5.6, 8.2), (5.5, -3.6, 8)], 0.4, "bark", 4)
    for side in m.both_sides():
        m.barrel((4, 2, 8.2), [(2.1, 0), (2.1, 1.2), (1.4, 1.2), (0, 0.9)], ["navy" if side > 0 else "teal"] * 2 + ["ink"], 10, yaw=22)
        m.rod((2.2, -4.4, 8.9), (2.6, -6.8, 7.5), 0.3, "bark", 4)
        straw(m, (9, 4, 0), 9, roll=-120)


@item("BodyScarecrow", view=(-15, 10, 0))
def scarecrow_coat(m):
    m.cube((0, 0, 0), (25, 30, 13), "plum", bevel=3, taper=0.82)
    m.rod((0, -20, 0), (0, 21, 0), 1.4, "oak")
    m.cube((0, -6, 0), (24.4, 1.8, 13), "sand")
    straw(m, (0, 14, 0))
    patch(m, (-5.6, 2, 5.8), 5, "verdigris", 12)
    for y in (-1, 4):
        m.ball((0.6, y, 5.9), (1.2, 1.2, 0.7), "gold")
    for _ in m.both_sides():
        m.pipe([(7, 10, 0), (15, 8, 0), (21, 3, 0)], [4.4, 4, 4.6], "plum", 8)
        m.plate((0, 8, 5.6), [(0, 0), (6.5, 4), (3, 7.5)], 1, "lilac", pitch=-8)
        straw(m, (20, 3.8, 0), 9, roll=-130)


@item("LegsScarecrow", view=(-25, 10, 0))
def scarecrow_legs(m):
    m.cube((0, 15, 0), (19, 11, 11), "blue", bevel=2.6)
    m.cube((0, 19, 0), (19.6, 2, 11.6), "walnut")
    m.cube((0, 19, 5.7), (3.4, 3, 0.8), "gold")
    patch(m, (6, 1, 4.7), 4.4, "orange", -14)
    for _ in m.both_sides():
        straw(m, (4, 19.5, 0))
        m.pipe([(4.6, 13, 0), (6, 1, 0.5), (7, -10, 0)], [4.8, 4.3, 4.6], "blue", 8)
        m.ring((7, -10, 0), 4.4, 1, "sky", 10)
        m.rod((7, -10, 0), (7, -17, 0), 2.8, "walnut")
        m.cube((7.6, -18, 2.4), (7, 5.6, 13), "walnut", bevel=2, yaw=12)
