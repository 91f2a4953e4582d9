"""Under Repair: sticking plasters as big as doors, and a date that was crossed out again."""
from itertools import chain, islice, pairwise

from mathutils import Matrix

from .looks import Look
from .places import UP, length_of

LOOK = Look(("slate", "steel", "slate"), ("steel", "pebble", "ash"), "mustard", "sand", "stone", "moss")
# The last line still holds.
WORDS = {
    "Neighbor": "MONDAY\nTUESDAY\nSOON", "BoyHome": "BY TEA\nBY BED\nSOON", "Piter": "SPRING\nAUTUMN\nSOON", "Agata": "1.0\n2.0\nSOON",
    "Shop": "TODAY\nTODAY\nSOON", "PetShop": "1 DAY\n7 DAYS\nSOON", "Bank": "AT ONCE\nAT TWICE\nSOON", "Mary": "MAY\nJUNE\nSOON",
    "ServiceStation": "IN 1 H\nIN 9 H\nSOON", "Cafe": "HOT\nWARM\nSOON", "PoliceStation": "NOW\nTHEN\nSOON",
}
TURRET = (-10.7, 5.1, -1.74)


def building(m, quarter, most):
    if quarter.name == "Neighbor":
        with m.at(TURRET, 180):
            _plaster(m, 1.7, 40)
            _plaster(m, 1.7, -40, 0.012)
    walls = (frame @ Matrix.Translation((0, 0.65, 0)) for frame in quarter.free_walls(1.35, 1.35, 0.5, 8))
    for frame in chain(islice(quarter.roofs((0.35, 0.8)), 5), islice(walls, 10 if quarter.name == "Neighbor" else 3)):
        with m.within(frame):
            on_roof = (3.2 if quarter.name == "Neighbor" else 2.4, m.random.uniform(-12, 12), 0.12)
            length, turn, out = on_roof if frame[1][2] > 0.3 else (1.7, 0, 0)
            _plaster(m, length, 40 + turn, out)
            _plaster(m, length, -40 + turn, out + 0.012)
    for spot in quarter.spots("verge", "eave")[:2 if quarter.name == "Neighbor" else 1]:
        m.fill(most, [spot], lambda spot: _tape(m, [point + spot.facing * 0.22 for point in spot.points], spot.facing))


def _plaster(m, length, roll, out=0.0):
    x, y = length / 2, length * 0.15
    with m.at((0, 0, 0.04 + out), roll=roll):
        m.panel([(-x, -y * 0.6), (-x * 0.92, -y), (x * 0.92, -y), (x, -y * 0.6), (x, y * 0.6), (x * 0.92, y), (-x * 0.92, y),
                 (-x, y * 0.6)],
                "peach", 0)
        m.panel([(-y, -y * 0.75), (y, -y * 0.75), (y, y * 0.75), (-y, y * 0.75)], "white", 0.006)
        for side in (-1, 1):
            m.panel([(side * x * 0.6 - 0.05, 0), (side * x * 0.6, -0.05), (side * x * 0.6 + 0.05, 0), (side * x * 0.6, 0.05)], "clay",
                    0.006)


def _tape(m, points, facing=None, width=0.16):
    """Striped, and pulled tight by somebody who had no more of it."""
    stripes = 0
    for near, far in pairwise(points):
        count = max(2, round((far - near).length / 0.55))
        for i in range(count):
            left, right = near.lerp(far, i / count), near.lerp(far, (i + 1) / count)
            m.face([left, right, right + UP * width, left + UP * width], ("gold", "ink")[stripes % 2], facing)
            stripes += 1


def territory(m, quarter, most):
    spots = (spot for spot in quarter.spots("fence", "hedge") if length_of(spot) < most / 12)
    m.fill(most * 0.6, spots, lambda spot: _tape(m, [point + UP * 0.06 for point in spot.points]))
    m.fill(most, quarter.along("path", 3.2, 0.3), lambda place: _cone(m, place[0]))


def _cone(m, foot):
    m.lathe(foot, [(0.22, 0), (0.14, 0.2), (0.09, 0.33), (0.03, 0.5)], ["orange", "white", "orange"], 5, roll=m.random.uniform(-6, 6))


def decor(m, quarter, most):
    with m.at(quarter.stage, quarter.turn):
        _dummy(m, quarter.name)
        out, down = quarter.sign
        with m.at((0, -down + 0.04, out)):
            _dates(m, WORDS[quarter.name])
    walls = chain(quarter.free_walls(1.2, 1.8, 0.15, 2.4))
    m.fill(most, islice(walls, 4), lambda frame: _planks(m, frame))


def _dummy(m, owner):
    """He is made of what was left over, and is held together by a plaster."""
    m.box((0, 0, 0), (0.16, 1.0, 0.1), "pine", skip="-y", roll=2)
    m.box((0, 0.62, 0.06), (1.1, 0.15, 0.05), "oak", roll=-7, skip="-y")
    m.box((0, 0.2, 0.04), (0.5, 0.46, 0.1), "pine", taper=1.25, skip="-y")
    m.box((0, 0.88, 0.02), (0.44, 0.42, 0.3), "sand", skip="-y", roll=4)
    for side in (-1, 1):
        m.panel([(side * 0.1 - 0.04, 1.08), (side * 0.1 + 0.04, 1.08), (side * 0.1 + 0.04, 1.16), (side * 0.1 - 0.04, 1.16)], "ink", 0.18)
    with m.at((0.07, 0.98, 0.15)):
        _plaster(m, 0.28, 24)
    m.hat(owner, position=(-0.02, 1.3, 0), roll=6)


def _dates(m, words):
    size = 0.15
    m.board(words, "white", "navy", size, roll=-2)
    lines = words.split("\n")
    with m.at((0, 0, 0.052), roll=-2):
        for number, line in enumerate(lines[:-1]):
            y, half = (len(lines) / 2 - number - 0.52) * size * 1.0, len(line) * size * 0.33
            m.panel([(-half, y - 0.02), (half, y + 0.01), (half, y + 0.035), (-half, y + 0.005)], "orange", 0)


def _planks(m, frame):
    with m.within(frame):
        for x, paint in ((-0.36, "pine"), (-0.05, "oak"), (0.25, "sand")):
            m.box((x, -0.1, 0.2), (0.22, m.random.uniform(1.4, 1.9), 0.05), paint, pitch=-5, roll=m.random.uniform(-5, 5), skip="-y -z")
