"""The nodes that aren't drawn: collision, zones, cells, portals, points, links and lamps."""
import math
from typing import NamedTuple

from mathutils import Vector

from . import palette
from .canvas import Canvas
from .mesh import Light, placement

SURFACES = ("Grass", "Gravel", "Stone", "Wood", "Tiles", "Metal", "Water")


def _span(x, y, z):
    """The matrix that maps the cube -1..1 onto three ranges."""
    return placement([(a + b) / 2 for a, b in (x, y, z)], scale=tuple(abs(b - a) / 2 for a, b in (x, y, z)))


class Spot(NamedTuple):
    """A place in the world where an ornament may hang, and which side it is seen from."""
    kind: str
    quarter: str
    points: list
    facing: Vector
    size: tuple


class Markers(Canvas):
    def spot(self, kind, *points, facing=(0, 0, 1), size=()):
        """For art/dress: it writes nothing by itself."""
        pen = self._pen
        placed = [pen.frame @ Vector(point) for point in points]
        self.spots.append(Spot(kind, pen.node.extras.get("quarter"), [Vector(pen.bend(point)) if pen.bend else point for point in placed],
                               (pen.frame.to_3x3() @ Vector(facing)).normalized(), size))

    def spots_around(self, kind, y, radius, sides):
        """One for each edge of a lathe."""
        half, middle = radius * math.sin(math.pi / sides), radius * math.cos(math.pi / sides)
        for side in range(sides):
            with self.at(yaw=360 * side / sides):
                self.spot(kind, (-half, y, middle), (half, y, middle))

    def solid(self, x, y, z, surface="Stone", name=None, **extras):
        """A collision box over three ranges. Inside a thing it gets the extra `of`: that thing's node."""
        if surface not in SURFACES:
            raise KeyError(f"no surface '{surface}'")
        owner = self._pen.node
        if owner and owner.mesh.shared:
            raise ValueError(f"the shared mesh {owner.name} can't carry collision")
        name = f"Col_{name}" if name else self._numbered(f"Col_{owner.mesh.name if owner else 'Box'}")
        of = owner.name if owner and owner.extras.get("moving") else None
        self._add(name, self._pen.frame @ _span(x, y, z), {"surface": surface, "of": of, **extras})

    def zone(self, name, x, y, z, tag=None, **extras):
        self._add(f"Zone_{name}", self._pen.frame @ _span(x, y, z), {"tag": tag, **extras})

    def zones(self, name, volumes, tag=None, **extras):
        """One zone of several (x, y, z) volumes: Zone_<name>_01 and so on."""
        for number, volume in enumerate(volumes, 1):
            self.zone(f"{name}_{number:02}", *volume, tag, **extras)

    def cell(self, name, x, y, z):
        """A box of the room `name`; call it again for a room of several boxes."""
        node = self._numbered(f"Cell_{name}") if f"Cell_{name}" in self.nodes else f"Cell_{name}"
        self._add(node, self._pen.frame @ _span(x, y, z), {"cell": name})

    def portal(self, name, a, b, x, y, z, reach=None):
        self._add(f"Portal_{name}", self._pen.frame @ _span(x, y, z), {"a": a, "b": b, "reach": reach})

    def point(self, name, position, yaw=0, pitch=0, **extras):
        self._add(f"Pt_{name}", self._pen.frame @ placement(position, yaw, pitch), extras)

    def points(self, name, places, **extras):
        """Pt_<name>_01 and so on, from (x, y, z) or (x, y, z, yaw). Another call counts on."""
        for place in places:
            self.point(self._numbered(name), place[:3], *place[3:], **extras)

    def view(self, name, feet, yaw, pitch=0):
        self._add(f"Pt_View_{name}", self._pen.frame @ placement(feet, yaw), {"pitch": pitch})

    def link(self, name, start, end, kind, **extras):
        """A way for agents that isn't walking. Its end is the point Pt_<name>End."""
        self.point(f"{name}End", end)
        self._add(f"Link_{name}", self._pen.frame @ placement(start), {"to": f"Pt_{name}End", "kind": kind, **extras})

    def glow(self, position, colour="amber", reach=5.0, power=1.0, shaded=False):
        """Light that is only baked: it costs nothing in the game. A `shaded` one throws most of it into a pool below."""
        self.lights.append(Light(self._pen.frame @ Vector(position), palette.linear(colour), reach, power, shaded))

    def halo(self, position, colour="amber", size=2.4):
        """The shine around a light that is only baked."""
        self._add(self._numbered(f"Halo_{self._pen.node.mesh.name}"), placement(self._pen.frame @ Vector(position)),
                  {"color": [round(c, 3) for c in palette.linear(colour)], "halo": size})

    def lamp(self, name, position, colour="amber", reach=8.0, power=1.0, shaded=False):
        """Light that is baked and also falls on whoever walks by."""
        self.glow(position, colour, reach, power, shaded)
        extras = {"color": [round(c, 3) for c in palette.linear(colour)], "reach": reach, "power": power}
        self._add(f"Lamp_{name}", placement(self.lights[-1].position), extras)
