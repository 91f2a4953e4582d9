"""What runs on batteries, and the batteries."""
from .catalogue import FLAT, item
from .outlines import BOLT, HEART, SNOWFLAKE, oval, placed, polar, rect


@item("Battery", "teal", "orange", "lemon", BOLT, view=(-8, 18, 22))
@item("CryoBattery", "blue", "ice", "white", SNOWFLAKE, view=(-8, 18, 22))
def battery(m, paint, cap, ink, emblem):
    m.lathe((0, 0, 0), [(0, -6), (3, -6), (3.4, -5.5), (3.4, 2.4), (3.4, 5), (3, 5.5), (1.3, 5.5), (1.3, 6.6), (1, 6.9), (0, 6.9)],
            ["silver", "silver", paint, cap, cap] + ["silver"] * 4, 14)
    for _ in m.both_faces(6.3):
        m.prism((0, -1.5, 0), placed(emblem, 0, 0, 2.7), 0.8, ink)
        m.cube((0, 3.8, 0), (1.8, 0.5, 0.6), paint, 0)
        m.cube((0, 3.8, 0), (0.5, 1.8, 0.6), paint, 0)


@item("EnergyCell", view=(-20, 14, 14))
def energy_cell(m):
    m.lathe((0, 0, 0), [(3, -7), (5, -4), (5.6, 0), (5, 4), (3, 7)], "glow:gold", 12)
    for roll in (0, 180):
        m.lathe((0, 0, 0), [(0, 6), (5, 6), (5.2, 7.6), (3.4, 9.6), (1.6, 10), (1.4, 11.6), (0, 12)], ["white"] * 4 + ["verdigris"] * 2, 12,
                roll=roll)
    for _ in m.around(4, start=45):
        m.hose([(0, -7, 4.4), (0, -3.4, 5.9), (0, 3.4, 5.9), (0, 7, 4.4)], 0.7, "white")
    for _ in m.both_faces(10.6):
        m.prism((0, 0, 0), placed(BOLT, 0, 0, 3.4), 1, "glow:white")


@item("ZombieTransmitter", grip=(0, -3, 0), view=(-22, 10, 12))
def radio(m):
    m.cube((0, 0, 0), (8.6, 14, 4.2), "gold", bevel=1.1)
    m.lathe((2.4, 6.6, 0), [(1.1, 0), (1, 2), (0.55, 2.6), (0.45, 9), (0, 9)], "iron", 8)
    m.ball((2.4, 15.8, 0), 1, "orange")
    m.cylinder((-2.2, 6.6, 0), 1.2, 2, "teal", bevel=0.3)
    m.cube((4.4, 2, 0), (1, 4, 2), "teal")
    for _ in m.both_faces(4.2):
        m.plate((0, 3.8, 0), rect(0, 0, 6.2, 3.4, 0.7), 0.6, "mint", edge="iron")
        m.words(0, 3.8, "MARY", 2, "deep", 8)
        m.plate((0, -2.3, 0), oval(0, 0, 3.2, corners=14), 0.6, "iron")
        for y, width in ((-0.9, 3.6), (-2.3, 4.8), (-3.7, 3.6)):
            m.mark(rect(0, y, width, 0.6), "ink", 8)


@item("CompactDisc", grip=(0, -6, 0), view=FLAT)
def disc(m):
    m.barrel((0, 0, 0), [(1, -0.15), (7.5, -0.15), (7.5, 0.15), (1, 0.15), (1, -0.15)], "ice", 24)
    for _ in m.both_faces(0.3):
        for start in (20, 200):
            for index, paint in enumerate(("pink", "lemon", "mint", "sky")):
                a, b = start + index * 15, start + index * 15 + 15
                m.mark([polar(2.6, a), polar(7.1, a), polar(7.1, b), polar(2.6, b)], paint)
        m.hoop((0, 0, 0), 2, 0.3, "slate", 14, 4)
        with m.at((0, -4.6, 0), roll=-6):
            m.mark(rect(0, 0, 7, 2.4), "cream", 2)
            m.words(0, 0, "PLAY ME", 1.6, "navy", 3)


@item("AgathaMemoryChip", view=(-20, 22, -12))
def memory_chip(m):
    m.cube((0, 0, 0), (8, 8, 1.6), "iron")
    for _ in m.around(4, axis="roll"):
        for x in (-2.4, -0.8, 0.8, 2.4):
            m.pipe([(x, 3.8, 0), (x, 5.2, 0), (x, 5.5, -1.4)], 0.42, "gold", 4)
    for _ in m.both_faces(1.6):
        m.mark(oval(0, -0.4, 2.6, 2.1, 14), "mint")
        for _ in m.both_sides():
            m.mark([(0.5, 1.2), (2.3, 3), (2.5, 0)], "mint")
            m.mark(oval(1.05, 0, 0.35, 0.55, 8), "ink", 2)
        m.mark(placed(HEART, 0, -1.1, 0.5), "rose", 2)


@item("Drone", view=(-20, 42, 0))
def drone(m):
    m.ball((0, 0, 0), (6, 3.8, 7.5), "gold", 12)
    m.barrel((0, -0.2, 6), [(2.6, 0), (2.6, 2), (1.8, 2.2), (0, 2.8)], ["iron", "iron", "sky"])
    for index in m.around(4, start=45):
        m.rod((0, 0, 4), (0, 1, 13), 0.9, "iron", 6)
        m.cylinder((0, -0.4, 13), 1.5, 3.4, "teal", sides=8)
        m.ring((0, 3, 13), 5.8, 0.55, "teal", 12)
        m.cube((0, 3.3, 13), (10, 0.4, 1.7), "white", 0, yaw=30 + index * 50)
        m.rod((0, -2, 3), (0, -6.4, 6), 0.5, "iron", 5)


@item("PlayStation", view=(-28, 12, 0))
def pocket_arcade(m):
    with m.in_profile():
        m.plate((0, 0, 0), [(-5, 0), (7, 0), (7, 5), (2.4, 6.6), (1, 15), (4, 16), (4, 19), (-5, 19)], 13, "violet", bevel=0.5)
    with m.at((0, 10.8, 1.75), pitch=-9.5):
        m.mark(rect(0, 0, 10.4, 7.2, 1), "navy")
        m.mark(oval(1.4, -0.8, 2.2, 1.4), "lemon", 2)
        m.mark(oval(0, 1, 1.1), "lemon", 2)
        m.mark([(-0.9, 1.4), (-2.3, 0.9), (-0.9, 0.5)], "orange", 3)
        m.mark(placed(HEART, -3.5, 1.6, 0.9), "pink", 2)
    with m.at((0, 17.5, 4)):
        m.mark(rect(0, 0, 11.4, 2), "amber")
        m.words(0, 0, "QUACK", 2.2, "wine")
    m.rod((3.2, 5.5, 5), (3.2, 8.4, 5.6), 0.35, "silver", 6)
    m.ball((3.2, 8.8, 5.7), 1.2, "orange")
    for x, paint in ((-1, "mint"), (-3.8, "pink")):
        m.cylinder((x, 5.6, 4.8), 1.05, 0.9, paint, bevel=0.3, pitch=19)
    m.cube((0, 2.4, 7), (3, 2, 0.4), "gold")


@item("RadioControlledCar", view=(-52, 20, 0))
def toy_car(m):
    m.cube((0, 5.4, 0), (11, 4.4, 23), "orange", bevel=1.5)
    m.cube((0, 9.2, -1.6), (9.6, 4, 11.6), "sky", bevel=0.7, taper=(0.85, 0.62))
    m.cube((0, 11.3, -1.6), (8.8, 0.9, 7.8), "white")
    m.cube((0, 7.5, 7), (2.6, 0.4, 6), "white", 0)
    m.cube((0, 10.4, -10.6), (12, 0.7, 3.4), "teal", pitch=12)
    m.rod((3, 7, -8), (3.6, 20, -9.5), 0.22, "silver", 4)
    m.ball((3.6, 20, -9.5), 0.9, "gold", 6)
    for _ in m.both_sides():
        m.ball((3.2, 5.8, 11.2), (1.3, 1.2, 0.7), "lemon")
        m.cube((3, 8.8, -10.4), (0.6, 3, 1.6), "iron", 0)
        for z in (-7, 7):
            m.lathe((4.4, 3.6, z), [(0, 0), (3, 0), (3.6, 0.6), (3.6, 2.6), (3, 3.2), (1.9, 3.2), (0, 2.8)], ["coal"] * 5 + ["silver"],
                    roll=-90)


@item("CrabGunQuest", view=(-16, 20, 0))
def folded_crab_gun(m):
    m.ball((0, 0, 0), (14, 6.6, 11), "orange", 14)
    m.ring((0, -0.6, 0), 1, 0.07, "brass", 14, scale=(13.8, 12, 10.9))
    m.barrel((0, 8, -8), [(0, 0), (3.6, 1), (3.6, 7), (2.6, 8), (2.6, 16), (3.6, 17), (3.6, 19), (2.2, 19), (0, 15)],
             ["teal"] * 4 + ["brass"] * 3 + ["ink"], 10)
    m.eyes((0, 5.4, 9), 11, 2.1)
    for _ in m.both_sides():
        m.rod((11, -1, 4), (15, -1, 9), 1.4, "steel", 6)
        m.plate((15, -1, 9), [(0, -1.5), (4.6, 2), (4, 12), (0.2, 5), (-3.6, 11), (-4.6, 2)], 3.4, "orange", pitch=15, roll=-8)
        for z in (0, -4, -7.5):
            m.pipe([(9, -1, z), (17 + z * 0.3, 2, z), (15 + z * 0.3, -7, z)], [1.1, 1.1, 0.5], "steel", 5)
