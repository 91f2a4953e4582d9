"""The Skywalk, a lookout through three domes."""
from math import atan2, cos, degrees, pi, sin

from mathutils import Vector

from . import kit
from .plan import SKYWALK_X, SKYWALK_Y, SKYWALK_Z

UP = Vector((0, 1, 0))


def build(m):
    (west, east), y, (south, north) = SKYWALK_X, SKYWALK_Y, SKYWALK_Z
    middle = (south + north) / 2
    with m.group("Skywalk", grid=2):
        m.floor(SKYWALK_X, y, SKYWALK_Z, "boards:pink", solid="Wood", thickness=0.2, nav=0)
        with m.fineness(8):
            for edge in SKYWALK_Z:
                m.face([(west, y, edge), (east, y, edge), (east, y - 0.35, middle), (west, y - 0.35, middle)], "ivory",
                       (0, -1, edge - middle))
    with m.group("Skywalk", grid=99):
        for x in SKYWALK_X:
            m.face([(x, y, south), (x, y, north), (x, y - 0.35, middle)], "ivory")
        for x in (-26.5, -9, 9, 25.6):
            m.lathe((x, 0, middle), [(0.5, 0), (0.22, 0.9), (0.15, 5.4), (0.8, y - 0.15)], "ivory", 6)
            m.solid((x - 0.25, x + 0.25), (0, y - 0.3), (middle - 0.25, middle + 0.25), nav=0)
        # It is open at the three lifts, and towards the ferry.
        for start, end in ((west, -25), (-23, 11), (13, 23)):
            railing(m, [Vector((start, y, south)), Vector((end, y, south))])
        railing(m, [Vector(point) for point in ((25, y, south), (east, y, south), (east, y, north), (west, y, north))])
        for side in (-1, 1):
            _bridge(m, sorted((side * 16, side * 20)), middle)
            kit.lamp_bud(m, side * 5, north - 0.1, 180, 2.3, y)
        m.point("Cell_01", (0, y + 0.25, middle))


def railing(m, path):
    """A runner on stalks, a metre high."""
    m.pipe([point + UP for point in path], 0.055, "turquoise", 4)
    for a, b in zip(path, path[1:]):
        count = max(1, round((b - a).length / 2))
        for i in range(count + 1):
            m.lathe(a.lerp(b, i / count), [(0.07, 0), (0.03, 1)], "ivory", 3)
        way = b - a
        with m.at(a, degrees(atan2(way.x, way.z)), -degrees(atan2(way.y, way.xz.length))):
            m.solid((-0.06, 0.06), (0, 1), (0, way.length), "Wood", nav=0)


def _bridge(m, x, middle):
    """Between two domes it is a tube of its own, so that nothing drops onto the corridor's roof."""
    for at in (x[0], sum(x) / 2, x[1]):
        m.pipe([(at, SKYWALK_Y + 1.1 - 1.55 * cos(i * pi / 5), middle + 1.3 * sin(i * pi / 5)) for i in range(11)], 0.1, "ivory", 4,
               closed=True)
    for z in (SKYWALK_Z[0] - 0.1, SKYWALK_Z[1] + 0.1):
        m.solid(x, (SKYWALK_Y, SKYWALK_Y + 2.6), (z - 0.1, z + 0.1), nav=0)
    m.solid(x, (SKYWALK_Y + 2.6, SKYWALK_Y + 2.8), SKYWALK_Z, nav=0)
