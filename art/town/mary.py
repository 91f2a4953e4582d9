"""Mary's house: shut up and overgrown, with one green light in the turret."""
from .gardens import bushes, ground, meadow, path, picket_fence, trees
from .houses import arch, chimney, closed_body, crooked, facade, gabled, lantern, round_window, shut_door, sign, spire, windows
from .plan import MARY_RAMP, NORTH, RING_X, WEST, Quarter
from .props import bench, garland, letterbox, post, street_lamp

MARY = Quarter("Mary")
HOUSE, HOUSE_SIZE = (-38, 0, 38), (8, 6.4, 8)
TURRET = (-33.6, 0, 34.2)


def build(m):
    with MARY.territory(m):
        ground(m, (WEST, RING_X[0]), (24, 46), "turf:moss", holes=[MARY_RAMP], paved=[((WEST, RING_X[0]), (24, 28))])
        with m.fineness(5):
            ground(m, (WEST, RING_X[0]), (46, NORTH), "turf:moss")
        path(m, [(-39, 28), (-39, 34)], 1.6)
        path(m, [(-39, 30.3), (-45, 30.5), (-49, 32), (-49, 44), (-42, 49), (-31, 47), (-29, 40), (-29, 28)], 1.4)
        for run in ([(-53.9, 28.5), (-40.3, 28.5)], [(-37.7, 28.5), (-30.5, 28.5)]):
            picket_fence(m, run, "ink", 1.6, 0.08, 0.34, surface="Metal")
        trees(m, "fir", [(-52, 47), (-47, 55), (-38, 58), (-31, 54), (-52, 59)], size=1.25)
        trees(m, "plum", [(-52, 36), (-41, 52.5)])
        _dead_tree(m, (-31, 0, 31))
        street_lamp(m, (-42, 0, 24.5), 0)
        _old_tunnel(m)
    with MARY.building(m):
        _house(m)
        _cellar_shed(m)
    with MARY.decor(m):
        letterbox(m, (-37, 0, 28), 180, "plum")
        bench(m, (-36, 0, 43.2), 0, "ash")
        bushes(m, [(-41.6, 32.8), (-36.3, 32.8), (-47.3, 41), (-33, 42.5)], "deep")
        meadow(m, (-53, -47), (29, 45), 30, petals=("white", "lilac"))
        meadow(m, (-50, -28), (49, 60), 30, petals=("white", "lilac"))
        for x, z in ((-42.6, 29.6), (-43.1, 29.3), (-47.2, 33), (-47.4, 33.6), (-32.2, 30.4), (-35, 49.5), (-35.5, 50)):
            cap = [(0.05, 0), (0.04, 0.25), (0.2, 0.22), (0, 0.38)]
            m.lathe((x, 0, z), cap, ["bone", "glow:mint", "glow:toxic"], 5, roll=m.random.uniform(-15, 15),
                    scale=m.random.uniform(0.8, 1.5))
            m.glow((x, 0.7, z), "toxic", reach=2.5, power=0.4)
    m.view("Mary", (-36, 0, 22), 350, -14)
    m.view("MaryGarden", (-47, 0, 29.5), 30, 0)


def _house(m):
    with crooked(m, HOUSE, 180, lean=(-0.7, 0)):
        closed_body(m, HOUSE_SIZE, "boards:violet", "ink", "ash")
        gabled(m, HOUSE_SIZE, 6, "shingles:dusk", "shingles:plum", "ink")
        chimney(m, (2.4, 8, -1.5), 5, 0.6, "ash")
        upstairs = [(-1.8, 4.2), (1.8, 4.2)]
        windows(m, HOUSE_SIZE, {"+z": [(-1.4, 1.2), (-1.4, 4.2), (1.8, 4.2)], "+x": upstairs, "-z": [(0, 1.2), *upstairs],
                                "-x": [(-1.5, 4.2)]},
                dark=1, trim="lilac", shutters="dusk")
        with facade(m, HOUSE_SIZE, "+z"):
            shut_door(m, 1, "wine", "lilac")
            round_window(m, (0, 8.6, 0), 0.7, "lilac", "dusk")
            lantern(m, (2.5, 2.1, 0), "toxic", 5)
            for y, roll in ((1.6, 14), (2.1, -9)):
                m.box((-1.4, y, 0.19), (1.8, 0.22, 0.06), "oak", roll=roll)
    with crooked(m, TURRET, lean=(0.7, -0.3)), m.fineness(3.5):
        m.lathe((0, 0, 0), [(1.7, 0), (1.5, 0.7), (1.5, 7), (1.85, 7.5), (1.85, 10)], ["ash", "boards:violet", "ink", "shingles:plum"],
                8, False,
                solid="Stone")
        spire(m, (0, 10, 0), 2.7, 5.5, "shingles:dusk", tip="silver")
        with m.at(yaw=135):
            round_window(m, (0, 8.7, 1.72), 0.45, "lilac", "toxic")


def _cellar_shed(m):
    """It covers the ramp from the secret basement."""
    (west, east), (south, north) = MARY_RAMP
    height, x, z = 2.5, (east - west) / 2 + 0.1, (north - south) / 2
    with m.at(((west + east) / 2, 0, (south + north) / 2), 180):
        with m.fineness(1.3):
            for side in (-x, x):
                m.wall((side, -z), (side, z), (0, height), "boards:lilac", 0.2, solid="Wood")
            m.wall((-x - 0.1, -z - 0.1), (x + 0.1, -z - 0.1), (0, height), "boards:lilac", 0.2, solid="Wood")
            m.ceiling((-x, x), height - 0.02, (-z, z), "planks:pine")
        gabled(m, (2 * x + 0.2, height, 2 * z + 0.2), 1.3, "shingles:moss", "boards:plum", "cream", sag=0.2, flare=0.1, overhang=0.3)
        round_window(m, (0, 2.95, z + 0.1), 0.22, "cream", "toxic")
        round_window(m, (0, 1.45, -z), 0.45, "cream", "pink")
        for side in (-x, x):
            post(m, (side * 1.03, 0, z + 0.05), height, "cream")
        lantern(m, (x, 1.75, z + 0.1), "amber", 5)
        with m.detail():
            garland(m, [(side * (x - 0.1), height - 0.05, z - 1.5 * step) for step, side in enumerate((-1, 1, -1, 1, -1))],
                    ("toxic", "pink", "lemon"), sag=0.08)
        for along, colour in ((1.6, "flame"), (-1.4, "pink")):
            m.glow((0, 1.7, along), colour, reach=4.5, power=1.3)


def _dead_tree(m, foot):
    with m.at(foot), m.fineness(9):
        m.pipe([(0, -0.2, 0), (0.2, 1.5, 0), (-0.3, 3, 0.2), (0.3, 4.6, 0), (1.2, 5.4, 0.3)], [0.5, 0.28, 0.24, 0.14, 0.02], "coal", 5)
        for yaw, y in ((20, 2.4), (150, 3), (260, 3.5)):
            with m.at((-0.15, y, 0.1), yaw):
                m.pipe([(0, 0, 0), (1.1, 0.4, 0), (1.5, 1.4, 0.3), (2.2, 1.6, 0)], [0.15, 0.11, 0.07, 0.01], "coal", 4)
        m.solid((-0.3, 0.3), (0, 3), (-0.3, 0.3), "Wood", nav=0)


def _old_tunnel(m):
    """The road out of the valley, boarded up."""
    with m.at((WEST - 0.5, 0, 26), 90):
        m.prism((0, 0, -1), arch(6, 5.6), 3.2, "cobbles:stone")
        m.prism((0, 0, 0.62), arch(4, 4.4), 0, "ink")
        for y, roll in ((0.7, 5), (1.5, -7), (2.5, 4)):
            m.box((0, y, 0.66), (4.6, 0.35, 0.08), "oak", roll=roll)
        sign(m, (0, 1.75, 0.8), "ROAD SHUT", (2.4, 0.6), "bone", "ink", 0.4, roll=6)
