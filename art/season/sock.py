"""The neighbour's odd socks. Each hangs from a plunger by a peg, and has a pattern for every season."""
from items.outlines import SNOWFLAKE, oval, placed, rect, softened, star

HIGH = 140
THICK = 6
SOCK = softened([(-7, 0), (7, 0), (7.4, -25), (19, -30), (24, -36), (21, -42), (4, -43), (-6, -41), (-9, -33), (-7.6, -22)])
CUFF = rect(0, -3.4, 15.6, 7, 1.6)
HEEL = softened([(-8.6, -29), (-3, -31), (-0.5, -37), (-1, -43.4), (-6, -42), (-10, -36)])
TOE = softened([(15, -28.4), (20, -30), (24.8, -36), (21.6, -42.6), (13.6, -43.2), (11.8, -36)])


def snow(print_):
    for x, y, size in ((-2.6, -13, 3.4), (3, -22, 3.4), (0.4, -30.5, 2.6), (8, -36, 3)):
        print_(placed(SNOWFLAKE, x, y, size), "white")


def blossom(print_):
    for x, y, size in ((-3, -12, 3), (3.4, -19.4, 3), (-2.6, -26, 2.6), (5.2, -33, 3.2)):
        print_(star(x, y, size, 6, 0.62), "white")
        print_(oval(x, y, size * 0.34, corners=8), "gold", 2)


def stripes(print_):
    for y in (-11, -17.4, -23.8):
        print_(rect(0, y, 14.4, 3), "white")
    print_(placed([(-1.6, -6), (1.6, -6), (1.4, 6), (-1.8, 6)], 7.4, -35.6, 1), "white")


def diamonds(print_):
    for x, y, paint in ((0, -14, "plum"), (0, -24.6, "lemon"), (5.6, -34.4, "plum")):
        print_([(x, y + 5), (x + 4.4, y), (x, y - 5), (x - 4.4, y)], paint)


# The season, wool, cuff with heel and toe, pattern.
PATTERNS = (("Winter", "blue", "ice", snow), ("Spring", "verdigris", "pink", blossom),
            ("Summer", "orange", "turquoise", stripes), ("Autumn", "sand", "wine", diamonds))


def sock(m, wool, trim, pattern):
    """It hangs from its origin."""
    m.plate((0, 0, 0), SOCK, THICK, wool, bevel=2.2)
    for patch in (CUFF, HEEL, TOE):
        m.plate((0, 0, 0), patch, THICK + 1, trim, bevel=1.4)
    for turn in m.both_faces(THICK + 0.1):
        side = -1 if turn else 1
        pattern(lambda outline, paint, layer=1: m.mark([(x * side, y) for x, y in outline], paint, layer))


def peg(m):
    for side in m.both_faces(THICK + 0.6):
        m.cube((0, 0, 0.9), (3, 11, 1.8), "pine", 0.5, pitch=4)
    m.hoop((0, 1, 0), 2.6, 0.5, "steel", 10, 4, yaw=90)


def plunger(m):
    """Stands by itself, on a lawn and on a carpet."""
    m.lathe((0, 0, 0), [(0, 0), (13, 0), (12.4, 4), (9, 9.6), (4, 12.6), (3, 15)], ["coral"] * 5, 14)
    m.pipe([(0, 13, 0), (2, 70, 0), (0, HIGH + 10, 0)], [1.9, 1.7, 1.7], "pine")
    m.ball((0, HIGH + 11, 0), 3, "gold")
    m.hose([(0, HIGH + 6, 0), (6, HIGH + 7.6, 0), (11, HIGH + 5.4, 0), (11.4, HIGH + 2, 0)], 0.8, "brass")


def stand(m):
    plunger(m)
    for season, wool, trim, pattern in PATTERNS:
        with m.thing(season, (11.4, HIGH, 0)):
            peg(m)
            sock(m, wool, trim, pattern)


def icon(m):
    peg(m)
    sock(m, *PATTERNS[0][1:])
