"""The corner shop."""
from house.props import clutter, fittings, rugs
from house.walls import at

from .gardens import bushes, footprint, ground, hedge, meadow, path, pumpkins, trees
from .houses import awning, band, chimney, closed_body, crooked, facade, gabled, lantern, round_window, shut_door, sign, windows
from .plan import EAST, RING_X, Quarter
from .props import barrel, cart, crate, dustbin, table
from .rooms import Opening, Room, ceiling_lamp, counter, door, pane, picture, shelf, till

SHOP = Quarter("Shop")
MIDDLE, STORE, STORE_SIZE = (35.5, 0, -16), (46, 0, -11), (4.5, 2.8, 4.5)
ROOM = Room("Shop", (10, 6, 9), (door("ShopFront", "+z", 0), door("ShopBack", "-z", 3), pane("ShopFront", "+z", -2.8),
                                 Opening("ShopWindow", "+z", 2.8)),
            outer="planks:verdigris", inner="wallpaper:sand", trim="cream", floor="planks:oak", surface="Wood")
GOODS = ("gold", "leaf", "orange", "sky", "rose", "cream", "plum")


def build(m):
    with SHOP.territory(m):
        ground(m, (RING_X[1], EAST), (-25, -7), holes=[footprint(MIDDLE, 9, 10)], paved=[((28, 31), (-24, -8))])
        path(m, [(31, -23), (48, -23), (51, -20), (51, -7)])
        path(m, [(40, -19), (44, -19.5), (45, -23)], 1.5)
        hedge(m, (32, -7.8), (42, -7.8))
        trees(m, "mustard", [(47.5, -17.5)])
    with SHOP.building(m):
        with crooked(m, MIDDLE, -90, lean=(-0.5, 0.3)):
            _outside(m)
            with ROOM.inside(m):
                _inside(m)
        with crooked(m, STORE, 180, lean=(1, 0)):
            closed_body(m, STORE_SIZE, "planks:oak", "walnut")
            m.prism((0, STORE_SIZE[1], 0), [(-2.8, 0), (2.8, 0), (0.2, 1.9)], 5.2, "oak", "shingles:rust")
            with facade(m, STORE_SIZE, "+z"):
                shut_door(m, 0, "sage", "oak")
    with SHOP.decor(m):
        _stall(m)
    m.view("Shop", (22, 0, -20), 68, -10)
    m.view("ShopInside", (32.6, 0, -16), 80, 3)


def _outside(m):
    size = ROOM.size
    ROOM.build(m)
    band(m, size, 3.3, "cream")
    gabled(m, size, 4.6, "shingles:rust", "plaster:cream", "forest")
    chimney(m, (2.8, 7, -2), 3.8)
    windows(m, size, {"+z": [(-3.4, 4.1), (3.4, 4.1)], "-z": [(0, 4)], "+x": [(-2, 4), (2, 4)], "-x": [(-2, 4), (2, 4)]}, shutters="forest")
    with facade(m, size, "+z"):
        sign(m, (0, 4.7, 0.1), "ODDS\n& ENDS", (4, 1.9), "deep", "glow:gold", 0.85, roll=-3)
        round_window(m, (0, 7.8, 0), 0.7)
        for x in (-2.8, 2.8):
            awning(m, x, 3.3, 3.4, "gold")
        lantern(m, (0, 2.6, 0))
    with facade(m, size, "-z"):
        lantern(m, (1.7, 2.1, 0))


def _inside(m):
    counter(m, (1.2, 0, -1.9), 0, 4.6, "boards:leaf")
    till(m, (2.6, 1.08, -1.9), 180)
    for x, paint in ((-0.6, "pink"), (-0.15, "lime"), (0.3, "orange")):
        m.lathe((x, 1.08, -1.9), [(0.14, 0), (0.18, 0.25), (0.1, 0.36), (0, 0.42)], [paint, "ice", "brass"], 7)
    shelf(m, (1.4, 0, -3.92), 0, 5, GOODS)
    shelf(m, (4.42, 0, 1), -90, 4, GOODS)
    shelf(m, (-4.42, 0, 0.6), 90, 3.6, GOODS)
    table(m, (-2.3, 0, 0.8), (1, 0.7, 1.6))
    pumpkins(m, [(-2.3, 0.4), (-2.3, 1.2)], y=0.7)
    barrel(m, (3, 0, 3.4))
    rugs.oblong(m, at(0.4, 0.8), 1.8, 3.4, ("forest", "mustard", "rust"), rugs.zigzag, 0.4)
    picture(m, (-4.7, 1.9, -2.5), 90, "peach")
    ceiling_lamp(m, 0.8, 0.2, "Shop", shade="orange", kind=fittings.fringed)
    ceiling_lamp(m, -1.5, -2.2, shade="brass", kind=fittings.chandelier)
    m.point("ShopKeeper", (1.2, 0, -3))
    m.zone("ShopGreeting", (-0.3, 2.7), (0, 2.5), (-1.5, 1.5))
    m.glow((2, 2.2, -2.6), "flame", 4.5, 1.1)
    _right_boots(m, 2.95, -0.1)
    _swordfish(m)
    for x, z, y, size in ((-4.2, -1.75, 0, 1.5), (-4.2, -1.8, 0.52, 1.1), (-4.15, -1.75, 0.9, 0.7)):
        clutter.parcel(m, at(x, z, x * z * 9 + y * 40, y), scale=size)
    m.solid((-4.7, -3.8), (0, 0.9), (-2.1, -1.2), "Wood")


def _right_boots(m, x, z):
    """So this is where they all went."""
    m.lathe((x, 0, z), [(0.62, 0), (0.62, 0.45), (0.4, 0.45), (0.4, 0.9), (0.18, 0.9), (0.18, 1.3), (0, 1.3)], ["forest", "cream"] * 3, 8,
            False, solid="Wood")
    for y, radius, count in ((0.45, 0.5, 7), (0.9, 0.3, 4), (1.3, 0, 1)):
        for boot in range(count):
            with m.at((x, y, z), boot * 360 / count):
                clutter.boot(m, at(0, radius, 80), m.random.choice(("moss", "mustard", "orange", "sky")), scale=0.85)
    m.pipe([(x, 2.3, z), (x, 3, z)], 0.01, "ink", 3)
    fittings.sign(m, at(x, z, -35, 2.1), "RIGHT BOOTS\nonly", 1.3, 0.19, "cream", "forest")


def _swordfish(m):
    with m.at((1.2, 2.5, -3.6), roll=4):
        m.ball((0, 0, 0), (0.9, 0.24, 0.14), ["ice", "ice", "gloss:blue", "gloss:blue", "gloss:navy"], 8)
        m.cylinder((0.8, 0, 0), 0.05, 0.9, "silver", top=0, sides=4, roll=-90)
        m.prism((-0.8, 0, 0), [(0.1, 0), (-0.4, 0.36), (-0.22, 0), (-0.4, -0.3)], 0.03, "navy")
        m.prism((0, 0.18, 0), [(0.45, 0), (0.2, 0.26), (-0.5, 0)], 0.03, "navy")
        m.ball((0.6, 0.05, 0.1), 0.045, "lemon", 5)


def _stall(m):
    table(m, (30.2, 0, -13.2), (1, 0.7, 2.6))
    for z, paint in ((-14, "lime"), (-13.2, "orange"), (-12.4, "plum")):
        m.box((30.2, 0.7, z), (0.8, 0.16, 0.68), "pine", skip="-y")
        for dx, dz in ((-0.2, -0.14), (0.18, -0.15), (-0.15, 0.16), (0.2, 0.15)):
            m.ball((30.2 + dx, 0.92, z + dz), 0.15, paint, 5)
    barrel(m, (30.4, 0, -20.9))
    pumpkins(m, [(30.3, -11.2), (29.7, -10.7)])
    for x, z, yaw in ((40.8, -12.5, 5), (40.9, -13.5, -10)):
        crate(m, (x, 0, z), yaw=yaw)
    crate(m, (40.8, 0.75, -13), yaw=20)
    dustbin(m, (40.6, 0, -16))
    cart(m, (44, 0, -16), 20)
    bushes(m, [(35, -9.5), (52.9, -22), (38, -10)])
    meadow(m, (42, 50), (-21, -14), 26)
