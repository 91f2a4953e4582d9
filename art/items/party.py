"""Toys, presents and things that go bang."""
from .catalogue import ORIGIN, item
from .garden import fuse
from .outlines import HEART, oval, placed, rect, star


def duck(m):
    m.ball((0, 0, 0), (5.6, 4.4, 7), "gold", 12)
    m.ball((0, 6, 3), 3.8, "gold", 12)
    m.hose([(0, 0.4, -3.6), (0, 2, -6.6), (0, 4.8, -8)], [3.2, 2, 0.3], "gold", 8, 2)
    m.ball((0, 5.4, 6.8), (2.2, 0.8, 2.3), "orange")
    m.ball((0, 4.6, 6.4), (1.8, 0.6, 1.8), "orange")
    for _ in m.both_sides():
        m.ball((2, 7.1, 5.8), (0.6, 0.8, 0.55), "ink", 6)
        m.ball((5, 0.6, -0.6), (1.2, 2.4, 4), "amber", pitch=15)


item("ToyDuck", grip=ORIGIN, view=(-50, 14, 0))(duck)


@item("KingToyDuck", grip=ORIGIN, view=(-50, 14, 0))
def king_duck(m):
    with m.at(scale=1.3):
        duck(m)
        m.ring((0, 3.4, 2.4), 3.3, 1.05, "white", 12, 5, pitch=16)
        m.lathe((0, 2.2, -0.6), [(0, 0), (5.5, 0), (5.6, 0.7), (4.2, 2.1), (0, 3)], ["plum", "white", "plum", "plum"], 12, pitch=-8)
        with m.at((0, 9, 2.8), roll=8):
            m.lathe((0, 0, 0), [(2.2, 0), (2.5, 1.6), (0, 2.4)], ["brass", "plum"])
            for _ in m.around(5):
                m.prism((0, 1.4, 2.3), [(-1.4, 0), (1.4, 0), (0, 2.4)], 0.4, "brass", pitch=14)
                m.ball((0, 3.8, 2.9), 0.5, "white", 5)


@item("SecretRocket", view=(-10, 10, 35))
def rocket(m):
    m.lathe((0, 0, 0), [(0, -10), (2.8, -11.6), (2, -9), (3.2, -8.6), (4.8, -3), (5, 2), (4.2, 7), (2.4, 11.4), (0, 14.5)],
            ["ink", "brass", "brass", "cream", "cream", "cream", "orange", "orange"], 14)
    m.ring((0, 7, 0), 4.2, 0.35, "brass", 14)
    for _ in m.around(4, start=45):
        m.plate((0, 0, 0), [(4, -1.5), (7.8, -6), (8.4, -13.5), (6, -9.6), (2.8, -8)], 1, "teal")
    for _ in m.both_faces(9.6):
        m.hoop((0, 2, 0), 2.1, 0.5, "brass", 12)
        m.ball((0, 2, 0), (2, 2, 0.7), "sky")


def cracker(m, foot, paint, radius=2.2, height=13, **pose):
    with m.at(foot, **pose):
        m.lathe((0, 0, 0), [(0, 0), *((radius, height * share) for share in (0, 0.14, 0.26, 0.74, 0.86, 1)), (0, height)],
                ["sand", paint, "gold", paint, "gold", paint, "sand"])


@item("Firecracker", grip=(0, 4, 0), view=(-10, 16, 25))
def firecracker(m):
    cracker(m, ORIGIN, "red")
    fuse(m, (0, 13, 0))
    for _ in m.both_faces(4.1):
        m.prism((0, 6.5, 0), star(0, 0, 1.6), 0.5, "gold")


def sky_rocket(m, foot, paint, **pose):
    with m.at(foot, **pose):
        m.lathe((0, 0, 0), [(0, 0), (2, 0), (2, 4), (2, 6), (2, 10), (3, 10), (0, 15)], ["sand", paint, "white", paint, "gold", "gold"])


@item("FireworksBox")
def fireworks_box(m):
    m.cube((0, 0, 0), (24, 14, 15), "navy", bevel=0.6)
    m.cube((0, 6.6, 0), (25, 2, 16), "orange")
    for x, z, paint in ((-7.5, -3, "rose"), (0, -3.5, "teal"), (7.5, -3, "violet"), (-4, 3.4, "lime"), (4.4, 3.4, "orange")):
        sky_rocket(m, (x, 4 - z * 0.5, z), paint, roll=-x * 2)
    for _ in m.both_faces(15):
        m.mark(star(0, -0.8, 5.4, 9), "gold")
        m.mark(star(0, -0.8, 2.8, 9), "orange", 2)
        for x, y in ((-8, 2), (8, -3), (8.4, 2.6), (-7.6, -3.6)):
            m.mark(star(x, y, 1.6), "pink")


@item("Bomb", grip=ORIGIN, view=(-10, 12, 14))
def bomb(m):
    m.ball((0, 0, 0), 8, "iron", 18)
    m.lathe((0, 7, 0), [(2.6, 0), (2.6, 2), (3, 2), (3, 3), (0, 3)], "brass")
    fuse(m, (0, 10, 0), 6.5)
    for _ in m.both_faces(15):
        m.plate((0, 0.4, 0), [(-3.6, -2.8), (3.6, -2.8), (0, 3.6)], 1.4, "red", bevel=0.3)
        m.words(0, -0.2, "!", 4.6, "white", 16)


def wrapped(m, middle, size, paint, ribbon):
    width, height, depth = size
    m.cube(middle, size, paint, bevel=0.5)
    m.cube(middle, (2.6, height + 0.3, depth + 0.3), ribbon, 0.3)
    m.cube(middle, (width + 0.3, height + 0.24, 2.6), ribbon, 0.3)


def bow(m, y, paint):
    m.ball((0, y + 1, 0), 1.6, paint)
    for _ in m.both_sides():
        m.ring((3.7, y + 2.6, 0), 2.2, 0.6, paint, 10, 5, pitch=90, scale=(1.35, 2.4, 1))
        m.cube((2.6, y + 0.5, 3.4), (2, 0.4, 7), paint, 0, yaw=35)


@item("Gift")
def gift(m):
    wrapped(m, ORIGIN, (19, 8, 14), "rose", "cream")
    bow(m, 4, "cream")
    m.plate((5.6, 0.4, 7.3), placed(HEART, 0, 0, 2.8), 0.5, "white", roll=16)


@item("GiftBox")
def gift_box(m):
    wrapped(m, ORIGIN, (17, 15, 17), "verdigris", "gold")
    wrapped(m, (0, 7, 0), (18.6, 3.6, 18.6), "teal", "gold")
    bow(m, 8.8, "gold")
    for _ in m.around(4):
        with m.at((0, 0, 8.5)):
            for x, y in ((-5.6, 2.4), (-3.8, -3.6), (4, 1.4), (5.6, -4.4)):
                m.mark(oval(x, y, 1.2, corners=10), "white")


@item("NewYearPresent")
def new_year_present(m):
    wrapped(m, ORIGIN, (15, 19, 15), "blue", "white")
    with m.at((0, 9.7, 0), pitch=-90):
        m.mark(rect(0, 0, 13.6, 13.6), "navy")
    for _ in m.around(4):
        with m.at((0, 0, 7.5)):
            for x, y in ((-4.4, 3.6), (-4.2, -5), (4.3, -1)):
                m.mark(star(x, y, 2.2), "lemon")
    with m.thing("Lid", (0, 9.5, 0)):
        wrapped(m, ORIGIN, (16.6, 3.6, 16.6), "sky", "white")
        bow(m, 1.8, "white")


@item("AlienParcel", view=(-25, 24, 0))
def strange_parcel(m):
    m.cube((0, 0, 0), (22, 13, 16), "pine", bevel=0.8)
    m.cube((-3, 0, 0), (0.7, 13.4, 16.4), "cream", 0)
    m.cube((0, 0, 0), (22.4, 13.3, 0.7), "cream", 0)
    m.hose([(4, 5.6, -3), (5, 11, -3), (2, 14.6, -3), (-0.6, 12.6, -3)], [1.8, 1.4, 0.9, 0.3], "verdigris", 7)
    for _ in m.both_faces(16):
        m.mark(oval(4, 0, 4.8, 2.8), "ink")
        m.eyes((4, 0, 0), 3.6, 1.4)
        m.mark(rect(-7, 2, 4, 5), "white")
        m.mark(star(-7, 2, 1.7), "violet", 2)


@item("SkinBox", view=(-15, 16, 0))
def costume_box(m):
    m.lathe((0, 0, 0), [(0, 0), (11, 0), (11, 2), (11, 13), (11.8, 13), (11.8, 16.4), (0, 17)], ["plum", "gold", "lilac"] + ["plum"] * 3,
            16)
    m.hose([(-5, 16.6, 0), (-3.4, 20.6, 0), (3.4, 20.6, 0), (5, 16.6, 0)], 0.7, "gold")
    for _ in m.both_faces(22.4):
        for _ in m.both_sides():
            with m.at(yaw=17):
                m.plate((0, 7.5, 0), [(0, 1.4), (3, 2.8), (7.4, 3.6), (6, -1.4), (3, -2.6), (0, -0.8)], 0.8, "navy")
                m.mark(oval(3.4, 7.8, 1.6, 1), "white", 10)


@item("NewYearPartyPopper", grip=(0, 4, 0), view=(-10, 20, 35))
def party_popper(m):
    m.lathe((0, 0, 0), [(0, 0), *((0.7 + i * 0.7, i * 2.8) for i in range(6)), (3.7, 14), (0, 13)],
            ["gold", "violet", "gold", "violet", "gold", "violet", "white", "dusk"], 12)
    m.rod((0, 0, 0), (0, -3, 0), 0.2, "cream", 4)
    m.hoop((0, -4.2, 0), 1.2, 0.3, "gold", 10, 4)
    for index in m.around(3, start=30):
        m.coil((0, 13, 1.6), 0.9, 8 - index, 2, 0.4, ("rose", "mint", "amber")[index], pitch=22)


@item("NewYearMiniTree", grip=(0, 3, 0), view=(-10, 10, 0))
def little_fir(m):
    m.lathe((0, 0, 0), [(0, 0), (3.6, 0), (4.8, 6), (1.4, 5.6), (1.4, 9)], ["clay", "clay", "earth", "walnut"])
    tiers = ((8, 11), (15, 8.6), (21.5, 6))
    for y, radius in tiers:
        m.lathe((0, y, 0), [(0, 1), (radius, 0), (radius * 0.86, 1.4), (radius * 0.42, 6.4), (0, 10)], ["forest", "white", "leaf", "leaf"],
                12)
    m.plate((0, 33, 0), star(0, 0, 3.6), 1.4, "gold", bevel=0.7)
    with m.thing("Lights"):
        for y, radius in tiers:
            for index in m.around(5, start=y * 9):
                m.ball((0, y + 3, radius * 0.76), 1.1, ("glow:amber", "glow:pink", "glow:sky")[index % 3], 6)
