"""The bowl of hills that closes the map, and what is seen on them from afar."""
from itertools import pairwise
from math import atan2, cos, degrees, pi, sin

from mathutils import Vector, noise

from .houses import patch, spire
from .plan import EAST, NORTH, PLATEAU, SOUTH, WEST

SECTORS, STEPS_A_SECTOR = 8, 9
BARRIER_HEIGHT = 40
# (metres outside the map, height, how much the height varies, paint up to there)
CONTOURS = ((0, -0.3, 0, None), (0.8, 2.6, 0.45, "cobbles:stone"), (4, 4.2, 0.3, "grass"), (13, 7, 0.5, "moss"), (28, 13, 0.6, "moss"),
            (48, 18, 0.7, "forest"), (75, 22, 0.6, "deep"), (110, 38, 0.75, "dusk"), (150, 56, 0.8, "violet"))
WOODED_CONTOURS = 2, 4.8
FIRS_A_SECTOR = 22
MIDDLE = Vector(((WEST + EAST) / 2, 0, (SOUTH + NORTH) / 2))
CORNERS = [Vector((x, 0, z)) for x, z in ((WEST, SOUTH), (EAST, SOUTH), (EAST, NORTH), (WEST, NORTH))]


def build(m):
    for side, x in (("West", (WEST - 2, WEST)), ("East", (EAST, EAST + 2))):
        m.solid(x, (-1, BARRIER_HEIGHT), (SOUTH - 2, NORTH + 2), name=f"Border{side}", nav=0)
    for side, z in (("South", (SOUTH - 2, SOUTH)), ("North", (NORTH, NORTH + 2))):
        m.solid((WEST, EAST), (-1, BARRIER_HEIGHT), z, name=f"Border{side}", nav=0)
    for sector in range(SECTORS):
        with m.group(f"Hills{sector + 1}", grid=999, cell="Outside", shadow=0):
            steps = range(sector * STEPS_A_SECTOR, (sector + 1) * STEPS_A_SECTOR)
            _slopes(m, steps)
            _woods(m, steps)
    with m.group("Viaduct", grid=999, cell="Outside", shadow=0):
        _viaduct(m)
    with m.group("Windmill", grid=999, cell="Outside", shadow=0):
        _windmill(m, _surface(27, 4))
    with m.group("Farms", grid=999, cell="Outside", shadow=0):
        for step, contour in ((6, 3.6), (11, 4.2), (12, 3.5), (21, 3.8), (33, 4.1), (41, 4.0), (60, 3.7), (66, 4.2)):
            _farm(m, _surface(step, contour))


def _corner(step, contour):
    """A corner of the hills' net: `step` counts around the map, `contour` outwards."""
    side, share = divmod(step * 4 / (SECTORS * STEPS_A_SECTOR), 1)
    edge = CORNERS[int(side) % 4].lerp(CORNERS[int(side + 1) % 4], share)
    distance, height, variety, _ = CONTOURS[contour]
    outward = (edge - MIDDLE).normalized()
    place = edge + outward * distance
    roughness = noise.noise(place / (6 + distance * 0.45) + Vector((0, contour * 3.3, 0)))
    # The hills stay low where the sun sets, and rise behind Agatha's plateau.
    height *= 1 + 0.3 * min(1, distance / 30) * (outward.x + outward.z) / 1.4
    behind_plateau = PLATEAU if contour and edge.z == NORTH and abs(edge.x) < 34 else 0
    return place + Vector((0, height * (1 + variety * roughness) + behind_plateau, 0))


def _surface(step, contour):
    inner = int(contour)
    return _corner(step, inner).lerp(_corner(step, inner + 1), contour - inner)


def _slopes(m, steps):
    for step in steps:
        for inner, outer in pairwise(range(len(CONTOURS))):
            a, b, c, d = _corner(step, inner), _corner(step + 1, inner), _corner(step + 1, outer), _corner(step, outer)
            for triangle in ((a, b, c), (a, c, d)):
                m.face(triangle, CONTOURS[outer][3], MIDDLE + Vector((0, 400, 0)) - a)


def _woods(m, steps):
    for _ in range(FIRS_A_SECTOR):
        step, contour = m.random.choice(steps), m.random.uniform(*WOODED_CONTOURS)
        foot = _surface(step, contour).lerp(_surface(step + 1, contour), m.random.random())
        paint = m.random.choice(("forest", "forest", "deep", "deep", "leaf", "olive"))
        m.lathe(foot, [(2.1, -1), (0.9, 3.2), (1.5, 2.9), (0, 7.5)] if contour < 2.7 else [(2.4, -1.5), (0, 7.5)], paint, 5, smooth=False,
                yaw=m.random.uniform(0, 72), roll=m.random.uniform(-6, 6), scale=m.random.uniform(0.7, 1.3))


def _facing_town(m, foot):
    return m.at(foot, degrees(atan2(MIDDLE.x - foot.x, MIDDLE.z - foot.z)))


def _farm(m, foot):
    with _facing_town(m, foot), m.at(yaw=m.random.uniform(-25, 25)):
        m.box((0, -2, 0), (5, 5.5, 4), m.random.choice(("bone", "peach", "lilac")), taper=1.08, skip="-y +y")
        m.prism((0, 3.5, 0), [(-2.9, 0), (2.9, 0), (0.3, 3.2)], 6.2, "wine", yaw=90)
        for x in (-1.6, 0.7):
            patch(m, (x, x + 0.9), (1.5, 2.7), 2.25, "glow:amber")


def _windmill(m, foot):
    with _facing_town(m, foot):
        m.lathe((0, -2, 0), [(4, 0), (2.4, 14)], "bone", 7, smooth=False)
        spire(m, (0, 12, 0), 3.3, 4.5, "wine", 7)
        patch(m, (-0.5, 0.5), (5, 6.6), 3.3, "glow:amber")
        m.beam((0, 12, 2), (0, 12, 3.9), 0.6, "bark")
        for sail in range(4):
            with m.at((0, 12, 3.6), roll=25 + 90 * sail):
                m.box((0, 0, 0), (0.3, 9.5, 0.3), "bark")
                m.box((1.1, 2, 0), (1.8, 7.3, 0.1), "cream", taper=1.25)


def _viaduct(m):
    """The evening train crosses the north-west."""
    span, arches, deck = 9, 11, 25
    with m.at((-62, 0, 80), yaw=142):
        opening = [(-3.4 * cos(turn * pi / 6), deck - 5.5 + 3.4 * sin(turn * pi / 6)) for turn in range(7)]
        bay = [(-span / 2, 0), (-3.6, 0), *opening, (3.6, 0), (span / 2, 0), (span / 2, deck), (-span / 2, deck)]
        for index in range(arches):
            m.prism(((index - arches // 2) * span, 0, 0), bay, 3, "stone")
        for end in (-1, 1):
            m.lathe((end * (span * arches / 2 + 4), 0, -3), [(26, 0), (14, 22), (8, 33), (0, 38)], ["forest", "deep", "deep"], 7, False)
        for coach in range(4):
            x = -14 + coach * 6.4
            m.box((x, deck, 0), (5.8, 2.9, 2.2), "wine")
            for pane in (-2.1, -0.5, 1.1):
                patch(m, (x + pane, x + pane + 1), (deck + 1.4, deck + 2.4), 1.15, "glow:amber")
        engine = [(0, 0), (6, 0), (6, 2), (5.3, 2), (5.6, 4), (4.3, 4), (4.6, 2), (2.2, 2), (2.2, 3.3), (0, 3.3)]
        m.prism((8.8, deck, 0), engine, 2.2, "ink")
        for puff in range(4):
            m.ball((13 - puff * 2.8, deck + 5 + puff * 0.7, 0), 0.8 + puff * 0.35, "pink", 5)
