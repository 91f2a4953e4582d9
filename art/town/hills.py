"""The bowl of hills that closes the map, and what is seen on them from afar."""
from itertools import pairwise
from math import atan2, cos, degrees, pi, sin

from mathutils import Vector, noise

from .houses import disc, patch, spire
from .plan import EAST, NORTH, PLATEAU, SOUTH, WEST

SECTORS, STEPS_A_SECTOR = 8, 9
BARRIER_HEIGHT = 40
# (metres outside the map, height, how much the height varies, paint up to there)
CONTOURS = ((0, -0.3, 0, None), (0.8, 2.6, 0.45, "cobbles:stone"), (4, 4.2, 0.3, "grass"), (13, 7, 0.5, "moss"), (28, 13, 0.6, "moss"),
            (48, 18, 0.7, "forest"), (75, 22, 0.6, "deep"), (110, 38, 0.75, "dusk"), (150, 56, 0.8, "violet"))
WOODED_CONTOURS = 2, 4.4
FIRS_A_SECTOR = 24
# (contour, trees for each step, their height, paint)
TREE_LINES = ((5, 6, 6, "deep"), (6, 7, 7, "navy"), (7, 8, 7.5, "dusk"))
VIADUCT = {"position": (-62, 0, 80), "yaw": 142}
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
            _tree_lines(m, steps)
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
        paint, size = m.random.choice(("forest", "forest", "deep", "deep", "leaf", "olive")), m.random.uniform(0.75, 1.3)
        with _facing_town(m, foot), m.at(roll=m.random.uniform(-6, 6), scale=size):
            _fir(m, paint)


def _fir(m, paint):
    """Only the half that the town sees."""
    patch(m, (-0.24, 0.24), (-1.5, 1.8), 0, "bark")
    for y, radius, height in ((1.3, 2.2, 3.4), (3.2, 1.65, 3), (5, 1.1, 2.9)):
        for side in (-1, 1):
            m.face([(side * radius, y + 0.15, 0), (0, y - 0.25, radius), (0, y + height, 0)], paint, (side, 0, 1))


def _tree_lines(m, steps):
    """Ridge behind ridge of far woods, as flat as stage scenery; the haze tells them apart."""
    for contour, count, height, paint in TREE_LINES:
        for step in steps:
            start, end = _corner(step, contour), _corner(step + 1, contour)
            for tree in range(count):
                foot, tall = start.lerp(end, (tree + m.random.random()) / count), height * m.random.uniform(0.65, 1.25)
                with _facing_town(m, foot):
                    m.face([(-tall * 0.42, -tall * 0.35, 0), (tall * 0.42, -tall * 0.35, 0), (0, tall, 0)], paint, (0, 0, 1))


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


def _headland(m, x):
    m.lathe((x, 0, -3), [(26, 0), (14, 22), (8, 33), (0, 38)], ["forest", "deep", "deep"], 7, False)


def _viaduct(m, draw_end=_headland, draw_foot=None):
    """The evening train crosses the north-west. What its ends and piers stand on can be drawn otherwise."""
    span, arches, deck = 9, 11, 25
    with m.at(**VIADUCT):
        opening = [(-3.4 * cos(turn * pi / 6), deck - 5.5 + 3.4 * sin(turn * pi / 6)) for turn in range(7)]
        bay = [(-span / 2, 0), (-3.6, 0), *opening, (3.6, 0), (span / 2, 0), (span / 2, deck), (-span / 2, deck)]
        for index in range(arches):
            x = (index - arches // 2) * span
            m.prism((x, 0, 1.5), bay, 0, "ink")
            m.prism((x + span / 2, 0, 1.7), [(-1.1, 0), (1.1, 0), (0.6, deck), (-0.6, deck)], 0, "ash")
            m.prism((x + span / 2, deck - 1.2, 2), disc(0.35, 4), 0, "glow:amber")
            if draw_foot and index < arches - 1:
                with m.at((x + span / 2, 0, 1.7)):
                    draw_foot(m)
        patch(m, (-span * arches / 2, span * arches / 2), (deck - 0.7, deck + 0.15), 1.9, "pebble")
        for end in (-1, 1):
            draw_end(m, end * (span * arches / 2 + 4))
        with m.at((0, deck, 1)):
            _train(m)


def _train(m):
    for coach in range(4):
        x = -14 + coach * 6.4
        m.prism((x, 0.8, 0), [(-2.9, 0), (2.9, 0), (2.9, 2.2), (3.15, 2.2), (2.6, 2.8), (-2.6, 2.8), (-3.15, 2.2), (-2.9, 2.2)], 0, "wine")
        patch(m, (x - 3.2, x + 3.2), (0.6, 0.95), 0.1, "ink")
        for pane in (-2.1, -0.5, 1.1):
            patch(m, (x + pane, x + pane + 1), (1.7, 2.6), 0.15, "glow:amber")
        for axle in (-1.9, 1.9):
            m.prism((x + axle, 0.55, 0.2), disc(0.6, 6), 0, "ink")
    engine = [(0, 0), (7, 0), (6, 0.9), (6, 2.4), (5.3, 2.4), (5.7, 4.3), (4.2, 4.3), (4.6, 2.4), (2.2, 2.4), (2.4, 3.7), (-0.2, 3.7)]
    m.prism((8.8, 0.2, 0), engine, 0, "ink")
    patch(m, (9.4, 10.5), (2.3, 3.3), 0.15, "glow:orange")
    m.prism((15, 2, 0.15), disc(0.4, 5), 0, "glow:cream")
    for puff in range(4):
        m.prism((13.2 - puff * 2.3, 5.3 + puff * 0.7, -puff * 0.2), disc(0.8 + puff * 0.35, 9), 0, "pink")
