"""The nursery's measures. The origin is the middle of the Hub."""
from typing import NamedTuple


class Dome(NamedTuple):
    name: str
    x: tuple
    z: tuple
    height: float
    corners: tuple  # radii: north-east, south-east, south-west, north-west
    ribs: int
    eye: tuple  # (x, z, radius) of the ring in which the ribs end


HUB = Dome("Hub", (-8, 8), (-8, 8), 9.5, (4, 3, 3, 4), 10, (0, -1, 1.4))
COURT = Dome("Court", (-16, 16), (8, 36), 12, (3, 3, 3, 3), 14, (0, 21, 3.2))
GREENHOUSE = Dome("Greenhouse", (-48, -20), (6, 34), 17, (1, 1, 3, 3), 18, (-34, 20, 2.2))
SAND_GARDEN = Dome("SandGarden", (20, 44), (6, 34), 11, (5, 5, 1, 1), 16, (32, 20, 2.2))
DOCK = Dome("Dock", (-14, 14), (40, 66), 10, (4, 1, 1, 4), 14, (0, 56, 3.6))
DOMES = HUB, COURT, GREENHOUSE, SAND_GARDEN, DOCK

TUBE_HEIGHT = 4
# Name: (x, z, the way it faces).
DOORS = {
    "HubWest": (-8, 0, 90), "HubEast": (8, 0, -90), "CourtWest": (-16, 14, 90), "CourtEast": (16, 14, -90), "CourtNorth": (0, 36, 180),
    "GreenhouseSouth": (-20, 10, 90), "GreenhouseNorth": (-20, 30, 90), "SandSouth": (20, 10, -90), "SandNorth": (20, 30, -90),
    "DockWest": (-10, 40, 180), "DockEast": (10, 40, 180),
}
DOOR_RADIUS, DOOR_MIDDLE, DOOR_FRAME = 1.5, 1.25, 3.0

SKYWALK_X, SKYWALK_Y, SKYWALK_Z = (-28.4, 26), 7, (25, 27)
POOL = (-47, -35), (23, 33)
SHIP = 0, 0, 56
DECK_Y = 3.5
RIM = 70
