"""The measures: rooms to the middle of their walls, and every opening between them."""
from contextlib import contextmanager
from dataclasses import dataclass
from typing import NamedTuple

from .walls import rectangle, walls_around

SEWER, PIT, BASEMENT, CELLAR, FIRST, SECOND, THIRD = -7, -6, -4, -3.5, 0, 3.5, 7
STOREY, CLEAR = 3.5, 3.0
OUTSIDE = "Outside"
# Small things outdoors are drawn up to the first distance, and the smallest up to the second.
NEAR, CLOSE = 30, 20
# The study's code is read through a window from the tree house, across the street.
TREE_HOUSE_SIGHT = 38

PLOT = (-20, 20), (-16, 24)
HOUSE = (-10, 10), (0, 15)
TOWER = (4, 10), (15, 21)
DRIVE = (13, 18), (-16, -3)
POOL = (-16, -11.5), (5, 14)
BANK = (-20, -17.5), (-16, 24)
GREENHOUSE = (-16, -8), (16.5, 22.5)
BALCONY = (-13, -10), (5, 11)
PERGOLA = (-1.5, 1.5), (15, 24)
STAIRS = (-5, -2), (4.5, 11)
LIFT = (8.15, 9.85), (13.15, 14.85)
TRUCK_PIT = (13.15, 16.85), (-0.85, 5.85)
SHAFT = (-13.25, -10.75), (-21.25, -18.75)
ATTIC = [(-6, 2), (6, 2), (6, 13), (-6, 13), (-6, 11), (-5, 11), (-5, 4.5), (-6, 4.5)]
L_SHAPE = [(-10, 4.5), (-5, 4.5), (-5, 11), (-2, 11), (-2, 15), (-10, 15)]


class Gloom(NamedTuple):
    """What is left where no lamp shines: a share of the sky's light, and a linear colour."""
    daylight: float
    fill: tuple


LIVED_IN, CORRIDOR = Gloom(0.3, (0.018, 0.022, 0.04)), Gloom(0.2, (0.008, 0.014, 0.032))
UNDERGROUND, DAMP = Gloom(0.1, (0.014, 0.024, 0.055)), Gloom(0.09, (0.004, 0.024, 0.05))


def outdoors(m, name, category, grid=2.0, reach=None):
    return m.group(f"Neighbor{name}", grid, cell=OUTSIDE, quarter="Neighbor", category=category, reach=reach)


@dataclass(frozen=True)
class Style:
    wall: str
    dado: str
    floor: str
    surface: str
    trim: str = "walnut"
    ceiling: str = "bone"
    gloom: Gloom = LIVED_IN


@dataclass(frozen=True)
class Room:
    name: str
    y: float
    outline: list
    style: Style
    height: float = CLEAR
    floor_holes: tuple = ()
    ceiling_holes: tuple = ()
    part_of: str = None
    is_seen_from_afar: bool = False

    @property
    def cell(self):
        return self.part_of or self.name

    @property
    def x(self):
        return min(x for x, _ in self.outline), max(x for x, _ in self.outline)

    @property
    def z(self):
        return min(z for _, z in self.outline), max(z for _, z in self.outline)

    @property
    def notches(self):
        """What the outline leaves out of its bounding rectangle."""
        return [STAIRS] if self.outline is L_SHAPE else []

    @property
    def walls(self):
        return walls_around(self.outline)

    def south(self, x, y=0, out=0.0):
        """A pose with its back to that wall; y counts from the floor."""
        return self.walls[0].pose(x, y, out)

    def east(self, z, y=0, out=0.0):
        return self.walls[1].pose(z, y, out)

    def north(self, x, y=0, out=0.0):
        return self.walls[-2].pose(x, y, out)

    def west(self, z, y=0, out=0.0):
        return self.walls[-1].pose(z, y, out)

    def wall_with(self, opening):
        return next((wall for wall in self.walls if wall.holds(opening) and self.y <= opening.bottom < self.y + self.height), None)

    def group(self, m):
        return interior(m, self.cell, self.style.gloom, layer="InteriorCull" if self.y >= CELLAR and not self.is_seen_from_afar else None)

    @contextmanager
    def furnishing(self, m):
        """Draws into this room, with its floor at y 0."""
        apart = self.is_seen_from_afar and interior(m, self.cell, self.style.gloom, layer="InteriorCull", part="Furniture")
        with apart or self.group(m), m.at((0, self.y, 0)), m.fineness(2.2):
            yield self


def interior(m, cell, gloom, grid=1.0, layer=None, part=""):
    return m.group(cell + part, grid, *gloom, cell=cell, layer=layer)


@dataclass(frozen=True)
class Opening:
    """Kinds: door, arch, and the windows climb (to get through), grate (only breaks), glazed, bare (no bars) and lit (only shines).

    A door's hinge is on the left of whoever goes `into` its room, or with -1 on the right."""
    name: str
    kind: str
    x: float
    z: float
    y: float
    width: float
    sill: float
    height: float
    into: str = None
    hinge: int = 1
    beyond: str = OUTSIDE
    paint: str = "oak"
    drop: float = 0
    reach: float = None

    @property
    def bottom(self):
        return self.y + self.sill

    @property
    def top(self):
        return self.bottom + self.height

    @property
    def is_hole(self):
        return self.kind != "lit"

    @property
    def is_way(self):
        return self.kind in ("door", "arch", "climb")


def door(name, x, z, y, into, hinge=1, **more):
    return Opening(name, "door", x, z, y, 1.25, 0, 2.25, into.name, hinge, **more)


def arch(name, x, z, y, width, height=2.4, **more):
    return Opening(name, "arch", x, z, y, width, 0, height, **more)


def climb(name, x, z, y, width=1.25, drop=0):
    """`drop` is how much lower the ground lies outside. Any lower, the lintel would push back whoever jumps in."""
    return Opening(name, "climb", x, z, y, width, 0.5, 2.15, drop=drop)


def window(name, x, z, y, kind="lit", width=1.25, **more):
    return Opening(name, kind, x, z, y, width, 1.25, 1.3, **more)


def _cellar(wall, dado, floor="cobbles:ash", surface="Stone", gloom=UNDERGROUND):
    return Style(f"bricks:{wall}", f"bricks:{dado}", floor, surface, trim="iron", ceiling="stone", gloom=gloom)


def _papered(paper, panels, floor="planks:oak", trim="walnut", gloom=LIVED_IN):
    return Style(f"wallpaper:{paper}", f"boards:{panels}", floor, "Wood", trim, gloom=gloom)


def _tiled(wall, dado, floor, trim="deep"):
    return Style(f"plaster:{wall}", f"tiles:{dado}", f"tiles:{floor}", "Tiles", trim)


def _garret(wall, dado):
    return Style(f"planks:{wall}", f"boards:{dado}", "boards:oak", "Wood", trim="bark", ceiling="oak")


MIDDLE, FRONT_WEST = rectangle((-2, 2), (0, 15)), rectangle((-10, -2), (0, 4.5))

STAIRWELL = Room("Stairwell", CELLAR, rectangle(*STAIRS), Style("wallpaper:sage", "bricks:stone", "cobbles:ash", "Stone", gloom=CORRIDOR),
                 height=13.5)
PUMP_HALL = Room("PumpHall", CELLAR, rectangle((-2, 10), (0, 9)), _cellar("clay", "teal", "tiles:slate", "Tiles"))
STORE = Room("Store", CELLAR, FRONT_WEST, _cellar("pebble", "stone"))
PASSAGE = Room("Passage", CELLAR, rectangle((-2, 2), (9, 15)), _cellar("stone", "teal"))
SERVER_ROOM = Room("ServerRoom", CELLAR, rectangle((2, 10), (9, 15)), _cellar("steel", "navy", "tiles:slate", "Metal", DAMP),
                   ceiling_holes=(LIFT,))
IRON_ROOM = Room("IronRoom", CELLAR, L_SHAPE, _cellar("slate", "dusk"))
GARAGE = Room("Garage", CELLAR, rectangle((10, 20), (-3, 8)), _cellar("bone", "blue", "tiles:ash", gloom=CORRIDOR), floor_holes=(TRUCK_PIT,))
GARAGE_PIT = Room("GaragePit", PIT, rectangle((13, 17), (-1, 6)), _cellar("stone", "moss"), height=2.5, part_of="Garage")

HALL = Room("Hall", FIRST, MIDDLE, _papered("verdigris", "walnut", "boards:oak", "bark", CORRIDOR))
SIDE_ROOM = Room("SideRoom", FIRST, FRONT_WEST, _papered("mustard", "olive"))
LIVING_ROOM = Room("LivingRoom", FIRST, L_SHAPE, _papered("rose", "wine"))
KITCHEN = Room("Kitchen", FIRST, rectangle((2, 10), (0, 8)), _tiled("sand", "verdigris", "bone"))
SCULLERY = Room("Scullery", FIRST, rectangle((2, 10), (8, 15)), _tiled("bone", "blue", "clay", "navy"), floor_holes=(LIFT,))

GALLERY = Room("Gallery", SECOND, MIDDLE, _papered("plum", "dusk", "boards:oak", "bark", CORRIDOR))
TROPHY_ROOM = Room("TrophyRoom", SECOND, FRONT_WEST, _papered("leaf", "walnut"), is_seen_from_afar=True)
WINTER_GARDEN = Room("WinterGarden", SECOND, L_SHAPE, Style("boards:mint", "bricks:clay", "tiles:pebble", "Tiles", "forest"))
BEDROOM = Room("Bedroom", SECOND, rectangle((2, 10), (0, 6.5)), _papered("lilac", "navy"))
BATH = Room("Bath", SECOND, rectangle((2, 10), (6.5, 10)), _tiled("pink", "ice", "sky", "teal"))
STUDY = Room("Study", SECOND, rectangle((2, 10), (10, 15)), _papered("teal", "walnut", trim="bark"))
ORRERY = Room("Orrery", SECOND, rectangle(*TOWER), Style("plaster:navy", "bricks:dusk", "tiles:violet", "Stone", "brass", "navy"), height=6)

WORKSHOP = Room("Workshop", THIRD, rectangle((-2, 6), (2, 8)), _garret("pine", "teal"))
PROJECTION_ROOM = Room("ProjectionRoom", THIRD, rectangle((-2, 6), (8, 13)), _garret("dusk", "wine"))
LOBBY = Room("Lobby", THIRD, rectangle((-6, -2), (2, 4.5)), _garret("sage", "moss"))
CLOSET = Room("Closet", THIRD, rectangle((-6, -2), (11, 13)), _garret("oak", "walnut"))

DUCK_HALL = Room("DuckHall", SEWER, rectangle((-24, -10), (-22, -10)),
                 Style("bricks:pebble", "tiles:verdigris", "tiles:teal", "Tiles", "deep", "bricks:stone", DAMP), 4.5,
                 ceiling_holes=(SHAFT,))
SLUICE_HALL = Room("SluiceHall", SEWER, rectangle((-34, -22), (34, 44)), _cellar("stone", "moss", gloom=DAMP), 5)
MARY_BASEMENT = Room("MaryBasement", BASEMENT, rectangle((-44, -34), (32, 42)), _tiled("lilac", "plum", "steel", "dusk"), 3.45)

ROOMS = [room for room in globals().values() if isinstance(room, Room)]

OPENINGS = [
    *(arch(f"Stairs{number}", -2, 5.25, y, 1.2) for number, y in enumerate((CELLAR, FIRST, SECOND, THIRD))),

    door("Store", -2, 2.5, CELLAR, STORE),
    door("Garage", 10, 4, CELLAR, GARAGE, paint="mustard"),
    door("StoreToIronRoom", -7.5, 4.5, CELLAR, IRON_ROOM),
    door("ServerRoom", 2, 12, CELLAR, SERVER_ROOM, paint="sky"),
    door("PassageToIronRoom", -2, 13, CELLAR, IRON_ROOM, paint="copper"),
    arch("Passage", 0, 9, CELLAR, 2.5),
    arch("Drain", -7, 0, CELLAR, 1.5, 2.25, beyond="Drain"),
    arch("GarageDoor", 15.5, -3, CELLAR, 4, 2.75, reach=20),
    arch("Pit", 14.75, -1, PIT, 2.5, 2, beyond="PitGallery"),

    door("Front", 0, 0, FIRST, HALL, paint="orange"),
    door("Back", 0, 15, FIRST, HALL, paint="clay"),
    door("SideRoom", -2, 2.5, FIRST, SIDE_ROOM),
    door("LivingRoom", -2, 13, FIRST, LIVING_ROOM, -1),
    door("Kitchen", 2, 4, FIRST, KITCHEN),
    door("Scullery", 2, 12, FIRST, SCULLERY),
    door("SideRoomToLivingRoom", -7.5, 4.5, FIRST, LIVING_ROOM),
    door("KitchenToScullery", 6, 8, FIRST, SCULLERY),
    door("SculleryOuter", 10, 11, FIRST, SCULLERY, paint="clay"),
    climb("Kitchen", 6, 0, FIRST),
    climb("LivingRoom", -10, 7.75, FIRST, 2.5),
    window("SideRoom", -6, 0, FIRST, "grate", 2, reach=10),
    window("LivingRoomWest", -10, 12.5, FIRST),
    window("LivingRoomNorth", -5.25, 15, FIRST, width=2),

    door("Pergola", 0, 15, SECOND, GALLERY, paint="clay"),
    door("TrophyRoom", -2, 2.5, SECOND, TROPHY_ROOM),
    door("WinterGarden", -2, 13, SECOND, WINTER_GARDEN),
    door("Bedroom", 2, 3, SECOND, BEDROOM),
    door("Study", 2, 12.5, SECOND, STUDY),
    door("TrophyRoomToWinterGarden", -7.5, 4.5, SECOND, WINTER_GARDEN, -1),
    door("Balcony", -10, 8, SECOND, WINTER_GARDEN, -1, paint="clay"),
    door("Bath", 5, 6.5, SECOND, BEDROOM),
    door("StudyToBath", 5, 10, SECOND, STUDY, -1),
    arch("Orrery", 6.5, 15, SECOND, 1.25, 2.25),
    climb("WinterGarden", -9, 15, SECOND, drop=STOREY),
    climb("Bath", 10, 8.75, SECOND),
    window("Gallery", 0, 0, SECOND),
    window("WinterGardenWest", -10, 12.5, SECOND, "glazed", 2.5),
    window("WinterGardenNorth", -5, 15, SECOND, width=2),
    window("TrophyRoom", -6, 0, SECOND, "bare", 3, reach=TREE_HOUSE_SIGHT),
    window("TrophyRoomWest", -10, 2.25, SECOND),
    window("BedroomLeft", 4.25, 0, SECOND),
    window("BedroomRight", 7.75, 0, SECOND),
    window("Study", 10, 12.5, SECOND),

    door("ProjectionRoom", 2, 8, THIRD, PROJECTION_ROOM),
    door("RoofEast", 6, 10.5, THIRD, PROJECTION_ROOM, paint="clay"),
    door("Closet", -2, 12, THIRD, CLOSET),
    door("Lobby", -2, 3.25, THIRD, WORKSHOP, -1),
    door("RoofWest", -6, 3.25, THIRD, LOBBY, paint="clay"),
    climb("Attic", 2, 2, THIRD),
    window("Lobby", -3.75, 2, THIRD),
    window("Workshop", 6, 5, THIRD, width=2),
    window("Stairwell", -5, 7.75, THIRD),

    arch("DuckExit", -10, -12, SEWER, 2, 2.75, beyond="Drain"),
    arch("PitGallery", -10, -18.75, SEWER, 2.5, 2.95, beyond="PitGallery"),
    arch("TunnelSouth", -24, -16, SEWER, 3, 3, beyond="Tunnel"),
    arch("TunnelNorth", -30, 34, SEWER, 3, 3, beyond="Tunnel"),
    arch("Culvert", -22, 36, SEWER, 2, 2.5, beyond="Culvert"),
    arch("MaryRampFoot", -34, 43.1, SEWER, 1.5, beyond="MaryRamp"),
    arch("MaryRampHead", -41, 42, BASEMENT, 1.5, beyond="MaryRamp"),
    arch("MaryExit", -44, 41, BASEMENT, 1.5, beyond="MaryExit"),
]
