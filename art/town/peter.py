"""Peter's farm: house, barn, silo and the gun terrace."""
from .gardens import bushes, ground, meadow, path, pumpkins, railing, ranch_fence, trees
from .houses import chimney, closed_body, crooked, facade, gabled, lantern, round_window, shut_door, windows
from .plan import DECOR_REACH, PLOT_Z, RING_X, SOUTH, WEST, Quarter
from .props import barrel, bench, cart, post

PETER = Quarter("Piter")
HOUSE, HOUSE_SIZE = (-45.5, 0, -29), (8, 3.4, 7)
BARN, BARN_SIZE = (-34, 0, -42), (9, 4.6, 10)
SILO = (-44, 0, -42)
TERRACE = (-38, 1.5, -19)


def build(m):
    with PETER.territory(m):
        ground(m, (WEST, RING_X[0]), (SOUTH, PLOT_Z[0]))
        path(m, [(-26, -22), (-32, -25), (-34, -32), (-34, -48), (-30, -49.5), (-22, -47)], 2.6)
        path(m, [(-33, -29), (-40, -29.5)])
        ranch_fence(m, [(-26.5, -26), (-26.5, -45)])
        ranch_fence(m, [(-27, -16.6), (-34, -16.6)])
        ranch_fence(m, [(-42, -16.6), (-50, -16.6)])
        trees(m, "leaf", [(-51, -21.5), (-51.5, -37)], size=1.15)
        trees(m, "fir", [(-51, -49), (-41, -50.5)])
        _terrace(m)
    with PETER.building(m):
        _house(m)
        _barn(m)
        _silo(m)
    with PETER.decor(m):
        _field(m)
        cart(m, (-39.5, 0, -35.5), 50)
        barrel(m, (-41.4, 0, -33.5))
        bench(m, (-41.4, 0, -26.6), 90)
        for x, y, z, yaw in ((-37, 0, -44, 0), (-37, 0, -42.6, 5), (-37.2, 0.7, -43.4, 80), (-31, 0, -40, 90), (-30.8, 0, -45, 15)):
            m.box((x, y, z), (1.5, 0.7, 1), "mustard", bevel=0.14, crooked=0.03, yaw=yaw, solid="Grass")
        bushes(m, [(-44, -23.5), (-48, -34), (-52.8, -44)])
        meadow(m, (-53, -42), (-24, -17), 36)
    m.point("Peter", (-38, 0, -30), 90)
    m.view("Farm", (-30.5, 0, -22), 212, -10)
    m.view("GunTerrace", (-39.8, 1.5, -20.6), 15, 0)


def _house(m):
    with crooked(m, HOUSE, 90, lean=(0, 0.8)):
        closed_body(m, HOUSE_SIZE, "plaster:cream", "walnut")
        gabled(m, HOUSE_SIZE, 4.4, "shingles:sand", "boards:walnut", "walnut", yaw=90, sag=0.7)
        chimney(m, (2.6, 5.5, -0.6), 3.4, 0.45, "stone")
        windows(m, HOUSE_SIZE, {"+z": [(-2.4, 1.2), (2.6, 1.2)], "-x": [(0, 1.2), (0, 4.3)], "+x": [(0, 1.2)], "-z": [(0, 1.2)]}, dark=0,
                shutters="blue")
        with facade(m, HOUSE_SIZE, "+z"):
            shut_door(m, 0.3, "blue", "walnut")
            m.box((0, 3.3, 0), (7, 2.7, 0.14), "shingles:sand", pitch=104)
            for x in (-3.2, 3.2):
                post(m, (x, 0, 2.3), 2.7)
            m.floor((-3.5, 3.5), 0.03, (0, 2.4), "boards:oak")
            lantern(m, (-0.95, 1.9, 0))


def _barn(m):
    width, height, depth = BARN_SIZE
    x, z, paint = width / 2, depth / 2, "boards:copper"
    with crooked(m, BARN, lean=(0.7, 0)):
        for side in (-1, 1):
            m.wall((side * x, -z - 0.2), (side * x, z + 0.2), (0, height), paint, 0.34, solid="Wood")
            m.wall((-x, side * z), (x, side * z), (0, height), paint, openings=[((2.75, 6.25), (0, 3.4))], solid="Wood")
            with m.at((side * 2.7, 0, z + 0.25)):
                m.box((0, 0.1, 0), (1.8, 3.4, 0.12), "rust")
                for lean in (-0.75, 0.75):
                    m.beam((-lean, 0.2, 0.08 + lean / 100), (lean, 3.4, 0.08 + lean / 100), (0.06, 0.18), "cream")
        m.box((0, 3.45, z + 0.25), (7.6, 0.22, 0.24), "cream")
        gabled(m, (width + 0.3, height, depth + 0.3), 4.2, "shingles:moss", paint, "cream", flare=-0.5, sag=0.3, overhang=0.7)
        with m.detail(), m.fineness(2):
            m.floor((-x, x), 0.03, (-z, z), "turf:mustard")
        m.ceiling((-x, x), height - 0.05, (-z, z), "boards:walnut")
        round_window(m, (0, 6, z + 0.15), 0.7)
        lantern(m, (0, 3.75, z + 0.2))
        lantern(m, (3, 2.6, -z + 0.15), reach=9)
        m.glow((0, 3, 0), reach=8)


def _silo(m):
    radius = 2.6
    with crooked(m, SILO, lean=(-0.6, 0.2), flare=0.0008), m.fineness(9):
        profile, paints = [(radius, 0)], []
        for ring in range(1, 5):
            profile += [(radius, ring * 3.4 - 0.3), (radius + 0.1, ring * 3.4)]
            paints += ["silver" if ring % 2 else "verdigris", "iron"]
        m.lathe((0, 0, 0), profile, paints, 12, solid="Metal")
        m.lathe((0, 13.6, 0), [(0, 0), (3, 0), (2.5, 1.4), (1.3, 2.4), (0.1, 2.8), (0.05, 4.4)], "copper", 12, smooth=False)
        hen = [(-0.7, 0.9), (-0.5, 0.2), (0, 0), (0.45, 0.25), (0.5, 0.7), (0.75, 0.75), (0.4, 1.1), (0.2, 0.55), (-0.2, 0.5)]
        m.prism((0, 17.8, 0), hen, 0.06, "gold", yaw=45)
        m.pipe([(1.8, 12, 1), (4, 11, 1), (7.5, 6.5, 1)], 0.3, "steel", elbow=0.8)
        with m.at(yaw=30):
            round_window(m, (0, 11.8, radius - 0.05), 0.5, "iron")


def _terrace(m):
    height, x, z = TERRACE[1], 2.5, 2
    with m.at(TERRACE):
        m.block((-x, x), (-height, 0), (-z, z), "boards:oak", skip="-y", solid="Wood")
        m.ramp((0, -height, -z - 2 * height), 0, 2, height, 2 * height, "boards:oak", "Wood")
        for side in (-x, x):
            railing(m, [(side, 0, -z), (side, 0, z)], "walnut")
        for bag in range(5):
            with m.detail():
                m.ball((bag - 2, 0.15, z - 0.3), (0.58, 0.24, 0.34), "sand", 6)
        with m.thing("CrabGunInteractable", reach=DECOR_REACH):
            m.lathe((0, 0, 0), [(0.5, 0), (0.12, 0.25), (0.12, 0.9)], "iron", 6, solid="Metal")
            m.ball((0, 1.1, 0), (0.5, 0.28, 0.4), "orange", 7)
            m.lathe((0, 1.15, 0.2), [(0.1, 0), (0.1, 0.7), (0.2, 0.9), (0, 0.8)], "brass", 6, pitch=90)
            for side in (-1, 1):
                m.pipe([(side * 0.4, 1.1, 0), (side * 0.75, 1.15, 0.3), (side * 0.55, 1.2, 0.75)], [0.06, 0.16, 0.02], "orange", 5)
                m.ball((side * 0.17, 1.39, 0.15), 0.08, "white", 5)
        m.point("CrabGunInteractable", (0, 0, 0))


def _field(m):
    for x in (-28, -29.5, -31):
        m.box((x, 0, -31.5), (1, 0.1, 7), "earth", taper=(0.6, 0.97), skip="-y")
        pumpkins(m, [(x + m.random.uniform(-0.2, 0.2), z + m.random.uniform(-0.5, 0.5)) for z in (-34, -31.5, -29)], y=0.05)
    with m.at((-30.25, 0, -33), 50, roll=6):
        post(m, (0, 0, 0), 1.9)
        m.box((0, 0.9, 0), (0.75, 0.9, 0.35), "plum", taper=0.7, crooked=0.04)
        m.box((0, 1.55, 0), (1.7, 0.2, 0.2), "plum", crooked=0.04)
        pumpkins(m, [(0, 0)], y=1.8)
        m.lathe((0, 2.2, 0), [(0, 0), (0.55, 0), (0.22, 0.1), (0, 0.6)], "sand", 7, roll=-12)
