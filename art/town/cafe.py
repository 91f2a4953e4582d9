"""The café with its arcade corner, its terrace and the bandstand."""
from dataclasses import dataclass
from math import cos, sin, tau
from re import finditer

from house.props import rugs
from house.walls import at

from .gardens import bushes, footprint, ground, hedge, meadow, path, railing, trees
from .houses import awning, band, chimney, crooked, disc, facade, gabled, lantern, patch, sign, spire, windows
from .plan import RING_X, RING_Z, SOUTH, Quarter
from .props import barrel, crate, dustbin, garland, post, table
from .rooms import Opening, Room, ceiling_lamp, counter, door, picture, shelf, till

CAFE = Quarter("Cafe")
MIDDLE = (15, 0, -39)
ROOM = Room("Cafe", (10, 5.8, 8), (door("CafeFront", "+z", -3.2), door("CafeBack", "-z", -3), Opening("CafeWindow", "+z", 0.5, 3.5),
                                   Opening("CafeSide", "-x", 1.5)),
            outer="plaster:peach", inner="wallpaper:mint", trim="forest", floor="tiles:cream", surface="Tiles")
BANDSTAND, BANDSTAND_RADIUS = (16, 0, -29), 2.9
BULBS = ("flame", "lime", "amber", "pink")

PIXELS = {"y": "lemon", "o": "orange", "w": "white", "s": "steel", "g": "lime", "r": "coral", "b": "sky", "k": "ink", "p": "pink"}


@dataclass(frozen=True)
class Game:
    """What an arcade machine plays: 31 pixels across, 21 down."""
    name: str
    sky: str
    picture: tuple


DUCKS = Game("DUCKS!", "navy", (
    "w.w.w..www.www.............r.r.",
    "www.w....w.w.w............rrrrr",
    "w.w.w....w.www.............rrr.",
    "............................r..",
    "....yy........yy........yy.....",
    "...kyy.......kyy.......kyy.....",
    ".ooyyy.....ooyyy.....ooyyy...y.",
    "...yyyyyy....yyyyyy....yyyyyy..",
    "....yyyy......yyyy......yyyy...",
    "...............................",
    ".........yy............yy......",
    "........kyy...........kyy......",
    "......ooyyy..........ooyy...y..",
    "........yyyyyy........yyyyyy...",
    ".........yyyy...w......yyyy....",
    "................w..............",
    "...............................",
    "................s..............",
    "...............sss.............",
    ".............sssssss...........",
    "ggggggggggggggggggggggggggggggg",
))
HOP = Game("HOP!", "dusk", (
    "...............................",
    "..ww.......................g...",
    ".wwwww...................rrgr..",
    "........................rrrrrr.",
    ".................ww.....rrrrrr.",
    "................wwwww....rrrr..",
    "...............................",
    ".......................ggggggg.",
    "............ppp........sssssss.",
    "...........ppkpk...............",
    "...........ppppp...............",
    ".........y..bbb..y.............",
    "..........ybbbbby..............",
    "............bbb................",
    "...........y...y...ggggg.......",
    "..........y.....y..sssss.......",
    "...............................",
    "....gggggg.....................",
    "....ssssss.....................",
    "bb.........bbbb......bbbb....bb",
    "bbbbbbbbbbbbbbbbbbbbbbbbbbbbbbb",
))


def build(m):
    with CAFE.territory(m):
        ground(m, (5, RING_X[1]), (SOUTH, RING_Z[0]), holes=[footprint(MIDDLE, 10, 8)], paved=[((6, 21), (-35, -24))])
        path(m, [(5, -48), (22, -48), (25, -45), (24.5, -24)])
        path(m, [(18, -43), (18, -48)], 1.5)
        hedge(m, (21.8, -25), (21.8, -33))
        trees(m, "orange", [(7, -41), (22.3, -37)])
        trees(m, "fir", [(12, -50.8), (26.5, -50.5)])
    with CAFE.building(m):
        with crooked(m, MIDDLE, lean=(-0.4, 0.2)):
            _outside(m)
            with ROOM.inside(m):
                _dining_room(m)
                _arcade(m)
        _bandstand(m)
    with CAFE.decor(m):
        _terrace(m)
    m.view("Cafe", (11.6, 0, -23.8), 172, -10)
    m.view("CafeInside", (11.6, 0, -37), 112, 3)


def _outside(m):
    size = ROOM.size
    ROOM.build(m)
    band(m, size, 3.2, "forest")
    gabled(m, size, 3.4, "shingles:teal", "planks:cream", "forest", yaw=90)
    chimney(m, (3.6, 6.5, -1.5), 3.4)
    windows(m, size, {"+z": [(-3, 3.9), (0, 3.9), (3, 3.9)], "-z": [(-2, 3.9), (2, 3.9)], "+x": [(0, 3.9)], "-x": [(0, 3.9)]},
            shutters="teal")
    with facade(m, size, "+z"):
        awning(m, 0.5, 3.25, 4.6, "leaf")
        for x in (-4.4, 3.9):
            lantern(m, (x, 2.1, 0))
    with facade(m, size, "-z"):
        lantern(m, (-1.7, 2.1, 0))
    for x in (-2.4, -0.6):
        m.box((x, 8.5, 0), (0.16, 2, 0.16), "coal")
    with m.at((-1.5, 11.6, 0), roll=5):
        m.prism((0, 0, 0), disc(2.1, 18), 0.35, "forest", "gold")
        for yaw in (0, 180):
            with m.at(yaw=yaw):
                _emblem(m)


def _emblem(m):
    m.prism((0, 0, 0.19), disc(1.85, 18), 0, "glow:flame")
    m.prism((0.1, -0.2, 0.21), [(-0.5, 0), (0.5, 0), (0.75, 0.4), (0.8, 0.95), (-0.8, 0.95), (-0.78, 0.8), (-1.2, 0.8), (-1.15, 0.35),
                               (-0.72, 0.25)], 0, "glow:forest")
    m.prism((0.1, -0.2, 0.225), [(-0.8, 0.66), (-1.05, 0.66), (-1.02, 0.46), (-0.76, 0.4)], 0, "glow:flame")
    for x in (-0.25, 0.35):
        m.prism((x, 0.88, 0.21), [(0, 0), (0.22, 0.28), (0.08, 0.7), (0.04, 0.3)], 0, "glow:copper")
    m.text((0, -0.85, 0.21), "CAFÉ", 0.95, "glow:forest")


def _small_table(m, x, z, cloth):
    m.lathe((x, 0, z), [(0.3, 0), (0.05, 0.1), (0.05, 0.62), (0.58, 0.62), (0.56, 0.76), (0, 0.76)],
            ["coal"] * 3 + [cloth] * 2, 9, solid="Wood")
    m.lathe((x + 0.15, 0.76, z), [(0.04, 0), (0.07, 0.1), (0, 0.09)], ["white", "bark"], 5)
    turn = m.random.uniform(0, tau)
    for side in (-0.95, 0.95):
        with m.at((x + side * cos(turn), 0, z + side * sin(turn))):
            m.lathe((0, 0, 0), [(0.18, 0), (0.05, 0.08), (0.05, 0.38), (0.24, 0.42), (0.2, 0.5), (0, 0.5)],
                    ["coal"] * 3 + ["leaf"] * 2, 6)
            # Slender and edge on: it lies below the view, and whoever walks into it must slip past.
            with m.at(yaw=45):
                m.solid((-0.08, 0.08), (0, 0.5), (-0.08, 0.08), "Wood")
        m.spot("seat", (x + side * cos(turn), 0.5, z + side * sin(turn)))


def _dining_room(m):
    counter(m, (-2, 0, -1.9), 0, 4.4, "boards:teal")
    till(m, (-3.6, 1.08, -1.9), 180)
    shelf(m, (-2.4, 0, -3.42), 0, 3.6, ("rose", "gold", "mint", "walnut", "white"))
    m.lathe((-0.5, 1.08, -1.9), [(0.28, 0), (0.28, 0.6), (0.12, 0.8), (0.05, 0.95), (0, 1)], "copper", 8)
    m.lathe((-2, 1.08, -1.9), [(0.32, 0), (0.32, 0.14), (0.22, 0.14), (0.22, 0.28), (0.05, 0.29), (0, 0.4)],
            ["pink", "white"] * 2 + ["wine"], 8)
    _small_table(m, -0.6, 2.4, "cream")
    rugs.oblong(m, at(-1, 0.2, 90), 1.6, 3.2, ("forest", "cream", "leaf"), rugs.stripes, 0.3)
    sign(m, (1.2, 2.1, -3.65), "Tea 2\nBuns 3\nNo water", (1.5, 1.2), "coal", letters=0.28, roll=3)
    picture(m, (-4.7, 1.9, -1.6), 90, "sky")
    ceiling_lamp(m, -2, 0.4, "Cafe")
    ceiling_lamp(m, 2, -1)


def _arcade(m):
    # Side by side against the wall: in a gap, whatever is thrown there would be lost.
    for z, paint, light, game in ((3.24, "violet", "lime", DUCKS), (2.36, "teal", "pink", HOP)):
        with m.at((4.25, 0, z), -90):
            side = [(-0.4, 0), (0.4, 0), (0.4, 1.95), (-0.3, 1.95), (-0.3, 1.7), (-0.05, 1.65), (-0.05, 1.1), (-0.45, 0.95)]
            m.prism((0, 0, 0), side, 0.85, paint, "dusk", yaw=90)
            patch(m, (-0.38, 0.38), (1.73, 1.92), 0.31, "glow:lemon")
            m.text((0, 1.825, 0.315), game.name, 0.2, "wine")
            patch(m, (-0.36, 0.36), (1.13, 1.63), 0.055, "ink")
            patch(m, (-0.33, 0.33), (1.15, 1.61), 0.06, f"glow:{game.sky}")
            _pixels(m, game.picture)
            m.pipe([(0.16, 0.98, 0.27), (0.17, 1.11, 0.29)], 0.014, "silver", 5)
            m.ball((0.17, 1.13, 0.29), 0.04, "orange", 6)
            for x, button in ((-0.06, "lemon"), (-0.18, "mint")):
                m.ball((x, 1.015, 0.27), (0.035, 0.022, 0.035), f"glow:{button}", 6)
            patch(m, (-0.14, 0.14), (0.42, 0.72), 0.455, "coal")
            for x in (-0.06, 0.06):
                patch(m, (x - 0.012, x + 0.012), (0.56, 0.66), 0.46, "glow:amber")
            m.solid((-0.43, 0.43), (0, 1.95), (-0.4, 0.4), "Wood")
            m.glow((0, 1.4, 0.7), light, reach=3, power=0.7)
    table(m, (4.2, 0, -0.2), (0.8, 0.75, 1.8))
    picture(m, (4.7, 1.9, -0.2), -90, "lilac")
    rugs.round_rug(m, at(2.6, 2), 2.2, 2.4, ("violet", "sky", "dusk"), rugs.STAR)


def _pixels(m, picture):
    """A picture of letters, one for each pixel, on a cabinet's screen. Equal neighbours are one face."""
    width, size = len(picture[0]), 0.02
    for row, line in enumerate(picture):
        top = 1.38 + (len(picture) / 2 - row) * size
        for run in finditer(r"([^.])\1*", line):
            left, right = ((width / 2 - column) * size for column in run.span())
            patch(m, (right, left), (top - size, top), 0.065, f"glow:{PIXELS[run[1]]}")


def _bandstand(m):
    radius, eaves = BANDSTAND_RADIUS, 3.1
    with crooked(m, BANDSTAND, lean=(0.9, 0)):
        m.lathe((0, 0, 0), [(radius + 0.35, 0), (radius + 0.2, 0.04), (1.5, 0.04), (0, 0.04)], ["bone", "pine", "oak"], 6, smooth=False)
        m.solid((-2.3, 2.3), (-0.2, 0.005), (-2.3, 2.3), "Wood")
        corners = [(radius * sin(tau * (i + 0.5) / 6), radius * cos(tau * (i + 0.5) / 6)) for i in range(7)]
        for x, z in corners[1:]:
            post(m, (x, 0, z), eaves, "cream")
        for side in (corners[1:3], corners[3:5]):
            railing(m, [(x, 0, z) for x, z in side], "cream")
        spire(m, (0, eaves, 0), radius + 0.7, 2.8, "shingles:verdigris", 6)
        with CAFE.decor(m):
            garland(m, [(x * 1.1, eaves, z * 1.1) for x, z in corners], BULBS, sag=0.25)
        m.glow((0, 2.4, 0), "flame", reach=7, power=1.3)
        m.points("BandInstrument", [(-1.7, 0, -0.4, 20), (-0.7, 0, -1.5, 10), (0.7, 0, -1.5, -10), (1.7, 0, -0.4, -20)])
        m.point("BoomBox", (0, 0, 0.6))


def _terrace(m):
    for x, z, canvas in ((8, -27.5, "gold"), (8.3, -32, "leaf")):
        _small_table(m, x, z, "cream")
        m.box((x, 0.7, z), (0.05, 1.9, 0.05), "coal")
        m.lathe((x, 2.25, z), [(0, 0.3), (1.5, 0), (0.9, 0.32), (0, 0.6)], ["cream", canvas, "cream"], 8, smooth=False, roll=5)
    post(m, (6.3, 0, -24.6), 3.6)
    post(m, (6.3, 0, -34.5), 3.6)
    garland(m, [(13.3, 3.1, -28), (6.3, 3.5, -24.6), (6.3, 3.5, -34.5), (10, 3.4, -35)], BULBS)
    m.glow((8.5, 2, -29.7), "flame", reach=6)
    dustbin(m, (15.5, 0, -43.7))
    barrel(m, (14.3, 0, -43.7))
    crate(m, (12.8, 0, -43.8), yaw=14)
    bushes(m, [(9, -36), (21.2, -42), (26.9, -29.2), (6.5, -45)])
    meadow(m, (5.5, 9.5), (-46, -36), 24)
    meadow(m, (26, 28), (-46, -25), 20)
