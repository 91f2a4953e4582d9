"""Pictures that stand for a job or for who gives it."""
from items.outlines import oval, rect


def television(m):
    m.cube((0, 16, 0), (40, 30, 20), "rust", bevel=3)
    m.plate((-4, 16, 10), rect(0, 0, 28, 22, 4), 1.6, "sky")
    for y in (22, 14):
        m.barrel((14.8, y, 10), [(2.4, 0), (2.2, 2), (0, 2)], "cream")
    for _ in m.both_sides():
        m.rod((0, 31, 0), (11, 43, 0), 0.6, "silver")
        m.ball((11, 43, 0), 1.5, "gold")
        m.rod((13, 2, 5), (16, -7, 7), 1.4, "walnut")
    with m.at((-4, 16, 10.8)):
        m.eyes((0, 2.4, 0), 11, 3)
        m.hose([(-5, -4.4, 0.2), (0, -7, 0.4), (5, -4.4, 0.2)], 0.7, "ink", 5)


def waving_hand(m):
    """The player's own, as nobody has seen more of him."""
    with m.at((0, 0, 0), roll=-12):
        m.lathe((0, -27, 0), [(0, 0), (9.2, 0), (8.2, 13)], "leaf", 14)
        m.lathe((0, -15, 0), [(0, 0), (9, 0), (9.4, 2), (9.2, 6.4), (6, 7), (0, 7)], "gold", 14)
        m.lathe((0, -9, 0), [(0, 0), (5.4, 0), (5.2, 6)], "skin", 12, scale=(1, 1, 0.7))
        m.plate((0, 5, 0), oval(0, 0, 9, 9.6, 18), 6.4, "skin", bevel=2.6)
        for x, length, lean in ((-6.4, 12, -16), (-2.2, 15.4, -5), (2.4, 15, 5), (6.4, 11.4, 17)):
            with m.at((x, 10, 0), roll=-lean):
                m.pipe([(0, -3, 0), (0, length, 0)], [2.4, 2.2], "skin", 8)
                m.ball((0, length, 0), 2.25, "skin", 8)
        with m.at((7, 2, 0.6), roll=-58):
            m.pipe([(0, -2, 0), (0, 9, 0)], [2.9, 2.4], "skin", 8)
            m.ball((0, 9, 0), 2.45, "skin", 8)
    for side, reach in ((-1, 21), (1, 23)):
        for size in (0, 5):
            x = reach + size
            m.hose([(side * (x - 3), 24 - size, 0), (side * x, 17, 0), (side * (x - 1), 9 + size, 0)], 0.7, "lemon", 5)
