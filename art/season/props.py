"""What the covers show besides people."""
from items import garden
from items.outlines import oval, rect, star


def radiator(m):
    for column in range(7):
        m.cube(((column - 3) * 7, 0, 0), (6, 34, 7), "cream", 2.4)
    for y in (-11, 11):
        m.cube((0, y, 0), (50, 3, 4), "bone", 0.6)
    m.rod((24, -11, 0), (31, -11, 0), 1.2, "brass")
    m.hose([(31, -11, 0), (34, -12, 0), (35, -17, 1)], 1.2, "brass")
    m.cube((27, -8, 0), (4, 5, 4), "red")


def toaster(m):
    m.cube((0, 0, 0), (26, 17, 14), "silver", 4.5)
    m.cube((0, -8, 0), (24, 3, 13), "iron", 1)
    for x in (-4.6, 4.6):
        m.cube((x, 10, 0), (8.4, 11, 2.6), "pine", 1)
    with m.at((13, 0, 0), yaw=90):
        m.eyes((0, 2.6, 0.4), 6, 1.9)
        m.barrel((0, -2.2, 0), [(2.2, 0), (1.4, 3), (0, 6)], "orange", 8)
    for side in (-1, 1):
        with m.at((-1, 3, side * 6.6), pitch=side * -38):
            for feather in range(4):
                with m.at((-feather * 3.4, 0, 0), yaw=feather * -9):
                    m.cube((0, 0, side * (11 - feather * 1.4)), (5, 1.2, 22 - feather * 2.8), "white", 0.5)


def tower(m):
    m.lathe((0, -60, 0), [(0, 0), (21, 0), (19, 46), (22, 48), (22, 51), (18, 53), (18, 84), (0, 84)],
            ["mustard", "mustard", "walnut", "walnut", "walnut", "teal", "teal"], 10, smooth=False)
    m.lathe((0, 22, 0), [(0, 0), (27, 0), (19, 14), (9, 34), (3, 52), (0, 60)], ["walnut"] + ["plum"] * 4, 10, smooth=False)
    m.rod((0, 80, 0), (0, 94, 0), 0.9, "gold")
    m.plate((0, 93, 0), [(-9, 0), (9, 3.4), (9, -3.4)], 1, "gold")
    for yaw in (-36, 0, 36):
        with m.at(yaw=yaw):
            m.plate((0, 7, 17.4), oval(0, 0, 6.2, 7.6), 1.6, "walnut")
            m.plate((0, 7, 18.2), oval(0, 0, 4.8, 6.2), 1, "glow:amber")
            m.plate((0, -34, 19.8), rect(0, 0, 8, 13, 2), 1.6, "walnut")
            m.plate((0, -34, 20.8), rect(0, 0, 5.6, 10.4, 1), 1, "glow:amber")


def tap(m):
    m.rod((0, -50, 0), (0, 24, 0), 4.4, "verdigris", 10)
    m.lathe((0, -53, 0), [(0, 0), (12, 0), (10, 5), (0, 5)], "stone", 10)
    m.hose([(0, 22, 0), (10, 27, 0), (23, 25, 0), (26, 15, 0), (26, 9, 0)], [4.6, 5, 5, 4.6, 5.4], "brass", 10)
    m.rod((10, 26, 0), (10, 37, 0), 1.8, "brass")
    for yaw in (0, 90):
        m.cube((10, 38, 0), (24, 3.4, 4.4), "red", 1.4, yaw=yaw + 20)
    m.ball((26, -2, 0), (2.4, 3.4, 2.4), "glow:sky")


def helmet(m):
    m.lathe((0, 0, 0), [(0, -1), (15.6, -2), (15, 1), (12.4, 2), (12, 8), (10.4, 15), (6, 20), (0, 22)],
            ["ink", "ink", "navy", "navy", "navy", "navy", "navy"], 14)
    m.lathe((0, 21, 0), [(2.6, 0), (2, 2), (3.4, 5), (0, 8)], ["gold", "glow:ice", "glow:ice"], 8)
    m.plate((0, 9, 12), star(0, 0, 5.6, 8, 0.72), 1.4, "gold", pitch=-10)


def scarecrow(m):
    m.rod((0, -60, 0), (0, -10, 0), 2, "oak")
    m.rod((-31, 9, -1), (31, 9, -1), 1.6, "oak")
    garden.scarecrow_coat(m)
    with m.at((0, 32, 0)):
        m.ball((0, 0, 0), (11, 10.5, 10), "sand", 14)
        m.ring((0, -10, 0), 4.6, 0.8, "walnut")
        m.barrel((0, -1, 9), [(1.8, 0), (0, 7)], "orange", 8)
        m.hose([(-5.5, -3.6, 8), (-2.6, -5.6, 8.2), (2.6, -5.6, 8.2), (5.5, -3.6, 8)], 0.4, "bark", 4)
        for side in m.both_sides():
            m.barrel((4, 2, 8.2), [(2.1, 0), (2.1, 1.2), (1.4, 1.2), (0, 0.9)], ["navy" if side > 0 else "teal"] * 2 + ["ink"], 10, yaw=22)
            garden.straw(m, (9, 4, 0), 9, roll=-120)
        with m.at((0, 6, 0), roll=-7, pitch=-6):
            helmet(m)


def pumpkin_in(hat):
    def draw(m):
        garden.pumpkin(m)
        with m.at((0, 9, 0), roll=9):
            hat(m)
    return draw


def top_hat(m):
    m.lathe((0, 0, 0), [(0, 0), (11, 0), (11, 1.2), (7, 1.4), (7, 4), (7.6, 14), (0, 14)], ["coal"] * 3 + ["rose"] + ["coal"] * 2, 14)


def straw_hat(m):
    m.lathe((0, 0, 0), [(0, 0), (15, -1), (15, 0), (8, 1.4), (8, 4), (6, 8), (0, 9)], ["pine", "pine", "sand", "teal", "sand", "sand"], 14)


def woolly_hat(m):
    m.lathe((0, -2, 0), [(0, 0), (9.4, 0), (9.8, 4), (9, 5), (7, 10), (0, 13)], ["white", "white", "leaf", "leaf", "leaf"], 14)
    m.ball((0, 12, 0), 2.8, "white")
