"""The pet shop: closed, tall as a bird house, with an outside stair to a lookout."""
from .gardens import bushes, ground, meadow, path, picket_fence, railing, trees
from .houses import arch, chimney, closed_body, crooked, disc, facade, gabled, lantern, round_window, shut_door, sign, window, windows
from .plan import EAST, RING_X, Quarter
from .props import barrel, post

PET_SHOP = Quarter("PetShop")
MIDDLE, SIZE = (37, 0, 2), (8, 7.4, 8)
GALLERY = 3.5
FRONT, SIDE, WALK = 33, -2, 1.75  # the west wall, the south wall, the width of gallery and stair
STAIR_FOOT = 29.5


def build(m):
    with PET_SHOP.territory(m):
        ground(m, (RING_X[1], EAST), (-7, 9), paved=[((28, 33), (-6, 8))])
        path(m, [(51, -7), (51.3, 1), (51, 9)])
        path(m, [(33, 7.6), (44, 7.8), (51, 7)], 1.6)
        picket_fence(m, [(43, -5.5), (49, -5.5), (49, 4.5), (45, 4.5)], "pink")
        trees(m, "leaf", [(43, 3)])
    with PET_SHOP.building(m):
        with crooked(m, MIDDLE, -90, lean=(0.5, 0.6)):
            _house(m)
        _gallery(m)
    with PET_SHOP.decor(m):
        for z, paint in ((-3.5, "sky"), (-1, "lemon"), (1.5, "mint")):
            _kennel(m, (47.5, 0, z), paint)
        barrel(m, (32.4, 0, 5.4), "teal")
        bushes(m, [(41.8, -1), (52.9, 4)])
        meadow(m, (42, 46), (-5, 2), 24)
    m.point("Courier", (29, 0, -2.6), -90)
    m.view("PetShopStair", (32, GALLERY, 0), 282, -3)
    m.view("EastStreet", (23, 0, -13), 28, -8)


def _house(m):
    closed_body(m, SIZE, "planks:rose", "cream")
    gabled(m, SIZE, 5.4, "shingles:violet", "planks:pink", "cream")
    chimney(m, (2.3, 8.6, -2), 3.6)
    windows(m, SIZE, {"+z": [(-2, 4.8), (2, 4.8)], "+x": [(0, 1.3), (0, 4.8)], "-x": [(0, 4.8)], "-z": [(-2, 1.3), (2, 4.8)]},
            shutters="violet")
    with facade(m, SIZE, "+z"):
        shut_door(m, -2.2, "violet")
        window(m, 1.2, 0.9, light="verdigris", glass=(3, 1.7))
        for x, y in ((0.4, 1.3), (1.9, 2.2), (2.1, 1.25)):
            _fish(m, (x, y, 0.17), 0.22, 0, "glow:orange")
        round_window(m, (0, 10.2, 0), 0.8)
        m.pipe([(0, 8.9, 0), (0, 8.9, 1.5)], 0.1, "cream")
        _fish(m, (0, 7.7, 0.8), 1.25, 0.3, "orange")
        for x in (-0.5, 0.5):
            m.box((x, 8.2, 0.8), (0.04, 0.7, 0.04), "coal")
        m.box((0, 8.85, 0.8), (1.2, 0.08, 0.08), "coal")
        lantern(m, (-0.9, 2.1, 0))
        lantern(m, (0, 5.6, 0))


def _fish(m, middle, size, depth, paint):
    outline = [(-1.2, 0), (-0.7, 0.45), (0, 0.6), (0.8, 0.15), (1.4, 0.6), (1.25, 0), (1.4, -0.6), (0.8, -0.15), (0, -0.55), (-0.7, -0.42)]
    with m.at(middle, scale=size):
        m.prism((0, 0, 0), outline, depth, paint)
        m.prism((-0.7, 0.12, depth / 2 + 0.02), disc(0.11, 6), 0, "ink")


def _gallery(m):
    outer_x, inner_z, outer_z = FRONT - WALK, SIDE - WALK, SIDE - 2 * WALK
    top, north = STAIR_FOOT + 2 * GALLERY, MIDDLE[2] + SIZE[0] / 2
    end = top + WALK
    with m.detail():
        m.stairs((STAIR_FOOT, 0, (inner_z + outer_z) / 2), 90, WALK, GALLERY, 2 * GALLERY, "pine", stringer="walnut")
    for x, z in (((top, end), (outer_z, inner_z)), ((outer_x, end), (inner_z, SIDE)), ((outer_x, FRONT), (SIDE, north))):
        m.block(x, (GALLERY - 0.2, GALLERY), z, "planks:pine", solid="Wood")
    for z in (inner_z, outer_z):
        railing(m, [(STAIR_FOOT, 0, z), (top, GALLERY, z)], "cream")
    for run in ([(top, outer_z), (end, outer_z), (end, SIDE)], [(top, inner_z), (outer_x, inner_z), (outer_x, north), (FRONT, north)]):
        railing(m, [(x, GALLERY, z) for x, z in run], "cream")
    for x, z in ((outer_x, north), (outer_x, SIDE), (end, outer_z), (top, outer_z)):
        post(m, (x, 0, z), GALLERY - 0.2, "cream")
    with m.at((outer_x - 0.12, GALLERY + 0.3, 2), -90):
        sign(m, (0, 0, 0), "FIN & FEATHER", (5, 0.85), "violet", letters=0.62, roll=2)


def _kennel(m, foot, paint):
    with m.at(foot, m.random.uniform(-105, -75)):
        m.prism((0, 0, 0), [(-0.55, 0), (0.55, 0), (0.62, 0.85), (0, 1.35), (-0.62, 0.85)], 1.3, paint)
        m.prism((0, 0, 0), [(-0.8, 0.7), (0, 1.35), (0.8, 0.7), (0.8, 0.82), (0, 1.5), (-0.8, 0.82)], 1.55, "violet")
        m.prism((0, 0, 0.66), arch(0.6, 0.8), 0, "ink")
        for x in (-0.09, 0.09):
            m.prism((x, 0.45, 0.67), disc(0.04, 5), 0, "glow:lemon")
        m.solid((-0.6, 0.6), (0, 1.2), (-0.65, 0.65), "Wood", nav=0)
