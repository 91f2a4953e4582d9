"""What is swung stands along +y, and strikes with its +z side."""
from .catalogue import EDGEWAYS, ORIGIN, item
from .outlines import BOLT, oval, placed, rect, softened, star, symmetric
from .party import duck


def weapon(kind, *args, grip=ORIGIN):
    return item(kind, *args, grip=grip, view=EDGEWAYS)


def hilt(m, paint, wrap, pommel):
    m.rod((0, -8, 0), (0, 8, 0), 1.7, paint, 10)
    for y in range(-6, 7, 3):
        m.ring((0, y, 0), 1.55, 0.42, wrap, 8, pitch=14)
    m.ball((0, -8.6, 0), (2.6, 1.5, 2.6), pommel, 10)


@weapon("VornGamesBat")
def wooden_bat(m):
    hilt(m, "teal", "deep", "pine")
    m.lathe((0, 7, 0), [(1.7, 0), (2.1, 10), (3.6, 24), (3.9, 28), (4, 30), (4.15, 32), (4.25, 34), (4.5, 46), (3.6, 49), (0, 50)],
            ["pine"] * 3 + ["teal", "cream", "teal"] + ["pine"] * 3, 14)
    for _ in m.both_faces(8.4, (0, 47, 0), 90):
        m.prism((0, 0, 0), star(0, 0, 2.6), 0.7, "walnut")


@weapon("ChickenBat")
def rubber_chicken(m):
    m.hose([(0, 5, 0), (0, 11, 0), (0, 19, 0.6), (0, 28, 0), (0, 35, -0.6), (0, 44, 0)], [2, 5, 6.2, 3.6, 2, 2.2], "gold", 10)
    m.ball((0, 46, 0.4), (3.4, 4, 3.8), "gold", 10)
    m.eyes((0, 47.6, 2.4), 4.4, 1.4)
    m.ring((0, 35, -0.6), 2.1, 0.6, "rose", 10)
    for y, pitch in ((46, 62), (44.4, 118)):
        m.lathe((0, y, 3), [(1.8, 0), (0, 5.6)], "orange", 6, pitch=pitch)
    for z in (-2.2, 0, 2.2):
        m.ball((0, 51 - abs(z) * 0.4, z), (0.8, 2.4, 1.4), "rose", 6)
    m.ball((0, 41, 2.8), (0.9, 2.2, 1.2), "rose", 6)
    for _ in m.both_sides():
        m.ball((5.6, 19, -0.6), (1.3, 6, 3.4), "amber", pitch=14)
        m.rod((1.4, 7, 0), (1, -7, 0), 0.9, "orange", 6)
        for z in (-2.6, 0, 2.6):
            m.pipe([(1, -6.6, 0), (2, -11, z)], [0.85, 0.4], "orange", 5)


@weapon("DuckBat")
def duck_bat(m):
    hilt(m, "blue", "white", "orange")
    m.lathe((0, 7, 0), [(1.7 + i * 0.16, i * 5) for i in range(7)], ["white", "sky"] * 3)
    m.ring((0, 37, 0), 5.6, 2.1, "rose", 12, 6)
    with m.at((0, 42, 0), scale=1.45):
        duck(m)


@weapon("UnicornBat")
def hobby_unicorn(m):
    hilt(m, "lilac", "white", "gold")
    rainbow = ["rose", "orange", "lemon", "mint", "sky", "lilac"]
    m.lathe((0, 7, 0), [(1.7, i * 4.4) for i in range(7)], rainbow)
    m.hose([(0, 31, 0), (0, 38, -0.6), (0, 45, 0.6)], [4.6, 4.6, 4.2], "white", 10)
    m.ring((0, 31.4, 0), 4.4, 0.9, "gold")
    m.ball((0, 45.6, 2.4), (4.6, 5, 6.4), "white", 10, pitch=20)
    m.ball((0, 42.6, 9), (3.6, 3.4, 4), "pink", 10)
    m.lathe((0, 49, 4), [(1.7 - i * 0.34, i * 2.4) for i in range(6)], ["gold", "flame"] * 2 + ["gold"], 8, pitch=28)
    for index, (y, z) in enumerate(((50.4, -0.6), (48, -3.8), (44, -5.2), (40, -5.6), (36, -5.4))):
        m.ball((0, y, z), (2, 2.8, 2.8), rainbow[index], 7)
    for _ in m.both_sides():
        m.ball((4, 46.6, 4.4), (0.6, 1.1, 0.9), "ink", 6)
        m.lathe((2.8, 49, 0.6), [(1.4, 0), (0, 4.6)], "white", 5, roll=-18)


@weapon("ThorsHammer")
def thundercloud_mallet(m):
    hilt(m, "navy", "sky", "gold")
    m.rod((0, 7, 0), (0, 34, 0), 1.4, "silver")
    for y, z, radius, paint in ((38, 0, 8, "steel"), (36, 8.6, 6, "lilac"), (36, -8.6, 6, "lilac"), (43, 4, 5.4, "silver"),
                                (42, -4.6, 4.8, "silver")):
        m.ball((0, y, z), radius, paint, 10)
    with m.in_profile():
        for x in (-8, 8):
            m.plate((x, 25, 0), placed(BOLT, 0, 0, 7.5), 1.4, "lemon", bevel=0.3)


@weapon("LightSaberRed", "red", [(0, 12), (0, 58), (-8, 46), (8, 46), (0, 58)])
@weapon("LightSaberBlue", "sky", [(0, 12), (0, 19), (-5.5, 25), (5.5, 33), (-5.5, 41), (5.5, 49), (0, 58)])
def neon_tube(m, colour, path):
    """A piece of a shop's sign, with its plug still dangling."""
    hilt(m, "walnut", "sand", "brass")
    m.lathe((0, 8, 0), [(0, 0), (3.2, 0.4), (2, 1.6), (3.2, 2.8), (2, 4), (2.8, 5), (0, 5.6)], "white")
    with m.in_profile():
        for start, end in zip(path, path[1:]):
            m.rod((*start, 0), (*end, 0), 1.35, f"glow:{colour}")
        for corner in dict.fromkeys(path[1:]):
            m.ball((*corner, 0), 1.4, f"glow:{colour}")
        m.hose([(0, -9, 0), (-1, -13, 0), (-5, -13.6, 0), (-7, -10, 0)], 0.4, "iron", 5)
        m.cube((-7.3, -8.6, 0), (3, 3, 2), "white")
        for x in (-8, -6.6):
            m.rod((x, -7.4, 0), (x, -5.2, 0), 0.3, "brass", 4)


@weapon("Katana")
def katana(m):
    hilt(m, "cream", "navy", "gold")
    m.cylinder((0, 8, 0), 4.4, 1, "gold", bevel=0.3, sides=12)
    m.cube((0, 10.2, 0), (1.7, 2.6, 5.2), "brass")
    spine = [(-i * i * 0.17, 10 + i * 8.4) for i in range(7)]
    with m.in_profile():
        m.plate((0, 0, 0), [*((x + 2.5, y) for x, y in spine), (-10, 66), *((x - 2.5, y) for x, y in reversed(spine))], 1, "silver",
                bevel=0.8,
                edge="white")
        m.hose([(0, -9, 0), (-2, -12, 0), (-5, -13, 0)], [0.3, 0.4, 1.1], "rose", 5)


@item("Pan", grip=ORIGIN, view=(160, 14, 42))
def frying_pan(m):
    m.cube((0, 1, 0), (3.6, 17, 2.4), "oak", bevel=0.9)
    m.hoop((0, -8.6, 0), 1.5, 0.45, "steel", 10, 4)
    m.cube((0, 11.8, 0), (2.4, 6, 1), "steel")
    with m.at(yaw=180):
        pan_with_egg(m)


def pan_with_egg(m):
    """The bottom strikes, so the player looks at the egg."""
    m.barrel((0, 28, -3), [(0, 0), (10.6, 0), (12.4, 1.2), (13.8, 4.2), (13, 4.2), (11, 1.2), (0, 1)],
             ["copper"] * 3 + ["silver", "slate", "slate"], 20)
    m.plate((0, 28, -1.7), softened([(-7, 0), (-4, 6), (1, 5), (6, 6), (7, -2), (2, -7), (-4, -5)]), 0.6, "white")
    m.ball((0.6, 28.4, -1.4), (2.9, 2.9, 1.6), "amber", 10)
    for radius in (4.5, 8):
        m.hoop((0, 28, -3), radius, 0.2, "rust", 16, 3)


def tape(m, middle, size, roll):
    m.cube(middle, size, "silver", 0, roll=roll)


@weapon("MinecraftSword")
def cardboard_sword(m):
    hilt(m, "oak", "silver", "pine")
    with m.in_profile():
        m.plate((0, 0, 0), symmetric([(0, 56), (5, 48), (4.2, 10)]), 1.4, "pine", bevel=0.2, edge="walnut")
        m.plate((0, 10, 0), rect(0, 0, 19, 4.6, 1), 2.6, "oak", bevel=0.2, edge="walnut", roll=4)
        for roll in (-40, 40):
            tape(m, (0, 10, 0), (2, 7, 2.8), roll)
        tape(m, (0, 37, 0), (9.6, 2.6, 1.6), -12)
        for _ in m.both_faces(1.4):
            m.mark(star(0, 46, 2.8), "blue")
            with m.at((0, 24, 0), roll=-90):
                m.words(0, 0, "FRAGILE", 4.6, "wine")


# Held half way up, or its head would hide the middle of the picture.
@weapon("MinecraftPick", grip=(0, 20, 0))
def cardboard_pickaxe(m):
    hilt(m, "oak", "silver", "pine")
    m.lathe((0, 7, 0), [(1.9, 0), (1.9, 12), (1.9, 14.5), (1.9, 41), (1.4, 41), (0, 38)], ["oak", "silver", "oak", "sand", "bark"])
    with m.in_profile():
        m.plate((0, 41, 0), symmetric([(0, 5), (8, 4), (15, 0.6), (21, -7), (13, -3.6), (6, -2.4), (0, -2.4)]), 4.2, "pine", bevel=0.2,
                edge="walnut")
        for roll in (-35, 35):
            tape(m, (0, 42.2, 0), (2.2, 9, 4.5), roll)
        for _ in m.both_faces(4.2):
            for x in (-9, 9):
                m.mark(oval(x, 41.2, 1.4), "teal")
