"""The service station: workshop, car wash and scrapyard."""
from house.props.clutter import oil_stain

from .gardens import bushes, ground, meadow, picket_fence, trees
from .houses import crooked, disc, gabled, lantern, patch, sign, window
from .plan import EAST, RING_X, SOUTH, Quarter
from .props import barrel, car, crate, post, street_lamp, table, wheel
from .rooms import shelf

SERVICE = Quarter("ServiceStation")
WORKSHOP, WORKSHOP_SIZE = (35, 0, -43), (9, 4.2, 8)
WASH, WASH_SIZE = (46.5, 0, -43.5), (5.5, 3.8, 7)
PUMPS = (33.2, 0, -28)


def build(m):
    with SERVICE.territory(m):
        ground(m, (RING_X[1], EAST), (SOUTH, -25), "gravel:stone", "Gravel", paved=[((28, 36), (-39, -25))])
        for run in ([(36.5, -29.5), (36.5, -25.6), (44, -25.6)], [(47, -25.6), (53.9, -25.6)], [(36.5, -33), (36.5, -36.4), (41, -36.4)]):
            picket_fence(m, run, "rust", 2.0, 0.6, 0.05, surface="Metal")
        with m.detail():
            _wrecks(m)
        street_lamp(m, (41.6, 0, -37), 0)
        street_lamp(m, (47.6, 0, -26.2), 180)
        trees(m, "fir", [(52.5, -50.5), (41, -50.8)])
    with SERVICE.building(m):
        _workshop(m)
        _car_wash(m)
        with m.at(PUMPS, 90):
            _pumps(m)
    with SERVICE.decor(m):
        _junk(m)
        for x, z, yaw in ((36.1, -28.9, -80), (43.6, -25.1, 8)):
            _warning(m, (x, 0, z), yaw)
    m.points("ScorpionPatrolA", [(39.5, 0, -31), (42.5, 0, -29.5), (44, 0, -32), (41, 0, -33.5)])
    m.points("ScorpionPatrolB", [(46, 0, -28), (48.5, 0, -30.5), (48, 0, -33), (45.5, 0, -32)])
    m.point("KingDuckScrapyard", (48.5, 0.6, -26.7))
    m.view("ServiceStation", (29.2, 0, -33), 128, -8)
    m.view("Scrapyard", (37.5, 0, -30), 105, -3)


def _warning(m, foot, yaw):
    """What guards the scrap, and what it does to people."""
    with m.at(foot, yaw):
        m.box((0, 0, -0.08), (0.1, 1.2, 0.08), "iron", solid="Metal")
        m.box((0, 0.95, 0), (1.15, 1.05, 0.06), "lemon", bevel=0.02, roll=-3)
        with m.at((0, 0.95, 0.035), roll=-3):
            _scorpion(m)
            m.text((0, 0.32, 0), "BEWARE!", 0.23, "ink")
            m.text((0, 0.13, 0), "It spits ice", 0.16, "ink")


def _scorpion(m):
    """Its outline, with an icicle at the sting."""
    m.prism((0.05, 0.62, 0), disc(0.12, 8), 0, "ink")
    tail = [(0.15, 0.64), (0.3, 0.72), (0.3, 0.86), (0.16, 0.94), (0.02, 0.9)]
    m.pipe([(x, y, 0) for x, y in tail], 0.025, "ink", 4)
    m.prism((-0.07, 0.87, 0.004), [(0.06, 0.04), (-0.1, 0), (0.06, -0.04)], 0, "blue")
    for x in (-0.04, 0.05, 0.14):
        m.pipe([(x, 0.6, 0), (x * 1.6 - 0.05, 0.5, 0), (x * 1.7 - 0.05, 0.43, 0)], 0.012, "ink", 3)
    m.pipe([(-0.05, 0.64, 0), (-0.2, 0.68, 0), (-0.27, 0.6, 0)], 0.02, "ink", 4)
    m.prism((-0.3, 0.59, 0), disc(0.05, 6), 0, "ink")


def _workshop(m):
    width, height, depth = WORKSHOP_SIZE
    x, z, paint = width / 2, depth / 2, "bricks:clay"
    with crooked(m, WORKSHOP, lean=(0.8, 0)):
        m.wall((-x, z), (x, z), (0, height), paint, openings=[((1, 6), (0, 3.1))])
        m.wall((-x, -z), (x, -z), (0, height), paint, openings=[((6.5, 8), (0, 2.25))])
        for side in (-x, x):
            m.wall((side, -z - 0.2), (side, z + 0.2), (0, height), paint, 0.34)
        gabled(m, (width + 0.3, height, depth + 0.3), 2.4, "shingles:deep", "boards:mustard", "iron")
        m.ceiling((-x, x), height - 0.05, (-z, z), "walnut")
        sign(m, (0, 4.3, z + 0.24), "REPAIRS", (4.4, 1), "deep", "glow:lemon", 0.85, roll=-4)
        with m.at((0, 0, z + 0.15)):
            window(m, 3, 1.3, "mustard")
            lantern(m, (-4, 2.6, 0))
        m.glow((-0.5, 3, 0), "flame", reach=8, power=1.5)
        m.lathe((-0.5, 3.5, 0), [(0, -0.1), (0.45, 0), (0.03, 0.3), (0.03, 0.7)], ["glow:flame", "iron", "iron"], 6)
        with SERVICE.decor(m):
            m.box((-1.5, 0, 0), (0.5, 2.1, 0.5), "gold", solid="Metal")
            car(m, (-1.5, 2.1, 0), 8, "sky", wheels=False)
            shelf(m, (-1.5, 0, -3.55), 0, 3.5, ("orange", "steel", "teal", "lemon"))
            table(m, (3.8, 0, 0.8), (0.9, 0.9, 2.6), "steel")
            barrel(m, (-3.8, 0, 2.6), "teal")


def _car_wash(m):
    width, height, depth = WASH_SIZE
    x, z = width / 2, depth / 2
    with crooked(m, WASH, lean=(-0.8, 0)):
        for side in (-1, 1):
            m.wall((side * x, -z), (side * x, z), (0, height), "bricks:sky", openings=[((2, 5), (1.3, 2.7))])
            brush = [(0.1, 0), (0.6, 0.3), (0.48, 1), (0.62, 1.7), (0.48, 2.4), (0.6, 3.1), (0.1, height)]
            m.lathe((side * 1.75, 0, 1.8), brush, ["iron", "pink", "lemon", "pink", "lemon", "iron"], 7, smooth=False, solid="Grass")
        vault = [(-x - 0.5, 0), (x + 0.5, 0), (x, 0.9), (1.2, 1.6), (-1.2, 1.6), (-x, 0.9)]
        m.prism((0, height, 0), vault, depth + 0.6, "white", "blue")
        with m.detail():
            m.text((0, height + 0.7, z + 0.33), "WASH", 1.2, "blue")
        for bubble_x, y, size in ((-1.8, 5.5, 0.8), (-0.7, 5.9, 0.6), (-1.5, 6.6, 0.45), (1.7, 5.3, 0.5)):
            m.ball((bubble_x, y, z - 0.5), size, "ice", 7)
        m.glow((0, 3, 0), "ice", reach=7, power=1.1)


def _pumps(m):
    for z, paint in ((1.3, "orange"), (-1.3, "teal")):
        with m.at((0, 0, z), -90):
            m.box((0, 0, 0), (0.8, 1.7, 0.6), paint, bevel=0.12, taper=0.9, solid="Metal")
            m.ball((0, 1.95, 0), (0.3, 0.3, 0.18), "glow:cream", 6)
            patch(m, (-0.22, 0.22), (1.05, 1.4), 0.3, "cream")
            m.pipe([(0.35, 1.3, 0), (0.7, 0.9, 0), (0.6, 0.35, 0.1), (0.42, 0.9, 0.2)], 0.04, "coal", 4)
    post(m, (0, 0, 0), 3.2, "cream")
    m.lathe((0, 2.9, 0), [(0, 0), (2, 0.25), (2.3, 0.3), (2.3, 0.55), (0, 0.9)], ["cream", "glow:flame", "orange", "cream"], 10, roll=4)
    m.glow((-1.2, 2.4, 0), "flame", reach=7, power=1.3)


def _wrecks(m):
    for x, z, yaw, paints in ((51, -28, 70, ("rust", "teal", "mustard")), (51.5, -34.5, 10, ("plum", "rust")), (40, -27.4, 95, ("sage",))):
        for level, paint in enumerate(paints):
            car(m, (x, level * 1.2, z), yaw + level * 22, paint, wheels=False, roll=level * 4)


def _scrap_heap(m, x, z):
    with m.at((x, 0, z)):
        m.lathe((0, 0, 0), [(1.4, 0), (0.8, 0.8), (0, 1.2)], "walnut", 6, smooth=False)
        m.solid((-1, 1), (0, 0.9), (-1, 1), "Metal", nav=0)
        for index, paint in enumerate(("rust", "teal", "steel", "mustard", "copper", "silver", "plum", "rust", "sky")):
            with m.at(yaw=index * 137):
                size = (m.random.uniform(0.15, 0.7), m.random.uniform(0.7, 1.3), 0.14)
                m.box((0, 0.7 - index * 0.09, 0.2 + index * 0.09), size, paint, pitch=m.random.uniform(-20, 45),
                      roll=m.random.uniform(-30, 30))


def _junk(m):
    for x, z, count in ((37.7, -35.2, 3), (38.8, -35.4, 2), (40.6, -39.6, 4), (48.5, -26.7, 2), (29.3, -38, 3),
                        (51.4, -29.9, 4)):
        for level in range(count):
            wheel(m, (x + m.random.uniform(-0.06, 0.06), 0.15 + level * 0.3, z), 0.48, hub="ink", roll=0)
        m.solid((x - 0.4, x + 0.4), (0, count * 0.3), (z - 0.4, z + 0.4), "Wood", nav=0)
    for x, z, paint in ((43, -26.6, "mustard"), (46, -35, "teal"), (46.9, -35.3, "rust"), (53, -38, "teal")):
        barrel(m, (x, 0, z), paint)
    for x, z in ((42.5, -35), (52.3, -31.3)):
        _scrap_heap(m, x, z)
    crate(m, (44.8, 0, -34.8), yaw=25, paint="steel")
    for x, z in ((42, -31.5), (47, -30), (33, -37)):
        oil_stain(m, ((x, 0, z), x * 40), m.random.uniform(0.6, 0.9))
    car(m, (52, 0, -43), 175, "mint")
    bushes(m, [(29.3, -49), (36, -50.8), (47, -51)], "olive")
    meadow(m, (29, 53), (-51.7, -49), 26)
    meadow(m, (37, 53), (-26.8, -26), 14)
