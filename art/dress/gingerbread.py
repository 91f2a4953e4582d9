"""Good Enough to Eat: every house has a bite gone, with its owner's teeth marks."""
from itertools import chain, islice

from .blocks import bite, disc
from .looks import Look
from .places import UP

LOOK = Look(("walnut", "rust", "walnut"), ("oak", "clay", "pine"), "white", "mint", "sand", "pink", ("white",))
SWEETS = ("pink", "lemon", "mint", "lilac", "orange", "sky")
PORCH = (1.55, 3.1, -2.5)
WORDS = {
    "Neighbor": "STOP\nLICKING", "BoyHome": "I ATE\nTHE SHED", "Piter": "FRESH\nBARN", "Agata": "DO NOT\nDUNK",
    "Shop": "WALLS\nBY WEIGHT", "PetShop": "NOT FOR\nDUCKS", "Bank": "SWEET\nNOTHINGS", "Mary": "NO WITCH\nINSIDE",
    "ServiceStation": "TOOTH\nREPAIRS", "Cafe": "TODAY:\nTHE DOOR", "PoliceStation": "WHO\nBIT IT?",
}


def building(m, quarter, most):
    m.fill(most * 0.55, quarter.spots("verge", "eave"), lambda spot: m.fringe(spot, "white", 0.75, 0.55, "drip"))
    for frame in islice(quarter.free_walls(1.2, 1.2, 0.6, 7), 3 if quarter.name == "Neighbor" else 1):
        with m.within(frame), m.at((0, 0.6, 0)):
            _mouthful(m, 0.6)
    if quarter.name == "Neighbor":
        with m.at(PORCH, 180):
            _mouthful(m, 0.44)
    m.fill(most, quarter.along("verge", 1.3), lambda place: _gumdrop(m, place[0] + UP * 0.14))


def _mouthful(m, radius):
    """The crumb is seen on one side only, as where something has a thickness."""
    m.panel(bite(radius), "sand", 0.03)
    m.panel(bite(radius * 0.95), "bark", 0.04, middle=(0.03, 0.08))


def territory(m, quarter, most):
    places = chain(chain.from_iterable(zip(quarter.along("path", 2.6, 0.2), quarter.along("path", 2.6, -0.2, 0.1))),
                   quarter.along("fence", 2.2, 0.3))
    m.fill(most * 0.8, places, lambda place: _gumdrop(m, place[0]))


def _gumdrop(m, foot):
    m.lathe(foot, [(1, 0), (0.86, 0.75), (0, 1.15)], m.random.choice(SWEETS), 5, scale=m.random.uniform(0.22, 0.3))


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _gingerbread_man(m, quarter.name)
        m.notice(quarter, WORDS[quarter.name], "white", "rust")
    m.fill(most * 0.9, quarter.spots("bush", "hedge")[:6], lambda spot: _lollipop(m, spot.points[0]))


def _gingerbread_man(m, owner):
    """Somebody couldn't wait for his left arm."""
    half = [(0, 0.32), (0.12, 0.02), (0.32, 0), (0.33, 0.2), (0.24, 0.52), (0.5, 0.55), (0.56, 0.74), (0.42, 0.82), (0.2, 0.8)]
    left = [(-0.2, 0.8), (-0.27, 0.73), (-0.24, 0.66), (-0.31, 0.6), (-0.26, 0.52), *((-x, y) for x, y in half[3:0:-1])]
    m.prism((0, 0, 0), half + left, 0.14, "clay", "oak")
    m.prism((0, 1.03, 0), disc(0.29, 9), 0.14, "clay", "oak")
    with m.at((0, 0, 0.045)):
        for side in (-1, 1):
            m.panel([(x + side * 0.11, y + 1.08) for x, y in disc(0.045, 5)], "white")
            m.panel([(side * 0.13, 0.06), (side * 0.33, 0.05), (side * 0.33, 0.11), (side * 0.13, 0.12)], "white")
        m.panel([(-0.15, 0.97), (-0.07, 0.9), (0.07, 0.9), (0.15, 0.97), (0.06, 0.94), (-0.06, 0.94)], "white")
        for y, paint in ((0.42, "pink"), (0.56, "mint"), (0.7, "lemon")):
            m.bead((0, y, 0.03), 0.05, paint)
    m.hat(owner, position=(0, 1.27, 0), roll=-6)


def _lollipop(m, top):
    with m.at(top, m.random.uniform(140, 220)):
        m.pipe([(0, -0.5, 0), (0, 0.6, 0)], 0.035, "white", 3)
        m.prism((0, 1, 0), disc(0.42, 8), 0.1, m.random.choice(SWEETS), "white")
        for side in (0, 180):
            with m.at((0, 1, 0), side):
                for turn in (0, 120, 240):
                    m.panel([(0, 0), (0.3, 0.2), (0.15, 0.36)], "white", 0.06, roll=turn)
