"""The rooms and the openings between them. The origin lies under the ring."""
from contextlib import contextmanager
from dataclasses import dataclass

UP = 3.5
HALF_WALL = 0.25
INK, MINT = (0.022, 0.034, 0.095), (0.04, 0.085, 0.075)


@dataclass(frozen=True)
class Room:
    name: str
    x: tuple
    z: tuple
    y: float
    height: float
    wall: str = "bricks:slate"
    dado: str = "bricks:deep"
    floor: str = "cobbles:slate"
    surface: str = "Stone"
    fill: tuple = INK
    # How far the vault rises from the walls.
    rise: float = 1.6
    holes: tuple = ()
    # Agents stay out.
    is_closed: bool = False

    @contextmanager
    def group(self, m, suffix="", grid=1.1, **extras):
        """Heights inside count from the room's floor."""
        with m.group(self.name + suffix, grid, 0.16, self.fill, cell=self.name, shadow=0, **extras), m.at((0, self.y, 0)):
            yield

    @property
    def walls(self):
        """(the axis it runs along, where it lies on the other one, its span, the way to the inside)."""
        return [("x", self.z[0], self.x, 1), ("x", self.z[1], self.x, -1), ("z", self.x[0], self.z, 1), ("z", self.x[1], self.z, -1)]


@dataclass(frozen=True)
class Opening:
    """Its front looks into the room `front`."""
    name: str
    front: Room
    back: Room
    x: float
    z: float
    y: float = 0
    width: float = 2
    height: float = 2.5
    is_arch: bool = False

    @property
    def wall(self):
        return next(wall for wall in self.front.walls if wall[1] == (self.z if wall[0] == "x" else self.x))

    @property
    def yaw(self):
        along, _, _, inward = self.wall
        return (90 - 90 * inward) if along == "x" else 90 * inward

    @property
    def hole(self):
        middle = self.x if self.wall[0] == "x" else self.z
        return (middle - self.width / 2, middle + self.width / 2), (self.y, self.y + self.height)

    @contextmanager
    def frame(self, m):
        """Draws about the middle of its threshold."""
        with self.front.group(m), m.at((self.x, self.y - self.front.y, self.z), self.yaw):
            yield


BASIN, TANK_STAIR = ((-24, -16), (-5.75, 2)), ((-24, -16), (2, 4))

NAVE = Room("Nave", (-14, 14), (-14, 14), 0, 11.5, rise=0)
LANDING = Room("Landing", (14, 22), (-4, 4), UP, 5, "bricks:verdigris", "tiles:teal", "tiles:sage", "Tiles", MINT, 1, is_closed=True)
LOST = Room("LostProperty", (2, 14), (-26, -14), 0, 7.5, floor="planks:ash", surface="Wood", rise=1.2)
WARD = Room("Ward", (-14, 2), (-26, -14), 0, 6.5, "plaster:steel", "tiles:teal", "tiles:steel", "Tiles", rise=1.1)
TANK = Room("Tank", (-26, -14), (-6, 6), 0, 7.5, "bricks:deep", "bricks:teal", holes=(BASIN, TANK_STAIR), rise=2)
GROTTO = Room("Grotto", (-30, -14), (-20, -6), -UP, 7.5, "cobbles:deep", "cobbles:forest", "gravel:deep", "Gravel", rise=1.2)
LAUNDRY = Room("Laundry", (-14, 2), (14, 26), 0, 3.2, "bricks:steel", "tiles:blue", "tiles:slate", "Tiles", rise=0.4)
HIDEOUT = Room("Hideout", (2, 14), (14, 22), 0, 3.2, "bricks:slate", "boards:teal", "planks:oak", "Wood", MINT, 0.3, is_closed=True)
DEN = Room("Den", (-8, 6), (14, 26), UP, 5.5, "wallpaper:plum", "boards:walnut", "planks:walnut", "Wood", rise=1.5)
PORCH = Room("Porch", (14, 26), (8, 14), 0, 5, "plaster:navy", "boards:moss", "planks:ash", "Wood", rise=1)
DYNAMO = Room("Dynamo", (14, 26), (14, 24), 0, 7, floor="tiles:iron", surface="Metal")
ROOMS = [NAVE, LANDING, LOST, WARD, TANK, GROTTO, LAUNDRY, HIDEOUT, DEN, PORCH, DYNAMO]

OPENINGS = {opening.name: opening for opening in [
    Opening("Gate", LANDING, NAVE, 14, 0, UP, 5.6, 3.9, is_arch=True),
    Opening("LostDoor", NAVE, LOST, 8, -14),
    Opening("Hole", LOST, NAVE, 12.5, -14, 2, 1.4, 1.28),
    Opening("WardDoor", LOST, WARD, 2, -20),
    Opening("WardGrating", LOST, WARD, 2, -24.4, 4.2, 1.6, 1.15),
    Opening("WardExit", WARD, NAVE, -11, -14, width=1.5),
    Opening("TankArch", NAVE, TANK, -14, 0, width=3.6, height=3.1, is_arch=True),
    Opening("GrottoArch", GROTTO, TANK, -20, -6, -UP, 3, 3, is_arch=True),
    Opening("GrottoDoor", GROTTO, NAVE, -14, -12, width=1.25, height=2.25),
    Opening("Sluice", NAVE, LAUNDRY, -11, 14, width=2.4, height=2.4),
    Opening("PadlockDoor", LAUNDRY, HIDEOUT, 2, 18, width=1.25, height=2.25),
    Opening("HideoutDoor", HIDEOUT, NAVE, 11, 14, width=1.25, height=2.25),
    Opening("HideoutGrating", HIDEOUT, NAVE, 7.6, 14, 1.15, 1.6, 0.9),
    Opening("DenDoor", NAVE, DEN, 2, 14, UP),
    Opening("DenExit", DEN, NAVE, -6, 14, UP, 1.5),
    Opening("PorchArch", NAVE, PORCH, 14, 11, width=2.6, height=3, is_arch=True),
    Opening("Field", PORCH, DYNAMO, 17, 14),
    Opening("DynamoExit", DYNAMO, PORCH, 24, 14, width=1.5),
]}
