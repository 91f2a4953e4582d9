"""Models/Yard: a house corner, a garden, crates and a bell, in a ring of hills."""
from itertools import pairwise
from math import cos, sin, tau

from mathutils import Vector, noise

from lib.model import Model
from town.gardens import bushes, ground, hedge, meadow, path, picket_fence, pumpkins, trees
from town.houses import chimney, closed_body, crooked, disc, facade, gabled, lantern, round_window, shut_door, spire, windows
from town.props import barrel, bench, cart, crate, garland, letterbox, post, street_lamp

X, Z = (-13, 13), (-12, 12)
HOUSE, HOUSE_SIZE = (5.5, 0, 7), (8, 5.4, 7)
BELL = (-9, 0, -2.5)
POND = (6, 0, -5.5)
CRATES = (((-3.6, 0, -4.6), 0.9, 25), ((0.2, 0, 0.6), 0.9, 10), ((1.2, 0, 0.3), 0.8, -20), ((0.55, 0.9, 0.5), 0.7, 40))
# (metres from the middle, height, paint up to there)
CONTOURS = ((19, -0.1, None), (27, 1.6, "grass"), (42, 5, "moss"), (65, 10, "forest"), (100, 18, "deep"), (150, 36, "dusk"))
SPOKES = 40


def garden(m):
    ground(m, X, Z)
    with m.fineness(4):
        m.floor((-22, 22), 0, (-22, 22), "turf:grass", holes=[(X, Z)])
    path(m, [(-6.5, -12), (-5.5, -7), (-2, -2), (3.5, -1), (4, 3.4)])
    path(m, [(-3.5, -3.5), (-6, -1), (-5, 5), (-1, 7)], 1.4)
    picket_fence(m, [(X[0], Z[1]), (X[0], Z[0]), (X[1], Z[0]), (X[1], 2)], "cream")
    hedge(m, (X[0], Z[1]), (X[1], Z[1]), height=1.8)
    hedge(m, (X[1], Z[1]), (X[1], 2), height=1.8)
    for x in ((X[0] - 1, X[0]), (X[1], X[1] + 1)):
        m.solid(x, (0, 8), Z, "Wood", nav=0)
    for z in ((Z[0] - 1, Z[0]), (Z[1], Z[1] + 1)):
        m.solid(X, (0, 8), z, "Wood", nav=0)
    trees(m, "orange", [(-3, 10), (16, -3)], size=1.15)
    trees(m, "mustard", [(-10, 7.5), (-16, -13)])
    trees(m, "leaf", [(11, -9.5)])
    trees(m, "fir", [(-15, 14), (-8, 16), (1, 17), (15, 15), (17, 7), (-18, 3), (6, -16)], size=1.2)
    bushes(m, [(0.6, 4.2), (8.6, 2.6), (-11.6, 2), (-11.5, -9), (11.5, -1), (1.5, -10.8)])
    pumpkins(m, [(6.2, 2.6), (6.9, 2.2), (-7.8, 3.2), (-8.6, 2.4), (-8.4, 4), (-1.2, -6.2)])
    for x, z, count in (((-12, -7), (-11, 10), 110), ((-3, 3.5), (-11, -3.5), 90), ((7, 12), (-3, 2), 50), ((-4, 0.5), (0, 5), 40)):
        meadow(m, x, z, count)
    bench(m, (-2.2, 0, 3.4), 200)
    barrel(m, (0.7, 0, 5.8))
    cart(m, (-7, 0, 9), 70)
    letterbox(m, (-8.2, 0, -10.5), 90, "teal")
    street_lamp(m, (-6.6, 0, -3.6), 110, "Path")
    post(m, (-7, 0, 5.5), 3.8)
    garland(m, [(-6.6, 3.4, -3.6), (1.3, 4.4, 3.4), (-7, 3.7, 5.5)], ("amber", "pink", "lemon", "mint"))


def pond(m):
    with m.at(POND, 20):
        rim = [(x * 1.35, z) for x, z in disc(1.8, 14)]
        m.prism((0, 0.02, 0), rim, 0, "deep", pitch=-90)
        m.prism((0, 0.16, 0), rim, 0, "water:teal", pitch=-90)
        for x, z in rim:
            size = m.random.uniform(0.42, 0.6)
            m.ball((x, 0.08, z), (size, size * 0.55, size * 0.85), m.random.choice(("stone", "pebble")), 6, smooth=False,
                   yaw=m.random.uniform(0, 360))
        for x, z in ((-0.9, 0.4), (0.7, -0.6), (1.1, 0.5)):
            m.cylinder((x, 0.16, z), 0.26, 0.02, "lime", sides=7)
        m.ball((0.7, 0.25, -0.6), 0.1, "pink", 5)
        m.solid((-2.4, 2.4), (0, 0.35), (-1.8, 1.8), "Water", nav=0)


def house(m):
    with crooked(m, HOUSE, lean=(0.7, 0)):
        closed_body(m, HOUSE_SIZE, "plaster:peach", "walnut")
        gabled(m, HOUSE_SIZE, 4.6, "shingles:teal", "boards:rust", "bark")
        chimney(m, (-2.3, 6.3, 0.5), 4.3, -0.5)
        windows(m, HOUSE_SIZE, {"-z": [(-1.8, 1.1), (-2, 3.5), (1.8, 3.5)], "-x": [(-1.5, 1.1), (1.5, 1.1), (0, 3.5)]},
                dark=0, shutters="teal")
        with facade(m, HOUSE_SIZE, "-z"):
            round_window(m, (0, 7, 0), 0.65)
            shut_door(m, 1.5, "verdigris")
            lantern(m, (0.1, 2.1, 0))
    with m.at((1.6, 0, 10)):
        m.lathe((0, 0, 0), [(1.35, 0), (1.2, 4), (1.5, 7)], "bricks:stone", 8, smooth=False, solid="Stone")
        spire(m, (0, 7, 0), 2, 3.6, "plum")
    m.lamp("Porch", (4.6, 2.2, 2.6), power=0.3, reach=6)
    m.point("Smoke", (3.5, 10.8, 7.5))


def bell(m):
    with m.at(BELL, 100):
        for side in (-1, 1):
            m.box((side * 0.75, 0, 0), (0.2, 2.7, 0.2), "walnut", bevel=0.03, crooked=0.03, solid="Wood")
        m.beam((-0.95, 2.45, 0), (0.95, 2.5, 0), 0.18, "walnut", bevel=0.03)
        m.roof((0, 2.7, 0), (0.9, 0.5, 1.7), "shingles:plum", overhang=0.15, sag=0.06, flare=0.05, yaw=90)
        with m.thing("Bell", (0, 2.4, 0)):
            m.lathe((0, -0.8, 0), [(0, 0.1), (0.42, 0), (0.4, 0.08), (0.28, 0.25), (0.22, 0.55), (0.06, 0.68), (0.05, 0.8)], "gold", 12)
            m.ball((0, -0.84, 0), 0.08, "iron", 6)


def hills(m):
    def corner(spoke, contour):
        radius, height, _ = CONTOURS[contour]
        place = Vector((sin(spoke * tau / SPOKES), 0, cos(spoke * tau / SPOKES))) * radius
        return place + Vector((0, height * (1 + 0.8 * noise.noise(place / (radius * 0.3) + Vector((0, contour * 3.3, 0)))), 0))

    for spoke in range(SPOKES):
        for inner, outer in pairwise(range(len(CONTOURS))):
            a, b, c, d = corner(spoke, inner), corner(spoke + 1, inner), corner(spoke + 1, outer), corner(spoke, outer)
            for triangle in ((a, b, c), (a, c, d)):
                m.face(triangle, CONTOURS[outer][2], (0, 1, 0))
        for inner in (1, 1, 2, 2):
            foot = corner(spoke, inner).lerp(corner(spoke + 1, inner + 1), m.random.random())
            m.lathe(foot, [(2.1, -1), (0.9, 3.2), (1.5, 2.9), (0, 7.5)], m.random.choice(("forest", "deep", "leaf", "olive")), 5,
                    smooth=False, roll=m.random.uniform(-6, 6), scale=m.random.uniform(0.6, 1.2))


model = Model()
with model.group("Garden", grid=1.0, cell="Outside"):
    garden(model)
    pond(model)
    house(model)
    bell(model)
    for number, (foot, size, yaw) in enumerate(CRATES, 1):
        with model.thing(f"Crate_{number}", foot, yaw):
            crate(model, (0, 0, 0), size)
with model.group("Hills", grid=999, cell="Outside", shadow=0):
    hills(model)
model.point("Start", (-5.6, 0, -8.6), 28, -4)
model.points("Stroll", [(3.5, 0, -1.5), (-4.6, 0, 0.5), (-4.8, 0, 5.5), (-1.5, 0, -2.5), (9.5, 0, -1.5), (1.5, 0, -6)])
model.view("House", (-5.6, 0, -8.6), 28, -6)
model.view("Bell", (-2, 0, -1), 255, -4)
model.view("Pond", (10, 0, -1.5), 235, 6)
model.view("Door", (3, 0, -1), 15, -8)
model.view("Cart", (-4, 0, 4), 330, 4)
model.view("Crates", (-1.5, 0, -2.5), 35, 12)
model.save("Models/Yard")
