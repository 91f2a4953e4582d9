"""Buildings that can be entered: walls with doors and panes, their cell and its portals."""
from dataclasses import dataclass

from house.openings import DOOR_REACH, PANE_REACH
from house.openings import door as hinged_door
from house.props import fittings
from house.walls import at
from lib.building import remainder

from .houses import SIDE_YAWS, corner_posts, facade, facade_width, patch, walls

WALL, PLINTH = 0.3, 0.42
CLEAR_HEIGHT = 3.0
DOOR_WIDTH, DOOR_HEIGHT = 1.25, 2.25
FRAME_REACH = 40


@dataclass(frozen=True)
class Opening:
    name: str
    side: str
    x: float
    width: float = 2.5
    y: tuple = (1.25, 2.55)
    kind: str = "window"

    @property
    def hole(self):
        return (self.x - self.width / 2, self.x + self.width / 2), self.y


def door(name, side, x):
    return Opening(name, side, x, DOOR_WIDTH, (0, DOOR_HEIGHT), "door")


def pane(name, side, x):
    """A window to break and climb through."""
    return Opening(name, side, x, 1.25, (0.5, 2.5), "pane")


@dataclass(frozen=True)
class Room:
    name: str
    size: tuple
    openings: tuple
    outer: str
    inner: str
    trim: str
    floor: str
    surface: str

    def inside(self, m):
        return m.group(self.name + "Inside", grid=1.2, daylight=0.26, cell=self.name, layer="InteriorCull")

    def build(self, m):
        """Call it in the building's group and frame. The ground must leave a hole for the floor."""
        width, height, depth = self.size
        x, z = (-width / 2, width / 2), (-depth / 2, depth / 2)
        corner_posts(m, self.size, self.trim)
        walls(m, self.size)
        m.solid(x, (CLEAR_HEIGHT, height), z, "Stone", nav=0)
        m.solid(x, (-0.5, 0), z, self.surface)
        inner_x, inner_z = (x[0] + WALL, x[1] - WALL), (z[0] + WALL, z[1] - WALL)
        m.cell(self.name, (x[0] + WALL / 2, x[1] - WALL / 2), (-0.2, CLEAR_HEIGHT + 0.2), (z[0] + WALL / 2, z[1] - WALL / 2))
        with self.inside(m):
            m.floor(inner_x, 0, inner_z, self.floor)
            m.ceiling(inner_x, CLEAR_HEIGHT, inner_z, "plaster:cream")
            for share in (-0.3, 0, 0.3):
                m.block(inner_x, (CLEAR_HEIGHT - 0.2, CLEAR_HEIGHT), (share * depth - 0.12, share * depth + 0.12), "walnut", skip="+y")
        for side in SIDE_YAWS:
            with facade(m, self.size, side):
                self._wall(m, facade_width(self.size, side) / 2, [opening for opening in self.openings if opening.side == side])

    def _wall(self, m, half, openings):
        holes, height = [opening.hole for opening in openings], self.size[1]
        for storey, grid in (((PLINTH, CLEAR_HEIGHT), 1.3), ((CLEAR_HEIGHT, height), 2.5)):
            with m.fineness(grid):
                m.sheet(lambda u, v: (u, v, 0), (-half, half), storey, self.outer, (0, 0, 1), holes)
        for along, up in remainder((-half, half), (0, CLEAR_HEIGHT), holes):
            m.solid(along, up, (-WALL, 0), "Stone")
        for along, up in remainder((-half, half), (0, PLINTH + 0.03), holes):
            m.block(along, up, (0, 0.1), "stone", skip="-y -z")
        with self.inside(m):
            span = (WALL - half, half - WALL)
            m.sheet(lambda u, v: (u, v, -WALL), span, (0.9, CLEAR_HEIGHT), self.inner, (0, 0, -1), holes)
            m.sheet(lambda u, v: (u, v, -WALL), span, (0, 0.9), "boards:walnut", (0, 0, -1), holes)
        for opening in openings:
            with m.group(self.name + "Frames", grid=4, cell=f"Outside,{self.name}", reach=FRAME_REACH):
                self._frame(m, opening)
                {"door": self._door, "pane": self._pane, "window": self._window}[opening.kind](m, opening)
            kind, reach = ("Door", DOOR_REACH) if opening.kind == "door" else ("Pane", PANE_REACH)
            m.portal(f"{kind}_{opening.name}", self.name, "Outside", *opening.hole, (-WALL, 0), reach)

    def _frame(self, m, opening):
        (left, right), (bottom, top) = opening.hole
        through = (-WALL - (0.06 if opening.kind == "door" else 0.08), 0.14)
        for jamb in ((left - 0.16, left + 0.02), (right - 0.02, right + 0.16)):
            m.block(jamb, (bottom, top), through, self.trim, skip="-y +y")
        m.block((left - 0.26, right + 0.26), (top - 0.02, top + 0.22), (-WALL - 0.1, 0.18), self.trim)
        m.block((left - 0.22, right + 0.22), (bottom - 0.12, bottom + 0.03), (-WALL - 0.1, 0.22), self.trim if bottom else "stone")
        m.glow((opening.x, 1.6, 1.0), "amber", reach=5.5, power=0.9)

    def _door(self, m, opening):
        # The leaf hangs before the frame's inner edge, so that no part of it swings through the jamb.
        with m.at((opening.x, 0, -WALL - 0.035), 180):
            hinged_door(m, opening.name, "pine")

    def _pane(self, m, opening):
        sill, top = opening.y
        with m.at((opening.x, 0, -WALL / 2), 180):
            m.zone(f"Pane_{opening.name}", (-opening.width / 2, opening.width / 2), (sill, top), (-0.03, 0.03), layer="Glass")
            m.point(f"PaneNoise_{opening.name}", (0, 0, 1.25))

    def _window(self, m, opening):
        (left, right), (bottom, top) = opening.hole
        m.face([(x, y, -WALL / 2) for x, y in ((left, bottom), (right, bottom), (right, top), (left, top))], "glass:sky")
        for yaw, z in ((0, 0.01), (180, -0.01)):
            m.glint((opening.x, (bottom + top) / 2, z - WALL / 2), yaw, opening.width, top - bottom)
        m.solid((left, right), (bottom, top), (-WALL, 0), "Tiles", layer="Glass", nav=0)
        for share in (-1 / 6, 1 / 6):
            m.box((opening.x + share * opening.width, bottom, 0), (0.07, top - bottom, 0.1), self.trim, skip="-y +y")


def ceiling_lamp(m, x, z, name=None, colour="flame", shade="forest", kind=fittings.enamel):
    """With a name it also lights people."""
    fittings.pendant(m, at(x, z), name, shade, CLEAR_HEIGHT, colour, 1.5, kind=kind)


def shelf(m, foot, yaw, width, goods):
    """Shelves full of jars and boxes in the paints `goods`."""
    with m.at(foot, yaw), m.fineness(3):
        m.solid((-width / 2, width / 2), (0, 2.1), (-0.25, 0.25), "Wood")
        m.box((0, 0, -0.22), (width, 2.1, 0.06), "walnut")
        for side in (-1, 1):
            m.box((side * width / 2, 0, 0), (0.08, 2.2, 0.52), "oak")
        count = int(width / 0.36)
        for y in (0.3, 0.9, 1.5):
            m.box((0, y - 0.06, 0), (width, 0.06, 0.48), "oak", skip="-x +x")
            for place in range(count):
                x, tall, paint = width * ((place + 0.5) / count - 0.5), m.random.uniform(0.2, 0.42), m.random.choice(goods)
                if m.random.random() < 0.5:
                    m.lathe((x, y, 0.05), [(0.11, 0), (0.11, tall * 0.75), (0.05, tall), (0, tall)], [paint, "cream", "cream"], 5)
                else:
                    m.box((x, y, 0.05), (0.24, tall, 0.2), paint, yaw=m.random.uniform(-15, 15), skip="-y -z")


def counter(m, foot, yaw, width, paint):
    with m.at(foot, yaw):
        m.box((0, 0, 0), (width, 1.0, 0.7), paint, skip="-y +y", solid="Wood")
        m.box((0, 0.98, 0), (width + 0.2, 0.1, 0.9), "pine", bevel=0.03)


def till(m, foot, yaw):
    with m.at(foot, yaw):
        m.box((0, 0, 0), (0.5, 0.36, 0.45), "brass", bevel=0.04, taper=(0.9, 0.5))
        m.box((0, 0.36, 0), (0.3, 0.14, 0.08), "cream")


def picture(m, middle, yaw, sky):
    """A little landscape in a frame."""
    with m.at(middle, yaw, roll=m.random.uniform(-6, 6)):
        m.box((0, -0.4, 0.02), (1.0, 0.8, 0.06), "brass", skip="-z")
        patch(m, (-0.42, 0.42), (-0.32, 0.32), 0.055, sky)
        m.prism((0, -0.32, 0.062), [(-0.42, 0), (0.42, 0), (0.42, 0.2), (0.15, 0.42), (-0.05, 0.2), (-0.25, 0.32)], 0, "forest")
